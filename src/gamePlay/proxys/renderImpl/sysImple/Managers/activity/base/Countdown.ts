import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';

/** Tells again and again how many ms are left until a moment of the server's, the last time with 0. */
export class Countdown {
  private readonly timer = new TimerServer(TimerCountMode.COUNT_DOWN, true, '');

  constructor(tick: (ms: number) => void) {
    this.timer.timerListener = (ms) => tick(Number(ms));
  }

  start(end: number): void {
    this.timer.startCount(Math.max(0, end - serverTime()) * 1000);
  }

  stop(): void {
    this.timer.stopCount();
  }
}
