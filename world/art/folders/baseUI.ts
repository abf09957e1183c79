// The kit under the names by which the code asks for it, and small pictures that only the code knows.

import { qualities } from '../colours.ts';
import type { Drawing, Shelf, Slice } from '../drawing.ts';
import { frame } from '../icons/icons.ts';
import { solid, thing } from '../icons/things.ts';
import { put, whole } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { gilt, golden, heading, night, steely, words } from '../interface/lettering.ts';
import { across, down, flat, form, line, oval, place, plate, poly, round, star } from '../interface/paint.ts';
import { band, margins, skin } from '../interface/skin.ts';
import { arrow, button, stamped, verdict } from './parts.ts';

/**
 * Only the colour is shared; each use brings its own opacity, such as 0.82 in di_zbdj or a fade
 * from 0.7 to 0 in touying.
 */
const dark = '#0b0d1c';
/**
 * Pairs each name with a function that calls make with the place of that name, counted from 0, and
 * only once the picture is drawn. Lists whose names count from 1 therefore add 1 themselves:
 * cangpingdi_1 has i = 0 and asks for frame-1. The order of the names decides which picture each
 * one gets.
 */
const row = (names: string[], make: (i: number) => Drawing) =>
  Object.fromEntries(names.map((name, i) => [name, () => make(i)]));

/** The same picture under other names. */
const same = (names: Record<string, string>) =>
  Object.fromEntries(Object.entries(names).map(([name, of]) => [name, skins[of]]));

/**
 * The rank picks the kit's medal and is also the number written on it, so the kit needs a medal
 * for each rank that is passed; the row below passes 1 to 3.
 */
const medal = (rank: number) =>
  skin(64, 72, null, put(`medal-${rank}`), words(rank, { x: 32, y: 43, size: 28, fill: '#2a1c14' }));

/** The place of a hero who has yet to be chosen. */
const someone = () =>
  skin(
    160,
    160,
    null,
    put(whole(frame(5)), { w: 160, h: 160 }),
    solid('cowled', '#4a2036', { x: 80, y: 84, size: 118 }),
    put('round-plus', { x: 104, y: 104, w: 50 }),
  );

/** What a shop keeps on the boards that have no goods, in the dark. */
const stored =
  (...things: [name: string, x: number, size: number][]) =>
  () =>
    skin(
      722,
      140,
      null,
      `<g opacity="0.5">${things.map(([name, x, size]) => solid(name, '#4a5288', { x, y: 140 - size / 2, size, depth: 4, line: 2 })).join('')}</g>`,
    );

/** What somebody is busy with, over the dimmed cell. */
const busy = (word: string, colour = '#ffe7a8') =>
  skin(
    124,
    124,
    null,
    flat(plate(4, 4, 116, 116, 12), '#0a0c1a', 0.62),
    words(word, { x: 62, y: 60, size: 24, fill: colour, edges: [[night, 4]] }),
  );

// ---- how rare a hero or a thing is

/** A mark may end in a star, and be of another metal than its colour. */
const grades: Record<string, [mark: string, colour: string, metal?: string]> = {
  n: ['N', '#c3cbe0'],
  r: ['R', '#6fce6c'],
  sr: ['SR', '#5aa7f0'],
  ssr: ['SSR', '#b975ea'],
  ssr1: ['SSR★', '#f4a13e'],
  'ssr+': ['SSR+', '#ee5a50'],
  ssrc: ['SSR', '#ff9fc4', across('#ff8f8f', '#ffd267', '#7fe08a', '#6fc4ff', '#dd96ff')],
  'ur+': ['UR+', '#ff7ac0'],
  mr: ['MR', '#5fe0ff'],
  'mr+': ['MR+', '#ffe08a'],
};
/**
 * The pure colour is held between 0.5 and 0.6, with white before it and a warm cream after it, so
 * the letters shine like metal and still show which grade they mean.
 */
const metalOf = (colour: string) => down('#ffffff', [0.5, colour], [0.6, colour], '#fff6da');
/**
 * Draws a mark centred on x, at a fixed height of 21 that suits the 44 high pictures of both
 * callers. The key must be in grades, or taking the row apart throws. The metal is made from the
 * colour unless the row brings its own, as ssrc does. A ★ is drawn as a shape, not as a letter,
 * and the letters move left to make room: for ssr1 at x 48 and size 34 they centre on 39.84 and
 * the star on 81.32, which ends near 91 in a picture 96 wide.
 */
function grade(key: string, x: number, size: number, edge: number): string {
  const [mark, colour, fill = metalOf(colour)] = grades[key];
  const starred = mark.endsWith('★');
  const middle = starred ? x - size * 0.24 : x;
  const sparkle = star(middle + size * 1.22, 21 - size * 0.12, size * 0.29, size * 0.14, 5, 1);
  return (
    (starred ? flat(sparkle, night) + line(sparkle, night, edge) + flat(sparkle, fill) : '') +
    words(mark.replace('★', ''), { x: middle, y: 21, size, fill, edges: [[night, edge]] })
  );
}
/**
 * The width grows by 19 for each character, the ★ included, with 20 over for the sides and the
 * dark edge: N is 39 wide and SSR★ is 96. The img_ names made from this take the first seven keys
 * of grades in the order they are written, so a grade inserted among those changes which ones get
 * a picture.
 */
const rarity = (key: string) => {
  const wide = 20 + grades[key][0].length * 19;
  return skin(wide, 44, null, grade(key, wide / 2, 34, 7));
};
/**
 * The width is fixed here, so the letters are smaller than in rarity, 28 against 34, for the
 * longest marks to fit. The outline takes the plain colour of the row, even for ssrc, whose
 * letters run through several. Set in by 1.5, it keeps its width of 2 inside the picture.
 */
const rarityButton = (key: string) =>
  skin(
    96,
    44,
    null,
    put('count-plate', { w: 96, h: 44 }),
    line(plate(1.5, 1.5, 93, 41, 9), grades[key][1], 2),
    grade(key, 48, 28, 5),
  );
/**
 * A second key for the same button, beside the regular sbtn_ one. Grade r is filed as sbtn_r and
 * stbn_r, while n has no entry here, so its undefined is filtered out and only sbtn_n remains.
 * Both spellings are keys by which a picture is asked for, so neither can be dropped as a
 * duplicate.
 */
const misspelt: Record<string, string | undefined> = { r: 'stbn_r', sr: 'stbn_sr', ssr: 'stbn_ssr' };

// ---- the empty places of what heroes wear: what belongs there, in the evening

export const worn = (word: string) => () => {
  // Red, green and blue are all made from the same weighted sum of the source, which takes away
  // its hues; the added .1, .12 and .22 then tint it blue. The weights come to .35, so within the
  // filter white ends at .45 .47 .57 and black at .1 .12 .22: little contrast is left. The last
  // row keeps .8 of the opacity.
  const fade =
    '<filter id="empty"><feColorMatrix values=".1 .2 .05 0 .1 .1 .2 .05 0 .12 .1 .2 .05 0 .22 0 0 0 .8 0"/></filter>';
  // The card is put before the filtered group and so keeps its own colours; only the thing fades.
  // With 16 on either side of its 92 the thing is centred in 124.
  return skin(
    124,
    124,
    null,
    put('card-deep', { w: 124, h: 124 }),
    `<defs>${fade}</defs><g filter="url(#empty)">`,
    put(thing(word, { quality: 1 }), { x: 16, y: 16, w: 92 }),
    '</g>',
  );
};

/** A chest; one that has been emptied is ticked, as all that is taken. */
const chest = (emptied: boolean) =>
  skin(
    96,
    96,
    null,
    emptied ? '<g opacity=".5">' : '',
    put(thing('chest', { grade: 3, quality: 4 }), { w: 96 }),
    emptied ? '</g>' : '',
    emptied ? put('check-on', { x: 26, y: 30, w: 44 }) : '',
  );

// ---- pointing

const finger = () =>
  skin(
    96,
    104,
    null,
    form(
      'M30 8C38 6 43 11 44 18L48 44C52 38 60 39 62 45C67 40 75 42 76 49C82 46 89 50 89 57L88 76C87 92 76 99 62 99C50 99 44 95 38 87L16 62C10 55 18 46 26 51L32 56L24 18C23 13 25 9 30 8Z',
      '#ffe3c4',
      { depth: 5, line: 3 },
    ),
    line('M62 46L63 58M76 50L76 61', '#b9785a', 2.4),
  );

/**
 * The glow is clear up to 0.55 of the radius, about 34 pixels, so what the ring surrounds stays
 * visible. It is brightest at 0.86, about 53 pixels out, and is back to nothing at the rim, so the
 * oval shows no hard edge.
 */
const ring = () =>
  skin(
    128,
    128,
    null,
    flat(
      oval(64, 64, 62),
      round(
        0.5,
        0.5,
        0.5,
        [0.55, '#ffe7a8', 0],
        [0.8, '#ffd985', 0.8],
        [0.86, '#fff6da', 1],
        [0.92, '#ffd985', 0.7],
        [1, '#ffd985', 0],
      ),
    ),
  );

/** Multiplied with the dark over the screen it leaves a soft hole. */
const flare = () =>
  skin(
    200,
    200,
    null,
    flat(oval(100, 100, 100), round(0.5, 0.5, 0.5, [0, '#000000'], [0.7, '#000000'], [1, '#000000', 0])),
  );

// ---- speech

/** A bubble whose tail hangs from its lower left; it grows to the right and upwards. */
const bubble = (width: number, height: number, slice: Slice) => {
  // The lowest 18 pixels belong to the tail. At a height of 88 the body ends at 70 and the tip of
  // the tail reaches 86.
  const foot = height - 18;
  // The body keeps 1.5 from the edges because half of the 2.4 wide outline falls outside the path
  // and would be cut off. The tail leaves the foot at x 36, runs to its tip at 22 and comes back
  // at 23; these are fixed numbers, so a wider bubble keeps its tail at the left.
  const d = `M12 1.5H${width - 12}Q${width - 1.5} 1.5 ${width - 1.5} 12V${foot - 10.5}Q${width - 1.5} ${foot} ${width - 12} ${foot}H36L22 ${height - 2}L23 ${foot}H12Q1.5 ${foot} 1.5 ${foot - 10.5}V12Q1.5 1.5 12 1.5Z`;
  return skin(width, height, slice, flat(d, down('#fffaf0', '#ecdcb9')), line(d, '#5b3714', 2.4));
};

/**
 * n is both the number written on the drop and its place in qualities, so it has to be one that
 * qualities holds; the row below passes 1 to 6. The halo comes first and fades to nothing at the
 * rim, so that it lies behind the drop.
 */
const soul = (n: number) =>
  skin(
    48,
    48,
    null,
    flat(oval(24, 24, 24), round(0.5, 0.5, 0.5, [0.3, qualities[n], 0.8], [1, qualities[n], 0])),
    form(
      place('M50 26C60 38 68 46 68 57C68 68 60 75 50 75C40 75 32 68 32 57C32 46 40 38 50 26Z', {
        x: -26,
        y: -27,
        scale: 0.72,
      }),
      qualities[n],
      { depth: 3, line: 1.8 },
    ),
    words(n, { x: 24, y: 25, size: 17, fill: '#ffffff', edges: [[night, 3]] }),
  );

/** The wings under the frame of a hero who has ascended. */
const ascended = (n: number) => {
  // From the fifth step on the colour stays the same: n = 3 takes the third, while 5 to 8 all take
  // the last. n starts at 1, as 0 would find no colour.
  const colour = ['#9fd8ff', '#b08cff', '#ff8fd0', '#ffb45c', '#ffe27a'][Math.min(n, 5) - 1];
  // The path is drawn for one side and ends at x 50. The shift of 13.5 brings that to 63.5, half
  // of the width of 127, so the flipped copy meets it in the middle.
  const feather = (flip: boolean) =>
    form(
      place('M50 58C38 60 20 52 4 34C2 44 10 56 22 61C12 61 6 59 2 55C6 66 18 72 32 71C40 71 46 68 50 66Z', {
        flip,
        x: 13.5,
        y: -16,
      }),
      colour,
      { depth: 2.4, line: 1.6 },
    );
  // The lozenge comes last because it covers the seam where the two wings meet.
  return skin(
    127,
    60,
    null,
    feather(false),
    feather(true),
    form(place('M50 24L60 50L50 76L40 50Z', { x: 13.5, y: -16, scale: 0.55 }), '#fff2c8', { depth: 2, line: 1.6 }),
  );
};

/**
 * A single flat colour has no detail to lose when it is stretched, so a tile of 16 pixels is
 * enough for a surface of any size.
 */
const veil = (strength: number) => skin(16, 16, null, flat(plate(0, 0, 16, 16), '#0a0c1a', strength));

/** A thumb or a heart on round glass; what one has given oneself is lit. */
const given = (sign: string, lit: boolean) =>
  skin(
    72,
    72,
    null,
    put(lit ? 'round' : 'round-off'),
    solid(sign, lit ? '#ffd985' : '#a9b3d6', { x: 36, y: 34, size: 34, depth: 1.6, line: 1.4 }),
  );

/**
 * The order is that of the button numbers: btn_job0 is water and btn_job5 is dark.
 */
const camps = ['water', 'fire', 'wind', 'thunder', 'light', 'dark'];
/**
 * Cuts one round sign into upright strips, one for each camp. Each inner svg is a window whose
 * viewBox equals its own place, so nothing is scaled and the strip shows just the part of the sign
 * that belongs there. With two names the first shows 0 to 24 and the second 24 to 48; with four
 * each strip is 12 wide.
 */
const between = (names: string[]) =>
  skin(
    48,
    48,
    null,
    names.map(
      (name, i) =>
        `<svg x="${i * (48 / names.length)}" width="${48 / names.length}" height="48" viewBox="${i * (48 / names.length)} 0 ${48 / names.length} 48">${put(`camp-${name}`)}</svg>`,
    ),
  );

/**
 * The kit's own names come first, so a later entry with the same key replaces the kit's picture.
 * The names in same are looked up at once, when this object is built, and one that the kit lacks
 * is stored as undefined without an error; those in row are looked up only when drawn.
 */
const baseUI = {
  ...skins,

  // buttons, plates and frames of the kit
  ...same({
    sbtn_blue: 'button-blue',
    sbtn_orange: 'button-gold',
    sbtn_huang2: 'button-gold',
    sbtn_red: 'button-red',
    sbtn_green: 'button-green',
    sbtn_green1: 'button-green',
    sbtn_shouqi: 'round-previous',
    sbtn_zhankai: 'round-next',
    sbtn_suoding: 'lock',
    ball: 'red-dot',
    img_headdi: 'count-plate',
    img_di15: 'row',
    img_di16: 'row-on',
    tongjidi: 'row',
    tongjidi1: 'row-on',
    img_xtpz: 'toast',
    img_headicon4: 'frame-2',
    img_headicon6: 'frame-0',
    img_headicon7_1: 'frame-6',
    img_keling: 'step-on',
    img_yiling: 'step',
    img_star: 'star-gold',
    img_star1: 'star-violet',
    img_star2: 'star-red',
    img_star3: 'star-gold',
    img_star4: 'star-empty',
    img_moon: 'star-moon',
    star: 'star-gold',
    img_gezi2: 'check-on',
    img_notselect: 'check',
    img_all: 'job-all',
    img_as: 'job-assassin',
    img_fa: 'job-control',
    img_fu: 'job-priest',
    img_tan: 'job-guard',
    img_zhan: 'job-attack',
    img_attr1: 'job-priest',
    img_attr2: 'job-attack',
    img_attr3: 'job-guard',
    progress__tongji1: 'groove',
    progress__tongji2: 'groove',
    progress__tongji3: 'groove',
    progress__tongji1$bar: 'fill-health',
    progress__tongji2$bar: 'fill-exp',
    progress__tongji3$bar: 'fill-enemy',
    groove$bar: 'fill-exp',
    groove$bubble: 'count-plate',
    'groove-slim$bar': 'fill-slim-health',
  }),
  ...row(['img_icon0', 'img_icon1', 'img_icon2', 'img_icon3', 'img_icon4', 'img_icon5'], (i) => ({
    svg: frame(i),
    width: 124,
    height: 124,
  })),
  ...row(['cangpingdi_1', 'cangpingdi_2', 'cangpingdi_3', 'cangpingdi_4', 'cangpingdi_5'], (i) =>
    skins[`frame-${i + 1}`](),
  ),
  ...row(['btn_job0', 'btn_job1', 'btn_job2', 'btn_job3', 'btn_job4', 'btn_job5'], (i) => skins[`camp-${camps[i]}`]()),
  btn_job6: skins['camp-all'],
  // The order of the names is the order from left to right: light takes the left half and dark the
  // right.
  btn_job7: () => between(['light', 'dark']),
  btn_job8: () => between(['water', 'fire', 'wind', 'thunder']),
  // The card leaves 3 pixels free on each side, as 3 + 118 + 3 makes 124, the size of the other
  // cells.
  icon1: () => skin(124, 124, margins(42), put('card-deep', { x: 3, y: 3, w: 118, h: 118 })),
  // Only the left side is round, with a radius of 12, so only the left 12 pixels are kept from
  // stretching. The square right side can lie flush against an edge.
  di_zbdj: () => skin(40, 28, [0, 0, 0, 12], flat('M12 0H40V28H12Q0 28 0 16V12Q0 0 12 0Z', dark, 0.82)),

  // what won, what is over, what waits
  ...row(['1st', '2nd', '3rd'], (i) => medal(i + 1)),
  img_sheng: () => verdict('verdict-won', '胜'),
  img_bai: () => verdict('verdict-lost', '败'),
  // A draw has no plate of its own and shares that of a defeat; only the word tells them apart.
  img_ping: () => verdict('verdict-lost', '平'),
  img_klq1: () => stamped('可领取', '#ffd985'),
  img_ylq: () => stamped('已领取'),
  img_ygq: () => stamped('已错过', '#b4b9cc'),
  ...row(['img_sljindu', 'img_sljindu1', 'img_sljindu2'], (i) => skins[['pip', 'check-on', 'pip-on'][i]]()),
  tx_jgsl: () => golden('进攻胜利', 64),
  tx_fssl: () => golden('防守成功', 64),
  tx_jgsb: () => steely('进攻失败', 64),
  tx_fssb: () => steely('防守失败', 64),
  img_box: () => chest(false),
  img_box1: () => chest(true),
  huijing: () => busy('不可用', '#b4b9cc'),
  unsuited: () => busy('不符合', '#b4b9cc'),
  // he can be fielded, so he isn't darkened
  img_zhuangtai1: () =>
    skin(
      124,
      124,
      null,
      flat(plate(6, 52, 58, 28, 8), '#2f8f62'),
      words('派遣', { x: 35, y: 65, size: 21, fill: '#ffffff' }),
    ),
  img_zhuangtai2: () => busy('已锁定', '#b4b9cc'),
  // These three keep the warm default colour of busy, since the hero is at work somewhere; the
  // grey ones above say that he can't be used.
  ing_shangzheng: () => busy('已上阵'),
  ing_zhushou: () => busy('驻守中'),
  ing_gongmin: () => busy('助战中'),

  // marks on cells
  ...row(
    Object.keys(grades)
      .slice(0, 7)
      .map((key) => `img_${key}`),
    (i) => rarity(Object.keys(grades)[i]),
  ),
  ...Object.fromEntries(
    Object.keys(grades).flatMap((key) =>
      [`sbtn_${key}`, misspelt[key]].filter(Boolean).map((name) => [name, () => rarityButton(key)]),
    ),
  ),
  ...row(['img_fuling1', 'img_fuling2', 'img_fuling3', 'img_fuling4', 'img_fuling5', 'img_fuling6'], (i) =>
    soul(i + 1),
  ),
  ...row(
    [
      'img_feisheng1',
      'img_feisheng2',
      'img_feisheng3',
      'img_feisheng4',
      'img_feisheng5',
      'img_feisheng6',
      'img_feisheng7',
      'img_feisheng8',
    ],
    (i) => ascended(i + 1),
  ),
  // Round above and square below: the shape runs down to 28, the full height, so it can sit on a
  // lower edge without a gap.
  img_xs: () =>
    skin(
      124,
      28,
      null,
      flat('M12 2H112Q122 2 122 12V28H2V12Q2 2 12 2Z', '#b32c2c', 0.92),
      words('限时', { x: 62, y: 15, size: 18, fill: '#ffe7a8', gap: 12 }),
    ),
  // a shade under a number: it must not hide what it lies on
  di_lv2: () =>
    skin(84, 30, null, flat(plate(0, 0, 84, 30, 9), across([0, dark, 0], [0.55, dark, 0.6], [1, dark, 0.85]))),
  img_jobdi: () => skin(44, 44, null, form(oval(22, 22, 19), '#2f3866', { depth: 2, line: 2 })),
  // Only the upper left half is filled, with its corner cut off between 0 8 and 8 0. The light
  // line follows the diagonal, and the other half stays clear for what lies beneath.
  img_shenhun: () =>
    skin(
      64,
      64,
      null,
      flat(poly('0 8 6, 0 64 2, 64 0 2, 8 0 6', 3), down('#3fae7c', '#176548')),
      line('M2 60L60 2', '#ffe7a8', 2.4),
    ),
  suipian: () => skin(40, 40, null, solid('jigsaw-piece', '#ffd985', { x: 20, y: 20, size: 36, depth: 2, line: 2 })),
  img_badgeType1: () => skin(32, 32, null, form(poly('16 4, 27 26, 5 26', 4), '#ffd985', { depth: 2, line: 1.8 })),
  img_nan: () => skin(32, 32, null, solid('male', '#6fb8ff', { x: 16, y: 16, size: 28, depth: 1.6, line: 1.6 })),
  img_nv: () => skin(32, 32, null, solid('female', '#ff8fc0', { x: 16, y: 16, size: 28, depth: 1.6, line: 1.6 })),
  vip: () => skin(64, 32, null, words('VIP', { x: 32, y: 15, size: 27, fill: gilt(), edges: [[night, 6]] })),
  img_sys: () =>
    skin(56, 28, null, put('flag-red', { w: 56, h: 28 }), words('系统', { x: 26, y: 13, size: 17, fill: '#ffffff' })),
  img_daily: () => skin(72, 72, null, put('round'), words('日', { x: 36, y: 34, size: 30, fill: gilt() })),
  img_week: () => skin(72, 72, null, put('round'), words('周', { x: 36, y: 34, size: 30, fill: gilt() })),
  img_zhuzhen1: () =>
    skin(
      96,
      36,
      null,
      put('count-plate', { w: 96, h: 36 }),
      words('未激活', { x: 48, y: 17, size: 20, fill: '#b4b9cc' }),
    ),
  // Same size and plate as img_zhuzhen1, so that one can replace the other without anything
  // moving; only the word and its colour differ.
  img_zhuzhen2: () =>
    skin(
      96,
      36,
      null,
      put('count-plate', { w: 96, h: 36 }),
      words('已激活', { x: 48, y: 17, size: 20, fill: '#6fce6c' }),
    ),
  // The open counterpart of sbtn_suoding, which is the kit's own lock.
  sbtn_suoding1: () =>
    skin(48, 48, null, solid('padlock-open', '#9aa6cf', { x: 24, y: 24, size: 42, depth: 2, line: 2 })),

  // what is worn and not there yet
  'img_zb (1)': worn('necklace'),
  'img_zb (2)': worn('boots'),
  'img_zb (3)': worn('sword'),
  'img_zb (5)': worn('armour'),
  'img_zb (6)': worn('ring'),
  'img_zb (7)': worn('bracelet'),

  // up and down
  upjiantou: () => arrow('#6fce6c'),
  upjiantou1: () => arrow('#6fce6c'),
  jt_up2: () => arrow('#5aa7f0'),
  // An arrow points up unless it is given an angle, and 180 turns it down. Red goes with down,
  // green or blue with up.
  downjiantou: () => arrow('#ee5a50', 180),
  img_jt11: () => arrow('#ee5a50', 180),
  img_jt12: () => arrow('#6fce6c'),

  // words that fly, bubbles, what the guide points with
  img_flyCharBg: () =>
    skin(
      160,
      48,
      null,
      flat(oval(80, 24, 79, 23), round(0.5, 0.5, 0.5, [0, dark, 0.75], [0.6, dark, 0.4], [1, dark, 0])),
    ),
  // The slice runs top, right, bottom, left. Its 51 at the left and 41 at the bottom hold the
  // whole tail, which lies between x 22 and 36 and below y 70, so stretching can't bend it. What
  // stretches is the middle, 43 wide and 24 high.
  img_bubble1: () => bubble(120, 88, [23, 26, 41, 51]),
  // Nearly all of the width is kept as it is: 320 less 249 and 47 leaves a strip of 24 to stretch,
  // and 132 less 48 and 30 leaves 54 of the height.
  img_jqqipao: () => skin(320, 132, [48, 47, 30, 249], put('speech', { w: 320, h: 132 })),
  img_finger: finger,
  img_guangquan: ring,
  img_guideFlare: flare,
  sbtn_tiaoguo: () => button('button-blue', '跳过', 132),
  img_chilun: () => skin(64, 64, null, solid('cog', '#dec580', { x: 32, y: 31, size: 58 })),
  // in a shade of its own, as wide as the stage: beneath it lie texts and buttons, whose name it would seem to be
  tx_close: () =>
    skin(
      750,
      92,
      null,
      flat(
        oval(375, 46, 375, 46),
        round(0.5, 0.5, 0.5, [0, night, 0.97], [0.6, night, 0.95], [0.8, night, 0.6], [1, night, 0]),
      ),
      words('点击空白处关闭', { x: 375, y: 46, size: 20, fill: '#d0d0d4', edges: [[night, 5]], family: 'text' }),
    ),
  img_dxlb: () => heading('超值礼包', 40),
  img_zxlb: () => heading('召唤礼包', 40),
  img_tllb: () => heading('翻牌礼包', 40),
  tx_qmlb: () => heading('活动礼包', 40),
  title_jjlb: () => heading('结晶礼包', 40),

  // given and taken back
  sbtn_xin: () => given('hearts', false),
  sbtn_xin1: skins['round-heart'],
  // A 1 at the end of the name means lit, for what one has given oneself. The lit heart above is
  // the exception in how it is made, as it comes ready from the kit.
  sbtn_zan: () => given('thumb-up', false),
  sbtn_zan1: () => given('thumb-up', true),
  sbtn_cai: () => given('thumb-down', false),
  sbtn_cai1: () => given('thumb-down', true),

  img_someone: someone,
  img_stored0: stored(
    ['wooden-crate', 96, 100],
    ['covered-jar', 190, 72],
    ['porcelain-vase', 330, 96],
    ['rolled-cloth', 470, 80],
    ['old-lantern', 620, 92],
  ),
  img_stored1: stored(
    ['barrel', 110, 96],
    ['book-pile', 250, 76],
    ['basket', 386, 84],
    ['jug', 520, 84],
    ['wooden-crate', 628, 96],
  ),

  // light and dark
  img_heidi: () => veil(0.62),
  // Pure black with no opacity given, unlike the bluish veil of img_heidi, which lets what lies
  // beneath show through.
  img_zhezhao: () => skin(16, 16, null, flat(plate(0, 0, 16, 16), '#000000')),
  img_di01: () => skin(750, 22, null, band(750, 0, 22, dark, 0.96, 0.015)),
  touying: () =>
    skin(
      120,
      44,
      null,
      flat(oval(60, 22, 58, 20), round(0.5, 0.5, 0.5, [0, dark, 0.7], [0.6, dark, 0.5], [1, dark, 0])),
    ),
};

/**
 * The shape is checked here and not where baseUI is declared, so an entry that doesn't fit a shelf
 * is reported at this line.
 */
export default { 'ui/baseUI': baseUI } satisfies Shelf;
