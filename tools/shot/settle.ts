import { advance, loader, stage } from '#engine';

/** A slow device's: each frame costs something, although nothing is drawn. */
const FRAME = 50;

/**
 * Lets time pass until everything has arrived, and then so many milliseconds more, in which what moves comes to rest. Only
 * the end of it is drawn: without a graphics card a frame takes longer than all the rest.
 */
export async function settle(ms = 0): Promise<void> {
  stage.visible = false;
  let rest = 0;
  while (loader.pending || rest <= ms) {
    rest = loader.pending ? 0 : rest + FRAME;
    // what is on its way has a deadline on this clock
    advance(loader.pending ? 1 : FRAME);
    if (loader.pending) await new Promise((next) => setTimeout(next));
  }
  stage.visible = true;
  advance(1);
}
