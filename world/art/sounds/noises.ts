// Things that move, break, burn and flow: the unpitched half of the effects.

import type { Chance, Samples } from './sound.ts';
import { blend, draw, fadeOut, filter, noise, RATE, saw, scale, shape, silence, sine, strike, warm } from './wave.ts';

/** Air parted by something fast; from and to are the pitch of the air, `turn` is when it is loudest, from 0 to 1. */
export function whoosh(
  seconds: number,
  from: number,
  to: number,
  random: Chance,
  { turn = 0.45, q = 1.3 } = {},
): Samples {
  const air = filter(noise(seconds, random), 'band', (t) => from * (to / from) ** (t / seconds), q);
  return shape(air, (t) => {
    const part = t / seconds;
    return part < turn ? (part / turn) ** 2 : Math.max(0, 1 - (part - turn) / (1 - turn)) ** 1.7;
  });
}

/** A dull blow: a falling tone under a burst of skin, and a knock that small speakers can carry. */
export function thump(hertz: number, seconds: number, random: Chance, drive = 2): Samples {
  const out = shape(
    sine(seconds, (t) => hertz * (1 + 2.2 * Math.exp(-t / 0.02))),
    strike(0.001, seconds),
  );
  scale(out, 0.7);
  blend(
    out,
    shape(
      sine(seconds, (t) => hertz * 3.6 * (1 + 0.8 * Math.exp(-t / 0.015))),
      strike(0.001, seconds * 0.45),
    ),
    0.55,
  );
  blend(out, shape(filter(noise(seconds, random), 'band', 350 + hertz * 5, 0.6), strike(0.001, seconds * 0.35)), 1.5);
  return fadeOut(warm(out, drive));
}

/** Steel that rings after a stroke. */
export function steel(hertz: number, seconds: number, random: Chance): Samples {
  const out = silence(seconds);
  for (const [times, level] of [
    [1, 0.5],
    [1.47, 0.5],
    [2.09, 0.45],
    [2.56, 0.4],
    [3.36, 0.35],
    [4.6, 0.25],
  ]) {
    const pitch = hertz * times * (1 + (random() - 0.5) * 0.02);
    blend(out, shape(sine(seconds, pitch, random()), strike(0.0008, seconds / times ** 0.6)), level);
    blend(out, shape(sine(seconds, pitch * 1.007, random()), strike(0.0008, seconds / times ** 0.6)), level * 0.6);
  }
  blend(out, shape(filter(noise(seconds, random), 'high', 5000), strike(0.0005, 0.05)), 0.9);
  return fadeOut(scale(out, 0.5));
}

/** Drops: short tones that leap up, scattered over the time. */
export function drops(count: number, seconds: number, random: Chance, low = 420, high = 1700): Samples {
  const out = silence(seconds);
  for (let n = 0; n < count; n++) {
    const pitch = low * (high / low) ** random();
    const length = 0.035 + random() * 0.06;
    const drop = shape(
      sine(length, (t) => pitch * (1 + (0.9 * t) / length)),
      (t) => Math.sin((Math.PI * t) / length) ** 1.3,
    );
    blend(out, drop, 0.35 + 0.5 * random(), random() ** 1.4 * (seconds - length));
  }
  return out;
}

/** Crackle: single sparks, dense at first. */
export function sparks(count: number, seconds: number, random: Chance, pitch = 3200): Samples {
  const out = silence(seconds);
  for (let n = 0; n < count; n++) {
    const spark = shape(
      filter(noise(0.02, random), 'band', pitch * (0.5 + random()), 1.5),
      strike(0.0005, 0.004 + random() * 0.012),
    );
    blend(out, spark, 0.4 + 1.4 * random() ** 3, random() ** 1.6 * (seconds - 0.02));
  }
  return out;
}

export function flames(seconds: number, random: Chance): Samples {
  const roar = filter(noise(seconds, random), 'low', (t) => 500 + 3600 * Math.exp(-t / (seconds * 0.3)), 0.8);
  const flicker = filter(noise(seconds, random), 'low', 14, 0.7);
  for (let i = 0; i < roar.length; i++) roar[i] *= 0.75 + 9 * Math.abs(flicker[i]);
  return fadeOut(shape(roar, strike(0.02, seconds * 1.3)), 0.1);
}

/** A live current: a harsh tone torn up by chance. */
export function current(seconds: number, random: Chance, hertz = 95): Samples {
  const buzz = saw(seconds, hertz, random, (t) => 1 + 0.03 * Math.sin(t * 190));
  let open = 1;
  for (let i = 0; i < buzz.length; i++) {
    if (i % 190 === 0) open = random() < 0.6 ? 0.4 + random() : 0.05;
    buzz[i] *= open;
  }
  return fadeOut(filter(warm(scale(buzz, 3), 2), 'high', 1400));
}

/** A tone from below the floor, bent downwards. */
export function abyss(hertz: number, seconds: number, random: Chance): Samples {
  const out = saw(seconds, hertz, random, (t) => 1.5 - 0.5 * Math.min(1, t / (seconds * 0.5)));
  blend(
    out,
    saw(seconds, hertz * 1.06, random, (t) => 1.5 - 0.5 * Math.min(1, t / (seconds * 0.5))),
  );
  filter(out, 'low', (t) => 260 + 2200 * Math.exp(-t / 0.16), 1.6);
  return fadeOut(shape(out, strike(0.01, seconds * 1.1)), 0.1);
}

/** Torn light: two tones that multiply each other and jump without order. */
export function rift(seconds: number, random: Chance): Samples {
  let one = 300,
    two = 70,
    a = 0,
    b = 0;
  return fadeOut(
    shape(
      draw(seconds, (_t, i) => {
        if (i % 1300 === 0) {
          one = 180 * 9 ** random();
          two = 40 * 12 ** random();
        }
        a += one / RATE;
        b += two / RATE;
        return Math.sin(2 * Math.PI * a) * Math.sin(2 * Math.PI * b + 2 * Math.sin(2 * Math.PI * a));
      }),
      strike(0.004, seconds * 1.1),
    ),
  );
}
