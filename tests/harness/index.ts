import type { WorldOptions } from '../../world/server/index.ts';
import { Game, type PageOptions, type PlayerOptions } from './Game.ts';
import { openWorld as openTestWorld, type TestWorld } from './World.ts';

export type { Game, PlayerOptions as Player } from './Game.ts';
export type { TestWorld } from './World.ts';

const worlds: TestWorld[] = [];
let latest: Game | undefined;

/** After each test: closes the worlds that it has opened. */
export async function closeWorlds(): Promise<void> {
  latest = undefined;
  const ended = worlds.splice(0);
  try {
    // what the test's last step has set going may still go wrong
    for (const world of ended) for (let frame = 0; frame < 5; frame++) await world.frame(16);
  } finally {
    await Promise.all(ended.map((world) => world.close()));
  }
}

/** A world that lasts as long as the test. */
export async function openWorld(options?: WorldOptions): Promise<TestWorld> {
  const world = await openTestWorld(options);
  worlds.push(world);
  return world;
}

/** Opens a page in a browser that knows nothing yet, and starts to load the game. */
export async function openPage(world: TestWorld, options?: PageOptions): Promise<Game> {
  latest = await Game.open(world, options);
  return latest;
}

/** A game that has been loaded, up to where the login begins. */
export async function openGame(options?: PageOptions): Promise<Game> {
  const game = await openPage(await openWorld(), options);
  await game.hears('startLogin');
  return game;
}

/** A player who stands in the city: a new one unless he is named, and in a world of his own unless one is given. */
export async function enterGame({ world, ...options }: PlayerOptions & { world?: TestWorld } = {}): Promise<Game> {
  latest = await Game.enter(world ?? (await openWorld()), options);
  return latest;
}

export const enterAsVeteran: typeof enterGame = (options) => enterGame({ username: 'veteran', ...options });

/** What `await import('#…')` is in a test that uses the harness: the module of the client that was opened last. */
export async function importFromClient(path: string): Promise<unknown> {
  if (!latest) throw new Error(`${path} is a module of a client: open a game first`);
  return latest.module(path);
}
