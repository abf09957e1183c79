/*
 * Holds two waiting times to one second each: a client's start in a process of its own, and a
 * fresh world with a client inside a process that is already warm. Each is repeated seven times,
 * and the entry at index 7 >> 1 = 3 is reported.
 */
import { execFile } from 'node:child_process';
import { resolve } from 'node:path';
import { promisify } from 'node:util';
import { Game } from '../harness/Game.ts';
import { bundleClient } from '../harness/program.ts';
import { openWorld } from '../harness/World.ts';
import { inTime, repeated, timed } from './rowInTime.ts';

const GOAL = 1000;
const TIMES = 7;

export const rows = [
  inTime({
    name: "the client's boot in Node, from the start of the process to the login",
    most: GOAL,
    async measure() {
      // Bundling is done once beforehand, so no start has to pay for it.
      await bundleClient();
      const page = resolve(import.meta.dirname, 'boot-page.ts');
      const starts = await repeated(TIMES, async () => {
        const { stdout } = await promisify(execFile)(process.execPath, ['--import', 'tsx', page]);
        // The child may print nothing but its one JSON object, or parsing fails.
        return JSON.parse(stdout);
      });
      return starts[TIMES >> 1]!;
    },
  }),
  inTime({
    name: 'what each further test waits for: a new world and a new client, up to the city',
    most: GOAL,
    async measure() {
      const further = async () => {
        const world = await openWorld();
        await Game.enter(world);
        await world.close();
      };
      // An unmeasured first pass takes the one-time costs, as only further tests are meant.
      await further();
      const starts = await repeated(TIMES, () => timed(further));
      return starts[TIMES >> 1]!;
    },
  }),
];
