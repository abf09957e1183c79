/*
 * Maps four names to lists of tap steps; longer lists spread `arena` or `fought`, so each shared
 * beginning is written once.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { EPIC } from './ladder.tour.ts';

const arena = ['day 3', ...EPIC, '三支队伍，和别的城比一比'];
const fought = [...arena, 'checkSkip', 'listPlayer.btnCha', 'btnFight', 'wait 1000', 'btnExit'];

export default {
  ways: {
    kuafuPK: arena,
    kuafuPK2: [...fought, 'btnRecord'],
    kuafuPK3: [...arena, 'listPlayer.btnCha'],
    kuafuPK4: [...arena, 'btnRank'],
  },
} satisfies Hint;
