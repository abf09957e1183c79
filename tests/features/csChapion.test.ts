/*
 * Plays a tournament between servers from the player's side, with the server running in the same
 * process. The first two tests hand `kind` to shared scenarios; the others enter a veteran, move
 * the season with `skipTo`, open the window by its banner text and check what is drawn, floated or
 * open. Where a phase matters, they mostly skip to 'end' first and only then to the phase. Several
 * set a delay on the server's answers or leave a tap unawaited, so that the player acts before the
 * answer is there.
 */
import { expect, test } from 'vitest';
import { Phase } from '#features/chapionship/ChapionShipCmd';
import { ChatType } from '#features/chat/ChatCmd';
import { CsChapionCmd } from '#features/csChapion/CsChapionCmd';
import { say } from '../../world/server/game/chat/index.ts';
import { csChampionship } from '../../world/server/game/csChapion.ts';
import { enterAsVeteran } from '../harness/index.ts';
import { betTooLate, followSeason, type Kind, roundsOf, skipTo } from './championships.ts';
import { openMode } from './series.ts';

/**
 * Names the server side, the client's manager and field, the commands and the controls that the
 * shared scenarios need. Three stages of three rounds make nine in all.
 */
const kind: Kind = {
  tournament: csChampionship,
  manager: 'csChapionManager',
  field: 'csChapionField',
  query: CsChapionCmd.REQ_OPER,
  bet: CsChapionCmd.REQ_QUIZ,
  rounds: roundsOf({ 选拔赛: 3, '64强赛': 3, '8强赛': 3 }),
  finals: { tab: '8强', look: 'btnLook7', champion: 'boxChapion' },
};

test('bets move just what their records show, and the final is replayed from the bracket', () => followSeason(kind));

test('a bet that comes too late is refused, and a closed window asks for nothing', () => betTooLate(kind));

test('bets and ranking that are open when a fight begins tell at once how it went', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  await skipTo(game, csChampionship, Phase.BET);
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnInterAct');
  await game.tap('btnQuizLeft');
  await game.tap('btnAdd');
  await game.tap('btnConfim');
  // The offset stops just short of the fight, so the phase begins during the 10000 that pass
  // below, with the records already on the screen. Skipping right to the fight would not show that
  // an open window renews itself.
  await skipTo(game, csChampionship, Phase.FIGHT, -5);
  await game.tap('btnRecord');
  await game.sees('【下注成功】');
  await game.pass(10_000);
  await game.seesNo('【下注成功】');
  await game.press('Escape');

  await skipTo(game, csChampionship, Phase.FIGHT, -5);
  await game.tap('btnChapion');
  await game.tap('btnRank');
  // Joined to one string, so the later comparison notices a change in any row, whichever it is.
  const before = game.rows('listRank').join();
  await game.pass(10_000);
  expect(game.rows('listRank').join()).not.toBe(before);
});

test('a ranking that is closed while it is asked for anew stays closed', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnRank');
  const { ranking } = game.managers.csChapionManager.panels;
  // Set only now, so that the first ranking came without delay and just the renewed request is
  // slow.
  game.world.game.faults.delay = 500;
  ranking.askAnew();
  await game.frame();
  // Closes the panel while the answer is still on its way; the 1000 that pass next exceed the
  // delay of 500, so a late answer has had its chance to reopen it.
  await game.press('Escape');
  await game.pass(1000);
  expect(ranking.isOpen).toBe(false);
});

test('the call to the betting leads to the live feed, which tells no result before the fight', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  // Three short of the betting, so that he is in the game when the phase begins and the call comes
  // up.
  await skipTo(game, csChampionship, Phase.BET, -3);
  await game.sees('跨服冠军赛竞猜已开始');
  await game.tap('btnGo');
  await game.sees('竞猜阶段');
  expect(game.read('labResult')).toBe('0:0');
  expect(game.row('listTeam', 0).find('btnLook')).toMatchObject({ disabled: true });
  await game.tap('btnTime');
  expect(game.find('imgTime').y).toBe(357);
  await game.press('Escape');
  await skipTo(game, csChampionship, Phase.FIGHT, 2);
  // the guild's auction, which begins at the same hour, waits until he has seen it
  await game.sees('战斗阶段');
  // All three teams fight, so the two scores add up to 3: a lead of 2:0 does not end the match.
  expect(game.read('labResult')).toMatch(/^(3:0|2:1|1:2|0:3)$/);
});

test('who duels somebody from the live feed comes back to the newest line of its talk', async () => {
  const game = await enterAsVeteran();
  const { fightField, othersManager } = game.managers;
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnInterAct');
  const [fan] = game.player!.zone.residents;
  const chatter = (words: string) => {
    // Twenty numbered lines are more than a first glance needs: seeing number 20 shows that the
    // feed stands at its end.
    for (let i = 1; i <= 20; i++) say(fan!, ChatType.CS_CHAPIONSHIP, { szChatMsg: `${words}${i}` });
  };
  chatter('先说');
  await game.sees('先说20');
  await game.does(() => othersManager.reqTargetInfo(fan!.id));
  await game.tap('切 磋');
  // These lines are said while the duel is starting, so the feed has to catch up with them when he
  // returns.
  chatter('再说');
  await game.until(() => fightField.combating, 'the duel');
  fightField.checkFinishChlg();
  await game.sees('好友切磋');
  await game.tap('btnClose');
  await game.sees('切 磋');
  await game.press('Escape');
  await game.sees('再说20');
});

test('who comes in the middle of a season finds it among the functions that run now', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnLimit');
  await game.sees('【跨服冠军赛】');
});

test('the three teams are saved in a preparation, also while he moves on, and not while the bets are on', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  await skipTo(game, csChampionship, Phase.PREPARE);
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnFormat');
  const editor = game.managers.specialFormat;
  expect(game.read('labFmtCnt')).toBe('2/2');
  // Not awaited: the tap on box2 changes the teams while the save is still under way. The count
  // must remain 1/2 afterwards, as an answer that restored the saved teams would bring back 2/2.
  game.tap('btnSave');
  game.tap('box2');
  await game.floats('阵容保存成功');
  await game.settle();
  expect(game.read('labFmtCnt')).toBe('1/2');
  await skipTo(game, csChampionship, Phase.BET);
  // The editor has stayed open across the change of phase, so the save is asked for directly and
  // must meet the refusal.
  editor.reqSave();
  await game.floats('竞猜与战斗阶段不能调整阵容');
});

test('a fight that an empty team has lost says that there is nothing to watch', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  await skipTo(game, csChampionship, Phase.PREPARE);
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnFormat');
  // Takes out both fighters, from 2/2 to 0/2, so that the saved teams are empty and the fight is
  // lost without a blow.
  for (const cell of ['box2', 'box7']) await game.tap(cell);
  expect(game.read('labFmtCnt')).toBe('0/2');
  await game.tap('btnSave');
  await game.tap('btnClose');
  await skipTo(game, csChampionship, Phase.FIGHT);
  await game.tap('btnRace');
  await game.row('listRecord', 0).tap('btnLook');
  await game.row('listTeam', 0).tap('btnLook');
  await game.floats('该战斗没有交手过程');
});

test('a match that he has asked for comes over no other group', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  // The selection has three rounds, so the fourth fight is the first of 64强赛.
  for (let round = 1; round <= 4; round++) await skipTo(game, csChampionship, Phase.FIGHT);
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnGroup');
  game.world.game.faults.delay = 500;
  game.tap('btnLook1');
  // Half of the delay: he changes to the second group before the match of the first arrives. The
  // next 1000 let that answer come in, and it must open nothing.
  await game.pass(250);
  await game.tap('二组');
  await game.pass(1000);
  await game.seesNo('对战详情');
  // The same button still works for the group he is in now, so only the outdated answer was
  // dropped.
  await game.tap('btnLook1');
  await game.sees('对战详情');
});

test('who saves his teams and leaves at once is not led back to them by the answer', async () => {
  const game = await enterAsVeteran();
  await skipTo(game, csChampionship, 'end');
  await skipTo(game, csChampionship, Phase.PREPARE);
  await openMode(game, '各城的高手再比一次');
  await game.tap('btnFormat');
  // Left unawaited, so that the editor closes before the answer. The floated text proves that the
  // answer did arrive before `isOpen` is read.
  game.tap('btnSave');
  await game.tap('btnClose');
  await game.floats('阵容保存成功');
  expect(game.managers.specialFormat.isOpen).toBe(false);
});

test('the ranking across the servers shows no cards of those in its list', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.csChapionManager);
  await game.tap('btnRank');
  await game.row('listRank', 0).tap('imgHead');
  await game.floats('无法查看该玩家的信息');
});
