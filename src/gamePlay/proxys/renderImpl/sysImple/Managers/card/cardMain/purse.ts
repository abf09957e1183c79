import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { CoinType } from '../../shop/CoinType.ts';
import { itemOf } from '../backItems.ts';
import type { Price, Purse } from './levelRules.ts';

/** What the player has. */
export const ownPurse: Purse = (id) => (CoinType.isCoin(id) ? CoinType.getCoinNum(id) : CoinType.getItemNum(id));

/** A currency is shown as the item that stands for it. */
export const asItem = ({ type, value }: Price): Item =>
  itemOf(CoinType.isCoin(type) ? CoinType.getCoinItem(type) : type, value);
