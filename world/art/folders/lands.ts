// @ts-nocheck
// Where battles take place, the road of the idle fight, and the chapters on their map, for each row of the map table.

import { readFileSync } from 'node:fs';
import type { Shelf } from '../drawing.ts';
import { put, whole } from '../interface/compose.ts';
import { skin } from '../interface/skin.ts';
import { battlefield, chapterMap, cloudSea, road } from '../places/places.ts';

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
      region,
      time: again ? ({ meadow: 'night', ice: 'dusk' }[region] ?? 'dusk') : undefined,
    };
  });

const map = (id, ending, draw) => [`map/${id}`, { [`${id}.${ending}`]: draw }];

// The map of a chapter is 100 and its number; a digit more names the layers of its road, from the lowest up.
const fields = chapters.flatMap(({ chapter, region, time }) => [
  map(100 + chapter, 'jpg', () => whole(battlefield({ region, time, seed: chapter }))),
  ...['ground', 'far', 'middle'].map((layer, i) =>
    map((100 + chapter) * 10 + i + 1, 'png', () => whole(road(region, layer))),
  ),
]);

/** Where all other battles take place. */
const arenas = [
  { region: 'city', time: 'night', seed: 5 },
  { region: 'sky' },
  { region: 'abyss', seed: 3 },
  { region: 'city', time: 'dusk', seed: 2 },
].map((place, i) => map(200 + i, 'jpg', () => whole(battlefield(place))));

const island = ({ chapter, region }) => whole(chapterMap({ region, stops: 10, reached: 10, seed: chapter }));

export default {
  ...Object.fromEntries([...fields, ...arenas]),
  'ui/common': Object.fromEntries(
    chapters.map((at) => [`map_${at.chapter}`, () => skin(124, 124, null, put(island(at), { w: 124, h: 124 }))]),
  ),
  'ui/zhengzhan': {
    ...Object.fromEntries(chapters.map((at) => [`map_${at.chapter}`, () => island(at)])),
    'sea.jpg': () => skin(750, 950, null, put(whole(cloudSea()), { w: 750, h: 950 })), // soft enough to be stretched to twice that
  },
} satisfies Shelf;
