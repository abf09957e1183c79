import { Game } from '../harness/Game.ts';
import { openWorld } from '../harness/World.ts';
import { workTime } from '../workTime.ts';

// the world has its own start, which no player waits for
const world = await openWorld();
const start = workTime();
const game = await Game.open(world);
await game.hears('startLogin');
console.log(workTime() - start);
process.exit();
