/*
 * Turns a ranking's reward bands into a list of place ranges, plus a separate row for the player's
 * own place.
 */
import { guildboss2UI } from '#ui/guildboss2UI';
import { TipsBase } from '../../Others/TipsBase.ts';
import { CLAN_ATLAS } from '../clanWords.ts';
import { bandOf, type ClanBossRwdTpl } from './bossRules.ts';

/** What the places of a chapter get, and what the player's would. */
export class ClanBossRwdTip extends TipsBase<guildboss2UI, { arr: readonly ClanBossRwdTpl[]; rank: number }> {
  constructor() {
    super(guildboss2UI, { atlas: CLAN_ATLAS });
  }

  override renderInfo(): void {
    const { arr, rank } = this._info;
    const own = bandOf(arr, rank);
    // A band stores only its last place, so its first follows the band before: ranks 1, 3, 10 read
    // as 1–1, 2–3, 4–10. That needs arr in ascending rank.
    this.view.listBands.array = arr.map((band, i) => ({
      key1: (arr[i - 1]?.rank ?? 0) + 1,
      key2: band.rank,
      rwd: band.rwds,
    }));
    // key1 is -1 when no band covers the player, with rank 0 or past the last band.
    this.view.boxMy.dataSource = { key1: own ? rank : -1, key2: rank, rank, rwd: own?.rwds ?? [] };
  }
}
