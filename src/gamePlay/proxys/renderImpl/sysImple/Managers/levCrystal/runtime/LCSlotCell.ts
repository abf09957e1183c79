/*
 * Draws one slot from its index, its hero and the time when its rest ends; whether it is open
 * follows from comparing the index with `openedSlotNum`. A resting slot runs a countdown that ends
 * in `rested`.
 */
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { LCSlotCellUI } from '#ui/cells/LCSlotCellUI';
import { SysRef } from '../../../SysRef.ts';
import type { CrystalSlot } from '../Crystal.ts';

/** A slot of the crystal: taken, resting, free or locked. */
export class LCSlotCell extends LCSlotCellUI<CrystalSlot> {
  /**
   * Without this the countdown would go on for a cell that is no longer shown.
   */
  override onAwake(): void {
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData({ index, card, avT }: CrystalSlot): void {
    const crystal = SysRef.levCrystalManager;
    const isOpen = index <= crystal.openedSlotNum;
    const rests = isOpen && avT > serverTime();
    this.boxCard.dataSource = card;
    this.labName.text = card?.Name ?? '';
    this.imgLock.visible = !isOpen;
    // Only the first locked slot can have the mark: with five open, slot 6.
    this.imgTipUnlock.visible = index === crystal.openedSlotNum + 1 && crystal.checkTipUnlockSlot();
    this.imgAddCard.visible = isOpen && !card && !rests;
    this.imgCD.visible = this.labCD.visible = rests;
    // The cell may have counted down for other data before, so a slot that doesn't rest has to
    // stop it.
    if (rests) TimerServer.countDown(avT, this, this.labCD, this.rested, '[hourhour]:[mm]:[ss]');
    else TimerServer.stopDown(this);
  }

  /**
   * Switches the marks by hand, since the end of a countdown brings no new data to draw.
   */
  private rested(): void {
    this.imgCD.visible = this.labCD.visible = false;
    this.imgAddCard.visible = true;
  }
}
