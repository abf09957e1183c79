/*
 * Lists routes by name as taps in order; the longer ones spread `arena` or `card`, so a change to
 * either shifts every route built on it.
 */
import type { Hint } from '../../tools/tour/hints.ts';

const arena = ['btnCross', 'listRifts.imgBgLeft'];
const card = [...arena, 'listChaPlayer.boxHead'];

export default {
  ways: {
    jingjichang1: arena,
    jingjichang2: [...arena, 'btnRank'],
    jingjichang3: [...arena, 'btnRank', 'btnRwd'],
    jingjichang4: [...arena, 'btnRecord'],
    jingjichang5: card,
    jubao: [...card, 'btnReport'],
    pk8: [...card, 'btnCha', 'wait 3000', 'btnSkip', 'wait 1000'],
    PK3: [...arena, 'listChaPlayer.btnCha#5', 'wait 1200'],
  },
} satisfies Hint;
