/*
 * Draws one row of a ranking's prizes: the text from `placesOf` or, where that is empty as for a
 * single place from 1 to 3, the icon of `key1`, together with the items.
 */
import { ActRankRwdCellUI } from '#ui/cells/ActRankRwdCellUI';
import { RankType } from '../../rank/RankType.ts';
import { type PlacePrize, placesOf } from './placePrizes.ts';

/** What some places of a ranking get. */
export class ActRankRwdCell extends ActRankRwdCellUI<PlacePrize> {
  protected override showData(prize: PlacePrize): void {
    const places = placesOf(prize);
    this.labRank.text = places;
    this.imgRank.skin = places ? '' : RankType.getRankIcon(prize.key1);
    this.listItem.array = prize.rwd;
  }
}
