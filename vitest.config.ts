import { availableParallelism } from 'node:os';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';
import packageJson from './package.json' with { type: 'json' };
import { clientImports } from './tests/harness/clientImports.ts';
import { translated, WORLD } from './tests/harness/translated.ts';
import { launchOptions } from './tools/browser/chromium.mjs';
import { pixiForNode } from './tools/renderer/forNode.ts';

// Controls behave alike in Node and in a browser: their tests run in both.
const CONTROLS = 'src/engine/{controls,display,input,load,skeleton,sound,text,time,view}/**/*.test.ts';

// A limit only ends what hangs: on a busy machine everything takes ten times as long.
const patience = { testTimeout: 180_000, hookTimeout: 180_000, expect: { poll: { timeout: 90_000 } } };

/** It plays with the modules themselves, as a unit's own tests do. */
const CONNECTION = 'tests/connection.test.ts';

/** Small files that take long, by their length. Where no earlier run tells so, they would begin last, and all would wait for them. */
const LONG = [
  '/build.test.ts',
  '/startup.test.ts',
  '/guideReloads.test.ts',
  '/tour.test.ts',
  '/chapionship.test.ts',
  '/csChapion.test.ts',
  '/abysm.test.ts',
  '/gallery.test.ts',
  '/Tournament.test.ts',
  '/captain.test.ts',
  '/month.test.ts',
  '/layouts.test.ts',
  '/connection.test.ts',
];

class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await super.sort(files);
    const placeOf = ({ moduleId }: TestSpecification) => {
      const place = LONG.findIndex((name) => moduleId.endsWith(name));
      return place < 0 ? LONG.length : place;
    };
    return [...new Set(sorted.map(({ project }) => project))].flatMap((project) =>
      sorted.filter((one) => one.project === project).sort((a, b) => placeOf(a) - placeOf(b)),
    );
  }
}

/** Where the test runner keeps what it has translated, once for all runs. */
const fsModuleCachePath = 'out/cache/vitest';
const experimental = { fsModuleCache: true, fsModuleCachePath };

/** What is kept there is plain JavaScript. */
const server = { deps: { external: [/\/out\/cache\//] } };

const inNode = {
  plugins: [clientImports()],
  resolve: { alias: { 'pixi.js': pixiForNode() } },
  test: {
    ...patience,
    experimental,
    server,
    execArgv: [
      // A client that starts makes much that is soon forgotten, and a process has several at once: with this room from the
      // beginning, little is swept up before its time.
      '--min-semi-space-size=128',
      '--max-semi-space-size=128',
      '--initial-old-space-size=1500',
      // there is a process for each core: those that also sweep up in several threads only wait for each other
      '--no-parallel-scavenge',
      // each client has classes of its own, for which code that was optimized for the last one is of no use: so only what
      // runs very often is worth that
      '--interrupt-budget=1000000',
    ],
  },
};

export default defineConfig({
  test: {
    silent: 'passed-only',
    globalSetup: 'tests/harness/prepare.ts',
    // it also notes there for which packages that was. Elsewhere the note would outlast what it is about, and each run would
    // take its translations away from those that still go on
    experimental: { fsModuleCachePath },
    sequence: { sequencer: LongestFirst },
    // one for each core: some always wait for a browser
    maxWorkers: availableParallelism(),
    projects: [
      {
        ...inNode,
        plugins: [...inNode.plugins, translated()],
        test: {
          ...inNode.test,
          name: 'node',
          include: ['{tests,tools,world}/**/*.test.ts'],
          exclude: ['tests/browser/**', CONNECTION],
          // Each client has modules of its own, and a world keeps everything with its server. So these share a few processes: a
          // new one would read the tables, compile the client and warm up again for every file.
          isolate: false,
          setupFiles: ['tests/harness/each.ts'],
        },
      },
      {
        ...inNode,
        plugins: [...inNode.plugins, translated(WORLD)],
        test: {
          ...inNode.test,
          name: 'units',
          include: ['src/**/*.test.ts', CONNECTION],
          // These share them as well, and load the client's modules anew: a new process takes longer for that than most tests.
          isolate: false,
          setupFiles: ['tests/harness/fresh.ts'],
        },
      },
      {
        // a package that is met only on the way would load the page anew, in the middle of a test
        optimizeDeps: { include: Object.keys(packageJson.dependencies) },
        test: {
          ...patience,
          name: 'controls',
          include: [CONTROLS],
          setupFiles: ['tests/browser/start.ts'],
          isolate: false,
          browser: {
            enabled: true,
            // one page for all, beside the other tests
            fileParallelism: false,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      // What only a real browser shows; each test opens its own. They run beside the others, since they wait a lot.
      {
        plugins: [translated()],
        test: {
          ...patience,
          name: 'browser',
          include: ['tests/browser/**/*.test.ts'],
          experimental,
          server,
          // a new process would load the world's server for every file
          isolate: false,
        },
      },
    ],
  },
});
