// The mountain of the mines, and what stands on it.
import type { Shelf } from '../drawing.ts';
import type { Point } from '../figures/figure.ts';
import { solid } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { across, flat, oval, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import type { Dice } from '../places/art.ts';
import { type Growth, land } from '../places/lands.ts';

/** The feet of a page's ten mines, as its layout places them. */
const FEET = Array.from(
  { length: 10 },
  (_, i): Point => (i % 2 ? [470, 515 + (i >> 1) * 172] : [98, 467 + (i >> 1) * 172]),
);

/**
 * Shared by the mountain and the book, so that both show the same rock.
 */
const ground = ['#4a4f8c', '#54508c', '#4a4580', '#3a3768'];
/**
 * The position is ignored, so crystals are strewn evenly, about 22 in 100, among the rocks.
 */
const grow = (_x: number, _y: number, rnd: Dice): [Growth, colour: string] =>
  rnd.chance(0.22)
    ? ['crystal', rnd.pick(['#8f8af0', '#5fdcae', '#f0a0c0'])]
    : ['rock', rnd.pick(['#7f78ac', '#6a6498', '#8d86ba'])];

/**
 * Foot i is joined to foot i + 2, which keeps each line on its own side: 0, 2, 4, 6, 8 on the left
 * and 1, 3, 5, 7, 9 on the right. The last way joins 8 and 9. Each foot also gives two places to
 * `keep`, at itself and 170 to the right, both 44 higher.
 */
const mountain = () =>
  whole(
    land({
      name: 'mines',
      width: 750,
      height: 1624,
      ground,
      patches: [
        [190, 445, 260, 150, '#7a62b4'],
        [600, 705, 220, 170, '#4a7f98'],
        [160, 905, 220, 160, '#5a78a8'],
        [600, 1125, 260, 160, '#8a6070'],
      ],
      way: 'rails',
      // one line down each side, joined at the foot
      ways: [...FEET.slice(2).map((foot, i): [Point, Point] => [FEET[i], foot]), [FEET[8], FEET[9]]],
      keep: FEET.flatMap(([x, y]) => [
        [x, y - 44, 104],
        [x + 170, y - 44, 96],
      ]),
      count: 230,
      grow,
    }),
  );

/**
 * The shade lies over the land but under the pit, so it darkens only the ground. It fades out at
 * 60 % of the width, about x 425.
 */
const book = () =>
  skin(
    708,
    236,
    null,
    put(whole(land({ name: 'war book', width: 708, height: 236, ground, count: 26, grow, keep: [[520, 150, 150]] }))),
    flat(plate(0, 0, 708, 236), across([0, '#14172b', 0.85], [0.6, '#14172b', 0])),
    put('pit-jade', { x: 380, y: 22, w: 256, h: 200 }),
  );

/**
 * Ores are numbered from 1 in the order of their list, so jade is picture 3.
 */
export default {
  'ui/longmai': {
    mountain,
    book,
    ...Object.fromEntries(['copper', 'silver', 'jade', 'star'].map((ore, i) => [i + 1, skins[`pit-${ore}`]])),
    // The glow reaches the picture's edges just where it has faded to nothing, so no border shows.
    rich: () =>
      skin(176, 152, null, flat(oval(88, 76, 88, 76), round(0.5, 0.5, 0.5, [0, '#ffd985', 0.9], [1, '#ffd985', 0]))),
    cart: () => skin(52, 48, null, solid('mine-wagon', '#ffd985', { x: 26, y: 24, size: 44, depth: 2, line: 2 })),
    dimmed: () => skin(40, 40, [14, 14, 14, 14], flat(plate(0, 0, 40, 40, 12), '#0a0c1a', 0.3)),
  },
} satisfies Shelf;
