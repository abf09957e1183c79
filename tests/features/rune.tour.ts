/*
 * Gives the tour its ways to the rune windows, through the smithy or through a hero's socket,
 * longer ones built on shorter. The book of runes maps onlyid to kind in one shape for both sides,
 * ready to be compared.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { bagOf } from '../../world/server/game/rune/bag.ts';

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
  books: {
    runes: {
      client: ({ managers }) =>
        Object.fromEntries(managers.runeManager.allRune.map(({ onlyid, dwBaseId }) => [onlyid, dwBaseId])),
      // Same keys and values as above, though the server spells the kind baseid.
      server: (player) => Object.fromEntries(bagOf(player).runes.map(({ onlyid, baseid }) => [onlyid, baseid])),
    },
  },
} satisfies Hint;
