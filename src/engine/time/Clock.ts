import type { Handler } from '../base/Emitter.ts';
import { report } from '../base/report.ts';

interface Call {
  owner: object;
  fn: Handler<object>;
  args: unknown[];
  /** The time, or the frame, at which it is due. */
  due: number;
  /** How often it comes again, 0 for never. */
  every: number;
  inFrames: boolean;
  gone: boolean;
}

const FRAME = 1000 / 60;

/**
 * A clock that stands still within a frame, with the calls that wait for it. A call belongs to its owner and function:
 * asking again for the same one replaces it. Nothing is ever called inside the request for it.
 */
export class Clock {
  /** Milliseconds since the clock began. */
  now = 0;
  /** Frames since the clock began, of a 60th of a second each: a device that draws fewer counts several at once. */
  frame = 0;
  /** How much time the current frame brought, after scaling. */
  delta = 0;
  /** How fast time passes here; 0 stops the clock, and with it everything that waits for it. */
  scale = 1;

  private readonly calls = new Map<object, Call[]>();
  /** The same calls in the order in which they were asked for, since each frame looks for those that are due. */
  private readonly timed = new Set<Call>();
  private readonly framed = new Set<Call>();
  private waiting: Call[] = [];
  private readonly waitingOf = new Map<object, Call[]>();

  /** Calls once, in `ms` milliseconds; with 0 at the next frame. */
  once<Owner extends object>(ms: number, owner: Owner, fn: Handler<Owner>, ...args: unknown[]): void {
    this.cancel(owner, fn);
    this.add(owner, fn, args, this.now + ms, 0, false);
  }

  /** Like `once`, but lets earlier requests for the same call stand. */
  alsoOnce<Owner extends object>(ms: number, owner: Owner, fn: Handler<Owner>, ...args: unknown[]): void {
    this.add(owner, fn, args, this.now + ms, 0, false);
  }

  /** Calls every `ms` milliseconds. What a long frame has swallowed is not made up for. */
  loop<Owner extends object>(ms: number, owner: Owner, fn: Handler<Owner>, ...args: unknown[]): void {
    this.cancel(owner, fn);
    this.add(owner, fn, args, this.now + ms, ms, false);
  }

  /** Calls once, `frames` frames from now (a 60th of a second each). */
  frameOnce<Owner extends object>(frames: number, owner: Owner, fn: Handler<Owner>, ...args: unknown[]): void {
    this.cancel(owner, fn);
    this.add(owner, fn, args, this.frame + Math.max(1, frames), 0, true);
  }

  /** Calls every `frames` frames. */
  frameLoop<Owner extends object>(frames: number, owner: Owner, fn: Handler<Owner>, ...args: unknown[]): void {
    this.cancel(owner, fn);
    this.add(owner, fn, args, this.frame + Math.max(1, frames), Math.max(1, frames), true);
  }

  /** Calls at the end of this frame, before it is drawn: once, however often it was asked for. */
  later<Owner extends object>(owner: Owner, fn: Handler<Owner>, ...args: unknown[]): void {
    const own = this.waitingOf.get(owner);
    const known = own?.find((call) => isFor(call, owner, fn));
    if (known) {
      known.args = args;
      return;
    }
    const call = callOf(owner, fn, args, 0, 0, false);
    this.waiting.push(call);
    if (own) own.push(call);
    else this.waitingOf.set(owner, [call]);
  }

  /** Whether this call still waits. */
  has<Owner extends object>(owner: Owner, fn: Handler<Owner>): boolean {
    return this.calls.get(owner)?.some((call) => call.fn === fn) ?? false;
  }

  cancel<Owner extends object>(owner: Owner, fn: Handler<Owner>): void {
    for (const call of this.of(owner, fn)) this.drop(call);
    for (const call of this.waitingOf.get(owner) ?? []) if (call.fn === fn) call.gone = true;
  }

  cancelAll(owner: object): void {
    for (const call of [...(this.calls.get(owner) ?? [])]) this.drop(call);
    for (const call of this.waitingOf.get(owner) ?? []) call.gone = true;
  }

  /** Runs a call of `later` now instead of at the end of the frame. */
  flush<Owner extends object>(owner: Owner, fn: Handler<Owner>): void {
    const call = this.waitingOf.get(owner)?.find((one) => isFor(one, owner, fn));
    if (!call) return;
    call.gone = true;
    this.run(call);
  }

  /** How many calls wait, for whoever looks for what was left behind. */
  get pending(): number {
    return this.timed.size + this.framed.size;
  }

  /** Lets `ms` milliseconds pass as one frame. The engine does this; tests may. */
  advance(ms: number): void {
    this.delta = ms * this.scale;
    if (this.scale === 0) return;
    this.now += this.delta;
    this.frame += Math.max(1, Math.round(this.delta / FRAME));
    for (const call of [...dueIn(this.timed, this.now), ...dueIn(this.framed, this.frame)]) {
      if (call.gone) continue;
      if (call.every) this.again(call);
      else this.drop(call);
      this.run(call);
    }
  }

  /** Runs what waits for the end of the frame, and what that asks for in turn; who asks for itself waits a frame. */
  finish(): void {
    const done = new Map<object, Handler<object>[]>();
    const postponed: Call[] = [];
    // grows while it is walked
    for (const call of this.waiting) {
      if (call.gone) continue;
      const before = done.get(call.owner);
      if (before?.includes(call.fn)) {
        postponed.push(call);
        continue;
      }
      if (before) before.push(call.fn);
      else done.set(call.owner, [call.fn]);
      call.gone = true;
      this.run(call);
    }
    this.waiting = postponed;
    this.waitingOf.clear();
    for (const call of postponed) this.waitingOf.set(call.owner, [...(this.waitingOf.get(call.owner) ?? []), call]);
  }

  private again(call: Call): void {
    const now = call.inFrames ? this.frame : this.now;
    call.due += call.every;
    if (call.due <= now) call.due = now + call.every;
  }

  private run(call: Call): void {
    try {
      call.fn.apply(call.owner, call.args as never[]);
    } catch (error) {
      report(error, 'a timed call');
    }
  }

  private add(owner: object, fn: unknown, args: unknown[], due: number, every: number, inFrames: boolean): void {
    const call = callOf(owner, fn, args, due, every, inFrames);
    const list = this.calls.get(owner);
    if (list) list.push(call);
    else this.calls.set(owner, [call]);
    this.queueOf(call).add(call);
  }

  private queueOf({ inFrames }: Call): Set<Call> {
    return inFrames ? this.framed : this.timed;
  }

  private of(owner: object, fn: unknown): Call[] {
    return this.calls.get(owner)?.filter((call) => call.fn === fn) ?? [];
  }

  private drop(call: Call): void {
    if (call.gone) return;
    call.gone = true;
    this.queueOf(call).delete(call);
    const rest = this.calls.get(call.owner)!.filter((one) => one !== call);
    if (rest.length) this.calls.set(call.owner, rest);
    else this.calls.delete(call.owner);
  }
}

function callOf(owner: object, fn: unknown, args: unknown[], due: number, every: number, inFrames: boolean): Call {
  return { owner, fn: fn as Handler<object>, args, due, every, inFrames, gone: false };
}

function isFor(call: Call, owner: object, fn: unknown): boolean {
  return call.owner === owner && call.fn === fn && !call.gone;
}

/** The calls whose time has come, as they fell due. */
function dueIn(calls: Set<Call>, now: number): Call[] {
  const due: Call[] = [];
  for (const call of calls) if (call.due <= now) due.push(call);
  return due.sort((a, b) => a.due - b.due);
}
