// Stands: where heroes, monsters and goods stand.
import {
  across,
  clip,
  diamond,
  down,
  dusk,
  flat,
  form,
  line,
  lit,
  oval,
  palette,
  plate,
  poly,
  round,
} from './paint.ts';
import { night, skin, thin } from './skin.ts';

/** A place on the 3×3 grid of the battlefield, on our side or theirs. */
function spot({ foe = false } = {}) {
  // The colour tints both outlines and the faint fill; the dark base ring is the same for either
  // side.
  const colour = foe ? '#ff9a7a' : '#8fd0ff';
  // Scales both radii about one fixed centre, so all rings stay concentric and keep the same
  // flattened shape. At 1 the ring is 108 by 44 and leaves 2 pixels free on each side of the 112
  // by 48 picture; much more than 1 would be cut off.
  const ring = (r: number) => oval(56, 24, 54 * r, 22 * r);
  return skin(112, 48, null, [
    flat(ring(1), palette.ink, 0.34),
    line(ring(0.96), colour, 2.4, 0.75),
    line(ring(0.78), colour, 1.2, 0.5),
    flat(ring(0.74), colour, 0.12),
  ]);
}

/** A place of the line-up that the tactic closes. */
const spotShut = () =>
  skin(
    112,
    48,
    null,
    flat(oval(56, 24, 54, 22), night, 0.5),
    line(oval(56, 24, 52, 21), '#59608a', 2, 0.8),
    line('M46 19L66 29M66 19L46 29', '#7d86b4', 3.4, 0.85),
  );

/** A cell of the small 3 × 3 board that stands for a tactic: free for a hero or closed. */
const cell = (open: boolean) => () =>
  open
    ? skin(
        28,
        28,
        null,
        flat(plate(0, 0, 28, 28, 7), '#5b3714'),
        flat(plate(1.5, 1.5, 25, 25, 5.5), down('#fff2cb', [0.4, '#f8d88e'], '#d6a550')),
        flat(diamond(14, 14, 6), '#a06f2c', 0.55),
      )
    : skin(
        28,
        28,
        null,
        flat(plate(0, 0, 28, 28, 7), night),
        flat(plate(1.5, 1.5, 25, 25, 5.5), down('#1b2040', '#2c3360')),
      );

/** A round stone on which a figure stands, with a ring in the colour of the metal; it grows in height only. */
const podium = (metal: string) => () => {
  // The outlines below use 120 as the middle, which is half of `w`; changing the width alone would
  // make the stone lopsided.
  const [w, stone] = [240, '#8d86ba'];
  // The side of the stone, from the middle line of its top at 34 down to a curved foot whose
  // lowest point is `foot`. With 0 and 140 the straight edges run to 112 and the curve touches 140
  // at the middle. The straight upper edge never shows, as the oval top is painted over it.
  const wall = (inset: number, foot: number) =>
    `M${inset} 34L${inset} ${foot - 28}C${inset} ${foot - 8} 60 ${foot} 120 ${foot}C180 ${foot} ${w - inset} ${foot - 8} ${w - inset} ${foot - 28}L${w - inset} 34Z`;
  // The margins keep the curves out of the part that stretches: the top oval ends at 68, within
  // the upper 72, and the foot begins to bend at 112, within the lower 40. Only rows 72 to 100,
  // where the walls are straight, grow. The side margins take 238 of the 240 columns. Each dark
  // shape lies under one 2 pixels smaller, which leaves a rim.
  return skin(
    w,
    140,
    [72, 119, 40, 119],
    flat(wall(0, 140), '#14172b'),
    flat(wall(2, 138), across(dusk(stone, 0.2), [0.3, stone], [0.6, dusk(stone, 0.3)], dusk(stone, 0.62))),
    flat(oval(120, 34, 120, 34), '#14172b'),
    flat(oval(120, 34, 118, 32), down(lit(stone, 0.75), lit(stone, 0.25))),
    line(oval(120, 34, 100, 25.5), dusk(metal, 0.45), 5),
    line(oval(120, 33.5, 100, 25.5), metal, 2.6),
  );
};

/** The broad round stone on which one hero or beast is looked at. */
const dais = () => {
  // Here `foot` is where the arc begins, not its lowest point as on the podium. The horizontal
  // radius is half the distance between the ends, so the arc is half an ellipse and hangs below
  // them by its vertical radius: inset 10 and foot 95 give 67.5, so it reaches 162.5.
  const wall = (inset: number, foot: number) =>
    `M${inset} 72L${inset} ${foot}A${310 - inset} ${70 - inset / 4} 0 0 0 ${620 - inset} ${foot}L${620 - inset} 72Z`;
  // The radii 300 and 298 of the top belong to the wall insets 10 and 12, since 310 less the inset
  // is the radius; change them together or the sides no longer meet the top. The bright ring sits
  // one pixel above its dark twin, which then shows as a shadow under it.
  return skin(
    620,
    172,
    null,
    flat(oval(310, 98, 308, 72), night, 0.45),
    flat(wall(10, 95), '#14172b'),
    flat(wall(12, 93), across('#7d76aa', [0.3, '#a39cc9'], [0.65, '#6c6699'], '#494673')),
    flat(oval(310, 72, 300, 68), '#14172b'),
    flat(oval(310, 72, 298, 66.5), down('#dcd6f2', '#a7a0cf')),
    line(oval(310, 72, 252, 55), '#7d5a26', 6),
    line(oval(310, 71, 252, 55), down('#fff2cb', '#e4b965'), 3.2),
    flat(oval(310, 72, 220, 47), round(0.5, 0.5, 0.5, [0, '#fff6d8', 0.75], [1, '#fff6d8', 0])),
  );
};

/** A board on which goods stand, with the light of the lamps on its upper side. */
const shelf = () =>
  skin(
    240,
    44,
    [0, 60, 0, 60],
    flat(plate(10, 30, 220, 14, 7), '#080a18', 0.45),
    [34, 184].map((x) =>
      form(poly(`${x} 24, ${x + 22} 24, ${x + 17} 42, ${x + 5} 42`, 3), '#c39248', { depth: 3, line: 1.6 }),
    ),
    flat(plate(0, 2, 240, 28, 8), '#2a1710'),
    flat(plate(2, 4, 236, 24, 6), down('#d79a62', [0.34, '#a8683f'], [0.4, '#7c4830'], '#5a3224')),
    line('M10 6.2L230 6.2', '#ffe3b0', 1.6, 0.7),
    line('M14 20L226 20', '#3c2018', 1, 0.5),
  );

/** The light that falls on a thing on a shelf. */
const lamplight = () =>
  skin(
    180,
    180,
    null,
    flat(
      poly('58 0 0, 122 0 0, 180 166 0, 0 166 0', 0),
      down([0, '#ffe7a8', 0], [0.35, '#ffe7a8', 0.2], [1, '#ffcf7a', 0.06]),
    ),
    flat(oval(90, 164, 84, 13), round(0.5, 0.5, 0.5, [0, '#ffe7a8', 0.6], [1, '#ffcf7a', 0])),
  );

/** A slab of the dice board. */
const slab = (colour: string) => () =>
  skin(
    96,
    92,
    null,
    flat(plate(1, 8, 94, 84, 16), '#0c0e1d', 0.85),
    flat(plate(3, 14, 90, 75, 14), dusk(colour, 0.5)),
    flat(plate(3, 4, 90, 74, 14), down(lit(colour, 0.5), colour)),
    line(plate(5, 6, 86, 70, 12), lit(colour, 0.9), 1.8, 0.6),
    flat(plate(13, 13, 70, 56, 10), dusk(colour, 0.28), 0.5),
  );

/** A storey of the trial tower: an open hall between two pillars; the next one stands on it. */
function storey() {
  // The hall, windows, floor and lamps have coordinates of their own made for this size, so they
  // don't follow when these numbers change.
  const [w, h] = [640, 208];
  const stone = '#7f79ae';
  // This outline serves three times: as dark ground, as the clip for all that is inside, and,
  // without its closing Z, as a line that leaves the lower edge open.
  const hall = `M70 188L70 70C70 36 96 18 132 18L508 18C544 18 570 36 570 70L570 188Z`;
  // Each entry is x, y and width. Some bricks reach beyond the wall, which runs from 12 to 628,
  // and are cut there by the clip: the first starts at 4 and loses 8 pixels.
  const bricks = [
    [4, 34, 40],
    [20, 66, 30],
    [6, 104, 36],
    [596, 30, 36],
    [604, 72, 30],
    [594, 116, 40],
  ].map(([x, y, wide]) => flat(plate(x, y, wide, 15, 4), dusk(stone, 0.3), 0.6));
  // `x` is the middle of the window, which reaches 34 pixels to each side; for 190 that is 156 to
  // 224.
  const window = (x: number) => {
    const d = `M${x - 34} 142L${x - 34} 76C${x - 34} 56 ${x - 18} 44 ${x} 44C${x + 18} 44 ${x + 34} 56 ${x + 34} 76L${x + 34} 142Z`;
    // The sky fills the same outline over the frame, and the bars come last so that they stand
    // before it.
    return (
      form(d, '#55508a', { depth: 0, line: 4 }) +
      flat(d, down('#2a2f66', [0.6, '#6a5a9c'], '#d99a8c')) +
      line(`M${x} 46L${x} 142M${x - 34} 94L${x + 34} 94`, '#3b3766', 4)
    );
  };
  // Painted from back to front: glow, chain, body, roof. The roof's tip at 35 hides the end of the
  // chain at 44. The glow reaches 58 pixels around, past the hall's edge, and relies on the clip
  // to be cut off.
  const lamp = (x: number) => [
    flat(oval(x, 60, 58), round(0.5, 0.5, 0.5, [0, '#ffdf9a', 0.7], [1, '#ffb95a', 0])),
    line(`M${x} 18L${x} 44`, '#2a2033', 3),
    form(poly(`${x - 10} 46, ${x + 10} 46, ${x + 13} 70, ${x - 13} 70`, 3), '#ffd985', { depth: 2, line: 2 }),
    form(poly(`${x - 15} 46, ${x} 35, ${x + 15} 46`, 2), '#b98a43', { depth: 2, line: 1.8 }),
  ];
  // The group opened after the dark hall is closed by the lone '</g>' further down, so these
  // layers must keep their order; whatever stands between them is clipped to the hall. The floor
  // slab comes after it and covers the hall's lower edge at 188.
  return skin(
    w,
    h,
    null,
    flat(plate(10, 0, w - 20, h, 0), '#14172b'),
    flat(
      plate(12, 0, w - 24, h, 0),
      across(dusk(stone, 0.12), [0.14, lit(stone, 0.12)], [0.6, dusk(stone, 0.14)], dusk(stone, 0.5)),
    ),
    `<g clip-path="${clip(plate(12, 0, w - 24, h))}">${bricks.join('')}</g>`,
    `${flat(hall, '#14172b')}<g clip-path="${clip(hall)}">`,
    flat(plate(70, 18, 500, 170), down('#39386e', [0.7, '#54508c'], '#6a6298')),
    [190, 320, 450].map(window),
    flat(plate(70, 150, 500, 40), down('#7a71a8', '#8f86b8')),
    line('M70 151L570 151', '#c9bfe6', 2, 0.5),
    [126, 514].map(lamp),
    '</g>',
    line(hall.replace('Z', ''), '#b0a8d8', 2.5, 0.7),
    flat(plate(0, 184, w, 24, 6), '#14172b'),
    flat(plate(2, 186, w - 4, 20, 5), down(lit(stone, 0.7), [0.4, lit(stone, 0.2)], dusk(stone, 0.3))),
  );
}

/** A mine: the adit in its hill, with what is dug there in its colour. */
const pit = (ore: string) => () => {
  // `x` and `y` are the middle of the foot and `w` is half its width. The lean moves the shoulders
  // by its full amount and the tip by 1.4 times as much, while the foot stays: the first crystal,
  // at 38 with a lean of -12, has its tip at 21.2.
  const gem = (x: number, y: number, w: number, h: number, lean: number) =>
    form(
      poly(
        `${x - w} ${y} 1, ${x - w * 0.8 + lean} ${y - h * 0.72} 2, ${x + lean * 1.4} ${y - h} 2, ${x + w + lean} ${y - h * 0.68} 2, ${x + w} ${y} 1`,
      ),
      ore,
      thin,
    );
  const beam = (d: string) => form(d, '#b9773f', thin);
  // The order gives the depth: the first three crystals rise from behind the hill, which covers
  // the middle of their feet, and the last four stand before it. The lintel follows the posts to
  // cover their upper ends.
  return skin(
    190,
    148,
    null,
    flat(oval(95, 134, 92, 13), '#0c0e1d', 0.45),
    flat(oval(95, 70, 94, 66), round(0.5, 0.5, 0.5, [0, ore, 0.5], [1, ore, 0])),
    gem(38, 84, 9, 62, -12),
    gem(60, 62, 10, 56, -4),
    gem(142, 74, 11, 66, 10),
    form(poly('6 134 6, 16 98 8, 42 74 8, 62 48 10, 98 38 12, 130 54 10, 150 82 8, 176 100 10, 184 134 6'), '#7f78ac', {
      depth: 7,
      line: 2.8,
    }),
    line('M40 78L54 96L46 118M134 58L126 74M158 90L148 106L156 122', '#4a4678', 2.4, 0.7),
    flat('M64 134L64 88C64 66 126 66 126 88L126 134Z', '#171a33'),
    flat(oval(95, 116, 28, 24), round(0.5, 0.6, 0.5, [0, '#ffc46a', 0.95], [1, '#ff9a3c', 0])),
    beam(plate(58, 82, 11, 53, 2)),
    beam(plate(121, 82, 11, 53, 2)),
    beam(poly('52 74 3, 138 74 3, 138 87 3, 52 87 3')),
    line('M80 136L90 112M110 136L100 112', '#c3cee8', 2.6),
    gem(24, 134, 8, 30, -4),
    gem(40, 136, 6, 20, 3),
    gem(160, 136, 9, 32, 5),
    gem(146, 137, 6, 18, -2),
  );
};

/**
 * Nothing is drawn here: every entry is a function that draws when called. `cell`, `podium`,
 * `slab` and `pit` are called once to fix their variant and return that function, while `spot`
 * goes in as it is and falls back on its default, our side.
 */
export const stands = {
  spot,
  'spot-foe': () => spot({ foe: true }),
  'spot-shut': spotShut,
  cell: cell(false),
  'cell-on': cell(true),
  'podium-1': podium('#ffc94d'),
  'podium-2': podium('#c3cee8'),
  'podium-3': podium('#d98d5a'),
  dais,
  shelf,
  lamplight,
  slab: slab('#8d86ba'),
  'slab-blue': slab('#6f9fe0'),
  'slab-gold': slab('#e8b458'),
  'slab-red': slab('#d9706a'),
  storey,
  'pit-copper': pit('#f0a060'),
  'pit-silver': pit('#b4c8f4'),
  'pit-jade': pit('#5fdcae'),
  'pit-star': pit('#d58cff'),
};
