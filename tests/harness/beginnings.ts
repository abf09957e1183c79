import type { GameServer } from '../../world/server/game/index.ts';

/** The only record that chance makes: it signs accounts, and no feature asks for it. */
const SECRET = 'secret';

type Entry = [key: string, record: unknown];
/** What the world remembers when a player has been prepared, by all that this could depend on. */
const known = new Map<string, string>();

const recordsOf = ({ world: { store } }: GameServer) =>
  (JSON.parse(store.snapshot()) as Entry[]).filter(([key]) => key !== SECRET);

/**
 * Nearly every test begins in a new world with the same player, and what features give him there, to the veteran most of all,
 * is the same each time. It is worked out for the first of them, and comes to the others as from a save.
 */
export function shareBeginnings(game: GameServer): void {
  const { features, clock, seed, world } = game;
  features.prepare = (player) => {
    delete (features as Partial<typeof features>).prepare;
    if (game.roles.length > 1) return features.prepare(player);
    const state = JSON.stringify([seed, clock.seconds, player.id, recordsOf(game)]);
    const saved = known.get(state);
    if (saved) for (const [key, record] of JSON.parse(saved) as Entry[]) world.store.set(key, record);
    else {
      features.prepare(player);
      known.set(state, JSON.stringify(recordsOf(game)));
    }
  };
}
