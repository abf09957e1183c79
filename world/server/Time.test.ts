/*
 * Holds `realTime.passed` against a faked clock and uptime: a leap of the clock counts as sleep
 * only as far as the uptime has grown with it.
 */
import os from 'node:os';
import { expect, test, vi } from 'vitest';
import { realTime } from './Time.ts';

test('while the machine sleeps time passes, and not when its clock is set', () => {
  const [now, uptime] = [Date.now.bind(Date), os.uptime()];
  const begun = realTime.passed();
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() + 375 * 86_400_000);
  expect(realTime.passed() - begun).toBeLessThan(60_000);
  clock.mockImplementation(now);
  expect(realTime.passed() - begun).toBeLessThan(60_000);
  // Ten seconds more than the clock's two hours, since real time runs on while this uptime stands
  // still.
  vi.spyOn(os, 'uptime').mockReturnValue(uptime + 7210);
  clock.mockImplementation(() => now() + 7_200_000);
  expect(realTime.passed() - begun).toBeGreaterThanOrEqual(7_200_000);
});
