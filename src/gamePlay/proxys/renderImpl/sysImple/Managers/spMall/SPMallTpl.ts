import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A gift of the privilege mall: items, and the group of privileges `spId`. */
export const SPMallTpl = new TplBase('mydb_tequanlibao_tbl', {
  id: '礼包id|d',
  name: '礼包标题|s',
  desc: '礼包说明|s',
  rwd: ['礼包道具|s', VCus.splitAsItems],
  /** Its price, unless it is sold as the tier `rechargeid`. */
  costRes: ['货币类型|s', VCus.split2Int('_')],
  rechargeid: '充值档位id|d',
  /** How often it can be bought; 0 for no limit. */
  buyType: '限购类型|d',
  /** The flag on its corner. */
  tabType: '前端显示类型|d',
  openLevel: '前端显示等级|d',
  spId: '特权组id|d',
  sort: '前段排序|d',
});
export type SPMallTpl = TplRow<typeof SPMallTpl>;
