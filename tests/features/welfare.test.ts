/*
 * Tests month cards and daily sign-ins, partly through the client's screen and partly by bare
 * commands to the server. Tests with enterGame tap and read windows, while those with bareServer
 * move the clock themselves and look at the answers, which suits spans of many days. Payments are
 * made through deliverPaid or by tapping a price, and both count towards the cards.
 */
import { expect, test } from 'vitest';
import { MailCmd } from '#features/mail/MailCmd';
import { MonCardCmd } from '#features/monCard/MonCardCmd';
import { SignCmd } from '#features/sign/SignCmd';
import { rowsOfRound } from '#features/sign/signRules';
import { VipGiftCmd } from '#features/vip/VipGiftCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { asItems, countOf } from '../../world/server/game/kit/index.ts';
import { hasMonthCard } from '../../world/server/game/monCard.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterGame } from '../harness/index.ts';

/**
 * The clock of the bare server is moved in seconds.
 */
const DAY = 86_400;
const [OF_THIS_ROUND, OF_THE_NEXT] = [310003, 330013];

test('top-ups add up to a month card, which gives once a day', async () => {
  const game = await enterGame({
    level: 10,
    // Four payments of 60 give the 240 of 300 that the window shows. The fifth, made by tapping,
    // completes the card.
    before: (player) => [1, 1, 1, 1].map((tier) => deliverPaid(player, tier)),
  });
  await game.open(game.managers.monCard);
  await game.sees('累计充值：240/300彩钻');
  await game.within('box1').tap('去充值');
  await game.tap('6元');
  await game.obtained();
  await game.tap('前往领取');
  await game.sees('剩余30天');
  // The day of purchase counts as the first of the thirty, so the first claim leaves 29 and the
  // one on the next day 28.
  for (const left of [29, 28]) {
    await game.within('box1').tap('领取奖励');
    expect(await game.obtained()).toEqual(['钻石×100']);
    await game.sees(`剩余${left}天`);
    expect(game.within('box1').texts).toContain('已领取');
    await game.nextDay();
  }
});

test('who pays before most pages of the welfare open finds no dot that leads to nothing', async () => {
  const game = await enterGame({ before: (player) => deliverPaid(player, 1) });
  expect(game.hasDot('btnWeafare')).toBe(false);
});

test('of two month cards that begin with one payment, each says so', async () => {
  const game = await enterGame({ level: 10 });
  await game.open(game.managers.rechargeManager);
  await game.tap('98元');
  await game.obtained();
  expect(game.find('imgInro')).toMatchObject({ resID: 'yueka1.png' });
  // Both cards are announced one after the other: Escape closes the first notice and uncovers the
  // second, and another one must leave none.
  await game.press('Escape');
  expect(game.find('imgInro')).toMatchObject({ resID: 'yueka2.png' });
  await game.press('Escape');
  await game.seesNo('前往领取');
});

test('a month card gathers three days at most, gives thirty in all, and counts until its last day is over', () => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  const { player } = anna;
  // Without a card the claim is refused, and the answer ends in 2 where a granted one ends in 1.
  expect(anna.ask(MonCardCmd.CLAIM, { type: 1 })).toEqual(['13.20:2']);
  deliverPaid(player, 2);
  const before = countOf(player, Coin.YB);
  // Each claim comes five days after the last but pays for three at most. Ten claims of 300 make
  // 3000, which is thirty days at 100 each.
  for (let i = 0; i < 10; i++) {
    game.clock.skip(5 * DAY);
    expect(anna.ask(MonCardCmd.CLAIM, { type: 1 })).toContain('13.20:1');
  }
  expect(countOf(player, Coin.YB) - before).toBe(3000);
  expect(hasMonthCard(player, 1)).toBe(true);
  game.clock.skip(DAY);
  expect(hasMonthCard(player, 1)).toBe(false);
});

test("the large card's daily extra ends with its thirty days, also for who leaves its own rewards unclaimed", () => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  // Pays until the large card begins, so the test does not depend on how many payments that takes.
  while (!hasMonthCard(anna.player, 2)) deliverPaid(anna.player, 2);
  // Runs for 35 days to look past the end of the card. Each entry pairs what the client is told
  // with what a claim really yields, and the two have to end on the same day.
  const days = Array.from({ length: 35 }, () => {
    game.clock.skip(DAY);
    // Has to be read before the claim, since the claim itself brings a new update.
    const isOffered = !anna.last(LogicCmd.UPDATE_VIP)!.gotmonthcardprize;
    return [isOffered, anna.ask(VipGiftCmd.CLAIM_CARD_PRIZE).includes(LogicCmd.UPDATE_VIP)];
  });
  // that of the day on which it was bought has come by mail
  expect(days).toEqual(days.map((_, i) => [i < 29, i < 29]));
});

test('a day is signed once, and once more after a payment on that day', async () => {
  const game = await enterGame({ level: 10 });
  expect(game.hasDot('btnWeafare')).toBe(true);
  await game.tap('btnWeafare');
  await game.sees('每日签到');
  expect(game.hasDot('btnSign')).toBe(true);
  expect(game.screen.dots(game.find('listRwd'))).toHaveLength(1);
  // Deliberately not awaited: the second tap follows before the first is answered, and still only
  // one claim may be sent.
  game.row('listRwd', 0).tap();
  await game.row('listRwd', 0).tap();
  expect(await game.obtained()).toEqual(['金币×20000']);
  expect([game.sentOf(SignCmd.CLAIM).length, game.hasDot('btnSign')]).toEqual([1, false]);

  await game.tap('再领一次');
  await game.sees('今日充值满6元');
  await game.tap('btnConfirm');
  await game.tap('6元');
  await game.obtained();
  await game.nextDay();
  await game.open(game.managers.signManager);
  // The payment was made yesterday, so the first day can be taken a second time even now. The
  // second day is then claimed as usual.
  await game.row('listRwd', 0).tap();
  expect(await game.obtained()).toEqual(['金币×20000']);
  expect(game.row('listRwd', 0).texts).toContain('已领取');
  await game.row('listRwd', 1).tap();
  expect(await game.obtained()).toEqual(['钻石×50']);

  const { GetWayTip } = await import('#features/tips/GetWayTip');
  for (const [item, seen] of [
    [OF_THIS_ROUND, '前 往'],
    [OF_THE_NEXT, '本轮没有'],
  ] as const) {
    GetWayTip.getMe().openID(item);
    await game.settle();
    expect(game.row('listGetWay', '每日签到').texts).toContain(seen);
  }
});

test('what is left of a round of sign-ins comes by mail as the next begins', () => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  setLevel(anna.player, 10);
  const gifts = rowsOfRound(1).map(({ rwd }) => rwd);
  anna.ask(SignCmd.CLAIM, { type: 0, days: 0 });
  // Fetches the mail anew and adds up the letters of this title into counts by item. For an item
  // that occurs twice, the last count stands.
  const sent = () => {
    anna.ask(MailCmd.REQ_MAIL_LIST);
    const letters = anna.last(MailCmd.RET_MAIL_LIST)!.mails.filter(({ szTitle }) => szTitle === '签到奖励补发');
    return Object.fromEntries(
      letters.flatMap(({ stItems }) => stItems.map(({ dwItemId, dwItemNum }) => [dwItemId, dwItemNum])),
    );
  };
  // These skips reach the last day of the round, on which nothing may be sent yet. One more day
  // begins the next round and brings the letters.
  for (let day = 1; day < gifts.length; day++) game.clock.skip(DAY);
  expect(sent()).toEqual({});
  game.clock.skip(DAY);
  // The first gift was claimed by hand, so it must not come again by mail.
  const left = asItems(gifts.slice(1));
  expect(sent()).toEqual(Object.fromEntries(left.map(({ itemid, itemcount }) => [itemid, itemcount])));
});
