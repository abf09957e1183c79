import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const main = [...EPIC, '各城的高手再比一次'];

export default {
  ways: {
    // there is a match to bet on each Thursday
    kuafuguanjunsai1: ['day 4', 'hour 15', ...main, 'btnInterAct'],
    // a first match has been fought by each Wednesday
    kuafuguanjunsai2: ['day 3', ...main, 'btnRace', 'listRecord.btnLook'],
    kuafuguanjunsai4: [...main, 'btnInterAct', 'btnTime'],
    kuafuguanjunsai6: [...main, 'btnRank'],
  },
} satisfies Hint;
