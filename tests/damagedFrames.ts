import { makeFrame, makeMessage } from '#game/kyr/netconnection/frame';

/** Numbers that look random, and are the same in every run. */
export function dice(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

/** Frames of one command as a bad line or a bad client may send them: bytes are changed, ends are missing. */
export function* damagedFrames(main: number, sub: number, count: number): Generator<Uint8Array> {
  const next = dice(2026);
  while (count--) {
    const payload = Uint8Array.from({ length: next(300) }, () => next(256));
    const bytes = makeFrame(makeMessage(main, sub, payload), next(5) === 0);
    // more often in the head, where it hurts
    for (let hits = 1 + next(3); hits; hits--) bytes[next(next(2) ? 16 : bytes.length)] = next(256);
    yield next(4) ? bytes : bytes.subarray(0, 1 + next(bytes.length));
  }
}
