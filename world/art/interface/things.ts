// Things that a screen is about: letters, red packets, the wheel, the die, the circle of runes.
import { diamond, down, dusk, flat, form, line, lit, num, oval, plate, poly, round, slant, star } from './paint.ts';
import { around, gold, polar, skin, small, thin } from './skin.ts';

/** A letter: sealed while it is new, open and pale when it was read. */
const letter = (read: boolean) => () =>
  skin(
    84,
    84,
    null,
    read
      ? [
          form(poly('8 40 3, 42 10 5, 76 40 3, 76 70 6, 8 70 6'), '#a9a9c0', small),
          form(plate(16, 20, 52, 40, 4), '#e4e2ea', thin),
          line('M24 30L60 30M24 39L52 39', '#8e8ca8', 3),
          form(poly('8 42 2, 42 62 4, 76 42 2, 76 72 6, 8 72 6'), '#bfbdd2', small),
        ]
      : [
          form(plate(7, 18, 70, 50, 7), '#f4e4c0', { depth: 4, line: 2.4 }),
          line('M11 64L33 44M73 64L51 44', '#b89a6c', 2.4),
          form(poly('8 20 5, 76 20 5, 42 50 7'), '#fff4dc', small),
          form(oval(42, 47, 10.5), '#df5548', small),
          flat(star(42, 47, 5.6, 2.6, 5, 0.5), '#ffd9c9'),
        ],
  );

/** A red packet: sealed, or open with what is in it. */
const packet = (open: boolean) => () => {
  // An open packet is duller; the flap of the sealed one takes its lighter shade from this colour
  // too.
  const red = open ? '#a8434c' : '#d93a38';
  // For a sealed packet the first layer is false, which `skin` leaves out. For an open one the
  // sheet and coin come before the body, so its upper edge at 50 hides their lower parts: the coin
  // reaches down to 65. Both bodies end at 202, as 50 + 152 and 6 + 196.
  return skin(
    176,
    208,
    null,
    open && [
      form(plate(26, 4, 124, 90, 8), '#f4e4c0', small),
      form(oval(88, 40, 25), gold, { depth: 4, line: 2 }),
      flat(diamond(88, 40, 10), '#a06f2c'),
    ],
    form(plate(6, open ? 50 : 6, 164, open ? 152 : 196, 16), red, { depth: 6, line: 2.8 }),
    open
      ? line('M12 66C50 100 126 100 164 66', '#ffcf8a', 2.6, 0.8)
      : [
          form('M8 22C8 12 14 8 22 8L154 8C162 8 168 12 168 22L168 62C130 96 46 96 8 62Z', lit(red, 0.18), {
            depth: 4,
            line: 2.2,
          }),
          line('M11 60C48 92 128 92 165 60', '#ffcf8a', 2.6, 0.9),
          form(oval(88, 84, 24), gold, { depth: 4, line: 2.2 }),
          flat(diamond(88, 84, 9), '#8e5f28'),
        ],
  );
};

/**
 * One colour for each field, clockwise from the top. The wheel reads exactly eight, so a shorter
 * list would hand undefined to the shading.
 */
const fields = ['#ffcf6e', '#8fb4f5', '#f7e6c0', '#c3a2f2', '#f7e6c0', '#8fd6b4', '#f7e6c0', '#f59aa8'];

/**
 * Turns a point that `polar` wrote as text back into numbers, for shapes that want x and y apart.
 * It counts on a single space between them.
 */
const at = (text: string) => text.split(' ').map(Number);

/** The lucky wheel with its eight fields; the first one is at the top. */
function wheel() {
  const c = 320;
  // Half a field, 22.5 degrees. Reaching this far to both sides of its angle puts the first
  // field's middle, not its border, at the top.
  const half = Math.PI / 8;
  const field = (a: number, i: number) => {
    // A sector from the middle, with its arc running clockwise. The first field goes from about
    // 217 to 423 across, at a height of about 71.
    const d = `M${c} ${c}L${polar(c, c, 270, a - half)}A270 270 0 0 1 ${polar(c, c, 270, a + half)}Z`;
    // A field draws just the border where it begins; the one where it ends belongs to the next
    // field, so no border is drawn twice.
    return (
      flat(d, round(0.5, 0.5, 0.8, lit(fields[i], 0.35), dusk(fields[i], 0.1))) +
      line(`M${c} ${c}L${polar(c, c, 270, a - half)}`, '#7a4f22', 6) +
      line(`M${c} ${c}L${polar(c, c, 270, a - half)}`, '#f0c878', 3)
    );
  };
  // The radii go inwards from the rim at 308 to the dark ring at 277 and the fields at 270. The 24
  // lamps sit at 292, about the middle of the rim, three to a field.
  return skin(
    640,
    640,
    null,
    flat(oval(c, c + 10, 310), '#080a18', 0.45),
    form(oval(c, c, 308), '#d9a24a', { depth: 10, line: 3 }),
    flat(oval(c, c, 277), '#5a2f18'),
    around(8, field),
    line(oval(c, c, 270), '#5a2f18', 5, 0.7),
    flat(oval(c, c, 270), round(0.5, 0.5, 0.5, [0.8, '#3c1f30', 0], [1, '#3c1f30', 0.35])),
    around(24, (a) => {
      // The first lamp, at angle 0, comes out as 320 and 28, straight above the middle.
      const [x, y] = at(polar(c, c, 292, a));
      return (
        flat(oval(x, y, 14), round(0.5, 0.5, 0.5, [0, '#fff3c0', 0.8], [1, '#ffcf7a', 0])) +
        form(oval(x, y, 6.5), '#fff6d8', { depth: 1.6, line: 1.6 })
      );
    }),
  );
}

/** The hand of the wheel; it turns about its middle. */
const wheelHand = () =>
  skin(
    200,
    200,
    null,
    flat(oval(100, 106, 62), '#080a18', 0.4),
    form(poly('100 8 4, 126 62, 74 62', 5), '#e0483c', { depth: 4, line: 2.6 }),
    form(oval(100, 100, 56), '#e2bb70', { depth: 6, line: 2.6 }),
    flat(oval(100, 100, 43), '#0c0e1d') + flat(oval(100, 100, 41), down('#4d5aa6', '#2a3064')),
    form(star(100, 101, 30, 13, 5, 3), '#ffd985', { depth: 3, line: 2 }),
  );

/** A die that has just fallen. */
function die() {
  // The two radii make a dot look foreshortened: wide and low on the upper face, narrow and tall
  // on the sides.
  const pip = (x: number, y: number, rx: number, ry: number, colour = '#7a4f22') => flat(oval(x, y, rx, ry), colour);
  // The faces leave a gap, from 88 to 92 between the two sides, where the body shows as a worn
  // edge. The picture is fixed: one on top, four on the left, three on the right.
  return skin(
    180,
    190,
    null,
    flat(oval(92, 166, 74, 18), '#080a18', 0.45),
    form(poly('90 14, 160 48, 160 122, 90 162, 20 122, 20 48', 16), '#f3dfb2', { depth: 0, line: 3.4 }),
    flat(poly('92 88 4, 157 52 8, 157 120 12, 92 157 8', 8), slant('#dcb982', '#b98a55')),
    flat(poly('88 88 4, 23 52 8, 23 120 12, 88 157 8', 8), slant('#f6e6c2', '#e2c48e')),
    flat(poly('90 18 12, 154 49 8, 90 84 8, 26 49 8', 8), down('#fffaf0', '#fbeccb')),
    pip(90, 50, 14, 8, '#e0483c'),
    [
      [40, 78],
      [70, 94],
      [40, 114],
      [70, 132],
    ].map(([x, y]) => pip(x, y, 6.5, 8.5)),
    [
      [140, 76],
      [124, 104],
      [108, 134],
    ].map(([x, y]) => pip(x, y, 6.5, 8.5, '#5f3a1a')),
  );
}

/** A circle of signs cut into stone, on which runes are joined. */
function runeCircle() {
  const c = 270;
  const stone = '#8d86ba';
  // The signs are drawn around 0 0 and reach at most 12 pixels from it along either axis, so they
  // can be turned on the spot and fit the stone band between 226 and 256.
  const cuts = [
    'M-7 -11L-7 11M-7 -11L7 -3L-7 4',
    'M0 -12L0 12M0 -4L8 -11M0 -4L-8 -11',
    'M-6 -11L-6 11M6 -11L6 11M-6 -3L6 4',
    'M-7 11L0 -11L7 11',
    'M-6 -11L6 0L-6 11',
    'M0 -12L0 12M-7 -6L7 6',
  ];
  // A sign is turned about its own middle first and then moved to the circle, so its top points
  // outwards; the sixth, at 90 degrees, lies on its side at the right. Twenty places share six
  // signs, so the first two appear four times and the others three. Below, five neighbouring
  // points give a faint pentagon, and doubling the angle visits every second point, which gives
  // the star.
  return skin(
    540,
    540,
    null,
    flat(oval(c, c + 10, 259), '#080a18', 0.5),
    form(oval(c, c, 256), stone, { depth: 12, line: 3 }),
    flat(oval(c, c, 226), dusk(stone, 0.62)) + flat(oval(c, c + 2, 223), down(dusk(stone, 0.36), dusk(stone, 0.2))),
    around(
      20,
      (a, i) =>
        `<g transform="translate(${polar(c, c, 241, a)}) rotate(${num((a * 180) / Math.PI)})">${line(cuts[i % cuts.length], '#3b3560', 5, 0.6)}${line(cuts[i % cuts.length], '#8fe8ff', 2.2, 0.95)}</g>`,
    ),
    line(poly(around(5, (a) => `${polar(c, c, 166, a)} 0`).join(','), 0), '#8fe8ff', 7, 0.22),
    line(poly(around(5, (a) => `${polar(c, c, 166, a * 2)} 0`).join(','), 0), '#8fe8ff', 2.2, 0.6),
    line(oval(c, c, 166), '#8fe8ff', 2.2, 0.5),
    flat(oval(c, c, 150), round(0.5, 0.5, 0.5, [0, '#bff2ff', 0.55], [1, '#5aa7f0', 0])),
  );
}

/**
 * Letter and packet are called here to fix their state and give back the function that draws; the
 * others are such functions already, so nothing is drawn until an entry is called.
 */
export const things = {
  letter: letter(false),
  'letter-read': letter(true),
  packet: packet(false),
  'packet-open': packet(true),
  wheel,
  'wheel-hand': wheelHand,
  die,
  'rune-circle': runeCircle,
};
