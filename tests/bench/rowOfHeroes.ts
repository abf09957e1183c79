/*
 * Builds a bench row that passes only if a veteran's action calls neither of two attribute
 * functions. `begin` makes the game ready and hands back the action; the counting wrappers go in
 * between the two, so what the preparation works out is not counted.
 */
import type { AttrProviders as Providers } from '#features/card/AttrProviders';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const PROVIDERS = 'src/gamePlay/proxys/renderImpl/sysImple/Managers/card/AttrProviders.ts';

/** Counts the heroes whose attributes are worked out while a veteran does something: that takes long, and is to be over by then. */
export function heroesWorkedOut(what: string, begin: (game: Game) => Promise<() => Promise<void>>): BenchRow {
  return {
    name: `heroes whose attributes are worked out ${what}`,
    goal: 'none',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const act = await begin(game);
      const { AttrProviders } = game.module<{ AttrProviders: typeof Providers }>(PROVIDERS);
      // The originals are kept because the wrappers still have to answer with real attributes.
      // Each call adds one, so a hero asked for twice counts twice.
      const { getInsAttrByCard, getInsAttrs } = AttrProviders;
      let value = 0;
      AttrProviders.getInsAttrByCard = (...of) => {
        value++;
        return getInsAttrByCard(...of);
      };
      AttrProviders.getInsAttrs = (...of) => {
        value++;
        return getInsAttrs(...of);
      };
      await act();
      await world.close();
      return { value, text: `${value}`, ok: value === 0 };
    },
  };
}
