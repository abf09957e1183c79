/*
 * Raises a hero's level or grade on request. Both ways first find the hero and refuse one in the
 * crystal, then ask the shared rules what comes next, take the price, change the hero in place and
 * tell of the deed before answering the client. `levelUp` refuses when the grade has to come
 * first, which is for `advance` to raise.
 */
import { CardCmd, UpgradeCode } from '#features/card/CardCmd';
import {
  nextGradeOf,
  nextLevelOf,
  type Price,
  planLevels,
  priceOfGrade,
  stepOf,
} from '#features/card/cardMain/levelRules';
import { toHero } from '#features/card/strength/Hero';
import { changeHero, type HeldHero, isInCrystal, needHero } from '../card/index.ts';
import { countOf, did, type Goods, need, needGoods, type Player, pay } from '../kit/index.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** By `count` levels; `of` is the hero at its star. */
    levelledHero: { hero: HeldHero };
    advancedHero: { hero: HeldHero };
  }
}

export const goodsOf = (prices: readonly Price[]): Goods => prices.map(({ type, value }): Goods => [type, value]);

/** One in the crystal has its level from there. */
function needOwnLevel(player: Player, id: number): HeldHero {
  const held = needHero(player, id, UpgradeCode.NO_SUCH_HERO);
  need(!isInCrystal(player, held), UpgradeCode.IN_CRYSTAL);
  return held;
}

export function levelUp(player: Player, id: number): void {
  const held = needOwnLevel(player, id);
  const hero = toHero(held);
  const step = stepOf(hero);
  need(step === 'level', step === 'advance' ? UpgradeCode.ADVANCE_FIRST : UpgradeCode.TOP_LEVEL);
  needGoods(player, goodsOf(nextLevelOf(hero)!.cost2), UpgradeCode.TOO_POOR);
  // One request can bring several levels: the plan looks up what the player has of each item, and
  // says how many levels to give and what they cost together.
  const { time, cost } = planLevels(hero, (type) => countOf(player, type))!;
  pay(player, goodsOf(cost));
  changeHero(player, held, { lev: held.lev + time });
  // `held` has its new level already, as `changeHero` writes into the same object: from 10 by 3,
  // listeners see 13 and a count of 3.
  did(player, 'levelledHero', { of: held.cardid, count: time, hero: held });
  player.result(CardCmd.REQ_UPGRADE, UpgradeCode.LEVELLED);
}

export function advance(player: Player, id: number): void {
  const held = needOwnLevel(player, id);
  const hero = toHero(held);
  const next = need(nextGradeOf(hero), UpgradeCode.TOP_GRADE);
  // Too few stars for the next grade gets the same code as no next grade at all.
  need(hero.star >= next.star, UpgradeCode.TOP_GRADE);
  need(hero.lev >= next.level, UpgradeCode.LEVEL_TOO_LOW);
  needGoods(player, goodsOf(next.cost), UpgradeCode.TOO_POOR);
  pay(player, goodsOf(priceOfGrade(next)), UpgradeCode.ITEMS_SHORT);
  changeHero(player, held, { insqua: next.grade });
  did(player, 'advancedHero', { of: held.cardid, hero: held });
  player.result(CardCmd.REQ_UPGRADE, UpgradeCode.ADVANCED);
}
