// The leaderboard: each ranking's row in the entrance, its title, and its button at the side.
import type { Shelf } from '../drawing.ts';
import { solid } from '../icons/things.ts';
import { heading } from '../interface/lettering.ts';
import { across, flat, plate } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { tab } from './parts.ts';

const ranks = [
  ['rank1', '战力排行', '战力', 'crossed-swords', '#ffb45c'],
  ['rank2', '等级排行', '等级', 'rank-3', '#8fd0ff'],
  ['rank6', '关卡排行', '关卡', 'flag-objective', '#7fe0a0'],
  ['rank7', '火系英雄排行', '火系', 'flame', '#f2683f'],
  ['rank8', '水系英雄排行', '水系', 'drop', '#4fb6f0'],
  ['rank9', '风系英雄排行', '风系', 'tornado', '#58cc8c'],
  ['rank10', '雷系英雄排行', '雷系', 'lightning-trio', '#ab6cff'],
  ['rank11', '暗系英雄排行', '暗系', 'moon', '#8a80e8'],
  ['rank12', '光系英雄排行', '光系', 'sun', '#ffd65c'],
  ['rank17', '跨服公会排行', '公会', 'vertical-banner', '#7fe0a0'],
  ['rank18', '跨服战力排行', '战力', 'swords-emblem', '#ff9a6a'],
  ['img_jjc', '竞技场排行', '竞技', 'trophy', '#ffd65c', 'bd_jjc', 'btn_jingjichang'],
  ['img_slzt', '试炼之塔排行', '试炼', 'castle', '#b08cff', 'bd_slzt', 'btn_tongtianta'],
];

/** What lies on the row that leads into a ranking: its sign at the right, in its own light. */
const banner = (sign: string, colour: string) =>
  skin(
    654,
    120,
    null,
    flat(plate(3, 3, 648, 111, 14), across([0, colour, 0], [0.4, colour, 0.06], [1, colour, 0.5])),
    solid(sign, colour, { x: 560, y: 58, size: 92, depth: 4 }),
  );

const SIDE = { w: 116, h: 78 };

export default {
  'ui/paihang': Object.fromEntries(
    ranks.flatMap(([pic, name, short, sign, colour, title = `bd_${pic}`, button = `btn_${pic}`]) => [
      [pic, () => banner(sign, colour)],
      [title, () => heading(name)],
      [button, () => tab(short, SIDE)],
      [`${button}-on`, () => tab(short, { ...SIDE, on: true })],
    ]),
  ),
} satisfies Shelf;
