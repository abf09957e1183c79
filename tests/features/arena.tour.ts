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
    PK3: [...arena, 'listChaPlayer.btnCha#5', 'wait 1200'],
  },
} satisfies Hint;
