// Where battles take place, the road of the idle fight, and the chapters on their map. Tables name lands by number: the
// place of the region in this list, then a digit: 1 to 3 for day, dusk and night, 5 to 8 for the layers of the road.
import { put, whole } from '../interface/compose.mjs';
import { skin } from '../interface/skin.mjs';
import { REGIONS, TIMES, battlefield, chapterMap, cloudSea, road } from '../places/places.mjs';

const regions = Object.keys(REGIONS); // meadow, forest, desert, ice, lava, swamp, sky, city, abyss
const times = Object.keys(TIMES);
const layers = ['ground', 'far', 'middle', 'sky'];

const maps = regions.flatMap((region, r) => [
  ...times.map((time, t) => [`${(r + 1) * 10 + t + 1}`, 'jpg', () => whole(battlefield({ region, time }))]),
  ...layers.map((layer, l) => [`${(r + 1) * 10 + l + 5}`, 'png', () => whole(road(region, layer))]),
]);

/** The twelve chapters in their order. */
const chapters = ['meadow', 'forest', 'swamp', 'desert', 'city', 'ice', 'lava', 'sky', 'meadow', 'ice', 'city', 'abyss'];
const island = (i) => whole(chapterMap({ region: chapters[i], stops: 10, reached: 10, seed: i + 1 }));

export default {
  ...Object.fromEntries(maps.map(([id, ending, draw]) => [`map/${id}`, { [`${id}.${ending}`]: draw }])),
  'ui/common': Object.fromEntries(chapters.map((_, i) => [`chapter${i + 1}`, () => skin(124, 124, null, put(island(i), { w: 124, h: 124 }))])),
  'ui/zhengzhan': {
    ...Object.fromEntries(chapters.map((_, i) => [`chapter${i + 1}`, () => island(i)])),
    'sea.jpg': () => skin(750, 950, null, put(whole(cloudSea()), { w: 750, h: 950 })), // soft enough to be stretched to twice that
  },
};
