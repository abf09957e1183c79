// The main screen: the city in its layers, its locked buildings, and the ways into everything.
import { whole } from '../interface/compose.mjs';
import { skins } from '../interface/kit.mjs';
import { BUILDINGS, LAYERS, building, cityLayer } from '../places/places.mjs';
import { lamp } from './parts.mjs';

const layers = Object.keys(LAYERS).map((name) => [`city-${name}`, () => whole(cityLayer(name))]);

/** The buildings as they stand while they are locked; open ones move, so they are effects. */
const locked = Object.keys(BUILDINGS).map((id) => [`city-${id}-off`, () => whole(building(id, { on: false }))]);

/** Rows of tables name the ways by number, in this order from 1; a new one goes to the end. */
const ways = [
  ...['mail', 'friends', 'ranks', 'tasks', 'shop', 'events', 'gift', 'recharge', 'summon', 'signin'],
  ...['chat', 'settings', 'arena', 'market', 'gallery', 'wheel', 'mine', 'pass', 'notice', 'welfare'],
  ...['forge', 'boss', 'skill', 'packet', 'war', 'defence', 'record', 'crew', 'pioneer', 'convoy'],
];

export default {
  'ui/zhujieperson': {
    ...Object.fromEntries([...layers, ...locked]),
    ...Object.fromEntries(ways.map((way, i) => [i + 1, lamp(way)])),
    dock: skins.dock,
  },
};
