/*
 * Drives one GameStage through its states, its open layers, the safe area and the debug text. The
 * tests share that object, the stage and the framework, so their order counts.
 */
import { expect, test } from 'vitest';
import { DESIGN, Label, stage } from '#engine';
import { Framework } from '#vesk/framework/Framework';
import { GameStage } from './GameStage.ts';
import type { GameStageState } from './GameStageState.ts';
import { UILayer } from './UILayer.ts';

const game = new GameStage();
const TAKING_TURNS = ['map', 'module', 'main', 'float', 'tips', 'maploader', 'preloader', 'boot'] as const;

// Each row starts from the state that the row before it left. Locking and alerting change no
// layer, so `maploader` stays visible; `boot` stays in the last row because only preloading hides
// it.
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

test('only some layers are given out by name', () => {
  // `preloader` finds the layer whose own name is `perloader`. `sky` is a layer but not an open
  // one, and `tip` is merely the name that the `tips` layer carries.
  const names = ['preloader', 'sky', 'tip', 'state'].map((name) => game.getUIPoint(name)?.name);
  expect(names).toEqual(['perloader', undefined, undefined, undefined]);
});

test('the interface stays between the notch and the bar of the device', () => {
  const page = { width: DESIGN.width / 2, height: DESIGN.height / 2 };
  stage.fit(page.width, page.height);
  // Each bar takes a twentieth of the page: for 1000 they are 50 each, so the total is 1100 and
  // the layer shrinks to 1000/1100.
  Object.assign(UILayer, { safeAreaTop: page.height / 20, safeAreaBot: page.height / 20 });
  game.main.onStageResize();
  const { y } = game.main.toGlobal({ x: 0, y: 0 });
  const { y: foot } = game.main.toGlobal({ x: 0, y: stage.height });
  expect(y).toBeCloseTo((DESIGN.height * 50) / 1100, 1);
  expect(foot - y).toBeCloseTo((DESIGN.height * 1000) / 1100, 1);
  // These are static and count for every UILayer, so they are put back.
  Object.assign(UILayer, { safeAreaTop: 0, safeAreaBot: 0 });
});

test('in debug mode Ctrl+C shows the last hundred things that the client told its developers', () => {
  const press = () => stage.emit('keydown', { key: 'c', ctrlKey: true });
  // Debug mode is still off, so the keys do nothing.
  press();
  expect(game.debug.children).toHaveLength(0);
  Framework.getInstance().isDebug = true;
  press();
  for (let i = 1; i <= 101; i++) game.debugInfo(`line ${i}`);
  // The debug text holds its ground first and its panel second; the label is looked for by type
  // within the panel.
  const label = game.debug.children[0]!.children[1]!.children.find((one) => one instanceof Label)!;
  expect(label.text.split('\n')).toHaveLength(100);
  expect(label.text).toMatch(/^line 2 clientVer:53\n/);
  press();
  expect(game.debug.children).toHaveLength(0);
});
