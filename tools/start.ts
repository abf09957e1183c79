import { mkdirSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { dirname } from 'node:path';
import { claim } from '../world/server/claim.ts';
import { closeOnSignal, SAVE, urlOf } from '../world/server/index.ts';
import { openWorkshop } from './dev/workshop.ts';
import { type Drawing, packAside } from './pack/aside.ts';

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

async function play({ unfinished, bring }: Drawing): Promise<void> {
  const open = (port: number) =>
    openWorkshop({
      port,
      host,
      save: SAVE,
      bring,
      // who comes to look at the game also wants to see its first screen
      args: { noAutoEnter: 'true' },
      log: console.log,
    });
  const world = await open(wanted).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error;
    console.log(`Something else uses port ${wanted}: the game takes another one.`);
    return open(0);
  });
  closeOnSignal(world);
  console.log(`\nThe game is at ${world.url}`);
  for (const url of urlsForOthers(Number(new URL(world.url).port))) console.log(`For a phone in this network: ${url}`);
  console.log(`What it is made of: ${world.url}tools/gallery/\n`);
  if (unfinished) console.log('Its pictures are still being drawn, those that you come to first: you can play.');
}

try {
  // a second game is refused at once, and not only when the first one's pictures are drawn
  mkdirSync(dirname(SAVE), { recursive: true });
  const release = await claim(SAVE);
  const drawing = await packAside();
  // the world claims the save itself
  release();
  if (drawing) await play(drawing);
  else process.exitCode = 1;
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}
