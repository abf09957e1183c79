import { resolve } from 'node:path';
import { packWorld } from './pack/index.ts';
import { openWorkshop } from './workshop.ts';

const port = Number(process.env.PORT ?? 5000);

await packWorld();
const world = await openWorkshop({
  port,
  save: resolve(import.meta.dirname, '../out/players.json'),
  // who comes to look at the game also wants to see its first screen
  args: { noAutoEnter: 'true', showAgree: 'true' },
  log: console.log,
});
console.log(`\nThe game is at ${world.url}`);
console.log(`What it is made of: ${world.url}tools/gallery/\n`);
