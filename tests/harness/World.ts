import { resolve } from 'node:path';
import { createWorld, type World, type WorldOptions } from '../../world/server/index.ts';
import { FileServer } from '../../world/server/resources.ts';
import { shareBeginnings } from './beginnings.ts';
import { holdLight } from './holdLight.ts';
import { Mishaps } from './Mishaps.ts';
import { Network } from './Network.ts';
import { SteppedTime } from './SteppedTime.ts';

/** A page that is open: it gets the frames of its world. */
interface Page {
  advance(ms: number): void;
}

/** A world whose time passes only with the frames of its clients. */
export interface TestWorld extends World {
  time: SteppedTime;
  network: Network;
  mishaps: Mishaps;
  pages: Set<Page>;
  /**
   * One frame for the server and for every page. Before and after it nothing is on its way. Tells whether anything was,
   * and throws what has gone wrong on either side.
   */
  frame(ms: number): Promise<boolean>;
}

/** Each client asks for the same few hundred files: they are read once for all worlds. */
const files = new FileServer(resolve(import.meta.dirname, '../../out/res'));

export async function openWorld(options: WorldOptions = {}): Promise<TestWorld> {
  const time = new SteppedTime();
  const mishaps = new Mishaps();
  const world = await createWorld({
    files: options.res ? undefined : files,
    ...options,
    time,
    onError: (error) => mishaps.add('server', error),
  });
  if (!options.save) shareBeginnings(world.game);
  holdLight(world.game, (error) => mishaps.add('server', error));
  const network = new Network(world);
  const pages = new Set<Page>();
  const rejected = (reason: unknown) => mishaps.add('client', reason);
  process.on('unhandledRejection', rejected);
  const { close } = world;
  let closed = false;
  return Object.assign(world, {
    time,
    network,
    mishaps,
    pages,
    async frame(ms: number) {
      // a test that ran out of time would play on beside the next one
      if (closed) throw new Error('this world has been closed');
      const before = await network.deliver();
      time.advance(ms);
      for (const page of pages) page.advance(ms);
      const after = await network.deliver();
      mishaps.check();
      return before || after;
    },
    close() {
      closed = true;
      process.off('unhandledRejection', rejected);
      return close();
    },
  });
}
