import { expect, test } from 'vitest';
import { enterAsVeteran } from '../harness/index.ts';

test('a preview is watched to its end, asks for no result and leads back once', async () => {
  const game = await enterAsVeteran();
  const { combatChlgManager, previewInsField, mailManager } = game.managers;
  let called = 0;
  combatChlgManager!.reqPreviewIns(2101, mailManager, () => called++);
  await game.sees('第1/');
  game.engine.battleClock.scale = 5;
  await game.until(() => !previewInsField!.combating, 'the end');
  await game.sees('一键领取');
  expect([called, previewInsField!.isOpen, game.sentOf('7.12')]).toEqual([1, false, []]);
});
