/*
 * Counts how much work a single gift of 100 pieces causes while a hero's equipment is open.
 * `inBag` and `draw` are replaced by versions that count and then call the real ones, and this
 * happens only after the page has opened, so that opening it isn't counted.
 */
import { give } from '../../world/server/game/kit/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

type Pieces = typeof import('#features/equip/Wardrobe');

export const rows: BenchRow[] = [
  {
    name: "how often 100 pieces that are gained at once are sorted, and a hero's equipment is drawn",
    goal: 'once',
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      const page = game.managers.equipManager;
      page.openCard(game.managers.cardBagManager.Cards[0]!);
      await game.pass(1000);
      const { Wardrobe } = game.module<Pieces>('src/gamePlay/proxys/renderImpl/sysImple/Managers/equip/Wardrobe.ts');
      // each sorting makes new lists
      const lists = new Set<unknown>();
      const { inBag } = Wardrobe;
      Wardrobe.inBag = (slot) => {
        // The set tells lists apart by identity: the same list handed out again adds nothing, a
        // new sorting adds one.
        lists.add(inBag(0));
        return inBag(slot);
      };
      // Bound before it is replaced, or the new `draw` would call itself without end.
      const draw = page.draw.bind(page);
      let draws = 0;
      page.draw = () => {
        draws++;
        draw();
      };
      give(game.player!, [110010, 100]);
      await game.pass(1000);
      await world.close();
      const value = Math.max(lists.size, draws);
      // Exactly one of both is asked for: sorted once and drawn never has the value 1 too, but
      // isn't ok.
      return { value, text: `sorted ${lists.size}, drawn ${draws}`, ok: lists.size === 1 && draws === 1 };
    },
  },
];
