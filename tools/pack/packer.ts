// Packs the world for a game that is played meanwhile, and is told which files are wanted.
import { packWorld } from './index.ts';

/** How often it is told how far the drawing has come, in ms. */
const PAUSE = 10_000;

let playing = false;
let telling: NodeJS.Timeout | undefined;
// whoever has started this is gone, or it has nothing more to tell
process.on('disconnect', () => process.exit());

try {
  await packWorld([], {
    // what the steps have to say would bury the game's address
    log: (text) => playing || console.log(text),
    async play(making) {
      playing = true;
      process.on('message', async (path: string) => {
        await making.bring(path);
        process.send!(path);
      });
      process.send!(making.left > 0);
      if (!making.left) return;
      telling = setInterval(() => {
        console.log(`${making.count - making.left} of ${making.count} pictures and sounds are ready.`);
      }, PAUSE);
    },
  });
  if (telling) console.log('All pictures and sounds are ready.');
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
process.disconnect();
