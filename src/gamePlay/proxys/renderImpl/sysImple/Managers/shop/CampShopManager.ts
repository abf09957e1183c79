/*
 * Lists a shop's goods for the camp chosen in listCamp. Both a new entry and a new choice of camp
 * lead to showShop, which filters and sorts the goods afresh.
 */
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { shop2UI } from '#ui/shop2UI';
import { CardCamp } from '../card/CardCamp.ts';
import type { ShopEntry } from './ShopEntry.ts';
import { SingleShop } from './SingleShop.ts';
import { bySort, soldOutLast } from './shopRules.ts';

/** A shop whose goods can be sifted by the camp of their hero: `CampShopManager.getMe().openByID(ShopID.WISH)`. */
export class CampShopManager extends SingleShop<shop2UI> {
  constructor() {
    super(shop2UI);
  }

  override initPanel(): void {
    const { listCamp, listItem, imgTipMore } = this.view;
    // The guard skips the redraw while there is no entry to show.
    UITools.setList(null, listCamp, null, () => this.entry && this.showShop(this.entry));
    listCamp.selectedIndex = 0;
    UITools.bindListScrollTip(listItem, imgTipMore);
  }

  protected override showShop({ goodsArr }: ShopEntry): void {
    const { listCamp, listItem } = this.view;
    const camp = CardCamp.allCampArr[listCamp.selectedIndex];
    // The filter makes a new array, so the sort leaves entry.goodsArr in its own order. bySort
    // decides only where soldOutLast gives 0.
    listItem.array = goodsArr
      .filter((goods) => camp === CardCamp.ALL || ItemTpl.get(goods.tpl.itemID)?.cardCamp === camp)
      .sort((a, b) => soldOutLast(a, b) || bySort(a, b));
  }
}
