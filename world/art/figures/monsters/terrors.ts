// Bosses that hunt the lights: what came out of the dark between the lamps. About twice a hero's height.

import { dim, disc, limb, lit, loop, mix, type Pen, path, poly } from '../pen.ts';
import type { MonsterKind } from './kind.ts';
import { blaze, eyes, feather, four, INK, legs, rivets, seams, spikes } from './kit.ts';

/**
 * Draws five large bosses from one table, with two shared sets of outline settings and a tooth
 * shape defined ahead of it. A draw function mixes colours from the palette L and registers parts
 * on named bones. Repeated limbs mostly come from a local helper that draws around its own joint
 * and is placed, scaled or mirrored through p.at. Parts run broadly from back to front, so a later
 * one hides the roots of an earlier one, and the order of the calls is part of the picture.
 * Expressions go through face, whose callback receives the mood.
 */
const BIG = { s: 14, hi: 4, rim: 5, line: 2.8 };
const MID = { s: 8, hi: 3, rim: 4, line: 2.5 };
/**
 * Builds a triangle with its base centred on x and its tip at x + lean, y + long. The sign of long
 * picks the direction: 62,-108 with long -56 and lean -3 points up to 59,-164, while 18,-166 with
 * long 38 and lean 3 points down to 21,-128.
 */
const tooth = (p: Pen, x: number, y: number, w: number, long: number, lean = 0) =>
  p.form(`M${x - w},${y}L${x + w},${y}L${x + lean},${y + long}Z`, '#fff4dc', { s: 2, rim: 0, hi: 0, line: 1.8 });

export const TERRORS: Record<string, MonsterKind> = {
  clockspider: {
    name: '时轮蛛',
    land: 'city',
    gait: 'beast',
    stride: 0.34,
    sink: 66,
    tall: 330,
    wide: 190,
    eyes: [94, -130],
    face: 1.05,
    bones: {
      ...four(-40, 50, -130, 24),
      head: ['torso', 62, -128],
      tail: ['torso', -40, -150],
      hair: ['torso', -44, -262],
      cape: ['torso', -42, -178],
    },
    // This figure draws its own jointed legs instead of calling the legs helper, so it does not
    // take B. The back legs come first, then key, belly, dial hands and chest, and the front legs
    // follow in front of them.
    draw({ part, face }, L) {
      const brass = mix('#d0a055', L.main, 0.2);
      const steel = mix(L.steel, L.main, 0.25);
      // The tuples hold hip x, knee x, knee y and foot x; the foot stands at y 0 and the hip at
      // the height given by from. A larger k darkens the metal, which makes the back legs recede.
      // The knee disc comes after thigh and shin because it covers the place where they meet.
      const long = (p: Pen, list: [x: number, kx: number, ky: number, fx: number][], k: number, from = -128) =>
        list.forEach(([x, kx, ky, fx]) => {
          p.form(disc(x, from, 13), dim(L.trim, k + 0.1), { s: 4 });
          // The thigh's middle point is raised 10 units to give an arch. From hip -20,-128 to knee
          // -112,-236 the midpoint is -66,-182, and it is drawn at -66,-192.
          p.form(limb(`${x},${from},9 ${(x + kx) / 2},${(from + ky) / 2 - 10},9 ${kx},${ky},8`), dim(steel, k), MID);
          // The shin bends outward by 8 percent of the distance from hip to foot. With hip -20,
          // knee -112 and foot -142 its middle lies at x -127 - 9.76 = -136.76. The width tapers
          // to 0, so the foot is a point.
          p.form(limb(`${kx},${ky},10 ${(kx + fx) / 2 + (fx - x) * 0.08},${ky * 0.5},7 ${fx},0,0`), dim(brass, k), MID);
          p.form(disc(kx, ky, 13), dim(L.trim, k), { s: 4 });
          p.gem(kx, ky, 5, L.light);
        });
      part('legB', 'legB', (p) =>
        long(
          p,
          [
            [-20, -112, -236, -142],
            [-4, -66, -222, -84],
          ],
          0.32,
        ),
      );
      part('legB2', 'legB2', (p) =>
        long(
          p,
          [
            [60, 108, -222, 120],
            [76, 152, -214, 188],
          ],
          0.32,
        ),
      );
      // The stem's foot at y -248 lies inside the belly disc, whose top is at -256, so the belly
      // drawn next hides it. The bows are stroked 14 wide in dark and then 8 wide, which leaves 3
      // units of dark on either side.
      part('key', 'hair', (p) => {
        p.form(limb('-44,-248,7 -44,-282,7'), L.trim, { s: 3 });
        for (const x of [-66, -22])
          p.line(disc(x, -296, 19, 15), dim(L.trim, 0.55), 14).line(disc(x, -296, 19, 15), L.trim, 8);
      });
      part('belly', 'tail', (p) => {
        p.form(disc(-44, -170, 92, 86), brass, { ...BIG, s: 17 });
        // Twelve steps of 30 degrees close the circle. The studs sit 79 out from the centre,
        // between the dial and the belly's edge, so a much larger dial would run into them.
        for (let i = 0; i < 12; i++)
          p.at(-44, -170, i * 30, () => p.form(disc(0, -79, 4.4), L.trim, { s: 1, rim: 0, line: 1.6 }));
        // The centre -40,-168 is repeated by the hour marks and the hands, so moving the dial
        // means changing those too.
        p.form(disc(-40, -168, 66, 62), mix('#fff2d6', L.light, 0.15), {
          ...MID,
          s: 6,
          stroke: dim(L.trim, 0.35),
          line: 6,
        });
        // When i % 3 is 0 the mark runs from 54 to 42 out from the centre and is 5.4 thick; the
        // others stop at 48 and are 3 thick. That picks out the quarters at i 0, 3, 6 and 9.
        for (let i = 0; i < 12; i++)
          p.at(-40, -168, i * 30, () => p.line(`M0,-54V-${i % 3 ? 48 : 42}`, INK, i % 3 ? 3 : 5.4));
      });
      // The hands have their own bone, so they can move apart from the dial. Both are drawn
      // pointing up from 0,0 and then turned, the long one by -58 degrees and the short one by 34.
      // The gem goes last to cover the pivot.
      part('hands', 'cape', (p) => {
        p.at(-40, -168, -58, () => p.form(loop('-5,8! -3,-30 0,-42! 3,-30 5,8!'), L.main, { s: 2, rim: 0 }));
        p.at(-40, -168, 34, () => p.form(loop('-4,8! -3,-22 0,-32! 3,-22 4,8!'), L.main, { s: 2, rim: 0 }));
        p.gem(-40, -168, 8, L.light);
      });
      part('chest', 'torso', (p) =>
        p.form(loop('-76,-92 -40,-84 10,-94 50,-112 72,-92 50,-62 0,-56 -56,-64'), steel, {
          ...MID,
          inside: () => rivets(p, L.trim, [-50, -76, 4], [-14, -74, 4], [22, -80, 4]),
        }),
      );
      // These legs start at y -76 instead of the default -128, which puts their hips on the chest
      // plate. They follow the chest so that the hip discs lie on top of it.
      part('legF', 'legF', (p) =>
        long(
          p,
          [
            [-58, -160, -158, -198],
            [-30, -108, -112, -130],
          ],
          0,
          -76,
        ),
      );
      part('legF2', 'legF2', (p) =>
        long(
          p,
          [
            [8, 46, -118, 40],
            [40, 168, -172, 182],
          ],
          0,
          -78,
        ),
      );
      part('head', 'head', (p) => {
        p.form(loop('40,-152 70,-178 112,-176 142,-150 148,-118 128,-92 88,-84 52,-98 34,-124'), steel, {
          ...BIG,
          s: 11,
          inside: () => {
            p.line(path('66,-180 60,-130 76,-82'), dim(steel, 0.45), 3);
            rivets(p, L.trim, [52, -134, 4], [56, -114, 4]);
          },
        });
        // Without as const the pairs would be typed as arrays of string or number, and d and k
        // could not be passed on as a string and a number.
        for (const [d, k] of [
          ['82,-92,10 78,-68,9 92,-46,0', 0],
          ['122,-94,10 128,-68,9 116,-44,0', 0.1],
        ] as const)
          p.form(limb(d), dim(L.trim, k), MID);
        p.form(limb('62,-172,7 98,-186,7 132,-168,7'), L.trim, { s: 3 });
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [84, -128, 15, 15],
            [124, -130, 12, 14],
          ],
          { kind: 'glow', angry: 0.3 },
        );
        eyes(
          p,
          L,
          mood,
          [
            [84, -156, 6.5, 6.5],
            [114, -158, 6, 6.5],
          ],
          { kind: 'glow' },
        );
      });
    },
  },

  lampeater: {
    name: '吞灯鱼',
    land: 'sea',
    gait: 'float',
    high: 50,
    tall: 340,
    wide: 150,
    eyes: [62, -206],
    face: 1.8,
    bones: {
      head: ['torso', 0, -170],
      jaw: ['torso', -20, -140],
      hair: ['torso', 20, -276],
      tail: ['torso', -118, -166],
      armF: ['torso', -26, -142],
      armB: ['torso', 50, -280],
    },
    // The skull part is named head but hangs on torso, while the head bone carries the face. The
    // eye can therefore shift over the skull by itself, and only a small movement keeps it in
    // place.
    draw({ part, face }, L) {
      const skin = mix(L.main, '#3d3a68', 0.3);
      const fin = mix(L.light, skin, 0.34);
      // Hands back a function for the inside option, so the fin is filled before its rays go on
      // top. Drawing at once would put them underneath.
      const rays =
        (p: Pen, ...list: string[]) =>
        () =>
          list.forEach((d) => p.line(path(d), dim(fin, 0.42), 2.8));
      part('tail', 'tail', (p) =>
        p.form(
          loop('-100,-196! -142,-206 -186,-252! -180,-206 -206,-170! -180,-146 -190,-96! -144,-126 -100,-140!'),
          fin,
          {
            ...MID,
            inside: rays(
              p,
              '-104,-180 -150,-204 -180,-240',
              '-104,-168 -160,-170 -200,-170',
              '-104,-156 -150,-132 -184,-104',
            ),
          },
        ),
      );
      part('sail', 'armB', (p) =>
        p.form(
          loop('28,-268! -2,-318 -36,-330! -42,-306 -78,-308! -74,-284 -108,-272! -88,-250 -96,-226! -40,-220'),
          fin,
          {
            ...MID,
            inside: rays(p, '10,-268 -14,-300 -34,-322', '-20,-256 -50,-286 -74,-302', '-50,-240 -80,-258 -100,-268'),
          },
        ),
      );
      // This dark cavity must come before jaw and skull, which cover its edges. What stays open
      // between them, roughly y -184 to -108 near x 90, is the mouth, lit by the glow laid over
      // the dark fill.
      part('throat', 'torso', (p) => {
        p.form(loop('-10,-196 80,-210 138,-190 142,-136 100,-96 20,-90 -30,-130'), '#4a1230', { s: 0, rim: 0, hi: 0 });
        p.glow(60, -144, 78, L.light, 0.85);
      });
      part('jaw', 'jaw', (p) => {
        // The lower teeth have negative lengths and so point up. They are drawn before the jaw,
        // which hides their bases.
        for (const [x, y, w, h] of [
          [36, -112, 8, -44],
          [62, -108, 9, -56],
          [92, -112, 9, -50],
          [118, -124, 9, -54],
          [140, -142, 8, -42],
        ])
          tooth(p, x, y, w, h, -3);
        p.form(
          loop('-90,-150! -30,-128 30,-112 84,-108 124,-126 152,-156! 166,-128 152,-86 108,-56 40,-44 -30,-54 -80,-88'),
          skin,
          {
            ...BIG,
            inside: () => {
              p.flat(loop('-60,-80 20,-74 100,-84 140,-110 140,-40 -40,-30'), mix(skin, '#fff0d8', 0.36), 0.8);
              for (const [x, y] of [
                [-40, -100],
                [-10, -84],
                [24, -90],
              ])
                p.flat(disc(x, y, 6), L.light, 0.8);
            },
          },
        );
      });
      part('head', 'torso', (p) => {
        p.form(
          loop(
            '-128,-168 -112,-222 -62,-264 6,-280 70,-266 118,-232 144,-190! 100,-184 50,-176 4,-160 -34,-136 -76,-120 -114,-134',
          ),
          skin,
          {
            ...BIG,
            s: 17,
            inside: () => {
              for (const [x, y, r] of [
                [-90, -190, 7],
                [-66, -214, 6],
                [-70, -178, 5],
                [-40, -236, 6],
                [-94, -162, 5],
                [-48, -196, 7.5],
              ]) {
                p.flat(disc(x, y, r), L.light, 0.85);
                // The highlight scales with its spot: r 7.5 gives a white disc of radius 3,
                // shifted 1.6 up and left.
                p.flat(disc(x - 1.6, y - 1.6, r * 0.4), '#fff', 0.9);
              }
            },
          },
        );
        // These teeth go over the skull, so their straight bases would show. The lip drawn right
        // after them follows the same line, passing 52,-177 beside the tooth at 44,-176, and hides
        // them.
        for (const [x, y, w, h] of [
          [18, -166, 8, 38],
          [44, -176, 9, 48],
          [74, -181, 9, 42],
          [102, -185, 9, 46],
          [128, -189, 8, 34],
        ])
          tooth(p, x, y, w, h, 3);
        p.form(limb('-30,-138,6 6,-160,6 52,-177,6 100,-185,6 142,-191,5'), dim(skin, 0.2), { s: 2 });
      });
      face('head', (p, mood) => eyes(p, L, mood, [[54, -222, 20, 20]], { kind: 'wild', angry: 0.45 }));
      // Registered after the face, so the near fin lies over skull and jaw, whereas the sail comes
      // early and stays behind them.
      part('finNear', 'armF', (p) =>
        p.form(loop('-34,-156! -70,-150 -112,-112! -88,-106 -96,-76! -66,-82 -58,-58! -30,-84 -10,-128'), fin, {
          ...MID,
          inside: rays(p, '-34,-144 -70,-128 -104,-112', '-28,-132 -60,-104 -90,-82', '-22,-126 -42,-92 -56,-66'),
        }),
      );
      // The stalk ends at y -290, just above the lantern's top at -288, and the trim bar at -289
      // closes that seam. Stalk end, halo, lantern and tassel are built around x 162, so they have
      // to be moved together.
      part('lure', 'hair', (p) => {
        p.line(path('20,-272 34,-318 92,-344 146,-326 162,-290'), dim(skin, 0.45), 12).line(
          path('20,-272 34,-318 92,-344 146,-326 162,-290'),
          lit(skin, 0.2),
          6.5,
        );
        p.glow(162, -258, 84, L.light, 0.95);
        p.form(loop('146,-288! 178,-288! 190,-260 180,-232! 144,-232! 134,-260'), lit(L.light, 0.3), {
          ...MID,
          inside: () => p.glow(162, -258, 24, '#fff', 1),
        });
        p.form(limb('143,-289,5 181,-289,5'), L.trim, { s: 2 }).form(limb('142,-231,4.4 182,-231,4.4'), L.trim, {
          s: 2,
        });
        p.form(limb('162,-227,4 158,-212,3.4 164,-198,0'), L.main, { s: 1 });
      });
    },
  },

  puppetqueen: {
    name: '千面伶主',
    land: 'ruins',
    gait: 'float',
    high: 24,
    tall: 430,
    wide: 120,
    eyes: [12, -304],
    face: 1.25,
    bones: {
      head: ['torso', 10, -258],
      tail: ['torso', 8, -176],
      armF: ['torso', -44, -238],
      armB: ['torso', 64, -238],
      cape: ['torso', 10, -300],
      tail2: ['armF', -146, -238],
      tail3: ['armB', 168, -238],
    },
    // The dolls hang on tail2 and tail3, children of armF and armB, so a doll follows the sleeve
    // that holds it. Both are registered before their sleeve, which lets it overlap the tops of
    // the strings.
    draw({ part, face }, L) {
      const robe = L.main;
      // One shape, drawn around 0,0, serves the ring of masks and the dolls; k scales it and deg
      // turns it. merry swaps the curves: merry eyes arch up to y -10, the others sag to -2, and
      // the mouth flips likewise.
      const mask = (p: Pen, x: number, y: number, deg: number, k: number, merry: boolean, c: string) =>
        p.at(
          x,
          y,
          deg,
          () => {
            p.form(loop('0,-26 -18,-20 -22,-2 -14,18 0,28 14,18 22,-2 18,-20'), c, { s: 4, hi: 2 });
            for (const m of [-8, 8])
              p.flat(
                merry
                  ? loop(`${m - 5},-5! ${m},-10 ${m + 5},-5! ${m},-3`)
                  : loop(`${m - 5},-8! ${m},-2 ${m + 5},-8! ${m},-5`),
                INK,
              );
            p.flat(merry ? loop('-9,6! 0,10 9,6! 0,18') : loop('-8,15! 0,7 8,15! 0,11'), INK);
          },
          k,
        );
      part('masks', 'cape', (p) => {
        p.glow(12, -306, 150, L.light, 0.5);
        // The centre 12,-304 and the radii 98 and 94 are used again to place the masks, so
        // changing the ring alone would leave them beside it.
        p.line(disc(12, -304, 98, 94), dim(L.trim, 0.6), 9).line(disc(12, -304, 98, 94), L.trim, 4.6);
        // Here a is in degrees from the top, and dividing by 57.3 gives radians. For a 62, x is 12
        // + 98 * 0.883 = 98.5 and y is -304 - 94 * 0.47 = -348, with a tilt of 31 degrees. Index 3
        // is the top mask and the largest, and odd indexes are merry.
        [-96, -62, -31, 0, 31, 62, 96].forEach((a, i) =>
          mask(
            p,
            12 + 98 * Math.sin(a / 57.3),
            -304 - 94 * Math.cos(a / 57.3),
            a * 0.5,
            i === 3 ? 1.35 : 1.05,
            i % 2 === 1,
            [mix('#fff2de', L.second, 0.3), mix('#fff2de', L.light, 0.4), '#fff2de'][i % 3],
          ),
        );
      });
      // The sleeve reaches right from a shoulder at 0,0, and m scales or mirrors its width. With x
      // -40 and m -1 a point at local x 106, in the hand, lands at -146, which is the x of the
      // near doll.
      const sleeve = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -238,
          0,
          () => {
            // Only the cloth and its seams take the dimmed tone; cuff, trim and hand look the same
            // on both sides.
            const c = dim(robe, k);
            p.form(loop('-8,-18! 40,-30 84,-54! 110,-14 104,42 84,92! 62,56 30,26 -8,18!'), c, {
              ...BIG,
              s: 11,
              inside: () => {
                p.line(path('78,-62 108,-10 82,98'), L.second, 14);
                p.line(path('70,-52 98,-8 74,84'), L.trim, 3);
                seams(p, c, '10,-10 44,0 70,40', '14,4 36,20 60,56');
              },
            });
            p.form(loop('84,-40! 98,-54 116,-58 122,-46 118,-30 100,-18!'), '#fff1e0', { s: 3 });
            for (const d of [
              '108,-52,4.6 124,-60,4 132,-50,0',
              '114,-46,4.6 130,-48,4 134,-36,0',
              '112,-36,4.6 126,-34,4 126,-22,0',
            ])
              p.form(limb(d), '#fff1e0', { s: 1.4, line: 1.8 });
          },
          1,
          m,
        );
      // two small marionettes dance on her strings
      const doll = (p: Pen, x: number, c: string) => {
        // Three strings leave one point at y -238 and spread to x - 14, x and x + 14. The outer
        // two end beside the raised hands at x - 16 and x + 16.
        for (const dx of [-14, 0, 14]) p.line(`M${x},-238L${x + dx},-148`, lit(L.light, 0.6), 1.6, 0.8);
        p.form(
          loop(`${x - 14},-122! ${x + 14},-122! ${x + 22},-82! ${x + 8},-88 ${x},-78! ${x - 8},-88 ${x - 22},-82!`),
          c,
          { s: 4 },
        );
        p.form(limb(`${x - 12},-118,4 ${x - 24},-132,4 ${x - 16},-146,3.4`), c, { s: 1.4 }).form(
          limb(`${x + 12},-118,4 ${x + 24},-132,4 ${x + 16},-146,3.4`),
          c,
          { s: 1.4 },
        );
        // The expression depends on the cloth, since a doll is merry only when its colour string
        // equals L.second. The far doll passes that very value and the near one a blend, so
        // recolouring a doll can also change its face.
        mask(p, x, -138, 0, 0.7, c === L.second, '#fff2de');
      };
      part('dollFar', 'tail3', (p) => doll(p, 168, L.second));
      part('sleeveFar', 'armB', (p) => sleeve(p, 0.94, 58, 0.2));
      part('skirt', 'tail', (p) => {
        p.form(
          loop(
            '-40,-196! 58,-196! 92,-130 124,-50! 96,-64 76,-28! 50,-58 28,-16! 6,-54 -20,-18! -40,-58 -66,-30! -80,-64 -108,-50! -76,-130',
          ),
          robe,
          {
            ...BIG,
            inside: () => {
              // The panel is a plain four-sided shape down to y 0, longer than the skirt, whose
              // lowest hem point is at -16. The ragged hem shows only because inside drawing is
              // held to the skirt's outline.
              p.flat(poly('-14,-200 34,-200 62,0 -40,0'), L.second, 0.9);
              for (const y of [-150, -112, -76]) p.form(disc(10, y, 7, 9), L.trim, { s: 2, rim: 0, line: 1.6 });
              seams(p, robe, '-36,-180 -56,-120 -70,-56', '56,-180 74,-120 88,-60');
            },
          },
        );
        p.form(limb('-42,-194,10 10,-186,11 60,-194,10'), L.trim, { ...MID, s: 4 });
      });
      part('body', 'torso', (p) => {
        p.form(loop('-52,-246 8,-262 72,-246 64,-214 54,-192! -34,-192! -44,-214'), robe, {
          ...MID,
          inside: () => {
            p.line(path('-36,-262 8,-222 12,-186'), L.second, 12);
            p.line(path('60,-262 22,-222 12,-186'), L.second, 12);
          },
        });
        p.gem(12, -208, 8, L.light);
      });
      part('dollNear', 'tail2', (p) => doll(p, -146, mix(L.light, L.main, 0.4)));
      part('sleeveNear', 'armF', (p) => sleeve(p, -1, -40, 0));
      part('head', 'head', (p) => {
        // The dark shape goes first, as hair around the face, and the pale face is laid over it.
        // Swapped, the hair would cover the face.
        p.form(
          loop('12,-366 -38,-350 -56,-304 -46,-262 -34,-236! 8,-244 58,-236! 72,-262 82,-304 62,-350'),
          mix('#2c2148', L.main, 0.25),
          {
            ...MID,
            s: 10,
          },
        );
        p.form(loop('12,-348 -24,-338 -38,-304 -30,-268 12,-246! 52,-268 62,-304 48,-338'), '#fff4e4', {
          ...BIG,
          s: 9,
          inside: () => {
            p.flat(loop('34,-296! 40,-270 34,-258 28,-270'), L.light, 0.9);
            p.glow(-20, -280, 16, '#e8607a', 0.5);
          },
        });
        // The spikes fan from -34 to 34 degrees, and their bases drop 0.28 for a unit of distance
        // from x 12. So x -26 stands at -348 + 10.64 = -337.36, following the curve of the head.
        for (const [x, d, k] of [
          [-26, -34, 0.9],
          [-8, -16, 1.15],
          [12, 0, 1.5],
          [32, 16, 1.15],
          [50, 34, 0.9],
        ])
          spikes(p, L.trim, [[x, -348 + Math.abs(x - 12) * 0.28, d, k * 1.25]], { rim: 0 });
        p.gem(12, -352, 7, L.light);
        // This mouth belongs to the head part and not to the face callback, so the mood has no
        // effect on it.
        p.form(loop('6,-268! 12,-273 19,-268! 12,-258'), '#c8324e', { s: 0, rim: 0, hi: 0, line: 1.2 });
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [-9, -298, 13, 10],
            [33, -298, 12, 10],
          ],
          { kind: 'wild', angry: 0.5 },
        );
        p.line(path('-24,-318 -10,-324 2,-317'), INK, 3.4).line(path('22,-317 34,-324 47,-318'), INK, 3.4);
      });
    },
  },

  nightmother: {
    name: '夜羽之母',
    land: 'forest',
    gait: 'float',
    wings: 'front',
    high: 26,
    tall: 390,
    wide: 140,
    eyes: [14, -272],
    face: 1.35,
    bones: {
      head: ['torso', 12, -222],
      armF: ['torso', -54, -218],
      armB: ['torso', 82, -218],
      tail: ['torso', 10, -90],
      hair: ['head', 14, -318],
      tail2: ['torso', 12, -70],
    },
    draw({ part, face }, L) {
      const plume = mix('#413c70', L.main, 0.42);
      // The wing reaches right from its shoulder: long feathers, then a shorter row, then the arm
      // shape that hides the quills. A negative m mirrors it, so the near wing uses -1 at x -50
      // and the far one 0.94 at x 78.
      const wing = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -220,
          0,
          () => {
            const c = dim(plume, k);
            // Angles count clockwise from straight up, so 168 hangs almost straight down and 72
            // rises a little above level. Even feathers blend in 0.08 of the light and odd ones
            // 0.22, which keeps neighbours distinct.
            for (const [i, [deg, long]] of [
              [168, 118],
              [152, 142],
              [136, 160],
              [120, 172],
              [104, 176],
              [88, 170],
              [72, 152],
            ].entries())
              feather(p, mix(c, L.light, i % 2 ? 0.22 : 0.08), 22, 0, deg, long, 19, MID);
            for (const [deg, long] of [
              [158, 84],
              [136, 96],
              [114, 102],
              [92, 98],
              [72, 84],
            ])
              feather(p, lit(c, 0.08), 20, -6, deg, long, 17, MID);
            p.form(loop('-16,-20 24,-48 76,-52 118,-40! 96,-16 58,6 20,28 -10,24'), c, {
              ...MID,
              s: 10,
              inside: () => {
                for (const [a, b] of [
                  [16, -24],
                  [40, -32],
                  [64, -32],
                  [24, -4],
                  [48, -14],
                ])
                  p.line(path(`${a - 9},${b - 4} ${a},${b + 6} ${a + 9},${b - 4}`), lit(c, 0.45), 3, 0.7);
              },
            });
          },
          1,
          m,
        );
      part('wingFar', 'armB', (p) => wing(p, 0.94, 78, 0.16));
      part('wingNear', 'armF', (p) => wing(p, -1, -50, 0));
      part('tail', 'tail', (p) => {
        // The pairs mirror around 180, straight down: 146 and 214 are 34 degrees off, 163 and 197
        // are 17 off. Going from outside in leaves the middle feather on top.
        for (const [d, l] of [
          [146, 74],
          [214, 74],
          [163, 88],
          [197, 88],
          [180, 94],
        ])
          feather(p, mix(plume, L.light, 0.12), 12, -104, d, l, 17, MID);
      });
      part('prey', 'tail2', (p) => {
        // the lamp that she stole last
        for (const x of [-14, 38]) {
          // The legs lean toward the lamp's axis at x 12 by 30 percent of their distance, so x -14
          // ends at -6.2 and x 38 at 30.2.
          p.form(limb(`${x},-88,8 ${x + (12 - x) * 0.3},-66,7`), dim(L.trim, 0.25), { s: 3 });
          // Three talons start at half their offset and end at the full one, which spreads them.
          // They reach y -50 while the lamp begins at -56, and the lamp is drawn later, so it
          // covers the tips.
          for (const dx of [-9, 0, 9])
            p.form(limb(`${x + (12 - x) * 0.3 + dx * 0.5},-64,5 ${x + (12 - x) * 0.3 + dx},-50,0`), dim(L.trim, 0.1), {
              s: 1.4,
              line: 1.8,
            });
        }
        p.glow(12, -34, 70, L.light, 0.9);
        p.form(loop('-6,-56! 30,-56! 42,-34 32,-12! -8,-12! -18,-34'), lit(L.light, 0.3), {
          ...MID,
          inside: () => p.glow(12, -34, 24, '#fff', 1),
        });
        p.form(limb('-9,-57,5 33,-57,5'), L.trim, { s: 2 }).form(limb('-10,-11,4.4 34,-11,4.4'), L.trim, { s: 2 });
      });
      part('body', 'torso', (p) => {
        p.form(loop('12,-258 -42,-242 -70,-196 -66,-142 -38,-98 12,-78 64,-98 92,-142 96,-196 68,-242'), plume, BIG);
        // Rows go from the lowest up so that a higher one overlaps the one beneath. A feather
        // spans y - 14 to y + 22: the row at -148 reaches -126, past -138, where the row at -124
        // begins. y % 4 is nonzero just for -174, which gives that row the weaker 0.2 blend.
        for (const [y, xs] of [
          [-124, [-18, 12, 42]],
          [-148, [-36, -4, 28, 60]],
          [-174, [-46, -16, 12, 42, 72]],
          [-200, [-36, -4, 28, 60]],
        ] as const)
          for (const x of xs)
            p.form(
              loop(`${x - 16},${y - 14}! ${x + 16},${y - 14}! ${x + 13},${y + 8} ${x},${y + 22}! ${x - 13},${y + 8}`),
              mix(plume, L.second, y % 4 ? 0.2 : 0.38),
              { s: 5, rim: 0, line: 1.9 },
            );
        // The ruff hides the straight tops of the highest breast feathers at y -214, so it must
        // follow that loop.
        p.cloud(
          [
            [-50, -222, 17],
            [-26, -210, 18],
            [0, -204, 18],
            [28, -204, 18],
            [54, -210, 18],
            [78, -222, 17],
          ],
          mix(L.second, '#f2ead8', 0.3),
        );
        p.gem(14, -196, 10, L.light);
      });
      part('head', 'head', (p) => {
        // The ear tufts are drawn ahead of the head shape so that their roots at y -300 disappear
        // under it.
        for (const [x, d, l] of [
          [-34, -48, 62],
          [-20, -28, 72],
          [62, 48, 60],
          [48, 28, 70],
        ])
          feather(p, plume, x, -300, d, l, 13, MID);
        p.form(loop('14,-330 -32,-318 -56,-276 -44,-236 -12,-216 14,-212 42,-216 74,-236 84,-276 60,-318'), plume, {
          ...BIG,
          s: 12,
          inside: () =>
            p.flat(
              loop('14,-304! -20,-310 -46,-280 -36,-244 -4,-236 14,-256! 32,-236 64,-244 74,-280 48,-310'),
              mix(plume, L.second, 0.42),
            ),
        });
        p.form(loop('-2,-262! 32,-262! 36,-236 20,-194! 4,-222'), L.trim, {
          ...MID,
          inside: () => p.line(path('-2,-240 16,-234 34,-242'), dim(L.trim, 0.5), 3),
        });
      });
      part('crown', 'hair', (p) => {
        p.form(limb('-24,-320,6 14,-330,7 54,-320,6'), L.trim, { s: 3 });
        for (const [x, y, k] of [
          [-20, -324, 0.95],
          [14, -334, 1.35],
          [50, -324, 0.95],
        ])
          blaze(p, L, x, y, k);
      });
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-18, -272, 18, 18],
            [47, -272, 16.5, 17.5],
          ],
          { kind: 'wild', angry: 0.4 },
        ),
      );
    },
  },

  eclipsedragon: {
    name: '蚀月龙',
    land: 'ruins',
    gait: 'beast',
    tall: 430,
    wide: 180,
    eyes: [124, -308],
    face: 1.3,
    bones: {
      ...four(-74, 50, -84, 32),
      head: ['torso', 92, -270],
      jaw: ['head', 112, -276],
      tail: ['torso', -96, -120],
      tail2: ['tail', -170, -64],
      armF: ['torso', -24, -184],
      armB: ['torso', 18, -190],
      cape: ['torso', 20, -276],
    },
    // The jaw is a child of head, so it turns with the head and can still open by itself. The neck
    // hangs on torso instead, and the skull, registered later, covers its upper end.
    draw({ part, face, B }, L) {
      const scale = mix('#4a3f78', L.main, 0.4);
      const belly = mix(L.second, '#f2e4c8', 0.35);
      // The wing reaches left from its joint at 0,0. s scales both directions and m the width once
      // more, so the far wing with s 0.92 and m -0.9 gets a width factor of -0.828 and opens to
      // the right. Local x -164 then lands at 30 + 135.8 = 165.8.
      const wing = (p: Pen, x: number, y: number, k: number, m: number, s: number) =>
        p.at(
          x,
          y,
          0,
          () => {
            const c = dim(scale, k);
            p.form(
              loop(
                '6,10! -40,-60 -64,-140 -58,-204! -104,-172 -146,-104! -142,-70 -164,-30! -120,-38 -98,6! -70,-10 -42,30!',
              ),
              mix(c, L.light, 0.34),
              {
                ...BIG,
                s: 12,
                inside: () => {
                  p.glow(-60, -60, 110, L.light, 0.5);
                },
              },
            );
            // The struts go over the membrane and end at or near its corners, such as -58,-204 and
            // -146,-104, so reshaping the membrane means moving them too.
            for (const q of [
              '4,8,13 -30,-70,11 -58,-204,4',
              '-56,-190,8 -108,-130,6 -146,-104,0',
              '-52,-170,7 -116,-84,6 -162,-32,0',
              '-44,-130,7 -82,-50,6 -98,4,0',
            ])
              p.form(limb(q), c, { s: 3, hi: 2 });
            spikes(p, L.trim, [[-59, -204, -18, 1.1]]);
          },
          s,
          s * m,
        );
      part('eclipse', 'cape', (p) => {
        p.glow(6, -300, 170, L.light, 0.9);
        // Sixteen steps of 22.5 degrees close the circle. Even rays reach 136 from the centre and
        // odd ones 116. Their bases lie at 98, the radius of the disc drawn next, whose rim covers
        // them.
        for (let i = 0; i < 16; i++)
          p.at(6, -300, i * 22.5, () => p.flat(poly(`-6,-98 6,-98 0,-${i % 2 ? 116 : 136}`), lit(L.light, 0.4), 0.9));
        p.form(disc(6, -300, 98), '#2b2150', { s: 0, rim: 0, hi: 0, stroke: lit(L.light, 0.5), line: 6 });
        p.form(loop('-52,-376 -88,-330 -86,-270 -46,-220! -66,-276 -66,-326'), lit(L.light, 0.3), {
          s: 0,
          rim: 0,
          hi: 0,
          line: 0,
        });
      });
      part('wingFar', 'armB', (p) => wing(p, 30, -190, 0.26, -0.9, 0.92));
      legs(part, B, 'far', scale, 23, { foot: 'claw', bend: 10 });
      // The outer tail begins at x -158 while the inner one reaches -170, so they overlap by 12
      // units and the inner piece, drawn later, hides the joint.
      part('tail2', 'tail2', (p) => {
        p.form(limb('-158,-70,15 -194,-46,12 -226,-62,9 -236,-94,6'), scale, MID);
        p.form(loop('-226,-92! -246,-92 -258,-116 -240,-148! -236,-128 -218,-112'), L.light, MID);
      });
      part('tail', 'tail', (p) => {
        p.form(limb('-70,-130,40 -118,-96,28 -170,-62,16'), scale, { ...BIG, s: 10 });
        spikes(p, L.trim, [
          [-112, -122, -40, 1.3],
          [-146, -92, -38, 1.1],
        ]);
      });
      part('body', 'torso', (p) => {
        // These spikes precede the body outline, which covers their bases; the tail's spikes are
        // drawn after their limb and sit on top of it.
        for (const [x, y, d, k] of [
          [-76, -168, -28, 1.5],
          [-44, -186, -14, 1.7],
        ])
          spikes(p, L.trim, [[x, y, d, k]]);
        p.form(loop('-104,-130 -76,-170 -20,-190 40,-192 84,-166 92,-122 64,-82 0,-68 -62,-74 -98,-96'), scale, {
          ...BIG,
          inside: () => {
            for (const [x, y] of [
              [-70, -140],
              [-44, -154],
              [-50, -124],
              [-20, -136],
              [8, -150],
              [-76, -110],
              [12, -120],
            ])
              p.line(path(`${x - 11},${y - 6} ${x},${y + 7} ${x + 11},${y - 6}`), dim(scale, 0.45), 3.2);
          },
        });
      });
      part('neck', 'torso', (p) => {
        for (const [x, y, d, k] of [
          [26, -206, -62, 1.3],
          [34, -236, -66, 1.3],
          [46, -266, -60, 1.2],
        ])
          spikes(p, L.trim, [[x, y, d, k]]);
        p.form(limb('44,-120,50 66,-176,40 76,-226,31 96,-276,28'), scale, {
          ...BIG,
          s: 10,
          inside: () => {
            // The belly patch extends to x 150, beyond the front of the neck, so the visible edge
            // on that side is the neck's own outline.
            p.flat(loop('50,-70 78,-100 94,-160 92,-220 110,-270 150,-270 150,-70'), belly);
            for (const y of [-104, -126, -148, -170, -192, -214, -236])
              p.line(`M84,${y + 5}L130,${y - 4}`, dim(belly, 0.35), 2.8);
          },
        });
        p.gem(82, -150, 11, L.light);
      });
      legs(part, B, 'near', scale, 25, { foot: 'claw', bend: 10 });
      // The near wing lies in front of body, neck and legs, but comes before jaw and head so that
      // they stay uncovered.
      part('wingNear', 'armF', (p) => wing(p, -24, -178, 0, 1, 1));
      part('jaw', 'jaw', (p) =>
        p.form(loop('92,-282! 190,-272! 178,-252 140,-242 104,-250'), dim(scale, 0.1), {
          ...MID,
          inside: () => p.flat(loop('98,-286 186,-274 164,-262 120,-258'), '#6b1230'),
        }),
      );
      part('head', 'head', (p) => {
        for (const [d, k] of [
          ['84,-326,14 44,-346,11 12,-386,0', 0],
          ['106,-336,13 84,-372,10 76,-414,0', 0.12],
        ] as const)
          p.form(limb(d), dim(L.trim, k), { ...MID, inside: () => {} });
        // Drawn after the horns, so the skull covers their thick ends at y -326 and -336.
        p.form(
          loop('64,-300 82,-338 118,-346 148,-326 184,-306 206,-290 202,-268! 160,-272 122,-270 96,-262 72,-272'),
          scale,
          { ...BIG, s: 11 },
        );
        p.form(loop('70,-276! 46,-270 26,-250! 54,-250 62,-232! 78,-248 92,-262'), mix(L.light, scale, 0.3), { s: 5 });
        // The tooth at 142,-272 ends at 143,-255, over the jaw, so the teeth rely on the jaw part
        // having come earlier.
        for (const [x, y] of [
          [142, -272],
          [164, -271],
          [186, -269],
        ])
          tooth(p, x, y, 6, 17, 1);
        p.flat(disc(190, -290, 4, 5), INK);
        p.form(limb('110,-332,6 138,-322,6 160,-308,4'), L.trim, { s: 2 });
      });
      face('head', (p, mood) => eyes(p, L, mood, [[124, -304, 15, 13]], { kind: 'glow', angry: 0.55 }));
    },
  },
};
