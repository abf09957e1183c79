import { loader, type Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';

/** The circle with which the show of each draw begins. */
export const RITUAL = 1030;

/**
 * It is on its way from the moment that a draw is asked for, ahead of what the cards show. Not by `SkTplRef`: after a failure
 * that would let the show itself wait before it tries again.
 */
export function bringRitual(): void {
  const url = getFullResUrl('effect', String(RITUAL), `${RITUAL}.sk`);
  loader.load(url, { kind: 'skeleton', done: (template) => template?.prepare() });
}

/** An effect that comes in and then stays. */
export function playThenLoop(box: Sprite, id: number): void {
  ResGetTools.playSkEffect(box, id, 'show')!.stopCb = (effect) => effect.changeMotion('loop', true);
}

/** For boxes that hold nothing but effects. */
export function clearEffects(...boxes: Sprite[]): void {
  for (const box of boxes) for (const effect of [...box.children]) effect.destroy();
}
