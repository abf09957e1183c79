import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What the targets of all towers have. */
export const TARGET_COLUMNS = {
  recommandFloor: '需求关卡数|d',
  desc: '描述|s',
  rwd: ['奖励|s', VCus.splitAsItems],
} as const;

/** A reward for having come so far. They are claimed in the order of their numbers. */
export const PracticeTowerRwdTpl = new TplBase('mydb_TowerReward_tbl', { index: '编号|d', ...TARGET_COLUMNS });
export type PracticeTowerRwdTpl = TplRow<typeof PracticeTowerRwdTpl>;
