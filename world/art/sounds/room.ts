// The hall a sound rings in: an echo made of seeded noise that darkens as it fades,
// laid over the music by fast convolution. A loop's echo runs on into its own beginning.

import type { Hall, Samples } from './sound.ts';
import { chance, filter, noise, type Pass, RATE, samplesOf, silence, strike } from './wave.ts';

interface Spectrum {
  real: Float64Array;
  imaginary: Float64Array;
}

interface Turns {
  cos: Float64Array;
  sin: Float64Array;
}

/** Fast Fourier transform in place; the length is a power of two. */
function transform(real: Float64Array, imaginary: Float64Array, turns: Turns): void {
  const size = real.length;
  for (let i = 1, j = 0; i < size; i++) {
    let bit = size >> 1;
    for (; j & bit; bit >>= 1) j ^= bit;
    j ^= bit;
    if (i < j) {
      [real[i], real[j]] = [real[j], real[i]];
      [imaginary[i], imaginary[j]] = [imaginary[j], imaginary[i]];
    }
  }
  for (let half = 1; half < size; half <<= 1) {
    const stride = size / (2 * half);
    for (let start = 0; start < size; start += 2 * half) {
      for (let k = 0; k < half; k++) {
        const cos = turns.cos[k * stride],
          sin = turns.sin[k * stride];
        const a = start + k,
          b = a + half;
        const re = real[b] * cos - imaginary[b] * sin;
        const im = real[b] * sin + imaginary[b] * cos;
        real[b] = real[a] - re;
        imaginary[b] = imaginary[a] - im;
        real[a] += re;
        imaginary[a] += im;
      }
    }
  }
}

function turnsOf(size: number): Turns {
  const cos = new Float64Array(size / 2),
    sin = new Float64Array(size / 2);
  for (let i = 0; i < size / 2; i++) {
    cos[i] = Math.cos((2 * Math.PI * i) / size);
    sin[i] = -Math.sin((2 * Math.PI * i) / size);
  }
  return { cos, sin };
}

interface Walls {
  /** How long it rings. */
  seconds: number;
  /** How soon the high tones are lost, from 0 to 1. */
  dark: number;
  /** When the first echo comes, in seconds. */
  early: number;
}

/** What one ear hears of a clap in the hall. */
function echo({ seconds, dark, early }: Walls, ear: string): Samples {
  const random = chance(`hall ${ear}`);
  const out = silence(seconds * 1.1);
  const bands: [kind: Pass, corner: number, q: number, stays: number][] = [
    ['low', 500, 0.7, 1],
    ['band', 1300, 0.5, 0.8],
    ['band', 3200, 0.5, 0.62 - 0.25 * dark],
    ['high', 5200, 0.7, 0.42 - 0.25 * dark],
  ];
  for (const [kind, corner, q, stays] of bands) {
    const part = filter(noise(seconds * 1.1, random), kind, corner, q);
    const fall = strike(0.012, seconds * stays);
    const level = kind === 'high' ? 0.5 : kind === 'low' ? 0.9 : 1;
    for (let i = 0; i < out.length; i++) out[i] += part[i] * fall(i / RATE) * level;
  }
  filter(out, 'high', 160);
  const delay = samplesOf(early);
  out.copyWithin(delay, 0, out.length - delay);
  out.fill(0, 0, delay);
  for (let n = 0; n < 9; n++)
    out[Math.floor(delay * (0.3 + random() * 2.6))] += (random() < 0.5 ? -1 : 1) * (2.4 - n * 0.2);
  let power = 0;
  for (const value of out) power += value * value;
  return out.map((value) => value / Math.sqrt(power));
}

const halls: Record<Hall, Walls> = {
  city: { seconds: 2.1, dark: 0.5, early: 0.02 },
  sky: { seconds: 3.4, dark: 0.3, early: 0.035 },
  field: { seconds: 1.5, dark: 0.7, early: 0.014 },
  room: { seconds: 0.9, dark: 0.6, early: 0.008 },
};

/** A hall as it is laid over music: one spectrum an ear. */
interface Echo {
  spectra: Spectrum[];
  turns: Turns;
  size: number;
  length: number;
}

const heard = new Map<Hall, Echo>();

function echoOf(hall: Hall): Echo {
  let found = heard.get(hall);
  if (!found) {
    const ears = ['left', 'right'].map((ear) => echo(halls[hall], ear));
    const size = 2 ** Math.ceil(Math.log2(ears[0].length * 2));
    const turns = turnsOf(size);
    const spectra = ears.map((samples) => {
      const real = new Float64Array(size),
        imaginary = new Float64Array(size);
      real.set(samples);
      transform(real, imaginary, turns);
      return { real, imaginary };
    });
    found = { spectra, turns, size, length: ears[0].length };
    heard.set(hall, found);
  }
  return found;
}

/** The echo of both ears' music in a hall, as long as they are. */
export function reverberate([left, right]: Samples[], hall: Hall, loops: boolean): Samples[] {
  const {
    spectra: [forLeft, forRight],
    turns,
    size,
    length,
  } = echoOf(hall);
  const total = left.length;
  const out = [new Float32Array(total), new Float32Array(total)];
  const step = size - length;
  const real = new Float64Array(size),
    imaginary = new Float64Array(size);
  for (let start = 0; start < total; start += step) {
    const end = Math.min(total, start + step);
    real.fill(0);
    imaginary.fill(0);
    real.set(left.subarray(start, end));
    imaginary.set(right.subarray(start, end));
    transform(real, imaginary, turns);
    // Both ears travel in one transform: taken apart by symmetry, filtered, and joined again.
    for (let k = 0; k <= size / 2; k++) {
      const m = (size - k) % size;
      const lr = (real[k] + real[m]) / 2,
        li = (imaginary[k] - imaginary[m]) / 2;
      const rr = (imaginary[k] + imaginary[m]) / 2,
        ri = (real[m] - real[k]) / 2;
      const a = lr * forLeft.real[k] - li * forLeft.imaginary[k],
        b = lr * forLeft.imaginary[k] + li * forLeft.real[k];
      const c = rr * forRight.real[k] - ri * forRight.imaginary[k],
        d = rr * forRight.imaginary[k] + ri * forRight.real[k];
      real[k] = a - d;
      imaginary[k] = b + c;
      real[m] = a + d;
      imaginary[m] = c - b;
    }
    // The inverse is the same transform with the parts exchanged.
    transform(imaginary, real, turns);
    const reach = Math.min(size, end - start + length);
    for (let i = 0; i < reach; i++) {
      let at = start + i;
      if (at >= total) {
        if (!loops) break;
        at %= total;
      }
      out[0][at] += real[i] / size;
      out[1][at] += imaginary[i] / size;
    }
  }
  return out;
}
