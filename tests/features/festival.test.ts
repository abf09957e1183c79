/*
 * Drives the festival events through a real client: sign-ins, packs, exchanges, the riddle draw
 * and the custom prize. Most tests open the wanted events in the player's zone before he enters,
 * tap through the pages, and compare bag, messages and sent requests. Time is skipped to reach a
 * later day, the end of a run or the start of the next one, so the order of taps and skips
 * matters. A few tests go to the server or to the pure rules directly, where a page would only
 * stand in the way.
 */
import { expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { climbOf, shareAbove } from '#features/activity/exchange/exchangeRules';
import { bandAt, bandsOf, labelOf, priceOf } from '#features/battleGift/battleGiftRules';
import { BuyCode } from '#features/recharge/RechargeCmd';
import { BuyResult, ShopCmd } from '#features/shop/ShopCmd';
import { openEvent, runOf } from '../../world/server/game/activity/index.ts';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { Coin, countOf, give, pay } from '../../world/server/game/kit/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { obstacleTo } from '../../world/server/game/recharge/index.ts';
import { sellerOf } from '../../world/server/game/recharge/selling.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const DAY_MS = 86_400_000;
const [MOONCAKE, DUMPLING, TEA, WHEAT, TICKET] = [360002, 360003, 360004, 360005, 320002];
const [CRYSTAL, RIDDLES] = [58, 95];
const FESTIVAL_EVENTS = [
  330, 336, 338, 339, 340, 341, 342, 343, 346, 347, 348, 353, 354, 355, 356, 357, 358, 359, 360, 361, 367, 368, 370,
  371, 372, 373, 374, 375, 385, 386, 393, 394, 395, 396, 397, 398, 399, 400, 401, 402, 403, 404,
];

/**
 * The events are opened in `before`, so they already run when the client enters. `items` is spread
 * after the 5000, which lets a test override that amount, and an item given as 0 is still a known
 * entry to count from.
 */
const during = (events: number[], items: Record<number, number> = {}, offers = false) =>
  enterGame({
    level: 80,
    offers,
    items: { [Coin.YB]: 5000, ...items },
    before(player) {
      for (const id of events) openEvent(player.zone, id);
    },
  });

test('four weeks bring each festival once, and the veteran gets something in each', async () => {
  const game = await enterAsVeteran();
  // Fills one slot of the custom prize: open the choice, take its first row, confirm. It is needed
  // three times before the buy button works.
  const fill = ['add', 'listRwd', 'btnSure'];
  const festivals: [button: string, event: number, steps: string[]][] = [
    ['btnYuanxiao', 394, ['领取奖励']],
    ['btnTaiyangshen', 397, ['抽1次']],
    ['btnMostPerfect', 367, [...fill, ...fill, ...fill, 'btnBuy']],
    ['btnGrainRain', 346, ['领取奖励']],
    ['btnLaodong', 354, ['领取奖励']],
    ['btnTaqing', 340, ['抽1次']],
    ['btnGoddess', 330, ['领取奖励']],
    ['btnCounterSale', 403, ['6元']],
    ['btnYanhou', 358, ['抽1次']],
  ];
  const events = game.managers.activityManager;
  // A copy of bag, gold and hero count. Spreading the bag matters: a live object would change
  // along with the game, and before and after would be equal.
  const belongings = () => ({ ...game.bag, gold: game.wealth(Coin.GOLD), heroes: heroesOf(game.player!).length });
  const seen: string[] = [];
  for (let week = 0; week < 4; week++) {
    for (const [button, id, steps] of festivals.filter(([, id]) => events.isActOpen(id))) {
      seen.push(button);
      // The page must not have been built before its button is tapped, so this is its first
      // opening.
      expect(events.modulesOf(id)[0]).toHaveProperty('_uiInited', false);
      const before = belongings();
      await game.tap(button);
      // `listRwd` is a list and not a button, so its first row is tapped instead.
      for (const step of steps) await (step === 'listRwd' ? game.row(step, 0).tap() : game.tap(step));
      expect(belongings(), button).not.toEqual(before);
      if (steps[0] === '抽1次') {
        // a rare hero has his own show first
        const shows = ['再抽1次', '点击任意区域继续'];
        // What is drawn is random, so the wait takes whichever text comes first: the result
        // itself, or the hero's show that must be tapped away.
        const shown = await game.until(() => shows.find((text) => game.texts.includes(text)), 'what was drawn');
        if (shown === shows[1]) await game.tap(shown);
        await game.sees('再抽1次');
        await game.pass(4000);
        await game.tap('确 定');
      }
      // Presses more often than there may be windows, so that the next festival starts from the
      // city whatever was left open.
      for (let open = 0; open < 4; open++) await game.press('Escape');
    }
    await game.skip(7 * DAY_MS);
  }
  // Compares order as well as content: a festival that came twice, not at all or out of turn would
  // fail here.
  expect(seen).toEqual(festivals.map(([button]) => button));
});

test('a sign-in counts only the days on which the player came, and sells each pack on its own day', async () => {
  const game = await during([354], { [MOONCAKE]: 0 });
  expect(game.hasDot('btnLaodong')).toBe(true);
  // Two days go by without his coming in anew, which is what separates days passed from days
  // counted.
  await game.skip(2 * DAY_MS);
  await game.tap('btnLaodong');
  expect(game.read('labGiftTime')).toMatch(/^1[34]:/);
  expect(game.hasDot('listTab')).toBe(true);
  await game.tap('领取奖励');
  await game.obtained();
  expect(game.bag[MOONCAKE]).toBe(110);
  expect(game.hasDot('listTab')).toBe(false);
  await game.row('listRwd', '第2天').tap();
  // The second day's button still offers a claim but is disabled, although the event has run for
  // two days.
  expect(game.find('btnBuy')).toMatchObject({ disabled: true, label: '领取奖励' });
  // The server is asked directly, because the page shows no button for packs of other days; its
  // check refuses by throwing.
  for (const tier of [35401, 35404])
    expect(() => sellerOf(game.player!, tier)!.check!(game.player!, tier, 1)).toThrow();
  await game.tap('labPrice');
  await game.sees('300钻石购买赏月特惠？');
  await game.tap('btnSure');
  await game.obtained();
  // The claim gave 110 and the pack adds 90, which makes 200.
  expect(game.bag[MOONCAKE]).toBe(200);
  await game.tap('labPrice');
  await game.floats('已购买');
  await game.press('Escape');
  expect(game.hasDot('btnLaodong')).toBe(false);
});

test("the goddess's packs show their price in money, and wait for their day", async () => {
  const game = await during([330]);
  await game.tap('btnGoddess');
  await game.tap('祝福礼包');
  await game.tap('item1');
  expect(game.read('labDay')).toBe('第2天奖励');
  await game.tap('6元');
  await game.floats('尚未达成可购买条件');
});

test('exchanging opens the next floor, brings rewards and points, and begins anew with the next run', async () => {
  const game = await during([396], { [DUMPLING]: 500 });
  await game.tap('btnYuanxiao');
  await game.row('listShop', '2层').tap('铁皮箱');
  await game.sees('当前积分：0（达到60开启下一层）');
  const shop = game.managers.shopManager;
  // This item lies on the second floor. With 0 of 60 points the request is refused, and the 500
  // dumplings stay.
  shop.reqBuy(shop.getGoodsData(396006)!, 1);
  await game.settle();
  expect(game.bag[DUMPLING]).toBe(500);
  // Four pieces at 15 each cost 60 and bring 60 points, so the second floor opens, 440 are left,
  // and the next goal is 160.
  shop.reqBuy(shop.getGoodsData(396003)!, 4);
  await game.obtained();
  await game.sees('当前积分：60（达到160开启下一层）');
  expect(game.read('labResCnt')).toBe('440');
  await game.sees('本期限兑 4/10');
  // what is eaten brings no points
  pay(game.player!, [DUMPLING, 200]);
  await game.settle();
  // The 200 that were paid away elsewhere leave the points at 60, so points can't be derived from
  // what is missing in the bag.
  await game.sees('当前积分：60（');
  // The same chest as at the start: now that its floor is open, the notice about missing points no
  // longer comes.
  await game.row('listShop', '2层').tap('铁皮箱');
  await game.seesNo('当前积分');
  await game.press('Escape');
  expect(game.hasDot('btnGift')).toBe(true);
  await game.tap('btnGift');
  await game.tap('btnDropAll');
  expect(await game.obtained()).toEqual(['钻石×50', '零钱袋×3']);
  // The second tap finds nothing left to take and must not send another request.
  await game.tap('btnDropAll');
  expect(game.sentOf(ActivityCmd.OPERATE)).toHaveLength(1);

  await game.press('Escape');
  expect(game.hasDot('btnGift')).toBe(false);
  await game.row('listShop', '1层').row('listItem', '鼓钱袋').tap('labName');
  await game.sees('总价');
  // The run ends while the purchase window is open, and the window has to close with it.
  await game.skip(7 * DAY_MS);
  await game.seesNo('总价');
  // Three weeks after the first run the next one is on, and neither the points nor the 4 of 10
  // bought are carried over.
  await game.skip(14 * DAY_MS);
  await game.tap('btnYuanxiao');
  await game.tap('汤圆兑换');
  await game.sees('当前积分：0');
  await game.seesNo('4/10');
});

test('who comes back from a battle is on his page again before an exchange warns him', async () => {
  const game = await during([347], {}, true);
  // After five days the exchange has less than two days left, which makes its warning due as soon
  // as he owns tea.
  await game.skip(5 * DAY_MS);
  await game.sees('首充赠礼');
  game.managers.firstCharge.closeMe();
  await game.tap('btnTrain');
  await game.row('listSys', '一层一层').tap();
  await game.tap('boxPractice');
  await game.row('listTower', '挑 战').tap('btnCha');
  await game.tap('btnFight');
  const field = game.managers.practiceTowerField;
  await game.until(() => field.curRound > 0, 'the battle');
  // The tea comes in the middle of the battle, so the warning falls due while he is away from the
  // city.
  give(game.player!, [TEA, 1]);
  // Ends the battle here instead of waiting for its rounds to be played.
  field.checkFinishChlg();
  await game.sees('怎样变强');
  await game.tap('btnConfirm');
  await game.pass(3000);
  expect(game.drawn.join()).not.toContain('兑换时间不足');
  // The warning waits through the windows on the way back and shows up once he is home.
  for (const way of ['btnClose', 'btnClose', 'btnHome']) await game.tap(way);
  await game.sees('新茶兑换时间不足2天');
});

test('exchanges where one has something to spend warn once before they close, one after the other, and lead there', async () => {
  // `void` drops what `openEvent` returns, since the callback is run just for its effect.
  const before = ({ zone }: Player) => [347, 353, 355].forEach((event) => void openEvent(zone, event));
  const game = await enterGame({ level: 80, offers: true, before, items: { [TEA]: 1, [WHEAT]: 1 } });
  await game.sees('首充赠礼');
  game.managers.firstCharge.closeMe();
  await game.skip(5 * DAY_MS);
  await game.sees('新茶兑换时间不足2天');
  // Two warnings are due, but one is drawn at a time; the one for wheat follows when the first has
  // been dealt with.
  expect(game.drawn.filter((text) => text.includes('兑换时间不足'))).toHaveLength(1);
  await game.tap('前 往');
  await game.sees('已开启第1层，兑换0/5次开启第2层');
  await game.tap('btnClose');
  await game.sees('麦穗兑换时间不足2天');
  await game.press('Escape');
  // A new day with the same goods in the bag must not bring the warnings back.
  await game.nextDay();
  expect(game.drawn.join()).not.toContain('兑换时间不足');
});

test.each([
  [347, TEA],
  [329, CRYSTAL],
])("the shop of event %i sells nothing while it doesn't run", (type, money) => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, 80);
  give(anna.player, [money, 5000]);
  // The event was not opened. The request goes straight to the server, so the refusal is the
  // server's own and not that of a page.
  anna.ask(ShopCmd.REQ_BUY_ITEM, { type, site: 0, times: 1 });
  expect(anna.last(ShopCmd.RET_BUY_ITEM)?.result).toBe(BuyResult.NOT_ALLOWED);
  expect(countOf(anna.player, money)).toBe(5000);
});

test("the faction's exchange shows its prices, takes them, and puts what is sold out last", async () => {
  const game = await during([329], { [CRYSTAL]: 3100 });
  await game.tap('btnFaction');
  await game.tap('结晶兑换');
  expect(game.row('listExchange', 0).rows('listItem').flat()).toEqual(['3000']);
  await game.row('listExchange', 0).tap('btnExchange');
  expect(await game.obtained()).toEqual(['英雄自选匣']);
  expect(game.read('coinCnt')).toBe('100');
  // 3100 less 3000 leaves 100, too little for a second one: a single message appears and the coins
  // stay.
  await game.row('listExchange', 0).tap('btnExchange');
  expect(game.floated).toHaveLength(1);
  expect(game.wealth(CRYSTAL)).toBe(100);
  // The row that was sold out has moved from index 0 to index 7 and can't be used.
  expect(game.row('listExchange', 7).find('btnExchange')).toHaveProperty('disabled', true);
  await game.tap('btnGift');
  expect(game.rows('listGift')).toHaveLength(5);
});

test('festivals that run make no view, ask for nothing and keep no timer until their frame is opened', async () => {
  const game = await enterGame({ level: 100 });
  const { clock } = await import('#engine');
  const events = game.managers.activityManager;
  await game.pass(10_000);
  // Taken after ten quiet seconds, so that timers and requests from entering the game are not
  // blamed on the festivals.
  const before = { timers: clock.pending, requests: game.sent.length };
  for (const id of FESTIVAL_EVENTS) openEvent(game.player!.zone, id);
  await game.pass(10_000);
  const modules = FESTIVAL_EVENTS.flatMap((id) => events.modulesOf(id));
  const withView = () => modules.filter(({ uiLoader }) => uiLoader?.view).map(({ actType }) => actType);
  // One open module for every listed event; without this, the checks below could pass because
  // nothing had started.
  expect(modules.filter(({ open }) => open)).toHaveLength(FESTIVAL_EVENTS.length);
  expect(withView()).toEqual([]);
  // `requests` overrides the number in `before` with an empty list, so the timers must be equal
  // and nothing may have been sent since.
  expect({ timers: clock.pending, requests: game.sent.slice(before.requests) }).toEqual({ ...before, requests: [] });

  await game.tap('btnYuanxiao');
  // The button leads to a frame with several pages, and just the page in front gets a view.
  expect(withView()).toEqual([394]);
  expect(clock.pending).toBeGreaterThan(before.timers);
});

test('a round is drawn from nine chosen prizes until the grand one comes, and earns a chest', async () => {
  const game = await during([393], { [RIDDLES]: 1000 });
  await game.tap('btnYuanxiao');
  // he may choose before he has been told that he has to
  game.tap('btnOper');
  await game.tap('ctn3');
  await game.floats('请先选满奖励');
  await game.tap('btnSure');
  await game.floats('请选满9个奖励');
  // Nine rows fill the choice, and the tenth tap gives the message that it is full.
  for (let i = 0; i < 10; i++) await game.row('listBest', i).tap();
  await game.floats('奖励已选满，无法再选');
  // The choice is not confirmed yet and has to survive the reconnect.
  await game.loseLine();
  await game.tap('btnSure');
  await game.tap('btnYuanxiao');

  // `HeldButtons`: he taps on until what he has won lies over the button
  const { pointer } = game.engine;
  const { x, y } = game.find('btnOper').toGlobal({ x: 40, y: 40 });
  pointer.rest();
  while (!game.drawn.includes('再抽1次')) {
    pointer.press(x, y);
    pointer.release(x, y);
    await game.frame();
  }
  expect(await game.obtained()).toHaveLength(1);
  // However often he tapped, 10 of the 1000 are gone: one draw was paid for, and one prize came.
  expect(game.wealth(RIDDLES)).toBe(990);
  await game.tap('skipAni');
  const won: string[] = [];
  // Draws until the round changes. The limit of ten keeps the loop from running on if the grand
  // prize failed to end the round.
  while (game.read('labRound') === '第1轮' && won.length < 10) {
    await game.tap('btnOper');
    won.push(...(await game.obtained()));
  }
  expect(won.at(-1)).toBe('无名英雄碎片×50');
  // Within a round a prize is not drawn twice, so the set is as large as the list.
  expect(new Set(won).size).toBe(won.length);
  expect(game.read('labRound')).toBe('第2轮');
  await game.row('listRwd', 0).tap();
  expect(await game.obtained()).toEqual(['钻石×100', '召唤券×2']);
  await game.row('listRwd', 1).tap();
  expect(game.rows('listPrivew')).toHaveLength(2);

  // who leaves while the light runs still sees what he has won
  await game.tap('skipAni');
  await game.tap('btnOper');
  await game.tap('btnClose');
  expect(await game.obtained()).toHaveLength(1);
});

test('the custom prize is sold once it is filled, holds what was chosen, and is another in the next period', async () => {
  const game = await during([367], { [TICKET]: 0 });
  await game.tap('btnMostPerfect');
  await game.tap('68元');
  await game.floats('请先选择全部定制奖励');
  // The server has its own bar as well: while slots are empty the tier isn't on sale.
  expect(obstacleTo(game.player!, 36701)).toBe(BuyCode.NOT_ON_SALE);
  // Row 0 is left out, and rows 1 to 3 are the slots that he fills himself.
  for (const slot of [1, 2, 3]) {
    await game.row('listRwd', slot).tap('add');
    await game.row('listRwd', 0).tap();
    // he doesn't wait for its answer
    game.tap('btnSure');
  }
  await game.tap('68元');
  expect(game.floated).not.toContain('请先选择全部定制奖励');
  await game.tap('68元');
  expect([TICKET, 300003, 300010].map((id) => game.bag[id])).toEqual([15, 120, 300]);
  expect(game.drawn).toContain('1次');
  // so much money has also earned a month card, whose window lies on top
  for (let open = 0; open < 3; open++) await game.press('Escape');
  // Four weeks bring the event round again, as its second run with another price.
  await game.skip(28 * DAY_MS);
  expect(runOf(game.player!.zone, 367)?.round).toBe(2);
  await game.tap('btnMostPerfect');
  await game.sees('128元');
});

test('floors, bands and prices', () => {
  const floors = [0, 60, 60].map((key2) => ({ key1: 5, key2 }));
  // Each floor takes 5, and the pair is the floor and what was done on it: 12 is 5 and 5 and 2, so
  // floor 3 with 2. The last floor has no end, hence 99 gives 89.
  expect([4, 5, 12, 99].map((n) => Object.values(climbOf(floors, n)))).toEqual([
    [1, 4],
    [2, 0],
    [3, 2],
    [3, 89],
  ]);
  expect([1, 2, 3].map((floor) => shareAbove(floors, floor, 160))).toEqual([1, 0.01, 0.01]);
  const bands = bandsOf(338);
  // A round beyond the last band's start belongs to that band: 99 falls under the seventh and
  // later.
  expect([2, 4, 5, 99].map((round) => labelOf(bandAt(bands, round)!))).toEqual(['1-2轮', '3-4轮', '第5轮', '第7轮+']);
  // The price grows with the draws inside one band: 10 at two, 20 at three, 30 at seven.
  expect([2, 3, 7].map((draws) => priceOf(bands[0]!, draws).value)).toEqual([10, 20, 30]);
});
