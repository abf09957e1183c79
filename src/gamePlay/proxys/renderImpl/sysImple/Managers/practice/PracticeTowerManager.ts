/*
 * Keeps how far the player is in the trial tower and drives its screen. Server messages end in
 * `change`, which replaces parts of `myInfo`, redraws the screen and the targets, and rechecks the
 * red dots; attempts, targets and the top floor are derived from `myInfo` on each read. Taps on
 * floors go through `reqChaOrWipe`, which sends the request, refuses it, or opens the purchase
 * dialog. In the last case `afterPurchase` holds what was wanted until the server has sold the
 * attempt, and then it is sent.
 */
import { clock } from '#engine';
import type {
  pBTowerWipeRet,
  pbTowerFightResult,
  pbTowerQueryTargetRet,
  pbTowerRankSingle,
  pbTowerUI,
  stEndlessfightGetReward,
} from '#game/kyr/netconnection/command';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { shilianzhitaUI } from '#ui/shilianzhitaUI';
import { SysRef } from '../../SysRef.ts';
import { campaignTeamsStand, openCampaignTeams } from '../card/format/campaignTeams.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { RaceMainPanel } from '../race/RaceMainPanel.ts';
import { addRanking } from '../rank/modeRankings.ts';
import { RankID } from '../rank/RankID.ts';
import { addRankTexts } from '../rank/rankTexts.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { FunShopManager } from '../shop/FunShopManager.ts';
import { unlockGoods } from '../shop/progress.ts';
import { ShopGate, ShopID } from '../shop/ShopCmd.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { PracticeTowerChaPanel } from './PracticeTowerChaPanel.ts';
import { PracticeTowerCmd as Cmd, DONE, FollowUp, PracticeType } from './PracticeTowerCmd.ts';
import { PracticeTowerRankPanel } from './PracticeTowerRankPanel.ts';
import { PracticeTowerRwdPanel } from './PracticeTowerRwdPanel.ts';
import { PracticeTowerRwdTpl } from './PracticeTowerRwdTpl.ts';
import { PracticeTowerTimeBuyPanel } from './PracticeTowerTimeBuyPanel.ts';
import { PracticeTowerTpl } from './PracticeTowerTpl.ts';
import { TowerBase } from './TowerBase.ts';
import { TowerDot } from './TowerDot.ts';
import { towerRanking } from './towerRanking.ts';
import { attemptsOf, byClimb, isWaiting, type Target, targetsOf } from './towerRules.ts';

const Text = { HELP: 3, SKIPPED: 178, PURCHASES_LEFT: 328, NO_PURCHASES: 329, EMPTY_TEAM: 1798 };
const TO_ADVENTURES = 1;
const FRAMES_BEFORE_REWARD = 60;
const GP_UNASKED_FROM = 355;

/** The trial tower: one floor after the other, and sweeps of those that are cleared. */
export class PracticeTowerManager extends TowerBase<shilianzhitaUI> {
  readonly floorPicture = 'bg_floor.png';
  protected readonly helpText = Text.HELP;

  /** `index` is that of the last target that was claimed. */
  myInfo = { usedtime: 0, buyedtime: 0, wipetime: 0, topfloor: 0, index: 0 };
  /** The best first. */
  ranking: readonly pbTowerRankSingle[] = [];
  /**
   * False until the first successful answer with the tower's state. Until then `draw` leaves the
   * floors out, because a top floor of 0 would be taken for the truth.
   */
  protected isKnown = false;
  /** What waits for the attempt that is being bought. */
  private afterPurchase?: { kind: number; floor: number };

  constructor() {
    super(shilianzhitaUI, {
      atlas: 'shilianzhita.json',
      funcId: FunID.PRACTICE_TOWER,
      // A function, so the other panel is looked up when it is needed and not while this manager
      // is being built.
      friends: () => [RaceMainPanel.getMe()],
      forToday: true,
    });
  }

  override initManager(): void {
    this.listen(Cmd.RET_INFO_UI, this.updateTowerInfo);
    // An empty list is ignored here and leaves the ranking as it was.
    this.listen(Cmd.MSG_RANK_INFO, ({ infos }) => infos.length && this.takeRanking(infos));
    this.listen(Cmd.REDPOINT_INFO, () => RDBinder.sendTip(this, TowerDot.NEWS, true));
    this.listen(Cmd.RET_FIGHT_INFO, this.handleFightRet);
    this.onResult(Cmd.RET_TIME_BUY, DONE, this.handleBuyTimeRet);
    this.listen(Cmd.RET_WIPE, this.handleWipeRet);
    this.listen(Cmd.RET_PRACTICE_TOWER_RWD_GET, this.handleTargetRet);
    this.listen(Cmd.RET_RWD_GET, this.handleRwdGetRet);
    // Either level can alter what is derived without any news for `myInfo`. Empty news still
    // redraws and rechecks the dots.
    this.listen([UINotice.VIP_LEV_CHANGE, UINotice.PLAYER_LEVEL_CHANGE], () => this.change({}));
    unlockGoods(ShopGate.TOWER, () => this.topFloor);
    addRanking(RankID.TOWER, towerRanking);
    addRankTexts(RankID.TOWER, { own: () => `${this.topFloor}层` });

    const isOpen = () => SysRef.funcopenManager.sysAvailable(FunID.PRACTICE_TOWER);
    // Both dots depend on the tower being open, so targets or attempts light nothing before that.
    // The dot of the tower itself is lit by a reward or by an attempt that is left.
    const hasReward = () => isOpen() && this.targets.some(isWaiting);
    RDBinder.watch(this, TowerDot.TRIAL_TARGETS, hasReward);
    RDBinder.watch(this, TowerDot.TRIAL, () => hasReward() || (isOpen() && this.attempts.left > 0));
    RDBinder.lightAlso(TowerDot.TRIAL, TowerDot.HUB);
  }

  // ---- how things stand ----

  get topFloor(): number {
    return this.myInfo.topfloor;
  }

  /** The lower floors wait for his tap. */
  override get climbsUnasked(): boolean {
    // The global parameter is a floor: if it were 30, the climb would wait at 29 and go on by
    // itself from 30, until no floor is left.
    return this.goesOn && this.topFloor >= this.getGpV(GP_UNASKED_FROM);
  }

  get floorCount(): number {
    return PracticeTowerTpl.rcdNum;
  }

  get targets(): Target<PracticeTowerRwdTpl>[] {
    const rows = PracticeTowerRwdTpl.all;
    // One number is enough to know what is claimed, because claims go in order. With `index` 3 the
    // rows 1 to 3 count as claimed and row 4 doesn't.
    return targetsOf(rows, this.topFloor, ({ index }) => index <= this.myInfo.index);
  }

  private get attempts() {
    return attemptsOf(this.myInfo, this.getGpV, SysRef.vipManager.getSPValueByType(VipPrivilegeType.PRACTICE_TOWER));
  }

  protected get field() {
    return SysRef.practiceTowerField;
  }

  keeperOf(floor: number): number {
    return PracticeTowerTpl.peek(floor)?.model ?? 0;
  }

  // ---- what it hears ----

  private change(news: Partial<PracticeTowerManager['myInfo']>): void {
    // Must be compared before `myInfo` is replaced, or the two floors would be equal. From floor
    // 12, news of 13 leads to the call; news without a floor falls back to 12 and ends at the
    // early return. The first info counts as a climb too if its floor isn't 0.
    const hasClimbed = (news.topfloor ?? this.topFloor) !== this.topFloor;
    this.myInfo = { ...this.myInfo, ...news };
    this.redraw();
    PracticeTowerRwdPanel.getMe().redraw();
    RDBinder.recheck(this);
    if (!hasClimbed) return;
    SysRef.shopManager.checkTip();
    this.sendCall(Cmd.CLIMBED);
  }

  private updateTowerInfo(info: pbTowerUI): void {
    const { code, rankinfo, donetime, buyedtime, wipetime, topfloor, targetindex } = info;
    if (code !== DONE) return;
    // who looks at other floors stays there when it is only asked for anew
    const hasMoved = !this.isKnown || topfloor !== this.topFloor;
    // Set before `change`, whose redraw needs it to show the floors, but after `hasMoved`, which
    // has to see the old value.
    this.isKnown = true;
    if (rankinfo) this.takeRanking(rankinfo.infos);
    this.change({ usedtime: donetime, buyedtime, wipetime, topfloor, index: targetindex });
    // Scrolls only after `change`, so that the current floor is sought with the new state.
    if (hasMoved) this.showCurrentFloor();
  }

  private takeRanking(infos: readonly pbTowerRankSingle[]): void {
    // Sorts a copy, so the list in the message keeps its order.
    this.ranking = infos.toSorted(byClimb);
    PracticeTowerRankPanel.getMe().redraw();
  }

  /**
   * The trial tower's field calls this before it plays a battle, so that the team editor, the
   * floor's panel and the tower don't stay open over it.
   */
  makeWayForBattle(): void {
    SysRef.summitFormatManager.closeMe();
    PracticeTowerChaPanel.getMe().closeMe();
    this.closeMe();
  }

  /**
   * The new state is taken first, whether the battle was won or lost, so the outcome is shown when
   * the top floor is already the new one. A skipped battle was not played: its challenge info is
   * dropped and the team editor is closed here.
   */
  private handleFightRet({ donetime, topfloor, prizeitems, iswin, is_skip, queryfloor }: pbTowerFightResult): void {
    this.change({ usedtime: donetime, topfloor });
    if (is_skip) {
      this.field.lastChlgInfo = undefined;
      SysRef.summitFormatManager.closeMe();
      if (this.isOpen) SendMsgTools.msgByID(Text.SKIPPED);
    }
    // of several battles on a floor each is called like it
    const insID = PracticeTowerTpl.peek(queryfloor)?.insID[0];
    PracticeTowerChaPanel.getMe().closeMe();
    this.field.showOutcome(iswin, { rwds: ItemTool.querySrvItems(prizeitems) }, insID);
  }

  private handleBuyTimeRet({ p1 }: OperResult): void {
    // Taken out before the dialog is closed, because its closing calls `forgetFollowUp` and would
    // lose what waits. The new count of purchases is also stored before the follow-up is sent. A
    // kind of 0 means that the attempt was bought for its own sake.
    const waiting = this.afterPurchase;
    this.afterPurchase = undefined;
    PracticeTowerTimeBuyPanel.getMe().closeMe();
    this.change({ buyedtime: Number(p1) });
    if (waiting?.kind) this.send(waiting.kind, waiting.floor);
  }

  private handleWipeRet({ thecode, prizeitems, daywipetime }: pBTowerWipeRet): void {
    // The player is told about every code, but only success changes the state and shows the items.
    SendMsgTools.msgByOper(Cmd.RET_WIPE, thecode);
    if (thecode !== DONE) return;
    this.change({ usedtime: daywipetime });
    ItemGetPanel.getMe().showPanel(ItemTool.querySrvItems(prizeitems));
  }

  private handleTargetRet({ thecode, theindex }: pbTowerQueryTargetRet): void {
    SendMsgTools.msgByOper(Cmd.RET_PRACTICE_TOWER_RWD_GET, thecode);
    if (thecode === DONE) this.change({ index: theindex });
  }

  /** The next target may be claimed meanwhile. */
  private handleRwdGetRet(message: stEndlessfightGetReward): void {
    // The callback keeps its own message, so a later claim can't change which reward this one
    // shows.
    clock.frameOnce(FRAMES_BEFORE_REWARD, message, () => ItemGetPanel.getMe().showBeside(message.reward));
  }

  // ---- what it shows ----

  override initPanel(): void {
    super.initPanel();
    const { view } = this;
    view.btnBuy.on('tap', this, () => {
      if (this.attempts.buyable) PracticeTowerTimeBuyPanel.getMe().showPnael(this.attempts.price);
      else SendMsgTools.msgByID(Text.NO_PURCHASES);
    });
    view.btnShop.on('tap', this, () => FunShopManager.getMe().openByID(ShopID.FUN_TOWER));
    RDBinder.bindRD(view.imgTipRwd, TowerDot.TRIAL_TARGETS);
    RDBinder.bindRD(view.imgTipGoods, SysRef.shopManager.getShopRD(ShopID.FUN_TOWER));
  }

  override draw(): void {
    super.draw();
    // The label may read "0/2" while the purchase button is still usable, since `buyable` is
    // counted apart from what is left.
    const { left, free, buyable } = this.attempts;
    this.view.labRestCnt.text = `${left}/${free}`;
    this.view.btnBuy.gray = !buyable;
    this.view.labLeftTime.text = StrTools.toStr(Text.PURCHASES_LEFT, [buyable]);
  }

  /** What it doesn't give is had in another tower. */
  override giverOf(itemId: number): ManagerBase | undefined {
    // First clears, sweeps and targets all count as sources, on any floor and not only on those
    // the player has reached.
    const isGiven =
      PracticeTowerTpl.all.some((row) => ItemTool.isAmong(itemId, [...row.first4Com, ...row.rwd4MopUp])) ||
      PracticeTowerRwdTpl.all.some(({ rwd }) => ItemTool.isAmong(itemId, rwd));
    return isGiven ? undefined : RaceMainPanel.getMe();
  }

  override askServer(): void {
    this.sendRpcNotice(Cmd.REQ_INFO, { querytype: PracticeType.PRACTICE_UI });
  }

  get maySweep(): boolean {
    // Attempts that can still be bought count as well: with 0 left and 2 to buy the sweep isn't
    // grey, because the tap then leads to the purchase dialog.
    const { left, buyable } = this.attempts;
    return left + buyable > 0;
  }

  inspect(floor: number): void {
    const row = PracticeTowerTpl.peek(floor);
    if (row) PracticeTowerChaPanel.getMe().showPanel(row);
  }

  /**
   * Only opens the floor's panel. No battle is requested here, and an unknown floor does nothing.
   */
  challenge(floor: number): void {
    this.inspect(floor);
  }

  protected openRank(): void {
    PracticeTowerRankPanel.getMe().openMe();
  }

  protected openTargets(): void {
    PracticeTowerRwdPanel.getMe().openMe();
  }

  protected goBack(): void {
    // Without the hub there is no screen to return to, so the player is led to the adventures
    // instead.
    if (SysRef.funcopenManager.sysAvailable(FunID.ELEMENT)) RaceMainPanel.getMe().openMe();
    else GameAction.doAction(TO_ADVENTURES);
  }

  // ---- what it sends ----

  sweep(floor: number): void {
    this.reqChaOrWipe(FollowUp.SWEEP, floor);
  }

  /** Only a cleared floor takes an attempt. Without one the player is offered to buy it. A sweep needs no team. */
  reqChaOrWipe(kind: number, floor: number): void {
    // The checks run in this order: teams, attempt, purchase. A sweep asks for 0 teams, so the
    // first check is made with nothing needed.
    const { left, buyable, price } = this.attempts;
    const teams = kind === FollowUp.SWEEP ? 0 : (PracticeTowerTpl.peek(floor)?.fmtCnt ?? 0);
    if (!campaignTeamsStand(teams)) SendMsgTools.msgByID(Text.EMPTY_TEAM);
    else if (floor > this.topFloor || left) this.send(kind, floor);
    else if (!buyable) SendMsgTools.message('今日已无购买次数');
    else PracticeTowerTimeBuyPanel.getMe().showPnael(price, kind === FollowUp.SWEEP, kind, floor);
  }

  reqChaNextStage(): void {
    const next = PracticeTowerTpl.peek(this.topFloor + 1);
    if (!next) return;
    // When the next floor needs more teams than the last one, say 2 after 1, the editor opens so
    // that the new team can be filled. Otherwise the challenge goes out at once. If the current
    // floor has no row, one team is assumed. Above the last floor nothing happens.
    if (next.fmtCnt > (PracticeTowerTpl.peek(this.topFloor)?.fmtCnt ?? 1)) this.openFormat(next.index);
    else this.reqChaOrWipe(FollowUp.CHALLENGE, next.index);
  }

  /** The editor of the three teams, from which that floor is challenged unless it is still locked. */
  openFormat(floor: number): void {
    // With top floor 10, floor 12 only opens the editor, while floor 11 or a lower one can be
    // challenged from it.
    if (floor > this.topFloor + 1) {
      openCampaignTeams();
      return;
    }
    // Runs from the editor and not now, so attempts and teams are checked as they stand at that
    // moment.
    const reqSaveCallBack = () => {
      this.field.open2Combat = true;
      this.reqChaOrWipe(FollowUp.CHALLENGE, floor);
    };
    openCampaignTeams({ needed: PracticeTowerTpl.peek(floor)?.fmtCnt, isChlg: true, reqSaveCallBack });
  }

  send(kind: number, parm1: number): void {
    // Any kind but a sweep is sent as a challenge, so `NONE` must not get here. A challenge names
    // two answers, as it may be met by a code or by the result of the fight.
    if (kind === FollowUp.SWEEP) this.request(Cmd.REQ_INFO, { querytype: PracticeType.REQ_WIPE, parm1 }, Cmd.RET_WIPE);
    else
      this.request(Cmd.REQ_INFO, { querytype: PracticeType.PRACTICE_CHA_REQ, parm1 }, [
        Cmd.RET_CHA,
        Cmd.RET_FIGHT_INFO,
      ]);
  }

  buyAttempt(kind: number, floor: number): void {
    // Stored before the request, so that the answer finds it. A newer purchase replaces what an
    // older one left.
    this.afterPurchase = { kind, floor };
    this.request(Cmd.REQ_INFO, { querytype: PracticeType.RET_BUY_TIME }, Cmd.RET_TIME_BUY);
  }

  /** The dialog has closed: nothing follows the purchase any more. */
  forgetFollowUp(): void {
    this.afterPurchase = undefined;
  }

  claim(parm1: number): void {
    this.request(Cmd.REQ_INFO, { querytype: PracticeType.REQ_RWD, parm1 }, Cmd.RET_PRACTICE_TOWER_RWD_GET);
  }
}
