import type { Sprite } from '#engine';
import { isStillHeld } from '../../hold.ts';
import { isMeant } from '../../isMeant.ts';

/**
 * Hears the button that agrees to what a question asks, or by which more than one request comes, or one only after a while. Who
 * taps on without having read it hasn't agreed to anything.
 */
export function onAgreed<Owner extends object>(button: Sprite, owner: Owner, agree: (this: Owner) => void): void {
  button.on('tap', owner, () => isMeant() && agree.call(owner));
}

/**
 * Until a purchase is told nobody is asked whether he wants the next one: that may cost more. Nor is a slot offered again of
 * which he is still to hear that it is his.
 */
export const mayAsk = (): boolean => !isStillHeld();
