/*
 * Plays the ranked ladder by tapping through its hall, and checks what the pages show against the
 * standing that the server keeps. The helpers build on one another: a search leads to a fight, and
 * fights are repeated until a text appears. The tests move game time themselves, set footings or
 * seasons directly on the server, and use faults.delay to hold answers back while the player goes
 * elsewhere. After such a direct change, `tell` or a skip of time has to follow before the page is
 * read.
 */
import { expect, test } from 'vitest';
import { DuanCompetitionCmd } from '#features/duanCompetition/DuanCompetitionCmd';
import { footingAt } from '../../world/server/game/duanCompetition/climbing.ts';
import { setFooting, standingOf, tell } from '../../world/server/game/duanCompetition/standing.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { DAY, mailsOf, openMode, watch } from './series.ts';

const TRACK_POINTS = 92;

const openHall = (game: Game) => openMode(game, '打上去，守得住才算');

async function veteranInHall(): Promise<Game> {
  const game = await enterAsVeteran();
  await openHall(game);
  return game;
}

async function search(game: Game): Promise<void> {
  await game.tap('btnMatch');
  // The search runs for three seconds of game time before a rival is on show.
  await game.skip(3000);
  await game.sees('匹配成功');
}

/** Up to its result. */
async function fight(game: Game): Promise<void> {
  await search(game);
  await game.tap('btnFight');
  await watch(game, 'duanCompetitionField', 1);
  await game.pass(1000);
}

/** Fights from day to day until his division says so. Gives the changes that he was shown, each of them a true one. */
async function fightUntil(game: Game, words: string): Promise<string[]> {
  const score = () => standingOf(game.player!).footing.divisionScore;
  const changes = [];
  // The text is looked for before a fight, so a page that shows it already gives an empty list.
  // The words must be ones that his fights can bring about, as the loop has no other end.
  while (!game.texts.some((text) => text.includes(words))) {
    // At 0/5 no match is left today, and the next day brings new ones.
    if (game.read('labMatchCnt') === '0/5') await game.nextDay();
    const before = score();
    await fight(game);
    // The first text is skipped, the second is the new score, the third the change. Where no
    // change is shown, '+0' stands in for it.
    const [, now, change = '+0'] = game.within('boxPoint').texts;
    // Number reads the sign too: '-30' becomes -30, which must equal the score now less the score
    // before the fight.
    expect([Number(now), Number(change)]).toEqual([score(), score() - before]);
    changes.push(change);
    await game.tap('btnBack');
  }
  return changes;
}

test('from where he stands the veteran loses a series with a lone hero, is promoted with his team, and watches it again', async () => {
  const game = await veteranInHall();
  const points = game.wealth(TRACK_POINTS);
  await fightUntil(game, '当前为升段赛，还需2胜场可升段');
  await game.tap('btnFmt');
  // Five taps take heroes off until the lone one is left.
  for (let i = 0; i < 5; i++) await game.tap('boxDragProxy');
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  // The series is lost in two fights: the first moves no points, the second takes 30, so 100
  // becomes 70.
  expect(await fightUntil(game, '70/100')).toEqual(['+0', '-30']);

  await game.tap('btnFmt');
  await game.tap('btnAuto');
  await game.tap('btnSave');
  const changes = await fightUntil(game, '金灯二阶');
  expect(changes.at(-1)).toBe('+25');
  expect(game.wealth(TRACK_POINTS)).toBeGreaterThan(points);

  await game.tap('btnRecord');
  // The newest report stands first. It names both sides: +25 for one, no change for the other.
  expect(game.rows('listReport')[0]).toEqual(expect.arrayContaining(['积分：+25', '积分不变']));
  await game.row('listReport', 0).tap('btnLook');
  await game.row('listReport', 0).tap('btnVedio');
  await watch(game, 'duanCompetitionField', 1);
  await game.sees('战报详情');
});

test('a banned camp stays out, and a rival whose window was closed is fought all the same', async () => {
  const game = await veteranInHall();
  const hall = game.managers.duanCompetitionHallMan;
  const editor = game.managers.specialFormat;
  const refusal = game.read('labCampCond');
  // The dot stands for the one character that names the camp, so the test holds whichever camp is
  // banned.
  expect(refusal).toMatch(/^当前.系英雄无法上阵$/);
  await game.tap('btnFmt');
  const bench = editor.view.listCard.array;
  // addCard gives a falsy value for a card that the hall refuses. The index of the first such card
  // on the bench serves as its row in the list.
  await game
    .row(
      'listCard',
      bench.findIndex((card) => !hall.addCard(card)),
    )
    .tap();
  await game.floats(refusal);
  const [team] = editor.getFmtData();
  const first = team!.infos.findIndex(Boolean);
  // Cuts off what follows the first filled place, in the editor's own array. If that place is
  // index 2, splice(3) leaves 0 to 2 and so a single hero.
  team!.infos.splice(first + 1);
  await game.tap('btnSave');
  await game.floats('阵容保存成功');
  expect(hall.myTeams[0]!.cardinfos).toHaveLength(1);

  // he leaves before the rival that was found can be shown
  const { faults } = game.world.game;
  await game.tap('btnMatch');
  // At 3100 ms the search is over but its answer is still held back, so Escape comes first. The
  // 600 ms after that outlast the delay, and the answer reaches a closed page.
  faults.delay = 500;
  await game.pass(3100);
  await game.press('Escape');
  await game.pass(600);
  faults.delay = 0;
  await game.seesNo('匹配成功');
  await openHall(game);

  // nor do his reports come over the page to which he has gone on
  faults.delay = 500;
  // Not awaited, so that the reports are still on their way when he changes the page.
  game.tap('btnRecord');
  await game.pass(200);
  await game.tap('荣誉殿堂');
  await game.pass(1000);
  await game.seesNo('战 报');
  faults.delay = 0;
  await game.tap('段位赛');

  // he reads his reports until the rival has long been found
  await game.tap('btnMatch');
  await game.tap('btnRecord');
  // Longer than the search takes: the rival is found under the reports and shows up once they are
  // closed.
  await game.pass(5000);
  await game.press('Escape');
  await game.sees('匹配成功');
  await game.press('Escape');
  // He taps no btnFight here; the fight starts by itself when the seconds have run out.
  await game.skip(10_000);
  await watch(game, 'duanCompetitionField', 1);
  await game.pass(1000);
  expect([...game.within('boxLev').texts, game.read('labChangePoint')]).toEqual(['金灯一阶', '70/100', '-15']);
  await game.tap('btnBack');

  // a new season bans one of his team
  const standing = standingOf(game.player!);
  // Puts a hero whom the hall refuses straight into the server's line-up, past the editor's check.
  standing.lineUp.places.push({ id: Number(bench.find((card) => !hall.addCard(card))!.OnlyID), cell: 8 });
  // A stored season one behind the running one looks like the start of a new season. The client
  // learns of it through `tell`.
  standing.season--;
  tell(game.player!);
  await game.settle();
  await game.tap('btnMatch');
  await game.floats('请先设置跨服段位赛阵容');
});

test('who is in another battle when the seconds run out fights and sees this one afterwards', async () => {
  const game = await veteranInHall();
  await search(game);
  // The first Escape closes the rival's window, the second leaves the hall.
  await game.press('Escape');
  await game.press('Escape');
  await game.tap('btnHome');
  for (const step of ['btnAutoHuting', 'btnChlg', 'btnSave']) await game.tap(step);
  const { stageField } = game.managers;
  await game.until(() => stageField!.combating && stageField!.isOpen, 'the battle');
  await game.skip(10_000);
  expect(stageField!.combating).toBe(true);
  // The other battle has two teams, and each of its rounds is brought to an end in turn.
  for (let team = 0; team < 2; team++) {
    stageField!.checkFinishChlg();
    await game.pass(1000);
  }
  await game.sees('战利品');
  await game.pass(1500);
  // His own loot comes first; the waiting fight opens after it has been closed.
  await game.press('Escape');
  await watch(game, 'duanCompetitionField', 1);
  await game.pass(1000);
  expect(game.read('labPoint')).toBe(String(standingOf(game.player!).footing.divisionScore));
});

test('who writes or is asked something when the seconds run out fights after that', async () => {
  const game = await veteranInHall();
  await search(game);
  await game.press('Escape');
  await game.press('Escape');
  await game.tap('btnHome');
  await game.tap('listMsg');
  await game.write('inputWords', '等我写完');
  await game.skip(10_000);
  await game.pass(3000);
  // What he typed is still there well after the seconds ran out, so no battle has taken the page
  // from him.
  expect(game.texts).toContain('等我写完');
  await game.press('Escape');
  await watch(game, 'duanCompetitionField', 1);
});

test('a search needs a team, a refused save says no more than why, and a match is bought for its price', async () => {
  // Enough for one match at 50 and not for two: 60 - 50 leaves the 10 that is expected below, and
  // the count rises once, to 6/5.
  const game = await enterGame({ level: 90, items: { [Coin.YB]: 60 } });
  await openHall(game);
  await game.tap('btnMatch');
  await game.floats('请先设置跨服段位赛阵容');
  // Sends an empty team directly, since the page is not used for it.
  game.managers.duanCompetitionHallMan.reqSave([]);
  await game.settle();
  expect(game.floated).toEqual(['阵容不能为空']);
  for (let i = 0; i < 2; i++) {
    await game.tap('btnBuyTime');
    await game.tap('确 定');
  }
  await game.floats('钻石不足');
  expect([game.read('labMatchCnt'), game.read('labBuyCnt'), game.wealth(Coin.YB)]).toEqual(['6/5', '4', 10]);
});

test('a reward is claimed once, a search is made once, and skipped halves are each paid and honoured', async () => {
  const game = await veteranInHall();
  setFooting(game.player!, footingAt(500));
  tell(game.player!);
  await game.sees('银灯三阶');
  expect(game.hasDot('btnGetRwd')).toBe(true);
  // Not awaited, so the second tap falls while the first claim is under way.
  game.tap('btnGetRwd');
  await game.tap('btnGetRwd');
  expect(await game.obtained()).toContain('钻石×120');
  await game.sees('未达成');
  expect(game.hasDot('btnGetRwd')).toBe(false);
  await game.tap('btnMatch');
  await game.tap('btnMatch');
  await game.floats('正在匹配中');
  game.world.game.faults.delay = 1000;
  await game.tap('荣誉殿堂');
  // While the answer is held back, the page must not call the seat vacant.
  expect(game.texts).not.toContain('虚位以待');
  game.world.game.faults.delay = 0;
  await game.skip(3000);
  expect(game.texts).toContain('第5赛季');
  // Four taps have sent two requests: one for the claim, one for the search.
  expect(game.sentOf(DuanCompetitionCmd.REQ_DUAN_COMPETITION).map(({ operate }) => operate)).toEqual([5, 7]);

  setFooting(game.player!, footingAt(3000));
  await game.skip(10 * DAY);
  await game.pass(5000);
  const mails = () => mailsOf(game.player!).filter((title) => title.startsWith('跨服段位赛'));
  expect(mails()).toEqual(['跨服段位赛赛季奖励']);
  await game.open(game.managers.duanCompetitionHonorMan);
  expect(game.within('box0').texts).toEqual([game.player!.name]);
  await game.tap('段位赛');
  expect([game.read('labDuanName'), game.read('labMidName')]).toEqual(['翠灯一阶', '上半赛季结束还剩：']);

  setFooting(game.player!, footingAt(900));
  // These 28 days run past the end of the first half and the end of the season, so two mails are
  // due, in that order. slice(1) leaves out the one that came before.
  await game.skip(28 * DAY);
  await game.floats('上半赛季已结束');
  await game.pass(5000);
  expect(mails().slice(1)).toEqual(['跨服段位赛上半赛季奖励', '跨服段位赛赛季奖励']);
});
