import { afterEach, vi } from 'vitest';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { createWorld, type World, type WorldOptions } from '../../world/server/index.ts';
import { Game } from './Game.ts';

export type { Game } from './Game.ts';

const { fetch } = globalThis;
const worlds: World[] = [];

afterEach(async () => {
  globalThis.fetch = fetch;
  await Promise.all(worlds.splice(0).map((world) => world.close()));
});

export interface Player {
  username?: string;
  /** Launch arguments beside those of the world. */
  args?: Record<string, unknown>;
  /** What the page offers, if it isn't just the launch arguments. */
  page?: (world: World) => HostPage;
}

/** A world that lasts as long as the test. */
export async function openWorld(options?: WorldOptions): Promise<World> {
  const world = await createWorld(options);
  worlds.push(world);
  return world;
}

/** Opens a page in a browser that knows nothing yet, and starts to load the game. */
export async function openPage(world: World, { username = 'anna', args, page }: Player = {}): Promise<Game> {
  vi.resetModules();
  const game = await Game.open(page?.(world) ?? { gameArgs: { ...world.launchArguments(username), ...args } });
  game.world = world;
  return game;
}

/** A game that has been loaded, up to where the login begins. */
export async function openGame(player?: Player): Promise<Game> {
  const game = await openPage(await openWorld(), player);
  await game.hears('startLogin');
  return game;
}

/** A new player who has come into the game without being asked anything. */
export async function enterGame(player: Player = {}): Promise<Game> {
  const game = await openGame({ ...player, args: { skipIS: 'true', autoCreate: 'true', ...player.args } });
  // the city comes as a whole, when all of its pictures are there
  await game.until(() => game.player?.entered && game.engine.stage.getChild('main')?.visible, 'the city');
  return game;
}
