// Shops take currencies and items alike, and tell them apart by their numbers.
import type { Image, Label } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { SysRef } from '../../SysRef.ts';
import { heldOf } from '../item/holdings.ts';
import { CoinIcon } from './CoinIcon.ts';
import { CoinType } from './CoinType.ts';

const TOO_FEW = 34;

export const nameOf = (id: number): string =>
  CoinType.isCoin(id) ? CoinType.getCoinName(id) : (ItemTpl.get(id)?.name ?? '');

/** On a picture that has a `CoinIcon`. */
export function showMoney(icon: Image, id: number): void {
  icon.getScript(CoinIcon)![CoinType.isCoin(id) ? 'coinType' : 'itemID'] = id;
}

/** Shows how much the player has, from now on. */
export function bindBalance(icon: Image, label: Label, id: number): void {
  const others = SysRef.othersManager;
  showMoney(icon, id);
  others.releaseWealthOff(label);
  others.releaseItemNumOff(label);
  if (CoinType.isCoin(id)) others.bindWealth(id, label);
  else others.bindItemNum(id, label);
}

/** Tells the player that he hasn't enough of something. */
export const tellTooFew = (id: number): void => SendMsgTools.msgByID(TOO_FEW, [nameOf(id)]);

/**
 * The same for copies that he picks by hand: if he has enough of them, he has only picked too few. If not all that lie in
 * the bag will do, `grade` says which.
 */
export function tellTooFewPicked(id: number, hasEnough: boolean, grade = ''): void {
  SendMsgTools.msgByID(TOO_FEW, [hasEnough ? '已选材料' : grade + nameOf(id)]);
}

/** So much of something, in the two ways in which tables have it. */
type Cost = AttrEntry | { dwBaseId: number; dwCount?: number };

/** Tells the player the first thing that he is short of for a price. Gives whether there is any. */
export function tellShortage(price: readonly Cost[]): boolean {
  const costs = price.map((one) => ('type' in one ? one : { type: one.dwBaseId, value: one.dwCount ?? 1 }));
  const short = costs.find(({ type, value }) => heldOf(type) < value);
  if (short) tellTooFew(short.type);
  return short !== undefined;
}
