/*
 * Keeps the mailbox in step with the server and drives its window. Lists, details and notices
 * update `mails` or the count of new mails, and `changed` then redraws the view and has the red
 * dot counted again. Taps only send requests; the rows wait for what the server answers. A result
 * that means success empties `mails` and closes the window of the single mail.
 */
import { clock } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { youjianUI } from '#ui/youjianUI';
import { Session } from '../../notices.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { GP_CAPACITY, MailCmd, MailCode } from './MailCmd.ts';
import { MailItemLogPanel } from './MailItemLogPanel.ts';
import { MailPanel } from './MailPanel.ts';
import { type Mail, type Mailbox, type MailDetail, MailDetailCus, MailListCus } from './mailRecords.ts';
import { hasAttachments, isPending, sortByStateOrTime } from './mailRules.ts';

const Text = { ABOUT_DELETING: 369, CLAIM_FIRST: 408, NEW_FIRST: 496, OLD_FIRST: 497 };

/** The mailbox. Its list is fetched only while it is open; otherwise the server just says how many mails are new. */
export class MailManager extends ManagerBase<youjianUI> {
  /** The last list as it came. */
  data: Mailbox | null = null;
  /**
   * What the rows, the buttons and the red dot go by. It starts as the mails of `data`, but an
   * opened mail puts a changed copy in its place, while `data` keeps the list as it came.
   */
  private mails: readonly Mail[] = [];
  /** Until a list has come, nobody knows whether there is a mail. */
  private listed = false;
  /**
   * The server's count since the last list. It is 0 once a list is here, for then the pending
   * mails can be counted themselves.
   */
  private newMails = 0;

  constructor() {
    super(youjianUI, { atlas: 'youjian.json', funcId: FunID.MAIL, free: true, ages: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    // The decoders add `items` to the raw records, so the handlers below get mails that are ready
    // to be shown.
    this.registerRpcDecoder(MailCmd.RET_MAIL_LIST, MailListCus);
    this.registerRpcDecoder(MailCmd.RET_MAIL_INFO, MailDetailCus);
    this.listen(MailCmd.RET_MAIL_LIST, this.takeList);
    this.listen(MailCmd.RET_MAIL_INFO, ({ MailDetail }) => MailDetail && this.takeDetail(MailDetail));
    this.listen(MailCmd.MSG_NEW_MAIL, ({ newmails }) => this.takeNews(newmails));
    this.listen(Session.ENTERED, this.forget);
    this.onResult(MailCmd.RESULT, [MailCode.CLAIMED, MailCode.DELETED], this.dropList);
    RDBinder.watch(this, RDType.MAIL, this.checkTipMail);
  }

  private takeList(mailbox: Mailbox): void {
    this.data = mailbox;
    this.mails = mailbox.mails;
    this.listed = true;
    // The list holds the new mails too. A count left standing would go before the number of
    // pending mails in `checkTipMail`.
    this.newMails = 0;
    this.changed();
  }

  private takeDetail(detail: MailDetail): void {
    const { dwMailID, boRead } = detail;
    // Only `boRead` is taken over. The copy keeps the same `items` array, by which `MailItem`
    // knows that it must not scroll the attachments back.
    this.mails = this.mails.map((mail) => (mail.dwMailID === dwMailID ? { ...mail, boRead } : mail));
    this.changed();
    const panel = MailPanel.getMe();
    if (panel.isOpen || this.isWhereAsked(MailCmd.REQ_MAIL_INFO)) panel.showDetail(detail);
  }

  /**
   * A count of 0, as `forget` passes it, is shown but fetches no list.
   */
  private takeNews(count: number): void {
    this.newMails = count;
    this.changed();
    // several may come at once
    if (count && this.isOpen) clock.later(this, this.askServer);
  }

  /** A new list follows; until then the rows on the screen stay as they are. */
  private dropList(): void {
    // There is no `changed` here: `listed` is still true, so a redraw would show the empty tip
    // before the new list is here.
    this.mails = [];
    MailPanel.getMe().closeMe();
  }

  /** What was so before the line was lost may not be so any more. */
  private forget(): void {
    this.mails = [];
    this.listed = false;
    // This comes last because it redraws. By then `listed` is false, so neither rows nor the empty
    // tip are shown.
    this.takeNews(0);
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  // ---- what it shows ----

  private checkTipMail(): number {
    // The server's count goes first unless it is 0. Otherwise 2 unread mails and 1 read mail with
    // attachments give 3.
    return this.newMails || this.mails.filter(isPending).length;
  }

  override initPanel(): void {
    const { view } = this;
    view.htmlDelDesc.html = StrTools.formatHTML(StrTools.toStr(Text.ABOUT_DELETING), undefined, 20);
    view.listMail.selectHandler = (index) => this.read(index);
    view.btnOldFirst.on('change', this, this.redraw);
    view.btnGet.on('tap', this, this.claimAll);
    view.btnDel.on('tap', this, this.checkDelRead);
    view.btnGotLog.on('tap', this, () => MailItemLogPanel.getMe().openMe());
    view.btnReturn.on('tap', this, this.closeMe);
  }

  override draw(): void {
    const { view, mails } = this;
    const oldFirst = view.btnOldFirst.selected;
    // The sorting returns a new array, so `mails` keeps its own order.
    view.listMail.array = sortByStateOrTime(mails, oldFirst);
    view.labSortDesc.text = StrTools.toStr(oldFirst ? Text.OLD_FIRST : Text.NEW_FIRST);
    view.labCnt.text = `${mails.length}/${this.getGpV(GP_CAPACITY)}`;
    view.boxCnt.visible = view.listMail.visible = mails.length > 0;
    view.btnGet.disabled = mails.length === 0;
    view.btnGet.gray = !mails.some(hasAttachments);
    view.boxEmptyTip.visible = this.listed && mails.length === 0;
    view.btnDel.disabled = !mails.some((mail) => mail.boRead);
    // Gray is kept apart from `disabled`: when a read mail still has attachments, a tap is
    // answered by `checkDelRead` with the text that asks to claim first.
    view.btnDel.gray = this.hasReadUnclaimed;
  }

  override afterOpen(): void {
    this.view.listMail.scrollTo(0);
  }

  override afterClose(): void {
    RDBinder.recheck(this);
  }

  // ---- what it sends ----

  override askServer(): void {
    this.sendRpcNotice(MailCmd.REQ_MAIL_LIST);
  }

  private read(index: number): void {
    const { listMail } = this.view;
    // The index counts in the sorted rows, not in `mails`, so the mail must be taken from the list
    // control.
    const mail = listMail.getItem(index);
    if (!mail) return;
    // so that the same row can be tapped again
    listMail.selectedIndex = -1;
    // Either of two commands can answer: the detail itself, or a result if the server refuses.
    this.request(MailCmd.REQ_MAIL_INFO, { dwMailID: mail.dwMailID }, [MailCmd.RET_MAIL_INFO, MailCmd.RESULT]);
  }

  private claimAll(): void {
    this.request(MailCmd.REQ_GET_ALLMAIL, {}, MailCmd.RESULT);
  }

  /**
   * One such mail is enough to hold up the deleting of all read mails.
   */
  private get hasReadUnclaimed(): boolean {
    return this.mails.some((mail) => mail.boRead && hasAttachments(mail));
  }

  private checkDelRead(): void {
    if (this.hasReadUnclaimed) SendMsgTools.msgByID(Text.CLAIM_FIRST);
    else this.request(MailCmd.DEL_READ_MAIL, {}, MailCmd.RESULT);
  }
}
