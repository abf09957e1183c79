/*
 * Runs all element towers through one window. Each info message replaces `infos`, which is indexed
 * by camp, and `race` picks the entry that the window shows. A challenge notes its camp in
 * `challenged`, so that the answer is credited to the right tower even if another is shown by
 * then; the answer then either leads to a battle, shows a skipped one or ends the automatic run. A
 * purchased sweep is followed by the sweep itself. Change `race` through `turnTo`, which also
 * drops the old floors and refreshes window and dots.
 */
import type { pb_e_tower_challenge, pb_e_tower_info, pb_e_tower_wipe } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { shilianzhita6UI } from '#ui/shilianzhita6UI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { AutomaticCombatManager } from '../AutomaticCombat/AutomaticCombatManager.ts';
import { CardCamp } from '../card/CardCamp.ts';
import { onlyCamp } from '../card/format/admission.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { getInsTpl } from '../combat/CombatChlgManager.ts';
import { ChlgCode } from '../combat/CombatCmd.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { MapActType } from '../map/MapActType.ts';
import { DONE } from '../practice/PracticeTowerCmd.ts';
import { TowerBase } from '../practice/TowerBase.ts';
import { TowerDot } from '../practice/TowerDot.ts';
import { isWaiting, type Target, targetsOf } from '../practice/towerRules.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RaceBuyWipePanel } from './RaceBuyWipePanel.ts';
import { RaceMainPanel } from './RaceMainPanel.ts';
import { RaceTowerChaPanel } from './RaceTowerChaPanel.ts';
import { RaceTowerCmd as Cmd, RaceChaCode, RaceGp, RaceWipeCode, WipeOpt } from './RaceTowerCmd.ts';
import { RaceTowerRankPanel } from './RaceTowerRankPanel.ts';
import { RaceTowerRwdPanel } from './RaceTowerRwdPanel.ts';
import { RaceTowerOpenTpl, RaceTowerRwdTpl, RaceTowerTpl } from './RaceTowerTpl.ts';

const Text = { SKIPPED: 178, NO_PURCHASES: 329, DURATION: 555, HELP: 816, NO_TEAM: 1359 };
/** The automatic run of a tower is remembered under this plus its camp. */
const AUTO_RUNS = 10_000;

/** What the server has said of one tower. */
interface RaceTowerInfo {
  /**
   * The highest cleared floor, 0 if there is none.
   */
  stage: number;
  /** For how many seconds it stays open; 0 is closed today. */
  time: number;
  /** The floors of the targets that are claimed. */
  rwd: readonly number[];
  /**
   * The sweeps that are left. No more can be bought until this falls below the daily allowance.
   */
  remain: number;
  /**
   * Counted against the purchases allowed in a day.
   */
  buyCnt: number;
}

const floorsOf = (race: number) => RaceTowerTpl.where({ race });

/** The six element towers, each for the heroes of one camp and open on some days. One of them is shown at a time. */
export class RaceTowerManager extends TowerBase<shilianzhita6UI> {
  protected readonly helpText = Text.HELP;
  protected override readonly locksWhileClimbing = false;

  /** The camp of the tower that is shown. */
  race = -1;
  /** The camp of the one that the player has last challenged. He may look at another by the time of the answer. */
  private challenged = -1;
  /**
   * Empty until the first message, so a lookup can give undefined even for a valid camp.
   */
  private infos: readonly RaceTowerInfo[] = [];
  /**
   * The server time at which `infos` came. Their `time` is a span, and becomes a moment only when
   * added to this.
   */
  private toldAt = 0;
  /** The towers that let nobody climb further today. Only a refusal tells. */
  private readonly usedUp = new Set<number>();

  constructor() {
    super(shilianzhita6UI, {
      atlas: 'shilianzhita.json',
      funcId: FunID.ELEMENT,
      friends: () => [RaceMainPanel.getMe()],
      forToday: true,
    });
  }

  override initManager(): void {
    this.listen(Cmd.MSG_TOWER_INFO, this.refreshInfo);
    this.listen(Cmd.RET_BATTLE_TOWER, this.handleChaRet);
    this.onResult(Cmd.REQ_BTALLE_TOWER, 'any', this.endRun);
    this.listen(Cmd.RET_TOWER_REWARD, ({ result }) => SendMsgTools.msgByOper(Cmd.RET_TOWER_REWARD, result));
    this.listen(Cmd.RET_TOWER_WIPE, this.handleWipeRet);
    // The info message doesn't carry this set, so it has to be emptied here; otherwise a tower
    // refused yesterday would still count as used up today.
    this.listen([Session.ENTERED, Session.NEW_DAY], () => this.usedUp.clear());
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => RDBinder.recheck(this));
    this.listen('automaticRunUsed', this.redraw);
    SysRef.trainingManager.registerSysMan(FunID.PRACTICE_TOWER, RaceMainPanel.getMe(), TowerDot.HUB);

    const hasReward = (camp: number) => this.isOpenToday(camp) && this.targetsOf(camp).some(isWaiting);
    // Follows the tower that is shown, which is why `turnTo` rechecks the dots.
    RDBinder.watch(this, TowerDot.RACE_TARGETS, () => hasReward(this.race));
    // Every camp has its own dot, whichever tower is shown. In `hasSweep` the test of
    // `isOpenToday` must come first: it proves that `infos[camp]` exists, which the `!` after it
    // relies on.
    for (const camp of CardCamp.campArr) {
      // before his first floor there is nothing to sweep
      const hasSweep = () => this.isOpenToday(camp) && this.infos[camp]!.remain > 0 && this.infos[camp]!.stage > 0;
      RDBinder.watch(this, TowerDot.ofCamp(camp), () => hasReward(camp) || hasSweep());
      RDBinder.lightAlso(TowerDot.ofCamp(camp), TowerDot.HUB);
    }
  }

  // ---- how things stand ----

  getTowerInfoByRace(camp: number): RaceTowerInfo | undefined {
    return this.infos[camp];
  }

  isOpenToday(camp: number): boolean {
    return Boolean(this.infos[camp]?.time) && SysRef.funcopenManager.sysAvailable(FunID.ELEMENT);
  }

  /**
   * Claims are logged by floor, not by row number. With stage 20, floor 10 claimed and targets at
   * 10, 20 and 30, the order is 20 (waiting), 30 (not reached), 10 (claimed).
   */
  targetsOf(camp: number): Target<RaceTowerRwdTpl>[] {
    const { stage = 0, rwd = [] } = this.infos[camp] ?? {};
    const rows = RaceTowerRwdTpl.peek(camp) ?? [];
    return targetsOf(rows, stage, ({ recommandFloor }) => rwd.includes(recommandFloor));
  }

  private get info(): RaceTowerInfo | undefined {
    return this.infos[this.race];
  }

  protected get isKnown(): boolean {
    return this.info !== undefined;
  }

  get topFloor(): number {
    return this.info?.stage ?? 0;
  }

  get floorCount(): number {
    return floorsOf(this.race).length;
  }

  get towerName(): string {
    return RaceTowerOpenTpl.peek(this.race)?.name ?? '';
  }

  get floorPicture(): string {
    return RaceTowerOpenTpl.peek(this.race)?.res ?? 'bg_floor.png';
  }

  override get climber(): number {
    return FeatureTool.getCosModelID(FeatureTool.myModel);
  }

  /**
   * Counts on from the first element line-up, so these types must be consecutive and in the order
   * of the camps: camp 2 uses the first one plus 2.
   */
  get fmtType(): number {
    return FmtType.ELEMENT_WATER + this.race;
  }

  protected get field() {
    return SysRef.raceTowerField;
  }

  /**
   * Undefined for a floor that the camp doesn't have, such as 0 or one above the top.
   */
  private rowOf(floor: number, camp = this.race): RaceTowerTpl | undefined {
    return floorsOf(camp).find((row) => row.floor === floor);
  }

  keeperOf(floor: number): number {
    return this.rowOf(floor)?.model ?? 0;
  }

  // ---- what it hears ----

  private refreshInfo({ stages, rest_time, info, remain_time, buy_time }: pb_e_tower_info): void {
    // The message holds parallel lists, and the position in `stages` is the camp. A missing entry
    // becomes 0 or an empty list: with two stages but one rest time, the second tower counts as
    // closed.
    this.infos = stages.map((stage, camp) => ({
      stage,
      time: rest_time[camp] ?? 0,
      rwd: info[camp]?.info ?? [],
      remain: remain_time[camp] ?? 0,
      buyCnt: buy_time[camp] ?? 0,
    }));
    this.toldAt = serverTime();
    for (const panel of [this, RaceMainPanel.getMe(), RaceTowerRwdPanel.getMe()]) panel.redraw();
    RDBinder.recheck(this);
  }

  private handleChaRet({ result, insid }: pb_e_tower_challenge): void {
    if (result === RaceChaCode.USED_UP) {
      // Noted for the challenged tower; the redraw then grays the buttons if that is the one
      // shown.
      this.usedUp.add(this.challenged);
      this.redraw();
    }
    // the result leads on from there, whichever tower he looks at by now
    if (result === RaceChaCode.SKIPPED || result === RaceChaCode.FOUGHT) this.turnTo(this.challenged);
    if (result === RaceChaCode.SKIPPED) {
      this.showSkipped(insid);
      return;
    }
    SendMsgTools.msgByOper(Cmd.RET_BATTLE_TOWER, result);
    // After `FOUGHT` a battle follows, so an automatic run goes on waiting for its end. After a
    // refusal none comes, and the run has to be told.
    if (result !== RaceChaCode.FOUGHT) this.endRun();
  }

  private endRun(): void {
    AutomaticCombatManager.getMe().handleChlgRet({ thecode: ChlgCode.EC_NORESULT });
  }

  /** The floor was won without a battle, and the server has said so before. */
  private showSkipped(insid: number): void {
    // Since the new info has already arrived, `stage` is the floor just won: after a win on floor
    // 7 it is 7, and row 7 gives the rewards. Without a row the rewards are empty.
    const { challenged } = this;
    const { first4Com: rwds = [], insID } = this.rowOf(this.infos[challenged]!.stage, challenged) ?? {};
    // During an automatic run the win is handed to the run, with the items renamed to the fields
    // it takes, and neither message nor outcome is shown here.
    if (this.field.inAutoSkipBattle) {
      const items = rwds.map(({ dwBaseId, dwCount }) => ({ itemid: dwBaseId, itemcount: dwCount }));
      const won = { thecode: ChlgCode.EC_SUCC, win: true, items };
      AutomaticCombatManager.getMe().handleChlgRet(won, getInsTpl(insid) ?? undefined);
      return;
    }
    this.field.lastChlgInfo = undefined;
    SendMsgTools.msgByID(Text.SKIPPED);
    this.field.showOutcome(true, { rwds }, insID);
  }

  /** Sweeps are bought to be used at once. */
  private handleWipeRet({ opt, type, result }: pb_e_tower_wipe): void {
    SendMsgTools.msgByOper(Cmd.RET_TOWER_WIPE, result);
    // a refusal doesn't say of what
    if (opt !== WipeOpt.SWEEP) RaceBuyWipePanel.getMe().closeIfAskedHere();
    // Takes the camp from the answer and not from `race`, so the sweep goes to the tower it was
    // bought for. The answer to that sweep carries the other option, so nothing repeats.
    if (opt === WipeOpt.BUY && result === DONE) this.sendRaceTowerWipe(type);
  }

  // ---- what it shows ----

  showMe(camp: number): void {
    this.turnTo(camp);
    this.openMe();
  }

  private turnTo(camp: number): void {
    // Turning to the tower already shown keeps its floors as they are.
    if (camp === this.race) return;
    this.floors?.forget();
    // Has to precede the redraw and the recheck, as both read the tower through `race`.
    this.race = camp;
    this.redraw();
    RDBinder.recheck(this);
  }

  /** The way back from a battle may come after midnight: the hub says when the tower opens again. */
  override beforeOpen(): boolean {
    // A refusal by the base ends it here, before the hub could be opened.
    if (!super.beforeOpen()) return false;
    const isOpen = this.isOpenToday(this.race);
    if (!isOpen) RaceMainPanel.getMe().openMe();
    return isOpen;
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnBuy.on('tap', this, this.openBuyTip);
    this.view.btnAuto.on('tap', this, this.runByItself);
    RDBinder.bindRD(this.view.imgTipRwd, TowerDot.RACE_TARGETS);
  }

  override draw(): void {
    super.draw();
    const { view } = this;
    const { remain = 0, time = 0 } = this.info ?? {};
    view.labTitle.text = this.towerName;
    const isSpent = !this.mayClimb || AutomaticCombatManager.getMe().wasUsed(AUTO_RUNS + this.race);
    // Gray at the top, after a refusal for today, or when this camp's automatic run has been used.
    view.btnAuto.gray = this.maxFloor || isSpent;
    view.labRestCnt.text = `${remain}/${this.getGpV(RaceGp.SWEEPS)}`;
    // With an allowance of 2, the button is gray while 2 or more are left, and usable at 1 if
    // purchases remain.
    view.btnBuy.gray = !this.mayBuy || remain >= this.getGpV(RaceGp.SWEEPS);
    // Counts to a fixed moment: told at 1000 with 3600 seconds to go, it ends at 4600. Using
    // `time` from the moment of drawing would start the countdown anew at every redraw.
    TimerServer.countDown(this.toldAt + time, this, view.labTime, null, StrTools.toStr(Text.DURATION));
  }

  override afterClose(): void {
    super.afterClose();
    // Ends the countdown that `draw` started under the same owner.
    TimerServer.stopDown(this);
  }

  inspect(floor: number, withButtons = false): void {
    const row = this.rowOf(floor);
    if (row) RaceTowerChaPanel.getMe().showPanel(row, withButtons);
  }

  challenge(floor: number): void {
    this.inspect(floor, true);
  }

  protected openRank(): void {
    RaceTowerRankPanel.getMe().showPanel(this.race);
  }

  protected openTargets(): void {
    RaceTowerRwdPanel.getMe().openMe();
  }

  protected goBack(): void {
    RaceMainPanel.getMe().openMe();
  }

  /** The editor of the tower's line-up; `saved` follows when the server has taken it. */
  openFormat(saved: () => void): void {
    SysRef.cardFormatManager.openID(this.fmtType, {
      isChlg: true,
      ...onlyCamp(this.race),
      // The editor closes before `saved` runs, since that goes on to a fight or an automatic run.
      reqSaveCallBack: () => {
        SysRef.cardFormatManager.closeMe();
        saved();
      },
    });
  }

  /**
   * True until the server refuses, so the first challenge beyond the limit is still sent.
   */
  get mayClimb(): boolean {
    return !this.usedUp.has(this.race);
  }

  private get mayBuy(): boolean {
    return (this.info?.buyCnt ?? 0) < this.getGpV(RaceGp.PURCHASES);
  }

  /**
   * Also true with no sweeps left while one can be bought, because `sweep` then offers the
   * purchase.
   */
  get maySweep(): boolean {
    return Boolean(this.info?.remain) || this.mayBuy;
  }

  /**
   * Spent purchases and a full allowance are answered on the spot, without asking the server; only
   * otherwise does the window with the price appear.
   */
  private openBuyTip(): void {
    const { remain = 0 } = this.info ?? {};
    if (!this.mayBuy) SendMsgTools.msgByID(Text.NO_PURCHASES);
    else if (remain >= this.getGpV(RaceGp.SWEEPS)) SendMsgTools.msgByOper(Cmd.REQ_TOWER_WIPE, RaceWipeCode.FULL);
    else RaceBuyWipePanel.getMe().showPnael(this.getGpV(RaceGp.PRICE), true);
  }

  // ---- what it sends ----

  /** Challenges the next floor, if anybody stands in the line-up. */
  fight(): void {
    // With an empty line-up nothing is sent and the floor's window stays open, so the player can
    // go on to the editor from there.
    if (!SysRef.cardFormatManager.getCardsByFmt(this.fmtType).length) {
      SendMsgTools.msgByID(Text.NO_TEAM);
      return;
    }
    this.reqChaNextStage();
    RaceTowerChaPanel.getMe().closeMe();
  }

  reqChaNextStage(): void {
    if (!this.maxFloor) this.reqFloor(this.race);
  }

  private reqFloor(type: number): void {
    // Set before the request, because the answer doesn't say which tower it is about. Manual
    // fights and automatic runs both pass through here.
    this.challenged = type;
    this.request(Cmd.REQ_BTALLE_TOWER, { type, stage: 0 });
  }

  private runByItself(): void {
    // The camp is fixed when the run is set up, so the run keeps to its tower even if the player
    // looks at another. The same camp forms the number under which the run is remembered.
    const [run, { race }] = [AutomaticCombatManager.getMe(), this];
    const start = () => run.open(MapActType.ELEMENT, () => this.reqFloor(race), undefined, undefined, AUTO_RUNS + race);
    if (this.maxFloor) SendMsgTools.message('已全部通关');
    else if (!this.mayClimb) SendMsgTools.msgByOper(Cmd.RET_BATTLE_TOWER, RaceChaCode.USED_UP);
    else if (run.getCanOpen(AUTO_RUNS + race)) this.openFormat(start);
  }

  /** Whichever floor is tapped, the highest cleared one is swept. */
  sweep(): void {
    // With none left, the purchase is offered, and its success leads to the sweep by itself.
    if (this.info?.remain) this.sendRaceTowerWipe(this.race);
    else this.openBuyTip();
  }

  private sendRaceTowerWipe(type: number): void {
    this.request(Cmd.REQ_TOWER_WIPE, { opt: WipeOpt.SWEEP, type });
  }

  /**
   * Only buys; the sweep is sent by `handleWipeRet` once the server confirms the purchase.
   */
  sendRaceTowerBuyWipeCnt(type: number): void {
    this.request(Cmd.REQ_TOWER_WIPE, { opt: WipeOpt.BUY, type });
  }
}
