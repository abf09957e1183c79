/*
 * Paints one row of the VIP gift list, lit when its level is the one `vipManager` has selected.
 * That is read at each drawing, so a new selection shows only after a redraw.
 */
import { VipNewItemUI } from '#ui/cells/VipNewItemUI';
import { SysRef } from '../../SysRef.ts';
import type { VipGift } from './vipRules.ts';

/** A level in the list at the side. */
export class VipNewItem extends VipNewItemUI<VipGift> {
  protected override showData({ tpl, canGet }: VipGift): void {
    const isSelected = tpl.level === SysRef.vipManager.getSelectLevel();
    this.btnSelect.selected = isSelected;
    this.labVIP.text = tpl.name;
    this.labVIP.color = isSelected ? '#221a18' : '#bebebe';
    this.labDesc.text = tpl.giftDesc;
    this.labDesc.color = isSelected ? '#734425' : '#bebebe';
    this.imgTip.visible = canGet;
  }
}
