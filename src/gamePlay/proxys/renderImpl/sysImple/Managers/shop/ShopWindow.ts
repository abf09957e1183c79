/*
 * Shows one shop at a time, with its tab, neighbours, balances and shelves, and swaps it when the
 * player picks another. Showing a shop sets up all that its table row decides, empties the shelves
 * and asks the server; the record comes back through checkUpdateInfo, which fills them. Until then
 * the window counts as waiting. An item that the player came for is remembered across that gap and
 * scrolled to once the goods are there.
 */
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { RDBinder } from '../redDot/RDBinder.ts';
import { bindBalance } from './money.ts';
import { RefreshBox } from './RefreshBox.ts';
import { redrawGoods, scrollToWare } from './ShopCell.ts';
import { ShopRefreshType } from './ShopCmd.ts';
import type { ShopEntry, ShopGoods, ShopView } from './ShopEntry.ts';
import type { ShopManager } from './ShopManager.ts';
import { bySort, isRefreshedByHand } from './shopRules.ts';

const COIN_WIDTH = 160;
/** The room below the shelves, by what stands there. */
const Foot = { NOTHING: 16, COUNTDOWN: 76, REFRESH_BOX: 204 };

/** The window in which the shops stand under tabs. It keeps showing its shop while it is closed. */
export class ShopWindow implements ShopView {
  private readonly refreshBox: RefreshBox;
  private entry?: ShopEntry;
  /** The shop has been asked for, and its shelves are empty until the answer. */
  private isWaiting = false;
  /** The player has come for it. */
  private sought?: number;

  constructor(private readonly shops: ShopManager) {
    const { tabType, listSubType, imgTipTab0, imgTipTab1, imgTipTab2, imgTipTab3 } = shops.view;
    this.refreshBox = new RefreshBox(shops);
    tabType.on('change', this, this.chooseTab);
    listSubType.renderHandler = (line, index) => {
      const entry = listSubType.array[index]!;
      line.selectBtn.selected = entry === this.entry;
      line.selectBtn.gray = !shops.hasOpened(entry);
      // The list may draw the same line again for another shop, so the former handler has to go
      // before the new one is added.
      line.selectBtn.off('tap', this).on('tap', this, () => shops.mayEnter(entry) && this.show(entry));
    };
    [imgTipTab0, imgTipTab1, imgTipTab2, imgTipTab3].forEach((dot, tab) => {
      RDBinder.bindRD(dot, shops.getTabRD(tab));
    });
  }

  get shown(): ShopEntry | undefined {
    return this.entry;
  }

  show(entry: ShopEntry, itemId?: number): void {
    const { view } = this.shops;
    this.sought = itemId;
    // A shop that has already answered isn't asked again. One that is still waited for is, and the
    // item sought last counts.
    if (entry === this.entry && !this.isWaiting) {
      this.scrollToSought();
      this.refreshBox.show(entry);
      return;
    }
    const { id, tabIndex, otherBg, otherCoins, refresh } = entry.tpl;
    // Must be set before the tab is: if that raises "change", chooseTab finds the tab already
    // shown and stops there.
    this.entry = entry;
    this.isWaiting = true;
    view.tabType.visible = view.listSubType.visible = tabIndex >= 0;
    if (tabIndex >= 0) {
      const neighbours = this.shops.shopsOfTab(tabIndex);
      view.tabType.selectedIndex = tabIndex;
      view.listSubType.array = neighbours;
      view.listSubType.reveal(neighbours.indexOf(entry));
    }
    view.imgBg.skin = otherBg ? getFullResUrl('uiCommon', otherBg) : '';
    view.boxModel.visible = view.boxWords.visible = !otherBg;
    if (isRefreshedByHand(entry.tpl)) view.boxGoods.bottom = Foot.REFRESH_BOX;
    else view.boxGoods.bottom = refresh === ShopRefreshType.NONE ? Foot.NOTHING : Foot.COUNTDOWN;
    bindBalance(view.imgWealth, view.labWealth, entry.balance);
    view.listOtherCoins.array = otherCoins[0] ? otherCoins : [];
    // Two further coins make the list 320 wide.
    view.listOtherCoins.width = COIN_WIDTH * otherCoins.length;
    // Goods of the former shop must not stand under the new one's name while its answer is
    // awaited.
    view.listItem.array = [];
    view.listItem.scrollTo(0);
    this.refreshBox.show(entry);
    this.shops.reqShopLog(id);
  }

  /** A higher VIP level allows more of them. */
  showRefreshes(): void {
    if (this.entry) this.refreshBox.show(this.entry);
  }

  checkUpdateInfo(entry: ShopEntry): void {
    if (entry !== this.entry) return;
    const { listItem, labWords } = this.shops.view;
    this.isWaiting = false;
    // Sorts a copy, so goodsArr keeps its order, while the goods stay the same objects, by which
    // redrawGoods finds them.
    listItem.array = entry.goodsArr.toSorted(bySort);
    this.scrollToSought();
    listItem.getScript(ListPopComp)!.exe();
    labWords.text = entry.pickWords();
    this.refreshBox.show(entry);
  }

  private scrollToSought(): void {
    scrollToWare(this.shops.view.listItem, this.sought);
    // Is forgotten after one use, or the next record, such as that of a refresh, would scroll the
    // shelves again.
    this.sought = undefined;
  }

  checkUpdateGoods(goods: ShopGoods): void {
    redrawGoods(this.shops.view.listItem, goods);
  }

  /**
   * A tab that has no shop, or whose first one isn't open yet, can't be entered: the selection
   * then jumps back to the tab of the shop on show.
   */
  private chooseTab(tab: number): void {
    const shown = this.entry!.tpl.tabIndex;
    if (tab === shown) return;
    const [first] = this.shops.shopsOfTab(tab);
    if (first && this.shops.mayEnter(first)) this.show(first);
    else this.shops.view.tabType.selectedIndex = shown;
  }
}
