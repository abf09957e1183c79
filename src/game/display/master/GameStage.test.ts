import { expect, test } from 'vitest';
import { DESIGN, stage } from '#engine';
import { GameStage } from './GameStage.ts';
import type { GameStageState } from './GameStageState.ts';
import { UILayer } from './UILayer.ts';

const game = new GameStage();
const TAKING_TURNS = ['map', 'module', 'main', 'float', 'tips', 'maploader', 'preloader', 'boot'] as const;

test.each<[state: GameStageState, shown: string, takesTaps: boolean]>([
  ['login', 'boot', true],
  ['preloading', 'preloader', true],
  ['maploading', 'maploader', true],
  ['lock', 'maploader', false],
  ['alert', 'maploader', true],
  ['login', 'boot', true],
  ['lockalert', 'boot', false],
  ['normal', 'map module main float tips boot', true],
])('after "%s" the player sees %s', (state, shown, takesTaps) => {
  game.setState(state);
  expect(TAKING_TURNS.filter((name) => game[name].visible).join(' ')).toBe(shown);
  expect(game.main.mouseEnabled !== false).toBe(takesTaps);
});

test('the interface stays between the notch and the bar of the device', () => {
  Object.assign(UILayer, { safeAreaTop: stage.height / 20, safeAreaBot: stage.height / 20 });
  game.main.onStageResize();
  const { y } = game.main.toGlobal({ x: 0, y: 0 });
  const { y: foot } = game.main.toGlobal({ x: 0, y: stage.height });
  expect(y).toBeCloseTo((DESIGN.height * 50) / 1100, 1);
  expect(foot - y).toBeCloseTo((DESIGN.height * 1000) / 1100, 1);
  Object.assign(UILayer, { safeAreaTop: 0, safeAreaBot: 0 });
});
