import { RuneSocketBoxUI } from '#ui/cells/RuneSocketBoxUI';
import type { Rune } from '../../rune/Rune.ts';

export interface RuneSocket {
  lock: boolean;
  rune?: Rune;
  inCrystal: boolean;
}

/** One of a hero's two sockets. Its page has the taps and the red dot. */
export class RuneSocketBox extends RuneSocketBoxUI<RuneSocket> {
  protected override showData({ lock, rune, inCrystal }: RuneSocket): void {
    this.imgLock.visible = lock;
    this.imgAdd.visible = !lock && !rune && !inCrystal;
    this.boxItem.dataSource = rune;
    this.imgCrystal.visible = rune !== undefined && inCrystal;
  }
}
