// From directions that are easy to write to turns that a skeleton can play. Arms and legs are given as they should point;
// here they become turns of each joint on top of this hero's own pose at rest, and the hips sink so far that a foot
// always stands on the ground, whatever the knees do.

import type { Bones, Hero, Hold, Keys, Motion, MotionTable, Point, Side, Stroke } from './figure.ts';

// which hand is free and which one holds the weapon, by the way of holding it
const HANDS: Record<Hold, { armed?: Side; free?: Side }> = {
  shoulder: { armed: 'F', free: 'B' },
  ready: { armed: 'F', free: 'B' },
  dual: { armed: 'F', free: 'B' },
  lute: {},
  wall: { armed: 'B' },
  planted: { armed: 'B', free: 'F' },
  sweep: { armed: 'B', free: 'F' },
  cast: { armed: 'B', free: 'F' },
  wave: { armed: 'B', free: 'F' },
  bow: { armed: 'B', free: 'F' },
};
const degrees = (from: Point, to: Point) => Math.atan2(to[0] - from[0], to[1] - from[1]) * 57.2958; // 0 down, 90 forwards

// the value of a track of keys at a moment
export const track = (k: Keys, t: number): number => {
  let i = 0;
  while (i + 2 < k.length && k[i + 2]! <= t) i += 2;
  if (i + 2 >= k.length || t < k[0]!) return k[i + 1]!;
  const u = (t - k[i]!) / (k[i + 2]! - k[i]!);
  return k[i + 1]! + (k[i + 3]! - k[i + 1]!) * u * u * (3 - 2 * u);
};

function arm(bones: Bones, side: Side, keys: Stroke[], leans: Record<Side, number>): MotionTable['bones'] {
  const at = (name: string): Point => [bones[name + side]!.x, bones[name + side]!.y];
  const up = degrees(at('arm'), at('fore')),
    low = degrees(at('fore'), at('weapon')),
    r: Record<'arm' | 'fore' | 'weapon', Keys> = { arm: [], fore: [], weapon: [] };
  for (const [t, a = up, b = low, lean] of keys) {
    const first = up - a,
      both = low - b;
    r.arm.push(t, first);
    r.fore.push(t, both - first);
    r.weapon.push(t, lean === undefined ? -both * 0.8 : lean - leans[side] - both); // unless told otherwise, weapons stay steady
  }
  return { [`arm${side}`]: { r: r.arm }, [`fore${side}`]: { r: r.fore }, [`weapon${side}`]: { r: r.weapon } };
}

// Feet stay flat while the shin leans a little, hang when it folds up behind, and lift their toes when it swings ahead.
const sole = (turn: number) => (turn > 42 ? (turn - 42) * 0.85 : turn < 0 ? turn * 0.55 : 0);
function leg(side: Side, keys: Stroke[], k: number): MotionTable['bones'] {
  const thigh: Keys = [],
    shin: Keys = [],
    foot: Keys = [];
  for (const [t, a = 0, b = 0] of keys) {
    thigh.push(t, -a * k);
    shin.push(t, (a - b) * k);
    foot.push(t, sole(-b * k) + b * k);
  }
  return { [`leg${side}`]: { r: thigh }, [`shin${side}`]: { r: shin }, [`foot${side}`]: { r: foot } };
}

// how low the feet reach at a moment, seen from the ground
function lowest(bones: Bones, turns: MotionTable['bones'], t: number) {
  let low = -1e9;
  for (const side of ['F', 'B']) {
    const chain = ['leg', 'shin', 'foot'].map((name) => name + side),
      ankle = bones[chain[2]!]!;
    for (const heel of [-9, 20]) {
      let x = ankle.x + heel,
        y = side === 'F' ? 0 : -5;
      for (const name of chain.toReversed()) {
        const { x: jx, y: jy } = bones[name]!,
          a = (track(turns[name]!.r!, t) * Math.PI) / 180,
          dx = x - jx,
          dy = y - jy;
        x = jx + dx * Math.cos(a) - dy * Math.sin(a);
        y = jy + dx * Math.sin(a) + dy * Math.cos(a);
      }
      low = Math.max(low, y);
    }
  }
  return low;
}

// The table of a motion for one hero.
const known = new WeakMap<Hero, Record<string, MotionTable>>();
export function jointed(hero: Hero, name: string, motion: Motion): MotionTable {
  if (!known.has(hero)) known.set(hero, {});
  const mine = known.get(hero)!;
  if (mine[name]) return mine[name];
  const { legs, arms = {}, bones: own, ...rest } = motion,
    { bones, hold, leans, stride } = hero,
    out: MotionTable['bones'] = {};
  for (const [who, keys] of Object.entries(arms)) {
    const side = who === 'F' || who === 'B' ? who : HANDS[hold][who as 'free' | 'armed'];
    if (side) Object.assign(out, arm(bones, side, keys, leans));
  }
  if (legs) {
    for (const side of ['F', 'B'] as const) {
      const keys = [...legs[side]];
      if (motion.loop && keys.at(-1)![0] < 1) keys.push(keys[0]!.with(0, 1) as Stroke);
      Object.assign(out, leg(side, keys, stride));
    }
    const y: Keys = [];
    for (let i = 0; i <= 16; i++) y.push(i / 16, Math.round(-lowest(bones, out, i / 16) * 10) / 10);
    out.hips = { y };
  }
  for (const [bone, channels] of Object.entries(own)) out[bone] = { ...out[bone], ...channels };
  mine[name] = { ...rest, bones: out };
  return mine[name];
}
