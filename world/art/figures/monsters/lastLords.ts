// The king of the desert, and the lords of the four chapters in which night has come.

import { dim, disc, limb, lit, loop, mix, type Pen, path, vivid } from '../pen.ts';
import type { Kit, MonsterKind } from './kind.ts';
import { eyes, INK, mouth, seams } from './kit.ts';
import { BIG, FINE, lamp, MID } from './lords.ts';

/**
 * One gold for the mended cracks, the clay king's sceptre and crown, and the captain's trimmings.
 * It is not mixed with the camp's colours, so it stays the same in whatever camp the figure is
 * drawn; darker and lighter tones are made from it where they are used.
 */
const GOLD = '#f2c14e';

/**
 * A star with four points, r from its middle. All four curves bend towards the middle itself,
 * which draws the sides in and leaves the points thin. The glow comes first so that it lies behind
 * the star; for r 8 it has a size of 27.2.
 */
const star = (p: Pen, x: number, y: number, r: number, c = '#fff6cf') => {
  p.glow(x, y, r * 3.4, c, 0.7);
  p.flat(
    `M${x},${y - r}Q${x},${y} ${x + r},${y}Q${x},${y} ${x},${y + r}Q${x},${y} ${x - r},${y}Q${x},${y} ${x},${y - r}Z`,
    c,
  );
};

/** A crack that was glued with gold. */
const mended = (p: Pen, ...cracks: string[]) => {
  // Each space becomes an L, so '4,36 20,46' turns into 'M4,36L20,46', a line with hard bends.
  // Points must therefore be parted by exactly one space: two would give 'LL', which is no valid
  // path. The darker stroke of 7 goes under the bright one of 4 and shows 1.5 on either side as an
  // edge.
  for (const d of cracks)
    p.line(`M${d.replaceAll(' ', 'L')}`, dim(GOLD, 0.5), 7).line(`M${d.replaceAll(' ', 'L')}`, lit(GOLD, 0.25), 4);
};

/** Two legs in boots, the far one first. */
const booted = (part: Kit['part'], top: number, cloth: string, boot: string, wide = 19) => {
  // These x values repeat the joints legB and legF of the lords who call this, 36 and -30. If a
  // lord's joints move, the drawn legs do not follow, and they would then swing about a point
  // beside themselves.
  for (const [bone, x, k] of [
    ['legB', 36, 0.3],
    ['legF', -30, 0],
  ] as const)
    part(bone, bone, (p) => {
      // The cloth ends at -16 but the boot begins at -34, so they overlap by 18 and no gap opens
      // between them. Callers pass a top above the hip joints (-84 for joints at -66), and draw
      // the body afterwards, which covers the upper edge.
      p.form(
        loop(`${x - wide},${top}! ${x + wide},${top}! ${x + wide - 2},-16! ${x - wide + 2},-16!`),
        dim(cloth, k),
        MID,
      );
      p.form(
        loop(`${x - wide - 3},-34! ${x + wide},-34! ${x + wide + 4},-20 ${x + 46},-14 ${x + 48},0! ${x - wide - 4},0!`),
        dim(boot, k),
        MID,
      );
    });
};

/**
 * An ear of grain about its own origin, which lies in the middle of the straight stalk. Before
 * scaling it reaches from 30 below to 52 above, so at k 0.8 the tip is 41.6 away. Turned by about
 * 180 degrees it hangs head down.
 */
const ear = (p: Pen, c: string, x: number, y: number, deg: number, k = 1) =>
  p.at(
    x,
    y,
    deg,
    () => {
      p.line('M0,30V-30', dim(c, 0.3), 3);
      // Three rows of grains, 14 apart, each with one to the left and one to the right by the sign
      // s. The single grain after the loop closes the top; the stalk was drawn first, so the
      // grains cover it.
      for (const at of [0, -14, -28])
        for (const s of [-1, 1])
          p.form(loop(`0,${at + 8}! ${s * 10},${at} ${s * 10},${at - 14}! ${s * 2},${at - 6}`), c, {
            s: 2,
            hi: 1,
            rim: 0,
            line: 1.5,
          });
      p.form(loop('0,-28! 5,-38 0,-52! -5,-38'), c, { s: 2, hi: 1, rim: 0, line: 1.5 });
    },
    k,
  );

/**
 * Joints are given in the same measure as the drawings, not counted from their parent: the clay
 * king's head hangs at -256 and is drawn from there up to -366. Whoever moves a drawing has to
 * move its joint too. Within draw the order of the parts is the order of depth, so swapping two
 * calls changes what hides what.
 */
export const LAST_LORDS: Record<string, MonsterKind> = {
  clayking: {
    name: '碎三次的王',
    land: 'desert',
    gait: 'walk',
    tall: 440,
    wide: 125,
    eyes: [14, -314],
    face: 1.4,
    bones: {
      legF: ['hips', -30, -66],
      legB: ['hips', 36, -66],
      torso: ['hips', 4, -72],
      head: ['torso', 8, -256],
      hair: ['head', 8, -362],
      armF: ['torso', -74, -228],
      armB: ['torso', 84, -228],
      weaponB: ['armB', 116, -140],
      cape: ['torso', 0, -250],
    },
    draw({ part, face }, L) {
      const clay = '#c8794a';
      const glaze = '#3fa39c';
      // Draws either arm around the shoulder: x and -228 are the place of its joint, and the
      // points inside count from there. m is 1 for the far arm and -1 for the near one, k darkens
      // the far one. The sleeve comes last and covers the top of the arm.
      const arm = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -228,
          0,
          () => {
            p.form(limb('0,0,22 24,44,19 30,84,17'), dim(clay, k), MID).form(disc(32, 92, 21), dim(clay, k), MID);
            mended(p, '4,36 20,46 28,38 42,46');
            p.form(loop('-24,-14 8,-30 40,-10 46,22! -18,20!'), dim(glaze, k), MID);
          },
          1,
          m,
        );
      part('cape', 'cape', (p) =>
        p.form(
          loop('-70,-252! 78,-252! 104,-140 116,-24! 40,-36 -20,-20! -70,-36 -124,-22! -104,-140'),
          '#8c2f46',
          BIG,
        ),
      );
      // The sceptre goes before the far arm, so that the hand lies over the staff. The hand is at
      // 84 + 32 = 116, -228 + 92 = -136, close to the joint of weaponB at 116,-140 and to the
      // staff at x 118. These numbers belong together.
      part('sceptre', 'weaponB', (p) => {
        p.form(limb('118,-40,6 118,-300,6'), GOLD, FINE).form(loop('118,-350! 142,-320 118,-290! 94,-320'), GOLD, MID);
        p.gem(118, -320, 11, glaze);
      });
      part('armBack', 'armB', (p) => arm(p, 1, 84, 0.22));
      booted(part, -84, clay, dim(clay, 0.2));
      part('body', 'torso', (p) => {
        p.form(
          loop('-44,-258! 56,-258! 90,-222 94,-150 72,-96 84,-56! 4,-48 -76,-56! -64,-96 -86,-150 -80,-222'),
          clay,
          {
            ...BIG,
            inside: () => {
              p.line(path('-90,-112 4,-98 98,-112'), glaze, 24);
              // The small l makes each step relative to the last point: nine steps of 14 lead from
              // x -62 to 64. The zigzag stays between -98 and -114 and so follows the broad band
              // of glaze beneath it.
              p.line('M-62,-104l14,-10l14,14l14,-12l14,14l14,-14l14,14l14,-14l14,12l14,-14', lit(glaze, 0.7), 3);
              // The cracks form one net: the second starts at -6,-160, a bend of the first, and
              // the third starts at 34,-176, a bend of the second. The glow after them sits at
              // -6,-160 as well, so light seems to come out where they meet. Move a shared point
              // in all its places.
              mended(
                p,
                '-50,-252 -30,-214 -42,-186 -6,-160 -14,-126',
                '-6,-160 34,-176 52,-150 96,-160',
                '34,-176 44,-222 30,-258',
                '-40,-84 -26,-66 -34,-50',
              );
              p.glow(-6, -160, 34, L.light, 0.7);
            },
          },
        );
        // The collar is drawn after the body and its cracks, and hides the upper ends of the two
        // that run up to the neck.
        p.form(limb('-52,-256,11 6,-242,13 64,-256,11'), '#f4ead6', MID);
      });
      part('armFront', 'armF', (p) => arm(p, -1, -74, 0));
      part('head', 'head', (p) => {
        // his ears were the handles of a jug: one is left
        p.form(limb('-44,-336,8 -78,-334,8 -80,-302,8 -46,-290,8'), clay, FINE);
        p.form(loop('64,-340! 80,-344! 76,-334! 82,-326! 64,-324!'), clay, FINE);
        p.form(loop('-46,-366! 66,-366! 72,-310 56,-266 10,-254 -36,-266 -54,-310'), lit(clay, 0.14), {
          ...BIG,
          inside: () => mended(p, '50,-368 40,-346 58,-330 52,-300 70,-284'),
        });
        p.form(loop('0,-262! 32,-262! 28,-226! 6,-226!'), glaze, FINE);
      });
      face('head', (p, mood) => {
        // The near eye has to come first, since eyes() slants the lid of the first towards the
        // right and of the others towards the left. angry counts only when calm or fierce: the
        // inner lid of the first eye is then 5.94 above its middle when calm, and 2.7 when fierce,
        // where the slant is raised to 0.75.
        eyes(
          p,
          L,
          mood,
          [
            [-12, -318, 11, 12],
            [36, -318, 10, 12],
          ],
          { kind: 'glow', angry: 0.45 },
        );
        mouth(p, mood, 14, -278, 11);
        for (const s of [-1, 1]) p.form(limb(`14,-294,5 ${14 + s * 22},-290,6 ${14 + s * 42},-302,0`), '#5a3226', FINE);
      });
      part('crown', 'hair', (p) => {
        p.form(
          loop('-50,-356! -60,-420! -26,-392! -8,-436! 12,-396! 34,-414! 30,-394! 48,-390! 80,-420! 70,-356! 10,-350'),
          GOLD,
          MID,
        );
        // Three stones 36 apart on the band of the crown; the one at x 10 is red, the outer two
        // have the colour of the glaze.
        for (const x of [-26, 10, 46]) p.gem(x, -370, 7, x === 10 ? '#e8506a' : glaze);
      });
    },
  },

  nightreaper: {
    name: '割夜人',
    land: 'ruins',
    gait: 'float',
    rooted: true,
    trail: 'arc',
    tall: 460,
    wide: 110,
    eyes: [16, -334],
    face: 1.2,
    bones: {
      torso: ['hips', 0, -10],
      head: ['torso', 10, -296],
      hair: ['head', 10, -366],
      armF: ['torso', -44, -276],
      armB: ['torso', 56, -276],
      cape: ['torso', 0, -280],
    },
    draw({ part, face }, L) {
      const night = mix('#2c2856', L.main, 0.15);
      const wheat = '#c9a24e';
      part('sheaf', 'cape', (p) => {
        for (const [x, y, deg] of [
          [-84, -318, -44],
          [-104, -282, -64],
          [-62, -336, -26],
          [-110, -244, -82],
        ])
          ear(p, dim(wheat, 0.2), x, y, deg, 1.3);
      });
      // Scythe, far arm and hand are one part on armB, so they turn together and there is no joint
      // for a weapon. The hand comes last because it has to close over the shaft, which passes x
      // 122 near its height.
      part('scythe', 'armB', (p) => {
        p.form(limb('112,-20,6 122,-220,7 134,-420,6'), '#6e4c3a', FINE);
        p.glow(200, -400, 80, L.light, 0.5);
        p.form(loop('126,-436! 190,-436 244,-398 268,-326! 226,-378 182,-396 128,-396!'), '#d6dcf5', {
          ...MID,
          inside: () => p.line(path('132,-400 184,-401 230,-382 266,-330'), '#fff', 4),
        });
        p.form(limb('56,-276,19 90,-236,17 116,-226,13'), dim(night, 0.2), MID).form(
          disc(122, -226, 14),
          dim(wheat, 0.15),
          FINE,
        );
      });
      part('robe', 'torso', (p) => {
        p.form(
          loop(
            '-44,-300! 60,-300! 62,-200 44,-160 78,-70 108,-2! 60,-14 30,0! 0,-14 -34,0! -60,-14 -104,-2! -70,-70 -34,-160 -50,-200',
          ),
          night,
          {
            ...BIG,
            inside: () => {
              // Stripes that spread from the belt to the hem, as x counts for more further down:
              // for 80 the line goes through 30, 52.8 and 88, for -76 through -16.8, -50.2 and
              // -83.6. The belt is drawn later and covers their upper ends.
              for (const x of [-76, -46, -16, 16, 48, 80])
                p.line(path(`${6 + x * 0.3},-160 ${x * 0.66},-80 ${x * 1.1},0`), wheat, 5, 0.85);
              for (const [x, y, r] of [
                [-16, -250, 6],
                [30, -220, 8],
                [-8, -200, 4],
                [34, -268, 4],
              ])
                star(p, x, y, r);
            },
          },
        );
        p.form(limb('-40,-166,8 6,-158,9 50,-166,8'), wheat, FINE);
        for (const [x, deg] of [
          [-84, -18],
          [-52, -6],
          [62, 8],
          [92, 20],
        ])
          ear(p, wheat, x, -30, deg);
        // Ears turned by 150 to 172 degrees either way, so they hang down from the shoulders like
        // a collar, the outer ones leaning outwards. Those at the hem before them stand upright.
        for (const [x, deg] of [
          [-34, -150],
          [-10, -168],
          [20, 172],
          [46, 152],
        ])
          ear(p, wheat, x, -280, deg, 0.8);
      });
      part('armFront', 'armF', (p) => {
        p.form(loop('-30,-296 -62,-288 -84,-220 -92,-152! -70,-164 -48,-150! -42,-220'), night, MID);
        // Three fingers of straw from one wrist at -70,-160, each thinning to nothing at -114.
        // They follow the sleeve so that they lie over its edge.
        for (const to of [-86, -72, -58]) p.form(limb(`-70,-160,5 ${to},-136,4 ${to + 4},-114,0`), wheat, FINE);
      });
      part('head', 'head', (p) =>
        p.form(loop('-34,-372! 58,-372! 62,-326 40,-296 12,-288 -18,-296 -38,-326'), '#171333', MID),
      );
      // This lord has no mouth, so the eyes alone carry each mood, on the dark form of the head
      // drawn just before.
      face('head', (p, mood) =>
        eyes(
          p,
          L,
          mood,
          [
            [-6, -332, 11, 8],
            [36, -332, 10, 8],
          ],
          { kind: 'glow', angry: 0.5 },
        ),
      );
      part('hat', 'hair', (p) => {
        p.form(
          loop('-124,-366! -56,-396 -18,-430 8,-462! 36,-430 72,-396 140,-368! 70,-354 10,-352 -56,-354'),
          '#4a3f78',
          {
            ...BIG,
            inside: () => {
              for (const x of [-110, -64, -20, 30, 76, 124]) p.line(`M8,-462L${x},-346`, dim(wheat, 0.2), 2.4, 0.7);
            },
          },
        );
        for (const [x, long, r] of [
          [-108, 40, 9],
          [-76, 22, 6],
          [-52, 46, 7],
          [80, 34, 7],
          [104, 18, 6],
        ]) {
          // The thread stops where the upper point of its star begins. For 40 and 9 it runs 31
          // down, from -358 to -327; the star's middle is at -318, and 9 above that is again -327.
          p.line(`M${x},-358v${long - r}`, '#fff6cf', 1.6, 0.6);
          star(p, x, long - 358, r);
        }
      });
    },
  },

  lakeself: {
    name: '湖里的你',
    land: 'snow',
    gait: 'float',
    high: 30,
    tall: 430,
    wide: 150,
    eyes: [8, -110],
    face: 1.45,
    bones: {
      torso: ['hips', 0, -220],
      head: ['torso', 4, -172],
      hair: ['head', 4, -80],
      armF: ['torso', -40, -196],
      armB: ['torso', 48, -196],
      tail: ['torso', 0, -300],
      cape: ['torso', 0, -180],
    },
    draw({ part, face }, L) {
      const pale = '#cfe6f6';
      const coat = '#7fb4e0';
      // he hangs from the surface of the lake, which is above him
      part('water', 'torso', (p) => {
        // The water thins out from the surface at -400 to nothing at -200, so it has no lower
        // edge. The upper rim of the surface, -402 - 28 = -430, is what tall stands for here.
        p.fade(loop('-150,-400! 150,-400! 110,-200! -110,-200!'), '#9fdcff', '#9fdcff', { o1: 0.4, o2: 0 });
        p.form(disc(0, -402, 156, 28), '#bfe6fb', {
          ...MID,
          inside: () => p.line(disc(0, -400, 110, 17), '#fff', 3, 0.8).line(disc(0, -398, 64, 9), '#fff', 3, 0.8),
        });
      });
      part('cape', 'cape', (p) =>
        p.form(
          loop('-44,-180! 50,-180! 78,-260 92,-336! 40,-322 0,-338! -44,-322 -96,-336! -76,-260'),
          dim(coat, 0.35),
          BIG,
        ),
      );
      part('armBack', 'armB', (p) => {
        p.form(limb('48,-196,15 86,-186,13 116,-166,12'), dim(coat, 0.15), MID).form(
          disc(122, -160, 13),
          dim(pale, 0.1),
          FINE,
        );
        p.line('M124,-170V-214', '#dfe8f4', 3);
        lamp(p, { ...L, trim: '#b9c9e0' }, 124, -240, 1.7, false);
      });
      part('body', 'torso', (p) => {
        // The far leg first, then the near one, less dark. They belong to the torso and have no
        // joints of their own. Feet point up: the soles are at -398, just under the surface, and
        // the coat drawn next hides where the legs begin.
        for (const [x, k] of [
          [26, 0.3],
          [-20, 0.12],
        ]) {
          p.form(limb(`${x},-290,17 ${x},-372,14`), dim(coat, k + 0.15), MID);
          p.form(
            loop(`${x - 17},-362! ${x + 16},-362! ${x + 20},-378 ${x + 38},-386 ${x + 38},-398! ${x - 18},-398!`),
            dim(pale, k),
            FINE,
          );
        }
        p.form(loop('-40,-176! 48,-176! 46,-240 62,-304! 4,-310 -54,-304! -38,-240'), coat, {
          ...BIG,
          inside: () => seams(p, coat, '4,-180 6,-240 4,-306'),
        });
        p.form(limb('-40,-246,7 4,-250,7 48,-246,7'), pale, FINE).gem(4, -250, 9, '#e8f6ff');
        p.form(limb('-36,-176,11 4,-184,13 44,-176,11'), '#eef6fc', MID);
      });
      part('armFront', 'armF', (p) =>
        p.form(limb('-40,-196,15 -78,-188,13 -104,-160,12'), coat, MID).form(disc(-108, -152, 13), pale, FINE),
      );
      part('head', 'head', (p) =>
        p.form(loop('-54,-104 -42,-152 4,-174 52,-152 64,-104 44,-62 4,-52 -36,-62'), pale, BIG),
      );
      // Eyes and mouth are laid out upright around 0,0 and then turned half round about 6,-124, so
      // the shared helpers need no upside-down form. The mouth at 0,28 ends up at 6,-152, above
      // the eyes, and the eye at -24 lands on the right at x 30.
      face('head', (p, mood) =>
        p.at(6, -124, 180, () => {
          eyes(
            p,
            L,
            mood,
            [
              [-24, 0, 11, 14],
              [22, 0, 11, 14],
            ],
            { ink: '#27467a' },
          );
          mouth(p, mood, 0, 28, 9, { ink: '#27467a' });
        }),
      );
      part('hair', 'hair', (p) => {
        p.form(
          loop(
            '-60,-122! -68,-74 -58,-26! -36,-44 -20,-12! 0,-36 22,-8! 38,-40 66,-24! 76,-74 68,-122! 52,-90 36,-104! 22,-84 4,-106! -12,-84 -28,-104! -44,-88',
          ),
          '#e9f1fb',
          { ...MID, s: 9 },
        );
        for (const [x, y, r] of [
          [-86, -60, 7],
          [-100, -96, 4],
          [96, -70, 6],
        ])
          p.line(disc(x, y, r), '#e8f6ff', 2, 0.8);
      });
    },
  },

  darkcaptain: {
    name: '无灯船长',
    land: 'sea',
    gait: 'walk',
    tall: 450,
    wide: 150,
    eyes: [18, -318],
    face: 1.4,
    bones: {
      legF: ['hips', -30, -60],
      legB: ['hips', 36, -60],
      torso: ['hips', 4, -66],
      head: ['torso', 10, -266],
      hair: ['head', 10, -350],
      armF: ['torso', -88, -240],
      armB: ['torso', 100, -240],
      weaponB: ['armB', 140, -140],
    },
    draw({ part, face }, L) {
      const coat = mix('#2f4a6e', L.main, 0.2);
      const weed = '#4c9a6a';
      const skin = '#9db8b4';
      // A copy of the colours with a dull light, for the lamps on the coat only. The lamp on the
      // hat and the eyes use L itself and keep the light of the camp.
      const faint = { ...L, light: '#a8905a' };
      const arm = (p: Pen, m: number, x: number, k: number) =>
        p.at(
          x,
          -240,
          0,
          () => {
            p.form(limb('0,0,26 30,46,23 38,84,22'), dim(coat, k), MID).form(disc(40, 104, 20), dim(skin, k), MID);
            p.form(limb('16,84,8 60,78,8'), dim(GOLD, k + 0.2), FINE);
            // Weed over the shoulder: each strand starts at -18, wavers to the right and thins to
            // nothing at the depth given by long. It comes after the sleeve and lies on it.
            for (const [dx, long] of [
              [-16, 40],
              [0, 56],
              [16, 44],
              [30, 52],
            ])
              p.form(
                limb(`${dx},-18,9 ${dx + 12},${long * 0.3},7 ${dx + 6},${long * 0.7},6 ${dx + 16},${long},0`),
                dim(weed, k),
                FINE,
              );
          },
          1,
          m,
        );
      part('anchor', 'weaponB', (p) => {
        const iron = '#77839c';
        p.form(limb('142,-196,8 142,-26,10'), iron, MID)
          .form(limb('112,-172,6 172,-172,6'), iron, FINE)
          .line(disc(142, -212, 14), iron, 8);
        p.form(limb('88,-84,0 98,-44,11 142,-20,13 186,-44,11 196,-84,0'), iron, MID);
      });
      part('armBack', 'armB', (p) => arm(p, 1, 100, 0.24));
      booted(part, -76, '#3a3a58', '#3c2c34', 22);
      part('coat', 'torso', (p) => {
        p.form(
          loop('-84,-264! 6,-280 98,-264! 112,-170 128,-46! 84,-34 40,-48! 6,-38 -30,-48! -76,-34 -120,-46! -102,-170'),
          coat,
          {
            ...BIG,
            inside: () => p.line('M8,-270V-36', dim(GOLD, 0.3), 5),
          },
        );
        // lamps that nobody wanted, string under string
        for (const [y, wide, count] of [
          [-196, 84, 5],
          [-144, 94, 6],
          [-92, 104, 7],
        ]) {
          p.line(path(`${6 - wide - 10},${y - 8} 6,${y + 14} ${16 + wide},${y - 8}`), '#b9a27a', 2.5);
          for (let i = 0; i < count; i++) {
            // u runs from -1 to 1 along the string, and the lamps follow its sag by u squared: in
            // the top row the middle one hangs at -170 and the outer ones at -188. count must be
            // at least 2, or this divides 0 by 0.
            const u = (2 * i) / (count - 1) - 1;
            // The last argument is true for every third lamp, shifted from row to row by count:
            // numbers 1 and 4 of the top row, 0 and 3 of the next, 2 and 5 of the lowest, counted
            // from 0. So they do not stand in columns.
            lamp(p, faint, 6 + u * wide, y + 26 - 18 * u * u, 0.72, (i + count) % 3 === 0);
          }
        }
      });
      part('armFront', 'armF', (p) => arm(p, -1, -88, 0));
      part('head', 'head', (p) => {
        p.form(loop('-38,-358! 64,-358! 70,-310 50,-272 14,-262 -24,-272 -44,-310'), skin, BIG);
        // The beard belongs to the head and is drawn once; the mouth belongs to the face, which
        // comes after it. In the other order the beard would cover the mouth at 18,-274.
        p.cloud(
          [
            [-32, -286, 20],
            [60, -286, 19],
            [-16, -260, 24],
            [44, -260, 24],
            [14, -240, 26],
            [14, -272, 22],
          ],
          '#dbe6e6',
        );
        p.form(disc(20, -300, 11, 9), dim(skin, 0.1), FINE);
      });
      face('head', (p, mood) => {
        eyes(
          p,
          L,
          mood,
          [
            [-8, -322, 10, 9],
            [42, -322, 9, 9],
          ],
          { kind: 'glow', angry: 0.3 },
        );
        mouth(p, mood, 18, -274, 11);
      });
      part('hat', 'hair', (p) => {
        p.form(
          loop('-112,-352! -70,-392 -34,-432 14,-446 60,-432 96,-392 136,-354! 70,-346 14,-338! -46,-346'),
          dim(coat, 0.25),
          {
            ...BIG,
            inside: () =>
              p.line(path('-104,-358 -62,-392 -28,-426 14,-438 54,-426 88,-392 128,-360'), dim(GOLD, 0.15), 5),
          },
        );
        lamp(p, L, 14, -386, 1.25, false);
        p.form(limb('-92,-358,6 -100,-330,6 -92,-308,5 -102,-286,0'), weed, FINE);
      });
    },
  },

  deepnight: {
    name: '沉夜',
    land: 'ruins',
    gait: 'hop',
    melts: true,
    tall: 480,
    wide: 200,
    eyes: [20, -318],
    face: 2.1,
    bones: {
      torso: ['hips', 0, 0],
      head: ['torso', 10, -236],
      hair: ['head', 10, -420],
      armF: ['torso', -100, -196],
      armB: ['torso', 122, -196],
      tail: ['torso', -140, -50],
    },
    draw({ part, face }, L) {
      const night = vivid(mix('#262252', L.main, 0.12), 0.1);
      // The lamp he holds, its shine on body and chin, and his eyes share this warm light in place
      // of the camp's. The camp still tints his body through L.main.
      const warm = { ...L, light: '#ffb84a' };
      const sky = (p: Pen, list: [x: number, y: number, r: number][]) =>
        list.forEach(([x, y, r]) => star(p, x, y, r, '#cfd4ff'));
      part('hem', 'tail', (p) =>
        p.form(limb('-120,-44,42 -190,-36,28 -228,-76,16 -206,-116,9 -186,-98,0'), dim(night, 0.15), MID),
      );
      part('body', 'torso', (p) => {
        p.form(
          loop('-84,-256! 106,-256! 156,-170 184,-70 172,-6! 90,2 10,-4 -80,2 -164,-6! -170,-70 -136,-170'),
          night,
          {
            ...BIG,
            s: 18,
            inside: () => {
              sky(p, [
                [-128, -70, 8],
                [-96, -34, 5],
                [146, -80, 7],
                [118, -30, 5],
                [-140, -118, 4],
              ]);
              p.glow(16, -130, 130, warm.light, 0.55);
            },
          },
        );
        for (const x of [-46, 84]) p.form(disc(x, -24, 40, 27), lit(night, 0.2), MID);
        lamp(p, warm, 16, -134, 2.1);
      });
      // Here both arms follow the body, while the other lords of this table have the far arm
      // behind it. They reach in from both sides to 70 and -36, around the lamp at x 16, and have
      // to lie in front.
      part('armBack', 'armB', (p) => p.form(limb('122,-196,30 128,-134,27 70,-112,22'), night, MID));
      part('armFront', 'armF', (p) => p.form(limb('-100,-196,31 -104,-130,28 -36,-108,23'), lit(night, 0.12), MID));
      part('wisps', 'hair', (p) => {
        for (const d of [
          '-40,-410,30 -70,-452,16 -112,-452,0',
          '14,-424,30 14,-470,15 -18,-488,8 -30,-470,0',
          '70,-410,26 104,-446,13 134,-438,0',
        ])
          p.form(limb(d), night, MID);
      });
      part('head', 'head', (p) =>
        p.form(loop('-120,-320 -92,-404 14,-440 120,-404 148,-320 108,-244 14,-220 -80,-244'), night, {
          ...BIG,
          s: 16,
          inside: () => {
            p.glow(16, -206, 96, warm.light, 0.5);
            sky(p, [
              [-70, -386, 8],
              [-20, -410, 4],
              [84, -392, 6],
              [124, -340, 4],
              [-100, -322, 4],
            ]);
          },
        }),
      );
      face('head', (p, mood) => {
        const windows: [x: number, y: number, w: number, h: number][] = [
          [-28, -316, 21, 27],
          [68, -316, 19, 27],
        ];
        // Calm shows lit windows, any other mood real eyes. Both use the same list of middles and
        // half sizes, so the face keeps its place when the mood changes.
        if (mood !== 'calm') eyes(p, warm, mood, windows, { kind: 'glow' });
        // far windows, behind which somebody is still up
        for (const [x, y, w, h] of mood === 'calm' ? windows : []) {
          p.glow(x, y, w * 2.6, warm.light, 0.7);
          // An arched pane: the sides rise to y - h + w, and a half circle of radius w closes the
          // top at y - h. For the first window that is a pane from -289 up to -322 and an arch up
          // to -343. h must not be less than half of w, or the sides would turn over.
          p.flat(`M${x - w},${y + h}V${y - h + w}A${w},${w} 0 0 1 ${x + w},${y - h + w}V${y + h}Z`, '#ffe2a0');
          p.line(`M${x},${y - h}V${y + h}M${x - w},${y + 2}H${x + w}`, INK, 4);
        }
        // When calm he borrows the mouth of 'hurt', whose middle lies 4.55 higher than its left
        // end, so he looks sad at rest. The other moods keep their own. The ink is pale because
        // the usual dark one would be lost on the night of his face.
        mouth(p, mood === 'calm' ? 'hurt' : mood, 20, -260, 13, { ink: '#b9a8e8' });
      });
    },
  },
};
