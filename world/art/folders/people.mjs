// Among players: talk, letters, friends, rankings.
import { solid } from '../icons/things.mjs';
import { put } from '../interface/compose.mjs';
import { skins } from '../interface/kit.mjs';
import { golden, words } from '../interface/lettering.mjs';
import { down, flat, plate } from '../interface/paint.mjs';
import { skin } from '../interface/skin.mjs';
import { act, lamp, plated } from './parts.mjs';

/** Faces by their number in the table, then the signs of the channels. */
const faces = ['smile', 'laugh', 'love', 'wink', 'cool', 'star', 'shy', 'cry', 'angry', 'shock', 'sleep', 'think', 'sweat', 'meh'];
/**
 * The place in this list is the number in the picture's name, from `channel0` on. The last two
 * rows are alike but fill `channel6` and `channel7`; taking one out would leave a name without its
 * picture.
 */
const channels = [
  ['系统', '#e0483c'],
  ['私聊', '#e2548f'],
  ['公会', '#3fa86a'],
  ['世界', '#3c7fd0'],
  ['跨服', '#8a5ad8'],
  ['平台', '#d8922c'],
  ['赛事', '#c8453f'],
  ['赛事', '#c8453f'],
];
/**
 * The coloured plate lies 1.5 pixels inside the dark one, which shows as a rim. Two signs of 18
 * take about 36 of the 57 inside.
 */
const channel = ([name, colour]) =>
  skin(
    60,
    30,
    null,
    flat(plate(0, 0, 60, 30, 8), '#0c0e1d', 0.8),
    flat(plate(1.5, 1.5, 57, 27, 7), colour, 0.85),
    words(name, { x: 30, y: 14, size: 18, fill: '#ffffff', family: 'text' }),
  );

/** The row that leads into a ranking: its name, and its sign at the right. */
const rankRow = (name, sign, colour) => () =>
  skin(
    686,
    120,
    null,
    put('row', { w: 686, h: 120 }),
    flat(plate(3, 3, 680, 112, 20), down('#ffffff', colour), 0.16),
    solid(sign, colour, { x: 590, y: 58, size: 92, depth: 4 }),
    words(name, { x: 40, y: 58, size: 36, align: 0, fill: '#ffe7a8', edges: [['#0c0e1d', 6]] }),
  );

/**
 * The key is the name of the picture; the row is spread into `rankRow` as name, sign and colour,
 * so the order within it matters.
 */
const ranks = {
  rank1: ['战力排行', 'crossed-swords', '#ffb45c'],
  rank2: ['等级排行', 'rank-3', '#8fd0ff'],
  rank6: ['关卡排行', 'flag-objective', '#7fe0a0'],
  rank7: ['火系英雄排行', 'flame', '#f2683f'],
  rank8: ['水系英雄排行', 'drop', '#4fb6f0'],
  rank9: ['风系英雄排行', 'tornado', '#58cc8c'],
  rank10: ['雷系英雄排行', 'lightning-trio', '#ab6cff'],
  rank11: ['暗系英雄排行', 'moon', '#8a80e8'],
  rank12: ['光系英雄排行', 'sun', '#ffd65c'],
  rank17: ['跨服公会排行', 'vertical-banner', '#7fe0a0'],
  rank18: ['跨服战力排行', 'swords-emblem', '#ff9a6a'],
  img_jjc: ['竞技场排行', 'trophy', '#ffd65c'],
  img_slzt: ['试炼塔排行', 'castle', '#b08cff'],
};

/**
 * The faces are numbered from 101, so `smile` is 101 and `meh`, the fourteenth, 114; a new one
 * belongs at the end, or those after it move. A face that `skins` lacks would give an undefined
 * entry here without an error. `channel` draws at once and so needs an arrow, while `rankRow`
 * already returns a recipe.
 */
export default {
  'ui/talk': {
    ...Object.fromEntries(faces.map((face, i) => [101 + i, skins[`emoji-${face}`]])),
    ...Object.fromEntries(channels.map((one, i) => [`channel${i}`, () => channel(one)])),
    bubble0: skins['say-paper'],
    bubble1: skins['say-fish'],
  },
  'ui/paihang': {
    ...Object.fromEntries(Object.entries(ranks).map(([name, row]) => [name, rankRow(...row)])),
    bd_jjc: () => golden('竞技场排行'),
    bd_slzt: () => golden('试炼塔排行'),
    btn_jingjichang: lamp('arena'),
    btn_tongtianta: lamp('pioneer'),
  },
  'ui/haoyou': {
    mark_yqd1: act('present'),
    mark_yqd2: act('hearts', '#ff8fa8'),
    mark_yqd3: act('open-chest'),
    mark_yqd4: act('check-mark', '#6fce6c'),
    sbtn_shanchu: act('trash-can', '#ff9a8a'),
    sbtn_siliao: skins['round-talk'],
  },
  'ui/youjian': { weidu: skins.letter, weidu1: skins.letter, yidu: skins['letter-read'], yidu1: skins['letter-read'] },
  'ui/redu': {
    'title_redu (1)': () => golden('人气英雄'),
    'title_redu (2)': () => golden('热门阵容'),
    'title_redu (3)': () => golden('热门搭配'),
  },
  'ui/dilao': {
    // The three states share their width and differ in word and colour; this one names no colour
    // and takes that of `plated`.
    img_zt1: () => plated('有主', { w: 88 }),
    img_zt2: () => plated('反抗', { w: 88, fill: '#ff9a8a' }),
    img_zt3: () => plated('自由', { w: 88, fill: '#6fce6c' }),
    img_head: skins['head-plain'],
    // The figure of 84 is centred on the card of 124, which leaves 20 on each side.
    img_shadow: () => skin(124, 124, null, put('card-deep', { w: 124, h: 124 }), solid('person', '#4a5488', { x: 62, y: 62, size: 84 })),
  },
};
