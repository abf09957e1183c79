/*
 * Plays the purchase and claiming of funds through the window itself, by labels and button names,
 * and checks what is shown, what was received and what the recharge counter gained. The price paid
 * is judged by the difference of two readings where month cards were delivered before, as these
 * come through the recharge too. nextDay and skip move the clock on, and what was left unclaimed
 * when a fund ran out is then looked for in the mail.
 */
import { expect, test } from 'vitest';
import { FundCmd } from '#features/fund/FundCmd';
import { Coin, countOf, DAY, type Player } from '../../world/server/game/kit/index.ts';
import { deliverPaid, obstacleTo } from '../../world/server/game/recharge/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterGame } from '../harness/index.ts';

const args = { recharge: 'true' };
const INDULGENCE = { usual: 24006, discount: 24007 };
/** Enough to make both month cards active. */
const withMonthCards = (player: Player) => deliverPaid(player, 6);
/**
 * The counter runs in hundredths of the price shown: a purchase at 68元 raises it by 6,800.
 */
const paid = (player?: Player) => countOf(player!, Coin.RECHARGED_YB) / 100;

async function openFund(game: Awaited<ReturnType<typeof enterGame>>, tab?: string) {
  await game.tap('btnCharge');
  await game.tap('btnFund');
  if (tab) await game.tap(tab);
}

test('the level fund pays for levels before the purchase and for skipped ones, and then goes on to its next round', async () => {
  const game = await enterGame({ level: 16, args, before: withMonthCards });
  await openFund(game);
  expect(game.row('listItem', 0).find('btnGet')).toMatchObject({ disabled: true });
  expect(game.hasDot('btnFund')).toBe(false);
  const before = paid(game.player);
  await game.tap('68元');
  await game.sees('已购买');
  expect(paid(game.player) - before).toBe(68);
  expect(game.hasDot('btnFund')).toBe(true);

  game.row('listItem', '等级达到15级').tap('btnGet');
  // The tap above isn't awaited, so this one falls on the same row before the first is dealt with.
  // The lists below must match in length too, which proves one reward and one request.
  await game.row('listItem', '等级达到15级').tap('btnGet');
  expect(await game.obtained()).toEqual(['钻石×680']);
  expect(game.sentOf(FundCmd.REQ_FUND)).toMatchObject([{ fundID: 1, progress: 2 }]);
  expect([game.read('labGetRes'), game.read('labGetLastRes')]).toEqual(['680', '6120']);

  setLevel(game.player!, 50);
  const later = await enterGame({ world: game.world });
  await openFund(later);
  await later.row('listItem', '等级达到50级').tap('btnGet');
  expect(await later.obtained()).toEqual(['钻石×1360']);
  // Unlike the row's button this names no progress and takes whatever is open: of the 6,120 left
  // above, 1,360 went at level 50, and the other 4,760 end the round.
  later.managers.fundMain.request(FundCmd.REQ_FUND, { fundID: 1 }, FundCmd.MSG_FUND_INFO);
  expect(await later.obtained()).toEqual(['钻石×4760']);
  expect([later.read('labRound'), later.read('btnBuy')]).toEqual(['第2期', '98元']);
});

test('a daily fund takes the month card, is cheaper in its first days, and pays the days that were skipped', async () => {
  const game = await enterGame({ level: 10, args });
  const player = game.player!;
  await openFund(game, '畅享');
  expect(game.find('btnBuy')).toMatchObject({ disabled: true, label: '98元' });
  expect(obstacleTo(player, INDULGENCE.discount)).not.toBe(0);

  withMonthCards(player);
  await game.obtained();
  await game.sees('月卡激活');
  await game.press('Escape');
  await game.press('Escape');
  await game.skip(2 * DAY * 1000);
  // After two days the discount is still open and the usual price closed; one day later it is the
  // other way round, and the button asks 128元 instead of 98元.
  expect([obstacleTo(player, INDULGENCE.discount), obstacleTo(player, INDULGENCE.usual) > 0]).toEqual([0, true]);
  await game.nextDay();
  await game.loseLine();
  await openFund(game, '畅享');
  await game.seesNo('原价');
  const before = paid(player);
  await game.tap('128元');
  await game.sees('4天');
  expect(paid(player) - before).toBe(128);
  await game.row('listRwd', '第2天').tap();
  expect(await game.obtained()).toEqual(['钻石×300', '召唤券×2', '进阶石×120', '一坛子历练×2']);
  expect(game.hasDot('btnFund')).toBe(false);

  await game.skip(27 * DAY * 1000);
  await game.loseLine();
  await game.tap('btnMail');
  await game.sees('畅享基金奖励补发');
  // The record is back to its unbought state, though the unclaimed days were still paid by mail.
  expect(game.managers.fundMain.recordOf(3)).toMatchObject({ buyTime: 0, progressDay: 1, progress: [] });
});

test('the fund of days pays nothing before it is bought, and then the days that he was there', async () => {
  const game = await enterGame({ level: 10, args, before: withMonthCards });
  await game.nextDay();
  await openFund(game, '每日');
  expect(game.row('listItem', 0).find('btnGet')).toMatchObject({ disabled: true });
  await game.tap('30元');
  await game.obtained();
  await game.row('listItem', '第2天登录').tap('btnGet');
  expect(await game.obtained()).toEqual(['钻石×200', '进阶石×60']);
  // A claimed row sinks to the end of the list.
  expect(game.rows('listItem').at(-1)).toContain('第2天登录');

  // of the first day, and of the one more on which he came
  await game.nextDay();
  await game.skip(13 * DAY * 1000);
  await game.tap('btnMail');
  await game.row('listMail', '每日基金奖励补发').tap();
  await game.tap('领取奖励');
  expect(await game.obtained()).toEqual(['召唤券×2', '金币×50000', '一坛子历练×2', '装备强化石×40']);
});

test('who sees the first fund before its level is told when it opens', async () => {
  const game = await enterGame({ level: 4, args });
  await openFund(game);
  // Gray is not disabled: the button still takes the tap and answers with the level it needs.
  expect(game.find('btnBuy')).toMatchObject({ gray: true });
  await game.tap('68元');
  await game.sees('5级开启');
  expect(paid(game.player)).toBe(0);
});
