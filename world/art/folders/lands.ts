// Where battles take place, the road of the idle fight, and the chapters on their map, for each row of the map table.

import { readFileSync } from 'node:fs';
import type { Recipe, Shelf } from '../drawing.ts';
import { put, whole } from '../interface/compose.ts';
import { skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield, chapterMap, cloudSea, type Field, type RoadLayer, road } from '../places/places.ts';

/** What time it is where a land comes back, if it isn't dusk. */
const LATER: Partial<Record<string, Hour>> = { meadow: 'night', ice: 'dusk' };

/** The first chapter after the long night. From there on it is day. */
const MORNING = 19;

/** The chapters with their lands; where a land comes back, it is later in the day. */
const chapters = readFileSync(new URL('../../tables/mydb_map_tbl.csv', import.meta.url), 'utf8')
  .trimEnd()
  .split('\n')
  .slice(1)
  .map((line) => line.split(','))
  .map(([chapter, region], i, all) => {
    const again = all.findIndex((other) => other[1] === region) < i;
    return {
      chapter: Number(chapter),
      region: region as RegionName,
      time: Number(chapter) >= MORNING ? ('day' as const) : again ? (LATER[region] ?? 'dusk') : undefined,
    };
  });

const map = (id: number, ending: 'jpg' | 'png', draw: Recipe): [folder: string, Shelf[string]] => [
  `map/${id}`,
  { [`${id}.${ending}`]: draw },
];

/** From the lowest up. */
const ROAD: RoadLayer[] = ['ground', 'far', 'middle'];

// The map of a chapter is 100 and its number; a digit more names the layers of its road, from the lowest up.
const fields = chapters.flatMap(({ chapter, region, time }) => [
  map(100 + chapter, 'jpg', () => whole(battlefield({ region, time, seed: chapter }))),
  ...ROAD.map((layer, i) => map((100 + chapter) * 10 + i + 1, 'png', () => whole(road(region, layer)))),
]);

/** Where all other battles take place. */
const arenas: Field[] = [
  { region: 'city', time: 'night', seed: 5 },
  { region: 'sky' },
  { region: 'abyss', seed: 3 },
  { region: 'city', time: 'dusk', seed: 2 },
];

const island = ({ chapter, region }: (typeof chapters)[number]) =>
  whole(chapterMap({ region, stops: 10, seed: chapter }));

export default {
  ...Object.fromEntries(fields),
  ...Object.fromEntries(arenas.map((place, i) => map(200 + i, 'jpg', () => whole(battlefield(place))))),
  'ui/common': Object.fromEntries(
    chapters.map((at) => [`map_${at.chapter}`, () => skin(124, 124, null, put(island(at), { w: 124, h: 124 }))]),
  ),
  'ui/zhengzhan': {
    ...Object.fromEntries(chapters.map((at) => [`map_${at.chapter}`, () => island(at)])),
    'sea.jpg': () => skin(750, 1630, null, put(whole(cloudSea(3260)), { w: 750, h: 1630 })), // soft enough to be stretched to twice that
  },
} satisfies Shelf;
