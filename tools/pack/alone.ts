import { linkSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';

/** How often a packer that waits looks again, in ms. */
const PAUSE = 100;

/** Does some work while no other process does it, by a file that names who is at it. One that has died is passed over. */
export async function alone(lock: string, log: (text: string) => void, work: () => Promise<void>): Promise<void> {
  let waits = false;
  while (!take(lock)) {
    if (isAbandoned(lock)) rmSync(lock, { force: true });
    else {
      // a game that has just been started for the first time is at it for a minute
      if (!waits) log('Something else is packing the world: this goes on when that is through.');
      waits = true;
      await setTimeout(PAUSE);
    }
  }
  const open = () => rmSync(lock, { force: true });
  // the game ends whenever its player likes, also while it is still being drawn
  process.once('exit', open);
  try {
    await work();
  } finally {
    process.off('exit', open);
    open();
  }
}

function take(lock: string): boolean {
  // by a link, so that the lock is never there without its content
  const mine = `${lock}.${process.pid}`;
  writeFileSync(mine, String(process.pid));
  try {
    linkSync(mine, lock);
    return true;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error;
    return false;
  } finally {
    rmSync(mine);
  }
}

function isAbandoned(lock: string): boolean {
  try {
    process.kill(Number(readFileSync(lock, 'utf8')), 0);
    return false;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'ESRCH';
  }
}
