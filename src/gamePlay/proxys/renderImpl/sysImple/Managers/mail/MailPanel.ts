/*
 * Shows one mail in full, with a single button that claims while attachments wait and deletes
 * otherwise. `showDetail` has to come first, since it sets the mail that `draw` and the button
 * read. The button only sends a request, and closing the window fetches the list again.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { youjian2UI } from '#ui/youjian2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MailCmd } from './MailCmd.ts';
import type { MailDetail } from './mailRecords.ts';
import { getExpireTStr, getSendTStr, hasAttachments, isPending, titleOf } from './mailRules.ts';

const Text = { CLAIM: 457, DELETE: 458 };

/** One mail, to be read, and then claimed or deleted. */
export class MailPanel extends ManagerBase<youjian2UI> {
  private mail!: MailDetail;

  constructor() {
    super(youjian2UI, { atlas: 'youjian.json', friends: () => [SysRef.mailManager], ages: true });
  }

  showDetail(mail: MailDetail): void {
    this.mail = mail;
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  override initPanel(): void {
    this.view.btnGet.on('tap', this, this.checkGetOrDel);
  }

  override draw(): void {
    const { view, mail } = this;
    view.imgEnvelope.skin = `ui/youjian/${isPending(mail) ? 'weidu1' : 'yidu1'}.png`;
    view.labSubject.text = titleOf(mail);
    view.labTime.text = getSendTStr(mail, serverTime());
    view.htmlBody.html = StrTools.formatHTML(mail.szNotice, '#563232', 20);
    view.labExpire.text = getExpireTStr(mail, serverTime());
    // The window can go from one mail to the next without closing, so the text starts at its top
    // again.
    view.panelBody.vertical.value = 0;
    // `items` also holds what was claimed, so the box stays for a mail whose button already says
    // delete.
    view.boxRwd.visible = mail.items.length > 0;
    view.listRwd.array = mail.items;
    view.listRwd.scrollTo(0);
    view.btnGet.label = StrTools.toStr(hasAttachments(mail) ? Text.CLAIM : Text.DELETE);
  }

  override afterClose(): void {
    this.sendRpcNotice(MailCmd.REQ_MAIL_LIST);
  }

  /** The window stays until the server has said yes: `MailManager` hears that. */
  private checkGetOrDel(): void {
    const { mail } = this;
    // This is the same test that picks the label in `draw`, so the button does what it says.
    const cmd = hasAttachments(mail) ? MailCmd.REQ_GETONE_MAIL : MailCmd.DEL_ONE_MAIL;
    this.request(cmd, { dwMailID: mail.dwMailID }, MailCmd.RESULT);
  }
}
