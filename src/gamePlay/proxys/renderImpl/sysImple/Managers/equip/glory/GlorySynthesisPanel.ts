/*
 * Lists the glory pieces that one kind of fragment can become, with the number owned of each, and
 * sends the request to make the selected one. The fragment given to open decides the recipes, and
 * the list's selected index picks among them. Changes to equipment, bag or wealth trigger a
 * redraw, so counts and costs follow what the player holds.
 */
import type { FragmentTpl } from '#game/resource/pattern/FragmentTpl';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { rongyao7UI } from '#ui/rongyao7UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { tellShortage } from '../../shop/money.ts';
import { pieceOf } from '../pieces.ts';
import { costsOf } from '../prices.ts';
import { gloryPieceOf } from '../synthesis/synthesisRules.ts';
import { Wardrobe } from '../Wardrobe.ts';

/** Makes glory pieces of fragments. One kind of fragment can become any of several. */
export class GlorySynthesisPanel extends ManagerBase<rongyao7UI> {
  private fragment!: Item;

  constructor() {
    super(rongyao7UI, { free: true });
  }

  override initManager(): void {
    this.listen([ItemCmd.EQUIP_UPDATE, ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  open(fragment: Item): void {
    this.fragment = fragment;
    this.openMe();
  }

  private get recipes(): FragmentTpl[] {
    // The template may be absent, a single recipe or an array; this turns all three into an array,
    // empty for the first.
    return [this.fragment.fragTpl ?? []].flat();
  }

  private get recipe(): FragmentTpl | undefined {
    // The index is shared between list and recipes, so draw must keep their order. With nothing
    // selected there is no recipe, which showCost and make both handle.
    return this.recipes[this.view.listFragment.selectedIndex];
  }

  override initPanel(): void {
    this.view.listFragment.selectHandler = () => this.showCost();
    this.view.btnStrengthen.on('tap', this, this.make);
  }

  override draw(): void {
    const owned = Wardrobe.all();
    this.view.listFragment.array = this.recipes.map(gloryPieceOf).map((dwBaseID) => ({
      piece: pieceOf({ dwBaseID }),
      owned: owned.filter((piece) => piece.dwBaseID === dwBaseID).length,
    }));
    this.showCost();
  }

  override afterOpen(): void {
    this.view.listFragment.selectedIndex = 0;
  }

  private showCost(): void {
    const { recipe } = this;
    // Only the first currency entry is used. For [2, 500] the cost is 500 of type 2; with no entry
    // the coin is left undefined and only the fragments are listed.
    const [type, amount = 0] = recipe?.reqRes[0] ?? [];
    const items = recipe ? [{ dwBaseId: recipe.id, dwCount: recipe.reqNum }] : [];
    this.view.listCost.array = costsOf({ items, coin: type ? [type, amount] : undefined });
  }

  /** Where other items name a count, these name the piece that is wanted. */
  private make(): void {
    const { recipe } = this;
    if (!recipe) return;
    const [type = 0, value = 0] = recipe.reqRes[0] ?? [];
    const price = [
      { type: recipe.id, value: recipe.reqNum },
      { type, value },
    ];
    // A reported shortage ends the attempt before the bag is searched, so the lookup below can
    // count on a stack of the fragment being there.
    if (tellShortage(price)) return;
    // those that he opened it with may be used up, and others bought since
    const i64ID = MyLogicData.data!.bag.getItemByBaseId(recipe.id)!.i64Id!;
    this.request(ItemNotice.REQ_BATCH_USE, { i64ID, nCnt: gloryPieceOf(recipe) }, ItemNotice.RET_ITEM_USE);
  }
}
