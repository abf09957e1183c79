/*
 * Lets the player pick the copies to spend and hands their ids to the caller through the confirm
 * callback. showMe has to come first, as it stores the grimoire, the earlier picks and the
 * callback before it opens the panel. Taps that change the choice end in draw, which rebuilds it
 * from the current bag and level, so list, count and buttons agree.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { modianshengji1UI } from '#ui/modianshengji1UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { Choice } from '../../Others/Choice.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import type { Grimoire } from './Grimoire.ts';
import { GrimoiresCmd } from './GrimoiresCmd.ts';
import { copiesOf, isConsumable } from './grimoireRules.ts';

const RESET_FIRST = 2028;

/** Picks the copies that a grimoire takes in. */
export class GrimoiresBagPanel extends ManagerBase<modianshengji1UI> {
  private raised!: Grimoire;
  private choice = new Choice(0);
  private confirm?: (ids: readonly number[]) => void;

  constructor() {
    super(modianshengji1UI, { free: true });
  }

  override initManager(): void {
    this.listen(GrimoiresCmd.GRIMOIRES_BAG_REFRESH, this.redraw);
  }

  /** What was chosen so far stays as it is until the player confirms. */
  showMe(raised: Grimoire, ids: readonly number[], confirm: (ids: readonly number[]) => void): void {
    this.raised = raised;
    // The 0 is provisional: draw makes a new Choice with the costCnt of the latest level and takes
    // these ids along.
    this.choice = new Choice(0, ids);
    this.confirm = confirm;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnAuto.on('tap', this, () => {
      this.choice.fill(this.consumableIds);
      this.redraw();
    });
    this.view.btnSure.on('tap', this, () => {
      this.closeMe();
      this.confirm?.(this.choice.ids);
    });
  }

  override draw(): void {
    const { view, copies } = this;
    // a level that was asked for before may have come by now, and the next takes more
    const { grimoiresTpl } = SysRef.grimoiresManager.latest(this.raised) ?? this.raised;
    const choice = new Choice(grimoiresTpl.costCnt, this.choice.ids);
    // Works on the ids that the bag can still spend, as a refresh may have removed a picked copy.
    // It has to run before the rows and the count below read the choice.
    choice.keep(this.consumableIds);
    this.choice = choice;
    view.listBook.array = copies.map((book) => ({
      book,
      chosen: choice.has(book.onlyid),
      tap: () => this.addGrimoires(book),
    }));
    view.boxEmptyTip.visible = !copies.length;
    view.btnAuto.gray = !choice.canFill(this.consumableIds);
    view.labCount.text = choice.count;
  }

  /** Those that have to be reset first come last. */
  private get copies(): Grimoire[] {
    const copies = copiesOf(this.raised, SysRef.grimoiresManager.bag);
    // A consumable b against an a that isn't gives 1 - 0, so b goes first. Equal ones fall back to
    // the lower onlyid, which keeps the rows in the same order from one redraw to the next.
    return copies.sort((a, b) => Number(isConsumable(b)) - Number(isConsumable(a)) || a.onlyid - b.onlyid);
  }

  /**
   * Filters the sorted copies, so btnAuto is offered the lower ids first.
   */
  private get consumableIds(): number[] {
    return this.copies.filter(isConsumable).map(({ onlyid }) => onlyid);
  }

  private addGrimoires(book: Grimoire): void {
    // A copy that can't be consumed yet leads to the question of a reset and isn't picked. For the
    // others, a false from toggle is taken to mean that the choice is full, and the player is told
    // so.
    if (!isConsumable(book)) MessageBox.showMsg(StrTools.toStr(RESET_FIRST), () => SysRef.grimoiresManager.reset(book));
    else if (this.choice.toggle(book.onlyid)) this.redraw();
    else SendMsgTools.message('已达最大数量');
  }
}
