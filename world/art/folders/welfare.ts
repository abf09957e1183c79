// The heads of the funds, the growth packs, the cards and the other offers, and the names of the skins on sale.

import { readFileSync } from 'node:fs';
import type { Shelf } from '../drawing.ts';
import { thing } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { golden } from '../interface/lettering.ts';
import { skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { banner } from './activity.ts';

/**
 * Draws the weekly cards, the heads of the offers and the golden names of the skins on sale. The
 * card and name entries draw only when called, but the table of skins is read as soon as the
 * module loads, since its rows decide which names exist. Spark and thing share the centre line x =
 * 470.
 */
const weeklyCard = (of: string, word: string) => () =>
  skin(
    620,
    240,
    null,
    put(of, { w: 620, h: 240 }),
    put('spark', { x: 340, y: -10, w: 260, h: 260, opacity: 0.6 }),
    put(thing(word), { x: 390, y: 40, w: 160 }),
  );

/** Where the heroes of each camp are at home. A hero stands before it, so it has no thing of its own. */
const HOMES: [region: RegionName, time: Hour][] = [
  ['ice', 'day'],
  ['lava', 'dusk'],
  ['forest', 'day'],
  ['sky', 'dusk'],
  ['meadow', 'day'],
  ['city', 'night'],
  ['abyss', 'night'],
];

/**
 * The path is taken from this module, not from the working directory, and a missing table stops
 * the module from loading. Trimming the end keeps a last line break from becoming an empty row,
 * and the slice drops the header. Rows are cut at each comma, so a field must not contain one.
 */
const skins = readFileSync(new URL('../../tables/mydb_shizhuangtemai_tbl.csv', import.meta.url), 'utf8')
  .trimEnd()
  .split('\n')
  .slice(1)
  .map((line) => line.split(','));

/**
 * Homes are numbered by their place: 20001 to 20007 for the packs, and the first three again as
 * leichong1 to leichong3. For the skins, column 11, counted from 0, is the file name and column 2
 * the text; if two rows share a file name, the later one wins.
 */
export default {
  icon: {
    'jitianhaoli.jpg': banner('meadow', 'dusk', 'gift', 230),
    'qianchou.jpg': banner('sky', 'night', 'ticket', 230),
    '9502309.jpg': banner('forest', 'night', 'crystal', 230),
    '9502311.jpg': banner('city', 'day', 'hourglass'),
    '9502363.jpg': banner('sky', 'dusk', 'crown'),
    '9502152.jpg': banner('sky', 'night', 'card'),
    '9502187.jpg': banner('meadow', 'day', 'balloon'),
    '9502378.jpg': banner('city', 'dusk', 'coin'),
    zhouka1: weeklyCard('pass-silver', 'diamond'),
    zhouka2: weeklyCard('pass-gold', 'chest'),
    zhouka3: weeklyCard('pass-gold', 'gift'),
  },
  'ui/baseUI': { underline: () => skin(4, 2, null, '<rect width="4" height="2" fill="#dec580"/>') },
  'ui/jijin': {
    '2401.jpg': banner('meadow', 'dusk', 'diamond'),
    '2402.jpg': banner('ice', 'dusk', 'tower'),
    '2403.jpg': banner('city', 'dusk', 'gift'),
    '2404.jpg': banner('sky', 'dusk', 'chest'),
    '2405.jpg': banner('abyss', 'night', 'tower'),
  },
  'ui/chengzhanglibao': {
    ...Object.fromEntries(HOMES.map((home, i) => [`${20001 + i}.jpg`, banner(...home)])),
    '20020.jpg': banner('sky', 'night'),
  },
  'ui/common': Object.fromEntries(HOMES.slice(0, 3).map((home, i) => [`leichong${i + 1}`, banner(...home)])),
  'ui/shizhuangtemai': Object.fromEntries(skins.map((row) => [row[11], () => golden(row[2], 60)])),
} satisfies Shelf;
