import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { CoinType } from '../../shop/CoinType.ts';
import { itemOf } from '../backItems.ts';
import type { Price } from './levelRules.ts';

/** A currency is shown as the item that stands for it. */
export const asItem = ({ type, value }: Price): Item =>
  itemOf(CoinType.isCoin(type) ? CoinType.getCoinItem(type) : type, value);
