/*
 * Runs GridBox and EffBox on a headless stage that is emptied before each test. Tests change the
 * boxes, let pass move the engine's time on, and then compare places, visibility and motions.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { advance, Box, HBox, loader, stage, startHeadless } from '#engine';
import { EffBox } from './EffBox.ts';
import { GridBox } from './GridBox.ts';

startHeadless();
// This promise never settles, so loads stay pending and no result depends on a file.
loader.transport = () => new Promise(() => {});
beforeEach(() => stage.removeChildren());

const pass = (ms: number) => {
  // Time goes in steps of 10 ms, so that tweens and delayed calls run through their stages: 700
  // makes 70 steps.
  for (let left = ms; left > 0; left -= 10) advance(10);
};

/** Eight buttons, handed over from the last to the first. */
function entrances(): GridBox {
  const grid = stage.addChild(new GridBox());
  grid.width = 700;
  grid.Cols = [{ num: 6 }, { num: 6 }];
  // Children are added against the order of their tags, so the expected places come out only if
  // the tags decide.
  for (let i = 7; i >= 0; i--) {
    const button = new Box();
    button.size(80, 80);
    button.tag = String(i);
    button.name = `b${i}`;
    grid.addChild(button);
  }
  return grid;
}

const placeOf = (grid: GridBox, i: number) => {
  const { x, y, visible, alpha } = grid.getChild(`b${i}`)!;
  return [x, y, visible, alpha];
};

test('entrances stand in rows from the right, by their tags', () => {
  const grid = entrances();
  // The first stands at 700 - 80 = 620 and each next one 90 further left, so b5 is at 620 - 5 * 90
  // = 170. The seventh, b6, begins the second row at y 90.
  expect([0, 5, 6, 7].map((i) => placeOf(grid, i).slice(0, 2))).toEqual([
    [620, 0],
    [170, 0],
    [620, 90],
    [530, 90],
  ]);
  expect(grid.height).toBe(170);
  grid.getChild('b0')!.visible = false;
  expect(placeOf(grid, 1)[0]).toBe(620);
});

test('folded away, only those that stay come out again, and all come back', () => {
  const grid = entrances();
  grid.isPinned = ({ name }) => name === 'b3';
  grid.fold();
  pass(700);
  // The pinned b3 moves up to the first place, and one row is left, 80 high.
  expect([placeOf(grid, 3), placeOf(grid, 2)[2], grid.height]).toEqual([[620, 0, true, 1], false, 80]);
  grid.fold(false);
  pass(700);
  expect([placeOf(grid, 0), placeOf(grid, 3), placeOf(grid, 7), grid.height]).toEqual([
    [620, 0, true, 1],
    [350, 0, true, 1],
    [530, 90, true, 1],
    170,
  ]);
});

test('one that leaves while they are folded comes back whole, also while they are on their way', () => {
  const grid = entrances();
  grid.fold();
  pass(700);
  const button = grid.getChild('b1')!.removeSelf();
  grid.fold(false);
  pass(100);
  button.visible = true;
  grid.addChild(button);
  pass(700);
  expect([placeOf(grid, 1), placeOf(grid, 2), button.mouseEnabled]).toEqual([
    [530, 0, true, 1],
    [440, 0, true, 1],
    undefined,
  ]);
});

test('of several motions an effect goes on playing any', () => {
  const box = stage.addChild(new HBox());
  const random = vi.spyOn(Math, 'random').mockReturnValue(0);
  const { skEff } = box.addScript(EffBox, { effId: '1023', motion: 'a|b|c' });
  expect(skEff!.motion).toBe('a');
  // Of three motions 0.9 picks the last, as 0.9 * 3 = 2.7 falls to index 2.
  random.mockReturnValue(0.9);
  for (let i = 0; i < 3; i++) {
    skEff!.emit('stopped');
    pass(20);
    expect([skEff!.parent, skEff!.motion]).toEqual([box, 'c']);
  }
  random.mockRestore();
  expect(box.addScript(EffBox, { effId: '0' }).skEff).toBe(null);
});
