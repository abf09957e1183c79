// The sockets of gems, and the mine in which they are found.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { flat, oval, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';

/** The feet of a chapter's ten stages, as its layout places them. */
const STOPS = [200, 430, 590, 380, 160, 330, 570, 400, 170, 430].map((x, i) => [x, 1190 - 100 * i]);

function trail() {
  const way = STOPS.map(([x, y], i) => `${i ? 'L' : 'M'}${x / 2} ${y / 2}`).join('');
  const stroke = (colour: string, width: number, more: string) =>
    `<path d="${way}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
  // a mine's track: the bed, its sleepers, and the lamps along it
  return skin(
    375,
    630,
    null,
    stroke('#0b0d1c', 26, 'opacity=".55"'),
    stroke('#7a5a3c', 18, 'stroke-dasharray="3.5 6" style="stroke-linecap:butt"'),
    stroke('#ffe7a8', 2, 'opacity=".7"'),
  );
}

const vein = (colour: string) => () =>
  skin(
    120,
    132,
    null,
    put('spot', { x: 4, y: 84 }),
    flat(oval(60, 62, 54), round(0.5, 0.5, 0.5, [0, colour, 0.55], [1, colour, 0])),
    solid('crystal-growth', colour, { x: 60, y: 66, size: 88, depth: 4, line: 2.6 }),
  );

export default {
  'ui/guanfuxuanshang': {
    trail,
    'vein-1': vein('#6fd0ff'),
    'vein-2': vein('#ff7a8a'),
    // it stands beside its stage: at its corner lies a star
    here: () => skin(80, 108, null, solid('position-marker', '#ffd985', { x: 54, y: 80, size: 46, depth: 2, line: 2 })),
    perfect: () =>
      skin(
        160,
        160,
        null,
        put('rays', { w: 160, h: 160 }),
        solid('laurels-trophy', '#ffd985', { x: 80, y: 80, size: 104, depth: 4, line: 2.6 }),
      ),
  },
  'ui/gem': {
    resonance: () =>
      skin(32, 32, null, solid('floating-crystal', '#8fe0ff', { x: 16, y: 16, size: 28, depth: 1, line: 1.6 })),
    picked: () =>
      skin(108, 108, null, flat(plate(3, 3, 102, 102, 12), '#0a0c1a', 0.6), put('check-on', { x: 28, y: 28, w: 52 })),
  },
} satisfies Shelf;
