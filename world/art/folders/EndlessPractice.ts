// The endless trial and the camp trial: titles, tags, the cards of a choice, and the signs of its buffs.
import type { Camp } from '../colours.ts';
import type { Shelf } from '../drawing.ts';
import { icon } from '../icons/portraits.ts';
import { put } from '../interface/compose.ts';
import { heading, words } from '../interface/lettering.ts';
import { flat, plate } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';

/**
 * Numbers follow the order of the camps in the string below: 水 gets bd_rank48 and 暗 gets
 * bd_rank53, so moving a camp there puts its heading under another key.
 */
const FIRST_RANKING = 48;
/**
 * Row i of buffs is filed under this number plus i, from 9793401 for rise to 9793409 for heart. A
 * row put in the middle would shift the signs after it.
 */
const FIRST_BUFF = 9793401;

/** In the order of their statuses. */
const buffs: [word: string, camp: Camp][] = [
  ['rise', 'fire'],
  ['fire', 'fire'],
  ['ward', 'water'],
  ['haste', 'thunder'],
  ['eye', 'light'],
  ['regenerate', 'wind'],
  ['sword', 'dark'],
  ['shield', 'light'],
  ['heart', 'dark'],
];

/**
 * The first call fixes text and colour, the second draws. The words stand at 23, 12, half of 46 by
 * 24, so a new size needs a new middle.
 */
const tag = (text: string, colour: string) => () =>
  skin(46, 24, null, flat(plate(0, 0, 46, 24, 6), colour), words(text, { x: 23, y: 12, size: 16, fill: '#ffffff' }));

export default {
  'ui/fuben': {
    title_wujin: () => heading('无尽试炼'),
    img_shoutong: tag('首通', '#c8452f'),
    img_meiri: tag('每日', '#2f8a56'),
    ...Object.fromEntries(
      ['blue', 'violet', 'gold'].map((frame, i) => [
        `img_zengyi${i + 1}`,
        () => skin(228, 420, null, put(`choice-${frame}`, { w: 228, h: 420 })),
      ]),
    ),
  },
  'ui/paihang': Object.fromEntries(
    [...'水火风雷光暗'].map((camp, i) => [`bd_rank${FIRST_RANKING + i}`, () => heading(`${camp}之试炼排行`)]),
  ),
  icon: Object.fromEntries(
    buffs.map(([word, camp], i) => [
      FIRST_BUFF + i,
      () => icon({ draw: 'skill', options: { word, camp, passive: true } }),
    ]),
  ),
} satisfies Shelf;
