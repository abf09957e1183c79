// What the quick inspection looks at first, and the tests that it runs.
import { spawnSync } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join, resolve } from 'node:path';

const ROOT = resolve(import.meta.dirname, '..');
/** What so many tests mention, such as `Coin`, is the subject of none of them. */
const EVERYWHERE = 20;

function git(...args) {
  const { stdout } = spawnSync('git', [...args, '-z'], { cwd: ROOT, encoding: 'utf8' });
  return (stdout ?? '').split('\0').filter(Boolean);
}

/** What is new since the main branch, committed or not. */
export const changedFiles = () => [
  ...git('diff', '--name-only', '--diff-filter=d', '--merge-base', 'main'),
  ...git('ls-files', '--others', '--exclude-standard'),
];

/**
 * The tests that these names stand for. A word such as "mail" is any path that has it, which the test runner looks up. A
 * module such as `PendingRequests` is what mentions it, lies beside it, or tests the feature that it belongs to.
 */
export function testsFor(names) {
  const files = ['src', 'world', 'tools', 'tests'].flatMap((folder) =>
    readdirSync(join(ROOT, folder), { recursive: true }).map((file) => `${folder}/${file.replaceAll('\\', '/')}`),
  );
  const tests = files.filter((file) => file.endsWith('.test.ts'));
  return names.flatMap((name) => {
    const module = files.find((file) => basename(file) === `${name}.ts`);
    if (!module || !/[A-Z]/.test(name)) return [name];
    const word = new RegExp(`\\b${name}\\b`);
    const mentions = tests.filter((test) => word.test(readFileSync(join(ROOT, test), 'utf8')));
    const folder = dirname(module);
    const near = tests.filter(
      (test) => dirname(test) === folder || folder.split('/').includes(basename(test, '.test.ts')),
    );
    const found = [...near, ...(mentions.length < EVERYWHERE ? mentions : [])];
    return found.length ? found : [name];
  });
}
