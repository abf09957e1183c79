import { SuitBoxUI } from '#ui/cells/SuitBoxUI';
import { suitRows } from '../equipTables.ts';
import { type Gear, suitCounts } from '../gearRules.ts';

export class SuitBox extends SuitBoxUI {
  /** Without such a suit it isn't there. */
  show(suitID: number, worn: readonly Gear[]): void {
    const rows = suitRows(suitID);
    const count = suitCounts(worn).get(suitID) ?? 0;
    this.visible = rows.length > 0;
    this.labSuit.text = rows[0]?.name ?? '';
    this.listSuit.array = rows.map((row) => ({ row, reached: count >= row.process }));
  }
}
