import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A gift that pays an item a day. The last row is the bundle as which all are sold. */
export const OneYuanTpl = new TplBase('mydb_yiyuanlibao_tbl', {
  id: '序号|d',
  /** Day by day. */
  rwdAll: ['礼包奖励|s', VCus.splitAsItems],
  desc: '礼包名称|s',
  title: '礼包描述|s',
  img: ['页签资源|s', VCus.addPngExt],
  paynum: '充值档位|d',
  con: '关联礼包|d',
});
export type OneYuanTpl = TplRow<typeof OneYuanTpl>;
