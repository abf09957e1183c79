import type { Hint } from '../../tools/tour/hints.ts';
import { changeHero } from '../../world/server/game/card/index.ts';
import { dressTopAlike } from '../../world/server/game/levCrystal/index.ts';
import { tell } from '../../world/server/game/levCrystal/lending.ts';
import { topHeroesOf } from '../../world/server/game/levCrystal/state.ts';

const CRYSTAL = ['imgLevCrystal', '共鸣'];
const BLESSING = ['imgLevCrystal', '祝福'];
// the new heroes are presented only once: a first visit gets them out of the way
const BLESSING_AGAIN = [...BLESSING, 'key Escape', 'key Escape', 'wait 700', ...BLESSING];

export default {
  // another hint has lowered one of the top heroes, and he who takes his place wears nothing to lend
  prepare(player) {
    dressTopAlike(player);
    for (const hero of topHeroesOf(player)) changeHero(player, hero);
    tell(player);
  },
  ways: {
    wangzuo1: CRYSTAL,
    wangzuo3: [...CRYSTAL, 'listSlot#1'],
    wangzuo4: [...CRYSTAL, 'listSlot#5'],
    wangzuo5: [...CRYSTAL, 'btnStone'],
    wangzuo6: [...CRYSTAL, 'listSlot#6', 'listCard#1', 'btnConfirm'],
    kaiqitishi: [...CRYSTAL, 'btnAddSlot'],
    zhufu1: BLESSING,
    zhufu2: [...BLESSING_AGAIN, 'btnGrade'],
    zhufu3: [...BLESSING_AGAIN, 'btnStone'],
    yinglingdian: ['imgLevCrystal', '英灵殿'],
    yinglingdian1: ['imgLevCrystal', '英灵殿', 'listCard#1'],
  },
} satisfies Hint;
