// The towers and their hub, the abyss corridor, and the dungeon of lords and vassals.
import type { Camp } from '../colours.ts';
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { part, put, whole } from '../interface/compose.ts';
import { across, down, flat, line, oval, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import type { Hour, RegionName } from '../places/place.ts';
import { battlefield } from '../places/places.ts';

/**
 * Draws the storeys, hub cards, signs and buttons of the towers, the path of the corridor and the
 * cell of the dungeon. The makers take their settings first and return a function that draws
 * later. One table of elements feeds both the storeys and the cards, so a camp's stone and its
 * card are set in the same row.
 */
const NIGHT = '#10132a';

/** A storey in other stone: so many degrees further round the circle of colours. */
const storey =
  (turn: number, strength = 1) =>
  () =>
    skin(
      640,
      208,
      null,
      `<filter id="stone" color-interpolation-filters="sRGB"><feColorMatrix type="hueRotate" values="${turn}"/><feColorMatrix type="saturate" values="${strength}"/></filter>`,
      `<g filter="url(#stone)">${put('storey')}</g>`,
    );

/**
 * The light fades to nothing at the radius, so it shows no hard edge where it ends.
 */
const glow = (x: number, y: number, radius: number, colour: string) =>
  flat(oval(x, y, radius), round(0.5, 0.5, 0.5, [0, colour, 0.6], [1, colour, 0]));

/** A tower's card in the hub: a strip of its land, and the tower at the right. */
const card = (w: number, h: number, region: RegionName, time: Hour | undefined, sign: string, colour: string) => () => {
  // The card is laid out in the coordinates of the whole 750 by 1624 scene and cut out at the end.
  // A width of 702 starts at x = 24, one of 344 at 203.
  const [x, y] = [(750 - w) / 2, 250];
  const frame = plate(x + 2, y + 2, w - 4, h - 4, 16);
  // Measured from the right edge and by the height, so the tower keeps its place at either width.
  // For 702 by 250 it stands at x = 24 + 702 - 100 = 626, y = 370, with a size of 180.
  const at = { x: x + w - h * 0.4, y: y + h * 0.48, size: h * 0.72, depth: 6, line: 3 };
  const scene = skin(
    750,
    1624,
    null,
    put(whole(battlefield({ region, time, seed: 4 }))),
    flat(frame, across([0, NIGHT, 0.85], [0.6, NIGHT, 0.25], [1, NIGHT, 0.3])),
    glow(at.x, at.y, h * 0.55, colour),
    solid(sign, colour, at),
  );
  // The scene is clipped to the rounded frame first, and the gold line is drawn afterwards,
  // outside the clip, which would otherwise take away its outer half. The frame's inset of 2
  // leaves room for that half, 1.5 wide.
  const framed = `<clipPath id="frame"><path d="${frame}"/></clipPath><g clip-path="url(#frame)">${put(scene)}</g>`;
  return part(w, h, { x, y }, skin(750, 1624, null, framed, line(frame, '#c9a55c', 3)));
};

/**
 * The glow just touches the edges of the square, and the icon takes 0.72 of it: about 81 of the
 * usual 112.
 */
const sign =
  (icon: string, colour: string, size = 112) =>
  () =>
    skin(
      size,
      size,
      null,
      glow(size / 2, size / 2, size / 2, colour),
      solid(icon, colour, { x: size / 2, y: size / 2, size: size * 0.72, depth: 4, line: 2.6 }),
    );

const roundButton = (icon: string, colour: string) => () =>
  skin(84, 84, null, put('round', { w: 84 }), solid(icon, colour, { x: 42, y: 40, size: 52, depth: 3, line: 2 }));

/** A barred cell with a lamp, in which a vassal stands. */
function cell() {
  const arch = 'M40 470L40 170C40 70 130 20 260 20C390 20 480 70 480 170L480 470Z';
  // The bars start at y = 20, above the curve of the arch at the sides, so they need the clip
  // below. They end at 400, just under the floor, which begins at 396 and is painted over their
  // feet.
  const bars = [110, 185, 260, 335, 410].map((x) => line(`M${x} 20L${x} 400`, '#191b36', 10));
  return skin(
    520,
    480,
    null,
    flat(arch, down('#23244a', [0.8, '#45426f'], '#5d5788')),
    `<clipPath id="arch"><path d="${arch}"/></clipPath><g clip-path="url(#arch)">${bars.join('')}${line('M40 150L480 150', '#191b36', 8)}</g>`,
    flat(plate(40, 396, 440, 74, 0), down('#6a6298', '#48436f')),
    `<g opacity=".45">${glow(260, 250, 220, '#ffcf8a')}</g>`,
    line(arch, '#14172b', 22),
    line(arch, '#7f79ae', 14),
  );
}

/**
 * Region, time and colour go to the hub card; turn and strength go to the storey. The dark camp
 * has no turn, only a strength of 0.45, which dulls the stone instead of recolouring it.
 */
const elements: [
  camp: Camp,
  region: RegionName,
  time: Hour | undefined,
  colour: string,
  turn: number,
  strength: number,
][] = [
  ['water', 'ice', undefined, '#4fb6f0', -48, 1.5],
  ['fire', 'lava', undefined, '#f2683f', 125, 1.7],
  ['wind', 'forest', undefined, '#58cc8c', -105, 1.2],
  ['thunder', 'city', 'night', '#ab6cff', 28, 1.7],
  ['light', 'sky', undefined, '#ffd65c', 160, 1.4],
  ['dark', 'abyss', undefined, '#8a80f0', 0, 0.45],
];

export default {
  'ui/shilianzhita': {
    bg_floor: storey(0),
    bg_emeng: storey(85, 1.2),
    // Both plates go into one path, the body down to 184 and the wider foot from there to 208, so
    // a single shade covers them evenly. The whole is as large as a storey.
    img_dark: () =>
      skin(640, 208, null, flat(`${plate(10, 0, 620, 184, 0)}${plate(0, 184, 640, 24, 6)}`, '#0c0e20', 0.58)),
    btn_auto: roundButton('crossed-swords', '#ffd985'),
    ...Object.fromEntries(elements.map(([camp, , , , turn, strength]) => [`bg_${camp}.jpg`, storey(turn, strength)])),
  },
  'ui/shilianzhitamen': {
    img_shilian: card(702, 250, 'city', 'night', 'stone-tower', '#9fb8ff'),
    btn_emeng: roundButton('evil-tower', '#ff7a8a'),
    ...Object.fromEntries(
      elements.map(([camp, region, time, colour]) => [
        `img_${camp}`,
        card(344, 250, region, time, 'white-tower', colour),
      ]),
    ),
  },
  'ui/shengyuanhuilang': {
    img_putong: sign('crossed-swords', '#ff9a6a'),
    img_jingying: sign('horned-skull', '#c08aff'),
    img_boss: sign('crowned-skull', '#ff7a6a'),
    img_next: sign('magic-portal', '#7fb8ff', 140),
    btn_door: roundButton('stairs', '#c3cbe0'),
    img_path: () => {
      // Two mirrored branches leave the foot at 375, 640 and meet again at 375, 20.
      const way =
        'M375 640C375 590 190 610 190 520L190 150C190 60 375 90 375 20M375 640C375 590 560 610 560 520L560 150C560 60 375 90 375 20';
      return skin(
        750,
        660,
        null,
        line(way, NIGHT, 44, 0.55),
        line(way, '#8a80f0', 30, 0.35),
        line(way, '#d8d0ff', 3, 0.5),
      );
    },
  },
  icon: {
    999: () =>
      skin(
        124,
        124,
        null,
        flat(plate(0, 0, 124, 124, 0), '#2a2550'),
        solid('stone-tower', '#9fb8ff', { x: 62, y: 62, size: 84 }),
      ),
  },
  'ui/dilao': { img_cell: cell, img_chain: sign('crossed-chains', '#c3cbe0', 56) },
} satisfies Shelf;
