// The lords at the ends of chapters, each with a face of their own. About twice a hero's height.

import type { Colours } from '../look.ts';
import { dim, disc, limb, lit, loop, mix, type Pen, path, vivid } from '../pen.ts';
import { emblem } from '../wear.ts';
import type { MonsterKind } from './kind.ts';
import { blaze, eyes, INK, mouth, seams, spikes } from './kit.ts';

/**
 * Pen settings for large, medium and small shapes; the four numbers shrink together from BIG to
 * FINE. Callers spread one and then override single fields, as in { ...BIG, s: 18 }. The later key
 * wins, so an override placed before the spread would be lost.
 */
export const BIG = { s: 13, hi: 4, rim: 5, line: 2.8 };
export const MID = { s: 7, hi: 3, rim: 4, line: 2.5 };
export const FINE = { s: 3, hi: 1.8, rim: 2, line: 2 };

/** A paper lantern about 40 high, its middle at x, y; without light it is grey. */
export const lamp = (p: Pen, L: Colours, x: number, y: number, k = 1, burning = true) =>
  p.at(
    x,
    y,
    0,
    () => {
      // The unlit colour is fixed and ignores L, so an unlit lamp looks the same under any
      // palette.
      const c = burning ? lit(L.light, 0.3) : '#8d8798';
      // The halo has to come before the paper body, which then covers its middle; painted
      // afterwards it would wash over the outline and the trim.
      if (burning) p.glow(0, 0, 46, L.light, 0.9);
      // In these outlines a point marked ! is a corner and an unmarked one is curved through: the
      // lantern has four corners, while the points at x 17 and -17 make its sides bulge.
      p.form(loop('-9,-16! 9,-16! 17,0 9,16! -9,16! -17,0'), c, {
        ...FINE,
        // For an unlit lamp the expression stops at false and nothing is painted, so both lights
        // depend on the same flag.
        inside: () => burning && p.glow(0, 0, 15, '#fff', 0.9),
      });
      p.line('M-5,-15Q-9,0 -5,15M5,-15Q9,0 5,15', dim(c, 0.4), 1.6, 0.7);
      p.form(limb('-10,-17,3 10,-17,3'), L.trim, { s: 1, hi: 1 }).form(limb('-9,17,2.6 9,17,2.6'), L.trim, {
        s: 1,
        hi: 1,
      });
    },
    k,
  );

/**
 * A sewn-on patch, drawn about its own middle so that deg tilts cloth and stitches together. w is
 * half the width, and the half-height is 0.8 of it: w 15 gives a patch 30 wide and 24 high.
 */
const patch = (p: Pen, c: string, x: number, y: number, deg: number, w = 22) =>
  p.at(x, y, deg, () => {
    p.form(loop(`${-w},${-w * 0.8}! ${w},${-w * 0.8}! ${w},${w * 0.8}! ${-w},${w * 0.8}!`), c, {
      s: 3,
      hi: 1,
      rim: 0,
      line: 1.6,
    });
    // Stitches sit halfway out on both sides and straddle the top and bottom edges. For w 15 the
    // edge is at 12 and a stitch runs from 9 to 15.75, so it holds on to the cloth on either side.
    for (const k of [-0.5, 0.5])
      p.line(`M${w * k},${-w * 1.05}V${-w * 0.6}M${w * k},${w * 0.6}V${w * 1.05}`, INK, 2, 0.7);
  });

/**
 * A tuft of five stalks that hangs downward from x, y before deg turns it. The roots are bare, so
 * callers draw the tuft first and let cloth cover them.
 */
const straw = (p: Pen, x: number, y: number, deg: number, long = 34) =>
  p.at(x, y, deg, () => {
    // The columns are where a stalk starts, how far its tip drifts sideways, and its share of
    // long. With long 34 the first stalk runs from -12,0 to -34,27.2 and thins to nothing, while
    // the middle one hangs straight to 37.4.
    for (const [dx, a, l] of [
      [-12, -22, 0.8],
      [-6, -10, 1],
      [0, 0, 1.1],
      [6, 11, 0.95],
      [12, 24, 0.8],
    ])
      p.form(limb(`${dx},0,4 ${dx + a * 0.5},${long * l * 0.6},3.4 ${dx + a},${long * l},0`), '#e6bd5e', {
        s: 1.6,
        hi: 1.2,
        rim: 0,
        line: 1.8,
      });
  });

/**
 * The beak points to the right with m 1 and to the left with m -1. The underside is 13 below y, so
 * to perch the bird on something, put y about 13 above its surface.
 */
const sparrow = (p: Pen, x: number, y: number, m: number) =>
  p.at(
    x,
    y,
    0,
    () => {
      p.form(loop('-16,6 -12,-10 4,-16 16,-6 14,8 0,13'), '#a5714a', FINE);
      p.form(loop('13,-6! 25,-3! 13,2!'), '#f2b13c', { s: 1, hi: 0, rim: 0, line: 1.6 });
      p.flat(disc(7, -6, 2.6), INK).flat(disc(6, -7, 0.9), '#fff');
      p.flat(loop('-10,4 0,-1 8,4 0,10'), '#f0dcc0', 0.9);
    },
    1,
    m,
  );

/**
 * Keyed by the name of the lord; the key type is a plain string, so a name that is not listed
 * gives undefined at run time. Shapes are written in figure coordinates, with the ground at y 0
 * and heights negative, and bones use the same coordinates: the scarecrow's head hangs at y -252
 * and its sack reaches from -354 to -250. Parts are declared from back to front, so moving a part
 * call changes what covers what.
 */
export const LORDS: Record<string, MonsterKind> = {
  scarecrow: {
    name: '稻草人阿伯',
    land: 'desert',
    gait: 'hop',
    tall: 410,
    wide: 80,
    eyes: [8, -296],
    face: 1.2,
    bones: {
      head: ['torso', 4, -252],
      hair: ['head', 6, -332],
      armF: ['torso', -48, -226],
      armB: ['torso', 54, -226],
      tail: ['torso', 2, -104],
    },
    // The draw function hands over named parts, each with the bone it hangs on, and a face that
    // gets the mood as well. Colours are worked out once up here and shared by the parts below.
    draw({ part, face }, L) {
      const coat = mix('#7a6aa0', L.main, 0.35);
      const sack = '#e2c48e';
      // One sleeve serves both arms, drawn about the shoulder and pointing right; m -1 turns it to
      // the left. x and -226 repeat the armF and armB entries in bones, so a shoulder must be
      // moved in both places. k darkens the cloth: 0.2 for the far arm, 0 for the near one.
      const arm = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -226,
          0,
          () => {
            const c = dim(coat, k);
            // Turning the hanging tuft by -78 degrees lays it almost flat, pointing out of the
            // cuff. It starts at x 128, short of the sleeve's end at 134, so the sleeve painted
            // next hides the roots.
            straw(p, 128, 10, -78, 40);
            p.form(loop('-8,-24! 60,-26 124,-26! 134,4 126,38! 62,30 -8,22!'), c, {
              ...MID,
              s: 10,
              inside: () => seams(p, c, '10,-8 50,-4 90,-10', '20,10 60,16 100,12'),
            });
            p.line(path('122,-28 132,4 124,40'), L.second, 8);
          },
          1,
          m,
        );
      part('armBack', 'armB', (p) => {
        arm(p, 1, 54, 0.2);
        // The bird belongs to the arm's part, so it goes where the arm goes. Its feet come to -264
        // + 13 = -251, just at the top of the sleeve at -226 - 26 = -252.
        sparrow(p, 168, -264, 1);
      });
      part('pole', 'torso', (p) => {
        p.form(loop('-9,-130! 13,-130! 12,0! -8,0!'), '#9a6a3e', {
          ...MID,
          inside: () => seams(p, '#9a6a3e', '0,-110 2,-60 0,-10'),
        });
        // The tufts lean outward to either side, and their roots at y -108 lie behind the coat,
        // which is painted later and has a ragged hem between -84 and -108.
        for (const [x, d] of [
          [-34, 10],
          [0, 0],
          [36, -10],
        ])
          straw(p, x, -108, d, 46);
      });
      part('coat', 'torso', (p) => {
        p.form(
          loop('-58,-248! 62,-248! 74,-170 86,-96! 54,-108 28,-86! 2,-104 -24,-84! -50,-106 -80,-92! -70,-170'),
          coat,
          {
            ...BIG,
            inside: () => seams(p, coat, '-40,-230 -48,-170 -58,-110', '50,-230 56,-160 62,-110'),
          },
        );
        patch(p, L.second, -46, -130, -12, 15);
        patch(p, mix(L.main, '#d8704a', 0.5), 56, -142, 9, 14);
        // a lantern for a heart, and nobody has ever lit it
        p.form(loop('-34,-222! 40,-222! 36,-138! -30,-138!'), '#3a2a4c', { ...MID, stroke: L.trim, line: 4 });
        // The middle of the lamp is the middle of the opening, 3,-180. At 1.75 its caps lie about
        // 30 above and below that, from -210 to -150, inside the opening that runs from -222 to
        // -138. A larger factor soon touches the frame.
        lamp(p, L, 3, -180, 1.75, false);
      });
      part('armFront', 'armF', (p) => {
        arm(p, -1, -48, 0);
        // The two birds on this arm sit back to back: this one looks outward with m -1, the next
        // one inward with m 1.
        sparrow(p, -150, -266, -1);
        sparrow(p, -112, -262, 1);
      });
      part('head', 'head', (p) => {
        // This straw sticks out below the sack like a collar. It is painted before the sack, whose
        // lower edge near -250 covers the roots at -258, and the neck band then goes over the
        // join.
        for (const [x, d] of [
          [-22, 24],
          [4, 0],
          [30, -24],
        ])
          straw(p, x, -258, d, 30);
        p.form(loop('-44,-300 -36,-342 6,-354 50,-342 58,-298 42,-262 8,-250 -28,-262'), sack, {
          ...BIG,
          inside: () => {
            p.line('M-50,-330L60,-270M-50,-300L40,-250M-20,-350L60,-306', dim(sack, 0.25), 1.6, 0.5);
            p.flat(disc(-24, -280, 10, 7), '#e8825a', 0.6).flat(disc(42, -280, 9, 7), '#e8825a', 0.6);
          },
        });
        p.form(limb('-30,-256,7 6,-248,8 44,-256,7'), L.second, MID);
      });
      face('head', (p, mood) => {
        eyes(p, L, mood, [
          [-12, -302, 10, 12],
          [32, -302, 9, 11.5],
        ]);
        // The bow moves only the middle point of the mouth. Since y grows downward, 10 gives -266,
        // below the ends at about -276, which is a smile; -12 gives -288, above them, which is a
        // frown.
        const bow = mood === 'hurt' ? -12 : 10;
        p.line(path(`-16,-276 10,${-276 + bow} 38,-277`), INK, 3);
        // The stitches stay where they are while the line behind them bends, so the mouth looks
        // sewn in any mood.
        for (const x of [-8, 6, 20, 32]) p.line(`M${x},-282V-268`, INK, 2);
      });
      part('hat', 'hair', (p) => {
        p.form(
          loop('-112,-342! -60,-364 -26,-402 6,-428! 42,-402 74,-364 126,-344! 60,-326 6,-322 -50,-326'),
          '#ddb45c',
          {
            ...BIG,
            inside: () => {
              // The straw ribs fan out from the peak at 6,-428 and run on to y -300, below the
              // brim. They rely on inside to keep them within the hat's outline.
              for (const x of [-90, -60, -28, 6, 40, 72, 104])
                p.line(`M6,-428L${x},-300`, dim('#ddb45c', 0.35), 2.2, 0.7);
            },
          },
        );
        p.line(path('-44,-372 6,-360 58,-372'), L.main, 9);
      });
    },
  },

  treemother: {
    name: '根太深婆婆',
    land: 'forest',
    gait: 'float',
    rooted: true,
    tall: 420,
    wide: 170,
    eyes: [14, -232],
    face: 1.35,
    bones: {
      torso: ['hips', 0, -10],
      head: ['torso', 10, -186],
      hair: ['head', 12, -282],
      armF: ['torso', -62, -168],
      armB: ['torso', 78, -168],
      tail: ['torso', 130, -60],
    },
    draw({ part, face }, L) {
      const bark = mix('#8a6248', L.main, 0.12);
      const leaf = vivid(mix(L.main, L.light, 0.3), 0.1);
      const shawl = mix(L.second, '#b0507a', 0.45);
      // the rocking chair has grown out of her roots, or she out of it
      const rocker = (p: Pen, y: number, k: number) => {
        // The runner curves up at both ends: with y 0 its middle is at 12 and its tips are at -34
        // and -36. The far runner is the same shape with y -14, so it sits a little higher and,
        // with k 0.3, darker.
        p.form(limb(`-158,${y - 34},9 -96,${y - 6},11 0,${y},12 104,${y - 6},11 164,${y - 36},8`), dim(bark, k), MID);
        // The legs start on the runner but end at a fixed height of -96, so both pairs meet the
        // seat at one level. The far pair, from -20, is therefore shorter than the near pair, from
        // -6.
        for (const [x, to] of [
          [-84, -62],
          [88, 66],
        ])
          p.form(limb(`${x},${y - 6},9 ${to},-96,8`), dim(bark, k), MID);
      };
      part('chair', 'torso', (p) => {
        rocker(p, -14, 0.3);
        p.form(loop('-104,-70! -112,-250 -96,-296! -76,-300! -78,-190 -72,-70!'), dim(bark, 0.28), MID);
        p.form(loop('104,-70! 118,-250 106,-300! 126,-300! 142,-190 134,-70!'), dim(bark, 0.34), MID);
      });
      // The back of the hair is a part of its own because it must lie behind the body and head. It
      // hangs on the same bone as the front hair, which keeps the two masses together.
      part('hairBack', 'hair', (p) =>
        p.cloud(
          [
            [-66, -262, 36],
            [92, -262, 36],
            [-54, -318, 40],
            [78, -318, 40],
            [12, -346, 46],
          ],
          dim(leaf, 0.28),
        ),
      );
      const arm = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -168,
          0,
          () => {
            const c = dim(bark, k);
            p.form(limb('0,0,17 18,44,15 8,86,13'), c, MID);
            // Three twig fingers start at 84 to 88, where the forearm ends at 86, and taper to
            // nothing. They are painted over the forearm, so there is no gap at the hand.
            for (const d of ['4,84,7 -10,104,5 -22,112,0', '8,88,7 6,110,5 -2,124,0', '14,84,6 22,104,4 22,118,0'])
              p.form(limb(d), c, FINE);
          },
          1,
          m,
        );
      part('armBack', 'armB', (p) => arm(p, 1, 78, 0.22));
      part('body', 'torso', (p) => {
        p.form(
          loop(
            '-62,-196! 80,-196! 92,-130 116,-70 128,-16! 86,-30 62,-8! 34,-26 10,-4! -18,-26 -44,-8! -68,-28 -110,-14! -96,-70 -74,-130',
          ),
          bark,
          {
            ...BIG,
            // The bark lines spread toward the hem like the skirt itself, which splits into root
            // tips near the ground.
            inside: () =>
              seams(
                p,
                bark,
                '-50,-150 -66,-90 -80,-34',
                '-14,-130 -20,-80 -14,-24',
                '28,-130 34,-80 32,-26',
                '66,-150 82,-90 96,-36',
              ),
          },
        );
        for (const [x, y] of [
          [-44, -44],
          [52, -52],
        ])
          p.cloud(
            [
              [x, y, 11],
              [x + 13, y + 5, 9],
            ],
            leaf,
            { rim: 0 },
          );
        // The shawl goes on after the bark and before the near arm, so it covers the shoulder line
        // but the arm still comes out in front of it.
        p.form(loop('-78,-190! -40,-206 14,-196! 64,-206 98,-190! 100,-142 60,-112 14,-92! -34,-112 -80,-142'), shawl, {
          ...MID,
          s: 10,
          inside: () => p.line(path('-78,-150 -34,-120 14,-104 62,-120 100,-150'), lit(shawl, 0.45), 5),
        });
        p.gem(14, -168, 9, L.light);
      });
      part('armFront', 'armF', (p) => arm(p, -1, -62, 0));
      // The near runner comes after the body and the near arm, and so crosses in front of the
      // roots. Together with the far runner in the chair part, it puts her between the two.
      part('rocker', 'torso', (p) => rocker(p, 0, 0));
      part('head', 'head', (p) => {
        p.form(loop('-46,-240 -36,-290 14,-306 66,-290 76,-240 58,-196 14,-180 -28,-196'), lit(bark, 0.16), {
          ...BIG,
          inside: () => {
            seams(p, bark, '-34,-270 10,-282 60,-270', '-26,-196 -20,-206', '52,-198 46,-206');
            p.flat(disc(-22, -212, 11, 7), '#e8825a', 0.5).flat(disc(52, -212, 10, 7), '#e8825a', 0.5);
          },
        });
        p.form(loop('8,-232! 22,-232! 28,-212 16,-204 4,-212'), lit(bark, 0.26), FINE);
      });
      face('head', (p, mood) => {
        // In the calm mood her eyes are passed on as shut, so she dozes until something happens.
        // Other moods go through unchanged, and the mouth below still gets the real one.
        eyes(p, L, mood === 'calm' ? 'shut' : mood, [
          [-10, -236, 13, 12],
          [42, -236, 12, 12],
        ]);
        mouth(p, mood, 18, -194, 12);
      });
      // This hair is declared after the face and would cover the eyes if it hung lower. The side
      // puffs end at -286 + 28 = -258, ten above the top of the eyes at -236 - 12 = -248.
      part('hair', 'hair', (p) => {
        p.cloud(
          [
            [-52, -286, 28],
            [80, -286, 28],
            [-26, -312, 32],
            [54, -312, 32],
            [14, -322, 34],
            [14, -374, 32],
            [-4, -362, 22],
            [34, -362, 22],
          ],
          leaf,
        );
        p.form(limb('-36,-388,4 14,-366,5 66,-392,4'), L.trim, FINE);
        // Small lights in the hair. The last two, at x -80 and 104, lie outside the puffs and seem
        // to float beside her. The glow goes first so that the pale dot stays crisp on top.
        for (const [x, y] of [
          [-46, -322],
          [-8, -346],
          [42, -334],
          [78, -306],
          [10, -386],
          [-80, -356],
          [104, -348],
        ]) {
          p.glow(x, y, 20, L.light, 0.9);
          p.flat(disc(x, y, 5), '#fffbd8');
        }
      });
    },
  },

  gulptoad: {
    name: '咕咚大人',
    land: 'forest',
    gait: 'hop',
    melts: true,
    tall: 330,
    wide: 190,
    eyes: [40, -238],
    face: 1.6,
    bones: {
      torso: ['hips', 0, 0],
      head: ['torso', 20, -190],
      hair: ['head', 20, -280],
      armF: ['torso', -94, -60],
      armB: ['torso', 116, -60],
      tail: ['torso', 0, -80],
    },
    draw({ part, face }, L) {
      const skin = vivid(mix('#6f9a4c', L.main, 0.3), 0.12);
      const belly = mix('#f0e2a8', L.light, 0.25);
      // The outline is written as offsets from x, so one shape gives both feet. They hang on the
      // arm bones: this lord has no leg bones in his table.
      const foot = (p: Pen, x: number, c: string) => {
        p.form(
          loop(
            `${x - 46},-52 ${x - 10},-70 ${x + 36},-50 ${x + 44},-14 ${x + 62},0! ${x + 32},-5 ${x + 12},2! ${x - 8},-5 ${x - 30},2! ${x - 44},-6 ${x - 64},-4!`,
          ),
          c,
          { ...MID, s: 9 },
        );
      };
      part('legBack', 'armB', (p) => foot(p, 130, dim(skin, 0.24)));
      part('body', 'torso', (p) => {
        p.form(
          loop('-150,-8! -176,-70 -150,-150 -84,-204 20,-216 116,-200 166,-146 180,-70 156,-8! 70,4 -70,4'),
          skin,
          {
            ...BIG,
            s: 18,
            // The columns are x, y and radius; the height is 0.85 of the radius, which makes the
            // warts slightly flat. They keep to the flanks, where the belly painted next does not
            // hide them.
            inside: () => {
              for (const [x, y, r] of [
                [-132, -112, 13],
                [-108, -150, 9],
                [-146, -76, 8],
                [-84, -176, 11],
                [148, -124, 10],
                [160, -90, 7],
              ])
                p.form(disc(x, y, r, r * 0.85), dim(skin, 0.14), { s: 2, rim: 0, line: 1.4 });
            },
          },
        );
        // one sees what he had for dinner
        const paunch = loop('-70,-140 20,-166 108,-140 130,-70 100,-10 20,2 -62,-10 -94,-70');
        // The same outline paints the belly and, further down, bounds the lamp. Keep it as one
        // value, or the light and the skin around it will no longer agree.
        p.form(paunch, belly, {
          ...MID,
          s: 10,
          inside: () => {
            p.glow(22, -72, 96, L.light, 0.95);
            p.line('M-90,-104Q20,-84 126,-104M-96,-40Q20,-18 130,-40', dim(belly, 0.25), 3, 0.6);
          },
        });
        // At 2.1 the lamp's halo has a radius of 46 x 2.1, about 97, so from y -74 it would reach
        // down to 23, past the belly's lower edge at 2. Drawing within the outline keeps it off
        // the skin and the ground.
        p.within(paunch, () => lamp(p, L, 22, -74, 2.1));
      });
      part('head', 'head', (p) => {
        // The eye bumps come before the skull, which covers their lower halves and makes them grow
        // out of it. The eyes in the face sit on these bumps, so move them together.
        for (const x of [-26, 88]) p.form(disc(x, -262, 36, 38), skin, { ...MID, s: 9 });
        p.form(
          loop('-126,-172 -104,-222 -40,-248 34,-250 104,-246 150,-218 160,-170 112,-146 20,-138 -84,-146'),
          skin,
          { ...BIG, s: 14 },
        );
        p.flat(disc(22, -214, 4, 3), dim(skin, 0.6)).flat(disc(48, -214, 4, 3), dim(skin, 0.6));
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [-18, -266, 23, 22],
            [94, -266, 21, 21],
          ],
          { kind: 'wild', angry: 0.3, iris: L.trim },
        );
        // Two moods open the mouth wide and show the tongue; the rest share one closed line. The
        // closed line spans more than the open mouth, from -106 to 146.
        const open = mood === 'fierce' || mood === 'hurt';
        if (open)
          p.form(loop('-96,-184 20,-172 138,-182! 120,-150 20,-136 -76,-150'), '#7c2440', {
            ...MID,
            inside: () => p.flat(disc(24, -142, 60, 18), '#e0607a'),
          });
        else p.line(path('-106,-184 -60,-168 22,-162 106,-168 146,-184'), INK, 5);
      });
      part('legFront', 'armF', (p) => foot(p, -104, skin));
      // The whole crown is shifted up by 22, so the numbers inside are not final heights: the
      // pad's lowest edge, -272, ends up at -294. The shift moves leaf and flower as one.
      part('crown', 'hair', (p) =>
        p.at(0, -22, 0, () => {
          const pad = vivid(mix('#3f9a58', L.main, 0.3), 0.15);
          p.form(loop('-44,-284! -52,-302 -10,-314 34,-316 88,-312 126,-298! 112,-280 34,-272'), pad, {
            ...MID,
            // The veins all start at 36,-296, just under the point where the petals are joined.
            inside: () =>
              p.line('M36,-296L-44,-300M36,-296L10,-314M36,-296L72,-314M36,-296L122,-296', dim(pad, 0.35), 2.4),
          });
          // The petals go from the outer pair inward, so the upright pale one lies on top. The
          // same upright petal is turned about 36,-300 for each angle. Without as const the number
          // and the colour would merge into one union type and neither argument would fit.
          for (const [a, c] of [
            [-46, '#f6b3cf'],
            [46, '#f6b3cf'],
            [-22, '#ffd0e2'],
            [22, '#ffd0e2'],
            [0, '#fff0f6'],
          ] as const)
            p.at(36, -300, a, () => p.form(loop('0,2! -11,-16 0,-36! 11,-16'), c, FINE));
        }),
      );
    },
  },

  hornmayor: {
    name: '回声镇长',
    land: 'ruins',
    gait: 'walk',
    tall: 440,
    wide: 120,
    eyes: [46, -300],
    face: 1.5,
    bones: {
      legF: ['hips', -26, -64],
      legB: ['hips', 34, -64],
      torso: ['hips', 4, -70],
      head: ['torso', 6, -238],
      hair: ['head', -8, -352],
      armF: ['torso', -54, -214],
      armB: ['torso', 68, -214],
      cape: ['torso', 4, -110],
    },
    draw({ part, face }, L) {
      const coat = vivid(mix('#5a4a8c', L.main, 0.45), 0.1);
      const brass = vivid(mix('#c98a3c', L.trim, 0.35), 0.15);
      // the sleeves were cut for a larger man, like everything else
      const sleeve = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -214,
          0,
          () => {
            const c = dim(coat, k);
            // The cloth reaches down to 172 below the shoulder, to about y -42, and no hand is
            // drawn: the cuff closes the sleeve.
            p.form(loop('-26,-10! 14,-22 34,0! 50,70 54,156! 16,172 -22,158! -20,70'), c, {
              ...BIG,
              s: 10,
              inside: () => seams(p, c, '6,10 12,70 10,130'),
            });
            p.form(loop('-26,132! 14,146 58,130! 60,158 18,176 -26,162'), L.second, MID);
            for (const y of [120, 104]) p.form(disc(36, y, 4.6), L.trim, { s: 1, rim: 0, line: 1.6 });
          },
          1,
          m,
        );
      part('armBack', 'armB', (p) => sleeve(p, 1, 68, 0.24));
      // The far leg goes first and darker, the near leg after it. Each x repeats the leg's entry
      // in bones, and the same name serves as part and bone.
      for (const [bone, x, k] of [
        ['legB', 34, 0.3],
        ['legF', -26, 0],
      ] as const)
        part(bone, bone, (p) => {
          p.form(loop(`${x - 18},-80! ${x + 18},-80! ${x + 16},-14! ${x - 16},-14!`), dim('#4a4468', k), MID);
          // The boot begins at about -22 while the trouser ends at -14, so painting it second
          // hides the trouser's end. The coat, declared later, covers the upper ends of both legs.
          p.form(loop(`${x - 20},-22! ${x + 14},-24 ${x + 44},-12 ${x + 44},0! ${x - 22},0!`), dim('#6b3a2c', k), MID);
        });
      part('coat', 'torso', (p) => {
        p.form(loop('-62,-236! 4,-250 74,-236! 86,-160 100,-40! 60,-28 8,-34! -46,-28 -92,-40! -78,-160'), coat, {
          ...BIG,
          inside: () => {
            // The shirt front runs the full height of the coat and is laid on its surface. The
            // lapels are painted afterwards and cover its upper edges, which makes the coat look
            // open.
            p.flat(loop('-20,-244! 30,-244! 20,-150! 12,-30! -6,-30! -6,-150!'), mix('#f4ecd8', L.second, 0.2));
            seams(p, coat, '-50,-200 -60,-120 -70,-50', '66,-200 74,-120 84,-50');
          },
        });
        p.form(loop('-24,-244! -2,-150 -16,-120! -56,-170 -52,-232!'), lit(coat, 0.15), MID).form(
          loop('34,-244! 14,-150 28,-120! 68,-170 62,-232!'),
          lit(coat, 0.05),
          MID,
        );
        for (const y of [-104, -72])
          for (const x of [-20, 32]) p.form(disc(x, y, 5.6), L.trim, { s: 1.6, rim: 0, line: 1.8 });
        // the chain of his office
        p.line(path('-50,-226 -30,-166 6,-142 44,-166 66,-226'), dim(L.trim, 0.5), 10).line(
          path('-50,-226 -30,-166 6,-142 44,-166 66,-226'),
          L.trim,
          6,
        );
        // The medal spans y -149 to -115 and so covers the lowest point of the chain at -142,
        // which makes it look hung there. The emblem shares its centre; move all three together.
        p.form(disc(6, -132, 17), L.trim, MID);
        emblem(p, L, 6, -132, 0.7);
      });
      part('head', 'head', (p) => {
        p.form(limb('-6,-226,15 -14,-262,14 -2,-294,17 20,-304,24'), brass, MID);
        p.form(disc(44, -306, 82, 78), brass, {
          ...BIG,
          inside: () => p.line(disc(44, -306, 72, 68), lit(brass, 0.6), 4),
        });
        // Shading, highlight and rim are set to zero here, so the disc stays flat and reads as the
        // dark mouth of the horn. The brass ring was painted before it and is still visible around
        // it.
        p.form(disc(46, -304, 58, 54), '#2c1a3c', {
          s: 0,
          hi: 0,
          rim: 0,
          line: 3,
          inside: () => p.glow(46, -300, 62, L.light, 0.55),
        });
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [26, -310, 13, 14],
            [68, -310, 12, 14],
          ],
          { kind: 'glow', angry: 0 },
        );
        // what he says can be seen
        const wide = mood === 'shut' ? 0.4 : 1;
        // Three sagging arcs, narrower as they sink, stand in for a mouth. In the shut mood their
        // width shrinks to 0.4: the first spans 35 to 59 when open and 42.2 to 51.8 when shut.
        for (const [y, w] of [
          [-282, 12],
          [-274, 8],
          [-267, 4],
        ])
          p.line(path(`${47 - w * wide},${y} 47,${y + 3} ${47 + w * wide},${y}`), lit(L.light, 0.5), 2.6, 0.9);
      });
      part('hat', 'hair', (p) => {
        // Crown, band and brim are tilted together by -10 degrees. The brim comes last and covers
        // the lower edge of the crown.
        p.at(10, -372, -10, () => {
          p.form(loop('-40,0! -46,-62! 42,-62! 36,0!'), dim(coat, 0.3), { ...MID, s: 9 });
          p.form(loop('-42,-4! -43,-20! 40,-20! 38,-4!'), L.second, FINE);
          p.form(limb('-70,2,7 0,9,9 66,2,7'), dim(coat, 0.3), MID);
        });
      });
      part('armFront', 'armF', (p) => sleeve(p, -1, -54, 0));
    },
  },

  frostgranny: {
    name: '霜奶奶',
    land: 'snow',
    gait: 'float',
    rooted: true,
    tall: 430,
    wide: 170,
    eyes: [8, -176],
    face: 1.05,
    bones: {
      torso: ['hips', 0, 0],
      head: ['torso', 8, -140],
      hair: ['head', 8, -212],
      armF: ['torso', -34, -112],
      armB: ['torso', 50, -112],
      tail: ['torso', 20, -80],
    },
    draw({ part, face }, L) {
      const ice = mix('#b8e6ff', L.light, 0.25);
      const wool = mix('#8a6ac0', L.main, 0.4);
      const hair = '#eef4ff';
      // Arm, hand and needle in one piece, bent inward. Unlike the other lords' arms, the left one
      // is used as it stands and the right one is turned over with m -1. The thick ends of the
      // needles then land at -34 + 8 = -26 and 50 - 8 = 42, both at y -46, which are the two sides
      // of the knitting.
      const needle = (p: Pen, m: number, x: number) =>
        p.at(
          x,
          -112,
          0,
          () => {
            p.form(limb('0,0,14 14,26,13 -4,42,11'), wool, MID);
            p.form(disc(-10, 46, 10), '#f4d8cc', FINE);
            p.form(limb('8,66,4.6 -18,34,4 -44,2,0'), lit(ice, 0.4), FINE);
          },
          1,
          m,
        );
      // The room is the rearmost layer. She sits in front of it and the pane is painted over her
      // near the end, so everything between these two parts looks to be indoors.
      part('room', 'torso', (p) => {
        // a warm room behind the frozen pane
        p.form(loop('-134,-4! -134,-250 -80,-350 4,-388 88,-350 142,-250 142,-4!'), '#4a3468', {
          ...BIG,
          rim: 0,
          inside: () => p.glow(6, -150, 190, '#ffb866', 0.95),
        });
        p.line('M-120,-60H130', '#7c4a4c', 7, 0.8);
        // The lamp gets a copy of the palette with a warmer light. L itself stays as it was, so
        // the gems further on keep their own colour.
        lamp(p, { ...L, light: '#ffc36a' }, 84, -236, 1.1);
        p.line('M84,-260V-330', L.trim, 2.4);
      });
      part('shawl', 'torso', (p) => {
        p.form(loop('-62,-130! 8,-150 78,-130! 94,-60 98,-6! 8,0 -84,-6! -78,-60'), wool, {
          ...BIG,
          inside: () => p.line(path('-70,-56 -30,-34 8,-28 46,-34 88,-56'), lit(wool, 0.5), 7),
        });
        p.gem(8, -120, 8, L.light);
      });
      part('armBack', 'armB', (p) => needle(p, -1, 50));
      // The knitting borrows the tail bone. It stands between the two arm parts, behind the near
      // needle and in front of the far one, and its numbers are shifted up by 38.
      part('knitting', 'tail', (p) =>
        p.at(0, -38, 0, () => {
          p.form(loop('-22,-72! 36,-72! 42,-30 34,16! -20,16! -26,-30'), ice, {
            ...MID,
            inside: () => seams(p, ice, '-20,-56 8,-50 36,-56', '-22,-36 8,-30 38,-36', '-22,-14 8,-8 36,-14'),
          });
          // Spikes turned by 180 degrees point down, so the knitting ends in icicles instead of a
          // straight edge.
          spikes(
            p,
            lit(ice, 0.3),
            [
              [-14, 14, 180, 0.8],
              [8, 14, 180, 1.1],
              [28, 14, 180, 0.7],
            ],
            FINE,
          );
        }),
      );
      part('head', 'head', (p) => {
        p.form(disc(8, -178, 46, 44), '#f6dccf', {
          ...MID,
          s: 9,
          inside: () => p.flat(disc(-20, -164, 9, 6), '#f08a8a', 0.6).flat(disc(36, -164, 8, 6), '#f08a8a', 0.6),
        });
        p.cloud(
          [
            [-36, -204, 15],
            [-18, -218, 16],
            [8, -224, 17],
            [34, -218, 16],
            [50, -204, 14],
            [10, -250, 21],
          ],
          hair,
        );
        p.form(limb('-16,-262,3 36,-238,3'), L.trim, FINE);
      });
      face('head', (p, mood) => {
        eyes(p, L, mood, [
          [-8, -180, 7, 8],
          [26, -180, 7, 8],
        ]);
        // The bridge fits exactly between the lenses: the left one ends at -8 + 15 = 7 and the
        // right one begins at 26 - 15 = 11. Changing the radius or the spacing means changing this
        // line too.
        p.line(disc(-8, -180, 15), L.trim, 3)
          .line(disc(26, -180, 15), L.trim, 3)
          .line('M7,-181H11', L.trim, 3);
        mouth(p, mood, 10, -154, 8);
      });
      part('armFront', 'armF', (p) => needle(p, 1, -34));
      part('window', 'torso', (p) => {
        // The pane lies over her face and hands, so it has to stay see-through: its opacity goes
        // from 0.42 to 0.06. A solid fill here would hide her.
        p.fade(loop('-128,-6! -128,-248 -78,-342 4,-380 86,-342 136,-248 136,-6!'), lit(ice, 0.5), ice, {
          o1: 0.42,
          o2: 0.06,
        });
        for (const d of ['M-110,-120L-40,-250', 'M-88,-110L-34,-212', 'M70,-290L112,-210']) p.line(d, '#fff', 8, 0.4);
        const frame = 'M-134,0V-250Q-128,-352 4,-390Q136,-352 142,-250V0';
        // One path is stroked three times, from wide and dark to narrow and bright, and becomes a
        // rounded bar with 3 of dark edge on either side. In another order the 30-wide stroke
        // would cover the others.
        p.line(frame, dim(ice, 0.6), 30).line(frame, ice, 24).line(frame, lit(ice, 0.6), 6, 0.8);
        p.line('M4,-388V-262M-134,-258H142', dim(ice, 0.55), 14).line('M4,-388V-262M-134,-258H142', ice, 9);
        // The bank of snow comes after the frame because it hides the feet of the frame, which end
        // bluntly at y 0.
        p.form(loop('-168,4! -160,-26 -96,-34 4,-28 104,-34 170,-26 178,4!'), '#f2f8ff', { ...MID, s: 8 });
      });
      part('icicles', 'torso', (p) => {
        p.form(
          loop(
            '-160,-244! -150,-330 -70,-400 4,-424 80,-400 158,-330 168,-244! 140,-262 120,-330 62,-370 4,-384 -54,-370 -112,-330 -134,-262',
          ),
          '#f2f8ff',
          { ...MID, s: 9 },
        );
        // The icicles hang from the lower edge of the snow cap, the outer ones at its corners at
        // -244 and the inner ones at -262. If the cap changes, these points must follow.
        spikes(
          p,
          lit(ice, 0.2),
          [
            [-148, -244, 180, 1.3],
            [-126, -262, 180, 0.9],
            [134, -262, 180, 0.9],
            [156, -244, 180, 1.4],
          ],
          FINE,
        );
      });
    },
  },

  lavasmith: {
    name: '熔叔',
    land: 'volcano',
    gait: 'walk',
    tall: 420,
    wide: 150,
    eyes: [16, -292],
    face: 1.35,
    bones: {
      legF: ['hips', -44, -84],
      legB: ['hips', 52, -84],
      torso: ['hips', 4, -90],
      head: ['torso', 12, -248],
      hair: ['head', 12, -340],
      armF: ['torso', -98, -232],
      armB: ['torso', 116, -232],
      weaponB: ['armB', 132, -112],
      tail: ['armF', -112, -116],
    },
    draw({ part, face }, L) {
      const rock = mix('#5a4250', L.main, 0.22);
      const hot = vivid(mix(L.light, '#ffb02e', 0.35), 0.2);
      // A crack is two strokes on one path: a wide reddish one at 0.7 opacity and a thin hot one
      // over it. The order matters, since the wide stroke would dull the core. Any number of paths
      // can be passed, and they are drawn in turn.
      const cracks = (p: Pen, ...list: string[]) =>
        list.forEach((d) => p.line(path(d), mix(L.light, '#c22338', 0.3), 7, 0.7).line(path(d), hot, 3.4));
      const arm = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -232,
          0,
          () => {
            const c = dim(rock, k);
            p.form(loop('-34,-22! 16,-34 40,-6 42,56 34,84! -12,86! -30,44'), c, {
              ...BIG,
              s: 10,
              // The cracks take their colour from the palette and not from the darkened c, so the
              // far arm's stone falls into shade while its fire burns as brightly as on the near
              // arm.
              inside: () => cracks(p, '4,-20 -4,14 12,46 4,80'),
            });
            p.form(limb('-14,82,7 12,88,8 36,80,7'), L.trim, MID);
            p.form(loop('-16,88! 34,86! 42,116 28,142 2,144 -18,118'), c, {
              ...MID,
              inside: () => seams(p, c, '4,140 4,122', '18,140 20,122'),
            });
          },
          1,
          m,
        );
      // The hammer hangs on a bone that is a child of armB, so it follows the arm. It is declared
      // before the far arm so that the fist, between y -144 and -88, closes over the handle.
      part('hammer', 'weaponB', (p) => {
        p.form(limb('132,-60,7 130,-170,7 128,-232,7'), '#8a5a36', MID);
        p.form(loop('84,-286! 172,-286! 178,-222! 80,-222!'), '#6c6a80', {
          ...BIG,
          s: 10,
          inside: () => p.glow(172, -254, 44, hot, 0.9),
        });
        p.form(loop('118,-290! 140,-290! 142,-218! 116,-218!'), L.trim, FINE);
      });
      part('armBack', 'armB', (p) => arm(p, 1, 116, 0.24));
      for (const [bone, x, k] of [
        ['legB', 52, 0.28],
        ['legF', -44, 0],
      ] as const)
        part(bone, bone, (p) => {
          const c = dim(rock, k);
          p.form(loop(`${x - 32},-104! ${x + 32},-104! ${x + 34},-26! ${x - 32},-26!`), c, {
            ...MID,
            inside: () => cracks(p, `${x + 6},-96 ${x - 6},-66 ${x + 8},-34`),
          });
          p.form(loop(`${x - 38},-32! ${x + 34},-34 ${x + 56},-14 ${x + 54},0! ${x - 42},0!`), dim('#4a3440', k), MID);
        });
      part('body', 'torso', (p) => {
        p.form(loop('-112,-232 -84,-272 10,-282 104,-272 132,-232 112,-150 92,-80! 4,-70 -78,-80! -96,-150'), rock, {
          ...BIG,
          s: 16,
          inside: () =>
            cracks(
              p,
              '-92,-238 -66,-212 -78,-176 -58,-140',
              '112,-238 88,-208 98,-170 80,-130',
              '-30,-276 -20,-250 -34,-236',
              '52,-276 44,-250 58,-236',
            ),
        });
        p.form(loop('-54,-204! 66,-204! 82,-100 70,-44! 6,-34 -56,-44! -68,-100'), '#9a5e3a', {
          ...BIG,
          s: 10,
          inside: () => p.line(path('-60,-110 6,-98 76,-110'), dim('#9a5e3a', 0.4), 4),
        });
        // The straps begin at the upper corners of the apron, at y -204, and lead up over the
        // shoulders; they belong to the body, so they move with it.
        p.line('M-52,-204L-74,-262M64,-204L92,-262', dim('#9a5e3a', 0.3), 11);
        emblem(p, L, 6, -148, 1.3);
      });
      // The ledger uses the tail bone, which in this table is a child of armF, so the book moves
      // with the near arm. That arm is painted later and its fist lies over the top of the book.
      part('ledger', 'tail', (p) =>
        p.at(-122, -98, -14, () => {
          p.form(loop('-46,-36! 44,-36! 46,36! -44,36!'), '#8c2f3a', MID);
          p.form(loop('-38,-30! 0,-26! 38,-30! 38,28! 0,32! -38,28!'), '#fff2d6', {
            ...FINE,
            // The written lines follow the pages, whose tops dip from -30 at the outer edges to
            // -26 at the spine. That is why the left ones fall toward the middle and the right
            // ones rise away from it.
            inside: () =>
              seams(
                p,
                '#c9a77a',
                '-32,-18 -6,-16',
                '-32,-6 -6,-4',
                '-32,6 -6,8',
                '8,-16 32,-18',
                '8,-4 32,-6',
                '8,8 26,6',
              ),
          });
          p.line('M0,-26V32', dim('#c9a77a', 0.4), 2.4);
        }),
      );
      part('armFront', 'armF', (p) => arm(p, -1, -98, 0));
      part('head', 'head', (p) => {
        p.form(loop('-50,-286 -42,-330 14,-346 70,-330 78,-286 66,-244 14,-228 -38,-244'), lit(rock, 0.12), {
          ...BIG,
          inside: () => cracks(p, '-34,-330 -22,-314 -34,-302', '62,-326 52,-312 62,-300'),
        });
        // a beard that never has to be lit
        const beard =
          '-50,-272! -30,-256 14,-262 58,-256 78,-272! 82,-226 62,-176! 50,-206 34,-154! 16,-196 0,-150! -12,-200 -34,-172! -52,-222';
        // The glow lies behind the beard and spills out around it. The yellow inner flame is
        // painted last, leaving the darker tongues as a border.
        p.glow(14, -214, 84, L.light, 0.8);
        p.form(loop(beard), L.light, { ...MID, shade: '#a8202c' });
        p.flat(
          loop('-30,-256 14,-248 58,-256! 60,-220 46,-200! 34,-216 18,-176! 6,-214 -14,-196! -32,-222'),
          '#ffd257',
          0.95,
        );
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [-8, -296, 10, 10],
            [38, -296, 10, 10],
          ],
          { kind: 'glow', angry: 0.5 },
        );
        // As with any pair of glasses here, the lines depend on the lenses: the bridge runs from
        // -8 + 19 = 11 to 38 - 19 = 19, and the side pieces start at the outer edges, -27 and 57.
        p.line(disc(-8, -290, 19, 15), L.trim, 4)
          .line(disc(38, -290, 19, 15), L.trim, 4)
          .line('M11,-292H19M-27,-292L-48,-302M57,-292L76,-302', L.trim, 4);
        // When hurt, the middle point at -262 is higher than the ends at -254, so the mouth turns
        // down; otherwise it is lower than the ends and he smiles faintly.
        p.line(mood === 'hurt' ? path('0,-254 14,-262 30,-254') : path('0,-258 14,-254 30,-259'), '#7c1c24', 5);
      });
      part('flames', 'hair', (p) => {
        // The tall middle flame comes last and stands in front of the two that lean outward.
        for (const [x, k, d] of [
          [-24, 1.1, -14],
          [52, 1.1, 14],
          [14, 1.6, 0],
        ])
          blaze(p, L, x, -334, k, d, L.light);
      });
    },
  },

  sealcrane: {
    name: '管风的官',
    land: 'snow',
    gait: 'walk',
    tall: 440,
    wide: 110,
    eyes: [34, -318],
    face: 1.0,
    bones: {
      legF: ['hips', -16, -70],
      legB: ['hips', 24, -70],
      torso: ['hips', 0, -76],
      head: ['torso', 10, -246],
      hair: ['head', 20, -352],
      armF: ['torso', -44, -208],
      armB: ['torso', 54, -208],
      weaponB: ['armB', 74, -92],
      tail: ['torso', -58, -92],
    },
    draw({ part, face }, L) {
      const robe = vivid(mix('#2f7f78', L.main, 0.5), 0.1);
      const down = '#f4f6fa';
      const sleeve = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -208,
          0,
          () => {
            const c = dim(robe, k);
            p.form(loop('-22,-14! 14,-20 30,0! 58,84 72,150! 24,168 -22,148! -16,60'), c, {
              ...BIG,
              s: 10,
              inside: () => p.line(path('-18,136 24,154 70,138'), L.second, 13),
            });
            // a few breezes that he keeps for himself
            for (const d of [
              '6,40 26,36 30,54 16,58 12,48',
              '16,84 40,80 46,102 28,108 22,96',
              '-4,110 12,106 16,120 6,124',
            ])
              p.line(path(d), lit(L.light, 0.5), 3, 0.85);
          },
          1,
          m,
        );
      part('tail', 'tail', (p) => {
        // A feather is written pointing up and then turned about -46,-92. At -90 it lies flat to
        // the left, and at -118 it droops below that. The shared root is inside the robe's
        // outline, and the robe, painted later, hides it.
        for (const [deg, long, c] of [
          [-118, 78, L.light],
          [-104, 92, down],
          [-90, 84, dim(robe, 0.1)],
        ] as const)
          p.at(-46, -92, deg, () =>
            p.form(
              loop(`0,6! 15,${-long * 0.4} 11,${-long * 0.8} 0,${-long}! -11,${-long * 0.75} -15,${-long * 0.35}`),
              c,
              MID,
            ),
          );
      });
      // The seal is shifted by 62,-44, so its face spans x 92 to 196. It comes before the far arm,
      // whose sleeve reaches x 126 and overlaps it as if holding it.
      part('seal', 'weaponB', (p) =>
        p.at(62, -44, 0, () => {
          // without it nothing blows
          p.form(loop('34,-86! 130,-86! 134,-8! 30,-8!'), '#c8423c', { ...BIG, s: 10 });
          p.form(loop('38,-16! 126,-16! 128,6! 36,6!'), '#f2d9a0', MID);
          p.form(loop('58,-90! 106,-90! 100,-122 82,-136 64,-122'), L.trim, MID);
          emblem(p, L, 82, -50, 1.2);
        }),
      );
      part('armBack', 'armB', (p) => sleeve(p, 1, 54, 0.22));
      for (const [bone, x, k] of [
        ['legB', 24, 0.3],
        ['legF', -16, 0],
      ] as const)
        part(bone, bone, (p) => {
          const c = dim(mix(L.trim, '#8a5a4a', 0.3), k);
          p.form(limb(`${x},-84,7 ${x - 4},-40,5 ${x},-8,5`), c, FINE);
          // Three toes leave the ankle at y -6, two forward and one back. The path starts anew at
          // the ankle for each toe, so no line joins their tips.
          p.line(`M${x},-6L${x + 30},0M${x},-6L${x + 18},3M${x},-6L${x - 16},0`, c, 6);
        });
      part('robe', 'torso', (p) => {
        p.form(loop('-50,-226! 8,-240 62,-226! 74,-150 92,-40! 48,-28 4,-36! -44,-28 -84,-40! -66,-150'), robe, {
          ...BIG,
          inside: () => {
            p.line(path('-82,-48 4,-42 90,-48'), L.second, 16);
            seams(p, robe, '-34,-130 -44,-60', '46,-130 56,-60');
          },
        });
        p.form(loop('-36,-206! 46,-206! 46,-128! -36,-128!'), L.second, MID);
        // This is the exact middle of the badge: -36 to 46 gives 5, and -206 to -128 gives -167. A
        // resized badge needs a new centre here.
        emblem(p, L, 5, -167, 1.35);
        p.form(limb('-66,-116,10 4,-106,11 74,-116,10'), L.trim, MID);
      });
      part('head', 'head', (p) => {
        p.form(limb('6,-222,24 18,-250,15 6,-282,13 16,-312,18'), down, {
          ...MID,
          inside: () => p.flat(loop('-14,-282 30,-282 34,-244 -10,-236'), L.light, 0.7),
        });
        // The head covers the top of the neck, and the beak then starts at x 54, inside the head's
        // edge at 62, so neither join shows.
        p.form(disc(26, -322, 36, 31), down, { ...MID, s: 7 });
        p.form(loop('54,-332! 96,-322 138,-300! 96,-300 54,-306!'), L.trim, {
          ...MID,
          inside: () => p.line('M52,-317L134,-302', dim(L.trim, 0.5), 2.6),
        });
      });
      face('head', (p, mood) => {
        // He is drawn in profile, so the list holds a single eye. The monocle shares its centre,
        // and its cord starts at -324 + 15 = -309, the bottom of the glass.
        eyes(p, L, mood, [[34, -324, 8, 8]], { angry: 0.3 });
        p.line(disc(34, -324, 15), L.trim, 3).line(path('34,-309 28,-288 16,-276'), L.trim, 2);
        // The fierce brow slopes down toward the beak, from -346 to -338; in other moods it is a
        // raised arch.
        p.line(path(mood === 'fierce' ? '18,-346 48,-338' : '20,-345 34,-350 50,-344'), INK, 4);
      });
      part('hat', 'hair', (p) => {
        for (const [x, m] of [
          [-18, -1],
          [58, 1],
        ])
          p.form(limb(`${x},-360,4 ${x + 38 * m},-368,7 ${x + 76 * m},-360,9`), '#2c2a48', MID);
        p.form(loop('-20,-346! -18,-382 6,-392 22,-424! 44,-412 58,-382 60,-346! 20,-338'), '#34305a', {
          ...MID,
          s: 9,
        });
        p.form(limb('-20,-348,6 20,-342,7 60,-348,6'), L.trim, FINE);
        p.gem(22, -368, 9, L.light);
      });
      part('armFront', 'armF', (p) => sleeve(p, -1, -44, 0));
    },
  },
};
