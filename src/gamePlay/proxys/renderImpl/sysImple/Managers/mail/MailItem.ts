/*
 * Draws one row of the mail list from its record. Whether the mail is pending decides the gray,
 * the tip and the envelope, and both times are worked out anew from the server's clock at each
 * drawing. The attachments are refilled only when the row gets another `items` array.
 */
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { MailItemUI } from '#ui/cells/MailItemUI';
import type { Mail } from './mailRecords.ts';
import { getExpireTStr, getSendTStr, isPending, titleOf } from './mailRules.ts';

/** A row of the mailbox. */
export class MailItem extends MailItemUI<Mail> {
  protected override showData(mail: Mail): void {
    const pending = isPending(mail);
    this.gray = !pending;
    this.imgTip.visible = pending;
    this.imgEnvelope.skin = `ui/youjian/${pending ? 'weidu' : 'yidu'}.png`;
    this.labSubject.text = titleOf(mail);
    this.labSender.text = mail.szSenderName;
    this.labTime.text = getSendTStr(mail, serverTime());
    this.labExpire.text = getExpireTStr(mail, serverTime());
    // drawn again by the minute, they stay where he has dragged them
    if (this.listItems.array === mail.items) return;
    this.listItems.array = mail.items;
    this.listItems.scrollTo(0);
  }
}
