// The main screen: the city in its layers, its locked buildings, and the ways into everything.
import type { Shelf } from '../drawing.ts';
import { thing } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { skin } from '../interface/skin.ts';
import { entranceWith } from '../interface/ways.ts';
import { BUILDINGS, building, cityLayer, LAYERS, SITES } from '../places/places.ts';
import { inLight, lamp } from './parts.ts';

const layers = (Object.keys(LAYERS) as (keyof typeof LAYERS)[]).map((name) => [
  `city-${name}`,
  () => whole(cityLayer(name)),
]);

/** The buildings as they stand in the city while they are locked; open ones move, so they are effects. */
const locked = (Object.keys(BUILDINGS) as (keyof typeof BUILDINGS)[]).map((id) => [
  `city-${id}-off`,
  () => {
    const { svg, width, height } = whole(building(id, { on: false }));
    const [w, h] = [width, height].map((side) => Math.round(side * SITES[id][2]));
    return skin(w, h, null, put({ svg, width, height }, { w, h }));
  },
]);

/** Rows of tables name the ways by number, in this order from 1. */
const ways = [
  ...['mail', 'friends', 'ranks', 'tasks', 'shop', 'events', 'gift', 'recharge', 'summon', 'signin'],
  ...['chat', 'settings', 'arena', 'market', 'gallery', 'wheel', 'mine', 'pass', 'invite', 'welfare'],
  ...['forge', 'boss', 'skill', 'packet', 'war', 'defence', 'record', 'crew', 'pioneer', 'convoy'],
];

/** Their numbers go on with these, from 31, which have a thing in their lamp; a new one goes to the end. */
const things = [
  ...['book', 'dice', 'balloon', 'coins', 'card', 'ship', 'candle', 'yinyang', 'wings', 'greatsword'],
  ...['butterfly', 'dragon', 'umbrella', 'mirror', 'firework', 'mask', 'moon', 'wheat', 'diamond', 'quill'],
  ...['hourglass', 'telescope', 'tea', 'rose', 'heart', 'medal', 'bell', 'bow', 'badge', 'house'],
  ...['star', 'lantern', 'sun', 'chest', 'robe', 'scroll', 'ticket', 'mooncake', 'tangyuan', 'seed'],
  ...['headphones'],
];

const lampWith = (word: string) => () =>
  skin(
    96,
    96,
    null,
    entranceWith(put(thing(word, { quality: 3, seed: word.charCodeAt(1) }), { x: -5, y: -1, w: 110 })),
  );

export default {
  'ui/zhujieperson': {
    ...Object.fromEntries([...layers, ...locked]),
    ...Object.fromEntries(
      [...ways.map((way) => lamp(way)), ...things.map(lampWith)].map((draw, i) => [i + 1, inLight(draw)]),
    ),
    // what lies above and below the city on very high screens
    night: () => skin(8, 8, null, '<rect width="8" height="8" fill="#0b0d28"/>'),
  },
  'ui/baseUI': { 'go-clock': lampWith('clock'), 'go-service': lampWith('headphones') },
} satisfies Shelf;
