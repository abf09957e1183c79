import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { TARGET_COLUMNS } from '../practice/PracticeTowerRwdTpl.ts';

/** A floor of an element tower. `race` is the tower's camp. */
export const RaceTowerTpl = new TplBase('mydb_Toweryuansu_tbl', {
  index: '索引|d',
  race: '塔类型|d',
  floor: '塔层数|d',
  insID: '副本编号|d',
  model: '展示英雄|d',
  recCP: '推荐战力|d',
  first4Com: ['首通奖励|s', VCus.splitAsItems],
  rwd4MopUp: '扫荡奖励|s',
  type: '关卡类型|d',
  skip: '是否可跳过|d',
});
export type RaceTowerTpl = TplRow<typeof RaceTowerTpl>;

/** An element tower. */
export const RaceTowerOpenTpl = new TplBase('mydb_TowerOpen_tbl', {
  race: '塔类型|d',
  name: '塔名称|s',
  campRes: '阵营图标|s',
  /** The text that says when it opens. */
  desc: '开放说明|d',
  /** Its weekdays, from 1 for Monday. */
  time: ['开放时间|s', VCus.split2Int('_')],
  res: ['背景资源|s', VCus.addPost('.jpg')],
});
export type RaceTowerOpenTpl = TplRow<typeof RaceTowerOpenTpl>;

/** A target, which is known by its tower and its floor. */
export const RaceTowerRwdTpl = new TplBase(
  'mydb_TowerRewardys_tbl',
  { race: '塔类型|d', ...TARGET_COLUMNS },
  { force2Arr: true },
);
export type RaceTowerRwdTpl = TplRow<typeof RaceTowerRwdTpl>;
