// What comes from the sea of fog and from the desert.

import type { Point } from '../figure.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path } from '../pen.ts';
import type { MonsterKind } from './kind.ts';
import { eyes, feather, four, INK, legs, mouth, seams } from './kit.ts';

/**
 * Draws five creatures, three of the sea and two of the desert, from one table keyed by id. An
 * entry pairs fixed data, such as a bone tree, with a draw function that receives the palette L.
 * Bones are written as parent, x and y, with y negative going up, and the parts use the same
 * figure coordinates. A draw function blends its colours first and then registers parts roughly
 * from back to front, with a face whose callback receives the mood. That order hides joints and
 * roots, so moving a part call changes what covers what.
 */
export const SHORES: Record<string, MonsterKind> = {
  fogeel: {
    name: '雾海鳗',
    land: 'sea',
    gait: 'float',
    high: 40,
    tall: 160,
    eyes: [60, -118],
    face: 0.8,
    bones: {
      head: ['torso', 26, -100],
      jaw: ['head', 44, -98],
      tail: ['torso', 0, -84],
      tail2: ['tail', -34, -56],
      tail3: ['tail2', -74, -70],
      hair: ['head', 24, -124],
    },
    // The tail is registered from the tip inward, so a segment nearer the body covers the root of
    // the one before. The limbs also overlap: tail2 ends at x -78 while tail3 begins at x -66,
    // which leaves no gap at the joint.
    draw({ part, face }, L) {
      const skin = mix(L.main, '#5d7f9c', 0.3);
      const belly = mix(L.second, '#fff4dc', 0.4);
      const fin = mix(L.light, skin, 0.2);
      // Returns a function instead of drawing at once, because the result is passed as inside.
      // Arguments are evaluated before p.form runs, so drawing directly here would put the spots
      // down first and the skin would cover them.
      const stripe = (p: Pen, list: Point[]) => () =>
        list.forEach(([x, y]) => {
          p.flat(disc(x, y, 5, 4.4), L.light, 0.9);
          // The highlight sits one unit up and left of its spot: -40,-54 gets a white disc at
          // -41,-55.
          p.flat(disc(x - 1, y - 1, 2), '#fff', 0.9);
        });
      part('tail3', 'tail3', (p) => {
        p.form(loop('-70,-66! -88,-98 -118,-116! -112,-92 -128,-76! -108,-68 -112,-50! -90,-54'), fin, {
          s: 4,
          inside: () => {
            for (const d of ['-74,-70 -96,-90 -114,-108', '-76,-68 -104,-74 -122,-76'])
              p.line(path(d), dim(fin, 0.4), 1.8);
          },
        });
        p.form(limb('-66,-64,9 -82,-76,6 -98,-86,0'), skin, { s: 3 });
      });
      part('tail2', 'tail2', (p) =>
        p.form(limb('-26,-56,14 -48,-50,12 -66,-58,10 -78,-74,8'), skin, {
          s: 5,
          inside: stripe(p, [
            [-40, -54],
            [-60, -58],
          ]),
        }),
      );
      // The fin hangs on the tail bone and so moves with the tail part, which comes next and hides
      // the fin's lower edge.
      part('finBack', 'tail', (p) =>
        p.form(loop('18,-116! 0,-126 -18,-114! -20,-98 -38,-92! -34,-78 -46,-68! -20,-60 8,-88'), fin, { s: 4 }),
      );
      part('tail', 'tail', (p) =>
        p.form(limb('30,-104,23 6,-88,21 -12,-68,18 -34,-56,14'), skin, {
          s: 8,
          inside: stripe(p, [
            [8, -92],
            [-6, -76],
            [-22, -64],
          ]),
        }),
      );
      part('crest', 'hair', (p) =>
        p.form(loop('54,-136! 44,-158 22,-166! 24,-150 4,-150! 12,-136 -4,-126! 16,-118'), fin, {
          s: 4,
          inside: () => {
            for (const d of ['44,-134 36,-150 24,-162', '30,-130 18,-142 6,-148']) p.line(path(d), dim(fin, 0.4), 1.8);
          },
        }),
      );
      // The jaw precedes the head so that the upper lip overlaps it. Its dark lining rises to y
      // -106, above the outline at -104, and so relies on p.form keeping inside drawing within the
      // shape.
      part('jaw', 'jaw', (p) =>
        p.form(loop('30,-104! 100,-102! 92,-86 66,-78 38,-82'), belly, {
          s: 5,
          inside: () => p.flat(loop('38,-106 96,-104 86,-94 50,-92'), '#4a1230'),
        }),
      );
      part('head', 'head', (p) => {
        p.form(loop('14,-118 30,-138 60,-142 84,-128 104,-114 106,-101! 70,-97 36,-95 16,-96'), skin, {
          s: 8,
          hi: 3.2,
        });
        // For x 66 the tooth has its base from 62 to 70 at y -100 and its tip at 66,-90. The teeth
        // hang over the jaw and must be drawn after it.
        for (const x of [66, 80, 94]) p.flat(`M${x - 4},-100L${x + 4},-100L${x},-90Z`, '#fffaf0');
        p.form(loop('26,-100 14,-88 10,-72! 26,-78 34,-70! 38,-88'), fin, { s: 3 });
        p.flat(disc(98, -112, 1.8, 2.4), INK);
      });
      face('head', (p, mood) => eyes(p, L, mood, [[58, -119, 10, 11]], { kind: 'wild', angry: 0.3 }));
    },
  },

  housecrab: {
    name: '负屋蟹',
    land: 'sea',
    gait: 'beast',
    tall: 166,
    eyes: [8, -66],
    face: 0.98,
    bones: { ...four(-40, 34, -26, 14), armF: ['torso', -44, -42], armB: ['torso', 60, -42], hair: ['torso', 6, -64] },
    draw({ part, face, B }, L) {
      const shell = mix(mix(L.main, L.light, 0.3), '#f0a078', 0.16);
      const wall = mix('#f1e3cc', L.second, 0.18);
      // Draws a claw in its own coordinates with the joint at 0,0, then puts that joint at x,-42.
      // m scales the width alone, and a negative m mirrors it to the left. With x -42 and m -1.05
      // the pincer tip at local x 62 lands at -42 - 65.1 = -107.1.
      const claw = (p: Pen, m: number, x: number, c: string) =>
        p.at(
          x,
          -42,
          0,
          () => {
            p.form(limb('0,0,7 14,6,6.4 24,-6,6'), c, { s: 3 });
            p.form(loop('18,-2 16,-26 28,-46 44,-54! 40,-36 44,-28! 54,-40 62,-44! 60,-20 46,-2 30,4'), c, {
              s: 6,
              hi: 3,
            });
          },
          1,
          m,
        );
      // The body is drawn later and its back rises to y -76, so it hides the lower 22 units of the
      // walls, which end at -54. That makes the house look carried.
      part('house', 'torso', (p) => {
        p.form(loop('-34,-126! 46,-126! 50,-54! -38,-54!'), wall, { s: 8 });
        p.glow(6, -98, 50, '#ffd070', 0.5);
        for (const x of [-24, 36]) {
          p.form(loop(`${x - 8},-112! ${x + 8},-112! ${x + 8},-88! ${x - 8},-88!`), '#ffd878', {
            s: 0,
            rim: 0,
            hi: 0,
            stroke: dim(L.leather, 0.3),
            line: 3,
          });
          // The crossbar height, -100, is halfway between the frame's -112 and -88, so a new frame
          // height needs a new bar height too.
          p.line(`M${x},-112V-88M${x - 8},-100H${x + 8}`, dim(L.leather, 0.3), 2);
        }
        p.form(loop('26,-152! 38,-152! 38,-172! 26,-172!'), dim(wall, 0.25), { s: 3 });
        p.form(
          loop('-58,-122! -44,-122 -26,-136 -14,-156! 26,-156! 38,-136 56,-122 70,-122! 60,-110 6,-114 -48,-110'),
          L.main,
          {
            s: 7,
            hi: 3,
            inside: () => {
              // The roof lines close up toward the ridge, because the upper x lies halfway between
              // the lower x and the axis at 6. For x -38 that is 6 - 22 = -16, for x 54 it is 30.
              for (const x of [-38, -22, -8, 8, 24, 38, 54])
                p.line(path(`${6 + (x - 6) * 0.5},-160 ${x},-108`), dim(L.main, 0.5), 2.2);
            },
          },
        );
        p.form(limb('-18,-156,4 6,-158,4 30,-156,4'), L.trim, { s: 1.6 });
      });
      legs(part, B, 'far', shell, 6, { foot: 'hoof' });
      part('body', 'torso', (p) =>
        p.form(loop('-56,-42 -44,-66 -10,-76 28,-76 60,-66 72,-42 54,-22 8,-14 -38,-22'), shell, {
          s: 9,
          hi: 3.2,
          inside: () => {
            p.flat(loop('-50,-30 8,-22 66,-30 50,-10 -36,-10'), mix(shell, '#fff0d4', 0.6));
            for (const [x, y] of [
              [-36, -60],
              [-26, -66],
              [42, -64],
              [52, -58],
            ])
              p.flat(disc(x, y, 3.4), lit(shell, 0.6), 0.8);
          },
        }),
      );
      legs(part, B, 'near', shell, 7, { foot: 'hoof' });
      // Both claws follow the body and the near legs, so even the far one lies in front of the
      // shell. Its narrower width and dimmed colour set it back.
      part('clawFar', 'armB', (p) => claw(p, 0.86, 58, dim(shell, 0.08)));
      part('clawNear', 'armF', (p) => claw(p, -1.05, -42, shell));
      // The stalks end at y -78. The eyeballs are centred at -84 and reach down to -72, so they
      // hide the open ends.
      part('stalks', 'hair', (p) => {
        for (const x of [-8, 26]) p.form(limb(`${x},-64,5 ${x + 1},-78,4.6`), shell, { s: 2 });
      });
      // The mouth and cheeks ride on the hair bone together with the stalks, although they appear
      // on the shell, so a large movement of this bone would slide them across it.
      face('hair', (p, mood) => {
        for (const x of [-8, 27]) p.form(disc(x, -84, 11.5, 12), '#fff6de', { s: 2, rim: 0 });
        eyes(p, L, mood, [
          [-6, -84, 7, 8.6],
          [28, -84, 6.6, 8.4],
        ]);
        mouth(p, mood, 10, -46, 10);
        p.flat(disc(-16, -44, 6, 3.6), L.light, 0.4).flat(disc(36, -44, 5.4, 3.4), L.light, 0.4);
      });
    },
  },

  belljelly: {
    name: '灯水母',
    land: 'sea',
    gait: 'float',
    high: 20,
    tall: 176,
    eyes: [7, -112],
    face: 0.85,
    bones: {
      tail: ['torso', -22, -90],
      tail2: ['torso', 8, -88],
      tail3: ['torso', 34, -90],
      cape: ['torso', 7, -90],
      hair: ['torso', 7, -120],
    },
    draw({ part, face }, L) {
      const veil = mix(L.light, L.main, 0.3);
      // The bone name doubles as the part name. The thinner strand e goes first so that the main
      // tentacle d passes over it, and the middle tentacle comes last, above the outer two.
      for (const [bone, d, e] of [
        [
          'tail',
          '-24,-92,5 -36,-66,5 -24,-46,4.4 -38,-26,3.4 -30,-10,0',
          '-36,-92,3.4 -50,-72,3 -42,-52,2.6 -52,-36,0',
        ],
        ['tail3', '36,-92,5 50,-68,5 38,-46,4.4 50,-28,3.4 42,-12,0', '48,-92,3.4 62,-74,3 54,-54,2.6 64,-38,0'],
        ['tail2', '6,-90,6 -4,-62,5.4 12,-40,4.6 0,-20,3.4 8,-4,0', '18,-90,3.4 26,-66,3 16,-48,2.6 24,-32,0'],
      ])
        part(bone, bone, (p) => {
          p.form(limb(e), mix(veil, L.second, 0.5), { s: 1.6, line: 1.7 });
          p.form(limb(d), veil, { s: 2 });
        });
      // The frill covers the tentacle roots near y -90, so it must follow them. It must also
      // precede the bell, whose lower edge then covers the frill's straight top at -100.
      part('frill', 'cape', (p) =>
        p.form(
          loop(
            '-46,-100! 60,-100! 56,-78 46,-66! 38,-78 28,-62! 18,-76 8,-60! -2,-76 -12,-62! -22,-78 -32,-66! -42,-78',
          ),
          L.second,
          { s: 4 },
        ),
      );
      // Light is laid down twice: a wide halo before the bell, visible around its outline, and a
      // smaller glow inside it, over the veil colour and behind the face.
      part('bell', 'torso', (p) => {
        p.glow(7, -118, 92, L.light, 0.6);
        p.form(
          loop(
            '7,-172 -30,-160 -52,-130 -54,-102 -44,-90 -26,-96 -10,-87 7,-95 24,-87 40,-96 58,-90 68,-102 66,-130 44,-160',
          ),
          veil,
          {
            s: 11,
            hi: 3.4,
            inside() {
              p.glow(7, -116, 50, '#fff6de', 0.85);
              for (const d of ['7,-176 -28,-146 -36,-94', '7,-176 42,-146 50,-94'])
                p.line(path(d), lit(veil, 0.6), 3, 0.6);
              p.flat(disc(-22, -146, 12, 7), '#ffffff', 0.5);
            },
          },
        );
        p.form(limb('-26,-163,3.6 7,-172,3.6 40,-163,3.6'), L.trim, { s: 1.4 });
        p.gem(7, -173, 5.4, L.light);
      });
      face('torso', (p, mood) => {
        eyes(p, L, mood, [
          [-10, -112, 7.4, 10],
          [24, -112, 6.8, 9.6],
        ]);
        mouth(p, mood, 8, -98, 6);
        p.flat(disc(-23, -101, 6, 3.6), L.main, 0.5).flat(disc(36, -101, 5.4, 3.4), L.main, 0.5);
      });
    },
  },

  lampscorpion: {
    name: '灯尾蝎',
    land: 'desert',
    gait: 'beast',
    tall: 160,
    eyes: [54, -52],
    face: 0.64,
    bones: {
      ...four(-40, 10, -30, 14),
      head: ['torso', 24, -46],
      tail: ['torso', -40, -50],
      tail2: ['tail', -76, -104],
      armF: ['torso', 36, -34],
      armB: ['torso', 50, -40],
    },
    draw({ part, face, B }, L) {
      const plate = mix(L.main, '#e0b070', 0.24);
      // Both claws reach to the right, so no mirroring factor is passed. The near claw at 34,-26
      // puts its tip, local 76,-6, at 110,-32.
      const claw = (p: Pen, x: number, y: number, c: string) =>
        p.at(x, y, 0, () => {
          p.form(limb('0,0,7 16,8,6.4 30,0,6'), c, { s: 3 });
          p.form(loop('24,2 26,-16 42,-28 64,-28! 52,-18 52,-12! 68,-12 76,-6! 62,8 44,14 30,12'), c, {
            s: 5,
            hi: 2.8,
          });
        });
      part('clawFar', 'armB', (p) => claw(p, 50, -46, dim(plate, 0.3)));
      legs(part, B, 'far', plate, 6, { foot: 'hoof' });
      part('sting', 'tail2', (p) => {
        for (const [x, y, r] of [
          [-68, -122, 12],
          [-48, -140, 11],
        ])
          p.form(disc(x, y, r, r * 0.94), plate, { s: 4 });
        // The same path is stroked 6 wide in a darker tone and then 3 wide, which leaves 1.5 units
        // of dark edge on both sides. In the other order the wide stroke would bury the thin one.
        p.line(path('-42,-146 -24,-152 -14,-140'), dim(L.trim, 0.4), 6).line(
          path('-42,-146 -24,-152 -14,-140'),
          L.trim,
          3,
        );
        p.glow(-13, -120, 44, L.light, 0.85);
        p.form(loop('-24,-134! -3,-134! 3,-120 -4,-107! -22,-107! -29,-120'), lit(L.light, 0.3), {
          s: 3,
          inside: () => p.glow(-13, -119, 12, '#fff', 1),
        });
        p.form(limb('-25,-135,3 -2,-135,3'), L.trim, { s: 1 });
        p.form(loop('-18,-106! -8,-106! -12,-92!'), L.trim, { s: 1.4 });
      });
      // The discs must overlap to look joined. The last two are 20 units apart and their half
      // heights, 12.2 and 11.75, add up to about 24.
      part('tail', 'tail', (p) => {
        for (const [x, y, r] of [
          [-50, -50, 15],
          [-68, -64, 14],
          [-78, -84, 13],
          [-78, -104, 12.5],
        ])
          p.form(disc(x, y, r, r * 0.94), plate, { s: 5 });
      });
      part('body', 'torso', (p) =>
        p.form(loop('-52,-54 -26,-70 10,-70 36,-56 38,-34 10,-22 -28,-22 -52,-36'), plate, {
          s: 8,
          hi: 3,
          inside: () => {
            // A seam bows 8 units to the right at mid height: x -36 runs from -36,-76 through
            // -28,-48 to -36,-16. Its ends lie beyond the outline, so it spans the full back.
            for (const x of [-36, -18, 0, 18]) p.line(path(`${x},-76 ${x + 8},-48 ${x},-16`), dim(plate, 0.45), 2.4);
            p.line(path('-56,-46 -10,-52 44,-46'), L.second, 5, 0.85);
          },
        }),
      );
      part('head', 'head', (p) =>
        p.form(loop('22,-66 46,-72 68,-62 74,-44 62,-30 36,-28 20,-42'), lit(plate, 0.06), { s: 6, hi: 3 }),
      );
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [41, -50, 7.4, 9],
            [62, -50, 6, 8.4],
          ],
          { angry: 0.3 },
        );
        mouth(p, mood, 53, -37, 6, { fangs: 1 });
      });
      legs(part, B, 'near', plate, 7, { foot: 'hoof' });
      part('clawNear', 'armF', (p) => claw(p, 34, -26, plate));
    },
  },

  urnspirit: {
    name: '沙瓮灵',
    land: 'desert',
    gait: 'float',
    high: 8,
    tall: 200,
    eyes: [12, -152],
    face: 0.78,
    bones: {
      torso: ['hips', 4, -62],
      head: ['torso', 10, -118],
      armF: ['torso', -30, -108],
      armB: ['torso', 46, -108],
      hair: ['head', 8, -168],
    },
    // Here the torso hangs from the hips bone. The urn is on hips and the upper body on torso, so
    // the spirit can sway while the urn stays put.
    draw({ part, face }, L) {
      const sand = mix(mix('#e8c48a', L.light, 0.3), L.main, 0.25);
      const clay = mix('#a9644a', L.second, 0.25);
      part('armBack', 'armB', (p) => {
        p.form(limb('44,-110,10 66,-100,9 74,-120,8 70,-132,8'), dim(sand, 0.2), { s: 4 });
        p.form(limb('70,-122,10 74,-112,10'), L.trim, { s: 2 });
      });
      // The smoky body ends at y -48 while the urn's mouth is at -64. The urn comes later and
      // hides those 16 units, so the spirit seems to rise out of the opening.
      part('smoke', 'torso', (p) => {
        p.glow(8, -84, 56, L.light, 0.45);
        p.form(
          loop('-34,-116 -8,-126 30,-126 52,-116 50,-92 32,-76 24,-62 26,-48! -12,-48! -8,-62 -14,-76 -32,-92'),
          sand,
          {
            s: 9,
            hi: 3,
            inside: () => seams(p, sand, '-20,-84 0,-76 16,-62', '36,-88 20,-78 14,-66'),
          },
        );
        p.form(loop('-36,-116 -10,-126 8,-108! 28,-126 54,-116 44,-92 10,-78! -26,-92'), L.main, { s: 5 });
        p.form(limb('-34,-112,3 -10,-94,3 10,-82,3 30,-94,3 52,-112,3'), L.trim, { s: 1.2 });
        p.gem(10, -84, 5, L.light);
      });
      part('urn', 'hips', (p) => {
        p.form(loop('-24,-64! 36,-64! 36,-52 54,-40 52,-18 32,-2! -20,-2! -42,-18 -42,-40 -24,-52'), clay, {
          s: 9,
          hi: 3.2,
          inside: () => {
            p.line(path('-48,-34 6,-26 60,-34'), L.trim, 3);
            p.line(path('-48,-16 6,-8 60,-16'), L.trim, 3);
            // Gives eight chevrons, at x -38, -25 and on to 53; the next step, 66, fails the test.
            // They are 12 wide and 13 apart, which leaves 1 unit between neighbours.
            for (let x = -38; x < 56; x += 13) p.line(path(`${x - 6},-18 ${x},-28 ${x + 6},-18`), L.second, 3);
          },
        });
        p.form(limb('-28,-65,5 6,-62,5 40,-65,5'), lit(clay, 0.12), { s: 2 });
      });
      part('armFront', 'armF', (p) => {
        p.form(limb('-30,-110,11 -46,-92,10 -26,-80,9 -4,-86,8.6'), sand, { s: 4 });
        p.form(limb('-30,-82,10.4 -20,-82,10.4'), L.trim, { s: 2 });
      });
      part('head', 'head', (p) => {
        p.form(loop('12,-172 -16,-164 -26,-142 -16,-122 10,-114 36,-122 46,-142 40,-164'), sand, { s: 7, hi: 3 });
        p.form(loop('2,-120! 18,-120! 16,-106 10,-96! 4,-106'), L.second, { s: 2 });
      });
      // The hair bone is a child of head, so the turban follows the head yet can move by itself.
      // Its lower edge, between y -156 and -166, lies below the skull top at -172 and covers it.
      part('turban', 'hair', (p) => {
        p.form(loop('-32,-156 -28,-178 -4,-194 26,-194 50,-178 54,-156 32,-164 10,-166 -12,-164'), L.main, {
          s: 7,
          hi: 3,
          inside: () => {
            for (const d of ['-34,-168 8,-186 44,-198', '-30,-158 14,-174 56,-180', '-14,-196 22,-182 56,-160'])
              p.line(path(d), dim(L.main, 0.45), 2.4);
          },
        });
        feather(p, L.second, 12, -178, 16, 32, 8);
        p.gem(12, -172, 6, L.light);
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [-2, -142, 8, 9],
            [26, -142, 7, 8.6],
          ],
          { kind: 'glow', angry: 0.2 },
        );
        mouth(p, mood, 13, -127, 7);
      });
    },
  },
};
