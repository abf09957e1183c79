import { battleClock, clock, type Ease, ease as eases, type Goals, stopTweens, type Tween, tween } from '#engine';

type Numbers = Record<string, number>;

interface Shake {
  x: number;
  y: number;
  leg: Tween;
}

/** Movements that come back to where they began. Whoever stops the target's tweens ends them. */
export class YYTween {
  private static readonly shakes = new WeakMap<object, Shake>();

  /** There and back without end. With `fromOrig` it jumps back, as a wheel that goes on turning does. */
  static to<Target extends object>(
    target: Target,
    props: Goals<Target>,
    ms: number,
    ease?: Ease,
    backEase?: Ease,
    coverBefore = true,
    delay = 0,
    fromOrig = false,
  ): void {
    const home = valuesOf(target, props);
    const out = (): void => {
      tween(target, props, ms, { ease, delay, onDone: back });
    };
    const back = (): void => {
      if (fromOrig) {
        Object.assign(target, home);
        out();
      } else tween(target, home, ms, { ease: backEase, onDone: out });
    };
    if (coverBefore) stopTweens(target);
    out();
  }

  /** There, a rest of `delay` ms, and back. */
  static toOnce<Target extends object>(
    target: Target,
    props: Goals<Target>,
    ms: number,
    ease?: Ease,
    backEase?: Ease,
    coverBefore = true,
    delay = 0,
    onDone?: (again: false) => void,
  ): void {
    const home = valuesOf(target, props);
    const back = () => tween(target, home, ms, { ease: backEase, delay, onDone: () => onDone?.(false) });
    tween(target, props, ms, { ease, replace: coverBefore, onDone: back });
  }

  /** Pushes the target aside and lets it swing back. */
  static shake(target: { x: number; y: number }, dx: number, dy: number, ms: number, onBattleTimer = false): void {
    YYTween.stopShake(target);
    const { x, y } = target;
    const by = onBattleTimer ? battleClock : clock;
    const back = () => {
      shake.leg = tween(target, { x, y }, ms * 0.7, {
        ease: eases.elasticOut,
        clock: by,
        onDone: () => YYTween.shakes.delete(target),
      });
    };
    const leg = tween(target, { x: x + dx, y: y + dy }, ms * 0.3, { ease: eases.expoOut, clock: by, onDone: back });
    const shake: Shake = { x, y, leg };
    YYTween.shakes.set(target, shake);
  }

  static stopShake(target: { x: number; y: number }): void {
    const shake = YYTween.shakes.get(target);
    if (!shake) return;
    YYTween.shakes.delete(target);
    shake.leg.stop();
    target.x = shake.x;
    target.y = shake.y;
  }
}

/** Where a movement begins, for the way back. */
function valuesOf<Target extends object>(target: Target, props: Goals<Target>): Goals<Target> {
  const values = target as Numbers;
  return Object.fromEntries(Object.keys(props).map((key) => [key, values[key]])) as Goals<Target>;
}
