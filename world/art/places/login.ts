// The first picture of the game: the city over the sea of clouds, and those who are on their way to it.
import { camps } from '../colours.ts';
import type { Point } from '../figures/figure.ts';
import { Art, curve, dice, each, ellipse, fade, group, line, lit, mix, rect, shape, steps, stroke } from './art.ts';
import { hillTown, sparks } from './city.ts';
import { air, cloud, fan, tree } from './scenery.ts';

/* ---------- heroes, seen from behind: drawn about 100 high, standing on (0, 0) ---------- */

interface Outline {
  /** Where the own light is carried. */
  light: Point;
  /** How high the neck is, and how much larger than life the head above it. */
  neck: [y: number, large: number];
  /** Paths, the nearer over the farther. */
  body: string[];
  /**
   * Laid over the body, in coordinates from before the enlarging: hero scales these paths about
   * the neck height, so they must meet the body there.
   */
  head: string[];
}

/**
 * The y values are negative because up is negative and the feet stand at 0. With satisfies the
 * five keys stay literal, so hero takes just these names, while each entry is still checked as an
 * Outline.
 */
const HEROES = {
  knight: {
    light: [-29, -134],
    neck: [-79, 1.75],
    body: [
      'M-13 -76C-19 -54 -20 -36 -17 -20C2 -12 30 -14 56 -28C38 -42 24 -58 14 -76Z',
      'M-11 -30L-14 0H-3L0 -22L4 0H15L11 -30Z',
      'M-23 -70C-24 -82 -12 -85 0 -84S24 -82 23 -70C20 -64 12 -62 0 -62S-20 -64 -23 -70Z',
      'M-15 -72L-31 -90L-25 -97L-8 -80Z',
      'M-37 -89L-17 -96L-16 -92L-36 -85ZM-30 -94L-34 -134L-30 -143L-25 -135L-23 -96Z',
    ],
    head: ['M-9 -80C-12 -94 -5 -99 0 -99S12 -94 9 -80Z', 'M-9 -92L-12 -108L-5 -101L0 -112L5 -101L12 -108L9 -92Z'],
  },
  mage: {
    light: [-34, -108],
    neck: [-70, 1.5],
    body: [
      'M-10 -72C-18 -44 -24 -20 -27 0C-12 5 14 5 28 0C24 -22 18 -46 10 -72Z',
      'M-36 -104H-32L-27 2H-31Z',
      'M-12 -60L-32 -52L-31 -46L-8 -48Z',
    ],
    head: [
      'M-11 -68C-14 -84 14 -84 11 -68Q0 -64 -11 -68Z',
      'M-27 -77C-14 -71 14 -71 27 -78C18 -84 12 -87 10 -89C8 -100 10 -110 20 -116C4 -115 -6 -105 -10 -89C-14 -86 -20 -82 -27 -77Z',
    ],
  },
  archer: {
    light: [-25, -44],
    neck: [-68, 1.5],
    body: [
      'M-10 -74C-17 -54 -21 -34 -22 -18C-10 -12 10 -12 20 -20C18 -38 15 -56 10 -74Z',
      'M-10 -24L-12 0H-3L0 -18L4 0H13L10 -24Z',
      'M28 -116C54 -88 54 -36 26 -4L23 -6C46 -38 46 -82 25 -113ZM25 -114H26.500V-5H25Z',
      'M8 -64L47 -58L47 -52L6 -54Z',
      'M-9 -62L-27 -52L-24 -47L-7 -54Z',
    ],
    head: ['M-12 -66C-14 -86 -8 -94 3 -99C10 -92 14 -82 12 -66Q0 -60 -12 -66Z'],
  },
  child: {
    light: [-25, -82],
    neck: [-42, 1.4],
    body: [
      'M-9 -46C-14 -26 -17 -12 -18 0C-8 4 10 4 19 0C17 -14 14 -30 9 -46Z',
      'M-27 -80H-24L-15 0H-18Z',
      'M-8 -36L-23 -30L-22 -25L-6 -28Z',
      'M14 -8C34 -4 40 -22 34 -34C46 -24 44 0 20 0Z',
    ],
    head: [
      'M-12 -42C-15 -58 -8 -66 0 -66S15 -58 12 -42Q0 -36 -12 -42Z',
      'M-11 -56L-14 -73L-2 -64ZM11 -56L14 -73L2 -64Z',
    ],
  },
  giant: {
    light: [-42, -72],
    neck: [-82, 1.5],
    body: [
      'M-22 -80C-34 -60 -32 -30 -26 -4L-24 0H-6L0 -20L6 0H24C32 -24 36 -60 22 -80Z',
      'M-32 -72C-26 -90 26 -90 32 -72C36 -64 32 -56 28 -54H-28C-34 -58 -36 -66 -32 -72Z',
      'M-44 -66H-39L-36 0H-41Z',
      'M-56 -86H-27V-66H-56Z',
    ],
    head: [
      'M-11 -82C-12 -98 -5 -101 0 -101S12 -98 11 -82Z',
      'M-9 -92C-20 -94 -24 -104 -21 -112C-18 -104 -12 -101 -5 -99ZM9 -92C20 -94 24 -104 21 -112C18 -104 12 -101 5 -99Z',
    ],
  },
} satisfies Record<string, Outline>;

/** A hero as a dark shape against the evening, carrying a light in the colour of the own camp. */
function hero(art: Art, name: keyof typeof HEROES, x: number, y: number, h: number, colour: string) {
  // The light is worked out in picture coordinates, as its glows are drawn outside the scaled
  // group. For the giant, h 132 gives k = 1.32, so a light of (-42, -72) from (78, 1014) lands at
  // about (22.6, 919).
  const {
      light: [lx, ly],
      neck: [ny, large],
      body,
      head,
    } = HEROES[name],
    k = h / 100,
    at: Point = [x + lx * k, y + ly * k];
  // Used on the outer group in the end, so the edges follow the whole figure and not the single
  // paths of body and head.
  const edges = art.edges([
    [-1.5, 0, colour, 0.9],
    [1.6, 2, '#ffd79a', 0.95],
  ]);
  // Shifting to the neck, scaling and shifting back leaves the height ny where it was, so the head
  // grows upward without leaving the shoulders. For the knight, -99 becomes -79 - 20 * 1.75 =
  // -114.
  const dark = art.linear(['#2c3264', '#171a3c']),
    parts =
      each(body, (d) => shape(d, dark)) +
      group(
        each(head, (d) => shape(d, '#262b58')),
        { transform: `translate(0 ${ny}) scale(${large}) translate(0 ${-ny})` },
      );
  // From back to front: the shadow on the ground, a wide glow that sets off the dark figure, the
  // figure, then a small glow and a bright core over it.
  return (
    ellipse(x + h * 0.1, y, h * 0.4, h * 0.06, fade('#0c0e24', 0.6)) +
    art.glow(...at, h * 0.95, colour, 0.6) +
    group(group(parts, { transform: `translate(${x} ${y}) scale(${k})` }), { filter: edges }) +
    art.glow(...at, h * 0.34, colour, 1) +
    ellipse(...at, h * 0.05, h * 0.055, '#fffdf0')
  );
}

/** A floating rock with some trees and a fall of water. */
function islet(art: Art, seed: number, x: number, y: number, w: number, tint: string) {
  // The factor 1 - |t| ** 1.4 is 0 at both ends and 1 in the middle, so the underside tapers to
  // the rim. Odd points hang deeper than even ones, which makes it jagged: in the middle of an
  // islet 104 wide, 52 against 31 before the dice.
  const rnd = dice(seed),
    rock = '#6a619c',
    foot = steps(-1, 1, 9).map(
      (t, i): Point => [x + (t * w) / 2, y + w * (i % 2 ? 0.5 : 0.3) * (1 - Math.abs(t) ** 1.4) * rnd.range(0.8, 1.25)],
    );
  // The water begins at 0.1 of the width below y, just within the lower edge of the green top, and
  // fades out on its way down. One filter over the group tints rock, trees and water alike.
  return group(
    shape(line([[x - w / 2, y], ...foot, [x + w / 2, y]]), art.linear([lit(rock, 0.3), lit(rock, -0.5)])) +
      ellipse(x, y, w / 2, w * 0.12, '#4a8a84') +
      tree(art, seed, x - w * 0.2, y, w * 0.42, { colour: '#3f7f7c' }) +
      tree(art, seed + 1, x + w * 0.08, y + 2, w * 0.32, { colour: '#b06a90' }) +
      tree(art, seed + 2, x + w * 0.36, y - 2, w * 0.4, { kind: 'cypress', colour: '#3f7f7c' }) +
      shape(
        `M${x + w * 0.16} ${y + w * 0.1}h${w * 0.07}l${w * 0.02} ${w * 0.75}h${-w * 0.11}Z`,
        art.linear(['#eaf6ff', '#eaf6ff00']),
      ),
    { filter: air(art, tint, 0.3) },
  );
}

/** The picture without the name, which has its own. */
export function login(): string {
  // The stars, the seas, the turf and the motes draw from this one rnd in the order of the code,
  // so a draw added early changes those that follow. Islets and crags have seeds of their own and
  // stay as they are.
  const art = new Art('login'),
    rnd = dice('login');
  // What is added to out later is painted over what came before, so the order below is from far to
  // near. The last colour stop lies at 0.56 * 1624, about 909, where the ground of the cloud sea
  // already covers the sky.
  let out = rect(
    0,
    0,
    750,
    1624,
    art.linear([
      [0, '#0e1134'],
      [0.12, '#1a2158'],
      [0.25, '#3f4890'],
      [0.35, '#8a78ba'],
      [0.43, '#e39fae'],
      [0.5, '#ffc890'],
      [0.56, '#ffe6b0'],
    ]),
  );
  for (let i = 0; i < 150; i++) {
    // The power crowds the stars towards the top: a throw of 0.5 gives 0.38 * 560, about 212,
    // instead of 280.
    const y = rnd.next() ** 1.4 * 560,
      r = rnd.range(0.6, 1.9),
      x = rnd.range(0, 750);
    // Stars fade towards the horizon: at y 212 at most 0.65 of the light is left, at 560 less than
    // 0.07. Just the largest, about one in nine, get a glow.
    out +=
      ellipse(x, y, r, r, fade('#f3ecff', (1 - y / 600) * rnd.range(0.4, 1))) +
      (r > 1.75 ? art.glow(x, y, 14, '#cfdcff', 0.5) : '');
  }
  // the sun goes down behind the city
  const [sx, sy] = [238, 668];
  out +=
    art.glow(sx, sy + 40, 680, '#ff9a5c', 0.75, 520) +
    art.glow(sx, sy, 330, '#fff1bc', 1) +
    ellipse(sx, sy, 96, 96, art.linear(['#fffdf0', '#ffeab0', '#ffc98a']));
  // A thin triangle with its tip in the sun, 0.1 radians wide, so about 90 across at its far end.
  // As y grows downward, the negative angles used below point up.
  const ray = (a: number) =>
    line([
      [sx, sy],
      [sx + 900 * Math.cos(a - 0.05), sy + 900 * Math.sin(a - 0.05)],
      [sx + 900 * Math.cos(a + 0.05), sy + 900 * Math.sin(a + 0.05)],
    ]);
  // The closest rays are 0.36 apart, far more than their width, so they don't add up to brighter
  // stripes away from the sun. The blur takes the hard edges off them together.
  out += group(
    each([-2.75, -2.35, -1.95, -1.5, -1.12, -0.72, -0.36], (a) => shape(ray(a), fade('#fff0c0', 0.13))),
    { filter: art.blur(9) },
  );
  // A row of clouds across the whole width and past both edges. Neighbours are at most 230 apart
  // after the dice, and each is at least 330 wide, so no gap opens. A higher k turns the evening
  // colours to night blue. The row's y is part of each cloud's name, so rows need different
  // heights.
  const sea = (y: number, k: number, h = 90) =>
    each([-50, 120, 290, 460, 620, 790], (x, i) =>
      cloud(
        art,
        `${y}${i}`,
        x + rnd.range(-30, 30),
        y + rnd.range(-12, 12),
        rnd.range(330, 430),
        h * rnd.range(0.85, 1.15),
        {
          light: mix('#fff0c4', '#a8a4e8', k),
          body: mix('#f0ac98', '#4a4f94', k),
          shade: mix('#b484b0', '#262c60', k),
        },
      ),
    );
  out +=
    cloud(art, 'l', 40, 790, 420, 190, { light: '#fff0c0', body: '#eba59a', shade: '#a97fb0' }) +
    cloud(art, 'r', 720, 800, 420, 220, { light: '#ffe0b0', body: '#c78fb0', shade: '#8a74b4' });
  // The ground under the cloud rows starts transparent, so no hard line shows at 800, and is solid
  // from about 866 down.
  out +=
    rect(
      0,
      800,
      750,
      824,
      art.linear([
        [0, '#f0b09c00'],
        [0.08, '#eaa9a0'],
        [0.25, '#8f78b4'],
        [0.42, '#474a90'],
        [0.6, '#1d2150'],
      ]),
    ) + sea(850, 0.05);
  out += islet(art, 1, 92, 640, 104, '#e0a4ac') + islet(art, 2, 664, 620, 96, '#b892b8');
  // The sparks stay outside the filtered group, so the haze that pushes the city back doesn't dull
  // its lights. The foot at 915 is hidden by the mist and the rows that follow.
  out +=
    group(hillTown(art, 'citadel', 412, 915, 440, 322, { size: 0.33, levels: 11, rock: '#54478a' }), {
      filter: air(art, '#5f4490', 0.34),
    }) + sparks(art, 9, 412, 900, 400, 270, 90);
  // Birds, drawn around (0, 0): the shift stands before the scale, so the size doesn't move them,
  // and smaller ones also get thinner lines.
  for (const [x, y, s] of [
    [330, 560, 1],
    [362, 582, 0.7],
    [300, 598, 0.6],
    [560, 540, 0.8],
    [590, 562, 0.55],
  ])
    out += stroke('M-13 -5Q-6 -9 0 0Q6 -9 13 -5', '#3a2f62', 2.6, { transform: `translate(${x} ${y}) scale(${s})` });
  // A band of mist, densest around 885, then the rows from far to near. Both y and k rise from row
  // to row, so each nearer row is darker and covers the foot of the one behind; the steps widen
  // from 43 to 110 for depth.
  out +=
    rect(0, 800, 750, 170, art.linear(['#f0b09c00', '#f0b09ccc', '#f0b09c00'])) +
    sea(892, 0.06) +
    sea(935, 0.14) +
    sea(985, 0.32) +
    sea(1050, 0.52, 100) +
    sea(1125, 0.72, 110) +
    sea(1210, 0.86, 110) +
    sea(1310, 0.95, 120) +
    sea(1420, 1, 120);
  // the cliff
  const rock = '#3a3a70',
    cliff: Point[] = [
      [-10, 1010],
      [60, 1002],
      [150, 1016],
      [250, 1010],
      [330, 1028],
      [405, 1020],
      [470, 1042],
      [500, 1070],
      [470, 1096],
      [486, 1130],
      [440, 1170],
      [452, 1230],
      [400, 1290],
      [420, 1380],
      [380, 1640],
      [-10, 1640],
    ];
  // Starts at the top right, and the first four points are the upper edge that is lit below, so
  // their order matters. The outline runs past the picture at 760 and 1640, which keeps its border
  // there out of sight.
  const tor: Point[] = [
    [760, 1096],
    [700, 1088],
    [640, 1100],
    [606, 1124],
    [622, 1160],
    [600, 1210],
    [630, 1280],
    [612, 1380],
    [650, 1640],
    [760, 1640],
  ];
  // Turns an outline into rock: a shaded body with 22 slanting facets, scattered from a seed of
  // its own over the width of the outline.
  const crag = (points: Point[], seed: number) => {
    const r = dice(seed),
      body = shape(line(points), art.linear([lit(rock, 0.25), lit(rock, -0.35), '#12142f']), {
        stroke: lit(rock, -0.7),
        'stroke-width': 2,
        'stroke-linejoin': 'round',
      }),
      xs = points.map((p) => p[0]),
      [l, w] = [Math.min(...xs), Math.max(...xs) - Math.min(...xs)];
    let facets = '';
    for (let i = 0; i < 22; i++) {
      const x = l + w * r.next(),
        y = r.range(1030, 1480),
        a = r.range(16, 44),
        h = r.range(90, 220);
      // Two of the three shades are lighter than the rock and one is darker. Each facet fades to
      // nothing, so its lower end leaves no edge.
      facets += shape(
        line([
          [x, y],
          [x + a, y + h * 0.2],
          [x + a * 0.7, y + h],
          [x - a * 0.4, y + h * 0.7],
        ]),
        art.linear([fade(lit(rock, r.pick([0.5, 0.3, -0.7])), 0.34), fade(rock, 0)]),
      );
    }
    // Facets are placed without regard to the outline, so they are clipped to it. The body stays
    // outside the clip, which would cut away the outer half of its border.
    return body + group(facets, { 'clip-path': art.clip(`<path d="${line(points)}"/>`) });
  };
  // The light runs along the first eight points of the cliff, as far as its tip at (500, 1070),
  // and the first four of the tor.
  out +=
    crag(tor, 3) +
    crag(cliff, 4) +
    stroke(curve(cliff.slice(0, 8)), '#ffcf98', 3) +
    stroke(curve(tor.slice(0, 4)), '#ffcf98', 2.6);
  // About one tuft for every 21 of width, with one in five left out: from -10 to 420 that makes 20
  // steps.
  const turf = (x0: number, x1: number, y: number) =>
    each(steps(x0, x1, Math.round((x1 - x0) / 21)), (x) =>
      rnd.chance(0.2)
        ? ''
        : fan(
            art,
            rnd,
            x + rnd.range(-8, 8),
            y + rnd.range(6, 20),
            rnd.range(12, 40),
            rnd.pick(['#2f5f74', '#38507e', '#4a4585']),
          ),
    );
  // The feet follow the upper edges of the rocks: four stand on the cliff, the archer on the tor.
  // Whoever moves those points has to move the heroes too.
  out +=
    hero(art, 'giant', 78, 1014, 132, camps.fire) +
    hero(art, 'mage', 184, 1022, 116, camps.thunder) +
    hero(art, 'child', 262, 1028, 116, camps.wind) +
    hero(art, 'knight', 356, 1030, 126, camps.light) +
    hero(art, 'archer', 676, 1104, 120, camps.water);
  // Comes after the heroes, so the grass overlaps their feet and they stand in it.
  out += turf(-10, 420, 1030) + turf(640, 760, 1108);
  // calm ground for the server's plate and the start button
  out += rect(
    0,
    1040,
    750,
    584,
    art.linear([
      [0, '#14163a00'],
      [0.3, '#14163a99'],
      [0.65, '#10122fdd'],
      [1, '#0c0e26'],
    ]),
  );
  // Floating motes, added after the darkening of the lower part so that it doesn't dim them.
  for (let i = 0; i < 40; i++) {
    const x = rnd.range(0, 750),
      y = rnd.range(860, 1560);
    out += art.glow(x, y, rnd.range(6, 12), '#ffdf9a', 0.7) + ellipse(x, y, 1.4, 1.4, '#fffbe0');
  }
  return art.svg(750, 1624, out);
}
