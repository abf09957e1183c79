import type { Card as CardClass } from '#features/card/cardBase/Card';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const CARD = 'src/gamePlay/proxys/renderImpl/sysImple/Managers/card/cardBase/Card.ts';

/** Counts the heroes whose attributes are worked out while a veteran does something: that takes long, and is to be over by then. */
export function heroesWorkedOut(what: string, begin: (game: Game) => Promise<() => Promise<void>>): BenchRow {
  return {
    name: `heroes whose attributes are worked out ${what}`,
    goal: 'none',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const act = await begin(game);
      const { prototype } = game.module<{ Card: typeof CardClass }>(CARD).Card;
      const attrs = Object.getOwnPropertyDescriptor(prototype, 'Attrs')!.get!;
      let value = 0;
      Object.defineProperty(prototype, 'Attrs', {
        get() {
          value++;
          return attrs.call(this);
        },
      });
      await act();
      await world.close();
      return { value, text: `${value}`, ok: value === 0 };
    },
  };
}
