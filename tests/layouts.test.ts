/*
 * Builds each generated screen on the stage of one running game and draws a frame with it; screens
 * that throw or stay without children are gathered by name, so that one run tells of all of them.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { basename, resolve } from 'node:path';
import { expect, test } from 'vitest';
import type { View } from '#engine';
import { enterGame } from './harness/index.ts';

const ROOT = resolve(import.meta.dirname, '..');
const GENERATED = 'src/gamePlay/ui/generated';

test('every screen builds from its layout', async () => {
  const game = await enterGame();
  const { defineViews, stage } = game.engine;
  // those of the gallery aren't part of the game
  defineViews(JSON.parse(readFileSync(resolve(ROOT, 'out/res/uiCfg/gallery.json'), 'utf8')));
  const complaints: string[] = [];
  const files = readdirSync(resolve(ROOT, GENERATED)).filter((file) => file.endsWith('.ts'));
  for (const name of files.map((file) => basename(file, '.ts'))) {
    // Takes the last screen away, also one that failed halfway, before the next is built.
    stage.removeChildren();
    try {
      const { [name]: Screen } = game.module<Record<string, new () => View>>(`${GENERATED}/${name}.ts`);
      const view = stage.addChild(new Screen!());
      await game.frame();
      if (!view.children.length) complaints.push(`${name} is empty`);
    } catch (error) {
      complaints.push(`${name}: ${error}`);
    }
  }
  expect(complaints).toEqual([]);
});
