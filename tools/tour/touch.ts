// Whether a finger reaches what it points at.
import type { Point } from '#engine';
import { contains } from '../../src/engine/display/Rect.ts';
import type { Flaw } from './flaws.ts';
import { boundsOf, common, isEmpty, pointOf } from './rects.ts';
import { isWithin, type Seen, type Sight } from './Sight.ts';

/** Of what is scrolled out of its list but for this, in units of the stage, nobody aims at the rest. */
const SLIVER = 6;

/** What takes a finger somewhere, but not in the middle of its picture or on one of these `words`. */
export function straysIn(sight: Sight, isInFront: (one: Seen) => boolean, words: readonly Seen[]): Flaw[] {
  const reached = new Set(sight.targets.map(({ node }) => node));
  return sight.all
    .filter((one) => one.node.has('tap') && reached.has(one.node) && isInFront(one))
    .flatMap((one) => aimsAt(sight, one, words).flatMap((aim) => strayOf(sight, one, aim) ?? []));
}

/** What a finger aims at. A sheet or a building is more than its middle, but its words are its own. */
function aimsAt(sight: Sight, one: Seen, words: readonly Seen[]): Seen[] {
  const own = words.filter(({ node }) => node !== one.node && isWithin(node, one.node));
  return one.node instanceof sight.client.engine.Button ? [one, ...own] : own;
}

function strayOf(sight: Sight, control: Seen, aim: Seen): Flaw | undefined {
  const at = common(boundsOf(aim.node), aim.room);
  const hit = sight.hit(pointOf(at));
  if (isEmpty(at, SLIVER) || (hit && isWithin(hit, control.node))) return undefined;
  const other = hit && sight.seen(hit);
  if (
    other &&
    (sight.meant(other, 'overlap', 'drifts') !== sight.meant(control, 'overlap', 'drifts') ||
      isHidden(sight, aim, pointOf(at), other))
  ) {
    return undefined;
  }
  const what = aim === control ? 'its middle' : JSON.stringify(sight.textOf(aim.node));
  const says = `a finger on ${what} reaches ${other ? sight.nameOf(other) : 'nothing'}`;
  return { kind: 'astray', screen: sight.screenOf(control.node), about: sight.nameOf(control), says, at };
}

/** Nobody points at what lies under a sheet. A button's own picture may well be clear just there. */
function isHidden(sight: Sight, aim: Seen, { x, y }: Point, { node, order }: Seen): boolean {
  const isButton = node instanceof sight.client.engine.Button;
  const end = isButton ? order : sight.all.findLast((one) => isWithin(one.node, node))!.order + 1;
  return sight.pictures(aim.order + 1, end).some((sheet) => contains(sheet, x, y));
}
