/*
 * Buys gold for diamonds in its window and checks the price, the uses left and the amount
 * received. The sums in the first test are chosen so that the diamonds run out just before the
 * uses do. The other tests cover fast taps at fixed places, and the two roads that lead into this
 * window and out of it, after which the numbers on view must be fresh.
 */
import { expect, test } from 'vitest';
import { GoldCmd } from '#features/gold/GoldCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { pay } from '../../world/server/game/kit/index.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { enterGame } from '../harness/index.ts';
import { middleOf, tapByHeart } from './byHeart.ts';

const GOLD_ITEM = 701003;
/** Whoever has paid for this has his small month card, and isn't told of it later. */
const MONTH_CARD = 2;

test('gold costs what is shown, also with the uses of a privilege, and all begins anew at noon', async () => {
  const game = await enterGame({ level: 10, items: { [Coin.YB]: 0 }, before: (player) => deliverPaid(player, 101) });
  pay(game.player!, [Coin.YB, 150]); // half of what came with the privilege
  await game.open(game.managers.goldManager);
  const offer = game.within('box1');
  // The four prices take 130 of the 150 diamonds, so 20 are left for what follows.
  for (const price of [20, 30, 40, 40]) {
    const [diamonds, gold] = [game.wealth(Coin.YB), offer.read('labCount')];
    expect(offer.read('labYb')).toBe(String(price));
    await offer.tap('btnGet');
    await game.tap('确 定');
    expect(await game.obtained()).toEqual([`金币×${gold}`]);
    expect(diamonds - game.wealth(Coin.YB)).toBe(price);
  }
  await offer.tap('btnGet');
  await game.floats('钻石不足');
  // Four of five uses are gone; the refused attempt must not take the last.
  expect(offer.read('labLeftCnt')).toBe('1');

  await game.skip(2 * 3_600_000);
  await game.until(() => offer.read('labLeftCnt') === '5', 'the refresh');
  // The 20 diamonds that were too few before are now exactly enough, which shows that the price
  // has started again at its lowest.
  await offer.tap('btnGet');
  await game.tap('确 定');
  await game.obtained();
  expect(game.wealth(Coin.YB)).toBe(0);
});

test('who buys by heart, and wants no more questions, gets what he has begun with, and not the dearest', async () => {
  const game = await enterGame({ level: 10, items: { [Coin.YB]: 5000 } });
  await game.open(game.managers.goldManager);
  const offer = game.within('box1');
  // Places are noted while each control is in view, because the later taps go to a spot on the
  // screen, whatever lies there by then.
  const buy = middleOf(offer.find('btnGet'));
  await offer.tap('btnGet');
  const agree = middleOf(game.find('btnSure'));
  // With this ticked no question comes any more, so the taps meant for its button may land on the
  // offers beneath.
  await game.tap('checkTips');
  await game.tap('btnSure');
  const thank = middleOf(game.find('btnConfirm'));
  await game.tap('btnConfirm');
  await tapByHeart(game, [buy, agree, thank], 3, 350, 400);
  const bought = game.sentOf(GoldCmd.EXCHANGE).map(({ index }) => index);
  // With a single purchase the next check would hold by itself, so it first has to be certain that
  // the fast taps did buy.
  expect(bought.length).toBeGreaterThan(1);
  expect(new Set(bought).size).toBe(1);
});

test('who is led here for want of gold finds it counted when he comes back', async () => {
  const game = await enterGame({ level: 40, items: { [Coin.GOLD]: 10 } });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  GetWayTip.getMe().openID(GOLD_ITEM);
  await game.sees('拥有10个');
  await game.row('listGetWay', '点金').tap('btnGoto');
  await game.within('box0').tap('btnGet');
  await game.obtained();
  await game.press('Escape');
  // The tip lay open under the gold window with its old 10; it has to show the new amount without
  // being opened again.
  await game.sees(`拥有${game.wealth(Coin.GOLD)}个`);
});

test('who is led from here to the privilege is back with its uses', async () => {
  const game = await enterGame({ level: 10, before: (player) => deliverPaid(player, MONTH_CARD) });
  await game.open(game.managers.goldManager);
  const before = Number(game.within('box1').read('labLeftCnt'));
  await game.tap('btnSP');
  await game.row('listItem', '点金特权').tap('btnBuy');
  await game.obtained();
  await game.tap('btnClose');
  // The count was read before the purchase, and the two uses of the privilege must show up in the
  // same window on the way back.
  expect(Number(game.within('box1').read('labLeftCnt'))).toBe(before + 2);
});
