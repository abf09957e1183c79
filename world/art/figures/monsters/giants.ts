// Bosses that walk or crawl: what the land itself sends. About twice a hero's height.

import type { Colours } from '../look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, vivid } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { MonsterKind } from './kind.ts';
import { blaze, eyes, four, INK, legs, mouth, seams, spikes, tint } from './kit.ts';

/**
 * Shared pen options for the largest masses and for middling ones. They are passed whole or spread
 * into a new object; an override such as s must come after the spread, or the shared value wins.
 * Do not change them in place, since the figures below use the same two objects.
 */
const BIG = { s: 14, hi: 4, rim: 5, line: 2.8 };
const MID = { s: 8, hi: 3, rim: 4, line: 2.5 };
// a few joints of masonry, denser towards the shade
const bricks = (p: Pen, c: string, x0: number, x1: number, y0: number, y1: number) => {
  // Courses are 19 apart and odd ones shift by 21, half the 42 step, so the joints stagger. A
  // joint is 24 long and leaves a gap of 18, and rows where i divides by 3 have no upright stroke.
  // From x -26 to 26 and y -212 to -160 the rows are -212, -193 and -174, starting at -26, -5 and
  // -26. The last stroke may run past x1 or y1, and y0 must be the smaller number or nothing is
  // drawn.
  for (let y = y0, i = 0; y < y1; y += 19, i++)
    for (let x = x0 + (i % 2) * 21; x < x1; x += 42)
      p.line(`M${x},${y}H${x + 24}${i % 3 ? `M${x + 24},${y}V${y + 19}` : ''}`, dim(c, 0.38), 2, 0.6);
};
/**
 * The point x,y is near the top of the lantern, not its middle: the cord starts 14 above it and
 * the lower cap lies 30 below. Callers place it by the spot it hangs from, and k is handed on to
 * at for its size.
 */
const lamp = (p: Pen, L: Colours, x: number, y: number, k = 1) =>
  p.at(
    x,
    y,
    0,
    () => {
      // The wide glow comes first, as a halo behind the cord and paper. A second, smaller one is
      // painted inside the body to whiten its centre.
      p.glow(0, 16, 38, L.light, 0.8);
      p.line('M0,-14V4', L.trim, 2.2);
      p.form(loop('-9,5! 9,5! 14,17 9,29! -9,29! -14,17'), lit(L.light, 0.3), {
        s: 3,
        inside: () => p.glow(0, 17, 12, '#fff', 0.9),
      });
      p.form(limb('-10,4,2.8 10,4,2.8'), L.trim, { s: 1, hi: 1 }).form(limb('-8,30,2.4 8,30,2.4'), L.trim, {
        s: 1,
        hi: 1,
      });
    },
    k,
  );

/**
 * These entries list their torso as a child of hips, or start from four. As the jaw, bell and
 * beard show, some bones carry something other than their name suggests, so check the part calls
 * before changing a pivot. Drawings use the same coordinates as the bones, with up negative and
 * the ground near 0.
 */
export const GIANTS: Record<string, MonsterKind> = {
  belltower: {
    name: '钟楼巨像',
    land: 'city',
    gait: 'walk',
    tall: 430,
    wide: 150,
    eyes: [7, -316],
    face: 1.5,
    bones: {
      legF: ['hips', -50, -96],
      legB: ['hips', 60, -96],
      torso: ['hips', 5, -104],
      head: ['torso', 6, -262],
      armF: ['torso', -104, -232],
      armB: ['torso', 116, -232],
      tail: ['torso', 6, -216],
    },
    draw({ part, face }, L) {
      const stone = tint('#a19db6', L, 0.1);
      // Ribs start close together at the ridge and spread towards the eaves. For x0 -42 and x1 42
      // the middle is 0, so the first rib goes from -17.64 at the top through -33.6 halfway down
      // to -42. With a step of 17 this gives five ribs, the last at 26. Both callers set top a
      // little above the roof's outline, so the ribs start at its edge.
      const tiles = (p: Pen, d: string, x0: number, x1: number, top: number, low: number) =>
        p.form(loop(d), L.main, {
          ...MID,
          inside: () => {
            const mid = (x0 + x1) / 2;
            for (let x = x0; x <= x1; x += 17)
              p.line(
                path(`${mid + (x - mid) * 0.42},${top} ${mid + (x - mid) * 0.8},${(top + low) / 2} ${x},${low}`),
                dim(L.main, 0.48),
                3,
              );
          },
        });
      // One drawing serves both arms. It is centred on x 0 but keeps its real heights, so at gets
      // a y of 0 and only x moves it; m is 1 for the back arm and -1 for the front. The factor k
      // darkens stone and trim together.
      const arm = (p: Pen, x: number, m: number, k: number) =>
        p.at(
          x,
          0,
          0,
          () => {
            const c = dim(stone, k);
            p.form(loop('-24,-222! 24,-222! 21,-160! -21,-160!'), c, {
              ...MID,
              inside: () => bricks(p, c, -26, 26, -212, -160),
            });
            p.form(loop('-28,-164! 28,-164! 33,-104! -33,-104!'), c, {
              ...MID,
              inside: () => bricks(p, c, -34, 34, -150, -104),
            });
            // The upper block ends at -160 and the lower one starts at -164, and this band at -162
            // hides that overlap.
            p.form(limb('-31,-162,6 31,-162,6'), dim(L.trim, k), { s: 3 });
            p.form(loop('-36,-106! 34,-106! 40,-78 30,-46 6,-38 -26,-44 -40,-76'), c, MID);
            seams(p, c, '-14,-44 -12,-66', '4,-40 5,-64', '20,-46 19,-66');
            // The shoulder roof comes after the upper block so that its eaves, down to about -204,
            // cover the block's top at -222.
            tiles(
              p,
              '-46,-222! -34,-226 -16,-254! 16,-254! 34,-226 46,-222! 36,-208 0,-204 -36,-208',
              -42,
              42,
              -258,
              -202,
            );
            p.form(loop('-6,-254! 6,-254! 3,-272 0,-282! -3,-272'), L.trim, { s: 2 });
          },
          1,
          m,
        );
      part('armBack', 'armB', (p) => arm(p, 122, 1, 0.22));
      // The back leg is listed first so that the front one is painted over it. With as const the
      // bone names stay literal types instead of widening to string.
      for (const [bone, x, k] of [
        ['legB', 60, 0.24],
        ['legF', -50, 0],
      ] as const)
        part(bone, bone, (p) => {
          const c = dim(stone, k);
          // The leg reaches up to -112, while the tower ends at -92 and is painted later. Those 20
          // units of overlap keep the hip covered as the leg moves.
          p.form(loop(`${x - 32},-112! ${x + 32},-112! ${x + 36},-34! ${x - 34},-34!`), c, {
            ...MID,
            inside: () => bricks(p, c, x - 36, x + 36, -92, -36),
          });
          p.form(loop(`${x - 42},-38! ${x + 46},-38! ${x + 56},0! ${x - 46},0!`), dim(L.main, k), MID);
          p.form(limb(`${x - 42},-37,5 ${x + 46},-37,5`), dim(L.trim, k), { s: 2 });
        });
      part('tower', 'torso', (p) => {
        p.form(loop('-92,-258! 104,-258! 92,-92! -80,-92!'), stone, {
          ...BIG,
          inside: () => bricks(p, stone, -96, 104, -240, -92),
        });
        const arch = loop('-50,-112! -50,-186 -30,-224 6,-236 42,-224 62,-186 62,-112!');
        // The dark opening takes a trim stroke as its frame and a glow as its lit inside. The bell
        // is a later part, so it hangs in front of both.
        p.form(arch, '#2a1d46', {
          s: 0,
          rim: 0,
          hi: 0,
          stroke: L.trim,
          line: 6,
          inside: () => p.glow(6, -150, 76, L.light, 0.8),
        });
        // The belt runs from -108 to -84 and so covers the tower's lower edge at -92, while the
        // arch's foot at -112 ends just above it.
        p.form(loop('-88,-108! 100,-108! 96,-84! -84,-84!'), L.second, {
          ...MID,
          inside: () => {
            // Eight studs, from x -76 to 92 in steps of 24.
            for (let x = -76; x < 100; x += 24) p.form(disc(x, -96, 5), L.trim, { s: 1, rim: 0, line: 1.4 });
          },
        });
      });
      // The bell has a bone of its own, named tail, pivoting at 6,-216 near its top, so it can
      // swing inside the tower. It must come after the tower or the dark arch would cover it.
      part('bell', 'tail', (p) => {
        p.line('M6,-232V-206', dim(L.trim, 0.5), 6);
        // The clapper is painted before the bell. It spans y -133 to -115 and the lip is near
        // -130, so most of it shows below.
        p.form(disc(6, -124, 9), dim(L.trim, 0.35), { s: 3 });
        p.form(
          loop('6,-212 -16,-206 -24,-180 -28,-152 -42,-130! 54,-130! 40,-152 36,-180 28,-206'),
          vivid(mix(L.trim, '#d98f2e', 0.45), 0.2),
          {
            ...MID,
            s: 11,
            inside: () => p.line(path('-34,-146 6,-140 46,-146'), L.trim, 4),
          },
        );
        emblem(p, L, 6, -170, 0.95);
      });
      part('armFront', 'armF', (p) => arm(p, -110, -1, 0));
      part('head', 'head', (p) => {
        p.form(loop('-62,-352! 76,-352! 72,-258! -58,-258!'), stone, {
          ...BIG,
          inside: () => bricks(p, stone, -66, 80, -344, -262),
        });
        p.form(loop('-70,-268! 84,-268! 80,-250! -66,-250!'), L.second, MID);
        // A dark visor from -330 to -278 behind the glowing eyes, which sit at -304, halfway down
        // it. Move the two together.
        p.flat(loop('-42,-330! 58,-330! 54,-278 -38,-278'), '#2a1d46', 0.85);
        // The roof follows the skull and covers its flat top at -352. Its eaves run out to -118
        // and 130, well beyond the walls, which leaves room for the lanterns.
        tiles(
          p,
          '-118,-346! -92,-346 -58,-372 -30,-412! 42,-412! 70,-372 104,-346 130,-346! 108,-322 6,-314 -96,-322',
          -104,
          116,
          -420,
          -312,
        );
        p.form(limb('-36,-413,8 6,-417,8 48,-413,8'), L.trim, { s: 3 });
        p.form(loop('-4,-418! 16,-418! 11,-442 6,-462! 1,-442'), L.trim, { s: 3 });
        // The lanterns hang near the ends of the eaves and belong to the head part, so they move
        // with the head and not with the torso.
        for (const x of [-108, 120]) lamp(p, L, x, -322, 0.9);
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-14, -304, 15, 15],
            [34, -304, 14, 14.5],
          ],
          { kind: 'glow', angry: 0.35 },
        ),
      );
    },
  },

  elderroot: {
    name: '守灯古树',
    land: 'forest',
    gait: 'walk',
    tall: 420,
    wide: 150,
    eyes: [12, -204],
    face: 1.45,
    bones: {
      legF: ['hips', -44, -78],
      legB: ['hips', 54, -78],
      torso: ['hips', 6, -84],
      head: ['torso', 8, -160],
      hair: ['torso', 8, -262],
      armF: ['torso', -74, -212],
      armB: ['torso', 92, -214],
      cape: ['torso', 8, -280],
    },
    draw({ part, face }, L) {
      const bark = mix('#7a5644', L.main, 0.18);
      const crown = vivid(mix(L.main, L.light, 0.3), 0.1);
      // Unlike the tower's arm, this one is drawn from the shoulder at 0,0, so callers pass the
      // shoulder's height as well as its x.
      const arm = (p: Pen, m: number, x: number, y: number, c: string) =>
        p.at(
          x,
          y,
          0,
          () => {
            p.form(limb('-6,0,21 36,24,19 52,78,17 50,118,18'), c, {
              ...MID,
              inside: () => seams(p, c, '20,20 40,50 44,100', '36,20 54,56 58,100'),
            });
            // Three fingers taper to a thickness of 0, which gives them pointed ends. Their roots
            // start within the end of the arm limb above.
            for (const d of [
              '62,112,11 84,134,9 86,166,0',
              '48,120,11 56,150,9 48,178,0',
              '38,114,10 26,138,8 18,160,0',
            ])
              p.form(limb(d), c, { s: 5 });
            // Leaves come last in the arm so that they hide the blunt start of the limb at the
            // shoulder.
            p.cloud(
              [
                [8, -8, 16],
                [26, -2, 15],
                [14, 10, 13],
              ],
              crown,
              { rim: 0 },
            );
          },
          1,
          m,
        );
      // The back foliage is called before the other parts and darkened by 0.32, so the trunk, arms
      // and front crown stand out against it. It has the cape bone, separate from the front
      // crown's hair bone.
      part('crownBack', 'cape', (p) =>
        p.cloud(
          [
            [-118, -296, 38],
            [-84, -346, 44],
            [130, -300, 38],
            [98, -350, 44],
            [-30, -384, 44],
            [44, -386, 42],
          ],
          dim(crown, 0.32),
        ),
      );
      part('armBack', 'armB', (p) => arm(p, 1, 92, -214, dim(bark, 0.25)));
      // One leg shape serves both sides. Its long root reaches to 62 on one side and only -28 on
      // the other, and m turns it over for the front leg so that both roots point outwards.
      for (const [bone, x, k, m] of [
        ['legB', 54, 0.25, 1],
        ['legF', -44, 0, -1],
      ] as const)
        part(bone, bone, (p) =>
          p.at(
            x,
            0,
            0,
            () =>
              p.form(
                loop('-28,-98! 28,-98! 26,-48 34,-22 62,-8! 34,-6 26,0! 12,-8 0,0! -12,-8 -26,0! -28,-30'),
                dim(bark, k),
                {
                  ...MID,
                  inside: () => seams(p, dim(bark, k), '-10,-90 -8,-50 -14,-14', '10,-90 10,-50 18,-20'),
                },
              ),
            1,
            m,
          ),
        );
      part('trunk', 'torso', (p) => {
        // The lower edge lies between about -82 and -70, below the tops of the legs at -98, so the
        // trunk covers the joints. It has to stay after both legs.
        p.form(
          loop(
            '-62,-288! -70,-240 -86,-190 -80,-130 -70,-82! -30,-70 10,-78 50,-70 86,-82! 94,-130 98,-190 84,-240 78,-288!',
          ),
          bark,
          {
            ...BIG,
            inside: () =>
              seams(
                p,
                bark,
                '-58,-250 -70,-190 -62,-110',
                '-40,-110 -34,-90 -38,-76',
                '80,-250 86,-180 74,-100',
                '30,-120 40,-100 36,-78',
                '-10,-96 -4,-84 -10,-74',
              ),
          },
        );
        // the hollow: a lamp was kept here long ago
        p.flat(
          loop('-50,-226 -16,-246! 14,-236 46,-246! 76,-224 72,-196 42,-182 14,-190 -14,-182 -46,-196'),
          '#2a1830',
          0.9,
        );
        // The nose overlaps the lower edge of the hollow and so follows it. The beard comes later
        // and covers the tip, which reaches -150.
        p.form(loop('0,-190! 28,-190! 32,-164 14,-150 -4,-162'), lit(bark, 0.12), { s: 5 });
      });
      // The head bone carries just the beard, while the eyes are fixed to the torso, so moving
      // this bone stirs the beard and leaves the gaze on the trunk.
      part('beard', 'head', (p) => {
        p.form(
          loop(
            '-46,-164 -14,-174 12,-160! 42,-174 74,-162 78,-130 62,-104! 50,-120 38,-74! 24,-108 12,-56! -2,-104 -16,-76! -24,-116 -40,-98! -54,-134',
          ),
          crown,
          {
            ...MID,
            inside: () =>
              seams(
                p,
                crown,
                '-30,-156 -26,-130 -28,-108',
                '-4,-150 2,-120 -2,-92',
                '30,-152 30,-120 36,-90',
                '56,-152 58,-130 56,-112',
              ),
          },
        );
      });
      // The scale of -1.04 turns the arm over and makes it slightly larger than the back one. It
      // keeps the full bark colour, while the back arm is dimmed by 0.25.
      part('armFront', 'armF', (p) => arm(p, -1.04, -76, -212, bark));
      // Painted from the inside out: branches, leaves that hide their roots, small lights on the
      // leaves, then the lanterns. Moving the leaves to the end would bury the lights.
      part('crown', 'hair', (p) => {
        for (const d of [
          '-30,-276,15 -70,-300,12 -112,-292,8 -128,-280,0',
          '44,-276,15 88,-304,12 128,-296,8 146,-282,0',
        ])
          p.form(limb(d), bark, MID);
        p.cloud(
          [
            [-92, -318, 34],
            [-56, -298, 28],
            [108, -320, 34],
            [72, -298, 28],
            [-64, -352, 38],
            [80, -354, 38],
            [-20, -322, 38],
            [36, -322, 38],
            [8, -366, 44],
            [8, -298, 28],
          ],
          crown,
        );
        for (const [x, y] of [
          [-58, -334],
          [-10, -356],
          [44, -340],
          [88, -332],
          [10, -310],
        ]) {
          p.glow(x, y, 22, L.light, 0.8);
          p.form(disc(x, y, 7), lit(L.light, 0.5), { s: 2, rim: 0, line: 1.8 });
        }
        // The lanterns hang close to the branch tips at -128,-280 and 146,-282, so they need
        // moving if the branches do.
        lamp(p, L, -118, -270, 1.2);
        lamp(p, L, 134, -272, 1.2);
      });
      face('torso', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-16, -212, 17, 16],
            [44, -212, 15, 15.5],
          ],
          { kind: 'glow', angry: 0.2 },
        ),
      );
    },
  },

  sandworm: {
    name: '沙渊虫',
    land: 'desert',
    gait: 'float',
    rooted: true,
    high: 14,
    tall: 380,
    wide: 160,
    trail: 'burst',
    eyes: [70, -282],
    face: 1.55,
    bones: {
      ground: ['', 0, 0],
      torso: ['hips', 0, -30],
      tail2: ['torso', -20, -130],
      head: ['tail2', 0, -226],
      jaw: ['head', 38, -244],
    },
    draw({ part, face }, L) {
      const hide = mix(L.main, '#c39a63', 0.3);
      const sand = mix('#d9b57c', L.light, 0.16);
      // The outline follows r: for 62 the ring is 62 wide to each side at the top and bulges to 71
      // before closing at 59. The pale plate in front keeps its fixed width of 18 to a side, so it
      // takes up more of the narrower rings.
      const ring = (p: Pen, x: number, y: number, r: number, deg: number, c: string) =>
        p.at(x, y, deg, () => {
          p.form(loop(`${-r},-30! ${-r - 9},-8 ${-r + 3},26! 0,36 ${r - 3},26! ${r + 9},-8 ${r},-30! 0,-20`), c, {
            ...MID,
            s: 12,
            inside: () => {
              p.flat(loop(`-18,-24 18,-24 14,36 -14,36`), mix(c, '#fff0cf', 0.4), 0.8);
              p.line(path(`${-r - 4},14 0,25 ${r + 4},14`), dim(c, 0.4), 3, 0.7);
            },
          });
          // The back spine starts 3 beyond the ring's left edge, so it moves outwards as r grows
          // and turns with the ring.
          spikes(p, L.second, [[-r - 3, -6, -70, 1.1]]);
        });
      // The far side of the sand is painted first and the near side last, so the body rises
      // between them. Both are on the ground bone and not on the torso, so the sand need not
      // follow the swaying neck.
      part('sandBack', 'ground', (p) =>
        p.form(loop('-150,2! -110,-26 -60,-40 0,-46 60,-40 112,-26 150,2!'), dim(sand, 0.25), { ...MID, rim: 0 }),
      );
      // Rings go from the bottom up. Their centres are 44 apart in height and a ring is about 66
      // tall, so neighbours overlap and the hide has no gaps when the neck bends.
      part('neckLow', 'torso', (p) => {
        ring(p, 4, -30, 62, 0, hide);
        ring(p, -6, -74, 60, -6, hide);
        ring(p, -18, -118, 58, -8, hide);
      });
      // The upper rings have the tail2 bone, which is also the parent of the head. A turn there
      // carries these rings, the head and the jaw along. Their tilt grows from 2 to 38 degrees,
      // leading the neck over into the head.
      part('neck', 'tail2', (p) => {
        ring(p, -22, -160, 56, 2, hide);
        ring(p, -14, -200, 55, 18, hide);
        ring(p, 6, -238, 54, 38, hide);
      });
      // The jaw comes before the head, whose outline hides the hinge. Its bone is a child of the
      // head, so it follows the head and can still open separately.
      part('jaw', 'jaw', (p) => {
        p.form(loop('16,-244! 62,-236 112,-214 150,-206! 134,-176 86,-172 36,-196 10,-222'), hide, { ...MID, s: 11 });
        p.form(loop('28,-240! 72,-232 114,-212 142,-204! 118,-196 70,-204 34,-222'), '#8c2a48', { s: 5, rim: 0 });
        for (const [x, y] of [
          [64, -228],
          [86, -219],
          [108, -209],
          [130, -203],
        ])
          p.form(`M${x - 8},${y + 4}L${x + 8},${y + 7}L${x + 5},${y - 20}Z`, '#fff4dc', {
            s: 2,
            rim: 0,
            hi: 0,
            line: 1.8,
          });
      });
      part('head', 'head', (p) => {
        p.glow(96, -246, 60, L.light, 0.7);
        // The dark throat goes under the skull, which covers its upper part and leaves the gap
        // between the jaws dark.
        p.flat(loop('24,-250 100,-270 140,-246 128,-210 60,-222'), '#4a1230', 0.95);
        // The crest is painted before the skull so that the skull's edge covers the roots.
        for (const [x, y, d, k] of [
          [4, -320, -40, 1.9],
          [34, -344, -22, 2.1],
          [70, -352, 0, 1.9],
        ])
          spikes(p, L.second, [[x, y, d, k]], MID);
        p.form(
          loop(
            '-34,-268 -20,-316 20,-346 74,-350 122,-326 156,-290 170,-262! 140,-264 104,-252 62,-246 22,-240 -12,-236',
          ),
          hide,
          {
            ...BIG,
            inside: () => {
              for (const d of ['0,-340 14,-300 6,-240', '40,-354 58,-310 48,-246', '84,-356 104,-312 98,-252'])
                p.line(path(d), dim(hide, 0.42), 3.4);
            },
          },
        );
        // Upper teeth point down, with the tip 26 below the given point. They come after the skull
        // so that they hang over the lip.
        for (const [x, y] of [
          [72, -252],
          [96, -258],
          [120, -264],
          [146, -268],
        ])
          p.form(`M${x - 8},${y}L${x + 9},${y - 2}L${x + 3},${y + 26}Z`, '#fff4dc', { s: 2, rim: 0, hi: 0, line: 1.8 });
        p.gem(44, -324, 9, L.light);
      });
      face('head', (p, mood) => {
        // Three calls with one eye apiece: the large one at 78 stands between two about half its
        // size. They share the same angry value; keep it equal if the eyes should narrow together.
        eyes(p, L, mood, [[78, -298, 17, 16]], { kind: 'glow', angry: 0.45 });
        eyes(p, L, mood, [[42, -290, 9, 9]], { kind: 'glow', angry: 0.45 });
        eyes(p, L, mood, [[116, -298, 8, 9]], { kind: 'glow', angry: 0.45 });
      });
      part('sandFront', 'ground', (p) => {
        p.form(
          loop(
            '-158,4! -132,-18 -104,-14 -78,-34 -44,-26 -8,-40 28,-28 62,-36 92,-18 126,-18 158,4! 90,18 0,22 -90,18',
          ),
          sand,
          {
            ...MID,
            rim: 0,
          },
        );
        seams(p, sand, '-110,2 -60,-8 -10,0', '10,8 60,-4 110,4');
        // Loose grains lie above the front mound's outline, so they look thrown up around the
        // neck.
        for (const [x, y, r] of [
          [-130, -34, 6],
          [-112, -50, 4],
          [124, -36, 6],
          [104, -54, 4.6],
          [142, -22, 4],
        ])
          p.form(disc(x, y, r), sand, { s: 2, rim: 0, line: 1.6 });
      });
    },
  },

  frostking: {
    name: '霜冠猿王',
    land: 'snow',
    gait: 'walk',
    tall: 390,
    wide: 150,
    eyes: [22, -262],
    face: 1.35,
    bones: {
      legF: ['hips', -46, -80],
      legB: ['hips', 56, -80],
      torso: ['hips', 6, -92],
      head: ['torso', 18, -216],
      armF: ['torso', -88, -226],
      armB: ['torso', 106, -222],
      hair: ['head', 22, -304],
    },
    draw({ part, face }, L) {
      const fur = mix('#eef2fa', L.main, 0.14);
      const skin = vivid(mix(L.light, '#35306a', 0.36), 0.1);
      const ice = mix('#d8f0ff', L.light, 0.4);
      // A tuft is an open stroke with three downward tips, not a filled shape, so it adds fur
      // texture without changing the outline. The colour passed in should be the fur beneath it,
      // since the stroke is a darkened copy of it.
      const tuft = (p: Pen, c: string, list: [x: number, y: number, deg: number, k?: number][]) =>
        list.forEach(([x, y, deg, k]) =>
          p.at(x, y, deg, () => p.line(path('-16,0 -11,13! -5,3 0,17! 6,3 11,12! 16,-1'), dim(c, 0.4), 3, 0.8), k),
        );
      // Heights inside the arm are real ones, so at gets a y of 0, as with the tower. The front
      // arm passes -1.04, turned over and slightly larger, and k 0; the back one passes 1 and
      // 0.22.
      const arm = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          0,
          0,
          () => {
            const c = dim(fur, k);
            p.form(
              loop('-22,-250 16,-254 48,-232 62,-186 66,-130 62,-92! 46,-100 34,-86! 22,-98 6,-90! 4,-140 -14,-196'),
              c,
              BIG,
            );
            tuft(p, c, [
              [34, -160, -8, 1],
              [48, -126, -6, 0.9],
              [20, -126, 4, 0.9],
            ]);
            // The hand overlaps the ragged end of the sleeve, and the cuff comes after both to
            // cover the wrist at about -104 to -112.
            p.form(loop('6,-96 34,-104 62,-94 74,-66 66,-36 40,-24 12,-30 -2,-60'), dim(skin, k), MID);
            seams(p, dim(skin, k), '22,-28 20,-52', '38,-26 38,-50', '54,-32 54,-54');
            p.form(limb('0,-104,9 34,-112,9 66,-104,9'), dim(L.trim, k), { s: 4 });
          },
          1,
          m,
        );
      part('armBack', 'armB', (p) => arm(p, 1, 104, 0.22));
      // The back leg first, so the front one overlaps it. The body is painted later, and its hem
      // covers the flat tops at -110.
      for (const [bone, x, k] of [
        ['legB', 56, 0.22],
        ['legF', -46, 0],
      ] as const)
        part(bone, bone, (p) => {
          p.form(
            loop(
              `${x - 38},-110! ${x + 36},-110! ${x + 38},-46 ${x + 34},-16! ${x + 16},-24 ${x + 2},-12! ${x - 14},-24 ${x - 32},-14! ${x - 38},-50`,
            ),
            dim(fur, k),
            { ...MID, s: 11 },
          );
          // The foot reaches 58 ahead of x but just 34 behind it, so both feet point right, the
          // way the figure faces. For x -46 that is from -80 to 12.
          p.form(
            loop(`${x - 32},-22 ${x + 6},-30 ${x + 44},-24 ${x + 58},-8 ${x + 54},0! ${x - 34},0!`),
            dim(skin, k),
            MID,
          );
        });
      part('body', 'torso', (p) => {
        // The zigzag hem has tips at about -64 to -78. The belt painted below ends near -74, so
        // the longer tips show under it.
        p.form(
          loop(
            '-96,-236 -54,-272 18,-282 88,-268 116,-230 110,-170 96,-116 78,-78! 56,-90 38,-66! 16,-86 -6,-64! -28,-86 -48,-68! -64,-88 -86,-130 -98,-180',
          ),
          fur,
          BIG,
        );
        p.form(loop('-44,-204 8,-222 66,-204 72,-156 44,-118 8,-108 -28,-120 -50,-158'), mix(skin, fur, 0.35), {
          ...MID,
          inside: () => p.line(path('12,-214 14,-180 10,-112'), dim(skin, 0.3), 3),
        });
        tuft(p, fur, [
          [-52, -208, 14, 1.1],
          [-30, -224, 6, 1],
          [60, -220, -8, 1.1],
          [82, -204, -14, 1.1],
        ]);
        p.form(loop('-86,-112! 100,-112! 92,-84 10,-74 -78,-84'), L.main, MID);
        p.form(disc(10, -94, 20), L.trim, MID);
        emblem(p, L, 10, -94, 0.85);
      });
      part('armFront', 'armF', (p) => arm(p, -1.04, -84, 0));
      // The crown comes before the head and its spikes start below the top of the fur at -336, so
      // the head covers their roots. The outer pair is painted first and the tallest, 3.1 in the
      // middle, last. Its bone is a child of the head, so the crown stays on.
      part('iceCrown', 'hair', (p) => {
        for (const [x, y, d, k] of [
          [-30, -306, -30, 2],
          [72, -310, 28, 2],
          [-8, -318, -14, 2.5],
          [50, -320, 14, 2.5],
          [21, -324, 0, 3.1],
        ])
          spikes(p, ice, [[x, y, d, k]], { s: 3, hi: 1.4, line: 1.4 });
      });
      part('head', 'head', (p) => {
        p.form(
          loop(
            '-54,-262! -46,-304 -12,-330 24,-336 60,-330 92,-302 100,-260! 92,-252 94,-226! 76,-222 66,-192! 46,-202 22,-182! -2,-202 -22,-192! -32,-222 -50,-226! -46,-248',
          ),
          fur,
          BIG,
        );
        // The bare face is laid over the fur and leaves the ragged fringe of the outline as the
        // beard.
        p.form(loop('-28,-272 -4,-296 24,-288 52,-296 78,-272 76,-234 52,-212 22,-208 -8,-214 -28,-236'), skin, {
          ...MID,
          s: 9,
        });
        // The band crosses the brow between -300 and -316, above the top of the face, and the gem
        // shares its middle x of 22.
        p.form(limb('-44,-300,8 22,-316,9 88,-300,8'), L.trim, { s: 4 });
        p.gem(22, -314, 9, L.light);
        p.flat(loop('14,-246 34,-246 30,-236 18,-236'), dim(skin, 0.6));
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [0, -258, 13, 13],
            [48, -258, 12, 12.5],
          ],
          { kind: 'glow', angry: 0.5 },
        );
        mouth(p, mood, 24, -226, 19, { fangs: 2 });
      });
    },
  },

  magmatortoise: {
    name: '负山熔龟',
    land: 'volcano',
    gait: 'beast',
    tall: 350,
    wide: 180,
    eyes: [148, -124],
    face: 1.15,
    bones: {
      ...four(-92, 58, -62, 34),
      head: ['torso', 96, -104],
      jaw: ['head', 122, -96],
      tail: ['torso', -128, -70],
      hair: ['torso', -12, -290],
    },
    draw({ part, face, B }, L) {
      const rock = mix('#5b4a60', L.main, 0.2);
      const skin = mix(L.main, '#6a5560', 0.42);
      // A stream is the same path stroked three times, from a wide half-clear 15 to a bright core
      // of 3.4. The order matters, since the widest stroke would cover the others if it came last.
      const lava = (p: Pen, ...list: string[]) =>
        list.forEach((d) => {
          p.line(path(d), L.light, 15, 0.5);
          p.line(path(d), lit(L.light, 0.15), 8.5);
          p.line(path(d), lit(L.light, 0.8), 3.4);
        });
      legs(part, B, 'far', skin, 26, { foot: 'claw', bend: 10 });
      part('tail', 'tail', (p) => p.form(limb('-116,-76,18 -150,-60,13 -178,-66,7 -196,-84,0'), skin, MID));
      // The flames start at -284, just inside the crater whose rim is at -290. The mountain is
      // painted after them and hides their feet, and the tallest flame comes last, in front of its
      // neighbours.
      part('smoke', 'hair', (p) => {
        p.glow(-12, -296, 100, L.light, 0.8);
        for (const [x, k, d] of [
          [-40, 1.7, -18],
          [16, 1.7, 16],
          [-12, 2.3, 0],
        ])
          blaze(p, L, x, -284, k, d);
      });
      part('mountain', 'torso', (p) => {
        p.form(
          loop(
            '-142,-84 -128,-128 -96,-158 -84,-204 -56,-236 -46,-290! -30,-280 -12,-288 8,-280 24,-290! 36,-240 62,-208 72,-164 104,-136 120,-92 60,-72 -80,-70',
          ),
          rock,
          {
            ...BIG,
            s: 18,
            inside() {
              // The streams start at -290 or above, on the rim, so the crater pool painted next
              // joins them at the top.
              lava(
                p,
                '-12,-296 -20,-250 -6,-214 -24,-172 -16,-128',
                '-30,-290 -48,-236 -44,-206 -74,-170 -72,-136',
                '12,-290 28,-238 24,-208 50,-172 48,-130',
              );
              seams(
                p,
                rock,
                '-110,-150 -100,-120 -110,-90',
                '80,-160 82,-130 94,-110',
                '-70,-214 -62,-200 -66,-186',
                '56,-206 52,-190 60,-180',
              );
            },
          },
        );
        p.form(loop('-44,-292 -12,-300 22,-292 8,-280 -12,-276 -34,-280'), lit(L.light, 0.5), { s: 0, rim: 0, hi: 0 });
        // a shrine that the pilgrims left on its back
        p.at(-118, -140, 0, () => {
          p.form(loop('-17,-36! 17,-36! 17,4! -17,4!'), mix('#f1e3cc', L.second, 0.2), { s: 5 });
          p.glow(0, -14, 22, '#ffd070', 0.7).flat('M-7,-26H7V4H-7Z', '#ffd878');
          p.form(loop('-34,-32! -22,-37 -11,-56! 11,-56! 22,-37 34,-32! 22,-24 -22,-24'), L.main, { s: 5 });
          p.form(limb('-12,-57,3.4 12,-57,3.4'), L.trim, { s: 1 });
        });
        // The shell's rim comes after the mountain and covers its lower edge, so the mountain
        // seems to grow out of the shell.
        p.form(
          loop('-158,-96! -120,-112 -12,-120 96,-112 134,-96! 124,-62 60,-48 -12,-44 -90,-48 -148,-62'),
          dim(skin, 0.2),
          {
            ...MID,
            inside: () => {
              // Eight plates, from x -136 to 102 in steps of 34. A plate is 30 wide at its
              // broadest, which leaves 4 between neighbours.
              for (let x = -136; x < 130; x += 34) {
                p.form(loop(`${x - 13},-100! ${x + 13},-100! ${x + 15},-66 ${x},-54 ${x - 15},-66`), L.trim, {
                  s: 4,
                  rim: 0,
                });
              }
            },
          },
        );
      });
      // Near legs are thicker than the far ones, 30 against 26, and come after the shell so that
      // they stand in front of its rim.
      legs(part, B, 'near', skin, 30, { foot: 'claw', bend: 10 });
      // Painted before the head, whose outline covers the hinge at the back of the jaw. The dark
      // lining reaches above the jaw's edge so that the opening is filled up to it.
      part('jaw', 'jaw', (p) =>
        p.form(loop('104,-104! 196,-100! 184,-72 144,-62 108,-74'), dim(skin, 0.12), {
          ...MID,
          inside: () => p.flat(loop('112,-106 188,-102 172,-86 128,-84'), '#4a1230'),
        }),
      );
      part('head', 'head', (p) => {
        p.form(loop('84,-134 112,-164 152,-168 184,-146 204,-118 204,-94! 170,-92 132,-92 104,-80 82,-92'), skin, {
          ...BIG,
          s: 11,
          inside: () => seams(p, skin, '96,-130 104,-116 98,-100', '112,-120 116,-106 110,-96'),
        });
        // These horns are painted after the skull, so their roots lie on top of it, unlike the
        // sandworm's crest.
        for (const [x, y, d, k] of [
          [108, -160, -46, 1.5],
          [134, -170, -22, 1.7],
        ])
          spikes(p, L.second, [[x, y, d, k]], MID);
        p.form(loop('186,-132! 206,-120 212,-92! 202,-78! 192,-96!'), L.trim, { s: 4 });
        p.flat(disc(186, -122, 3, 4), INK);
      });
      // The head is seen from the side, so a single eye is drawn.
      face('head', (p, mood) => eyes(p, L, mood, [[146, -128, 14, 15]], { kind: 'glow', angry: 0.35 }));
    },
  },
};
