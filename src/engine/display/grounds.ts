import { around } from './Rect.ts';
import type { Sprite } from './Sprite.ts';

// What lies beneath a picture that fills the stage and lets nothing through needn't be drawn.

/** The pictures on the stage that let nothing through. */
const grounds = new Set<Sprite>();
let buried: ReadonlySet<Sprite> = new Set();

export function noteGround(ground: Sprite, isThere: boolean): void {
  if (isThere) grounds.add(ground);
  else grounds.delete(ground);
}

/** Before a frame is drawn. */
export function settleGrounds(stage: Sprite): void {
  const now = new Set<Sprite>();
  for (const ground of grounds) if (hidesAll(ground, stage)) for (const one of beneath(ground)) now.add(one);
  for (const one of buried) if (!now.has(one)) one.buried = false;
  for (const one of now) one.buried = true;
  buried = now;
}

function hidesAll(ground: Sprite, stage: Sprite): boolean {
  for (let one: Sprite | null = ground; one; one = one.parent) {
    if (!one.visible || one.alpha < 1 || one.rotation || one.clip || one.mask) return false;
  }
  const { x, y, width, height } = around(ground, { x: 0, y: 0, width: ground.width, height: ground.height });
  return x <= 0 && y <= 0 && x + width >= stage.width && y + height >= stage.height;
}

function* beneath(ground: Sprite): Generator<Sprite> {
  for (let one = ground; one.parent; one = one.parent) {
    const siblings = one.parent.inDrawingOrder;
    yield* siblings.slice(0, siblings.indexOf(one));
  }
}
