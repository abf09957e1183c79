/*
 * Gives the player a hero with a zhuanshu at star 0 and level 8, cast from the roster signs that
 * have a jewel, and lists the taps to its box and buttons.
 */
import type { Hint } from '../../tools/tour/hints.ts';
import { changeHero, roster } from '../../world/server/game/card/index.ts';
import { recast } from './recast.ts';

const tip = ['btnCard', 'listPar#3', 'boxJewel'];

export default {
  prepare(player) {
    const signs = roster().flatMap(({ sign, jewel }) => (jewel ? sign : []));
    const hero = recast(player, 1, signs);
    changeHero(player, hero, { zhuanshu: { star: 0, level: 8 } });
  },
  ways: {
    zhuanshu1: tip,
    zhuanshu2: [...tip, 'btnStar'],
    zhuanshu3: [...tip, 'btnUp'],
    zhuanshu4: [...tip, 'btnReset'],
    zhuanshutips: [...tip, 'btnAll'],
  },
} satisfies Hint;
