// Marks: small signs on other things that say new, locked, chosen, how many, how far, whose.
import { campBadges, currencies, jobBadges } from './emblems.ts';
import { across, diamond, down, dusk, flat, form, line, lit, num, oval, plate, poly, round, star } from './paint.ts';
import { each, group, type Layer, margins, nest, night, skin } from './skin.ts';

const redDot = () =>
  skin(28, 28, null, [
    flat(oval(14, 14, 14), '#2b0a16', 0.9),
    form(oval(14, 14, 10.5), '#f4523f', { depth: 2.5, line: 1.2 }),
    flat(oval(10.6, 10, 2.6, 2), '#ffffff', 0.85),
  ]);

/** A red dot with room for a number. */
function badge() {
  const layer = nest(40, 32, 16);
  return skin(40, 32, margins(0, 17), [
    layer(0, '#2b0a16'),
    layer(2, down('#ff8a70', [0.3, '#d03a32'], '#b32c2c')),
    line('M15 4L25 4', '#ffffff', 1.8, 0.55),
  ]);
}

/** Small lamps that count: grades, pages, waves. */
function pip({ on = false } = {}) {
  const lamp = on
    ? form(diamond(12, 12, 8.5), '#ffd985', { depth: 2, line: 0.8 })
    : flat(diamond(12, 12, 9), down('#2b3156', '#4a5488'));
  return skin(24, 24, null, [flat(diamond(12, 12, 12, 12, 3), night), lamp]);
}

/** The light around a round thing that is selected: a camp, a portrait. It is half as wide again. */
const halo = () =>
  skin(96, 96, null, [
    flat(oval(48, 48, 48), round(0.5, 0.5, 0.5, [0, '#ffcf7a', 0], [0.62, '#ffcf7a', 0.75], [1, '#ffcf7a', 0])),
    line(oval(48, 48, 35), '#5b3714', 6.5),
    line(oval(48, 48, 35), down('#fff2cb', '#f0bf5e'), 4),
  ]);

/** The dark plate under an amount: currencies, counts, levels on pictures. */
const countPlate = () => skin(48, 28, margins(0, 16), [flat(plate(0, 0, 48, 28, 10), '#0b0d1c', 0.82)]);

function lock() {
  const shackle = 'M30 46L30 32C30 6 70 6 70 32L70 46';
  return skin(48, 48, null, [
    '<g transform="scale(0.48)">',
    line(shackle, '#3a2412', 19) + line(shackle, across('#eef2ff', '#8d9ac6'), 10),
    form(plate(16, 42, 68, 52, 12), '#f0bf5e', { depth: 6, line: 4 }),
    flat(oval(50, 62, 8) + poly('46 62, 54 62, 57 82, 43 82', 2), '#5b3714'),
    '</g>',
  ]);
}

const starColours = { gold: '#ffcd45', violet: '#c07bff', red: '#ff5f4e', moon: '#a8d8ff', empty: '#3a4168' };
const starShape = star(50, 54, 50, 25, 5, 8);
const moonShape = 'M62 8C36 6 12 27 12 54C12 78 33 95 57 92C72 90 84 82 90 70C76 74 60 71 52 58C44 44 48 22 62 8Z';

/** How far a hero has come is told by stars: gold to 5, violet to 10, red to 15, then moons. */
function level(kind: keyof typeof starColours) {
  const solid = { depth: 9, line: 7, shine: 0.7 };
  const sign =
    kind === 'moon'
      ? form(moonShape, starColours.moon, solid) + form(star(76, 34, 19, 8, 4, 2), '#fff3c9', { depth: 3, line: 4 })
      : kind === 'empty'
        ? form(starShape, starColours.empty, { depth: -4, line: 6, shine: 0, outline: '#151932' })
        : form(starShape, starColours[kind], solid);
  return skin(32, 32, null, `<g transform="translate(2.2 2) scale(0.275)">${sign}</g>`);
}

/** A drawing of a hundred units, with a little air around it. */
const drawn = (drawing: Layer, air = 0) =>
  skin(
    48,
    48,
    null,
    `<g transform="translate(${num(48 * air)} ${num(48 * air)}) scale(${num(0.48 * (1 - air * 2))})">`,
    drawing,
    '</g>',
  );

/** The state of a server as a small lamp. */
const lamp = (colour: string) => () =>
  skin(
    28,
    28,
    null,
    flat(oval(14, 14, 14), round(0.5, 0.5, 0.5, [0, colour, 0.8], [1, colour, 0])),
    form(oval(14, 14, 7.5), colour, { depth: 2, line: 1.6 }),
  );

/** A strip on the corner of a cell: new, recommended. */
const flag = (colour: string) => () =>
  skin(
    64,
    30,
    [0, 14, 0, 8],
    flat(poly('0 0 6, 64 0 3, 55 15 2, 64 30 3, 0 30 6', 3), dusk(colour, 0.7)),
    flat(poly('1.5 1.5 5, 60 1.5 2, 52 15 2, 60 28.5 2, 1.5 28.5 5', 3), down(lit(colour, 0.3), dusk(colour, 0.2))),
  );

/** The seal on what has been claimed; its word is drawn by the screen. */
const stamp = () =>
  skin(
    112,
    56,
    null,
    line(plate(4, 4, 104, 48, 10), '#6fce6c', 3.5, 0.85),
    line(plate(10, 10, 92, 36, 6), '#6fce6c', 1.3, 0.6),
  );

/** The sign that a tap goes on. */
const onward = () => skin(40, 32, null, form(poly('4 6, 36 6, 20 28', 4), '#ffd985', { depth: 3, line: 2 }));

/** From what is now to what comes next. */
const onto = () =>
  skin(
    64,
    44,
    null,
    [4, 26].map((x, i) =>
      form(
        poly(`${x} 4, ${x + 13} 4, ${x + 31} 22, ${x + 13} 40, ${x} 40, ${x + 15} 22`, 3),
        i ? '#ffd985' : '#c99a4e',
        {
          depth: 3,
          line: 2,
        },
      ),
    ),
  );

const metals = ['#ffc94d', '#c3cee8', '#d98d5a'];

/** The medal of the first three places; its number is drawn by the screen. */
const medal = (metal: string) =>
  skin(
    64,
    72,
    null,
    form(poly('14 2, 30 2, 36 30, 22 34', 2), '#c8453f', { depth: 2, line: 1.8 }),
    form(poly('50 2, 34 2, 28 30, 42 34', 2), '#4a69b4', { depth: 2, line: 1.8 }),
    form(star(32, 45, 27, 23, 12, 3), metal, { depth: 4, line: 2 }),
    flat(oval(32, 44, 17), dusk(metal, 0.42)),
    flat(oval(32, 45, 15.5), down(dusk(metal, 0.2), lit(metal, 0.25))),
  );

/** The seal of a side that won or lost; its sign is drawn by the screen. */
const verdict = (colour: string) => () =>
  skin(
    64,
    64,
    null,
    form(star(32, 32, 31, 26, 14, 3), colour, { depth: 4, line: 2 }),
    flat(oval(32, 32, 20.5), dusk(colour, 0.55)),
    flat(oval(32, 32.5, 19), down(dusk(colour, 0.3), lit(colour, 0.08))),
  );

export const marks = {
  'red-dot': redDot,
  badge,
  pip,
  'pip-on': () => pip({ on: true }),
  'count-plate': countPlate,
  lock,
  halo,
  ...group('star', starColours, level),
  ...group('camp', campBadges, (camp) => drawn(campBadges[camp])),
  ...group('job', jobBadges, (job) => drawn(jobBadges[job])),
  ...group('currency', currencies, (of) => drawn(currencies[of], 0.06)),
  'server-smooth': lamp('#62cf74'),
  'server-busy': lamp('#ff9a3c'),
  'server-mend': lamp('#8d96b8'),
  'server-closed': lamp('#c9403a'),
  'flag-red': flag('#e0483c'),
  'flag-green': flag('#3fa86a'),
  stamp,
  onward,
  onto,
  ...each('medal', [1, 2, 3], (place) => medal(metals[place - 1])),
  'verdict-won': verdict('#ffc94d'),
  'verdict-lost': verdict('#8d98c4'),
};
