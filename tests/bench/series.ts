import type { Card as CardClass } from '#features/card/cardBase/Card';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const CARD = 'src/gamePlay/proxys/renderImpl/sysImple/Managers/card/cardBase/Card.ts';

export const rows: BenchRow[] = [
  {
    name: 'heroes whose attributes are worked out for the six teams before a series',
    goal: 'none',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      await game.open(game.managers.csArenaManager);
      const { prototype } = game.module<{ Card: typeof CardClass }>(CARD).Card;
      const attrs = Object.getOwnPropertyDescriptor(prototype, 'Attrs')!.get!;
      let value = 0;
      Object.defineProperty(prototype, 'Attrs', {
        get() {
          value++;
          return attrs.call(this);
        },
      });
      await game.row('listPlayer', 0).tap('btnCha');
      await game.sees('挑战准备');
      await world.close();
      return { value, text: `${value}`, ok: value === 0 };
    },
  },
];
