// Sacred beasts: slender companions that stand behind the team, one for each of six lights. Any camp may dress them.

import type { Point } from '../figure.ts';
import type { Colours } from '../look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, poly, vivid } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { Kit, MonsterKind } from './kind.ts';
import { blaze, eyes, feather, four, INK } from './kit.ts';

/**
 * Form options shared by the larger shapes in this table. Where a shape needs another s it spreads
 * FINE first and puts its own value after, since the later key wins. Some calls pass the object
 * itself, so it must not be changed in place.
 */
const FINE = { s: 8, hi: 3, rim: 4, line: 2.4 };
/** A long thin leg: thigh, shin, an ornamented ankle and a hoof or paw. */
const slim = (p: Pen, L: Colours, c: string, x: number, top: number, fore: boolean, paw: boolean) => {
  // A fore knee bends forward by 4 and a hind knee back by 13. The joints are fractions of top,
  // which is negative: with top -100 the leg begins at -112, the knee is at -50 and the ankle at
  // -22. A change of bone height therefore stretches the whole leg while the foot stays on the
  // ground.
  const knee = fore ? x + 4 : x - 13;
  p.form(
    limb(
      `${x},${top - 12},${fore ? 15 : 22} ${x + (fore ? 2 : 3)},${top * 0.78},${fore ? 11 : 16} ${knee},${top * 0.5},7.4 ${x},${top * 0.22},5.6 ${x + 1},-8,5.8`,
    ),
    c,
    { ...FINE, s: 6 },
  );
  // The anklet lies at 0.2 of the height, just under the ankle joint at 0.22, and covers the
  // narrowest stretch of the shin.
  p.form(limb(`${x - 6},${top * 0.2},3.4 ${x + 7},${top * 0.2},3.4`), L.trim, { s: 1, hi: 1 });
  // A paw takes the coat colour and reaches 18 forward. A hoof takes the trim colour and ends at
  // 13. Both rest on y 0.
  p.form(
    paw
      ? loop(`${x - 8},-9 ${x + 6},-12 ${x + 18},-5 ${x + 17},0! ${x - 8},0!`)
      : loop(`${x - 6},-13! ${x + 7},-13! ${x + 13},0! ${x - 8},0!`),
    paw ? c : L.trim,
    { s: 3 },
  );
};
/**
 * Paints the two legs of one side, reading each pivot from B, so legB, legB2, legF and legF2 must
 * be there for the side asked for. Names ending in 2 are fore legs. Call it with far before the
 * body and with near after it. The far side gets a copy of L with a darker trim, which leaves the
 * caller's colours untouched.
 */
const slimLegs = (part: Kit['part'], B: Kit['B'], L: Colours, side: 'far' | 'near', c: string, paw = false) => {
  for (const bone of side === 'far' ? ['legB', 'legB2'] : ['legF', 'legF2'])
    part(bone, bone, (p) =>
      slim(
        p,
        side === 'far' ? { ...L, trim: dim(L.trim, 0.25) } : L,
        side === 'far' ? dim(c, 0.24) : c,
        B[bone][1],
        B[bone][2],
        bone.endsWith('2'),
        paw,
      ),
    );
};
/** A raised wing, its shoulder at 0, 0. The quills have their colours in turn, `coat` is that of the small feathers. */
const raised = (p: Pen, L: Colours, k: number, quills: string[], coat: string) => {
  // Angle and length of each long quill, from the short one lowest at the back to the longest one
  // near upright. They all start at the shoulder, and each is painted over the one before it.
  const spread = [
    [-120, 82],
    [-107, 104],
    [-94, 126],
    [-81, 146],
    [-68, 164],
    [-55, 178],
    [-43, 186],
  ];
  // The colours repeat by index: with two, quills 0, 2, 4 and 6 take the first and 1, 3 and 5 the
  // second. One colour is enough, but an empty list would leave dim without a colour.
  spread.forEach(([deg, long], i) =>
    feather(p, dim(quills[i % quills.length], k), 0, 0, deg, long, 13, { ...FINE, s: 5 }),
  );
  // A second, shorter row starts almost at the same point and covers the lower part of the quills.
  // It has to come after them and before the shoulder, which in turn hides the roots of both rows.
  for (const [deg, long] of [
    [-114, 56],
    [-98, 74],
    [-82, 92],
    [-66, 106],
    [-51, 116],
  ])
    feather(p, dim(coat, k), 2, -2, deg, long, 13, { ...FINE, s: 5 });
  p.at(0, 0, -40, () =>
    p.form(loop('16,14 -8,22 -24,4 -20,-42 -6,-104! 10,-78 18,-36'), dim(lit(coat, 0.06), k), { ...FINE, s: 6 }),
  );
  p.gem(-4, -6, 5, L.light);
};
/**
 * A warm near-white with a little of the light colour in it, so that pale coats still follow the
 * palette. A larger t tints it more: the koi uses 0.12, the stag 0.14.
 */
const white = (L: Colours, t = 0.08) => mix('#faf6ee', L.light, t);
/**
 * Soft shape for scarves, manes and tails. It takes the bare point string and turns it into a loop
 * itself, so don't pass a finished path.
 */
const wisp = (p: Pen, c: string, d: string) => {
  p.form(loop(d), c, { s: 5, hi: 2.4, rim: 3 });
};

/**
 * These entries have the same build as the ruin monsters, with camp, wide and rarity added. Bones
 * passed to part need a pivot here, apart from torso, hips and light, which are also used without
 * one. The quadrupeds spread four for their legs and then list the remaining bones.
 */
export const SACRED: Record<string, MonsterKind> = {
  tidekoi: {
    name: '澜绡锦鲤',
    land: 'sea',
    camp: 'water',
    gait: 'float',
    high: 60,
    tall: 290,
    wide: 110,
    rarity: 5,
    eyes: [94, -208],
    face: 1,
    bones: {
      head: ['torso', 50, -200],
      torso: ['hips', 10, -170],
      tail: ['torso', -50, -136],
      tail2: ['tail', -104, -146],
      armF: ['torso', 28, -158],
      armB: ['torso', 40, -210],
      cape: ['torso', -10, -196],
      hair: ['head', 122, -194],
    },
    // The silk pieces are split around the body: far veil, tail fan and back fin come before it,
    // the near veil after body, head and whiskers. This order gives the fish its depth.
    draw({ part, face }, L) {
      const skin = white(L, 0.12);
      const patch = vivid(mix(L.main, L.light, 0.35), 0.1);
      const veil = mix(L.light, '#ffffff', 0.25);
      // One sheet of silk: a fade from the veil colour to the patch colour, an outline from the
      // same string, and then a pale fold line for each further string. The colours come from the
      // enclosing draw, so callers supply only points.
      const silk = (p: Pen, d: string, ...rays: string[]) => {
        p.fade(loop(d), lit(veil, 0.3), patch, { o1: 0.95, o2: 0.62, x: -1, y: 0.3 });
        p.line(loop(d), dim(patch, 0.35), 2.2);
        for (const r of rays) p.line(path(r), '#ffffff', 2, 0.55);
      };
      part('veilFar', 'armB', (p) =>
        silk(
          p,
          '36,-206! 20,-244 -14,-276 -56,-284! -42,-262 -72,-246! -44,-236 -52,-214! -10,-206',
          '30,-208 6,-244 -44,-276',
          '24,-206 -10,-232 -60,-246',
        ),
      );
      // Two lobes of the tail fan share a root near -96, -146. The bone is a child of tail, so the
      // fan adds its own swing to that of the stem, and the stem is painted next to cover the
      // root.
      part('tail2', 'tail2', (p) => {
        silk(
          p,
          '-96,-156! -128,-196 -172,-216 -206,-200! -182,-186 -196,-160! -168,-164 -150,-148 -96,-134!',
          '-100,-150 -140,-186 -196,-200',
          '-102,-146 -146,-166 -188,-164',
        );
        silk(
          p,
          '-96,-156! -140,-150 -176,-118 -186,-72! -162,-88 -146,-60! -136,-92 -112,-116 -92,-130!',
          '-98,-146 -142,-126 -178,-84',
          '-96,-142 -128,-112 -148,-70',
        );
      });
      part('tail', 'tail', (p) =>
        p.form(limb('-30,-132,34 -66,-130,23 -108,-146,12'), skin, {
          ...FINE,
          inside: () => {
            p.flat(loop('-60,-170 -90,-160 -100,-130 -70,-130'), patch);
          },
        }),
      );
      // The lower points of this fin lie along the back, where the body painted after it hides
      // them.
      part('fin', 'cape', (p) =>
        silk(
          p,
          '34,-216! 10,-248 -36,-254 -70,-226! -50,-222 -74,-196! -50,-190 -30,-166!',
          '24,-214 -8,-236 -58,-228',
          '10,-204 -20,-212 -66,-198',
        ),
      );
      part('body', 'torso', (p) =>
        p.form(loop('74,-226 30,-224 -10,-200 -50,-160 -62,-124 -30,-104 16,-118 60,-146 98,-180'), skin, {
          ...FINE,
          s: 13,
          inside() {
            // Both patches spill over the outline and rely on inside to trim them. They come
            // before the scales so that the scale marks show on white and coloured skin alike.
            p.flat(loop('20,-234 -20,-214 -30,-180 -4,-166 20,-184 44,-200'), patch).flat(
              loop('-44,-170 -68,-140 -52,-116 -30,-130 -26,-150'),
              patch,
            );
            // Each pair is the middle of one scale, drawn as a short bow open toward the head. For
            // 40, -164 it runs from 47, -173 through 36, -167 to 37, -155.
            for (const [x, y] of [
              [40, -164],
              [20, -150],
              [0, -138],
              [18, -172],
              [-2, -158],
              [-22, -140],
              [38, -186],
              [-20, -122],
              [20, -128],
            ])
              p.line(path(`${x + 7},${y - 9} ${x - 4},${y - 3} ${x - 3},${y + 9}`), dim(skin, 0.3), 2, 0.8);
          },
        }),
      );
      part('head', 'head', (p) => {
        p.form(loop('58,-236 92,-240 122,-222 136,-200 126,-184 100,-174 70,-166 52,-186 46,-212'), skin, {
          ...FINE,
          inside: () => p.flat(loop('76,-246 112,-236 104,-218 84,-222 66,-230'), patch),
        });
        p.line(path('64,-228 52,-204 66,-174'), dim(skin, 0.35), 3);
        p.form(loop('82,-240! 84,-262 74,-280! 96,-268 104,-252 108,-234!'), L.trim, { s: 3 });
        p.gem(92, -246, 6, L.light);
        p.line(path('134,-196 126,-192 116,-194'), dim(skin, 0.6), 2.4);
      });
      // The whiskers belong to hair, a child of head, so they follow the head and can still trail
      // on their own. A last thickness of 0 brings each to a point.
      part('whiskers', 'hair', (p) => {
        for (const d of [
          '126,-190,3.4 144,-176,3 148,-152,2.4 166,-140,0',
          '112,-184,3 118,-164,2.6 110,-146,2 118,-128,0',
        ])
          p.form(limb(d), L.trim, { s: 1, hi: 1, line: 1.6 });
      });
      face('head', (p, mood) => eyes(p, L, mood, [[98, -208, 10.5, 11.5]], { kind: 'wild' }));
      part('veilNear', 'armF', (p) =>
        silk(
          p,
          '44,-162! 10,-152 -26,-116 -34,-66! -12,-84 2,-52! 16,-84 38,-74! 40,-110 62,-142',
          '40,-156 4,-124 -26,-78',
          '44,-154 20,-116 4,-66',
          '50,-150 38,-118 34,-84',
        ),
      );
      // The glow grows with the emblem: k 0.95 gives a radius of 26.6 and k 0.6 gives 16.8. The
      // largest drop sits at 150, -262, the same point as the light field, and the two should be
      // moved together.
      part('drops', 'light', (p) => {
        for (const [x, y, k] of [
          [-120, -238, 0.7],
          [150, -262, 0.95],
          [-30, -60, 0.6],
        ]) {
          p.glow(x, y, 28 * k, L.light, 0.7);
          emblem(p, L, x, y, k);
        }
      });
    },
    light: [150, -262],
  },

  emberphoenix: {
    name: '焰翎凤',
    land: 'volcano',
    camp: 'fire',
    gait: 'float',
    wings: 'side',
    high: 30,
    tall: 330,
    wide: 100,
    rarity: 5,
    eyes: [72, -236],
    face: 0.86,
    bones: {
      torso: ['hips', 6, -150],
      head: ['torso', 48, -206],
      hair: ['head', 52, -256],
      tail: ['torso', -44, -120],
      tail2: ['torso', -36, -112],
      tail3: ['torso', -26, -106],
      armF: ['torso', -8, -166],
      armB: ['torso', 18, -176],
      legF: ['hips', 4, -102],
    },
    draw({ part, face }, L) {
      const down = vivid(mix(L.main, L.light, 0.72), 0.2);
      const gold = mix(L.trim, '#ffd874', 0.4);
      // Both wings come from raised, whose feathers fan out to the left. The near wing keeps m 1,
      // while the far one has m -0.7, which turns it to the right and narrows it, and k 0.24,
      // which darkens it.
      const wing = (p: Pen, x: number, y: number, k: number, m: number) =>
        p.at(x, y, 0, () => raised(p, L, k, [mix(down, gold, 0.4), mix(down, L.main, 0.5)], lit(down, 0.08)), 1, m);
      part('wingFar', 'armB', (p) => wing(p, 26, -172, 0.24, -0.7));
      // Paints one tail plume and the ornament at its end, both on the same bone so that they
      // swing as one. The ex, ey point must stay close to the last point of d, because the drop
      // covers the tip: the first plume ends at -178, -108 and its drop is centred at -184, -96.
      const train = (bone: string, d: string, ex: number, ey: number, c: string) =>
        part(bone, bone, (p) => {
          p.form(limb(d), c, { s: 4 });
          p.glow(ex, ey, 30, L.light, 0.8);
          p.at(ex, ey, 0, () => {
            p.form(loop('0,-22 15,-6 12,14 0,24! -12,14 -15,-6'), gold, { s: 4 })
              .form(disc(0, 2, 8.4, 10), L.main, { s: 2, rim: 0, line: 1.6 })
              .flat(disc(0, 3, 4, 5), lit(L.light, 0.6));
          });
        });
      train('tail', '-36,-124,13 -76,-118,11 -118,-134,8 -158,-126,5 -178,-108,3', -184, -96, down);
      train('tail3', '-16,-104,11 -24,-72,10 -50,-48,7 -58,-30,4', -64, -18, mix(down, L.main, 0.5));
      // This plume is called after tail3 although its bone is numbered lower, which puts it on top
      // of the other two where their roots crowd together.
      train('tail2', '-30,-112,13 -62,-90,11 -94,-78,8 -124,-58,5 -128,-48,3', -134, -38, mix(down, gold, 0.3));
      // Both feet hang from the single bone legF and swing together. For x 22 the shank goes from
      // 22, -108 to 16, -84, and three toes spread from there. The body comes next and covers the
      // tops.
      part('feet', 'legF', (p) => {
        for (const x of [0, 22])
          p.line(
            `M${x},-108L${x - 6},-84M${x - 6},-84L${x - 18},-78M${x - 6},-84L${x - 4},-74M${x - 6},-84L${x + 8},-78`,
            dim(gold, 0.2),
            4.6,
          );
      });
      part('body', 'torso', (p) => {
        p.form(loop('56,-216 34,-196 2,-172 -34,-142 -50,-116 -32,-98 6,-96 42,-114 62,-146 72,-186 78,-214'), down, {
          ...FINE,
          s: 11,
        });
        p.form(loop('70,-196 48,-178 34,-144! 46,-148 44,-126! 56,-138 60,-124! 70,-150 76,-178'), gold, {
          ...FINE,
          s: 5,
        });
      });
      part('wingNear', 'armF', (p) => wing(p, -8, -158, 0, 1));
      // Four plumes turn about one root at 58, -246. That point lies inside the head outline, so
      // the head has to be painted afterwards to hide where they join.
      part('crest', 'hair', (p) => {
        for (const [deg, long, c] of [
          [-78, 56, down],
          [-58, 72, gold],
          [-36, 76, down],
          [-16, 58, gold],
        ] as const)
          p.at(58, -246, deg, () => {
            // The shape is built from long, with its tip 8 beyond it. A plume of 56 reaches -64,
            // and its gem sits at 0.82 of the length, about -46.
            p.form(
              loop(`-3,4! -4,${-long * 0.5} -8,${-long * 0.8} 0,${-long - 8}! 8,${-long * 0.8} 4,${-long * 0.5} 3,4!`),
              c,
              { s: 3 },
            );
            p.gem(0, -long * 0.82, 3.6, L.light);
          });
      });
      part('head', 'head', (p) => {
        p.form(loop('64,-260 44,-248 40,-224 50,-206 72,-202 90,-212 97,-230 86,-252'), down, { ...FINE });
        p.form(loop('90,-240! 108,-234 124,-216! 106,-216 90,-218!'), gold, { s: 4 });
      });
      face('head', (p, mood) => {
        eyes(p, L, mood, [[72, -230, 9.5, 10]], { kind: 'wild', angry: 0.15 });
        // The stroke beside the beak is drawn here with the eye, but it is the same in each mood.
        p.line(path('84,-220 90,-212 88,-204'), mix(down, INK, 0.5), 2);
      });
      part('spark', 'light', (p) => {
        for (const [x, y, k, d] of [
          [122, -150, 0.9, 0],
          [140, -186, 0.5, 12],
        ])
          blaze(p, L, x, y, k, d);
      });
    },
    light: [122, -164],
  },

  mistcrane: {
    name: '云笛鹤',
    land: 'snow',
    camp: 'wind',
    gait: 'float',
    wings: 'side',
    high: 86,
    tall: 320,
    wide: 90,
    rarity: 5,
    eyes: [92, -264],
    face: 0.84,
    bones: {
      torso: ['hips', 0, -150],
      head: ['torso', 48, -218],
      hair: ['head', 70, -282],
      tail: ['torso', -56, -134],
      armF: ['torso', -4, -170],
      armB: ['torso', 22, -174],
      legF: ['hips', 0, -118],
      legB: ['hips', 16, -118],
      cape: ['torso', 48, -200],
    },
    draw({ part, face }, L) {
      const down = white(L, 0.08);
      const tip = vivid(mix(L.main, L.light, 0.25), 0.1);
      // The crane passes a single quill colour, so the long feathers are all tinted and the short
      // ones stay white. The far wing is mirrored and narrowed by m -0.66.
      const wing = (p: Pen, x: number, y: number, k: number, m: number) =>
        p.at(x, y, 0, () => raised(p, L, k, [tip], down), 1, m);
      part('wingFar', 'armB', (p) => wing(p, 30, -166, 0.2, -0.66));
      // The crane has its own stilt legs and does not use slim. The far leg comes first and is
      // dimmed, and both are done before the body so that it covers their tops.
      for (const [bone, x, k] of [
        ['legB', 16, 0.3],
        ['legF', 0, 0],
      ] as const)
        part(bone, bone, (p) => {
          const c = dim(mix(L.trim, '#8a5a4a', 0.3), k);
          // The leg bends back 6 at y -64 and returns to x at the ground. The disc below marks
          // that joint and has to move with it. For x 16 the knee is at 10, -64.
          p.form(limb(`${x},-122,6 ${x - 6},-64,4 ${x},-6,3.6`), c, { s: 2 });
          p.form(disc(x - 6, -64, 5.4), c, { s: 1.6 });
          p.line(`M${x},-4L${x + 20},0M${x},-4L${x + 13},2M${x},-4L${x - 12},0`, c, 4);
        });
      // The tail feathers alternate between tinted and white and share the root -40, -134. This is
      // within the body outline, so the body painted next hides it.
      part('tail', 'tail', (p) => {
        for (const [deg, long, c] of [
          [-134, 88, tip],
          [-118, 98, down],
          [-104, 92, tip],
          [-90, 74, down],
        ] as const)
          feather(p, c, -40, -134, deg, long, 13, { ...FINE, s: 5 });
      });
      part('body', 'torso', (p) =>
        p.form(loop('42,-196 2,-190 -40,-162 -58,-132 -30,-112 14,-112 48,-132 62,-164'), down, { ...FINE, s: 12 }),
      );
      // The neck is a part of its own on the torso bone. It moves with the body but lies over it,
      // and its upper end goes under the head.
      part('neck', 'torso', (p) =>
        p.form(limb('34,-150,27 56,-178,17 50,-208,11 44,-232,9.6 62,-258,9'), down, {
          ...FINE,
          inside: () => p.flat(loop('30,-252 60,-240 62,-206 40,-196 24,-220'), tip, 0.9),
        }),
      );
      part('scarf', 'cape', (p) => {
        // Both loose ends are laid down first, then the band and the gem, which cover the place
        // where the ends meet the neck.
        wisp(p, L.light, '40,-198! 4,-208 -26,-196 -54,-212 -86,-204! -58,-194 -28,-178 6,-188 42,-182!');
        wisp(p, L.main, '42,-190! 14,-180 -6,-160 -34,-158 -54,-140! -30,-140 -2,-140 22,-162 46,-176!');
        p.form(limb('38,-194,7 52,-186,7.6 68,-194,7'), L.second, { s: 3 });
        p.gem(54, -184, 5.4, L.light);
      });
      part('wingNear', 'armF', (p) => wing(p, -4, -162, 0, 1));
      part('head', 'head', (p) => {
        p.form(loop('70,-290 50,-280 46,-258 58,-244 82,-242 98,-254 98,-274 88,-286'), down, FINE);
        p.form(loop('94,-270! 132,-258 156,-246! 124,-248 94,-250!'), mix(L.trim, '#8a5a4a', 0.15), { s: 3 });
      });
      part('crest', 'hair', (p) => {
        p.form(loop('58,-284 74,-294 90,-288 86,-278 66,-276'), '#d8415f', { s: 3 });
        for (const [d, l] of [
          [-62, 44],
          [-44, 52],
        ])
          feather(p, tip, 58, -280, d, l, 5.5, { s: 2 });
      });
      face('head', (p, mood) => eyes(p, L, mood, [[79, -265, 8, 8.6]], { kind: 'wild' }));
      // The first leaf sits at 128, -178, the same point as the light field. Glow and emblem both
      // scale with k, so a small leaf gets a small halo.
      part('leaves', 'light', (p) => {
        for (const [x, y, k] of [
          [128, -178, 1],
          [108, -130, 0.6],
          [-130, -96, 0.7],
        ]) {
          p.glow(x, y, 30 * k, L.light, 0.7);
          emblem(p, L, x, y, k);
        }
      });
    },
    light: [128, -178],
  },

  stormkirin: {
    name: '霆角麒',
    land: 'ruins',
    camp: 'thunder',
    gait: 'beast',
    stride: 0.8,
    tall: 310,
    wide: 120,
    rarity: 5,
    eyes: [114, -236],
    face: 1,
    bones: {
      ...four(-62, 42, -116, 18),
      head: ['torso', 76, -196],
      jaw: ['head', 100, -204],
      hair: ['torso', 48, -210],
      tail: ['torso', -82, -154],
      cape: ['torso', -10, -170],
    },
    // The bone table B is taken here as well, because slimLegs reads the leg pivots from it. Far
    // legs, body, saddle, near legs and neck follow one another in that order, so the near legs
    // overlap the saddle cloth and the neck overlaps the shoulder.
    draw({ part, face, B }, L) {
      const skin = mix(mix('#e9e6f6', L.light, 0.16), L.main, 0.22);
      const mane = vivid(mix(L.main, L.light, 0.4), 0.15);
      const bolt = '#fff07a';
      slimLegs(part, B, L, 'far', skin);
      part('tail', 'tail', (p) => {
        wisp(
          p,
          mane,
          '-74,-164! -112,-190 -150,-186 -170,-212! -172,-180 -200,-166! -176,-154 -180,-126! -152,-140 -120,-140 -76,-142!',
        );
        // The bolts use straight M and L segments and not path, so that their corners stay sharp
        // against the curved mane colour.
        p.line('M-88,-156L-118,-168L-124,-156L-156,-172', bolt, 3.4);
      });
      part('body', 'torso', (p) =>
        p.form(loop('-86,-158 -62,-182 -10,-176 44,-188 74,-172 72,-136 46,-112 0,-118 -42,-108 -78,-120'), skin, {
          ...FINE,
          s: 12,
          // Each pair gives a downward triangle 18 wide and 14 high: -62, -160 spans -71 to -53 at
          // y -165 and ends at y -151. The tint lies over the coat at 0.6.
          inside: () => {
            for (const [x, y] of [
              [-62, -160],
              [-40, -164],
              [-52, -142],
              [-30, -146],
              [-10, -156],
              [-66, -138],
              [-18, -136],
            ]) {
              p.flat(loop(`${x - 9},${y - 5}! ${x + 9},${y - 5}! ${x},${y + 9}`), mix(skin, L.main, 0.5), 0.6);
            }
          },
        }),
      );
      part('saddle', 'cape', (p) => {
        p.form(loop('-34,-182! 18,-184! 24,-140 14,-120! -6,-132 -26,-118! -36,-140'), L.main, {
          ...FINE,
          inside: () => p.line(path('-36,-136 -26,-124 -6,-138 14,-126 24,-138'), L.trim, 4),
        });
        emblem(p, L, -6, -156, 0.8);
      });
      slimLegs(part, B, L, 'near', skin);
      part('neck', 'torso', (p) => {
        p.form(limb('42,-144,36 66,-178,26 86,-214,19'), skin, FINE);
        p.form(limb('32,-176,6 60,-162,6.4 92,-170,6'), L.trim, { s: 2 });
        p.gem(66, -158, 7, L.light);
      });
      // The mane hangs from torso, like the neck, and not from head. A turn of the head therefore
      // leaves it lying along the neck.
      part('mane', 'hair', (p) => {
        wisp(
          p,
          mane,
          '84,-256! 48,-262 20,-284! 24,-258 -8,-256! 12,-238 -18,-220! 10,-212 -10,-190! 20,-188 16,-166! 44,-176 60,-206 78,-228',
        );
        p.line('M64,-244L36,-252L40,-238L10,-242M52,-210L26,-214L30,-202L4,-204', bolt, 3.4);
      });
      // The jaw has its own bone below head and can open separately. It comes before the head,
      // whose lower edge covers the upper part of the jaw at rest.
      part('jaw', 'jaw', (p) => p.form(loop('90,-212! 146,-204! 140,-192 112,-190'), dim(skin, 0.12), { s: 4 }));
      part('head', 'head', (p) => {
        // The ear precedes the skull so that its base disappears behind it.
        p.form(loop('74,-248! 62,-268 64,-284! 84,-270 90,-248!'), skin, { s: 4 });
        p.form(loop('70,-226 82,-252 108,-256 130,-236 154,-222 158,-204! 126,-200 98,-196 76,-204'), skin, {
          ...FINE,
        });
        // The horn starts between x 98 and 121 at the brow. The glow is added over it, and the
        // trim band painted at the end of this part crosses its base and hides the cut edge.
        p.form(poly('98,-250 112,-290 99,-289 142,-346 129,-303 144,-304 121,-248'), bolt, {
          s: 4,
          hi: 2.4,
          stroke: '#7a4fd0',
        });
        p.glow(124, -288, 44, L.light, 0.55);
        p.flat(disc(148, -214, 2.4, 3.2), INK);
        p.form(limb('94,-250,4 106,-238,4 122,-240,4'), L.trim, { s: 1.4 });
      });
      face('head', (p, mood) => eyes(p, L, mood, [[112, -224, 10, 10.5]], { kind: 'wild', angry: 0.15 }));
    },
    light: [-120, -250],
  },

  dawnstag: {
    name: '曦冠鹿',
    land: 'forest',
    camp: 'light',
    gait: 'beast',
    stride: 0.8,
    tall: 340,
    wide: 120,
    rarity: 4,
    eyes: [106, -228],
    face: 0.95,
    bones: {
      ...four(-60, 40, -118, 18),
      head: ['torso', 74, -192],
      hair: ['head', 88, -246],
      tail: ['torso', -84, -158],
      cape: ['torso', -8, -172],
    },
    draw({ part, face, B }, L) {
      const coat = white(L, 0.14);
      const gold = mix(L.trim, L.light, 0.3);
      // The sun disc uses the hair bone, as the antlers do, so it stays behind them when the head
      // moves. It must be the first part because it lies behind the whole animal.
      part('sun', 'hair', (p) => {
        p.glow(88, -286, 110, L.light, 0.8);
        // Twelve rays at steps of 30 degrees fill the circle. Even ones reach 74 and odd ones 62.
        // They start at 52, which is the outer edge of the ring: radius 48 plus half its stroke of
        // 8.
        for (let i = 0; i < 12; i++)
          p.at(88, -286, i * 30, () => p.flat(poly(`-4,-52 4,-52 0,-${i % 2 ? 62 : 74}`), lit(L.light, 0.3)));
        // A wide dark stroke under a narrower light one leaves a dark border of 1.8 on either side
        // of the ring.
        p.line(disc(88, -286, 48), dim(gold, 0.5), 8).line(disc(88, -286, 48), lit(L.light, 0.3), 4.4);
      });
      slimLegs(part, B, L, 'far', coat);
      part('tail', 'tail', (p) => wisp(p, coat, '-76,-166! -98,-180 -112,-168 -118,-146! -102,-142 -80,-146!'));
      part('body', 'torso', (p) =>
        p.form(loop('-86,-160 -60,-184 -10,-176 42,-186 72,-170 70,-134 44,-112 0,-120 -42,-110 -78,-122'), coat, {
          ...FINE,
          s: 12,
          inside: () => {
            for (const [x, y, r] of [
              [-64, -164, 5],
              [-48, -172, 4],
              [-56, -148, 4],
              [-40, -156, 5],
              [44, -170, 4],
              [56, -156, 4.6],
            ])
              p.flat(disc(x, y, r), L.light, 0.75);
          },
        }),
      );
      // The cloth comes after the body and before the near legs, so those legs pass in front of
      // it.
      part('cloth', 'cape', (p) => {
        p.form(loop('-36,-184! 20,-184! 26,-138 22,-112! -6,-122! -34,-112! -38,-140'), L.main, {
          ...FINE,
          inside: () => {
            p.line(path('-40,-126 -6,-136 28,-126'), gold, 4);
            p.line(path('-40,-172 -6,-168 24,-172'), gold, 4);
          },
        });
        emblem(p, L, -7, -152, 0.85);
        // Each gem hangs 4 below a point of the hem: the middle point is at -122, so its gem is at
        // -118, and the outer ones go from -112 to -108.
        for (const x of [-34, -6, 22]) p.gem(x, x === -6 ? -118 : -108, 4, L.light);
      });
      slimLegs(part, B, L, 'near', coat);
      part('neck', 'torso', (p) => {
        p.form(limb('42,-142,34 66,-178,23 80,-210,17'), coat, FINE);
        p.form(loop('42,-176 66,-164 92,-176 90,-152! 78,-158 72,-134! 62,-152 46,-142! 46,-160'), lit(coat, 0.2), {
          s: 5,
        });
        p.form(limb('40,-184,5 66,-172,5.6 94,-184,5'), gold, { s: 2 });
        p.gem(68, -166, 7, L.light);
      });
      part('antlers', 'hair', (p) => {
        // One antler shape is used twice, the far one first and dimmed. With m -1 the near one
        // spreads to the left: the tip at 66, -62 lands at 164, -304 on the far antler and at 16,
        // -304 on the near one.
        for (const [k, m, x] of [
          [0.24, 1, 98],
          [0, -1, 82],
        ])
          p.at(
            x,
            -242,
            0,
            () => {
              // The first string is the main beam, and the others are tines that start close to
              // it. Their end thickness is 0, so a tine that is moved should keep its thick end
              // against the beam.
              for (const d of [
                '0,4,6 14,-26,6 40,-52,5 46,-84,4 36,-108,0',
                '22,-36,4.6 46,-42,4 66,-62,0',
                '42,-58,4.6 62,-76,4 70,-100,0',
                '8,-14,4.6 26,-16,3.6 38,-30,0',
                '44,-76,4 30,-88,3.4 20,-104,0',
              ])
                p.form(limb(d), dim(gold, k), { s: 3, hi: 2 });
              // These points repeat the tips of the beam and of two tines, so they need the same
              // change when a tip moves. The gems are not dimmed by k.
              for (const [a, b] of [
                [36, -108],
                [66, -62],
                [70, -100],
              ])
                p.gem(a, b, 4.4, L.light);
            },
            1,
            m,
          );
      });
      part('head', 'head', (p) => {
        p.form(loop('74,-232! 50,-244 40,-258! 66,-260 84,-242!'), coat, { s: 4 });
        p.form(loop('70,-222 78,-246 102,-252 122,-234 142,-214 148,-200 138,-190 112,-190 86,-192 72,-204'), coat, {
          ...FINE,
        });
        p.form(loop('136,-210 148,-206 150,-198 142,-194 134,-200'), dim(gold, 0.35), { s: 2, rim: 0, line: 1.6 });
        p.line(path('140,-192 128,-194 120,-198'), dim(coat, 0.55), 2.2);
        p.gem(100, -240, 5.4, L.light);
      });
      face('head', (p, mood) => eyes(p, L, mood, [[106, -219, 9.5, 10.5]], { kind: 'wild' }));
    },
  },

  moonfox: {
    name: '月纱狐',
    land: 'city',
    camp: 'dark',
    gait: 'beast',
    stride: 0.9,
    tall: 280,
    wide: 120,
    rarity: 5,
    eyes: [98, -190],
    face: 1.02,
    bones: {
      ...four(-56, 42, -84, 17),
      head: ['torso', 66, -148],
      tail: ['torso', -72, -120],
      tail2: ['torso', -70, -124],
      tail3: ['torso', -66, -116],
      hair: ['head', 94, -206],
      cape: ['torso', 52, -146],
    },
    draw({ part, face, B }, L) {
      const coat = mix(mix('#d9d3ee', L.light, 0.18), L.main, 0.3);
      const dusk = vivid(mix(L.main, L.light, 0.2), 0.1);
      // Paints one tail from a limb string. The tinted tip is a large disc at tipAt, held to the
      // tail by inside, so the point should lie near the end of d.
      const brush = (bone: string, d: string, k: number, tipAt: Point) =>
        part(`${bone}brush`, bone, (p) =>
          p.form(limb(d), dim(coat, k), {
            ...FINE,
            s: 9,
            inside: () => {
              p.flat(disc(...tipAt, 44, 38), dusk, 0.9);
              // A limb string has x, y and thickness for each point, but path wants x and y. The
              // pattern removes a comma and number that stand before a space or the end, so
              // -60,-112,12 becomes -60,-112. It expects thicknesses without a minus sign.
              p.line(path(d.replace(/,[\d.]+(?= |$)/g, '')), lit(coat, 0.4), 3, 0.5);
            },
          }),
        );
      // The crescent is painted before the tails, which puts it behind the fox.
      part('moon', 'light', (p) => {
        p.glow(-6, -236, 84, L.light, 0.6);
        p.form(loop('14,-280! -24,-274 -46,-238 -30,-200 8,-190! -12,-214 -16,-246'), lit(L.light, 0.55), { s: 5 });
      });
      // The tails go from back to front, dimmed by 0.26, 0.13 and 0, so each one stands out
      // against the darker one behind it.
      brush('tail', '-60,-112,12 -98,-122,20 -136,-160,25 -142,-206,20 -118,-238,0', 0.26, [-128, -222]);
      brush('tail2', '-62,-112,12 -106,-110,20 -158,-130,26 -190,-166,19 -192,-204,0', 0.13, [-190, -184]);
      brush('tail3', '-58,-106,12 -104,-86,20 -154,-82,25 -196,-104,17 -216,-134,0', 0, [-206, -118]);
      slimLegs(part, B, L, 'far', coat, true);
      part('body', 'torso', (p) =>
        p.form(loop('-80,-118 -56,-142 -6,-136 40,-150 68,-132 66,-100 42,-80 0,-88 -40,-78 -72,-88'), coat, {
          ...FINE,
          s: 11,
        }),
      );
      slimLegs(part, B, L, 'near', coat, true);
      // No separate neck is drawn for the fox. The ruff covers the place where head and body meet,
      // so it follows the near legs and precedes the head.
      part('ruff', 'cape', (p) => {
        p.form(
          loop('34,-170 24,-146 30,-122! 40,-128 44,-104! 56,-116 66,-94! 74,-116 88,-108! 90,-134 96,-160'),
          lit(coat, 0.3),
          { ...FINE },
        );
        p.form(limb('30,-152,5 60,-138,5.6 96,-150,5'), L.trim, { s: 2 });
        p.gem(64, -130, 7, L.light);
      });
      part('ears', 'hair', (p) => {
        // Each row holds the outline, the inner ear and the dimming. The far ear comes first, and
        // the head painted next covers the base of both.
        for (const [d, e, k] of [
          ['104,-206! 112,-240 130,-264! 138,-228 130,-198!', '114,-208 120,-234 128,-248 130,-222', 0.18],
          ['58,-196! 50,-234 60,-266! 86,-240 96,-206!', '66,-204 60,-232 64,-248 82,-226', 0],
        ] as const)
          p.form(loop(d), dim(coat, k), { ...FINE, s: 4, inside: () => p.flat(loop(e), dusk) });
      });
      part('head', 'head', (p) => {
        p.form(
          loop(
            '92,-216 60,-208 46,-184! 34,-166! 48,-162 56,-146! 76,-144 100,-142 132,-150 160,-164! 152,-176 136,-186 124,-206',
          ),
          coat,
          {
            ...FINE,
            // The pale muzzle is cut from a shape wider than the head. Its upper edge forms the
            // colour border on the face, and inside trims the rest.
            inside: () => p.flat(loop('30,-166 70,-164 104,-160 164,-170 150,-130 50,-130'), lit(coat, 0.5)),
          },
        );
        p.form(disc(157, -167, 5.4, 4.6), INK, { s: 0, rim: 0 });
        p.line(path('146,-156 132,-154 122,-160'), dim(coat, 0.6), 2.2);
        p.form(loop('104,-212! 92,-204 92,-190 104,-184! 98,-194 98,-202'), lit(L.light, 0.4), {
          s: 1,
          rim: 0,
          hi: 0,
          line: 1.6,
        });
      });
      face('head', (p, mood) => {
        // The fox is shown partly turned and has two eyes, where the others in this table have
        // one. The farther eye is narrower, 7.5 against 10.5, to suit that turn.
        eyes(
          p,
          L,
          mood,
          [
            [92, -176, 10.5, 10],
            [128, -178, 7.5, 9.4],
          ],
          { kind: 'wild', angry: 0.08 },
        );
      });
    },
  },
};
