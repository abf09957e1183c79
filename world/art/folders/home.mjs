// The main screen: the city in its layers, its buildings lit and dark, and the ways into everything.
import { whole } from '../interface/compose.mjs';
import { skins } from '../interface/kit.mjs';
import { BUILDINGS, LAYERS, building, buildingPart, cityLayer } from '../places/places.mjs';
import { lamp } from './parts.mjs';

const layers = Object.keys(LAYERS).map((name) => [`city-${name}`, () => whole(cityLayer(name))]);

/** Each building whole, dark while it is locked, and in two pieces, of which the second can move. */
const buildings = Object.keys(BUILDINGS).flatMap((id) => [
  [`city-${id}`, () => whole(building(id))],
  [`city-${id}-off`, () => whole(building(id, { on: false }))],
  [`city-${id}-still`, () => whole(building(id, { part: false }))],
  [`city-${id}-part`, () => whole(buildingPart(id))],
]);

/** Rows of tables name the ways by number, in this order from 1; a new one goes to the end. */
const ways = [
  ...['mail', 'friends', 'ranks', 'tasks', 'shop', 'events', 'gift', 'recharge', 'summon', 'signin'],
  ...['chat', 'settings', 'arena', 'market', 'gallery', 'wheel', 'mine', 'pass', 'notice', 'welfare'],
  ...['forge', 'boss', 'skill', 'packet', 'war', 'defence', 'record', 'crew', 'pioneer', 'convoy'],
];

export default {
  'ui/zhujieperson': {
    ...Object.fromEntries([...layers, ...buildings]),
    ...Object.fromEntries(ways.map((way, i) => [i + 1, lamp(way)])),
    dock: skins.dock,
  },
};
