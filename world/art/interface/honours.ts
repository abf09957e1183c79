// Honours: the large signs of great moments, ranks and guilds, and the light around them.
import type { Point } from '../figures/figure.ts';
import { brush, diamond, down, dusk, flat, form, line, num, oval, place, plate, poly, round, star } from './paint.ts';
import { each, gold, group, night, skin, small, thin } from './skin.ts';

/** Rays behind a reward or a victory. */
function rays() {
  // Eighteen rays stand 20 degrees apart. Each spreads 0.075 radians to either side, about 8.6
  // degrees in all, so the gaps are a little wider than the rays. The local name hides the
  // imported each within this function.
  const each = Array.from({ length: 18 }, (_, i) => {
    const a = (i * Math.PI) / 9;
    const tip = (d: number) => `${320 + Math.cos(a + d) * 320} ${320 + Math.sin(a + d) * 320} 0`;
    return poly(`320 320 0, ${tip(-0.075)}, ${tip(0.075)}`, 0);
  });
  // The rays are joined into a single path so that one gradient fades the whole fan from its
  // centre; filled one by one, each ray would get a gradient of its own.
  return skin(
    640,
    640,
    null,
    flat(each.join(''), round(0.5, 0.5, 0.5, [0, '#ffe7a8', 0.75], [0.5, '#ffcf7a', 0.35], [1, '#ffcf7a', 0])),
    flat(oval(320, 320, 320), round(0.5, 0.5, 0.5, [0, '#ffdf9a', 0.6], [0.4, '#ffb95a', 0.2], [1, '#ffb95a', 0])),
  );
}

/** Light at the tip of a bar that still grows. */
const spark = () =>
  skin(
    72,
    72,
    null,
    flat(oval(36, 36, 36), round(0.5, 0.5, 0.5, [0, '#fff8dc', 1], [0.22, '#ffe39a', 0.75], [1, '#ffb95a', 0])),
  );

/** The light behind a rare card. */
function cardLight() {
  // All four stops share this colour and differ only in strength, so the light fades without
  // changing its hue. It stays strong up to 0.7 of the way out, then drops to nothing at the edge.
  const colour = '#ffb63c';
  return skin(
    200,
    300,
    null,
    flat(
      plate(0, 0, 200, 300),
      round(0.5, 0.5, 0.5, [0, colour, 1], [0.7, colour, 0.9], [0.84, colour, 0.32], [1, colour, 0]),
    ),
    [16, 284].map((y) => flat(diamond(100, y, 8, 15, 1), '#fff6d8', 0.9)),
  );
}

/** A golden wing beside a big title, its feathers to the right; mirrored for the other side. */
function wing() {
  // The bend lies 55 hundredths along the shaft and is pushed out at right angles to it, by wide
  // as a percentage of the length. For the tip 66, 126 with 17, the middle is 44.4, 110.7 and the
  // push 5.78, -8.16. One side gets one and a half times that push, the other gets it once in
  // reverse, so the feather arches. The path returns 14 below its start, which gives the quill its
  // thickness.
  const feather = ([x, y]: Point, [u, v]: Point, wide: number) => {
    const [mx, my, nx, ny] = [x + (u - x) * 0.55, y + (v - y) * 0.55, ((v - y) * wide) / 100, ((x - u) * wide) / 100];
    return `M${x} ${y}Q${num(mx + nx * 1.5)} ${num(my + ny * 1.5)} ${u} ${v}Q${num(mx - nx)} ${num(my - ny)} ${x} ${y + 14}Z`;
  };
  const root: Point = [18, 92];
  // Each entry holds the tip's x and y and the feather's width, from the lowest feather to the
  // highest; later ones overlap those before.
  const tips = [
    [66, 126, 17],
    [100, 118, 15],
    [130, 96, 14],
    [150, 62, 13],
    [156, 18, 12],
  ];
  // The round joint comes last to hide the quills, which all leave the root between y 92 and 106,
  // inside its radius of 12.
  return skin(
    164,
    132,
    null,
    tips.map(([u, v, wide], i) =>
      form(feather(root, [u, v], wide), i % 2 ? '#eebc62' : '#f8d88e', { depth: 4, line: 2.2 }),
    ),
    form(oval(22, 98, 12), '#ffe7a8', { depth: 4, line: 2.2 }),
  );
}

/** The crest that carries a new level: a lantern's window between two leaves. */
function crest() {
  // The leaf is drawn around 50 50, so taking 50 off turns the wanted middle into a shift: 56, 176
  // becomes 6, 126.
  const leaf = (x: number, y: number, turn: number, size: number) =>
    place('M50 4C76 26 78 66 50 96C22 66 24 26 50 4Z', { x: x - 50, y: y - 50, turn, scale: size });
  // Only the left side is listed, as x, y, turn and size.
  const leaves = [
    [56, 176, -52, 0.52],
    [32, 134, -28, 0.52],
    [30, 88, -4, 0.5],
  ];
  const gem = { depth: 5, line: 2.4 };
  // The right leaves mirror the left about 140 by taking x from 280 and reversing the turn, so 56
  // goes with 224. They come first because the window covers their inner ends. Its three hexagons
  // shrink step by step, each leaving a rim of the one beneath.
  return skin(
    280,
    260,
    null,
    leaves.map(([x, y, turn, size]) => [
      form(leaf(x, y, turn, size), '#eebc62', gem),
      form(leaf(280 - x, y, -turn, size), '#eebc62', gem),
    ]),
    form(poly('140 10, 222 56, 222 176, 140 248, 58 176, 58 56', 16), '#f0c878', { depth: 7, line: 3 }),
    flat(poly('140 28, 207 66, 207 168, 140 228, 73 168, 73 66', 11), night),
    flat(
      poly('140 32, 203.5 68, 203.5 166, 140 223, 76.5 166, 76.5 68', 9),
      round(0.5, 0.4, 0.7, '#7f8fe0', '#465099', '#20264d'),
    ),
    form(star(140, 16, 24, 11, 5, 3), '#ffe39a', gem),
  );
}

/** The crest on which a VIP level stands. */
function vipCrest() {
  // Each x is 120 plus side times an offset, so -1 and 1 give exact mirror images. A higher i lies
  // further out and lower: the tip for side 1 is at 188, 22 when i is 0 and at 222, 60 when it is
  // 2.
  const feather = (side: number, i: number) => {
    const x = 120 + side * (44 + i * 17);
    const y = 44 + i * 19;
    return form(
      `M${120 + side * 34} ${100 - i * 3}Q${num(120 + side * (60 + i * 6))} ${num(y + 6)} ${num(x + side * 24)} ${num(y - 22)}Q${num(x + side * 20)} ${num(y + 34)} ${120 + side * 34} ${118 - i * 2}Z`,
      i % 2 ? '#eebc62' : '#f8d88e',
      { depth: 3, line: 2 },
    );
  };
  // Counting down from 2 lays the lowest feathers first and lets the upper ones overlap them. The
  // shield must follow, for it hides the roots at 86 and 154.
  return skin(
    240,
    180,
    null,
    flat(oval(120, 90, 112, 86), round(0.5, 0.5, 0.5, [0, '#ffdf9a', 0.5], [1, '#ffb95a', 0])),
    [2, 1, 0].flatMap((i) => [feather(-1, i), feather(1, i)]),
    form('M120 20C136 32 156 36 172 36C174 90 160 130 120 158C80 130 66 90 68 36C84 36 104 32 120 20Z', '#e2bb70', {
      depth: 6,
      line: 2.6,
    }),
    flat('M120 33C134 43 148 46 161 47C161 92 149 122 120 144C91 122 79 92 79 47C92 46 106 43 120 33Z', '#0c0e1d'),
    flat(
      'M120 36C134 46 147 49 158.5 50C158 92 147 120 120 140.5C93 120 82 92 81.5 50C93 49 106 46 120 36Z',
      down('#c8453f', '#7a2436'),
    ),
    form(diamond(120, 20, 12, 14, 2), '#8fe8ff', { depth: 3, line: 2 }),
  );
}

/** A lantern that went out, its smoke still rising: the sign of a lost battle. */
function lampOut() {
  const metal = '#7f88ad';
  const solid = { depth: 5, line: 2.6 };
  // The smoke starts at y 96 and is drawn before the handle, which therefore passes in front of
  // it. The ribs bulge with the glass: the one at 92 bends towards 78, the one at 148 towards 162,
  // and the middle one stays straight. Glass and ribs end at 238 and 236, so the foot, which
  // begins at 234, has to come after them.
  return skin(
    240,
    280,
    null,
    flat(oval(120, 176, 118, 100), round(0.5, 0.5, 0.5, [0, '#8ea0e8', 0.42], [1, '#8ea0e8', 0])),
    line('M120 96C104 78 138 62 122 42C112 28 130 18 126 4', '#c3cdf0', 7, 0.28),
    line('M120 96C104 78 138 62 122 42C112 28 130 18 126 4', '#e6ebff', 2.6, 0.5),
    form('M82 116C82 76 158 76 158 116L148 116C148 90 92 90 92 116Z', metal, solid),
    form(poly('72 112, 168 112, 182 138, 58 138', 7), metal, solid),
    form('M66 138C44 168 46 214 74 238L166 238C194 214 196 168 174 138Z', '#4c5788', { depth: 12, line: 3 }),
    [92, 120, 148].map((x) =>
      line(`M${x} 141C${120 + (x - 120) * 1.5} 174 ${120 + (x - 120) * 1.5} 206 ${x} 236`, '#2b335e', 3, 0.9),
    ),
    line('M104 178L118 190L106 202L124 216', '#161a35', 4),
    flat(oval(120, 214, 5, 3.4), '#ff8f4a') +
      flat(oval(120, 214, 20, 15), round(0.5, 0.5, 0.5, [0, '#ff8f4a', 0.7], [1, '#ff8f4a', 0])),
    form(poly('66 234, 174 234, 164 258, 76 258', 7), metal, solid),
    form(diamond(120, 268, 8, 11), '#5a6288', { depth: 2, line: 2 }),
  );
}

/**
 * The banner paints these paths without moving them, so they must be drawn in its own coordinates,
 * around 50 60 and clear of the rod that ends at 17. The colour is that of the cloth; the sign
 * itself has the same pale gold on every banner.
 */
const crests: Record<string, [colour: string, crest: string]> = {
  red: ['#c8453f', poly('50 34 3, 58 50 4, 74 54 3, 62 66 4, 64 84 3, 50 75 4, 36 84 3, 38 66 4, 26 54 3, 42 50 4')],
  blue: ['#3f6cc0', 'M58 34C40 32 28 46 28 60C28 76 42 88 58 84C46 80 40 70 41 59C42 48 48 40 58 34Z'],
  green: ['#3c9467', 'M50 32C68 46 72 66 50 88C28 66 32 46 50 32Z'],
  violet: ['#7a55c4', diamond(50, 60, 20, 27, 3)],
  gold: ['#c98a2c', star(50, 61, 27, 16, 8, 2)],
};

/** The banner of a guild, hung from its rod. */
export const banner = ([colour, crest]: [colour: string, crest: string]) =>
  skin(
    100,
    132,
    null,
    form('M12 14L88 14L88 104L50 126L12 104Z', colour, { depth: 6, line: 2.6 }),
    line('M19 20L19 100L50 118L81 100L81 20', '#ffe0a0', 2.4, 0.85),
    form(crest, '#ffe7b0', thin),
    form(plate(3, 6, 94, 11, 5), '#c98f4c', thin),
    form(oval(5, 11.5, 5.5) + oval(95, 11.5, 5.5), gold, thin),
  );

/**
 * In order of rank, starting from 1. The list must be as long as the ranks asked for in honours,
 * or a further rank would find no metal.
 */
const metals = ['#d98d5a', '#c3cee8', '#ffc94d', '#7fe0d0', '#7fb8ff', '#d58cff'];

/** The sign of a division, richer from one to the next. */
const division = (rank: number) => {
  const metal = metals[rank - 1];
  const feather = (x: number, y: number, turn: number, long: number) =>
    place(brush(`${x} ${y} 2, ${x + long * 0.5} ${y - 4} 15, ${x + long} ${y - 10} 2`), { turn });
  // The number of feathers grows with the rank and stops at four. Each next one starts 9 lower, is
  // 9 shorter and turns 16 further, so four of them have lengths 66, 57, 48 and 39 and turns -34,
  // -18, -2 and 14.
  const wings = Array.from({ length: Math.min(4, rank) }, (_, i) => feather(64, 66 + i * 9, -34 + i * 16, 66 - i * 9));
  // The shield and its star are drawn around x 50; the shift of 30 brings them to 80, the middle
  // of the canvas.
  const put = (d: string) => place(d, { x: 30, y: 22 });
  // The flip with a shift of 60 mirrors about 80. Feathers get their own shift before they are
  // mirrored; shifted afterwards, the left wing would move right as well.
  const mirrored = (d: string) => place(d, { flip: true, x: 60 });
  // Rank 1 has a bare shield, wings come with rank 2 and the crown with rank 4. A false layer is
  // simply left out. The wings precede the shield so that it covers where they begin.
  return skin(
    160,
    144,
    null,
    flat(oval(80, 76, 70, 66), round(0.5, 0.5, 0.5, [0, metal, 0.55], [1, metal, 0])),
    rank > 1 &&
      wings.map(
        (d) =>
          form(place(d, { x: 22, y: 8 }), dusk(metal, 0.1), thin) +
          form(mirrored(place(d, { x: 22, y: 8 })), dusk(metal, 0.1), thin),
      ),
    form(put(poly('50 6 10, 88 18 10, 84 62 22, 50 98 8, 16 62 22, 12 18 10')), metal, { depth: 7, line: 3 }),
    form(put(poly('50 20 8, 75 28 8, 72 58 16, 50 82 6, 28 58 16, 25 28 8')), dusk(metal, 0.55), {
      depth: -3,
      line: 1.6,
    }),
    form(put(star(50, 49, 21, 9.5, 5, 2)), '#fff2c8', small),
    rank > 3 && form('M56 24L60 6L71 16L80 2L89 16L100 6L104 24Z', gold, small),
  );
};

/**
 * A new cloth needs only an entry in crests, but a new division needs both its number here and a
 * metal in metals.
 */
export const honours = {
  rays,
  spark,
  'card-light': cardLight,
  wing,
  crest,
  'crest-vip': vipCrest,
  'lamp-out': lampOut,
  ...group('banner', crests, (of) => banner(crests[of])),
  ...each('division', [1, 2, 3, 4, 5, 6], division),
};
