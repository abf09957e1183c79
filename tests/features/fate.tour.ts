/*
 * Lists the taps that bring the tour to each window of the fates, from the diviners' house or from
 * a hero's page.
 */
import type { Hint } from '../../tools/tour/hints.ts';

/** The buttons of events are put away first: they lie over the house. */
const DIVINERS = ['btnActPanel', 'drag imgSummon 300,0', 'wait 1000', 'imgFate'];
/**
 * Later ways spread this list and add their own steps, so a change here moves the hero's slots,
 * attributes, feeding and stars alike.
 */
const TAB = ['btnCard', 'listPar#1', 'btnFate'];
const WORN = [...TAB, 'box2'];
const FUSION = [...DIVINERS, 'btnFateFuse'];

export default {
  ways: {
    yunshizhu: DIVINERS,
    yunshi1: DIVINERS,
    yunshi2: [...DIVINERS, '背包'],
    yunshi6: [...DIVINERS, 'btnLibrary'],
    tishi3: [...DIVINERS, 'btnLuck'],
    yunshironghe: FUSION,
    yunshironghe1: [...FUSION, 'btnAdd1'],
    yunshi5: TAB,
    yunshi8: [...TAB, 'box3'],
    yunshitips1: [...TAB, 'btnAttr'],
    yunshitips: WORN,
    yunshi3: [...WORN, 'btnDevour2'],
    shenhunshengxing: [...WORN, 'upStar'],
    shenhunshengxing1: [...WORN, 'upStar', 'boxPick'],
  },
} satisfies Hint;
