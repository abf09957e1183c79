import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What fragments are put together to. Those of glory equipment have several rows, one for each piece. */
export const FragmentTpl = new TplBase('mydb_suipian_tbl', {
  id: '碎片ID|d',
  type: '碎片类型|d',
  reqNum: '消耗数量|d',
  products: ['获得道具|s', VCus.splitAsInts()],
  rdTip: '是否红点提示|d',
  starNum: '星级|d',
  job: '职业|d',
  camp: '阵营|d',
  reqRes: ['消耗资源|s', VCus.splitAsInts()],
});
export type FragmentTpl = TplRow<typeof FragmentTpl>;
