/*
 * Plays the ladder through its screens and compares them with the ranks that the server holds. The
 * tests open the mode from the game, while moveTo and climb change ranks on the server directly,
 * to set up a start or to make an offer out of date. Where timing matters, faults.delay holds the
 * exchange with the server back, and taps are left without await so that the next one falls before
 * the answer. A delay is set back to 0 once the steps that need it are done. The last test crosses
 * the end of one season and the start of the next.
 */
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { arenaStandings } from '../../world/server/game/arena/index.ts';
import type { Player } from '../../world/server/game/kit/index.ts';
import { climb, rankOf } from '../../world/server/game/ladder/rungs.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { DAY, mailsOf, neighbourOf, openMode, watch } from './series.ts';

const openLadder = (game: Game) => openMode(game, '一级一级，爬到天上去');
/**
 * climb wants the rank held until now as well as the new one; -1 means that somebody has no rank
 * yet.
 */
const moveTo = (player: Player, rank: number) => climb(player.zone, player.id, rankOf(player), rank);

test('a won series takes the rival’s rung after all three battles, and one of them is replayed from its report', async () => {
  const game = await enterAsVeteran();
  moveTo(game.player!, 500);
  await openLadder(game);
  // Read before the battle, because the offers change once the rung is his.
  const rung = Number(game.within('box0').read('labRank'));
  await game.tap('box0');
  await game.tap('btnChlg');
  // These are the scores as each of the three battles is watched, so the final 3:0 is not among
  // them.
  expect(await watch(game, 'ladderField')).toEqual(['0:0', '1:0', '2:0']);
  // Kept to show further down that a replay leaves the result of the real series untouched.
  const last = game.managers.ladderField.lastChlgInfo;
  await game.pass(1000);
  // The arrow shows the rungs gained: from 500 to rung 480, say, it would read 20.
  expect([game.read('labCP'), game.read('labArrow')]).toEqual([`${rung}`, `${500 - rung}`]);
  expect(game.read('labCourse')).toBe('比分 3:0');
  await game.tap('返回天梯');
  await game.pass(400);
  expect([game.read('labMyRank'), game.read('labFightTime')]).toEqual([`${rung}`, '4']);

  await game.tap('btnReport');
  await game.row('listReport', 0).tap('btnLook');
  expect(game.read('labScore')).toBe('3:0');
  await game.row('listReport', 2).tap('btnVedio');
  await watch(game, 'ladderField', 1);
  expect(game.managers.ladderField.lastChlgInfo).toEqual(last);
  await game.sees('3:0');
  // Two windows lie over the ladder by now, and each needs its own Escape before the ladder's
  // buttons are seen again.
  for (let windows = 2; windows; windows--) await game.press('Escape');
  await game.sees('快速挑战');
  expect(game.sentOf(CombatCmd.REQ_CHLG_RET)).toEqual([]);

  // the season ends, and with its screen goes the report above it
  await game.tap('btnReport');
  // Four days and fifteen hours, in milliseconds, which carries the game past the end of the
  // season.
  await game.skip(4 * DAY + 15 * 3_600_000);
  await game.seesNo('快速挑战');
  await game.seesNo('大神战报');
});

test('of two windows that he asks for in a row the last lies on top, however late they come', async () => {
  const game = await enterAsVeteran();
  await openLadder(game);
  game.world.game.faults.delay = 1000;
  // Left without await, so that the second tap falls while the first answer is out: the ranks
  // arrive after about 1000 ms, the report after about 1400.
  game.tap('btnRank');
  await game.pass(400);
  game.tap('btnReport');
  await game.sees('大神战报');
  await game.press('Escape');
  await game.sees('天梯排行');
  await game.press('Escape');

  // nor does he prepare for somebody who is no longer offered to him
  game.tap('btnRefresh');
  // The refresh is still under way when the old offer is tapped; the wait of 2000 ms then lets
  // both answers arrive.
  await game.pass(400);
  game.tap('box0');
  await game.pass(2000);
  await game.seesNo('挑战准备');
});

test('a lost series, skipped, moves nobody; a rival who has left his rung costs no challenge', async () => {
  const game = await enterAsVeteran();
  const player = game.player!;
  moveTo(player, 6);
  await openLadder(game);
  expect(game.within('box0').read('labName')).toBe(player.zone.residents[0]!.name);
  expect(game.within('box1').read('labName')).toMatch(/^\[S1\.2\]/);
  await game.tap('box0');
  await game.tap('btnSkip');
  await game.tap('btnChlg');
  await game.sees('战利品');
  await game.seesNo('不变');
  expect(rankOf(player)).toBe(6);
  await game.tap('btnExit');

  // Puts a resident without a rank on the first rung behind the player's back, so the offer on his
  // screen is out of date.
  climb(player.zone, player.zone.residents[299]!.id, -1, 1);
  await game.tap('box0');
  await game.tap('btnChlg');
  await game.floats('排名已变化，请重新选择对手');
  // The refusal also brings fresh offers, with the new holder of the rung in the first box.
  expect(game.within('box0').read('labName')).toBe(player.zone.residents[299]!.name);
  // Five challenges less the lost series leave four; the refused one took nothing.
  expect(game.read('labFightTime')).toBe('4');
});

test('a question about a price ends with its day, also while a duel lies over it', async () => {
  const game = await enterAsVeteran();
  await openLadder(game);
  const { othersManager, fightField } = game.managers;
  await game.does(() => othersManager.reqTargetInfo(game.player!.zone.residents[0]!.id));
  // The duel is asked for first, but its answer is slow enough for the price question to open
  // before the battle covers it.
  game.world.game.faults.delay = 1500;
  game.tap('btnCha');
  await game.pass(100);
  await game.press('Escape');
  await game.tap('btnBuyTime');
  await game.sees('是否花费10钻石');
  await game.until(() => fightField.combating, 'the duel');
  // Set back before the day turns, so that the new day reaches him without the delay while he is
  // still in the duel.
  game.world.game.faults.delay = 0;
  await game.nextDay();
  // Ends the duel at once, so that the screen beneath it can be looked at.
  fightField.checkFinishChlg();
  await game.sees('好友切磋');
  await game.tap('btnClose');
  await game.sees('快速挑战');
  await game.seesNo('是否花费');
});

test('challenges run out, are bought at the price shown, and only likes that the server takes are counted', async () => {
  const game = await enterAsVeteran();
  await openLadder(game);
  // A day has five challenges, so these use them up and the sixth tap is refused.
  for (let i = 0; i < 5; i++) {
    await game.tap('btnAuto');
    await game.tap('确 定');
    expect(await game.obtained()).toContain('天梯积分×23');
  }
  await game.tap('btnAuto');
  await game.floats('挑战次数不足');
  const diamonds = game.wealth(Coin.YB);
  const { faults } = game.world.game;
  // Keeps the first purchase under way long enough to close the window and press the buy button
  // again before it is answered.
  faults.delay = 1500;
  await game.tap('box0');
  // With no challenge left this asks about the price instead of starting a battle, and the next
  // tap agrees to it.
  await game.tap('btnChlg');
  await game.tap('确 定');
  await game.press('Escape');
  // until a purchase has been told he isn't asked whether he wants the next one, which costs more
  await game.tap('btnBuyTime');
  await game.seesNo('是否花费');
  expect(game.find('btnBuyTime')).toMatchObject({ state: 2 });
  await game.pass(3000);
  faults.delay = 0;
  expect(game.find('btnBuyTime')).toMatchObject({ state: 0 });
  await game.tap('btnBuyTime');
  await game.sees('是否花费20钻石');
  await game.tap('确 定');
  // Two purchases at 10 and 20 diamonds make 30, and bring two challenges.
  expect([diamonds - game.wealth(Coin.YB), game.read('labFightTime'), game.read('labBuyTime')]).toEqual([
    30,
    '2',
    '3)',
  ]);

  expect(game.hasDot('btnRank')).toBe(true);
  await game.tap('btnRank');
  const likes = Number(game.within('box0').read('labVote'));
  await game.row('listRank', 0).tap('btnVote');
  // This like is refused, so the number on the row must stay at 0 and not run ahead of the server.
  expect(game.row('listRank', 0).read('labVote')).toBe('0');
  // Four taps but only three likes: the fourth is turned down, hence likes + 3 below.
  for (let i = 0; i < 4; i++) await game.within('box0').tap('btnVote');
  await game.floats('点赞次数不足');
  expect(game.within('box0').read('labVote')).toBe(`${likes + 3}`);
  await game.press('Escape');
  expect(game.hasDot('btnRank')).toBe(false);
});

test('an emptied defence is saved and loses without a battle; the defender finds the report, with himself at the left', async () => {
  const veteran = await enterAsVeteran();
  moveTo(veteran.player!, 1);
  await openLadder(veteran);
  await veteran.tap('btnEmbattle');
  const editor = veteran.managers.specialFormat;
  // The position in the list is the number of the team, which delCard needs; empty places hold
  // nothing and are passed over.
  for (const [team, { infos }] of editor.getFmtData().entries()) {
    for (const slot of infos) if (slot) editor.delCard(editor.getCard(slot.cardonlyid)!, team);
  }
  const { faults } = veteran.world.game;
  // Saving takes longer than the 200 ms in which he leaves the editor and asks for it again.
  faults.delay = 600;
  veteran.tap('btnSave');
  await veteran.pass(100);
  veteran.press('Escape');
  await veteran.pass(100);
  // he wonders whether it was saved, and must not see the old team
  veteran.tap('btnEmbattle');
  await veteran.floats('阵容保存成功');
  await veteran.seesNo('保存阵容');
  faults.delay = 0;

  const anna = await neighbourOf(veteran);
  await openLadder(anna);
  await anna.tap('box0');
  await anna.floats('竞技场排名不够');
  expect(anna.find('btnBuyTime')).toMatchObject({ gray: true });
  await anna.tap('btnBuyTime');
  await anna.seesNo('是否花费');
  // The points are set on the server without telling her client, so she has to come in again below
  // before the ladder lets her challenge.
  arenaStandings.join(anna.player!).points = 5000;
  moveTo(anna.player!, 2);
  await anna.loseLine();
  await openLadder(anna);
  await anna.tap('box0');
  await anna.tap('btnChlg');
  await anna.sees('返回天梯');
  // The two have changed places: she went from 2 to 1, and he from 1 to 2.
  expect([anna, veteran].map(({ player }) => rankOf(player!))).toEqual([1, 2]);
  await veteran.settle();
  expect(veteran.read('labMyRank')).toBe('2');

  await veteran.tap('btnReport');
  // Though he was attacked, his own side stands at the left, and with the rank he has after the
  // battle.
  expect(veteran.row('listReport', 0).within('boxLeft').texts).toEqual(
    expect.arrayContaining(['老灯·不熄', '排名：2']),
  );
  await veteran.press('Escape');
  await veteran.pass(500);
  expect(veteran.read('labMyRank')).toBe('2');

  // the day ends before she has read how it went
  await anna.nextDay();
  await anna.sees('返回天梯');
});

test('a skipped season pays its days and its end, and the next one opens on Monday at eight', async () => {
  const game = await enterAsVeteran();
  const player = game.player!;
  await game.skip(4 * DAY + 15 * 3_600_000);
  await game.pass(5000);
  const mails = mailsOf(game.player!).filter((title) => title.startsWith('跨服天梯'));
  // Five daily mails come first and the season's mail last, so the order is checked along with the
  // number.
  expect(mails).toEqual([...Array(5).fill('跨服天梯每日奖励'), '跨服天梯赛季奖励']);
  // The end of the season takes his rank away, and the new season starts him without one.
  expect(rankOf(player)).toBe(-1);
  game.managers.ladderManager.openMe();
  await game.floats('休赛中');
  await game.skip(7 * 3_600_000);
  await game.pass(5000);
  await openLadder(game);
  expect(game.read('labMyRank')).toBe('未上榜');
});
