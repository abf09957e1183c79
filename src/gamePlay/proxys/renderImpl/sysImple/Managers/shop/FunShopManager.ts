import { shop1UI } from '#ui/shop1UI';
import type { ShopEntry } from './ShopEntry.ts';
import { SingleShop } from './SingleShop.ts';
import { soldOutLast } from './shopRules.ts';

/** The shop of a game mode: `FunShopManager.getMe().openByID(ShopID.FUN_TOWER)`. */
export class FunShopManager extends SingleShop<shop1UI> {
  private showsBalance = false;

  constructor() {
    super(shop1UI);
  }

  override openByID(shopId: number, showSrc = false): void {
    this.showsBalance = showSrc;
    super.openByID(shopId);
  }

  override preOpen(): void {
    this.view.boxCost.visible = false;
  }

  protected override showShop(entry: ShopEntry): void {
    const { view } = this;
    view.labTitle.text = entry.tpl.name;
    view.labWords.text = entry.pickWords();
    view.boxCost.visible = this.showsBalance;
    view.listItem.array = entry.goodsArr.toSorted((a, b) => soldOutLast(a, b) || a.tpl.id - b.tpl.id);
  }
}
