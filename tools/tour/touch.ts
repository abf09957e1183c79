// Whether a finger reaches what it points at.
import type { Point, Rect } from '#engine';
import { contains } from '../../src/engine/display/Rect.ts';
import type { Flaw } from './flaws.ts';
import { boundsOf, common, isEmpty, pointOf } from './rects.ts';
import { isWithin, type Seen, type Sight } from './Sight.ts';

/** Of what is scrolled out of its list but for this, in units of the stage, nobody aims at the rest. */
const SLIVER = 6;

/** A text on the screen, with the rectangles that its signs fill, one a line. */
export interface Writing {
  seen: Seen;
  text: string;
  inks: Rect[];
}

/** What a finger aims at, and where it comes down. */
interface Aim {
  seen: Seen;
  called: string;
  within: Rect;
  points: Point[];
}

/** What takes a finger somewhere, but not in the middle of its picture or on one of these words. */
export function straysIn(sight: Sight, isInFront: (one: Seen) => boolean, words: readonly Writing[]): Flaw[] {
  const reached = new Set(sight.targets.map(({ node }) => node));
  return sight.all
    .filter((one) => one.node.has('tap') && reached.has(one.node) && isInFront(one))
    .flatMap((one) => aimsAt(sight, one, words).flatMap((aim) => strayOf(sight, one, aim) ?? []));
}

/** A sheet or a building is more than its middle, but its words are its own, from the first sign to the last. */
function aimsAt(sight: Sight, one: Seen, words: readonly Writing[]): Aim[] {
  const own = words
    .filter(({ seen }) => seen.node !== one.node && isWithin(seen.node, one.node))
    .flatMap(({ seen, text, inks }) =>
      inks.map((ink) => {
        const within = common(ink, seen.room);
        const sign = Math.min(0.5, within.height / 2 / within.width);
        const points = [0.5, sign, 1 - sign].map((across) => pointOf(within, across));
        return { seen, called: JSON.stringify(text), within, points };
      }),
    );
  if (!(one.node instanceof sight.client.engine.Button)) return own;
  const within = common(boundsOf(one.node), one.room);
  return [{ seen: one, called: 'its middle', within, points: [pointOf(within)] }, ...own];
}

function strayOf(sight: Sight, control: Seen, { seen, called, within, points }: Aim): Flaw | undefined {
  if (isEmpty(within, SLIVER)) return undefined;
  for (const at of points) {
    const hit = sight.hit(at);
    if (hit && isWithin(hit, control.node)) continue;
    const other = hit && sight.seen(hit);
    const isMeant = other && sight.meant(other, 'overlap', 'drifts') !== sight.meant(control, 'overlap', 'drifts');
    if (isMeant || (other && isHidden(sight, seen, at, other))) continue;
    const says = `a finger on ${called} reaches ${other ? sight.nameOf(other) : 'nothing'}`;
    return { kind: 'astray', screen: sight.screenOf(control.node), about: sight.nameOf(control), says, at: within };
  }
  return undefined;
}

/** Nobody points at what lies under a sheet. A button's own picture may well be clear just there. */
function isHidden(sight: Sight, aim: Seen, { x, y }: Point, { node, order }: Seen): boolean {
  const isButton = node instanceof sight.client.engine.Button;
  const end = isButton ? order : sight.all.findLast((one) => isWithin(one.node, node))!.order + 1;
  return sight.pictures(aim.order + 1, end).some((sheet) => contains(sheet, x, y));
}
