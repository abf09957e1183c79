/*
 * Plays the endless trial through the client's own widgets against a simulated world, and checks
 * what the screen shows against the server's record of the player and the commands that were sent.
 * Most tests start at the foot of the trial, set out with a line-up, then alternate between
 * choosing a buff and winning waves. A buff is due before the first wave and again after every
 * fifth, so the helpers have to be called in that rhythm. Faults, delays and clock jumps are set
 * on the world, which outlives a reload of the client.
 */
import { expect, test } from 'vitest';
import type { Card } from '#features/card/cardBase/Card';
import { EndlessCmd } from '#features/EndlessPractice/EndlessCmd';
import { endlessOf } from '../../world/server/game/EndlessPractice/index.ts';
import { FmtType, teamOf } from '../../world/server/game/format/index.ts';
import { Coin, DAY, FAILED } from '../../world/server/game/kit/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { battleRuns, chooseBuff, fieldOf, giveUp, skipWaves, toTheTrials } from './trials.ts';

/** The veteran at the foot of the trial, where he wins every wave. */
const atTheFoot = () =>
  enterAsVeteran({ before: (player) => Object.assign(endlessOf(player), { top: 0, claimed: [] }) });

/**
 * Leads as far as the first choice of a buff: btnCha opens the line-up and btnSave confirms it,
 * but no wave is fought before the choice. A second run on the same day asks a question between
 * the two taps, so the tests tap their way through that one themselves.
 */
async function setOut(game: Game): Promise<void> {
  await toTheTrials(game);
  await game.tap('btnCha');
  await game.tap('btnSave');
}

/**
 * Opens a new client on the same world and under the same name, so that whatever is still there
 * afterwards must have come from the server.
 */
const reload = (game: Game) => enterGame({ world: game.world, username: 'veteran' });

test('a run goes from wave to wave, pays for each once a day, and opens the rewards for the first time', async () => {
  const game = await atTheFoot();
  await setOut(game);
  expect(game.read('labNextIndex')).toBe('第1关');
  // This tap is not awaited, so the next one lands on another buff before the answer is there.
  // Only one of the two may be sent: the count of two further down is this choice and the one
  // after wave 5.
  game.row('listBuff', 0).tap('btnChoose');
  await game.row('listBuff', 1).tap('btnChoose');
  await skipWaves(game, 2);
  await game.sees('第3关');
  // The list adds up the whole run so far: 8 stones are 4 for each of the two waves won.
  expect(game.within('boxEndless').rows('listRwd').flat()).toEqual(['3360', '1810', '8']);
  await skipWaves(game, 3);
  expect(game.read('labNextIndex')).toBe('第6关');
  await chooseBuff(game, 2);
  expect(game.sentOf(EndlessCmd.CHOOSE_BUFF)).toHaveLength(2);
  await giveUp(game);
  expect(await game.obtained()).toEqual(['金币×9300', '英雄经验×5050', '进阶石×20']);
  expect(game.read('labTodayFloor')).toBe('今日已挑战5关');
  // The day's run has been made, so its dot is gone, while the five waves have opened a first-time
  // reward that waits to be claimed.
  expect([game.hasDot('btnCha'), game.hasDot('btnRwd')]).toEqual([false, true]);

  await game.tap('btnRwd');
  // Again two taps without waiting between them; the reward may be requested only once.
  game.row('listSuper', 0).tap('领取奖励');
  await game.row('listSuper', 0).tap('领取奖励');
  expect(await game.obtained()).toContain('钻石×45');
  expect(game.sentOf(EndlessCmd.REQ_FIRST_RWD)).toHaveLength(1);
  // The claimed entry was the first row and is now found at the end of the list.
  expect(game.rows('listSuper').at(-1)).toContain('已领取');
  await game.row('listSuper', '通关第10关').tap('btnGo1');
  expect(game.hasDot('btnRwd')).toBe(false);

  // Wave 1 has been paid today already, so winning it again in a second run must leave the gold as
  // it is.
  const gold = game.wealth(Coin.GOLD);
  await game.tap('btnCha');
  await game.tap('确 定');
  await game.tap('btnSave');
  await chooseBuff(game);
  await skipWaves(game, 1);
  await giveUp(game);
  await game.sees('历史最高');
  expect(game.wealth(Coin.GOLD)).toBe(gold);
});

test.each([
  [1, 'before the next begins'],
  [5, 'before he is asked for a buff'],
  [2, 'when the next has begun'],
  [2, 'before he hears that he has fallen'],
])('who is asked in wave %i whether he leaves, and says so %s, has come as far as that wave', async (wave, when) => {
  const game = await atTheFoot();
  await setOut(game);
  await chooseBuff(game);
  // Wins all waves before the one in question, so that the battle running next is that wave.
  await skipWaves(game, wave - 1);
  await battleRuns(game);
  await game.tap('btnExit');
  const hasFallen = when === 'before he hears that he has fallen';
  // the server ends the run there
  game.managers.combatInfoManager.disContinue = hasFallen;
  // Ends the wave while the question is still on the screen. disContinue has to be set before
  // this, since the result is drawn from here on.
  fieldOf(game)!.checkFinishChlg();
  // Lets the following wave begin behind the open question. It is not fought to its end, so the
  // run still counts as far as wave 2.
  if (when === 'when the next has begun') {
    await game.settle();
    await battleRuns(game);
  }
  await game.tap('确 定');
  await game.floats(`无尽试炼结束，止步第${wave}关`);
  // Each wave won is worth 4 stones: leaving in wave 5 brings 20, leaving in wave 2 brings 8, but
  // who has fallen in wave 2 has won only the first and gets 4.
  expect(await game.obtained()).toContain(`进阶石×${4 * (hasFallen ? wave - 1 : wave)}`);
  await game.sees('历史最高');
});

test('wounds are carried on until the line-up falls, and the place is rewarded the next day', async () => {
  const game = await enterAsVeteran();
  await setOut(game);
  let wasHurt = false;
  while (endlessOf(game.player!).run) {
    // The pattern takes one or two digits before the percent sign, so a full "100%" doesn't count
    // as a wound. Once a wound was seen, the rows are not read again.
    wasHurt ||= game
      .rows('listPartner')
      .flat()
      .some((text) => /^(\d\d?%|倒下)$/.test(text));
    await chooseBuff(game);
    // Wins waves until the server offers buffs again. When the line-up falls there is no run, the
    // comparison is with undefined, and both loops end.
    do await skipWaves(game, 1);
    while (endlessOf(game.player!).run?.offer.length === 0);
  }
  expect(wasHurt).toBe(true);
  await game.floats('无尽试炼结束，止步第');
  await game.obtained();
  expect(Number(game.read('labTodayTopFloor'))).toBeGreaterThan(90);
  await game.nextDay();
  expect(game.read('labTodayTopFloor')).toBe('0');
  await game.press('Escape');
  await game.tap('btnHome');
  await game.tap('btnMail');
  await game.sees('无尽试炼排名奖励');
});

test('who stays away for weeks is rewarded for the place that he had when the day of his run was over', async () => {
  // Writes the record as if he had reached wave 30 today. The clock then jumps three weeks at
  // once, so the reward must be for that day and not for the empty ones since. DAY is in seconds,
  // skip takes milliseconds.
  const before = (player: Player) => Object.assign(endlessOf(player), { top: 30, foughtOn: player.zone.day });
  const game = await enterGame({ level: 60, before });
  await game.skip(21 * DAY * 1000);
  await game.tap('btnMail');
  await game.sees('无尽试炼排名奖励');
});

test('a run that was left is resumed after a reload: at its next wave, or at its choice', async () => {
  let game = await atTheFoot();
  await setOut(game);
  await chooseBuff(game);
  await skipWaves(game, 1);
  game = await reload(game);
  await toTheTrials(game);
  await game.sees('第3关');
  await skipWaves(game, 3);
  // Kept to compare after the reload: the offer must be the same, or a player could reload until
  // he likes what he is offered.
  const offered = game.rows('listBuff');

  game = await reload(game);
  await toTheTrials(game);
  await game.sees('第6关');
  expect(game.rows('listBuff')).toEqual(offered);
  expect(game.rows('listPartner').filter((texts) => texts.length)).toHaveLength(6);
  await chooseBuff(game);
  await giveUp(game);
  // The same gold as for five waves without a break, so the two reloads have neither lost a wave
  // nor paid one twice.
  expect(await game.obtained()).toContain('金币×9300');
  await game.sees('历史最高');
});

test('a buff is chosen for who lets the time run out, closes the choice, or has gone elsewhere', async () => {
  const game = await atTheFoot();
  const field = game.managers.endlessPracField;
  // Ends five waves in a row without the help of the screen, and so also works while the player is
  // on another page.
  const winFive = async () => {
    for (let i = 0; i < 5; i++) {
      await game.until(() => field.combating, 'a wave');
      field.checkFinishChlg();
      await game.settle();
    }
  };
  await setOut(game);
  // Lets the time for the first choice run out, so that a buff is chosen without a tap.
  await game.skip(20_000);
  await winFive();
  game.press('Escape');
  // until the answer has come, nothing beneath it can be tapped
  expect(game.texts).toContain('选 择');
  await battleRuns(game);
  await game.tap('btnHome');
  await winFive();
  // At home no choice may open over the page, yet its time runs on: after it the next five waves
  // can be won.
  await game.seesNo('秒后自动选择');
  await game.skip(20_000);
  await winFive();
  // One choice by the clock, one by closing, one while he was elsewhere.
  expect(game.sentOf(EndlessCmd.CHOOSE_BUFF)).toHaveLength(3);

  // he comes back while the time of the next choice runs
  await game.skip(8000);
  await toTheTrials(game);
  await game.sees('第16关');
  // The time is not started afresh when he returns: of 20 seconds at most, 8 are gone, which
  // leaves 12 or fewer.
  expect(Number.parseInt(game.read('htmlTime'), 10)).toBeLessThan(13);
  await chooseBuff(game);
  await battleRuns(game);
});

test('midnight, a refusal and a lost line each leave the player a way on', async () => {
  const game = await atTheFoot();
  await setOut(game);
  await chooseBuff(game);
  await skipWaves(game, 4);
  await battleRuns(game);
  await game.loseLine();
  await skipWaves(game, 1);
  await chooseBuff(game);

  await battleRuns(game);
  // Set while wave 6 is being fought, so the refusal meets the request for wave 7 and the player
  // lands back in the hall.
  game.world.game.faults.refuse[EndlessCmd.REQ_ENTER] = FAILED;
  await skipWaves(game, 1);
  await game.sees('历史最高');

  game.world.game.faults.refuse = {};
  await game.tap('btnCha');
  await game.tap('确 定');
  // Six waves are paid when he sets out again: the 9300 of the first five and 2220 for the sixth.
  expect(await game.obtained()).toContain('金币×11520');
  await game.tap('btnSave');
  await game.nextDay();
  await skipWaves(game, 1);
  await game.floats('已到第二天，本次挑战已结束');
  expect(fieldOf(game)).toBeUndefined();
  expect(game.read('labTodayTopFloor')).toBe('0');

  const { zone, now } = game.player!;
  // Stops ten seconds before midnight, so that the day ends while the choice is open. The count
  // taken below must not grow, as no buff may be chosen for a run that is over.
  await game.skip((zone.startOf(zone.day + 1) - now - 10) * 1000);
  await game.tap('btnCha');
  await game.tap('btnSave');
  const chosen = game.sentOf(EndlessCmd.CHOOSE_BUFF).length;
  await game.floats('已到第二天，本次挑战已结束');
  expect(game.sentOf(EndlessCmd.CHOOSE_BUFF)).toHaveLength(chosen);
});

test('a run that stands at midnight is paid by mail', async () => {
  const game = await atTheFoot();
  await setOut(game);
  await chooseBuff(game);
  await skipWaves(game, 5);
  // The page is closed before the clock jumps, so nobody is there to be paid on the screen and the
  // 9300 of five waves must come by mail.
  game.close();
  game.world.game.clock.skip(3 * 86_400);
  const again = await reload(game);
  await again.tap('btnMail');
  await again.row('listMail', '无尽试炼通关奖励').tap();
  expect(again.rows('listRwd').flat()).toContain('9300');
});

test('a line that is lost at a choice or between two waves costs neither the choice nor the run', async () => {
  const game = await atTheFoot();
  await setOut(game);
  await chooseBuff(game);
  await skipWaves(game, 5);
  const offered = game.rows('listBuff');
  // a tower that he has left to itself has just told of its last floor
  await game.does(() => game.managers.practiceTowerField.showOutcome(true, {}));
  await game.loseLine();
  await game.sees('秒后自动选择');
  expect(game.rows('listBuff')).toEqual(offered);
  await chooseBuff(game);

  await battleRuns(game);
  // Holds the answer back, so that the line is lost between the seventh request and its answer.
  // The delay is taken away before the line is cut, or it would slow the way back as well.
  game.world.game.faults.delay = 3000;
  fieldOf(game)!.checkFinishChlg();
  await game.until(() => game.sentOf(EndlessCmd.REQ_ENTER).length === 7, 'the request for the next wave');
  game.world.game.faults.delay = 0;
  await game.loseLine();
  await battleRuns(game);
});

test('one hero is lent and one hired a day, and the hired one fights', async () => {
  const game = await atTheFoot();
  await toTheTrials(game);
  expect([game.hasDot('btnSupport'), game.hasDot('btnCha')]).toEqual([true, true]);
  await game.tap('btnSupport');
  const offers = game.rows('listSupportMe');
  // The first hero he may hire; the row before it has to be one whose power is too high for him.
  const within = offers.findIndex((texts) => texts.includes('雇 佣'));
  expect(offers[within - 1]).toContain('战力过高');
  await game.row('listSupportMe', within).tap('btnChoose');
  expect(game.row('listSupportMe', within).texts).toContain('已雇佣');
  // One hire uses up the day, so the next row can no longer be chosen.
  expect(game.row('listSupportMe', within + 1).find('btnChoose')).toMatchObject({ disabled: true });
  await game.tap('我的派遣');
  const powerOfBest = () => game.row('listMySupport', 0).read('labCP');
  const before = powerOfBest();
  await game.row('listMySupport', 0).tap('boxCard');
  await game.tap('btnLevUp');
  await game.press('Escape');
  expect(Number(powerOfBest())).toBeGreaterThan(Number(before));
  await game.row('listMySupport', 1).tap('btnChoose');
  await game.sees('已派遣英雄');
  await game.press('Escape');
  expect(game.hasDot('btnSupport')).toBe(false);

  await game.tap('btnCha');
  const bench = game.managers.cardFormatManager.view.listCard.array as Card[];
  const hired = bench.find(({ ext }) => ext?.hireOnlyId)!;
  const team = () => teamOf(game.player!, FmtType.ENDLESS_PRACTICE).members;
  // If a hero with the hired one's sign is in the line-up, that one makes room, otherwise the
  // first does. The team then never holds the same sign twice.
  const leaving = team().find(({ hero }) => hero.sign === hired.Sign) ?? team()[0]!;
  await game
    .row(
      'listCard',
      bench.findIndex(({ OnlyID }) => OnlyID === leaving.held.cardonlyid),
    )
    .tap();
  await game.row('listCard', bench.indexOf(hired)).tap();
  await game.tap('btnSave');
  // Comparing with a list of one also proves that no second member belongs to somebody else.
  expect(team().filter(({ owner }) => owner !== game.player)).toMatchObject([{ hero: { sign: hired.Sign } }]);
  expect(game.rows('listPartner').filter((texts) => texts.includes('100%'))).toHaveLength(6);
  expect(game.managers.endlessPractice.fightFormat).toContain(hired);
  await chooseBuff(game);
  await skipWaves(game, 1);
  // After a wave the server keeps the health of all six, the hired one included.
  expect(Object.keys(endlessOf(game.player!).run!.hp)).toHaveLength(6);
});

test('whoever is hired goes home at midnight, also out of a line-up that is being made, and all others stay as they were put', async () => {
  const game = await enterAsVeteran();
  await toTheTrials(game);
  await game.tap('btnSupport');
  const within = game.rows('listSupportMe').findIndex((texts) => texts.includes('雇 佣'));
  await game.row('listSupportMe', within).tap('btnChoose');
  await game.press('Escape');
  await game.tap('btnCha');
  // Looked up anew at each call, because the list changes at midnight; -1 means that nobody hired
  // is in it.
  const hired = () =>
    (game.managers.cardFormatManager.view.listCard.array as Card[]).findIndex(({ ext }) => ext?.hireOnlyId);
  await game.row('listCard', 0).tap();
  await game.row('listCard', hired()).tap();
  expect(game.managers.cardFormatManager.teamCnt).toBe(6);
  await game.nextDay();
  // Only the hired one has left: six less one makes five, and a line-up with a gap can still be
  // saved and fight.
  expect([hired(), game.managers.cardFormatManager.teamCnt]).toEqual([-1, 5]);
  await game.tap('btnSave');
  await chooseBuff(game);
});

test('a task that leads to a trial that goes on leads into its battle', async () => {
  const TO_THE_TRIAL = 21;
  const game = await atTheFoot();
  const { dailyTaskManager, endlessPracField } = game.managers;
  const { GameAction } = await import('#features/Others/GameAction');
  await setOut(game);
  await chooseBuff(game, 2);
  await battleRuns(game);
  await game.tap('btnHome');
  // how a wave ends that he doesn't watch keeps him nowhere
  endlessPracField!.checkFinishChlg();
  game.tap('btnBag');
  await game.seesNo('战斗正在结算');
  await game.open(dailyTaskManager);
  await game.does(() => GameAction.leaveFor(TO_THE_TRIAL, dailyTaskManager));
  // The link must open the running battle itself and close the tasks from which it was followed.
  expect([endlessPracField!.isOpen, dailyTaskManager.isOpen]).toEqual([true, false]);
});
