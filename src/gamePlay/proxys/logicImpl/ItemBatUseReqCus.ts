import type { RequestBody, stBatchUseItem } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';

declare module '#game/kyr/netconnection/command' {
  interface CustomRequests {
    '3.26': { i64ID: Id; nCnt: number };
  }
}

export class ItemBatUseReqCus implements ICmdCustomizer {
  customizeBody({ i64ID, nCnt }: RequestBody<'3.26'>): stBatchUseItem {
    return { nItemID: i64ID, nItemNum: nCnt };
  }
}
