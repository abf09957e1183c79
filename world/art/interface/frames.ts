// Frames and cards: what holds a picture.
import { qualities } from '../colours.ts';
import {
  diamond,
  down,
  dusk,
  flat,
  form,
  line,
  lit,
  mix,
  oval,
  palette,
  place,
  plate,
  poly,
  round,
  slant,
  star,
  ticket,
} from './paint.ts';
import { around, brass, corners, each, group, margins, polar, skin } from './skin.ts';

/**
 * The frame of an item in its quality, with its ground; `open` leaves the middle free and lies over
 * a picture instead. Both stretch, so hero cards are framed by them as well. The better the item,
 * the richer the corners.
 */
function itemFrame(quality: number, { open = false } = {}) {
  // The corner mounts reach no further than 36, inside the 42 handed to margins; a larger mount
  // would need a larger margin.
  const s = 124;
  const colour = qualities[quality];
  // These are the looks for an ordinary quality, all derived from its one colour. The two cases
  // below overwrite them, so they have to run before anything is drawn.
  const look = {
    dark: dusk(colour, 0.82),
    metal: slant(lit(colour, 0.7), colour, dusk(colour, 0.3)),
    ground: [
      mix(colour, '#4a5278', 0.3),
      mix(dusk(colour, 0.5), '#2a2f5a', 0.35),
      mix(dusk(colour, 0.75), '#171b38', 0.5),
    ],
    mount: lit(colour, 0.2),
  };
  // Only the ground changes here; edge, metal and mounts still follow the colour of quality 0.
  if (quality === 0) look.ground = ['#7d88b0', '#49527c', '#2b3156'];
  // All four parts are replaced, so the entry in qualities has no say in how quality 6 looks.
  if (quality === 6) {
    look.dark = '#40204e';
    look.metal = slant('#ffe08a', '#ff9a8a', '#f57fc8', '#9c8cff', '#6fe0f5');
    look.ground = ['#c98a9c', '#6a4f9c', '#2c2f66'];
    look.mount = '#ffe3a0';
  }
  // Drawn for the upper left corner alone; corners supplies a put for each place it goes. The name
  // hides the module's own mount inside this function.
  const mount = 'M3 22C3 11 11 3 22 3L36 3C33 8 29 10 24 10C16 10 10 16 10 24C10 29 8 33 3 36Z';
  // Both outlines follow a path 4 from the edge. The dark one, 8 wide, covers 0 to 8, and the
  // metal, 4 wide, covers 2 to 6, which leaves a dark seam of 2 on either side; the other order
  // would bury the metal. Mounts start at quality 3 and diamonds at 4, in the mount's colour there
  // and pale from 5 on. An empty string stands for a layer that is left out.
  return skin(s, s, margins(42), [
    open ? '' : flat(plate(6, 6, s - 12, s - 12, 12), round(0.45, 0.38, 0.75, ...look.ground)),
    line(plate(4, 4, s - 8, s - 8, 14.5), look.dark, 8),
    line(plate(4, 4, s - 8, s - 8, 14), look.metal, 4),
    line(`M20 8.8L${s - 20} 8.8`, '#ffffff', 1.4, 0.3),
    quality > 2 ? corners(s, s, (put) => form(put(mount), look.mount, { depth: 1.6, line: 1.2, shine: 0.8 })) : '',
    quality > 3
      ? corners(s, s, (put) =>
          form(put(diamond(13, 13, 8)), quality > 4 ? '#fff0c4' : look.mount, { depth: 1.5, line: 1.2 }),
        )
      : '',
  ]);
}

/**
 * The keys also form the type that headFrame accepts. Since headFrame makes its exception for
 * plain, a new key gets wings and a blue gem at once, but no crown until it is named there.
 */
const headMetals = { plain: '#9aa6cf', brass: '#dcae62', lantern: '#ffd577', royal: '#c79bff' };

/** A ring for a portrait; the picture lies behind it in a circle of 92. */
function headFrame(kind: keyof typeof headMetals) {
  const colour = headMetals[kind];
  const solid = { depth: 2.5, line: 1.6 };
  // The dark stroke of 14 on this radius covers 45.5 to 59.5. The picture's circle of 92 has a
  // radius of 46, so the ring laps over its rim by half a unit and no gap shows.
  const ring = oval(64, 64, 52.5);
  // One wing serves both sides: its inner end at x 50, moved by 14, meets the middle at 64, and
  // the flipped copy meets it there from the right.
  const wing = 'M50 112C30 112 14 102 6 86C16 92 22 92 28 92C20 86 16 80 14 72C24 82 36 92 50 98Z';
  const crown = poly('42 16, 50 4, 57 11, 64 0, 71 11, 78 4, 86 16, 64 12', 2);
  // Wings, gem and crown follow the ring because they lie across it; the crown spans y 0 to 16
  // while the ring's outer edge begins at 4.5.
  return skin(128, 128, null, [
    line(ring, dusk(colour, 0.75), 14) + line(ring, slant(lit(colour, 0.6), colour, dusk(colour, 0.35)), 9.5),
    line(oval(64, 64, 50), dusk(colour, 0.4), 1.4, 0.8),
    kind === 'plain' ? '' : [false, true].map((flip) => form(place(wing, { x: 14, y: 12, flip }), colour, solid)),
    kind === 'plain' ? '' : form(diamond(64, 118, 7.2, 9), kind === 'royal' ? '#ff7fae' : '#6fd6ff', solid),
    kind === 'lantern' || kind === 'royal' ? form(crown, colour, solid) : '',
  ]);
}

/** A brass frame whose middle stays open, for banners and other pictures. */
const mount = () => {
  // Taking the inset off twice keeps each ring centred in the 128 square. With inset 4, a width of
  // 8 covers 0 to 8 and the brass of 4.6 covers 1.7 to 6.3, so dark shows on both sides of it.
  const ring = (inset: number, r: number, colour: string, width: number) =>
    line(plate(inset, inset, 128 - 2 * inset, 128 - 2 * inset, r), colour, width);
  const tip = 'M1 34L1 16C1 7 7 1 16 1L34 1C31 9 25 13 18 13C15 13 13 15 13 18C13 25 9 31 1 34Z';
  // Turning about 64 64 carries the upper left tip into the other corners only because the canvas
  // is square. The tip ends at 34, within the 40 kept for each corner.
  const corner = (turn: number) =>
    `<g transform="rotate(${turn} 64 64)">${form(tip, '#e2bb70', { depth: 1.6, line: 1.2, shine: 0.7 })}</g>`;
  return skin(
    128,
    128,
    [40, 40, 40, 40],
    ring(4, 16, '#0c0e1d', 8),
    ring(4, 16, brass(), 4.6),
    ring(7.4, 13, '#0c0e1d', 1.6),
    [0, 90, 180, 270].map(corner),
  );
};

/** A large ticket in a metal: month cards and passes. */
const pass =
  ([light, middle, deep]: [string, string, string], [above, below]: [string, string]) =>
  () => {
    const [w, h] = [320, 240];
    // The tickets are stacked from the outside in, each covering all but the edge of the one
    // before. The first dark edge is 2.5 at the top and sides but 3.5 at the bottom. The test
    // against 50 tells left from right and top from bottom, so each diamond moves 8 inwards: 22,
    // 24 becomes 30, 32 and 298, 217 becomes 290, 209.
    return skin(
      w,
      h,
      [56, 56, 56, 56],
      flat(ticket(0, 2, w, h - 2, 24), '#0c0e1d'),
      flat(ticket(2.5, 4.5, w - 5, h - 8, 23), down(light, middle, deep)),
      flat(ticket(7, 9, w - 14, h - 17, 22), '#0c0e1d', 0.8),
      flat(ticket(8.5, 10.5, w - 17, h - 20, 21), down(above, below)),
      line(ticket(16, 18, w - 32, h - 35, 20), light, 1.4, 0.5),
      [
        [22, 24],
        [w - 22, 24],
        [22, h - 23],
        [w - 22, h - 23],
      ].map(([x, y]) => flat(diamond(x + (x < 50 ? 8 : -8), y + (y < 50 ? 8 : -8), 5, 5, 1), light, 0.85)),
    );
  };

/** A playing card of the lamplighters, face down. */
const cardBack = () =>
  skin(
    120,
    120,
    null,
    flat(plate(0, 0, 120, 120, 16), '#0c0e1d'),
    flat(plate(2, 2, 116, 115, 14), brass()),
    flat(plate(6, 6, 108, 107, 11), down('#4d5aa6', '#2f3670')),
    line(ticket(12, 12, 96, 95, 10), '#b9c6ff', 1.4, 0.5),
    flat(
      around(8, (a) => poly(`60 60 0, ${polar(60, 60, 44, a - 0.1)} 0, ${polar(60, 60, 44, a + 0.1)} 0`, 0)).join(''),
      '#ffdf9a',
      0.16,
    ),
    form(star(60, 60, 26, 11, 4, 2), '#ffd985', { depth: 3, line: 2 }),
    flat(oval(60, 59, 5), '#fffbe9'),
  );

/** The same card turned over. */
const cardFace = () =>
  skin(
    120,
    120,
    null,
    flat(plate(0, 0, 120, 120, 16), '#0c0e1d'),
    flat(plate(2, 2, 116, 115, 14), down('#e6c98f', '#a97a44')),
    flat(plate(5, 5, 110, 109, 11.5), down('#f8ecd0', [0.4, palette.parchment], '#d8c296')),
    line(ticket(10, 10, 100, 99, 9), '#b98a55', 1.4, 0.6),
  );

/** A tall card to choose from, in the colour of what it gives. */
const choice = (colour: string) => () => {
  const [w, h] = [220, 320];
  // Each plate's corner radius is 24 less its inset, as with 18 at inset 6 and 16.5 at 7.5, which
  // keeps the bands equally wide around the corners. Change an inset and its radius together.
  return skin(
    w,
    h,
    [70, 60, 60, 60],
    flat(plate(0, 0, w, h, 24), '#0c0e1d'),
    flat(plate(2, 2, w - 4, h - 4, 22), down(lit(colour, 0.6), dusk(colour, 0.3))),
    flat(plate(6, 6, w - 12, h - 12, 18), '#0c0e1d', 0.85),
    flat(
      plate(7.5, 7.5, w - 15, h - 15, 16.5),
      down(mix(colour, '#2a2f5a', 0.45), [0.5, mix(colour, '#23284a', 0.8)], '#1e2342'),
    ),
    line(ticket(15, 15, w - 30, h - 30, 16), lit(colour, 0.5), 1.4, 0.45),
    form(diamond(w / 2, 13, 12, 9, 2), lit(colour, 0.3), { depth: 2, line: 1.8 }),
  );
};

/** A hollow for a gem: brass about velvet. */
const socket = (metal: string, velvet: string) => () =>
  skin(
    96,
    96,
    null,
    form(poly(around(8, (a) => polar(48, 48, 45, a + Math.PI / 8)).join(','), 4), metal, { depth: 3, line: 2 }),
    flat(oval(48, 48, 35), '#0c0e1d'),
    flat(oval(48, 49, 33), round(0.5, 0.62, 0.6, velvet, dusk(velvet, 0.6))),
    line('M22 38C27 25 37 18 48 18C59 18 69 25 74 38', '#0c0e1d', 3, 0.35),
  );

/** A star that carries a sign of the star chart; the great one leads its page. */
const starSlot = (great: boolean) => () => {
  // Every radius below derives from this side, so both sizes keep their proportions.
  const s = great ? 176 : 112;
  const c = s / 2;
  // In the great slot the star's inner corners lie at 0.66 of c and the disc reaches 0.7, so the
  // disc has to come after the star and leaves only its points in view.
  return skin(
    s,
    s,
    null,
    flat(oval(c, c, c), round(0.5, 0.5, 0.5, [0.4, '#a9c4ff', great ? 0.75 : 0.45], [1, '#7d8df0', 0])),
    great ? form(star(c, c, c - 8, c * 0.66, 8, 3), '#e2bb70', { depth: 4, line: 2.2 }) : '',
    form(oval(c, c, c * 0.7), great ? '#ffd985' : '#a9b8ee', { depth: 3, line: 2 }),
    flat(oval(c, c, c * 0.61), '#0c0e1d') + flat(oval(c, c, c * 0.58), down('#343c7c', '#1c2148')),
  );
};

/** As colours.ts counts the qualities. */
const grades = [0, 1, 2, 3, 4, 5, 6] as const;

/**
 * The keys are the names under which the drawings go out. A frame and a rim of one quality differ
 * only in open, so a change to itemFrame reaches both. The choice cards read their colours from
 * qualities, and a new tint there changes them too, while pass, choice, socket and starSlot merely
 * bind their colours or size here and draw when called.
 */
export const frames = {
  ...each('frame', grades, (quality) => itemFrame(quality)),
  ...each('rim', grades, (quality) => itemFrame(quality, { open: true })),
  ...group('head', headMetals, (kind) => headFrame(kind)),
  mount,
  'pass-silver': pass(['#f2f6ff', '#b4bfe0', '#7a86b0'], ['#4a5c98', '#2c3566']),
  'pass-gold': pass(['#fff2cb', '#f0c878', '#b9853a'], ['#8a4a5c', '#4a2a58']),
  'card-back': cardBack,
  'card-face': cardFace,
  'choice-blue': choice(qualities[2]),
  'choice-violet': choice(qualities[3]),
  'choice-gold': choice(qualities[4]),
  socket: socket('#a9b3d6', '#39407a'),
  'socket-divine': socket('#ffcf6e', '#6a3a6c'),
  'star-slot': starSlot(false),
  'star-slot-great': starSlot(true),
};
