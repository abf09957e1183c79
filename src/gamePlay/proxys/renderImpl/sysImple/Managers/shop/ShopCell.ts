import type { List, Touch } from '#engine';
import { ShopCellUI } from '#ui/cells/ShopCellUI';
import { GoodTips } from './GoodTips.ts';
import { showGoods } from './goodsLook.ts';
import { nameOf } from './money.ts';
import type { ShopGoods } from './ShopEntry.ts';
import { isSoldOut } from './shopRules.ts';

const LONGEST_NAME = 6;

/** Goods on a shelf. A tap on their picture tells what they are; one beside it buys. */
export class ShopCell extends ShopCellUI<ShopGoods> {
  override onAwake(): void {
    this.ctn.on('tap', this, (touch: Touch) => touch.stop());
    this.on('tap', this, this.offer);
  }

  protected offer(): void {
    GoodTips.getMe().offer(this.dataSource!);
  }

  protected override showData(goods: ShopGoods): void {
    const name = nameOf(goods.tpl.itemID);
    showGoods(this, goods);
    this.labName.text = name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME - 1)}...` : name;
    this.imgTip.visible = goods.tpl.showRdTip !== 0 && !isSoldOut(goods);
  }
}

/** Shows the player what he has come for, if a list has it: where it is offered twice, one that isn't sold out. */
export function scrollToWare(list: Pick<List, 'array' | 'scrollTo'>, itemId?: number): void {
  const goods = list.array as ShopGoods[];
  const wares = goods.filter(({ item }) => item.dwBaseId === itemId);
  const ware = wares.find((one) => !isSoldOut(one)) ?? wares[0];
  if (ware) list.scrollTo(goods.indexOf(ware));
}

/** Draws goods again where a list has them. */
export function redrawGoods(list: Pick<List, 'array' | 'changeItem'>, goods: ShopGoods): void {
  const index = list.array.indexOf(goods);
  if (index >= 0) list.changeItem(index, goods);
}
