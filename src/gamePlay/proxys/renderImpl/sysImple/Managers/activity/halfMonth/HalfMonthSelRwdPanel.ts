/*
 * Lets the player pick one of a day's rewards and claim it. openPanel sets the row and clears any
 * earlier pick, draw builds the options with a callback to setCheckPrize, and confirm hands the
 * row and the pick to the half-month manager, which sends the request.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { banyuelibaojlxzUI } from '#ui/banyuelibaojlxzUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { mayAsk } from '../../Others/onAgreed.ts';
import type { HalfMonthDay } from './HalfMonthManager.ts';
import type { HalfMonthTpl } from './HalfMonthTpl.ts';

const Text = { CLAIMED: 20, CONFIRM: 584 };

/** The choice of one of a day's rewards. */
export class HalfMonthSelRwdPanel extends ManagerBase<banyuelibaojlxzUI> {
  private tpl?: HalfMonthTpl;
  private prize?: TableItem;

  constructor() {
    super(banyuelibaojlxzUI, { free: true });
  }

  openPanel(tpl: HalfMonthTpl): void {
    this.tpl = tpl;
    this.prize = undefined;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.tpl !== undefined && mayAsk();
  }

  /** The gift may be bought meanwhile. */
  private get day(): HalfMonthDay {
    // Looked up at each use, so the flags are current rather than those at opening. Rows are
    // compared by identity, so `tpl` must be the table's own object.
    return SysRef.halfMonthMan.daysOf(this.tpl!.giftType).find(({ tpl }) => tpl === this.tpl)!;
  }

  private get mayChoose(): boolean {
    const { canGet, hasGet } = this.day;
    return canGet && !hasGet;
  }

  override initPanel(): void {
    this.view.btnConfirm.on('tap', this, this.confirm);
  }

  override draw(): void {
    const { listAllRwd, btnConfirm } = this.view;
    const { tpl, hasGet } = this.day;
    const choose = (item: TableItem) => this.setCheckPrize(item);
    // The pick is compared by identity too: an equal copy of an item wouldn't be marked.
    listAllRwd.array = tpl.rwd.map((item) => ({ item, isChosen: item === this.prize, choose }));
    btnConfirm.disabled = !this.mayChoose;
    btnConfirm.label = StrTools.toStr(hasGet ? Text.CLAIMED : Text.CONFIRM);
  }

  private setCheckPrize(item: TableItem): void {
    if (this.mayChoose) this.prize = item;
    this.redraw();
  }

  private confirm(): void {
    if (this.prize) {
      SysRef.halfMonthMan.claim(this.tpl!, this.prize);
      this.closeMe();
    } else SendMsgTools.message('请选择想要的奖励');
  }
}
