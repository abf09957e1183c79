import { deflateSync, inflateSync } from 'fflate';

/**
 * What a ".sk" file says: a tree of bones, slots that hang pictures on them, and motions sampled at a fixed rate. Its
 * pictures lie in a ".webp" beside it. All coordinates are the figure's own: its feet, or its middle, are at 0, 0.
 */
export interface SkeletonData {
  /** Parents come before their children. */
  bones: Bone[];
  pictures: Picture[];
  /** From back to front. */
  slots: Slot[];
  motions: Motion[];
}

/** A joint, and what its channels are where a motion says nothing. */
export interface Bone {
  name: string;
  /** The index of its parent, -1 for none. */
  parent: number;
  x: number;
  y: number;
  rest?: Partial<Record<Channel, number>>;
}

export interface Picture {
  /** Where it lies on the page, in pixels. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** Where its upper left corner lies in the figure, and how large a pixel is there. */
  left: number;
  top: number;
  scale: number;
}

interface Slot {
  name: string;
  bone: number;
  /** The picture that it shows unless a motion changes it, -1 for none. */
  picture: number;
  /** Whether it adds its light to what lies behind. */
  add?: boolean;
}

export interface Motion {
  /** All names under which it can be played. */
  names: string[];
  /** How long it takes, in ms. */
  time: number;
  tracks: Track[];
  /** Changes of pictures, in the order of time: the slot, from which sample on, and to which picture. */
  changes: [slot: number, sample: number, picture: number][];
}

/** The values of one channel of a bone, at every sample from the motion's first moment to its last. */
export interface Track {
  bone: number;
  channel: Channel;
  values: ArrayLike<number>;
}

/** The channels with the steps in which they are stored, finer than anyone could see at the end of an arm. */
const STEPS = { x: 0.1, y: 0.1, turn: 0.1, scaleX: 0.004, scaleY: 0.004, alpha: 0.01 };
export type Channel = keyof typeof STEPS;

/** Samples a second. */
export const RATE = 30;

/** How many samples a motion has, its last moment included. */
export const samplesOf = (time: number): number => Math.max(1, Math.round((time * RATE) / 1000)) + 1;

/**
 * The outline as JSON, then the values of all tracks: how much each differs from what the last two let expect, seven bits
 * a byte. Smooth motion leaves almost nothing of itself, so that a hero with all motions takes about 5 kB.
 */
export function encodeSkeleton(data: SkeletonData): Uint8Array<ArrayBuffer> {
  const motions = data.motions.map(({ tracks, ...motion }) => ({
    ...motion,
    tracks: tracks.map(({ bone, channel }) => [bone, channel]),
  }));
  const outline = new TextEncoder().encode(JSON.stringify({ ...data, motions }));
  const bytes: number[] = [];
  for (const { tracks } of data.motions) {
    for (const { channel, values } of tracks) {
      let last = 0;
      let pace = 0;
      for (let i = 0; i < values.length; i++) {
        const value = Math.round(values[i]! / STEPS[channel]);
        const surprise = value - last - pace;
        pace = value - last;
        last = value;
        let rest = ((surprise << 1) ^ (surprise >> 31)) >>> 0;
        for (; rest > 127; rest >>>= 7) bytes.push((rest & 127) | 128);
        bytes.push(rest);
      }
    }
  }
  const all = new Uint8Array(4 + outline.length + bytes.length);
  new DataView(all.buffer).setUint32(0, outline.length);
  all.set(outline, 4);
  all.set(bytes, 4 + outline.length);
  return deflateSync(all, { level: 9 });
}

export function decodeSkeleton(file: Uint8Array): SkeletonData {
  const all = inflateSync(file);
  let at = 4 + new DataView(all.buffer, all.byteOffset).getUint32(0);
  const { motions, ...data } = JSON.parse(new TextDecoder().decode(all.subarray(4, at)));
  const valuesOf = (channel: Channel, count: number) => {
    const values = new Float32Array(count);
    let last = 0;
    let pace = 0;
    for (let i = 0; i < count; i++) {
      let rest = 0;
      let shift = 0;
      for (; all[at]! > 127; shift += 7) rest |= (all[at++]! & 127) << shift;
      rest |= all[at++]! << shift;
      pace += (rest >>> 1) ^ -(rest & 1);
      last += pace;
      values[i] = last * STEPS[channel];
    }
    return values;
  };
  for (const motion of motions) {
    const count = samplesOf(motion.time);
    motion.tracks = motion.tracks.map(([bone, channel]: [number, Channel]) => ({
      bone,
      channel,
      values: valuesOf(channel, count),
    }));
  }
  return { ...data, motions };
}
