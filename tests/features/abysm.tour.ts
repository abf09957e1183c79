/*
 * Lists the taps, drags and waits that lead to four places, each beginning with the shared way to
 * the corridor.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const CORRIDOR = [
  'btnTrain',
  'drag listSys#4 0,-500',
  'wait 1000',
  'drag listSys#4 0,-200',
  'wait 1000',
  '一路向下，别回头',
];

export default {
  ways: {
    shenyuanhuilang1: [...CORRIDOR, 'btnDoor'],
    shenyuanhuilang2: [...CORRIDOR, 'imgBoss'],
    shenyuanhuilang3: [...CORRIDOR, 'listRight'],
    shenhuilang4: [...CORRIDOR, 'btnRwd'],
  },
} satisfies Hint;
