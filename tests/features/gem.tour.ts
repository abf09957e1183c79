/*
 * Gives the tour the chain of taps that leads to each gem window, and two readings of the bag, the
 * client's and the world's. Both take the same shape, so equal stocks give equal objects.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { awakenedOf, gems, stockOf } from '../../world/server/game/gem/bag.ts';

const TAB = ['btnCard', 'listPar#1', '宝石'];
const BAG = ['btnBag', '宝石'];
const STONE = [...BAG, 'listGem.imgCtn'];
const AWAKENED = [...BAG, 'listGem.imgCtn#4'];

export default {
  ways: {
    baoshizhu: TAB,
    baoshi1: STONE,
    baoshi2: [...STONE, 'btnUp'],
    baoshi4: [...BAG, 'btnGemCom'],
    baoshi5: [...STONE, 'btnStar'],
    baoshi6: [...STONE, 'btnStar', 'labTip'],
    baoshi7: [...TAB, 'btnLib'],
    baoshi8: [...STONE, 'btnReset'],
    baoshi9: [...TAB, 'box5'],
    baoshi10: [...TAB, 'box1', 'btnUp'],
    baoshiawake: [...BAG, 'listGem.imgCtn#6', 'btnAwaken'],
    baoshiawakeshengji: [...AWAKENED, 'btnUp'],
    baoshiyulan: [...AWAKENED, 'btnUp', 'btnPreview'],
  },
  books: {
    gems: {
      client({ managers: { gemManager } }) {
        const stacks = gemManager!.getGemBag().map(({ tpl, data }) => [tpl.id, data.dwCount]);
        // The mark keeps an onlyid apart from the ids of ordinary gems. The value here is the
        // gem's id, not a count, since each awakened one stands alone.
        const awakened = gemManager!.awkGemBag.map(({ tpl, data }) => [`#${data.onlyid}`, tpl.id]);
        return Object.fromEntries([...stacks, ...awakened]);
      },
      server(player) {
        // Ids without stock are dropped, as the client lists only what it holds.
        const stacks = gems.all.map(({ id }) => [id, stockOf(player)(id)]).filter(([, count]) => count);
        const awakened = awakenedOf(player).map(({ onlyid, stoneid }) => [`#${onlyid}`, stoneid]);
        return Object.fromEntries([...stacks, ...awakened]);
      },
    },
  },
} satisfies Hint;
