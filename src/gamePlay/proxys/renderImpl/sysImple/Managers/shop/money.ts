// Shops take currencies and items alike, and tell them apart by their numbers.
import type { Image, Label } from '#engine';
import type { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { TplTable } from '#game/resource/pattern/TplTable';
import { SysRef } from '../../SysRef.ts';
import { CoinIcon } from './CoinIcon.ts';
import { CoinType } from './CoinType.ts';
import type { CoinTpl } from './tpl/CoinTpl.ts';

export const itemRows = TplTable.getTbl<ItemTpl>('mydb_item_base_tbl_utf8');

export const heldOf = (id: number): number => (CoinType.isCoin(id) ? CoinType.getCoinNum(id) : CoinType.getItemNum(id));

export const nameOf = (id: number): string =>
  CoinType.isCoin(id) ? CoinType.getCoinName(id) : (itemRows.getTplInfo(id)?.name ?? '');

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

const coinRows = TplTable.getTbl<CoinTpl>('mydb_ziyuanmeiju_tbl');

/** How many of an item the player has, also of one that stands for a currency. */
export const ownedOf = (itemId: number): number =>
  heldOf(coinRows.all.find(({ item }) => item === itemId)?.id ?? itemId);
