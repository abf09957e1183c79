import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { daojutips5UI } from '#ui/daojutips5UI';
import { BagCmd } from '../bag/BagCmd.ts';
import { hasUse } from '../bag/bagRules.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { CountPicker, stepsAndEnds } from './CountPicker.ts';

/** Uses several of an item at once. */
export class ItemBatchUsePanel extends TipsBase<daojutips5UI, Item> {
  private picker!: CountPicker;

  constructor() {
    super(daojutips5UI);
  }

  batchUse(item: Item): void {
    this.open(item);
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderNum,
      field: view.inputCnt,
      steps: stepsAndEnds(view.btnReduce10, view.btnReduce1, view.btnAdd1, view.btnAdd10),
      words: (count, most) => `${StrTools.getCurrencyStr(count)}/${StrTools.getCurrencyStr(most)}`,
      changed: (count) => {
        view.btnUse.gray = !this.hasRoomFor(count);
      },
    });
    view.btnItem.on('tap', this, this.showTip);
    view.btnUse.on('tap', this, this.use);
    view.btnVault.on('tap', this, this.closeMe);
  }

  override renderInfo(): void {
    const { view, _info: item } = this;
    view.boxItem.dataSource = item;
    const { useStr, maxCnt4Batch } = item.baseInfo!;
    view.boxNum.visible = view.btnUse.visible = hasUse(item) && Boolean(item.i64Id);
    view.btnUse.label = useStr;
    this.picker.reset(1, Math.min(maxCnt4Batch, item.dwCount ?? 1));
  }

  /** Whatever is in one may take a cell. */
  private hasRoomFor(count: number): boolean {
    return !this._info.baseInfo!.maxCnt4Batch || MyLogicData.data!.bag.leftGrid > count;
  }

  /** The only way from a heap to where it comes from, and to selling it. */
  private showTip(): void {
    this.closeMe();
    ItemTips.getMe().openTips(this._info, true);
  }

  private use(): void {
    const { count } = this.picker;
    if (!this.hasRoomFor(count)) SendMsgTools.message('背包空间不足');
    else
      this.request(ItemNotice.REQ_BATCH_USE, { i64ID: this._info.i64Id!, nCnt: count }, [
        ItemNotice.RET_ITEM_USE,
        BagCmd.RET_BAG_OPERATION,
      ]);
    this.closeMe();
  }
}
