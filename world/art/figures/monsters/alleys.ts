// Animals of the alleys and roofs, of ink, bronze, brass and stone.

import { dim, disc, limb, lit, loop, mix, type Pen, path, poly } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { MonsterKind } from './kind.ts';
import { eyes, feather, four, INK, legs, mouth, rivets, seams, tint } from './kit.ts';

/**
 * Each key is the kind that monster() looks up, and its row gives both the joints and the drawing.
 * Bones and outlines share one space, with y at 0 on the ground and negative above it, so a joint
 * has to move along with the shapes that hang on it. The order of the part calls is the order of
 * painting, from back to front. No row here names a camp or a rarity, so without options a kind
 * takes thunder, the camp of the city, and grade 2.
 */
export const ALLEYS: Record<string, MonsterKind> = {
  inkcrow: {
    name: '墨羽鸦',
    land: 'city',
    gait: 'float',
    wings: 'side',
    high: 44,
    tall: 150,
    eyes: [44, -118],
    face: 0.8,
    bones: {
      head: ['torso', 22, -100],
      jaw: ['head', 48, -108],
      tail: ['torso', -34, -74],
      armF: ['torso', -4, -100],
      armB: ['torso', 14, -102],
      legF: ['hips', 2, -56],
    },
    // Both feet hang on legF, as there is no legB, and the height of that joint, -56, reaches the
    // motion as a leg of 56. The far wing is painted before the body and the near wing after it,
    // so that the body sits between them.
    draw({ part, face }, L) {
      const ink = tint('#3b3a66', L, 0.14);
      // Everything is measured from a shoulder at x, y, so both wings share one shape. The
      // feathers go first, and the rounded shoulder then covers their roots.
      const wing = (p: Pen, x: number, y: number, c: string) => {
        // Angle, length and width of each feather. The lengths rise from 66 to 106 and fall again
        // to 84, which rounds the edge of the fan.
        for (const [deg, long, w] of [
          [-112, 66, 11],
          [-92, 92, 12],
          [-72, 106, 13],
          [-52, 104, 13],
          [-33, 84, 12],
        ])
          feather(p, c, x, y, deg, long, w);
        p.form(
          loop(
            `${x + 12},${y + 6} ${x - 6},${y + 12} ${x - 34},${y - 4} ${x - 36},${y - 28} ${x - 14},${y - 34} ${x + 8},${y - 16}`,
          ),
          lit(c, 0.08),
          { s: 5 },
        );
        // Offsets from the shoulder for the small light marks: on the near wing, with its shoulder
        // at -2,-92, the first one sits around -26,-106.
        for (const [a, b] of [
          [-24, -14],
          [-12, -6],
          [-14, -22],
        ])
          p.line(
            path(`${x + a - 5},${y + b - 4} ${x + a},${y + b + 3} ${x + a + 6},${y + b - 3}`),
            lit(c, 0.5),
            1.8,
            0.6,
          );
      };
      // The far wing is darker and squeezed to seven tenths of its width, so that it seems further
      // away. The shift of 30 comes on top of the squeeze: the shoulder at x = 10 lands at 30 + 7
      // = 37.
      part('wingBack', 'armB', (p) => p.at(30, 0, 0, () => wing(p, 10, -102, dim(ink, 0.3)), 1, 0.7));
      part('tail', 'tail', (p) => {
        for (const [deg, long] of [
          [-128, 54],
          [-112, 62],
          [-97, 52],
        ])
          feather(p, dim(ink, 0.1), -28, -74, deg, long, 9);
        // Drops of ink at the end of the tail. A ! makes a point of an outline a sharp corner, so
        // a drop is pointed above and round below: with r = 5 at y = -44 its points run from -54
        // down to -39.
        for (const [x, y, r] of [
          [-86, -44, 5],
          [-78, -28, 3.6],
          [-92, -24, 2.4],
        ])
          p.form(loop(`${x},${y - r * 2}! ${x + r},${y} ${x},${y + r} ${x - r},${y}`), ink, { s: 1, line: 1.4 });
      });
      part('feet', 'legF', (p) =>
        p.line(
          'M0,-60L-4,-46M-4,-46L-14,-42M-4,-46L4,-40M16,-60L14,-46M14,-46L4,-41M14,-46L24,-42',
          dim(L.trim, 0.3),
          4,
        ),
      );
      part('body', 'torso', (p) => {
        p.form(loop('30,-112 4,-112 -24,-94 -38,-74 -22,-60 8,-54 34,-64 46,-86'), ink, { s: 9, hi: 3 });
        p.form(loop('46,-96 20,-96! 12,-82 24,-80! 22,-68 34,-72! 40,-62 48,-80'), L.second, { s: 3 });
      });
      part('wingFront', 'armF', (p) => wing(p, -2, -92, ink));
      // Painted before the head, which then hides the hinge at 48,-108 when the jaw turns.
      part('beakLow', 'jaw', (p) => p.form(loop('46,-112! 76,-104! 58,-99 46,-102'), dim(L.trim, 0.25), { s: 2 }));
      part('head', 'head', (p) => {
        // The crest comes before the skull, which covers the roots at 20,-132.
        for (const [deg, long] of [
          [-66, 40],
          [-46, 46],
          [-24, 38],
        ])
          feather(p, ink, 20, -132, deg, long, 7);
        p.form(loop('28,-146 4,-134 0,-112 16,-96 38,-94 54,-106 56,-126 46,-140'), ink, { s: 7, hi: 3 });
        p.form(loop('48,-128! 64,-128 84,-112 88,-102! 70,-107 50,-107!'), L.trim, { s: 4 });
        p.flat(disc(57, -119, 2.2, 1.6), INK);
      });
      // This function runs once for calm and once more for joy, shut, hurt and fierce, so it must
      // draw from the mood it is given and not from anything that changes between calls. It has to
      // come after the head, or the skull would cover the eyes.
      face('head', (p, mood) => eyes(p, L, mood, [[34, -120, 10.5, 11.5]], { kind: 'wild', angry: 0.3 }));
    },
  },

  bellbeetle: {
    name: '铜钟甲',
    land: 'city',
    gait: 'beast',
    tall: 138,
    eyes: [62, -54],
    face: 0.66,
    bones: { ...four(-42, 14, -26, 10), head: ['torso', 40, -44], hair: ['head', 56, -66], tail: ['torso', -2, -120] },
    // Far legs first and near legs last put the body between them. B holds the bones as this row
    // lists them, without the root, hips and torso that the skeleton adds for itself.
    draw({ part, face, B }, L) {
      const bronze = mix('#c98f45', L.main, 0.42);
      const shell = dim(L.leather, 0.25);
      legs(part, B, 'far', shell, 7, { foot: 'claw' });
      // A wide dark line under a narrower bright one gives the ring its outline: 9 against 5
      // leaves 2 on either side. The bell comes next and hides the lower edge of the ring.
      part('knob', 'tail', (p) => p.line(disc(-8, -126, 11), dim(L.trim, 0.55), 9).line(disc(-8, -126, 11), L.trim, 5));
      part('bell', 'torso', (p) => {
        // The bell is built around x = -10: the rim from -72 to 52, the studs at -36 and 16 and
        // the emblem share that middle, so they have to move together.
        p.form(loop('-8,-122 -36,-114 -48,-90 -54,-58 -68,-36 -72,-26! 52,-26! 48,-36 38,-58 32,-90 20,-114'), bronze, {
          s: 12,
          hi: 3.6,
          inside() {
            p.line(path('-60,-46 -10,-40 46,-46'), L.trim, 4);
            p.line(path('-50,-96 -8,-90 38,-96'), L.trim, 3.4);
            p.line('M-10,-124V-24', dim(bronze, 0.5), 2.4);
            for (const x of [-36, 16])
              for (const y of [-82, -68]) {
                // The bright disc is smaller and sits a little up and to the left, so the dark one
                // shows below it as a shadow.
                p.flat(disc(x, y, 4.6), dim(bronze, 0.45));
                p.flat(disc(x - 1, y - 1.4, 3.6), lit(bronze, 0.4));
              }
          },
        });
        p.form(limb('-73,-27,5.4 -10,-22,5.4 53,-27,5.4'), L.trim, { s: 2 });
        emblem(p, L, -10, -72, 0.85);
      });
      part('head', 'head', (p) => {
        // The horn goes first, so that the head overlaps its base.
        p.form(loop('64,-76! 74,-100 98,-114! 94,-94 84,-70!'), L.trim, { s: 4 });
        p.form(loop('34,-74 60,-80 84,-68 92,-46 80,-24 54,-16 30,-26 24,-50'), mix(L.main, '#5a4468', 0.42), {
          s: 7,
          hi: 3,
        });
      });
      face('head', (p, mood) => {
        // The second eye is smaller, 6.4 against 8, because the head is half turned and that side
        // is further away.
        eyes(p, L, mood, [
          [50, -50, 8, 10.5],
          [77, -50, 6.4, 9.6],
        ]);
        mouth(p, mood, 65, -33, 7, { fangs: 1 });
      });
      legs(part, B, 'near', shell, 7.5, { foot: 'claw' });
    },
  },

  clockhound: {
    name: '发条犬',
    land: 'city',
    gait: 'beast',
    tall: 150,
    eyes: [58, -114],
    face: 0.86,
    bones: {
      ...four(-38, 18, -42),
      head: ['torso', 28, -86],
      jaw: ['head', 50, -88],
      tail: ['torso', -50, -74],
      cape: ['torso', -16, -90],
    },
    draw({ part, face, B }, L) {
      const brass = mix('#d3a45a', L.main, 0.25);
      const steel = mix(L.steel, L.main, 0.2);
      legs(part, B, 'far', steel, 8, { foot: 'claw' });
      part('tail', 'tail', (p) => {
        p.line(path('-48,-74 -62,-84 -58,-96 -72,-100 -68,-112 -80,-118'), dim(steel, 0.55), 8).line(
          path('-48,-74 -62,-84 -58,-96 -72,-100 -68,-112 -80,-118'),
          steel,
          4.4,
        );
        p.gem(-81, -119, 5.5, L.light);
      });
      // The key hangs on the bone named cape, whose joint at -16,-90 lies near the foot of the
      // stem. The body is painted next and hides the stem below the back.
      part('key', 'cape', (p) => {
        p.form(limb('-16,-86,4 -17,-112,4'), L.trim, { s: 2 });
        // The two rings of the grip lie 12 to either side of the stem's upper end at x = -17.
        for (const x of [-29, -5])
          p.line(disc(x, -119, 10, 8.5), dim(L.trim, 0.55), 9).line(disc(x, -119, 10, 8.5), L.trim, 5);
      });
      part('body', 'torso', (p) => {
        p.form(loop('-52,-82 -30,-96 8,-96 34,-92 42,-70 30,-48 4,-42 -28,-40 -52,-50'), brass, {
          s: 9,
          hi: 3,
          inside: () => {
            // The seams start at -100, above a back at -96, and end below the belly, so that they
            // reach the outline at both ends.
            p.line(path('4,-100 10,-68 2,-38'), dim(brass, 0.5), 2.4);
            p.line(path('-36,-98 -30,-68 -38,-38'), dim(brass, 0.5), 2.4);
          },
        });
        // a window into the works
        p.form(disc(-14, -67, 17), dim(steel, 0.5), { s: 0, rim: 0, hi: 0 });
        // Eight teeth, 45 degrees apart, drawn around 0,0 and then moved to the middle of the
        // window. They reach from 9 to 14.5: the wheel of 10 painted next covers their inner ends,
        // and the window of 17 leaves 2.5 of dark around the tips.
        for (let i = 0; i < 8; i++) p.at(-14, -67, i * 45, () => p.flat(poly('-3,-9 3,-9 2,-14.5 -2,-14.5'), L.trim));
        p.form(disc(-14, -67, 10), L.trim, { s: 3, rim: 0 });
        p.gem(-14, -67, 4, L.light);
        rivets(p, L.trim, [18, -84], [22, -56], [-43, -76], [-43, -54]);
      });
      legs(part, B, 'near', steel, 9, { foot: 'claw' });
      part('jaw', 'jaw', (p) => p.form(loop('44,-92! 92,-90! 88,-79 60,-74 44,-78'), dim(steel, 0.12), { s: 4 }));
      part('head', 'head', (p) => {
        // The far ear goes behind the skull and the near one, further down, in front of it.
        p.form(loop('62,-134! 60,-152 70,-166! 80,-146 76,-128!'), dim(brass, 0.25), { s: 4 });
        p.form(loop('30,-136 54,-140 74,-128 80,-112 98,-106 102,-94 92,-86! 50,-84 28,-86 18,-108'), brass, {
          s: 8,
          hi: 3,
          inside: () => p.line(path('72,-136 70,-108 78,-84'), dim(brass, 0.5), 2.2),
        });
        p.form(loop('24,-128! 10,-150 14,-170! 34,-156 46,-136!'), steel, { s: 4 });
        p.form(disc(98, -103, 6, 5), INK, { s: 0, rim: 0 });
        // These teeth belong to the head, so they stay in place when the jaw drops. The jaw is
        // painted earlier and lies behind them.
        for (const x of [80, 88]) p.flat(`M${x - 3},-87L${x + 3},-87L${x},-79Z`, '#fffaf0');
        p.form(limb('22,-84,5 36,-79,5.4 50,-80,5'), L.main, { s: 2 });
        rivets(p, L.trim, [34, -98, 2.6], [62, -93, 2.2]);
      });
      face('head', (p, mood) => eyes(p, L, mood, [[53, -112, 9, 10]], { kind: 'glow', angry: 0.25 }));
    },
  },

  lampmoth: {
    name: '扑灯蛾',
    land: 'city',
    gait: 'float',
    wings: 'front',
    high: 40,
    tall: 168,
    eyes: [7, -116],
    face: 0.78,
    bones: { armF: ['torso', -14, -96], armB: ['torso', 24, -96], hair: ['head', 4, -134], tail: ['torso', 5, -70] },
    // Unlike the crow's, both wings come before the body, so the fluff covers the place where they
    // meet. Without a legF the motion gets a leg of 0.
    draw({ part, face }, L) {
      const fluff = mix('#f7ead2', L.light, 0.14);
      // One wing is drawn for the right side, and m stretches it sideways from x = 5, where -1
      // mirrors it. The outermost point at 96 lands at 5 + 86.4 = 91.4 on the far wing and at 5 -
      // 96 = -91 on the near one.
      const wing = (p: Pen, m: number, c: string) =>
        p.at(
          5,
          0,
          0,
          () => {
            p.form(loop('10,-86! 34,-84 66,-70 70,-48 54,-40 46,-26 34,-34 22,-50'), dim(mix(c, L.second, 0.3), 0.1), {
              s: 6,
              inside: () => p.flat(disc(50, -56, 10), L.second).flat(disc(50, -56, 5), INK),
            });
            p.form(loop('8,-100! 26,-140 62,-166 94,-160 96,-134 84,-108 60,-88 26,-82'), c, {
              s: 8,
              hi: 3,
              inside() {
                p.line(path('92,-172 84,-130 58,-92 20,-74'), L.second, 9);
                // The discs must go from large to small, as each covers the middle of the one
                // before: 17, 12 and 7.5 leave rings of 5 and 4.5.
                p.flat(disc(60, -128, 17), L.second)
                  .flat(disc(60, -128, 12), dim(c, 0.4))
                  .flat(disc(60, -128, 7.5), L.light)
                  .flat(disc(57, -131, 2.6), '#fff');
                for (const d of ['12,-96 40,-120 80,-160', '14,-94 50,-106 92,-140'])
                  p.line(path(d), dim(c, 0.4), 1.8, 0.7);
              },
            });
          },
          1,
          m,
        );
      part('wingFar', 'armB', (p) => wing(p, 0.9, dim(L.main, 0.08)));
      part('wingNear', 'armF', (p) => wing(p, -1, L.main));
      part('tail', 'tail', (p) => {
        p.form(loop('-10,-82 22,-82 20,-56 6,-38! -8,-56'), fluff, {
          s: 6,
          inside: () => {
            for (const y of [-70, -60, -50]) p.line(path(`-16,${y} 6,${y + 5} 26,${y}`), L.main, 4, 0.8);
          },
        });
      });
      part('body', 'torso', (p) =>
        p.cloud(
          [
            [-12, -88, 12],
            [22, -88, 12],
            [-4, -80, 13],
            [14, -80, 13],
            [5, -90, 14],
          ],
          fluff,
        ),
      );
      part('feelers', 'hair', (p) => {
        // Direction and foot of each feeler. The feet at -6 and 20 lie 13 to either side of x = 7,
        // the middle of the head. Each feeler is drawn from 0,0, so that mirroring leaves its foot
        // in place.
        for (const [m, x] of [
          [-1, -6],
          [1, 20],
        ])
          p.at(
            x,
            -134,
            0,
            () => {
              p.line(path('0,0 10,-18 26,-26'), dim(L.trim, 0.4), 5).line(path('0,0 10,-18 26,-26'), L.trim, 2.4);
              // Start and end of each barb: the first three leave the stalk on one side, the last
              // three on the other.
              for (const [a, b, c, d] of [
                [6, -10, 16, -8],
                [11, -18, 20, -14],
                [18, -23, 27, -18],
                [8, -15, 4, -24],
                [15, -22, 13, -31],
                [22, -25, 23, -33],
              ])
                p.line(`M${a},${b}L${c},${d}`, L.trim, 2.2);
            },
            1,
            m,
          );
      });
      part('head', 'head', (p) =>
        p.form(loop('6,-142 -20,-134 -28,-114 -18,-94 6,-88 30,-94 40,-114 32,-134'), mix(fluff, L.main, 0.16), {
          s: 6,
          hi: 3,
        }),
      );
      face('head', (p, mood) => {
        eyes(p, L, mood, [
          [-9, -113, 9, 12.5],
          [22, -113, 8, 12],
        ]);
        mouth(p, mood, 8, -97, 5);
      });
    },
  },

  stonelion: {
    name: '守门石狮',
    land: 'city',
    gait: 'beast',
    tall: 172,
    eyes: [28, -112],
    face: 1.05,
    bones: { ...four(-40, 18, -36), head: ['torso', 24, -84], jaw: ['head', 40, -84], tail: ['torso', -50, -70] },
    draw({ part, face, B }, L) {
      const stone = tint('#a8a7bb', L, 0.14);
      const mane = mix(stone, L.main, 0.5);
      legs(part, B, 'far', stone, 12, { foot: 'claw' });
      part('tail', 'tail', (p) =>
        p.cloud(
          [
            [-58, -74, 10],
            [-70, -88, 12],
            [-66, -106, 13],
            [-80, -104, 11],
            [-76, -120, 9],
          ],
          mane,
        ),
      );
      part('body', 'torso', (p) => {
        p.form(loop('-56,-74 -36,-92 6,-96 40,-84 46,-58 30,-36 -6,-32 -44,-32 -58,-50'), stone, {
          s: 10,
          hi: 3,
          inside: () => seams(p, stone, '-34,-88 -40,-72 -32,-62', '-20,-40 -12,-52'),
        });
        p.form(limb('-54,-70,5 -20,-66,5 12,-78,5'), L.main, { s: 2 });
        for (const x of [-40, -20])
          p.form(loop(`${x - 6},-64! ${x + 6},-64! ${x + 4},-50 ${x},-46! ${x - 4},-50`), L.second, {
            s: 2,
            rim: 0,
            line: 1.6,
          });
      });
      legs(part, B, 'near', stone, 13, { foot: 'claw' });
      // The dark hollow of the mouth is part of the jaw and moves with it. The head comes later
      // and covers the upper edge, so that the hollow shows more as the jaw opens.
      part('jaw', 'jaw', (p) =>
        p.form(loop('22,-92! 76,-92! 72,-72 50,-64 28,-70'), dim(stone, 0.12), {
          s: 5,
          inside: () => p.flat(loop('28,-92 70,-92 64,-80 36,-80'), '#4a1230'),
        }),
      );
      // The mane shares the head's bone, so the two turn as one, but it is a part of its own
      // painted earlier and frames the skull from behind.
      part('mane', 'head', (p) =>
        p.cloud(
          [
            [-18, -84, 15],
            [-26, -104, 15],
            [-24, -126, 15],
            [-10, -144, 15],
            [12, -154, 15],
            [36, -154, 14],
            [56, -144, 13],
            [-6, -74, 13],
            [70, -128, 11],
          ],
          mane,
        ),
      );
      part('head', 'head', (p) => {
        p.form(loop('-2,-130 20,-142 50,-140 68,-124 74,-104 72,-90! 46,-84 14,-86! -4,-104'), stone, { s: 7, hi: 3 });
        p.form(loop('34,-106 50,-112 66,-106 74,-94 62,-86 50,-90 36,-86 26,-94'), lit(stone, 0.18), { s: 4 });
        p.form(loop('42,-110! 58,-110! 54,-101 46,-101'), INK, { s: 0, rim: 0, line: 1.4 });
        for (const x of [38, 62]) p.flat(`M${x - 4},-88L${x + 4},-88L${x},-76Z`, '#fffaf0');
        // A few more curls in the colour of the mane, this time over the skull, hide its upper
        // edge and tie the hair to the brow.
        p.cloud(
          [
            [4, -140, 8],
            [20, -146, 8],
            [36, -147, 8],
            [52, -143, 7.5],
          ],
          mane,
          { rim: 0 },
        );
        p.gem(30, -131, 5, L.light);
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [21, -113, 9.5, 10],
            [57, -116, 7.5, 9],
          ],
          { kind: 'glow', angry: 0.4 },
        ),
      );
    },
  },
};
