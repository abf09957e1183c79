/*
 * Shows the ranking that the trial tower's manager holds, without asking the server itself. The
 * manager redraws it whenever it has sorted a new list.
 */
import { ListSlideUpComp } from '#game/kyr/render/sysTools/comp/script/ListSlideUpComp';
import { shilianzhita3UI } from '#ui/shilianzhita3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { asEntries } from '../rank/RankEntry.ts';
import { RankID } from '../rank/RankID.ts';
import { showClimbers } from './showClimbers.ts';

/** Who has come highest in the trial tower. */
export class PracticeTowerRankPanel extends ManagerBase<shilianzhita3UI> {
  constructor() {
    super(shilianzhita3UI, { free: true });
  }

  override draw(): void {
    const { ranking, topFloor } = SysRef.practiceTower;
    // The player's own entry comes back from here. If he isn't ranked there is none, and his time
    // stays blank.
    const own = showClimbers(this.view, asEntries(RankID.TOWER, ranking), topFloor);
    this.view.labMyRound.text = own?.round ?? '';
    this.view.labNoOne.visible = ranking.length === 0;
  }

  override afterOpen(): void {
    this.view.listRank.scrollTo(0);
    this.view.listRank.getScript(ListSlideUpComp)!.exe();
  }
}
