// Monsters, bosses and sacred beasts: figures of the same shape as the heroes.
//   const m = monster({ kind: 'candle', camp: 'fire', rarity: 2, seed: 'row 4' })
//   compose(m, 'run', .25), head(m), bust(m), sprite(part), motionOf(m, 'die')   as for heroes
// A new kind is a row in one of the tables in monsters/:
//   name, land, gait (see monsters/motion.ts), bones { bone: [parent, x, y] }, eyes: the middle of the head, face: its size
//   (1 is a hero's), tall, and draw({ part, face }, L), which draws its parts from back to front.

import type { Camp } from '../colours.ts';
import { TRAILS } from './arms.ts';
import type { Bones, MotionTable, Part, Person } from './figure.ts';
import { type Look, look } from './look.ts';
import { ALLEYS } from './monsters/alleys.ts';
import { FRIENDS } from './monsters/friends.ts';
import { GIANTS } from './monsters/giants.ts';
import type { Joint, Kit, MonsterKind } from './monsters/kind.ts';
import { LAST_LORDS } from './monsters/lastLords.ts';
import { LORDS } from './monsters/lords.ts';
import { motionsOf } from './monsters/motion.ts';
import { RUINS } from './monsters/ruins.ts';
import { SACRED } from './monsters/sacred.ts';
import { SHORES } from './monsters/shores.ts';
import { TERRORS } from './monsters/terrors.ts';
import { THINGS } from './monsters/things.ts';
import { WILDS } from './monsters/wilds.ts';
import { hash, type Pen, pen } from './pen.ts';
import { aura, companion } from './wear.ts';

export { compose } from './hero.ts';

const common = { ...THINGS, ...ALLEYS, ...WILDS, ...SHORES, ...RUINS, ...FRIENDS };
const rows: Record<string, MonsterKind> = { ...common, ...GIANTS, ...TERRORS, ...SACRED, ...LORDS, ...LAST_LORDS };
export const BEASTS = Object.keys(SACRED);

const skeleton = ({ bones, eyes, tall, light = [0, -tall * 0.8] }: MonsterKind) => {
  const all: Record<string, Joint> = {
    root: ['', 0, 0],
    hips: ['root', 0, 0],
    torso: ['hips', 0, 0],
    head: ['torso', eyes[0], eyes[1] + 20],
    ...bones,
  };
  all.light = ['root', ...light];
  const out: Bones = {};
  const place = (bone: string) => {
    const [parent, x, y, r = 0] = all[bone]!;
    if (parent && !out[parent]) place(parent); // a player wants parents first
    out[bone] ??= { parent, x, y, r };
  };
  Object.keys(all).forEach(place);
  out.shadow = { parent: '', x: 0, y: 0, r: 0, o: 0 }; // of the large ones, not seen in portraits
  out.trail = { parent: 'root', x: 0, y: -tall * 0.4, r: 0, o: 0 }; // only seen when a blow lands
  return out;
};
// whose light falls on a land, and so on the monsters that live there
const HOME: Record<MonsterKind['land'], Camp> = {
  city: 'thunder',
  forest: 'wind',
  snow: 'water',
  volcano: 'fire',
  sea: 'water',
  desert: 'light',
  ruins: 'dark',
};

// what is seen when a blow lands, and how far ahead of the body
const TRAIL: Record<MonsterKind['gait'], [shape: string, ahead: number]> = {
  walk: ['arc', 10],
  beast: ['cross', 45],
  hop: ['burst', 0],
  float: ['thrust', 50],
};

const moves: Record<string, Record<string, MotionTable>> = {};
for (const [kind, row] of Object.entries(rows)) {
  const { legF } = row.bones;
  moves[kind] = motionsOf(row.gait, skeleton(row), {
    s: Math.max(0.8, row.tall / 190),
    leg: row.sink ?? (legF ? -legF[2] : 0),
    stride: row.stride ?? 1,
    high: row.high || 0,
    wings: row.wings,
    melts: row.melts,
    rooted: row.rooted,
  });
}

export function monster({ kind = 'candle', camp, rarity, seed = 1 }: Partial<Look>): Person {
  const row = rows[kind];
  if (!row) throw new Error(`there is no monster "${kind}" in world/art/figures`);
  camp ??= row.camp ?? HOME[row.land];
  const grade = rarity ?? row.rarity ?? 2;
  // colours come from the same lots as the heroes' clothes
  const { light, main, second, trim, steel, leather } = look({ seed, camp, rarity: grade, kind: 'human' });
  const L = { seed, camp, kind, rarity: grade, light, main, second, trim, steel, leather, hat: 'none' };
  const id = `m${hash(JSON.stringify(L)).toString(36)}`;
  const bones = skeleton(row);
  const parts: Part[] = [];
  const draw = (name: string, make: (p: Pen) => void) => {
    const p = pen(id + name, light);
    make(p);
    return p;
  };
  const part: Kit['part'] = (name, bone, make) => {
    const p = draw(name, make);
    parts.push({ name, bone, svg: p.svg, box: p.box });
  };
  const face: Kit['face'] = (bone, make) => {
    part('face', bone, (p) => make(p, 'calm'));
    const it = parts.at(-1)!;
    it.moods = {};
    let [x, y, w, h] = it.box;
    let [right, low] = [x + w, y + h];
    for (const mood of ['joy', 'shut', 'hurt', 'fierce'] as const) {
      const { svg, box } = draw(`face${mood}`, (p) => make(p, mood));
      it.moods[mood] = svg;
      [x, y] = [Math.min(x, box[0]), Math.min(y, box[1])];
      [right, low] = [Math.max(right, box[0] + box[2]), Math.max(low, box[1] + box[3])];
    }
    it.box = [x, y, right - x, low - y];
  };

  const { wide } = row;
  if (wide) part('shadow', 'shadow', (p) => p.flat(ellipse(wide), '#0c0e20', 0.5));
  if (grade > 3)
    part('aura', 'torso', (p) =>
      p.at(...row.eyes, 0, () => aura(p, L, 0, 0, grade), Math.min(1.7, Math.max(0.8, row.tall / 260))),
    );
  row.draw({ part, face, B: row.bones }, L);
  if (row.light && !parts.some((q) => q.bone === 'light'))
    part('light', 'light', (p) => companion(p, L, ...row.light!, grade));
  const [shape, ahead] = TRAIL[row.gait];
  part('trail', 'trail', (p) =>
    p.at(0, -row.tall * 0.4, 0, () => TRAILS[row.trail || shape](p, L, ahead, 0), Math.max(0.8, row.tall / 210)),
  );
  return { id, look: L, moves: moves[kind], bones, parts, top: -row.tall, eyes: row.eyes, scale: row.face };
}
const ellipse = (w: number) =>
  `M${-w},1C${-w},${-w * 0.2} ${w},${-w * 0.2} ${w},1C${w},${w * 0.2} ${-w},${w * 0.2} ${-w},1Z`;
