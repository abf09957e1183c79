import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A stage of the divine pillar. What holds for its whole floor is read from the floor's first. */
export const GodCastTpl = new TplBase('mydb_shenzhuzhidi_tbl', {
  id: '唯一索引|d',
  floor: '层数|d',
  sort: '内部排序|d',
  insId: '副本id|d',
  /** The pages of the star chart that the floor needs. */
  reqPage: '解锁本层所需已解锁铭文页数|d',
  /** Each a status and its level, if there is one. */
  buff: ['我方buff|s', VCus.split2Int('_')],
  rivalBuff: ['敌方buff|s', VCus.split2Int('_')],
  rwd: ['本层奖励|s', VCus.splitAsItems],
  wipeRwd: ['扫荡奖励|s', VCus.splitAsItems],
});
export type GodCastTpl = TplRow<typeof GodCastTpl>;

export const stagesOf = (floor: number): readonly GodCastTpl[] => GodCastTpl.where({ floor });
