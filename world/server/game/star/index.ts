/*
 * Raises heroes at the cost of other heroes and goods. Each request is first checked in full by
 * `needRiser` and `needOffering`, then `feed` enters the meal in the ledger and pays, and only
 * then does the hero itself change. The order matters: the ledger needs the star from before the
 * rise, and the steps of the eaten heroes, which `lostHeroes` deletes.
 */
import { CardCmd } from '#features/card/CardCmd';
import { Hold } from '#features/card/Hold';
import { cardIdOf } from '#features/card/heroTables';
import { StarUp } from '#features/card/StarUp';
import { ConvertType, StarCode } from '#features/card/star/StarCmd';
import {
  costsOfSpirit,
  costsOfStar,
  costsOfTask,
  crystalNeededBy,
  isTaskDone,
  Leap,
  nextSpiritOf,
  tasksOf,
} from '#features/card/star/starRules';
import type { stHeroConvert, stQueryDoneHeroConvertTask } from '#game/kyr/netconnection/command';
import { bringsExp } from '../blessing.ts';
import { changeHero, giveHero, type HeldHero, heroStars, holdsOn, needHero } from '../card/index.ts';
import { did, type Feature, FunID, need, needOpen, type Player, standingOf } from '../kit/index.ts';
import { consume, type Meal, needOffering } from './feed.ts';
import { enterMeal, ledgerOf } from './ledger.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** By `count` stars; `of` is the hero at its new one. */
    starredHero: { hero: HeldHero };
  }
}

/** Two of the heroes of chaos, who rise by tasks and end with a spirit. */
const [TRIED, POSSESSED] = [2702, 2703];

const asRising = ({ cardid, task, spiritlv }: HeldHero) => ({
  CardID: cardid,
  Star: heroStars.row(cardid).star,
  Task: task,
  pSLevel: spiritlv,
});

/**
 * Only a transformation holds a hero back from rising. One that is locked or in the crystal may
 * rise, though `needOffering` would refuse it as food.
 */
function needRiser(player: Player, id: number): HeldHero {
  const hero = needHero(player, id, StarCode.NO_SUCH_HERO);
  need(!holdsOn(player, hero).includes(Hold.TRANSFORMING), StarCode.TRANSFORMING);
  need(crystalNeededBy(asRising(hero)) <= standingOf(player, 'crystalLev'), StarCode.CRYSTAL_TOO_LOW);
  return hero;
}

/**
 * A rise that is checked but not yet paid. `stars` sets how far the ledger's step reaches; a
 * spirit has 0, so its step starts and ends at the same star.
 */
interface Plan {
  hero: HeldHero;
  meal: Meal;
  stars: number;
}

/**
 * Changes nothing, so several plans can be made before the first is paid. Heroes whose star has
 * tasks are turned away, as they rise through `doTask`.
 */
function planStars(player: Player, hero: HeldHero, wish: stHeroConvert): Plan {
  const leap = wish.type === ConvertType.FIVE2NINE;
  if (leap) needOpen(player, FunID.START_NINE, StarCode.CANNOT_RISE);
  const costs = need(costsOfStar(hero.cardid, leap), StarCode.CANNOT_RISE);
  need(tasksOf(hero.cardid).length === 0, StarCode.CANNOT_RISE);
  return { hero, meal: needOffering(player, costs, wish, hero), stars: leap ? Leap.STARS : 1 };
}

/**
 * Every meal is entered before the single payment for all of them, because eaten heroes lose their
 * own pages once they are taken.
 */
function feed(player: Player, ...plans: Plan[]): void {
  for (const { hero, meal, stars } of plans) enterMeal(player, hero, meal, stars);
  consume(player, ...plans.map(({ meal }) => meal));
}

/** Gives what the result tells: where it came from, and whether it brings experience for the blessing. */
function rise(player: Player, hero: HeldHero, stars = 1) {
  // Read before the change, so `id` and `star` are the old ones, while `hero.cardid` further down
  // is already the new card. `task` goes back to 0 because its bits stand for the tasks of the
  // star just left.
  const { id, sign, star } = heroStars.row(hero.cardid);
  changeHero(player, hero, { cardid: cardIdOf(sign, star + stars), task: 0 });
  did(player, 'starredHero', { of: hero.cardid, count: stars, hero });
  return { parm1: id, parm2: Number(bringsExp(player, hero.cardid)) };
}

function raiseSpirit(player: Player, hero: HeldHero, wish: stHeroConvert): void {
  const before = hero.spiritlv;
  // Without a next spirit, the refusal depends on whether the hero has reached the top or never
  // had a spirit.
  const next = need(nextSpiritOf(asRising(hero)), before ? StarCode.TOP_SPIRIT : StarCode.CANNOT_RISE);
  feed(player, { hero, meal: needOffering(player, costsOfSpirit(next), wish, hero), stars: 0 });
  changeHero(player, hero, { spiritlv: next.pSLevel });
  player.result(CardCmd.REQ_UPSTAR, StarCode.SPIRIT_RISEN, {
    parm1: hero.cardonlyid,
    parm2: before,
    parm3: next.pSLevel,
  });
}

function raiseOne(player: Player, wish: stHeroConvert): void {
  const hero = needRiser(player, wish.HeroOnlyId);
  if (!StarUp.canUpStar(hero.cardid)) {
    raiseSpirit(player, hero, wish);
    return;
  }
  const plan = planStars(player, hero, wish);
  feed(player, plan);
  player.result(CardCmd.REQ_UPSTAR, StarCode.RISEN, rise(player, hero, plan.stars));
}

function raiseAll(player: Player, wishes: readonly stHeroConvert[]): void {
  need(wishes.length, StarCode.NO_SUCH_HERO);
  const plans = wishes.map((wish) => planStars(player, needRiser(player, wish.HeroOnlyId), wish));
  const named = plans.flatMap(({ hero, meal }) => [hero, ...meal.heroes]);
  // `needOffering` sees one wish at a time, so heroes shared between wishes show only here. If A
  // eats B while B eats A, four names hold two heroes, and the whole request is refused before
  // anything is paid.
  need(new Set(named).size === named.length, StarCode.TWICE);
  feed(player, ...plans);
  const [first] = plans.map(({ hero, stars }) => rise(player, hero, stars));
  player.result(CardCmd.REQ_UPSTAR, StarCode.ALL_RISEN, plans.length === 1 ? first : {});
}

/** With the last task of its star a hero has the next. */
function doTask(player: Player, wish: stQueryDoneHeroConvertTask): void {
  const hero = needRiser(player, wish.onlyID);
  const tasks = tasksOf(hero.cardid);
  const index = tasks.findIndex(({ id }) => id === wish.taskID);
  // An unknown task gives the index -1, hence no task, and is refused.
  const task = need(tasks[index], StarCode.NO_SUCH_TASK);
  need(!isTaskDone(hero.task, index), StarCode.TASK_WAS_DONE);
  // Each task enters a step of its own from this star to the next, so a star with three tasks
  // leaves three steps with the same ends.
  feed(player, { hero, meal: needOffering(player, costsOfTask(task), wish, hero), stars: 1 });
  // One bit for each task by its place in the list: with 1 stored, the task at index 1 makes 3.
  // When all bits are set the hero rises instead, and `rise` clears them, so `done` is stored only
  // while tasks remain.
  const done = hero.task | (1 << index);
  const risen = tasks.every((_, i) => isTaskDone(done, i)) && rise(player, hero);
  if (!risen) changeHero(player, hero, { task: done });
  player.result(CardCmd.REQ_STAR_TASK, StarCode.TASK_DONE);
  if (risen) player.result(CardCmd.REQ_UPSTAR, StarCode.RISEN, risen);
}

/** Heroes rise by being fed other heroes: star by star, in one leap, by tasks, and at last in spirit. */
export const star: Feature = {
  after: ['card'],
  requests: {
    [CardCmd.REQ_STAR_TASK]: doTask,
    [CardCmd.REQ_UPSTAR]: raiseOne,
    [CardCmd.REQ_ALLUP]: (player, { infos }) => raiseAll(player, infos),
  },
  // A refused `REQ_ALLUP` is answered under `REQ_UPSTAR`, just as `raiseAll` answers its success.
  refused: (player, code, cmd) => player.result(cmd === CardCmd.REQ_ALLUP ? CardCmd.REQ_UPSTAR : cmd, code),
  deeds: {
    lostHeroes(player, { heroes }) {
      // Removes only the hero's own page; the steps that its eater's entry took over stay there
      // for a rollback.
      for (const { cardonlyid } of heroes) delete ledgerOf(player).steps[cardonlyid];
    },
  },

  veteran(player) {
    // These stars have no steps in the ledger, so `fedSince` fills them in at the table's price.
    giveHero(player, cardIdOf(TRIED, 9));
    giveHero(player, cardIdOf(POSSESSED, 13));
    for (const sign of [TRIED, TRIED, POSSESSED, POSSESSED]) giveHero(player, cardIdOf(sign, 5));
  },
};
