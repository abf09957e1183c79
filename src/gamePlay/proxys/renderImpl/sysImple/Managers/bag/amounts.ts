// Labels that follow what the player has.
import type { Label, Sprite } from '#engine';
import { CoinType } from '../shop/CoinType.ts';
import { NumBinders } from './NumBinders.ts';

export const wealthShown = new NumBinders((type) => CoinType.getCoinNum(type));
export const itemsShown = new NumBinders((id) => CoinType.getItemNum(id));

/** Shows on a label how much there is of a currency, and tells `callback`. A tap on `button` leads to more of it. */
export function bindWealth(
  type: number,
  label?: Label | null,
  button?: Sprite | null,
  callback?: (amount: number) => void,
): void {
  wealthShown.bind(type, label, callback);
  button?.off('tap', wealthShown).on('tap', wealthShown, () => CoinType.getCoinWay(type));
}

export function releaseWealth(type: number, label?: Label | null, callback?: (amount: number) => void): void {
  wealthShown.release(type, label, callback);
}

export function releaseWealthOff(label: Label): void {
  wealthShown.releaseOff(label);
}

/** The same for how many of an item are in the bag. */
export function bindItemNum(dwBaseId: number, label?: Label | null, callback?: (amount: number) => void): void {
  itemsShown.bind(dwBaseId, label, callback);
}

export function releaseItemNum(dwBaseId: number, label?: Label | null, callback?: (amount: number) => void): void {
  itemsShown.release(dwBaseId, label, callback);
}

export function releaseItemNumOff(label: Label): void {
  itemsShown.releaseOff(label);
}
