/*
 * Lets the player choose a number of fates from a list and hands their ids to a callback. A
 * subclass supplies the candidates and opens the window through `pick`, which sets the choice and
 * the callback first. Taps go through `changeSelect` to the choice, and a redraw marks the rows
 * anew.
 */
import type { Label, Sprite, View } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { ViewClass } from '../../UIApe.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { Choice } from '../Others/Choice.ts';
import { FateCmd } from './FateCmd.ts';
import type { FateEntry } from './FateEntry.ts';

/** A fate in a list from which some are chosen. */
export interface FateOption extends FateEntry {
  chosen: boolean;
  /** It can't be taken, and says why at a tap. */
  unfit?: boolean;
  tap(): void;
}

interface PickerView extends View {
  listFate: { array: readonly FateOption[] };
  labCount: Label;
  btnSure: Sprite;
  boxEmptyTip: Sprite;
}

/** A window in which so many fates are picked as material. It begins with those of the last time. */
export abstract class FatePicker<Kind extends PickerView> extends ManagerBase<Kind> {
  protected choice = new Choice(0);
  private confirm?: (onlyIds: readonly number[]) => void;

  /**
   * Nothing can be confirmed until `pick` has set the callback.
   */
  constructor(uiClass: ViewClass<Kind>) {
    super(uiClass, { free: true });
  }

  protected abstract get candidates(): FateEntry[];

  override initManager(): void {
    this.listen([FateCmd.MSG_BAG_INFO, CardCmd.CARD_REFRESH], this.redraw);
  }

  protected pick(needed: number, confirm: (onlyIds: readonly number[]) => void, picked: readonly number[] = []): void {
    this.choice = new Choice(needed, picked);
    this.confirm = confirm;
    this.openMe();
  }

  protected changeSelect({ data }: FateEntry): void {
    // A toggle that is refused changes nothing, so there is a message instead of a redraw.
    if (this.choice.toggle(data.onlyId)) this.redraw();
    else SendMsgTools.message('已达最大数量');
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, () => {
      // The window closes before the callback runs, and the ids are read from the choice after
      // that.
      this.closeMe();
      this.confirm?.(this.choice.ids);
    });
  }

  override draw(): void {
    // The getter is read once, so the rows, the choice and the empty hint go by the same list.
    const { view, choice, candidates } = this;
    // Fates that are no longer on offer must not stay chosen, or they would be counted and
    // confirmed unseen.
    choice.keep(candidates.map(({ data }) => data.onlyId));
    view.listFate.array = candidates.map((entry) => ({
      ...entry,
      chosen: choice.has(entry.data.onlyId),
      tap: () => this.changeSelect(entry),
    }));
    view.boxEmptyTip.visible = !candidates.length;
    view.labCount.text = choice.count;
  }
}
