// The raw material of every sound: chance, noise, band-limited waves, filters and curves.

import type { Chance, Curve, Samples } from './sound.ts';

export const RATE = 32000;

/** A seeded chance: the same words always give the same row of numbers from 0 to 1. */
export function chance(seed: string | number): Chance {
  let state = 2166136261;
  for (const sign of String(seed)) state = Math.imul(state ^ sign.codePointAt(0)!, 16777619);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

export const samplesOf = (seconds: number) => Math.max(1, Math.round(seconds * RATE));
export const silence = (seconds: number): Samples => new Float32Array(samplesOf(seconds));

/** Fills a new buffer with form(seconds since the start, index). */
export function draw(seconds: number, form: (seconds: number, index: number) => number): Samples {
  const out = silence(seconds);
  for (let i = 0; i < out.length; i++) out[i] = form(i / RATE, i);
  return out;
}

export function noise(seconds: number, random: Chance): Samples {
  return draw(seconds, () => random() * 2 - 1);
}

/** Rises over `attack`, then falls to a thousandth within `decay` seconds. */
export const strike =
  (attack: number, decay: number): Curve =>
  (t) =>
    (t < attack ? t / attack : 1) * Math.exp((-6.9 * Math.max(0, t - attack)) / decay);

/** Rises, stays, and falls smoothly to nothing at `length`. */
export const swell =
  (attack: number, release: number, length: number): Curve =>
  (t) => {
    const up = Math.min(1, t / attack);
    const down = Math.min(1, Math.max(0, (length - t) / release));
    return Math.sin((up * Math.PI) / 2) ** 2 * Math.sin((down * Math.PI) / 2) ** 2;
  };

export function shape(samples: Samples, envelope: Curve): Samples {
  for (let i = 0; i < samples.length; i++) samples[i] *= envelope(i / RATE);
  return samples;
}

export function scale(samples: Samples, factor: number): Samples {
  for (let i = 0; i < samples.length; i++) samples[i] *= factor;
  return samples;
}

/** Adds `from` to `to`, beginning at `at` seconds; what lies beyond the end is dropped. */
export function blend(to: Samples, from: Samples, gain = 1, at = 0): Samples {
  const start = Math.round(at * RATE);
  const end = Math.min(from.length, to.length - start);
  for (let i = 0; i < end; i++) to[start + i] += from[i] * gain;
  return to;
}

/** Soft saturation: warms loud parts and holds them below 1. */
export function warm(samples: Samples, drive = 1): Samples {
  const level = 1 / Math.tanh(drive);
  for (let i = 0; i < samples.length; i++) samples[i] = Math.tanh(samples[i] * drive) * level;
  return samples;
}

/** Ends a buffer without a click. */
export function fadeOut(samples: Samples, seconds = 0.02): Samples {
  const count = Math.min(samples.length, samplesOf(seconds));
  for (let i = 0; i < count; i++) samples[samples.length - 1 - i] *= i / count;
  return samples;
}

/** What a filter lets pass. */
export type Pass = 'low' | 'high' | 'band';

/** A filter whose corner, in hertz, may move. Changes the buffer in place. */
export function filter(samples: Samples, kind: Pass, corner: number | Curve, q = 0.7): Samples {
  const damping = 1 / q;
  let one = 0,
    two = 0,
    g = 0,
    a1 = 0,
    a2 = 0,
    a3 = 0;
  for (let i = 0; i < samples.length; i++) {
    if (i === 0 || (typeof corner === 'function' && (i & 15) === 0)) {
      const hertz = Math.min(RATE * 0.47, Math.max(15, typeof corner === 'function' ? corner(i / RATE) : corner));
      g = Math.tan((Math.PI * hertz) / RATE);
      a1 = 1 / (1 + g * (g + damping));
      a2 = g * a1;
      a3 = g * a2;
    }
    const input = samples[i];
    const v3 = input - two;
    const band = a1 * one + a2 * v3;
    const low = two + a2 * one + a3 * v3;
    one = 2 * band - one;
    two = 2 * low - two;
    samples[i] = kind === 'low' ? low : kind === 'band' ? band * damping : input - damping * band - low;
  }
  return samples;
}

/** A note that a body answers to: how narrowly, and how loud. */
export type Peak = readonly [hertz: number, q: number, gain: number];

/** Adds resonances, as a wooden body, a mouth or a metal plate does. */
export function resonate(samples: Samples, peaks: readonly Peak[], dry = 1): Samples {
  const source = Float32Array.from(samples);
  scale(samples, dry);
  for (const [hertz, q, gain] of peaks) blend(samples, filter(Float32Array.from(source), 'band', hertz, q), gain);
  return samples;
}

const TABLE = 2048;
const tables = new Map<number, Samples>();

/** One period of a saw with only as many overtones as fit below the limit of hearing. */
function sawTable(hertz: number): Samples {
  const overtones = Math.max(1, Math.min(160, Math.floor((RATE * 0.46) / hertz)));
  let table = tables.get(overtones);
  if (!table) {
    table = new Float32Array(TABLE + 1);
    for (let n = 1; n <= overtones; n++) {
      const level = (0.6 / n) * Math.cos((n / (overtones + 1)) * (Math.PI / 2));
      for (let i = 0; i <= TABLE; i++) table[i] += Math.sin((2 * Math.PI * n * i) / TABLE) * level;
    }
    tables.set(overtones, table);
  }
  return table;
}

/** A band-limited saw; bend(t) is the factor by which its pitch moves. */
export function saw(seconds: number, hertz: number, random: Chance, bend: Curve = () => 1): Samples {
  const table = sawTable(hertz * 1.01);
  const out = silence(seconds);
  let phase = random() * TABLE;
  let step = 0;
  for (let i = 0; i < out.length; i++) {
    if ((i & 31) === 0) step = (hertz * bend(i / RATE) * TABLE) / RATE;
    const index = phase | 0;
    out[i] = table[index] + (table[index + 1] - table[index]) * (phase - index);
    phase += step;
    if (phase >= TABLE) phase -= TABLE;
  }
  return out;
}

/** A sine whose pitch may move. */
export function sine(seconds: number, hertz: number | Curve, start = 0): Samples {
  const out = silence(seconds);
  let phase = start * 2 * Math.PI;
  for (let i = 0; i < out.length; i++) {
    out[i] = Math.sin(phase);
    phase += (2 * Math.PI * (typeof hertz === 'function' ? hertz(i / RATE) : hertz)) / RATE;
  }
  return out;
}
