// The small drawn things of the interface: camps, jobs, currencies, the tabs of the bottom bar
// and the entrances of the home screen. Each is a drawing in a square of 100×100, light included.
// To add one, write its layers into its table, from back to front: three to six forms are enough,
// the light does the rest.

import { accents, type Camp, camps } from '../colours.ts';
import {
  brush,
  diamond,
  down,
  dusk,
  flat,
  form,
  line,
  lit,
  oval,
  type Placement,
  place,
  plate,
  poly,
  round,
  slant,
  star,
} from './paint.ts';
import type { Layer } from './skin.ts';

/**
 * Builds tables of layered drawings: badges for camps and jobs, coins, and pictures for places and
 * features. Colours, shading presets and a few movable shapes come first and are reused
 * throughout. Camp and job signs stay private and are exported only after being shrunk onto a
 * round glass or a six-sided plate; the other drawings are exported bare. Everything is computed
 * once while the module loads, so the values are finished layers and not functions as in the
 * buttons and controls, and a constant has to stand above the first table that uses it.
 */
const steel = '#cdd7ec';
/**
 * Also colours the guard and pommel of each sword, so a change here reaches the attack badge, the
 * battle tab and the arena, war and record pictures. The key `gold` in `currencies` is a separate
 * thing; inside that table the bare name still means this colour.
 */
const gold = '#f3c14f';
/**
 * For staffs, hafts, beams and also written lines. The handle in `notice` spells out the same
 * value itself and will not follow a change made here.
 */
const wood = '#a9703f';
/**
 * Sword grips and the side pockets of the bag. The foot of the cup in `ranks` repeats the value as
 * a literal and stays as it is when this changes.
 */
const leather = '#b06a3c';
/**
 * Sheets and pages; `mail` also derives the fold lines of its envelope from it with dusk(), so
 * they darken along with it.
 */
const paper = '#f4e4c0';
const red = '#df5548';
const sky = '#4fa8ee';
const leaf = '#5cc887';
/**
 * `summon` lightens this by 0.55 for the bright side of its crystal, so both sides shift together
 * when it changes.
 */
const violet = '#9d7df0';
/**
 * The lid in `gift` and the fold lines in `invite` are computed from this, one lighter and the
 * other darker.
 */
const pink = '#ea6a9f';
const stone = '#9aa5cb';
/**
 * Lit windows, lamps and sparkles. It is not the `glow` of buttons.ts, which has a slightly
 * different value.
 */
const glow = '#ffe7a8';

/**
 * For narrow parts laid on a larger form. buttons.ts uses another `thin`, the one from skin.ts, so
 * a change here leaves the round buttons alone. The object is shared by many calls and must not be
 * modified; where one drawing needs something extra, spread it into a new object, as sword() does
 * with `small`.
 */
const thin = { depth: 2.5, line: 2.5 };
/**
 * The same outline as `thin` with a little more depth, 3 instead of 2.5.
 */
const small = { depth: 3, line: 2.5 };
/**
 * It sets no `line`, so forms drawn with it keep the default width of form(). The sword takes only
 * the rim colour from it and combines that with the depth and line of `small`.
 */
const cool = { depth: 5, rim: '#7fc4ff' }; // metal and stone catch the evening sky on their right

// ---- things that several emblems share ---------------------------------------------------

/** A sword through the middle, point up, then turned; `blade` is the colour of its metal. */
function sword(where: Placement, blade = steel) {
  // Moves the outline itself before it is painted. form() therefore shades the sword in its final
  // position, and the light does not turn along with the blade, as it would if the finished layers
  // were rotated.
  const put = (d: string) => place(d, where);
  // The order hides the joints. The blade ends at y = 70 and the grip starts at 74; the guard
  // comes later and covers that gap, since it reaches from about 69 to 77 at the blade's edges.
  // The pommel, centred on 94 with radius 5.5, likewise covers the end of the grip at 92. The
  // groove must follow the blade, or the blade would hide it. The pommel reaches 99.5, so an
  // upright sword at full scale just fits into the square.
  return [
    form(put(plate(46, 74, 8, 18, 3)), leather, thin),
    form(put(poly('50 2 2, 58 14 3, 57 70 1, 43 70 1, 42 14 3')), blade, { ...small, rim: cool.rim }),
    line(put('M50 16L50 62'), dusk(blade, 0.3), 2.4),
    form(put(poly('30 66 4, 50 70 4, 70 66 4, 72 74 4, 50 78 6, 28 74 4')), gold, thin),
    form(put(oval(50, 94, 5.5)), gold, thin),
  ];
}
/** A drawing in the square of 100 as one that goes anywhere. */
const at = (d: string) => (x: number, y: number, size: number) => place(d, { x: x - 50, y: y - 50, scale: size / 50 });
/**
 * Called with a centre and half a height: this outline runs from 0 to 100, so size 50 is its
 * natural scale. In the guard badge shield(50, 50, 43) is scaled by 0.86 and reaches from y = 7 to
 * 93, and the blue one with size 22 on top, centred on 48, from 26 to 70.
 */
const shield = at(poly('50 0 10, 90 14 12, 87 60 25, 50 100 8, 13 60 25, 10 14 12'));
/**
 * The outline fills only 12 to 88 of the height, so a heart comes out lower than a shield of the
 * same size. With size 42 the scale is 0.84 and the heart is about 64 high, not 84.
 */
const heart = at(
  'M50 88C30 74 8 58 8 36C8 22 18 12 31 12C39 12 46 16 50 23C54 16 61 12 69 12C82 12 92 22 92 36C92 58 70 74 50 88Z',
);
/**
 * A plain path at its final place in the square, unlike the two movable shapes above; to move it,
 * pass it through place().
 */
const drop = 'M50 12C57 31 75 45 75 64C75 79 64 89 50 89C36 89 25 79 25 64C25 45 43 31 50 12Z';
/**
 * The orange inner flame in `campSigns` is a path of its own, drawn to fit inside this one. If
 * this outline is changed, the inner one has to be adjusted by hand.
 */
const flame =
  'M54 8C57 26 77 38 77 62C77 80 65 91 50 91C35 91 23 80 23 64C23 53 29 45 35 38C36 46 39 51 44 51C41 36 44 20 54 8Z';
/**
 * Used at full size as the thunder sign and at 0.84 on the energy coin. There its height from 8 to
 * 93 shrinks to about 15 to 86, which stays inside the coin's edge at 7 and 93.
 */
const bolt = poly('57 8, 25 55, 46 55, 38 93, 77 42, 55 42, 67 8', 3);
/**
 * The crescent opens to the right, and the small star of the dark camp, centred on (72, 36), is
 * placed in that opening. Changing the curve on the inner side may make the two collide.
 */
const moon = 'M60 10C36 8 13 27 13 53C13 76 33 92 56 90C69 89 80 82 86 71C74 75 58 72 50 59C42 45 46 23 60 10Z';

/** A cut gem seen from the side, with its facets. */
function gem(x: number, y: number, size: number, colour: string) {
  // Each facet goes through the same centre and size as the outline, so the pieces keep their fit
  // at any scale. The rounding of 0.1 leaves the corners practically sharp; with more of it, gaps
  // would open where neighbouring facets meet.
  const facet = (corners: string, fill: string, opacity = 1) => flat(at(poly(corners, 0.1))(x, y, size), fill, opacity);
  // Slightly larger than the facets together: its lower tip is at 95 and theirs at 92, its widest
  // points are at 2.5 and 97.5 against 5 and 95. What sticks out remains as a border around the
  // stone.
  const outline = at(poly('22.5 19, 77.5 19, 97.5 44, 50 95, 2.5 44', 5))(x, y, size);
  // The facets do the shading here, so the base form gets almost no depth and no shine. They go
  // from lightest at the upper left to darkest at the lower right, which puts the light at the
  // upper left; the white streak must be last to lie over them. The outline grows with the stone
  // but never drops below 2: size 46 gives 3.22, while 27 would give 1.89 and is raised to 2.
  return [
    form(outline, colour, { depth: 0.1, line: Math.max(2, size * 0.07), shine: 0 }),
    facet('23.5 21, 39 45, 5 45', lit(colour, 0.75)),
    facet('23.5 21, 76.5 21, 61 45, 39 45', lit(colour, 0.5)),
    facet('76.5 21, 95 45, 61 45', lit(colour, 0.15)),
    facet('5 45, 39 45, 50 92', lit(colour, 0.25)),
    facet('39 45, 61 45, 50 92', colour),
    facet('61 45, 95 45, 50 92', dusk(colour, 0.35)),
    facet('30 25, 45 25, 40 35, 26 35', '#ffffff', 0.75),
  ];
}

// ---- camps and jobs ----------------------------------------------------------------------

const campSigns: Record<Camp, Layer> = {
  water: [form(drop, '#d3f1ff', small), line('M37 64C37 73 43 78 50 79', '#ffffff', 5, 0.9)],
  fire: [
    form(flame, '#ffe2a6', small),
    flat('M51 52C54 62 64 65 64 76C64 84 58 88 50 88C42 88 36 84 36 76C36 67 47 64 51 52Z', '#ff8a3c'),
  ],
  wind: [
    form(brush('6 46 4, 32 50 13, 62 48 17, 80 32 15, 68 14 12, 50 22 4'), '#dcffe6', small),
    form(brush('22 70 4, 44 68 12, 66 65 15, 86 72 13, 82 90 10, 66 88 3'), '#dcffe6', small),
  ],
  thunder: form(bolt, accents.thunder, small),
  light: [
    form(star(50, 50, 47, 27, 8, 2), '#fff0b8', small),
    form(oval(50, 50, 17), '#ffffff', { ...small, outline: '#e09a2c' }),
  ],
  dark: [form(moon, accents.dark, small), form(star(72, 36, 18, 8, 4, 1), '#ffffff', thin)],
  chaos: [
    [0, 120, 240].map((turn) =>
      form(place(brush('50 52 8, 66 48 18, 77 32 18, 66 12 14, 45 10 2'), { turn }), '#ffdbea', small),
    ),
    form(oval(50, 50, 9), '#fff3c9', thin),
  ],
};

/** A lamp glass in the camp's colour with its sign. */
function lampGlass(camp: Camp) {
  const colour = camps[camp];
  // The light camp's glass is darkened more than the others, by 0.52 instead of 0.42, which sets
  // its pale star off more strongly.
  const deep = dusk(colour, camp === 'light' ? 0.52 : 0.42);
  // Three discs of radius 49, 45.5 and 40 leave a dark rim of 3.5 and a coloured ring of 5.5
  // around the glass. The sign is shrunk to 73 of 100, and the shift of 13.5 is half of what
  // remains, so both numbers must change together to keep it centred. Its outlines shrink too,
  // from 2.5 to about 1.8. The reflection comes last and therefore lies over the sign as well.
  return [
    flat(oval(50, 50, 49), dusk(colour, 0.86)),
    flat(oval(50, 50, 45.5), slant(lit(colour, 0.45), colour, dusk(colour, 0.4))),
    flat(oval(50, 50, 40), round(0.42, 0.36, 0.7, lit(deep, 0.2), deep, dusk(deep, 0.4))),
    ['<g transform="translate(13.5 13.5) scale(0.73)">', campSigns[camp], '</g>'],
    flat('M17 38C21 23 34 13 49 12C36 17 25 26 21 39Z', '#ffffff', 0.35),
  ];
}
/**
 * A new member of Camp fails to compile until `campSigns` has a sign for it, and then gets its
 * badge here by itself. The names are widened to string, so the compiler does not catch a misspelt
 * camp when a badge is looked up. The flower has room for six petals at 60 degrees each; it takes
 * the first six colours in the order of `camps`, so reordering that object changes the petals. The
 * hub of radius 7 is painted last and covers their inner tips, which end 4 from the middle.
 */
export const campBadges: Record<string, Layer> = {
  ...Object.fromEntries((Object.keys(campSigns) as Camp[]).map((camp) => [camp, lampGlass(camp)])),
  /** All camps together: a flower of their lights. */
  all: [
    flat(oval(50, 50, 49), '#1b1d3a'),
    flat(oval(50, 50, 45.5), slant('#fff0c4', '#d9b067', '#8a5f2c')),
    flat(oval(50, 50, 39.5), round(0.42, 0.36, 0.7, '#4a5590', '#2b3262', '#1d2247')),
    Object.values(camps)
      .slice(0, 6)
      .map((colour, i) =>
        form(place('M50 46C41 38 40 27 50 17C60 27 59 38 50 46Z', { turn: i * 60 }), colour, { depth: 2.5, line: 2 }),
      ),
    form(oval(50, 50, 7), '#fff3c9', thin),
  ],
};

/**
 * Each entry pairs the colour of the plate with the sign that lies on it. The keys are plain
 * strings, so no missing job is reported. In `assassin` the three blades come from one outline:
 * for d = -20, 0 and 20 the shift is (-19, -11), none and (19, 11), and the scale 0.79, 0.95 and
 * 0.79, so the middle one is largest and the lower right one lies on top.
 */
const jobSigns: Record<string, [colour: string, sign: Layer]> = {
  all: ['#6f7fc4', form(star(50, 50, 46, 17, 4, 4), '#fff0c4', { depth: 5, line: 3 })],
  attack: ['#d8604f', sword({ turn: 42, scale: 0.94 })],
  assassin: [
    '#8a6bd6',
    [-20, 0, 20].map((d) =>
      form(
        place(brush('84 10 2, 64 30 11, 40 62 12, 18 92 2'), {
          x: d * 0.95,
          y: d * 0.55,
          scale: 0.95 - Math.abs(d) * 0.008,
        }),
        steel,
        small,
      ),
    ),
  ],
  control: [
    '#4a8fe0',
    [
      form(place(plate(45, 30, 10, 66, 4), { turn: 38 }), wood, thin),
      form(star(68, 30, 31, 15, 4, 3), '#bfe6ff', small),
      form(star(24, 30, 12, 5, 4, 1), glow, thin),
    ],
  ],
  guard: ['#d2a13c', [form(shield(50, 50, 43), steel, { depth: 5, line: 3 }), form(shield(50, 48, 22), sky, small)]],
  priest: [
    '#4fb67c',
    [
      form(heart(50, 51, 42), '#fff0dc', { depth: 5, line: 3 }),
      flat(poly('43 28, 57 28, 57 41, 70 41, 70 55, 57 55, 57 68, 43 68, 43 55, 30 55, 30 41, 43 41', 2), '#3da56c'),
    ],
  ],
};

/** An enamel plate with the tool of the trade. */
function enamel([colour, sign]: [colour: string, sign: Layer]) {
  // The six-sided outline spans the full height at size 50, and place() shrinks it towards the
  // middle. Size 46.5 therefore reaches from 3.5 to 96.5 and size 40 from 10 to 90, and the three
  // plates stay concentric.
  const plateOf = (size: number) => place(poly('50 0, 95 25, 95 75, 50 100, 5 75, 5 25', 12), { scale: size / 50 });
  // Only the innermost plate takes the job's colour; the dark rim and the brass border are the
  // same for all jobs. The sign is reduced to 70 of 100 and moved by 15, half of the remainder,
  // which keeps it in the middle. As with the camps, the finished layers are scaled, outlines
  // included.
  return [
    flat(plateOf(50), dusk('#8a6a3a', 0.75)),
    flat(plateOf(46.5), slant(glow, '#c99a4e', '#7c5528')),
    flat(plateOf(40), slant(dusk(colour, 0.22), dusk(colour, 0.5), dusk(colour, 0.68))),
    ['<g transform="translate(15 15) scale(0.7)">', sign, '</g>'],
  ];
}
/**
 * In this callback `plate` is the pair of colour and sign and hides the imported function of that
 * name. A job added to `jobSigns` needs nothing further to get its badge.
 */
export const jobBadges: Record<string, Layer> = Object.fromEntries(
  Object.entries(jobSigns).map(([job, plate]) => [job, enamel(plate)]),
);

// ---- currencies --------------------------------------------------------------------------

export const currencies = {
  gold: [
    form(oval(50, 50, 44), gold, { depth: 7 }),
    form(oval(50, 50, 32), '#f9d472', { depth: -3, line: 2, outline: '#c07a22', shine: 0.3 }),
    flat(star(50, 50, 28, 9, 4, 1) + place(star(50, 50, 18, 9, 4, 1), { turn: 45 }), '#b36b1c'),
    line('M23 38C27 29 35 23 44 21', '#ffffff', 4, 0.8),
  ],
  diamond: gem(50, 50, 46, '#4cc4f4'),
  energy: [
    form(oval(50, 50, 43), '#3fa7d8', { depth: 6 }),
    form(place(bolt, { scale: 0.84 }), '#ffe35c', { depth: 4 }),
  ],
} satisfies Record<string, Layer>;

// ---- the bottom bar ----------------------------------------------------------------------

const lamp = (x: number, y: number, w: number, h: number) => flat(plate(x, y, w, h, w / 2), glow);

/**
 * Layers overlap on purpose, so their order matters: in `home` the middle house comes after the
 * two side houses and covers 6 px of each, and the windows follow the walls they shine from. In
 * `battle` one sword is drawn at -42 and then again at 42 degrees, the second crossing over the
 * first. The check with `satisfies` keeps the exact names in the type, so a wrong key is an error
 * for whoever uses this table; `currencies` and `features` work the same way.
 */
export const places = {
  home: [
    form(plate(12, 52, 26, 38, 3), '#8d9ad0', small),
    form(poly('6 54, 25 32, 44 54', 3), '#5a72c4', small),
    form(plate(62, 56, 26, 34, 3), '#8d9ad0', small),
    form(poly('56 58, 75 38, 94 58', 3), '#5a72c4', small),
    form(plate(32, 38, 36, 54, 3), '#d3d8f2', small),
    form(poly('24 42, 50 6, 76 42', 4), '#e0785a', { depth: 4, line: 3 }),
    flat('M41 92L41 76C41 64 59 64 59 76L59 92Z', '#7a4a2a'),
    lamp(45, 48, 10, 13),
    lamp(20, 64, 8, 11),
    lamp(72, 67, 8, 11),
  ],
  bag: [
    line('M36 22C36 6 64 6 64 22', '#6a3c20', 7),
    form(plate(14, 46, 18, 34, 8), leather, small),
    form(plate(68, 46, 18, 34, 8), leather, small),
    form('M24 40C24 24 34 16 50 16C66 16 76 24 76 40L78 82C78 90 73 93 66 93L34 93C27 93 22 90 22 82Z', '#cc8249', {
      depth: 6,
    }),
    form('M22 40C22 24 34 14 50 14C66 14 78 24 78 40C78 54 66 60 50 60C34 60 22 54 22 40Z', '#e39b58', small),
    form(plate(42, 50, 16, 20, 4), gold, thin),
    flat(plate(46.5, 57, 7, 7, 2), '#7a4a2a'),
  ],
  heroes: [
    form('M46 22C48 6 66 0 84 6C78 12 82 20 90 24C76 26 70 34 66 42Z', red, small),
    form(
      'M16 62C12 34 28 18 50 18C72 18 88 34 84 62L80 86C78 92 70 94 64 90L60 68L40 68L36 90C30 94 22 92 20 86Z',
      steel,
      cool,
    ),
    flat(
      'M24 56C34 50 44 52 48 58L48 66L28 68C25 66 24 62 24 56ZM76 56C66 50 56 52 52 58L52 66L72 68C75 66 76 62 76 56Z',
      '#2b3260',
    ),
    form(poly('46 16, 54 16, 56 62, 50 76, 44 62', 3), gold, thin),
    flat(oval(38, 61, 3.4), '#9fe0ff'),
    flat(oval(62, 61, 3.4), '#9fe0ff'),
  ],
  battle: [sword({ turn: -42 }), sword({ turn: 42 })],
  trials: [
    form(poly('24 92, 29 40, 71 40, 76 92', 3), stone, cool),
    form(
      poly('20 44, 20 20, 32 20, 32 28, 44 28, 44 20, 56 20, 56 28, 68 28, 68 20, 80 20, 80 44', 2),
      '#b4bde0',
      small,
    ),
    flat('M38 92L38 70C38 54 62 54 62 70L62 92Z', '#4a3a8c'),
    flat('M43 92L43 72C43 61 57 61 57 72L57 92Z', down('#d8c2ff', '#8c63e6')),
    line('M50 20L50 4', '#7a4a2a', 4),
    form(poly('52 3, 78 8, 52 16', 2), red, thin),
  ],
  cross: [
    form(oval(50, 50, 33), sky, { depth: 6 }),
    flat(
      'M26 40C34 30 46 34 48 42C50 50 40 52 38 60C36 66 28 64 24 56ZM58 26C70 28 78 38 78 50C70 54 60 50 60 42C60 36 56 32 58 26ZM50 68C58 62 68 66 70 70C64 78 54 82 46 80C44 76 46 71 50 68Z',
      '#8fe0a4',
    ),
    form(brush('18 64 3, 10 76 7, 30 78 8, 62 62 9, 88 36 8, 90 22 6, 76 26 2'), gold, thin),
    form(star(20, 22, 14, 6, 4, 1), '#fff3c9', thin),
  ],
  guild: [
    form(plate(10, 8, 80, 9, 4), wood, thin),
    form(poly('20 14, 80 14, 80 78, 50 94, 20 78', 3), '#4b6fd0', { depth: 5 }),
    flat(poly('26 18, 30 18, 30 76, 50 87, 70 76, 70 18, 74 18, 74 79, 50 92, 26 79', 1), gold),
    form(shield(50, 47, 20), '#fff0dc', small),
    form(star(50, 46, 11, 5, 5, 1), red, { depth: 1.5, line: 1.5 }),
  ],
} satisfies Record<string, Layer>;

// ---- entrances into features -------------------------------------------------------------

export const features = {
  mail: [
    form(plate(10, 24, 80, 56, 7), paper, { depth: 5 }),
    line('M14 76L40 52M86 76L60 52', dusk(paper, 0.4), 3),
    form(poly('11 26, 89 26, 50 62', 7), '#fff4dc', small),
    form(oval(50, 58, 12), red, small),
    flat(star(50, 58, 6.5, 3, 5, 0.5), '#ffd9c9'),
  ],
  friends: [
    form('M50 92C50 72 56 60 70 60C84 60 94 72 94 92Z', leaf, small),
    form(oval(70, 42, 17), '#f6cfa6', small),
    form('M52 42C50 26 60 20 72 21C84 22 90 32 88 44C82 40 80 36 78 34C70 38 60 38 52 42Z', '#8a4f2c', thin),
    form('M4 94C4 70 14 58 32 58C50 58 60 70 60 94Z', sky, { depth: 4 }),
    form(oval(32, 38, 20), '#fbd9b4', small),
    form('M11 40C9 20 20 12 34 13C48 14 56 24 53 42C48 38 46 34 44 30C34 34 22 34 11 40Z', '#f0b24a', thin),
    flat(oval(25, 42, 2.6, 3.6) + oval(39, 42, 2.6, 3.6) + oval(66, 46, 2.6, 3.6) + oval(78, 46, 2.6, 3.6), '#3a2430'),
    line('M29 49C31 51 33 51 35 49M70 52C71 53.5 73 53.5 74 52', '#b0604a', 2),
  ],
  ranks: [
    form('M30 16C8 12 8 44 34 48L36 40C22 36 20 24 31 24Z', gold, thin),
    form('M70 16C92 12 92 44 66 48L64 40C78 36 80 24 69 24Z', gold, thin),
    form(plate(30, 80, 40, 13, 4), '#b06a3c', small),
    form(poly('44 58, 56 58, 60 82, 40 82', 2), gold, small),
    form('M26 10L74 10C76 38 70 62 50 64C30 62 24 38 26 10Z', gold, { depth: 6 }),
    flat(star(50, 34, 13, 6, 5, 1.5), '#fff6d8'),
  ],
  tasks: [
    form(plate(20, 12, 60, 80, 6), paper, { depth: 5 }),
    form(plate(14, 6, 72, 14, 7), '#e5c48d', small),
    line('M50 36L70 36M50 54L70 54M50 72L64 72', '#a9743f', 5),
    line('M29 36L34 41L42 31M29 54L34 59L42 49', '#3da56c', 5),
    flat(oval(35, 72, 4), '#c9a06a'),
  ],
  shop: [
    form(plate(18, 42, 64, 50, 4), '#c98a54', small),
    flat(plate(26, 58, 20, 34, 2), '#6a3c20'),
    flat(plate(54, 58, 20, 18, 2), glow),
    [0, 1, 2, 3, 4].map((i) =>
      form(
        `M${12 + i * 15.2} 12L${27.2 + i * 15.2} 12L${27.2 + i * 15.2} 40C${27.2 + i * 15.2} 52 ${12 + i * 15.2} 52 ${12 + i * 15.2} 40Z`,
        i % 2 ? '#fff0dc' : red,
        thin,
      ),
    ),
    form(plate(8, 6, 84, 10, 5), gold, thin),
  ],
  events: [
    form(plate(12, 18, 76, 72, 8), '#fff0dc', { depth: 5 }),
    form('M12 40L12 26C12 20 16 18 20 18L80 18C84 18 88 20 88 26L88 40Z', red, small),
    form(plate(28, 8, 9, 20, 4), steel, thin),
    form(plate(63, 8, 9, 20, 4), steel, thin),
    form(star(50, 64, 20, 9, 5, 3), gold, small),
  ],
  gift: [
    form(plate(16, 44, 68, 48, 5), pink, { depth: 5 }),
    form(plate(10, 30, 80, 20, 5), lit(pink, 0.15), small),
    form(plate(42, 30, 16, 62, 1), gold, { depth: 2, line: 0 }),
    form('M50 30C36 30 20 26 22 14C24 4 44 8 50 28Z', gold, small),
    form('M50 30C64 30 80 26 78 14C76 4 56 8 50 28Z', gold, small),
    form(oval(50, 28, 7), glow, thin),
  ],
  recharge: [
    gem(28, 62, 27, '#b98cff'),
    gem(73, 62, 27, '#ff8fb4'),
    gem(50, 44, 38, '#4cc4f4'),
    form(star(82, 20, 13, 5, 4, 1), '#fff3c9', thin),
  ],
  summon: [
    form(poly('18 92, 26 78, 74 78, 82 92', 3), stone, small),
    form(poly('50 4, 72 32, 64 74, 36 74, 28 32', 4), violet, { depth: 5 }),
    flat(poly('50 9, 50 70, 39 70, 32 33', 1), lit(violet, 0.55), 0.8),
    form(star(20, 30, 12, 5, 4, 1), glow, thin),
    form(star(82, 46, 10, 4, 4, 1), glow, thin),
  ],
  signin: [
    form(plate(14, 14, 72, 76, 8), '#eef2ff', { depth: 5 }),
    form('M14 36L14 22C14 16 18 14 22 14L78 14C82 14 86 16 86 22L86 36Z', sky, small),
    line('M32 64L45 77L70 48', '#3da56c', 11),
    line('M30 8L30 22M70 8L70 22', '#e8ecfa', 7),
  ],
  chat: [
    form('M40 40L88 40C94 40 96 44 96 50L96 72C96 78 92 80 88 80L86 94L72 80L46 80C40 80 38 76 38 70Z', leaf, small),
    form(
      'M14 10L70 10C78 10 82 14 82 20L82 48C82 56 78 58 70 58L40 58L22 74L22 58L14 58C8 58 6 54 6 48L6 20C6 14 8 10 14 10Z',
      '#eef2ff',
      {
        depth: 4,
      },
    ),
    [26, 44, 62].map((x) => flat(oval(x, 34, 5), '#5a72c4')),
  ],
  settings: [
    form(star(50, 50, 46, 35, 8, 7), steel, cool),
    form(oval(50, 50, 27), '#aebbdc', { depth: -3, line: 2, shine: 0.2 }),
    flat(oval(50, 50, 14), '#2b3260'),
    flat(oval(50, 50, 9), glow),
  ],
  arena: [
    sword({ turn: -40, scale: 0.92, y: -4 }),
    sword({ turn: 40, scale: 0.92, y: -4 }),
    form(shield(50, 56, 32), '#5a86e0', { depth: 5 }),
    form(star(50, 53, 17, 8, 5, 2), gold, small),
  ],
  market: [
    line('M50 14L50 84', '#8a5a34', 7),
    form(plate(30, 82, 40, 11, 5), gold, small),
    form(brush('10 30 5, 30 24 8, 50 20 9, 70 24 8, 90 30 5'), gold, thin),
    line('M14 32L6 56M14 32L28 56M86 32L72 56M86 32L94 56', '#d7a64c', 2.6),
    form('M2 56L32 56C32 72 2 72 2 56Z', steel, small),
    form('M68 56L98 56C98 72 68 72 68 56Z', steel, small),
    form(oval(17, 50, 8), gold, thin),
    gem(83, 49, 9, '#4cc4f4'),
  ],
  gallery: [
    form('M50 26C38 14 22 12 6 16L6 84C22 80 38 82 50 92C62 82 78 80 94 84L94 16C78 12 62 14 50 26Z', '#7a52c8', small),
    form('M50 28C40 18 26 16 13 18L13 76C26 74 40 76 50 85Z', paper, small),
    form('M50 28C60 18 74 16 87 18L87 76C74 74 60 76 50 85Z', '#fff4dc', small),
    flat(heart(70, 44, 11), red),
    line('M22 34L40 38M22 46L40 50M22 58L40 62M62 64L78 60', '#c09a66', 4),
  ],
  wheel: [
    form(oval(50, 52, 43), gold, { depth: 6 }),
    [0, 1, 2, 3, 4, 5].map((i) =>
      flat(
        place('M50 50L33 20C44 14 56 14 67 20Z', { turn: i * 60, y: 2 }),
        [red, '#fff0dc', sky, '#fff0dc', violet, '#fff0dc'][i],
      ),
    ),
    form(oval(50, 52, 11), gold, thin),
    form(poly('40 2, 60 2, 50 26', 3), red, thin),
  ],
  mine: [
    form(place(plate(45, 14, 10, 84, 4), { turn: 40, x: 4, y: 2 }), wood, small),
    form(place(brush('2 40 2, 22 22 11, 50 15 16, 78 22 11, 98 40 2'), { turn: 40, x: 4, y: 2 }), steel, { depth: 4 }),
    gem(21, 62, 19, '#5fe0b8'),
  ],
  pass: [
    form(poly('10 30, 32 48, 50 14, 68 48, 90 30, 80 78, 20 78', 5), gold, { depth: 6 }),
    form(plate(18, 76, 64, 14, 5), '#e0943a', small),
    gem(50, 60, 13, '#ff6f8f'),
    form(oval(10, 26, 6.5) + oval(50, 11, 6.5) + oval(90, 26, 6.5), '#fff0dc', thin),
  ],
  notice: [
    form('M18 40L30 38L34 84C30 90 22 88 21 82Z', '#a9703f', small),
    form('M34 34L80 10L84 70L34 58C24 58 12 56 12 46C12 36 24 34 34 34Z', '#f0a04a', { depth: 5 }),
    form(oval(82, 40, 10, 32), glow, small),
    line('M60 28L62 52', '#fff0dc', 4, 0.7),
  ],
  invite: [
    form(plate(20, 6, 60, 64, 5), '#fff4dc', small),
    flat(heart(50, 32, 14), red),
    form(poly('8 38 4, 50 68 6, 92 38 4, 92 92 7, 8 92 7'), pink, { depth: 5 }),
    line('M14 86L40 64M86 86L60 64', dusk(pink, 0.3), 3),
  ],
  bounty: [
    form(plate(16, 8, 68, 86, 5), paper, { depth: 5 }),
    form(plate(27, 26, 46, 42, 3), '#d7b283', { depth: -2, line: 2, shine: 0.1 }),
    flat('M34 68C34 56 40 51 50 51C60 51 66 56 66 68ZM36 30L44 36L56 36L64 30L62 44C60 52 40 52 38 44Z', '#5b3a6e'),
    flat(oval(45, 42, 2.4) + oval(55, 42, 2.4), glow),
    line('M32 80L56 80', wood, 5),
    form(oval(50, 11, 6), red, thin),
    form(star(74, 80, 17, 8, 5, 2), gold, small),
  ],
  presets: [
    form(plate(8, 12, 84, 78, 9), '#4b6fd0', { depth: 5 }),
    [0, 1, 2].map((row) =>
      [0, 1, 2].map((x) => flat(oval(25 + x * 19, 33 + row * 19, 7), (row + x) % 2 ? '#2f4794' : glow)),
    ),
    form(poly('70 4, 90 4, 90 48, 80 38, 70 48', 2), red, small),
  ],
  welfare: [
    line('M50 2L50 12', gold, 4),
    form(plate(34, 10, 32, 10, 4), gold, thin),
    form('M50 18C78 18 90 32 90 48C90 64 78 78 50 78C22 78 10 64 10 48C10 32 22 18 50 18Z', '#ea5a48', { depth: 6 }),
    flat('M50 19C64 26 64 70 50 77C36 70 36 26 50 19Z', '#ffb45e', 0.75),
    form(plate(34, 76, 32, 9, 4), gold, thin),
    line('M42 87L42 97M50 87L50 99M58 87L58 97', gold, 4),
  ],
  forge: [
    form(
      poly('6 46, 30 46, 30 40, 88 40, 88 54, 66 62, 66 76, 78 82, 78 92, 24 92, 24 82, 38 76, 38 64', 4),
      '#7f8cc0',
      cool,
    ),
    form(place(plate(46, 20, 8, 60, 3), { turn: 58, x: 10, y: -24 }), wood, thin),
    form(place(plate(34, 6, 32, 22, 5), { turn: 58, x: 22, y: -22, scale: 0.9 }), steel, small),
    form(star(34, 26, 14, 5, 4, 1), glow, thin),
  ],
  boss: [
    form('M24 36C8 34 4 20 8 6C16 18 26 18 36 22ZM76 36C92 34 96 20 92 6C84 18 74 18 64 22Z', '#e8d3ae', small),
    form(
      'M50 18C76 18 86 34 84 54C82 66 74 70 72 78C70 90 62 94 50 94C38 94 30 90 28 78C26 70 18 66 16 54C14 34 24 18 50 18Z',
      '#8a5ad0',
      {
        depth: 6,
        rim: '#ff9fd8',
      },
    ),
    flat('M26 48L46 56C44 66 30 66 26 48ZM74 48L54 56C56 66 70 66 74 48Z', '#fff07a'),
    flat(poly('36 76, 64 76, 60 84, 55 79, 50 85, 45 79, 40 84', 1), '#fff6e0'),
  ],
  skill: [
    form('M50 20C38 10 20 10 8 16L8 82C20 76 38 76 50 86C62 76 80 76 92 82L92 16C80 10 62 10 50 20Z', violet, {
      depth: 5,
    }),
    line('M50 22L50 84', '#3a2a7c', 3),
    form(star(50, 46, 22, 10, 5, 2), '#ffe08a', small),
  ],
  packet: [
    form(plate(20, 6, 60, 88, 8), '#e0403c', { depth: 6 }),
    form('M20 14C20 10 24 6 28 6L72 6C76 6 80 10 80 14L80 30C66 44 34 44 20 30Z', '#f06a52', small),
    form(oval(50, 42, 13), gold, small),
    flat(diamond(50, 42, 5), '#8e5f28'),
  ],
  war: [
    sword({ turn: 38 }),
    sword({ turn: -38 }),
    form(poly('50 34 8, 72 42 6, 68 66 12, 50 80 6, 32 66 12, 28 42 6'), '#c8453f', small),
    flat(star(50, 56, 11, 5, 5, 1), glow),
  ],
  defence: [
    form(poly('50 4 10, 90 16 10, 86 60 24, 50 96 8, 14 60 24, 10 16 10'), sky, { depth: 6 }),
    form(poly('50 22 6, 74 30 6, 70 56 16, 50 76 5, 30 56 16, 26 30 6'), '#dfeaff', small),
  ],
  record: [
    form(plate(18, 10, 64, 80, 6), paper, { depth: 5 }),
    line('M32 30L68 30M32 46L68 46', wood, 5),
    sword({ turn: 52, scale: 0.9 }),
  ],
  crew: [
    form(poly('14 24 3, 50 10 5, 86 24 3, 86 34 3, 14 34 3'), '#6a7fd0', small),
    [22, 44, 66].map((x) => form(plate(x, 34, 12, 42, 2), '#e4e0ee', thin)),
    form(plate(12, 76, 76, 14, 4), gold, small),
  ],
  pioneer: [
    form('M22 60C22 38 34 24 50 24C66 24 78 38 78 60Z', '#f0b24a', { depth: 6 }),
    form(plate(12, 58, 76, 13, 6), '#e49a34', small),
    form(oval(50, 40, 12), '#fff6d8', small),
    form('M34 71L66 71L60 90L40 90Z', '#fbd9b4', small),
  ],
  convoy: [
    form(plate(14, 34, 60, 32, 5), wood, { depth: 5 }),
    form('M16 36C20 8 68 8 72 36Z', '#fff0dc', small),
    line('M74 60L94 54', '#7a4a24', 6),
    [30, 62].map((x) => [form(oval(x, 76, 13), '#8a5a34', small), flat(oval(x, 76, 4.5), gold)]),
  ],
} satisfies Record<string, Layer>;
