/*
 * Runs an event page that sells the goods of one shop. It registers with the shop manager as a
 * view; askServer requests the shop that shopRow names, checkUpdateInfo takes over its goods, and
 * renderPanel lists them in order. The currencies come from the event's control row, and their
 * balances decide on the red dot until the panel has been set up.
 */
import { splitAsInt } from '#game/resource/pattern/textLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { fuyin3UI } from '#ui/fuyin3UI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { bindBalance } from '../../shop/money.ts';
import type { ShopEntry, ShopGoods, ShopView } from '../../shop/ShopEntry.ts';
import { bySort, soldOutLast } from '../../shop/shopRules.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const HELP = 1563;
/** The `subType` of the mirrored event's row that names the shop and the packs. */
const SHOP_ROW = 1;

/** The shop of the faction match: a plain list of goods, for several currencies. */
export class FactionExchangeManager extends ActivityImpl<fuyin3UI> implements ShopView {
  private goods: readonly ShopGoods[] = [];

  constructor(id: number, frame: ActFrameManager) {
    super(fuyin3UI, id, frame);
  }

  // ---- what it hears ----

  override initManager(): void {
    SysRef.shopManager.addView(this);
    // Once the panel has been set up checkTip is false whatever the balances are, so the dot needs
    // no more refreshing here.
    this.listen(ItemCmd.UPDATE_WEALTH, () => this._uiInited || this.refreshTip());
  }

  checkUpdateInfo({ tpl, goodsArr }: ShopEntry): void {
    // Entries of other shops, and those that arrive while the page isn't open, must not replace
    // the goods.
    if (!this.isOpen || tpl.id !== this.shopRow?.key4) return;
    this.goods = goodsArr;
    this.redraw();
  }

  checkUpdateGoods(goods: ShopGoods): void {
    // Compares by identity, so it answers to the very objects taken over in checkUpdateInfo and
    // not to equal copies.
    if (this.goods.includes(goods)) this.redraw();
  }

  // ---- what it knows ----

  /** Its `key4` is the shop. */
  private get shopRow(): ActivityDetailTpl | undefined {
    // A positive actType has rows of its own. A negative one mirrors another event: -12 looks at
    // the first module of event 12 and takes its first row of SHOP_ROW. The result is undefined if
    // there is none, which the callers allow for.
    if (this.actType > 0) return this._tpls[0];
    return SysRef.activityManager.modulesOf(-this.actType)[0]?.rowsOf(SHOP_ROW)[0];
  }

  private get coins(): number[] {
    // Zeros are dropped, so '3|0|5' gives the coins 3 and 5.
    return splitAsInt(this.actControlTpl.orther, '|').filter(Boolean);
  }

  protected override get giftPacks(): readonly number[] {
    return this.shopRow?.rmbGift ?? [];
  }

  override checkTip(): boolean {
    return !this._uiInited && this.coins.some((coin) => CoinType.getCoinNum(coin) > 0);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view, coins } = this;
    view.listCoin.renderHandler = (cell, index) =>
      bindBalance(cell.getChild('iconType')!, cell.getChild('coinCnt')!, coins[index]!);
    // The cells need no data of their own, as the handler finds the coin by index. One empty
    // object per coin keeps that index in range.
    view.listCoin.array = coins.map(() => ({}));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    view.btnGift.on('tap', this, this.openGift);
    this.refreshTip();
  }

  override askServer(): void {
    if (this.shopRow) SysRef.shopManager.reqShopLog(this.shopRow.key4);
  }

  override afterClose(): void {
    // the next period may have another shop
    this.goods = [];
  }

  override renderPanel(): void {
    this.renderBanner(this.view);
    this.showFree(this.view.btnGift);
    // toSorted leaves the shop's own array untouched. bySort decides where soldOutLast returns 0.
    this.view.listExchange.array = this.goods.toSorted((a, b) => soldOutLast(a, b) || bySort(a, b));
  }

  private openGift(): void {
    const { shopRow } = this;
    if (shopRow) ActGiftManager.getMe().open(shopRow.rmbGift, shopRow.key2, 'title_jjlb.png');
  }
}
