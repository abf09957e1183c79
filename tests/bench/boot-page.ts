import { performance } from 'node:perf_hooks';
import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { timed } from './rowInTime.ts';

// the world has its own start, which no player waits for
const world = await openWorld();
const { here, speed } = await timed(async () => {
  const game = await Game.open(world);
  await game.hears('startLogin');
});
const bare = performance.nodeTiming.bootstrapComplete;
console.log(JSON.stringify({ here: bare + here, speed, more: `Node alone takes ${Math.round(bare)} ms` }));
process.exit();
