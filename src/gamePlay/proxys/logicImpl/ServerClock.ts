import { clock } from '#engine';
import { dayOf } from '#game/kyr/render/sysTools/calendar';

/** The server's time, which runs on between its messages. Before the first one every reading is not a number. */
export class ServerClock {
  private received = Number.NaN;
  private at = 0;
  /** When the server opened, in seconds since 1970. */
  openSrvSec = Number.NaN;

  /** Seconds since 1970, with their fraction. */
  get srvSysSec(): number {
    return this.received + (clock.now - this.at) / 1000;
  }

  /** A server that repeats itself has nothing new to say about the time. */
  set srvSysSec(seconds: number) {
    if (seconds === this.received) return;
    this.received = seconds;
    this.at = clock.now;
  }

  /** The day of the server's life, from 1 on. Midnight belongs to the new day, which is announced at that very second. */
  get openSrvDay(): number {
    return dayOf(this.srvSysSec) - dayOf(this.openSrvSec) + 1;
  }
}
