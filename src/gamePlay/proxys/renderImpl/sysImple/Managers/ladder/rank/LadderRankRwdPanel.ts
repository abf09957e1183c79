/*
 * Feeds the shared reward panel with the ladder's reward rows and the player's own place. `showMe`
 * stores the place and opens the panel, and the getters then supply the rows, the place and the
 * text for having none.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ArenaRwdPanel, type BandRow } from '../../arena/ArenaRwdPanel.ts';
import { LadderRwdTpl } from '../tpl/LadderRwdTpl.ts';

const NO_RANK = 330;

/** What the ladder's places get, each day and each season. */
export class LadderRankRwdPanel extends ArenaRwdPanel {
  private myRank = 0;

  showMe(myRank: number): void {
    this.myRank = myRank;
    this.openMe();
  }

  /** It shows no countdown. */
  protected override get data(): undefined {
    return undefined;
  }

  protected override get rows(): BandRow[] {
    const rows = LadderRwdTpl.all;
    // Each row goes by its rank as the id, with the day's and the season's rewards under the names
    // that the base panel reads.
    return rows.map(({ rank, dayilyRwd, seaonRwd }) => ({ id: rank, rwd4Daily: dayilyRwd, rwd4Version: seaonRwd }));
  }

  protected override get place(): number {
    return this.myRank;
  }

  protected override get noPlace(): string {
    return StrTools.toStr(NO_RANK);
  }
}
