/*
 * Lists the players of the kill ranking, with a podium, the remaining rows and the player's own
 * row. Opening asks for the ranking and the callback given to hearRanking keeps the answer, while
 * the prizes and the own row can use the kill count of the battle manager without waiting for it.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guildpk27UI } from '#ui/guildpk27UI';
import { SysRef } from '../../../../SysRef.ts';
import { hearRanking } from '../../../rank/hearRanking.ts';
import type { RankEntry } from '../../../rank/RankEntry.ts';
import { RankID } from '../../../rank/RankID.ts';
import { showOwnRow, showPodium } from '../../../rank/rankViews.ts';
import { RankTpl } from '../../../rank/tpl/RankTpl.ts';
import { WarRoom } from '../WarRoom.ts';
import { showPrizes } from './showPrizes.ts';

const TYPE = RankID.CLANWAR_KILL;
const BEYOND_THE_LIST_TEXT = 1834;

/** The players who have beaten the most teams in the war. */
export class ClanKillRankPanel extends WarRoom<guildpk27UI> {
  /** Unknown until they have come. */
  private entries?: readonly RankEntry[];

  constructor() {
    super(guildpk27UI, { free: true });
  }

  override initManager(): void {
    hearRanking(
      this,
      () => TYPE,
      (entries) => (this.entries = entries),
    );
  }

  override initPanel(): void {
    this.view.btnRwd.on('tap', this, () => showPrizes(TYPE, SysRef.clanBattleManager.myKillNum));
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(TYPE);
  }

  override afterClose(): void {
    SysRef.clanBattleManager.clearState();
  }

  override draw(): void {
    const { view, entries } = this;
    const { imgMyRank: imgRank, labMyRank: labRank, imgMyIcon, imgMyBorder, labMyName, labVal } = view;
    view.listCommon.array = showPodium(view, entries);
    const own = showOwnRow({ imgRank, labRank, imgMyIcon, imgMyBorder, labMyName, labVal }, TYPE, entries);
    // The ranking's own figure goes first, so that the row agrees with the list; the manager's
    // count only fills in when the player has no entry.
    const kills = Number(own?.dwValue ?? SysRef.clanBattleManager.myKillNum);
    labVal.text = StrTools.getCurrencyStr(kills);
    const { limit } = RankTpl.get(TYPE)!;
    // Replaces the text that showOwnRow has set, so it must come after it. With a limit of 10, a
    // player with 12 kills who is missing from the list gets this text, and one with 9 does not.
    // Nothing is claimed before the list has come.
    if (entries && !own && kills >= limit) labRank.text = StrTools.toStr(BEYOND_THE_LIST_TEXT);
  }
}
