/*
 * Lets the player choose how many of a heap to sell and lists what that many bring. The picker
 * made in initPanel holds the count: its `changed` callback refills the list, and resolve reads
 * the count from it for the request.
 */
import { ItemKind } from '#game/resource/pattern/ItemKind';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { chushoutipsUI } from '#ui/chushoutipsUI';
import { CountPicker } from '../item/CountPicker.ts';
import { HeldItemTip } from '../tips/HeldItemTip.ts';
import { BagCmd } from './BagCmd.ts';
import { meltReturns } from './meltReturns.ts';

/** Sells some of a heap, and shows beforehand what they bring. */
export class CardSoulResolveTip extends HeldItemTip<chushoutipsUI> {
  private picker!: CountPicker;

  constructor() {
    super(chushoutipsUI);
  }

  override initPanel(): void {
    const { view } = this;
    this.picker = new CountPicker({
      slider: view.sliderNum,
      field: view.inputCnt,
      steps: [
        [view.btnReduce, -1],
        [view.btnAdd, 1],
      ],
      words: (count, most) => `${count}/${most}`,
      changed: (count) => this.showReturns(count),
    });
    view.btnResolve.on('tap', this, this.resolve);
  }

  override renderInfo(): void {
    // The count starts at 1 for each new item; a missing dwCount is taken as a heap of one.
    this.picker.reset(1, this._info.dwCount ?? 1);
  }

  override draw(): void {
    this.view.boxItem.dataSource = this._info;
    this.picker.limit(this._info.dwCount ?? 1);
  }

  private showReturns(count: number): void {
    // meltReturns speaks of a single piece, so 20 for one becomes 60 at a count of 3.
    this.view.listRes.array = [...meltReturns(this._info)].map(([id, single]) => ({
      ...(Coin.isCoin(id) ? { coin: id } : { item: id }),
      num: single * count,
    }));
  }

  /** Each piece of equipment is one of its own; of anything else the kind is enough. */
  private resolve(): void {
    const { _info: item } = this;
    const { count } = this.picker;
    if (ItemKind.isEquip(item)) {
      this.request(BagCmd.REQ_MELT_EQUIP, { itemonyids: [{ key: item.i64Id!, val: count }] }, BagCmd.RET_MELT);
    } else this.request(BagCmd.REQ_MELT, { itemid: item.dwBaseId, delnum: count }, BagCmd.RET_MELT);
    // The tip closes as soon as the request is made and doesn't wait for RET_MELT.
    this.closeMe();
  }
}
