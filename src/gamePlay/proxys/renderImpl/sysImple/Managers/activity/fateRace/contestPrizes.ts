import type { Image, Label, List } from '#engine';
import { RankType } from '../../rank/RankType.ts';
import type { RewardRange } from '../../rank/rankRewards.ts';

/** The fields of `<ContestPrizes/>`. */
interface ContestPrizes {
  listRwd: List;
  listMyItem1: List;
  listMyItem2: List;
  imgMyRank: Image;
  labMyRank: Label;
}

/** A player in a contest: its prizes, his place or -1 (nothing while it is unknown), and what he has paid in meanwhile. */
export interface Standing {
  rwd: readonly RewardRange[];
  rank?: number;
  charge: number;
}

/** The prizes of a contest, and those that the player's place would bring him with what he has paid in. */
export function showStanding(view: ContestPrizes, { rwd, rank, charge }: Standing): void {
  const own = RankType.rangeOf(rwd, rank ?? -1);
  view.listRwd.array = rwd;
  RankType.setRankRes(rank, view.labMyRank, view.imgMyRank);
  view.listMyItem1.array = own?.rwd ?? [];
  view.listMyItem2.array = own && charge >= own.tpl.money ? own.tpl.rwd2 : [];
}

export function showContestPrizes(
  view: ContestPrizes,
  rankType: number,
  rank: number | undefined,
  charge: number,
): void {
  showStanding(view, { rwd: RankType.getRankRwdByRankType(rankType), rank, charge });
}
