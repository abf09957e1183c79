import { around, common } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { BESIDE } from './Glance.ts';
import { hitTest } from './hitTest.ts';
import { pointer } from './Pointer.ts';

/**
 * Taps the middle of what can be seen of a node, as a player would who has read it. Fails when a player couldn't. An impatient one
 * may tap where he has tapped last, and hasn't read what has come there since.
 */
export function tap(node: Sprite, { isImpatient = false } = {}): void {
  const { x, y } = middleOf(node);
  const hit = hitTest(pointer.root, x, y);
  if (!hit) fail(node, 'nothing there takes the pointer');
  if (!isWithin(hit, node) && !isWithin(node, hit)) fail(node, `${nameOf(hit)} lies over it`);
  if (!isImpatient || Math.hypot(x - pointer.x, y - pointer.y) > BESIDE) pointer.rest();
  pointer.press(x, y);
  pointer.release(x, y);
}

function middleOf(node: Sprite): { x: number; y: number } {
  if (!node.displayed) fail(node, "it isn't on the stage");
  let seen = around(node, node.area);
  for (let one: Sprite | null = node; one; one = one.parent) {
    if (!one.visible) fail(node, `${one === node ? 'it' : nameOf(one)} is invisible`);
    if (one.mouseEnabled === false) fail(node, `${one === node ? 'its' : `${nameOf(one)}'s`} input is switched off`);
    const limit = one === pointer.root ? one.area : one.clip;
    if (limit) seen = common(seen, around(one, limit));
  }
  if (seen.width <= 0 || seen.height <= 0) fail(node, 'nothing of it can be seen');
  return { x: seen.x + seen.width / 2, y: seen.y + seen.height / 2 };
}

function isWithin(node: Sprite, ancestor: Sprite): boolean {
  let one: Sprite | null = node;
  while (one && one !== ancestor) one = one.parent;
  return one !== null;
}

function nameOf(node: Sprite): string {
  return node.name ? `"${node.name}"` : `a ${node.constructor.name}`;
}

function fail(node: Sprite, reason: string): never {
  throw new Error(`${nameOf(node)} can't be tapped: ${reason}`);
}
