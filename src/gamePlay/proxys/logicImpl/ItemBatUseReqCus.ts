import type { RequestBody, Requests } from '#game/kyr/netconnection/command';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';

export class ItemBatUseReqCus implements ICmdCustomizer {
  customizeBody({ i64ID, nCnt }: RequestBody<'3.26'>): Requests['3.26'] {
    return { nItemID: i64ID, nItemNum: nCnt };
  }
}
