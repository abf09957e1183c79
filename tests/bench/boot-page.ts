import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';

// the world has its own start, which no player waits for
const world = await openWorld();
const start = performance.now();
const game = await Game.open(world);
await game.hears('startLogin');
console.log(performance.now() - start);
process.exit();
