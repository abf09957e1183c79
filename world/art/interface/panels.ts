// Panels: what other things lie on. They stay indigo and quiet.
import { camps } from '../colours.ts';
import { across, diamond, down, dusk, flat, form, line, oval, palette, plate, poly, ticket } from './paint.ts';
import { band, brass, corners, glint, group, margins, nest, night, skin } from './skin.ts';

/** A seeded random generator, so that the city always has the same windows. */
function dice(seed: number) {
  return () => {
    seed = (seed + 0x6d2b79f5) | 0;
    let t = Math.imul(seed ^ (seed >>> 15), 1 | seed);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}

/** What lies behind every full-screen panel: the city at night, far enough away to stay out of the way. */
function ground() {
  const [width, height] = [750, 1334];
  const roll = dice(7);
  const between = (low: number, high: number) => low + roll() * (high - low);
  const towers = (foot: number, colour: string, low: number, high: number) => {
    let walls = '';
    let lamps = '';
    for (let x = -30; x < width + 30; x += between(40, 110)) {
      const w = between(44, 104);
      const top = height - foot - between(low, high);
      walls +=
        plate(x, top, w, height - top, 3) +
        poly(`${x - 7} ${top + 4}, ${x + w / 2} ${top - between(36, 84)}, ${x + w + 7} ${top + 4}`);
      for (let i = 0; i < 2; i++) lamps += plate(x + between(10, w - 16), top + between(16, 90), 6, 10, 3);
    }
    return flat(walls, colour) + flat(lamps, palette.glow, 0.2);
  };
  const stars = Array.from({ length: 46 }, () => oval(roll() * width, roll() * height * 0.5, between(0.7, 1.8)));
  return skin(width, height, margins(560, 0, 480), [
    flat(plate(0, 0, width, height), down('#1f2347', [0.4, '#2a2b58'], [0.72, '#413a6c'], '#2a2c56')),
    flat(stars.join(''), '#dfe6ff', 0.4),
    towers(150, '#363665', 80, 250),
    towers(50, '#2c2f5a', 60, 220),
    towers(-40, '#22264b', 60, 170),
    flat(plate(0, height - 420, width, 420), down([0, '#171a33', 0], [1, '#171a33', 0.85])),
  ]);
}

/** A window: brass rim, a mount on each corner with its little light. */
function windowPanel() {
  const s = 144;
  const layer = nest(s, s, 26);
  const mount = 'M2 27C2 12 12 2 27 2L50 2C45 7 40 11 31 11C19 11 11 19 11 31C11 40 7 45 2 50Z';
  return skin(s, s, margins(52), [
    layer(0, night),
    layer(2, brass()),
    layer(4.5, night),
    layer(6.5, down('#3a4272', [0.3, '#2f365f'], '#252b4d')),
    glint(s, s, 26, 8, 0.6, { colour: '#c9d4ff' }),
    corners(s, s, (put) => [
      form(put(mount), '#e2bb70', { depth: 1.6, line: 1.2, shine: 0.7 }),
      flat(put(oval(14, 14, 3.4)), '#7a4f22') + flat(put(oval(14, 14, 2.2)), '#fff3c9'),
    ]),
  ]);
}

/** The sign that carries a window's title; it hangs on the window's upper edge. */
function titlePlate() {
  const w = 240;
  const board = (i: number, fill: string) => {
    const left = 26 + i;
    const tip = 8 + i * 1.3;
    return flat(
      poly(
        `${left} ${6 + i}, ${w - left} ${6 + i}, ${w - tip} 40, ${w - left} ${72 - i}, ${left} ${72 - i}, ${tip} 40`,
        8,
      ),
      fill,
    );
  };
  return skin(w, 80, margins(0, 72), [
    board(0, night),
    board(2, brass()),
    board(5, night),
    board(6.5, down('#414a80', [0.5, '#333b6b'], '#2a3159')),
    line(`M32 13.5L${w - 32} 13.5`, '#d5deff', 1.6, 0.4),
    [12, w - 12].map((x) => form(diamond(x, 40, 11, 13, 3), '#f0c878', { depth: 3, line: 1.6 })),
  ]);
}

/** A heading inside a panel. */
function ribbon() {
  const w = 320;
  return skin(w, 48, margins(0, 130), [
    band(w, 4, 40, '#141836', 0.75),
    band(w, 4, 1.5, palette.gold, 0.8),
    band(w, 42.5, 1.5, palette.gold, 0.8),
    [64, w - 64].map((x) => flat(diamond(x, 24, 6, 8, 1.5), down('#ffe7a8', '#b98a43'))),
  ]);
}

/** The band on which a message floats by. */
function toast() {
  const w = 400;
  return skin(w, 64, margins(0, 150), [
    band(w, 0, 64, '#0b0d1c', 0.92, 0.22),
    band(w, 0, 2, '#ffdf9a', 1, 0.22),
    band(w, 62, 2, '#ffdf9a', 1, 0.22),
  ]);
}

/** The wide band behind what was received; unlike a toast it may be high. */
const stage = () => {
  const fade = (colour: string, strength: number) =>
    across([0, colour, 0], [0.2, colour, strength], [0.8, colour, strength], [1, colour, 0]);
  return skin(
    400,
    64,
    [6, 150, 6, 150],
    flat(plate(0, 0, 400, 64), fade('#0b0d1c', 0.92)),
    [0, 62].map((y) => flat(plate(0, y, 400, 2), fade('#ffdf9a', 1))),
  );
};

/** A quiet surface on a window; a deep one is sunken and holds grids and numbers. */
function card({ deep = false } = {}) {
  const s = 64;
  const layer = nest(s, s, 16);
  return deep
    ? skin(s, s, margins(22), [
        layer(0, '#14182f'),
        layer(1.5, down('#1c213f', '#222849')),
        glint(s, s, 16, 0.8, 0.4, { foot: true, colour: '#93a5e6' }),
      ])
    : skin(s, s, margins(22), [
        layer(0, '#1a1f3c'),
        layer(1.5, down('#414a7c', [0.35, '#3a4373'], '#333b67'), 3),
        glint(s, s, 16, 2.3, 0.5, { lip: 3 }),
      ]);
}

/** The card that tells about an item: paper, warm from the lantern. */
function parchment() {
  const s = 96;
  const layer = nest(s, s, 18);
  return skin(s, s, margins(36), [
    layer(0, '#4b2f18'),
    layer(2, down('#e6c98f', '#a97a44')),
    layer(5, down('#f8ecd0', [0.4, palette.parchment], '#e2cda3')),
    line(ticket(11, 11, s - 22, s - 22, 12), '#b98a55', 1.6, 0.65),
    corners(s, s, (put) => flat(put(oval(14.5, 14.5, 2.6)), '#a87642')),
  ]);
}

/** A row of a list; the selected one has a golden rim. */
function row({ selected = false } = {}) {
  const [w, h] = [128, 80];
  const layer = nest(w, h, 16);
  return selected
    ? skin(w, h, margins(26), [
        layer(0, '#5a3a18'),
        layer(1.5, down('#ffeab2', '#c39248')),
        layer(4, down('#6f6199', [0.2, '#4d4576'], '#433f70')),
        glint(w, h, 16, 4.8, 0.6),
      ])
    : skin(w, h, margins(26), [
        layer(0, '#1a1f3c'),
        layer(1.5, down('#414a7d', [0.4, '#384070'], '#313963'), 3),
        glint(w, h, 16, 2.3, 0.42, { lip: 3 }),
      ]);
}

function separator({ upright = false } = {}) {
  const fade = (colour: string, strength: number) =>
    (upright ? down : across)([0, colour, 0], [0.3, colour, strength], [0.7, colour, strength], [1, colour, 0]);
  return upright
    ? skin(4, 96, margins(40, 0), [
        flat(plate(1, 0, 1.5, 96), fade('#0f1227', 0.9)),
        flat(plate(2.5, 0, 1, 96), fade('#8d9ad6', 0.4)),
      ])
    : skin(96, 4, margins(0, 40), [
        flat(plate(0, 1, 96, 1.5), fade('#0f1227', 0.9)),
        flat(plate(0, 2.5, 96, 1), fade('#8d9ad6', 0.4)),
      ]);
}

/** Dark glass under things that lie on a picture, for blocks of any height. */
const glass = () =>
  skin(
    48,
    48,
    [16, 16, 16, 16],
    flat(plate(0, 0, 48, 48, 12), '#0b0d1c', 0.8),
    line(plate(1, 1, 46, 46, 11), '#8d9ad6', 1.2, 0.28),
  );

/** Shade at the foot of a picture, so that stars or a name can be read on it. */
const shade = () => {
  const foot = 'M0 0L48 0L48 86C48 92 44 96 38 96L10 96C4 96 0 92 0 86Z';
  return skin(48, 96, margins(64, 12, 16), [
    flat(foot, down([0, '#0c0e1d', 0], [0.45, '#0c0e1d', 0.7], [1, '#0c0e1d', 0.94])),
  ]);
};

/** The same along the upper edge of the screen, under what is shown over a battle or the city. */
const shadeTop = () =>
  skin(32, 160, margins(0, 8), [
    flat(plate(0, 0, 32, 160), down([0, '#0c0e1d', 0.92], [0.6, '#0c0e1d', 0.66], [1, '#0c0e1d', 0])),
  ]);

/** The strip across a picture that carries a hero's name; its colour is the camp's. */
const sash = (colour: string) =>
  skin(
    750,
    190,
    null,
    flat(
      'M0 22L750 0L750 168L0 190Z',
      across([0, dusk(colour, 0.72), 0.96], [0.6, dusk(colour, 0.5), 0.9], [1, dusk(colour, 0.3), 0.3]),
    ),
    flat('M0 22L750 0L750 5L0 28Z', across([0, '#ffe7a8', 1], [1, '#ffe7a8', 0.2])),
    flat('M0 184L750 162L750 168L0 190Z', across([0, '#ffe7a8', 1], [1, '#ffe7a8', 0.2])),
  );

/** A bubble for short explanations; `bubbleTip` is its arrow, pointing down. */
function bubble() {
  const layer = nest(64, 64, 16);
  return skin(64, 64, margins(24), [
    layer(0, '#0c0e1d'),
    layer(1.5, down('#d9b46e', '#8c6434')),
    layer(3.2, down('#262c50', '#181c36')),
  ]);
}

function bubbleTip() {
  const arrow = (inset: number, fill: string) =>
    flat(poly(`${inset} 0 0, ${32 - inset} 0 0, 16 ${20 - inset * 1.25} 3`), fill);
  return skin(32, 20, null, [arrow(0, '#0c0e1d'), arrow(1.6, '#8c6434'), arrow(4, '#181c36')]);
}

/** A sheet of night under speech, with its upper edge lit. */
const speech = () =>
  skin(
    160,
    120,
    [30, 40, 30, 40],
    flat(plate(0, 0, 160, 120, 20), '#0c0e1d', 0.94),
    flat(plate(2, 2, 156, 116, 18), down('#f4dfa6', [0.4, '#b98a43'], '#5f4324')),
    flat(plate(4.5, 4.5, 151, 111, 16), down('#2f365f', [0.4, '#232848'], '#181c36')),
    line('M24 7L136 7', '#d5deff', 1.4, 0.35),
  );

/** The colours of a small plate: its rim, and its ground from above to below. */
interface Plate {
  rim: string;
  top: string;
  foot: string;
}

/** A speech bubble; its tail points to the portrait beside it. */
const say =
  ({ rim, top, foot }: Plate) =>
  () => {
    const shape = (d: number) =>
      plate(14 + d, d, 92 - 2 * d, 76 - 2 * d, 18 - d) +
      poly(`${2 + d * 2} 25, ${24 + d} ${14 + d}, ${24 + d} ${38 - d}`, 2);
    return skin(
      108,
      76,
      [40, 30, 24, 46],
      flat(shape(0), '#0c0e1d'),
      flat(shape(1.6), rim),
      flat(shape(3.4), down(top, foot)),
    );
  };

/** A ribbon with somebody's name: who holds a place on a map, or who fights whom. Its notched ends tell it from a button. */
const holder = ({ rim, top, foot }: Plate) => {
  const ribbon = (inset: number) =>
    poly(
      `${inset * 1.6} ${inset} 2, ${64 - inset * 1.6} ${inset} 2, ${55 - inset} 20 2, ${64 - inset * 1.6} ${40 - inset} 2, ` +
        `${inset * 1.6} ${40 - inset} 2, ${9 + inset} 20 2`,
    );
  return skin(
    64,
    40,
    [0, 20, 0, 20],
    flat(ribbon(0), '#0c0e1d', 0.92),
    flat(ribbon(1.8), down(top, foot)),
    line('M7 5L57 5M7 35L57 35', rim, 1.4, 0.8),
  );
};

const plates: Record<'own' | 'free' | 'other' | 'foe', Plate> = {
  own: { rim: '#e9c06c', top: '#6d5a34', foot: '#4a3c28' },
  free: { rim: '#7c86b4', top: '#3a4270', foot: '#2a3058' },
  other: { rim: '#74a0ee', top: '#34539c', foot: '#273e7a' },
  foe: { rim: '#f08a78', top: '#96383c', foot: '#6c2632' },
};

/** A price hangs on it; it stretches with the number. */
const price = () =>
  skin(
    96,
    44,
    [0, 26, 0, 26],
    flat(plate(0, 0, 96, 44, 14), '#10132a'),
    flat(plate(1.5, 1.5, 93, 41, 12.5), down('#d9b46e', '#8c6434')),
    flat(plate(3.4, 3.4, 89.2, 37.2, 11), down('#3a3358', '#2a2748')),
  );

export const panels = {
  ground,
  window: windowPanel,
  'title-plate': titlePlate,
  ribbon,
  toast,
  stage,
  card,
  'card-deep': () => card({ deep: true }),
  parchment,
  row,
  'row-on': () => row({ selected: true }),
  separator,
  'separator-upright': () => separator({ upright: true }),
  glass,
  shade,
  'shade-top': shadeTop,
  ...group('sash', camps, (camp) => sash(camps[camp])),
  // what is said, and plates that hang on something
  bubble,
  'bubble-tip': bubbleTip,
  speech,
  say: say({ rim: '#6b77b4', top: '#444d82', foot: '#39416f' }),
  'say-lantern': say({ rim: '#e9c06c', top: '#6a4a86', foot: '#4a3670' }),
  'say-paper': say({ rim: '#b98a43', top: '#fff6e2', foot: '#ecdcb9' }),
  'say-fish': say({ rim: '#5aa7f0', top: '#f0f9ff', foot: '#c9e2f4' }),
  ...group('holder', plates, (who) => holder(plates[who])),
  price,
};
