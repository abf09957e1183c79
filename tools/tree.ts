// Makes a second working tree beside this one, on a branch of its own, ready to run: `npm run tree -- ../corvane-mail`.
// It gets this one's packages and all that was packed here, so nothing is installed and nothing is drawn again.
import { execFileSync } from 'node:child_process';
import { constants, copyFileSync, cpSync, linkSync, mkdirSync, readdirSync, readlinkSync, symlinkSync } from 'node:fs';
import { basename, join, relative, resolve } from 'node:path';
import { alone } from './pack/alone.ts';
import { packWorld } from './pack/index.ts';

const ROOT = resolve(import.meta.dirname, '..');
/** What belongs to this tree alone: whatever knows its path or how old its sources are, and the lock. */
const OWN = /^(out\/cache\/(vite|vitest|translated|packing(\.\d+)?)|node_modules\/\.(vite|vite-temp|cache))$/;
const isOwn = (path: string) => OWN.test(relative(ROOT, path).replaceAll('\\', '/'));

/** Both trees share the files of the packages. Installing replaces those instead of writing into them, but for its own marks. */
function share(from: string, to: string): void {
  mkdirSync(to, { recursive: true });
  for (const entry of readdirSync(from, { withFileTypes: true })) {
    const [source, target] = [join(from, entry.name), join(to, entry.name)];
    if (entry.isDirectory()) {
      if (!isOwn(source)) share(source, target);
    } else if (entry.isSymbolicLink()) symlinkSync(readlinkSync(source), target);
    else if (entry.name.startsWith('.')) copyFileSync(source, target);
    else linkOrCopy(source, target);
  }
}

function linkOrCopy(source: string, target: string): void {
  try {
    linkSync(source, target);
  } catch {
    // the new tree lies on another disk
    copyFileSync(source, target);
  }
}

const folder = process.argv[2];
if (!folder) {
  console.error('Usage: npm run tree -- FOLDER');
  process.exit(2);
}
const tree = resolve(folder);
execFileSync('git', ['worktree', 'add', '-q', '-b', basename(tree), tree], { cwd: ROOT, stdio: 'inherit' });
share(join(ROOT, 'node_modules'), join(tree, 'node_modules'));

// what is wrong in this tree is none of the new one's business
await packWorld().catch(() => {});
await alone(join(ROOT, 'out/cache/packing'), console.log, async () => {
  const ignored = ['ls-files', '--others', '--ignored', '--exclude-standard', '--directory', 'src'];
  const generated = execFileSync('git', ignored, { cwd: ROOT, encoding: 'utf8' }).split('\n').filter(Boolean);
  for (const made of ['out/res', 'out/cache', ...generated]) {
    const options = { recursive: true, mode: constants.COPYFILE_FICLONE, filter: (path: string) => !isOwn(path) };
    cpSync(join(ROOT, made), join(tree, made), options);
  }
});
execFileSync(process.execPath, ['tools/run.mjs', 'pack'], { cwd: tree, stdio: 'inherit' });
console.log(`${tree} is ready, on the branch ${basename(tree)}.`);
