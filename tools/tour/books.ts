// What the player owns, as his client and as the server have it.
import { isDeepStrictEqual } from 'node:util';
import type { Game } from '../../tests/harness/Game.ts';
import { bagOf } from '../../world/server/game/bag.ts';
import { Coin, countOf } from '../../world/server/game/kit/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { levelOf, vipOf } from '../../world/server/game/role.ts';

type Entries = Record<string, unknown>;

/** Both sides give plain values under the same keys; 0 is as good as no entry. */
export interface Book {
  client(game: Game): Entries;
  server(player: Player): Entries;
}

/** What the next level takes is the client's to work out; the level has its own entry. */
const COINS = Object.values(Coin).filter(
  (type): type is number => Coin.isCoin(type) && type > 0 && type !== Coin.LEVEL && type !== Coin.MAX_EXP,
);
const amounts = (amountOf: (type: number) => number) => Object.fromEntries(COINS.map((type) => [type, amountOf(type)]));

/** Those that every feature writes in. A feature with goods of its own names its book in its hint. */
export const BOOKS: Record<string, Book> = {
  wealth: {
    client: (game) => {
      const { MyLogicData } = game.client;
      return { ...amounts((type) => game.wealth(type)), level: MyLogicData.getLevel(), vip: MyLogicData.VipLev };
    },
    server: (player) => ({ ...amounts((type) => countOf(player, type)), level: levelOf(player), vip: vipOf(player) }),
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
  const isSame = (one: unknown, other: unknown) => one === other || isDeepStrictEqual(one || 0, other || 0);
  return Object.keys({ ...ours, ...theirs })
    .filter((key) => !isSame(ours[key], theirs[key]))
    .map((key) => `${key}: the client has ${show(ours[key])}, the server ${show(theirs[key])}`);
}
