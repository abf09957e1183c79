/*
 * Shows the ranking that it is handed, the first three on the podium and the rest in a list,
 * together with the player's own place and likes. `showMe` stores the data and then opens or only
 * redraws the panel; `draw` works from what was stored.
 */
import type { pbHeroInfo } from '#game/kyr/netconnection/command';
import { kuafujingji4UI } from '#ui/kuafujingji4UI';
import { MyLogicData } from '../../../../MyLogicData.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RankType } from '../../rank/RankType.ts';
import { isMe, showMyFace } from '../rivals.ts';
import { LadderRankRwdPanel } from './LadderRankRwdPanel.ts';

/** The top of the ladder, where likes are given. */
export class LadderRankPanel extends ManagerBase<kuafujingji4UI> {
  private entries: readonly pbHeroInfo[] = [];
  private myRank = 0;

  constructor() {
    super(kuafujingji4UI, { free: true });
  }

  showMe(entries: readonly pbHeroInfo[], myRank: number, open = true): void {
    this.entries = entries;
    this.myRank = myRank;
    if (open) this.openMe();
    else this.redraw();
  }

  override initPanel(): void {
    this.view.btnRwd.on('tap', this, () => LadderRankRwdPanel.getMe().showMe(this.myRank));
  }

  override afterOpen(): void {
    this.view.listRank.scrollTo(0);
  }

  override draw(): void {
    const { view, entries } = this;
    const podium = [view.box0, view.box1, view.box2];
    for (const [i, box] of podium.entries()) box.dataSource = entries[i] ?? null;
    // Of 10 entries, indexes 0 to 2 stand on the podium and 3 to 9 go here. Places follow the
    // order of the array, so the caller must have sorted it by rank.
    view.listRank.array = entries.slice(podium.length);
    view.listRank.visible = entries.length > 0;
    RankType.setRankRes(this.myRank, view.labMyRank, view.imgRank);
    view.labMyName.text = MyLogicData.name;
    // The likes are known only if the player is among the entries; otherwise 0 is shown.
    view.labMyVote.text = entries.find(({ display }) => isMe(display?.onlyId))?.votes ?? 0;
    showMyFace(view.imgMyHead, view.imgBorder);
  }
}
