/*
 * Extends the taps of EPIC into the hall, its honour page and a found rival.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const hall = [...EPIC, '打上去，守得住才算'];

export default {
  ways: {
    rank0: hall,
    rank: hall,
    rank2: [...hall, '荣誉殿堂'],
    rank3: [...hall, 'btnMatch', 'wait 3500'],
  },
} satisfies Hint;
