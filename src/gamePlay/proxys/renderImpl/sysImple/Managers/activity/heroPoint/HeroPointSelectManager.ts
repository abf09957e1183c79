/*
 * Offers the heroes of the given summon types. open makes each type a candidate whose choice is
 * the type itself, and draw fits the list's width to their number.
 */
import { dianjiang2UI } from '#ui/dianjiang2UI';
import { summonRowOf } from '../../summon/summonTables.ts';
import type { HeroDraw } from '../optionSummon/HeroDraw.ts';
import { type Candidate, HeroPicker } from '../optionSummon/HeroPicker.ts';

const Width = { CELL: 151, MOST: 676 } as const;

/** The few heroes of the hall's third page, each with a kind of summon of its own. */
export class HeroPointSelectManager extends HeroPicker<dianjiang2UI> {
  protected override candidates: readonly Candidate[] = [];

  constructor() {
    super(dianjiang2UI, { free: true, forToday: true });
  }

  open(types: readonly number[], module: HeroDraw): void {
    // A type without a summon row is dropped here.
    this.candidates = types
      .flatMap((type) => summonRowOf(type) ?? [])
      .map(({ cardId, type }) => ({ cardId, choice: type }));
    this.openFor(module);
  }

  override draw(): void {
    const { listCard } = this.view;
    // There is one gap fewer than cells: 3 cells with a spaceX of 10 take 3 * 161 - 10 = 473.
    listCard.width = Math.min(Width.MOST, this.candidates.length * (Width.CELL + listCard.spaceX) - listCard.spaceX);
    super.draw();
  }
}
