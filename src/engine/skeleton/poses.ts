import type { Channel, Motion, SkeletonData } from './format.ts';
import { samplesOf } from './format.ts';

/** So many numbers tell how a slot is drawn: the six of its matrix, its alpha and its picture. */
export const STRIDE = 8;

const NEUTRAL: Record<Channel, number> = { x: 0, y: 0, turn: 0, scaleX: 1, scaleY: 1, alpha: 1 };

/**
 * How every slot is drawn at every sample of a motion, one after the other. The matrix takes a square of 1 by 1 to the
 * place of the slot's picture. All who play the motion share this.
 */
export function posesOf({ bones, slots, pictures }: SkeletonData, motion: Motion): Float32Array {
  const count = samplesOf(motion.time);
  const tracks = bones.map(() => ({}) as Partial<Record<Channel, ArrayLike<number>>>);
  for (const { bone, channel, values } of motion.tracks) tracks[bone]![channel] = values;

  const poses = new Float32Array(count * slots.length * STRIDE);
  const shown = slots.map((slot) => slot.picture);
  const places = new Float64Array(bones.length * 6);
  const alphas = new Float64Array(bones.length);
  let out = 0;
  for (let sample = 0; sample < count; sample++) {
    bones.forEach(({ parent, x, y, rest }, i) => {
      const value = (channel: Channel) => tracks[i]![channel]?.[sample] ?? rest?.[channel] ?? NEUTRAL[channel];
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
      alphas[i] = value('alpha');
      const at = i * 6;
      if (parent < 0) {
        places.set([a, b, c, d, tx, ty], at);
        return;
      }
      const [pa, pb, pc, pd, px, py] = places.subarray(parent * 6, parent * 6 + 6) as unknown as number[] & {
        length: 6;
      };
      places[at] = pa! * a + pc! * b;
      places[at + 1] = pb! * a + pd! * b;
      places[at + 2] = pa! * c + pc! * d;
      places[at + 3] = pb! * c + pd! * d;
      places[at + 4] = pa! * tx + pc! * ty + px!;
      places[at + 5] = pb! * tx + pd! * ty + py!;
    });
    for (const [slot, from, picture] of motion.changes) if (from === sample) shown[slot] = picture;
    slots.forEach(({ bone }, i) => {
      const picture = pictures[shown[i]!];
      if (picture) {
        const { left, top, scale } = picture;
        const at = bone * 6;
        const width = picture.width * scale;
        const height = picture.height * scale;
        poses[out] = places[at]! * width;
        poses[out + 1] = places[at + 1]! * width;
        poses[out + 2] = places[at + 2]! * height;
        poses[out + 3] = places[at + 3]! * height;
        poses[out + 4] = places[at]! * left + places[at + 2]! * top + places[at + 4]!;
        poses[out + 5] = places[at + 1]! * left + places[at + 3]! * top + places[at + 5]!;
        poses[out + 6] = alphas[bone]!;
      }
      poses[out + 7] = shown[i]!;
      out += STRIDE;
    });
  }
  return poses;
}
