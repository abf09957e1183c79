import { SuitBoxUI } from '#ui/cells/SuitBoxUI';
import { suitRows } from '../equipTables.ts';
import { type Gear, suitCounts } from '../gearRules.ts';

export class SuitBox extends SuitBoxUI {
  /** A suit with all its steps, or several with those that are reached. Without any it isn't there. */
  show(suits: readonly number[], worn: readonly Gear[]): void {
    const counts = suitCounts(worn);
    const isMixed = suits.length > 1;
    const steps = suits
      .flatMap(suitRows)
      .map((row) => ({ row, reached: (counts.get(row.suitID) ?? 0) >= row.process, isMixed }));
    this.visible = steps.length > 0;
    this.labSuit.text = [...new Set(steps.map(({ row }) => row.name))].join('、');
    this.listSuit.array = isMixed ? steps.filter(({ reached }) => reached) : steps;
  }
}
