// What is announced over a battle: its start, great skills, and blows out of turn.
import type { Shelf } from '../drawing.ts';
import { bright, golden, lettering, night } from '../interface/lettering.ts';
import { across, down, flat, line, num, oval, plate } from '../interface/paint.ts';
import { margins, nest, skin } from '../interface/skin.ts';

/** A shade behind words that runs out to both sides. */
const smear = (w: number, h: number) => () =>
  skin(w, h, null, flat(plate(0, 0, w, h), across([0, night, 0], [0.3, night, 0.7], [0.7, night, 0.7], [1, night, 0])));

/** A ribbon across the screen, brightest where its hero stands. It is stretched to twice its size. */
function band(light: string, deep: string, fromRight: boolean) {
  const streaks = [22, 37, 58, 71, 93, 108].map(
    (y, i) =>
      `<rect x="${(i * 67) % 190}" y="${y}" width="${120 + ((i * 41) % 90)}" height="1" fill="#fff" opacity=".16"/>`,
  );
  return () =>
    skin(
      375,
      130,
      null,
      `<g${fromRight ? ' transform="translate(375 0) scale(-1 1)"' : ''}>`,
      flat(plate(0, 4, 375, 122), across([0, light, 1], [0.55, deep, 0.96], [1, night, 0.85])),
      streaks,
      [3, 125].map((y) => flat(plate(0, y, 375, 2), across([0, '#fff0b8', 1], [1, '#dec580', 0.35]))),
      '</g>',
    );
}

/** A golden frame with a dark edge, for a picture that stands out of a ribbon. */
const rim = () =>
  skin(
    48,
    48,
    [16, 16, 16, 16],
    [
      [night, 10],
      ['#f2c874', 5],
    ].map(
      ([colour, width]) =>
        `<rect x="6" y="6" width="36" height="36" rx="4" fill="none" stroke="${colour}" stroke-width="${width}"/>`,
    ),
  );

const sides = { own: '#4da6ff', foe: '#ff6a4c' };

/**
 * The ground under somebody's feet, in the colour of his side, and lit while he acts. A foe's has points, for who can't tell the
 * colours apart.
 */
function ground(light: string, deep: string, { points = 0, lit = false } = {}) {
  const at = (out: number, angle: number) =>
    `${num(100 + Math.cos(angle) * (78 + out))} ${num(40 + Math.sin(angle) * (28 + out * 0.6))}`;
  const spikes = Array.from({ length: points }, (_, i) => {
    const angle = ((i + 0.5) * 2 * Math.PI) / points;
    return `M${at(0, angle - 0.2)}L${at(15, angle)}L${at(0, angle + 0.2)}`;
  }).join('');
  const rim = oval(100, 40, 78, 28);
  return () =>
    skin(200, 80, null, [
      line(spikes, night, 8),
      line(rim, night, 11),
      flat(spikes, light),
      line(spikes, light, 2),
      flat(rim, lit ? light : deep, lit ? 0.85 : 0.6),
      line(rim, lit ? '#fff6d0' : light, 6),
    ]);
}

/** Under the names of both sides, in the colours on which their people stand. It fades towards the middle of the screen. */
const sideLine = (colour: string, left: number, right: number) => () =>
  skin(172, 6, null, flat(plate(0, 0, 172, 6, 3), across([0, colour, left], [0.5, colour, 1], [1, colour, right])));

const fiery = (text: string) => () =>
  lettering(text, { size: 30, fill: down('#fffbd0', [0.5, '#ffd83c'], '#ff6a1e'), edges: [['#4a0a24', 6]] });

/** Over the slim groove of whoever is about to fall. */
const lastGroove = () => skin(32, 14, margins(0, 8), [nest(32, 14, 7)(0, '#ff5a48'), nest(32, 14, 7)(2, '#1d0f1c')]);

export default {
  icon: { bn_baozhui: fiery('暴击追击'), bn_zhuisha: fiery('追杀') },
  'ui/zhandou': {
    dark: () => skin(16, 16, [4, 4, 4, 4], '<rect width="16" height="16" fill="#070814" opacity=".72"/>'),
    'bust-rim': rim,
    smear: smear(150, 20),
    'band-own': band('#3f8fe0', '#22306e', false),
    'band-foe': band('#e0554a', '#64203e', true),
    'ground-own': ground(sides.own, '#2a62c8'),
    'ground-own-lit': ground(sides.own, '#2a62c8', { lit: true }),
    'ground-foe': ground(sides.foe, '#b02c3a', { points: 8 }),
    'ground-foe-lit': ground(sides.foe, '#b02c3a', { points: 8, lit: true }),
    'groove-last': lastGroove,
    'line-own': sideLine(sides.own, 1, 0),
    'line-foe': sideLine(sides.foe, 0, 1),
    img_start: () => golden('战斗开始', 92),
    img_v: () => golden('V', 160),
    img_s: () => golden('S', 160),
    img_long: () => bright('战斗进入白热化', 20, '#ffb45c'),
  },
} satisfies Shelf;
