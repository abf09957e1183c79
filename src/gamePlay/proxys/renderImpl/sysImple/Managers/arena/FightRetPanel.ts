/*
 * Shows the outcome of a friendly duel with the player on one side and his rival on the other.
 * `showPanel` keeps the result and opens the panel, and `afterOpen` fills both sides from it and
 * from the friend manager's `fightArr`. Closing, by hand or by the clock, hides the title and lets
 * the fight field finish its own closing.
 */
import { seenClock } from '#engine';
import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { UIStage } from '#game/kyr/render/UIStage';
import { pk8UI } from '#ui/pk8UI';
import { SysRef } from '../../SysRef.ts';
import { CombatStatisticsPanel } from '../combat/CombatStatisticsPanel.ts';
import { timeoutIn } from '../combat/result/course.ts';
import { VerdictTitle } from '../combat/result/VerdictTitle.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { nameOf } from '../rank/RankEntry.ts';
import { faceOf } from './runtime/ArenaHead.ts';
import { meAs } from './runtime/DuelSide.ts';

/** In ms. */
const CLOSE_AFTER = 500_000;

/** Who has won a friendly duel. */
export class FightRetPanel extends ManagerBase<pk8UI> {
  private won = false;
  private title!: VerdictTitle;

  constructor() {
    super(pk8UI, { standsAlone: true, free: true });
  }

  /**
   * Only `win` is kept; the report for the statistics and the timeout is read later from
   * `fightField.lastChlgInfo`.
   */
  showPanel({ win }: pbQueryFightResultRet): void {
    this.won = win;
    this.openMe();
  }

  override initManager(): void {
    UIStage.getInstance().registerChlgRetPanel(this);
  }

  override initPanel(): void {
    this.title = new VerdictTitle(this.view);
    this.view.btnStatus.on('tap', this, () => {
      const report = SysRef.fightField.lastChlgInfo;
      if (report) CombatStatisticsPanel.getMe().showStatistics(report);
    });
  }

  override afterOpen(): void {
    const { view, won } = this;
    const rival = SysRef.friendManager.fightArr?.[0]?.tardisplayinfo?.simpleinfo;
    // Without a rival there is nobody to draw, so the panel closes before the title or the clock
    // is started.
    if (!rival) {
      this.closeMe();
      return;
    }
    this.title.show(won, timeoutIn(SysRef.fightField.lastChlgInfo));
    view.boxMy.dataSource = meAs(won);
    view.boxOther.dataSource = {
      face: faceOf(rival),
      name: nameOf(rival.myname, rival.onlyId),
      level: rival.lev,
      won: !won,
    };
    seenClock.once(CLOSE_AFTER, this, this.closeMe);
  }

  override afterClose(): void {
    // Takes the same owner and method as `once` did. A close left pending would hit the panel if
    // it were opened again within the 500 seconds.
    seenClock.cancel(this, this.closeMe);
    this.title.hide();
    SysRef.fightField.checkCloseFieldRelative();
  }
}
