/*
 * Sells packs limited by day, week or month, on one page with a tab for each. The server's sync is
 * the only source of what has been bought; lists, dots and the daily bundle are worked out from it
 * at each use, so nothing else has to be kept in step. `type` chooses what `draw` shows and is set
 * by the tabs, by `openByType` or by a search for an item. Free packs and prepaid days are claimed
 * by a request, while all that costs money goes through `EconomySrv`.
 */
import type { pbSyncLimitShop } from '#game/kyr/netconnection/command';
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { meirixiangoushangchengzhuUI } from '#ui/meirixiangoushangchengzhuUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { RechargeTab } from '../recharge/RechargeCmd.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { packOf } from '../recharge/tiers.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { bindBalance } from '../shop/money.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { LimitShopCmd, LimitShopType } from './LimitShopCmd.ts';
import { LimitShopTpl } from './LimitShopTpl.ts';
import { daysLeftOf, isBundle, isBundleOpen, isFree, isShutOut, isUnclaimed, type Pack } from './limitShopRules.ts';

const Text = { CLAIMED: 20, NOT_OPEN: 195, YUAN: 1055, BOUGHT: 1067, HELP: 1215 };
/** The room below the list, with the bundle and without. */
const Foot = { BUNDLE: 204, NOTHING: 44 };

/**
 * A pack without a tier counts as 0.
 */
const sortidOf = ({ tpl }: Pack) => packOf(tpl.rechargeID)?.sort ?? 0;

/** Packs of which so many can be had a day, a week or a month. */
export class LimitShopManager extends ManagerBase<meirixiangoushangchengzhuUI> {
  private state?: pbSyncLimitShop;
  /**
   * One more than the index of the tab.
   */
  private type: number = LimitShopType.DAY;
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '');

  constructor() {
    super(meirixiangoushangchengzhuUI, { funcId: FunID.LIMIT_SHOP, free: true, forToday: true });
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.LIMIT_SHOP, this);
    // Has to run before the listener below, which draws and checks the dots from this state.
    this.listen(LimitShopCmd.RET_LIMITSHOP_SYNC, (state) => {
      this.state = state;
    });
    // The VIP level decides which packs are seen, so a change alters the page and its dots without
    // any sync.
    this.listen([LimitShopCmd.RET_LIMITSHOP_SYNC, UINotice.VIP_LEV_CHANGE, UINotice.PLAYER_LEVEL_CHANGE], () => {
      this.redraw();
      RDBinder.recheck(this);
    });
    RDBinder.watch(
      this,
      RDType.CHARGE_TAB_LIMITSHOP,
      () =>
        SysRef.funcopenManager.sysAvailable(FunID.LIMIT_SHOP) && Object.values(LimitShopType).some(this.hasDot, this),
    );
  }

  /** Those that the player's VIP level lets him see. */
  private packsOf(type: number): Pack[] {
    // Empty before the first sync. Ids that the table doesn't have are left out, as are packs of
    // another type or for a higher VIP level.
    return (this.state?.giftinfo ?? []).flatMap(({ giftid, buyTime }) => {
      const tpl = LimitShopTpl.peek(giftid);
      return tpl?.type === type && MyLogicData.VipLev >= tpl.vipShowlev ? [{ tpl, buyTime }] : [];
    });
  }

  private get bundle(): Pack | undefined {
    return this.packsOf(LimitShopType.DAY).find(({ tpl }) => isBundle(tpl));
  }

  private get mayHaveBundle(): boolean {
    return this.bundle !== undefined && isBundleOpen(this.bundle, this.packsOf(LimitShopType.DAY));
  }

  /**
   * The state is surely there: without it there would be no bundle.
   */
  private get mayClaimBundle(): boolean {
    return this.mayHaveBundle && this.state!.dailyprepayTime > 0;
  }

  private hasDot(type: number): boolean {
    // Prepaid days of the bundle count for the daily tab alone.
    return this.packsOf(type).some(isUnclaimed) || (type === LimitShopType.DAY && this.mayClaimBundle);
  }

  // ---- what it shows ----

  openByType(type: number = LimitShopType.DAY): void {
    // A type without visible packs gives a message and leaves the page and its tab as they were.
    if (!this.packsOf(type).length) SendMsgTools.msgByID(Text.NOT_OPEN);
    else {
      this.type = type;
      this.openMe();
    }
  }

  /** The first that can still be bought and has this item. */
  private packWith(itemId: number): Pack | undefined {
    // Searched by day, week and month in this order, so a daily pack wins over a weekly one with
    // the same item.
    const packs = Object.values(LimitShopType).flatMap((type) => this.packsOf(type));
    return packs.find(
      ({ tpl, buyTime }) =>
        !isBundle(tpl) && buyTime < tpl.limitCnt && !isShutOut(tpl, packs) && ItemTool.isAmong(itemId, tpl.rwd),
    );
  }

  sells(itemId: number): boolean {
    return this.packWith(itemId) !== undefined;
  }

  override turnToSource(itemId: number): void {
    const { listItem } = this.view;
    const pack = this.packWith(itemId);
    if (!pack) return;
    this.type = pack.tpl.type;
    // Drawn at once, because the search below needs the list of the new type. It compares `tpl`,
    // since `draw` puts copies of the packs into the list.
    this.draw();
    listItem.scrollTo(listItem.array.findIndex(({ tpl }) => tpl === pack.tpl));
  }

  override initPanel(): void {
    const { view } = this;
    view.tabLimitShopType.on('change', this, (index: number) => {
      this.type = index + 1;
      view.listItem.scrollTo(0);
      this.redraw();
    });
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.LIMIT_SHOP));
    // Pays for the bundle of one day; the button after it is for ten.
    view.btnOnekey.on('tap', this, () => EconomySrv.rechargeGoods(this.bundle!.tpl.rechargeID));
    view.btnTen.on('tap', this, this.buyOrClaimTen);
    bindBalance(view.imgCost, view.labCost, Coin.CHOICE_SEAL);
    // An empty or zero value clears the label.
    this.countdown.timerListener = (ms) => {
      view.labTime.text = ms ? TimerServer.getDownStrBySec2(Number(ms)) : '';
    };
  }

  override draw(): void {
    const { view } = this;
    view.btnLimitDay.visible = this.packsOf(LimitShopType.DAY).length > 0;
    // Without daily packs the type 1 becomes 2, while 2 and 3 stay.
    if (!view.btnLimitDay.visible) this.type = Math.max(this.type, LimitShopType.WEEK);
    const { type } = this;
    const packs = this.packsOf(type);
    // On the daily tab the bundle has a box of its own, so it is taken out of the list below.
    const bundle = type === LimitShopType.DAY ? this.bundle : undefined;
    view.tabLimitShopType.changeLabels();
    view.tabLimitShopType.selectedIndex = type - 1;
    view.imgHotDay.visible = this.hasDot(LimitShopType.DAY);
    view.imgHotWeek.visible = this.hasDot(LimitShopType.WEEK);
    view.imgHotMonth.visible = this.hasDot(LimitShopType.MONTH);
    view.imgBg.skin = getFullResUrl('uiAtlasClip', 'xiangou', `img_xiangou${type}.jpg`);
    view.labTitle.text = ['每日限购', '每周限购', '每月限购'][type - 1]!;
    view.boxCost.visible = type === LimitShopType.DAY;
    view.boxDay.visible = bundle !== undefined;
    view.listItem.bottom = bundle ? Foot.BUNDLE : Foot.NOTHING;
    view.imgArrow.bottom = view.listItem.bottom - 34;
    // `filter` makes a new array, so sorting leaves `packs` in its order. `isShutOut` is given the
    // full list, with the bundle still in it.
    view.listItem.array = packs
      .filter(({ tpl }) => tpl !== bundle?.tpl)
      .sort((a, b) => sortidOf(a) - sortidOf(b))
      .map((pack) => ({ ...pack, noclick: isShutOut(pack.tpl, packs) }));
    if (bundle) this.drawBundle(bundle, packs);
    this.showTime();
  }

  private drawBundle({ tpl, buyTime }: Pack, packs: readonly Pack[]): void {
    const { labOriginPrice, labCurrPrice, btnOnekey, btnTen, imgTenTip } = this.view;
    const { dailyprepayTime } = this.state!;
    const yuan = StrTools.toStr(Text.YUAN);
    labOriginPrice.text = `原价${tpl.originPrice}${yuan}`;
    labCurrPrice.text = `现价${tpl.currPrice}${yuan}`;
    // Both buttons need a bundle that may be had today; the one for a single day is also off while
    // prepaid days are left.
    btnTen.disabled = !this.mayHaveBundle;
    btnOnekey.disabled = !this.mayHaveBundle || dailyprepayTime > 0;
    imgTenTip.visible = this.mayClaimBundle;
    const price = RechargeCoinIcon.of(btnTen);
    // Without ten days in hand, or when the bundle is shut out, the price is shown. With
    // `dailyprepayTime` 3 the text depends on `buyTime`: 0 can be claimed, 1 has been. With
    // `dailyprepayTime` 0 and `dailybuyMultiLeftTime` above 0 it reads as bought.
    if (isShutOut(tpl, packs) || !this.hasTenDays) price.giftID = tpl.tenRechargeID;
    else if (dailyprepayTime > 0) price.show(buyTime ? StrTools.toStr(Text.CLAIMED) : '可领取');
    else price.show(StrTools.toStr(Text.BOUGHT));
  }

  /**
   * Either counter is enough; this also decides whether a tap on the button claims or pays.
   */
  private get hasTenDays(): boolean {
    return this.state!.dailyprepayTime > 0 || this.state!.dailybuyMultiLeftTime > 0;
  }

  /** It counts down only on the last day of the period. */
  private showTime(): void {
    // Full days and the hours up to midnight are added before they are split, so that rounding up
    // carries over: 2 days and 5.5 hours give 54 hours, shown as 2 days 6 hours, and 2 days and
    // 23.5 hours give 72, shown as 3 days 0 hours.
    const days = daysLeftOf(this.type, serverTime());
    const untilMidnight = TimerServer.getNextDay() - serverTime();
    const hours = days * 24 + Math.ceil(untilMidnight / HOUR);
    // Stopped in either case, or the countdown of another tab would write over the label.
    this.countdown.stopCount();
    if (days) this.view.labTime.text = `${Math.floor(hours / 24)}天${hours % 24}小时`;
    else this.countdown.startCount(untilMidnight * 1000);
  }

  /**
   * The countdown would otherwise go on after the page has closed.
   */
  override afterClose(): void {
    this.countdown.stopCount();
  }

  // ---- what it sends ----

  buy(tpl: LimitShopTpl): void {
    // Free packs are claimed without a look at `vipBuylev`; the level is checked only before a
    // payment.
    if (isFree(tpl)) this.claim(tpl);
    else if (MyLogicData.VipLev >= tpl.vipBuylev) EconomySrv.rechargeGoods(tpl.rechargeID);
    else SendMsgTools.message(`VIP等级${tpl.vipBuylev}开启`);
  }

  private buyOrClaimTen(): void {
    // The button stands in the box that `draw` shows only when there is a bundle.
    const { tpl } = this.bundle!;
    if (this.hasTenDays) this.claim(tpl);
    else EconomySrv.rechargeGoods(tpl.tenRechargeID);
  }

  private claim({ id }: LimitShopTpl): void {
    // Nothing is changed here: the page shows the claim once a sync has brought the new counts.
    this.request(LimitShopCmd.REQ_LIMITSHOP_BUY, { giftid: id });
  }
}
