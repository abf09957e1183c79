// Among players: talk, letters, friends.
import type { Shelf } from '../drawing.ts';
import { put } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { heading, words } from '../interface/lettering.ts';
import { flat, plate, tint } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { act, nobody, plated } from './parts.ts';

/** Faces by their number in the table, then the signs of the channels. */
const faces = [
  'smile',
  'laugh',
  'love',
  'wink',
  'cool',
  'star',
  'shy',
  'cry',
  'angry',
  'shock',
  'sleep',
  'think',
  'sweat',
  'meh',
];
/**
 * The index makes the name of the picture, so the order is fixed: the champions are `channel6`,
 * those across servers `channel7`.
 */
const channels: [name: string, colour: string][] = [
  ['系统', '#e0483c'],
  ['私聊', '#e2548f'],
  ['公会', '#3fa86a'],
  ['世界', '#3c7fd0'],
  ['跨服', '#8a5ad8'],
  ['平台', '#d8922c'],
  ['冠军', '#b8672f'],
  ['跨服冠军', '#8a3f7a'],
];
/**
 * Longer names get smaller letters: four signs of 18 would take 72 and run over the plate of 60,
 * while at 13 they take 52.
 */
const channel = ([name, colour]: [name: string, colour: string]) =>
  skin(
    60,
    30,
    null,
    flat(plate(0, 0, 60, 30, 8), '#0c0e1d', 0.8),
    flat(plate(1.5, 1.5, 57, 27, 7), colour, 0.85),
    words(name, { x: 30, y: 14, size: name.length > 2 ? 13 : 18, fill: '#ffffff', family: 'text' }),
  );

/** A bubble of tinted paper; the matrix is that of its colours. */
const paper = (matrix: string) => () => {
  // Draws the plain bubble once just to learn its size and slice, so the tinted one keeps both if
  // the paper changes.
  const { width, height, slice } = skins['say-paper']();
  // The matrix has a row of five numbers each for red, green, blue and opacity. That of `bubble2`
  // takes red down to 0.8 and blue to 0.86 and leaves green alone, so the paper turns greenish.
  return skin(width, height, slice, `<g filter="${tint(matrix)}">`, put('say-paper'), '</g>');
};

/**
 * `paper` and `act` return recipes and stand here as they are; `channel`, `heading` and `plated`
 * draw at once, so an arrow holds them back until the picture is wanted.
 */
export default {
  'ui/talk': {
    ...Object.fromEntries(faces.map((face, i) => [101 + i, skins[`emoji-${face}`]])),
    ...Object.fromEntries(channels.map((one, i) => [`channel${i}`, () => channel(one)])),
    bubble0: skins['say-paper'],
    bubble1: skins['say-fish'],
    bubble2: paper('0.8 0 0 0 0  0 1 0 0 0  0 0 0.86 0 0  0 0 0 1 0'),
    bubble3: skins['say-lantern'],
    bubble4: paper('1 0 0 0 0  0 0.9 0 0 0  0 0 0.68 0 0  0 0 0 1 0'),
    bubble5: paper('1 0 0 0 0  0 0.8 0 0 0  0 0 1 0 0  0 0 0 1 0'),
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
    'title_redu (1)': () => heading('推荐阵容'),
    'title_redu (2)': () => heading('英雄热度'),
    'title_redu (3)': () => heading('阵容热度'),
  },
  'ui/dilao': {
    // No colour is given, so the word gets the near white of `plated`; the height of 36 and the
    // letters of 20 also come from there.
    img_zt1: () => plated('有主', { w: 88 }),
    img_zt2: () => plated('反抗', { w: 88, fill: '#ff9a8a' }),
    img_zt3: () => plated('自由', { w: 88, fill: '#6fce6c' }),
    img_head: skins['head-plain'],
    img_shadow: nobody,
  },
} satisfies Shelf;
