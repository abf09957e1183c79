import { advance, elapse, loader } from '#engine';

/** A slow device's: each frame costs something, although nothing is drawn. */
const FRAME = 50;

/** Lets time pass until everything has arrived, and then so many milliseconds more, in which what moves comes to rest. */
export async function settle(ms = 0): Promise<void> {
  let rest = 0;
  while (loader.pending || rest <= ms) {
    rest = loader.pending ? 0 : rest + FRAME;
    // what is on its way has a deadline on this clock
    elapse(loader.pending ? 1 : FRAME);
    if (loader.pending) await new Promise((next) => setTimeout(next));
  }
  advance(1);
}
