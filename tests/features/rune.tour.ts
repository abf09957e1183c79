import type { Hint } from '../../tools/tour/hints.ts';

const SMITHY = ['drag imgSummon 300,0', 'wait 1000', 'imgCombine', 'btnRune'];
const TIP = [...SMITHY, 'btnAuto', 'boxRune0'];
const SOCKET = ['btnCard', 'wait 700', 'listPar#1', '天赋', 'boxRune0'];

export default {
  ways: {
    fuwen5: SMITHY,
    fuwen3: [...SMITHY, 'btnSkill'],
    fuwentips: TIP,
    fuwen4: [...SOCKET, 'btnChange'],
    fuwen1: [...SOCKET, 'btnRecast'],
    fuwen6: [...SOCKET, 'btnRefine'],
    fuwen7: [...TIP, 'btnMelt'],
    fuwen8: [...TIP, 'btnMelt', 'check2', 'btnMelt'],
  },
} satisfies Hint;
