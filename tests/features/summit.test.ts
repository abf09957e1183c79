/*
 * Plays the league from its hall: pairing, battles, result, records, rewards, seasons and the team
 * editor. Scores and players are set up on the server before the hall opens, and play carries a
 * match from the countdown to its result. The clock is skipped to reach the ends of seasons and
 * changes of heroes. Where a message must meet a page that is closing or still loading, a tap is
 * left without await.
 */
import { expect, test } from 'vitest';
import { SummitCmd } from '#features/summit/SummitCmd';
import { FAILED } from '../../world/server/game/kit/index.ts';
import { setScore } from '../../world/server/game/summit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { DAY, mailsOf, openMode, watch } from './series.ts';

/**
 * The key under which game.wealth keeps the points of the reward track; a win that counts adds 10.
 */
const TRACK_POINTS = 76;

const openHall = (game: Game) => openMode(game, '最强的几支队伍在此相见');

async function veteranWith(score?: number): Promise<Game> {
  const game = await enterAsVeteran();
  // Set before the hall opens, so that the hall starts with this score. Without one the veteran
  // keeps his own, 780.
  if (score) setScore(game.player!, score);
  await openHall(game);
  return game;
}

/** From the pairing to the result. Gives the score over each battle. */
async function play(game: Game): Promise<string[]> {
  await game.sees('秒后开始战斗');
  await game.skip(5000);
  // The match itself says how many battles it has, which depends on the number of teams.
  const scores = await watch(game, 'summitField', game.managers.summitManager.lastMatch!.fightdata.length);
  await game.pass(1300);
  return scores;
}

test('a win promotes and shows its true change, though the state is told in between; a simulated match changes nothing', async () => {
  const game = await veteranWith();
  const points = game.wealth(TRACK_POINTS);
  // Not awaited, so that the tap on btnMoni falls into the request for the real match. The change
  // of +30 below proves that the real one was played.
  game.tap('btnFight');
  await game.tap('btnMoni');
  // Asks for the state again while the match is under way. The hall must go on showing 780, or the
  // result would have no true starting point.
  game.managers.summitManager.afterOpen();
  await game.settle();
  expect(game.read('boxMe')).toContain('780');
  await play(game);
  // 780 and 30 make 810, which crosses from 松岭二段 into 赤岩一段.
  expect(['labChange', 'labNowScore', 'labPreName', 'labNextName'].map((name) => game.read(name))).toEqual([
    '+30',
    '+810',
    '松岭二段',
    '赤岩一段',
  ]);
  await game.tap('btnExit');
  expect([game.read('labScore'), game.read('labCount'), game.wealth(TRACK_POINTS)]).toEqual(['810', '4', points + 10]);

  await game.tap('btnMoni');
  await play(game);
  expect(game.read('labChange')).toBe('0');
  await game.tap('btnReturnArena');
  // Score and remaining matches are those from before the simulated match.
  expect([game.read('labScore'), game.read('labCount')]).toEqual(['810', '4']);
});

test('whoever has come from the city by a link is back there after a match', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.dailyTaskManager);
  await game.does(() => game.managers.openMe('summitManager'));
  await game.tap('btnFight');
  await play(game);
  await game.tap('btnExit');
  // Each Escape takes away one layer: first the hall, then the page of daily tasks that he came
  // from, and beneath them lies the city.
  for (const seen of ['今日剩余', '活跃度', '邮件']) {
    await game.sees(seen);
    await game.press('Escape');
  }
});

test('a line that is lost while the pairing is being loaded leaves the way to the next match', async () => {
  const game = await enterAsVeteran();
  await game.loseLine();
  await openHall(game);
  // Not awaited, because the line has to break while isComing is true. If that flag outlived the
  // match, the next tap would find a pairing that never arrives.
  game.tap('btnFight');
  const { SummitMatch } = await import('#features/summit/SummitMatch');
  await game.until(() => SummitMatch.getMe().isComing, 'the pairing');
  await game.loseLine();
  await openHall(game);
  await game.tap('btnFight');
  await game.sees('秒后开始战斗');
});

test('among the best he loses points, team by team, and a replay shows the score that stood before it', async () => {
  const game = await veteranWith(2300);
  await game.tap('btnFight');
  expect(game.rows('listMy')).toHaveLength(3);
  const scores = await play(game);
  expect(scores[0]).toBe('0:0');
  // A score is read before its battle, so the last entry has the opponent at 2 and the result line
  // ends in 3.
  expect(scores.at(-1)).toMatch(/:2$/);
  // 2300 less 20 is 2280.
  expect([game.read('labChange'), game.read('labNowScore')]).toEqual(['-20', '2280']);
  expect(game.read('labCourse')).toMatch(/^对阵 .+，比分 \d:3$/);
  const { screen } = game;
  const topOf = (name: string) => screen.boundsOf(screen.nodes().find((node) => node.name === name)!)!.y;
  expect(topOf('imgCloseTip') - topOf('btnExit')).toBeLessThan(120);
  await game.tap('btnExit');

  await game.tap('btnRecord');
  const { faults } = game.world.game;
  // The first visit to 大神风采 fails. Going to the other tab and back must ask again and find
  // reports, so a refusal may not be kept as an empty list.
  faults.refuse = { [SummitCmd.REQ_SUMMIT]: FAILED };
  await game.tap('大神风采');
  faults.refuse = {};
  for (const tab of ['我的记录', '大神风采']) await game.tap(tab);
  expect(game.rows('listReport').length).toBeGreaterThan(0);
  await game.tap('我的记录');
  // However often the tabs change, the request with operate 5 goes out once.
  expect(game.sentOf(SummitCmd.REQ_SUMMIT).filter(({ operate }) => operate === 5)).toHaveLength(1);
  expect(game.rows('listReport')[0]).toContain('积分：-20');
  await game.row('listReport', 0).tap('btnLook');
  await game.row('listReport', 2).tap('btnVedio');
  // Row 2 is the third battle, so its replay has to open with the third score that was read during
  // the match.
  expect(await watch(game, 'summitField', 1)).toEqual([scores[2]]);
  for (const title of ['战报详情', '战 报']) {
    await game.sees(title);
    await game.press('Escape');
  }
  await game.sees('今日剩余');
});

test('a first-reach reward is claimed once, and a skipped season pays by the place and begins lower', async () => {
  const game = await veteranWith();
  await game.row('listFight', '松岭二段').tap('btnRwd');
  await game.tap('btnSure');
  expect(await game.obtained()).toContain('钻石×140');
  // Once claimed, the offer has gone from its row.
  expect(game.row('listFight', '松岭二段').texts).not.toContain('首达奖励');

  setScore(game.player!, 810);
  // The editor is left open over the hall, so that the end of the season has two pages to close.
  await game.tap('btnFormat');
  await game.skip(28 * DAY);
  await game.floats('赛季已结束');
  await game.pass(5000);
  const { summitManager, summitFormatManager } = game.managers;
  expect([summitManager.isOpen, summitFormatManager.isOpen]).toEqual([false, false]);
  expect(mailsOf(game.player!).filter((title) => title === '巅峰联赛赛季奖励')).toHaveLength(1);
  await game.open(game.managers.summitManager);
  // The new season starts at 324, four tenths of 810.
  expect([game.read('labScore'), game.read('labRank')]).toEqual(['324', '未上榜']);
  // The reward for reaching 810 last season can still be claimed, though 324 lies below that rank.
  await game.row('listFight', '赤岩一段').tap('btnRwd');
  await game.tap('btnSure');
  expect(await game.obtained()).toContain('钻石×170');
});

test('whoever stands far behind those who are listed sees what his percentage brings', async () => {
  const game = await veteranWith();
  const percentage = game.read('labRank');
  await game.tap('btnRank');
  await game.tap('btnJiangli');
  // So far down he has a percentage instead of a place, and the ranking's rewards must show the
  // same text as the hall.
  expect(game.read('labMyRank')).toBe(`我的排名：${percentage}`);
  expect(game.rows('listRwd').at(-1)).toContain('前100%');
  expect(game.rows('listMyItem')).toEqual([['50'], ['5000']]);
});

test('the first player of a young zone to reach the league finds its reward track, and no records of the best', async () => {
  const game = await enterGame({ level: 95 });
  await openHall(game);
  await game.tap('btnReward');
  await game.sees('巅峰积分');
  await game.press('Escape');
  await game.tap('btnRecord');
  await game.tap('大神风采');
  await game.sees('暂无战报');
});

test('who climbs to where two teams fight is led to the one that he has yet to fill', async () => {
  const game = await enterGame({ level: 95 });
  await openHall(game);
  await game.tap('btnFormat');
  await game.row('listCard', 0).tap();
  await game.tap('btnSave');
  await game.tap('btnBack');
  await game.press('Escape');
  // He saved one team under his old score; at 800 two are needed. The hall is opened anew after
  // the change, so that it learns the score.
  setScore(game.player!, 800);
  await game.loseLine();
  await openHall(game);
  await game.tap('btnFight');
  await game.floats('有队伍缺英雄，请先布阵');
  // The index counts from 0, so 1 is the second team, the empty one.
  expect(game.managers.summitFormatManager.teamIndex).toBe(1);
});

test('when the league has taken its heroes back, a match waits until the team is set anew', async () => {
  const game = await enterGame({ level: 95 });
  await openHall(game);
  await game.tap('btnFormat');
  for (const hero of [0, '阿盏']) await game.row('listCard', hero).tap();
  await game.tap('btnSave');
  // Of the two heroes in the team one is lent by the league, and that one is taken back after
  // seven days.
  expect(game.managers.summitManager.useLimitCard).toHaveLength(1);
  await game.skip(7 * DAY);
  await game.floats('限免英雄已更换');

  await openHall(game);
  await game.tap('btnFight');
  await game.floats('有队伍缺英雄，请先布阵');
  await game.row('listCard', 0).tap();
  await game.tap('btnSave');
  await game.tap('btnBack');
  await game.press('Escape');
  // The attempts that were turned away have cost no match.
  expect(game.read('labCount')).toBe('5');
  await game.tap('btnFight');
  await game.sees('秒后开始战斗');
});

test('a match that has begun goes on when the league lends other heroes', async () => {
  const game = await veteranWith();
  // Stops two seconds before the heroes change. changeherotime is in seconds and the clock in
  // milliseconds, hence the factor. The three seconds after the tap then carry the pairing over
  // the change.
  await game.skip(game.managers.summitManager.changeherotime * 1000 - game.world.time.now() - 2000);
  await game.tap('btnFight');
  await game.pass(3000);
  await game.sees('秒后开始战斗');
});

test('who has no team is led to the editor if he stays, and a limited hero fights with the nine skills that it is given', async () => {
  const game = await enterGame({ level: 95 });
  await openHall(game);
  // The slow answer lets him close the hall before it comes. He still gets the message, but the
  // editor must not open over whatever he does next.
  game.world.game.faults.delay = 200;
  game.tap('btnFight');
  await game.frame();
  await game.tap('btnClose');
  await game.floats('有队伍缺英雄，请先布阵');
  expect(game.managers.summitFormatManager.isOpen).toBe(false);
  game.world.game.faults.delay = 0;
  await openHall(game);
  await game.tap('btnFight');
  await game.floats('有队伍缺英雄，请先布阵');
  await game.row('listCard', 0).tap();
  await game.tap('btnSave');
  const [hero] = game.managers.summitManager.useLimitCard;
  // The first save leads to the choice of skills, where the limited hero stands alone in the list,
  // shown by his level.
  expect(game.rows('listCard')).toEqual([[String(hero!.Level)]]);
  await game.tap('btnSave');
  await game.floats(`${hero!.Name}的技能未选满，无法保存`);
  // Unfilled skills are noticed by the client, before a request with operate 1 is sent.
  expect(game.sentOf(SummitCmd.REQ_SUMMIT).some(({ operate }) => operate === 1)).toBe(false);

  // Takes a different gem for each of the nine slots, because a skill that is already worn is
  // turned down, as the second try with gem 0 shows.
  for (let slot = 0; slot < 9; slot++) {
    await game.row('listSkill', slot).tap('btnChoose');
    await game.row('listGem', slot).tap('btnClick');
    await game.tap('btnWear');
  }
  await game.row('listSkill', 0).tap('btnChoose');
  await game.row('listGem', 0).tap('btnClick');
  await game.tap('btnWear');
  await game.floats('已经装备这个技能');
  await game.press('Escape');
  // A function, because the power has to be read again after the save and after the new login.
  const power = () => Number(game.managers.summitManager.playerInfo!.teaminfo[0]!.fightscoreval);
  const bare = power();
  await game.tap('btnSave');
  await game.floats('技能保存成功');
  await game.tap('btnBack');
  const shown = Number(game.read('labCP'));
  expect(shown).toBeGreaterThan(bare);
  // The power in the hall includes the skills and must agree with the player's stored team.
  expect(power()).toBe(shown);

  await game.loseLine();
  await game.open(game.managers.summitManager);
  // The same power after a lost line means that the skills were kept by the server.
  expect(power()).toBe(shown);
  await game.tap('btnMoni');
  const [report] = game.managers.summitManager.lastMatch!.fightdata;
  // Side 0 is his own, and the limited hero fights there alone.
  expect(report!.carobjs.filter(({ side }) => side === 0)).toMatchObject([{ belongtype: hero!.Sign }]);
});
