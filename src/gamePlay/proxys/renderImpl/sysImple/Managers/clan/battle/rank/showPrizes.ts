import { ActivityRankRwd } from '../../../activity/rank/ActivityRankRwd.ts';
import { RankType } from '../../../rank/RankType.ts';

/** What the places of one of the war's rankings get when the season ends. */
export function showPrizes(type: number, myValue: number): void {
  ActivityRankRwd.getMe().openByType(type, myValue, RankType.getRankRwdByRankType(type), false);
}
