import { giveHero, type HeldHero, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { enterGame } from '../harness/index.ts';

export type Game = Awaited<ReturnType<typeof enterGame>>;
type Options = NonNullable<Parameters<typeof enterGame>[0]>;

/** Somebody who has just these heroes: their ids at their stars, or records. */
export const enterWithHeroes = (heroes: (number | Partial<HeldHero>)[], { before, ...options }: Options = {}) =>
  enterGame({
    level: 60,
    ...options,
    before(player) {
      takeHeroes(player, heroesOf(player));
      for (const hero of heroes)
        typeof hero === 'number' ? giveHero(player, hero) : giveHero(player, hero.cardid!, hero);
      before?.(player);
    },
  });

export const heroIds = (game: Game): number[] => heroesOf(game.player!).map(({ cardid }) => cardid);

/** Opens the star page of the hero with this id of its own. */
export async function openStarPage(game: Game, onlyId = heroesOf(game.player!)[0]!.cardonlyid): Promise<void> {
  game.managers.cardMain.openCard(game.managers.cardBagManager.CardDic.get(onlyId)!);
  await game.pass(500);
  await game.within('tabType').tap('升星');
}
