import type { stCrsChampionLog } from '#game/kyr/netconnection/command';
import { RecordBoxUI } from '#ui/cells/RecordBoxUI';
import { verdictOf } from '../../video/briefings.ts';
import { hasWon } from '../chapionRules.ts';
import { entrantOf } from '../entrants.ts';

export interface MatchRow {
  log: stCrsChampionLog;
  /** Its stage and round. */
  desc: string;
  /** What its button does, if it can be looked at. */
  look?: () => void;
  /** Among the bets: the side that the player has backed, if any, and what that wins or loses. */
  bet?: { side: number; payout: number };
}

/** A match in a list. */
export class RecordBox extends RecordBoxUI<MatchRow> {
  override onAwake(): void {
    this.btnLook.on('tap', this, () => this.dataSource!.look?.());
  }

  protected override showData({ log, desc, look, bet }: MatchRow): void {
    this.labRound.text = desc;
    this.btnLook.gray = this.btnLook.disabled = !look;
    for (const [side, half] of (['left', 'right'] as const).entries()) {
      const [told, won] = [log[`${half}Side`], hasWon(log, side)];
      this[`${half}Info`].dataSource = { ...entrantOf(told), gained: won && !bet ? told?.nVal : undefined };
      this[`${half}Result`].skin = won === undefined ? '' : verdictOf(won);
    }
  }
}
