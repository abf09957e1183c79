// The diviners, and the circle on which they lay out what they have drawn.
import type { Shelf } from '../drawing.ts';
import { icon } from '../icons/portraits.ts';
import { put } from '../interface/compose.ts';
import { skins } from '../interface/kit.ts';
import { line, oval } from '../interface/paint.ts';
import { skin } from '../interface/skin.ts';
import { way } from './parts.ts';

/** From the lowest rung: what each tells fortunes by. */
const DIVINERS = [
  ['teapot-leaves', '#7bf6c1'],
  ['card-random', '#7dc9f5'],
  ['turtle-shell', '#f886d7'],
  ['crystal-ball', '#fbbb5a'],
  ['raven', '#f86a5c'],
];

const chosen = (colour: string) => () =>
  skin(64, 64, null, put('halo', { w: 64, h: 64 }), line(oval(32, 32, 25), colour, 2));

export default {
  'ui/baseUI': Object.fromEntries(
    DIVINERS.flatMap(([sign, colour], rung) => [
      [`diviner${rung}`, way(sign, colour, 68)],
      [`diviner${rung}_1`, chosen(colour)],
    ]),
  ),
  'ui/zhanbu': {
    circle: skins['rune-circle'],
    ball: () =>
      skin(
        220,
        220,
        null,
        put(icon({ draw: 'item', options: { word: 'orb', colour: '#a9c4ff' } }), { w: 220, h: 220 }),
      ),
  },
} satisfies Shelf;
