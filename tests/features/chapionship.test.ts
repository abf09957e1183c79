/*
 * Plays one championship through its windows as a veteran, while the shared season tests come from
 * `championships.ts` and are fed with `kind`. Time is moved by `skipTo`, which lands so many
 * seconds after the next start of a phase, or before it when the number is negative. Most checks
 * therefore depend on the order of skip, open and tap: a window opened before the skip has to
 * follow the change by itself, one opened after it has to fetch the state.
 */
import { expect, test } from 'vitest';
import { ChapionShipCmd, Phase } from '#features/chapionship/ChapionShipCmd';
import { ChatCmd } from '#features/chat/ChatCmd';
import { VideoCmd } from '#features/video/VideoCmd';
import { robots } from '../../world/server/game/arena/robots.ts';
import { championship } from '../../world/server/game/chapionship/index.ts';
import { csChampionship } from '../../world/server/game/csChapion.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { betTooLate, followSeason, type Kind, roundsOf, skipTo } from './championships.ts';
import { mailsOf, watch } from './series.ts';

/**
 * `roundsOf` spreads the stages in the order written here into nine names, from 选拔赛第1轮 to 4强赛第2轮.
 * `followSeason` compares them in that order with the records, so both counts and order matter.
 */
const kind: Kind = {
  tournament: championship,
  manager: 'chapionshipManager',
  field: 'chapionField',
  query: ChapionShipCmd.REQ_OPER,
  bet: ChapionShipCmd.REQ_QUIZ,
  rounds: roundsOf({ 选拔赛: 4, '32强赛': 3, '4强赛': 2 }),
  finals: { tab: '4强', look: 'btnTop4_2', champion: 'boxTop4Chapion' },
};

test('bets move just what their records show, and the final is replayed from the bracket', () => followSeason(kind));

test('a bet that comes too late is refused, and a closed window asks for nothing', () => betTooLate(kind));

test('the opening is announced, the feed plays the featured match once, and its talk goes to its own channel', async () => {
  const game = await enterAsVeteran();
  // Three seconds before the phase begins, so that he is online and outside the window when the
  // opening is announced.
  await skipTo(game, championship, Phase.PREPARE, -3);
  await game.sees('冠军赛已开启');
  await game.tap('btnGo');
  expect(game.read('labStage')).toBe('选拔赛');
  await game.tap('btnInterAct');
  await game.sees('选手正在调整阵容');
  await game.write('inputWords', '<b>加油');
  await game.tap('btnSend');
  await game.sees('<b>加油');
  // The array has to match in length too, so just one line went out; the tags in it were shown as
  // typed.
  expect(game.sentOf(ChatCmd.MSG_CHAT_INFO)).toMatchObject([{ btChatType: 6 }]);

  // Two seconds early with the feed still open: the fight has to begin by itself, without another
  // tap.
  await skipTo(game, championship, Phase.FIGHT, -2);
  await watch(game, 'chapionField', 1);
  await game.sees('战斗阶段');
  await game.pass(6000);
  // Six more seconds of the same phase must not ask for the video a second time.
  expect(game.sentOf(VideoCmd.REQ_OPER)).toHaveLength(1);
  await game.tap('btnChapion');
  await game.tap('btnFormat');
  await game.floats('竞猜与战斗阶段不能调整阵容');
  await game.tap('btnRace');
  expect(game.rows('listRecord')).toEqual([expect.arrayContaining(['选拔赛第1轮', game.player!.name])]);
});

test('of his own matches that of the round being fought begins by itself, and no earlier one that he reads about', async () => {
  const game = await enterAsVeteran();
  // The first call lands 120 seconds into the fight of round 1. That start is no longer later than
  // now, so the second call goes on to round 2, which is then the one being fought.
  for (let round = 1; round <= 2; round++) await skipTo(game, championship, Phase.FIGHT);
  await game.open(game.managers.chapionshipManager);
  await game.tap('btnRace');
  await game.row('listRecord', '选拔赛第1轮').tap('btnLook');
  // Round 1 is over, so its details stay up after more than a second and no fight covers them.
  await game.pass(1200);
  await game.sees('对战详情');
  await game.press('Escape');
  await game.row('listRecord', '选拔赛第2轮').tap('btnLook');
  await watch(game, 'chapionField', 1);
});

test("who was there at the opening isn't called back when he leaves", async () => {
  const game = await enterAsVeteran();
  await skipTo(game, championship, Phase.PREPARE, -3);
  await game.open(game.managers.chapionshipManager);
  // The window is open from three seconds before the start to three seconds after it, so he has
  // seen the opening; the five seconds after closing would leave room for a late call.
  await game.pass(6000);
  expect(game.read('labStage')).toBe('选拔赛');
  await game.tap('btnClose');
  await game.pass(5000);
  await game.seesNo('冠军赛已开启');
});

test('who goes on before the ranking is there stays where he has gone', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.chapionshipManager);
  // Answers now take longer than the 300 that pass before the next tap, so the ranking arrives
  // when he is already on another tab. The 2000 after that let it come in, and it must not pull
  // him back.
  game.world.game.faults.delay = 700;
  for (const [next, title] of [
    ['btnGroup', '小组冠军'],
    ['btnRace', '我的战绩'],
  ] as const) {
    await game.tap('btnChapion');
    game.tap('btnRank');
    await game.pass(300);
    game.tap(next);
    await game.pass(2000);
    expect(game.texts).toContain(title);
    expect(game.texts).not.toContain('排行榜');
  }
});

test('seasons that nobody has watched are played all the same, and pay once', async () => {
  const game = await enterAsVeteran();
  // Counts the prize mails of both championships by title, in the order of the array. It is a
  // function because the mails have to be counted afresh at each check.
  const prizes = () =>
    [championship, csChampionship]
      .map(({ rules }) => `${rules.title}排名奖励`)
      .map((title) => mailsOf(game.player!).filter((one) => one === title).length);
  expect(prizes()).toEqual([0, 0]);
  await game.skip(28 * 86_400_000);
  await game.pass(90_000);
  // The 28 days hold four seasons of the one and two of the other, each paid though no window was
  // open. Opening one afterwards must not pay again.
  expect(prizes()).toEqual([4, 2]);
  await game.open(game.managers.chapionshipManager);
  expect(prizes()).toEqual([4, 2]);
});

test('each of the first three is worshipped once a day, until the next season has its own', async () => {
  const game = await enterAsVeteran();
  const manager = game.managers.chapionshipManager;
  await skipTo(game, championship, 'end');
  await game.open(manager);
  const { worShip } = manager.view.box1;
  const before = Number(worShip.label);
  await game.within('box1').tap('worShip');
  // Sent past the button, to reach the server's own refusals: the first has just been worshipped
  // by the tap, and the third place isn't decided. Neither may raise the count, which stays at
  // `before + 1`.
  for (const tarIndex of [1, 3]) manager.sendRpcNotice(ChapionShipCmd.REQ_WORSHIP, { tarIndex });
  await game.floats('今天已经膜拜过了');
  await game.floats('该名次尚未决出');
  expect([Number(worShip.label), worShip.disabled]).toEqual([before + 1, true]);
  // The button is freed by the change of day while the window stays open; the count is kept.
  await game.nextDay();
  expect([Number(worShip.label), worShip.disabled]).toEqual([before + 1, false]);
  await skipTo(game, championship, Phase.PREPARE);
  await game.open(manager);
  expect([game.read('labStage'), Number(worShip.label)]).toEqual(['选拔赛', before + 1]);
});

test('who waits at the bracket sees how the final has ended', async () => {
  const game = await enterAsVeteran();
  // Twenty minutes before the end the final has no winner yet. The window isn't opened again after
  // the second skip, so the bracket must replace the question mark itself.
  await skipTo(game, championship, 'end', -1200);
  await game.open(game.managers.chapionshipManager);
  await game.tap('btnGroup');
  await game.tap('4强');
  const champion = game.within('boxTop4Chapion');
  expect(champion.texts).toEqual(['?']);
  await skipTo(game, championship, 'end', 0);
  expect(champion.texts).not.toEqual(['?']);
});

test('a robot, of whom only the number is told, shows as his row describes him', async () => {
  const game = await enterAsVeteran();
  const { id, name, fightscore } = robots.all[0]!;
  await game.open(game.managers.chapionshipManager);
  await game.tap('btnGroup');
  const match = { winside: 0, leftSide: { robot: true, ullOnlyId: id }, rightSide: { name: '半盏' } };
  // Sent by hand with no name on the left side, so the name on the screen can only come from the
  // robots' row. The race below does the same for `fightscore`.
  game.player!.send(ChapionShipCmd.MSG_GROUP, { stage: 2, group: 1, infos: [match] });
  await game.sees(name);
  const players = { leftPlayer: { robot: true, playerinfo: { onlyid: id } }, rightPlayer: { playerinfo: {} } };
  game.managers.chapionshipManager.checkRace({ battleTmpId: 0 });
  game.player!.send(ChapionShipCmd.MSG_RACE, { winside: 2, briefinginfo: { stage: 2, round: 1, ...players } });
  await game.sees(`战力：${fightscore}`);
});
