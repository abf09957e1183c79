import { expect, test } from 'vitest';
import { advance, Shape, Sprite, stage, startHeadless } from '#engine';

startHeadless();

test('a box is as large as what it holds', () => {
  const box = new Sprite();
  stage.addChild(box).addChild(new Shape()).pos(5, 5).rect(0, 0, 10, 20, '#f00');
  advance(16);
  expect([box.width, box.height]).toEqual([15, 25]);
});
