/*
 * Bundles the server in memory and follows its imports from the entry point, to show that none
 * leads to the engine.
 */
import { resolve } from 'node:path';
import { build } from 'esbuild';
import { expect, test } from 'vitest';

// In a test the engine loads without a page, so no other test would notice.
test('the rules and record classes that the world shares with the client need no engine', async () => {
  const start = 'world/server/index.ts';
  const { metafile } = await build({
    absWorkingDir: resolve(import.meta.dirname, '../../..'),
    entryPoints: [start],
    bundle: true,
    write: false,
    metafile: true,
    platform: 'node',
    format: 'esm',
    packages: 'external',
  });
  // A Map's loop also visits what is added meanwhile, so this walks breadth first and keeps a
  // shortest way to each file.
  const ways = new Map([[start, [start]]]);
  for (const [file, way] of ways) {
    for (const { path } of metafile.inputs[file]?.imports ?? []) if (!ways.has(path)) ways.set(path, [...way, path]);
  }
  // Proves that the walk got as far as the shared classes; otherwise the next check could pass for
  // nothing.
  expect(ways.has('src/game/resource/pattern/TplBase.ts')).toBe(true);
  expect(ways.get('src/engine/index.ts'), 'the way to the engine').toBeUndefined();
});
