/*
 * Checks the events of the activity windows: whether they come and go on their days, whom their
 * tasks reward, and what is paid out late by mail. Part of the tests drive a whole client through
 * visit, which opens an event and waits for its module. The others use a BarePlayer, who sends
 * commands to the server without a client and reads its answers. Time moves in both, but the bare
 * server's clock is skipped in seconds and game.skip in milliseconds.
 */
import { expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { HundredCmd } from '#features/activity/hundred/HundredCmd';
import { placesOf, prizeOf } from '#features/activity/rank/placePrizes';
import { WeekWelfareCmd } from '#features/activity/wonderful/WeekWelfareCmd';
import { ClanCmd } from '#features/clan/ClanCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { giveHero } from '../../world/server/game/card/heroes.ts';
import { Coin, countOf, did, type Player } from '../../world/server/game/kit/index.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

/**
 * In seconds, for the clock of the bare server.
 */
const DAY = 86_400;
/**
 * In milliseconds, for game.skip.
 */
const MINUTE = 60_000;

/**
 * Opens an event and returns when its first module is up and the game has settled. The event must
 * have a module, or the wait fails.
 */
async function visit(game: Game, event: number): Promise<void> {
  game.managers.wonderfulActManager.openByType(event);
  await game.until(() => game.managers.activityManager.modulesOf(event)[0]!.isOpen, `event ${event}`);
  await game.settle();
}

test('in four weeks the veteran sees each event come and go, and what it promises with it', async () => {
  const game = await enterAsVeteran();
  const { activityManager: events, mergeActivityActMan, goldManager } = game.managers;
  const passing = [155, 308, 312, 319, 321, 323, 325, 328, 333, 364, 387, 388, 389, 390, 391, 392];
  // For each event the states met so far. An event that was seen both open and closed has two
  // entries.
  const seen = new Map(passing.map((id) => [id, new Set<boolean>()]));
  // Looks at every second day, 0 to 26; the two calls of nextDay in the body keep the calendar in
  // step with the counter.
  for (let day = 0; day < 28; day += 2) {
    for (const id of passing) {
      const isOpen = events.isActOpen(id);
      // Has to be worked out before the state is added, or the set would already hold true and no
      // window would ever be opened.
      const isNews = isOpen && !seen.get(id)!.has(true);
      seen.get(id)!.add(isOpen);
      if (isNews) await game.open(events.modulesOf(id)[0]!);
    }
    // The flag for gold and the visibility of button 45 must follow their events on each day
    // looked at, not just on the first.
    expect(game.client.MyLogicData.data!.IsPointGold).toBe(events.isActOpen(308));
    expect(game.managers.actEntranceManager.getBtnFuncVis(45)).toBe(events.isActOpen(387));
    await game.nextDay();
    // Windows opened during the day do not stay over midnight.
    expect([mergeActivityActMan.isOpen, goldManager.isOpen]).toEqual([false, false]);
    await game.nextDay();
  }
  // Names the events that never came or never went, so that a failure shows their ids.
  expect(passing.filter((id) => seen.get(id)!.size < 2)).toEqual([]);
});

test('bounty points are claimed by their bits, and the prizes show the place that they have earned', async () => {
  const game = await enterGame({ level: 30 });
  await visit(game, 312);
  await game.tap('btnRwd');
  // Without points he has no place yet, and the prize window says so.
  await game.sees('未上榜');
  await game.press('Escape');
  did(game.player!, 'finishedOrder', { count: 70 });
  await game.sees('领取奖励');
  await game.row('listRwd', 0).tap('btnGet');
  await game.obtained();
  // The points are claimed once; the button does not stay.
  await game.seesNo('领取奖励');

  await game.tap('btnRank');
  await game.sees('悬赏排行');
  await game.seesNo('排行奖励');
  await game.tap('btnClose');
  await game.tap('btnRwd');
  // Now that 70 orders have brought him a place, the window lists its prize, where it said before
  // that he had none.
  expect(game.rows('listMyRwd').flat()).toContain('1000');
  await game.nextDay();
  // The prize window is left open on purpose, to see that the new day closes it.
  await game.seesNo('排行奖励');
});

test('the notes begin anew each day, and claim-all takes the tab that is shown', async () => {
  const game = await enterGame({ level: 30 });
  await visit(game, 313);
  // The tabs that have a dot at the moment, in a fixed order.
  const lit = () => ['日常', '挑战'].filter((tab) => game.hasDot(tab));
  expect(lit()).toEqual([]);
  // One deed for each tab, so that both light up.
  did(game.player!, 'foughtQuickly');
  did(game.player!, 'summoned', { count: 10 });
  await game.settle();
  expect(lit()).toEqual(['日常', '挑战']);
  await game.tap('挑战');
  await game.seesNo('挑战或扫荡试炼之塔5次');
  await game.tap('btnAuto');
  await game.obtained();
  // The shown tab was emptied and the other kept its dot, so claim-all did not reach beyond the
  // tab.
  expect([game.read('labItemNum'), lit()]).toEqual(['60', ['日常']]);
  await game.nextDay();
  // The daily tab still had something to claim yesterday. It is gone with the day, and ten new
  // summons light the event again.
  expect(game.managers.wonderfulActManager.getTipStateByType(313)).toBe(false);
  did(game.player!, 'summoned', { count: 10 });
  await game.settle();
  expect(game.managers.wonderfulActManager.getTipStateByType(313)).toBe(true);
});

test('the tasks of the gathering are only for who has that post in a guild', async () => {
  // The eight tasks are done before the player enters, so what differs between the two players is
  // their post.
  const before = (player: Player) => {
    openEvent(player.zone, 325);
    did(player, 'finishedTask', { count: 8 });
  };
  const loner = await enterGame({ level: 30, items: { [Coin.YB]: 5000 }, before });
  await visit(loner, 325);
  // The tasks are done, but without a guild there is nothing to claim.
  await loner.seesNo('领取奖励');
  const { clanManager } = loner.managers;
  // Founding a guild makes him its head, which unlocks the head's tasks and not the members'.
  clanManager.request(ClanCmd.REQ_CLAN_CREATE, { szClanName: '一盏灯', szNotice: '灯', levLimit: 1 }, ClanCmd.MSG_CODE);
  clanManager.askRecord();
  await loner.settle();
  await visit(loner, 325);
  expect([loner.hasDot('成员任务'), loner.hasDot('会长任务')]).toEqual([false, true]);

  const officer = await enterAsVeteran({ before });
  await visit(officer, 325);
  expect([officer.hasDot('成员任务'), officer.hasDot('会长任务')]).toEqual([true, false]);
  // Asks for the reward of the other post directly, as a client would not offer it. The server
  // must refuse by itself.
  officer.managers.activityManager.request(ActivityCmd.OPERATE, { activeID: 325, operate: 2, operateParm: 2 });
  await officer.floats('奖励未解锁');
});

test("the weekend gives each day's present on that day only", async () => {
  const game = await enterGame({ level: 5 });
  // The game begins on a Wednesday; each turn leads to the day named, and the last to Sunday.
  for (const _ of ['Thursday', 'Friday', 'Saturday', 'Sunday']) await game.nextDay();
  await visit(game, 155);
  // From Saturday to Monday, so Sunday is the second of three days.
  await game.sees('2025年6月7日至2025年6月9日');
  // Saturday's box, which was missed. It answers with a message and, as the list of requests below
  // shows, sends nothing.
  await game.within('box1').tap('imgIcon');
  expect(game.floated).toContain('当天的礼物当天领');
  expect(game.hasDot('box2')).toBe(true);
  await game.tap('box2');
  expect(await game.obtained()).toContain('召唤券×3');
  expect([game.sentOf(WeekWelfareCmd.REQ_GET_REWARDS), game.hasDot('box2')]).toMatchObject([
    [{ rewardType: 2 }],
    false,
  ]);
  await game.nextDay();
  await visit(game, 155);
  await game.nextDay();
  // Two days after Sunday it is Tuesday and the event is over.
  expect(game.floated).toContain('活动已结束');
});

test('the hundred draws are bought once, and come by the day and by the minute', async () => {
  // Just the price of 680, and none of the draw tickets, so that the final count is what the event
  // gave.
  const game = await enterGame({ level: 10, items: { [Coin.COLOR_DIAMOND]: 680, 320001: 0 } });
  await visit(game, 149);
  await game.tap('buyBnt');
  await game.tap('确 定');
  await game.row('list1', '激活第1天').tap('btnGet');
  await game.obtained();
  await game.sees('（再等10分钟可领）');
  // The label counts down by the minute: 10 before this step, 9 after it.
  await game.skip(MINUTE);
  await game.sees('（再等9分钟可领）');
  // Nine single minutes bring the time online to ten, one step at a time as if the player had
  // stayed.
  for (let i = 0; i < 9; i++) await game.skip(MINUTE);
  await game.row('list1', '累计在线10分钟').tap('btnGet');
  await game.obtained();
  // The tickets of the first day and of the ten minutes make 15. The price has gone from the
  // window, so it cannot be bought again.
  expect([game.bag[320001], game.texts.includes('680')]).toEqual([15, false]);
});

test('what the hundred draws still owe when their days are over comes by mail, once', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  setLevel(player, 10);
  deliverPaid(player, 14901);
  // Claims one reward, so that the mail later holds what is still owed and not the whole.
  anna.ask(HundredCmd.EIGHTEEN_GOODMANNERS_RECEIVE, { id: 1 });
  // Moves on by the given days and then reads the mailbox afresh. The days add up over the calls,
  // to 13, 16 and 17.
  const mailed = (days: number) => {
    player.game.clock.skip(days * DAY);
    anna.ask(MailCmd.REQ_MAIL_LIST);
    const { mails } = anna.last(MailCmd.RET_MAIL_LIST)!;
    return mails.filter(({ szTitle }) => szTitle === '百抽豪礼奖励补发').map(({ stItems }) => stItems[0]);
  };
  expect(mailed(13)).toEqual([]);
  expect(mailed(3)).toMatchObject([{ dwItemId: 320001, dwItemNum: 90 }]);
  // The whole mailbox is read again, so one entry means that no second mail followed.
  expect(mailed(1)).toHaveLength(1);
});

test('gathered heroes are rewarded once, and the next round comes when all of this one is claimed', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  // Gives two copies of the same hero.
  const gather = (cardid: number) => [1, 2].map(() => giveHero(player, cardid));
  // Claims and tells how many tickets came of it; 0 when the server gives nothing.
  const gained = () => {
    const before = countOf(player, 320001);
    anna.ask(HundredCmd.EIGHTEEN_GOODMANNERS_RECEIVE, { id: 2 });
    return countOf(player, 320001) - before;
  };
  gather(210105);
  giveHero(player, 220105);
  // The calls run in the order of the array. The pair brings 5 tickets and asking again brings
  // none. The reset is refused while rewards of this round are unclaimed.
  expect([gained(), gained(), anna.ask(HundredCmd.REQ_HERO_RESET)]).toEqual([5, 0, ['13.102:2']]);
  for (const cardid of [220105, 230105, 240105]) gather(cardid);
  // With pairs of the other three camps one claim brings 10 more. Only then does the reset
  // succeed, and the heroes he has already bring 5 in the new round.
  expect([gained(), anna.ask(HundredCmd.REQ_HERO_RESET), gained()]).toEqual([
    10,
    [HundredCmd.EIGHTEEN_GOODMANNERS, '13.102:1'],
    5,
  ]);
});

test("today's recharge is rewarded in the welfare, and anew tomorrow", async () => {
  const game = await enterGame({ level: 20 });
  deliverPaid(game.player!, 1);
  await game.obtained();
  game.managers.welfareManager.openTag('mrlc');
  // The goal of 6 yuan is reached by this payment, so the bar points to the next one at 30.
  await game.sees('6/30');
  await game.tap('领取奖励');
  await game.obtained();
  await game.nextDay();
  game.managers.welfareManager.openTag('mrlc');
  // The new day starts from nothing, with the first goal of 6 ahead again.
  await game.sees('0/6');
  await game.seesNo('领取奖励');
});

test('the reset makes a top-up a first one again, once', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  setLevel(player, 10);
  // Buys the first tier and tells by how much YB grew. Only a first top-up adds to it, so 0 means
  // that the bonus was used up.
  const bonus = () => {
    const before = countOf(player, Coin.YB);
    deliverPaid(player, 1);
    return countOf(player, Coin.YB) - before;
  };
  expect([bonus(), bonus()]).toEqual([60, 0]);
  // After 14 days the reset has made the tier new once more; a day later it must not have done so
  // again.
  player.game.clock.skip(14 * DAY);
  expect([bonus(), bonus()]).toEqual([60, 0]);
  player.game.clock.skip(DAY);
  expect(bonus()).toBe(0);
});

test('a place gets the prize of its range, and a range says what it is', () => {
  const prizes = [
    [1, 1],
    [2, 2],
    [4, 10],
    [11, 20],
    [21, 99999],
  ].map(([key1 = 0, key2 = 0]) => ({ key1, key2, rwd: [] }));
  // Place 7 lies in 4 to 10 and gets that prize. Place 100000 is beyond the last range and gets
  // none.
  expect([1, 2, 7, 11, 100000].map((place) => prizeOf(prizes, place)?.key1)).toEqual([1, 2, 4, 11, undefined]);
  // With the third argument the place may be a fraction: 1.5 is past the range that ends at 1 and
  // falls to the one that ends at 2.
  expect(prizeOf(prizes, 1.5, true)?.key1).toBe(2);
  // A range of a single place has no label, and the one that ends at 99999 is called the prize for
  // taking part.
  expect(prizes.map(placesOf)).toEqual(['', '', '4-10', '11-20', '参与奖']);
  // A text given with the prize goes before the one made from its range.
  expect(placesOf({ key1: 1, key2: 1, rwd: [], show: '前1%' })).toBe('前1%');
});
