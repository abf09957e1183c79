/*
 * Raises, resets and refunds the treasure that a hero carries in `zhuanshu` as a star and a level.
 * The shared rules work out from the hero what the next step is and costs; the requests check
 * that, take the payment and then store the new pair. The same refund serves a reset and the loss
 * of a hero.
 */
import { toHero } from '#features/card/strength/Hero';
import { JewelCmd } from '#features/jewel/JewelCmd';
import { jewelOf, refundOf } from '#features/jewel/jewelRules';
import { changeHero, type HeldHero, heroesOf, needHero } from './card/index.ts';
import { goodsOf } from './cardMain/levels.ts';
import { did, FAILED, type Feature, type Goods, give, need, type Player, pay, reward } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    /** By a level or a star. */
    raisedJewel: Plain;
  }
}

const Code = { DONE: 0, OTHER: 1, FULL: 2, ITEMS_SHORT: 3 } as const;
const StarCode = { HERO_TOO_LOW: 4 } as const;
/**
 * 4 means something else here than in `StarCode`, so a code can be read only together with its
 * command.
 */
const LevelCode = { STAR_FIRST: 4, HERO_TOO_LOW: 5 } as const;
const NOTHING_TO_RESET = 2;

const Veteran = { LEVEL: 8, GOODS: '300018_1500' } as const;

const treasureOf = (hero: HeldHero) => jewelOf(toHero(hero));

/**
 * An unknown hero and one without a treasure are refused alike. The rest of the result is what the
 * rules say of the treasure as it stands now.
 */
function needJewel(player: Player, onlyid: number) {
  const hero = needHero(player, onlyid, Code.OTHER);
  return { hero, ...need(treasureOf(hero), Code.OTHER) };
}

/** One at its start. */
export const NO_TREASURE = { star: 0, level: 0 };

/** What a hero's treasure has cost, for whoever sets it back to its start. */
export function spentOnTreasure(hero: HeldHero): Goods {
  // Without a stored `zhuanshu` nothing has been spent, so the rules needn't be asked.
  const treasure = hero.zhuanshu && treasureOf(hero);
  return treasure ? goodsOf(refundOf(treasure)) : [];
}

/** The treasures that a few heroes have for themselves alone. */
export const jewel: Feature = {
  after: ['card'],
  requests: {
    [JewelCmd.REQ_UPSTAR](player, { onlyid }) {
      const { hero, locked, level, nextStar } = needJewel(player, onlyid);
      need(!locked, StarCode.HERO_TOO_LOW);
      const { star, starCost } = need(nextStar, Code.FULL);
      pay(player, goodsOf(starCost), Code.ITEMS_SHORT);
      // `zhuanshu` is written as a whole, so the level has to be passed along or it would be lost.
      changeHero(player, hero, { zhuanshu: { star, level } });
      did(player, 'raisedJewel');
      player.send(JewelCmd.RET_UPSTAR, { onlyid, result: Code.DONE });
    },

    [JewelCmd.REQ_UPLEV](player, { onlyid }) {
      const { hero, locked, star, nextLevel } = needJewel(player, onlyid);
      need(!locked, LevelCode.HERO_TOO_LOW);
      const next = need(nextLevel, Code.FULL);
      // A level can ask for a star: if the next one has `star` 2, a treasure with 1 is refused
      // before anything is paid.
      need(star >= next.star, LevelCode.STAR_FIRST);
      pay(player, goodsOf(next.levCost), Code.ITEMS_SHORT);
      changeHero(player, hero, { zhuanshu: { star, level: next.lev } });
      did(player, 'raisedJewel');
      player.send(JewelCmd.RET_UPLEV, { onlyid, result: Code.DONE });
    },

    [JewelCmd.REQ_RESET](player, { onlyid }) {
      const { hero, level } = needJewel(player, onlyid);
      need(level, NOTHING_TO_RESET);
      // The refund is read from the hero's present star and level, so it has to come before they
      // are set to 0.
      reward(player, spentOnTreasure(hero));
      changeHero(player, hero, { zhuanshu: NO_TREASURE });
      player.send(JewelCmd.RET_RESET, { onlyid, result: Code.DONE });
    },
  },
  // The answer goes out under the command that was refused; the cast only satisfies the types. The
  // general `FAILED` becomes this feature's own `OTHER`.
  refused: (player, code, cmd) =>
    player.send(cmd as typeof JewelCmd.RET_UPLEV, { result: code === FAILED ? Code.OTHER : code }),

  deeds: {
    lostHeroes: (player, { heroes }) => void give(player, heroes.map(spentOnTreasure)),
  },

  outfit(hero, _resident, chance) {
    const treasure = treasureOf(hero);
    if (!treasure || treasure.locked) return;
    // Draws from the lower half of the levels: a `maxLev` of 10 gives an index from 0 to 5. The
    // star comes from the same row, so it fits the level.
    const { star, lev } = treasure.index.lev[chance.between(0, treasure.index.maxLev / 2)]!;
    hero.zhuanshu = { star, level: lev };
  },

  veteran(player) {
    // Compared with `false` because a hero without a treasure gives undefined, which a plain `!`
    // would let through.
    const hero = heroesOf(player).find((one) => treasureOf(one)?.locked === false);
    if (hero) changeHero(player, hero, { zhuanshu: { star: 0, level: Veteran.LEVEL } });
    give(player, Veteran.GOODS);
  },
};
