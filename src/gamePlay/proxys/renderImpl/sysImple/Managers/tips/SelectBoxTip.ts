/*
 * Lets the player pick one thing from a box and the number of boxes to spend on it, then sends
 * both. The tip holds the only choice: `chosen` is the index and the picker has the count. Cells
 * of the list get the tip as their `Chooser`, report taps through `choose`, and are refreshed by
 * `showCounts` when the picker changes. A successful answer closes the tip.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { boxtips2UI } from '#ui/boxtips2UI';
import { BagCmd, ChooseCode } from '../bag/BagCmd.ts';
import { CountPicker } from '../item/CountPicker.ts';
import { choicesOf } from './choices.ts';
import { HeldItemTip } from './HeldItemTip.ts';
import type { Chooser } from './SelectNumGrid.ts';

/** Asks which thing is wanted from a box, and from how many of the boxes. */
export class SelectBoxTip extends HeldItemTip<boxtips2UI> implements Chooser {
  /**
   * Made in `initPanel`; `Used`, `Max` and `choose` can't work before that.
   */
  private picker!: CountPicker;
  /**
   * A place in the list of `choicesOf`, not an item id.
   */
  private chosen = 0;

  constructor() {
    super(boxtips2UI);
  }

  override initManager(): void {
    // Without the inherited listeners the tip would no longer follow its heap.
    super.initManager();
    this.closeOnResult(BagCmd.REQ_CHOOSE, ChooseCode.DONE);
  }

  /** How many boxes are to be opened, and how many then remain. */
  get Used(): number {
    return this.picker.count;
  }
  get Max(): number {
    // What is still free, not the ceiling: of 7 boxes with 3 used it is 4.
    return this.picker.most - this.Used;
  }

  isChosen(index: number): boolean {
    return index === this.chosen;
  }

  choose(index: number, count: number): void {
    // The index goes first, so that cells refreshed by the change of the count already see the new
    // choice.
    this.chosen = index;
    this.picker.count = count;
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderCnt,
      field: view.labCnt,
      steps: [
        [view.btnDecrement, -10],
        [view.btnDecrease, -1],
        [view.btnAdd, 1],
        [view.btnIncrement, 10],
      ],
      changed: () => this.showCounts(),
    });
    UITools.bindListScrollTip(view.listItems, view.imgArrow);
    view.btnDone.on('tap', this, this.confirm);
  }

  /**
   * Starts over with the first thing, whereas `draw` only moves the limit and keeps the choice.
   * Choice and picker are reset before the list is filled, because its cells ask for both as they
   * are shown.
   */
  override renderInfo(): void {
    const { listItems } = this.view;
    this.chosen = 0;
    this.picker.reset(0, this._info.dwCount ?? 0, 1);
    listItems.array = choicesOf(this._info).map((item, index) => ({ item, index, chooser: this }));
    listItems.scrollTo(0);
  }

  override draw(): void {
    this.picker.limit(this._info.dwCount ?? 0);
  }

  private showCounts(): void {
    const { labLeft, listItems, btnDone } = this.view;
    labLeft.text = `剩余宝箱：${this.Max}`;
    btnDone.gray = !this.Used;
    // All cells, since the one that has just lost the choice must drop its count too.
    for (const cell of listItems.cells) cell.refreshBtn();
  }

  /** One at a time: a correction of the choice that is on its way would open more boxes. */
  private confirm(): void {
    if (this.isOnItsWay(BagCmd.REQ_CHOOSE)) return;
    if (!this.Used) {
      SendMsgTools.message('请先选择奖励');
      return;
    }
    // `itemid` carries the index: the third thing from 4 boxes is sent as `itemid` 2 and
    // `itemcount` 4.
    const items = [{ itemid: this.chosen, itemcount: this.Used }];
    this.request(BagCmd.REQ_CHOOSE, { dwBaseID: this._info.dwBaseId, items });
  }
}
