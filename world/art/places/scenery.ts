// What stands between the houses: clouds, mountains, trees, lanterns, and the houses of a town.
import { rgb } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import {
  type Art,
  curve,
  type Dice,
  dice,
  each,
  ellipse,
  fade,
  group,
  line,
  lit,
  mix,
  shape,
  steps,
  stroke,
  type Way,
} from './art.ts';
import { type Painter, Site } from './solids.ts';

/** The outline of a row of billows along a dome, open at its foot. */
function billows(rnd: Dice, x: number, y: number, w: number, h: number, count: number) {
  // The sine makes billows in the middle wider than those at the ends. With a count of 4, before
  // chance comes in, the outer ones measure 0.45 + sin(π/8) ≈ 0.83 and the inner ones 0.45 +
  // sin(3π/8) ≈ 1.37.
  const widths = steps(1, count, count - 1).map(
    (_, i) => (0.45 + Math.sin((Math.PI * (i + 0.5)) / count)) * rnd.range(0.6, 1.4),
  );
  const sum = widths.reduce((a, b) => a + b);
  let t = 0;
  let d = '';
  let last: Point | undefined;
  // The leading 0 yields the starting point at the left foot, where t is still 0; each later width
  // moves t on by its share of the sum, so the last point lands at the right foot.
  for (const width of [0, ...widths]) {
    t += width / sum;
    // Rounding can carry t slightly past 1, where the sine is negative and its power of 0.8 would
    // be NaN, hence the `Math.min`. At both ends the height factor is 0, so the outline starts and
    // stops exactly on y.
    const p: Point = [
      x + (t - 0.5) * w,
      y - h * Math.sin(Math.PI * Math.min(1, t)) ** 0.8 * (t > 0.02 && t < 0.98 ? rnd.range(0.82, 1.1) : 0),
    ];
    if (last) {
      // An arc needs a radius of at least half its chord. Just above that, at 0.52 to 0.6, each
      // billow is nearly a half circle.
      const r = Math.hypot(p[0] - last[0], p[1] - last[1]) * rnd.range(0.52, 0.6);
      d += `A${r} ${r} 0 0 1 ${p[0]} ${p[1]}`;
    } else d = `M${p[0]} ${p[1]}`;
    last = p;
  }
  return d;
}

/** A heap of cloud that stands on (x, y), its billows lit from the upper left, melting away at its foot. */
export function cloud(
  art: Art,
  seed: string | number,
  x: number,
  y: number,
  w: number,
  h: number,
  { light = '#ffe6c0', body = '#a79cc8', shade = '#6a6ba0', rows = 3, solid = false } = {},
) {
  // Chance comes from the seed alone, so the same seed and measures give the same cloud wherever
  // it stands.
  const rnd = dice(seed);
  let out = '';
  for (let row = 0; row < rows; row++) {
    // The first row is the highest and narrowest, and later ones are painted over it, lower and
    // wider. With three rows the widths are 0.72, 0.81 and 0.91 of w, the heights 1, 0.7 and 0.4
    // of h; the height stays above 0 for up to four rows. The first row is not shifted sideways.
    const k = row / rows,
      cx = x + w * rnd.range(-0.13, 0.13) * (row ? 1 : 0),
      rw = w * (0.72 + 0.28 * k),
      rh = h * (1 - 0.3 * row);
    // The billows end at the right foot; from there the path goes down by 0.45 h, back to the left
    // and closes. A first row with w = 400 and h = 60 gets round(288 / 20.4) = 14 billows.
    const d = `${billows(rnd, cx, y, rw, rh, Math.max(4, Math.round(rw / (h * 0.34))))}v${h * 0.45}H${cx - rw / 2}Z`;
    // The gradients end just below y when the cloud melts away, so most of the skirt under the
    // foot is invisible. A solid cloud keeps its full colour down to almost the end of that skirt.
    const top = y - rh * 1.25,
      end = y + h * (solid ? 0.42 : 0.04),
      gone = solid ? 1 : 0;
    const tint = (c: string) =>
      art.linear(
        [
          [0, c],
          [0.5, c],
          [1, fade(c, gone)],
        ],
        [0, top, 0, end],
        true,
      );
    const inner = art.linear(
      [
        [0, mix(body, light, 0.42 - 0.1 * row)],
        [0.35, body],
        [0.6, mix(body, shade, 0.6)],
        [1, fade(shade, gone)],
      ],
      [0, top, 0, end],
      true,
    );
    // The whole outline is first filled with light, then the body is laid over it, shifted to the
    // lower right and blurred, which leaves a bright rim at the upper left. The clip sits on the
    // group because on the shape itself it would be shifted along with the transform.
    out +=
      shape(d, tint(light)) +
      group(shape(d, inner, { transform: `translate(${h * 0.05} ${h * 0.065})`, filter: art.blur(h * 0.022, 0.1) }), {
        'clip-path': art.clip(`<path d="${d}"/>`),
      });
  }
  return out;
}

/** A chain of mountains along y, each peak with a sunny and a shady side. */
export function mountains(
  art: Art,
  seed: string | number,
  from: number,
  to: number,
  y: number,
  h: number,
  { sun = '#c9b6d6', shade = '#7f86b8', foot = '#b8bcdc' } = {},
) {
  const rnd = dice(seed),
    peaks: [x: number, tall: number][] = [];
  // Peaks follow one another at 0.44 to 0.96 of h, so h must be above 0 or the loop would never
  // reach `to`. From -90 to 90 with h = 230 the steps are 101 to 221 wide, which gives one or two
  // peaks.
  for (let x = from; x < to; x += h * 0.8 * rnd.range(0.55, 1.2)) peaks.push([x, h * rnd.range(0.5, 1) ** 1.2]);
  // The tallest are drawn first, so that lower peaks stand in front of them instead of vanishing
  // behind.
  peaks.sort((a, b) => b[1] - a[1]);
  return each(peaks, ([x, tall]) => {
    const l = tall * rnd.range(0.95, 1.3),
      r = tall * rnd.range(0.95, 1.3);
    // The ridge line zigzags from the summit to the foot and parts the sunny side from the shady
    // one.
    const crest: Point[] = [
      [x, y - tall],
      [x + tall * 0.05, y - tall * 0.82],
      [x - tall * 0.06, y - tall * 0.6],
      [x + tall * 0.1, y - tall * 0.38],
      [x - tall * 0.02, y - tall * 0.16],
      [x + tall * 0.1, y],
    ];
    const left: Point[] = [
      [x - l, y],
      [x - l * 0.72, y - tall * 0.3],
      [x - l * 0.6, y - tall * 0.33],
      [x - l * 0.34, y - tall * 0.66],
      [x - l * 0.2, y - tall * 0.74],
    ];
    const right: Point[] = [
      [x + r * 0.17, y - tall * 0.77],
      [x + r * 0.4, y - tall * 0.5],
      [x + r * 0.5, y - tall * 0.46],
      [x + r * 0.8, y - tall * 0.13],
      [x + r, y],
    ];
    // The gradient spans the full h and not the single peak's height, so the haze lies equally
    // high across the chain. A peak half as tall as h starts in the middle of the gradient,
    // already tinted.
    const down = (c: string) =>
      art.linear(
        [
          [0, c],
          [0.35, c],
          [1, fade(foot, 1)],
        ],
        [0, y - h, 0, y],
        true,
      );
    // The shady colour fills the entire outline; the sunny side then covers it from the left slope
    // to the crest, so no gap can show between the two.
    return shape(line([...left, crest[0], ...right]), down(shade)) + shape(line([...left, ...crest]), down(sun));
  });
}

/* ---------- green ---------- */

/** A clump of leaves: dark underneath, lighter towards the sun, with single leaves standing out. */
export function foliage(
  art: Art,
  rnd: Dice,
  x: number,
  y: number,
  rx: number,
  ry: number,
  colour: string,
  leaves = 14,
) {
  const blob = (cx: number, cy: number, a: number, b: number, bumps: number) => {
    // a crown of arcs
    const turn = rnd.next() * 6,
      points = steps(0, 2 * Math.PI, bumps).map((t, i) => {
        // The first and the last point have the same angle, one full turn apart. They get neither
        // jitter nor a random radius, so they coincide and the ring closes without a stray arc.
        const angle = t + turn + (i && i < bumps ? rnd.range(-0.16, 0.16) : 0),
          k = i && i < bumps ? rnd.range(0.9, 1.04) : 0.98;
        return [cx + a * k * Math.cos(angle), cy + b * k * Math.sin(angle)];
      });
    return `${each(points, ([px, py], i) => {
      if (!i) return `M${px} ${py}`;
      const r = Math.hypot(px - points[i - 1][0], py - points[i - 1][1]) * 0.62;
      return `A${r} ${r} 0 0 1 ${px} ${py}`;
    })}Z`;
  };
  const bumps = rx > 24 ? 10 : 7;
  let out = shape(
    blob(x, y, rx * 0.95, ry * 0.95, bumps),
    art.linear([lit(colour, 0.18), lit(colour, -0.25), lit(colour, -0.7)]),
    { stroke: lit(colour, -0.8), 'stroke-width': 1.1 },
  );
  // The highlight is a smaller blob moved up and to the left, and it fades to nothing at its
  // bottom so that its edge doesn't show there.
  out += shape(
    blob(x - rx * 0.16, y - ry * 0.2, rx * 0.66, ry * 0.58, bumps - 2),
    art.linear([lit(colour, 0.55), fade(lit(colour, 0.1), 0)]),
  );
  for (let i = 0; i < leaves; i++) {
    // The square root spreads the leaves evenly over the clump; without it they would crowd around
    // the middle. The factor 0.86 keeps their centres inside the outline.
    const a = rnd.range(0, 6.28),
      r = Math.sqrt(rnd.next()) * 0.86,
      lx = x + rx * r * Math.cos(a),
      ly = y + ry * r * Math.sin(a);
    // Brightness grows towards the upper left and with the distance from the middle. At the rim (r
    // = 0.86) a leaf at the upper left gets about +0.73, one at the lower right about -0.73. The
    // lower limit of 2.2 keeps leaves visible on small clumps.
    const sun = -0.55 * Math.cos(a) * r - 0.65 * Math.sin(a) * r,
      s = Math.max(2.2, rx * 0.1);
    out += ellipse(lx, ly, s * 1.25, s * 0.62, fade(lit(colour, sun), 0.85), {
      transform: `rotate(${rnd.int(-50, 10)} ${lx} ${ly})`,
    });
  }
  return out;
}

/**
 * A round tree is roughly `size` high, a cypress reaches a quarter more. The dice are thrown from
 * the seed and never from the position, so a tree can be moved without changing its look.
 */
export function tree(
  art: Art,
  seed: string | number,
  x: number,
  y: number,
  size: number,
  { kind = 'round', colour = '#3f8a6c' }: { kind?: 'round' | 'cypress'; colour?: string } = {},
) {
  const rnd = dice(seed),
    s = size,
    trunk = '#6b4a4a';
  let out = ellipse(x + s * 0.1, y, s * 0.34, s * 0.13, fade('#171a3a', 0.45));
  if (kind === 'cypress') {
    out += shape(`M${x - s * 0.03} ${y}V${y - s * 0.2}H${x + s * 0.03}V${y}Z`, lit(trunk, -0.3));
    const d = curve(
      [
        [x, y - s * 1.25],
        [x + s * 0.13, y - s * 0.8],
        [x + s * 0.17, y - s * 0.4],
        [x + s * 0.08, y - s * 0.12],
        [x - s * 0.08, y - s * 0.12],
        [x - s * 0.17, y - s * 0.4],
        [x - s * 0.13, y - s * 0.8],
      ],
      true,
    );
    out += shape(d, art.linear([lit(colour, 0.45), lit(colour, -0.05), lit(colour, -0.8)], [0, 0, 1, 0.35]), {
      stroke: lit(colour, -0.85),
      'stroke-width': 1.1,
    });
    for (let i = 0; i < 9; i++) {
      // The strokes keep closer to the axis the further t lies from 0.4, following the taper
      // towards the tip. Those left of the axis are light, the others dark.
      const t = rnd.next(),
        lx = x + rnd.range(-0.11, 0.08) * s * (1 - Math.abs(t - 0.4));
      out += stroke(
        `M${lx} ${y - s * (0.22 + t * 0.8)}q${-s * 0.02} ${-s * 0.05} ${s * 0.01} ${-s * 0.1}`,
        fade(lit(colour, lx < x ? 0.7 : -0.3), 0.7),
        Math.max(1, s * 0.022),
      );
    }
    return out;
  }
  // The top of the trunk and the crown are shifted by this same amount, at most 5% of the size, so
  // the crown stays on its trunk.
  const lean = rnd.range(-0.05, 0.05) * s;
  out += shape(
    `M${x - s * 0.07} ${y}Q${x - s * 0.03} ${y - s * 0.2} ${x + lean - s * 0.045} ${y - s * 0.5}H${x + lean + s * 0.045}Q${x + s * 0.03} ${y - s * 0.2} ${x + s * 0.08} ${y}Z`,
    art.linear([lit(trunk, 0.2), lit(trunk, -0.6)], [0, 0, 1, 0]),
    { stroke: lit(trunk, -0.8), 'stroke-width': 1 },
  );
  // Sideways offset, height and radius of the clumps as shares of the size. Their order is the
  // order of painting: the last, in the middle, covers the top of the trunk and the joints between
  // the others.
  const crown = [
    [0.2, 0.52, 0.24],
    [-0.22, 0.54, 0.25],
    [0.03, 0.78, 0.28],
    [0.02, 0.52, 0.24],
  ];
  return (
    out +
    each(crown, ([dx, dy, r]) =>
      foliage(
        art,
        rnd,
        x + lean + dx * s,
        y - dy * s,
        r * s * rnd.range(0.92, 1.1),
        r * s * 0.86,
        colour,
        Math.round(4 + s / 16),
      ),
    )
  );
}

/**
 * The smaller clump on the right is painted first and the larger one on the left overlaps it.
 * Without a colour for `flowers` there are none, and otherwise they are scattered last, over both
 * clumps.
 */
export function bush(
  art: Art,
  seed: string | number,
  x: number,
  y: number,
  size: number,
  colour = '#3b7f6a',
  flowers?: string,
) {
  const rnd = dice(seed);
  let out =
    foliage(art, rnd, x + size * 0.45, y - size * 0.22, size * 0.42, size * 0.3, colour, 6) +
    foliage(art, rnd, x - size * 0.3, y - size * 0.26, size * 0.5, size * 0.36, colour, 8);
  if (flowers)
    for (let i = 0; i < 7; i++)
      out += ellipse(
        x + rnd.range(-0.7, 0.75) * size,
        y - rnd.range(0.1, 0.5) * size,
        size * 0.055,
        size * 0.05,
        rnd.pick([flowers, lit(flowers, 0.6)]),
      );
  return out;
}

/** A tuft of broad leaves that fan out from (x, y); for the foreground. */
export function fan(art: Art, rnd: Dice, x: number, y: number, size: number, colour: string) {
  // t runs from -1 for the leftmost leaf to 1 for the rightmost. Sorting by distance from 0 paints
  // the outer leaves first, so the middle ones lie in front.
  const count = rnd.int(7, 10),
    order = steps(-1, 1, count).sort((a, b) => Math.abs(b) - Math.abs(a));
  return each(order, (t) => {
    // Before chance, a middle leaf is 1.12 times the size and an outermost one 0.7 times.
    const long = size * (1.12 - 0.42 * Math.abs(t)) * rnd.range(0.85, 1.15),
      w = long * rnd.range(0.16, 0.22),
      bend = t * long * 0.3;
    const body = `M0 0C${-w} ${-long * 0.35} ${bend - w} ${-long * 0.75} ${bend} ${-long}C${bend + w} ${-long * 0.7} ${w} ${-long * 0.3} 0 0Z`;
    // Leaves on the left are brighter: k is 0.6 at t = -1 and -0.1 at t = 1.
    const k = 0.25 - 0.35 * t;
    // The leaf is drawn upright around its own foot, then turned about it by up to 62 degrees and
    // a little chance, and only then moved to (x, y). The other order of transforms would swing it
    // around the picture's origin.
    return group(
      shape(body, art.linear([lit(colour, k + 0.22), lit(colour, k - 0.25), lit(colour, -0.7)]), {
        stroke: lit(colour, -0.75),
        'stroke-width': 1.2,
      }) +
        stroke(
          `M0 0Q${bend * 0.2} ${-long * 0.5} ${bend * 0.92} ${-long * 0.92}`,
          fade(lit(colour, k + 0.45), 0.5),
          1.4,
        ),
      { transform: `translate(${x} ${y}) rotate(${t * 62 + rnd.range(-6, 6)})` },
    );
  });
}

/* ---------- stone ---------- */

/** A boulder on (x, y), its left faces in the light. */
export function rock(art: Art, rnd: Dice, x: number, y: number, w: number, h: number, colour: string) {
  // Shares of the width and the height become points, with chance only sideways, so the foot stays
  // on y. A second call with the same shares would give another point; the corners are therefore
  // kept once and shared by neighbouring facets.
  const p = (a: number, b: number): Point => [x + a * w + rnd.range(-0.05, 0.05) * w, y - b * h],
    [a, b, c, d, e, f] = [p(-0.5, 0), p(-0.44, 0.5), p(-0.14, 0.94), p(0.2, 1), p(0.42, 0.62), p(0.52, 0)],
    m = p(-0.02, 0.6),
    n = p(0.1, 0.02);
  return (
    ellipse(x + w * 0.12, y, w * 0.6, w * 0.16, fade('#0f1138', 0.4)) +
    shape(line([a, b, c, d, e, f]), art.linear([lit(colour, 0), lit(colour, -0.55)], [0, 0, 1, 0.6]), {
      stroke: lit(colour, -0.8),
      'stroke-width': 1.5,
      'stroke-linejoin': 'round',
    }) +
    shape(line([a, b, c, m, n]), art.linear([lit(colour, 0.45), lit(colour, -0.1)])) +
    shape(line([c, d, e, m]), lit(colour, 0.6)) +
    stroke(line([b, c], false), fade(lit(colour, 0.95), 0.7), 1.6)
  );
}

/** A crystal that stands on (x, y): three facets, the left one in the light. */
export function crystal(
  art: Art,
  x: number,
  y: number,
  w: number,
  h: number,
  colour: string,
  { lean = 0, on = true } = {},
) {
  // k runs from shade to light. When lit, a positive k mixes in white and a negative one darkens:
  // 0.5 gives 30% white. When unlit, the results stay darker than the colour itself, from about
  // -0.71 for k = -0.85 to -0.17 for k = 0.95.
  const c = (k: number) =>
    on ? lit(mix(colour, '#ffffff', Math.max(0, k) * 0.6), Math.min(0, k)) : lit(colour, -0.45 + k * 0.3);
  // `lean` is a distance in the picture, not a share: the tip moves by all of it, the foot by
  // nothing. No chance is involved, so repeated calls give the same corner and the facets meet.
  const p = (a: number, b: number): Point => [x + a * w + lean * b, y - b * h];
  const body = line([p(-0.5, 0.14), p(-0.42, 0.72), p(-0.05, 1), p(0.42, 0.76), p(0.5, 0.12), p(0.05, 0)]);
  return (
    shape(body, art.linear([c(0.5), c(0), c(-0.5)], [0, 0, 1, 1]), {
      stroke: c(-0.85),
      'stroke-width': 1.4,
      'stroke-linejoin': 'round',
    }) +
    shape(
      line([p(-0.5, 0.14), p(-0.42, 0.72), p(-0.05, 1), p(-0.12, 0.7), p(-0.14, 0.05)]),
      art.linear([c(0.95), c(0.25)]),
    ) +
    shape(line([p(-0.12, 0.7), p(-0.05, 1), p(0.42, 0.76), p(0.2, 0.66)]), c(0.6)) +
    shape(line([p(0.2, 0.66), p(0.42, 0.76), p(0.5, 0.12), p(0.24, 0.04)]), c(-0.5)) +
    stroke(line([p(-0.36, 0.66), p(-0.41, 0.25)], false), fade('#ffffff', on ? 0.8 : 0.2), Math.max(1.2, w * 0.06))
  );
}

/* ---------- light ---------- */

/** A star with `n` points around (x, y). */
export const star = (x: number, y: number, r: number, n = 4, waist = 0.36, turn = -90) =>
  line(
    steps(0, n * 2, n * 2)
      .slice(0, -1)
      .map((_, i) => {
        // Tips and notches alternate, 180 / n degrees apart. With n = 4 and the usual turn the
        // first tip points up, at -90 degrees, and a notch follows at -45 with 0.36 of the radius.
        const a = ((turn + (i * 180) / n) * Math.PI) / 180,
          k = i % 2 ? r * waist : r;
        return [x + k * Math.cos(a), y + k * Math.sin(a)];
      }),
  );

/** A street lantern. */
export function lantern(art: Art, x: number, y: number, h: number) {
  // `h` reaches only to the foot of the lamp; the glass and the cap add 3 w above it. For h = 100
  // the tip of the cap is at y - 151.
  const w = h * 0.17,
    top = y - h,
    metal = '#3a3f63';
  // The light on the ground comes before the post, which stands out dark against it. The glow of
  // the lamp comes last and lies over glass and cap.
  return (
    ellipse(x, y, h * 0.1, h * 0.04, fade('#171a3a', 0.5)) +
    art.glow(x, y - 2, h * 1.15, '#ffb95a', 0.46, h * 0.44) +
    shape(
      `M${x - h * 0.05} ${y}L${x - h * 0.02} ${y - h * 0.1}V${top}H${x + h * 0.02}V${y - h * 0.1}L${x + h * 0.05} ${y}Z`,
      art.linear([lit(metal, 0.6), lit(metal, -0.5)], [0, 0, 1, 0]),
    ) +
    shape(
      `M${x - w * 0.62} ${top}L${x - w} ${top - w * 1.7}H${x + w}L${x + w * 0.62} ${top}Z`,
      art.linear(['#ffb04e', '#ffc765', '#fff3cf']),
      { stroke: lit(metal, -0.4), 'stroke-width': 1.6, 'stroke-linejoin': 'round' },
    ) +
    shape(
      `M${x - w * 1.35} ${top - w * 1.65}Q${x - w * 0.3} ${top - w * 2} ${x} ${top - w * 3}Q${x + w * 0.3} ${top - w * 2} ${x + w * 1.35} ${top - w * 1.65}Z`,
      lit(metal, 0.1),
      { stroke: lit(metal, -0.6), 'stroke-width': 1 },
    ) +
    art.glow(x, top - w * 0.8, h * 0.5, '#ffcf7a', 0.75)
  );
}

/** Somebody on the way, with a light in the colour of the own camp. */
export function walker(art: Art, x: number, y: number, h: number, colour: string, cloak: string) {
  // The glow is painted before the cloak, so it shines from behind the figure, while the light
  // itself is painted last, in front of the cloak.
  return (
    ellipse(x + h * 0.2, y, h * 0.42, h * 0.13, fade('#12143a', 0.5)) +
    art.glow(x - h * 0.3, y - h * 0.5, h * 1.15, colour, 0.65) +
    shape(
      `M${x - h * 0.27} ${y}Q${x - h * 0.2} ${y - h * 0.72} ${x} ${y - h * 0.74}Q${x + h * 0.22} ${y - h * 0.7} ${x + h * 0.3} ${y}Z`,
      art.linear([lit(cloak, 0.45), lit(cloak, -0.3)], [0, 0, 1, 0.3]),
      { stroke: lit(cloak, -0.8), 'stroke-width': 1 },
    ) +
    ellipse(x, y - h * 0.84, h * 0.19, h * 0.19, '#eec4a4', { stroke: lit(cloak, -0.7), 'stroke-width': 0.9 }) +
    shape(
      `M${x - h * 0.2} ${y - h * 0.84}A${h * 0.2} ${h * 0.22} 0 0 1 ${x + h * 0.2} ${y - h * 0.82}Q${x} ${y - h * 0.98} ${x - h * 0.2} ${y - h * 0.84}Z`,
      lit(cloak, -0.35),
    ) +
    ellipse(x - h * 0.3, y - h * 0.48, h * 0.1, h * 0.12, '#fffbe6', { stroke: colour, 'stroke-width': 1.2 })
  );
}

/* ---------- the houses of a town ---------- */

const WALL = '#c4a9a6';
const ROOFS = ['#3f6f98', '#4a5f9c', '#6a5aa0', '#3f7f8c', '#9a5560', '#5470a8'];

/**
 * `size` scales the whole house, `tall` only the height of its walls. A given `kind` saves a throw
 * of the dice, so the same seed then leads to other measures than when chance picks the same kind.
 */
export interface HouseLook {
  size?: number;
  tall?: number;
  kind?: 'block' | 'tower' | 'dome' | 'wing';
  roofs?: readonly string[];
}

/** One of many houses: block, tower or dome, as chance has it. Its ground's centre is (0, 0). */
export function house(art: Art, seed: string | number, { size = 1, tall = 1, kind, roofs = ROOFS }: HouseLook = {}) {
  const rnd = dice(seed),
    site = new Site(art, { turn: rnd.pick([-34, -30, -38]) }),
    roof = rnd.pick(roofs);
  // The block is listed twice and so comes up in two of five throws.
  kind ??= rnd.pick(['block', 'block', 'tower', 'dome', 'wing']);
  // Dividing by the size keeps the number of storeys independent of the scale. With `tall` at 1
  // the walls are 46 to 84 high before scaling, which gives one or two rows of windows.
  const w = rnd.range(62, 88) * size,
    d = w * rnd.range(0.65, 0.8),
    h = rnd.range(46, 84) * tall * size,
    rows = Math.max(1, Math.round(h / size / 38));
  const panes: Painter = (f) => {
    // At size 1 a front 62 to 88 wide gets two or three columns, and a narrow wall still gets one.
    const columns = Math.max(1, Math.floor(f.w / (24 * size))),
      gap = f.w / columns;
    // A single row or column still needs one step, which yields two values; the `slice` drops the
    // surplus one. About one window in five is left out by chance.
    return each(steps(1, rows, Math.max(1, rows - 1)).slice(0, rows), (r) =>
      each(steps(1, columns, Math.max(1, columns - 1)).slice(0, columns), (c) =>
        rnd.chance(0.78)
          ? site.window(gap * (c - 0.5), (-h * (r - 0.72)) / rows, 8.5 * size, 17 * size, { ...f, bars: false })
          : '',
      ),
    );
  };
  if (kind === 'tower' || kind === 'dome') {
    // Towers and domes are slimmer than blocks but rise about a third higher.
    const r = w * 0.36,
      up = h * 1.35;
    // Pairs of radius and height, from the bottom up, as `Site.turned` expects them. The dome
    // starts at the width of the wall's upper edge, 1.1 r, while the tower's roof juts out to 1.4
    // r and ends in a point.
    const top: Way =
      kind === 'dome'
        ? [
            [r * 1.1, 0],
            [r * 1.16, r * 0.3],
            [r * 1.02, r * 0.8],
            [r * 0.62, r * 1.25],
            [r * 0.16, r * 1.5],
            [r * 0.08, r * 2.1],
          ]
        : [
            [r * 1.4, 0],
            [r * 1.12, r * 0.45],
            [r * 0.6, r * 1.6],
            [r * 0.2, r * 2.7],
            [0, r * 3.5],
          ];
    // A window here is just a thick line with round ends. The middle one sits higher, at 0.65 of
    // the wall instead of 0.45.
    const light = (i: number) =>
      `<path d="M${-r * 0.6 + i * r * 0.55} ${-up * (0.45 + (i % 2) * 0.2)}v${-15 * size}" stroke="#ffcf70" stroke-width="${7 * size}" stroke-linecap="round"/>`;
    return (
      site.turned(
        0,
        0,
        0,
        [
          [r * 1.06, 0],
          [r * 0.94, up * 0.2],
          [r * 0.94, up * 0.9],
          [r * 1.1, up],
        ],
        WALL,
      ) +
      each([0, 1, 2], (i) => (rnd.chance(0.8) ? light(i) : '')) +
      site.turned(0, 0, up, top, roof, { ribs: 5 })
    );
  }
  // The roof has to follow the block, because its eaves hang over the upper edge of the walls.
  let out =
    site.block(0, 0, 0, w, d, h, WALL, { front: panes, right: panes }) +
    site.roof(0, 0, h, w, d, 30 * size * rnd.range(0.9, 1.5), roof, { over: 7 * size, lift: 4 * size, ribs: 5 });
  // The turret is painted after the roof, so it rises in front of it. It starts at 0.8 h and is
  // 0.75 h high, so its own roof must sit at 1.55 h; change one of these and the others have to
  // follow.
  if (kind === 'wing')
    out +=
      site.turned(
        w * 0.1,
        0,
        h * 0.8,
        [
          [w * 0.17, 0],
          [w * 0.17, h * 0.75],
        ],
        WALL,
      ) +
      site.turned(
        w * 0.1,
        0,
        h * 1.55,
        [
          [w * 0.27, 0],
          [w * 0.2, w * 0.12],
          [w * 0.08, w * 0.42],
          [0, w * 0.75],
        ],
        rnd.pick(roofs),
      );
  return out;
}

/** Puts air before far things: everything moves towards the colour of the haze. */
export function air(art: Art, colour: string, amount: number) {
  // Each channel keeps 1 - amount of itself and gains the haze's share. With an amount of 0.4 and
  // a haze channel of 128, 0.6 is kept and 0.201 added. Rounding turns results such as
  // 0.30000000000000004 into short numbers for the markup.
  const keep = +(1 - amount).toFixed(3);
  const [red, green, blue] = rgb(colour).map((v) => +((v / 255) * amount).toFixed(3));
  return art.grade([keep, keep, keep], [red, green, blue]);
}
