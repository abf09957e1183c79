/*
 * Buys packs on two tabs of the material store in each way there is, then lets a day pass to see
 * which limits start afresh. The free packs come first, as they clear the dots of the tabs.
 */
import { expect, test } from 'vitest';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { enterGame } from '../harness/index.ts';

test('packs are had for nothing, for diamonds and as a tier, each within its own period', async () => {
  const game = await enterGame({ level: 20, items: { [Coin.YB]: 200, [Coin.COLOR_DIAMOND]: 700 } });
  const pack = (name: string) => game.row('listRwds', name);
  game.managers.materialstoreManager.openPanel(1);
  await game.sees('炉边碎料');
  expect(game.hasDot('装备')).toBe(true);
  await game.tap('免费礼包');
  await game.obtained();
  expect([game.hasDot('英雄'), game.hasDot('装备')]).toEqual([true, false]);
  for (const target of ['英雄', '免费礼包']) await game.tap(target);
  await game.obtained();
  expect(game.hasDot('英雄')).toBe(false);
  await game.tap('装备');

  await pack('强化小包').tap('buy');
  await game.sees('是否花费120钻石购买强化小包？');
  await game.tap('确 定');
  await game.obtained();
  await pack('强化小包').tap('buy');
  await game.floats('钻石不足');
  await pack('精炼大包').tap('buy');
  await game.tap('btnSure');
  await game.obtained();
  // 200 less one small pack at 120 leaves 80, too little for the second. The large pack took 680
  // of the other coin.
  expect([game.wealth(Coin.YB), game.wealth(Coin.COLOR_DIAMOND)]).toEqual([80, 20]);

  await game.nextDay();
  const limits = game
    .rows('listRwds')
    .flat()
    .filter((text) => text.includes('限购'));
  // Only daily limits are renewed overnight: the first pack, used up for the week, stays at 0.
  expect(limits).toEqual(['每周限购：0次', '每日限购：3次', '每周限购：3次', '每周限购：1次', '每月限购：2次']);
});
