import { zhuangbei3UI } from '#ui/zhuangbei3UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { EquipSynCmd } from '../EquipSynCmd.ts';
import type { Stack } from '../growthRules.ts';
import { itemsOf } from '../prices.ts';

/** Asks before a whole chain is made. */
export class AutoEquipSynPanel extends ManagerBase<zhuangbei3UI> {
  private products: readonly Stack[] = [];
  private slot = 0;
  private gold = 0;

  constructor() {
    super(zhuangbei3UI, { free: true });
  }

  open(products: readonly Stack[], slot: number, gold: number): void {
    this.products = products;
    this.slot = slot;
    this.gold = gold;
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
    this.view.listItems.array = itemsOf({ items: this.products });
    this.view.labGold.text = String(this.gold);
  }
}
