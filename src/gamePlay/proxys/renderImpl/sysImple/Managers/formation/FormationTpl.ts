import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The tabs of the overview, from 1. */
export const FormationKind = { ATTACK: 1, DEFENCE: 2, PRESET: 3 } as const;

/** A row of the overview of line-ups. */
export const FormationTpl = new TplBase('mydb_biandui_tbl', {
  /** Of a preset, also its index. */
  id: 'ID|d',
  name: '编队名|s',
  type: '攻防类型|d',
  multi: '是否多队|d',
  /** -1 where the feature `funID` keeps the teams itself. */
  fmtType: '编队类型|d',
  funID: '关联功能|d',
  /** How many heroes each team holds. */
  teamCnt: ['上阵人数|s', VCus.split2Int('_')],
});
export type FormationTpl = TplRow<typeof FormationTpl>;
