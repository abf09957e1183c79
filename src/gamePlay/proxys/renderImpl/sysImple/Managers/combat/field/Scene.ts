import { battleClock, type Goals, type Sprite, type Tween, type TweenOptions, tween } from '#engine';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';

/** Where skills are shown: a battle, or the idle fight. What is pending there on the battle clock is its own, and ends at once. */
export abstract class Scene {
  abstract readonly view: { readonly boxHighEffLayer: Sprite };
  abstract readonly camera: { getLayerOfEff(own: Sprite, layerType: number): Sprite };
  private readonly tweens = new Set<Tween>();

  tween<Target extends object>(target: Target, goals: Goals<Target>, ms: number, options: TweenOptions = {}): Tween {
    const onDone = () => {
      this.tweens.delete(one);
      options.onDone?.();
    };
    const one = tween(target, goals, ms, { ...options, clock: battleClock, onDone });
    this.tweens.add(one);
    return one;
  }

  /** An effect that was painted frame by frame, at the battle's speed. */
  playFrames(parent: Sprite, effId: number, loop = false): Sprite {
    const effect = ResGetTools.playEffect(parent, effId, 'start', loop)!;
    effect.clock = battleClock;
    return effect;
  }

  /** Ends its calls and its tweens. */
  protected stop(): void {
    battleClock.cancelAll(this);
    for (const one of this.tweens) one.stop();
    this.tweens.clear();
  }
}
