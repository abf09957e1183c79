/*
 * Plays the camp trial through the game's screens while reading and changing the server's player
 * directly. Most tests start with atTheFoot, which resets the record of the day's camp and opens
 * its page; lineUp then fills and saves a team, and the helpers from trials choose buffs and skip
 * waves. A floor has 15 waves, with a buff to choose before waves 1, 6 and 11, so calls of
 * chooseBuff and skipWaves have to follow that rhythm. Progress lives on the server, which lets a
 * test enter the same world again and go on.
 */
import { expect, test } from 'vitest';
import { ChlgCode } from '#features/combat/CombatCmd';
import { campTrialOf } from '../../world/server/game/CampPractice.ts';
import { giveHero } from '../../world/server/game/card/index.ts';
import { campOn } from '../../world/server/game/EndlessPractice/support.ts';
import { clearLineUp, FmtType, teamOf } from '../../world/server/game/format/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { battleRuns, chooseBuff, giveUp, skipWaves, toTheTrials } from './trials.ts';

/**
 * The camp is worked out from the current day at each call, so after midnight this gives another
 * camp's record.
 */
const progressOf = (player: Player) => campTrialOf(player).camps[campOn(player.zone.day)]!;

/** The veteran on the camp's page, with a floor ahead on which he wins every wave. */
async function atTheFoot(floor = 1): Promise<Game> {
  // Only the open camp's record is reset, and in place, before the veteran enters. The other camps
  // keep the progress he comes with, which later checks rely on.
  const before = (player: Player) =>
    Object.assign(progressOf(player), { floor, maxwave: 0, rewardMaxFloor: 0, floorReward: [] });
  const game = await enterAsVeteran({ before });
  await toTheTrials(game);
  await game.tap('btnCamp');
  return game;
}

async function lineUp(game: Game, button: string): Promise<void> {
  await game.tap(button);
  await game.tap('一键上阵');
  await game.tap('btnSave');
}

test('only who has a hero of the open camp is called to lend one', async () => {
  const game = await enterGame({ level: 80 });
  await toTheTrials(game);
  await game.tap('btnCamp');
  expect(game.hasDot('btnSupport')).toBe(false);
  // a hero's number tells his camp
  giveHero(game.player!, 210105 + 10_000 * campOn(game.player!.zone.day));
  await game.settle();
  expect(game.hasDot('btnSupport')).toBe(true);
  await game.tap('btnSupport');
  await game.tap('我的派遣');
  await game.row('listMySupport', 0).tap('btnChoose');
  await game.press('Escape');
  expect(game.hasDot('btnSupport')).toBe(false);
});

test('a floor is fought by the open camp, with a reload between two waves, and its rewards are claimed', async () => {
  let game = await atTheFoot();
  await lineUp(game, '进入挑战');
  const camps = teamOf(game.player!, FmtType.CAMP_PRACTICE).members.map(({ hero }) => hero.camp);
  expect(new Set(camps)).toEqual(new Set([campOn(game.player!.zone.day)]));
  await chooseBuff(game);
  await game.until(() => game.texts.join('').includes('第1波'), 'the name of the wave');
  await skipWaves(game, 5);

  // Entering the same world under the same name stands for a reload: the client starts anew and
  // must learn from the server that five waves are won.
  game = await enterGame({ world: game.world, username: 'veteran' });
  await toTheTrials(game);
  await game.sees('第6波');
  await chooseBuff(game, 1);
  await skipWaves(game, 1);
  await game.sees('第10波奖励');
  // The label names the wave being fought: five won before the reload and one after it make 7/15.
  // Four more reach the next buff, and the last five end the floor, 5 + 1 + 4 + 5 = 15.
  expect(game.within('boxEndless').read('labWave')).toBe('7/15');
  expect(game.rows('listBuff')).toHaveLength(2);
  await skipWaves(game, 4);
  await chooseBuff(game, 2);
  await skipWaves(game, 5);
  await game.sees('2层0波');
  await game.press('Escape');
  expect(game.read('labFloor')).toBe('第2层');

  await game.tap('btnRwd');
  // The camp's number, 0 to 5, picks the character that labels its tab.
  await game.tap('水火风雷光暗'[campOn(game.player!.zone.day)]!);
  await game.row('listSuper', '通关第1层第15波').tap('领取奖励');
  expect(await game.obtained()).toEqual(['钻石×100', '召唤券']);
  expect(game.rows('listSuper').at(-1)).toEqual(expect.arrayContaining(['通关第1层第15波', '已领取']));
});

test('who gives up keeps his best wave, and the next day is another camp’s', async () => {
  const game = await atTheFoot();
  await lineUp(game, '进入挑战');
  await chooseBuff(game);
  await skipWaves(game, 5);
  await chooseBuff(game);
  await giveUp(game);
  await game.sees('1层5波');
  await game.press('Escape');
  // the track has room for the first thing of each stop
  game.world.mishaps.allow('has brought 夜灯祭品×14,金币×20000');
  await game.row('listRwd', 0).tap('boxClaim');
  expect(await game.obtained()).toContain('金币×20000');

  const { zone, now } = game.player!;
  // Both times are in seconds and skip wants milliseconds. This stops 600 seconds before midnight,
  // where entering is refused; the notice then counts down from just under ten minutes.
  await game.skip((zone.startOf(zone.day + 1) - now - 600) * 1000);
  await game.tap('进入挑战');
  await game.floats('不在活动时间');
  await game.tap('btnNotice');
  expect(game.read('labTime')).toMatch(/^9分钟\d+秒$/);
  await game.press('Escape');
  await game.nextDay();
  // This is the new camp's own record; the run given up the day before had ended at wave 5.
  expect(game.read('labTodayFloor')).toBe('11/15');
  await lineUp(game, '进入挑战');
  await game.sees('秒后自动选择');
});

test('who has won a whole camp is still rewarded for his place', async () => {
  const game = await enterAsVeteran({ before: (player) => Object.assign(progressOf(player), { istop: true }) });
  await game.nextDay();
  await game.tap('btnMail');
  await game.sees('阵营试炼排名奖励');
});

test('the automatic run goes from floor to floor, is ended by any refusal, and runs once a day', async () => {
  const game = await atTheFoot(7);
  await lineUp(game, '自动挑战');
  // Waits on the server's record until the run has crossed from floor 7 into floor 8. Emptying the
  // team only then makes the next wave the one that is refused.
  await game.until(() => progressOf(game.player!).floor === 8 && progressOf(game.player!).maxwave === 1, 'floor 8');
  clearLineUp(game.player!, FmtType.CAMP_PRACTICE);
  await game.floats('阵容不符合要求');
  expect(game.rows('listRecord')[1]).toContain('阵营试炼·7层2波');
  await game.tap('btnSure');
  expect(game.read('labTodayFloor')).toBe('1/15');
  expect(game.texts).toContain('第8层');
  expect(game.find('btnAuto')).toMatchObject({ gray: true });
  await game.tap('自动挑战');
  await game.floats('每天仅能使用一次，请明日再试');
  await lineUp(game, '进入挑战');
  await game.sees('第1波');
});

test.each([4, 5])('who closes the automatic run after wave %i goes on there himself', async (won) => {
  const game = await atTheFoot();
  await lineUp(game, '自动挑战');
  await game.until(() => game.drawn.includes(`阵营试炼·1层${won}波`), 'the wave');
  await game.press('Escape');
  await game.tap('进入挑战');
  // Wave 5 ends a group, so a buff has to be chosen before wave 6; after wave 4 the fifth follows
  // directly. The two cases thus lead to 6/15 and 5/15.
  if (won === 5) await chooseBuff(game);
  await game.until(() => game.texts.includes(`${won + 1}/15`), 'the next wave');
  await battleRuns(game);
});

test('a run is taken up after a lost line, and one that has lost its heroes locks nobody out', async () => {
  let game = await atTheFoot();
  await lineUp(game, '进入挑战');
  await chooseBuff(game);
  await skipWaves(game, 5);
  await game.loseLine();
  await chooseBuff(game);
  await skipWaves(game, 1);

  game = await enterGame({ world: game.world, username: 'veteran' });
  // The team is emptied on the server while the run is still open, so taking it up is refused. The
  // six waves won still count, and the page offers the seventh.
  clearLineUp(game.player!, FmtType.CAMP_PRACTICE);
  await toTheTrials(game);
  await game.floats('阵容不符合要求');
  await game.sees('进入挑战');
  expect(game.read('labTodayFloor')).toBe('7/15');
});

test('who fights elsewhere when his run ends hears of it after that battle', async () => {
  const game = await atTheFoot();
  await lineUp(game, '进入挑战');
  // 5 + 5 + 4 leaves the fifteenth wave in progress when the player goes off to another battle.
  for (const waves of [5, 5, 4]) {
    await chooseBuff(game);
    await skipWaves(game, waves);
  }
  await game.until(() => game.managers.campField.combating, 'the last wave');
  await game.tap('btnHome');
  await game.tap('btnAutoHuting');
  await game.tap('开始战役');
  await game.tap('开始战斗');
  await battleRuns(game);
  // Earlier messages are dropped, so the empty list below shows that the check made during the
  // other battle announced nothing.
  game.floated.length = 0;
  game.managers.campField.checkFinishChlg();
  await game.pass(2000);
  expect(game.floated).toEqual([]);
  await skipWaves(game, 2);
  await game.tap('确 定');
  await game.sees('2层0波');
});

test('who is asked something when his run ends hears of it after that', async () => {
  const game = await enterAsVeteran();
  const { MessageBox } = await import('#features/Others/MessageBox');
  await game.does(() => MessageBox.showMsg('购买？', () => {}));
  // The result is handed straight to the handler while the question is open, so no run has to be
  // fought. The settlement is looked for only once the question is answered.
  await game.does(() => game.managers.campField.handleChlgRet({ thecode: ChlgCode.EC_SUCC, win: 1 } as never));
  await game.pass(3000);
  await game.tap('取 消');
  await game.sees('试炼结算');
});

test('the rankings show the camp that was asked for, whatever else is answered', async () => {
  const game = await atTheFoot();
  await game.tap('btnRank');
  expect([game.read('labRank'), game.read('labVal')]).toEqual(['未上榜', '1层0波']);
  // The next camp is asked for, with 5 wrapping round to 0. Its record was not reset by atTheFoot,
  // so the veteran has a place there, unlike in the open camp.
  await game.row('listRankType', (campOn(game.player!.zone.day) + 1) % 6).tap();
  const shown = game.rows('listCommon');
  // Another ranking is requested while this one is shown; its answer must leave the rows as they
  // were.
  game.managers.rankManager.reqRankInfo(1);
  await game.settle();
  expect(game.rows('listCommon')).toEqual(shown);
  expect(game.read('labVal')).toMatch(/^[56]层11波$/);
  await game.tap('btnReward');
  await game.sees('我的排名');
});
