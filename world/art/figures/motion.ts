// How heroes move. A motion is a table of keys that a skeleton player can use as it is:
//   bones: { bone: { channel: [moment, value, moment, value ...] } }, moments from 0 to 1, smooth between the keys;
//   channels: r degrees (clockwise), x, y shift, sx, sy scale, o opacity; all of them on top of the bone's rest.
//   face: [moment, mood ...] changes at once. hit: the moment at which a blow lands. time: seconds.
// motionOf(h, name) gives this table for one hero. The rows below are written shorter (see joints.ts):
//   arms: F near, B far, or free and armed, whichever hand that is: [moment, upper arm, forearm, lean of the weapon]
//   legs: F near, B far: [moment, thigh, shin]
// in directions that the eye can check: 0 hangs down, 90 points forwards, -90 back, 180 up; weapons lean clockwise from
// upright. A key with only its moment is the pose at rest.
import type { Channel, Figure, Hero, Hold, Matrix, Mood, Motion, MotionTable, Pose, Stroke } from './figure.ts';
import { jointed, track } from './joints.ts';

// One stride of a run: the foot lands, carries, pushes off, folds up behind and swings to the front.
const STRIDE: Stroke[] = [
  [0, 40, 14],
  [0.125, 26, -10],
  [0.25, 2, -24],
  [0.375, -22, -44],
  [0.5, -36, -70],
  [0.625, -14, -108],
  [0.75, 28, -72],
  [0.875, 54, -16],
];

const MOTIONS: Record<string, Motion> = {
  idle: {
    time: 2.4,
    loop: true,
    face: [0, 'calm', 0.86, 'shut', 0.91, 'calm'],
    legs: { F: [[0], [0.5, 5, -5], [1]], B: [[0], [0.5, 5, -5], [1]] },
    bones: {
      torso: { r: [0, 0, 0.5, 1.2, 1, 0], sy: [0, 1, 0.45, 1.024, 1, 1] },
      head: { r: [0, 0, 0.6, -1.8, 1, 0], y: [0, 0, 0.55, 0.8, 1, 0] },
      armF: { r: [0, 0, 0.55, 4, 1, 0] },
      foreF: { r: [0, 0, 0.55, -5, 1, 0] },
      armB: { r: [0, 0, 0.6, -3, 1, 0] },
      foreB: { r: [0, 0, 0.6, 3, 1, 0] },
      cape: { r: [0, 0, 0.35, 3.5, 0.75, -1, 1, 0] },
      hair: { r: [0, 0, 0.4, 2.4, 0.8, -0.8, 1, 0] },
      tail: { r: [0, 0, 0.3, 9, 0.7, -4, 1, 0] },
      skirt: { r: [0, 0, 0.5, 0.8, 1, 0] },
      light: { y: [0, 0, 0.5, -7, 1, 0], x: [0, 0, 0.25, 2, 0.75, -2, 1, 0] },
    },
  },
  run: {
    time: 0.62,
    loop: true,
    face: [0, 'calm'],
    legs: { F: STRIDE, B: STRIDE.map(([t], i) => STRIDE[(i + 4) % 8]!.with(0, t) as Stroke) },
    arms: {
      free: [
        [0, -62, 8],
        [0.5, 48, 128],
        [1, -62, 8],
      ],
      armed: [
        [0, -22, 70],
        [0.5, -52, 40],
        [1, -22, 70],
      ],
    },
    bones: {
      root: { y: [0, 0, 0.18, -9, 0.36, 0, 0.5, 0, 0.68, -9, 0.86, 0] },
      torso: { r: [0, 13, 0.5, 15, 1, 13] },
      head: { r: [0, -8, 0.25, -5, 0.5, -8, 0.75, -5, 1, -8] },
      cape: { r: [0, 24, 0.25, 31, 0.5, 24, 0.75, 31, 1, 24] },
      hair: { r: [0, 11, 0.25, 17, 0.5, 11, 0.75, 17, 1, 11] },
      tail: { r: [0, 10, 0.25, 18, 0.5, 10, 0.75, 18, 1, 10] },
      skirt: { r: [0, 6, 0.25, 1, 0.5, 6, 0.75, 1, 1, 6], sy: [0, 0.94, 0.25, 0.88, 0.5, 0.94, 0.75, 0.88, 1, 0.94] },
      light: { x: [0, -16], y: [0, 4, 0.5, -4, 1, 4] },
    },
  },
  cast: {
    // calls the camp's light up and lets it go
    time: 1.15,
    hit: 0.6,
    face: [0, 'calm', 0.12, 'shut', 0.5, 'fierce', 0.88, 'calm'],
    legs: {
      F: [[0], [0.3, 22, -30], [0.56, -16, -30], [0.8, -14, -26], [1]],
      B: [[0], [0.3, 26, -24], [0.56, 34, 4], [0.8, 32, 4], [1]],
    },
    arms: {
      free: [[0], [0.3, 30, 128], [0.46, 60, 165], [0.6, 86, 92], [0.8, 82, 86], [1]],
      armed: [[0], [0.3, -38, 62], [0.6, -48, 40], [0.8, -46, 44], [1]],
    },
    bones: {
      torso: { r: [0, 0, 0.3, -9, 0.46, -12, 0.6, 12, 0.8, 11, 1, 0] },
      head: { r: [0, 0, 0.3, 9, 0.46, -4, 0.6, -7, 1, 0] },
      cape: { r: [0, 0, 0.4, 14, 0.6, 26, 0.8, 4, 1, 0] },
      hair: { r: [0, 0, 0.4, 10, 0.62, 18, 0.82, -4, 1, 0] },
      tail: { r: [0, 0, 0.4, -10, 0.6, 20, 1, 0] },
      light: {
        x: [0, 0, 0.34, -6, 0.62, 190, 0.8, 200, 1, 0],
        y: [0, 0, 0.34, -34, 0.5, 44, 0.62, 34, 0.8, 26, 1, 0],
        sx: [0, 1, 0.4, 1.7, 0.62, 2, 1, 1],
        sy: [0, 1, 0.4, 1.7, 0.62, 2, 1, 1],
      },
    },
  },
  beaten: {
    time: 0.5,
    face: [0, 'hurt', 0.9, 'calm'],
    legs: { F: [[0], [0.2, 34, 12], [0.6, 14, -6], [1]], B: [[0], [0.2, 4, -38], [0.6, 4, -18], [1]] },
    arms: { free: [[0], [0.2, 64, 118], [0.6, 34, 80], [1]], armed: [[0], [0.2, -4, 92], [0.6, -22, 76], [1]] },
    bones: {
      root: { x: [0, 0, 0.2, -22, 1, 0] },
      torso: { r: [0, 0, 0.18, -18, 0.6, -8, 1, 0] },
      head: { r: [0, 0, 0.22, -14, 0.6, 5, 1, 0] },
      cape: { r: [0, 0, 0.2, -14, 0.6, 8, 1, 0] },
      hair: { r: [0, 0, 0.2, -16, 0.6, 6, 1, 0] },
      light: { x: [0, 0, 0.3, -12, 1, 0] },
    },
  },
  die: {
    // the knees give way, the body falls on its back and lies still, the light rises
    time: 1.3,
    face: [0, 'hurt', 0.5, 'shut'],
    legs: {
      F: [[0], [0.16, 30, 0], [0.36, 44, -52], [0.58, 70, 4], [0.7, 52, -22], [1, 50, -26]],
      B: [[0], [0.16, 0, -34], [0.36, 38, -64], [0.58, 40, 24], [0.7, 10, 0], [1, 6, 2]],
    },
    arms: {
      free: [[0], [0.16, 70, 120], [0.36, 40, 60], [0.58, 110, 150, 30], [0.72, 10, 40, 16], [1, 6, 36, 14]],
      armed: [[0], [0.16, 0, 80], [0.36, -20, 40], [0.58, 40, 90, -20], [0.72, -10, 30, -6], [1, -12, 28, -8]],
    },
    bones: {
      root: {
        r: [0, 0, 0.16, -9, 0.36, -14, 0.6, -86, 0.68, -80, 0.77, -85, 1, -85],
        x: [0, 0, 0.16, -8, 0.36, 0, 0.6, 40, 1, 44],
        y: [0, 0, 0.36, 0, 0.6, -26, 0.68, -32, 0.77, -26, 1, -26],
      },
      torso: { r: [0, 0, 0.16, -14, 0.36, 12, 0.6, 2, 1, 0] },
      head: { r: [0, 0, 0.16, -16, 0.36, 14, 0.58, 10, 0.7, -4, 1, 0] },
      cape: { r: [0, 0, 0.3, -18, 0.7, 2, 1, 0] },
      hair: { r: [0, 0, 0.3, -18, 0.7, 4, 1, 0] },
      light: { x: [0, 0, 0.36, 10, 0.6, 110, 1, 210], o: [0, 1, 0.6, 0.9, 1, 0] }, // the body lies, so upwards is x
    },
  },
  bored: {
    // a long stretch, a look around
    time: 4,
    face: [0, 'calm', 0.2, 'shut', 0.56, 'calm', 0.8, 'joy'],
    legs: {
      F: [[0], [0.15, 10, -10], [0.32], [0.52], [0.64, 12, -12], [0.8]],
      B: [[0], [0.15, 10, -10], [0.32], [0.52], [0.64, 12, -12], [0.8]],
    },
    arms: {
      free: [[0], [0.15, 30, 100], [0.32, 142, 186], [0.52, 146, 192], [0.68, 20, 60], [0.8]],
      armed: [[0], [0.32, -50, 60], [0.52, -50, 58], [0.68, -20, 84], [0.8]],
    },
    bones: {
      torso: {
        r: [0, 0, 0.15, 4, 0.32, -9, 0.52, -8, 0.65, 3, 0.8, 0],
        sy: [0, 1, 0.32, 1.05, 0.5, 1.05, 0.65, 0.97, 0.8, 1],
      },
      head: { r: [0, 0, 0.15, 6, 0.32, -15, 0.52, -13, 0.66, 9, 0.78, -4, 1, 0] },
      hair: { r: [0, 0, 0.35, -7, 0.68, 6, 0.85, 0] },
      tail: { r: [0, 0, 0.2, 16, 0.4, -8, 0.6, 16, 0.8, 0] },
      light: { x: [0, 0, 0.25, 12, 0.5, 0, 0.7, -10, 1, 0], y: [0, 0, 0.2, -14, 0.5, 4, 0.75, -10, 1, 0] },
    },
  },
  show: {
    // crouches, jumps for joy and lands with a raised fist
    time: 1.6,
    face: [0, 'calm', 0.12, 'fierce', 0.32, 'joy'],
    legs: {
      F: [
        [0],
        [0.14, 42, -38],
        [0.24, 0, -6],
        [0.36, 66, -42],
        [0.5, 8, 0],
        [0.58, 34, -30],
        [0.72, 4, -2],
        [1, 4, -2],
      ],
      B: [
        [0],
        [0.14, 42, -38],
        [0.24, -4, -10],
        [0.36, 18, -78],
        [0.5, 4, -6],
        [0.58, 34, -30],
        [0.72, 2, -4],
        [1, 2, -4],
      ],
    },
    arms: {
      free: [[0], [0.14, -46, 20], [0.36, 138, 172], [0.58, 112, 190], [0.74, 126, 176], [1, 122, 180]],
      armed: [[0], [0.14, -50, 40], [0.36, 20, 110], [0.58, -10, 92], [0.74, 6, 104], [1, 2, 100]],
    },
    bones: {
      root: { y: [0, 0, 0.22, 0, 0.36, -40, 0.5, 0] },
      torso: { r: [0, 0, 0.14, 10, 0.36, -9, 0.58, 2, 0.74, -5, 1, -4] },
      head: { r: [0, 0, 0.14, 6, 0.36, -8, 0.58, 8, 0.76, 3, 1, 3] },
      cape: { r: [0, 0, 0.2, -6, 0.4, 20, 0.62, -6, 0.8, 4, 1, 2] },
      hair: { r: [0, 0, 0.2, -8, 0.42, 12, 0.62, -8, 0.8, 2, 1, 0] },
      light: { y: [0, 0, 0.36, -30, 0.62, -4, 1, -6], sx: [0, 1, 0.4, 1.5, 1, 1.25], sy: [0, 1, 0.4, 1.5, 1, 1.25] },
    },
  },
};

// One attack for each way of holding a weapon: wind-up, strike, recovery.
const lunge = (back: number, on: number, hit: number) => ({
  x: [0, 0, hit - 0.18, -back, hit, on, hit + 0.22, on, 1, 0],
});
// k 1: a deep step; the near leg drives from behind, the far one lands in front
const step = (k: number, hit: number): Motion['legs'] => ({
  F: [[0], [hit - 0.18, 16 * k, -26 * k], [hit, -34 * k, -52 * k], [hit + 0.22, -32 * k, -48 * k], [1]],
  B: [[0], [hit - 0.18, 22 * k, -22 * k], [hit, 54 * k, 4 * k], [hit + 0.22, 52 * k, 2 * k], [1]],
});
const cloth = (n: number, hit: number) => ({
  cape: { r: [0, 0, hit - 0.15, -n * 0.3, hit + 0.05, n, hit + 0.3, -n * 0.3, 1, 0] },
  hair: { r: [0, 0, hit - 0.15, -n * 0.3, hit + 0.05, n * 0.8, hit + 0.3, -n * 0.4, 1, 0] },
  skirt: { r: [0, 0, hit, n * 0.2, 1, 0] },
  tail: { r: [0, 0, hit, n, 1, 0] },
});
const trail = (hit: number) => ({
  trail: {
    o: [0, 0, hit - 0.05, 0, hit, 1, hit + 0.1, 0.8, hit + 0.2, 0],
    sx: [0, 0.7, hit - 0.05, 0.7, hit + 0.05, 1, 1, 1.06],
  },
});
const face = (hit: number): Motion['face'] => [0, 'calm', hit - 0.2, 'fierce', Math.min(0.95, hit + 0.3), 'calm'];
const ATTACKS: Record<Hold, Motion> = {
  shoulder: {
    time: 0.9,
    hit: 0.5,
    face: face(0.5),
    legs: step(1, 0.5),
    arms: {
      // the whole body swings the big weapon over the head
      F: [[0], [0.32, -116, -168, -62], [0.42, -20, 96, 20], [0.5, 58, 74, 98], [0.72, 44, 62, 112], [1]],
      B: [[0], [0.32, 70, 130], [0.5, -10, 34], [0.72, -16, 30], [1]],
    },
    bones: {
      ...trail(0.5),
      ...cloth(20, 0.5),
      root: lunge(10, 34, 0.5),
      torso: { r: [0, 0, 0.32, -17, 0.5, 20, 0.72, 23, 1, 0] },
      head: { r: [0, 0, 0.32, 9, 0.5, -11, 0.72, -14, 1, 0] },
    },
  },
  ready: {
    time: 0.75,
    hit: 0.46,
    face: face(0.46),
    legs: step(1.1, 0.46),
    arms: {
      // a thrust
      F: [[0], [0.28, -84, 24, 74], [0.46, 64, 82, 84], [0.68, 60, 78, 86], [1]],
      B: [[0], [0.28, 66, 88], [0.46, -30, -10], [0.68, -34, -8], [1]],
    },
    bones: {
      ...trail(0.46),
      ...cloth(24, 0.46),
      root: lunge(14, 42, 0.46),
      torso: { r: [0, 0, 0.3, -10, 0.46, 16, 0.68, 16, 1, 0] },
      head: { r: [0, 0, 0.3, 6, 0.46, -10, 0.68, -10, 1, 0] },
    },
  },
  dual: {
    time: 0.66,
    hit: 0.42,
    face: face(0.42),
    legs: step(1.2, 0.42),
    arms: {
      // a dash, one cut from below and one from above
      F: [[0], [0.24, -80, -50, 250], [0.42, 84, 100, 60], [0.7, 98, 118, 40], [1]],
      B: [[0], [0.3, 134, 168, -20], [0.44, 120, 160, -10], [0.56, 42, 56, 128], [0.72, 36, 50, 136], [1]],
    },
    bones: {
      ...trail(0.42),
      ...cloth(32, 0.42),
      root: { x: [0, 0, 0.22, -16, 0.42, 70, 0.7, 70, 1, 0], y: [0, 0, 0.24, 0, 0.33, -16, 0.42, 0] },
      torso: { r: [0, 0, 0.22, 8, 0.42, 26, 0.7, 24, 1, 0] },
      head: { r: [0, 0, 0.22, -4, 0.42, -18, 0.7, -16, 1, 0] },
    },
  },
  cast: {
    time: 1,
    hit: 0.56,
    face: face(0.56),
    legs: step(0.6, 0.56),
    arms: {
      // gathers the light, then pushes it away with both hands
      F: [[0], [0.36, -30, 96], [0.56, 74, 88], [0.78, 70, 84], [1]],
      B: [[0], [0.36, 20, 118, 0], [0.56, 78, 92, 0], [0.78, 74, 88, 0], [1]],
    },
    bones: {
      ...trail(0.56),
      ...cloth(16, 0.56),
      root: { y: [0, 0, 0.36, -10, 0.5, 0] },
      torso: { r: [0, 0, 0.36, -13, 0.56, 11, 0.78, 9, 1, 0] },
      head: { r: [0, 0, 0.36, -6, 0.56, -4, 1, 0] },
      weaponB: {
        x: [0, 0, 0.36, 0, 0.56, 22, 0.78, 16, 1, 0],
        sx: [0, 1, 0.36, 0.8, 0.56, 1.4, 1, 1],
        sy: [0, 1, 0.36, 0.8, 0.56, 1.4, 1, 1],
      },
      light: { x: [0, 0, 0.36, -10, 0.56, 200, 0.8, 196, 1, 0], y: [0, 0, 0.36, -50, 0.56, 26, 0.8, 20, 1, 0] },
    },
  },
  wave: {
    time: 0.8,
    hit: 0.5,
    face: face(0.5),
    legs: step(0.6, 0.5),
    arms: {
      // one wide sweep of the fan
      F: [[0], [0.3, 40, 110], [0.5, -50, -10], [0.74, -54, -6], [1]],
      B: [[0], [0.3, 98, 138, 8], [0.5, 70, 84, 92], [0.74, 58, 74, 104], [1]],
    },
    bones: {
      ...trail(0.5),
      ...cloth(22, 0.5),
      root: lunge(6, 16, 0.5),
      torso: { r: [0, 0, 0.3, -12, 0.5, 14, 0.74, 12, 1, 0] },
      head: { r: [0, 0, 0.3, 4, 0.5, -7, 1, 0] },
      light: { x: [0, 0, 0.5, 40, 1, 0] },
    },
  },
  sweep: {
    time: 0.9,
    hit: 0.5,
    face: face(0.5),
    legs: step(0.7, 0.5),
    arms: {
      // paints a stroke across the air
      F: [[0], [0.3, 30, 100], [0.5, -52, 6], [0.74, -54, 8], [1]],
      B: [[0], [0.3, 88, 150, -12], [0.5, 70, 84, 80], [0.74, 62, 74, 92], [1]],
    },
    bones: {
      ...trail(0.5),
      ...cloth(20, 0.5),
      root: lunge(8, 20, 0.5),
      torso: { r: [0, 0, 0.3, -14, 0.5, 15, 0.74, 13, 1, 0] },
      head: { r: [0, 0, 0.3, 5, 0.5, -8, 1, 0] },
      light: { x: [0, 0, 0.5, 40, 1, 0] },
    },
  },
  planted: {
    time: 1.1,
    hit: 0.58,
    face: [0, 'calm', 0.2, 'shut', 0.56, 'joy', 0.9, 'calm'],
    legs: {
      F: [[0], [0.2, 18, -18], [0.4], [0.54], [0.62, 26, -24], [0.8, 12, -12], [1]],
      B: [[0], [0.2, 18, -18], [0.4], [0.54], [0.62, 26, -24], [0.8, 12, -12], [1]],
    },
    arms: {
      // lifts the staff and calls the light down
      F: [[0], [0.4, 116, 168], [0.54, 120, 172], [0.64, 70, 96], [0.8, 64, 92], [1]],
      B: [[0], [0.4, 98, 138, -4], [0.54, 100, 140, -4], [0.62, 50, 80, 8], [0.8, 48, 82, 8], [1]],
    },
    bones: {
      ...trail(0.58),
      ...cloth(12, 0.56),
      root: { y: [0, 0, 0.4, -8, 0.54, -8, 0.6, 0] },
      torso: { r: [0, 0, 0.4, -8, 0.58, 5, 0.8, 3, 1, 0] },
      head: { r: [0, 0, 0.4, -8, 0.58, 5, 1, 0] },
      light: {
        x: [0, 0, 0.4, 40, 0.58, 168, 0.8, 168, 1, 0],
        y: [0, 0, 0.3, -120, 0.45, -160, 0.6, 0, 0.8, -10, 1, 0],
        sx: [0, 1, 0.4, 1.5, 0.6, 1.9, 1, 1],
        sy: [0, 1, 0.4, 1.5, 0.6, 1.9, 1, 1],
      },
    },
  },
  bow: {
    time: 0.9,
    hit: 0.56,
    face: face(0.56),
    legs: step(0.55, 0.5),
    arms: {
      // draws to the cheek, holds, lets the light fly
      F: [[0], [0.2, 60, 84, 86], [0.42, -40, 100, 88], [0.55, -44, 100, 88], [0.6, -84, 40], [0.76, -80, 34], [1]],
      B: [[0], [0.2, 78, 88, 2], [0.55, 82, 90, 0], [0.6, 84, 92, 10], [0.76, 80, 88, 14], [1]],
    },
    bones: {
      ...trail(0.62),
      ...cloth(14, 0.58),
      root: { x: [0, 0, 0.36, -6, 0.56, -12, 0.7, -4, 1, 0] },
      torso: { r: [0, 0, 0.36, -7, 0.54, -8, 0.6, -2, 1, 0] },
      head: { r: [0, 0, 0.36, 7, 0.54, 8, 1, 0] },
      weaponF: { o: [0, 1, 0.57, 1, 0.58, 0, 0.86, 0, 1, 1] },
      weaponB: { sx: [0, 1, 0.2, 1, 0.42, 1.35, 0.55, 1.4, 0.57, 0.9, 0.7, 1] },
      light: {
        x: [0, 0, 0.3, 130, 0.55, 120, 0.7, 330, 0.71, 0],
        y: [0, 0, 0.3, 42, 0.7, 36, 0.71, 0],
        o: [0, 1, 0.64, 1, 0.7, 0, 0.8, 0, 1, 1],
      },
    },
  },
  lute: {
    time: 1,
    hit: 0.52,
    face: [0, 'calm', 0.16, 'shut', 0.5, 'joy', 0.85, 'calm'],
    legs: {
      F: [[0], [0.2, 20, -20], [0.34], [0.44, 20, -20], [0.56, 40, -30], [0.7], [1]],
      B: [[0], [0.2, 20, -20], [0.34], [0.44, 20, -20], [0.56], [0.7], [1]],
    },
    bones: {
      // a chord that can be seen
      ...trail(0.52),
      ...cloth(12, 0.5),
      torso: { r: [0, 0, 0.3, -10, 0.52, 7, 0.8, 5, 1, 0] },
      head: { r: [0, 0, 0.3, -9, 0.52, 9, 0.8, 5, 1, 0] },
      foreF: { r: [0, 0, 0.3, -30, 0.46, -34, 0.54, 16, 0.7, 10, 1, 0] },
      weaponF: { r: [0, 0, 0.3, 30, 0.46, 34, 0.54, -16, 0.7, -10, 1, 0] },
      foreB: { r: [0, 0, 0.2, -14, 0.34, 14, 0.44, -16, 0.54, 18, 0.7, 0] },
      light: {
        x: [0, 0, 0.3, -14, 0.5, 190, 0.8, 200, 1, 0],
        y: [0, 0, 0.3, -30, 0.5, 10, 1, 0],
        sx: [0, 1, 0.54, 1.8, 1, 1],
        sy: [0, 1, 0.54, 1.8, 1, 1],
      },
    },
  },
  wall: {
    time: 0.85,
    hit: 0.5,
    face: face(0.5),
    legs: step(0.9, 0.5),
    arms: {
      // behind the shield, then down with the hammer
      F: [[0], [0.3, 14, 86, 0], [0.5, -40, 40, -6], [0.72, -42, 42, -6], [1]],
      B: [[0], [0.3, 104, 146, 12], [0.5, 66, 78, 84], [0.72, 54, 66, 96], [1]],
    },
    bones: {
      ...trail(0.5),
      ...cloth(16, 0.5),
      root: lunge(6, 30, 0.5),
      torso: { r: [0, 0, 0.3, -10, 0.5, 15, 0.72, 15, 1, 0] },
      head: { r: [0, 0, 0.3, 6, 0.5, -8, 1, 0] },
    },
  },
};

const times = (m: Matrix, n: Matrix): Matrix => [
  m[0] * n[0] + m[2] * n[1],
  m[1] * n[0] + m[3] * n[1],
  m[0] * n[2] + m[2] * n[3],
  m[1] * n[2] + m[3] * n[3],
  m[0] * n[4] + m[2] * n[5] + m[4],
  m[1] * n[4] + m[3] * n[5] + m[5],
];

// Raising the weapon in the 'show' motion, for those who can.
const NEAR: Stroke[] = [
  [0],
  [0.14, -46, 10],
  [0.36, -128, -166],
  [0.58, -100, -150],
  [0.74, -120, -164],
  [1, -116, -160],
]; // beside the head, where it is seen
const RAISED: Partial<Record<Hold, Motion['arms']>> = {
  shoulder: {
    armed: [
      [0],
      [0.14, -40, 40, -60],
      [0.36, -132, -168, -8],
      [0.58, -104, -150, -26],
      [0.74, -124, -164, -12],
      [1, -122, -162, -14],
    ],
  },
  ready: {
    armed: [
      [0],
      [0.14, -40, 10, 50],
      [0.36, -130, -166, -6],
      [0.58, -102, -150, -22],
      [0.74, -122, -162, -10],
      [1, -120, -160, -12],
    ],
  },
  cast: { free: NEAR },
  planted: {
    free: NEAR,
    armed: [[0], [0.14, 30, 70, 8], [0.36, 104, 136, 10], [0.58, 84, 112, 4], [0.74, 98, 130, 9], [1, 96, 128, 8]],
  },
  sweep: {
    free: NEAR,
    armed: [[0], [0.14, 30, 70, 8], [0.36, 104, 136, 10], [0.58, 84, 112, 4], [0.74, 98, 130, 9], [1, 96, 128, 8]],
  },
  wave: {
    free: NEAR,
    armed: [
      [0],
      [0.14, 30, 80, 20],
      [0.36, 124, 164, 10],
      [0.58, 100, 140, 30],
      [0.74, 116, 158, 16],
      [1, 114, 156, 18],
    ],
  },
  bow: {
    free: NEAR,
    armed: [
      [0],
      [0.14, 40, 70, 10],
      [0.36, 120, 160, 30],
      [0.58, 96, 140, 16],
      [0.74, 112, 154, 26],
      [1, 110, 152, 24],
    ],
  },
  wall: {
    armed: [[0], [0.14, 60, 110, 10], [0.36, 106, 140, 14], [0.58, 86, 118, 4], [0.74, 100, 134, 12], [1, 98, 132, 11]],
  },
  dual: {
    F: [
      [0],
      [0.14, -60, -30, 240],
      [0.36, -122, -158, 306],
      [0.58, -98, -140, 290],
      [0.74, -114, -154, 300],
      [1, -112, -152, 298],
    ],
    B: [[0], [0.14, 20, 60, 40], [0.36, 118, 150, 10], [0.58, 96, 130, 30], [0.74, 110, 144, 18], [1, 108, 142, 20]],
  },
};

// Long staffs are carried slanting on the run, so that they stay off the ground.
const SLANTING: Motion['arms'] = {
  armed: [
    [0, 34, 80, 46],
    [0.5, 24, 70, 51],
    [1, 34, 80, 46],
  ],
};
const OWN: Record<string, Partial<Record<Hold, Motion['arms']>>> = {
  show: RAISED,
  run: { planted: SLANTING, sweep: SLANTING },
};

// The table of a motion as this figure plays it.
export function motionOf(figure: Figure, name = 'idle'): MotionTable {
  if (figure.moves?.[name]) return figure.moves[name]; // monsters bring their own
  const hero = figure as Hero;
  if (name === 'attack') return jointed(hero, name, ATTACKS[hero.hold]);
  const m = MOTIONS[name]!;
  const own = OWN[name]?.[hero.hold];
  return jointed(hero, name, own ? { ...m, arms: { ...m.arms, ...own } } : m);
}

// The matrices of all bones at a moment (0 to 1), for parts drawn in the figure's measure, with the mood of the face.
export function pose(figure: Figure, name = 'idle', t = 0): Pose {
  const motion = motionOf(figure, name),
    out: Pose = { bones: {}, opacity: {}, mood: 'calm' };
  for (const [bone, { parent, x, y, r: rest = 0, o = 1 }] of Object.entries(figure.bones)) {
    const k = motion.bones[bone] || {},
      v = (c: Channel, none: number) => (k[c] ? track(k[c], t) : none);
    const a = ((v('r', 0) + rest) * Math.PI) / 180,
      c = Math.cos(a),
      s = Math.sin(a),
      sx = v('sx', 1),
      sy = v('sy', 1);
    const m: Matrix = [c * sx, s * sx, -s * sy, c * sy, x + v('x', 0), y + v('y', 0)],
      local: Matrix = [m[0], m[1], m[2], m[3], m[4] - m[0] * x - m[2] * y, m[5] - m[1] * x - m[3] * y];
    out.bones[bone] = parent ? times(out.bones[parent]!, local) : local;
    out.opacity[bone] = v('o', o);
  }
  for (let i = 0; i < motion.face.length; i += 2)
    if ((motion.face[i] as number) <= t) out.mood = motion.face[i + 1] as Mood;
  return out;
}
