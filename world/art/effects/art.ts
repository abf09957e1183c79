// The pieces that effects are made of: light, smoke, splinters, signs. Each is drawn around
// (0, 0), about as large as it appears in a battle, and takes its colours from one.

import type { Point } from '../figures/figure.ts';
import { at, chance, circle, easel, glint, mix, poly, rect, star, tint, vivid } from '../icons/paint.ts';
import type { Piece, PieceRecipe } from './effect.ts';
import { things } from './things.ts';

/**
 * Rounds to one decimal to keep path data short. The plus turns the text of toFixed back into a
 * number, so 12.0 is written as 12.
 */
const f = (n: number) => +n.toFixed(1);

/** A sickle between two angles, thickest in its middle. */
const sickle = (r: number, thick: number, from: number, to: number) => {
  // Both horns lie on the outer circle. The arcs below are drawn with the large-arc flag at 0, so
  // the two angles must be less than 180 degrees apart.
  const a = at(0, 0, r, from);
  const b = at(0, 0, r, to);
  const half = Math.hypot(a[0] - b[0], a[1] - b[1]) / 2;
  // How high the inner arc bulges over the chord: the bulge of the outer arc less the thickness.
  // Math.max keeps rounding from putting a negative number under the root. A thickness as large as
  // the outer bulge would leave no inner arc, and the radius below would be infinite or negative.
  const sag = r - Math.sqrt(Math.max(0, r * r - half * half)) - thick;
  // The radius of a circle from half its chord and its bulge. For r 98, thick 32 and angles -172
  // to -8, half is about 97, the outer bulge 84.4 and sag 52.4, which gives a radius of about 116:
  // flatter than the outer arc, so the sickle tapers to both horns.
  const inner = f((half * half + sag * sag) / (2 * sag));
  // Out along the outer arc and back along the inner one. The sweep flag turns over for the way
  // back, so both arcs bulge to the same side.
  return `M${a.join(' ')}A${r} ${r} 0 0 1 ${b.join(' ')}A${inner} ${inner} 0 0 0 ${a.join(' ')}Z`;
};

/** A crooked line that comes down to 0, 0 in n steps. */
const jag = (n: number, seed: string, length: number, wide: number) => {
  // The sideways steps are drawn from a generator made anew from the seed in each call, so no
  // other recipe's draws shift this line.
  const r = chance(seed);
  // n steps make n + 1 points. The first and last stay at x 0, so the line starts straight above
  // its foot and ends exactly on it; those between stray by up to half of wide to either side.
  return Array.from(
    { length: n + 1 },
    (_, i): Point => [f(i && i < n ? (r() - 0.5) * wide : 0), f(-length + (length * i) / n)],
  );
};

/**
 * Each box is x, y, width and height around (0, 0), and must leave room for blur and line width.
 * In draw, p paints and t holds the shades of the colour; what is joined later lies on top. Since
 * the pieces of things are spread first, an entry here with the same name would replace one of
 * them.
 */
const art = {
  ...things,
  glow: {
    box: [-100, -100, 200, 200],
    // Each stop is a place, a colour and an opacity. The last is fully transparent and the circle
    // just fills the box, so the light ends without a visible edge.
    draw: (p, t) =>
      p.flat(
        p.ball(
          [0.5, 0.5, 0.5],
          [0, '#ffffff', 0.95],
          [0.16, t[0], 0.85],
          [0.36, t[1], 0.6],
          [0.66, t[2], 0.22],
          [1, t[2], 0],
        ),
        circle(0, 0, 100),
      ),
  },
  haze: {
    box: [-100, -100, 200, 200],
    draw: (p, t) => p.flat(p.ball([0.5, 0.5, 0.5], [0, t[3], 0.85], [0.5, t[3], 0.5], [1, t[4], 0]), circle(0, 0, 100)),
  },
  flare: {
    box: [-60, -60, 120, 120],
    draw: (p, t) =>
      p.glow(t[1], circle(0, 0, 16), 8, 0.9) +
      p.flat(t[1], glint(0, 0, 58)) +
      p.flat('#fff', glint(0, 0, 44) + circle(0, 0, 6)),
  },
  spark: {
    box: [-14, -14, 28, 28],
    draw: (p, t) => p.glow(t[1], circle(0, 0, 6), 3, 0.9) + p.flat('#fff', glint(0, 0, 13)),
  },
  mote: {
    box: [-12, -12, 24, 24],
    draw: (p, t) =>
      p.flat(p.ball([0.5, 0.5, 0.5], [0, '#ffffff'], [0.35, t[0]], [0.55, t[1], 0.6], [1, t[2], 0]), circle(0, 0, 12)),
  },

  cut: {
    box: [-120, -110, 240, 130],
    // Three sickles, from a blurred one to a thin white one. The two upper ones begin at opacity 0
    // on the left, so the stroke seems to come from there and is brightest at its right end.
    draw: (p, t) =>
      p.glow(t[2], sickle(96, 34, -172, -8), 7, 0.8) +
      p.flat(p.blend('across', [0, t[2], 0], [0.35, t[2], 0.9], [1, t[1]]), sickle(98, 32, -172, -8)) +
      p.flat(p.blend('across', [0, '#ffffff', 0], [0.5, '#ffffff', 0.9], [1, '#ffffff']), sickle(97, 17, -160, -9)),
  },
  blade: {
    box: [-60, -52, 120, 62],
    draw: (p, t) =>
      p.solid(t[2], sickle(50, 17, -165, -15), { depth: 2, line: 1.6, fill: p.blend('across', t[2], t[1], '#ffffff') }),
  },
  streak: {
    box: [-120, -12, 240, 24],
    draw: (p, t) =>
      p.glow(t[1], 'M-112 0Q40 -9 112 0Q40 9 -112 0Z', 3, 0.9) +
      p.flat(p.blend('across', [0, t[2], 0], [0.5, t[1]], [1, '#ffffff']), 'M-116 0Q50 -8 116 0Q50 8 -116 0Z') +
      p.flat('#fff', 'M-40 0Q60 -3.5 112 0Q60 3.5 -40 0Z'),
  },
  lance: {
    box: [-130, -34, 260, 68],
    draw: (p, t) =>
      p.glow(t[2], 'M-110 0Q60 -24 122 0Q60 24 -110 0Z', 6, 0.8) +
      p.flat(
        p.blend('across', [0, t[2], 0], [0.5, t[2]], [0.75, t[1]], [1, '#ffffff']),
        'M-122 0L-30 -9L20 -30L124 0L20 30L-30 9Z',
      ) +
      p.flat('#fff', 'M-50 0L30 -12L122 0L30 12Z', 0.95),
  },
  arrow: {
    box: [-120, -16, 240, 32],
    // Only the trail and the feathers take the colour; shaft and head stay wood and steel. The tip
    // points to the right, at x 116.
    draw: (p, t) =>
      p.flat(p.blend('across', [0, t[1], 0], [1, t[1], 0.9]), 'M-118 0L10 -5V5Z') +
      p.solid('wood', rect(-12, -2.6, 96, 5.2, 2), { depth: 1, line: 1.6 }) +
      p.solid(t[2], 'M-30 -12H-6L2 0L-6 12H-30L-20 0Z', { depth: 2, line: 1.8 }) +
      p.metal('steel', 'M76 -12L116 0L76 12L84 0Z', { depth: 2, line: 1.8 }),
  },
  bang: {
    box: [-95, -95, 190, 190],
    draw: (p, t) => {
      // One generator serves all four layers, so each gets spikes of its own. Changing the order
      // or number of the calls to spikes changes the whole picture.
      const r = chance('bang');
      // Of the 26 corners, the odd ones lie at radius 36 and the even ones at 62 to 92, all times
      // k. That makes 13 spikes, and at k 1 the longest still fits the box, which reaches to 95.
      const spikes = (k: number) =>
        poly(Array.from({ length: 26 }, (_, i) => at(0, 0, (i % 2 ? 36 : 62 + 30 * r()) * k, (i * 360) / 26 + 7)));
      return (
        p.glow(t[2], circle(0, 0, 60), 12, 0.7) +
        p.flat(t[3], spikes(1)) +
        p.flat(t[2], spikes(0.9)) +
        p.flat(t[1], spikes(0.7)) +
        p.flat('#fff', spikes(0.46))
      );
    },
  },
  ring: {
    box: [-110, -110, 220, 220],
    // The lines get thinner and brighter while their radius grows from 96 to 99, so the bright
    // edge sits towards the outside of the dim band, which covers 88 to 104.
    draw: (p, t) =>
      p.line(t[2], 16, circle(0, 0, 96), 0.4) +
      p.line(t[1], 7, circle(0, 0, 98)) +
      p.line('#fff', 2.6, circle(0, 0, 99)),
  },

  flame: {
    box: [-46, -80, 92, 100],
    draw: (p, t) => {
      const d =
        'M0 14C-36 14 -44 -14 -30 -36C-24 -46 -22 -58 -26 -74C-2 -66 8 -48 8 -34C14 -38 18 -46 17 -55C38 -38 42 14 0 14Z';
      // Scales about the point (0, 11) near the foot, not about the origin: at 0.36 the shift is
      // 7, and 7 + 0.36 * 11 is 11 again. So the inner flames stand on the same ground as the
      // outer one.
      const k = (s: number) => `<path transform="translate(0 ${f(11 - 11 * s)}) scale(${s})" d="${d}"/>`;
      // Only the two outer layers follow the colour. The glow and the hot core keep their orange
      // and yellow, whatever colour is asked for.
      return (
        p.glow('#ff6a2a', k(1), 5, 0.6) +
        p.flat(mix(t[2], '#8c1230', 0.45), k(1)) +
        p.flat(t[2], k(0.88)) +
        p.flat('#ffc23c', k(0.64)) +
        p.flat('#fff7c4', k(0.36))
      );
    },
  },
  smoke: {
    box: [-44, -40, 88, 80],
    draw: (p, t) =>
      p.solid(t[2], circle(-16, 6, 22) + circle(14, 10, 24) + circle(2, -12, 24) + circle(26, -8, 14), {
        depth: 7,
        line: 0.7,
        fill: t[1],
      }),
  },
  crest: {
    box: [-100, -100, 200, 124],
    draw: (p, t) => {
      const d =
        'M-68 8C-64 -10 -82 -30 -94 -44C-72 -38 -60 -26 -54 -12C-50 -34 -54 -56 -62 -74C-40 -60 -30 -38 -27 -16C-20 -46 -10 -72 2 -94C8 -72 18 -44 27 -16C30 -38 42 -60 62 -72C56 -56 50 -34 55 -12C60 -26 74 -38 94 -46C84 -30 66 -10 68 8C50 24 -50 24 -68 8Z';
      return (
        p.solid(t[2], d, { depth: 7, line: 2.2, fill: p.blend('down', t[0], t[1], t[2], t[3]) }) +
        p.flat(
          '#fff',
          'M-50 6C-46 -14 -50 -34 -54 -52C-42 -38 -36 -18 -36 2ZM-10 4C-10 -22 -4 -48 1 -70C6 -48 8 -22 6 4ZM30 2C32 -18 40 -36 52 -52C46 -34 44 -16 46 4Z',
          0.6,
        )
      );
    },
  },
  rock: {
    box: [-18, -18, 36, 36],
    // Takes nothing from the colour: a rock looks the same in every one, though piece still gives
    // it an id for each.
    draw: (p) => p.solid('#8a7f96', 'M-14 -4L-4 -15L11 -11L15 5L4 15L-11 11Z', { depth: 4, line: 1.6 }),
  },
  ice: {
    box: [-34, -132, 68, 148],
    draw: (p, t) =>
      p.solid(t[2], 'M-26 8L-22 -66L-4 -128L20 -58L26 8L2 15Z', { depth: 2, line: 2.2, fill: t[2] }) +
      p.flat(t[1], 'M-26 8L-22 -66L-4 -128L-5 13Z') +
      p.flat(t[0], 'M-22 -66L-4 -128L-6 -70Z') +
      p.flat(t[3], 'M8 -60L20 -58L26 8L6 13Z', 0.7) +
      p.line('#fff', 1.6, 'M-4 -126L-5 10', 0.7),
  },
  splinter: {
    box: [-12, -22, 24, 44],
    draw: (p, t) =>
      p.solid(t[2], 'M0 -20L9 0L2 20L-9 4Z', { depth: 2, line: 1.4, fill: t[1] }) +
      p.flat('#fff', 'M0 -20L-9 4L0 2Z', 0.75),
  },
  bolt: {
    box: [-62, -270, 124, 290],
    draw: (p, t) => {
      // Seven steps give eight points, from y -262 down to the foot at (0, 0), about 37 apart.
      const a = jag(7, 'volt', 262, 76);
      const line = `M${a.map((q) => q.join(' ')).join('L')}`;
      // Two branches start at the points 3 and 4 of the main line and go on in relative steps, so
      // they stay attached if the seed changes. With fewer than four steps there would be no point
      // 4.
      const side = `M${a[3].join(' ')}l26 24l-8 22l24 26M${a[4].join(' ')}l-26 18l-2 24`;
      return (
        `<g filter="${p.soft(6)}">${p.line(t[2], 20, line, 0.8)}</g>` +
        p.line(t[2], 15, line) +
        p.line(t[2], 7, side) +
        p.line('#fff07a', 9.5, line) +
        p.line('#fff07a', 4, side) +
        p.line('#fff', 4.4, line)
      );
    },
  },
  pillar: {
    box: [-70, -300, 140, 320],
    // Half width, opacity, blur and colour of each beam, from the widest to the white core, which
    // has to come last to lie on top.
    draw: (p, t) =>
      (
        [
          [58, 0.5, 9, t[2]],
          [36, 0.75, 5, t[1]],
          [11, 0.95, 3, mix('#ffffff', t[1], 0.5)],
        ] as const
      )
        .map(([w, o, blur, c]) => {
          const light = p.blend('down', [0, c, 0], [0.45, c, o * 0.8], [1, c, o]);
          // The foot is a little narrower than the top and rounded: for w 58 it spans 53.4 to each
          // side and sags about 10 below the ground, within the 20 the box leaves there.
          return `<g filter="${p.soft(blur)}">${p.flat(light, `M${-w} -290H${w}L${w * 0.92} 0Q0 ${w * 0.34} ${-w * 0.92} 0Z`)}</g>`;
        })
        .join(''),
  },
  rays: {
    box: [-170, -170, 340, 340],
    draw: (p, t) => {
      const r = chance('rays');
      // Sixteen wedges, one every 22.5 degrees and turned by up to 8 more. They start 10 from the
      // middle and end at 110 to 168, just inside the box. Each takes three draws in a fixed
      // order: angle, width, length.
      const beams = Array.from({ length: 16 }, (_, i) => {
        const a = i * 22.5 + r() * 8;
        const w = 3 + r() * 5;
        const l = 110 + r() * 58;
        return poly([at(0, 0, 10, a), at(0, 0, l, a - w), at(0, 0, l, a + w)]);
      });
      return (
        p.flat(
          p.ball([0.5, 0.5, 0.5], [0, '#ffffff', 0.95], [0.2, t[1], 0.9], [0.5, t[2], 0.55], [0.84, t[2], 0]),
          beams.join(''),
        ) + p.flat(p.ball([0.5, 0.5, 0.5], [0, '#ffffff'], [0.35, t[1], 0.8], [1, t[2], 0]), circle(0, 0, 70))
      );
    },
  },

  plus: {
    box: [-20, -20, 40, 40],
    draw: (p, t) =>
      p.glow(t[2], circle(0, 0, 12), 4, 0.8) +
      p.solid(t[2], 'M-5 -15H5V-5H15V5H5V15H-5V5H-15V-5H-5Z', {
        depth: 2,
        line: 1.8,
        fill: p.blend('slant', t[0], t[1], t[2]),
      }),
  },
  chevron: {
    box: [-44, -34, 88, 70],
    draw: (p, t) =>
      p.glow(t[2], 'M0 -26L36 8V24L0 -8L-36 24V8Z', 5, 0.8) +
      p.solid(t[2], 'M0 -28L38 8V28L0 -6L-38 28V8Z', {
        depth: 4,
        line: 2.4,
        fill: p.blend('down', '#ffffff', t[1], t[2]),
      }),
  },
  star: {
    box: [-32, -34, 64, 66],
    draw: (p) =>
      p.solid('gold', star(0, 1, 28, 13), { depth: 4, line: 2.4 }) +
      p.flat('#fffbe0', 'M0 -26L7 -9L0 1L-7 -9ZM-25 -7L-8 -8L0 1L-11 4Z', 0.7),
  },
  bubble: {
    box: [-18, -18, 36, 36],
    draw: (p, t) =>
      p.solid(t[2], circle(0, 0, 14), {
        depth: 4,
        line: 1.5,
        fill: p.ball([0.4, 0.35, 0.7], [0, t[0], 0.9], [0.6, t[1], 0.85], [1, t[2]]),
      }) + p.flat('#fff', circle(-5, -6, 3.2, 2.4)),
  },
  skull: {
    box: [-24, -26, 48, 52],
    // Eyes and nose are joined into one path, which works because circle gives path data and not
    // an element.
    draw: (p, t) =>
      p.solid(
        t[1],
        'M0 -22C14 -22 20 -12 20 -2C20 6 16 9 12 11V18Q0 24 -12 18V11C-16 9 -20 6 -20 -2C-20 -12 -14 -22 0 -22Z',
        {
          depth: 4,
          line: 2,
        },
      ) + p.flat(t[4], `${circle(-8, 0, 5.5, 6) + circle(8, 0, 5.5, 6)}M0 6L3 11H-3Z`),
  },
  claw: {
    box: [-40, -134, 80, 150],
    draw: (p, t) =>
      p.glow(t[2], 'M-18 8C-34 -40 -20 -92 26 -124C8 -84 10 -40 20 8Z', 6, 0.7) +
      p.solid(t[3], 'M-20 10C-38 -42 -22 -96 30 -128C10 -86 12 -40 22 10Z', {
        depth: 8,
        line: 2.6,
        fill: p.blend('back', t[2], t[3], t[4]),
      }) +
      p.line(t[1], 2.4, 'M-16 -4C-28 -44 -14 -86 20 -114', 0.85),
  },
  dome: {
    box: [-112, -112, 224, 224],
    draw: (p, t) => {
      let net = '';
      // A honeycomb of 11 rows by 9, odd rows shifted by half a cell; y & 1 is 1 for negative odd
      // rows too. Cells are 34 apart but only about 30.5 wide, so a gap stays between them. The
      // net reaches beyond the dome and is clipped to it.
      for (let y = -5; y < 6; y++)
        for (let x = -4; x < 5; x++)
          net += poly(Array.from({ length: 6 }, (_, i) => at(x * 34 + (y & 1 ? 17 : 0), y * 29.4, 17.6, i * 60 + 30)));
      // The reverse of a glow: almost clear in the middle and nearly white at the rim, so that
      // what stands inside remains visible.
      return (
        p.flat(
          p.ball([0.5, 0.5, 0.5], [0, t[2], 0.04], [0.62, t[2], 0.2], [0.9, t[1], 0.6], [1, '#ffffff', 0.95]),
          circle(0, 0, 104),
        ) +
        p.clip('dome', circle(0, 0, 102), p.line(t[0], 1.8, net, 0.4)) +
        p.line(t[1], 4, circle(0, 0, 104)) +
        p.flat(
          '#fff',
          'M-84 -30C-78 -62 -54 -82 -26 -88C-14 -88 -14 -78 -24 -75C-48 -68 -64 -52 -72 -28C-76 -20 -86 -20 -84 -30Z',
          0.85,
        )
      );
    },
  },
  leaf: {
    box: [-20, -12, 40, 24],
    draw: (p, t) =>
      p.solid(t[2], 'M-17 2Q-4 -14 17 -2Q2 12 -17 2Z', { depth: 3, line: 1.4 }) +
      p.line(t[0], 1.2, 'M-13 1Q0 -3 12 -2'),
  },
  drop: {
    box: [-12, -18, 24, 34],
    draw: (p, t) =>
      p.solid(t[2], 'M0 -16C7 -6 10 0 10 5A10 10 0 0 1 -10 5C-10 0 -7 -6 0 -16Z', { depth: 3, line: 1.4 }) +
      p.flat('#fff', circle(-3, 4, 2.4, 3.4), 0.9),
  },

  circle: {
    box: [-150, -150, 300, 300],
    draw: (p, t) => {
      const r = chance('runes');
      const strokes = ['M-5 -7L-5 7', 'M5 -7L5 7', 'M-5 -7L5 0', 'M5 0L-5 7', 'M-5 0L5 -7'];
      let marks = '';
      let ticks = '';
      // Sixteen runes in the band between the rings 94 and 130. Each of the five strokes is drawn
      // or left out by a draw of its own, so changing the list of strokes changes the runes that
      // follow.
      for (let i = 0; i < 16; i++)
        marks += `<path transform="rotate(${i * 22.5}) translate(0 -112)" d="${strokes.filter(() => r() > 0.42).join('')}"/>`;
      // A tick every 7.5 degrees, from 92 inwards to 88; every fourth one, so every 30 degrees,
      // reaches to 82.
      for (let i = 0; i < 48; i++)
        ticks += `M${at(0, 0, 92, i * 7.5).join(' ')}L${at(0, 0, i % 4 ? 88 : 82, i * 7.5).join(' ')}`;
      const square = (a: number) => poly([0, 1, 2, 3].map((i) => at(0, 0, 82, a + i * 90)));
      const rings = [
        [140, 6],
        [130, 2],
        [94, 4],
        [40, 4],
      ]
        .map(([r, w]) => `<circle r="${r}" stroke-width="${w}"/>`)
        .join('');
      // Rings, ticks and squares carry their own line width. The runes have none and are left to
      // the width given to p.line, so they are bolder in the blurred copy.
      const body = `${rings}${marks}<path d="${ticks}" stroke-width="2"/><path d="${square(0)}${square(45)}" stroke-width="3"/>`;
      return (
        `<g filter="${p.soft(5)}">${p.line(t[2], 9, body, 0.8)}</g>` +
        p.line(t[1], 3.4, body) +
        p.flat('#fff', star(0, 0, 38, 11, 8)) +
        p.flat(t[0], [0, 90, 180, 270].map((a) => circle(...at(0, 0, 140, a), 7)).join(''))
      );
    },
  },
  gem: {
    box: [-44, -62, 88, 124],
    draw: (p, t) =>
      p.glow(t[2], circle(0, 0, 42), 10, 0.8) +
      p.solid(t[2], 'M0 -58L34 -20L26 26L0 58L-26 26L-34 -20Z', { depth: 3, line: 3 }) +
      p.flat(t[0], 'M0 -58L-34 -20L-10 -14Z') +
      p.flat(t[1], 'M-34 -20L-10 -14L-8 30L-26 26ZM0 -58L10 -14L-10 -14Z') +
      p.flat('#fff', 'M-10 -14H10L8 30H-8Z', 0.6) +
      p.flat(t[3], 'M34 -20L10 -14L8 30L26 26ZM0 58L26 26L8 30Z', 0.7),
  },
  sheen: {
    box: [-70, -60, 140, 120],
    draw: (p) =>
      p.flat(
        p.blend('across', [0, '#ffffff', 0], [0.45, '#ffffff', 0.85], [0.6, '#ffffff', 0.85], [1, '#ffffff', 0]),
        'M-26 60L14 -60H50L10 60Z',
      ) + p.flat('#fff', 'M-44 60L-4 -60H4L-36 60Z', 0.45),
  },
  gear: {
    box: [-60, -60, 120, 120],
    draw: (p) => {
      // Ten teeth, 36 degrees apart. Each is 18 degrees wide at its root and 12 at its tip, which
      // leaves another 18 to the next. flat() joins the corners of all teeth into one outline.
      const teeth = Array.from({ length: 10 }, (_, i) =>
        [
          [-9, 42],
          [-6, 56],
          [6, 56],
          [9, 42],
        ].map(([d, r]) => at(0, 0, r, i * 36 + d)),
      ).flat();
      // Whole path elements are passed, since the holes need the evenodd rule. The copper ring
      // reaches from 11 to 22 and so covers the edge of the gold wheel's hole at 19.
      return (
        p.metal('gold', `<path fill-rule="evenodd" d="${poly(teeth)}${circle(0, 0, 19)}"/>`, { depth: 3, line: 2.6 }) +
        p.line('#b8651a', 2.4, circle(0, 0, 31), 0.6) +
        p.metal('copper', `<path fill-rule="evenodd" d="${circle(0, 0, 22)}${circle(0, 0, 11)}"/>`, {
          depth: 2,
          line: 1.6,
        })
      );
    },
  },
} satisfies Record<string, PieceRecipe>;

/**
 * Follows the table by itself, names from things included: satisfies checks each recipe but keeps
 * the exact keys, where a plain Record type would widen them to any string.
 */
export type PieceName = keyof typeof art;

/** One piece in a colour, with an id that is safe in a shared document. */
export function piece(name: PieceName, colour: string): Piece {
  const { box, draw } = art[name];
  // Name and colour together, since the same piece may appear in several colours: '#f2683f' gives
  // fx-glow-f2683f for a glow. The colour must begin with its # sign, as the first character is
  // dropped.
  const id = `fx-${name}-${colour.slice(1)}`;
  const p = easel(id, mix(colour, '#ffffff', 0.5));
  const t = tint(colour);
  // Has to come before draw, which reads t[1] for most of the bright parts.
  t[1] = vivid(mix(colour, '#ffffff', 0.4), 1.35); // light stays more colourful than paint
  // draw runs before finish is entered, so whatever the recipe asks of p while it paints has been
  // asked by then. An easel serves one piece only.
  return { id, box, svg: p.finish(draw(p, t)) };
}
