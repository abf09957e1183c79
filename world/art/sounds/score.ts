// From written notes to sound. Notes are words such as "F#4:1.5" (pitch:beats); "-" rests,
// "|" only helps the eye. Notes joined by "+" sound together.

import { reverberate } from './room.ts';
import type { Chance, Hall, Instrument, Note, Samples } from './sound.ts';
import { chance, filter, RATE, samplesOf } from './wave.ts';

const steps: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** The key of a written note: 60 for "C4". */
function pitch(name: string): number {
  const written = /^([A-G])([#b]?)(-?\d)$/.exec(name);
  if (!written) throw new Error(`"${name}" is no note`);
  const [, letter, sign, octave] = written;
  return 12 * (Number(octave) + 1) + steps[letter] + (sign === '#' ? 1 : sign === 'b' ? -1 : 0);
}

const hertz = (key: number) => 440 * 2 ** ((key - 69) / 12);

/** Notes of a written line. A length stays until another is written. */
function line(text: string): Note[] {
  const notes: Note[] = [];
  let beat = 0,
    beats = 1;
  for (const word of text.split(/[\s|]+/).filter(Boolean)) {
    const [names, length] = word.split(':');
    if (length) beats = Number(length);
    if (names !== '-') notes.push({ beat, beats, keys: names.split('+').map(pitch) });
    beat += beats;
  }
  return notes;
}

/** Chords, one a bar, each written from its lowest note up; "/" parts a bar: "G2 D3 B3 F#4 | A2 E3 / B2 F#3". */
export function chords(text: string, meter = 4): Note[] {
  return text.split('|').flatMap((bar, index) => {
    const parts = bar.split('/');
    const beats = meter / parts.length;
    return parts.map((part, order) => ({
      beat: index * meter + order * beats,
      beats,
      keys: part.trim().split(/\s+/).map(pitch),
    }));
  });
}

/** The lowest notes of chords, struck by a pattern of steps ("x" strong, "o" middle, "." soft, "-" silent, "=" held). */
export function roots(harmony: Note[], pattern: string, { step = 0.5, up = 0 } = {}): Note[] {
  return walk(harmony, pattern, step, (keys) => [keys[0] + up]);
}

/** Broken chords: each digit is a note of the chord from below; past its top it goes on an octave higher. */
export function broken(harmony: Note[], pattern: string, { step = 0.5, up = 0, skip = 1 } = {}): Note[] {
  return walk(harmony, pattern, step, (keys, sign) => {
    const tones = keys.slice(skip);
    const index = parseInt(sign, 36);
    return [tones[index % tones.length] + 12 * Math.floor(index / tones.length) + up];
  });
}

const strengths: Record<string, number> = { x: 1, o: 0.72, '.': 0.45 };

function walk(harmony: Note[], pattern: string, step: number, keysOf: (keys: number[], sign: string) => number[]) {
  const signs = [...pattern.replace(/[\s|]/g, '')];
  const notes: Note[] = [];
  for (const { beat, beats, keys } of harmony) {
    for (let n = 0; n * step < beats - 1e-6; n++) {
      const sign = signs[Math.round((beat + n * step) / step) % signs.length];
      if (sign === '=' && notes.length) notes.at(-1)!.beats += step;
      else if (sign !== '-' && sign !== '=') {
        const accent = strengths[sign] ?? (n % 4 === 0 ? 1 : n % 2 === 0 ? 0.82 : 0.7);
        notes.push({ beat: beat + n * step, beats: step, keys: keysOf(keys, sign), force: accent });
      }
    }
  }
  return notes;
}

/** What still rings near the end of a sound that does not loop fades smoothly. */
function dieAway(samples: Samples): Samples {
  const count = Math.min(samples.length * 0.45, 0.7 * RATE);
  return samples.map(
    (value, i) => value * Math.sin((Math.PI / 2) * Math.min(1, (samples.length - 1 - i) / count)) ** 2,
  );
}

interface SheetHead {
  /** Decides all chances. */
  name: string;
  /** Beats a minute. */
  tempo: number;
  bars: number;
  /** Beats a bar. */
  meter?: number;
  hall: Hall;
  loops?: boolean;
  /** Seconds after the last bar in which the end may ring. */
  tail?: number;
}

/** How a part is played. */
export interface Manner {
  /** The bar that it begins in. */
  bar?: number;
  gain?: number;
  /** How hard, from 0 to 1. */
  force?: number;
  /** From -1, left, to 1, right. */
  pan?: number;
  /** How much of it the hall echoes. */
  wet?: number;
  /** Gives each ear players of its own. */
  wide?: boolean;
  /** Spreads a chord like a strum, by so many seconds a note. */
  late?: number;
  /** How far, in seconds, hands are from exact. */
  sway?: number;
  /** How long a note is held, in its written lengths. */
  length?: number;
  /** Half-tones above what is written. */
  up?: number;
}

/** A sheet of music of `bars` bars that sounds as it is written upon. */
export class Sheet {
  readonly loops: boolean;
  readonly random: Chance;
  private readonly meter: number;
  private readonly hall: Hall;
  /** Seconds. */
  private readonly beat: number;
  private readonly dry: Samples[];
  private readonly wet: Samples[];
  private readonly takes = new Map<string, Samples[]>();

  constructor({ name, tempo, bars, meter = 4, hall, loops = true, tail = 0 }: SheetHead) {
    this.loops = loops;
    this.meter = meter;
    this.hall = hall;
    this.beat = 60 / tempo;
    const length = samplesOf(bars * meter * this.beat + tail);
    this.dry = [new Float32Array(length), new Float32Array(length)];
    this.wet = [new Float32Array(length), new Float32Array(length)];
    this.random = chance(name);
  }

  /** One voice: takes are kept, since a part repeats its notes; two differ so that none sounds stamped. */
  private take(instrument: Instrument, key: number, seconds: number, force: number, wide: boolean): Samples[] {
    const level = Math.round(force * 8) / 8;
    const id = `${instrument.name} ${key} ${seconds.toFixed(2)} ${level} ${wide} ${Math.floor(this.random() * 2)}`;
    let voices = this.takes.get(id);
    if (!voices) {
      const voice = (side: string) => instrument(hertz(key), seconds, level, chance(`${id} ${side}`));
      voices = wide ? [voice('left'), voice('right')] : [voice('one')];
      this.takes.set(id, voices);
    }
    return voices;
  }

  /** Writes samples at a moment; what passes the end of a loop sounds at its beginning. */
  put(samples: Samples, seconds: number, left: number, right: number, wet: number): void {
    const total = this.dry[0].length;
    let at = Math.round(seconds * RATE);
    if (this.loops) at = ((at % total) + total) % total;
    const [dryLeft, dryRight] = this.dry,
      [wetLeft, wetRight] = this.wet;
    for (let i = Math.max(0, -at); i < samples.length; i++) {
      let to = at + i;
      if (to >= total) {
        if (!this.loops) break;
        to %= total;
      }
      const value = samples[i];
      dryLeft[to] += value * left;
      dryRight[to] += value * right;
      wetLeft[to] += value * left * wet;
      wetRight[to] += value * right * wet;
    }
  }

  /** Plays notes, as `line` reads them. */
  play(
    instrument: Instrument,
    notes: string | Note[],
    {
      bar = 0,
      gain = 1,
      force = 0.6,
      pan = 0,
      wet = 0.3,
      wide = false,
      late = 0,
      sway = 0.006,
      length = 1,
      up = 0,
    }: Manner = {},
  ): this {
    const written = typeof notes === 'string' ? line(notes) : notes;
    for (const note of written) {
      note.keys.forEach((key, order) => {
        const start =
          (bar * this.meter + note.beat) * this.beat +
          order * late +
          (note.beat === 0 && bar === 0 ? 0 : (this.random() - 0.5) * 2 * sway);
        const strength = Math.min(1, Math.max(0.05, (note.force ?? 1) * force * (0.94 + this.random() * 0.12)));
        const voices = this.take(instrument, key + up, note.beats * this.beat * length, strength, wide);
        if (wide) {
          this.put(voices[0], start, gain * 0.85, gain * 0.25, wet);
          this.put(voices[1], start, gain * 0.25, gain * 0.85, wet);
        } else {
          const turn = ((pan + 1) * Math.PI) / 4;
          this.put(voices[0], start, gain * Math.cos(turn), gain * Math.sin(turn), wet);
        }
      });
    }
    return this;
  }

  /** A drum part: one sign a step, "x" strong, "o" middle, "." soft, "-" silent; `size` is the drum's pitch. */
  beatOut(
    drum: Instrument,
    pattern: string,
    { bar = 0, step = 0.25, size = 'C2', ...rest }: Manner & { step?: number; size?: string } = {},
  ): this {
    const notes = [...pattern.replace(/[\s|]/g, '')].flatMap((sign, index) =>
      sign in strengths ? [{ beat: index * step, beats: step, keys: [pitch(size)], force: strengths[sign] }] : [],
    );
    return this.play(drum, notes, { bar, force: 1, wet: 0.2, sway: 0.003, ...rest });
  }

  /** Everything together, with its hall. */
  mix(): Samples[] {
    const echo = reverberate(this.wet, this.hall, this.loops);
    const mixed = this.dry.map((samples, ear) => this.polish(samples.map((value, i) => value + echo[ear][i])));
    return this.loops ? mixed : mixed.map(dieAway);
  }

  /** Less rumble, more air: most players listen on a phone. A loop is filtered from its end on, so that it closes. */
  private polish(samples: Samples): Samples {
    const lead = this.loops ? RATE / 4 : 0;
    const heard = new Float32Array(samples.length + lead);
    heard.set(samples.subarray(samples.length - lead));
    heard.set(samples, lead);
    const air = filter(Float32Array.from(heard), 'high', 2600, 0.5);
    const rumble = filter(heard, 'low', 120, 0.6);
    return samples.map((value, i) => value + 0.7 * air[i + lead] - 0.5 * rumble[i + lead]);
  }
}
