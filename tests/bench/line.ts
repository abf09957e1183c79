/*
 * Builds the site into a temporary folder and plays a first visit on it with the game's fetches
 * held back. Once the game has settled, all held requests go out as one batch, and the number of
 * batches before 'startLogin' is noticed is the value held against the goal.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildSite } from '../../tools/build.ts';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import type { BenchRow } from './row.ts';

const GOAL = 7;

/** How often a first visit waits for the line on its way to the login: whatever is on it at one time arrives together. */
async function roundTrips(site: string): Promise<number> {
  const world = await openWorld({ site, res: join(site, 'res') });
  const { network } = world;
  const asked: (() => void)[] = [];
  const later: typeof network.fetch = async (...question) => {
    await new Promise<void>((send) => asked.push(send));
    return network.fetch(...question);
  };
  // The built page itself names the files. The pattern ends at the first `]]`, so it reads a flat
  // list of pairs, and a page without one makes this destructuring throw.
  const [, files] = /gamePlayFiles = (\[\[.*?\]\])/.exec(readFileSync(join(site, 'index.html'), 'utf8'))!;
  const gamePlayFiles = (JSON.parse(files!) as [string, number][]).map(([file, size]) => ({
    url: world.url + file,
    size,
  }));
  const page = () => ({ gameArgs: world.launchArguments('anna'), gamePlayFiles });
  const game = await Game.open(
    { ...world, network: Object.assign(Object.create(network), { fetch: later }) },
    { page, ahead: true },
  );
  for (let trips = 0; ; trips++) {
    await game.settle();
    if (game.notices.includes('startLogin')) return trips;
    // `splice` empties the queue before anything is sent, so requests that these answers lead to
    // wait for the next trip. Ten requests let go here still count as one.
    for (const send of asked.splice(0)) send();
  }
}

export const rows: BenchRow[] = [
  {
    name: 'round trips on the line that a first visit waits for, from the first request to the login',
    goal: `at most ${GOAL}`,
    async run() {
      const site = mkdtempSync(join(tmpdir(), 'line-'));
      await buildSite(site);
      const value = await roundTrips(site);
      rmSync(site, { recursive: true });
      return { value, text: String(value), ok: value <= GOAL };
    },
  },
];
