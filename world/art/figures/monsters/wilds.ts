// What lives in the lands around the city: forest, snow and the fire mountain.

import type { Colours } from '../look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path } from '../pen.ts';
import type { MonsterKind } from './kind.ts';
import { blaze, eyes, feather, four, INK, legs, mouth, seams, spikes, tint } from './kit.ts';

/**
 * Describes seven monsters of forest, snow and volcano and holds two small painting helpers, one
 * for leaves and one for glowing cracks. Each draw function first mixes its surface colours with
 * the palette L, then issues pieces through part, and finally the features through face, whose
 * callback receives the mood. The two beasts also take B and pass it to the leg helper, once
 * before the body and once after it. Shapes use coordinates of the whole figure with up negative,
 * and a piece moves with the bone it names, so joint points and outlines have to agree.
 */
const leaf = (p: Pen, c: string, x: number, y: number, deg: number, k = 1) =>
  p.at(
    x,
    y,
    deg,
    () => {
      // The leaf grows upwards from its own origin, 31 long with a vein of 24, so x and y name the
      // stalk end, deg turns the leaf around that end and k sizes it.
      p.form(loop('0,2! 9,-9 8,-21 0,-31! -8,-21 -9,-9'), c, { s: 3, hi: 1.6, line: 1.8 });
      p.line('M0,0L0,-24', dim(c, 0.4), 1.4);
    },
    k,
  );
/**
 * Takes any number of point lists and strokes each one twice. The wide faint pass must come first:
 * it forms the halo, and the narrow lighter pass on top is the hot core.
 */
const cracks = (p: Pen, L: Colours, ...list: string[]) =>
  list.forEach((d) => {
    p.line(path(d), L.light, 6, 0.45);
    p.line(path(d), lit(L.light, 0.6), 2.6);
  });

export const WILDS: Record<string, MonsterKind> = {
  thornboar: {
    name: '棘背猪',
    land: 'forest',
    gait: 'beast',
    tall: 150,
    eyes: [58, -76],
    face: 0.84,
    bones: { ...four(-36, 22, -34), head: ['torso', 30, -64], tail: ['torso', -58, -64] },
    draw({ part, face, B }, L) {
      const hide = mix('#7d5a4c', L.main, 0.28);
      const thorn = mix(L.second, '#e9d9b0', 0.35);
      // Far legs come before the body and near legs after it, so the trunk stands between the
      // pairs. The near pair is also a little thicker, 11 against 10.
      legs(part, B, 'far', hide, 10, { foot: 'hoof', sole: '#4a3a4c' });
      part('tail', 'tail', (p) =>
        p
          .line(path('-56,-66 -70,-74 -66,-84 -60,-76 -72,-90'), dim(hide, 0.5), 6)
          .line(path('-56,-66 -70,-74 -66,-84 -60,-76 -72,-90'), hide, 3),
      );
      // A dimmed row of thorns along the back, issued before the body so that the hide covers
      // their roots. The brighter thorns further down come after the body and sit on the flank.
      part('thornsBack', 'torso', (p) =>
        spikes(p, dim(thorn, 0.2), [
          [-44, -92, -44, 1.1],
          [-22, -108, -26, 1.3],
          [4, -114, -8, 1.4],
          [30, -106, 12, 1.2],
        ]),
      );
      part('body', 'torso', (p) =>
        p.form(loop('-60,-66 -48,-92 -16,-110 22,-108 50,-88 56,-58 38,-32 0,-24 -40,-28 -58,-44'), hide, {
          s: 12,
          hi: 3.2,
          inside: () => seams(p, hide, '-44,-60 -40,-50 -44,-42', '-30,-40 -24,-34 -14,-34', '4,-40 10,-34 20,-36'),
        }),
      );
      part('thorns', 'torso', (p) => {
        spikes(p, thorn, [
          [-52, -74, -62, 1],
          [-36, -84, -42, 1.15],
          [-16, -94, -24, 1.3],
          [8, -96, -4, 1.3],
          [-30, -62, -50, 0.9],
          [-8, -72, -26, 1],
        ]);
        // Five petals at steps of 72 degrees make a full turn; 360 is left out because it would
        // repeat the first. They share the root -2,-56, which the small disc after the loop
        // covers.
        for (const a of [0, 72, 144, 216, 288])
          p.at(-2, -56, a, () =>
            p.form(loop('0,0! 8,-7 6,-16 0,-17 -6,-16 -8,-7'), L.light, { s: 2, hi: 1.4, line: 1.6 }),
          );
        p.form(disc(-2, -56, 4.6), L.trim, { s: 1, rim: 0, line: 1.4 });
      });
      legs(part, B, 'near', hide, 11, { foot: 'hoof', sole: '#4a3a4c' });
      part('head', 'head', (p) => {
        // The far ear is painted before the skull and the near ear after it, so the skull overlaps
        // one and is overlapped by the other.
        p.form(loop('44,-92! 44,-112 54,-122! 64,-106 62,-90!'), dim(hide, 0.2), { s: 3 });
        p.form(loop('26,-86 50,-98 70,-86 80,-70 96,-62 98,-44 82,-36 52,-34 28,-44 20,-66'), lit(hide, 0.06), {
          s: 8,
          hi: 3,
        });
        p.form(loop('20,-84! 10,-108 20,-122! 38,-106 40,-90!'), hide, {
          s: 3,
          inside: () => p.flat(loop('22,-88 18,-106 22,-114 32,-102 32,-92'), '#c77a7a', 0.7),
        });
        p.form(loop('86,-66 100,-66 106,-54 102,-42 88,-42 82,-54'), mix(hide, '#e8a08c', 0.5), { s: 4 });
        p.flat(disc(91, -54, 2.4, 4), INK).flat(disc(100, -54, 2.2, 3.8), INK);
        // The tusk follows the snout and nostrils, so it stands in front of the muzzle. It is part
        // of the head piece and turns with it.
        p.form(loop('62,-44! 74,-40 82,-52 80,-72! 92,-54 86,-36 68,-33!'), '#f6ead0', { s: 3 });
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [54, -70, 8, 8.5],
            [77, -72, 5, 7],
          ],
          { kind: 'wild', angry: 0.45 },
        ),
      );
    },
  },

  capling: {
    name: '菇灯童',
    land: 'forest',
    gait: 'hop',
    tall: 140,
    eyes: [5, -74],
    face: 0.96,
    bones: { hair: ['torso', 4, -64], armB: ['torso', 36, -38], armF: ['torso', -28, -38] },
    draw({ part, face }, L) {
      const stem = mix('#f8ead2', L.light, 0.1);
      // Arm, stick and lantern are one piece on the far arm's bone, so they swing together. It is
      // issued before the body, which covers the shoulder end at x 34.
      part('lamp', 'armB', (p) => {
        p.form(limb('34,-38,5 50,-34,4.6 58,-40,4.6'), stem, { s: 2 });
        p.line(path('56,-22 60,-60 56,-92 74,-100 84,-90'), dim(L.leather, 0.4), 6).line(
          path('56,-22 60,-60 56,-92 74,-100 84,-90'),
          L.leather,
          3.4,
        );
        // The glow has to precede the lantern, or it would wash over the lantern's outline instead
        // of shining around it.
        p.glow(84, -74, 34, L.light, 0.8);
        p.form(loop('76,-86! 92,-86! 97,-74 92,-62! 76,-62! 71,-74'), lit(L.light, 0.3), { s: 3 });
        p.form(limb('75,-87,2.4 93,-87,2.4'), L.trim, { s: 1, hi: 1 });
      });
      part('feet', 'torso', (p) => {
        for (const x of [-14, 22])
          p.form(loop(`${x - 13},-12 ${x + 4},-15 ${x + 17},-8 ${x + 16},0! ${x - 13},0!`), L.leather, { s: 3 });
      });
      part('body', 'torso', (p) => {
        p.form(loop('-18,-74 26,-74 34,-44 36,-20 24,-7 4,-5 -18,-7 -30,-20 -26,-44'), stem, { s: 8, hi: 3 });
        p.form(loop('-31,-24 4,-17 37,-24 36,-10 22,-4 -16,-4 -30,-10'), L.second, {
          s: 3,
          inside: () => p.line(path('-32,-21 4,-14 38,-21'), L.trim, 2.4),
        });
      });
      part('armFront', 'armF', (p) => p.form(limb('-24,-42,5 -36,-32,5 -34,-20,5'), stem, { s: 2 }));
      part('cap', 'hair', (p) => {
        // The pale underside goes first and the coloured cap then covers its upper part, leaving a
        // rim of gills below. Both ride on the hair bone, so the cap can tilt apart from the body
        // and face.
        p.form(loop('-46,-70! 4,-80 56,-70! 36,-60 4,-56 -28,-60'), dim(stem, 0.2), {
          s: 2,
          inside: () => {
            // Twelve gills fan out from one point at 4,-84, with lower ends from x -44 to 55 in
            // steps of 9. The lines run past the underside at top and bottom, so they cross its
            // full depth.
            for (let x = -44; x < 58; x += 9) p.line(`M4,-84L${x},-54`, dim(stem, 0.4), 1.4);
          },
        });
        p.form(loop('-58,-66 -50,-98 -22,-126 10,-132 44,-118 64,-92 66,-66! 40,-74 4,-77 -34,-74'), L.main, {
          s: 10,
          hi: 3.4,
        });
        for (const [x, y, r] of [
          [-30, -96, 9],
          [2, -112, 11],
          [34, -96, 8.5],
          [8, -88, 5.5],
          [-6, -86, 3.4],
          [50, -82, 5],
        ]) {
          // Each spot gets its own halo of 1.8 times its radius, so a spot of 9 has one of 16.2.
          // The spot itself is flattened to 0.86 of its height to suit the curved cap.
          p.glow(x, y, r * 1.8, L.light, 0.5);
          p.form(disc(x, y, r, r * 0.86), lit(mix(L.light, '#fff4dc', 0.5), 0.2), { s: 2, rim: 0, line: 1.6 });
        }
      });
      face('torso', (p, mood) => {
        eyes(p, L, mood, [
          [-6, -45, 6, 8.5],
          [20, -45, 5.4, 8],
        ]);
        mouth(p, mood, 8, -33, 6);
        p.flat(disc(-16, -35, 5, 3), '#f08a7a', 0.6).flat(disc(28, -35, 4.4, 2.8), '#f08a7a', 0.6);
      });
    },
  },

  stumpkin: {
    name: '枯桩叟',
    land: 'forest',
    gait: 'walk',
    tall: 184,
    eyes: [8, -108],
    face: 0.84,
    bones: {
      legF: ['hips', -22, -42],
      legB: ['hips', 26, -42],
      torso: ['hips', 2, -44],
      head: ['torso', 6, -84],
      armF: ['torso', -42, -96],
      armB: ['torso', 50, -98],
      hair: ['head', 6, -142],
    },
    draw({ part, face }, L) {
      const bark = mix('#7b5843', L.main, 0.2);
      const green = mix(L.main, L.light, 0.4);
      // Both arms come from this one drawing, made from the shoulder outwards to the right. x and
      // y place the shoulder, m is 1 for the far arm and -1 for the near one, which reaches to the
      // left.
      const limbs = (p: Pen, m: number, x: number, y: number, c: string) =>
        p.at(
          x,
          y,
          0,
          () => {
            p.form(limb('0,0,9 24,12,8 30,40,7.6 38,58,8'), c, { s: 4 });
            // The three fingers start within a few units of the wrist at 38,58 and taper to a
            // radius of 0, so a changed wrist needs new starting points here.
            for (const d of ['36,54,5 50,64,4 56,76,0', '36,56,5 40,72,4 40,84,0', '34,54,5 26,68,4 26,80,0'])
              p.form(limb(d), c, { s: 2 });
            // The leaf sits near the elbow at 24,12. Its angle depends on the sign of m, so the
            // two arms do not look like exact mirror images.
            leaf(p, green, 26, 14, m > 0 ? 60 : 40, 0.75);
          },
          1,
          m,
        );
      part('armBack', 'armB', (p) => limbs(p, 1, 46, -98, dim(bark, 0.25)));
      for (const [bone, x, k] of [
        ['legB', 26, 0.25],
        ['legF', -22, 0],
      ] as const)
        part(bone, bone, (p) => {
          p.form(
            loop(
              `${x - 13},-50! ${x + 13},-50! ${x + 13},-16 ${x + 26},-5! ${x + 10},-3 ${x + 2},0! ${x - 8},-3 ${x - 24},0! ${x - 13},-16`,
            ),
            dim(bark, k),
            { s: 5 },
          );
        });
      part('body', 'torso', (p) => {
        p.form(
          loop(
            '-36,-140! -22,-132 -10,-146! 8,-136 22,-150! 34,-134 50,-142! 48,-104 54,-66 44,-38 4,-34 -34,-38 -46,-66 -40,-104',
          ),
          bark,
          {
            s: 11,
            hi: 3.2,
            inside: () =>
              seams(
                p,
                bark,
                '-30,-130 -34,-100 -30,-70',
                '40,-130 42,-96 46,-70',
                '-20,-56 -14,-44 -18,-38',
                '22,-60 26,-50 22,-38',
                '4,-140 8,-132 2,-126',
              ),
          },
        );
        // This dark hollow spans y -130 to -82 and gives the glowing eyes at -104 their contrast.
        // It must stay ahead of the moss, whose upper edge overlaps the hollow's lower one only by
        // being near it.
        p.flat(loop('-26,-120 8,-130 40,-118 44,-96 26,-84! 8,-88 -14,-82! -32,-98'), '#2a1830', 0.9);
        p.form(loop('-14,-72 10,-80 34,-72 40,-52 24,-44! 18,-30! 8,-44! -2,-34! -6,-46! -20,-54'), green, { s: 4 }); // a beard of moss
      });
      part('armFront', 'armF', (p) => limbs(p, -1, -40, -96, bark));
      // The twigs hang on the hair bone, whose parent is the head, while the trunk and the face
      // belong to the torso. A nod therefore moves the twigs and their leaves but not the eyes.
      part('twigs', 'hair', (p) => {
        p.form(limb('30,-138,6 40,-158,5 36,-176,0'), bark, { s: 2 }).form(
          limb('-20,-136,6 -30,-156,5 -24,-174,0'),
          bark,
          { s: 2 },
        );
        for (const [x, y, d, k] of [
          [42, -156, 62, 0.9],
          [38, -168, 10, 0.9],
          [-30, -154, -66, 0.9],
          [-26, -166, -18, 1],
          [2, -140, -12, 0.8],
        ])
          leaf(p, green, x, y, d, k);
        p.gem(14, -146, 4.6, L.light);
      });
      face('torso', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-7, -104, 8.5, 9],
            [24, -104, 7.4, 8.6],
          ],
          { kind: 'glow', angry: mood === 'calm' ? -0.1 : 0 },
        ),
      );
    },
  },

  snowowl: {
    name: '雪团枭',
    land: 'snow',
    gait: 'float',
    wings: 'front',
    high: 30,
    tall: 160,
    eyes: [7, -112],
    face: 0.8,
    bones: {
      armF: ['torso', -38, -92],
      armB: ['torso', 50, -92],
      tail: ['torso', 4, -42],
      head: ['torso', 6, -86],
      hair: ['head', 6, -138],
    },
    draw({ part, face }, L) {
      const snow = mix('#f4f6fb', L.light, 0.1);
      const mark = mix(L.main, snow, 0.2);
      // Paints one wing from the shoulder to the right, and m of -1 turns it for the near side.
      // The colour c also enters the feathers' mix, so dimming c for the far wing darkens its
      // feathers too.
      const wing = (p: Pen, m: number, x: number, c: string) =>
        p.at(
          x,
          -94,
          0,
          () => {
            // Feathers are listed as angle and length and share the root 4,0. They come before the
            // rounded shoulder shape, which hides the place where they meet.
            for (const [deg, long] of [
              [128, 56],
              [108, 68],
              [88, 72],
              [66, 64],
            ])
              feather(p, mix(c, mark, 0.55), 4, 0, deg, long, 10);
            p.form(loop('-4,-12 20,-18 44,-8 42,8 20,16 -2,14'), c, {
              s: 4,
              inside: () => {
                for (const [a, b] of [
                  [12, -4],
                  [26, -2],
                  [18, 6],
                  [34, 3],
                ])
                  p.line(path(`${a - 4},${b - 2} ${a},${b + 2} ${a + 4},${b - 2}`), mark, 2.4);
              },
            });
          },
          1,
          m,
        );
      part('wingFar', 'armB', (p) => wing(p, 0.9, 48, dim(snow, 0.1)));
      part('wingNear', 'armF', (p) => wing(p, -1, -34, snow));
      part('tail', 'tail', (p) => {
        // Angles count from straight up, so 180 points straight down and the tail fans 20 degrees
        // to either side.
        for (const d of [160, 180, 200]) feather(p, mark, 5, -50, d, 36, 9);
        // The claws belong to the tail piece and therefore move with the tail bone. Their strokes
        // begin at y -40, a little above the body's lower edge at -36, so the legs meet the body
        // without a gap.
        p.line('M-8,-40L-10,-30M-14,-30L-4,-30M18,-40L20,-30M14,-30L24,-30', L.trim, 4);
      });
      part('body', 'torso', (p) =>
        p.form(loop('6,-122 -30,-112 -46,-82 -40,-52 -14,-36 24,-36 50,-52 56,-82 42,-112'), snow, {
          s: 11,
          hi: 3,
          inside: () => {
            // Each mark is a shallow V, 12 wide and 6 deep, centred on the listed point; the upper
            // three and lower two are staggered like plumage.
            for (const [x, y] of [
              [-16, -62],
              [4, -58],
              [24, -62],
              [-6, -48],
              [14, -48],
            ])
              p.line(path(`${x - 6},${y - 3} ${x},${y + 3} ${x + 6},${y - 3}`), mark, 3);
          },
        }),
      );
      part('head', 'head', (p) => {
        p.form(
          loop('-34,-150! -20,-142 6,-144 34,-142 50,-152! 52,-122 50,-100 30,-82 6,-78 -20,-82 -38,-100 -38,-124'),
          snow,
          {
            s: 8,
            hi: 3,
            inside: () =>
              p.flat(
                loop('6,-132! -14,-134 -32,-118 -28,-94 -6,-86 6,-96! 20,-86 42,-94 46,-118 28,-134'),
                mix(snow, mark, 0.28),
              ),
          },
        );
        // The ear tufts lean outwards by the same 32 degrees on both sides. They use the head bone
        // and follow the skull in paint order, so their roots stay visible.
        for (const [x, d] of [
          [-34, -32],
          [50, 32],
        ])
          feather(p, mark, x, -138, d, 24, 6);
        p.form(loop('2,-106! 14,-106! 12,-96 8,-90! 4,-96'), L.trim, { s: 2 });
      });
      part('crystal', 'hair', (p) => {
        // Six copies of one barbed spoke at steps of 60 degrees make the snow crystal, with i
        // running from 0 to 5. Its bone hangs on the head, so it follows a turn of the head.
        for (let i = 0; i < 6; i++)
          p.at(7, -140, i * 60, () => p.line('M0,0V-13M-4,-11L0,-7L4,-11', lit(L.light, 0.5), 2.6));
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-12, -110, 11, 12],
            [28, -110, 10, 11.6],
          ],
          { kind: 'wild', angry: 0.2 },
        ),
      );
    },
  },

  snowlamp: {
    name: '雪笼石灯',
    land: 'snow',
    gait: 'hop',
    tall: 160,
    eyes: [7, -92],
    face: 0.84,
    bones: { hair: ['torso', 7, -104] },
    draw({ part, face }, L) {
      const stone = tint('#8f93ac', L, 0.16);
      const snow = '#f3f6fc';
      part('feet', 'torso', (p) => {
        // Both legs and the arch between them are a single outline. The slab painted next spans y
        // -56 to -42 and covers the legs' flat top at -44.
        p.form(loop('-34,-44! 48,-44! 44,-34! 50,0! 30,0! 24,-20 7,-26 -10,-20 -16,0! -36,0! -30,-34!'), stone, {
          s: 7,
        });
        p.form(loop('-40,-56! 54,-56! 48,-42! -34,-42!'), stone, { s: 3 });
      });
      part('window', 'torso', (p) => {
        // The wide glow lies behind the window and lights the surroundings, while the smaller one
        // inside the shape brightens the pane itself. The stone posts follow and frame the pane's
        // left and right edges.
        p.glow(7, -80, 74, L.light, 0.7);
        p.form(loop('-30,-106! 44,-106! 48,-54! -34,-54!'), lit(L.light, 0.25), {
          s: 5,
          hi: 3,
          inside: () => p.glow(7, -78, 40, '#fff6d8', 1),
        });
        for (const x of [-31, 45])
          p.form(loop(`${x - 5},-108! ${x + 5},-108! ${x + 5},-52! ${x - 5},-52!`), stone, { s: 2 });
      });
      part('roof', 'hair', (p) => {
        p.form(
          loop('-62,-108! -50,-104 -30,-114 -14,-128! 28,-128! 44,-114 64,-104 76,-108! 66,-94 7,-90 -52,-94'),
          stone,
          { s: 5 },
        );
        // The snow is laid over the stone roof and leaves its lower edge showing between the
        // scallops. It sets its own shade colour, a blue mixed with L.main, rather than relying on
        // the fill alone.
        p.form(
          loop(
            '-58,-110 -38,-124 -18,-142 7,-148 32,-142 52,-124 72,-110 64,-100 54,-108 44,-98 30,-106 18,-100 4,-108 -8,-98 -22,-106 -36,-98 -46,-106',
          ),
          snow,
          { s: 7, hi: 0, shade: mix(L.main, '#9fb4e0', 0.6) },
        );
        p.form(loop('0,-144! 14,-144! 17,-154 7,-168! -3,-154'), L.trim, { s: 2 });
        for (const [x, h] of [
          [-46, 15],
          [-34, 22],
          [54, 20],
          [64, 12],
        ])
          p.form(loop(`${x - 4},-100! ${x + 4},-100! ${x},${h - 100}!`), mix('#dff1ff', L.light, 0.25), {
            s: 1,
            line: 1.4,
          });
      });
      face('torso', (p, mood) => {
        eyes(p, L, mood, [
          [-8, -82, 6, 9],
          [22, -82, 5.6, 8.6],
        ]);
        mouth(p, mood, 8, -67, 6.5);
      });
    },
  },

  magmanewt: {
    name: '熔脊蜥',
    land: 'volcano',
    gait: 'beast',
    tall: 128,
    eyes: [70, -66],
    face: 0.76,
    bones: {
      ...four(-30, 26, -24),
      head: ['torso', 38, -52],
      jaw: ['head', 54, -44],
      tail: ['torso', -44, -44],
      tail2: ['tail', -84, -34],
    },
    draw({ part, face, B }, L) {
      const rock = mix('#4f4259', L.main, 0.24);
      legs(part, B, 'far', rock, 9, { foot: 'claw' });
      // The tail's end section starts at x -78 and the base section ends at -86, both with radius
      // 9, around the joint at -84. Keep that overlap, or the tail would come apart when the joint
      // bends.
      part('tail2', 'tail2', (p) => {
        p.form(limb('-78,-36,9 -100,-36,7 -116,-52,5 -110,-66,0'), rock, { s: 4 });
        // The flame stands by the tapered tip at -110,-66 and comes after the rock, so the tip
        // seems to burn.
        blaze(p, L, -112, -62, 0.85, -8);
      });
      part('tail', 'tail', (p) =>
        p.form(limb('-36,-48,18 -60,-40,13 -86,-34,9'), rock, {
          s: 6,
          inside: () => cracks(p, L, '-70,-46 -64,-38 -68,-28'),
        }),
      );
      part('flames', 'torso', (p) => {
        // The ridge flames start close to the line of the back and are issued before the body,
        // which covers their feet. Their lean eases from -24 at the rear to -4 near the head.
        for (const [x, y, k, d] of [
          [-34, -62, 0.8, -24],
          [-14, -70, 1.05, -14],
          [10, -74, 1.2, -8],
          [32, -72, 0.9, -4],
        ])
          blaze(p, L, x, y, k, d);
      });
      part('body', 'torso', (p) =>
        p.form(loop('-50,-52 -26,-70 8,-76 42,-70 54,-48 38,-24 0,-16 -36,-20 -52,-34'), rock, {
          s: 9,
          hi: 3,
          inside: () =>
            cracks(p, L, '-34,-62 -24,-48 -30,-36 -20,-24', '0,-72 4,-56 -6,-44 2,-28', '26,-66 22,-52 30,-42'),
        }),
      );
      legs(part, B, 'near', rock, 10, { foot: 'claw' });
      // The jaw is issued before the head, so the upper snout covers its hinge side. Its bone is a
      // child of the head: it turns with the head and can also open by itself.
      part('jaw', 'jaw', (p) =>
        p.form(loop('44,-48! 104,-46! 96,-30 68,-24 44,-30'), mix(rock, L.light, 0.35), {
          s: 5,
          inside: () => p.flat(loop('50,-50 100,-48 92,-38 60,-38'), '#6b1230'),
        }),
      );
      part('head', 'head', (p) => {
        p.form(loop('32,-78 56,-90 78,-82 92,-68 110,-60 110,-46! 76,-42 40,-42 26,-56'), rock, {
          s: 8,
          hi: 3,
          inside: () => cracks(p, L, '40,-86 46,-74 40,-64'),
        });
        spikes(p, L.second, [
          [34, -78, -48, 0.9],
          [50, -88, -22, 0.9],
        ]);
        p.flat(disc(101, -57, 2, 2.4), INK);
        // Each tooth is a triangle 8 wide, from y -45 down to -36. The teeth belong to the head
        // piece, so they stay in the upper jaw and do not drop with the lower one.
        for (const x of [74, 88, 100]) p.flat(`M${x - 4},-45L${x + 4},-45L${x},-36Z`, '#fffaf0');
      });
      // A single eye is given because this head is drawn from the side.
      face('head', (p, mood) => eyes(p, L, mood, [[66, -67, 8.5, 9.5]], { kind: 'glow', angry: 0.4 }));
    },
  },

  ashbat: {
    name: '灰烬蝠',
    land: 'volcano',
    gait: 'float',
    wings: 'front',
    high: 46,
    tall: 160,
    eyes: [7, -100],
    face: 0.7,
    bones: { armF: ['torso', -20, -98], armB: ['torso', 34, -98], hair: ['torso', 7, -122], legF: ['torso', 6, -66] },
    draw({ part, face }, L) {
      const ash = mix('#5d5168', L.main, 0.42);
      const wing = (p: Pen, m: number, x: number, c: string) =>
        p.at(
          x,
          -98,
          0,
          () => {
            // The outline has its wing tips at 92,0, 66,16 and 38,28. The finger bones below end
            // at 90,-2, 66,14 and 38,26, just inside them, so a change to one set needs the same
            // change in the other.
            const d = loop('-4,6! 12,-30 40,-58 52,-64! 74,-40 92,0! 76,-4 66,16! 52,4 38,28! 26,12 6,24!');
            // The skin goes down first with its glow inside, and the finger bones are then laid
            // over it so that they read as struts.
            p.form(d, mix(c, L.light, 0.42), { s: 8, hi: 2, inside: () => p.glow(20, 0, 50, L.light, 0.7) });
            for (const q of [
              '0,0,5 24,-34,4.4 52,-64,2.6',
              '50,-62,3 70,-30,2.6 90,-2,0',
              '48,-58,2.6 58,-20,2.4 66,14,0',
              '44,-52,2.4 42,-10,2.4 38,26,0',
            ])
              p.form(limb(q), c, { s: 1, hi: 1, line: 1.6 });
          },
          1,
          m,
        );
      part('wingFar', 'armB', (p) => wing(p, 0.9, 32, dim(ash, 0.1)));
      part('wingNear', 'armF', (p) => wing(p, -1, -18, ash));
      part('feet', 'legF', (p) =>
        p.line('M-4,-68L-6,-54M-12,-50L-6,-55L-1,-50M18,-68L20,-54M14,-50L20,-55L25,-50', dim(ash, 0.3), 5),
      );
      part('ears', 'hair', (p) => {
        // One ear outline is used twice: -1 turns it to the left and 0.92 keeps it facing right
        // but slightly narrower for the far side.
        for (const [m, x] of [
          [-1, -8],
          [0.92, 22],
        ])
          p.at(
            x,
            -116,
            0,
            () =>
              p.form(loop('-10,8! -6,-20 10,-46! 26,-22 20,10!'), ash, {
                s: 4,
                inside: () => p.flat(loop('2,6 2,-16 10,-34 18,-18 14,6'), L.light, 0.65),
              }),
            1,
            m,
          );
      });
      part('body', 'torso', (p) => {
        // The fur is a cluster of nine discs given as x, y and radius: one of 26 fills the middle
        // and eight smaller ones make the bumpy edge.
        p.cloud(
          [
            [-16, -82, 13],
            [30, -82, 13],
            [-4, -70, 13],
            [18, -70, 13],
            [-20, -104, 14],
            [34, -104, 14],
            [-6, -118, 14],
            [20, -118, 14],
            [7, -94, 26],
          ],
          ash,
          { rim: 0 },
        );
        // The lighter chest has no line, rim or highlight, so it blends into the fur instead of
        // looking like a separate plate.
        p.form(loop('7,-118 -18,-112 -24,-94 -8,-80 7,-78 22,-80 38,-94 32,-112'), lit(ash, 0.22), {
          s: 4,
          line: 0,
          rim: 0,
          hi: 0,
        });
        p.form(loop('2,-92! 12,-92! 7,-86!'), INK, { s: 0, rim: 0, line: 1.4 });
      });
      face('torso', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [-9, -100, 8.6, 10],
            [23, -100, 8, 9.6],
          ],
          { kind: 'wild', angry: 0.4 },
        );
        mouth(p, mood, 7, -81, 8, { fangs: 2 });
      });
    },
  },

  kilnpot: {
    name: '窑火罐',
    land: 'volcano',
    gait: 'hop',
    tall: 140,
    eyes: [7, -62],
    face: 0.92,
    bones: { jaw: ['torso', -30, -94], armF: ['torso', -46, -56], armB: ['torso', 60, -56] },
    draw({ part, face }, L) {
      const clay = mix(L.main, '#b9694a', 0.3);
      part('fire', 'torso', (p) => {
        // The outer flames lean 14 degrees to either side, and the taller middle one follows so
        // that it stands in front. Their feet at y -92 lie below the pot's mouth at -96 and are
        // covered by the pot.
        blaze(p, L, -12, -92, 0.9, -14);
        blaze(p, L, 26, -92, 0.9, 14);
        blaze(p, L, 7, -92, 1.15);
      });
      part('lid', 'jaw', (p) => {
        // The lid is drawn flat around its own origin and then placed at 12,-116 with a tilt of
        // -15, which leaves room for the fire. Its bone sits at the left end of the rim, so the
        // lid swings from there.
        p.at(12, -116, -15, () => {
          p.form(loop('-40,0! -30,-16 0,-24 30,-16 40,0! 0,6'), clay, {
            s: 5,
            inside: () => p.line(path('-36,-6 0,-2 36,-6'), L.second, 4),
          });
          p.form(disc(0, -27, 8, 7), L.trim, { s: 2 });
        });
      });
      part('handles', 'torso', (p) => {
        for (const x of [-50, 64])
          p.line(disc(x, -58, 12, 14), dim(clay, 0.6), 11).line(disc(x, -58, 12, 14), clay, 6.6);
      });
      part('pot', 'torso', (p) => {
        for (const x of [-20, 34])
          p.form(loop(`${x - 12},-14! ${x + 12},-14! ${x + 8},0! ${x - 8},0!`), dim(clay, 0.2), { s: 3 });
        p.form(loop('-30,-96! 44,-96! 46,-84 62,-62 62,-34 44,-12 7,-7 -30,-12 -48,-34 -48,-62 -32,-84'), clay, {
          s: 11,
          hi: 3.4,
          inside() {
            p.glow(7, -46, 54, L.light, 0.5);
            p.line(path('-54,-28 7,-20 68,-28'), L.second, 8);
            // Eight small notches, from x -44 to 54 in steps of 14, decorate the band; 68 would
            // fail the test against 66. They follow the band because they lie on top of it.
            for (let x = -44; x < 66; x += 14) p.line(path(`${x - 5},-28 ${x},-22 ${x + 5},-28`), dim(clay, 0.3), 2.2);
            cracks(p, L, '46,-82 38,-70 46,-58', '-36,-76 -28,-66');
          },
        });
        p.form(limb('-35,-96,6 7,-92,6 49,-96,6'), lit(clay, 0.14), { s: 3 });
      });
      face('torso', (p, mood) => {
        p.glow(7, -56, 34, L.light, 0.4);
        eyes(
          p,
          L,
          mood,
          [
            [-11, -59, 8.4, 9.6],
            [25, -59, 7.6, 9.2],
          ],
          { kind: 'glow', angry: 0.3 },
        );
        // The mouth is a fixed glowing slit, so on this face just the eyes respond to the mood.
        p.flat(loop('-8,-42! 0,-38 7,-43! 14,-38 22,-42! 16,-32 -2,-32'), lit(L.light, 0.5));
      });
    },
  },
};
