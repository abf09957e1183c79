import type { Clock } from './Clock.ts';
import { clock as frameClock } from './clocks.ts';
import { type Ease, ease as eases } from './ease.ts';

/** Where numbers are to go, also those of objects within the target. */
export type Goals<Target> = {
  [Key in keyof Target]?: NonNullable<Target[Key]> extends number
    ? number
    : NonNullable<Target[Key]> extends (...args: never[]) => unknown
      ? never
      : Goals<NonNullable<Target[Key]>>;
};

export interface TweenOptions {
  /** `ease.linear` unless given. */
  ease?: Ease;
  /** How long it waits before it reads where the target stands and sets out. */
  delay?: number;
  /** The frame clock unless given. */
  clock?: Clock;
  /** Stops the target's other tweens first. */
  replace?: boolean;
  /** After each step, with the share of the way that is done. */
  onStep?: (share: number) => void;
  onDone?: () => void;
}

interface Way {
  object: Record<string, number>;
  key: string;
  from: number;
  to: number;
}

const running = new Map<object, Set<Tween>>();

/** A movement of numbers that goes on by itself. */
export class Tween {
  private readonly target: object;
  private readonly goals: object;
  private readonly duration: number;
  private readonly options: TweenOptions;
  private readonly clock: Clock;
  private ways?: Way[];
  private elapsed: number;

  constructor(target: object, goals: object, ms: number, options: TweenOptions) {
    this.target = target;
    this.goals = goals;
    this.duration = ms;
    this.options = options;
    this.clock = options.clock ?? frameClock;
    this.elapsed = -(options.delay ?? 0);
    const others = running.get(target);
    if (others) others.add(this);
    else running.set(target, new Set([this]));
    this.resume();
  }

  get running(): boolean {
    return running.get(this.target)?.has(this) ?? false;
  }

  /** Puts the target where it was to go, now, and tells that it is done. */
  finish(): void {
    if (!this.running) return;
    this.elapsed = this.duration;
    this.move();
  }

  /** Leaves the target where it is, and tells nobody. */
  stop(): void {
    this.pause();
    const others = running.get(this.target);
    if (others?.delete(this) && !others.size) running.delete(this.target);
  }

  pause(): void {
    this.clock.cancel(this, this.step);
  }

  resume(): void {
    if (this.running) this.clock.frameLoop(1, this, this.step);
  }

  private step(): void {
    this.elapsed += this.clock.delta;
    if (this.elapsed >= 0) this.move();
  }

  private move(): void {
    const { ease = eases.linear, onStep, onDone } = this.options;
    this.ways ??= waysOf(this.target, this.goals);
    const done = this.elapsed >= this.duration;
    const share = done ? 1 : ease(this.elapsed / this.duration);
    for (const { object, key, from, to } of this.ways) object[key] = done ? to : from + (to - from) * share;
    // ended before anyone hears of it, so that a listener may start the next one
    if (done) this.stop();
    onStep?.(share);
    if (done) onDone?.();
  }
}

function waysOf(target: object, goals: object): Way[] {
  const object = target as Record<string, number>;
  return Object.entries(goals).flatMap(([key, to]) =>
    typeof to === 'object' ? waysOf(object[key] as unknown as object, to) : { object, key, from: object[key]!, to },
  );
}

/**
 * Moves numbers of the target to new values within `ms` milliseconds.
 *
 *     tween(window, { alpha: 1, scale: 1 }, 300, { ease: ease.backOut, onDone: () => this.opened() });
 */
export function tween<Target extends object>(
  target: Target,
  goals: Goals<Target>,
  ms: number,
  options: TweenOptions = {},
): Tween {
  if (options.replace) stopTweens(target);
  return new Tween(target, goals, ms, options);
}

/** Leaves the target where it is, on both clocks. */
export function stopTweens(target: object): void {
  for (const one of [...(running.get(target) ?? [])]) one.stop();
}
