// A world in a process of its own, to be ended the hard way. It takes its save file and prints its address.
import { closeOnSignal, createWorld } from '../../world/server/index.ts';

const world = await createWorld({ save: process.argv[2] });
closeOnSignal(world);
console.log(world.url);
