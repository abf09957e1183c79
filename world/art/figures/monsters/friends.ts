// Gentle ones: they fight when they must, and may follow a hero home.

import type { Point } from '../figure.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { MonsterKind } from './kind.ts';
import { eyes, four, INK, legs, mouth, seams } from './kit.ts';

/**
 * Takes an optional radius with each cheek and squashes the disc to 0.6 of it: the default 5 gives
 * 5 by 3, and a far cheek passed as 4 gives 4 by 2.4.
 */
const blush = (p: Pen, c: string, ...list: [x: number, y: number, r?: number][]) =>
  list.forEach(([x, y, r = 5]) => p.flat(disc(x, y, r, r * 0.6), c, 0.55));

/**
 * The keys passed to part and face must match bones, either listed here, spread in by four, or the
 * torso that these entries use without listing. Bones and drawings share one set of coordinates in
 * which up is negative. Parts are called from the far side to the near side, so moving a call
 * changes what covers what.
 */
export const FRIENDS: Record<string, MonsterKind> = {
  teaturtle: {
    name: '壶背龟',
    land: 'city',
    gait: 'beast',
    tall: 130,
    eyes: [66, -62],
    face: 0.68,
    bones: { ...four(-36, 20, -24), head: ['torso', 42, -46], tail: ['torso', -56, -30], hair: ['torso', -8, -104] },
    draw({ part, face, B }, L) {
      const skin = mix('#a4cc8e', L.light, 0.16);
      const glaze = L.main;
      legs(part, B, 'far', skin, 10);
      part('tail', 'tail', (p) => p.form(loop('-50,-36 -72,-32 -84,-20! -62,-20 -50,-24'), skin, { s: 3 }));
      // Steam comes before the lid and knob, so they cover it where they meet. The minus signs are
      // written into the template, so the sums after them must stay positive: k 0.7 at x -22 runs
      // from -113.6 up to -147.6, and k 1 at x 6 from -116 to -150.
      part('lid', 'hair', (p) => {
        for (const [x, k] of [
          [-22, 0.7],
          [6, 1],
        ])
          p.line(
            path(`${x},-${108 + 8 * k} ${x - 7},-${120 + 8 * k} ${x + 5},-${130 + 8 * k} ${x - 3},-${142 + 8 * k}`),
            lit(L.light, 0.6),
            5 * k,
            0.45,
          );
        p.form(loop('-40,-100! -28,-112 -8,-116 12,-112 24,-100! -8,-94'), glaze, { s: 4 });
        p.form(disc(-8, -119, 7, 6.4), L.trim, { s: 2 });
      });
      part('pot', 'torso', (p) => {
        // The same handle curve is stroked twice, 13 wide in the dark tone and then 8 wide in the
        // trim, which leaves a dark edge of 2.5 on both sides. Swapping the two would bury the
        // lighter stroke.
        p.line(path('-52,-92 -84,-94 -90,-62 -62,-46'), dim(L.trim, 0.55), 13).line(
          path('-52,-92 -84,-94 -90,-62 -62,-46'),
          L.trim,
          8,
        );
        // The spout's root lies inside the body's outline, so it has to be painted before the body
        // that hides the join.
        p.form(loop('24,-50! 46,-60 52,-90 66,-108! 78,-102! 70,-70 54,-42 30,-34!'), glaze, { s: 5 });
        p.form(loop('-8,-102 -44,-94 -64,-64 -58,-34! 44,-34! 50,-64 28,-94'), glaze, {
          s: 11,
          hi: 3.4,
          inside() {
            p.flat(disc(-8, -64, 27, 24), mix('#fff4e0', L.second, 0.15));
            // The band runs from -66 to 52 while the body spans about -64 to 50, so it meets both
            // edges with no gap.
            p.line(path('-66,-46 -8,-36 52,-46'), L.second, 6);
          },
        });
        // The ring, the pale disc and the emblem share the centre -8,-64; move them together.
        p.line(disc(-8, -64, 27, 24), L.trim, 2.6);
        emblem(p, L, -8, -64, 0.95);
        p.form(limb('-62,-33,5 -8,-29,5.4 48,-33,5'), L.trim, { s: 2 });
      });
      legs(part, B, 'near', skin, 11);
      part('head', 'head', (p) =>
        p.form(loop('34,-50 40,-80 64,-92 90,-80 96,-58 82,-40 52,-32 34,-34'), skin, { s: 7, hi: 3 }),
      );
      face('head', (p, mood) => {
        // The far eye is both narrower and shorter than the near one, which turns the head towards
        // the right.
        eyes(p, L, mood, [
          [58, -63, 7, 9.4],
          [83, -63, 5.6, 8.6],
        ]);
        mouth(p, mood, 72, -49, 6.5);
        blush(p, '#f08a7a', [48, -50], [89, -51, 4]);
      });
    },
  },

  chimneycat: {
    name: '烟囱猫',
    land: 'city',
    gait: 'beast',
    tall: 150,
    eyes: [38, -92],
    face: 0.86,
    bones: { ...four(-34, 18, -34), head: ['torso', 22, -66], tail: ['torso', -46, -60], hair: ['head', 38, -120] },
    draw({ part, face, B }, L) {
      const fur = mix('#565073', L.main, 0.42);
      const smoke = mix('#b9b6d0', L.light, 0.35);
      legs(part, B, 'far', fur, 8.5);
      // The puffs swell from 8 at the root to 16 near the top and shrink again to 10, so the tail
      // grows like a plume. The glow goes down first to stay behind them, and the body, painted
      // later, covers the root.
      part('tail', 'tail', (p) => {
        p.glow(-72, -116, 44, L.light, 0.5);
        p.cloud(
          [
            [-52, -64, 8],
            [-62, -72, 10],
            [-68, -88, 12],
            [-60, -106, 14],
            [-72, -122, 16],
            [-90, -132, 13],
            [-56, -132, 12],
            [-74, -142, 10],
          ],
          smoke,
        );
      });
      part('body', 'torso', (p) =>
        p.form(loop('-52,-58 -38,-78 -4,-80 30,-78 42,-56 32,-34 0,-28 -38,-32'), fur, {
          s: 9,
          hi: 3,
          inside: () => seams(p, fur, '-30,-78 -26,-66 -32,-56', '-14,-80 -10,-68 -16,-58'),
        }),
      );
      legs(part, B, 'near', fur, 9.5, { sole: mix(fur, '#fff4e0', 0.65) });
      // Ears hang on the hair bone, a child of the head, so they follow it but can move by
      // themselves. They come before the head because its outline hides their cut bases, which sit
      // between -108 and -122.
      part('ears', 'hair', (p) => {
        // The far ear is dimmed and painted first; the near one below uses the plain fur colour.
        p.form(loop('56,-116! 68,-150! 82,-108!'), dim(fur, 0.18), {
          s: 4,
          inside: () => p.flat(loop('64,-118! 69,-138! 76,-114!'), L.light, 0.7),
        });
        p.form(loop('-4,-108! 2,-152! 34,-122!'), fur, {
          s: 4,
          inside: () => p.flat(loop('4,-114! 7,-138! 25,-122!'), L.light, 0.7),
        });
      });
      part('head', 'head', (p) => {
        p.form(loop('38,-130 8,-122 -10,-98 -4,-72 20,-58 46,-58 74,-70 84,-94 70,-120'), fur, {
          s: 9,
          hi: 3.2,
          // The muzzle uses the same 0.65 mix as the soles, so change both if the pale fur is
          // retuned.
          inside: () => p.flat(loop('22,-78 42,-86 64,-78 62,-56 24,-54'), mix(fur, '#fff4e0', 0.65)),
        });
        // Collar and gem belong to the head part, so they turn with it. They follow the head's
        // outline because they lie across the chin, with the gem centred just below the collar's
        // lower edge.
        p.form(loop('-2,-66 34,-56! 72,-66 68,-54 34,-46 2,-54'), L.second, { s: 3 });
        p.gem(36, -48, 6, L.light);
        // One raw path holds four separate strokes, two whiskers to a side, so they share one
        // colour, width and opacity.
        p.line('M4,-82L-16,-86M5,-76L-14,-74M76,-82L94,-87M75,-76L93,-75', '#f4eee4', 1.8, 0.8);
        p.flat(loop('37,-85! 47,-85! 42,-80!'), '#e8808a');
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [19, -93, 10, 11.5],
            [60, -93, 9, 11],
          ],
          { kind: 'wild' },
        );
        mouth(p, mood, 43, -74, 7);
      });
    },
  },

  cloudram: {
    name: '云绒羊',
    land: 'snow',
    gait: 'beast',
    tall: 150,
    eyes: [56, -88],
    face: 0.8,
    bones: { ...four(-34, 20, -40), head: ['torso', 36, -78], tail: ['torso', -60, -76], hair: ['head', 60, -64] },
    draw({ part, face, B }, L) {
      const wool = mix('#f6f3ee', L.light, 0.2);
      // Two mixes in a row: the base is first shifted towards the main colour, then lifted a
      // little with white, so the legs and face stay darker than the wool.
      const skin = mix(mix('#6a5a7c', L.main, 0.35), '#ffffff', 0.1);
      legs(part, B, 'far', skin, 7.5, { foot: 'hoof', sole: L.trim });
      part('tail', 'tail', (p) =>
        p.cloud(
          [
            [-60, -78, 11],
            [-72, -82, 9],
          ],
          wool,
          { rim: 0 },
        ),
      );
      // Smaller puffs form the outer ring, and the two largest, 26 and 24, come near the end to
      // fill the middle. Without them the ring could leave a hole at the centre.
      part('wool', 'torso', (p) =>
        p.cloud(
          [
            [-44, -56, 17],
            [-20, -48, 18],
            [8, -48, 18],
            [32, -56, 16],
            [-52, -78, 17],
            [-36, -98, 19],
            [-8, -106, 20],
            [20, -100, 18],
            [-14, -76, 26],
            [14, -76, 24],
            [38, -78, 15],
          ],
          wool,
        ),
      );
      // The strap is painted before the head, which covers part of it, and the emblem sits apart
      // on the flank, clear of the head.
      part('bow', 'torso', (p) => {
        p.form(limb('26,-106,6 42,-82,6.4 42,-54,6'), L.main, { s: 2 });
        emblem(p, L, -16, -76, 0.9);
      });
      legs(part, B, 'near', skin, 8.5, { foot: 'hoof', sole: L.trim });
      part('head', 'head', (p) => {
        p.form(loop('32,-98 46,-116 70,-112 84,-92 88,-72 76,-60 56,-62 40,-76'), skin, { s: 7, hi: 3 });
        // The fringe follows the skull so that it lies on the brow, and the horn follows the
        // fringe so that its root lies on the wool.
        p.cloud(
          [
            [40, -114, 11],
            [56, -121, 12],
            [71, -115, 9.5],
          ],
          wool,
          { rim: 0 },
        );
        // These triples are x, y and thickness. The points curl round and back inwards while the
        // thickness falls from 9 to 0, which ends the horn in a tip. The ridges below are placed
        // by hand along this curve, so a new curve needs new ridges.
        const horn = '36,-110,9 14,-116,9 4,-98,8 14,-82,7 28,-86,5 28,-96,0';
        p.form(limb(horn), L.trim, {
          s: 4,
          inside: () => {
            for (const d of ['24,-124 22,-106', '8,-116 16,-106', '-4,-98 12,-98', '4,-84 16,-92'])
              p.line(path(d), dim(L.trim, 0.5), 2.2);
          },
        });
        p.flat(disc(80, -78, 2, 3), INK);
      });
      // The hair bone carries the bell here. Its point 60,-64 is at the chin and its parent is the
      // head, so the bell swings from there. The gem at -38 straddles the rim at -40 and reads as
      // the clapper.
      part('bell', 'hair', (p) => {
        p.form(loop('50,-60 44,-46 40,-40! 64,-40! 60,-46'), L.trim, { s: 3 });
        p.gem(52, -38, 4, L.light);
      });
      face('head', (p, mood) => {
        eyes(p, L, mood, [
          [52, -90, 7.4, 9],
          [75, -91, 5.4, 8.4],
        ]);
        mouth(p, mood, 74, -69, 5.4);
        blush(p, '#f08aa0', [46, -78, 5]);
      });
    },
  },

  cactling: {
    name: '刺团子',
    land: 'desert',
    gait: 'hop',
    tall: 140,
    eyes: [7, -66],
    face: 0.78,
    bones: { armF: ['torso', -32, -62], armB: ['torso', 46, -64], hair: ['torso', 8, -116] },
    // There are no legs to draw, so B is not taken and the bones leave out four.
    draw({ part, face }, L) {
      const green = mix(mix('#74b066', L.main, 0.2), L.light, 0.1);
      const clay = mix('#c07a52', L.second, 0.3);
      // Three short strokes meet at the given point and fan upwards. For 8,-100 they reach 5,-103
      // and 11,-103 at the sides and 8,-105 in the middle.
      const prick = (p: Pen, ...list: Point[]) =>
        list.forEach(([x, y]) =>
          p.line(`M${x - 3},${y - 3}L${x},${y}L${x + 3},${y - 3}M${x},${y}V${y - 5}`, '#fff6dc', 1.8, 0.9),
        );
      part('armBack', 'armB', (p) => {
        p.form(limb('42,-62,10 62,-60,10 66,-78,9 64,-88,8'), dim(green, 0.12), { s: 4 });
        prick(p, [64, -70]);
      });
      part('body', 'torso', (p) => {
        p.form(loop('8,-120 -20,-112 -34,-84 -34,-52 -24,-30! 40,-30! 50,-52 50,-84 36,-112'), green, {
          s: 10,
          hi: 3.2,
          inside: () => {
            for (const d of ['-8,-122 -18,-80 -12,-28', '24,-122 34,-80 28,-28'])
              p.line(path(d), dim(green, 0.35), 2.6);
          },
        });
        prick(p, [-24, -92], [-24, -60], [8, -100], [40, -92], [41, -60], [-4, -42], [20, -42]);
      });
      part('armFront', 'armF', (p) => {
        p.form(limb('-28,-58,11 -50,-54,11 -56,-72,10 -54,-84,9'), green, { s: 4 });
        prick(p, [-52, -66]);
      });
      // The pot comes after the body and its rim lies across y -32 to -30, hiding the flat cut at
      // the bottom of the plant.
      part('pot', 'torso', (p) => {
        p.form(loop('-30,-30! 46,-30! 38,0! -22,0!'), clay, {
          s: 7,
          inside: () => {
            // Six zigzags start at -28, -15, -2, 11, 24 and 37. With a width of 12 on a step of 13
            // they stand 1 apart, and the last runs past the pot's slanted side.
            for (let x = -28; x < 50; x += 13) p.line(`M${x},-6L${x + 6},-15L${x + 12},-6`, L.trim, 2.8);
          },
        });
        p.form(limb('-34,-32,6 8,-30,6.4 50,-32,6'), lit(clay, 0.12), { s: 3 });
      });
      part('flower', 'hair', (p) => {
        p.glow(8, -122, 34, L.light, 0.6);
        // One upright petal is drawn about the origin and turned five times in steps of 40 degrees
        // around 8,-116. The disc that follows covers the point where the petals meet.
        for (const a of [-80, -40, 0, 40, 80])
          p.at(8, -116, a, () =>
            p.form(loop('0,2! 9,-9 6,-22 0,-26! -6,-22 -9,-9'), L.light, { s: 3, hi: 1.6, line: 1.8 }),
          );
        p.form(disc(8, -117, 6.4, 5.4), L.trim, { s: 1, rim: 0, line: 1.6 });
      });
      // The face is fixed to the torso because this figure has no head bone.
      face('torso', (p, mood) => {
        eyes(p, L, mood, [
          [-8, -72, 6.6, 9],
          [24, -72, 6, 8.6],
        ]);
        mouth(p, mood, 8, -58, 6.5);
        blush(p, '#f08a7a', [-18, -60], [34, -60, 4.6]);
      });
    },
  },

  lampseal: {
    name: '顶灯海豹',
    land: 'sea',
    gait: 'beast',
    tall: 150,
    eyes: [40, -74],
    face: 0.8,
    bones: { head: ['torso', 26, -48], tail: ['torso', -50, -22], armF: ['torso', 8, -28], hair: ['head', 54, -106] },
    draw({ part, face }, L) {
      const skin = mix(mix('#c9d3ea', L.main, 0.3), L.light, 0.12);
      part('tail', 'tail', (p) =>
        p.form(loop('-40,-30! -62,-36 -78,-58! -82,-40 -98,-38! -88,-22 -64,-10 -40,-10!'), dim(skin, 0.1), { s: 5 }),
      );
      part('body', 'torso', (p) =>
        p.form(loop('10,-92 -8,-70 -34,-46 -58,-30 -54,-8 -20,0 30,0 58,-10 66,-40 62,-76'), skin, {
          s: 11,
          hi: 3.2,
          inside: () => {
            // The pale belly goes down before the spots, and its corner at 70,0 lies outside the
            // body so that the patch runs right to the edge.
            p.flat(loop('30,-56 66,-60 70,0 0,10 6,-14'), lit(skin, 0.35), 0.8);
            for (const [x, y, r] of [
              [-30, -34, 5],
              [-16, -44, 4],
              [-40, -22, 4],
              [-12, -26, 5.4],
              [-24, -16, 3.4],
            ])
              p.flat(disc(x, y, r, r * 0.8), dim(skin, 0.25), 0.8);
          },
        }),
      );
      part('flipper', 'armF', (p) =>
        p.form(loop('4,-34 20,-30 22,-12 10,2! -12,4 -28,0! -12,-14'), dim(skin, 0.06), { s: 5 }),
      );
      // The scarf comes after the body and flipper but before the head, which then covers the
      // band's upper edge and makes it sit under the chin.
      part('scarf', 'torso', (p) => {
        p.form(limb('0,-54,7 34,-42,7.6 66,-52,7'), L.main, { s: 3 });
        p.form(loop('8,-50! 22,-46! 18,-24 8,-16! -2,-22'), L.main, {
          s: 3,
          inside: () => p.line('M-4,-26L22,-22', L.second, 4),
        });
      });
      part('head', 'head', (p) => {
        p.form(loop('38,-112 10,-104 -4,-82 2,-60 28,-48 56,-50 78,-64 80,-88 64,-106'), skin, { s: 8, hi: 3.2 });
        p.form(loop('34,-70 48,-76 64,-70 66,-58 52,-54 38,-56'), lit(skin, 0.4), { s: 3, rim: 0, line: 1.8 });
        p.form(disc(50, -73, 6, 4.6), INK, { s: 0, rim: 0, hi: 0 });
        p.line('M36,-62L18,-64M37,-58L20,-55M66,-62L82,-65M66,-58L81,-56', dim(skin, 0.5), 1.8);
      });
      // Painted after the head so that the lamp stands on it. The globe spans y -146 to -110, and
      // the two trim bars at -147 and -110 cap its ends; resizing the globe means moving them.
      part('lamp', 'hair', (p) => {
        p.glow(46, -128, 48, L.light, 0.85);
        p.form(disc(46, -128, 19, 18), lit(L.light, 0.25), {
          s: 5,
          hi: 2.6,
          inside: () => {
            // The white core is laid before the ribs, which would otherwise be washed out by it.
            p.glow(46, -126, 15, '#fff', 0.95);
            p.line(path('27,-134 46,-130 66,-134'), dim(L.light, 0.35), 2);
            p.line(path('27,-121 46,-117 66,-121'), dim(L.light, 0.35), 2);
          },
        });
        p.form(limb('38,-147,3 54,-147,3'), L.trim, { s: 1 }).form(limb('38,-110,3 54,-110,3'), L.trim, { s: 1 });
      });
      face('head', (p, mood) => {
        eyes(p, L, mood, [
          [23, -82, 8, 10],
          [66, -83, 6.6, 9.4],
        ]);
        // In the calm mood no mouth is drawn, and the muzzle with its nose carries the face alone.
        if (mood !== 'calm') mouth(p, mood, 51, -60, 6);
        blush(p, '#f08aa0', [13, -68], [73, -69, 4]);
      });
    },
  },
};
