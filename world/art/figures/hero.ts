// Heroes: from a few words of a table row to a jointed figure that can be posed, played and portrayed.
//   const h = hero({ seed: 'row 17', camp: 'fire', job: 'attack', rarity: 4 })
//   compose(h, 'run', .25)   the whole figure at a moment of a motion, as SVG text
//   head(h), bust(h)         portraits
//   sprite(part)             one part as a picture of its own; motionOf(h, 'attack') is the table to play it by
// To add something, add a row: a weapon in arms.ts, hair in hair.ts, eyes, a nose or a mark in face.ts, a costume in
// body.ts, sleeves and boots in limbs.ts, a hat in wear.ts, and its word in the lots of look.ts. Only the heroes who
// draw the new row change, all others keep their looks.

import { SHIELDS, TRAILS, WEAPONS } from './arms.ts';
import { bodyOf, COSTUMES, HEM, MANTLE, TOP } from './body.ts';
import { face as features, MARKS } from './face.ts';
import type { Bones, Box, Hero, Hold, Mood, Part, Person, Point, Pose, Side } from './figure.ts';
import { BACK, FRONT, HAIR } from './hair.ts';
import { KINDS, head as skull } from './head.ts';
import { LEGS, SLEEVE } from './limbs.ts';
import { type Look, look } from './look.ts';
import { pose } from './motion.ts';
import { dice, dim, hash, lit, mix, type Pen, pen, vivid } from './pen.ts';
import { aura, CROWNS, cape, companion, emblem, HATS, TAILS } from './wear.ts';

export { motionOf } from './motion.ts';

// Ways to carry a weapon. F, B: elbow and hand of the near and the far arm, seen from the shoulder; f, b: the lean of what
// they hold; feet: how far they stand apart; light: where the companion floats; the rest turns bones a little, for attitude.
interface Carrying {
  F: Arm;
  f?: number;
  B: Arm;
  b?: number;
  feet: [near: number, far: number];
  light: Point;
  torso: number;
  head: number;
}
type Arm = [elbowX: number, elbowY: number, handX: number, handY: number];

const HOLDS: Record<Hold, Carrying> = {
  shoulder: { F: [-13, 20, 9, 26], f: -50, B: [13, 18, 9, 41], feet: [-11, 12], light: [74, -98], torso: -3, head: 3 },
  ready: { F: [-13, 21, 4, 36], f: 60, B: [13, 18, 12, 40], feet: [-14, 12], light: [-74, -150], torso: 3, head: -2 },
  dual: {
    F: [-17, 17, -22, 39],
    f: 234,
    B: [16, 15, 34, 18],
    b: 44,
    feet: [-20, 16],
    light: [-80, -158],
    torso: 9,
    head: -9,
  },
  planted: { F: [-19, 20, -2, 37], B: [17, 17, 38, 21], b: 6, feet: [-6, 7], light: [-78, -112], torso: -1, head: 2 },
  sweep: { F: [-19, 20, -2, 37], B: [17, 17, 40, 20], b: 10, feet: [-9, 9], light: [-78, -112], torso: -2, head: 3 },
  cast: { F: [-16, 20, -10, 43], B: [18, 23, 49, 30], b: 0, feet: [-6, 8], light: [-78, -116], torso: -2, head: 2 },
  wave: { F: [-18, 19, -18, 42], B: [15, 17, 35, 8], b: 24, feet: [-8, 8], light: [-80, -116], torso: -3, head: 4 },
  bow: {
    F: [-16, 20, 3, 36],
    f: 66,
    B: [22, 11, 50, 4],
    b: 10,
    feet: [-14, 13],
    light: [-78, -150],
    torso: -2,
    head: 2,
  },
  lute: { F: [-15, 21, 15, 34], f: 62, B: [18, 15, 40, 8], feet: [-8, 9], light: [-80, -120], torso: -3, head: 6 },
  wall: { F: [-10, 22, 8, 34], B: [18, 12, 33, -4], b: 22, feet: [-13, 13], light: [-76, -160], torso: 1, head: 0 },
};

// what a free near arm does: on the hip, hanging, on the heart
const GESTURES: Arm[] = [
  [-19, 20, -2, 37],
  [-15, 21, -14, 44],
  [-13, 22, 14, 25],
];
const TRAIL: Partial<Record<Hold, string>> = {
  shoulder: 'arc',
  wave: 'arc',
  sweep: 'arc',
  wall: 'arc',
  ready: 'thrust',
  bow: 'thrust',
  dual: 'cross',
};

// ---- from a look to a figure: { look, hold, bones, parts, top ... } ----
// bones: { parent, x, y, r }: a joint, where it is at rest and how far it is turned there (r, degrees clockwise).
// parts, from back to front: { name, bone, svg, box }; the face also has moods: { joy, shut, hurt, fierce }.
// top: how high the head with its hat reaches. Limbs: arm, fore, weapon; leg, shin, foot; F is the near side, B the far one.
// Everything is drawn in the figure's measure (feet at 0,0, up is negative), so a part needs no offset of its own.
export function hero(options: Partial<Look>): Hero {
  const L = look(options);
  const id = `h${hash(JSON.stringify(L)).toString(36)}`; // starts the names of all gradients and clips of this hero
  const B = bodyOf(L);
  const K = KINDS[L.kind];
  const W = WEAPONS[L.weapon];
  const cut = COSTUMES[L.costume];
  const hat = HATS[L.hat];
  const crown = CROWNS[L.crown] || {};
  const [front, back] = HAIR[L.hairdo];
  const H = { ...HOLDS[W.hold] };
  if (H.f === undefined) H.F = GESTURES[L.gesture]!;

  // where things are
  const eyes: Point = [4, B.neck - 44 * B.head];
  const shoulderF: Point = [-B.sh + 4, B.sho + 2];
  const shoulderB: Point = [B.sh - 3, B.sho + 2];
  const handF: Point = [shoulderF[0] + H.F[2], shoulderF[1] + H.F[3]];
  const handB: Point = [shoulderB[0] + H.B[2], shoulderB[1] + H.B[3]];
  const waist = B.waist + 8;
  const elbowF: Point = [shoulderF[0] + H.F[0], shoulderF[1] + H.F[1]];
  const elbowB: Point = [shoulderB[0] + H.B[0], shoulderB[1] + H.B[1]];
  const thigh = -B.hips * 0.5; // its length
  const hipF: Point = [-B.hip * 0.5, B.hips];
  const hipB: Point = [B.hip * 0.5 + 3, B.hips];
  const kneeF: Point = [hipF[0] + H.feet[0] * 0.5 + 2, B.hips + thigh];
  const kneeB: Point = [hipB[0] + H.feet[1] * 0.5 + 2, B.hips + thigh];
  const soleF: Point = [hipF[0] + H.feet[0], 0];
  const soleB: Point = [hipB[0] + H.feet[1], -5];
  const light: Point = [H.light[0] * (1 + (B.sh - 29) * 0.012), H.light[1] + (B.neck + 146) * 0.8];
  const joint = (parent: string, [x, y]: Point, r = 0) => ({ parent, x, y, r });
  const bones: Bones = {
    root: joint('', [0, 0]),
    hips: joint('root', [3, B.hips]),
    legB: joint('hips', hipB),
    shinB: joint('legB', kneeB),
    footB: joint('shinB', [soleB[0], soleB[1] - 9]),
    legF: joint('hips', hipF),
    shinF: joint('legF', kneeF),
    footF: joint('shinF', [soleF[0], soleF[1] - 9]),
    skirt: joint('hips', [3, waist]),
    tail: joint('hips', [-10, B.hips]),
    torso: joint('hips', [3, waist], H.torso),
    cape: joint('torso', [0, B.neck + 4]),
    armB: joint('torso', shoulderB),
    foreB: joint('armB', elbowB),
    weaponB: joint('foreB', handB),
    armF: joint('torso', shoulderF),
    foreF: joint('armF', elbowF),
    weaponF: joint('foreF', handF),
    head: joint('torso', [3, B.neck + 4], H.head + L.tilt),
    hair: joint('head', [eyes[0] - 14, eyes[1] - 20]),
    light: joint('root', light),
    trail: { ...joint('root', [0, waist - 14]), o: 0 }, // only seen when a blow lands
  };

  // the parts, from back to front
  const parts: Part[] = [];
  let drawn = 0;
  const draw = (make: (p: Pen) => void) => {
    const p = pen(id + (drawn++).toString(36).padStart(2, '_'), L.accent);
    make(p);
    return p;
  };
  const part = (name: string, bone: string, make: (p: Pen) => void) => {
    const p = draw(make);
    if (!p.empty) parts.push({ name, bone, svg: p.svg, box: p.box });
  };
  const onHead = (p: Pen, make: () => void) => p.at(...eyes, 0, make, B.head);
  const far = { ...L, skin: mix(L.skin, '#8c4a68', 0.18) }; // the far arm and leg lie in the shade
  for (const k of ['main', 'second', 'steel', 'leather', 'pants', 'trim'] as const) far[k] = dim(L[k], 0.22);
  // each piece of a leg leans towards the next joint, so that feet stay flat on the ground
  const leg = (name: string, side: Side, look: Look, hip: Point, knee: Point, sole: Point) => {
    if (L.kind === 'spirit') return;
    const { thigh, shin, foot, under } = LEGS[cut.legs]!;
    const piece = (what: 'thigh' | 'shin', [x, y]: Point, [toX, toY]: Point, draw: typeof thigh) =>
      part(what + name, (what === 'thigh' ? 'leg' : what) + side, (p) =>
        p.lean(x, y, (toX - x) / (toY - y), () => draw(p, look, B, toY - y)),
      );
    const shoe = () => part(`foot${name}`, `foot${side}`, (p) => p.at(...sole, 0, () => foot(p, look, B)));
    piece('thigh', hip, knee, thigh);
    if (under) shoe();
    piece('shin', knee, sole, shin);
    if (!under) shoe();
  };
  const arm = (name: string, side: Side, look: Look, shoulder: Point, [ex, ey, hx, hy]: Arm) => {
    const { upper, fore } = SLEEVE[cut.sleeve]!;
    part(`arm${name}`, `arm${side}`, (p) => p.at(...shoulder, 0, () => upper(p, look, B, [ex, ey])));
    part(`fore${name}`, `fore${side}`, (p) => p.at(...shoulder, 0, () => fore(p, look, B, [ex, ey], [hx, hy])));
  };
  const armed = { ...L, reach: -handB[1] - 3 }; // staffs reach the ground

  part('aura', 'torso', (p) => aura(p, L, ...eyes, L.rarity));
  part('cape', 'cape', (p) => cape(p, L, B, Math.max(0, Math.min(3, L.rarity - 1))));
  part('tail', 'tail', (p) => TAILS[L.crown]?.(p, L, B.hips));
  part('hairBack', 'hair', (p) => {
    onHead(p, () => {
      crown.back?.(p, L);
      hat.back?.(p, L);
      if (!hat.hides && !K.plain) BACK[back](p, L);
    });
  });
  if (H.b !== undefined && !W.float)
    part('weaponBack', 'weaponB', (p) => p.at(...handB, H.b!, () => W.draw(p, armed), W.size));
  arm('Back', 'B', far, shoulderB, H.B);
  leg('Back', 'B', far, hipB, kneeB, soleB);
  leg('Front', 'F', L, hipF, kneeF, soleF);
  part('skirt', 'skirt', (p) => HEM[L.kind === 'spirit' ? 'wisp' : cut.hem](p, L, B));
  part('torso', 'torso', (p) => TOP[cut.top](p, L, B));
  if (H.f !== undefined)
    part('weaponFront', 'weaponF', (p) => p.at(...handF, H.f!, () => (W.other || W.draw)(p, armed), W.size || 1.1));
  arm('Front', 'F', L, shoulderF, H.F);
  part('mantle', 'torso', (p) => MANTLE[cut.mantle](p, L, B));
  if (W.hold === 'wall')
    part('shield', 'weaponF', (p) => p.at(handF[0] - 8, handF[1] + 6, -4, () => SHIELDS[L.shield](p, L)));
  part('head', 'head', (p) => onHead(p, () => (K.head || skull)(p, L)));
  const face = (mood: Mood) => (p: Pen) => onHead(p, () => (K.face || features)(p, L, mood));
  part('face', 'head', face('calm'));
  const calm = parts.at(-1)!;
  Object.assign(
    calm,
    otherMoods((mood) => draw(face(mood)), calm.box),
  );
  part('hairFront', 'head', (p) => {
    onHead(p, () => {
      MARKS[L.mark](p, L);
      if (!K.plain) FRONT[front](p, L);
    });
  });
  part('hat', 'head', (p) => {
    onHead(p, () => {
      crown.draw?.(p, L);
      hat.draw?.(p, L);
    });
  });
  if (W.float)
    part('weaponBack', 'weaponB', (p) => p.at(handB[0], handB[1] - W.float!, H.b!, () => W.draw(p, armed), 0.88)); // before the face
  part('light', 'light', (p) => companion(p, L, ...light, L.rarity));
  part('trail', 'trail', (p) => TRAILS[TRAIL[W.hold] || 'burst'](p, L, 10, waist - 14));
  const stride = /robe/.test(cut.hem) ? 0.48 : 1; // long robes take short steps
  const top = Math.min(...parts.filter((p) => /^(hat|hair|head)/.test(p.name)).map((p) => p.box[1])); // a health bar goes above it
  return {
    id,
    look: L,
    hold: W.hold,
    top,
    leans: { F: H.f ?? 0, B: H.b ?? 0 },
    stride,
    bones,
    parts,
    eyes,
    scale: B.head,
  };
}

// The other faces, and a box that holds them all.
function otherMoods(draw: (mood: Mood) => Pen, [x, y, w, h]: Box): Pick<Part, 'moods' | 'box'> {
  const moods: Part['moods'] = {};
  let right = x + w;
  let low = y + h;
  for (const mood of ['joy', 'shut', 'hurt', 'fierce'] as const) {
    const { svg, box } = draw(mood);
    moods[mood] = svg;
    right = Math.max(right, box[0] + box[2]);
    low = Math.max(low, box[1] + box[3]);
    x = Math.min(x, box[0]);
    y = Math.min(y, box[1]);
  }
  return { moods, box: [x, y, right - x, low - y] };
}

// ---- pictures ----
const n = (v: number) => Math.round(v * 1000) / 1000;
const placed = (h: Person, at: Pose, skip: string[] = []) =>
  h.parts
    .filter((p) => at.opacity[p.bone] > 0.02 && !skip.includes(p.name))
    .map(
      (p) =>
        `<g transform="matrix(${at.bones[p.bone].map(n).join(' ')})"${at.opacity[p.bone] < 1 ? ` opacity="${n(at.opacity[p.bone])}"` : ''}>${p.moods?.[at.mood] || p.svg}</g>`,
    )
    .join('');

// One part as a picture of its own, cut to its box, for a player that wants textures. mood: another face.
export const sprite = (part: Part, { scale = 1, mood }: { scale?: number; mood?: Mood } = {}) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${part.box[2] * scale}" height="${part.box[3] * scale}" viewBox="${part.box.join(' ')}">${(mood && part.moods?.[mood]) || part.svg}</svg>`;

// The whole figure in a pose, as a group with the feet at 0,0. left: the mirror image, for the other side of the field.
export function compose(h: Person, motion = 'idle', t = 0, { left = false, ground = true } = {}) {
  const at = pose(h, motion, t),
    x = n(4 + at.bones.root[4]),
    c = h.look.light;
  return `<g${left ? ' transform="scale(-1 1)"' : ''}>${ground ? `<ellipse cx="${x}" cy="1" rx="60" ry="11" fill="#0c0e20" fill-opacity=".55"/><ellipse cx="${x}" cy="1" rx="42" ry="7" fill="${c}" fill-opacity=".16"/>` : ''}${placed(h, at)}</g>`;
}

// The ground of a portrait: the camp's colour at dusk, lit from the upper left, its sign and a few far lanterns in it.
function ground(h: Person, w: number, hgt: number, cx: number, cy: number, r: number) {
  const c = h.look.light,
    id = `${h.id}bg${w}`,
    p = pen(`${id}s`, c),
    d = dice(id),
    dark = mix(vivid(c, 0.3), '#241645', 0.7);
  emblem(p, { ...h.look, light: lit(c, 0.3) }, cx, cy, r / 14);
  const far = [...Array(w > 100 ? 9 : 4)]
    .map(
      () =>
        `<circle cx="${n(d.range(0, w))}" cy="${n(hgt * d.range(0.5, 1))}" r="${n(r * d.range(0.03, 0.1))}" fill="${lit(c, 0.8)}" fill-opacity="${n(d.range(0.12, 0.34))}"/>`,
    )
    .join('');
  return (
    `<defs><linearGradient id="${id}a" x2=".55" y2="1"><stop offset="0" stop-color="${h.look.camp === 'dark' ? dim(c, 0.34) : lit(c, 0.12)}"/><stop offset=".5" stop-color="${mix(c, dark, 0.55)}"/><stop offset="1" stop-color="${dark}"/></linearGradient><radialGradient id="${id}b"><stop offset="0" stop-color="${lit(h.look.accent || c, 0.6)}" stop-opacity=".75"/><stop offset="1" stop-color="${c}" stop-opacity="0"/></radialGradient></defs>` +
    `<rect width="${w}" height="${hgt}" fill="url(#${id}a)"/><g opacity=".2">${p.svg}</g>${far}<circle cx="${cx}" cy="${cy}" r="${r}" fill="url(#${id}b)"/>`
  );
}
const frame = (w: number, hgt: number, size: number, inside: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${n((size * hgt) / w)}" viewBox="0 0 ${w} ${hgt}">${inside}</svg>`;
const still = (h: Person) => pose(h, 'idle', 0);

// Head and shoulders on a square; plain: without the ground.
export function head(h: Person, { size = 100, plain = false, left = false } = {}) {
  const [x, y] = h.eyes,
    up = y - (h.top ?? y - 60), // hats and ears need room
    k = Math.max(0.52, Math.min(0.66, 62 / up)) / h.scale,
    tall = Math.max(0, Math.min(9, up * k * h.scale - 46));
  const figure = `<g transform="translate(50 ${50 + tall}) scale(${n(left ? -k : k)} ${n(k)}) translate(${n(-x - 2)} ${n(-y)})">${placed(h, still(h), ['aura', 'light', 'weaponBack', 'weaponFront', 'shield', 'armBack', 'foreBack', 'tail'])}</g>`;
  return frame(100, 100, size, (plain ? '' : ground(h, 100, 100, 50, 46, 54)) + figure);
}
// From the hat to the belt, with weapon and light, for hero cards: 3 wide, 4 high.
export function bust(h: Person, { size = 300, plain = false } = {}) {
  const k = 1.62 / h.scale,
    [x, y] = h.eyes;
  return frame(
    300,
    400,
    size,
    (plain ? '' : ground(h, 300, 400, 150, 160, 150)) +
      `<g transform="translate(146 186) scale(${n(k)}) translate(${n(-x)} ${n(-y)})">${placed(h, still(h))}</g>`,
  );
}
