// What the scripts of package.json start with. It needs nothing but Node: it installs what is missing first, so that every
// command works on a clean clone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join, resolve } from 'node:path';
import { findChromium } from './browser/chromium.mjs';
import { changedFiles, testsFor } from './check.mjs';

const ROOT = resolve(import.meta.dirname, '..');
/** How often a world's starter looks whether npm is still there, in ms. */
const PAUSE = 200;
const [command = 'start', ...args] = process.argv.slice(2);

// pictures are encoded in the threads of Node's pool, and by itself it has but four: one for each core, and some for whoever
// reads files meanwhile, such as a game that is played
process.env.UV_THREADPOOL_SIZE ??= String(availableParallelism() + 4);

const OPTIONS = { cwd: ROOT, stdio: 'inherit', shell: process.platform === 'win32' };

function run(program, ...rest) {
  const { status, error } = spawnSync(program, rest, OPTIONS);
  if (error) console.error(`${program} can't be started: ${error.message}`);
  if (status !== 0) process.exit(status ?? 1);
}

// whole clients come and go in some of these, and leave much that is soon forgotten: with more room it is swept up more seldom
const script = (file, ...rest) => run(process.execPath, '--max-semi-space-size=64', '--import', 'tsx', file, ...rest);
const bin = (name) => join(ROOT, 'node_modules/.bin', name);
const tool = (name, ...rest) => run(bin(name), ...rest);

/** Installs the packages when they are missing or others than the lock file names. */
function installPackages() {
  const wanted = createHash('sha1')
    .update(readFileSync(join(ROOT, 'package-lock.json')))
    .digest('hex');
  const mark = join(ROOT, 'node_modules/.installed');
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return;
  console.log('Installing packages …');
  // "npm ci" would first take away the packages that something else may be running with
  run('npm', 'install', '--no-save', '--no-audit', '--no-fund', '--loglevel=error');
  writeFileSync(mark, wanted);
}

/** For what opens a browser: it is installed where there is none, and who can't have it hears so before anything runs. */
function needBrowser() {
  try {
    process.env.CHROMIUM = findChromium({ install: true });
  } catch (error) {
    console.error(error.message);
    process.exit(1);
  }
}

/** Whatever can be found out without running the game: side by side, so that all that is amiss is told at once. */
async function inspect() {
  script('tools/pack/index.ts');
  const inspections = [
    [bin('tsc'), '--noEmit'],
    [bin('biome'), 'check', '--error-on-warnings'],
    [process.execPath, '--import', 'tsx', 'tools/imports/index.ts'],
  ].map(([program, ...rest]) => once(spawn(program, rest, OPTIONS), 'exit'));
  const found = await Promise.all(inspections);
  const [, [style]] = found;
  if (style !== 0) console.error('Form and the order of imports are mended by: npx biome check --write');
  if (found.some(([status]) => status !== 0)) process.exit(1);
}

/** Mends the form of what has changed and the order of its imports, and tells within a second what else its style lacks. */
function tidy() {
  const changed = changedFiles();
  if (!changed.length) return;
  const files = ['--files-ignore-unknown=true', '--no-errors-on-unmatched', ...changed];
  tool('biome', 'check', '--write', '--linter-enabled=false', ...files);
  tool('biome', 'check', '--error-on-warnings', ...files);
}

/** Runs a world until it ends. Who ends this process, in whatever way, means the world, which wants to close in order. */
function play(file) {
  // by the channel it hears when this process is gone
  const stdio = ['inherit', 'inherit', 'inherit', 'ipc'];
  const world = spawn(process.execPath, ['--import', 'tsx', file, ...args], { cwd: ROOT, stdio });
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => world.kill(signal));
  world.on('exit', (status) => process.exit(status ?? 1));
  // npm passes a signal on to its shell, which ends without a word
  const { ppid } = process;
  if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === ppid || world.kill(), PAUSE);
}

const commands = {
  /** Packs the world and plays the game against it. */
  start: () => play('tools/start.ts'),
  /** Serves the built game and a world for it, and nothing else. Building takes ten times the memory, which ends with its process. */
  host() {
    if (!existsSync(join(ROOT, 'out/site/index.html'))) commands.build();
    play('tools/host.ts');
  },
  freeze: () => script('tools/freeze.ts', ...args),
  /** Makes the client and its resources for a static host. */
  build() {
    script('tools/pack/index.ts');
    script('tools/build.ts');
  },
  pack: () => script('tools/pack/index.ts', ...args),
  /** The inspection, of what has changed first, and the tests in Node that these names stand for. */
  async check() {
    tidy();
    await inspect();
    if (args.length) tool('vitest', 'run', '--project', 'node', '--project', 'units', ...testsFor(args));
    else console.log('Nothing is amiss. To run tests as well, name them: npm run check -- mail');
  },
  /** Everything, the browser included. */
  async test() {
    needBrowser();
    await inspect();
    tool('vitest', 'run', ...args);
  },
  shot() {
    needBrowser();
    script('tools/shot/index.ts', ...args);
  },
  tree: () => script('tools/tree.ts', ...args),
  /** It reads the packed tables, and changes one of them. */
  sources() {
    script('tools/pack/index.ts');
    script('tools/sources.ts');
    script('tools/pack/index.ts');
  },
  month() {
    script('tools/pack/index.ts', 'tables');
    script('tools/month/index.ts', ...args);
  },
  tour() {
    if (args.includes('--pictures')) needBrowser();
    script('tools/tour/index.ts', ...args);
  },
  bench() {
    needBrowser();
    script('tools/pack/index.ts');
    script('tools/bench.ts', ...args);
  },
};

if (!(command in commands)) {
  console.error(`There is no command "${command}". There are: ${Object.keys(commands).join(', ')}`);
  process.exit(2);
}
installPackages();
await commands[command]();
