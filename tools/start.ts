import { mkdirSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { dirname } from 'node:path';
import { claim } from '../world/server/claim.ts';
import { closeOnSignal, SAVE, urlOf, type World } from '../world/server/index.ts';
import { openWorkshop } from './dev/workshop.ts';
import { packWorld } from './pack/index.ts';
import type { Making } from './pack/Making.ts';

const wanted = Number(process.env.PORT ?? 5000);
const host = process.env.HOST || '127.0.0.1';

/** Where others find a world that listens on all addresses of this machine. */
function urlsForOthers(port: number): string[] {
  if (host !== '0.0.0.0' && host !== '::') return [];
  return Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => urlOf(address, port));
}

/** How often it is told how far the drawing has come, in ms. */
const PAUSE = 10_000;

let world: World | undefined;
let telling: NodeJS.Timeout | undefined;

async function play(making: Making, release: () => void): Promise<void> {
  const open = (port: number) =>
    openWorkshop({
      port,
      host,
      save: SAVE,
      bring: (path) => making.bring(path),
      // who comes to look at the game also wants to see its first screen
      args: { noAutoEnter: 'true' },
      log: console.log,
    });
  // the world claims the save itself
  release();
  world = await open(wanted).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error;
    console.log(`Something else uses port ${wanted}: the game takes another one.`);
    return open(0);
  });
  closeOnSignal(world);
  console.log(`\nThe game is at ${world.url}`);
  for (const url of urlsForOthers(Number(new URL(world.url).port))) console.log(`For a phone in this network: ${url}`);
  console.log(`What it is made of: ${world.url}tools/gallery/\n`);
  if (!making.left) return;
  console.log('Its pictures are still being drawn, those that you come to first: you can play.');
  telling = setInterval(() => {
    console.log(`${making.count - making.left} of ${making.count} pictures and sounds are ready.`);
  }, PAUSE);
}

try {
  // a second game is refused at once, and not only when the first one's pictures are drawn
  mkdirSync(dirname(SAVE), { recursive: true });
  const release = await claim(SAVE);
  // what the steps have to say would bury the address
  await packWorld([], { play: (making) => play(making, release), log: (text) => world || console.log(text) });
  if (telling) console.log('All pictures and sounds are ready.');
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  // it can be played without a picture
  if (!world) process.exit(1);
}
clearInterval(telling);
