// Loudness as ears judge it (ITU-R BS.1770), and the last step of every sound:
// bringing it to its loudness without ever reaching the ceiling.

import type { Samples } from './sound.ts';
import { RATE } from './wave.ts';

/** The ear's weighting: a shelf for the head, then a cut of the lowest bass. */
function weigh(samples: Samples): Samples {
  const stages: [b0: number, b1: number, b2: number, a1: number, a2: number][] = [];
  {
    const k = Math.tan((Math.PI * 1681.974) / RATE),
      q = 0.7071752,
      high = 10 ** (3.99984 / 20),
      band = high ** 0.4996667;
    const a0 = 1 + k / q + k * k;
    stages.push([
      (high + (band * k) / q + k * k) / a0,
      (2 * (k * k - high)) / a0,
      (high - (band * k) / q + k * k) / a0,
      (2 * (k * k - 1)) / a0,
      (1 - k / q + k * k) / a0,
    ]);
  }
  {
    const k = Math.tan((Math.PI * 38.13547) / RATE),
      q = 0.500327;
    const a0 = 1 + k / q + k * k;
    stages.push([1, -2, 1, (2 * (k * k - 1)) / a0, (1 - k / q + k * k) / a0]);
  }
  let from = samples;
  for (const [b0, b1, b2, a1, a2] of stages) {
    const to = new Float32Array(from.length);
    let x1 = 0,
      x2 = 0,
      y1 = 0,
      y2 = 0;
    for (let i = 0; i < from.length; i++) {
      const x = from[i];
      const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
      x2 = x1;
      x1 = x;
      y2 = y1;
      y1 = y;
      to[i] = y;
    }
    from = to;
  }
  return from;
}

const decibels = (power: number) => -0.691 + 10 * Math.log10(power + 1e-12);

/** Loudness in LUFS. Sounds shorter than one window are judged by their loudest 0.4 s. */
function loudness(channels: Samples[]): number {
  const window = Math.round(RATE * 0.4),
    step = window / 4;
  const weighed = channels.map(weigh);
  const blocks: number[] = [];
  for (let start = 0; start === 0 || start + window <= weighed[0].length; start += step) {
    let power = 0;
    for (const samples of weighed) {
      const end = Math.min(samples.length, start + window);
      for (let i = start; i < end; i++) power += samples[i] ** 2;
    }
    blocks.push((power / window) * (channels.length === 1 ? 2 : 1));
  }
  const mean = (list: number[]) => list.reduce((sum, value) => sum + value, 0) / Math.max(1, list.length);
  const audible = blocks.filter((power) => decibels(power) > -70);
  const gate = decibels(mean(audible)) - 10;
  return decibels(mean(audible.filter((power) => decibels(power) > gate)));
}

/** Ducks only the moments that would pass the ceiling, gliding in and out within 6 ms; wraps round a loop. */
function limit(channels: Samples[], ceiling: number, loops: boolean): void {
  const grain = 32,
    reach = 6;
  const count = Math.ceil(channels[0].length / grain);
  const needed = new Float32Array(count).fill(1);
  for (const samples of channels) {
    for (let i = 0; i < samples.length; i++) {
      const value = Math.abs(samples[i]);
      if (value > ceiling) needed[(i / grain) | 0] = Math.min(needed[(i / grain) | 0], ceiling / value);
    }
  }
  const around = (list: Samples, index: number) =>
    list[loops ? (index + count) % count : Math.min(count - 1, Math.max(0, index))];
  const lowest = needed.map((_, i) => {
    let low = 1;
    for (let n = -reach; n <= reach; n++) low = Math.min(low, around(needed, i + n));
    return low;
  });
  const gains = lowest.map((_, i) => {
    let sum = 0;
    for (let n = 1 - reach; n < reach; n++) sum += around(lowest, i + n);
    return sum / (2 * reach - 1);
  });
  for (const samples of channels) {
    for (let i = 0; i < samples.length; i++) {
      const place = i / grain - 0.5,
        index = Math.floor(place);
      const before = around(gains, index),
        after = around(gains, index + 1);
      samples[i] *= before + (after - before) * (place - index);
    }
  }
}

/** Brings the channels to `target` LUFS below a ceiling of -1.6 dB, which leaves room for the encoder. */
export function master(channels: Samples[], target: number, loops = false): Samples[] {
  for (let pass = 0; pass < 3; pass++) {
    const gain = 10 ** ((target - loudness(channels)) / 20);
    for (const samples of channels) for (let i = 0; i < samples.length; i++) samples[i] *= gain;
    limit(channels, 0.83, loops);
  }
  return channels;
}
