// What stayed behind in the ruins and still plays its part.

import { dim, disc, limb, lit, loop, mix, type Pen, path, poly } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { MonsterKind } from './kind.ts';
import { eyes, feather, mouth, seams } from './kit.ts';

/**
 * Each entry holds the measurements and bones of one monster together with a draw function that
 * paints it. A bone is a parent name and a pivot point, with y running negative upward from the
 * ground at 0. Inside draw, part ties a painted piece to a bone and face does the same for
 * features that take a mood, so the pieces can move with their bones. The calls run from the
 * farthest piece to the nearest, and their order must be kept for the overlaps to work.
 */
export const RUINS: Record<string, MonsterKind> = {
  hollowmail: {
    name: '空甲卫',
    land: 'ruins',
    gait: 'walk',
    tall: 204,
    eyes: [8, -164],
    face: 0.84,
    bones: {
      legF: ['hips', -18, -72],
      legB: ['hips', 22, -72],
      torso: ['hips', 3, -78],
      head: ['torso', 6, -138],
      armF: ['torso', -36, -124],
      armB: ['torso', 42, -124],
      weaponB: ['armB', 60, -70],
      cape: ['torso', -4, -132],
      hair: ['head', 4, -190],
    },
    // Shapes are given in figure coordinates, not measured from their bone. The blade is placed at
    // 60, -70, which repeats the weaponB pivot, so a change to one has to be made to the other as
    // well.
    draw({ part, face }, L) {
      const mail = mix(L.steel, L.main, 0.2);
      const dark = '#241a3e';
      part('cape', 'cape', (p) =>
        p.form(
          loop('-32,-132! 34,-132! 30,-60 12,-26! 2,-40 -14,-16! -24,-36 -44,-14! -48,-34 -66,-24! -56,-80'),
          L.main,
          {
            s: 8,
            inside: () => seams(p, L.main, '-22,-120 -36,-70 -42,-30', '-4,-110 -10,-60 -12,-28'),
          },
        ),
      );
      part('blade', 'weaponB', (p) => {
        // Within this block 0, 0 is the grip and the whole sword leans by 14 degrees. Hilt and
        // blade meet at y -18, and the guard is painted last to cover that joint.
        p.at(60, -70, 14, () => {
          p.form(limb('0,26,3.4 0,-18,3.4'), L.leather, { s: 1.4 });
          p.form(loop('-7,-18! 8,-18! 12,-70 8,-112 0,-126! -6,-100 -12,-84! -6,-60'), L.steel, {
            s: 4,
            hi: 2.4,
            inside: () => p.line('M0,-20V-112', L.light, 3, 0.8),
          });
          p.form(limb('-15,-18,4.4 15,-18,4.4'), L.trim, { s: 2 });
        });
      });
      // The arm comes after the blade so that the hand, a disc centred on the weaponB pivot,
      // closes over the grip.
      part('armBack', 'armB', (p) => {
        p.form(limb('42,-122,11 54,-98,10 60,-74,10'), dim(mail, 0.25), { s: 4 });
        p.form(disc(60, -70, 10), dim(mail, 0.2), { s: 3 });
      });
      // Both legs share one shape and differ in x and k. The back leg comes first and is dimmed by
      // 0.28, while the front one has k 0.
      for (const [bone, x, k] of [
        ['legB', 22, 0.28],
        ['legF', -18, 0],
      ] as const)
        part(bone, bone, (p) => {
          p.form(limb(`${x},-74,13 ${x},-44,12 ${x + 1},-18,11`), dim(mail, k), { s: 5 });
          p.form(disc(x + 2, -42, 10, 9), dim(L.trim, k), { s: 3 });
          // The foot reaches further forward than back, which makes the figure face right. For x
          // -18 it runs from -31 at the heel to 7 at the toe, with its sole at y 0.
          p.form(loop(`${x - 13},-16! ${x + 12},-18! ${x + 25},-6 ${x + 25},0! ${x - 13},0!`), dim(mail, k), { s: 4 });
        });
      part('body', 'torso', (p) => {
        // The skirt goes under the breastplate. It starts at -80 and the plate ends at -76, so the
        // overlap hides its upper edge even though both are separate forms.
        p.form(loop('-30,-80! 36,-80! 40,-54 24,-48! 14,-56 4,-46! -8,-56 -20,-48! -34,-54'), L.second, { s: 4 });
        p.form(loop('-40,-134 -10,-142 20,-142 48,-134 44,-104 34,-76! -28,-76! -38,-104'), mail, {
          s: 9,
          hi: 3.2,
          inside: () => {
            // This ridge runs from -146 to -70, past the plate at both ends, and relies on inside
            // to hold it to the outline.
            p.line('M5,-146V-70', dim(mail, 0.45), 2.4);
            p.line(path('-44,-100 5,-88 50,-100'), L.trim, 3.4);
          },
        });
        emblem(p, L, 5, -112, 0.66);
      });
      part('armFront', 'armF', (p) => {
        p.form(limb('-38,-122,12 -50,-98,11 -48,-72,10'), mail, { s: 4 });
        p.form(disc(-47, -66, 11), mail, { s: 3 });
        p.form(loop('-22,-140! -46,-144 -62,-126 -60,-108! -42,-112 -24,-118!'), mail, { s: 5, hi: 2.8 });
        p.form(limb('-60,-109,3 -42,-112,3 -25,-119,3'), L.trim, { s: 1 });
      });
      part('plume', 'hair', (p) =>
        p.form(loop('6,-192! 0,-216 -26,-222 -54,-202 -62,-170! -44,-184 -36,-172! -26,-192 -10,-190'), L.light, {
          s: 5,
        }),
      );
      part('head', 'head', (p) => {
        // The glow is laid down before the opaque helmet, so what remains visible of it is the rim
        // of light around the outline.
        p.glow(12, -160, 50, L.light, 0.5);
        p.form(loop('4,-200 -26,-188 -36,-160 -28,-136 10,-128! 44,-138 50,-162 40,-188'), mail, { s: 8, hi: 3.2 });
        // The opening must span both eyes, which face places at x 1 and 31 on y -160. It runs from
        // x -12 to 46 there, with shading turned off so that it reads as a hole.
        p.form(loop('-12,-170! 14,-176 46,-170! 44,-150 18,-148! 16,-132! 8,-132! 8,-148! -12,-150'), dark, {
          s: 0,
          rim: 0,
          hi: 0,
          stroke: L.trim,
          line: 3,
        });
        p.line(path('6,-201 14,-186 15,-176'), L.trim, 4.4);
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [1, -160, 7.6, 7],
            [31, -160, 6.8, 6.8],
          ],
          { kind: 'glow', angry: 0.35 },
        ),
      );
    },
  },

  chestmimic: {
    name: '噬宝匣',
    land: 'ruins',
    gait: 'hop',
    tall: 136,
    eyes: [9, -84],
    face: 0.95,
    bones: { jaw: ['torso', -48, -56] },
    // The lid, throat and eyes hang on jaw, while the box belongs to torso. The jaw pivot at -48,
    // -56 is next to the upper back corner of the box, so turning that bone opens the lid like a
    // hinge.
    draw({ part, face }, L) {
      const wood = mix('#94592f', L.main, 0.16);
      // Rows are 13 apart and y1 itself is excluded. From -122 to -84 this gives lines at -122,
      // -109 and -96. They run wider than the chest, so call it from within inside.
      const grain = (p: Pen, y0: number, y1: number) => {
        for (let y = y0; y < y1; y += 13) p.line(`M-70,${y}H80`, dim(wood, 0.4), 2, 0.8);
      };
      // The sign of long decides which way a tooth points: the lid passes 15 for teeth that hang
      // down, the box -14 for teeth that stand up.
      const tooth = (p: Pen, x: number, y: number, long: number, k = 1) =>
        p.form(`M${x - 6 * k},${y}L${x + 6 * k},${y}L${x},${y + long}Z`, '#fffaf0', { s: 1, rim: 0, hi: 0, line: 1.6 });
      part('throat', 'jaw', (p) => {
        p.form(loop('-48,-62! 62,-62! 64,-84! -44,-84!'), '#4a1230', { s: 0, rim: 0, hi: 0 });
        p.glow(10, -64, 46, L.light, 0.9);
      });
      part('lid', 'jaw', (p) => {
        p.form(loop('-52,-78! 68,-84! 66,-112 50,-128 8,-130 -34,-124 -50,-108'), wood, {
          s: 9,
          hi: 3.2,
          inside: () => {
            grain(p, -122, -84);
            // The straps use the same x values, -32 and 46, as those on the box, so that the bands
            // line up across lid and box.
            for (const x of [-32, 46]) p.line(path(`${x},-134 ${x + 2},-76`), L.trim, 10);
          },
        });
        p.form(limb('-54,-79,5 8,-82,5 70,-86,5'), L.trim, { s: 2 });
        // The lower edge of the lid rises to the right, and the roots follow it: x -40 gives y -78
        // and x 60 gives y -83.
        for (const x of [-40, -22, -4, 26, 44, 60]) tooth(p, x, -78 - (x + 40) * 0.05, 15);
      });
      face('jaw', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-8, -104, 10.5, 11],
            [26, -106, 9.6, 10.6],
          ],
          { kind: 'wild', angry: 0.4 },
        ),
      );
      part('box', 'torso', (p) => {
        p.form(loop('-50,-56! 64,-56! 60,-4! -46,-4!'), wood, {
          s: 9,
          hi: 3,
          inside: () => {
            grain(p, -44, 0);
            for (const x of [-32, 46]) p.line(`M${x},-60V0`, L.trim, 10);
          },
        });
        // The coins are painted before the rim, which then hides their lower halves and makes them
        // look heaped inside. The space between x -20 and 34 is left for the tongue.
        for (const [x, y, r] of [
          [-34, -58, 7],
          [-20, -61, 7],
          [34, -60, 7],
          [48, -58, 6.4],
        ])
          p.form(disc(x, y, r, r * 0.8), '#ffd45e', { s: 2, rim: 0, line: 1.7 });
        // Here the teeth come before the rim, so the rim covers their roots. On the lid the order
        // is reversed.
        for (const x of [-40, -8, 24, 56]) tooth(p, x, -54, -14);
        p.form(limb('-53,-55,5 7,-53,5 67,-55,5'), L.trim, { s: 2 });
        for (const x of [-44, 58])
          p.form(loop(`${x - 9},-12! ${x + 9},-12! ${x + 9},0! ${x - 9},0!`), L.trim, { s: 2 });
        p.gem(7, -32, 8, L.light);
        p.form(loop('-4,-64 18,-64 26,-44 20,-22 6,-18 0,-36'), '#e0607a', {
          s: 4,
          rim: 0,
          line: 1.8,
          inside: () => p.line(path('8,-62 14,-44 13,-26'), '#a83a5c', 2.4),
        });
      });
    },
  },

  maskdancer: {
    name: '哭笑面',
    land: 'ruins',
    gait: 'float',
    high: 30,
    tall: 190,
    eyes: [8, -144],
    face: 0.86,
    bones: {
      head: ['torso', 8, -106],
      armF: ['torso', -24, -100],
      armB: ['torso', 40, -100],
      tail: ['torso', 6, -72],
      hair: ['head', 8, -170],
      cape: ['torso', 8, -104],
    },
    draw({ part, face }, L) {
      const robe = L.main;
      // The sleeve is drawn once, reaching right from a shoulder at 0, 0, and m scales it
      // sideways. With m 0.92 the far one is slightly narrower; with m -1 the near one is
      // mirrored, so its edge at 66 lands at -22 - 66 = -88.
      const sleeve = (p: Pen, m: number, x: number, c: string) =>
        p.at(
          x,
          -100,
          0,
          () => {
            p.form(loop('-4,-9! 22,-18 44,-34! 66,-8 62,22 54,40! 40,22 22,14 -4,10!'), c, {
              s: 6,
              inside: () => p.line(path('42,-38 64,-8 54,44'), L.second, 7),
            });
            p.form(loop('46,-34 56,-46 66,-44 66,-32 56,-24!'), '#fff1e0', { s: 2 });
          },
          1,
          m,
        );
      part('sleeveFar', 'armB', (p) => sleeve(p, 0.92, 38, dim(robe, 0.2)));
      part('hem', 'tail', (p) => {
        p.form(loop('-14,-84! 30,-84! 42,-50 32,-22! 22,-36 10,-8! 0,-34 -14,-18! -16,-40 -34,-34! -26,-60'), robe, {
          s: 7,
          inside: () => seams(p, robe, '0,-78 -4,-50 -12,-26', '18,-78 22,-50 28,-30'),
        });
        p.form(limb('-16,-82,5 8,-78,5 32,-82,5'), L.second, { s: 2 });
      });
      part('body', 'torso', (p) =>
        p.form(loop('-24,-108 8,-116 42,-108 36,-88 30,-78! -14,-78! -20,-88'), robe, {
          s: 6,
          inside: () => {
            p.line(path('-14,-116 8,-92 10,-74'), L.second, 6);
            p.line(path('34,-116 16,-94 10,-74'), L.second, 6);
          },
        }),
      );
      part('sleeveNear', 'armF', (p) => sleeve(p, -1, -22, robe));
      part('ribbons', 'hair', (p) => {
        p.form(limb('-26,-150,5 -54,-158,5 -62,-136,4.4 -82,-132,0'), L.light, { s: 2 }).form(
          limb('-24,-142,5 -48,-134,4.6 -56,-112,4 -72,-106,0'),
          L.second,
          { s: 2 },
        );
        // Each gem is moved sideways by 0.42 of the tilt to stay on its leaning feather. A tilt of
        // -26 at x -14 puts it at about -24.9, and the upright one keeps x 8.
        for (const [x, d] of [
          [-14, -26],
          [8, 0],
          [30, 26],
        ]) {
          feather(p, L.main, x, -168, d, 36, 9);
          p.gem(x + d * 0.42, -188, 3, L.light);
        }
      });
      part('mask', 'head', (p) => {
        const d = loop('8,-184 -24,-174 -36,-144 -26,-114 8,-98! 42,-114 52,-144 40,-174');
        p.form(d, '#fff4e2', {
          s: 8,
          hi: 3,
          inside: () => {
            // The rectangle colours the right half from x 9 outward and is far larger than the
            // mask, so it has to stay within inside. The line after it covers the seam.
            p.flat(poly('9,-190 60,-190 60,-90 9,-90'), mix(L.main, L.light, 0.4));
            p.line('M9,-190V-92', dim(L.trim, 0.2), 3);
          },
        });
        p.line(path('-24,-166 8,-176 40,-166'), L.trim, 3.6);
        p.flat(disc(-20, -124, 6.4, 4.6), '#e8607a', 0.6);
        p.flat(loop('30,-130! 35,-120 30,-114 25,-120'), lit(L.light, 0.6));
      });
      // A call to eyes takes a single mood, so each eye has its own. When calm, the left eye
      // laughs and the right one is shut; in other moods both share the mood. The mouth below does
      // not depend on it.
      face('head', (p, mood) => {
        eyes(p, L, mood === 'calm' ? 'joy' : mood, [[-9, -142, 9, 9]]);
        eyes(p, L, mood === 'calm' ? 'shut' : mood, [[28, -142, 8, 9]], { ink: '#2a1436' });
        const m = loop('-12,-122! 8,-116 28,-124! 20,-108 -2,-107');
        p.flat(m, '#4a1230');
      });
    },
  },

  tomewing: {
    name: '残页书',
    land: 'ruins',
    gait: 'float',
    wings: 'front',
    high: 56,
    tall: 156,
    eyes: [7, -100],
    face: 0.9,
    bones: { armF: ['torso', 2, -100], armB: ['torso', 12, -100], tail: ['torso', 7, -70], hair: ['torso', 7, -120] },
    draw({ part, face }, L) {
      const page = '#fbeed2';
      // One half of the open book, drawn outward from the spine at x 0. As with the dancer's
      // sleeve, m mirrors or narrows it. The dimming k reaches the cover alone; the pages look the
      // same on both sides.
      const half = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -100,
          0,
          () => {
            p.form(loop('-2,32! 30,22 62,10 84,2! 80,-52! 54,-48 26,-38 -2,-28!'), dim(L.main, k), { s: 5 });
            // Three sheets are stacked from the bottom up. Each lies 6 higher and is lighter than
            // the last, which leaves the lower edge of the sheet beneath in view.
            for (const [dy, c] of [
              [0, dim(page, 0.2)],
              [-6, dim(page, 0.08)],
              [-12, page],
            ] as const)
              p.form(
                loop(
                  `0,${34 + dy}! 26,${18 + dy} 54,${14 + dy} 76,${2 + dy}! 72,${-40 + dy}! 50,${-34 + dy} 22,${-36 + dy} 0,${-22 + dy}!`,
                ),
                c,
                { s: 4, rim: 1.6, line: 1.8 },
              );
            for (const y of [-32, -22, -12])
              p.line(path(`40,${y} 54,${y - 3} 66,${y - 7}`), mix(L.main, page, 0.3), 2.6, 0.8);
          },
          1,
          m,
        );
      part('ribbon', 'tail', (p) => {
        p.form(limb('4,-72,5 -2,-52,4.6 8,-34,4.6 2,-20,4'), L.light, { s: 2 });
        p.form(limb('14,-72,4 22,-56,4 16,-40,0'), L.second, { s: 2 });
      });
      part('halfFar', 'armB', (p) => half(p, 0.94, 8, 0.2));
      part('halfNear', 'armF', (p) => half(p, -1, 6, 0));
      // The spine follows both halves because it has to hide the line where their inner edges
      // meet.
      part('spine', 'torso', (p) => {
        p.form(limb('7,-130,6 7,-66,6'), L.trim, { s: 2 });
        p.glow(7, -100, 60, L.light, 0.45);
      });
      part('letters', 'hair', (p) => {
        // Each emblem is drawn at 0, 0 inside p.at, so that r tilts it about its own centre and
        // not about the figure's origin.
        for (const [x, y, r, k] of [
          [-26, -158, -12, 0.5],
          [8, -170, 6, 0.7],
          [40, -156, 14, 0.5],
        ])
          p.at(x, y, r, () => emblem(p, L, 0, 0, k));
      });
      face('torso', (p, mood) => {
        // The eyes sit at -15 and 29, each 22 away from the spine at x 7, where the mouth is
        // centred too. Shift all three together.
        eyes(
          p,
          L,
          mood,
          [
            [-15, -104, 8, 10.5],
            [29, -104, 7.4, 10],
          ],
          { angry: 0.25 },
        );
        mouth(p, mood, 7, -84, 9, { fangs: 2 });
      });
    },
  },
};
