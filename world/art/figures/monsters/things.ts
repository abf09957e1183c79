// Things of wax, paper, tile and silk that woke up in the high city when the lamps went out.

import { dim, disc, limb, lit, loop, mix, type Pen, path, poly } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { MonsterKind } from './kind.ts';
import { blaze, eyes, INK, mouth, seams, tint } from './kit.ts';

/**
 * Describes five city monsters as fixed traits plus a draw function that paints them from a
 * palette L. Draw hands named pieces to part and the features to face; each piece names the bone
 * that carries it and gives a callback that paints on a pen, and the face callback also receives
 * the mood. Coordinates belong to the whole figure, with the ground near y 0 and up negative, so a
 * bone's point and the shapes it carries must be moved together. Pieces are issued from back to
 * front and later ones hide the raw ends of earlier ones, so the order of the part calls matters.
 */
export const THINGS: Record<string, MonsterKind> = {
  candle: {
    name: '蜡泪团',
    land: 'city',
    gait: 'hop',
    melts: true,
    tall: 120,
    eyes: [4, -50],
    face: 0.88,
    bones: { hair: ['torso', 2, -84] },
    draw({ part, face }, L) {
      const wax = mix('#fff0d4', L.main, 0.3);
      // The second tone is mixed from wax rather than from the fixed cream, so body and drips stay
      // related when the palette changes.
      const rich = mix(wax, L.main, 0.5);
      part('dish', 'torso', (p) => {
        // The ring handle is stroked twice on the same disc: the dark 7.5 pass shows as an edge of
        // 1.75 on each side of the 4 wide trim pass. It spans x -78 to -54, and the dish, which
        // starts at -64, is painted afterwards to cover its inner side.
        p.line(disc(-66, -11, 12, 10), dim(L.trim, 0.5), 7.5).line(disc(-66, -11, 12, 10), L.trim, 4);
        p.form(loop('-64,-14! 66,-14! 58,0 40,4 -38,4 -56,0'), L.trim, { s: 4 });
      });
      part('flame', 'hair', (p) => {
        // The wick starts at y -80, below the body's top edge at -88. The body comes later and
        // hides that foot, so the wick seems to rise out of the wax; issuing the flame after the
        // body would lay the whole wick on the front.
        p.line(path('2,-80 1,-90 4,-97'), INK, 4.5);
        blaze(p, L, 3, -96, 1.05);
      });
      part('body', 'torso', (p) => {
        p.form(
          loop(
            '0,-88 -24,-84 -35,-64 -41,-40 -54,-22 -57,-10 -40,-5 -20,-9 0,-4 22,-8 42,-4 58,-10 54,-24 44,-42 38,-64 27,-84',
          ),
          wax,
          {
            s: 9,
            hi: 3,
            inside: () => p.glow(4, -84, 46, L.light, 0.75),
          },
        );
        // the melted rim runs down in tears
        p.form(
          loop(
            '0,-91 -25,-86 -33,-70 -32,-54 -27,-49 -22,-56 -19,-66 -12,-69 -7,-64 -5,-58 1,-58 4,-66 12,-70 20,-66 23,-48 25,-36 30,-33 35,-40 36,-66 26,-86',
          ),
          rich,
          { s: 4, hi: 2.4 },
        );
        // The bright pool covers y -89.6 to -80.4, across the top edge of both wax shapes, so it
        // has to follow them.
        p.form(disc(2, -85, 17, 4.6), lit(L.light, 0.5), { s: 0, rim: 0, hi: 0, line: 1.6 });
        p.form(loop('-46,-26 -52,-12 -47,-5 -41,-12'), rich, { s: 2, rim: 0, line: 1.6 });
      });
      face('torso', (p, mood) => {
        eyes(p, L, mood, [
          [-9, -38, 6.5, 9],
          [21, -38, 6, 8.5],
        ]);
        mouth(p, mood, 7, -24, 8, { fangs: 1 });
        p.flat(disc(-22, -27, 6, 3.6), L.main, 0.45).flat(disc(33, -27, 5, 3.4), L.main, 0.45);
      });
    },
  },

  lampion: {
    name: '裂口灯',
    land: 'city',
    gait: 'float',
    high: 46,
    tall: 180,
    eyes: [6, -112],
    face: 0.98,
    bones: { jaw: ['torso', -34, -84], tail: ['jaw', 4, -54], armF: ['torso', -44, -92], armB: ['torso', 48, -92] },
    draw({ part, face }, L) {
      const paper = mix(mix(L.light, '#ffdf9a', 0.25), L.main, 0.2);
      // Ribs run from -w to w + 8, which centres them on x 4, and sag by 5 in the middle. With w
      // 52 a rib goes from -52 to 60, past the head's sides at -47 and 56, so it reaches the
      // paper's edge on both sides.
      const ribs = (p: Pen, ys: number[], w: number) =>
        ys.forEach((y) => p.line(path(`-${w},${y} 4,${y + 5} ${w + 8},${y}`), dim(paper, 0.42), 2, 0.7));
      // The streamers hang on the tail bone, whose parent is the jaw, so they follow the jaw when
      // it moves. They start near y -55, behind the jaw piece that is painted later.
      part('tail', 'tail', (p) => {
        p.form(limb('4,-56,6 -4,-38,5 2,-22,4 -8,-4,0'), L.second, { s: 2 });
        p.form(limb('-14,-54,5 -24,-40,4 -18,-26,3.4 -28,-14,0'), L.main, { s: 2 });
        p.form(limb('22,-54,5 18,-38,4 26,-26,3.4 18,-12,0'), L.main, { s: 2 });
      });
      part('throat', 'torso', (p) => {
        p.glow(4, -96, 96, L.light, 0.7);
        // This dark strip from y -100 to -72 backs the tear between the two halves. The head's
        // lower teeth end between -99 and -91 and the jaw's upper ones between -88 and -77, so
        // without it the gap would show whatever lies behind the lantern.
        p.form(loop('-40,-100! 50,-100! 46,-72! -36,-72!'), '#4a1230', {
          rim: 0,
          hi: 0,
          inside: () => p.glow(6, -76, 40, L.light, 1),
        });
      });
      part('jaw', 'jaw', (p) => {
        // the lower half hangs on the tear like a jaw
        p.form(
          loop('-45,-86! -32,-78! -20,-86! -6,-77! 8,-85! 22,-77! 36,-86! 54,-88! 50,-66 34,-52! -26,-52! -42,-66'),
          paper,
          {
            s: 7,
            hi: 2.6,
            inside: () => {
              p.glow(6, -84, 40, '#fff3c8', 0.9);
              ribs(p, [-70], 46);
            },
          },
        );
        p.form(loop('-27,-55! 35,-55! 30,-45! -22,-45!'), dim(L.leather, 0.3), { s: 2, hi: 1.6 });
        // The tongue belongs to the jaw piece, so it drops together with the lower half and not
        // with the head.
        p.form(loop('-6,-80 14,-80 22,-66 14,-58 2,-62'), '#e0607a', { s: 3, rim: 0, line: 1.6 });
      });
      part('hands', 'armF', (p) =>
        p.form(limb('-44,-92,4 -62,-84,4 -66,-98,3.4 -60,-106,0'), dim(L.leather, 0.1), { s: 2 }),
      );
      part('handsFar', 'armB', (p) =>
        p.form(limb('50,-92,4 68,-86,4 74,-100,3.4 69,-108,0'), dim(L.leather, 0.1), { s: 2 }),
      );
      part('head', 'torso', (p) => {
        // The feet of the carrying handle stop at y -160, inside the cap that spans -166 to -152.
        // The cap is painted last and covers them.
        p.line(path('-10,-160 -8,-180 18,-180 18,-160'), dim(L.trim, 0.55), 8).line(
          path('-10,-160 -8,-180 18,-180 18,-160'),
          L.trim,
          4,
        );
        p.form(
          loop(
            '-28,-156! 36,-156! 54,-132 56,-98! 42,-92! 28,-99! 13,-91! -2,-99! -16,-91! -30,-99! -47,-96! -46,-132',
          ),
          paper,
          {
            s: 9,
            hi: 3,
            inside: () => {
              p.glow(6, -116, 56, '#fff3c8', 0.95);
              ribs(p, [-142, -106], 52);
            },
          },
        );
        p.form(loop('-34,-166! 42,-166! 36,-152! -28,-152!'), dim(L.leather, 0.3), { s: 3, hi: 1.8 });
        p.form(limb('-33,-153,3 41,-153,3'), L.trim, { s: 1, hi: 1 });
      });
      face('torso', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-12, -122, 10, 12],
            [26, -122, 8.5, 11],
          ],
          { kind: 'wild', angry: 0.25 },
        ),
      );
    },
  },

  tileguard: {
    name: '瓦当卫',
    land: 'city',
    gait: 'walk',
    tall: 196,
    eyes: [9, -148],
    face: 0.88,
    bones: {
      legF: ['hips', -24, -44],
      legB: ['hips', 26, -44],
      torso: ['hips', 2, -48],
      head: ['torso', 6, -118],
      armF: ['torso', -50, -108],
      armB: ['torso', 54, -106],
    },
    draw({ part, face }, L) {
      const tile = mix(L.main, '#59618c', 0.35);
      const stone = tint('#a9a4b4', L, 0.12);
      // Lays tiles 16 wide at a pitch of 14, so neighbours overlap by 2. The end x1 is inclusive
      // but is hit only when the span is a multiple of 14: from -28 to 32 the centres are -28,
      // -14, 0, 14 and 28.
      const rowOf = (p: Pen, x0: number, x1: number, y: number, c: string) => {
        for (let x = x0; x <= x1; x += 14)
          p.form(loop(`${x - 8},${y - 13}! ${x + 8},${y - 13}! ${x + 8},${y} ${x},${y + 7} ${x - 8},${y}`), c, {
            s: 3,
            hi: 1.6,
            rim: 0,
            line: 1.7,
          });
      };
      // Builds an arm from three shrinking plates and a stone fist. Each plate reaches from y - 10
      // to y + 12, so the first ends at -88 while the second begins at -94; going downwards, each
      // plate covers the tip of the one above it.
      const arm = (p: Pen, x: number, c: string, st: string) => {
        for (const [y, r] of [
          [-100, 17],
          [-84, 15.5],
          [-68, 14],
        ])
          p.form(
            loop(
              `${x - r},${y - 10}! ${x + r},${y - 10}! ${x + r * 0.9},${y + 6} ${x},${y + 12} ${x - r * 0.9},${y + 6}`,
            ),
            c,
            { s: 4 },
          );
        p.form(loop(`${x - 15},-58! ${x + 13},-60! ${x + 19},-42 ${x + 12},-28 ${x - 12},-27 ${x - 19},-42`), st, {
          s: 5,
        });
        seams(p, st, `${x - 4},-28 ${x - 3},-40`, `${x + 6},-28 ${x + 6},-40`);
      };
      part('armBack', 'armB', (p) => arm(p, 58, dim(tile, 0.25), dim(stone, 0.25)));
      // The const assertion keeps each tuple's types apart. Without it bone and x would both widen
      // to string or number, and the arithmetic on x would no longer type-check. k is the dimming,
      // so the far leg gets 0.25 and the near leg stays at full colour.
      for (const [bone, x, k] of [
        ['legB', 26, 0.25],
        ['legF', -24, 0],
      ] as const)
        part(bone, bone, (p) => {
          p.form(loop(`${x - 15},-50! ${x + 15},-50! ${x + 17},-14! ${x - 16},-14!`), dim(stone, k), { s: 5 });
          p.form(loop(`${x - 20},-18! ${x + 22},-18! ${x + 27},0! ${x - 21},0!`), dim(tile, k), { s: 4 });
        });
      part('body', 'torso', (p) => {
        p.form(loop('-50,-116! 56,-116! 46,-62 36,-42! -32,-42! -42,-62'), dim(tile, 0.35), { s: 8 });
        // Rows go from the lowest upwards so that each one's points hang over the row beneath: the
        // row at -64 reaches down to -57, while the row at -50 starts at -63.
        for (const [y, a, b] of [
          [-50, -28, 32],
          [-64, -35, 38],
          [-78, -42, 46],
          [-92, -42, 48],
        ])
          rowOf(p, a, b, y, y % 4 ? tile : mix(tile, L.second, 0.22));
        // the round end tile carries the camp's sign
        p.form(disc(6, -78, 19), stone, { s: 4 });
        p.line(disc(6, -78, 14), dim(stone, 0.4), 1.8);
        emblem(p, L, 6, -78, 0.62);
      });
      part('armFront', 'armF', (p) => arm(p, -54, tile, stone));
      part('head', 'head', (p) => {
        p.form(loop('-28,-156! 46,-156! 44,-120 34,-112 -16,-112 -27,-120'), stone, { s: 6 });
        // A dark recess for the glowing eyes. Its top at y -150 lies under the roof's lower edge,
        // so the roof has to be painted after it.
        p.flat(loop('-16,-150! 40,-150! 38,-124 -12,-124'), '#241a3e');
        // a roof for a helmet, with turned-up eaves
        p.form(
          loop(
            '-54,-162! -40,-158 -24,-168 -8,-184! 26,-184! 42,-168 58,-158 72,-162! 64,-146 44,-143 9,-146 -26,-143 -46,-146',
          ),
          tile,
          {
            s: 6,
            hi: 3,
            inside: () => {
              // The upper ends are pulled towards x 9 by the factor 0.45, so the lines fan out
              // like roof battens: x -32 starts at -9.45 and x 50 at 27.45. They begin at -186,
              // just above the ridge at -184, to leave no gap there.
              for (const x of [-32, -16, 0, 18, 34, 50])
                p.line(path(`${9 + (x - 9) * 0.45},-186 ${x},-142`), dim(tile, 0.5), 2.4);
            },
          },
        );
        p.form(limb('-14,-185,5 9,-188,5 32,-185,5'), L.trim, { s: 2 });
        p.gem(9, -190, 5, L.light);
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-1, -136, 8, 8],
            [27, -136, 7, 7.6],
          ],
          { kind: 'glow', angry: 0.3 },
        ),
      );
    },
  },

  parasol: {
    name: '独脚伞',
    land: 'city',
    gait: 'hop',
    tall: 196,
    eyes: [8, -116],
    face: 0.92,
    bones: { armF: ['torso', -30, -88], armB: ['torso', 44, -88], jaw: ['torso', 10, -82] },
    draw({ part, face }, L) {
      const silk = L.main;
      // The leg starts at y -66, above the canopy's hem, and the canopy painted later hides that
      // end. Leg and canopy share the torso bone, so they hop as one piece.
      part('foot', 'torso', (p) => {
        p.form(limb('5,-66,7 6,-30,6 5,-10,6.4'), L.leather, { s: 3 });
        p.form(loop('-14,-7! 24,-7! 27,0! -16,0!'), dim(L.leather, 0.3), { s: 2 });
        p.line(path('-4,-8 6,-16 16,-8'), L.second, 4);
      });
      for (const [bone, d] of [
        ['armB', '46,-90,5 66,-80,4.6 78,-94,5 80,-102,0'],
        ['armF', '-32,-90,5 -52,-78,4.6 -60,-62,5 -58,-54,0'],
      ])
        part(bone, bone, (p) => p.form(limb(d), mix(silk, L.leather, 0.5), { s: 2 }));
      part('canopy', 'torso', (p) => {
        p.form(
          loop(
            '7,-186! -8,-166 -28,-126 -46,-76 -52,-58! -40,-64 -28,-54! -12,-62 4,-50! 20,-62 34,-54! 48,-64 62,-58! 56,-78 40,-126 22,-166',
          ),
          silk,
          {
            s: 10,
            hi: 3.2,
            inside() {
              // The three coloured panels meet at the tip and leave bare silk between x -38 and
              // -14 and between 22 and 46. The shade on the right goes over the panels but under
              // the ribs, which keeps the ribs at an even strength.
              p.flat(poly('7,-190 -14,-50 22,-50'), L.second);
              p.flat(poly('7,-190 -66,-50 -38,-50'), L.second, 0.85).flat(poly('7,-190 46,-50 72,-50'), L.second, 0.85);
              p.fade(poly('30,-190 80,-190 80,-40 26,-40'), dim(silk, 0.6), dim(silk, 0.6), { o1: 0.25, o2: 0.4 });
              // The ribs end on the inner edges of the panels, so the two sets of numbers must
              // change together. The middle point uses 0.55 instead of a half, which bows each rib
              // slightly outwards: x -38 passes through -17.75 at mid height.
              for (const x of [-38, -14, 22, 46])
                p.line(path(`7,-188 ${7 + (x - 7) * 0.55},-120 ${x},-50`), dim(silk, 0.55), 2);
            },
          },
        );
        p.form(loop('1,-182! 14,-182! 11,-200 7,-208! 3,-200'), L.trim, { s: 2 });
        p.form(limb('-10,-168,4 7,-164,4 24,-168,4'), L.trim, { s: 1.6 });
        for (const x of [-52, 62]) p.gem(x, -56, 3.6, L.light);
      });
      face('torso', (p, mood) => {
        // Calm and fierce give a wide eye of 18 by 19 on a pale disc; other moods drop the disc
        // and flatten the eye to 15 by 12. The mouth and tongue below ignore the mood.
        const open = mood === 'calm' || mood === 'fierce';
        if (open) p.form(disc(8, -112, 22, 23), '#fff6de', { s: 4, rim: 0 });
        eyes(p, L, mood, [[8, -111, open ? 18 : 15, open ? 19 : 12]], { kind: 'wild', angry: 0.1 });
        p.flat(loop('-16,-80! 8,-74 32,-80! 24,-66 -6,-66'), '#4a1230');
        p.form(loop('2,-74! 20,-74! 24,-56 17,-42 8,-42 4,-54'), '#e0607a', { s: 3, rim: 0, line: 1.8 });
      });
    },
  },

  kiteserpent: {
    name: '纸鸢蛇',
    land: 'city',
    gait: 'float',
    high: 50,
    tall: 190,
    eyes: [38, -124],
    face: 0.8,
    bones: {
      head: ['torso', 24, -112],
      tail: ['torso', -4, -96],
      tail2: ['tail', -42, -72],
      tail3: ['tail2', -66, -106],
      armF: ['head', 2, -122],
      armB: ['head', 74, -122],
    },
    draw({ part, face }, L) {
      // Draws a bow around its own origin, so callers give just a place and an angle. The knot
      // goes last because it covers the point where both wings meet.
      const bow = (p: Pen, x: number, y: number, deg: number, c: string) =>
        p.at(x, y, deg, () => {
          p.form(loop('0,0! -15,-9! -13,9!'), c, { s: 2, line: 1.7 })
            .form(loop('0,0! 15,-9! 13,9!'), c, { s: 2, line: 1.7 })
            .form(disc(0, 0, 3.6), L.trim, { s: 1, rim: 0, line: 1.4 });
        });
      // The tail is three chained bones, painted from the tip inwards. Neighbouring pieces overlap
      // at the joints with equal radii, for example 10 at x -40 and x -44 around the joint at -42,
      // so that no gap opens when a joint bends.
      part('tail3', 'tail3', (p) => {
        p.form(limb('-64,-104,7 -86,-122,6 -104,-108,5 -112,-84,4 -128,-84,0'), L.second, { s: 3 });
        bow(p, -104, -106, 60, L.main);
        bow(p, -114, -86, 20, L.light);
      });
      part('tail2', 'tail2', (p) => {
        p.form(limb('-40,-70,10 -58,-78,9 -66,-96,8 -68,-108,7'), L.main, { s: 4 });
        bow(p, -62, -86, -70, L.second);
      });
      part('tail', 'tail', (p) => {
        p.form(limb('20,-104,14 -2,-84,13 -22,-70,12 -44,-70,10'), L.second, {
          s: 5,
          inside: () => {
            for (const [x, y] of [
              [6, -92],
              [-14, -76],
              [-32, -70],
            ])
              p.line(`M${x - 9},${y - 16}L${x + 3},${y + 16}`, L.main, 5);
          },
        });
        bow(p, -20, -70, -20, L.light);
      });
      for (const [bone, x, m] of [
        ['armF', 2, -1],
        ['armB', 74, 0.8],
      ] as const)
        part(bone, bone, (p) =>
          p.at(
            x,
            -122,
            0,
            () => {
              // One outline pointing right serves both fins; m turns it to the left with -1 and
              // narrows the far one with 0.8. The roots at x 2 and 74 lie within the kite's
              // corners at -8 and 84, and the head painted next covers them.
              p.form(loop('0,-6! 20,-14 32,-4 22,2 34,12 18,14 0,6!'), L.light, { s: 3 });
            },
            1,
            m,
          ),
        );
      part('head', 'head', (p) => {
        p.form(loop('38,-186! 58,-156 84,-122! 62,-96 38,-74! 16,-96 -8,-122! 18,-156'), L.main, {
          s: 8,
          hi: 3.2,
          inside() {
            p.flat(poly('38,-186 84,-122 38,-122'), L.second, 0.5).flat(poly('38,-74 -8,-122 38,-122'), L.second, 0.5);
            // The two spars are one SVG path with two moves. They cross at 38,-122, and the pale
            // face disc must follow them so that the crossing does not run through the eyes.
            p.line('M38,-190V-70M-10,-122H88', dim(L.main, 0.5), 2.4);
            p.flat(disc(38, -120, 31, 26), mix('#fff4dc', L.light, 0.12));
          },
        });
        p.line(disc(38, -120, 31, 26), dim(L.main, 0.5), 2);
        p.gem(38, -160, 5, L.light);
        p.line(path('38,-74 40,-66 36,-58!'), '#d8415f', 3.4).line('M37,-59L32,-50M37,-59L43,-51', '#d8415f', 3);
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [26, -124, 8.5, 9.5],
            [52, -124, 7.6, 9],
          ],
          { kind: 'wild', angry: 0.35 },
        );
        mouth(p, mood, 39, -107, 9, { fangs: 1 });
      });
    },
  },
};
