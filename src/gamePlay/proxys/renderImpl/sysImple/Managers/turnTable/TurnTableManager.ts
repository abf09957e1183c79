/*
 * Runs the window of the treasure hunt: it keeps the state of the wheels that the server sends,
 * turns taps into requests, and gives other features' pages a tab. Requests go out through `ask`,
 * one at a time, and are answered in `handleRet`, which shows the prizes at once or lets the
 * pointer turn first. During a spin `asked` and then `won` keep `busy` true, and `draw` holds back
 * whatever would tell the result. The wheel in `type` is set by `tabChange` and read by nearly
 * everything else, so it has to be right before a draw or a request.
 */
import { clock } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbAllZhuanPanInfo, pbQueryZhuanPanRet, pbSingleZhuanPanInfoSync } from '#game/kyr/netconnection/command';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { eachOnce } from '#game/resource/pattern/itemLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhuanpanUI } from '#ui/zhuanpanUI';
import { isStillHeld } from '../../hold.ts';
import { SysRef } from '../../SysRef.ts';
import { wealthShown } from '../bag/amounts.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { type Gain, ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CostMessageBox } from '../Others/CostMessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellTooFew } from '../shop/money.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { RateType, SummonType } from '../summon/SummonType.ts';
import { ratesOf, summonRowOf } from '../summon/summonTables.ts';
import { ChooseRwdPanel } from './ChooseRwdPanel.ts';
import { HuntPage } from './HuntPage.ts';
import { drawMilestoneBar } from './milestoneBar.ts';
import { type PrizeRecord, RecordPanel } from './RecordPanel.ts';
import { RulePanel } from './RulePanel.ts';
import { SPINS, TurnTableCmd, TurnTableCode, Wheel } from './TurnTableCmd.ts';
import { WheelFace } from './WheelFace.ts';
import { dottedWheels, WHEEL_FUNCS } from './wheelDots.ts';
import {
  choicesOf,
  type LuckReward,
  luckRewardsOf,
  priceOf,
  prizesOf,
  SLOT_COUNT,
  slotsOf,
  stopSlot,
  type WheelInfo,
  wheelRows,
} from './wheelRules.ts';

const Text = {
  FROM_VIP: 48,
  BAG_FULL: 69,
  TOO_POOR: 154,
  AGAIN: 169,
  TOO_QUICK: 302,
  SPINNING: 1081,
  PAY_REFRESH: 1083,
} as const;
/** The global parameter with the level below which a free refresh lights a dot. */
const BEGINNERS_BELOW = 383;
/**
 * In the order of the wheels' numbers, since `initManager` takes the index as the wheel.
 */
const WHEEL_DOTS = [RDType.NORMAL_TABLE, RDType.HIGH_TABLE, RDType.RUNE_TABLE];
const LUCK_BAR = { cellWidth: 90, fullWidth: 550 };
/** What is drawn on which page. The ruins have a way of their own. */
const DRAWS = [
  [RateType.TACTICAL, HuntPage.TACTICS],
  [RateType.GEM, HuntPage.GEMS],
  [RateType.STARRY_SKY, HuntPage.STARRY_SKY],
] as const;

/** The pages that take a ticket of their own. */
const TICKET_DRAWS = [
  [SummonType.TACTICAL_HUNT, HuntPage.TACTICS],
  [SummonType.GEM_SUMMON, HuntPage.GEMS],
] as const;

/** The function that opens a page, by its tab. */
const funcOf = (tab: number): number =>
  Object.values(HuntPage).find((page) => page.tab === tab)?.funcId ?? WHEEL_FUNCS[tab]!;

/** The tab of a page that gives an item, an open one if there is any. */
function pageWith(itemId: number): number {
  // Only the wheels that have tabs: the number of the third, 2, is the tab of the ruins here.
  const wheels = [Wheel.NORMAL, Wheel.HIGH].filter((type) =>
    prizesOf(type).some(({ dwBaseId }) => dwBaseId === itemId),
  );
  const draws = DRAWS.filter(([type]) => ratesOf(type).some(({ itemID }) => itemID === itemId));
  const tabs = [...wheels, ...draws.map(([, { tab }]) => tab)];
  // Wheels go before draws, but an open page goes before a closed one: an item on a locked high
  // wheel and on an open gem page gives tab 5. If all are closed it is the first found, and for an
  // item that is nowhere the normal wheel.
  return tabs.find((tab) => SysRef.funcopenManager.sysAvailable(funcOf(tab))) ?? tabs[0] ?? Wheel.NORMAL;
}

/** A request on its way. All have the same answer, so there is one at a time; `spins` is 0 unless it is a spin. */
interface Asked {
  querytype?: number;
  spins: number;
  animates: boolean;
}
/**
 * Stands for requests that spin nothing, and for an answer that doesn't belong to the wheel shown.
 */
const NO_SPIN: Asked = { spins: 0, animates: false };

/**
 * The treasure hunt: two lucky wheels, and the frame for the draws of other features.
 *
 *     override initManager() { SysRef.turnTableManager.addPage(this, HuntPage.TACTICS); }
 */
export class TurnTableManager extends ManagerBase<zhuanpanUI> {
  /** The window has been opened since the game began. */
  openPanel = false;
  point = 0;

  /** Both by wheel. */
  private wheels = new Map<number, WheelInfo>();
  private srvRecords = new Map<number, readonly PrizeRecord[]>();
  /**
   * Made in `initPanel`, so it doesn't exist before the window is built.
   */
  private face!: WheelFace;
  /** The wheel that is shown, or was last. */
  private type: number = Wheel.NORMAL;
  /** The tab. */
  declare protected errand?: number;
  private asked?: Asked;
  /** What was won, while the pointer is on its way there. */
  private won?: readonly Gain[];
  /**
   * A refresh was sent, so the next change of the wheel makes its new prizes pop in.
   */
  private refreshing = false;
  private readonly pages: ManagerBase[] = [];

  constructor() {
    super(zhuanpanUI, { atlas: 'xunbao.json', funcId: FunID.NORMAL_TABLE, free: true });
  }

  override initManager(): void {
    this.listen(TurnTableCmd.MSG_TABLE, this.takeAll);
    this.listen(TurnTableCmd.MSG_CHANGE, this.takeOne);
    this.listen(TurnTableCmd.RET_MSG, this.handleRet);
    this.listen(TurnTableCmd.MSG_SCORE, ({ thepoint }) => (this.point = thepoint));
    this.listen(TurnTableCmd.MSG_RECORD, ({ alllogs }) => {
      this.srvRecords = new Map(alllogs.map(({ zhuanpantype, logs }) => [zhuanpantype, logs]));
      RecordPanel.getMe().renew(this.winners);
      this.redraw();
    });
    this.listen([ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE], this.changed);
    // A new level may unlock functions, and with them tabs.
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => this.isOpen && this.showPages());
    for (const [type, dot] of WHEEL_DOTS.entries()) RDBinder.watch(this, dot, () => this.dotted.includes(type));
    // This dot goes out for good once the window has been opened; those of the wheels above go on.
    RDBinder.watch(this, RDType.TURN_TABLE, () => !this.openPanel && this.dotted.length > 0);
  }

  // ---- what others ask ----

  addPage(page: ManagerBase, { tab, box, funcId }: HuntPage): void {
    this.pages.push(page);
    page.setMasterManager(this);
    TabNav.addCoInfo('tabTable', tab, page, box, () => SysRef.funcopenManager.sysAvailable(funcId), this);
  }

  openByIndex(tab: number): void {
    if (SysRef.funcopenManager.panelCanOpen(funcOf(tab))) this.comeFor(tab);
  }

  /** Why the page that gives an item is still closed, if it is. */
  whyClosed(itemId: number): string {
    return SysRef.funcopenManager.sysAvailable(funcOf(pageWith(itemId)), false, true);
  }

  override turnToSource(itemId: number): void {
    const tab = pageWith(itemId);
    if (tab) this.openByIndex(tab);
  }

  override turnToUse(itemId: number): void {
    const draw = TICKET_DRAWS.find(([type]) => summonRowOf(type)?.itemCost[0] === itemId);
    if (draw) this.openByIndex(draw[1].tab);
    else if (wheelRows(Wheel.HIGH).some(({ src1 }) => src1.dwBaseId === itemId)) this.openByIndex(Wheel.HIGH);
  }

  claim({ luck }: LuckReward): void {
    if (!this.refusedAsBusy()) this.ask(TurnTableCmd.REQ_REWARD, luck);
  }

  // ---- what it hears ----

  private takeAll({ point, zhuanpans }: pbAllZhuanPanInfo): void {
    this.point = point;
    this.wheels = new Map(zhuanpans.map((wheel) => [wheel.zhanpantype, wheel]));
    this.changed();
  }

  private takeOne({ zhuanpantype, zhuanpans }: pbSingleZhuanPanInfoSync): void {
    // Without a body the wheel keeps its state. The new state must be stored before `popIn`, which
    // draws it.
    if (zhuanpans) this.wheels.set(zhuanpantype, zhuanpans);
    // Compares with the tab and not with `type`, which still names the last wheel while another
    // feature's page is shown.
    if (this.refreshing && this.isOpen && zhuanpantype === this.view.tabTable.selectedIndex) this.popIn();
    this.refreshing = false;
    this.changed();
  }

  /**
   * Takes the answer to whatever was asked. If it is for another wheel than the one shown, it
   * counts as no spin: its prizes still appear, but without a turn and without the offer to go
   * again.
   */
  private handleRet({ thecode, thetype, gotitems }: pbQueryZhuanPanRet): void {
    // the window may have been closed meanwhile, and opened on the other wheel
    const { querytype, spins, animates } = (thetype === this.type && this.asked) || NO_SPIN;
    this.asked = undefined;
    SendMsgTools.msgByOper(TurnTableCmd.RET_MSG, thecode);
    this.changed();
    if (thecode !== TurnTableCode.DONE) {
      // A refused request brings no new prizes, so a later change must not pop in on its account.
      this.refreshing = false;
      return;
    }
    // The chooser stays open until the server has accepted the choice; a refusal has returned
    // above.
    if (querytype === TurnTableCmd.REQ_SET) ChooseRwdPanel.getMe().closeIfAskedHere();
    if (!gotitems.length) return;
    const slot = animates && this.isOpen ? stopSlot(this.slots, gotitems) : -1;
    // the first of a hundred has stood alone only for the pointer
    const prizes =
      spins > 10 ? eachOnce(gotitems.map((won) => ({ dwBaseId: won.itemid, dwCount: won.itemcount }))) : gotitems;
    // There is no slot to stop at if the spin came from the button to go again, or if the window
    // is closed; then the prizes are shown right away.
    if (slot < 0) this.showPrizes(prizes, spins);
    else this.startTurn(slot, prizes, spins);
  }

  private changed(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  private get dotted(): number[] {
    return dottedWheels([...this.wheels.values()], MyLogicData.getLevel() < this.getGpV(BEGINNERS_BELOW));
  }

  // ---- the frame ----

  override initPanel(): void {
    const { view } = this;
    this.openPanel = true;
    // in the city they tempt only those who haven't looked
    for (const page of this.pages) RDBinder.recheck(page);
    // The controls `icon0`, `icon1` and so on are fetched by name; the cast makes the compiler
    // accept a computed one.
    const icons = Array.from({ length: SLOT_COUNT }, (_, i) => view[`icon${i}` as 'icon0']);
    this.face = new WheelFace(icons, view.imgPoint);
    RDBinder.bindRD(view.imgTip0, RDType.NORMAL_TABLE);
    RDBinder.bindRD(view.imgTip1, RDType.HIGH_TABLE);
    for (const { image, dot } of Object.values(HuntPage)) RDBinder.bindRD(view[image], dot);
    view.tabTable.on('change', this, this.tabChange);
    view.checkCrazy.on('change', this, this.redraw);
    // The counts have to stand in `SPINS`, because their place there is what gets sent. `btn15`
    // asks for 10.
    view.btn1.on('tap', this, () => this.checkReqTurn(1));
    view.btn15.on('tap', this, () => this.checkReqTurn(10));
    view.btnCrazy.on('tap', this, () => this.checkReqTurn(100));
    view.btnRefresh.on('tap', this, this.checkRefresh);
    view.imgAdd.on('tap', this, this.openChoose);
    view.labRecord.on('tap', this, () => RecordPanel.getMe().open(this.winners));
    view.btnRecord.on('tap', this, () => RulePanel.getMe().showPanel(this.type));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.TURNTABLE));
  }

  override afterOpen(): void {
    const { tabTable } = this.view;
    // Has to come first, since the visibility that it sets decides below whether the wanted tab
    // can be selected.
    this.showPages();
    const { errand = 0 } = this;
    // With prizes still pending the tab is left alone: selecting another would run `tabChange`,
    // which resets the pointer. A wanted tab that is hidden gives way to the first.
    if (!this.won) tabTable.selectedIndex = tabTable.items[errand]?.visible ? errand : 0;
    this.refreshing = false;
    RDBinder.recheck(this);
  }

  private showPages(): void {
    const { tabTable } = this.view;
    for (const { tab, funcId } of Object.values(HuntPage)) {
      // A tab needs both: its feature has added a page, and its function is open.
      const hasPage = tabTable.getCoInfoByIndex(tab) !== undefined;
      tabTable.items[tab]!.visible = hasPage && SysRef.funcopenManager.sysAvailable(funcId);
    }
    tabTable.refreshLabel();
  }

  override afterClose(): void {
    this.face.reset();
    TimerServer.stopDown(this);
    // With no tab selected, the next opening is a change even if it leads to the same tab, so
    // `tabChange` runs again. `type` keeps its wheel.
    this.view.tabTable.selectedIndex = -1;
    // Closing cuts a turn short, but the prizes are won and get shown. After that `won` has to go,
    // or `busy` would turn down all that follows.
    if (this.won) ItemGetPanel.getMe().showPanel(this.won);
    this.won = undefined;
    wealthShown.letGo(this);
  }

  private tabChange(): void {
    const { tabTable, boxWheel, checkCrazy } = this.view;
    const tab = tabTable.selectedIndex;
    if (tab === Wheel.HIGH && !SysRef.funcopenManager.panelCanOpen(FunID.HIGH_TABLE)) {
      // This selects another tab and so runs the method again for the normal wheel; the outer call
      // has nothing left to do.
      tabTable.selectedIndex = Wheel.NORMAL;
      return;
    }
    checkCrazy.selected = false;
    boxWheel.visible = tab === Wheel.NORMAL || tab === Wheel.HIGH;
    this.face.reset();
    // On another feature's page `type` goes on naming the last wheel.
    if (!boxWheel.visible) return;
    this.type = tab;
    this.popIn();
  }

  // ---- the wheel ----

  private get wheel(): WheelInfo | undefined {
    return this.wheels.get(this.type);
  }

  private get slots() {
    return this.wheel ? slotsOf(this.wheel) : [];
  }

  /** A spin is under way, from the request until its prizes are shown. */
  private get busy(): boolean {
    return Boolean(this.asked?.spins || this.won);
  }

  private get records(): PrizeRecord[] {
    // Merges the server's records with the wheel's own into a new array, newest first, so sorting
    // doesn't touch the stored lists.
    return [...(this.srvRecords.get(this.type) ?? []), ...(this.wheel?.logs ?? [])].sort(
      (a, b) => b.timelog - a.timelog,
    );
  }

  override draw(): void {
    const { view, wheel, busy } = this;
    // The first row speaks for the whole wheel: price, VIP level and luck limit are read from it.
    const [row] = wheelRows(this.type);
    const crazy = view.checkCrazy.selected;
    // Another tab would change `type` under a running spin, and its answer would no longer match.
    view.tabTable.mouseEnabled = !busy;
    view.btnSuper.gray = !SysRef.funcopenManager.sysAvailable(FunID.HIGH_TABLE);
    view.btn15.visible = !crazy;
    view.btnCrazy.visible = crazy;
    view.boxActions.visible = view.boxLuck.visible = Boolean(wheel && row);
    // what was won stays a secret until the pointer has stopped
    if (!busy) this.face.show(this.slots);
    if (!wheel || !row) return;
    view.boxCost1.setItem(row.src1);
    view.boxCost15.setItem({ dwBaseId: row.src1.dwBaseId, dwCount: priceOf(row, crazy ? 100 : 10) });
    // The first slot holds the prize that the player chooses; while it is empty the buttons are
    // gray.
    view.btn1.gray = !this.slots[0];
    view.btn15.gray = view.btnCrazy.gray = !this.slots[0] || MyLogicData.VipLev < row.vip;
    this.drawCountdown(wheel);
    this.drawLuck(wheel);
    // The luck points and the newest record may already contain the result, so they keep their old
    // text until the turn is over.
    if (busy) return;
    const [newest] = this.records;
    view.labTimes.text = `${wheel.luckpoint}/${row.luckMax}`;
    view.htmlRecord.html = newest ? RecordPanel.getRecStr(newest, false) : '';
  }

  private drawCountdown({ addfreetime }: WheelInfo): void {
    // An end that has passed becomes 0, which hides the label.
    const end = addfreetime > serverTime() ? addfreetime : 0;
    this.view.labTime.visible = end > 0;
    TimerServer.countDown(end, this, this.view.labTime, null, '[hh]:[mm]:[ss]');
  }

  private drawLuck(wheel: WheelInfo): void {
    const { listRwd, labLuck, proTimes } = this.view;
    const rewards = luckRewardsOf(wheel);
    const goals = rewards.map(({ luck }) => luck);
    // Index of the first reward without `canGet`, or -1 if there is none.
    const next = rewards.findIndex(({ canGet }) => !canGet);
    listRwd.array = rewards;
    labLuck.text = StrTools.progress(wheel.times, goals.at(-1) ?? 0);
    drawMilestoneBar(proTimes, listRwd, { goals, count: wheel.times, next, ...LUCK_BAR });
  }

  private popIn(): void {
    // The new prizes have to be on the icons before these pop in. During a spin nothing moves.
    this.draw();
    if (!this.busy) this.face.popIn();
  }

  private startTurn(slot: number, prizes: readonly Gain[], spins: number): void {
    // Takes over from `asked`, which the answer has cleared, so that `busy` holds until the
    // pointer stops.
    this.won = prizes;
    // The displayed wealth waits as well, or it would tell what was won.
    wealthShown.hold(this);
    const overTurn = () => {
      // Must be cleared before the redraw, because `draw` shows new slots and records only when
      // not busy.
      this.won = undefined;
      wealthShown.letGo(this);
      this.redraw();
      this.showPrizes(prizes, spins);
    };
    // `slots` is read when the callback runs, so a change that came during the turn is taken into
    // account.
    this.face.spin(slot, () => this.face.grayOut(this.slots), overTurn);
  }

  private showPrizes(prizes: readonly Gain[], spins: number): void {
    const [row] = wheelRows(this.type);
    // Another go from the prize window skips the pointer.
    const again = { label: StrTools.toStr(Text.AGAIN, [spins]), run: () => this.checkReqTurn(spins, false) };
    const cost = row && { id: row.src1.dwBaseId, price: priceOf(row, spins) };
    // Only a spin offers another go, and only while the window is open; other prizes, such as a
    // claimed reward, come with 0 spins.
    ItemGetPanel.getMe().showPanel(prizes, spins && this.isOpen ? { again, cost } : {});
  }

  private get winners() {
    const { records } = this;
    // The id decides if the record has one; otherwise the name has to do.
    const isOwn = ({ onlyid, name }: PrizeRecord) =>
      onlyid ? onlyid === LoginInfo.loginOnlyID : name === LoginInfo.loginRole;
    return { self: records.filter(isOwn), srv: records.filter((record) => !isOwn(record)) };
  }

  // ---- what it sends ----

  private checkReqTurn(spins: number, animates = true): void {
    const [row] = wheelRows(this.type);
    if (!row || this.refusedAsBusy()) return;
    const single = spins === 1;
    const tickets = CoinType.getItemNum(row.src1.dwBaseId);
    // The first check that fails gives the message. A single spin needs one ticket and one free
    // place in the bag. For 10 or 100 it takes the tickets of `priceOf`, the row's VIP level and
    // as many free places as the wheel has slots.
    if (this.face.popping) SendMsgTools.msgByID(Text.TOO_QUICK);
    else if (tickets < (single ? 1 : priceOf(row, spins))) tellTooFew(row.src1.dwBaseId);
    else if (!single && MyLogicData.VipLev < row.vip) SendMsgTools.msgByID(Text.FROM_VIP, [row.vip]);
    else if (MyLogicData.data!.bag.leftGrid < (single ? 1 : SLOT_COUNT)) SendMsgTools.msgByID(Text.BAG_FULL);
    else this.ask(TurnTableCmd.REQ_LOTTERY1, SPINS.indexOf(spins), { spins, animates });
  }

  private checkRefresh(): void {
    const { wheel } = this;
    const [row] = wheelRows(this.type);
    if (!wheel || !row || this.refusedAsBusy()) return;
    const refresh = (paid: boolean) => {
      // Set only if the request went out; after a refusal by `ask` there are no new prizes to wait
      // for.
      if (this.ask(TurnTableCmd.REQ_REFRESH, Number(paid))) this.refreshing = true;
    };
    if (wheel.addfreetime <= serverTime()) refresh(false);
    else if (CoinType.getCoinNum(CoinType.YB) < row.cost) SendMsgTools.msgByID(Text.TOO_POOR);
    else {
      const desc = StrTools.toStr(Text.PAY_REFRESH, [row.cost]);
      CostMessageBox.getMe().open({
        desc,
        coin: CoinType.YB,
        num: row.cost,
        // Worked out again on confirming, because the free refresh may have come due while the
        // question was open; then nothing is paid.
        fun: () => refresh(wheel.addfreetime > serverTime()),
      });
    }
  }

  private openChoose(): void {
    if (!this.wheel || this.refusedAsBusy()) return;
    const choose = (index: number) => this.ask(TurnTableCmd.REQ_SET, index);
    // The callback gets an index in this same pool, and that index is the parameter of the
    // request.
    ChooseRwdPanel.getMe().showMe(choicesOf(this.type), choose, this.slots[0]?.itemid ?? 0);
  }

  private refusedAsBusy(): boolean {
    // Only a spin counts as busy. Any other request still on its way is caught by `ask`.
    if (this.busy) SendMsgTools.msgByID(Text.SPINNING);
    return this.busy;
  }

  /**
   * Sends a request unless another is on its way, and tells whether it did.
   */
  private ask(querytype: number, param: number, spin = NO_SPIN): boolean {
    if (this.asked) {
      if (!isStillHeld()) SendMsgTools.msgByID(Text.TOO_QUICK);
      return false;
    }
    // A new object each time, even for `NO_SPIN`, since `giveUp` tells requests apart by identity.
    const asked = { ...spin, querytype };
    this.asked = asked;
    const body = { querytype, zhuanpantype: this.type, params: [param] };
    // Put off through the clock and not run at once, because `giveUp` clears `asked`, which
    // `handleRet` still needs.
    this.request(TurnTableCmd.REQ_MSG, body, TurnTableCmd.RET_MSG, () => clock.later(this, this.giveUp, asked));
    // A spin has made `busy` true, so the tabs are locked without waiting for the answer.
    if (this.isOpen) this.draw();
    return true;
  }

  /** After an answer there is nothing left to do; without one the buttons are free again. */
  private giveUp(asked: Asked): void {
    // The answer has come, or a newer request has taken the place, and that one must not be ended
    // here.
    if (this.asked !== asked) return;
    this.asked = undefined;
    this.redraw();
  }
}
