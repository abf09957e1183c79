import { pointer, type Sprite } from '#engine';

/** Hears the button that agrees to what a question asks. Who taps on without having read it hasn't agreed to anything. */
export function onAgreed(button: Sprite, owner: object, agree: () => void): void {
  button.on('tap', owner, () => pointer.isMeant && agree());
}
