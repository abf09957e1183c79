import type { stItem } from '#game/kyr/netconnection/generated/messages';
import type { ICmdCustomizer } from '#game/kyr/netconnection/RpcRegistry';
import type { Item } from './Item.ts';

/** Makes an item of the server into one of ours. Its rows are read by whoever takes it in. */
export class ItemCus implements ICmdCustomizer {
  customizeBody(item: stItem): Item {
    return {
      i64ItemID: item.i64ItemID,
      i64Id: item.i64ItemID,
      btbinding: item.btbinding,
      dwBaseId: item.dwBaseID,
      dwBaseID: item.dwBaseID,
      Location: { btLocation: item.btLocation, btIndex: item.btIndex },
      dwCount: item.dwCount,
      endtime: item.endtime,
      swlev: item.swlev,
      swhislev: item.swhislev,
      glorystrengthenlv: item.glorystrengthenlv,
      gloryglyphlv: item.gloryglyphlv,
      gloryupgradelv: item.gloryupgradelv,
    };
  }
}
