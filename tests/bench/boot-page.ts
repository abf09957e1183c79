import { Game } from '../harness/Game.ts';

const game = await Game.open({ gameArgs: JSON.parse(process.argv[2]!) });
await game.hears('startLogin');
console.log(performance.now());
process.exit();
