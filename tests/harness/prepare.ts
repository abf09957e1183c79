import { spawnSync } from 'node:child_process';
import { resolve } from 'node:path';
import type { TestProject } from 'vitest/node';
import { bundleClient } from './program.ts';
import { translate } from './translated.ts';

const ROOT = resolve(import.meta.dirname, '../..');

/** Packs what has changed, so that nobody plays yesterday's layouts or tables. Tells whether that went well. */
function pack(): boolean {
  const packer = ['--import', 'tsx', 'tools/pack/index.ts'];
  return spawnSync(process.execPath, packer, { cwd: ROOT, stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;
}

/** Before each run of tests. What can't be packed fails the run, though all tests may still say what they find. */
export default async function setup(project: TestProject): Promise<void> {
  const prepare = async () => {
    if (!pack()) {
      console.error('The world could not be packed: these tests play an older one.');
      process.exitCode = 1;
    }
    await Promise.all([
      translate().catch((error) => {
        console.error(`The sources can't be translated: ${(error as Error).message}`);
        process.exitCode = 1;
      }),
      // once for all test files; if it fails, whoever needs a client tries again, and says why
      bundleClient().catch(() => {}),
    ]);
  };
  await prepare();
  project.onTestsRerun(prepare);
}
