// Instruments that are struck: bells, chimes, drums, metal. Where a drum has no note, `hertz` is its size.

import type { Chance, Instrument, Samples } from './sound.ts';
import { blend, fadeOut, filter, noise, RATE, samplesOf, scale, shape, silence, sine, strike, warm } from './wave.ts';

/**
 * The level is the amplitude at the stroke, and the ring is the time a partial takes to fall to
 * about a thousandth of it, 60 dB down.
 */
type Overtone = [timesTheNote: number, level: number, secondsToRing: number];

/** What a struck body sounds like. */
function partials(hertz: number, seconds: number, random: Chance, rows: Overtone[]): Samples {
  const out = silence(seconds);
  for (const [times, level, ring] of rows) {
    // Each partial strays by at most 0.075 %, or 0.33 Hz at 440 Hz, so two strokes of one note are
    // not identical. The draw comes before the skip below, so a partial that is too high still
    // uses up its number and later draws stay in step.
    const pitch = hertz * times * (1 + (random() - 0.5) * 0.0015);
    // A sine above half of RATE would fold back as a false lower pitch; 0.46 leaves a margin.
    if (pitch > RATE * 0.46) continue;
    const turn = (2 * Math.PI * pitch) / RATE;
    // exp(-6.9) is about 0.001, so this factor, applied once per sample, reaches the 60 dB mark
    // after `ring` seconds.
    const keep = Math.exp(-6.9 / (ring * RATE));
    // At 1.1 rings a partial is down to about 0.0005 of its level, so it can stop without a click.
    // A ring longer than the buffer is cut by the buffer instead, and the caller has to fade the
    // end.
    const end = Math.min(out.length, samplesOf(ring * 1.1));
    let envelope = level;
    for (let i = 0; i < end; i++) {
      out[i] += Math.sin(turn * i) * envelope;
      envelope *= keep;
    }
  }
  return out;
}

/**
 * `seconds` must be above zero, or t = 0 would give 0 / 0 and put NaN into the sound.
 */
const soften = (out: Samples, seconds: number) => shape(out, (t) => Math.min(1, t / seconds));

/** A bronze bell with the slow beat of a large casting. */
export const bell: Instrument = (hertz, seconds, force, random) => {
  // The rows at 1 and 1.004 make the beat: at 440 Hz they lie 1.76 Hz apart, give or take the
  // stray in `partials`. The upper rows grow with force, so a hard stroke is brighter as well as
  // louder.
  const out = partials(hertz, seconds + 3.2, random, [
    [0.5, 0.35, 4.5],
    [1, 0.6, 3.6],
    [1.004, 0.35, 3.4],
    [1.19, 0.3, 2.6],
    [1.5, 0.16, 1.9],
    [2, 0.36, 2.2],
    [2.52, 0.16 * force + 0.05, 1.2],
    [3.01, 0.14 * force, 0.9],
    [4.1, 0.12 * force, 0.55],
    [5.4, 0.08 * force, 0.3],
  ]);
  return fadeOut(scale(soften(out, 0.002), 0.42 * (0.4 + 0.6 * force)), 0.8);
};

/** Small glass chimes, the sound of the city's lights. */
export const chime: Instrument = (hertz, seconds, force, random) => {
  const out = partials(hertz, seconds + 1.4, random, [
    [1, 0.75, 1.7],
    [1.003, 0.25, 1.5],
    [2.76, 0.2 + 0.14 * force, 0.75],
    [5.4, 0.1 * force, 0.35],
    [8.9, 0.05 * force, 0.14],
  ]);
  return fadeOut(scale(soften(out, 0.0015), 0.45 * (0.4 + 0.6 * force)), 0.4);
};

/** A felt-hammered music box, rounder than the chimes. */
export const celesta: Instrument = (hertz, seconds, force, random) => {
  const out = partials(hertz, seconds + 1.1, random, [
    [1, 0.8, 1.5],
    [2, 0.14, 0.9],
    [3, 0.1 + 0.1 * force, 0.5],
    [4.02, 0.14 * force, 0.35],
    [6.2, 0.05 * force, 0.12],
  ]);
  blend(out, shape(filter(noise(0.05, random), 'band', 2400, 1.5), strike(0.001, 0.03)), 0.12 * force);
  return fadeOut(scale(soften(out, 0.002), 0.45 * (0.4 + 0.6 * force)), 0.3);
};

/** A great drum: the skin's pitch falls as the stroke fades, the stick cracks on top. */
export const taiko: Instrument = (hertz, _seconds, force, random) => {
  const length = 1.5;
  // At full force the pitch starts at 2.02 times `hertz` and is near 1.44 times after 0.028 s; for
  // A1 that is 111 Hz falling to 79 Hz on its way to 55 Hz. A soft stroke bends less.
  const out = shape(
    sine(length, (t) => hertz * (1 + 0.9 * force * Math.exp(-t / 0.028) + 0.12 * Math.exp(-t / 0.2))),
    strike(0.002, 1.1),
  );
  blend(out, shape(sine(length, hertz * 1.59), strike(0.002, 0.42)), 0.4);
  blend(out, shape(sine(length, hertz * 2.3), strike(0.002, 0.24)), 0.28 * force);
  const skin = filter(noise(0.35, random), 'band', hertz * 6, 0.8);
  blend(out, shape(skin, strike(0.001, 0.16)), 0.9 * force);
  blend(out, shape(filter(noise(0.2, random), 'band', 950, 1), strike(0.001, 0.09)), 0.5 * force);
  // Squaring the force holds the crack back: at half force it has a quarter of its full gain,
  // while the layers above have half.
  blend(out, shape(filter(noise(0.05, random), 'high', 2200), strike(0.0005, 0.025)), 0.35 * force ** 2);
  return fadeOut(scale(warm(out, 1.5), 0.85 * (0.3 + 0.7 * force)), 0.3);
};

/** A small tight drum for quick figures. */
export const tabor: Instrument = (hertz, _seconds, force, random) => {
  const length = 0.35;
  const out = shape(
    sine(length, (t) => hertz * (1 + 0.5 * Math.exp(-t / 0.012))),
    strike(0.001, 0.2),
  );
  blend(out, shape(sine(length, hertz * 1.63), strike(0.001, 0.11)), 0.4);
  blend(out, shape(filter(noise(0.14, random), 'band', 1900 + 1200 * force, 0.9), strike(0.0007, 0.09)), 0.55);
  return fadeOut(scale(out, 0.6 * (0.25 + 0.75 * force)), 0.05);
};

/** Two hard woods struck together. */
export const wood: Instrument = (hertz, _seconds, force, random) => {
  const out = partials(hertz, 0.2, random, [
    [1, 0.8, 0.09],
    [2.57, 0.4, 0.05],
    [4.2, 0.2, 0.03],
  ]);
  blend(out, shape(filter(noise(0.02, random), 'band', 3800, 1), strike(0.0004, 0.012)), 0.5);
  // No fade is needed here: the longest partial ends after 0.099 s and the noise after 0.02 s,
  // well inside the 0.2 s buffer.
  return scale(soften(out, 0.0012), 0.5 * (0.3 + 0.7 * force));
};

export const shaker: Instrument = (_hertz, _seconds, force, random) => {
  const out = filter(filter(noise(0.12, random), 'high', 5200), 'low', 11500);
  return fadeOut(
    scale(
      shape(out, (t) => Math.min(1, t / 0.018) * Math.exp(-t / 0.025)),
      0.5 * force,
    ),
    0.02,
  );
};

/** Thin metal: a cloud of unrelated high overtones and hiss. */
export const cymbal: Instrument = (_hertz, _seconds, force, random) => {
  const length = 1.2 + 1.6 * force;
  const out = scale(noise(length, random), 0.5);
  // The exponent crowds the pitches towards the low end of 900 to 8700 Hz; a draw of 0.5 gives
  // about 4070 Hz.
  for (let n = 0; n < 14; n++) blend(out, sine(length, 900 + 7800 * random() ** 1.3, random()), 0.13);
  // The results of these two calls are dropped, so they count on `filter` changing the array it is
  // given.
  filter(out, 'high', 2600, 0.6);
  filter(out, 'low', (t) => 5000 + 8000 * Math.exp(-t / 0.4), 0.6);
  return fadeOut(scale(shape(out, strike(0.003, length * 0.95)), 0.34 * (0.3 + 0.7 * force)), 0.3);
};

/** A large gong that blooms after the stroke. */
export const gong: Instrument = (hertz, _seconds, force, random) => {
  const rows: Overtone[] = [
    [1, 0.7, 5],
    [1.01, 0.4, 4.6],
    [1.48, 0.4, 3.8],
    [2.09, 0.36, 3.2],
    [2.56, 0.3, 2.8],
    [3.39, 0.25, 2.2],
    [4.08, 0.2, 1.9],
    [5.7, 0.16, 1.4],
    [7.3, 0.1, 1],
  ];
  const out = partials(hertz, 4.6, random, rows);
  // The band climbs from 500 Hz to about 2100 Hz at 0.35 s and then sinks back, which makes the
  // bloom come after the stroke.
  const bloom = filter(noise(2.4, random), 'band', (t) => 500 + 2200 * Math.min(1, t / 0.35) * Math.exp(-t / 1.1), 0.8);
  blend(
    out,
    shape(bloom, (t) => Math.min(1, t / 0.16) * Math.exp(-t / 0.6)),
    0.32 * force,
  );
  return fadeOut(scale(soften(out, 0.006), 0.34 * (0.4 + 0.6 * force)), 1);
};

/** Air that rises into the next bar and stops on it. */
export const rise: Instrument = (hertz, seconds, force, random) => {
  // The centre climbs as a square: 3.25 times `hertz` at half time, 10 times at the end.
  const out = filter(noise(seconds, random), 'band', (t) => hertz * (1 + 9 * (t / seconds) ** 2), 1.1);
  return fadeOut(
    scale(
      shape(out, (t) => (t / seconds) ** 2.6),
      0.5 * force,
    ),
    0.012,
  );
};
