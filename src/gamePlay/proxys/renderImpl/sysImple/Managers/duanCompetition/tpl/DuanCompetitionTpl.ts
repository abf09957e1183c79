import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A division. They are numbered from 1, the lowest, without gaps. */
export const DuanCompetitionTpl = new TplBase('mydb_duanwei_tbl', {
  id: '段位ID|d',
  name: '段位名称|s',
  icon: ['段位图标|s', VCus.addPngExt],
  /** The score at which it begins, and how many points it spans. */
  totalPoint: '需要积分|d',
  point: '段位积分|d',
  /** How many losses at its foot it takes to drop out of it. */
  session: '保级场次|d',
  /** How far below and above a player's score his rivals are sought. */
  pointInterval: ['匹配积分区间|s', VCus.split2Int('_')],
  /** For reaching it, for holding it at the middle of a season, and at the end. */
  firstRwd: ['首达奖励|s', VCus.splitAsItems],
  firstHalfRwd: ['上半赛季奖励|s', VCus.splitAsItems],
  seasonRwd: ['赛季奖励|s', VCus.splitAsItems],
  /** The points that a lost promotion series costs. */
  upDuanFail: '升段失败|d',
  winRwd: ['战斗胜利奖励|s', VCus.splitAsItems],
  failRwd: ['战斗失败奖励|s', VCus.splitAsItems],
  /** Where the next season begins. */
  inheritDuan: '继承段位|d',
  /** The wins that its promotion series needs, and out of how many fights. */
  upDuanSession: ['升段赛胜利场数|s', VCus.split2Int('_')],
});
export type DuanCompetitionTpl = TplRow<typeof DuanCompetitionTpl>;
