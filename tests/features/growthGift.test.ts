/*
 * Follows the growth packs of heroes and the custom pack from their opening to their end. Heroes,
 * levels and payments are set on the server, while claims, purchases and choices go through the
 * windows. Time is skipped to just before a limit and then past it, so that both sides of the
 * limit are seen. obstacleTo gives the server's view of whether something may be bought, with 0
 * for yes.
 */
import { expect, test } from 'vitest';
import { GrowthGiftCmd } from '#features/growthGift/GrowthGiftCmd';
import { giveHero } from '../../world/server/game/card/index.ts';
import { DAY } from '../../world/server/game/kit/index.ts';
import { deliverPaid, obstacleTo } from '../../world/server/game/recharge/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterGame } from '../harness/index.ts';

const [GROWTH, CONTEST] = [151, 308];
/**
 * The two ids are the same hero at five and at seven stars, and the tiers are the goods for sale
 * in his pack; the second is refused until the seven-star hero has been won.
 */
const XIYUE = { five: 210105, seven: 210107, tiers: [15101, 15102] };
const LAOMAO = 210205;

test('a new hero brings his pack, which grows with his stars and ends after a month', async () => {
  const game = await enterGame({ level: 12, args: { recharge: 'true' }, before: (player) => deliverPaid(player, 6) });
  const player = game.player!;
  const { activityManager, wonderfulActManager } = game.managers;
  expect(activityManager!.isActOpen(GROWTH)).toBe(false);
  giveHero(player, XIYUE.five);
  await game.settle();
  wonderfulActManager!.openByType(GROWTH);
  await game.sees('每个英雄终生只能激活1次');
  expect(obstacleTo(player, XIYUE.tiers[1]!)).not.toBe(0);
  await game.row('listItem', '5星').row('listFree', 0).tap('ctn');
  expect(await game.obtained()).toEqual(['钻石×100']);
  await game.tap('68元');
  // A pack that has been bought can't be bought again, so the obstacle that appears is the sign
  // that the payment has arrived.
  await game.until(() => obstacleTo(player, XIYUE.tiers[0]!) !== 0, 'the purchase');

  giveHero(player, XIYUE.seven);
  expect(obstacleTo(player, XIYUE.tiers[1]!)).toBe(0);
  // One minute is left of the thirty days; the two minutes skipped further down lead past the end.
  await game.skip(30 * DAY * 1000 - 60_000);
  expect([wonderfulActManager!.isOpen, activityManager!.isActOpen(GROWTH)]).toEqual([false, true]);
  // who reads another page meanwhile stays there
  wonderfulActManager!.openByType(CONTEST);
  await game.sees('点金大赛');
  await game.skip(120_000);
  expect(activityManager!.isActOpen(GROWTH)).toBe(false);
  await game.seesNo('成长礼包');
  // The tab that vanishes may shift the others, so the text of the selected row is compared and
  // not its index.
  expect(game.row('listTab', wonderfulActManager!.actList.selectedIndex).texts).toContain('点金大赛');
  await game.press('Escape');
  giveHero(player, XIYUE.five);
  // The hero has had his one activation, so winning him again must not bring the pack back.
  expect(obstacleTo(player, XIYUE.tiers[1]!)).not.toBe(0);

  // the free reward of the second step
  await game.nextDay();
  await game.open(game.managers.mailManager);
  const forgotten = game.rows('listMail').flat();
  // The five-star reward was claimed above, so exactly one letter is due, for the seven-star one.
  expect(forgotten.filter((text) => text === '成长礼包奖励补发')).toHaveLength(1);
});

test('a hero who was won before there were packs brings his when they open', async () => {
  const game = await enterGame({ level: 9, before: (player) => giveHero(player, XIYUE.five) });
  expect(game.managers.activityManager.isActOpen(GROWTH)).toBe(false);
  // Nothing is won at this moment, so the opening itself has to look through the heroes who are
  // already there.
  setLevel(game.player!, 10);
  await game.settle();
  expect(game.managers.activityManager.isActOpen(GROWTH)).toBe(true);
});

test('the battle of a hero leads back to his pack', async () => {
  const game = await enterGame({ level: 12 });
  for (const hero of [XIYUE.five, LAOMAO]) giveHero(game.player!, hero);
  await game.settle();
  const { wonderfulActManager } = game.managers;
  wonderfulActManager!.openByType(GROWTH);
  await game.sees('每个英雄终生只能激活1次');
  // The second hero is chosen on purpose: a window that forgot the choice would come back with
  // index 0.
  await game.row('listOpt', 1).tap();
  await game.tap('btnPreview');
  await game.until(() => !wonderfulActManager!.isOpen, 'the battle');
  // The battle gets up to 120 seconds, in steps of one. If the window hasn't come back by then the
  // loop just ends, and the next check fails.
  for (let waited = 0; waited < 120 && !wonderfulActManager!.isOpen; waited++) await game.pass(1000);
  expect(game.find('listOpt')).toMatchObject({ selectedIndex: 1 });
});

test('the hero of the custom pack is chosen, locked for good, and then pays by his stars', async () => {
  const game = await enterGame({ level: 12, before: (player) => void giveHero(player, XIYUE.seven) });
  await game.tap('btnCharge');
  await game.tap('定制');
  await game.tap('btnLockCus');
  // Locking is for good, so it is refused while no hero has been chosen.
  await game.floats('请先选中需要定制的英雄');
  await game.tap('imgSelectedHero');
  expect(game.find('btnConfirm')).toMatchObject({ disabled: true });
  await game.row('listType', 1).tap();
  await game.row('listFmt', 1).tap();
  await game.tap('btnConfirm');
  await game.tap('btnLockCus');
  await game.tap('确 定');
  // The lock names the hero without regard to his stars: 2101 is 210107 without its last two
  // digits.
  expect(game.sentOf(GrowthGiftCmd.REQ_CUS_LOCK)).toMatchObject([{ heroType: 2101 }]);
  await game.seesNo('更 换');
  expect(game.hasDot('growUpBtn')).toBe(true);
  await game.row('listItem', '7星').row('listFree', 0).tap('ctn');
  expect(await game.obtained()).toEqual(['进阶石×200']);
  await game.row('listItem', '8星').row('listFree', 0).tap('ctn');
  // The hero has seven stars, so the tap on the eight-star reward must stop in the client; the one
  // request is that of the claim before.
  expect(game.sentOf(GrowthGiftCmd.REQ_CUS_HEROPACKS_PRIZE)).toHaveLength(1);

  // of all the cards that the packs could have brought, only his is still for sale
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  const [HIS_CARD, ANOTHER] = [2101050, 2102050];
  for (const [card, seen] of [
    [HIS_CARD, '前 往'],
    [ANOTHER, '目前没有出售'],
  ] as const) {
    GetWayTip.getMe().openID(card);
    await game.settle();
    expect(game.row('listGetWay', '充值与礼包').texts).toContain(seen);
  }
  await game.press('Escape');

  // what wasn't claimed in its sixty days no longer asks for it
  await game.press('Escape');
  await game.press('Escape');
  // As with the thirty days above, the dot is looked at a minute before the end and again a minute
  // after it.
  await game.skip(60 * DAY * 1000 - 60_000);
  await game.open(game.managers.rechargeFrame);
  expect(game.hasDot('growUpBtn')).toBe(true);
  await game.skip(120_000);
  expect(game.hasDot('growUpBtn')).toBe(false);
});
