/*
 * Compares the client's work for 100 items arriving at once with its work for a single one, while
 * the bag is open. The work has two parts, which are added up: handling the messages as the socket
 * emits them, and the frame that follows. Giving the items on the server is left out of the time.
 */
import { bagOf } from '../../world/server/game/bag.ts';
import { give, items } from '../../world/server/game/kit/index.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { atMostTimes, type BenchRow, compared, median } from './row.ts';

const GOAL = 5;
const ROUNDS = 41;

/** Counts the time that the client spends on what comes over its line. */
function watchLine({ engine }: Game): { ms: number } {
  const spent = { ms: 0 };
  // The original `emit` is kept and called with the same receiver and arguments, so listeners
  // notice no difference. The change is made on the prototype and therefore reaches sockets that
  // already exist.
  const { emit } = engine.Socket.prototype;
  engine.Socket.prototype.emit = function (this: unknown, ...args: unknown[]) {
    const start = performance.now();
    const result = Reflect.apply(emit, this, args);
    spent.ms += performance.now() - start;
    return result;
  };
  return spent;
}

export const rows: BenchRow[] = [
  {
    name: 'a burst of 100 items with the bag open, from the line to the drawn frame, against one item',
    goal: atMostTimes(GOAL),
    async run() {
      const world = await openWorld();
      const game = await Game.enter(world, { username: 'veteran' });
      await game.open(game.managers.bagManager);
      await game.pass(1000);
      const heaps = bagOf(game.player!)
        .items.map(({ base }) => items.row(base))
        .filter(({ overlapCount, expireTime }) => overlapCount > 1 && !expireTime);
      const spent = watchLine(game);
      const burst = async (count: number) => {
        for (let i = 0; i < count; i++) give(game.player!, [heaps[i % heaps.length]!.id, 1]);
        // Whatever was counted while the items were given is dropped, so the sum begins with the
        // delivery.
        spent.ms = 0;
        await world.network.deliver();
        const start = performance.now();
        game.engine.advance(16);
        return spent.ms + performance.now() - start;
      };
      // Small and large bursts take turns, so a slow spell of the machine touches both lists.
      const times: [number[], number[]] = [[], []];
      for (let round = 0; round < ROUNDS; round++) {
        times[0].push(await burst(1));
        times[1].push(await burst(100));
      }
      await world.close();
      return compared(median(times[1]), median(times[0]), GOAL);
    },
  },
];
