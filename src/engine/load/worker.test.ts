/*
 * Runs both ends of the worker's line in one thread, joined by a `MessageChannel`, with a made-up
 * transport in place of the network. What a caller sees has thus passed through `throughWorker`,
 * the channel and `serveRequests`, and back.
 */
import { expect, test, vi } from 'vitest';
import type { Transport } from './transport.ts';
import { type Port, serveRequests, throughWorker } from './worker.ts';

function portOf<Said, Heard>(end: MessagePort): Port<Said, Heard> {
  return {
    postMessage: (message) => end.postMessage(message),
    onMessage(told) {
      end.onmessage = ({ data }) => told(data);
    },
  };
}

test('a worker brings each file to who asked for it, tells of failures, and drops what is taken back', async ({
  onTestFinished,
}) => {
  const { port1, port2 } = new MessageChannel();
  onTestFinished(() => port1.close());
  const signals: Record<string, AbortSignal> = {};
  const line: Transport = async (address, signal, arrived) => {
    const name = address.replace(/.*\//, '');
    signals[name] = signal;
    if (name === 'lost') throw new Error('the server answered 404');
    // Never settles, so this errand is still running when it is taken back.
    if (name === 'slow') await new Promise(() => {});
    arrived(2, 4);
    // A view into a larger buffer: if the worker sent that buffer uncut, 1, 2, 3, 4 would arrive
    // instead of 2, 3.
    return Uint8Array.of(1, 2, 3, 4).subarray(1, 3);
  };
  serveRequests(portOf(port2), line);
  const fetch = throughWorker(portOf(port1));
  const [wanted, unwanted, arrived] = [new AbortController(), new AbortController(), vi.fn()];

  const slow = fetch('slow', unwanted.signal, arrived);
  await expect(fetch('lost', wanted.signal, arrived)).rejects.toThrow('404');
  expect(await fetch('there', wanted.signal, arrived)).toEqual(Uint8Array.of(2, 3));
  expect(arrived.mock.calls).toEqual([[2, 4]]);

  unwanted.abort();
  await expect(slow).rejects.toThrow();
  // The caller is rejected at once, but the worker hears of it by a message that comes later.
  await vi.waitFor(() => expect(signals.slow!.aborted).toBe(true));
});
