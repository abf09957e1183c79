/*
 * Plays the faction match, event 329, through its windows and checks what the client shows against
 * the teams, coins and levels the server holds. A search puts a rival into
 * factionInfo.factiontarget, saving the attack in the editor starts the battle, and its result
 * brings crystals that are spent in the exchange. The event is opened before the player comes in,
 * so client and server agree on it from the first screen. Time is moved by pass, skip and nextDay,
 * and searches and days follow from that.
 */
import { expect, test, vi } from 'vitest';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { faction as server } from '../../world/server/game/faction.ts';
import { teamOf } from '../../world/server/game/format/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterGame } from '../harness/index.ts';
import { fight, veteranDuring } from './events.ts';
import { DAY } from './series.ts';

const Coin = { DIAMOND: 2, CRYSTAL: 58 };

test('a faction match is fought with a lent hero, who stays in the line-up until the event is over', async () => {
  const game = await veteranDuring(329);
  const editor = game.managers.factionFmtManager;
  // Leads from the main window to the editor. The label reads 3 right after the tap, and the 4300
  // ms let the search run out before btnBattle is tapped.
  const match = async () => {
    await game.tap('btnMatch');
    expect(game.read('labMatch')).toBe('3');
    await game.pass(4300);
    await game.tap('btnBattle');
  };
  await game.open(game.managers.factionMain);
  await match();
  // The last card has to go to make room for a lent one. The keys are copied into an array first,
  // so that taking a card out doesn't disturb the loop.
  for (const id of [...editor.saveCard.keys()].slice(-1)) editor.delCard(editor.getCard(id)!);
  const lent = editor.view.listCard.array.find((card) => card.aid && editor.canAddCard(card))!;
  editor.addCard(lent);
  await fight(game, game.managers.factionField);
  expect(teamOf(game.player!, 1002).members.filter(({ lender }) => lender === 1)).toHaveLength(1);
  // He came in with no crystals, so a first win leaves exactly 60, and one of the five rewards is
  // gone.
  expect(game.wealth(Coin.CRYSTAL)).toBe(6 * 10);
  expect(game.read('labCnt')).toContain('4/5');
  await match();
  expect(editor.saveCard.has(lent.OnlyID)).toBe(true);
  await game.skip(28 * DAY);
  // Opening the same event again shows that the lent hero was really taken out of the stored team,
  // not just hidden while the event was closed.
  openEvent(game.player!.zone, 329);
  expect(teamOf(game.player!, 1002).members.filter(({ lender }) => lender === 1)).toEqual([]);
});

test('a week of matches: each day has its own rewards, what was won waits in the exchange, and then it is over', async () => {
  const game = await veteranDuring(329);
  const { factionMain, factionField } = game.managers;
  const { faction, factionExchange } = factionMain!;
  let won = 0;
  for (let day = 0; day < 3; day++) {
    if (day) await game.nextDay();
    await game.open(factionMain!);
    expect(game.read('labCnt')).toContain('5/5');
    await game.tap('btnMatch');
    await game.pass(4300);
    // Whether he wins isn't fixed, so the crystals are noted before the battle, and a rise
    // afterwards counts as a win.
    const held = game.wealth(Coin.CRYSTAL);
    await game.tap('btnBattle');
    await fight(game, factionField!);
    const hasWon = game.wealth(Coin.CRYSTAL) > held;
    if (hasWon) won++;
    else await game.tap('btnBack2Sys');
    expect([faction.isOpen, faction.factionInfo!.factiontarget]).toEqual([true, null]);
    // A win uses up one reward, 5 - 1 = 4, while a defeat leaves all five. The next day starts at
    // 5/5 either way.
    expect(faction.nowRewardCnt).toBe(5 - Number(hasWon));
  }
  await game.skip(3 * DAY);
  await game.nextDay();
  await game.open(factionExchange);
  await game.row('listExchange', 3).tap('btnExchange');
  expect(await game.obtained()).toEqual(['召唤券']);
  // Each win brought 60 and the purchase cost 120: three wins leave 180 - 120 = 60, two leave
  // nothing. With fewer the purchase couldn't be paid.
  expect(game.wealth(Coin.CRYSTAL)).toBe(60 * won - 120);
  await game.nextDay();
  expect([faction.open, factionExchange.open, factionMain!.isOpen]).toEqual([false, false, false]);
});

test('who reaches the level of the event while he plays finds its lent heroes', async () => {
  // Level 34 is one short of the event, so it is running in the zone but still closed to him.
  const game = await enterGame({ level: 34, before: ({ zone }) => openEvent(zone, 329) });
  const { faction } = game.managers.factionMain;
  expect(faction.open).toBe(false);
  setLevel(game.player!, 35);
  await game.settle();
  expect([faction.open, faction.aidCards.length]).toEqual([true, 3]);
});

test('a rival who was found waits for the player, whatever becomes of the search', async () => {
  const game = await veteranDuring(329);
  const { factionMain } = game.managers;
  const { faction } = factionMain!;
  await game.open(factionMain!);
  await game.tap('btnMatch');
  // The second tap comes while the search is still shown, and is answered with a message instead
  // of another search.
  await game.tap('btnMatch');
  await game.floats('匹配中');
  // The rival is already known to the client before the search has run out on the screen, which is
  // why losing the line can't cost him.
  const rival = faction.factionInfo!.factiontarget;
  await game.loseLine();
  await game.pass(5000);
  expect(faction.factionInfo!.factiontarget).toEqual(rival);
  await game.open(factionMain!);
  await game.sees('重新匹配');
});

test('a new match costs its price and brings another rival each time', async () => {
  const game = await veteranDuring(329);
  const { faction } = game.managers.factionMain;
  const rival = () => {
    const { robotID, displayinfo } = faction.factionInfo!.factiontarget!;
    return robotID ? 'robot' : displayinfo!.simpleinfo!.onlyId;
  };
  // so that a robot is drawn whenever one may be
  const { chance } = game.player!;
  vi.spyOn(chance, 'happens').mockReturnValue(true);
  // The getter is replaced as well, so that whoever reads player.chance gets this same object with
  // its fixed answer.
  vi.spyOn(game.player!, 'chance', 'get').mockReturnValue(chance);
  await game.open(game.managers.factionMain);
  await game.tap('btnMatch');
  // who looks at his tasks meanwhile isn't torn away
  await game.tap('btnTask');
  await game.pass(6000);
  await game.seesNo('重新匹配');
  await game.press('Escape');
  await game.sees('重新匹配');
  const diamonds = game.wealth(Coin.DIAMOND);
  expect(rival()).toBe('robot');
  // Not awaited, so that btnBattle is tapped right behind it. The label at 3 shows that the new
  // search went on and no battle began with the old rival.
  game.tap('btnReMatch');
  await game.tap('btnBattle');
  expect([game.read('labMatch'), game.wealth(Coin.DIAMOND)]).toEqual(['3', diamonds - 50]);
  // Chance still says yes to everything, so it must be a rule that keeps a second robot from
  // following the first.
  expect(rival()).not.toBe('robot');
  await game.pass(5000);
  // only his looks are known: opened, his hero would stand there with nothing on
  await game.row('listCard', 0).tap();
  expect(game.managers.cardObServeMain.isOpen).toBe(false);
});

test('saving the defence of the faction match starts no battle, and keeps the rival; the editor promises no used up prize', async () => {
  const game = await veteranDuring(329);
  // Uses up all five rewards of the day before the editor is opened, which then has to say that
  // they are gone.
  server.wishes!['活动/阵营对决']!.grant(game.player!, 5);
  const editor = game.managers.factionFmtManager;
  await game.open(game.managers.factionMain);
  await game.tap('btnMatch');
  await game.pass(4300);
  await game.tap('btnBattle');
  await game.sees('今日奖励已领完');
  await game.tap('防守阵容');
  for (const id of [...editor.saveCard.keys()].slice(-1)) editor.delCard(editor.getCard(id)!);
  const lent = editor.view.listCard.array.find((card) => card.aid && editor.canAddCard(card))!;
  editor.addCard(lent);
  // The answer to the save takes 500 ms, while the tabs are changed after 100 and 200 ms, so both
  // changes fall before it.
  game.world.game.faults.delay = 500;
  game.tap('btnSave');
  // who looks at the attack and back before the answer isn't left with the old defence
  for (const tab of ['进攻阵容', '防守阵容']) {
    await game.pass(100);
    game.tap(tab);
  }
  await game.until(() => editor.saveCard.has(lent.OnlyID), 'the new defence');
  // Team 1003 is the defence, and 1002, in the first test, the attack.
  expect(teamOf(game.player!, 1003).members.filter(({ lender }) => lender === 1)).toHaveLength(1);
  expect(game.managers.factionField.combating).toBe(false);
  expect(game.managers.factionMain.faction.factionInfo!.factiontarget).toBeTruthy();
});

test('shortly before the faction match ends, a reminder leads to its exchange', async () => {
  const items = { [Coin.CRYSTAL]: 1 };
  const game = await enterGame({ level: 80, items, offers: true, before: ({ zone }) => void openEvent(zone, 329) });
  const { faction, factionExchange } = game.managers.factionMain;
  const words = '结晶兑换时间不足2天注意及时兑换心仪奖励';
  // closeTime and now are in seconds, skip takes milliseconds. This stops 60 hours before the end,
  // more than the two days of the reminder, so it mustn't show yet.
  await game.skip((faction.info.closeTime - game.player!.now - 60 * 3600) * 1000);
  await game.seesNo(words);
  await game.nextDay();
  game.managers.firstCharge.closeMe();
  await game.sees(words);
  await game.tap('前 往');
  expect(factionExchange.isOpen).toBe(true);
});
