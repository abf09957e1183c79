import type { Rect } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { hitTest } from './hitTest.ts';
import { pointer } from './Pointer.ts';

/** Taps the middle of what can be seen of a node, as a player would. Fails when a player couldn't. */
export function tap(node: Sprite): void {
  const { x, y } = middleOf(node);
  const hit = hitTest(pointer.root, x, y);
  if (!hit) fail(node, 'nothing there takes the pointer');
  if (!isWithin(hit, node) && !isWithin(node, hit)) fail(node, `${nameOf(hit)} lies over it`);
  pointer.press(x, y);
  pointer.release(x, y);
}

function middleOf(node: Sprite): { x: number; y: number } {
  if (!node.displayed) fail(node, "it isn't on the stage");
  let seen = boundsIn(node, node.area);
  for (let one: Sprite | null = node; one; one = one.parent) {
    if (!one.visible) fail(node, `${one === node ? 'it' : nameOf(one)} is invisible`);
    if (one.mouseEnabled === false) fail(node, `${one === node ? 'its' : `${nameOf(one)}'s`} input is switched off`);
    const limit = one === pointer.root ? one.area : one.clip;
    if (limit) seen = common(seen, boundsIn(one, limit));
  }
  if (seen.width <= 0 || seen.height <= 0) fail(node, 'nothing of it can be seen');
  return { x: seen.x + seen.width / 2, y: seen.y + seen.height / 2 };
}

/** The upright rectangle on the stage around a rectangle of the node. */
function boundsIn(node: Sprite, { x, y, width, height }: Readonly<Rect>): Rect {
  const corners = [
    { x, y },
    { x: x + width, y },
    { x, y: y + height },
    { x: x + width, y: y + height },
  ].map((corner) => node.toGlobal(corner));
  const left = Math.min(...corners.map((one) => one.x));
  const top = Math.min(...corners.map((one) => one.y));
  return {
    x: left,
    y: top,
    width: Math.max(...corners.map((one) => one.x)) - left,
    height: Math.max(...corners.map((one) => one.y)) - top,
  };
}

function common(a: Rect, b: Rect): Rect {
  const x = Math.max(a.x, b.x);
  const y = Math.max(a.y, b.y);
  return {
    x,
    y,
    width: Math.min(a.x + a.width, b.x + b.width) - x,
    height: Math.min(a.y + a.height, b.y + b.height) - y,
  };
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
