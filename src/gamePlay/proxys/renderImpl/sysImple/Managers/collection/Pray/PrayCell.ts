/*
 * Draws one lattice of the prayer according to its state, and runs a countdown only while its
 * prayer is running.
 */
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { PrayCellUI } from '#ui/cells/PrayCellUI';
import type { Lattice } from './prayRules.ts';

export interface ShownLattice extends Lattice {
  hasTip: boolean;
}

export const PRAYER_TIME = '[hh]:[mm]:[ss]';

/** A lattice, with its tribute and how long that still lies there. */
export class PrayCell extends PrayCellUI<ShownLattice> {
  override onAwake(): void {
    // A cell that leaves the screen would otherwise keep its countdown going.
    this.on('undisplay', this, () => TimerServer.stopDown(this));
  }

  protected override showData({ state, itemID, endTime, hasTip }: ShownLattice): void {
    this.imgIcon.dataSource = itemID ? { dwBaseId: itemID } : null;
    this.imgJiahao.visible = state === 'idle';
    this.lock.visible = state === 'locked';
    this.dot.visible = hasTip;
    // An end time of 0 means that there is no time to show.
    this.imgTimeBg.visible = this.labTime.visible = endTime !== 0;
    this.labTime.color = state === 'done' ? '#6fce6c' : '#f4f4f4';
    if (state === 'running') TimerServer.countDown(endTime, this, this.labTime, null, PRAYER_TIME);
    else {
      // Cells are redrawn with other data, so an earlier countdown must end before the fixed words
      // are set, or it would overwrite them.
      TimerServer.stopDown(this);
      this.labTime.text = state === 'done' ? '可领取' : '等待中';
    }
  }
}
