import { createServer } from 'node:net';
import { resolve } from 'node:path';
import { packWorld } from './pack/index.ts';
import { openWorkshop } from './workshop.ts';

const wanted = Number(process.env.PORT ?? 5000);

function isFree(port: number): Promise<boolean> {
  return new Promise((answer) => {
    const probe = createServer().once('error', () => answer(false));
    probe.listen(port, '127.0.0.1', () => probe.close(() => answer(true)));
  });
}

await packWorld();
const port = (await isFree(wanted)) ? wanted : 0;
if (!port) console.log(`Something else uses port ${wanted}: the game takes another one.`);
const world = await openWorkshop({
  port,
  save: resolve(import.meta.dirname, '../out/players.json'),
  // who comes to look at the game also wants to see its first screen
  args: { noAutoEnter: 'true' },
  log: console.log,
});
console.log(`\nThe game is at ${world.url}`);
console.log(`What it is made of: ${world.url}tools/gallery/\n`);
