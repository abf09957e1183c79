import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What `lev` badges of a suit give, each of at least `star` stars. */
export const BadgeSuitTpl = new TplBase(
  'mydb_wenzhangtz_tbl',
  {
    suitId: '套装ID|d',
    name: '套装名称|s',
    desc: '套装描述|s',
    lev: '套装收集进度|d',
    /** Its id and its level. */
    suitSkill: ['套装技能|s', VCus.split2Int('_')],
    star: '星级|d',
  },
  { force2Arr: true },
);
export type BadgeSuitTpl = TplRow<typeof BadgeSuitTpl>;
