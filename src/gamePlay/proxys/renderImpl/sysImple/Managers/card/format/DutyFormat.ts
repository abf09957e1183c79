import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { Card, Service } from '../cardBase/Card.ts';
import type { Duty } from './admission.ts';
import { CardFormatManager } from './CardFormatManager.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { byJob } from './formatRules.ts';

const Text = { LOCKED: 1819, FULL: 1820 };

/** The editor of a contest in which a hero has only so many actions, and is locked while it is out on one. */
export abstract class DutyFormat extends CardFormatManager {
  /** How a hero stands in it. */
  protected abstract serviceOf(card: Card): Service | undefined;

  override benchOrder = (a: Card, b: Card): number =>
    Number(this.isLocked(a)) - Number(this.isLocked(b)) || b.Star - a.Star || b.Level - a.Level || b.Sign - a.Sign;

  /** The actions that a hero needs. */
  protected get actionsNeeded(): number {
    return 1;
  }

  private isLocked(card: Card): boolean {
    return this.serviceOf(card)?.lock ?? false;
  }

  /** Its heroes are copies of the player's, so no preset holds them. */
  protected openFor(options: FormatOptions): void {
    this.openID(FmtType.NONE, { noPresets: true, ...options });
  }

  override dutyOf(card: Card): Duty | undefined {
    const service = this.serviceOf(card);
    if (!service) return undefined;
    const actionsLeft = Math.max(0, (service.maxVal ?? 0) - (service.resVal ?? 0));
    return { isBusy: this.isLocked(card), actionsLeft, isSpent: actionsLeft < this.actionsNeeded };
  }

  /** The strongest who are ready, whatever their jobs. */
  override getCandiArr(): Card[] {
    const rated = this.shownCandidates.map((card) => ({ card, power: card.Cp })).sort((a, b) => b.power - a.power);
    const kinds = new Set(this.saveSign.keys());
    const picks: Card[] = [];
    for (const { card } of rated) {
      const isReady = this.dutyOf(card) !== undefined && this.isReady(card);
      if (!isReady || picks.length >= this.teamMax || kinds.has(card.Sign)) continue;
      kinds.add(card.Sign);
      picks.push(card);
    }
    return picks.sort(byJob);
  }

  /** Whether a hero may join a team of so many at most; if not, the player is told why. */
  admits(card: Card, most = this.teamMax): boolean {
    const refusal = this.isLocked(card) ? Text.LOCKED : this.teamCnt >= most ? Text.FULL : undefined;
    if (refusal) SendMsgTools.msgByID(refusal);
    return !refusal;
  }
}
