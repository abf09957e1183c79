// What the player owns, as his client and as the server have it.
import { isDeepStrictEqual } from 'node:util';
import type { Game } from '../../tests/harness/Game.ts';
import { bagOf } from '../../world/server/game/bag.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { growthOf } from '../../world/server/game/role.ts';

type Entries = Record<string, unknown>;

/** Both sides give plain values under the same keys; 0 is as good as no entry. */
export interface Book {
  client(game: Game): Entries;
  server(player: Player): Entries;
}

const growth = ({ game, id }: Player) => growthOf(game.world.store, id);

/** Those that every feature writes in. A feature with goods of its own names its book in its hint. */
export const BOOKS: Record<string, Book> = {
  wealth: {
    // the client counts more than the server keeps, such as what the next level takes
    client: (game) => {
      const amounts = Object.keys(growth(game.player!).wealth).map((type) => [type, game.wealth(Number(type))]);
      const { MyLogicData } = game.client;
      return { ...Object.fromEntries(amounts), level: MyLogicData.getLevel(), vip: MyLogicData.VipLev };
    },
    server: (player) => {
      const { wealth, level, vip } = growth(player);
      return { ...wealth, level, vip };
    },
  },
  bag: {
    client: (game) => game.bag,
    server: (player) => {
      const counts: Record<number, number> = {};
      for (const { base, count } of bagOf(player).items) counts[base] = (counts[base] ?? 0) + count;
      return counts;
    },
  },
};

/** Where the two sides of a book differ. */
export function differences(book: Book, game: Game, player: Player): string[] {
  const [ours, theirs] = [book.client(game), book.server(player)];
  const show = (value: unknown) => JSON.stringify(value || 0);
  return Object.keys({ ...ours, ...theirs })
    .filter((key) => !isDeepStrictEqual(ours[key] || 0, theirs[key] || 0))
    .map((key) => `${key}: the client has ${show(ours[key])}, the server ${show(theirs[key])}`);
}
