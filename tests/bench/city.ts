import { Game } from '../harness/Game.ts';
import { openWorld, type TestWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';

const FEATURES = 'src/gamePlay/proxys/renderImpl/sysImple/features.ts';
/** What stands in the city, and the developers' window, which the harness closes there. */
const MAIN_SCREEN = ['funEntranceManager', 'actEntranceManager', 'gmManager'];
const GOAL = { frame: 1.5, login: 3 };
const FRAMES = 500;
const ROUNDS = { frame: 15, login: 15 };

const fastest = (times: number[]) => Math.min(...times);

async function enter(username: string, prepare?: (game: Game) => void): Promise<Game> {
  const world = await openWorld();
  const { open } = Game;
  Game.open = async (...where) => {
    const game = await open.apply(Game, where);
    prepare?.(game);
    return game;
  };
  try {
    return await Game.enter(world, { username });
  } finally {
    Game.open = open;
  }
}

/** Leaves only the managers of the main screen. Whoever looks for another one there may fail. */
function leaveOut(game: Game): void {
  game.world.mishaps.allow(/./);
  const { features } = game.module<{ features: Record<string, unknown> }>(FEATURES);
  for (const name of Object.keys(features)) if (!MAIN_SCREEN.includes(name)) delete features[name];
}

function frame({ engine: { advance } }: Game): number {
  const start = performance.now();
  for (let i = 0; i < FRAMES; i++) advance(16);
  return (performance.now() - start) / FRAMES;
}

/** Lets somebody who has played before come back; gives the processor's ms from the first message of the game to the city. */
async function login(world: TestWorld, username: string): Promise<number> {
  let start = process.cpuUsage();
  const { welcome } = world.game;
  world.game.welcome = (...who) => {
    start = process.cpuUsage();
    welcome.apply(world.game, who);
  };
  const game = await Game.enter(world, { username });
  const { user, system } = process.cpuUsage(start);
  const spent = (user + system) / 1000;
  world.game.welcome = welcome;
  game.close();
  await world.frame(16);
  return spent;
}

export const rows: BenchRow[] = [
  {
    name: "a frame of the quiet city with all managers, against one with the main screen's alone",
    goal: atMostTimes(GOAL.frame),
    async run() {
      const games = [await enter('veteran'), await enter('veteran', leaveOut)];
      for (const game of games) await game.pass(10_000);
      const times = Array.from({ length: ROUNDS.frame }, () => games.map(frame));
      for (const game of games) await game.world.close();
      const [all = 0, alone = 0] = games.map((_, i) => fastest(times.map((round) => round[i]!)));
      return compared(all, alone, GOAL.frame);
    },
  },
  {
    name: "the veteran's login, from the first message to the city, against a new player's",
    goal: `at most ${GOAL.login}×`,
    async run() {
      const world = await openWorld();
      const names = ['veteran', 'anna'];
      // the first time the world makes them up
      for (const name of names) await login(world, name);
      const times: number[][] = [[], []];
      for (let round = 0; round < ROUNDS.login; round++) {
        for (const [i, name] of names.entries()) times[i]!.push(await login(world, name));
      }
      await world.close();
      // the fastest of a few would be a new player's without a sweep of the memory, which every login of a veteran has
      const [veteran = 0, beginner = 0] = times.map(median);
      const value = veteran / beginner;
      const text = `${value.toFixed(2)}× (${veteran.toFixed(0)} ms against ${beginner.toFixed(0)} ms)`;
      return { value, text, ok: value <= GOAL.login };
    },
  },
];
