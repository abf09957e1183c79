/*
 * Measures how the hero bag copes with many heroes: changing one against changing all, opening a
 * large bag against a small one, and the first opening through a shared row. The first two prepare
 * a player with a set number of heroes and have `compare` time both works in turns. The resulting
 * medians are then held against the goals.
 */
import { giveHero, heroesOf, raised, roster } from '../../world/server/game/card/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld, type TestWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';
import { heroesWorkedOut } from './rowOfHeroes.ts';

const ROUNDS = 40;
const [MANY, FEW] = [300, 10];
const GOAL = { change: 1 / 20, opening: 2 };

const enterWith = (world: TestWorld, count: number) =>
  Game.enter(world, {
    username: `has${count}`,
    before(player) {
      // Counting starts at the heroes the player already has, so `count` is the total and not an
      // addition. The roster is gone through again when it is shorter than that.
      for (let i = heroesOf(player).length; i < count; i++) {
        const hero = raised(roster()[i % roster().length]!, i % 3 ? 1 : i);
        giveHero(player, hero.cardid, hero);
      }
    },
  });

/** The middle one of the times that each takes, in turns so that all meet the same machine. */
function compare(works: { work(): unknown; after?(): void }[]): number[] {
  // Every round runs each work once. `after` runs once the clock has been read, so undoing a work
  // costs it nothing.
  const times = works.map(() => [] as number[]);
  for (let round = 0; round < ROUNDS; round++) {
    for (const [i, { work, after }] of works.entries()) {
      const start = performance.now();
      work();
      times[i]!.push(performance.now() - start);
      after?.();
    }
  }
  return times.map(median);
}

export const rows: BenchRow[] = [
  {
    name: `a change to one of ${MANY} heroes and then the power of each, against a change to all`,
    goal: 'at most a twentieth',
    async run() {
      const world = await openWorld();
      const { Cards } = (await enterWith(world, MANY)).managers.cardBagManager;
      const change = (cards: typeof Cards) => ({
        work() {
          // The level goes up by one and returns from 300 to 1, so a card's data is different each
          // time and stays in range.
          for (const card of cards) card.refreshCardData({ ...card.Data, lev: (card.Level % 300) + 1 });
          // The power of all heroes is read even when one has changed, so needless recalculation
          // of the others would show in the time.
          return Cards.map(({ Cp }) => Cp);
        },
      });
      const [one = 0, all = 0] = compare([change(Cards.slice(0, 1)), change(Cards)]);
      await world.close();
      const value = one / all;
      // With 0.1 ms against 4 ms the value is 0.025, shown as 1/40, which is within the limit of
      // 1/20.
      const text = `1/${(1 / value).toFixed(0)} (${one.toFixed(3)} ms against ${all.toFixed(2)} ms)`;
      return { value, text, ok: value <= GOAL.change };
    },
  },
  {
    name: `opening a bag of ${MANY} heroes, against one of ${FEW}`,
    goal: atMostTimes(GOAL.opening),
    async run() {
      const world = await openWorld();
      const works = [];
      for (const count of [MANY, FEW]) {
        const game = await enterWith(world, count);
        const bag = game.managers.cardBagManager;
        await game.open(bag);
        // The bag is opened and closed once before measuring, so the times are those of reopening
        // it.
        bag.closeMe();
        works.push({ work: () => bag.openMe(), after: () => bag.closeMe() });
      }
      const [many = 0, few = 0] = compare(works);
      await world.close();
      return compared(many, few, GOAL.opening);
    },
  },
  heroesWorkedOut('as their bag first opens', async (game) => () => game.open(game.managers.cardBagManager)),
];
