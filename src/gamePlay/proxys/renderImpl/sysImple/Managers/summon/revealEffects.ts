import type { Sprite } from '#engine';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';

/** An effect that comes in and then stays. */
export function playThenLoop(box: Sprite, id: number): void {
  ResGetTools.playSkEffect(box, id, 'show')!.stopCb = (effect) => effect.changeMotion('loop', true);
}

/** For boxes that hold nothing but effects. */
export function clearEffects(...boxes: Sprite[]): void {
  for (const box of boxes) for (const effect of [...box.children]) effect.destroy();
}
