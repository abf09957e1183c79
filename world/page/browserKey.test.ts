/*
 * Swaps accounts twice over a stubbed localStorage: the second key must be a new one, and the
 * third must be the first again.
 */
import { expect, test, vi } from 'vitest';
import { browserKey } from './browserKey.ts';

test('whoever changes to the other account of his browser can come back to the first', () => {
  const kept = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    // A Map gives undefined for a missing name, where localStorage gives null.
    getItem: (name: string) => kept.get(name) ?? null,
    setItem: (name: string, value: string) => kept.set(name, value),
  });
  const keys = [1, 2, 3].map(() => {
    const key = browserKey.get();
    browserKey.swap();
    return key;
  });
  expect(keys[1]).not.toBe(keys[0]);
  expect(keys[2]).toBe(keys[0]);
});
