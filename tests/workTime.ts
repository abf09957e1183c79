import { readFileSync } from 'node:fs';

/** How long this thread has waited for a processor, in ms. Only Linux tells. */
function waited(): number {
  try {
    return Number(readFileSync(`/proc/self/task/${process.pid}/schedstat`, 'utf8').split(' ')[1]) / 1e6;
  } catch {
    return 0;
  }
}

/** A clock for this thread's own work, in ms: it stands while others keep the machine busy. */
export const workTime = () => performance.now() - waited();
