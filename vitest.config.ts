import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './tools/chromium.mjs';
import { pixiForNode } from './tools/pixi.ts';

// Controls behave alike in Node and in a browser: their tests run in both.
const CONTROLS = 'src/engine/{controls,display,input,load,skeleton,sound,text,time,view}/**/*.test.ts';

export default defineConfig({
  test: {
    silent: 'passed-only',
    projects: [
      {
        resolve: { alias: { 'pixi.js': pixiForNode() } },
        test: {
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
            provider: playwright({
              launchOptions: {
                // asked for when it is started: without a browser the others still run
                get executablePath() {
                  return findChromium();
                },
                args: ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
              },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      // what only a real browser shows; each test opens its own
      {
        test: {
          name: 'browser',
          sequence: { groupOrder: 2 },
          include: ['tests/browser/**/*.test.ts'],
          testTimeout: 60_000,
        },
      },
    ],
  },
});
