/*
 * Shows the damage ranking of one boss: a podium, a list of the rest and the player's own row. It
 * is opened with a ranking already at hand, converts its entries to the common `RankEntry` form
 * and renews itself when a fresher ranking arrives.
 */
import type { stReturnClanBossDamageRank } from '#game/kyr/netconnection/command';
import { guildboss1UI } from '#ui/guildboss1UI';
import { TipsBase } from '../../Others/TipsBase.ts';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { showOwnRow, showPodium } from '../../rank/rankViews.ts';
import { CLAN_ATLAS } from '../clanWords.ts';
import { ClanBossCmd } from './ClanBossCmd.ts';

/** Who has done how much damage to a boss. */
export class ClanBossDmgTip extends TipsBase<guildboss1UI, stReturnClanBossDamageRank> {
  constructor() {
    super(guildboss1UI, { atlas: CLAN_ATLAS });
  }

  override initManager(): void {
    // others go on fighting
    this.listen(ClanBossCmd.RET_DMG_RANK, (ranking) => {
      // Rankings of other bosses arrive by the same message, for instance when another chapter is
      // selected; they must not replace this one.
      if (ranking.bossId === this._info?.bossId) this.renew(ranking);
    });
  }

  override askAnew(): void {
    this.sendRpcNotice(ClanBossCmd.REQ_DMG_RANK, { bossId: this._info.bossId });
  }

  override renderInfo(): void {
    const { view } = this;
    // The rank isn't sent but follows from the order of the list: index 0 is rank 1.
    const entries = this._info.infos.map(
      ({ szname, damage, ownerId, headId, bodyId, titleId }, i): RankEntry => ({
        type: RankType.CLAN_BOSS,
        rank: i + 1,
        dwValue: Number(damage),
        szName: szname,
        onlyId: ownerId,
        headId,
        bodyId,
        titleId,
      }),
    );
    const rest = showPodium(view, entries);
    view.listRank.array = rest;
    view.labEmpty.visible = rest.length === 0;
    if (!showOwnRow(view, RankType.CLAN_BOSS, entries)) view.labVal.text = '--';
  }
}
