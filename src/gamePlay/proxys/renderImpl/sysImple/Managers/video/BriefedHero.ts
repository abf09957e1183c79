import type { ProgressBar } from '#engine';
import { CardGrid } from '../card/runtime/CardGrid.ts';
import type { Briefed } from './briefings.ts';

/** A hero of a briefing. The fallen are grey. */
export class BriefedHero extends CardGrid<Briefed | null> {
  protected override showData(hero: Briefed | null): void {
    this.showCard(hero?.card);
    this.gray = hero?.life === 0;
    this.getChild<ProgressBar>('progLife')!.value = hero?.life ?? 0;
  }
}
