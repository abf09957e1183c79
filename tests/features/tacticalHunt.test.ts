/*
 * Plays the treasure hunt on the tactics tab of the turntable: free draws, tens, bulk draws, a
 * milestone and packs. Each test enters through one helper with its own bag, draws, and checks the
 * things shown against the counter, the maps and the diamonds left. Several tap during an open
 * answer or show, where a second draw must neither be sent nor hide the first one's things.
 */
import { expect, test } from 'vitest';
import { SummonCmd } from '#features/summon/SummonCmd';
import { Coin, tally } from '../../world/server/game/kit/index.ts';
import { setVip } from '../../world/server/game/role.ts';
import { enterGame } from '../harness/index.ts';

const [MAP, INK] = [300022, 381000];

async function atHunt(items: Record<number, number>) {
  // VIP 8 is set before the player enters, so the page is built with it.
  const game = await enterGame({ level: 80, items, before: (player) => setVip(player, 8) });
  game.managers.turnTableManager.openByIndex(4);
  await game.sees('累计探宝');
  return game;
}

test('the free draw, ten with items and their milestone; the wheel is back on its own tab', async () => {
  const game = await atHunt({ [MAP]: 10 });
  await game.tap('免费一次');
  await game.tap('btnExtract1'); // while it plays
  expect(await game.obtained()).toHaveLength(1);
  // The tap during the show sent nothing, and the free draw cost no map.
  expect([game.sentOf(SummonCmd.REQ_SUMMON).length, game.bag[MAP]]).toEqual([1, 10]);
  await game.tap('探宝10次');
  await game.sees('/9000'); // no map is left: another ten would take diamonds
  await game.obtained();
  // The free draw and the ten make 11; the dot is for the milestone that can now be claimed.
  expect([game.read('labVal'), game.read('labResCnt'), game.hasDot('战术')]).toEqual(['11/100', '0', true]);
  expect(tally(game.player!, 'summoned'), 'draws that count as summoned heroes').toBe(0);
  const ink = game.bag[INK] ?? 0;
  await game.row('listRwd', 0).tap();
  await game.obtained();
  expect([game.bag[INK], game.hasDot('战术')]).toEqual([ink + 200, false]);
  await game.tap('幸运转盘');
  await game.sees('寻宝一次');
  await game.seesNo('累计探宝');
});

// The last two columns are the draws made and the diamonds left. Seven maps leave the diamonds
// alone; 12,500 pay for 12 at 1000 each and leave 500; 50,000 would pay for 50, but the day allows
// 30, so 20,000 stay.
test.each([
  ['items', { [MAP]: 7, [Coin.YB]: 50_000 }, 7, 50_000],
  ['diamonds', { [MAP]: 0, [Coin.YB]: 12_500 }, 12, 500],
  ['diamonds, up to the limit of the day', { [MAP]: 0, [Coin.YB]: 50_000 }, 30, 20_000],
])('a bulk draw with %s makes as many draws as its button says', async (_, items, count, diamonds) => {
  const game = await atHunt(items);
  await game.tap('checkCrazy');
  await game.tap(`探宝${count}次`);
  if (!items[MAP]) await game.tap('btnConfirm');
  await game.obtained();
  expect([game.read('labVal'), game.wealth(Coin.YB)]).toEqual([`${count}/100`, diamonds]);
});

test('while a draw waits for its answer there is no other, whose things would hide what it brought', async () => {
  const game = await atHunt({ [MAP]: 10 });
  game.world.game.faults.delay = 500;
  game.tap('免费一次');
  // One frame lets the first draw go out, while its answer is still 500 away.
  await game.frame();
  game.tap('探宝10次');
  await game.floats('操作过于频繁');
  expect(await game.obtained()).toHaveLength(1);
  await game.tap('探宝10次');
  expect(await game.obtained()).toHaveLength(10);
});

test('who hurries on to the next page sees what he has drawn before he draws there', async () => {
  const game = await atHunt({ [MAP]: 0 });
  await game.tap('免费一次');
  await game.tap('宝石');
  // This tap draws nothing yet, as the things of the first page come up instead; only the next one
  // draws here.
  await game.tap('免费一次');
  expect((await game.obtained()).join()).toMatch(/阵图/);
  await game.tap('免费一次');
  expect((await game.obtained()).join()).not.toMatch(/阵图/);
});

test('its packs bring tickets, and are limited by the day', async () => {
  const game = await atHunt({ [MAP]: 0, [Coin.COLOR_DIAMOND]: 2000 });
  await game.tap('btnGift');
  await game.row('listGift', '探宝大包').tap('buy');
  await game.tap('确 定');
  await game.obtained();
  const left = () => game.row('listGift', '探宝大包').texts.join();
  const soldOut = left();
  expect(game.bag[MAP]).toBe(10);
  await game.nextDay();
  await game.tap('btnGift');
  // The row's text was taken when the pack had been bought, so any change shows that the new day
  // has reset it.
  expect(left()).not.toBe(soldOut);
});
