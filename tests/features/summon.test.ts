/*
 * Plays the summon hall against a simulated server: free, paid, tenfold and bulk draws, the reveal
 * that shows them, limits on hero places and on the day's draws, wishes, videos and milestones.
 * Most tests enter through one helper with a chosen level and bag, delay or break the world's
 * answers where timing matters, and tap as a player would. They then compare what the screen
 * reads, which requests went out and what the server's player holds. Between a draw and the
 * buttons of its result the reveal must be watched to its end, or the next tap would still meet
 * the show.
 */
import { expect, test } from 'vitest';
import { AdvType } from '#features/Others/AdvCmd';
import { SummonCmd } from '#features/summon/SummonCmd';
import { SummonType } from '#features/summon/SummonType';
import { summonRowOf } from '#features/summon/summonTables';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { freePlaces, giveHero, heroesOf } from '../../world/server/game/card/index.ts';
import { type Player, tally } from '../../world/server/game/kit/index.ts';
import { setVip } from '../../world/server/game/role.ts';
import { recordOf } from '../../world/server/game/summon/index.ts';
import { drawnToday } from '../../world/server/game/summon/records.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { middleOf, tapByHeart } from './byHeart.ts';

const TICKET = 320001;
const EVENT_TICKET = 320002;
/**
 * The server's tables and records know the summon that is drawn from by default here under this
 * number.
 */
const ADVANCED = 2;

/**
 * Counts the client's bag, so it rises only once an answer has arrived there; heroesOf reads the
 * server's side instead.
 */
const heroCount = (game: Game) => game.managers.cardBagManager.Cards.length;
/**
 * Fits both 再抽1次 and 再抽10次, so it serves for reveals of one hero and of ten.
 */
const isOver = (game: Game) => game.texts.some((text) => text.startsWith('再抽'));

async function enterHall(options: Parameters<typeof enterGame>[0]): Promise<Game> {
  const game = await enterGame(options);
  await game.open(game.managers.summonMain);
  await game.sees('召唤大厅');
  return game;
}

/** Taps on until the buttons of the reveal can be used. */
async function watch(game: Game): Promise<void> {
  // The bound of 100 rounds lets a reveal that never ends fail at a later check instead of hanging
  // here.
  for (let i = 0; i < 100 && !isOver(game); i++) {
    await game.pass(500);
    // The reveal may have ended during the wait, and then a further tap could hit its result.
    if (!isOver(game)) await game.tap('zhaohuan8');
  }
  // The text of the buttons is there before they take taps, so their appearance alone isn't enough
  // to go on.
  await game.pass(600);
}

const leavePlaces = (places: number) => (player: Player) => {
  // Fills the server's bag with copies of one hero until no more than the wanted places are free.
  // A bag that already has fewer is left as it is.
  while (freePlaces(player) > places) giveHero(player, 211003);
};

test("a new player's free draw puts a hero into his bag, can't be skipped, and comes back at midnight", async () => {
  // With neither tickets nor diamonds only the free draw can bring the hero, and the next tap on
  // the same button has to fail.
  const game = await enterHall({ level: 2, items: { [TICKET]: 0, [Coin.YB]: 0 } });
  const before = heroCount(game);
  expect(game.hasDot('btn1')).toBe(true);
  // what its show begins with is on its way before all else that it needs
  const fetched: string[] = [];
  // push returns the new length, which is at least 1, so the hook notes the address and answers 0
  // each time.
  game.world.network.asked = (address) => fetched.push(address) && 0;
  await game.tap('btn1');
  expect(fetched[0]).toContain('/1030.sk');
  await game.pass(1000);
  // A tap would cut short a show that may be skipped; this one must still be running another 1000
  // later.
  await game.tap('zhaohuan8');
  await game.pass(1000);
  expect(isOver(game)).toBe(false);
  await watch(game);
  expect(heroCount(game)).toBe(before + 1);
  // The newest hero on the server is looked up by his cardonlyid in the client's bag, so both
  // sides must agree on who came.
  await game.sees(game.managers.cardBagManager.CardDic.get(heroesOf(game.player!).at(-1)!.cardonlyid)!.Name);
  await game.tap('btnConfirm');

  // A countdown to midnight that starts with 13:5 means that the world's clock stands within ten
  // minutes after 10:00.
  expect(game.read('labFree')).toMatch(/^13:5\d:\d\d$/);
  await game.tap('btn1');
  await game.floats('召唤券不足');
  await game.press('Escape');
  expect(game.hasDot('btn1')).toBe(false);
  await game.nextDay();
  await game.sees('免费次数：1');
});

test('who still looks at his heroes at midnight is offered the next free draw without a price', async () => {
  const game = await enterHall({ level: 2, items: { [TICKET]: 0 } });
  await game.tap('btn1');
  await watch(game);
  expect(game.texts).toContain('/250');
  // The result hasn't been confirmed yet, so midnight passes while it is still open, and the price
  // has to go without anything being tapped.
  await game.nextDay();
  expect(game.texts).not.toContain('/250');
});

test('what the show begins with is fetched again for it at once when that has failed before the result came', async () => {
  const game = await enterHall({ level: 2 });
  game.world.mishaps.allow('loading effect/1030');
  // Holding the answer back for 1500 leaves time for the first fetch to fail before the result is
  // there.
  game.world.game.faults.delay = 1500;
  let tries = 0;
  // The count goes up only for addresses with this file, as && stops at others. The first fetch
  // throws, the second passes, so a total of 2 means one failure and exactly one new attempt.
  game.world.network.asked = (address) => {
    if (address.includes('/1030.sk') && ++tries === 1) throw new TypeError('no net');
    return 0;
  };
  game.tap('btn1');
  await game.pass(5000);
  expect(tries).toBe(2);
});

test('a line that is lost before a draw could be shown leaves nobody in the dark about it', async () => {
  const game = await enterHall({ level: 2, items: { [TICKET]: 1 } });
  await game.loseLine();
  await game.open(game.managers.summonMain);
  game.tap('btn1');
  const { SummonAniPanel } = await import('#features/summon/SummonAniPanel');
  // The line has to go in the short span when the show is on its way but not yet open. Lost
  // earlier or later, it would try another case.
  await game.until(() => SummonAniPanel.getMe().isComing, 'the show');
  await game.loseLine();
  await game.sees(game.managers.cardBagManager.CardDic.get(heroesOf(game.player!).at(-1)!.cardonlyid)!.Name);
});

test('heroes who come as a battle begins are shown after it', async () => {
  const game = await enterGame({ level: 20, items: { [TICKET]: 10 } });
  await game.open(game.managers.arenaManager);
  // With answers delayed by 500, the battle's comes at about 500. The heroes are asked for at 400
  // and come at about 900, when the battle already holds the player.
  game.world.game.faults.delay = 500;
  await game.row('listChaPlayer', 0).tap('btnCha');
  await game.pass(400);
  game.managers.summon.reqSummon(1, ADVANCED);
  await game.until(() => heroCount(game) > 10, 'the heroes');
  // Makes sure that the heroes did arrive during the battle; otherwise the list after it would
  // prove nothing.
  expect(game.managers.combatChlgManager.holdsPlayer).toBe(true);
  game.managers.arenaField.checkFinishChlg();
  await game.sees('返回竞技场');
  await game.tap('返回竞技场');
  expect(await game.obtained()).toHaveLength(10);
});

test('whoever looks up the rates at a draw sees those of that one', async () => {
  const game = await enterHall({ level: 60 });
  await game.tap('btnIntro');
  expect(game.find('tabSummonPro')).toHaveProperty('selectedIndex', 1);
  await game.press('Escape');
  await game.open(game.managers.wishMan);
  // The camp chosen here decides which tab the rates open with, so index 3 must follow from this
  // tap and not from a default.
  await game.tap('雷系');
  await game.pass(300);
  await game.tap('btnChance');
  expect(game.find('tabWishType')).toHaveProperty('selectedIndex', 3);
});

test("friendship's free draw lights its tab until it is made", async () => {
  const game = await enterHall({ level: 2, items: { [TICKET]: 0 } });
  expect(game.hasDot('btnFriendTab')).toBe(true);
  await game.tap('btnFriendTab');
  await game.tap('btn1');
  await watch(game);
  await game.tap('btnConfirm');
  expect(game.hasDot('btnFriendTab')).toBe(false);
});

test('ten draws for diamonds are asked for first; a reveal that was seen once is skipped, repeated and given back', async () => {
  // Five tickets are too few for ten draws, so diamonds pay. 4400 is just enough for two tens at
  // 2200, the second being the repeat below.
  const game = await enterHall({ level: 5, items: { [TICKET]: 5, [Coin.YB]: 4400 } });
  const before = heroCount(game);
  await game.tap('btn10');
  await game.sees('是否花费2200钻石购买20000金币，并获赠10次机会？');
  await game.tap('btnConfirm');
  await watch(game);
  // The five tickets stay untouched: a ten is paid wholly in one way, here 4400 - 2200 = 2200.
  expect([heroCount(game) - before, game.bag[TICKET], game.wealth(Coin.YB)]).toEqual([10, 5, 2200]);
  expect(
    heroesOf(game.player!)
      .slice(-10)
      .some(({ cardid }) => cardid % 100 === 5),
  ).toBe(true);

  await game.tap('再抽10次');
  // The result in zhaohuan8 has a btnConfirm too, so the tap is confined to the question about the
  // price.
  await game.within('zhaohuan7').tap('btnConfirm');
  // The old buttons must be gone first. Otherwise isOver would still be true from the first
  // reveal, and the check of the skip would pass without one.
  await game.until(() => !isOver(game), 'the next reveal');
  await game.tap('zhaohuan8');
  await game.pass(600);
  expect(isOver(game)).toBe(true);
  const cards = game.find('boxEffCard');
  expect(cards.children).toHaveLength(10);
  await game.tap('btnConfirm');
  // The cards must leave the box when the result closes, or those of the next reveal would be
  // added to them.
  expect(cards.children).toHaveLength(0);
  expect(game.read('labCnt')).toBe('今日召唤：20/500');
  expect(game.read('labProcess')).toBe('200');
});

test('who taps on while the reveal of ten heroes is on its way sees all ten, and is asked for nothing more', async () => {
  const game = await enterHall({ level: 5, items: { [TICKET]: 5, [Coin.YB]: 9000 } });
  await game.tap('btn10');
  game.world.game.faults.delay = 1200;
  game.tap('btnConfirm');
  const { SummonAniPanel } = await import('#features/summon/SummonAniPanel');
  await game.pass(50);
  // Even counts tap btn10 and odd ones btn1, every 50 until the panel opens, so both buttons are
  // tried repeatedly during the delay of 1200.
  for (let taps = 0; !SummonAniPanel.getMe().isOpen; taps++) {
    game.tap(taps % 2 ? 'btn1' : 'btn10');
    await game.pass(50);
  }
  await watch(game);
  // The repeat button offers ten only if the result is still that of the first request and no
  // single draw has taken its place.
  await game.sees('再抽10次');
});

test('who pays for more above the hall finds there at once what his new VIP level allows: see Upkeep', async () => {
  const game = await enterHall({ level: 30 });
  await game.seesNo('狂暴召唤');
  await game.open(game.managers.rechargeManager);
  // The level rises on the server while the recharge page covers the hall, which is uncovered
  // afterwards but not opened anew.
  setVip(game.player!, 9);
  await game.press('Escape');
  await game.sees('狂暴召唤');
});

test('a rare hero stops the cards for his own show, until a tap', async () => {
  const game = await enterHall({ level: 30, items: { [Coin.RECRUIT_POINT]: 10_000 } });
  await game.tap('btnIntergral');
  await game.tap('btnSummonTen');
  await game.sees('点击任意区域继续');
  // his first one stays until he can be read
  await game.tap('zhaohuan8');
  // However long it lasts, waiting must not end his show; only the next tap does, which watch
  // brings below.
  await game.pass(10_000);
  expect(game.find('listStar').children.length).toBeGreaterThan(0);
  // The last ten on the server are this draw's, in the order in which they came, so the first of
  // them has to be the one on show.
  const [first] = heroesOf(game.player!).slice(-10);
  expect(game.read('labName')).toBe(game.managers.cardBagManager.CardDic.get(first!.cardonlyid)!.Name);
  expect(isOver(game)).toBe(false);
  await watch(game);
  expect([isOver(game), game.wealth(Coin.RECRUIT_POINT)]).toEqual([true, 0]);
});

// The third column is what the request must carry, the fourth the tickets and diamonds that are
// left. Tickets go 130 - 100 = 30; diamonds go 20,150 - 20,000 = 150, which is 200 a draw where a
// ten costs 220 each.
test.each([
  ['tickets', { [TICKET]: 130, [Coin.YB]: 0 }, { b_useitem: true, hadnum: 130 }, [30, 0]],
  ['diamonds', { [TICKET]: 0, [Coin.YB]: 20_150 }, { b_useitem: false, hadnum: 20_150 }, [0, 150]],
])('a hundred draws for %s are listed without a show', async (_, items, sent, left) => {
  const game = await enterHall({ level: 50, items, before: (player) => setVip(player, 8) });
  const before = heroCount(game);
  await game.tap('checkCrazy');
  await game.tap('btnConfirm');
  await game.tap('召唤100次');
  // Only diamonds are asked for once more before they are spent; with tickets the draw starts at
  // once.
  if (!sent.b_useitem) await game.tap('btnConfirm');
  await game.obtained();
  // toMatchObject also compares the length of the lists, so a second request would fail here.
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toMatchObject([{ counttype: 2, ...sent }]);
  expect(heroCount(game) - before).toBe(100);
  expect([game.bag[TICKET] ?? 0, game.wealth(Coin.YB)]).toEqual(left);
});

test('who draws one hero after the other by heart never draws ten', async () => {
  const game = await enterHall({ level: 5, items: { [TICKET]: 90 } });
  // Places on the screen are kept instead of names, so later taps land on whatever lies there at
  // that moment.
  const draw = middleOf(game.find('btn1'));
  await game.tap('btn1');
  await watch(game);
  const done = middleOf(game.within('zhaohuan8').find('btnConfirm'));
  await game.tap('btnConfirm');
  await tapByHeart(game, [draw, done], 12, 200, 250);
  const draws = game.sentOf(SummonCmd.REQ_SUMMON);
  // Without this the next check could pass on an empty list. One draw was made by name, so at
  // least two came from the blind taps.
  expect(draws.length).toBeGreaterThan(2);
  expect(draws.filter(({ counttype }) => counttype !== SummonType.ONE)).toEqual([]);
});

test('a second tap within a second is turned away', async () => {
  const game = await enterHall({ level: 5, items: { [TICKET]: 20 } });
  // Left without await, so that the second tap follows at once and falls within the second.
  game.tap('btn1');
  await game.tap('btn10');
  await game.floats('操作过于频繁，请稍后再试');
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(1);
});

// The last column counts requests. Without any place the client asks about room by itself and
// sends nothing; with nine the request for ten goes out and is refused, and no ticket is taken.
test.each([
  ['no place', 0, 'btn1', 0],
  ['nine places', 9, 'btn10', 1],
])('with %s for heroes nothing is drawn or paid', async (_, places, button, requests) => {
  const game = await enterHall({ level: 30, items: { [TICKET]: 10 }, before: leavePlaces(places) });
  await game.tap(button);
  await game.sees('英雄背包空间不足，是否前往献祭？');
  // it would lie over the question
  expect(game.floated).toEqual([]);
  expect([game.sentOf(SummonCmd.REQ_SUMMON).length, game.bag[TICKET], freePlaces(game.player!)]).toEqual([
    requests,
    10,
    places,
  ]);
});

test('who draws again without room is asked above the result, also when he has been asked before that came', async () => {
  // Twelve places hold the first ten heroes and leave two, so the repeat is sure to lack room.
  const game = await enterHall({ level: 30, items: { [TICKET]: 20 }, before: leavePlaces(12) });
  game.world.game.faults.delay = 300;
  game.tap('btn10');
  // The question is already open when the result arrives and covers it; asked again, it has to
  // come to the top.
  game.managers.cardBackMan.tipsOpenMe();
  await game.pass(1000);
  await watch(game);
  await game.tap('再抽10次');
  await game.sees('英雄背包空间不足，是否前往献祭？');
});

test('draws that the day no longer allows are gray, and light no dot', async () => {
  // 495 of 500 draws are used up. The free one makes it 496, which leaves four: enough for a
  // single draw, not for ten.
  const before = (player: Player) => drawnToday.add(player, 495, summonRowOf(ADVANCED)!.dayType);
  const game = await enterHall({ level: 30, items: { [TICKET]: 20 }, before });
  const { btn1, btn10, imgAdvanceTip } = game.managers.summon.view;
  expect(imgAdvanceTip.visible).toBe(true);
  await game.tap('btn1'); // the free one
  await watch(game);
  await game.tap('btnConfirm');
  await game.sees('今日召唤：496/500');
  // Twenty tickets would still pay for ten, yet the dot goes out because the day's limit forbids
  // them.
  expect([btn1.gray, btn10.gray, imgAdvanceTip.visible]).toEqual([false, true, false]);
  await game.tap('btn10');
  // The gray button still takes taps, to give its reason, but sends nothing: the one request is
  // the free draw's.
  await game.floats('今日召唤次数已达上限');
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toHaveLength(1);
});

test('who has no temple yet is offered places for his heroes instead', async () => {
  const game = await enterHall({ level: 12, items: { [TICKET]: 10, [Coin.YB]: 100 }, before: leavePlaces(0) });
  const { btn1 } = game.managers.summon.view;
  expect(btn1.gray).toBe(true);
  await game.tap('btn10');
  await game.sees('个英雄位置数量上限');
  await game.tap('确 定');
  expect(btn1.gray).toBe(false);
  await game.tap('btn1');
  // Four places after one draw from a full bag mean that five were bought.
  expect(freePlaces(game.player!)).toBe(4);
});

test('weak heroes are given up as they come, once that has been confirmed, and count as his all the same', async () => {
  const game = await enterHall({ level: 10, items: { [TICKET]: 10 } });
  const before = heroCount(game);
  const had = tally(game.player!, 'gotHero');
  await game.tap('checkBack');
  await game.press('Escape');
  // Ticking the box isn't enough: whoever leaves the question with Escape keeps all his heroes.
  expect(game.managers.summon.autoMelt).toBe(false);
  await game.tap('checkBack');
  await game.tap('btnConfirm');
  await game.tap('btn10');
  await watch(game);
  expect(await game.obtained()).not.toEqual([]);
  // What lies behind the old count in the server's list is what was kept of the ten.
  const kept = heroesOf(game.player!).slice(before);
  expect(kept.length).toBeLessThan(10);
  expect(kept.every(({ cardid }) => cardid % 100 > 3)).toBe(true);
  // All ten count as received, including those that never stay in the bag.
  expect(tally(game.player!, 'gotHero')).toBe(had + 10);

  // only those of the summon that says so, wherever the player has turned meanwhile
  await game.tap('btnConfirm');
  await game.tap('btnFriendTab');
  game.world.game.faults.delay = 300;
  game.tap('btn1');
  // The answer takes 300, so at 100 the player is back on the other tab before the friendship draw
  // is answered.
  await game.pass(100);
  await game.tap('btnAdvanceTab');
  await watch(game);
  await game.tap('再抽1次');
  // In order: the ten with the box ticked, the friendship draw, and its repeat. The repeat follows
  // the summon it belongs to, not the tab that is open.
  expect(game.sentOf(SummonCmd.REQ_SUMMON).map(({ autosacrifice }) => autosacrifice)).toEqual([true, false, false]);
});

test('whoever draws again before the list of items comes sees it with that of the next draw', async () => {
  const game = await enterHall({ level: 10, items: { [TICKET]: 20 } });
  await game.tap('checkBack');
  await game.tap('btnConfirm');
  await game.tap('btn10');
  while (!isOver(game)) {
    await game.pass(100);
    if (!isOver(game)) game.tap('zhaohuan8');
  }
  // Draws again at the first moment the button allows it, before the first list of items has had
  // time to show.
  await game.until(() => game.within('zhaohuan8').find('btnAgain').mouseEnabled, 'the buttons');
  game.world.game.faults.delay = 300;
  game.tap('再抽10次');
  await game.until(() => !isOver(game), 'the next reveal');
  await watch(game);
  const souls = (await game.obtained()).filter((text) => text.startsWith('英魂'));
  // One entry for each of the two draws; a single one would mean that the first list was lost.
  expect(souls).toHaveLength(2);
});

test('the wish list opens after fifty draws, and takes one hero a camp', async () => {
  const game = await enterHall({
    level: 5,
    // One draw short of the fifty that open the list, which is the 1 in the message below.
    before: (player) => Object.assign(recordOf(player, ADVANCED), { totalins: 49 }),
  });
  const tab = game.managers.summon;
  await game.row('listWish', 0).tap();
  await game.floats('再召唤1次后开启心愿单');
  await game.tap('btn1');
  await watch(game);
  await game.tap('btnConfirm');

  await game.row('listWish', 0).tap();
  // Rows 0 and 3 take 2101 and 2201, row 1 is refused because its camp is taken, and 2301 fills
  // the last slot. The tap on slot 1 then removes 2201 and 2301 moves up.
  for (const hero of [0, 1, 3, 6, 9]) await game.row('listItem', hero).tap();
  await game.within('boxWish').row('listWish', 1).tap();
  await game.tap('btnSure');
  expect(game.sentOf(SummonCmd.REQ_SETWISHCARD)).toMatchObject([
    {
      wishcards: [
        { cardid: 2101, camp: 0 },
        { cardid: 2301, camp: 2 },
      ],
    },
  ]);
  // An empty slot is 0, and empty ones stand at the end.
  expect(tab.wishSlots).toEqual([2101, 2301, 0]);

  await game.row('listWish', 2).tap();
  await game.row('listItem', 1).tap();
  await game.floats('每个阵营只能选择一名英雄');
  await game.row('listItem', 3).tap();
  await game.row('listItem', 9).tap();
  await game.floats('心愿英雄已选满');
  await game.tap('btnSure');
  expect(tab.wishSlots).toEqual([2101, 2301, 2201]);
});

test('who changes one wish after the other by heart draws nothing', async () => {
  const game = await enterHall({
    level: 5,
    items: { [TICKET]: 90 },
    // At fifty the list is already open, and the many tickets mean that a stray tap on a draw
    // button would really draw.
    before: (player) => Object.assign(recordOf(player, ADVANCED), { totalins: 50 }),
  });
  const wish = middleOf(game.row('listWish', 0).node);
  await game.row('listWish', 0).tap();
  const [hero, done] = [middleOf(game.row('listItem', 15).node), middleOf(game.find('btnSure'))];
  await game.press('Escape');
  await tapByHeart(game, [wish, hero, done], 6, 250, 360);
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toEqual([]);
  // Shows that the blind taps did change wishes, so that no draw among them means something.
  expect(game.sentOf(SummonCmd.REQ_SETWISHCARD).length).toBeGreaterThan(1);
});

test('each watched video brings a ticket, also over a lost line, until the chances of the day are gone', async () => {
  const game = await enterGame({ level: 5, items: { [TICKET]: 0 } });
  const platform = (await import('#pf/PfApi')).PfApi.getMe();
  Object.defineProperty(platform, 'supportAd', { value: true });
  let end = () => {};
  // Keeps the callback instead of calling it, so that the video can end at a chosen moment.
  platform.showAd = (_at, _name, watched) => (end = watched);
  await game.open(game.managers.summonMain);
  const chances = game.managers.adManager.getLeftChance(AdvType.SUMMON);
  expect(chances).toBeGreaterThan(0);
  await game.tap('btnAd');
  const back = game.loseLine();
  // The video ends while the line is down, since loseLine has been started but not awaited; its
  // ticket must still arrive.
  end();
  await back;
  await game.obtained();
  platform.showAd = (_at, _name, watched) => watched();
  await game.open(game.managers.summonMain);
  // One chance went with the video over the lost line, hence chances - 1.
  for (let left = chances - 1; left > 0; left--) {
    await game.tap('btnAd');
    await game.obtained();
  }
  expect(game.bag[TICKET]).toBe(chances);
  await game.seesNo('看广告');
});

test('a loop prize is claimed from its milestone', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.summon);
  const tickets = game.bag[TICKET]!;
  game.managers.summon.view.boxRwd.visible = true;
  await game.tap('boxRwd');
  await game.sees('第5轮');
  await game.row('listRwd', 1).tap('ctn');
  await game.obtained();
  expect(game.bag[TICKET]).toBe(tickets + 2);
  // Claiming the second milestone clears its own dot only; the first remains to be claimed.
  expect([0, 1, 2].map((i) => game.row('listRwd', i).hasDot('ctn'))).toEqual([true, false, false]);
});

test("an event's draw is shown by the hall and repeated with its hero; what is lacking leads where the caller says", async () => {
  const game = await enterGame({
    level: 60,
    items: { [EVENT_TICKET]: 0, [Coin.YB]: 0 },
    before: ({ zone }) => openEvent(zone, 326),
  });
  const hall = game.managers.summonMain;
  let asked = 0;
  // With no tickets or diamonds this first draw must be free. The callback is for what is lacking,
  // and runs once, at the repeat.
  hall.reqSummon(0, 101, 210105, () => asked++);
  await watch(game);
  expect(game.sentOf(SummonCmd.REQ_SUMMON)).toMatchObject([{ choukatype: 101, herocardid: 210105 }]);
  await game.tap('再抽1次');
  await game.floats('限定召唤券不足');
  // The event's draw is counted under 6 and leaves the count that is read without a type at 0.
  expect([asked, hall.getSummonCntByType(6), hall.getSummonCntByType()]).toEqual([1, 1, 0]);
});
