import type { Touch, View } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { jingjichang1UI } from '#ui/jingjichang1UI';
import type { ArenaChest } from './arenaRules.ts';
import { chestProgress } from './arenaRules.ts';
import type { ArenaRankBox } from './runtime/ArenaRankBox.ts';
import { ArenaRwdTpl } from './tpl/ArenaRwdTpl.ts';

type StripView = View & Pick<jingjichang1UI, 'listRwd' | 'progRwd' | 'labProgress' | 'boxPreview' | 'listPreview'>;

/** How near the bubble may come to the strip's edges. */
const MARGIN = 12;

/** The rows of an `ArenaBoxType`. */
export const chestRows = (type: number): ArenaRwdTpl[] => ArenaRwdTpl.all.filter((row) => row.type === type);

/** Runs the `<ArenaChests/>` of a screen. Chests open in their order, so `claim` isn't told which one was tapped. */
export class ChestStrip {
  constructor(
    private readonly view: StripView,
    private readonly claim: () => void,
  ) {
    view.listRwd.renderHandler = (box) => {
      box.onTap = () => this.tapped(box);
    };
    view.on('tap', this, ({ target }: Touch) => {
      if (!view.listRwd.contains(target) && !view.boxPreview.contains(target)) this.hidePreview();
    });
  }

  show(chests: readonly ArenaChest[], fights: number): void {
    const { listRwd, progRwd, labProgress } = this.view;
    const { share, goal } = chestProgress(
      chests.map(({ tpl }) => tpl.cnt),
      fights,
    );
    listRwd.array = chests;
    // each stands above the end of its part of the bar
    const [part, box] = [progRwd.width / chests.length, listRwd.cells[0]?.width ?? 0];
    listRwd.spaceX = part - box;
    listRwd.left = progRwd.left! + part - box / 2;
    listRwd.width = progRwd.width - part + box;
    progRwd.value = share;
    labProgress.text = `${fights}/${goal}`;
  }

  hidePreview(): void {
    this.view.boxPreview.visible = false;
  }

  private tapped(box: ArenaRankBox): void {
    const { hasGet, canGet } = box.dataSource!;
    this.hidePreview();
    if (hasGet) SendMsgTools.message('已领取该奖励');
    else if (canGet) this.claim();
    else this.renderSelectBox(box);
  }

  private renderSelectBox(box: ArenaRankBox): void {
    const { listRwd, boxPreview, listPreview } = this.view;
    listPreview.array = box.dataSource!.tpl.rwd;
    const { width } = listPreview;
    boxPreview.visible = true;
    boxPreview.x = Math.min(listRwd.x + box.x + (box.width - width) / 2, boxPreview.parent!.width - width - MARGIN);
  }
}
