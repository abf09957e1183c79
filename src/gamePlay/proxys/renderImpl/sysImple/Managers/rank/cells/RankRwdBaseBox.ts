import type { List } from '#engine';
import type { RewardRange } from '../rankRewards.ts';
import { RankBox } from './RankBox.ts';

/** Behind this place all get the same, for having taken part. */
const LAST_PLACE = 100;
const MEDALS = 3;

/** In the player's own box `rank` is his place; `key1` is 0 if he has only taken part, and -1 if not even that. */
type Shown = Pick<RewardRange, 'key1' | 'key2' | 'rwd'> & { rank?: number };

/** What some places get: "imgRank", "labRank" and the items in "listRwd". */
export class RankRwdBaseBox extends RankBox<Shown> {
  protected override showData({ key1, key2, rank, rwd }: Shown): void {
    if (key1 < 0) this.showPlace(0);
    else if (key1 === 0) this.showPlace(0, '已参与');
    else if (key2 <= MEDALS) this.showPlace(key2);
    else if (key1 > LAST_PLACE) this.showPlace(0, '参与奖');
    else this.showPlace(0, String(rank || `${key1}-${key2}`));
    this.getChild<List>('listRwd')!.array = rwd;
  }
}
