// Runs before each file of tests, also where several share a process.
import { afterEach, vi } from 'vitest';
import { closeWorlds } from './index.ts';

afterEach(async () => {
  try {
    await closeWorlds();
  } finally {
    // at once: the next file, in the same process, may begin with something else than a test
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  }
});
