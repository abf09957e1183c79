// The main screen: the city in its layers, its locked buildings, and the ways into everything.
import type { Recipe, Shelf } from '../drawing.ts';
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

/** Rows of tables name the ways by number: a line's first has the one before it, and the next goes on from there. */
const ways = {
  1: ['mail', 'friends', 'ranks', 'tasks', 'shop', 'events', 'gift', 'recharge', 'summon', 'signin'],
  11: ['chat', 'settings', 'arena', 'market', 'gallery', 'wheel', 'mine', 'pass', 'invite', 'welfare'],
  21: ['forge', 'boss', 'skill', 'packet', 'war', 'defence', 'record', 'crew', 'pioneer', 'convoy'],
};

/** These have a thing in their lamp. A new one goes to the end. */
const things = {
  31: ['book', 'dice', 'balloon', 'coins', 'card', 'ship', 'candle', 'yinyang', 'wings', 'greatsword'],
  41: ['butterfly', 'dragon', 'umbrella', 'mirror', 'firework', 'mask', 'moon', 'wheat', 'diamond', 'quill'],
  51: ['hourglass', 'telescope', 'tea', 'rose', 'heart', 'medal', 'bell', 'bow', 'badge', 'house'],
  61: ['star', 'lantern', 'sun', 'chest', 'robe', 'scroll', 'ticket', 'mooncake', 'tangyuan', 'seed'],
  71: ['headphones'],
};

const lampWith = (word: string) => () =>
  skin(
    96,
    96,
    null,
    entranceWith(put(thing(word, { quality: 3, seed: word.charCodeAt(1) }), { x: -5, y: -1, w: 110 })),
  );

const numbered = (lines: Record<number, string[]>, draw: (word: string) => Recipe) =>
  Object.fromEntries(
    Object.entries(lines).flatMap(([first, words]) => words.map((word, i) => [Number(first) + i, inLight(draw(word))])),
  );

export default {
  'ui/zhujieperson': {
    ...Object.fromEntries([...layers, ...locked]),
    ...numbered(ways, lamp),
    ...numbered(things, lampWith),
    // what lies above and below the city on very high screens
    night: () => skin(8, 8, null, '<rect width="8" height="8" fill="#0b0d28"/>'),
  },
  'ui/baseUI': { 'go-clock': lampWith('clock'), 'go-service': lampWith('headphones') },
} satisfies Shelf;
