import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { hecheng3UI } from '#ui/hecheng3UI';
import { BagCmd } from '../bag/BagCmd.ts';
import { piecesNeeded, timesComposable } from '../bag/bagRules.ts';
import { HeldItemTip } from '../tips/HeldItemTip.ts';
import { CountPicker, stepsAndEnds } from './CountPicker.ts';

/** Asks how many heroes shall be made of a heap of fragments. The answer closes it. */
export class BatchComPanel extends HeldItemTip<hecheng3UI> {
  private picker!: CountPicker;

  constructor() {
    super(hecheng3UI);
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderNum,
      field: view.inputCnt,
      steps: stepsAndEnds(view.btnMin, view.btnReduce, view.btnAdd, view.btnMax),
      changed: (count) => {
        view.labCost.text = `消耗碎片 ${count * piecesNeeded(this._info)}`;
      },
    });
    view.btnCom.on('tap', this, this.compose);
  }

  override renderInfo(): void {
    this.picker.reset(1, timesComposable(this._info));
  }

  override draw(): void {
    this.view.boxItem.dataSource = this._info;
    this.picker.limit(timesComposable(this._info));
  }

  /** One at a time: a correction of the count that is on its way would make more heroes. */
  private compose(): void {
    const heap = { i64ID: this._info.i64Id! };
    if (this.isOnItsWay(ItemNotice.REQ_BATCH_USE, heap)) return;
    const nCnt = this.picker.count * piecesNeeded(this._info);
    this.request(ItemNotice.REQ_BATCH_USE, { ...heap, nCnt }, BagCmd.RET_FRAG_COMP);
  }
}
