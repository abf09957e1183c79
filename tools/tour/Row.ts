import type { Wish } from './Ledger.ts';

/** What he hasn't had before him for so long he hasn't read, in ms. */
export const READ = 300;
/** Who taps on sooner means what he has meant before. */
const PAUSE = 500;

/** One of his taps. */
export interface Tap {
  target: string;
  /** When his finger came down. */
  at: number;
  /** For how long he could read what it says by then, and what it is about. */
  readWords: number;
  readRecord: number;
  wishes: Told[];
}

/** What a tap has asked the server for. */
export interface Told {
  cmd: Wish['cmd'];
  body: string;
  /** When it was asked, in ms of the world. */
  at: number;
  done?: Wish;
}

/**
 * A finger that goes on tapping means what it meant at first: the same thing, also once more, at the same price in diamonds. This
 * gives the first thing that weighs and that it has done besides, and in what that differs.
 */
export function unmeantIn(taps: readonly Tap[]): { wish: Told; why: string } | undefined {
  let start = taps[0]!.at;
  let last = start;
  let meant: Told | undefined;
  for (const { at, readWords, readRecord, wishes } of taps) {
    const read = Math.min(readWords, readRecord);
    if (at - last >= PAUSE && read >= READ) {
      start = at;
      meant = undefined;
    }
    last = at;
    for (const wish of wishes) {
      const { cmd, body, done } = wish;
      if (!done?.weighs) continue;
      if (!meant && at - read > start) return { wish, why: `which he has had beneath his finger for ${read} ms` };
      meant ??= wish;
      if (cmd !== meant.cmd || body !== meant.body) return { wish, why: `and before for ${meant.cmd} ${meant.body}` };
      const { diamonds } = meant.done!;
      if (done.diamonds !== diamonds) return { wish, why: `for ${done.diamonds} diamonds, and before for ${diamonds}` };
    }
  }
  return undefined;
}
