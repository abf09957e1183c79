import { networkInterfaces } from 'node:os';
import { closeOnSignal, SAVE, urlOf } from '../world/server/index.ts';
import { openWorkshop } from './dev/workshop.ts';
import { packWorld } from './pack/index.ts';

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

const open = (port: number) =>
  openWorkshop({
    port,
    host,
    save: SAVE,
    // who comes to look at the game also wants to see its first screen
    args: { noAutoEnter: 'true' },
    log: console.log,
  });

await packWorld();
const world = await open(wanted)
  .catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error;
    console.log(`Something else uses port ${wanted}: the game takes another one.`);
    return open(0);
  })
  .catch((error) => {
    console.error(error.message);
    process.exit(1);
  });
closeOnSignal(world);
console.log(`\nThe game is at ${world.url}`);
for (const url of urlsForOthers(Number(new URL(world.url).port))) console.log(`For a phone in this network: ${url}`);
console.log(`What it is made of: ${world.url}tools/gallery/\n`);
