import type { Channel, Motion, SkeletonData } from './format.ts';

/** So many numbers tell how a slot is drawn: the six of its matrix, its alpha and its picture. */
export const STRIDE = 8;

const NEUTRAL: Record<Channel, number> = { x: 0, y: 0, turn: 0, scaleX: 1, scaleY: 1, alpha: 1 };

/** A bone's matrix has so many numbers. */
const MATRIX = 6;

/** How the slots are drawn at each sample of a motion. All who play it share this; a pose is worked out when it is first seen. */
export class Poses {
  private readonly data: SkeletonData;
  private readonly motion: Motion;
  private readonly tracks: Partial<Record<Channel, ArrayLike<number>>>[];
  private readonly known: Float32Array[] = [];

  constructor(data: SkeletonData, motion: Motion) {
    this.data = data;
    this.motion = motion;
    this.tracks = data.bones.map(() => ({}));
    for (const { bone, channel, values } of motion.tracks) this.tracks[bone]![channel] = values;
  }

  /** One slot after the other. Its matrix takes a square of 1 by 1 to the place of its picture. */
  at(sample: number): Float32Array {
    this.known[sample] ??= this.poseAt(sample);
    return this.known[sample];
  }

  private poseAt(sample: number): Float32Array {
    const { bones, slots, pictures } = this.data;
    const places = new Float64Array(bones.length * MATRIX);
    const alphas = bones.map((_, i) => this.placeBone(i, sample, places));
    const pose = new Float32Array(slots.length * STRIDE);
    const shown = this.shownAt(sample);
    for (const [i, { bone }] of slots.entries()) {
      const out = i * STRIDE;
      const picture = pictures[shown[i]!];
      pose[out + 7] = shown[i]!;
      if (!picture) continue;
      const { left, top, scale } = picture;
      const at = bone * MATRIX;
      const width = picture.width * scale;
      const height = picture.height * scale;
      pose[out] = places[at]! * width;
      pose[out + 1] = places[at + 1]! * width;
      pose[out + 2] = places[at + 2]! * height;
      pose[out + 3] = places[at + 3]! * height;
      pose[out + 4] = places[at]! * left + places[at + 2]! * top + places[at + 4]!;
      pose[out + 5] = places[at + 1]! * left + places[at + 3]! * top + places[at + 5]!;
      pose[out + 6] = alphas[bone]!;
    }
    return pose;
  }

  /** The picture of each slot. */
  private shownAt(sample: number): number[] {
    const shown = this.data.slots.map(({ picture }) => picture);
    for (const [slot, from, picture] of this.motion.changes) if (from <= sample) shown[slot] = picture;
    return shown;
  }

  /** Writes a bone's matrix, for which it needs that of its parent, and gives its alpha. */
  private placeBone(i: number, sample: number, places: Float64Array): number {
    const { parent, x, y, rest } = this.data.bones[i]!;
    const tracks = this.tracks[i]!;
    const value = (channel: Channel) => tracks[channel]?.[sample] ?? rest?.[channel] ?? NEUTRAL[channel];
    const turn = (value('turn') * Math.PI) / 180;
    const scaleX = value('scaleX');
    const scaleY = value('scaleY');
    const a = Math.cos(turn) * scaleX;
    const b = Math.sin(turn) * scaleX;
    const c = -Math.sin(turn) * scaleY;
    const d = Math.cos(turn) * scaleY;
    // turns and scales about the joint
    const tx = x + value('x') - a * x - c * y;
    const ty = y + value('y') - b * x - d * y;
    const at = i * MATRIX;
    if (parent < 0) places.set([a, b, c, d, tx, ty], at);
    else {
      const from = parent * MATRIX;
      const [pa, pb, pc, pd] = [places[from]!, places[from + 1]!, places[from + 2]!, places[from + 3]!];
      places[at] = pa * a + pc * b;
      places[at + 1] = pb * a + pd * b;
      places[at + 2] = pa * c + pc * d;
      places[at + 3] = pb * c + pd * d;
      places[at + 4] = pa * tx + pc * ty + places[from + 4]!;
      places[at + 5] = pb * tx + pd * ty + places[from + 5]!;
    }
    return value('alpha');
  }
}
