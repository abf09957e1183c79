/*
 * Keeps the bounty board as the server last sent it and turns the player's taps into requests.
 * Each board message replaces the stored orders and the figures around them, then runs renderList,
 * which redraws and schedules the check of the red dots. That check sets a timer for the next
 * order to end, which leads back to renderList. Refreshing, claiming and hurrying leave the stored
 * orders alone; these change only with the next board message.
 */
import { clock, type Label } from '#engine';
import type { stSyncTakeawayLog, stTakeawayOrder } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { TakeawayfoodUI } from '#ui/TakeawayfoodUI';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { MessageBoxCostB } from '../Others/MessageBoxCostB.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { SPMallCmd } from '../spMall/SPMallCmd.ts';
import { SPGift, SPType } from '../spMall/SPType.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { OrderCmd, OrderCode, OrderParam, Refresh } from './OrderCmd.ts';
import { OrderSetPanel } from './OrderSetPanel.ts';
import { OrderTpl } from './OrderTpl.ts';
import { energyFor, hurryPrice, inBoardOrder, type Order, OrderState, stateOf } from './orderRules.ts';

const Text = { LOSE_PRECIOUS: 937, HELP: 1019, NOTHING_FINISHED: 1089, HURRY: 1091, PRIVILEGES: 2152 };

/** The board of bounty orders: timed jobs on which heroes are sent. */
export class OrderManager extends ManagerBase<TakeawayfoodUI> {
  /** The most energy that the player can hold. */
  MaxEnergy = 0;
  /** The heroes that are out. */
  OnWayFellow: ReadonlySet<Id> = new Set();
  /** The kinds of orders that a refresh accepts by itself. */
  ids: readonly number[] = [];

  private infos: stTakeawayOrder[] = [];
  /**
   * The server's dailyVal; while it is below the number of free refreshes, the next one is free.
   */
  private refreshed = 0;
  /** Not to be asked again before a refresh. */
  private autoselct = false;

  constructor() {
    super(TakeawayfoodUI, { atlas: 'xuanshang.json', funcId: FunID.ORDER, free: true });
  }

  override initManager(): void {
    this.listen(OrderCmd.MSG_ORDER_INFO, this.takeBoard);
    this.listen(OrderCmd.RET_AUTO, () => SendMsgTools.msgByOper(OrderCmd.RET_ERROR, OrderCode.QUALITIES_SET));
    // The chosen kinds are read back from operItems as numbers; an answer without them empties the
    // list.
    this.onResult(OrderCmd.RET_ERROR, OrderCode.REWARDS_SET, ({ operItems }) => {
      this.ids = operItems?.map(Number) ?? [];
      OrderSetPanel.getMe().closeIfAskedHere();
    });
    const { FUNC_CONDITION_INITED, VIP_LEV_CHANGE, MASTER_LEVEL_CHANGE, UPDATE_WEALTH } = UINotice;
    this.listen([FUNC_CONDITION_INITED, VIP_LEV_CHANGE, MASTER_LEVEL_CHANGE], this.renderList);
    // Of the player's wealth only energy matters to the board, so other changes are ignored.
    this.listen(UPDATE_WEALTH, ({ type }) => type === Coin.ENERGY && this.renderList());
    // the contest lowers what orders take
    this.listen([ItemCmd.UPDATE_BAG_ITEM, SPMallCmd.REFRESHED, ActivityCmd.RECORDS], this.redraw);
  }

  // ---- what others ask ----

  get energy(): number {
    return MyLogicData.data?.wealth.OrderEnergy ?? 0;
  }

  /** The energy held, against that which an order takes. */
  showEnergy(label: Label, tpl: OrderTpl): void {
    const needed = energyFor(tpl, SysRef.wonderfulActManager._offerAct.open, this.getGpV);
    label.text = `${this.energy}/${needed}`;
    // Having exactly enough is not short: 10 of 10 keeps the light colour, 9 of 10 turns red.
    label.color = this.energy < needed ? '#d93c3c' : '#f4f4f4';
  }

  /** How an order stands now, unless others have taken its place. */
  stateNow({ info }: Order): number | undefined {
    const { nID, nIndex } = info;
    // After a refresh another order can sit at the same index, so the id has to match too; if none
    // does, the result is undefined.
    const now = this.infos.find((one) => one.nIndex === nIndex && one.nID === nID);
    return now && stateOf(now, serverTime());
  }

  getCost(secondsLeft: number): number {
    return hurryPrice(secondsLeft, this.getGpV);
  }

  private get orders(): Order[] {
    return this.infos.flatMap((info) => {
      // Orders without a row in the table are left out, as there would be nothing to draw them
      // from.
      const tpl = OrderTpl.get(info.nID);
      return tpl ? { tpl, info } : [];
    });
  }

  private get fullness(): number {
    // The limit is 0 until the first board message, which would divide by zero. Energy above the
    // limit still gives 1: 130 of 100 is a full bar.
    return this.MaxEnergy ? Math.min(1, this.energy / this.MaxEnergy) : 0;
  }

  private get finished() {
    return this.infos.filter((info) => stateOf(info, serverTime()) === OrderState.FINISHED);
  }

  // ---- what it hears ----

  private takeBoard({ infos, dailyVal, ings, maxVal, ids }: stSyncTakeawayLog): void {
    this.infos = infos;
    this.refreshed = dailyVal;
    this.MaxEnergy = maxVal;
    this.OnWayFellow = new Set(ings.map(({ itemid }) => itemid));
    this.ids = ids;
    this.renderList();
  }

  renderList(): void {
    this.redraw();
    clock.later(this, this.checkTip);
  }

  /** Also waits for the next heroes to come home, so that the dot lights while the board is closed. */
  private checkTip(): void {
    SysRef.huntHeadManager.orderEnergy = this.fullness;
    const energy = SysRef.funcopenManager.sysAvailable(FunID.ORDER) ? String(this.energy) : '';
    const hasFinished = this.finished.length > 0;
    RDBinder.sendTip(this, genType(FunID.ORDER, 0, 0), hasFinished, energy);
    RDBinder.sendTip(this, RDType.STAGE, hasFinished);
    // Ends already past are dropped, or the timer would fire at once and again after each render.
    // With ends 40 and 90 seconds ahead it waits 40, renders, and then sets itself for the
    // remaining 50.
    const waits = this.infos.map(({ nSec }) => nSec - serverTime()).filter((left) => left > 0);
    if (waits.length) clock.once(Math.min(...waits) * 1000, this, this.renderList);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    const ticket = this.getGpV(OrderParam.REFRESH_ITEM);
    for (const box of [view.imgItem, view.imgIconItem1]) box.dataSource = { dwBaseId: ticket };
    view.labYbCost.text = String(this.getGpV(OrderParam.REFRESH_PRICE));
    for (const [button, gift] of [
      [view.btnSp1, SPGift.ORDER_ORANGE],
      [view.btnSp2, SPGift.ORDER_RED],
    ] as const) {
      showWherePaid(button);
      button.on('tap', this, () => SysRef.spMallManager.openFor(gift));
    }
    view.btnRefresh.on('tap', this, () => this.refreshInfo(Refresh.FREE));
    view.btnRefreshYB.on('tap', this, () => this.refreshInfo(Refresh.DIAMONDS));
    view.btnRefreshItem.on('tap', this, () => this.refreshInfo(Refresh.ITEM));
    view.btnGetAll.on('tap', this, this.claimAll);
    view.btnSet.on('tap', this, () => OrderSetPanel.getMe().openMe());
    view.checkAuto.on('change', this, () => {
      // Accepting by itself needs at least one chosen kind, so ticking the box with none opens the
      // choice.
      if (view.checkAuto.selected && !this.ids.length) OrderSetPanel.getMe().openMe();
    });
    view.btnPriv.on('tap', this, () => IntroPanel.getMe().showIntro(Text.PRIVILEGES));
    view.btnTip.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnAccess.on('tap', this, () => ItemTips.getMe().openId(ticket));
  }

  override draw(): void {
    const { view } = this;
    const orders = inBoardOrder(this.orders, serverTime());
    view.listOrder.array = orders;
    view.labNull.visible = orders.length === 0;
    // A tap with nothing finished gets its own message in claimAll.
    view.btnGetAll.gray = !this.finished.length;
    view.barEnergy.value = this.fullness;
    view.labEnergy.text = `${this.energy}/${this.MaxEnergy}`;

    const tickets = MyLogicData.data!.bag.getItemCountByBaseId(this.getGpV(OrderParam.REFRESH_ITEM));
    // Exactly one refresh button shows: the free one first, then the ticket, then diamonds. With 3
    // free refreshes, 3 used and 2 tickets held, it is the ticket.
    const isFree = this.refreshed < this.getGpV(OrderParam.FREE_REFRESHES);
    view.labItemNum.text = String(tickets);
    view.btnRefresh.visible = isFree;
    view.btnRefreshItem.visible = !isFree && tickets > 0;
    view.btnRefreshYB.visible = !isFree && tickets === 0;

    view.imgSp1.visible = SysRef.spMallManager.getSPValueBySPId(SPType.ORDER_ORANGE) > 0;
    view.imgSp2.visible = SysRef.spMallManager.getSPValueBySPId(SPType.ORDER_RED) > 0;
    view.btnSet.visible = view.checkAuto.visible =
      SysRef.funcopenManager.sysAvailable(FunID.AUTO_ORDER) ||
      SysRef.vipManager.getSPValueByType(VipPrivilegeType.AUTO_ORDER) > 0;
  }

  stopAccepting(): void {
    // Before the panel has been built there is no checkbox to clear.
    if (this._uiInited) this.view.checkAuto.selected = false;
  }

  // ---- what it sends ----

  private refreshInfo(rType: number): void {
    // he has yet to see the orders that are on their way
    if (this.isOnItsWay(OrderCmd.REQ_REFRESH_INFO)) return;
    // Free and ticket refreshes go through the same spending step, at a price of 0.
    const price = rType === Refresh.DIAMONDS ? this.getGpV(OrderParam.REFRESH_PRICE) : 0;
    const refresh = () => {
      // Read when the request goes out, so it is the box's state at that moment that counts, sent
      // as 0 or 1.
      const bauto = Number(this.view.checkAuto.selected);
      this.request(OrderCmd.REQ_REFRESH_INFO, { rType, bauto });
    };
    const send = () => ReChargeUtils.spend(CoinType.YB, price, '1次悬赏刷新', refresh);
    // Orders on their way or finished don't make it ask. With a threshold of 4, an available order
    // of quality 4 does and one of quality 3 doesn't.
    const isPrecious = ({ tpl, info }: Order) =>
      stateOf(info, serverTime()) === OrderState.AVAILABLE && tpl.quality >= this.getGpV(OrderParam.PRECIOUS);
    if (this.autoselct || !this.orders.some(isPrecious)) send();
    else {
      MessageBoxCostB.getMe().open({
        desc: StrTools.formatHTMLById(Text.LOSE_PRECIOUS),
        select: this.autoselct,
        fun: send,
        funClose: (ticked) => {
          this.autoselct = ticked;
        },
      });
    }
  }

  /**
   * Despite its name, nID takes the order's nIndex here, as in hurry. The nID inside an order's
   * info is the key of its table row and must not be passed.
   */
  claim(nID: number): void {
    this.request(OrderCmd.REQ_GET_PRIZE, { nID }, OrderCmd.RET_ERROR);
  }

  /**
   * One request without an nID stands for all finished orders. It is held back only when each of
   * them already has a claim of its own on its way: with two finished and one being claimed, it is
   * still sent.
   */
  private claimAll(): void {
    const { finished } = this;
    if (!finished.length) SendMsgTools.msgByID(Text.NOTHING_FINISHED);
    else if (finished.some(({ nIndex }) => !this.isOnItsWay(OrderCmd.REQ_GET_PRIZE, { nID: nIndex })))
      this.request(OrderCmd.REQ_GET_PRIZE, {}, OrderCmd.RET_ERROR);
  }

  hurry({ info }: Order): void {
    // Worked out once, when the question opens, and only shown; the request carries just the
    // order's index. An end already past counts as 0 seconds.
    const price = this.getCost(Math.max(0, info.nSec - serverTime()));
    MessageBox.showMsg(StrTools.formatHTMLById(Text.HURRY, [price]), () =>
      this.request(OrderCmd.REQ_FINISH, { nID: info.nIndex }, OrderCmd.RET_ERROR),
    );
  }
}
