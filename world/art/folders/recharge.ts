// What costs money: heaps of colour diamonds and of gold, the popups of the month cards, the head of the calendar.
import type { Shelf } from '../drawing.ts';
import { solid, thing } from '../icons/things.ts';
import { put } from '../interface/compose.ts';
import { words } from '../interface/lettering.ts';
import { skin } from '../interface/skin.ts';
import { banner } from './activity.ts';

/** How many diamonds lie in each row of a heap, from the back to the front, and the lights in them. */
const heaps = [[1], [2], [1, 2], [1, 3], [2, 3], [1, 2, 3], [2, 3, 4], [1, 2, 3, 4], [2, 3, 4, 5]];
const lights = ['#43b8ff', '#ff74bd', '#ffc02e', '#46cf86', '#b168ff', '#ff8a34', '#35d6d0'];

function heap(rows: number[], word = 'diamond') {
  const size = 104 - rows.length * 10 - rows.at(-1)! * 4;
  const diamonds = rows.flatMap((count, row) =>
    Array.from({ length: count }, (_, i) =>
      put(thing(word, word === 'diamond' ? { colour: lights[(row * 3 + i * 2 + 1) % 7] } : {}), {
        x: 100 + (i - (count - 1) / 2) * size * 0.76 - size / 2,
        y: 70 + (row - (rows.length - 1) / 2) * size * 0.46 - size / 2,
        w: size,
      }),
    ),
  );
  return skin(200, 140, null, ...diamonds);
}

const card = (of: string, name: string, colour: string) => () =>
  skin(
    556,
    340,
    null,
    put(of, { w: 556, h: 340 }),
    put('spark', { x: 128, y: -20, w: 300, h: 300, opacity: 0.6 }),
    solid('moon', colour, { x: 278, y: 124, size: 150, depth: 6 }),
    words(`${name}已激活`, { x: 278, y: 262, size: 48, fill: '#ffe7a8', edges: [['#0c0e1d', 6]] }),
  );

export default {
  icon: {
    ...Object.fromEntries(heaps.map((rows, i) => [9600001 + i, () => heap(rows)])),
    ...Object.fromEntries([1, 4, 6].map((size, i) => [`dianjin${i + 1}`, () => heap(heaps[size], 'coin')])),
    'qiandao.jpg': banner('city', 'dusk', 'letter', 230),
    yueka1: card('pass-silver', '小月卡', '#cfe0ff'),
    yueka2: card('pass-gold', '大月卡', '#ffd65c'),
  },
} satisfies Shelf;
