import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A cell of a camp in Valhalla, and the items that open it. */
export const ValhallaTpl = new TplBase(
  'mydb_yingling_tbl',
  { camp: '阵营|d', id: '英灵位数|d', cost: ['解锁消耗|s', VCus.cusCompAttr('costArr', 'costDic')] },
  { force2Arr: true },
);
export type ValhallaTpl = TplRow<typeof ValhallaTpl>;
