import { type Clock, deviceDate, clock as frameClock, type Label } from '#engine';
import { dayOf, startOf } from './calendar.ts';
import { StrTools } from './StrTools.ts';
import { serverTime } from './serverTime.ts';
import {
  formatByDate,
  formatByMiniSec,
  formatByUnits,
  getDismode,
  getDownColor,
  getDownColor2,
  getDownStrBySec,
} from './timeFormat.ts';

export const TimerCountMode = { COUNT_DOWN: 0, COUNT_FORWARD: 1, SYS_TIME: 2 } as const;
type CountMode = (typeof TimerCountMode)[keyof typeof TimerCountMode];

/** Gets the ms left or passed, or the date, and the text for it. */
type TimerListener = (value: number | Date, text: string) => void;

/** Who counts: an object, or a number such as that of a feature. */
type Counter = object | number;

/** A label's countdown. What a later call for the same owner leaves out stays as it was. */
interface Countdown<Owner = Counter> {
  label?: Label | null;
  onEnd?: ((this: Owner) => void) | null;
  format?: string;
  onTick?: ((this: Owner, text: string, ms: number) => void) | null;
}

/** How often a timer tells its listener, in ms. */
const INTERVAL = 500;
const MINUTE = 60_000;
/** An end below this is a number of seconds, above it a moment: the first of them was in 1973. */
const LONGEST = 100_000_000;
const UNIT_WORDS = 1051;
const MINUTES_AFTER_HOURS = 18;

/**
 * Counts down, up, or shows the time of day.
 *
 *     TimerServer.countDown(record.endtime, this, this.view.labTime, this.closeMe);
 */
export class TimerServer {
  private static readonly _timerDic = new WeakMap<object, { timer: TimerServer; countdown: Countdown }>();
  /** What stands for the numbers in there. */
  private static readonly numbers = new Map<number, object>();

  countMode: CountMode;
  disMode: string;
  timerListener?: TimerListener;

  private readonly _utcTime: boolean;
  private readonly clock: Clock;
  private _cdTime = 0;
  private _delay = 0;
  private _interval = INTERVAL;
  private _startCountTime = 0;
  private _running = false;

  /** With `utc` it formats lengths of time, otherwise dates. */
  constructor(mode: CountMode, utc = false, format = '[yy]年[momo]月[dd]日 [hh]:[mm]:[ss]', clock: Clock = frameClock) {
    this.clock = clock;
    this.countMode = mode;
    this._utcTime = utc;
    this.disMode = format;
  }

  get cdTime(): number {
    return this._cdTime;
  }

  get running(): boolean {
    return this._running;
  }

  /** Starts anew: from `ms`, after `delay`. */
  startCount(ms = 0, delay = 0, interval = INTERVAL): void {
    this._startCountTime = this.clock.now;
    this._cdTime = ms;
    this._delay = delay;
    this._interval = interval;
    this._running = true;
    this.checkTikTok();
  }

  stopCount(): void {
    this._running = false;
    this.clock.cancel(this, this.checkTikTok);
  }

  private checkTikTok(): void {
    const passed = this.clock.now - this._startCountTime - this._delay;
    if (passed < 0) {
      this.clock.once(-passed, this, this.checkTikTok);
      return;
    }
    const left = Math.max(0, this._cdTime - passed);
    const countsDown = this.countMode === TimerCountMode.COUNT_DOWN;
    if (countsDown && left === 0) this.stopCount();
    // what ends together also ticks together
    else this.clock.once((countsDown && left % this._interval) || this._interval, this, this.checkTikTok);
    if (this.countMode === TimerCountMode.SYS_TIME) this.tell(new Date(deviceDate()));
    // the second that runs counts: nobody is kept waiting at 0
    else if (countsDown) this.tell(left, Math.ceil(left / 1000) * 1000);
    else this.tell(this._cdTime + passed);
  }

  private tell(value: number | Date, shown = value): void {
    this.timerListener?.(value, this.disMode && formatByDate(this.disMode, new Date(shown), this._utcTime));
  }

  // ---- the usual countdown ----

  /**
   * Counts down to a moment of the server's, or for some seconds, and shows that on a label. Each owner has one; 0 stops it
   * and clears the label.
   */
  static countDown<Owner extends Counter>(
    end: number,
    owner: Owner,
    label?: Label | null,
    onEnd?: ((this: Owner) => void) | null,
    format?: string,
    mode: CountMode = TimerCountMode.COUNT_DOWN,
    onTick?: ((this: Owner, text: string, ms: number) => void) | null,
  ): TimerServer {
    const key = TimerServer.keyOf(owner);
    const known = TimerServer._timerDic.get(key);
    const { timer, countdown } = known ?? { timer: new TimerServer(mode, true, format), countdown: {} };
    const given = Object.entries({ label, onEnd, format, onTick }).filter(([, value]) => value);
    Object.assign(countdown, Object.fromEntries(given));
    if (!known) {
      TimerServer._timerDic.set(key, { timer, countdown });
      timer.timerListener = (value) => tick(timer, countdown, owner, value as number);
    }
    if (end) timer.startCount(Math.max(0, end < LONGEST ? end : end - serverTime()) * 1000);
    else {
      timer.stopCount();
      if (countdown.label) countdown.label.text = '';
    }
    return timer;
  }

  static stopDown(owner: Counter): void {
    TimerServer._timerDic.get(TimerServer.keyOf(owner))?.timer.stopCount();
  }

  private static keyOf(owner: Counter): object {
    if (typeof owner === 'object') return owner;
    const key = TimerServer.numbers.get(owner) ?? {};
    TimerServer.numbers.set(owner, key);
    return key;
  }

  /** The next midnight after the server's time, in seconds or ms. */
  static getNextDay(inSeconds = true): number {
    const midnight = startOf(dayOf(serverTime()) + 1);
    return inSeconds ? midnight : midnight * 1000;
  }

  // ---- formats ----

  static formatByDate = formatByDate;
  static formatByMiniSec = formatByMiniSec;
  static getDismode = getDismode;
  static getDownStrBySec = getDownStrBySec;
  static getDownColor = getDownColor;
  static getDownColor2 = getDownColor2;

  /** A remaining time in its two largest units. */
  static getDownStrBySec2(ms: number): string {
    return formatByUnits(ms, StrTools.toStr(UNIT_WORDS).split('_'), StrTools.toStr(MINUTES_AFTER_HOURS));
  }
}

function tick(timer: TimerServer, { label, onEnd, format, onTick }: Countdown, owner: Counter, left: number): void {
  const words = format || getDismode(left);
  // the last minute counts whole where no seconds tell of it
  const text = formatByMiniSec(words, words.includes('[s') ? left : Math.max(MINUTE, left), true);
  // a clock that counts nothing isn't shown
  if (label) label.text = left > 0 ? text : '';
  onTick?.call(owner, text, left);
  if (left > 0) return;
  timer.stopCount();
  onEnd?.call(owner);
}
