// The short sounds, each written on an empty sheet on which a beat is a second. The city's sounds are glass, silk
// strings and wood; all pitched ones keep to D major's five notes, so that they suit every tune.

import type { Camp } from '../colours.ts';
import { bell, celesta, chime, cymbal, gong, taiko, wood } from './drums.ts';
import { abyss, current, drops, flames, rift, sparks, steel, thump, whoosh } from './noises.ts';
import { type Manner, Sheet } from './score.ts';
import type { Chance, Hall, Instrument, Noise, Samples } from './sound.ts';
import { choir, flute, harp, horn, strings, zither } from './strings.ts';

interface Hand {
  /** Plays notes. */
  ring(instrument: Instrument, notes: string, gain?: number, manner?: Manner): void;
  /** Lays a noise at a moment. */
  put(samples: Samples, seconds?: number, gain?: number): void;
  random: Chance;
}

/**
 * Writes one sound through the hand it is given and returns nothing; it runs anew for each sheet
 * that is asked for.
 */
type Write = (hand: Hand) => void;

/**
 * Turns a `Write` into a `Noise`. Nothing is synthesised here: the work waits until `sheet` is
 * called, so building the whole table of effects at load costs little.
 */
function effect(
  seconds: number,
  write: Write,
  { level = -16, hall = 'room', wet = 0.25 }: { level?: number; hall?: Hall; wet?: number } = {},
): Noise {
  return {
    level,
    sheet(name) {
      // At tempo 60 a beat lasts one second, so a single bar of `seconds` beats makes the sheet
      // exactly that long, and the times in the note strings and in `put` can both be read as
      // seconds.
      const sheet = new Sheet({ name, tempo: 60, bars: 1, meter: seconds, hall, loops: false });
      write({
        // The manner is spread last, so what a sound passes wins over these defaults: `{ force:
        // 0.3 }` replaces the 0.6 and leaves `wet` and `sway` as they are.
        ring: (instrument, notes, gain = 1, manner = {}) =>
          sheet.play(instrument, notes, { gain, wet, sway: 0, force: 0.6, ...manner }),
        put: (samples, at = 0, gain = 1) => sheet.put(samples, at, gain, gain, wet),
        random: sheet.random,
      });
      return sheet;
    },
  };
}

/**
 * The keys do double duty: `perCamp` walks them to name the sounds, and the Record type makes the
 * compiler demand an entry for each camp, here and in `calls`.
 */
const camps: Record<Camp, Write> = {
  water: ({ put, random }) => {
    put(whoosh(0.5, 2600, 420, random, { turn: 0.12, q: 0.7 }), 0, 1.5);
    put(drops(16, 0.75, random), 0.03, 0.5);
    put(thump(85, 0.3, random), 0, 0.5);
  },
  fire: ({ put, random }) => {
    put(thump(70, 0.4, random, 3), 0, 0.8);
    put(flames(0.95, random), 0, 1.3);
    put(sparks(42, 0.9, random), 0.03, 0.9);
  },
  wind: ({ put, ring, random }) => {
    put(whoosh(0.3, 900, 4800, random, { q: 2.4 }), 0, 1.5);
    put(whoosh(0.34, 5200, 1100, random, { q: 2.4 }), 0.14, 1.5);
    put(whoosh(0.5, 1300, 3400, random, { q: 3 }), 0.3, 0.8);
    ring(flute, '-:.08 A6:.12 D7:.3', 0.16);
  },
  thunder: ({ put, random }) => {
    put(sparks(60, 0.16, random, 4200), 0, 2.2);
    put(current(0.42, random), 0.02, 0.35);
    put(thump(58, 0.7, random, 4), 0.03, 1);
    put(flames(0.8, random), 0.05, 0.7);
  },
  light: ({ put, ring, random }) => {
    ring(chime, 'D6+F#6+A6+D7:.8', 0.5, { late: 0.028 });
    ring(bell, 'D5:.5', 0.4);
    put(whoosh(0.7, 3000, 9000, random, { turn: 0.15, q: 0.9 }), 0, 0.5);
    put(thump(110, 0.2, random), 0, 0.4);
  },
  dark: ({ put, ring, random }) => {
    put(abyss(58, 0.9, random), 0, 0.9);
    put(whoosh(0.4, 300, 1700, random, { turn: 0.85 }), 0, 0.9);
    // D4 against Eb4 is a semitone, about 17 Hz apart, and that rough beating is the menace. Eb
    // lies outside the five notes the other bells and chimes here keep to.
    ring(bell, '-:.3 D4+Eb4:.4', 0.3);
  },
  chaos: ({ put, random }) => {
    put(rift(0.7, random), 0, 0.7);
    put(abyss(83, 0.6, random), 0.04, 0.4);
    put(sparks(24, 0.6, random, 2100), 0, 0.9);
    put(thump(64, 0.4, random, 3), 0, 0.7);
  },
};

/** A hero answers without words: a breath of voice and the own light; `open` is how bright the voice is. */
const calls: Record<Camp, [voice: string, light: string, open: number]> = {
  water: ['A4:.3 D5:.7', 'A5:.15 D6:.2 E6:.6', 0.45],
  fire: ['D4:.2 A4:.7', 'D5:.12 A5:.12 F#5:.6', 0.95],
  wind: ['E5:.2 F#5:.2 B4:.6', 'B5:.12 E6:.12 F#6:.6', 0.3],
  thunder: ['D4:.15 D5:.7', 'D6:.08 D5:.08 A6:.6', 1],
  light: ['F#4:.3 A4:.8', 'F#6:.15 A6:.15 D7:.6', 0.7],
  dark: ['D4:.4 B3:.7', 'B4:.2 F#5:.2 D5:.6', 0.2],
  chaos: ['Eb4:.3 A4:.7', 'A5:.1 Eb6:.1 D6:.6', 0.8],
};

/**
 * `make` runs at once for each camp, so `camps` and whatever `make` reads must be defined above
 * the table. The prefix 'fight' and the camp 'water' give the key `fight_water`.
 */
const perCamp = (prefix: string, make: (camp: Camp) => Noise) =>
  Object.fromEntries((Object.keys(camps) as Camp[]).map((camp) => [`${prefix}_${camp}`, make(camp)]));

/**
 * Entries are looked up by key, and in a literal like this a later key replaces an equal earlier
 * one. The single `fight_` sounds below the spread would therefore override a camp of the same
 * name.
 */
export const effects: Record<string, Noise> = {
  // Hands on the interface
  ty_onclick: effect(
    0.22,
    ({ ring }) => {
      ring(wood, 'D6:.1', 0.8);
      ring(celesta, 'A6:.1', 0.35, { force: 0.3 });
    },
    { level: -21, wet: 0.12 },
  ),
  ty_switch: effect(
    0.42,
    ({ put, ring, random }) => {
      put(whoosh(0.26, 900, 3400, random, { q: 0.9 }), 0, 0.8);
      ring(harp, '-:.05 A5+D6:.2', 0.4, { late: 0.045 });
    },
    { level: -19 },
  ),
  ty_tishi: effect(0.8, ({ ring }) => ring(celesta, 'A5:.09 E6:.4', 0.8), { level: -20, hall: 'city' }),

  // Things won and made
  gold: effect(
    0.7,
    ({ put, random }) => {
      // The gaps of 0.07 and 0.09 s are uneven and the middle strike is the highest and loudest,
      // so the three ring as loose coins and not as a rhythm. The last one ends at 0.58 s, inside
      // the 0.7 s sheet.
      for (const [at, pitch, gain] of [
        [0, 3100, 0.6],
        [0.07, 3700, 0.8],
        [0.16, 3350, 0.5],
      ])
        put(steel(pitch, 0.42, random), at, gain);
    },
    { level: -19 },
  ),
  ty_obtain: effect(
    1.3,
    ({ put, ring, random }) => {
      ring(celesta, 'D5:.07 F#5 A5 D6:.09 F#6+A6:.6', 0.6);
      // The rest of 0.3 s meets the last celesta chord: three notes of 0.07 and one of 0.09 come
      // before it. Change one string and the other has to follow.
      ring(zither, '-:.3 D5+A5+D6:.6', 0.4, { late: 0.02 });
      put(whoosh(0.8, 3500, 8500, random, { turn: 0.4, q: 0.8 }), 0.1, 0.28);
    },
    { hall: 'city', level: -17 },
  ),
  ty_heroup: effect(
    1.5,
    ({ put, ring, random }) => {
      put(whoosh(0.45, 400, 5200, random, { turn: 0.85 }), 0, 0.7);
      ring(harp, 'D4:.07 A4 B4 D5 F#5 A5:.1', 0.5);
      ring(chime, '-:.42 D6+F#6+A6:.7', 0.5, { late: 0.02 });
      ring(strings, '-:.3 D4+A4+F#5:.6', 0.45, { force: 0.9 });
      put(thump(75, 0.35, random), 0.42, 0.5);
    },
    { hall: 'city' },
  ),
  ty_levelup: effect(
    2.4,
    ({ put, ring, random }) => {
      // Three chords of 0.14 s put the long one at 0.42 s. The rests of chime and cymbal, the
      // fourth drum stroke and the end of the whoosh are all set to that moment, so they must move
      // together.
      ring(horn, 'D4+F#4:.14 A4+D5:.14 B4+E5:.14 A4+D5+F#5:1', 0.5, { force: 0.8 });
      ring(chime, '-:.42 F#6:.07 A6 D7 F#7:.7', 0.42);
      ring(strings, '-:.4 D3+A3+D4:1', 0.5, { force: 0.9 });
      ring(taiko, 'A1:.14 A1:.14 A1:.14 A1:.8', 0.5, { force: 0.85 });
      // The cymbal ignores pitch and length, so A4:1 serves just to place the stroke.
      ring(cymbal, '-:.42 A4:1', 0.55);
      put(whoosh(0.42, 500, 4000, random, { turn: 0.9 }), 0, 0.4);
    },
    { hall: 'city' },
  ),
  ty_baoxiang: effect(
    1.7,
    ({ put, ring, random }) => {
      ring(wood, 'A3:.08 D4:.1', 1);
      put(thump(95, 0.22, random), 0.06, 0.7);
      put(whoosh(0.6, 500, 6000, random, { turn: 0.5, q: 0.8 }), 0.1, 0.6);
      // Nine coins, 0.065 s apart with up to 0.02 s of jitter; the jitter is smaller than the
      // step, so they never swap places. The last starts by 0.86 s and has rung out before the
      // sheet ends at 1.7 s.
      for (let n = 0; n < 9; n++)
        put(steel(2700 + 1900 * random(), 0.35, random), 0.32 + 0.065 * n + 0.02 * random(), 0.2 + 0.15 * random());
      ring(celesta, '-:.26 A5:.08 D6 F#6 A6 D7:.6', 0.5);
    },
    { hall: 'city' },
  ),

  // Summoning, in order of wonder
  yx_chouka: effect(
    2.6,
    ({ put, ring, random }) => {
      put(whoosh(2, 180, 6500, random, { turn: 0.88, q: 0.9 }), 0, 0.8);
      ring(harp, 'D4:.16 A4 B4 D5 E5 F#5 A5 B5 D6 E6 F#6 A6:.3', 0.5);
      ring(choir, 'D4+A4:1.7', 0.5, { force: 0.6 });
      ring(chime, '-:1.95 D7+A6:.5', 0.5);
      // The thump comes just before the whoosh ends at 2 s, and the chime follows 0.03 s later, so
      // the long climb breaks into the reveal without a gap.
      put(thump(55, 0.6, random), 1.92, 0.7);
    },
    { hall: 'sky', wet: 0.4 },
  ),
  yx_zika: effect(
    1.3,
    ({ put, ring, random }) => {
      put(whoosh(0.3, 700, 4200, random, { turn: 0.8 }), 0, 0.7);
      ring(celesta, '-:.24 D6+A6:.6', 0.6, { late: 0.03 });
      ring(zither, '-:.24 D5+F#5+B5:.6', 0.5, { late: 0.02 });
      put(thump(95, 0.25, random), 0.24, 0.5);
    },
    { hall: 'city', level: -17 },
  ),
  yx_chengka: effect(
    2.5,
    ({ put, ring, random }) => {
      put(whoosh(0.55, 300, 6000, random, { turn: 0.92 }), 0, 0.9);
      // The blow falls at 0.52 s, just before the whoosh runs out at 0.55 s; cymbal and chime
      // share that moment, with horn and choir 0.02 s ahead.
      put(thump(52, 0.8, random, 3), 0.52, 0.9);
      ring(cymbal, '-:.52 A4:1', 0.7, { force: 0.9 });
      ring(horn, '-:.5 D4+A4:.2 B4+F#4:.2 A4+D5+F#5:.9', 0.5, { force: 0.85 });
      ring(chime, '-:.52 D6:.08 A6 B6 F#7:.8', 0.5);
      ring(choir, '-:.5 D4+A4+F#5:1.1', 0.5, { force: 1 });
    },
    { hall: 'sky', wet: 0.35 },
  ),
  yx_zhanshi: effect(
    3,
    ({ put, ring, random }) => {
      put(whoosh(0.4, 3800, 500, random, { turn: 0.2 }), 0, 0.8);
      put(thump(48, 0.9, random, 3), 0, 0.9);
      ring(gong, 'D3:1', 0.45);
      ring(strings, 'D3+A3+F#4:.9 G3+B3+D4+A4:1', 0.6, { force: 0.95 });
      // The first three horn notes add up to 0.9 s, so the high F#5 arrives with the second string
      // chord and the first chime.
      ring(horn, 'D4:.35 A4:.15 B4:.4 F#5:1', 0.5, { force: 0.8 });
      ring(chime, '-:.9 F#6:.1 A6 D7 E7:.8', 0.4);
    },
    { hall: 'sky', wet: 0.35 },
  ),
  py_xuyuan: effect(
    1.9,
    ({ put, ring, random }) => {
      put(drops(7, 0.5, random, 500, 1300), 0, 0.5);
      ring(chime, '-:.25 B5:.16 E6 F#6 B6:.9', 0.6);
      ring(choir, 'E4+B4:1', 0.4, { force: 0.3 });
    },
    { hall: 'sky', wet: 0.4, level: -18 },
  ),
  py_zhanbu: effect(
    2.3,
    ({ ring, random }) => {
      // Each knock is its own call with its own rest, so its jitter does not push the later ones.
      // `toFixed(3)` keeps the rest a plain decimal, since a tiny draw could otherwise print as
      // 1e-7. The last knock starts by 0.44 s, ahead of the bell at 0.6 s.
      for (let n = 0; n < 7; n++)
        ring(wood, `-:${(0.07 * n + 0.02 * random()).toFixed(3)} ${['A4', 'D5', 'B4'][n % 3]}:.05`, 0.6);
      ring(bell, '-:.6 A4:.8', 0.7);
      ring(zither, '-:.6 D4:.08 A4 E5 A5:.6', 0.4);
    },
    { hall: 'city', level: -18 },
  ),

  // Weapons
  fight_sword: effect(0.55, ({ put, random }) => {
    put(whoosh(0.16, 1800, 6200, random, { turn: 0.7 }), 0, 1.2);
    // Steel and thump land at 0.1 s while the swing still has 0.06 s to run, so the stroke is
    // heard to pass into the blow.
    put(steel(1700, 0.36, random), 0.1, 0.42);
    put(thump(130, 0.18, random, 3), 0.1, 0.8);
  }),
  fight_heavy: effect(0.9, ({ put, random }) => {
    put(whoosh(0.24, 500, 2200, random, { turn: 0.8 }), 0, 1.2);
    put(thump(58, 0.6, random, 4), 0.18, 1.1);
    put(steel(520, 0.4, random), 0.18, 0.3);
    put(sparks(20, 0.35, random, 1500), 0.19, 0.9);
  }),
  fight_arrow: effect(0.5, ({ put, ring, random }) => {
    ring(harp, 'D4:.06', 0.7, { force: 1 });
    put(whoosh(0.24, 5200, 2100, random, { turn: 0.3, q: 3 }), 0.03, 1.6);
    // The arrow strikes at 0.25 s, just before its flight ends at 0.27 s; a later thump would
    // leave a hole between them.
    put(thump(190, 0.14, random, 3), 0.25, 0.9);
  }),
  ...perCamp('fight', (camp) => effect(1.15, camps[camp], { hall: 'field' })),

  // The two sides meet, under the word that opens a battle
  fight_clash: effect(
    1.5,
    ({ put, ring, random }) => {
      put(thump(54, 0.8, random, 4), 0, 1.1);
      put(steel(940, 0.7, random), 0, 0.4);
      // The second blade comes 0.035 s late and at another pitch, so two weapons are heard and not
      // one.
      put(steel(1610, 0.6, random), 0.035, 0.34);
      put(sparks(26, 0.5, random, 3600), 0.01, 0.7);
      ring(taiko, 'A1:.3 A1:.6', 0.55, { force: 0.9 });
      ring(cymbal, 'A4:.8', 0.4);
    },
    { hall: 'field', level: -17 },
  ),

  // What befalls a fighter
  // the knees give way, the body reaches the ground after 0.75 s, and the light leaves it
  fight_fall: effect(
    2,
    ({ put, ring, random }) => {
      put(whoosh(0.75, 1700, 260, random, { turn: 0.7 }), 0, 1.1);
      ring(zither, 'A4:.22 F#4:.22 D4:.5', 1.1, { force: 0.8 });
      put(thump(66, 0.45, random, 3), 0.75, 0.45);
      // A weaker thump 0.15 s after the first lets the body settle, and the chime waits until 0.95
      // s, when both have struck.
      put(thump(104, 0.2, random), 0.9, 0.16);
      ring(chime, '-:.95 A5:.13 D6:.13 F#6:.6', 0.28, { force: 0.4 });
    },
    { hall: 'field', level: -18 },
  ),
  fight_heal: effect(
    1.2,
    ({ put, ring, random }) => {
      ring(celesta, 'D5:.09 E5 A5 B5 E6:.6', 0.55);
      ring(flute, 'A4:.3 D5:.5', 0.3);
      put(drops(5, 0.6, random, 900, 2000), 0.05, 0.14);
    },
    { hall: 'city', level: -18 },
  ),
  fight_shield: effect(
    1.1,
    ({ put, ring, random }) => {
      put(whoosh(0.3, 600, 1900, random, { turn: 0.6 }), 0, 0.7);
      ring(bell, '-:.08 D5+A5:.5', 0.6);
      put(thump(105, 0.3, random), 0.08, 0.7);
    },
    { level: -18 },
  ),
  fight_buff: effect(
    0.95,
    ({ put, ring, random }) => {
      put(whoosh(0.5, 500, 4500, random, { turn: 0.6 }), 0, 0.6);
      ring(zither, 'D5:.07 F#5 A5 D6:.4', 0.7);
    },
    { level: -18 },
  ),
  fight_debuff: effect(
    0.9,
    ({ put, ring, random }) => {
      put(whoosh(0.5, 3000, 300, random, { turn: 0.3 }), 0, 0.7);
      // The line falls where `fight_buff` climbs, and Bb and Ab leave the five notes on purpose of
      // contrast: Ab to D is a tritone.
      ring(zither, 'D5:.08 Bb4 Ab4 D4:.4', 0.7);
      put(abyss(110, 0.5, random), 0.1, 0.25);
    },
    { level: -18 },
  ),

  ...perCamp('call', (camp) => {
    const [voice, light, open] = calls[camp];
    return effect(
      1.9,
      ({ ring }) => {
        // `open` travels as the choir's force, from 0.2 for dark to 1 for thunder, while the chime
        // keeps the default of 0.6. Both start at zero, so the light glitters over the voice.
        ring(choir, voice, 0.8, { force: open });
        ring(chime, light, 0.24);
      },
      { hall: 'city', level: -18 },
    );
  }),
};
