// How monsters move: tables of the same kind as those of the heroes, one set for each gait.
//   hop: soft or one-legged things; float: whatever swims through the air, with or without wings;
//   beast: four legs and a pounce; walk: two heavy legs and two arms that strike.
// A leg or arm that hangs down swings forward with a negative turn.
import type { Bones, Keys, MotionTable } from '../figure.ts';
import type { MonsterKind } from './kind.ts';

/**
 * The bends name a bone, then what changes on it, then one flat list that alternates time and
 * value. Times run from 0 to 1 as parts of the motion and must rise. The code here leans on this
 * layout: whatever scales a list touches the odd places only.
 */
type Bends = MotionTable['bones'];
type Faces = MotionTable['face'];

/** What a gait brings. Without a time it takes what is usual; either way the large ones are slower. */
interface Stride {
  /**
   * An attack has to bring its own, since TIMES holds no entry for it and the product in motionsOf
   * would be NaN. A 0 counts as none and falls back to TIMES too.
   */
  time?: number;
  /**
   * The moment of the blow as a part of the motion, not a time of its own. The bones repeat the
   * number by hand: with a hit of 0.52 the forward lunge of the root also peaks at 0.52. Whoever
   * moves one must move the other.
   */
  hit?: number;
  /**
   * Keeps a gait from bringing a face, and lets motionsOf ask any motion for its face to tell a
   * Stride from an Act.
   */
  face?: undefined;
  /**
   * May name bones that a given monster lacks; motionsOf drops those at the end.
   */
  bones: Bends;
}

/** What all monsters do alike, each in the same time. */
interface Act {
  time: number;
  hit?: number;
  /**
   * Required, because its presence is what makes motionsOf take the time as it stands, without the
   * slowing by size.
   */
  face: Faces;
  bones: Bends;
}

/** What a monster's motions go by. */
interface Measures {
  /** Its size; a hero is 1. */
  s: number;
  /** How far the body can sink. */
  leg: number;
  /** How far the legs swing; 1 is a horse. */
  stride: number;
  /** How far above the ground it floats. */
  high: number;
  /**
   * The arm bones serve as wings. Either value also cuts how far the arms rise in cast, bored and
   * show, see raise; the choice between the two matters only for the flapping in float.
   */
  wings?: 'front' | 'side';
  /**
   * Read by hop alone, to choose between two deaths: the torso flattens and spreads, or the whole
   * body tips over.
   */
  melts?: boolean;
  /** Never leaves the ground. */
  rooted?: boolean;
}

/**
 * Shut from 0.86 to 0.91 of the round: in an idle of 2.4 that is a blink of 0.12.
 */
const BLINK: Faces = [0, 'calm', 0.86, 'shut', 0.91, 'calm'];
/**
 * Fierce from 0.2 before the blow until 0.3 after it: a hit of 0.52 gives 0.32 and 0.82. The cap
 * holds the last key below 1 for a late hit, from 0.65 on. The hit must be greater than 0.2, or
 * the times no longer rise.
 */
const STRIKE = (hit: number): Faces => [0, 'calm', hit - 0.2, 'fierce', Math.min(0.95, hit + 0.3), 'calm'];
/**
 * One swing to n and back through -n. First and last value are equal, so a loop closes without a
 * jerk. A greater late moves both peaks back, which makes tail2 and tail3 follow the tail like a
 * whip: wave(9, 0.3) is -2.7 at 0, 9 at 0.325, -9 at 0.81 and -2.7 at 1. A negative n swings the
 * other way.
 */
const wave = (n: number, late = 0): Keys => [0, -n * late, 0.25 + late * 0.25, n, 0.75 + late * 0.2, -n, 1, -n * late];
/**
 * Goes from a to b and back, as often as times says, in even steps. The count of keys is odd, so
 * it ends on a as it began and can loop: beat(2, 1, 0.62) is 1, 0.62, 1, 0.62, 1 at 0, 0.25, 0.5,
 * 0.75 and 1. Times must be a whole number above 0. The spread is needed because flatMap skips the
 * holes of a bare Array.
 */
const beat = (times: number, a: number, b: number): Keys =>
  [...Array(times * 2 + 1)].flatMap((_, i) => [i / times / 2, i % 2 ? b : a]);
/**
 * Built around the blow: for a hit of 0.52, o stays 0 until 0.47, is 1 at 0.52 and 0 again at
 * 0.72. The hit has to lie between 0.05 and 0.8 to keep the times rising within the motion.
 */
const trail = (hit: number) => ({
  o: [0, 0, hit - 0.05, 0, hit, 1, hit + 0.1, 0.8, hit + 0.2, 0],
  sx: [0, 0.7, hit - 0.05, 0.7, hit + 0.05, 1, 1, 1.06],
});

// what hangs and trails moves alike in every gait
const sway = {
  head: { r: [0, 0, 0.6, -2.4, 1, 0], y: [0, 0, 0.55, 1.4, 1, 0] },
  hair: { r: [0, 0, 0.4, 3, 0.8, -2, 1, 0] },
  cape: { r: [0, 0, 0.35, 4, 0.75, -3, 1, 0] },
  tail: { r: wave(7) },
  tail2: { r: wave(9, 0.3) },
  tail3: { r: wave(12, 0.6) },
  light: { y: [0, 0, 0.5, -7, 1, 0] },
};
/**
 * Base for every run, spread in first. Spreading replaces whole bones and does not merge them: a
 * gait that names cape after it loses these keys. Each list ends on the value it began with, as
 * run loops.
 */
const behind = { cape: { r: [0, 12, 0.5, 19, 1, 12] }, hair: { r: [0, 6, 0.5, 12, 1, 6] }, light: { x: [0, -14] } };
/**
 * Throws the body back and lets it settle at 0 again. Only the shove grows with s; the angles are
 * the same for large and small. The peaks come one after another, hips at 0.2, head at 0.22, hair
 * at 0.25, tail2 at 0.3, so loose parts lag behind the body. A lean of 14 turns the hips to -14,
 * then past rest to 4.2.
 */
const recoil = (s: number, lean = 12): Bends => ({
  root: { x: [0, 0, 0.2, -20 * s, 1, 0] },
  hips: { r: [0, 0, 0.2, -lean, 0.6, lean * 0.3, 1, 0] },
  head: { r: [0, 0, 0.22, -lean, 0.6, 5, 1, 0] },
  hair: { r: [0, 0, 0.25, -14, 0.6, 6, 1, 0] },
  cape: { r: [0, 0, 0.25, -12, 0.6, 6, 1, 0] },
  tail: { r: [0, 0, 0.25, -16, 0.6, 6, 1, 0] },
  tail2: { r: [0, 0, 0.3, -14, 0.7, 6, 1, 0] },
  armF: { r: [0, 0, 0.25, -24, 1, 0] },
  armB: { r: [0, 0, 0.25, -28, 1, 0] },
});
/**
 * Does not return to where it began, which suits only a motion that does not loop.
 */
const out = { light: { y: [0, 0, 0.6, -10, 1, -70], o: [0, 1, 0.5, 0.9, 1, 0] } }; // the light leaves the fallen

/**
 * Every gait has to bring idle, run, attack, beaten and die; the inner type takes any name and
 * does not notice a missing one. Distances are mostly multiplied by s, leg or high so that they
 * fit the size, while angles are plain numbers. Leaps are negative amounts, sinking is positive.
 */
const GAITS: Record<MonsterKind['gait'], (measures: Measures) => Record<string, Stride>> = {
  // The torso carries the motion: sy and sx go opposite ways, 0.84 with 1.12 when squashed, so the
  // body seems to keep its bulk. In run the root rests at 0 until 0.14 and again from 0.86, which
  // gives the squash its time on the ground. In attack the jaw gapes during the leap and is shut
  // at 0.54, just after the blow.
  hop: ({ s, melts }) => ({
    idle: { bones: { ...sway, torso: { sy: [0, 1, 0.5, 1.05, 1, 1], sx: [0, 1, 0.5, 0.97, 1, 1] } } },
    run: {
      time: 0.62,
      bones: {
        ...behind,
        root: { y: [0, 0, 0.14, 0, 0.5, -30 * s, 0.86, 0, 1, 0] },
        torso: {
          sy: [0, 0.84, 0.2, 1.12, 0.5, 1.04, 0.84, 1.1, 1, 0.84],
          sx: [0, 1.12, 0.2, 0.92, 0.5, 1, 0.84, 0.93, 1, 1.12],
          r: [0, 5, 0.5, 10, 1, 5],
        },
        tail: { r: wave(10) },
        jaw: { r: [0, 0, 0.5, -12, 1, 0] },
      },
    },
    attack: {
      time: 0.85,
      hit: 0.52,
      bones: {
        root: {
          x: [0, 0, 0.26, -14 * s, 0.52, 78 * s, 0.66, 78 * s, 1, 0],
          y: [0, 0, 0.26, 0, 0.4, -62 * s, 0.52, -8, 0.6, 0, 0.8, -22 * s, 1, 0],
        },
        torso: {
          sy: [0, 1, 0.24, 0.68, 0.38, 1.2, 0.54, 0.76, 0.7, 1.06, 1, 1],
          sx: [0, 1, 0.24, 1.22, 0.38, 0.88, 0.54, 1.18, 0.7, 0.97, 1, 1],
          r: [0, 0, 0.26, -10, 0.5, 22, 0.7, 6, 1, 0],
        },
        jaw: { r: [0, 0, 0.3, -34, 0.48, -38, 0.54, 0, 1, 0] },
        hair: { r: [0, 0, 0.3, 10, 0.5, -16, 0.7, 8, 1, 0] },
        tail: { r: [0, 0, 0.5, 18, 1, 0] },
      },
    },
    beaten: {
      bones: {
        ...recoil(s, 14),
        torso: { sx: [0, 1, 0.18, 0.8, 0.5, 1.1, 1, 1], sy: [0, 1, 0.18, 1.12, 0.5, 0.92, 1, 1] },
      },
    },
    die: {
      bones: melts
        ? {
            ...out,
            torso: {
              sy: [0, 1, 0.2, 1.14, 0.5, 0.62, 0.75, 0.4, 1, 0.34],
              sx: [0, 1, 0.2, 0.9, 0.5, 1.22, 0.75, 1.36, 1, 1.4],
            },
            hair: { o: [0, 1, 0.4, 1, 0.7, 0] },
          }
        : {
            ...out,
            root: {
              r: [0, 0, 0.2, 8, 0.55, -80, 0.66, -72, 0.78, -82, 1, -82],
              y: [0, 0, 0.3, -40, 0.55, -46, 1, -44],
              x: [0, 0, 0.55, 40 * s],
            },
            jaw: { r: [0, 0, 0.6, -14, 1, -8] },
          },
    },
  }),

  // Here high is the way down: the attack dips by 0.3 of it at the blow, and the fallen sinks by
  // all of it. With high 40 and s 1 the hips reach 40 at 0.6, bounce to 32 at 0.7 and lie at 40
  // from 0.8.
  float: ({ s, high, wings, rooted }) => {
    // The rise while drawing back for the attack. A rooted one only pulls back and lunges.
    const lift = rooted ? 0 : 30 * s;
    // Gives both arms at once, for spreading into a motion. The angles a and b count only for
    // wings seen from the side, where armB gets a smaller swing: -16 and 24 become -11.2 and 19.2.
    // Without wings even times is ignored, and the arms drift in one slow wave, against each
    // other.
    const flap = (times: number, a = -16, b = 24): Bends =>
      wings === 'front' // seen from the front both wings fold towards the body
        ? {
            armF: { sx: beat(times, 1, 0.62), r: beat(times, 0, -8) },
            armB: { sx: beat(times, 1, 0.62), r: beat(times, 0, 8) },
          }
        : wings
          ? {
              armF: { r: beat(times, a, b), sy: beat(times, 1, 0.86) },
              armB: { r: beat(times, a * 0.7, b * 0.8), sy: beat(times, 1, 0.86) },
            }
          : { armF: { r: wave(6) }, armB: { r: wave(-5, 0.4) } };
    // In attack the tail pieces peak at 0.52, 0.56 and 0.6, each a little further than the one
    // before, so the lash runs outwards.
    return {
      idle: { time: 2.6, bones: { ...sway, ...flap(3), hips: { y: [0, 0, 0.5, -10 * s, 1, 0] } } },
      run: {
        time: 0.8,
        bones: {
          ...behind,
          ...flap(2),
          legF: { r: [0, 44] },
          legB: { r: [0, 38] },
          hips: { y: [0, 0, 0.5, -9 * s, 1, 0], r: [0, 11, 0.5, 14, 1, 11] },
          head: { r: [0, -8] },
          tail: { r: wave(12) },
          tail2: { r: wave(14, 0.4) },
          tail3: { r: wave(16, 0.8) },
        },
      },
      attack: {
        time: 0.9,
        hit: 0.52,
        bones: {
          ...flap(3, -26, 30),
          legF: { r: [0, 0, 0.3, 48, 0.7, 52, 1, 0] },
          legB: { r: [0, 0, 0.3, 40, 0.7, 44, 1, 0] },
          root: {
            x: [0, 0, 0.3, -26 * s, 0.52, 84 * s, 0.68, 84 * s, 1, 0],
            y: [0, 0, 0.3, -lift, 0.52, high * 0.3, 0.7, 0, 1, 0],
          },
          hips: { r: [0, 0, 0.3, -18, 0.5, 20, 0.7, 12, 1, 0] },
          head: { r: [0, 0, 0.3, -8, 0.5, 8, 1, 0] },
          jaw: { r: [0, 0, 0.3, 20, 0.48, 24, 0.54, 0, 1, 0] },
          tail: { r: [0, 0, 0.3, -18, 0.52, 26, 0.72, -10, 1, 0] },
          tail2: { r: [0, 0, 0.34, -22, 0.56, 28, 0.76, -12, 1, 0] },
          tail3: { r: [0, 0, 0.38, -24, 0.6, 30, 0.8, -12, 1, 0] },
          cape: { r: [0, 0, 0.3, -10, 0.52, 24, 1, 0] },
        },
      },
      beaten: { bones: recoil(s, 18) },
      die: {
        bones: {
          ...out,
          hips: {
            r: [0, 0, 0.2, -16, 0.6, 18, 0.7, 12, 1, 14],
            y: [0, 0, 0.2, -16 * s, 0.6, high, 0.7, high - 8 * s, 0.8, high, 1, high],
          },
          head: { r: [0, 0, 0.3, -14, 0.62, 14, 1, 10] },
          legF: { r: [0, 0, 0.2, 20, 0.6, 78, 1, 76] },
          legB: { r: [0, 0, 0.2, 10, 0.6, 70, 1, 68] },
          armF: { r: [0, 0, 0.3, -30, 0.6, 24, 1, 20], sy: [0, 1, 0.6, 0.7, 1, 0.66] },
          armB: { r: [0, 0, 0.3, -30, 0.6, 12, 1, 8], sy: [0, 1, 0.6, 0.7, 1, 0.66] },
          tail: { r: [0, 0, 0.3, -20, 0.7, 16, 1, 12], sy: [0, 1, 0.6, 0.86, 1, 0.84] },
          tail2: { r: [0, 0, 0.4, -20, 0.8, 18, 1, 16] },
          tail3: { r: [0, 0, 0.4, -20, 0.9, 18, 1, 16] },
        },
      },
    };
  },

  // In run the pair legF and legB swings against legF2 and legB2, and each B leg comes 0.12 after
  // its F leg. The leg angles here are those of stride 1; motionsOf scales them afterwards.
  beast: ({ s, leg }) => {
    // How deep the hips drop in death. With leg 50 and s 1 they are down 40 at 0.55, spring up to
    // 34 at 0.64 and stay at 40 from 0.74.
    const low = leg * 0.8;
    return {
      idle: { bones: { ...sway, hips: { y: [0, 0, 0.5, 1.5 * s, 1, 0] }, torso: { sy: [0, 1, 0.45, 1.024, 1, 1] } } },
      run: {
        time: 0.56,
        bones: {
          ...behind,
          root: { y: [0, 0, 0.25, -12 * s, 0.5, 0, 0.75, -6 * s, 1, 0] },
          hips: { r: [0, -5, 0.5, 6, 1, -5] },
          head: { r: [0, 5, 0.5, -5, 1, 5] },
          legF: { r: [0, 36, 0.5, -36, 1, 36] },
          legB: { r: [0, 22, 0.12, 36, 0.62, -36, 1, 22] },
          legF2: { r: [0, -38, 0.5, 34, 1, -38] },
          legB2: { r: [0, -24, 0.12, -38, 0.62, 34, 1, -24] },
          tail: { r: wave(14) },
          tail2: { r: wave(12, 0.4) },
        },
      },
      attack: {
        time: 0.85,
        hit: 0.52,
        bones: {
          // crouches, then pounces
          root: {
            x: [0, 0, 0.28, -22 * s, 0.52, 92 * s, 0.68, 92 * s, 1, 0],
            y: [0, 0, 0.28, 0, 0.42, -44 * s, 0.54, 0, 0.8, -10 * s, 1, 0],
          },
          hips: {
            r: [0, 0, 0.28, 5, 0.42, -20, 0.54, 9, 0.7, 4, 1, 0],
            y: [0, 0, 0.28, leg * 0.24, 0.4, 0, 0.56, leg * 0.2, 0.7, 0],
          },
          head: { r: [0, 0, 0.28, -6, 0.42, 10, 0.54, 12, 0.7, 0], x: [0, 0, 0.54, 6 * s, 0.8, 0] },
          jaw: { r: [0, 0, 0.3, 8, 0.44, 28, 0.54, 2, 1, 0] },
          legF: { r: [0, 0, 0.28, -20, 0.42, 52, 0.56, 8, 1, 0] },
          legB: { r: [0, 0, 0.28, -16, 0.42, 60, 0.56, 2, 1, 0] },
          legF2: { r: [0, 0, 0.28, 14, 0.42, -66, 0.56, -20, 1, 0] },
          legB2: { r: [0, 0, 0.28, 8, 0.42, -78, 0.56, -28, 1, 0] },
          tail: { r: [0, 0, 0.28, -16, 0.45, 30, 0.7, -8, 1, 0] },
          tail2: { r: [0, 0, 0.3, -16, 0.5, 26, 0.75, -8, 1, 0] },
          hair: { r: [0, 0, 0.28, -6, 0.46, 14, 0.7, -4, 1, 0] },
          cape: { r: [0, 0, 0.28, -6, 0.46, 18, 0.7, -4, 1, 0] },
          armF: { r: [0, 0, 0.3, -34, 0.46, 22, 1, 0] },
          armB: { r: [0, 0, 0.3, -34, 0.46, 18, 1, 0] },
        },
      },
      beaten: {
        bones: {
          ...recoil(s, 9),
          legF: { r: [0, 0, 0.2, 14, 1, 0] },
          legF2: { r: [0, 0, 0.2, -20, 1, 0] },
          legB2: { r: [0, 0, 0.2, -30, 1, 0] },
        },
      },
      die: {
        bones: {
          ...out,
          // the legs slide apart and the body sinks between them
          hips: {
            y: [0, 0, 0.2, -12 * s, 0.55, low, 0.64, low - 6 * s, 0.74, low, 1, low],
            r: [0, 0, 0.2, -10, 0.6, 3, 1, 2],
          },
          head: { r: [0, 0, 0.25, -16, 0.6, 18, 0.72, 12, 1, 15], y: [0, 0, 0.6, leg * 0.16, 1, leg * 0.2] },
          legF: { r: [0, 0, 0.2, 12, 0.55, 78, 1, 80] },
          legB: { r: [0, 0, 0.2, -12, 0.55, 66, 1, 70] },
          legF2: { r: [0, 0, 0.2, -30, 0.55, -78, 1, -80] },
          legB2: { r: [0, 0, 0.2, -44, 0.55, -72, 1, -74] },
          tail: { r: [0, 0, 0.3, 26, 0.7, -24, 1, -20] },
          tail2: { r: [0, 0, 0.3, 20, 0.7, -16, 1, -14] },
          armF: { r: [0, 0, 0.3, -30, 0.7, 20, 1, 18] },
          armB: { r: [0, 0, 0.3, -30, 0.7, 14, 1, 12] },
        },
      },
    };
  },

  // Each arm swings against the leg of the same letter, and the body rises twice a round, at 0.25
  // and 0.75, when the legs pass each other. In attack the arms go on rising slowly from 0.34 to
  // 0.42 and then come down within 0.12, which gives the blow its weight.
  walk: ({ s, leg }) => {
    // Less deep than for a beast: leg 50 gives 36, reached at 0.5, with a small bounce before it
    // rests there from 0.68.
    const low = leg * 0.72;
    return {
      idle: {
        bones: {
          ...sway,
          hips: { y: [0, 0, 0.5, 2 * s, 1, 0] },
          torso: { sy: [0, 1, 0.45, 1.02, 1, 1], r: [0, 0, 0.5, 1, 1, 0] },
          armF: { r: [0, 0, 0.55, 4, 1, 0] },
          armB: { r: [0, 0, 0.6, -4, 1, 0] },
        },
      },
      run: {
        time: 0.8,
        bones: {
          ...behind,
          root: { y: [0, 0, 0.25, -8 * s, 0.5, 0, 0.75, -8 * s, 1, 0] },
          torso: { r: [0, 6, 0.25, 9, 0.5, 6, 0.75, 9, 1, 6] },
          head: { r: [0, -5, 0.25, -2, 0.5, -5, 0.75, -2, 1, -5] },
          legF: { r: [0, -30, 0.5, 28, 1, -30] },
          legB: { r: [0, 28, 0.5, -30, 1, 28] },
          armF: { r: [0, 28, 0.5, -24, 1, 28] },
          armB: { r: [0, -24, 0.5, 28, 1, -24] },
          tail: { r: wave(8) },
        },
      },
      attack: {
        time: 1,
        hit: 0.54,
        bones: {
          // rises, then brings both arms down
          root: { x: [0, 0, 0.34, -12 * s, 0.54, 46 * s, 0.74, 46 * s, 1, 0] },
          hips: { y: [0, 0, 0.34, -4 * s, 0.54, leg * 0.14, 0.74, leg * 0.12, 1, 0] },
          torso: { r: [0, 0, 0.34, -15, 0.54, 17, 0.74, 16, 1, 0] },
          head: { r: [0, 0, 0.34, 6, 0.54, -9, 0.74, -8, 1, 0] },
          jaw: { r: [0, 0, 0.34, 16, 0.54, 20, 0.7, 0] },
          armF: { r: [0, 0, 0.34, -158, 0.42, -164, 0.54, -46, 0.74, -42, 1, 0] },
          armB: { r: [0, 0, 0.34, -146, 0.42, -152, 0.54, -58, 0.74, -54, 1, 0] },
          weaponB: { r: [0, 0, 0.34, 92, 0.42, 100, 0.54, 138, 0.74, 134, 1, 0] },
          legF: { r: [0, 0, 0.34, -8, 0.54, 22, 0.74, 22, 1, 0] },
          legB: { r: [0, 0, 0.34, 6, 0.54, -24, 0.74, -24, 1, 0] },
          hair: { r: [0, 0, 0.34, -6, 0.56, 14, 0.8, -4, 1, 0] },
          cape: { r: [0, 0, 0.34, -6, 0.56, 18, 0.8, -4, 1, 0] },
          tail: { r: [0, 0, 0.34, -10, 0.56, 18, 1, 0] },
        },
      },
      beaten: {
        bones: { ...recoil(s, 5), torso: { r: [0, 0, 0.18, -12, 0.6, -5, 1, 0] }, legB: { r: [0, 0, 0.2, -14, 1, 0] } },
      },
      die: {
        bones: {
          ...out,
          // falls on its knees, then forward over them
          hips: { y: [0, 0, 0.18, -6 * s, 0.5, low, 0.58, low - 5 * s, 0.68, low, 1, low] },
          torso: { r: [0, 0, 0.18, -12, 0.5, -4, 0.8, 15, 1, 17] },
          head: { r: [0, 0, 0.2, -14, 0.55, -6, 0.85, 20, 1, 22] },
          armF: { r: [0, 0, 0.25, -50, 0.6, -16, 0.85, -30, 1, -26] },
          armB: { r: [0, 0, 0.25, -60, 0.6, -16, 0.85, -36, 1, -32] },
          weaponB: { r: [0, 0, 0.5, 60, 0.85, 112, 1, 108] },
          legF: { r: [0, 0, 0.5, 68, 1, 72] },
          legB: { r: [0, 0, 0.5, -62, 1, -66] },
          tail: { r: [0, 0, 0.5, 20, 1, 14] },
        },
      },
    };
  },
};

// What all do alike, with whatever bones they have. Those who are rooted stretch where others leap.
const anyGait = ({ s, rooted, wings }: Measures): Record<string, Act> => {
  // At 0 it takes away the hops and the lunge of the cast, while the torso still stretches and
  // squashes as for the others.
  const leap = rooted ? 0 : s;
  // Wings turn less than a third as far as arms: -120 becomes -36.
  const raise = wings ? 0.3 : 1;
  // Scales the values at the odd places and leaves the times alone. armB goes a tenth less far, so
  // the two do not move as one: -120 for armF is -108 for armB, or -36 and -32.4 with wings.
  const arms = (keys: Keys): Bends => ({
    armF: { r: keys.map((v, i) => (i % 2 ? v * raise : v)) },
    armB: { r: keys.map((v, i) => (i % 2 ? v * raise * 0.9 : v)) },
  });
  // Every list here starts and ends at rest, so these motions, which do not loop, can pass into
  // another without a jump.
  return {
    // crouches, rears up with all its light, and lets it go
    cast: {
      time: 1.15,
      hit: 0.6,
      face: [0, 'calm', 0.12, 'shut', 0.42, 'fierce', 0.88, 'calm'],
      bones: {
        root: {
          y: [0, 0, 0.22, 0, 0.44, -30 * leap, 0.6, 0],
          x: [0, 0, 0.44, -12 * s, 0.6, 26 * leap, 0.8, 26 * leap, 1, 0],
        },
        torso: {
          r: [0, 0, 0.22, 4, 0.46, -13, 0.6, 11, 0.8, 9, 1, 0],
          sy: [0, 1, 0.22, 0.88, 0.44, 1.12, 0.62, 0.92, 0.8, 1.02, 1, 1],
          sx: [0, 1, 0.22, 1.08, 0.44, 0.95, 0.62, 1.07, 0.8, 1, 1, 1],
        },
        head: { r: [0, 0, 0.22, 9, 0.46, -14, 0.6, 6, 1, 0] },
        jaw: { r: [0, 0, 0.3, 0, 0.5, 18, 0.8, 16, 1, 0] },
        ...arms([0, 0, 0.22, 16, 0.46, -120, 0.6, -60, 0.8, -54, 1, 0]),
        weaponB: { r: [0, 0, 0.46, 90 * raise, 0.6, 70 * raise, 1, 0] },
        hair: { r: [0, 0, 0.46, -8, 0.62, 12, 0.82, -4, 1, 0] },
        cape: { r: [0, 0, 0.46, -6, 0.62, 18, 0.82, -4, 1, 0] },
        tail: { r: [0, 0, 0.44, -18, 0.62, 20, 1, 0] },
        tail2: { r: [0, 0, 0.5, -16, 0.68, 18, 1, 0] },
        light: {
          x: [0, 0, 0.44, 0, 0.62, 120 * s, 1, 0],
          sx: [0, 1, 0.44, 1.9, 0.62, 2, 1, 1],
          sy: [0, 1, 0.44, 1.9, 0.62, 2, 1, 1],
        },
      },
    },
    // nods off, and starts up again
    bored: {
      time: 4,
      face: [0, 'calm', 0.2, 'shut', 0.7, 'hurt', 0.78, 'calm'],
      bones: {
        root: { y: [0, 0, 0.7, 0, 0.75, -14 * leap, 0.8, 0] },
        torso: {
          r: [0, 0, 0.4, 3, 0.68, 6, 0.74, -5, 0.86, 1, 1, 0],
          sy: [0, 1, 0.3, 0.96, 0.46, 0.99, 0.68, 0.93, 0.74, 1.07, 0.84, 1],
        },
        head: { r: [0, 0, 0.32, 11, 0.42, 4, 0.68, 17, 0.74, -9, 0.88, 3, 1, 0] },
        ...arms([0, 0, 0.68, 6, 0.75, -24, 0.9, 0]),
        tail: { r: [0, 0, 0.68, 10, 0.75, -18, 0.88, 6, 1, 0] },
        hair: { r: [0, 0, 0.68, 6, 0.76, -8, 0.9, 0] },
      },
    },
    // two hops for joy
    show: {
      time: 1.4,
      face: [0, 'calm', 0.12, 'joy', 0.92, 'calm'],
      bones: {
        root: { y: [0, 0, 0.12, 0, 0.3, -34 * leap, 0.46, 0, 0.54, 0, 0.68, -22 * leap, 0.82, 0] },
        torso: {
          sy: [0, 1, 0.12, 0.9, 0.3, 1.08, 0.5, 0.9, 0.68, 1.06, 0.84, 0.95, 1, 1],
          r: [0, 0, 0.3, -6, 0.68, 5, 1, 0],
        },
        head: { r: [0, 0, 0.3, -10, 0.68, -6, 1, 0] },
        ...arms([0, 0, 0.3, -110, 0.5, -60, 0.68, -110, 1, 0]),
        tail: { r: beat(3, 0, 16) },
      },
    },
  };
};

/**
 * For strides without a time, before the slowing by size. A new stride that brings no time needs
 * an entry here.
 */
const TIMES: Record<string, number> = { idle: 2.4, run: 0.62, beaten: 0.5, die: 1.2 };
/**
 * For motions with neither a face nor a hit; an attack gets its face from STRIKE. Death ends on
 * shut, with no way back to calm.
 */
const FACES: Record<string, Faces> = {
  idle: BLINK,
  run: [0, 'calm'],
  beaten: [0, 'hurt', 0.9, 'calm'],
  die: [0, 'hurt', 0.5, 'shut'],
};

/** The motions of one kind: idle, run, attack, cast, beaten, die, bored and show, as heroes have them. */
export function motionsOf(gait: MonsterKind['gait'], bones: Bones, measures: Measures): Record<string, MotionTable> {
  // Size tells only in part: 1 gives 1, 2 gives 1.3, and 0.5 gives 0.85.
  const slow = 0.7 + 0.3 * measures.s;
  const tables: Record<string, MotionTable> = {};
  // What all do alike is spread last, so it would win over a gait's motion of the same name.
  for (const [name, motion] of Object.entries({ ...GAITS[gait](measures), ...anyGait(measures) })) {
    const hit = motion.hit;
    // A copy, since bones are added and replaced below. It is shallow: the lists inside may still
    // be those of sway or behind, which all monsters share, so they must be replaced and never
    // changed in place.
    const all: Bends = { ...motion.bones };
    // The name is asked for as well, because cast has a hit too but gets no trail.
    if (name === 'attack' && hit) all.trail = trail(hit);
    // Takes over the way along and leaves out the height. Where the root has no x, as in a run, it
    // stays empty.
    all.ground = all.root?.x ? { x: all.root.x } : {}; // shadow and sand do not leap along
    // Must come after ground, whose keys it copies.
    all.shadow = { ...all.ground, o: [0, 1] };
    // Applies to all motions, not to run alone: at stride 0.5 a swing of 36 becomes 18, and the 78
    // of a fall 39. Only r survives on a leg, so any other key given to one would be lost. New
    // lists are built here, which leaves the gait's own untouched.
    for (const bone in all)
      if (/^leg/.test(bone)) all[bone] = { r: all[bone].r?.map((v, i) => (i % 2 ? v * measures.stride : v)) };
    // Strides are slowed and rounded to hundredths: 0.56 at size 2 is 0.728, so 0.73. The filter
    // comes last so that it also catches trail, ground and shadow when the figure has no such
    // bone.
    tables[name] = {
      time: motion.face ? motion.time : Math.round((motion.time || TIMES[name]) * slow * 100) / 100,
      ...(name === 'idle' || name === 'run' ? { loop: true } : {}),
      ...(hit ? { hit } : {}),
      face: motion.face ?? (hit ? STRIKE(hit) : FACES[name]),
      bones: Object.fromEntries(Object.entries(all).filter(([bone]) => bone in bones)),
    };
  }
  // The outer tables are new with each call, but key lists and faces may be shared between
  // monsters, so whoever gets them should only read them.
  return tables;
}
