import { MailItemLogCellUI } from '#ui/cells/MailItemLogCellUI';
import { itemsOf } from './mailRecords.ts';
import type { LogDay } from './mailRules.ts';

/** What was claimed on one day. It is as high as that needs. */
export class MailItemLogCell extends MailItemLogCellUI<LogDay> {
  /** As in its layout: the date, and a line for each entry. */
  static heightOf({ entries }: LogDay): number {
    return 64 + entries.length * 39;
  }

  protected override showData(day: LogDay): void {
    this.height = MailItemLogCell.heightOf(day);
    this.labDate.text = day.date;
    this.listEntries.array = itemsOf(day.entries).map(({ baseInfo, dwCount }) => `${baseInfo!.name}×${dwCount}`);
  }
}
