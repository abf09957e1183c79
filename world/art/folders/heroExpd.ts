// The expedition: rocks above the clouds, its difficulties, its spoils and its buttons.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { part, put, whole } from '../interface/compose.ts';
import { golden } from '../interface/lettering.ts';
import { across, down, flat, line, oval, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { Art, dice } from '../places/art.ts';
import type { RegionName } from '../places/place.ts';
import { battlefield, cloudSea } from '../places/places.ts';
import { rock as boulder, bush, tree } from '../places/scenery.ts';

/**
 * The dark that lies under a difficulty's name and also fills the veil img_yemu, so both change
 * together. Around it stand the expedition's drawings: a rock layered from shapes with plants on
 * top, strips of landscape for the difficulties, and glowing signs for the spoils. The lists of
 * difficulties and spoils become names by position, and each entry of the shelf is a function that
 * draws when called.
 */
const NIGHT = '#10132a';

/** What grows round the place where something stands. */
function growth() {
  const art = new Art('rock');
  // Later pieces cover earlier ones, so the boulder stays in front where it meets a plant.
  const body = [
    tree(art, 4, 31, 84, 58, { colour: '#4a9a76' }),
    bush(art, 2, 52, 70, 16, '#57a880'),
    tree(art, 9, 172, 78, 46, { kind: 'cypress', colour: '#3f8f78' }),
    bush(art, 6, 154, 70, 14, '#4f9f7c', '#ffd0e6'),
    bush(art, 11, 44, 106, 14, '#57a880', '#ffe7a0'),
    boulder(art, dice(3), 158, 106, 20, 13, '#a79cc0'),
  ];
  // The same 200 by 170 as the rock's own picture, so the plants' coordinates are also the rock's
  // and nothing has to be moved.
  return put(whole(art.svg(200, 170, body.join(''))));
}

/**
 * Painted from back to front: stone, its shaded side, the edge of the turf, then its top. The edge
 * reaches down to 120 and the top to 112, which leaves a darker rim of 8 in front. The growth
 * comes last, to stand on the grass.
 */
const rock = () =>
  skin(
    200,
    170,
    null,
    flat('M6 84L26 120L52 128L72 154L104 168L126 142L156 132L178 110L194 84Z', down('#7a6a96', '#3a3358')),
    flat('M104 168L98 110L194 84L178 110L156 132L126 142Z', '#241f40', 0.35),
    flat(oval(100, 88, 95, 32), '#4f8f68'),
    flat(oval(100, 82, 95, 30), down('#b4e0a0', '#6fb87e')),
    line(oval(100, 82, 94, 29), '#e6f7c8', 2, 0.6),
    flat(oval(100, 86, 58, 17), '#e9dcb4', 0.55),
    growth(),
  );

const difficulty =
  ([name, region]: [name: string, region: RegionName]) =>
  () => {
    // One outline serves three times, for the shade under the name, the clip and the gold border,
    // so they cannot drift apart.
    const frame = plate(80, 302, 588, 152, 14);
    const scene = skin(
      750,
      1624,
      null,
      put(whole(battlefield({ region, seed: 6 }))),
      flat(frame, across([0, NIGHT, 0.85], [0.7, NIGHT, 0.1])),
      put(golden(name, 44), { x: 110, y: 346 }),
    );
    // The border stays outside the clipped group; inside it, the clip would cut away the outer
    // half of its stroke.
    const framed = `<clipPath id="frame"><path d="${frame}"/></clipPath><g clip-path="url(#frame)">${put(scene)}</g>`;
    // The cut starts 2 before the frame and ends 2 beyond it, from 78 to 670 around 80 to 668.
    // That leaves room for the 1.5 by which a stroke of 3 reaches outward.
    return part(592, 156, { x: 78, y: 300 }, skin(750, 1624, null, framed, line(frame, '#c9a55c', 3)));
  };

const way = (sign: string, colour: string) => () =>
  skin(80, 80, null, put('round', { w: 80 }), solid(sign, colour, { x: 40, y: 38, size: 48, depth: 3, line: 2 }));

/**
 * The glow fades to nothing at the edge of its oval, so no hard circle shows around the sign.
 */
const spoil =
  ([sign, colour]: [sign: string, colour: string]) =>
  () =>
    skin(
      112,
      112,
      null,
      flat(oval(56, 56, 56), round(0.5, 0.5, 0.5, [0, colour, 0.5], [1, colour, 0])),
      solid(sign, colour, { x: 56, y: 54, size: 84, depth: 4, line: 2.6 }),
    );

/**
 * The position gives the number, from img_nandu1 for 踏青 to img_nandu4 for 入夜.
 */
const difficulties: [name: string, region: RegionName][] = [
  ['踏青', 'meadow'],
  ['涉险', 'swamp'],
  ['踏火', 'lava'],
  ['入夜', 'abyss'],
];

/** In the order of their groups in the table. */
const spoils: [sign: string, colour: string][] = [
  ['drum', '#ffc94d'],
  ['battle-axe', '#ff9a6a'],
  ['hood', '#b08aff'],
  ['spell-book', '#7fb8ff'],
  ['shield', '#c3cbe0'],
  ['teapot', '#7fe0a0'],
  ['water-flask', '#4fb6f0'],
  ['matchbox', '#f2683f'],
  ['kite', '#58cc8c'],
  ['ringing-bell', '#ab6cff'],
  ['sunrise', '#ffd65c'],
  ['moon', '#8a80f0'],
];

export default {
  'ui/yuanzheng': {
    'bg_yunhai.jpg': () => skin(750, 950, null, put(whole(cloudSea()), { w: 750, h: 950 })),
    img_dikuai: rock,
    img_wu: () =>
      skin(128, 48, null, flat(oval(64, 24, 64, 24), round(0.5, 0.5, 0.5, [0, '#efe6ff', 0.3], [1, '#efe6ff', 0]))),
    // One even colour throughout, so stretching this small tile loses nothing.
    img_yemu: () => skin(16, 16, [4, 4, 4, 4], flat(plate(0, 0, 16, 16, 0), NIGHT, 0.88)),
    btn_fuhuo: way('angel-wings', '#fff0b8'),
    btn_zhanli: way('swap-bag', '#ff9fd8'),
    btn_shop: way('shop', '#7fe0a0'),
    btn_saodang: way('horse-head', '#f4b45c'),
    btn_reset: way('cycle', '#7fb8ff'),
    ...Object.fromEntries(difficulties.map((one, i) => [`img_nandu${i + 1}`, difficulty(one)])),
    ...Object.fromEntries(spoils.map((one, i) => [`icon_${i + 1}`, spoil(one)])),
  },
} satisfies Shelf;
