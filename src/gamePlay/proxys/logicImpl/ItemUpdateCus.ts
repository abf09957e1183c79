import type { stCretUpdateItem } from '#game/kyr/netconnection/command';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';
import type { Item } from './Item.ts';
import { ItemCus } from './ItemCus.ts';
import type { ItemNotice } from './ItemNotice.ts';

/** An item that has come or changed; and the one that it was before. */
export interface ItemUpdate {
  btPosition: number;
  item: Item;
  oldItem?: Item;
}

declare module '#game/kyr/netconnection/command' {
  interface CustomAnswers {
    [ItemNotice.ITEM_UPDATE]: ItemUpdate;
  }
}

export class ItemUpdateCus implements ICmdCustomizer {
  customizeBody({ btPosition, item }: stCretUpdateItem): ItemUpdate {
    return { btPosition, item: new ItemCus().customizeBody(item!) };
  }
}
