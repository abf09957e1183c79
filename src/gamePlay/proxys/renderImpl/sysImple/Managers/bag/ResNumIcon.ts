/*
 * Draws one amount beside its icon. Whether the data has the key `coin` or `item` decides which
 * property of the CoinIcon gets the number, so one number can't be taken for both.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ResNumIconUI } from '#ui/cells/ResNumIconUI';
import { CoinIcon } from '../shop/CoinIcon.ts';

type Amount = ({ coin: number } | { item: number }) & { num: number };

/** So much of a currency or an item. */
export class ResNumIcon extends ResNumIconUI<Amount> {
  protected override showData(amount: Amount): void {
    const icon = this.icon.getScript(CoinIcon)!;
    if ('coin' in amount) icon.coinType = amount.coin;
    else icon.itemID = amount.item;
    this.num.text = StrTools.getCurrencyStr(amount.num);
  }
}
