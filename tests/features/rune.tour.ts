import type { Hint } from '../../tools/tour/hints.ts';

const SMITHY = ['imgCombine', 'btnRune'];
const TIP = [...SMITHY, 'btnAuto', 'boxRune0'];

export default {
  ways: {
    fuwen5: SMITHY,
    fuwen3: [...SMITHY, 'btnSkill'],
    fuwentips: TIP,
    fuwen7: [...TIP, 'btnMelt'],
    fuwen8: [...TIP, 'btnMelt', 'check2', 'btnMelt'],
  },
} satisfies Hint;
