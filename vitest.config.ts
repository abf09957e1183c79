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
          server: { deps: { external: [/\/out\/cache\//] } },
        },
      },
    ],
  },
});
