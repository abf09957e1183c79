// The championships: their cup, the ways through a bracket, and the two halves of the betting bar.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { skin } from '../interface/skin.ts';

const way = (path: string, lit: boolean) =>
  `<path d="${path}" fill="none" stroke="${lit ? '#ffd27a' : '#6b76ad'}" stroke-width="4" stroke-linejoin="round"/>`;

/** Across, down and across again; it stretches downwards. */
const wire = (lit: boolean) => () => skin(128, 40, [12, 4, 12, 4], way('M0 4H64V36H128', lit));
/** From a finalist up to the winner. */
const riser = (lit: boolean) => () => skin(66, 100, null, way('M4 100V50H61V10', lit));

const bar = (light: string, dark: string) => () =>
  skin(
    44,
    22,
    [0, 12, 0, 12],
    `<rect x="1" y="1" width="42" height="20" rx="10" fill="${dark}"/><rect x="5" y="3" width="34" height="8" rx="4" fill="${light}"/>`,
  );

export default {
  'ui/pk': {
    trophy: () =>
      skin(
        200,
        200,
        null,
        put('rays', { w: 200, h: 200 }),
        solid('trophy-cup', '#ffd65c', { x: 100, y: 100, size: 136, depth: 5, line: 3 }),
      ),
    wire: wire(false),
    'wire-on': wire(true),
    riser: riser(false),
    'riser-on': riser(true),
    'bar-left': bar('#8fd8ff', '#3f9be0'),
    'bar-right': bar('#ff9a8a', '#d94a44'),
  },
} satisfies Shelf;
