/*
 * Draws a slot as locked, empty or filled, and turns a tap into a message, the tips of the
 * grimoire or the panel to choose one. The red dot comes from checkTip, which is static so that it
 * can be asked without a cell.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { GrimoiresWearCellUI } from '#ui/cells/GrimoiresWearCellUI';
import { SysRef } from '../../../../SysRef.ts';
import { getCard } from '../../../card/bagQueries.ts';
import { CardTool } from '../../../card/CardTool.ts';
import { type GrimoireSlot, kindNameOf } from '../Grimoire.ts';
import { GrimoiresChangePanel } from '../GrimoiresChangePanel.ts';
import { GrimoiresTips } from '../GrimoiresTips.ts';
import { canLevelUp } from '../grimoireRules.ts';

const OPENS_AT = 2031;

/** One of a hero's slots for grimoires. */
export class GrimoiresWearCell extends GrimoiresWearCellUI<GrimoireSlot> {
  /** Whether the bag has something to put into a slot, or to raise what is in it. */
  static checkTip(slot: GrimoireSlot): boolean {
    const grimoires = SysRef.grimoiresManager;
    if (slot.lock || !CardTool.openCardCanOper() || !getCard(slot.curCardOnlyId ?? 0)) return false;
    // A filled slot looks at the copies for the next level, an empty one at what could be put in;
    // at the highest level no copies are needed and the dot stays off.
    return slot.itemObj ? canLevelUp(slot.itemObj, grimoires.bag) : grimoires.candidatesFor(slot).length > 0;
  }

  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData(slot: GrimoireSlot): void {
    const { lock, itemObj, gridTpl } = slot;
    this.imgLock.visible = lock;
    this.imgAdd.visible = !lock && !itemObj && CardTool.openCardCanOper();
    this.boxItem.dataSource = itemObj;
    this.labName.text = itemObj?.grimoiresTpl.name ?? kindNameOf(gridTpl.pos);
    this.imgTip.visible = GrimoiresWearCell.checkTip(slot);
  }

  private tapped(): void {
    const slot = this.dataSource!;
    const { lock, itemObj, gridTpl } = slot;
    const isOwn = CardTool.openCardCanOper();
    // A locked slot of somebody else's hero passes on to the next branches, so it gives no
    // message.
    if (lock && isOwn) SendMsgTools.msgByID(OPENS_AT, [gridTpl.star, gridTpl.lev]);
    else if (itemObj) GrimoiresTips.getMe().open({ ...slot, itemObj });
    else if (isOwn) GrimoiresChangePanel.getMe().open(slot);
  }
}
