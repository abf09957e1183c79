import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { hecheng3UI } from '#ui/hecheng3UI';
import { BagCmd } from '../bag/BagCmd.ts';
import { piecesNeeded } from '../bag/bagRules.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CountPicker, stepsAndEnds } from './CountPicker.ts';

/** Asks how many heroes shall be made of a heap of fragments. The answer closes it. */
export class BatchComPanel extends ManagerBase<hecheng3UI> {
  private fragment!: Item;
  private most = 1;
  private picker!: CountPicker;

  constructor() {
    super(hecheng3UI, { free: true });
  }

  showPanel(maxCount: number, fragment: Item): void {
    this.most = maxCount;
    this.fragment = fragment;
    this.openMe();
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderNum,
      field: view.inputCnt,
      steps: stepsAndEnds(view.btnMin, view.btnReduce, view.btnAdd, view.btnMax),
      changed: (count) => {
        view.labCost.text = `消耗碎片 ${count * piecesNeeded(this.fragment)}`;
      },
    });
    view.btnCom.on('tap', this, this.compose);
  }

  override afterOpen(): void {
    this.view.boxItem.dataSource = this.fragment;
    this.picker.reset(1, this.most);
  }

  private compose(): void {
    const nCnt = this.picker.count * piecesNeeded(this.fragment);
    this.request(ItemNotice.REQ_BATCH_USE, { i64ID: this.fragment.i64Id!, nCnt }, BagCmd.RET_FRAG_COMP);
  }
}
