// The hub of adventures, the daily dungeons and the elemental realm: strips of their lands, each with its sign.

import { type Camp, qualities } from '../colours.ts';
import type { Shelf } from '../drawing.ts';
import { icon } from '../icons/portraits.ts';
import { solid } from '../icons/things.ts';
import { part, put, whole } from '../interface/compose.ts';
import { golden } from '../interface/lettering.ts';
import { across, down, flat, line, oval, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield } from '../places/places.ts';

/**
 * Paints strips of land for the hub, heads for the pages of the dungeons and elements, and the
 * small shields and buttons that go with them. Strips and heads are laid out on a whole 750 by
 * 1624 scene and then cut out of it, so positions inside them are those of the scene, not of the
 * finished picture. The tables below choose the land, sign and colour of each.
 */
const NIGHT = '#10132a';
/** Where the horizon of a battlefield lies in a strip of it. */
const TOP = 250;

/**
 * Strips and heads share this land and its fixed seed, so the cuts measured from TOP must suit
 * both.
 */
const land = (region: RegionName, time: Hour | undefined) => put(whole(battlefield({ region, time, seed: 4 })));

/** The sign of a land: gold looks as it does in the bag, all others are of one piece. */
const signOf = (
  sign: string,
  colour: string,
  at: { x: number; y: number; size: number; depth: number; line: number },
) =>
  sign === 'coins'
    ? put(icon({ draw: 'item', options: { word: sign } }), {
        x: at.x - at.size * 0.58,
        y: at.y - at.size * 0.58,
        w: at.size * 1.16,
        h: at.size * 1.16,
      })
    : solid(sign, colour, at);

/**
 * Returns two layers, the light and then the sign over it, to be spread into a scene. The light
 * reaches 0.8 of the size from the centre: 112 for a sign of 140.
 */
const glowing = (sign: string, colour: string, x: number, y: number, size: number) => [
  flat(oval(x, y, size * 0.8), round(0.5, 0.5, 0.5, [0, colour, 0.6], [1, colour, 0])),
  signOf(sign, colour, { x, y, size, depth: 6, line: 3 }),
];

/** Of two modes that share a cell of the hub, each has this much. */
const HALF = 345;

/**
 * The width also decides where the sign goes. A strip of 345 spans x = 24 to 369 and has its sign
 * at 304; any other width puts it at 590, which suits 702. A third width needs a place of its own
 * here.
 */
const entry =
  (name: string, region: RegionName, time: Hour | undefined, sign: string, colour: string, width = 702) =>
  () => {
    // Inset by 2 on all sides of the cut made below, which starts at 24 and TOP and is 216 high,
    // so the gold line isn't shaved off at the edges.
    const frame = plate(26, TOP + 2, width - 4, 212, 16);
    // From back to front: the shade must lie over the land but under the sign and the name. It is
    // darkest at the left, where the name is written.
    const scene = [
      land(region, time),
      flat(frame, across([0, NIGHT, 0.85], [0.6, NIGHT, 0.15], [1, NIGHT, 0.3])),
      ...(width === HALF ? glowing(sign, colour, 304, TOP + 136, 84) : glowing(sign, colour, 590, TOP + 96, 140)),
      put(golden(name, 40), { x: 44, y: TOP + 16 }),
    ];
    // Only the scene is clipped. The gold line follows outside the clip and so keeps its full
    // width.
    const framed = `<clipPath id="frame"><path d="${frame}"/></clipPath><g clip-path="url(#frame)">${put(skin(750, 1624, null, ...scene))}</g>`;
    return part(width, 216, { x: 24, y: TOP }, skin(750, 1624, null, framed, line(frame, '#c9a55c', 3)));
  };

/** The head of a page, which sinks into its ground. */
const head = (region: RegionName, time: Hour | undefined, sign: string, colour: string) => () => {
  // Dark at the top, clear at 0.3 of the height, and solid #1b1f3d at the foot, so that the land
  // ends in a plain colour. The plate is 402 high and the cut 400, so it reaches a little past the
  // lower edge.
  const sinking = flat(
    plate(0, TOP - 100, 750, 402, 0),
    down([0, NIGHT, 0.55], [0.3, NIGHT, 0], [0.6, '#1b1f3d', 0.2], [1, '#1b1f3d', 1]),
  );
  // The sign comes after the sinking shade and is not dimmed by it. Its light, 136 in radius
  // around y = 335, ends at 471, well inside the cut from 150 to 550.
  const scene = skin(750, 1624, null, land(region, time), sinking, ...glowing(sign, colour, 570, TOP + 85, 170));
  return part(750, 400, { x: 0, y: TOP - 100 }, scene);
};

/**
 * The solid night ground goes first; without it the half-clear colour would mix with whatever lies
 * behind the shield.
 */
const shield = (colour: string) => () => {
  const shape = 'M64 4L118 24V62Q118 92 64 108Q10 92 10 62V24Z';
  return skin(
    128,
    112,
    null,
    flat(shape, NIGHT),
    flat(shape, down([0, colour, 0.65], [1, colour, 0.15])),
    line(shape, colour, 3),
  );
};

/**
 * The order is that of the parameters of head and of those after the name in entry, where looks
 * are spread, so it must change in all of them together.
 */
type Look = [region: RegionName, time: Hour | undefined, sign: string, colour: string];

/**
 * The key is the file name. A row without a width gets the 702 of entry. The two rows with HALF
 * take 345 each, which leaves 12 between them in a cell of 702.
 */
const modes: Record<string, [name: string, ...look: Look, width?: number]> = {
  bg_tujian: ['试炼', 'city', 'dusk', 'crossed-swords', '#c3cbe0'],
  bg_richang: ['日常副本', 'meadow', undefined, 'locked-chest', '#ffc94d'],
  bg_ta: ['试炼之塔', 'city', 'night', 'stone-tower', '#9fb8ff'],
  bg_wujin: ['无尽试炼', 'desert', undefined, 'crossed-swords', '#ff9a6a'],
  bg_yuanzheng: ['英雄远征', 'forest', undefined, 'flying-flag', '#7fe0a0'],
  bg_baoshi: ['水晶矿洞', 'ice', undefined, 'cut-diamond', '#6fd8ff'],
  bg_yuansu: ['元素秘境', 'sky', undefined, 'magic-swirl', '#ff9fd8'],
  bg_shenzhu: ['神铸之地', 'lava', undefined, 'anvil', '#ffb05c'],
  bg_shenyuan: ['深渊回廊', 'abyss', undefined, 'magic-portal', '#b08aff'],
  bg_jingji: ['竞技场', 'desert', 'dusk', 'crossed-swords', '#ffc94d'],
  bg_guanjun: ['冠军赛', 'city', 'dusk', 'trophy-cup', '#ffd65c'],
  bg_gonghuizhan: ['公会战', 'lava', undefined, 'castle', '#ff9a6a', HALF],
  bg_longmai: ['龙脉争夺', 'ice', undefined, 'crystal-growth', '#6fd8ff', HALF],
  bg_xingkong: ['星空圣殿', 'sky', 'night', 'star-altar', '#9fb8ff'],
  bg_kuafujingji: ['跨服竞技场', 'desert', 'night', 'sword-clash', '#ff9a6a'],
  bg_kuafuguanjun: ['跨服冠军赛', 'city', 'night', 'laurels-trophy', '#ffd65c'],
  bg_duanwei: ['跨服段位赛', 'forest', undefined, 'rank-3', '#7fe0a0'],
  bg_tianti: ['跨服天梯', 'sky', undefined, '3d-stairs', '#c3cbe0'],
  bg_dianfeng: ['巅峰联赛', 'ice', 'night', 'crown', '#ff9fd8'],
  bg_zudui: ['组队竞技', 'meadow', undefined, 'three-friends', '#6fd8ff'],
};

/**
 * The place in the list numbers the files: the first row makes bg_fuben1.jpg and btn_fuben1.
 * Moving a row therefore changes which dungeon gets which land.
 */
const dungeons: Look[] = [
  ['meadow', undefined, 'coins', '#ffc94d'],
  ['forest', undefined, 'round-bottom-flask', '#6fd8ff'],
  ['desert', undefined, 'stone-pile', '#c3cbe0'],
  ['lava', undefined, 'anvil', '#ffb05c'],
  ['swamp', undefined, 'locked-chest', '#c08aff'],
];

const elements: [camp: Camp, ...look: Look][] = [
  ['water', 'ice', undefined, 'water-drop', '#4fb6f0'],
  ['fire', 'lava', undefined, 'flame', '#f2683f'],
  ['wind', 'forest', undefined, 'tornado', '#58cc8c'],
  ['thunder', 'city', 'night', 'focused-lightning', '#ab6cff'],
  ['light', 'sky', undefined, 'sun', '#ffd65c'],
  ['dark', 'abyss', undefined, 'moon', '#8a80f0'],
];

export default {
  'ui/fuben': {
    ...Object.fromEntries(Object.entries(modes).map(([file, look]) => [file, entry(...look)])),
    // The ground stays even up to the middle, x = 80, and then fades out towards the right.
    img_wenzi: () =>
      skin(
        160,
        36,
        [0, 100, 0, 10],
        flat(plate(0, 0, 160, 36, 8), across([0, NIGHT, 0.7], [0.5, NIGHT, 0.7], [1, NIGHT, 0])),
      ),
  },
  'ui/richangfuben': Object.fromEntries([
    ...qualities.map((colour, i) => [`img_nandu${i + 1}`, shield(colour)]),
    ...dungeons.flatMap(([region, time, sign, colour], i) => [
      [`bg_fuben${i + 1}.jpg`, head(region, time, sign, colour)],
      [
        `btn_fuben${i + 1}`,
        () =>
          skin(
            88,
            88,
            null,
            put('round', { w: 88 }),
            signOf(sign, colour, { x: 44, y: 42, size: 54, depth: 3, line: 2 }),
          ),
      ],
    ]),
  ]),
  'ui/yuansumijing': Object.fromEntries(
    elements.flatMap(([camp, region, time, sign, colour]) => [
      [`bg_${camp}.jpg`, head(region, time, sign, colour)],
      [`btn_${camp}`, () => skin(88, 88, null, put(`camp-${camp}`, { w: 88 }))],
      [
        `btn_${camp}_1`,
        () =>
          skin(
            116,
            116,
            null,
            flat(oval(58, 58, 58), round(0.5, 0.5, 0.5, [0.6, colour, 0.9], [1, colour, 0])),
            line(oval(58, 58, 48), '#ffe7a8', 4),
          ),
      ],
      [`img_${camp}`, shield(colour)],
    ]),
  ),
} satisfies Shelf;
