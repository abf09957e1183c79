// What heroes wear and wield. Every piece grows with its quality: iron and leather first,
// steel with brass, then silver and gold with more ornament; gems and cloth take the colour.
import type { Painting } from './icon.ts';
import { chance, circle, type Easel, glint, materials, mix, rect, scaled, star, tint, turned } from './paint.ts';
import { cuts, stone } from './stones.ts';

/**
 * Blades and plates change at 2 and 4: qualities 0 and 1 are iron, 2 and 3 steel, 4 and above
 * silver. Some paintings also look the returned name up in `materials`, so a new name must be a
 * key there.
 */
const body = (quality: number) => (quality < 2 ? 'iron' : quality < 4 ? 'steel' : 'silver');
/**
 * Fittings turn precious sooner than the body does: 0 is iron, 1 copper, 2 and above gold. A row
 * without a quality counts as 1 in icons.ts, so its sword has an iron blade and a copper guard.
 */
const trim = (quality: number) => (quality < 1 ? 'iron' : quality < 2 ? 'copper' : 'gold');
/**
 * The matrix sends x to 108 - x, so a left shoulder from 4 to 36 gets its twin from 72 to 104. The
 * result is two whole path elements, not path data, so it can't go into a `d` attribute.
 */
const mirror = (d: string) => `<path d="${d}"/><path transform="matrix(-1 0 0 1 108 0)" d="${d}"/>`;
/**
 * Sparkles start at quality 3. The spots don't pass through a caller's `r`, so for turned pieces
 * they must be given where the turned shape ends up.
 */
const twinkle = (p: Easel, quality: number, ...spots: [x: number, y: number, size: number][]) =>
  quality > 2 ? p.flat('#fff', spots.map((s) => glint(...s)).join('')) : '';
/**
 * The name goes into the seed text so that choices made for one row are drawn separately, as with
 * 'sword' and 'guard'. A draw of 0.6 from four entries gives index 2, since 2.4 is rounded down.
 * Renaming a call, or adding or reordering entries, changes the pictures that existing seeds give.
 */
const pick = <T>(name: string, seed: number, list: T[]) => list[Math.floor(chance(name + seed)() * list.length)];

/**
 * A key serves as both word and kind. icons.ts spreads this table over its other drawings, so a
 * key found in both is drawn from here. Each painting returns the inside of a 108 × 108 picture,
 * which `item` then shrinks and shadows. Later SVG covers earlier SVG, so the order of the parts
 * in each sum is the order of the layers.
 */
export const gear: Record<string, Painting> = {
  sword(p, { colour, quality, seed }) {
    // The sword is drawn upright along x = 54 and turned about (54, 54). That is why the tip may
    // start at y -18: after 45 degrees it lands near (105, 3), inside the picture.
    const r = (d: string) => turned(45, d);
    const m = materials[body(quality)];
    const t = tint(colour);
    const blade = pick('sword', seed, [
      'M54 -18L66 -2V78H42V-2Z',
      'M54 -18C64 -4 72 14 64 40L66 78H42L44 40C36 14 44 -4 54 -18Z',
      'M54 -18L66 0L63 22L69 30L64 42L68 56L65 78H43L40 56L44 42L39 30L45 22L42 0Z',
      'M66 -16C74 14 72 46 66 78H44C50 48 52 16 66 -16Z',
    ]);
    // From quality 4 a glow comes first, to lie behind the blade. Shading and gleams run past the
    // outline and are cut to it by the clip. The guard follows blade and grip because it bridges
    // the gap between y 78 and 84. The stone's place is already turned: the guard's middle, about
    // (54, 81.6), lands at (34.5, 73.5), so another angle needs another place.
    return (
      (quality > 3 ? p.glow(colour, r(blade), 5, 0.8) : '') +
      p.solid(body(quality), r(blade), { depth: 1.5, line: 2.2, fill: m[1] }) +
      p.clip(
        'blade',
        r(blade),
        p.flat(mix(m[2], m[3], 0.35), r('M54 -30H90V90H54Z')) +
          p.flat(quality > 3 ? t[2] : m[3], r('M51 12H57V74H51Z'), quality > 3 ? 0.9 : 0.45) +
          p.flat('#fff', r('M30 10L80 -14V-2L30 22ZM30 46L80 22V28L30 52Z'), 0.6),
      ) +
      p.solid('leather', r(rect(48, 84, 12, 30, 4)), { depth: 2 }) +
      p.line(materials.leather[4], 1.5, r('M48 92l12 -4M48 99l12 -4M48 106l12 -4'), 0.7) +
      p.metal(
        trim(quality),
        r(
          pick('guard', seed, [
            'M26 74Q54 84 82 74Q86 82 78 88Q54 92 30 88Q22 82 26 74Z',
            'M22 66Q30 78 54 76Q78 78 86 66Q88 88 60 90H48Q20 88 22 66Z',
            'M28 76H80L86 82L80 88H28L22 82Z',
          ]),
        ),
        { depth: 2 },
      ) +
      p.metal(trim(quality), r(circle(54, 117, 8)), { depth: 2 }) +
      stone(p, cuts.round, colour, { x: 34.5, y: 73.5, size: 0.2 }) +
      twinkle(p, quality, [84, 22, 12], [58, 34, 7])
    );
  },

  axe(p, { colour, quality, seed }) {
    const r = (d: string) => turned(38, d);
    const m = materials[body(quality)];
    const half = pick('axe', seed, [
      'M58 18C72 20 82 10 88 -4C104 14 104 46 88 62C82 48 72 40 58 42Z',
      'M58 16L84 -6C96 10 98 24 92 34L100 42L82 62C78 50 70 44 58 44Z',
    ]);
    // The back is either the same blade mirrored or a spike. The transform works from right to
    // left: first the mirroring across the upright haft, then the turn. The other order would
    // mirror the slanted axe across the picture instead. Its 38 must match the angle in `r`.
    const other = pick('back', seed, [
      `<path transform="rotate(38 54 54) matrix(-1 0 0 1 108 0)" d="${half}"/>`,
      r('M50 20L26 14L34 30L26 46L50 40Z'),
    ]);
    // Both blades go into one call and so share outline and fill; the metal band then covers where
    // they meet the haft. The stone sits on that band: (54, 30) turned by 38 degrees is about
    // (68.8, 35).
    return scaled(
      0.86,
      p.solid('wood', r(rect(48, 2, 12, 112, 5)), { depth: 2, line: 2.2 }) +
        p.solid(body(quality), r(half) + other, { depth: 4, line: 2.2, fill: p.blend('slant', m[0], m[1], m[2]) }) +
        p.line(m[3], 1.6, r('M76 14C88 22 88 38 76 46'), 0.6) +
        p.metal(trim(quality), r('M42 12H66V48H42Z') + r(rect(46, 104, 16, 12, 5)) + r(rect(46, 74, 16, 6, 2)), {
          depth: 2,
        }) +
        stone(p, cuts.round, colour, { x: 68.8, y: 35.5, size: 0.22 }) +
        twinkle(p, quality, [92, 44, 10]),
      -4,
      5,
    );
  },

  staff(p, { colour, quality }) {
    const r = (d: string) => turned(38, d);
    const t = tint(colour);
    // The orb is laid over the metal crook, and the glow under both. Orb and glow are placed
    // without `r`: (54, 20) turned by 38 degrees is about (75, 27), so they must be moved if the
    // angle changes.
    return (
      p.solid('wood', r('M49 44H59L57 120H51Z'), { depth: 2, line: 2.2 }) +
      p.metal(trim(quality), r(rect(46, 58, 16, 6, 2) + rect(47, 96, 14, 6, 2)), { depth: 1.5 }) +
      p.glow(colour, circle(77, 25, 22), 8, 0.9) +
      p.metal(trim(quality), r('M54 54C30 50 20 24 34 -8C32 16 40 32 54 34C68 32 76 16 74 -8C88 24 78 50 54 54Z'), {
        depth: 2.4,
      }) +
      p.solid(colour, circle(75, 27, 16), { depth: 5, fill: p.ball([0.36, 0.32, 0.7], t[0], t[1], t[2], t[3]) }) +
      p.flat('#fff', circle(69, 20, 4.6, 3.4), 0.9) +
      twinkle(p, quality, [90, 48, 8], [50, 18, 7])
    );
  },

  bow(p, { colour, quality }) {
    const r = (d: string) => turned(-45, d),
      limb =
        'M54 44C52 20 44 4 22 -8C30 -12 52 -8 62 18C68 34 66 42 66 54C66 66 68 74 62 90C52 116 30 120 22 116C44 104 52 88 54 64Z';
    // String and arrow come before the limb, so the arrow passes behind the bow. The limb stays
    // plain wood below quality 2 and takes the row's colour from there on.
    return scaled(
      0.84,
      p.line('#eef4ff', 1.8, r('M27 -7V115'), 0.9) +
        p.solid('wood', r('M12 52H92V56H12Z'), { depth: 1 }) +
        p.solid(body(quality), r('M88 44L108 54L88 64L93 54Z'), { depth: 2 }) +
        p.solid(colour, r('M8 46H24L30 54L24 62H8L14 54Z'), { depth: 2 }) +
        p.solid(quality < 2 ? 'wood' : colour, r(limb), { depth: 3, line: 2.2 }) +
        p.metal(
          trim(quality),
          r(rect(50, 40, 18, 7, 3) + rect(50, 61, 18, 7, 3)) +
            r(
              'M22 -8C30 -13 46 -8 54 4L46 8C40 0 32 -5 22 -8ZM22 116C30 121 46 116 54 104L46 100C40 108 32 113 22 116Z',
            ),
          { depth: 2 },
        ) +
        twinkle(p, quality, [80, 60, 8]),
      -3,
      3,
    );
  },

  shield(p, { colour, quality, seed }) {
    const o = pick('shield', seed, [
        'M54 4C68 14 82 16 96 16C98 56 88 84 54 104C20 84 10 56 12 16C26 16 40 14 54 4Z',
        circle(54, 54, 48),
        'M18 10H90L98 30V62L54 104L10 62V30Z',
      ]),
      t = tint(colour);
    // Shrinking to 0.8 about (54, 53) leaves the rim visible: a top edge at y 4 moves to 13.8. It
    // works for whichever outline was picked, so a new one needs no inner shape of its own.
    const inside = `<path transform="translate(54 53) scale(.8) translate(-54 -53)" d="${o}"/>`;
    // Quality changes the design in steps: from 2 the field is quartered and a stone replaces the
    // metal boss, from 3 the star's last number goes from 4 to 8, and from 4 the star is gold.
    return (
      p.metal(trim(quality), o, { line: 2.4 }) +
      p.solid(colour, inside, { depth: 6, line: 1.4 }) +
      p.clip(
        'field',
        inside,
        p.flat(t[1], quality > 1 ? 'M54 0H108V54H54ZM0 54H54V108H0Z' : 'M44 0H64V108H44Z', 0.42),
      ) +
      p.metal(quality > 3 ? 'gold' : body(quality), star(54, 52, 27, 10, quality > 2 ? 8 : 4), { depth: 3 }) +
      (quality > 1
        ? stone(p, cuts.round, mix(colour, '#ffffff', 0.15), { y: 52, size: 0.21 })
        : p.metal(trim(quality), circle(54, 52, 8), { depth: 2 })) +
      p.flat('#fff', 'M22 26C30 22 38 24 48 18C36 32 28 42 26 58C22 46 21 36 22 26Z', 0.3)
    );
  },

  helm(p, { colour, quality, seed }) {
    const m = body(quality);
    const horn = 'M22 40C6 36 0 20 6 4C12 18 22 22 32 24Z';
    // Only index 0 of the three gives horns; the other two give a plume. Either is drawn before
    // the bowl, which hides its root. The eyes are part of every helm, but their glow has opacity
    // 0 until quality 4.
    return (
      (pick('helm', seed, [0, 1, 2]) === 0
        ? p.solid(quality > 3 ? 'gold' : 'bone', mirror(horn), { depth: 3 })
        : p.solid(colour, 'M50 20C44 6 58 -2 74 4C94 10 102 30 98 58C90 44 78 34 62 32Z', { depth: 4 })) +
      p.solid(m, 'M54 12C80 12 92 32 92 56V84L70 102H38L16 84V56C16 32 28 12 54 12Z', { depth: 6, line: 2.4 }) +
      p.flat(materials.night[4], 'M26 52H48L51 60V92H42L32 82V66L26 62ZM82 52H60L57 60V92H66L76 82V66L82 62Z') +
      p.glow(colour, circle(38, 58, 5, 2.6) + circle(70, 58, 5, 2.6), 1.4, quality > 3 ? 1 : 0) +
      p.metal(trim(quality), 'M18 40H90L92 51H62L58 58V98H50V58L46 51H16Z', { depth: 2 }) +
      (quality > 1 ? stone(p, cuts.leaf, colour, { y: 38, size: 0.27 }) : '') +
      p.flat('#fff', 'M30 36C32 24 42 18 52 18C44 22 38 28 37 36Z', 0.7)
    );
  },

  armour(p, { colour, quality }) {
    const m = body(quality);
    // The shoulders come after breastplate and collar so that they overlap the chest. The stone
    // changes cut and grows together at quality 3, from round at 0.24 to leaf at 0.36.
    return (
      p.solid(colour, 'M34 78H74L84 102Q54 110 24 102Z', { depth: 4 }) +
      p.metal(trim(quality), 'M44 76H64L60 104H48Z', { depth: 2 }) +
      p.solid(m, 'M36 12Q54 26 72 12L86 24C82 44 84 58 78 82Q54 92 30 82C24 58 26 44 22 24Z', { depth: 6, line: 2.4 }) +
      p.line(materials[m][3], 2, 'M54 30V84M34 66Q54 74 74 66', 0.6) +
      p.metal(trim(quality), 'M34 10Q54 30 74 10L80 17Q54 42 28 17Z', { depth: 2 }) +
      p.solid(m, mirror('M30 14C14 12 4 24 4 42C14 50 26 48 34 42C36 30 36 20 30 14Z'), { depth: 4, line: 2.2 }) +
      p.metal(trim(quality), mirror('M4 36C14 44 26 42 35 36L34 43C26 50 14 51 4 44Z'), { depth: 1.5 }) +
      stone(p, quality > 2 ? cuts.leaf : cuts.round, colour, { y: 46, size: quality > 2 ? 0.36 : 0.24 }) +
      twinkle(p, quality, [18, 22, 9])
    );
  },

  robe(p, { colour, quality }) {
    const t = tint(colour);
    // The gem is mixed well towards a pale green, as one in the plain colour would be lost against
    // cloth of that same colour.
    return (
      p.solid(colour, 'M36 10H72L100 36L92 62L80 56L90 102Q54 108 18 102L28 56L16 62L8 36Z', { depth: 6, line: 2.4 }) +
      p.line(t[3], 2, 'M36 66L30 98M72 66L78 98M30 30L28 54M78 30L80 54', 0.6) +
      p.solid(t[1], 'M44 10H64L60 60L66 102H42L48 60Z', { depth: 3 }) +
      p.metal(trim(quality), 'M34 8L42 8L54 34L66 8L74 8L57 50H51Z', { depth: 2 }) +
      p.metal(
        trim(quality),
        'M28 56Q54 66 80 56L82 65Q54 76 26 65ZM8 36L16 62L21 60L13 33ZM100 36L92 62L87 60L95 33Z',
        {
          depth: 1.5,
        },
      ) +
      stone(p, cuts.round, mix(colour, '#66ffe0', 0.6), { y: 64, size: 0.24 }) +
      twinkle(p, quality, [80, 22, 9])
    );
  },

  cloak(p, { colour, quality }) {
    const t = tint(colour);
    // The darker lining lies first and shows between the two mirrored halves, whose inner edges at
    // the top are x 50 and 58. From quality 4 the collar is near white whatever the row's colour,
    // and the brooch stone is the same blue at every quality.
    return (
      p.solid(mix(colour, '#1a1440', 0.45), 'M34 22H74L88 92Q54 108 20 92Z', { depth: 4 }) +
      p.solid(colour, mirror('M50 14C34 12 24 18 20 32C14 54 10 78 4 96C12 104 26 104 36 98C34 70 40 40 50 14Z'), {
        depth: 5,
        line: 2.4,
      }) +
      p.line(
        t[3],
        2,
        'M30 34C24 56 20 78 16 96M40 32C32 56 30 76 28 98M78 34C84 56 88 78 92 96M68 32C76 56 78 76 80 98',
        0.5,
      ) +
      p.solid(
        quality > 3 ? '#f4f6ff' : colour,
        'M22 26C20 10 36 4 54 4S88 10 86 26C76 36 64 32 54 40C44 32 32 36 22 26Z',
        {
          depth: 4,
          line: 2.2,
        },
      ) +
      p.metal(trim(quality), circle(54, 34, 11), { depth: 2 }) +
      stone(p, cuts.round, '#5ad0ff', { y: 34, size: 0.17 }) +
      twinkle(p, quality, [28, 62, 9])
    );
  },

  boots(p, { colour, quality }) {
    const boot = 'M34 12H66L64 58C74 66 92 68 96 82V92H34C28 70 38 44 34 12Z';
    // Leather takes the place of iron below quality 2. The name must be a key of `materials`,
    // because the crease lines take their colour from its tones.
    const m = quality < 2 ? 'leather' : body(quality);
    const one = (dx: number, dy: number) => {
      const g = (s: string) => `<g transform="translate(${dx} ${dy})">${s}</g>`;
      return g(
        p.solid(m, boot, { depth: 5, line: 2.2 }) +
          p.line(tint(materials[m][2])[3], 2, 'M66 66C60 70 56 76 56 84M38 46Q52 52 64 46', 0.6) +
          p.metal(trim(quality), 'M30 88H98V97Q98 99 96 99H32Q30 99 30 97Z', { depth: 1.5 }) +
          p.solid(colour, 'M30 8Q50 16 70 8L69 27Q50 34 33 27Z', { depth: 3 }) +
          p.metal(trim(quality), 'M33 24Q50 31 69 24L68 31Q50 38 34 31Z', { depth: 1.5 }),
      );
    };
    // The second boot stands 26 to the right and 6 lower, and covers part of the first. The stone
    // is outside both groups, so its x already includes the shift: the shaft's middle 50 plus 4
    // gives 54.
    return (
      one(-22, -4) +
      one(4, 2) +
      (quality > 3
        ? p.solid('#f4f6ff', 'M44 50C34 44 22 44 10 34C12 46 18 52 24 54C20 56 16 56 14 55C20 66 34 68 46 62Z', {
            depth: 3,
          })
        : '') +
      (quality > 1 ? stone(p, cuts.round, colour, { x: 54, y: 44, size: 0.19 }) : '')
    );
  },

  // Neither quality nor seed is read, so these shoes differ by colour alone.
  clothshoes(p, { colour }) {
    const one = (dx: number, dy: number) =>
      `<g transform="translate(${dx} ${dy})">${
        p.flat('#2a2140', 'M16 46C24 42 44 42 54 52L50 64H18Z') +
        p.solid(mix(colour, '#3a3f6c', 0.6), 'M12 80C8 64 8 50 15 43C22 58 42 62 53 50C64 58 92 60 95 80Z', {
          depth: 4,
          line: 2.2,
        }) +
        p.line('#f3e6c8', 2, 'M17 48C26 62 44 66 54 55', 0.8) +
        p.solid('#f3e6c8', 'M10 78H97V84Q97 89 91 89H16Q10 89 10 84Z', { depth: 2 })
      }</g>`;
    return one(0, -20) + one(6, 8);
  },

  necklace(p, { colour, quality, seed }) {
    let beads = '';
    for (let i = 0; i < 17; i++) {
      // The beads hang on the lower half of an ellipse about (54, 10). The angle runs from 0.02π
      // to 0.98π: bead 0 lands at (12.1, 12.8), bead 8 at (54, 54), bead 16 at (95.9, 12.8). The
      // divisor is one less than the count, and must stay so for both ends to match.
      const a = Math.PI * (0.02 + (0.96 * i) / 16);
      // Even beads are the large ones, which puts a large one at both ends and in the middle. The
      // plus sign turns the text from `toFixed` back into a number.
      beads += circle(+(54 - 42 * Math.cos(a)).toFixed(1), +(10 + 44 * Math.sin(a)).toFixed(1), i % 2 ? 2.6 : 4);
    }
    // The pendant is laid over the beads and hides the lowest one.
    return (
      p.metal(trim(quality), beads, { depth: 1.4, line: 1.6 }) +
      p.metal(trim(quality), star(54, 72, 32, 24, 8), { depth: 2.4, line: 2.2 }) +
      stone(p, pick('necklace', seed, [cuts.round, cuts.drop, cuts.hexagon]), colour, { y: 72, size: 0.46 }) +
      twinkle(p, quality, [40, 58, 9], [82, 86, 7])
    );
  },

  bracelet(p, { colour, quality }) {
    const m = quality < 2 ? 'leather' : body(quality);
    // The dark ellipse is the hollow seen through the opening; the band comes next and covers its
    // lower part.
    return (
      p.flat(materials.night[4], circle(54, 25, 36, 13)) +
      p.solid(m, 'M14 24Q54 52 94 24L86 86Q54 104 22 86Z', { depth: 6, line: 2.4 }) +
      p.metal(
        trim(quality),
        'M10 18C14 34 34 42 54 42S94 34 98 18L97 31C90 46 72 52 54 52S18 46 11 31ZM20 76Q54 96 88 76L86 89Q54 108 22 89Z',
        { depth: 2 },
      ) +
      p.metal(trim(quality), 'M54 40L74 66L54 92L34 66Z', { depth: 2 }) +
      stone(p, cuts.leaf, colour, { y: 66, size: 0.4 }) +
      twinkle(p, quality, [30, 56, 8])
    );
  },

  crown(p, { colour, quality }) {
    // The cloth cap lies behind the points. The band runs from y 76 to 92, so its three small
    // stones sit at 84, blue in the middle and green on either side, whatever the row's colour.
    return (
      p.solid(colour, 'M26 58C26 34 82 34 82 58V76H26Z', { depth: 5 }) +
      p.metal(trim(quality), 'M14 82L4 32L30 52L54 12L78 52L104 32L94 82Z', { line: 2.4 }) +
      p.metal(trim(quality), circle(4, 30, 5) + circle(54, 11, 6.5) + circle(104, 30, 5), { depth: 1.5 }) +
      p.metal(trim(quality), rect(12, 76, 84, 16, 6), { depth: 2 }) +
      stone(p, cuts.leaf, colour, { y: 54, size: 0.38 }) +
      [26, 54, 82]
        .map((x, i) => stone(p, cuts.round, i % 2 ? '#5ad0ff' : '#58cc8c', { x, y: 84, size: 0.14 }))
        .join('') +
      twinkle(p, quality, [28, 42, 9])
    );
  },
};
