/*
 * Plays the welfare windows, shops, cards and paid gifts through a running game and checks both
 * what the player sees and what the server has booked. A test enters with enterGame, brings about
 * payments or deeds on the server with deliverPaid, did or give, moves the clock by days, and then
 * taps through the client. Reward windows are read with game.obtained() before the next step.
 * Nearly all expected numbers depend on the day reached and on what was paid before, so the order
 * of the steps is part of each test.
 */
import { expect, test } from 'vitest';
import { openEvent, runOf } from '../../world/server/game/activity/index.ts';
import { Coin, countOf, DAY, did, give, type Player } from '../../world/server/game/kit/index.ts';
import { deliverPaid, obstacleTo } from '../../world/server/game/recharge/index.ts';
import { noteBought, offersOf, shops, tellShops } from '../../world/server/game/shop/shelves.ts';
import { enterGame } from '../harness/index.ts';

const args = { recharge: 'true' };
/**
 * From a price in yuan to the tier that deliverPaid takes: 6 yuan are tier 1, 198 yuan are tier 6.
 */
const YUAN = { 6: 1, 198: 6 };
/** Both month cards are active, so that their popups come no more. */
const asCustomer = (player: Player) => deliverPaid(player, YUAN[198]);
/**
 * The coin counts a hundred to the yuan, so purchases of 198, 30 and 3 yuan raise the result by
 * 231.
 */
const paid = (player?: Player) => countOf(player!, Coin.RECHARGED_YB) / 100;
/**
 * DAY is in seconds while game.skip takes milliseconds, hence the factor of 1000.
 */
const days = (count: number) => count * DAY * 1000;

test('a day with payments counts once, and a later gift brings the earlier along', async () => {
  const game = await enterGame({ level: 10, before: asCustomer });
  // The second payment of the first day, after the 198 yuan of asCustomer. With tomorrow's payment
  // there are three payments but two days, so the gift for three days must stay out of reach.
  deliverPaid(game.player!, YUAN[6]);
  await game.nextDay();
  deliverPaid(game.player!, YUAN[6]);
  await game.obtained();
  // The state has to survive a new connection, not only live in the client that saw the payments.
  await game.loseLine();
  game.managers.welfareManager.openTag('leap');
  await game.sees('今日已充值');
  // The label counts today's 6 yuan alone, without the 204 of the day before.
  expect(game.read('labYB')).toBe('6');
  expect(game.row('listRwds', '累计充值3天').texts).toContain('去充值');
  expect(game.hasDot('btnLeap')).toBe(true);
  await game.row('listRwds', '累计充值2天').tap('done');
  expect(await game.obtained()).toEqual(['钻石×60', '零钱袋×5', '召唤券×2', '进阶石×50']);
  // The gift for one day was never tapped. The dot can go out only because the claim for two days
  // took that one too.
  expect(game.hasDot('btnLeap')).toBe(false);
});

test('missed days of the thousand draws are made up, and coming ones are not', async () => {
  const game = await enterGame({ level: 10 });
  // Two days on, it is the third day: days 1 to 3 can be claimed, day 4 cannot.
  await game.skip(days(2));
  game.managers.welfareManager.openTag('qckh');
  await game.sees('已领天数');
  // Claimed out of order and with day 2 left out, to show that a day does not depend on the one
  // before it. Day 2 must keep its dot afterwards.
  for (const day of ['第3天', '第1天']) {
    await game.row('listRwd', day).tap();
    expect(await game.obtained()).toEqual(['召唤券×10']);
  }
  expect(['第1天', '第2天', '第3天'].map((day) => game.row('listRwd', day).hasDot())).toEqual([false, true, false]);
  await game.row('listRwd', '第4天').tap();
  await game.floats('未达到领取资格');
});

test('milestones count all that was ever paid, and the large ones wait for a VIP level', async () => {
  const game = await enterGame({ level: 10, before: asCustomer });
  // The 198 yuan are now yesterday's payment, so a count of today's payments alone would reach
  // neither 30 nor 100.
  await game.nextDay();
  game.managers.welfareManager.openTag('zslc');
  await game.sees('累计充值30元');
  // The row is absent from the list altogether, rather than shown as out of reach.
  expect(game.rows('listRwd').join()).not.toContain('20000元');
  await game.row('listRwd', '累计充值100元').tap('btnGet');
  expect(await game.obtained()).toEqual(['召唤券×5', '金边宝箱']);
  // A claimed milestone sinks to the end of the list.
  expect(game.rows('listRwd').at(-1)).toContain('累计充值100元');
});

test('the idle shop takes what the hunt finds, warns once a day before it closes, and begins anew', async () => {
  const game = await enterGame({ level: 10, args, offers: true, before: asCustomer });
  const player = game.player!;
  await game.skip(days(1));
  did(player, 'claimedIdleRewards');
  did(player, 'claimedIdleRewards');
  expect(countOf(player, Coin.AFK1)).toBe(90);

  // Leaves two days until the close, which is under the three days of the warning. Were the close
  // on day 14 and today day 2, this would skip 10 days and arrive on day 12.
  await game.skip(days(runOf(player.zone, 309)!.close - player.zone.day - 2));
  // The first-charge window is up after the jump and is put away before the reminder is looked
  // for.
  game.managers.firstCharge.closeMe();
  await game.sees('挂机兑换时间不足3天注意及时兑换心仪奖励');
  await game.tap('前 往');
  await game.row('listItem', '召唤券').tap('boxCost');
  await game.tap('btnBuy');
  expect(await game.obtained()).toEqual(['召唤券']);
  // Of the 90 points 60 went for the summon ticket.
  expect(game.find('labResCnt')).toMatchObject({ text: '30' });
  // A new connection on the same day must not bring the warning a second time.
  await game.loseLine();
  await game.seesNo('挂机兑换时间不足');

  // These two days reach the close computed above. The 30 points left over are not carried into
  // the next run.
  await game.skip(days(2));
  expect(game.wealth(Coin.AFK1)).toBe(0);
});

test("the idle shop's dot goes out with the last thing that can be bought there", async () => {
  const game = await enterGame({ level: 10, args });
  const player = game.player!;
  const shop = shops.row(309);
  give(player, [Coin.AFK1, 5000]);
  // Uses up the limit of each offer but the first, so that one purchase decides about the dot.
  for (const { tpl } of offersOf(player, shop).slice(1)) noteBought(player, shop, tpl.id, tpl.limitTime);
  // noteBought was called directly on the server, so the client is told of the new counts here,
  // before the window opens.
  tellShops(player, [shop]);
  await game.does(() => game.managers.welfareManager.openTag('afkshop'));
  await game.sees('英雄自选匣');
  // A function, because the dot is looked at both before and after the purchase.
  const isLit = () => game.hasDot('挂机商店');
  expect(isLit()).toBe(true);
  await game.row('listItem', '英雄自选匣').tap('boxCost');
  await game.tap('btnBuy');
  await game.obtained();
  // The box cost 1500 of 5000. The dot goes out although 3500 points remain, so it follows what
  // can still be bought and not the wealth.
  expect([game.wealth(Coin.AFK1), isLit()]).toEqual([3500, false]);
});

test('a weekly card that is bought late pays the days before, and the rest comes by mail', async () => {
  // 200 diamonds pay for one card at 180 and leave 20.
  const game = await enterGame({ level: 12, items: { [Coin.COLOR_DIAMOND]: 200 } });
  // The card is bought on the second day, so there is already a missed day for it to make up.
  await game.nextDay();
  await game.tap('btnWeeklyCard');
  expect(game.texts).toContain('180');
  await game.tap('btnGet');
  await game.tap('确 定');
  await game.obtained();
  expect(game.wealth(Coin.COLOR_DIAMOND)).toBe(20);
  expect([game.hasDot('btn0'), game.hasDot('btn1')]).toEqual([true, false]);
  await game.tap('一键领取');
  // One tap brings the first day and the second together, after which there is nothing to claim
  // until tomorrow.
  expect(await game.obtained()).toEqual(['钻石×100', '召唤券']);
  expect(game.hasDot('btn0')).toBe(false);
  expect(game.find('btnGet')).toMatchObject({ disabled: true });

  // A week passes without a claim. What the card still owed is gathered into a single mail.
  await game.skip(days(7));
  await game.tap('btnMail');
  await game.row('listMail', '周卡奖励补发').tap();
  await game.tap('领取奖励');
  expect(await game.obtained()).toEqual(['进阶石×80', '钻石×400', '一坛子历练×2', '召唤券×2']);
});

test('the lifetime card, the happy week and the gifts of a yuan pay on their days, at the price that they show', async () => {
  const game = await enterGame({ level: 10, args, before: asCustomer });
  // Opens the page of an event and waits for words that stand on it, then lets 1.6 seconds pass
  // before the caller taps.
  const open = async (id: number, words: string) => {
    game.managers.welfareForever.openByType(id);
    await game.sees(words);
    await game.pass(1600);
  };
  // Read after asCustomer has paid, so that its 198 yuan stay out of the sum below.
  const before = paid(game.player);
  await open(152, '每日可领');
  await game.tap('198元');
  await game.obtained();
  await game.tap('领取奖励');
  expect(await game.obtained()).toEqual(['钻石×100', '零钱袋×2']);
  // A second tap on the same day is answered with a message and gives nothing.
  await game.tap('已领取');
  await game.floats('今日奖励已领取');

  await open(187, '周一至周三领取');
  await game.tap('30元');
  await game.obtained();
  await open(378, '钻石礼包');
  await game.tap('3元');
  await game.sees('可领取');
  await game.row('listRwd', '养成礼包').tap('btnGet');
  expect(await game.obtained()).toEqual(['进阶石×30']);
  expect(game.row('listRwd', '养成礼包').texts).toContain('明日可领取');
  // 198 for the lifetime card, 30 for the week and 3 for the gifts: what was charged equals what
  // the buttons said.
  expect(paid(game.player) - before).toBe(231);
  // obstacleTo gives 0 when nothing stands in the way of a tier. The filter keeps the tiers that
  // could be bought again, and there must be none.
  expect([15201, 18701, 37801].filter((tier) => !obstacleTo(game.player!, tier))).toEqual([]);

  // Thursday: the stage of the first three days is gone
  await game.nextDay();
  await open(187, '周一至周三领取');
  // The reward for Monday to Wednesday was not claimed on Wednesday and cannot be made up.
  expect(game.row('listRwd', '周一至周三').find('btnGet')).toMatchObject({ disabled: true });
  await game.row('listRwd', '周四至周五').tap('btnGet');
  expect(await game.obtained()).toEqual(['升星灯芯×10', '钻石×150']);
  await open(378, '钻石礼包');
  await game.row('listRwd', '养成礼包').tap('btnGet');
  expect(await game.obtained()).toEqual(['一大瓶历练×2']);
  // From Thursday four days lead to Monday, when a new week begins and its tier is for sale again.
  await game.skip(days(4));
  expect(obstacleTo(game.player!, 18701)).toBe(0);

  // of the gifts' seven days two were taken
  for (let taken = 2; taken < 7; taken++) {
    // Five more claims, from the third to the seventh. The four days skipped above used up none of
    // them, so the gifts count claims and not calendar days.
    await game.nextDay();
    await open(378, '钻石礼包');
    await game.row('listRwd', '养成礼包').tap('btnGet');
    await game.obtained();
  }
  // After the seventh claim the row no longer promises a gift for tomorrow.
  expect(game.row('listRwd', '养成礼包').texts).toContain('已领取');
});

test('the reward for paying during an event asks to be seen once a day, and is gone when claimed', async () => {
  // The event is opened before the player enters, so its button and dot are there from the start.
  const game = await enterGame({ level: 15, before: (player) => openEvent(player.zone, 315) });
  expect(game.hasDot('btnleichonggoumai')).toBe(true);
  await game.tap('btnleichonggoumai');
  expect([game.read('labCount'), game.read('btnGet')]).toEqual(['0/3280', '前 往']);
  await game.tap('btnClose');
  // Looking once is enough to put out the dot, though nothing was claimed.
  expect(game.hasDot('btnleichonggoumai')).toBe(false);

  // Enough to fill the bar that ends at 3280. The dot then returns on the same day, because there
  // is something to claim.
  did(game.player!, 'recharged', { count: 32_800 });
  await game.sees('月卡激活');
  // The recharge has also activated the month cards, whose windows lie over the button and are
  // closed first.
  await game.press('Escape');
  await game.press('Escape');
  expect(game.hasDot('btnleichonggoumai')).toBe(true);
  await game.tap('btnleichonggoumai');
  await game.tap('领取奖励');
  // With the reward claimed the window closes, and the event itself is no longer open for this
  // player.
  expect(game.managers.leichonggoumai).toMatchObject({ open: false, isOpen: false });
});

test('a skin is sold once, beside a free gift', async () => {
  const game = await enterGame({ level: 20, args, before: asCustomer });
  await game.tap('btnfashionshop');
  await game.row('listOpt', 1).tap();
  await game.tap('btnfree');
  expect(await game.obtained()).toEqual(['钻石×20']);
  // This view hides the price, and the tap on the background brings it back.
  await game.tap('btnSet');
  await game.seesNo('98元');
  await game.tap('imgAdptBg');
  // The free gift was taken above, so its button must not come back with the price.
  await game.seesNo('免 费');
  await game.tap('98元');
  expect(await game.obtained()).toContain('皮肤·椒姐...');
  expect(game.find('btnSend')).toMatchObject({ disabled: true, label: '已购买' });
});
