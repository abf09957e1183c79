/*
 * Lets a screen of its own show a single shop, whose goods the subclass draws. Opening notes the
 * number and drops the former record; the request goes out through ShopManager, which hands the
 * answer to checkUpdateInfo, and that redraws. Until then the list is empty.
 */
import type { Image, Label, List, View } from '#engine';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { bindBalance } from './money.ts';
import { redrawGoods } from './ShopCell.ts';
import type { ShopEntry, ShopGoods, ShopView } from './ShopEntry.ts';
import { ShopTypeTpl } from './tpl/ShopTypeTpl.ts';

interface Controls extends View {
  labTitle: Label;
  listItem: Pick<List, 'array' | 'changeItem' | 'scrollTo'>;
  imgWealth: Image;
  labWealth: Label;
}

/** A screen that shows one shop by itself, and asks for it as it opens. */
export abstract class SingleShop<Kind extends Controls> extends ManagerBase<Kind> implements ShopView {
  /** Its shop, once that has answered. */
  protected entry?: ShopEntry;
  private shopId = 0;

  constructor(uiClass: ViewClass<Kind>) {
    super(uiClass, { free: true });
  }

  /** Fills `listItem`. */
  protected abstract showShop(entry: ShopEntry): void;

  override initManager(): void {
    SysRef.shopManager.addView(this);
  }

  openByID(shopId: number): void {
    this.shopId = shopId;
    // Otherwise draw would show the goods of the shop opened before, under the new title.
    this.entry = undefined;
    this.openMe();
  }

  override draw(): void {
    const { entry, view } = this;
    view.labTitle.text = ShopTypeTpl.get(this.shopId)?.name ?? '';
    if (entry) {
      bindBalance(view.imgWealth, view.labWealth, entry.balance);
      this.showShop(entry);
    } else view.listItem.array = [];
  }

  override askServer(): void {
    SysRef.shopManager.reqShopLog(this.shopId);
  }

  checkUpdateInfo(entry: ShopEntry): void {
    // Records of all shops arrive here, also while the screen is closed.
    if (!this.isOpen || entry.tpl.id !== this.shopId) return;
    this.entry = entry;
    this.redraw();
  }

  checkUpdateGoods(goods: ShopGoods): void {
    // Goods of another shop aren't in the list, so redrawGoods passes over them.
    if (this.isOpen) redrawGoods(this.view.listItem, goods);
  }
}
