// The small emoji: paper lanterns in every mood.
import { dusk, flat, form, line, oval, plate, poly, star } from './paint.ts';
import { gold, group, skin, thin } from './skin.ts';

/**
 * Every eye and mouth below takes this one tone for its main strokes, so a change here reaches all
 * the moods at once.
 */
const dark = '#3a2430';

/**
 * Each entry is finished markup on the 64 by 64 lantern, made once when the module loads and
 * shared by the moods that use it. Pairs sit evenly about x 32, as 24 and 40 do. The hearts come
 * from a map and need join(''), since moods takes strings and not arrays.
 */
const eyes = {
  open:
    flat(oval(24, 33, 3, 4.2) + oval(40, 33, 3, 4.2), dark) +
    flat(oval(23, 31.5, 1.1) + oval(39, 31.5, 1.1), '#ffffff'),
  glad: line('M20 34C21 29 27 29 28 34M36 34C37 29 43 29 44 34', dark, 2.6),
  shut: line('M20 33C22 36 26 36 28 33M36 33C38 36 42 36 44 33', dark, 2.6),
  wink: flat(oval(24, 33, 3, 4.2), dark) + line('M36 33L44 33', dark, 2.8),
  cross: line('M19 28L28 32M45 28L36 32', dark, 2.6) + flat(oval(25, 35, 2.6, 3) + oval(39, 35, 2.6, 3), dark),
  wide: flat(oval(23, 32, 5.4) + oval(41, 32, 5.4), '#ffffff') + flat(oval(23, 32, 2.2) + oval(41, 32, 2.2), dark),
  hearts: [23, 41]
    .map((x) =>
      flat(
        `M${x} 39C${x - 8} 33 ${x - 7} 26 ${x - 3} 26C${x - 1} 26 ${x} 28 ${x} 29C${x} 28 ${x + 1} 26 ${x + 3} 26C${x + 7} 26 ${x + 8} 33 ${x} 39Z`,
        '#e0304c',
      ),
    )
    .join(''),
  stars: flat(star(23, 32, 6.6, 3, 5, 0.5) + star(41, 32, 6.6, 3, 5, 0.5), '#fff6d8'),
  shades:
    flat(poly('15 28 2, 49 28 2, 47 38 5, 35 38 5, 32 32 1, 29 38 5, 17 38 5'), dark) +
    line('M20 31L25 31M37 31L42 31', '#8d9ad6', 2),
  up: flat(oval(24, 31, 3, 4) + oval(40, 31, 3, 4), dark) + line('M36 24L44 22', dark, 2.4),
};

const mouths = {
  smile: line('M26 42C29 46 35 46 38 42', dark, 2.6),
  laugh: flat('M23 40L41 40C41 50 23 50 23 40Z', dark) + flat('M27 46C30 43 34 43 37 46C34 49 30 49 27 46Z', '#ff8a7e'),
  flat: line('M27 44L37 44', dark, 2.6),
  sad: line('M26 46C29 42 35 42 38 46', dark, 2.6),
  round: flat(oval(32, 45, 3.6, 4.6), dark),
  small: line('M30 44C31 45.5 33 45.5 34 44', dark, 2.4),
};

/**
 * x and y mark the upper tip and the drop ends 12 lower, so tear(21, 37) runs from 37 to 49,
 * beneath an eye drawn around 33.
 */
const tear = (x: number, y: number) =>
  form(
    `M${x} ${y}C${x + 4} ${y + 6} ${x + 5} ${y + 12} ${x} ${y + 12}C${x - 5} ${y + 12} ${x - 4} ${y + 6} ${x} ${y}Z`,
    '#8fd8ff',
    {
      depth: 1,
      line: 1,
    },
  );

const blush = flat(oval(18, 40, 4.4, 2.6) + oval(46, 40, 4.4, 2.6), '#ff7a6a', 0.55);

/**
 * The first item colours the lantern and the rest are laid on in the order given, so tears come
 * after the eyes they fall from. The string key lets a lookup of an unknown mood pass the
 * compiler.
 */
const moods: Record<string, [colour: string, ...face: string[]]> = {
  smile: ['#ffc94d', eyes.open, mouths.smile, blush],
  laugh: ['#ffc94d', eyes.glad, mouths.laugh],
  love: ['#ff9d8a', eyes.hearts, mouths.smile],
  wink: ['#ffc94d', eyes.wink, mouths.smile, blush],
  cool: ['#8fd0a0', eyes.shades, mouths.smile],
  star: ['#b99af0', eyes.stars, mouths.laugh],
  shy: ['#ffb09a', eyes.shut, mouths.small, blush],
  cry: ['#9cc4f0', eyes.shut, mouths.sad, tear(21, 37), tear(43, 37)],
  angry: ['#f0694c', eyes.cross, mouths.sad],
  shock: ['#a9b4e0', eyes.wide, mouths.round],
  sleep: ['#8c8fd6', eyes.shut, mouths.round, line('M47 8L55 8L47 16L55 16', '#ffffff', 2.4)],
  think: ['#ffd67a', eyes.up, mouths.flat],
  sweat: ['#ffc94d', eyes.open, mouths.flat, tear(50, 14)],
  meh: ['#c8cde0', eyes.shut, mouths.flat],
};

/**
 * The globe reaches down to 57.5 while the lower cap starts at 54, so the cap must follow the
 * globe to cover its end. The face comes last, or the ribs would run across it.
 */
const emoji = ([colour, ...face]: [colour: string, ...face: string[]]) =>
  skin(
    64,
    64,
    null,
    form(plate(25, 3, 14, 8, 3), gold, thin),
    form(oval(32, 35, 26, 22.5), colour, { depth: 4, line: 2 }),
    line('M17 17C10 28 10 42 17 53M47 17C54 28 54 42 47 53', dusk(colour, 0.25), 1.4, 0.5),
    form(plate(24, 54, 16, 7, 3), gold, thin),
    face,
  );

export const emojis = group('emoji', moods, (mood) => emoji(moods[mood]));
