// The summit league and the division matches: the emblems of their divisions, and the league's islands.
import type { Shelf } from '../drawing.ts';
import { put, whole } from '../interface/compose.ts';
import { golden } from '../interface/lettering.ts';
import { down, dusk, flat, form, line, oval, plate, poly, round, star } from '../interface/paint.ts';
import { gold, skin, small, thin } from '../interface/skin.ts';
import type { RegionName } from '../places/place.ts';
import { chapterMap } from '../places/places.ts';

/** The six ranges of the league, from the lowest: the colour of their medals, and their land. */
const RANGES: [metal: string, region: RegionName][] = [
  ['#d98d5a', 'meadow'],
  ['#8fd08a', 'forest'],
  ['#ff9a6a', 'desert'],
  ['#9fd8ff', 'ice'],
  ['#ffc94d', 'sky'],
  ['#d58cff', 'city'],
];

interface Division {
  id: number;
  rank: number;
  /** The highest has none. */
  step: number;
}

/** The divisions from 1: five ranks of so many steps each, and the highest, which has none. */
const divisions = (steps: number): Division[] =>
  Array.from({ length: 5 * steps + 1 }, (_, i) => ({
    id: i + 1,
    rank: Math.floor(i / steps) + 1,
    step: i < 5 * steps ? (i % steps) + 1 : 0,
  }));

const pips = (count: number, x: number, y: number, size: number) =>
  Array.from({ length: count }, (_, i) =>
    form(star(x + (i - (count - 1) / 2) * size * 2, y, size, size / 2, 5, 1), gold, thin),
  );

function peak({ rank, step }: Division) {
  const [metal] = RANGES[rank - 1];
  return skin(
    192,
    192,
    null,
    flat(oval(96, 96, 94), round(0.5, 0.5, 0.5, [0, metal, 0.6], [1, metal, 0])),
    form(rank > 1 ? star(96, 94, 84, 64, 2 * rank + 2, 4) : oval(96, 94, 74), dusk(metal, 0.2), small),
    form(oval(96, 94, 62), metal, { depth: 7, line: 3 }),
    form(oval(96, 94, 50), dusk(metal, 0.62), { depth: -3, line: 1.6 }),
    form(poly('92 122, 116 78, 138 122', 3), dusk(metal, 0.2), thin),
    form(poly('56 122, 88 56, 122 122', 3), metal, small),
    form(poly('88 56, 101 82, 93 78, 87 87, 81 78, 75 83', 1), '#fff8e8', thin),
    rank > 5 && form('M68 38L72 12L85 25L96 6L107 25L120 12L124 38Z', gold, small),
    pips(step, 96, 158, 16),
  );
}

const island = (region: RegionName, rank: number) =>
  skin(380, 392, null, put(whole(chapterMap({ region, seed: 20 + rank })), { w: 380 }));

const nameplate = (metal: string) =>
  skin(
    340,
    84,
    null,
    flat(plate(2, 2, 336, 80, 20), down(dusk(metal, 0.6), '#171b36'), 0.94),
    line(plate(2, 2, 336, 80, 20), metal, 3),
  );

/** The rows of rewards show it higher than they are, so it keeps a margin. */
function lamp({ rank, step }: Division, size: number) {
  const emblem = skin(220, 220, null, put(`division-${rank}`, { x: 30, y: 36 }), pips(step, 110, 158, 12));
  return skin(size, size, null, put(emblem, { w: size }));
}

const lamps = (size: number) =>
  Object.fromEntries(divisions(3).map((one) => [`duan_${one.id}`, () => lamp(one, size)]));

export default {
  'ui/dianfengliansai': Object.fromEntries([
    ...divisions(2).map((one) => [one.id, () => peak(one)]),
    ...RANGES.flatMap(([metal, region], i) => [
      [101 + i, () => island(region, i)],
      [`title_${i + 1}`, () => nameplate(metal)],
    ]),
  ]),
  'ui/fuyin': {
    ...lamps(420),
    ...Object.fromEntries(['精锐组', '勇武组', '神威组'].map((name, i) => [`group_${i + 1}`, () => golden(name, 48)])),
  },
  'ui/chaofanduanwei': lamps(165),
} satisfies Shelf;
