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
 * module such as `PendingRequests` or `mailRules` is what mentions it, lies beside it, or tests the feature that it belongs
 * to; where there is none, what is known of its folder, and else of the modules that use it.
 */
export function testsFor(names) {
  const files = ['src', 'world', 'tools', 'tests'].flatMap((folder) =>
    readdirSync(join(ROOT, folder), { recursive: true }).map((file) => `${folder}/${file.replaceAll('\\', '/')}`),
  );
  const texts = new Map(
    files.filter((file) => file.endsWith('.ts')).map((file) => [file, readFileSync(join(ROOT, file), 'utf8')]),
  );
  const isTest = (file) => file.endsWith('.test.ts');
  const nameOf = (file) => basename(file, '.ts');
  const tests = [...texts.keys()].filter(isTest);
  const modules = [...texts.keys()].filter((file) => !isTest(file));
  const namesIn = (folder) => modules.filter((file) => basename(dirname(file)) === folder).map(nameOf);
  const mentioning = (names) => {
    // others are words as well
    const word = new RegExp(`\\b(${names.filter((name) => /[A-Z]/.test(name)).join('|') || '$^'})\\b`, 'i');
    const found = tests.filter((test) => word.test(texts.get(test)));
    return found.length < EVERYWHERE ? found : [];
  };
  const about = (module) => {
    const folder = dirname(module);
    const places = module.slice(0, -'.ts'.length).split('/').slice(1);
    const near = tests.filter((test) => dirname(test) === folder || places.includes(basename(test, '.test.ts')));
    // a small server is a single file, called like the folder of its client
    const found = [...near, ...mentioning([nameOf(module), ...namesIn(nameOf(module))])];
    const own = basename(folder);
    // within a feature like that of all events, those of the outer folder know little of it
    return found.some((test) => test.includes(own)) ? found : [...found, ...mentioning(namesIn(own))];
  };
  const users = (of) => {
    const used = new RegExp(`['/](${of.map(nameOf).join('|')})(\\.ts)?'`);
    return modules.filter((file) => used.test(texts.get(file)));
  };
  return names.flatMap((name) => {
    if (!/[A-Z]/.test(name) && tests.some((test) => test.includes(name))) return [name];
    const seen = new Set();
    let found = modules.filter((file) => nameOf(file) === name);
    while (found.length) {
      const known = found.flatMap(about);
      if (known.length) return [...new Set(known)];
      for (const file of found) seen.add(file);
      found = users(found).filter((file) => !seen.has(file));
    }
    return [name];
  });
}
