import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { zhuangbei3UI } from '#ui/zhuangbei3UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { EquipSynCmd } from '../EquipSynCmd.ts';
import { itemsOf } from '../prices.ts';
import { type Batch, batchOf, recipesOf } from './synthesisRules.ts';

/** All that the chain of a slot would make now. */
export const chainOf = (slot: number): Batch => batchOf(recipesOf(slot), CoinType.getItemNum);

/** Asks before a whole chain is made. */
export class AutoEquipSynPanel extends ManagerBase<zhuangbei3UI> {
  private slot = 0;

  constructor() {
    super(zhuangbei3UI, { free: true });
  }

  override initManager(): void {
    // what he had made just before may only come now, and leaves less
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
  }

  open(slot: number): void {
    this.slot = slot;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnSure.on('tap', this, () => {
      this.request(EquipSynCmd.REQ_MERAGE_EQUIP, { isbatch: true, equippos: this.slot }, EquipSynCmd.RET_MERAGE_EQUIP);
      this.closeMe();
    });
  }

  override draw(): void {
    const { view } = this;
    const { gained, gold, made } = chainOf(this.slot);
    view.listItems.array = itemsOf({ items: gained });
    view.labGold.text = String(gold);
    view.btnSure.gray = !made;
  }
}
