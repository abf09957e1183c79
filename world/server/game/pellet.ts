/*
 * Lets a player feed potions to a hero and gives them back when that hero is reborn or lost. What
 * a hero has drunk lies on the hero itself as a list of lots, and a request checks hero, potion
 * and cap before it pays and writes the new list. Residents and veterans skip the paying: their
 * lists are filled by a share of each potion's cap.
 */
import { toHero } from '#features/card/strength/Hero';
import { PelletCmd } from '#features/pellet/PelletCmd';
import { potionsOf, usesLeft } from '#features/pellet/pelletRules';
import { bestHeroesOf, changeHero, type HeldHero, needHero } from './card/index.ts';
import { did, FAILED, type Feature, give, type Lot, need, needCount, pay } from './kit/index.ts';

declare module './kit/deeds.ts' {
  interface Deeds {
    drankPotion: Plain;
  }
}

const Code = { DONE: 0, NO_ITEM: 1, NO_HERO: 2, AT_THE_CAP: 3, OTHER: 4 } as const;
const RESIDENTS_FROM_LEVEL = 60;
const VETERANS_GOODS = '300181_40|300182_40|300183_6';

/** So great a share of all that a hero may drink. */
const drunk = (hero: HeldHero, share: number): Lot[] =>
  potionsOf(toHero(hero)).map(({ tpl }) => ({ itemid: tpl.itemID, itemcount: Math.ceil(tpl.maxCount * share) }));

/** Potions make one hero stronger, up to a cap that rises with its stars. They come back when it is reborn or gone. */
export const pellet: Feature = {
  after: ['card'],
  requests: {
    [PelletCmd.REQ_USE](player, { cardonlyid, danyaoID: itemid, count }) {
      const hero = needHero(player, cardonlyid, Code.NO_HERO);
      const potion = need(potionsOf(toHero(hero)).find(({ tpl }) => tpl.itemID === itemid));
      needCount(count, usesLeft(potion), Code.AT_THE_CAP);
      pay(player, [itemid, count], Code.NO_ITEM);
      // The old lot of this potion is left out and one with the new total is added, so no potion
      // stands in the list twice. With 3 used and a count of 2, the lot becomes 5.
      const others = hero.danyao.filter((lot) => lot.itemid !== itemid);
      changeHero(player, hero, { danyao: [...others, { itemid, itemcount: potion.uses + count }] });
      did(player, 'drankPotion', { of: itemid, count });
      player.send(PelletCmd.RET_USE, { thecode: Code.DONE });
    },
  },
  refused: (player, code) => player.send(PelletCmd.RET_USE, { thecode: code === FAILED ? Code.OTHER : code }),

  deeds: {
    // splice(0) empties the hero's list while handing over its lots, so the hero keeps none of
    // what is given back.
    heroReborn: (player, { hero, returns }) => void returns.items.push(...give(player, hero.danyao.splice(0))),
    lostHeroes: (player, { heroes }) =>
      void give(
        player,
        heroes.map(({ danyao }) => danyao),
      ),
  },

  outfit(hero, { level }, chance) {
    if (level >= RESIDENTS_FROM_LEVEL) hero.danyao = drunk(hero, chance.next() / 3);
  },

  veteran(player) {
    // drunk rounds up: at 0.4 a cap of 10 gives 4, and a cap of 1 still gives 1.
    for (const hero of bestHeroesOf(player, 3)) changeHero(player, hero, { danyao: drunk(hero, 0.4) });
    give(player, VETERANS_GOODS);
  },
};
