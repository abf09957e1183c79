/*
 * Draws the claim log out of the last list that the mail manager holds, grouped by day, and draws
 * it anew when a list comes in.
 */
import { youjian3UI } from '#ui/youjian3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MailCmd } from './MailCmd.ts';
import { MailItemLogCell } from './MailItemLogCell.ts';
import { groupByDay } from './mailRules.ts';

/** What the player has claimed from mails, day by day. */
export class MailItemLogPanel extends ManagerBase<youjian3UI> {
  constructor() {
    super(youjian3UI, { free: true });
  }

  override initManager(): void {
    this.listen(MailCmd.RET_MAIL_LIST, this.drawInPlace);
  }

  override initPanel(): void {
    // A day's height grows with its entries: 3 of them take 64 + 3 * 39 = 181.
    this.view.listLog.rowSize = MailItemLogCell.heightOf;
  }

  override draw(): void {
    const { listLog, boxEmptyTip } = this.view;
    // Before the first list `data` is null, which shows as an empty log.
    listLog.array = groupByDay(SysRef.mailManager.data?.gotitems ?? []);
    listLog.scrollTo(0);
    boxEmptyTip.visible = listLog.array.length === 0;
  }
}
