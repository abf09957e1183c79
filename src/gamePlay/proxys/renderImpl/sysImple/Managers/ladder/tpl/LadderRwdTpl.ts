import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** What the places down to `rank` get: at the end of a season, for a challenge, and each day. */
export const LadderRwdTpl = new TplBase('mydb_tiantijiangli_tbl', {
  rank: '排名|d',
  seaonRwd: ['赛季奖励|s', VCus.splitAsItems],
  weekRwd: '挑战奖励|s',
  dayilyRwd: ['每日奖励|s', VCus.splitAsItems],
});
export type LadderRwdTpl = TplRow<typeof LadderRwdTpl>;
