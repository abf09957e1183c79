import type { Sprite } from '#engine';
import type { stCustomizePrize } from '#game/kyr/netconnection/command';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { zhizhendingzhijiangliUI } from '#ui/zhizhendingzhijiangliUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { explainsOnceChosen } from '../base/explainsOnceChosen.ts';
import { MostPerfectCmd } from './MostPerfectCmd.ts';

export interface Slot extends stCustomizePrize {
  candidates: readonly TableItem[];
}

/** Lets the player choose what goes into a slot of the custom prize. */
export class MostPerfectSelectPanel extends ManagerBase<zhizhendingzhijiangliUI> {
  private slot?: Slot;
  /** The place of a candidate; -1 for none. */
  private chosen = -1;
  /** The slot whose choice was saved last. */
  private saved?: number;

  constructor() {
    super(zhizhendingzhijiangliUI, { free: true, forToday: true });
  }

  openPanel(slot: Slot): void {
    this.slot = slot;
    this.chosen = slot.candidates.findIndex(
      ({ dwBaseId, dwCount }) => dwBaseId === slot.itemid && dwCount === slot.count,
    );
    this.openMe();
  }

  /** A choice is on its way, and the pack doesn't show it yet. */
  get isSaving(): boolean {
    return this.isBeingSaved;
  }

  /** The next slot needn't wait for the last one. */
  override beforeOpen(): boolean {
    return this.slot?.index !== this.saved || !this.isSaving;
  }

  override initPanel(): void {
    const { listRwd, btnSure } = this.view;
    listRwd.renderHandler = (cell: Sprite, index) => explainsOnceChosen(cell, index === this.chosen);
    listRwd.selectHandler = (index) => {
      this.chosen = index;
      this.redraw();
    };
    btnSure.on('tap', this, this.selectItem);
  }

  override draw(): void {
    const { view, slot, chosen } = this;
    view.listRwd.array = (slot?.candidates ?? []).map((ctn, i) => ({ ctn, select: { visible: i === chosen } }));
    view.listRwd.selectedIndex = chosen;
    view.btnSure.disabled = chosen < 0;
  }

  private selectItem(): void {
    const item = this.slot?.candidates[this.chosen];
    if (item) {
      this.saved = this.slot!.index;
      const prize = [{ index: this.saved, itemid: item.dwBaseId, count: item.dwCount }];
      this.request(MostPerfectCmd.REQ_CUSTOM_PRIZE, { operate: MostPerfectCmd.SELECT_PRIZE, prize });
    }
    this.closeMe();
  }
}
