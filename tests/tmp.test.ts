/*
 * Times how long a world and a client take to start, then lets a wait run out on a condition that
 * never holds and prints what both sides noted until then.
 */
import { test } from 'vitest';
import { createWorld } from '../world/server/index.ts';
import { Client } from './harness/boot.ts';
test('x', async () => {
  const t0 = performance.now();
  const world = await createWorld({});
  const t1 = performance.now();
  const client = await Client.start(world);
  const t2 = performance.now();
  try { await client.until(() => false, 'x'); } catch (e) { console.log((e as Error).message) }
  console.log(t1 - t0, t2 - t1, performance.now() - t2, client.complaints, client.texts, world.faults.asked, world.statistics.map((s) => [s.event, s.ext]), world.errors);
  await world.close();
}, 20000);
