import { battleClock, clock } from '#engine';
import type { pbQueryFightResultRet } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { AutomaticCombatManager } from '../AutomaticCombat/AutomaticCombatManager.ts';
import { ChlgCode, CombatCmd } from '../combat/CombatCmd.ts';
import { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { RankCmd } from '../rank/RankCmd.ts';
import type { BuffPanel } from './BuffPanel.ts';

/** On the battle clock: the banner of a battle's start has the screen to itself so long. */
const AFTER_START = 1000;

interface Trial {
  openMe(): unknown;
  /** Goes on with a run where it stands, and gives whether there is one. */
  resume(): boolean;
  readonly rankType: number;
}

/** Where a trial is fought. No panel comes between its waves: each result says what follows. */
export abstract class TrialField extends CombatFieldBase {
  override readonly canGiveUp = true;
  protected override readonly hushesMusic = false;
  protected abstract readonly buffPanel: BuffPanel;
  protected abstract readonly wavePanel: ManagerBase;
  /** The player has left between two waves: any buff will do for the next, which is given up as it comes. */
  isLeaving = false;
  /** The line has broken between two waves, and the login may still tell how the run stands. */
  private isBack = false;
  /** How the run has ended that is yet to be told. */
  private hasWon = false;

  protected abstract reqNextWave(): void;
  protected abstract offerBuffs(): void;

  protected serve(trial: Trial, mapActType: number): void {
    this.register(mapActType);
    this.endOpenPanel = trial;
    this.listen(Session.ENTERED, () => {
      this.isBack = this.isOpen && !this.chlgInfo && !SysRef.combatChlgManager.awaitsResultOf(this);
      // the answer comes behind all that the login tells
      if (this.isBack) SysRef.rankManager.reqRankInfo(trial.rankType);
    });
    this.listen(RankCmd.RET_RANK_INFO, () => {
      if (this.isBack) this.takeUp(trial);
      this.isBack = false;
    });
    this.listen(Session.NEW_DAY, this.dayBegan);
  }

  /** The run is over. If a wave is being fought, its result says so. */
  private dayBegan(): void {
    if (!this.buffPanel.isOpen && !this.buffPanel.pending) return;
    SendMsgTools.msgByOper(CombatCmd.INFO_CHLG_RET, ChlgCode.EC_OTHERDAY);
    this.breakOff();
  }

  override get isTopTaken(): boolean {
    return true;
  }

  /** What was asked between two waves is lost with the line, and the player would wait here for ever. */
  private takeUp(trial: Trial): void {
    const isWaiting = this.isOpen && !this.chlgInfo && !this.buffPanel.isOpen;
    if (isWaiting && !trial.resume()) this.breakOff();
  }

  protected override giveUp(): void {
    this.isLeaving = this.isOpen && !this.chlgInfo;
    super.giveUp();
  }

  override playReport(...report: Parameters<CombatFieldBase['playReport']>): void {
    super.playReport(...report);
    if (this.isLeaving) this.giveUp();
  }

  override handleChlgRet({ thecode, win }: pbQueryFightResultRet): void {
    if (thecode === ChlgCode.EC_SUCC) {
      this.hasWon = Boolean(win);
      this.tellEnd();
    } else if (thecode === ChlgCode.EC_SUCC_BUFF) this.offerBuffs();
    else if (thecode === ChlgCode.EC_OTHERDAY) this.breakOff();
    else if (thecode === ChlgCode.EC_SUCC_NO_UI) {
      this.open2Combat = false;
      this.reqNextWave();
    }
  }

  /**
   * Who has left it to itself may be in battles that hold him, floor after floor, or in an automatic run, which would break off:
   * he hears of it when no other follows, and not while he is shown whom he has summoned, or is asked something.
   */
  private tellEnd(): void {
    const { combatChlgManager: combat, funcopenManager } = SysRef;
    const isHeld = combat.holdsPlayer || combat.tellsResult || Boolean(combat.curField?.isComing);
    const isBusy = isHeld || AutomaticCombatManager.getMe().isOpen || !(this.isOpen || funcopenManager.mayInterrupt);
    if (!combat.keepsWaiting(this, this.tellEnd, isBusy)) this.endRun(this.hasWon);
  }

  /** Who has come through is called back from wherever he is. */
  protected endRun(win: boolean): void {
    this.leadBack(win);
  }

  /** The run can't go on: nobody is left on an empty field. */
  breakOff(): void {
    if (!this.chlgInfo) this.leadBack(false);
  }

  private leadBack(win: boolean): void {
    this.buffPanel.dismiss();
    this.open2Combat = true;
    this.checkCloseFieldRelative(win);
  }

  /** Also when the server has refused the result. The next run is another. */
  override checkCloseFieldRelative(...way: Parameters<CombatFieldBase['checkCloseFieldRelative']>): void {
    this.isLeaving = false;
    super.checkCloseFieldRelative(...way);
  }

  protected override handleChlgStart(): void {
    // the next run has begun before he was free to hear of the last
    clock.cancel(this, this.tellEnd);
    this.wavePanel.closeMe();
  }

  protected override readyGo(): void {
    super.readyGo();
    if (this.isOpen) battleClock.once(AFTER_START, this, this.showEndless);
  }

  protected showEndless(): void {
    this.wavePanel.openMe();
  }

  override afterClose(): void {
    super.afterClose();
    battleClock.cancel(this, this.showEndless);
    this.wavePanel.closeMe();
  }
}
