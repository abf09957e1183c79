/*
 * Lets callers ask for a batch use with i64ID and nCnt, and renames both to the nItemID and
 * nItemNum that the request carries; the declaration makes the compiler check callers against the
 * first pair.
 */
import type { RequestBody, stBatchUseItem } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';
import type { ItemNotice } from './ItemNotice.ts';

declare module '#game/kyr/netconnection/command' {
  interface CustomRequests {
    [ItemNotice.REQ_BATCH_USE]: { i64ID: Id; nCnt: number };
  }
}

export class ItemBatUseReqCus implements ICmdCustomizer {
  customizeBody({ i64ID, nCnt }: RequestBody<typeof ItemNotice.REQ_BATCH_USE>): stBatchUseItem {
    return { nItemID: i64ID, nItemNum: nCnt };
  }
}
