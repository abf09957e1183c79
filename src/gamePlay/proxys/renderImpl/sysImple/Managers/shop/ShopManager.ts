import type { Control } from '#engine';
import type { stshop_all_info, stshop_request_buy } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { shopUI } from '#ui/shopUI';
import { goOnFrom, tappedPath } from '../../HeldButtons.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { isUnlocked } from './progress.ts';
import { BuyResult, ShopCmd, ShopID } from './ShopCmd.ts';
import { goodsDot, ShopDots, shopDot, tabDot } from './ShopDots.ts';
import { ShopEntry, type ShopGoods, type ShopView } from './ShopEntry.ts';
import { ShopRefresher } from './ShopRefresher.ts';
import { ShopWindow } from './ShopWindow.ts';
import { isSoldOut } from './shopRules.ts';
import { ShopTpl } from './tpl/ShopTpl.ts';
import { ShopTypeTpl } from './tpl/ShopTypeTpl.ts';

const Text = { OPENS_ON_DAY: 47 };

/** An item, and the fragments that it is made of: a piece of glory equipment has several. */
function withFragments(itemId: number): number[] {
  const recipes = FragmentTpl.all.flat().filter(({ products }) => products[0]?.[0] === itemId);
  return [itemId, ...recipes.map(({ id }) => id)];
}

/** All shops that sell for currencies and items. Whichever screen shows one asks and buys through here. */
export class ShopManager extends ManagerBase<shopUI> {
  readonly refresher = new ShopRefresher(this);
  private readonly entries = new Map<number, ShopEntry>();
  private readonly views = new Set<ShopView>();
  private readonly dots = new ShopDots();
  private window?: ShopWindow;
  /** The shop that the window is being opened for. */
  declare protected errand?: ShopEntry;
  private afterPurchase?: () => void;

  constructor() {
    super(shopUI, { funcId: FunID.SHOP, free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen('baseLoadingOk', () => {
      for (const tpl of ShopTypeTpl.all) this.entries.set(tpl.id, new ShopEntry(tpl));
    });
    this.listen(ShopCmd.MSG_SHOP_LOG, this.takeShops);
    this.listen(ShopCmd.RET_BUY_ITEM, this.takePurchase);
    this.listen([ItemCmd.UPDATE_WEALTH, ItemCmd.UPDATE_BAG_ITEM], this.checkTip);
    this.listen(UINotice.VIP_LEV_CHANGE, () => this.isOpen && this.window!.showRefreshes());
    this.refresher.listen();
    RDBinder.watch(this, RDType.SHOP, () => this.dots.check(this.entries.values()));
  }

  addView(view: ShopView): void {
    this.views.add(view);
  }

  private takeShops({ types, shops }: stshop_all_info): void {
    shops.forEach((record, n) => {
      const entry = this.entries.get(types[n]!);
      if (!entry) return;
      entry.take(record);
      for (const view of this.views) view.checkUpdateInfo(entry);
    });
    this.checkTip();
  }

  private takePurchase({ type, site, times, result }: stshop_request_buy): void {
    const { afterPurchase } = this;
    this.afterPurchase = undefined;
    SendMsgTools.msgByOper(ShopCmd.RET_BUY_ITEM, result);
    if (result !== BuyResult.SUCCESS) return;
    const goods = this.entries.get(type)?.indexDic[site];
    if (goods) {
      goods.ins = { ...goods.ins, already_buy_num: goods.ins.already_buy_num + times };
      for (const view of this.views) view.checkUpdateGoods(goods);
      this.checkTip();
    }
    if (!afterPurchase || !this.isWhereAsked(ShopCmd.REQ_BUY_ITEM)) return;
    // what was bought to be used at once doesn't stand in the way of that
    ItemGetPanel.getMe().closeMe();
    afterPurchase();
  }

  // ---- what it knows ----

  getGoodsArr(shopId: number): readonly ShopGoods[] {
    return this.entries.get(shopId)?.goodsArr ?? [];
  }

  /** Whether an item stands on a shelf of that shop now. */
  sells(shopId: number, itemId?: number): boolean {
    return this.getGoodsArr(shopId).some(({ item }) => item.dwBaseId === itemId);
  }

  /** The goods of that row, if they are on a shelf now. */
  getGoodsData(goodsId: number): ShopGoods | undefined {
    return this.getGoodsArr(ShopTpl.peek(goodsId)?.typeID ?? 0).find(({ tpl }) => tpl.id === goodsId);
  }

  /** Whether the player has come as far as these goods ask. */
  funGoodsAv(goodsId: number): boolean {
    const goods = this.getGoodsData(goodsId);
    return goods !== undefined && isUnlocked(goods.tpl);
  }

  shopsOfTab(tab: number): ShopEntry[] {
    return [...this.entries.values()].filter(({ tpl }) => tpl.tabIndex === tab);
  }

  /** The dots are worked out at the end of the frame, once however often this is said. */
  checkTip(): void {
    RDBinder.recheck(this);
  }

  getShopRD(shopId: number): number {
    return shopDot(shopId);
  }

  getTabRD(tab: number): number {
    return tabDot(tab);
  }

  getGoodsRD(_shopId: number, goodsId: number): number {
    return goodsDot(goodsId);
  }

  // ---- its window ----

  openByShopID(shopId: number): void {
    const entry = this.entries.get(shopId);
    if (entry && this.mayEnter(entry)) this.comeFor(entry, () => this.leadHere());
  }

  private get besideMystery(): ShopEntry[] {
    return this.shopsOfTab(this.entries.get(ShopID.MYTH)!.tpl.tabIndex);
  }

  /** The shop that has it now, or its fragments, and which of them; if it can, one that isn't sold out. */
  private placeOf(itemId: number, shops = this.besideMystery): { seller: ShopEntry; goods: ShopGoods } | undefined {
    const places = shops
      .filter((entry) => this.hasOpened(entry))
      .flatMap((seller) => seller.goodsArr.map((goods) => ({ seller, goods })));
    const sellers = withFragments(itemId).flatMap((ware) => places.filter(({ goods }) => goods.item.dwBaseId === ware));
    return sellers.find(({ goods }) => !isSoldOut(goods)) ?? sellers[0];
  }

  /**
   * Why whoever looks for an item would come in vain, if he would: to one shop, or to those beside the mystery shop, of which a
   * refresh may still bring it.
   */
  whyMissing(itemId: number, shopId?: number): string {
    const shops = shopId ? [this.entries.get(shopId)!] : this.besideMystery;
    if (this.placeOf(itemId, shops)) return '';
    const wanted = withFragments(itemId);
    const wares = shops
      .flatMap(({ tpl }) => ShopTpl.where({ typeID: tpl.id }))
      .filter(({ itemID }) => wanted.includes(itemID));
    const forHim = wares.filter(({ reqLev }) => MyLogicData.getLevel() >= reqLev);
    if (forHim.some(({ typeID }) => typeID === ShopID.MYTH)) return '';
    const isForLater = wares.length > 0 && !forHim.length;
    return isForLater ? `${Math.min(...wares.map(({ reqLev }) => reqLev))}级开启` : '目前没有出售';
  }

  override turnToSource(itemId: number): void {
    const place = this.placeOf(itemId);
    if (place) this.window!.show(place.seller, place.goods.item.dwBaseId);
    else SendMsgTools.message(this.whyMissing(itemId) || '神秘商店目前没有，刷新后可能会有');
  }

  hasOpened({ tpl: { reqOpenSrvDay } }: ShopEntry): boolean {
    return MyLogicData.data!.openSrvDay > reqOpenSrvDay;
  }

  /** A button that leads to a shop is gray until the day on which that opens. */
  dimWay(way: Control, shopId: number): void {
    way.gray = !this.hasOpened(this.entries.get(shopId)!);
  }

  /** If not, the player is told from when. */
  mayEnter(entry: ShopEntry): boolean {
    const isOpen = this.hasOpened(entry);
    if (!isOpen) SendMsgTools.msgByID(Text.OPENS_ON_DAY, [entry.tpl.reqOpenSrvDay + 1]);
    return isOpen;
  }

  override initPanel(): void {
    this.window = new ShopWindow(this);
    this.addView(this.window);
  }

  /** A shop may have opened since yesterday. */
  override draw(): void {
    this.view.listSubType.refresh();
  }

  override afterOpen(): void {
    this.window!.show(this.errand ?? this.entries.get(ShopID.MYTH)!);
    this.dots.openedOn = MyLogicData.data!.openSrvDay;
    this.checkTip();
  }

  override wayBack(): () => void {
    const { shown } = this.window!;
    const goBack = super.wayBack();
    return () => {
      this.comeFor(shown, () => {
        goBack();
        return this.isOpen;
      });
    };
  }

  // ---- what it sends ----

  reqShopLog(shopId: number): void {
    this.sendRpcNotice(ShopCmd.REQ_SHOP_LOG, { is_all: false, types: [shopId] });
  }

  reqBuy(goods: ShopGoods, times: number): void {
    const { id, typeID: type } = goods.tpl;
    const site = goods.index;
    // the request names only a place: it must never reach one where something else stands by then
    if (this.refresher.isRefreshing(type) || this.entries.get(type)?.indexDic[site]?.tpl.id !== id) {
      SendMsgTools.msgByOper(ShopCmd.RET_BUY_ITEM, BuyResult.NOT_ALLOWED);
    } else if (times > 0 && this.request(ShopCmd.REQ_BUY_ITEM, { type, site, times })) {
      const { fun } = goods;
      const path = tappedPath();
      this.afterPurchase = fun && (() => goOnFrom(path, fun));
    }
  }
}
