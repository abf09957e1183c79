// Instruments that sing on one note: plucked strings, bowed strings, flute, choir, horn, bass.

import type { Chance, Curve, Instrument, Samples } from './sound.ts';
import {
  blend,
  fadeOut,
  filter,
  noise,
  type Peak,
  RATE,
  resonate,
  saw,
  scale,
  shape,
  silence,
  sine,
  strike,
  swell,
  warm,
} from './wave.ts';

interface Plucked {
  /** How long it sounds, in seconds. */
  ring: number;
  /** How hard the plectrum is, and where along the string it plucks. */
  bright: number;
  pick: number;
  /** How fast the high overtones are lost. */
  soften?: number;
}

/** A plucked string: a short burst runs round a delay line as long as the string and loses its high overtones first. */
function string(
  hertz: number,
  seconds: number,
  force: number,
  random: Chance,
  { ring, bright, pick, soften = 0.5 }: Plucked,
): Samples {
  const period = RATE / hertz - soften;
  const whole = Math.floor(period - 0.1);
  const rest = period - whole;
  const allpass = (1 - rest) / (1 + rest);
  const line = new Float32Array(whole);
  for (let i = 0; i < whole; i++) line[i] = random() * 2 - 1;
  filter(line, 'low', Math.min(12000, hertz * 2 + 9000 * bright * (0.35 + 0.65 * force)), 0.6);
  const reach = Math.max(1, Math.round(whole * pick));
  const burst = line.map((value, i) => value - line[(i + whole - reach) % whole]);
  const mean = burst.reduce((sum, value) => sum + value, 0) / whole;
  let power = 0;
  for (let i = 0; i < whole; i++) {
    line[i] = burst[i] - mean;
    power += line[i] ** 2;
  }
  scale(line, 0.32 / Math.sqrt(power / whole + 1e-9));

  const keep = 10 ** (-3 / (hertz * ring));
  const out = silence(seconds);
  let before = 0,
    passed = 0,
    passedIn = 0;
  for (let i = 0, at = 0; i < out.length; i++) {
    const value = line[at];
    out[i] = value;
    const softened = keep * (value * (1 - soften) + before * soften);
    before = value;
    passed = allpass * (softened - passed) + passedIn;
    passedIn = softened;
    line[at] = passed;
    if (++at === whole) at = 0;
  }
  return out;
}

/** The zither of the city: bright silk strings over a wooden body. */
export const zither: Instrument = (hertz, seconds, force, random) => {
  const out = string(hertz, seconds + 1.6, force, random, {
    ring: 3.4 * (330 / hertz) ** 0.35,
    bright: 0.75,
    pick: 0.13,
    soften: 0.36,
  });
  resonate(
    out,
    [
      [210, 3, 0.5],
      [430, 4, 0.4],
      [980, 3, 0.25],
      [2600, 2, 0.2],
    ],
    0.75,
  );
  return fadeOut(scale(out, 0.55 + 0.45 * force), 0.5);
};

/** A soft harp, for runs and broken chords. */
export const harp: Instrument = (hertz, seconds, force, random) => {
  const out = string(hertz, seconds + 1.4, force, random, {
    ring: 2.6 * (330 / hertz) ** 0.4,
    bright: 0.22,
    pick: 0.42,
    soften: 0.5,
  });
  resonate(
    out,
    [
      [180, 2, 0.4],
      [360, 3, 0.3],
    ],
    0.9,
  );
  return fadeOut(scale(out, 0.55 + 0.45 * force), 0.5);
};

/** A round bass: a thick string, with the first overtones strong, since small speakers carry only those. */
export const bass: Instrument = (hertz, seconds, force, random) => {
  const out = string(hertz, seconds + 0.15, force, random, { ring: 2.4, bright: 0.1, pick: 0.3, soften: 0.5 });
  filter(out, 'low', 900, 0.7);
  const body = sine(seconds + 0.15, hertz);
  blend(body, sine(seconds + 0.15, hertz * 2), 0.45);
  blend(body, sine(seconds + 0.15, hertz * 3), 0.16);
  shape(body, strike(0.008, 3.2));
  return fadeOut(scale(blend(body, out, 1.1), 0.5 * (0.5 + 0.5 * force)), 0.12);
};

/** A bamboo flute: few overtones, breath around the note, a vibrato that comes late. */
export const flute: Instrument = (hertz, seconds, force, random) => {
  const length = seconds + 0.12;
  const late = 0.25 + random() * 0.1;
  const speed = 4.8 + random() * 0.5;
  const bend: Curve = (t) =>
    1 -
    0.018 * Math.exp(-t / 0.035) +
    0.0055 * Math.min(1, Math.max(0, (t - late) / 0.5)) * Math.sin(2 * Math.PI * speed * t);
  const levels = [1, 0.34 + 0.2 * force, 0.2 * force + 0.06, 0.07 * force, 0.04 * force, 0.02 * force];
  const out = silence(length);
  let phase = 0;
  for (let i = 0; i < out.length; i++) {
    const t = i / RATE;
    let value = 0;
    for (let n = 0; n < levels.length; n++) value += Math.sin(phase * (n + 1)) * levels[n];
    out[i] = value * (1 + 0.08 * Math.min(1, t) * Math.sin(2 * Math.PI * speed * t + 0.6));
    phase += (2 * Math.PI * hertz * bend(t)) / RATE;
  }
  const breath = noise(length, random);
  const air = filter(Float32Array.from(breath), 'band', hertz * 2, 4);
  const chiff = shape(filter(breath, 'band', Math.min(7000, hertz * 4), 1.2), strike(0.006, 0.11));
  blend(out, air, 0.16);
  shape(out, swell(0.055 + 0.05 * (1 - force), 0.11, length));
  blend(out, chiff, 0.12 + 0.2 * force);
  return fadeOut(scale(out, 0.3 * (0.5 + 0.5 * force)));
};

/** Several players on one note: each a little apart in pitch, time and vibrato. */
function players(
  count: number,
  hertz: number,
  seconds: number,
  random: Chance,
  { apart, vibrato }: { apart: number; vibrato: number },
): Samples {
  const out = silence(seconds);
  for (let n = 0; n < count; n++) {
    const away = 1 + (random() * 2 - 1) * apart;
    const speed = 4.6 + random() * 1.4;
    const start = random() * 6;
    blend(
      out,
      saw(
        seconds,
        hertz * away,
        random,
        (t) => 1 + vibrato * Math.min(1, t * 1.5) * Math.sin(2 * Math.PI * speed * t + start),
      ),
      1 / Math.sqrt(count),
    );
  }
  return out;
}

const woodenBody: Peak[] = [
  [290, 4, 0.5],
  [470, 4, 0.4],
  [1150, 3, 0.35],
  [2400, 2, 0.3],
];

/** Bowed strings, long notes that swell. */
export const strings: Instrument = (hertz, seconds, force, random) => {
  const length = seconds + 0.5;
  const out = players(4, hertz, length, random, { apart: 0.0035, vibrato: 0.0035 });
  const open = 900 + 3200 * force;
  filter(out, 'low', (t) => open * (0.55 + 0.45 * Math.min(1, t / 0.7)), 0.6);
  resonate(out, woodenBody, 0.7);
  shape(out, swell(Math.min(0.42 - 0.25 * force, seconds * 0.6), 0.55, length));
  return scale(out, 0.26 * (0.45 + 0.55 * force));
};

/** Bowed strings, short and biting: the engine of a battle. */
export const staccato: Instrument = (hertz, seconds, force, random) => {
  const length = Math.max(0.22, seconds + 0.1);
  const out = players(3, hertz, length, random, { apart: 0.004, vibrato: 0 });
  blend(out, filter(noise(length, random), 'band', 2600, 1), 0.09);
  filter(out, 'low', (t) => 700 + (2200 + 4200 * force) * Math.exp(-t / 0.07), 0.8);
  resonate(out, woodenBody, 0.75);
  shape(out, (t) => Math.min(1, t / 0.012) * Math.exp(-t / (0.09 + 0.05 * force)));
  return fadeOut(scale(out, 0.5 * (0.4 + 0.6 * force)), 0.05);
};

/** One bowed string with a voice of its own, sliding into its notes. */
export const fiddle: Instrument = (hertz, seconds, force, random) => {
  const length = seconds + 0.14;
  const speed = 5.4 + random() * 0.5;
  const out = saw(
    length,
    hertz,
    random,
    (t) =>
      1 -
      0.03 * Math.exp(-t / 0.04) +
      0.009 * Math.min(1, Math.max(0, (t - 0.18) / 0.4)) * Math.sin(2 * Math.PI * speed * t),
  );
  blend(out, filter(noise(length, random), 'band', hertz * 3, 2), 0.05);
  filter(out, 'low', 2600 + 2600 * force, 0.7);
  resonate(
    out,
    [
      [520, 5, 0.7],
      [1250, 4, 0.8],
      [2700, 4, 0.4],
    ],
    0.45,
  );
  shape(out, swell(0.07, 0.14, length));
  return scale(out, 0.4 * (0.5 + 0.5 * force));
};

const vowels: Record<'ah' | 'oo', Peak[]> = {
  ah: [
    [680, 7, 1.3],
    [1120, 8, 0.8],
    [2750, 9, 0.3],
    [3400, 9, 0.15],
  ],
  oo: [
    [340, 6, 1.4],
    [760, 8, 0.5],
    [2500, 9, 0.1],
  ],
};

/** A choir far away; force opens the mouths from "oo" to "ah". */
export const choir: Instrument = (hertz, seconds, force, random) => {
  const length = seconds + 0.7;
  const out = players(4, hertz, length, random, { apart: 0.005, vibrato: 0.006 });
  filter(out, 'low', 2200 + 2500 * force, 0.6);
  const open = resonate(Float32Array.from(out), vowels.ah, 0.06);
  resonate(out, vowels.oo, 0.1);
  scale(out, 1 - force * 0.8);
  blend(out, open, force);
  blend(out, filter(noise(length, random), 'band', 3000, 1), 0.012);
  shape(out, swell(Math.min(0.6 - 0.4 * force, seconds * 0.6), 0.75, length));
  return scale(out, 0.42);
};

/** Horns: the harder they blow, the brighter the note opens. */
export const horn: Instrument = (hertz, seconds, force, random) => {
  const length = seconds + 0.18;
  const out = players(3, hertz, length, random, { apart: 0.0025, vibrato: 0.0018 });
  const top = hertz * 2 + 500 + 3600 * force ** 1.5;
  filter(out, 'low', (t) => 300 + (top - 300) * Math.min(1, t / 0.07) * (0.72 + 0.28 * Math.exp(-t / 0.25)), 0.8);
  resonate(
    out,
    [
      [450, 2, 0.5],
      [1300, 2, 0.35],
    ],
    0.7,
  );
  shape(out, swell(0.05 + 0.05 * (1 - force), 0.18, length));
  return scale(warm(out, 1.1), 0.34 * (0.45 + 0.55 * force));
};
