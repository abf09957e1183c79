import type { Channel, Motion, SkeletonData } from './format.ts';

/** So many numbers tell how a slot is drawn: the six of its matrix, its alpha and its picture. */
export const STRIDE = 8;

/** What a channel is at each sample, or all the time. */
type Values = ArrayLike<number> | number;

const NEUTRAL: Record<Channel, Values> = { x: 0, y: 0, turn: 0, scaleX: 1, scaleY: 1, alpha: 1 };

/** A bone's matrix has so many numbers. */
const MATRIX = 6;

/** How the slots are drawn at each sample of a motion. All who play it share this; a pose is worked out when it is first seen. */
export class Poses {
  private readonly data: SkeletonData;
  private readonly motion: Motion;
  /** Those of each bone. */
  private readonly channels: Record<Channel, Values>[];
  private readonly known: Float32Array[] = [];

  constructor(data: SkeletonData, motion: Motion) {
    this.data = data;
    this.motion = motion;
    this.channels = data.bones.map(({ rest }) => ({ ...NEUTRAL, ...rest }));
    for (const { bone, channel, values } of motion.tracks) this.channels[bone]![channel] = values;
  }

  /** One slot after the other. Its matrix takes a square of 1 by 1 to the place of its picture. */
  at(sample: number): Float32Array {
    this.known[sample] ??= this.poseAt(sample);
    return this.known[sample];
  }

  private poseAt(sample: number): Float32Array {
    const { bones, slots, pictures } = this.data;
    // before them stands what has no parent lies in, and moves nothing
    const places = new Float64Array((bones.length + 1) * MATRIX);
    places[0] = 1;
    places[3] = 1;
    const alphas = bones.map((_, i) => this.placeBone(i, sample, places));
    const pose = new Float32Array(slots.length * STRIDE);
    const shown = this.shownAt(sample);
    for (const [i, { bone }] of slots.entries()) {
      const out = i * STRIDE;
      const picture = pictures[shown[i]!];
      pose[out + 7] = shown[i]!;
      if (!picture) continue;
      const { left, top, scale } = picture;
      const at = (bone + 1) * MATRIX;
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
    const { parent, x, y } = this.data.bones[i]!;
    const channels = this.channels[i]!;
    const turn = (valueAt(sample, channels.turn) * Math.PI) / 180;
    const scaleX = valueAt(sample, channels.scaleX);
    const scaleY = valueAt(sample, channels.scaleY);
    const cos = Math.cos(turn);
    const sin = Math.sin(turn);
    const a = cos * scaleX;
    const b = sin * scaleX;
    const c = -sin * scaleY;
    const d = cos * scaleY;
    // turns and scales about the joint
    const tx = x + valueAt(sample, channels.x) - a * x - c * y;
    const ty = y + valueAt(sample, channels.y) - b * x - d * y;
    const at = (i + 1) * MATRIX;
    const from = (parent + 1) * MATRIX;
    const [pa, pb, pc, pd] = [places[from]!, places[from + 1]!, places[from + 2]!, places[from + 3]!];
    places[at] = pa * a + pc * b;
    places[at + 1] = pb * a + pd * b;
    places[at + 2] = pa * c + pc * d;
    places[at + 3] = pb * c + pd * d;
    places[at + 4] = pa * tx + pc * ty + places[from + 4]!;
    places[at + 5] = pb * tx + pd * ty + places[from + 5]!;
    return valueAt(sample, channels.alpha);
  }
}

function valueAt(sample: number, values: Values): number {
  return typeof values === 'number' ? values : values[sample]!;
}
