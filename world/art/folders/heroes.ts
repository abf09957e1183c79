// What belongs to single heroes: labels, gear, relics, wishes.

import { qualities } from '../colours.ts';
import type { Drawing, Shelf } from '../drawing.ts';
import { put } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { bright, golden, heading, words } from '../interface/lettering.ts';
import { across, down, flat, line, plate, round } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { arrow, nobody, plated } from './parts.ts';

/**
 * The order is shared: camp looks up its picture here by number, and wish takes its character from
 * a list in the same order, so the two must change together. The file's pictures mostly come in
 * numbered series. For these, many turns a count, a rule for names and a drawing function into
 * entries of the shelf, while single pictures are written out beside them.
 */
const camps = ['water', 'fire', 'wind', 'thunder', 'light', 'dark'];
/**
 * Names are made at once, but draw runs when the entry is called. i starts at 0, so a series that
 * counts from 1 must add it in its name: with a count of 5 and pennant, "zhiye (1)" is 战士 and
 * "zhiye (5)" is 辅助.
 */
const many = (count: number, name: (i: number) => string, draw: (i: number) => Drawing) =>
  Object.fromEntries(Array.from({ length: count }, (_, i) => [name(i), () => draw(i)]));

/** What a hero is good for, as a pennant beside the name. */
const roles = ['战士', '刺客', '法师', '坦克', '辅助'];
const pennant = (i: number) =>
  skin(96, 36, null, put('flag-red', { w: 96, h: 36 }), words(roles[i], { x: 44, y: 17, size: 20, fill: '#fff6da' }));

/**
 * The fill is inset by 2 on each side, 164 by 200 at the default size, and the rim is laid over it
 * last to cover its edge.
 */
const tinted = (colour: string, w = 168, h = 204) =>
  skin(
    w,
    h,
    null,
    flat(plate(2, 2, w - 4, h - 4, 14), round(0.5, 0.3, 0.9, colour, '#262b4d')),
    put('rim-0', { w, h }),
  );

/** A row that glows from its left edge: warm where it helps to attack, cool where it helps to defend. */
const entry = (colour: string) =>
  skin(
    330,
    100,
    null,
    put('row', { w: 330, h: 100 }),
    flat(plate(4, 4, 322, 90, 10), across([0, colour, 0.55], [0.6, colour, 0])),
    flat(plate(4, 14, 6, 70, 3), colour),
  );

/**
 * Gives bare markup, not a finished skin, so that it can be moved inside a wish or joined to a
 * second sign.
 */
const camp = (i: number, size = 64) => put(`camp-${camps[i]}`, { w: size });
/**
 * The first call settles whether the row is chosen and leaves a function of i, which is the shape
 * many expects. The chosen row has a 1 after its number, so img_job0 pairs with img_job01.
 */
const wish = (chosen: boolean) => (i: number) =>
  skin(
    200,
    84,
    null,
    put(chosen ? 'row-on' : 'row', { w: 200, h: 84 }),
    `<g transform="translate(16 10)">${camp(i)}</g>`,
    words(['水', '火', '风', '雷', '光', '暗'][i], { x: 128, y: 41, size: 32, fill: chosen ? '#ffe7a8' : '#bebebe' }),
  );

/**
 * Letters and qualities are matched by position, so i runs from 0 for D to 5 for SS, and qualities
 * must hold at least six colours. The pinzhi_ plates take the same colours in the same order.
 */
const graded = (i: number) =>
  skin(
    72,
    40,
    null,
    put('count-plate', { w: 72, h: 40 }),
    line(plate(2, 2, 68, 36, 9), qualities[i], 2),
    words(['D', 'C', 'B', 'A', 'S', 'SS'][i], { x: 36, y: 19, size: 26, fill: qualities[i] }),
  );

export default {
  'ui/peiyang': {
    ...many(5, (i) => `zhiye (${i + 1})`, pennant),
    ...many(
      9,
      (i) => `img_${i}`,
      (i) =>
        tinted(['#4fb6f0', '#f2683f', '#58cc8c', '#ab6cff', '#ffd65c', '#655bd0', '#e2548f', '#7d88b0', '#a98bff'][i]),
    ),
  },
  'ui/pengren': { tx_wanmei: () => bright('完美', 24, '#ffd985'), tx_jizhi: () => bright('极致', 24, '#ff9fc4') },
  'ui/rongyaozhuangbei': {
    img_grey: skins.pip,
    img_jihuo: skins['pip-on'],
    'img_star (1)': skins['star-red'],
    'img_star (2)': skins['star-violet'],
    'img_star (3)': skins['star-gold'],
  },
  'ui/combine': {
    img_fwjlxz: skins['star-gold'],
    img_fwjlgz: skins['star-empty'],
    img_hszz: () => skin(320, 56, null, put('card-deep', { w: 320, h: 56 })),
    // The same 320 by 56 as img_hszz, but a translucent fade with no card behind it.
    img_jianbian: () =>
      skin(320, 56, null, flat(plate(0, 0, 320, 56, 10), down([0, '#6f7fc4', 0.5], [1, '#262d57', 0.2]))),
  },
  'ui/zhuangbei': { img_jt1: () => arrow('#ee5a50', 180), img_jt2: () => arrow('#6fce6c') },
  'ui/shenqi': {
    img_gongjibg: () => entry('#e0644a'),
    img_fangyuBG: () => entry('#4f8ae6'),
    ...many(
      3,
      (i) => `shunxu_${i}`,
      (i) => skin(48, 48, null, put('pip-on', { w: 48 }), words(i + 1, { x: 24, y: 23, size: 20, fill: '#201a16' })),
    ),
    ...many(
      9,
      (i) => `t${i + 1}`,
      (i) => plated(`${i + 1}队`, { w: 64, h: 32, size: 19, fill: '#ffe7a8' }),
    ),
  },
  'ui/xianzhi': {
    ...many(6, (i) => `img_job${i}`, wish(false)),
    ...many(6, (i) => `img_job${i}1`, wish(true)),
    ...many(
      5,
      (i) => `job${i}`,
      // light and dark share the last
      (i) => skin(220, 220, null, i < 4 ? camp(i, 220) : camp(4, 150) + put('camp-dark', { x: 70, y: 70, w: 150 })),
    ),
  },
  'ui/xuanshang': {
    ...many(6, (i) => `pinzhi${i + 1}`, graded),
    ...many(
      6,
      (i) => `pinzhi_${i + 1}`,
      (i) => skin(64, 64, [20, 20, 20, 20], flat(plate(0, 0, 64, 64, 14), qualities[i])),
    ),
  },
  'ui/dianjiang': {
    sbtn_dinxlb: () => skin(96, 96, null, put('go-gift')),
    // Stays clear down to 0.55 of the height, 176 of 320, and then darkens to 0.9 at the foot, so
    // the upper part of what lies behind is left untouched.
    img_yxbjzz: () =>
      skin(
        240,
        320,
        null,
        flat(plate(0, 0, 240, 320), down([0, '#0a0c1a', 0], [0.55, '#0a0c1a', 0], [1, '#0a0c1a', 0.9])),
      ),
  },
  'ui/bowuguan': {
    // The heading titles here ask for size 41, while the golden ones keep the default of golden.
    title_jlyl: () => heading('奖励一览', 41),
    title_kdmz: () => golden('矿洞秘藏'),
    title_spbb: () => heading('碎片背包', 41),
    title_zfxb: () => golden('战术探宝'),
  },
  'ui/zudui': {
    'img_shadow (2)': nobody,
  },
} satisfies Shelf;
