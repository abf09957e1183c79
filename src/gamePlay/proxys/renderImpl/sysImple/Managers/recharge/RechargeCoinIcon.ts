import { type Button, type Image, type Label, Script } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { type CoinPrice, getCoinByRechargeId, tierOf } from './tiers.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

const Text = { CLAIMED: 20, CLAIM: 457, YUAN: 1055, BOUGHT: 1067, FREE: 1291 };

export const moneyText = (tier: ReChargeTpl): string => `${tier.needMoney}${StrTools.toStr(Text.YUAN)}`;

/**
 * Writes a price on its button: money as the label, a currency by the children "imgIcon" and "labYb". `<PriceButton/>` is such
 * a button.
 *
 *     RechargeCoinIcon.of(this.btnBuy).giftID = row.rechargeId;
 */
export class RechargeCoinIcon extends Script {
  declare owner: Button;
  /** The tier was bought, or its reward claimed. It counts from the next `giftID` or `getState` on. */
  hasGet = false;
  private shownTier = 0;

  static of(button: Button): RechargeCoinIcon {
    return button.getScript(RechargeCoinIcon) ?? button.addScript(RechargeCoinIcon);
  }

  /** Shows what a tier costs. Another one may look just the same, and isn't what a finger on its way was meant for. */
  set giftID(id: number) {
    if (id !== this.shownTier) this.owner.renew();
    this.shownTier = id;
    const price = getCoinByRechargeId(id);
    const tier = price ? null : tierOf(id);
    this.show(this.hasGet ? StrTools.toStr(Text.BOUGHT) : (price ?? (tier ? moneyText(tier) : '')));
  }

  /** Whether there is something to claim in the place of a price. */
  set getState(claimable: boolean) {
    if (this.hasGet) this.show(StrTools.toStr(Text.CLAIMED));
    else if (claimable) this.show(StrTools.toStr(Text.CLAIM));
    else this.owner.label = '';
  }

  /** Shows an amount of a currency, or words. What costs nothing says so in words, too. Nobody pays another price by tapping on. */
  show(price: CoinPrice | string): void {
    const what = typeof price === 'string' || price.coinNum > 0 ? price : StrTools.toStr(Text.FREE);
    const { owner } = this;
    const icon = owner.getChild<Image>('imgIcon')!;
    const amount = owner.getChild<Label>('labYb')!;
    const isWords = typeof what === 'string';
    owner.label = isWords ? what : '';
    icon.visible = !isWords;
    amount.visible = !isWords;
    if (isWords) return;
    icon.getScript(CoinIcon)!.coinType = what.coinType;
    const sum = StrTools.getCurrencyStr(what.coinNum);
    if (amount.text !== sum) owner.renew();
    amount.text = sum;
  }
}

/** Lets a `<PriceButton/>` sell what is bought only once. Without a tier it is off. */
export function showPrice(button: Button, tier: number, isBought: boolean): void {
  const price = RechargeCoinIcon.of(button);
  price.hasGet = isBought;
  if (tier) price.giftID = tier;
  else price.show('暂未开放');
  button.disabled = isBought || !tier;
}
