import { battleClock, type Ease, type Goals, type Tween, tween } from '#engine';

/** Movements of a battle. They follow its speed, and end apart from those that screens give the same target. */
export const CombatTween = {
  to<Target extends object>(
    target: Target,
    goals: Goals<Target>,
    ms: number,
    ease?: Ease,
    complete?: () => void,
    delay = 0,
  ): void {
    const own = running.get(target) ?? new Set();
    running.set(target, own);
    const one = tween(target, goals, ms, {
      ease,
      delay,
      clock: battleClock,
      onDone() {
        own.delete(one);
        complete?.();
      },
    });
    own.add(one);
  },

  clearAll(target: object): void {
    for (const one of running.get(target) ?? []) one.stop();
    running.delete(target);
  },
};

const running = new WeakMap<object, Set<Tween>>();
