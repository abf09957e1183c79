/*
 * Covers the museum: collectibles and their bonuses, prayers that run in a queue, a privilege that
 * offers tributes by itself, and hunts in the ruins. The tests enter through inMuseum with just
 * the items they need and play on from the museum's window. Bonuses are compared between the
 * client's managers and the server's own functions, and for taps that overlap a pending request
 * the server's answers are delayed or the taps are not awaited.
 */
import { expect, test } from 'vitest';
import { SummonCmd } from '#features/summon/SummonCmd';
import { collection } from '../../world/server/game/collection.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { Coin, did, give } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

const [MATCH, RECEIPT, GLUE, BREAD, GILDED_COMPASS] = [200001, 200009, 300023, 200101, 320061];
const HOUR = 3_600_000;

/**
 * The numbers of items decide how far a test can go, so the refusals for want of something depend
 * on them exactly.
 */
async function inMuseum(items: Record<number, number>) {
  const game = await enterGame({ level: 60, items });
  await game.open(game.managers.collectionManager);
  return game;
}

test('fragments make a collectible, its stars raise the idle income, and its popups follow', async () => {
  const game = await inMuseum({ [MATCH]: 30, [GLUE]: 5 });
  const museum = game.managers.collectionManager;
  expect(game.texts).toEqual(expect.arrayContaining(['可合成', '收集数量：0/12']));
  await game.row('list1', '第一根火柴').tap();
  await game.tap('btnUp');
  await game.sees('培养上限：1/5');
  await game.tap('btnUp');
  // This tap isn't awaited, so the next one falls while the request is still under way. The popup
  // has to end at the next stage's 0/20, and a further tap is refused.
  game.tap('btnUp');
  await game.tap('btnUp');
  await game.sees('0/20');
  await game.tap('btnUp');
  await game.floats('不足');
  await game.press('Escape');
  await game.sees('培养上限：2/5');
  // The bonus is worked out on both sides, and client and server have to agree on 200.
  expect([museum.getSpecialValueByType(1), collection.huntBonus!(game.player!, 1)]).toEqual([200, 200]);
});

test("a collectible's task strengthens heroes step by step, up to its limit", async () => {
  const game = await inMuseum({ [RECEIPT]: 20 });
  const player = game.player!;
  await game.row('list1', 0).tap();
  await game.tap('btnUp');
  const powers = [];
  // The first pass gives the starting power, 30 reach the limit of the task, and 5 more change
  // nothing: the third power equals the second. The client's figure has to agree with the server's
  // after each.
  for (const count of [0, 30, 5]) {
    did(player, 'cameIn', { count });
    await game.settle();
    powers.push(powerOf(player));
    expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(player));
  }
  expect([powers[1]! > powers[0]!, powers[2]]).toEqual([true, powers[1]]);
});

test('prayers run one after the other, and are collected hours later', async () => {
  const game = await inMuseum({ [BREAD]: 1 });
  const lattice = (index: number) => game.row('listPray', index);
  await game.tap('祈愿');
  await lattice(2).tap();
  await game.floats('祈愿等级2解锁');
  const { faults } = game.world.game;
  // Answers now take 500 ms. After the 300 ms below the client still doesn't know whether its
  // tribute was taken, and a tap on the same lattice must not offer another.
  faults.delay = 500;
  await lattice(1).tap();
  game.tap('btnSelect');
  await game.pass(300);
  // until he hears that it is taken, it offers no tributes again
  await lattice(1).tap();
  await game.pass(1000);
  faults.delay = 0;
  await lattice(0).tap();
  // he had none left, and the open list hears of another
  give(game.player!, [BREAD, 1]);
  await game.settle();
  await game.tap('btnSelect');
  // Just one prayer runs at a time: the later one waits, though its lattice comes first in the
  // row.
  expect([lattice(0).read('labTime'), lattice(1).read('labTime')]).toEqual([
    '等待中',
    expect.stringMatching(/^0[01]:/),
  ]);
  expect(game.hasDot('祈愿')).toBe(false);

  await game.skip(HOUR);
  await game.pass(1500);
  // The waiting prayer began when the other ended, about an hour after the start, so close to a
  // full hour is left to it.
  expect([lattice(0).read('labTime'), lattice(1).read('labTime')]).toEqual([expect.stringMatching(/^00:59/), '可领取']);
  expect(game.hasDot('祈愿')).toBe(true);
  await lattice(1).tap();
  expect(await game.obtained()).toContain('藏品胶水×2');
});

test('with its privilege, a tribute is offered by itself as soon as the player has one', async () => {
  const game = await inMuseum({ [BREAD]: 0, [Coin.YB]: 2000 });
  await game.tap('祈愿');
  await game.tap('imgPrivilege');
  await game.row('listItem', '【供奉特权】').tap('btnBuy');
  await game.tap('确 定');
  await game.obtained();
  await game.press('Escape');
  await game.tap('藏品');
  await game.tap('btnShop');
  await game.pass(500);
  await game.row('listItem', '隔夜面包').tap('labName');
  await game.tap('btnBuy');
  await game.obtained();
  await game.press('Escape');
  await game.tap('祈愿');
  expect(game.row('listPray', 0).read('labTime')).toMatch(/^0[01]:/);
  // The bread has gone straight into the free lattice when it was bought. None is left in the bag,
  // and the prayer is already running.
  expect(game.bag[BREAD]).toBeUndefined();
});

test('the ruins take one hunt at a time, and a bulk hunt draws as many as its button says', async () => {
  const game = await inMuseum({ [GILDED_COMPASS]: 1, [Coin.YB]: 1200 });
  await game.tap('btnTurn');
  await game.tap('btnExtract1');
  await game.tap('btnExtract1');
  // The second tap on the same button sends no request while the first hunt is still being shown.
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(1);
  await game.obtained();

  game.managers.ruinsManager.view.checkCrazy.selected = true;
  // The box was set on the view itself, not by a tap, so the buttons have to be redrawn before
  // their new text can be tapped.
  game.managers.ruinsManager.redraw();
  await game.pass(100);
  await game.tap('探宝2次');
  await game.tap('btnConfirm'); // it takes diamonds
  await game.obtained();
  // Two hunts cost 1000 of the 1200 diamonds. The 200 left don't pay for another, so the button
  // falls back to a single hunt, which is then refused.
  expect([game.wealth(Coin.YB), game.read('labResCnt')]).toEqual([200, '18']);
  expect(game.read('btnExtract2')).toBe('探宝1次');
  await game.tap('btnExtract2');
  await game.floats('不足');
});
