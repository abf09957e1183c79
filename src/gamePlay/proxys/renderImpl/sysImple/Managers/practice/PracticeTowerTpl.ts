import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A floor of the trial tower, with a battle and a recommended power for each team. */
export const PracticeTowerTpl = new TplBase(
  'mydb_Towertrial_tbl',
  {
    index: '索引|d',
    insID: ['副本编号|s', VCus.split2Int('|')],
    model: '展示英雄|d',
    recommandCP: ['推荐战力|s', VCus.split2Int('|')],
    first4Com: ['首通奖励|s', VCus.splitAsItems],
    rwd4MopUp: ['扫荡奖励|s', VCus.splitAsItems],
    type: '关卡类型|d',
    skip: '是否可跳过|d',
  },
  { postCus: ({ insID }) => ({ fmtCnt: insID.length }) },
);
export type PracticeTowerTpl = TplRow<typeof PracticeTowerTpl>;
