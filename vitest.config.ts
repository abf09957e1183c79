import { defineConfig } from 'vitest/config';
import { pixiForNode } from './tools/pixi.ts';

export default defineConfig({
  test: {
    projects: [
      {
        resolve: { alias: { 'pixi.js': pixiForNode() } },
        test: {
          name: 'node',
          include: ['{src,tools,world,tests}/**/*.test.ts'],
          exclude: ['tests/browser/**'],
          server: { deps: { external: [/\/out\/cache\//] } },
        },
      },
      // what only a real browser shows; each test opens its own
      { test: { name: 'browser', include: ['tests/browser/**/*.test.ts'] } },
    ],
  },
});
