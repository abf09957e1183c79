import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { clientImports } from './tests/harness/clientImports.ts';
import { launchOptions } from './tools/chromium.mjs';
import { pixiForNode } from './tools/pixi.ts';

// Controls behave alike in Node and in a browser: their tests run in both.
const CONTROLS = 'src/engine/{controls,display,input,load,skeleton,sound,text,time,view}/**/*.test.ts';

// A limit only ends what hangs: on a busy machine everything takes ten times as long.
const patience = { testTimeout: 180_000, hookTimeout: 180_000, expect: { poll: { timeout: 90_000 } } };

export default defineConfig({
  test: {
    silent: 'passed-only',
    globalSetup: 'tests/harness/prepare.ts',
    projects: [
      {
        plugins: [clientImports()],
        resolve: { alias: { 'pixi.js': pixiForNode() } },
        test: {
          ...patience,
          name: 'node',
          // sources are translated once, not in each run
          experimental: { fsModuleCache: true, fsModuleCachePath: 'out/cache/vitest' },
          include: ['{src,tools,world,tests}/**/*.test.ts'],
          exclude: ['tests/browser/**'],
          server: { deps: { external: [/\/out\/cache\//] } },
        },
      },
      {
        optimizeDeps: { include: ['pixi.js', '@tweenjs/tween.js', 'fast-xml-parser', 'fflate'] },
        test: {
          ...patience,
          name: 'controls',
          sequence: { groupOrder: 1 },
          include: [CONTROLS],
          setupFiles: ['tests/browser/start.ts'],
          isolate: false,
          fileParallelism: false,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      // what only a real browser shows; each test opens its own
      {
        test: {
          ...patience,
          name: 'browser',
          sequence: { groupOrder: 2 },
          include: ['tests/browser/**/*.test.ts'],
        },
      },
    ],
  },
});
