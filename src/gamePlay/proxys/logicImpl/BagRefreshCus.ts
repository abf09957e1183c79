/*
 * Turns the server's refresh of one bag part into a `BagRefresh`, passing each raw item through
 * `ItemCus`.
 */
import type { stCretItems } from '#game/kyr/netconnection/command';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';
import type { Item } from './Item.ts';
import { ItemCus } from './ItemCus.ts';
import type { ItemNotice } from './ItemNotice.ts';

/** Everything that lies in one part of the bag. */
export interface BagRefresh {
  btPosition: number;
  btOpenCnt: number;
  dwSortCD: number;
  arItems: Item[];
}

/**
 * Ties the type of the answer to the notice number. It exists for the type checker alone, so it
 * must be kept in step with what `customizeBody` returns.
 */
declare module '#game/kyr/netconnection/command' {
  interface CustomAnswers {
    [ItemNotice.BAG_REFRESH]: BagRefresh;
  }
}

export class BagRefreshCus implements ICmdCustomizer {
  customizeBody({ btPosition, btOpenCount, dwSortCD, items }: stCretItems): BagRefresh {
    const cus = new ItemCus();
    return { btPosition, btOpenCnt: btOpenCount, dwSortCD, arItems: items.map((item) => cus.customizeBody(item)) };
  }
}
