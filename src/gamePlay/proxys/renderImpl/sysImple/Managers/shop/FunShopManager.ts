/*
 * Shows a game mode's shop and can scroll to one item. openByID stores the options before it calls
 * the inherited opening, so that showShop finds them.
 */
import { shop1UI } from '#ui/shop1UI';
import { scrollToWare } from './ShopCell.ts';
import type { ShopEntry } from './ShopEntry.ts';
import { SingleShop } from './SingleShop.ts';
import { soldOutLast } from './shopRules.ts';

/** The shop of a game mode: `FunShopManager.getMe().openByID(ShopID.FUN_TOWER)`. */
export class FunShopManager extends SingleShop<shop1UI> {
  private showsBalance = false;
  /** The item that the player has come for. */
  private sought?: number;

  constructor() {
    super(shop1UI);
  }

  override openByID(shopId: number, showSrc = false, itemId?: number): void {
    this.showsBalance = showSrc;
    this.sought = itemId;
    super.openByID(shopId);
  }

  override preOpen(): void {
    // The balance and words stay blank until showShop has an entry to fill them from.
    this.view.boxCost.visible = false;
    this.view.labWords.text = '';
  }

  protected override showShop(entry: ShopEntry): void {
    const { view } = this;
    view.labWords.text = entry.pickWords();
    view.boxCost.visible = this.showsBalance;
    // toSorted copies the array, so the entry keeps its order; ids settle ties.
    view.listItem.array = entry.goodsArr.toSorted((a, b) => soldOutLast(a, b) || a.tpl.id - b.tpl.id);
    scrollToWare(view.listItem, this.sought);
    // Forgotten after one use, or a later redraw would scroll the player back to the item.
    this.sought = undefined;
  }
}
