import type { Hint } from '../../tools/tour/hints.ts';
import { changeHero } from '../../world/server/game/card/index.ts';
import { dressTopAlike } from '../../world/server/game/levCrystal/index.ts';
import { tell } from '../../world/server/game/levCrystal/lending.ts';
import { topHeroesOf } from '../../world/server/game/levCrystal/state.ts';

const CRYSTAL = ['imgLevCrystal', '共鸣'];
const BLESSING = ['imgLevCrystal', '祝福'];
const PLAN = ['btnCard', 'wait 700', 'listType#6', 'listPar#2', 'boxPlan'];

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
    wangzuo7: PLAN,
    fuwentips1: [...PLAN, 'rune0'],
    kaiqitishi: [...CRYSTAL, 'btnAddSlot'],
    zhufu1: BLESSING,
    zhufu2: [...BLESSING, 'btnSure', 'btnGrade'],
    zhufu3: [...BLESSING, 'btnSure', 'btnStone'],
    yinglingdian: ['imgLevCrystal', '英灵殿'],
    yinglingdian1: ['imgLevCrystal', '英灵殿', 'listCard#1'],
  },
} satisfies Hint;
