import type { Image, Label, List } from '#engine';
import { RankType } from '../../rank/RankType.ts';

/** The fields of `<ContestPrizes/>`. */
interface ContestPrizes {
  listRwd: List;
  listMyItem1: List;
  listMyItem2: List;
  imgMyRank: Image;
  labMyRank: Label;
}

/** The prizes of a ranking, and those that the player's place would bring him with what he has paid in. */
export function showContestPrizes(view: ContestPrizes, rankType: number, place: number, recharged: number): void {
  const ranges = RankType.getRankRwdByRankType(rankType);
  const own = RankType.rangeOf(ranges, place);
  view.listRwd.array = ranges;
  RankType.setRankRes(place, view.labMyRank, view.imgMyRank);
  view.listMyItem1.array = own?.rwd ?? [];
  view.listMyItem2.array = own && recharged >= own.tpl.money ? own.tpl.rwd2 : [];
}
