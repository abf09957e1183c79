import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

export const CityType = {
  /** A country may be founded on it. */
  CAPITAL: 2,
  /** Likewise, once another guild has a country. */
  GREAT: 3,
  /** Gives a buff in place of a daily reward. */
  BEACON: 4,
  TOWN: 5,
  /** Where a guild without a city enters the map. */
  ENTRY: 6,
  PASS: 7,
} as const;

export const CBCityTpl = new TplBase('mydb_chengchi_tbl', {
  id: '城池ID|d',
  name: '城池名称|s',
  icon: ['城池图片|s', VCus.addPngExt],
  smallIcon: ['城池小图标|s', VCus.addPngExt],
  type: '类型|d',
  typeName: '类型名称|s',
  adjoinCity: ['相连城池|s', VCus.split2Int('|')],
  /** The least and the most heroes of a team. */
  heroNum: ['队伍上阵英雄数量|s', VCus.split2Int('_')],
  buff: '城池buff|d',
  /** An item and its amount a day. */
  maintain: ['城池维护消耗|s', VCus.split2Int('_')],
  cityDailyRwd: ['城池每日奖励|s', VCus.splitAsItems],
  cityDailyPoint: '城池每日积分|d',
  counDailyRwd: ['建国每日奖励|s', VCus.splitAsItems],
  destroyRwd: '灭国奖励|s',
  /** The opening bid, each raise, and the direct declaration: a currency and its amount. */
  declareWarStart: ['宣战起步檄文|s', VCus.split2Int('_')],
  biddingCost: ['每次竞价檄文|s', VCus.split2Int('_')],
  declareWarTotal: ['直接宣战檄文|s', VCus.split2Int('_')],
  /** The teams that defend it while no guild does. */
  robot: ['城池机器人|s', VCus.split2Int('|')],
});
export type CBCityTpl = TplRow<typeof CBCityTpl>;
