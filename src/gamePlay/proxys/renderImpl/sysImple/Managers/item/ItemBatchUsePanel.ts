/*
 * Lets the player choose how many of one held item to use and sends that as a single request.
 * batchUse opens the panel with the item; initPanel builds the picker and wires the buttons,
 * renderInfo starts the picker at 1, and draw hands it the current limit again. The picker alone
 * holds the chosen count, which use reads at the tap.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { daojutips5UI } from '#ui/daojutips5UI';
import { BagCmd } from '../bag/BagCmd.ts';
import { hasUse } from '../bag/bagRules.ts';
import { HeldItemTip } from '../tips/HeldItemTip.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { CountPicker, stepsAndEnds } from './CountPicker.ts';

/** Uses several of an item at once. */
export class ItemBatchUsePanel extends HeldItemTip<daojutips5UI> {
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
      words: StrTools.heldOf,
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
    const { useStr } = item.baseInfo!;
    // The request in use needs i64Id, so an item without one gets neither boxNum nor btnUse.
    view.boxNum.visible = view.btnUse.visible = hasUse(item) && Boolean(item.i64Id);
    view.btnUse.label = useStr;
    this.picker.reset(1, this.most);
  }

  override draw(): void {
    this.view.boxItem.dataSource = this._info;
    this.picker.limit(this.most);
  }

  private get most(): number {
    // A limit of 50 and a stack of 120 give 50, a stack of 7 gives 7; a missing dwCount counts as
    // 1.
    return Math.min(this._info.baseInfo!.maxCnt4Batch, this._info.dwCount ?? 1);
  }

  /** Whatever is in one may take a cell. */
  private hasRoomFor(count: number): boolean {
    // The comparison is strict: with 10 cells left, 9 passes and 10 does not. A limit of 0 passes
    // without a look at the bag.
    return !this._info.baseInfo!.maxCnt4Batch || MyLogicData.data!.bag.leftGrid > count;
  }

  /** The only way from a heap to where it comes from, and to selling it. */
  private showTip(): void {
    // _info is read after this, so closing has to leave it in place.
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
