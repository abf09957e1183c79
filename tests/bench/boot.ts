import { execFile } from 'node:child_process';
import { resolve } from 'node:path';
import { promisify } from 'node:util';
import { Game } from '../harness/Game.ts';
import { bundleClient } from '../harness/program.ts';
import { openWorld } from '../harness/World.ts';
import { workTime } from '../workTime.ts';
import { inTime } from './rowInTime.ts';

const GOAL = 1000;
/** The fastest counts: the others only tell what else the machine had to do. */
const TIMES = 7;

/** The time that a new process says. */
async function timeOf(...args: string[]): Promise<number> {
  return Number((await promisify(execFile)(process.execPath, args)).stdout);
}

async function fastest(measure: () => Promise<number>): Promise<number> {
  let best = Number.POSITIVE_INFINITY;
  for (let i = 0; i < TIMES; i++) best = Math.min(best, await measure());
  return best;
}

export const rows = [
  inTime({
    name: "the client's boot in Node, from the start of the process to the login",
    most: GOAL,
    async measure() {
      bundleClient();
      const bare = await fastest(() => timeOf('-p', 'performance.now()'));
      const page = resolve(import.meta.dirname, 'boot-page.ts');
      const ms = bare + (await fastest(() => timeOf('--import', 'tsx', page)));
      return [ms, `Node alone takes ${Math.round(bare)} ms`];
    },
  }),
  inTime({
    name: 'what each further test waits for: a new world and a new client, up to the city',
    most: GOAL,
    async measure() {
      const ms = await fastest(async () => {
        const start = workTime();
        const world = await openWorld();
        await Game.enter(world);
        await world.close();
        return workTime() - start;
      });
      return [ms];
    },
  }),
];
