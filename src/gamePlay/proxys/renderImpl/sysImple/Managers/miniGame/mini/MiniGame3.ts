/*
 * Runs a puzzle in which up to five things are to be tapped in a picture. Each stage rebuilds its
 * targets from the row, and target, tap area and position share one index. Taps count once the
 * base class has seen the picture load; each find updates the list, and the last one wins the
 * stage.
 */
import { type Box, Image, tween } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { mini3UI } from '#ui/mini3UI';
import type { MiniGameTpl } from '../tpl/MiniGameTpl.ts';
import { MiniGamePar, pictureOf } from './MiniGamePar.ts';

const CELL = 80;
const PULSE = { way: 10, scale: 1.2, ms: 500 };

/** Finding: each thing of a list is somewhere in the picture. */
export class MiniGame3 extends MiniGamePar<mini3UI> {
  private targets: { res: string; found: boolean }[] = [];

  constructor() {
    super(mini3UI);
  }

  private get areas(): Box[] {
    const { box0, box1, box2, box3, box4 } = this.view;
    return [box0, box1, box2, box3, box4];
  }

  override initPanel(): void {
    super.initPanel();
    for (const [n, area] of this.areas.entries()) area.on('tap', this, () => this.find(n));
  }

  protected override initData({ res, bgRes, pos }: MiniGameTpl): void {
    const { imgRes, listTarget } = this.view;
    const { areas } = this;
    const names = res.split('|').slice(0, areas.length);
    this.targets = names.map((name) => ({ res: pictureOf(name), found: false }));
    for (const [n, area] of areas.entries()) {
      // The same boxes serve every stage and every restart, so the marks of earlier finds have to
      // go first.
      for (const mark of [...area.children]) mark.destroy();
      area.visible = n < names.length;
      if (area.visible) area.pos(pos[n]!.type, pos[n]!.value);
    }
    // There is one gap fewer than cells: with a spaceX of 10, three targets give 90 * 3 - 10 =
    // 260.
    listTarget.width = (CELL + listTarget.spaceX) * names.length - listTarget.spaceX;
    this.listTargets();
    imgRes.skin = getFullResUrl('uiCommon', bgRes);
    this.begin(imgRes.skin, () => this.hint());
  }

  protected override hint(): void {
    const { imgFinger } = this.view;
    const area = this.areas[this.targets.findIndex(({ found }) => !found)];
    if (!area) return;
    const near = { x: area.x, y: area.y, scale: 1 };
    const far = { x: area.x + PULSE.way, y: area.y + PULSE.way, scale: PULSE.scale };
    // Each tween starts its opposite when it ends, so the finger pulses until hideFinger stops it.
    const pulse = (to: typeof near) =>
      tween(imgFinger, to, PULSE.ms, { onDone: () => pulse(to === near ? far : near) });
    this.hideFinger();
    Object.assign(imgFinger, far, { visible: true });
    pulse(near);
  }

  private find(n: number): void {
    const target = this.targets[n]!;
    // A second tap on a found thing would otherwise add another mark.
    if (!this._flag || target.found) return;
    target.found = true;
    Object.assign(this.areas[n]!.addChild(new Image()), { skin: pictureOf('zhaodao.png'), centerX: 0, centerY: 0 });
    this.listTargets();
    this.hideFinger();
    if (this.targets.every(({ found }) => found)) this.chaSuc();
  }

  private listTargets(): void {
    this.view.listTarget.array = this.targets.map(({ res, found }) => ({ res, imgFound: { visible: found } }));
  }
}
