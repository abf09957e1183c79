// Battles: what lies over them, around them, and what tells how they went.
import type { Shelf } from '../drawing.ts';
import { put } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { bright, heading, night, words } from '../interface/lettering.ts';
import { down, flat, form, plate, star } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { lamp, plated, verdict } from './parts.ts';

/**
 * Gives back a function, so nothing is drawn until the picture itself is asked for. The number
 * passed sets the label, not the key on the shelf: '1time' passes 3 and reads ×3.
 */
const speed = (times: number) => () =>
  skin(72, 72, null, put('round'), words(`×${times}`, { x: 36, y: 34, size: 26, fill: '#ffe2a0' }));

/** A ragged bubble, for who shouts. */
const shout = () => {
  // The edge is worked out at full height; the group below flattens it afterwards.
  const edge = star(100, 60, 98, 84, 18, 4);
  // The group turns each y into 24 + 0.6y. So y 60 stays at 60, the middle of the 120 high
  // picture, while heights shrink to 60 %, the outline's and the depth's included.
  return skin(
    200,
    120,
    null,
    `<g transform="translate(0 24) scale(1 .6)">`,
    form(edge, '#fff3d0', { depth: 3, line: 4, outline: night }),
    '</g>',
  );
};

/**
 * The frame completes the name of a piece, as 'gold' does 'choice-gold', so it must be one that
 * exists under that name.
 */
const card = (frame: string) => () => skin(150, 200, null, put(`choice-${frame}`, { w: 150, h: 200 }));
/**
 * `won` picks the plate and `word` is only written on it, so the two must be kept in step by the
 * caller.
 */
const result = (word: string, won: boolean) => () => verdict(won ? 'verdict-won' : 'verdict-lost', word);
/**
 * The colour is a thin wash of 18 % over the common row, so rows of victory and defeat keep the
 * same body. The wash starts 3 inside the edge, and ends 3 before the right side and 5 above the
 * bottom.
 */
const row = (colour: string) => () =>
  skin(320, 80, [24, 24, 24, 24], put('row', { w: 320, h: 80 }), flat(plate(3, 3, 314, 72, 14), colour, 0.18));
/**
 * Keys and labels come from the same number: 3 gives img_3dui, with 3队 on it.
 */
const teams = Object.fromEntries(
  [1, 2, 3, 4, 5, 6].map((n) => [`img_${n}dui`, () => plated(`${n}队`, { w: 56, h: 30, size: 19, fill: '#ffe7a8' })]),
);

export default {
  'ui/zhandou': {
    '2times': speed(1),
    '4times': speed(2),
    '1time': speed(3),
    sbtn_x4: speed(4),
    sbtn_x5: speed(5),
    img_red: skins['fill-slim-enemy'],
    img_blue: skins['fill-slim-exp'],
    // The stripe covers x 1 to 3 of 4, which leaves a clear pixel on both sides.
    img_line: () => skin(4, 8, null, flat(plate(1, 0, 2, 8), '#0b0d1c', 0.8)),
    img_hanhua1: shout,
    bg_pz1: card('gold'),
    bg_pz2: card('violet'),
    bg_pz3: card('blue'),
    ...teams,
    // ways to become stronger after a defeat, by their number
    ...Object.fromEntries(
      ['forge', 'skill', 'summon', 'shop', 'gift', 'arena'].map((way, i) => [i + 1, lamp(way, 96)]),
    ),
  },
  'ui/zhanbao': {
    // The bar is 8 by 60 in a picture of 12 by 64, so 2 stay clear all round; its partner differs
    // in colours alone.
    img_zuo: () => skin(12, 64, null, flat(plate(2, 2, 8, 60, 4), down('#e0707c', '#bc4856'))),
    img_you: () => skin(12, 64, null, flat(plate(2, 2, 8, 60, 4), down('#6fa4cc', '#3f759d'))),
  },
  'ui/fuben': {
    img_win: result('胜', true),
    img_lose: result('败', false),
    img_win1: row('#6fce6c'),
    img_lose1: row('#ee5a50'),
    'img_jieduan (1)': skins.step,
    'img_jieduan (2)': skins['step-on'],
    ...Object.fromEntries(
      ['water', 'fire', 'wind', 'thunder', 'light', 'dark'].flatMap((camp, i) => [
        [`img_zy_${i}`, () => skin(96, 96, null, put(`camp-${camp}`, { w: 96 }))],
        [`title_sl_${i}`, () => heading(['水之试炼', '火之试炼', '风之试炼', '雷之试炼', '光之试炼', '暗之试炼'][i]!)],
      ]),
    ),
  },
  'ui/zudui': { img_win: result('胜', true), img_lose: result('败', false) },
  'ui/xingkong': { img_sheng: result('胜', true), img_bai: result('败', false) },
  'ui/pk': {
    img_jccg: () => bright('竞猜成功', 24, '#6fce6c'),
    img_jcsb: () => bright('竞猜失败', 24, '#b4b9cc'),
  },
} satisfies Shelf;
