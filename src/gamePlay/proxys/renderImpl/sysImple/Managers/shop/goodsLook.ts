// How goods look, in whichever cell they stand.
import type { Image, Label, Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { showMoney } from './money.ts';
import type { ShopGoods } from './ShopEntry.ts';
import { isLimited, isSoldOut, priceOf } from './shopRules.ts';
import type { ShopTpl } from './tpl/ShopTpl.ts';

const Text = { FREE: 1291 };

/** The controls of a `<GoodsIcon/>` and a `<GoodsPrice/>`. */
interface GoodsParts {
  ctn: Sprite & { dataSource: unknown; gray: boolean };
  imgEmpty: Image;
  imgDiscnt: Image;
  labDiscnt: Label;
  imgPrice: Image;
  labPrice: Label;
}

export function showWare(parts: GoodsParts, tpl: ShopTpl): void {
  const [money, amount] = priceOf(tpl);
  parts.ctn.dataSource = { dwBaseId: tpl.itemID, dwCount: tpl.itemNum };
  // A discount other than 0 is enough by itself to show the badge; at 0 the text decides, and "0"
  // counts as no text.
  parts.imgDiscnt.visible = tpl.discnt !== 0 || !['', '0'].includes(tpl.discntDesc);
  parts.labDiscnt.text = tpl.discntDesc;
  parts.imgPrice.visible = amount > 0;
  showMoney(parts.imgPrice, money);
  // At an amount of 0 the picture is hidden and the string for free goods takes the place of the
  // number.
  parts.labPrice.text = amount > 0 ? StrTools.getCurrencyStr(amount) : StrTools.toStr(Text.FREE);
}

/**
 * Counts up, not down: 2 bought of a limitTime of 5 give "2/5".
 */
export const boughtText = ({ tpl, ins }: ShopGoods): string => `${ins.already_buy_num}/${tpl.limitTime}`;

/** The same, with how many have been bought. */
export function showGoods(parts: GoodsParts & { labLimit: Label }, goods: ShopGoods): void {
  const { tpl } = goods;
  showWare(parts, tpl);
  // Set both ways on each call, so a cell that is reused loses the mark again. Goods without a
  // limit are never sold out, as leftOf gives infinity for them.
  parts.ctn.gray = parts.imgEmpty.visible = isSoldOut(goods);
  parts.labLimit.visible = isLimited(tpl);
  if (isLimited(tpl)) parts.labLimit.text = StrTools.toStr(tpl.limitDesc, [boughtText(goods)]);
}
