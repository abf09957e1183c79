/*
 * Checks the guides that lead a new player by the hand, first their table against the layouts and
 * then in play. Many tests enter with guides off, set the scene, call allowGuides, and only then
 * push the row in question or wait for one, so that no guide gets in the way of the preparation.
 * Newcomer does what a step asks for, and Evening keeps account of a longer stretch of play.
 * guideManager.running tells whether a guide is on, and hasGuideWaiting whether one is still to
 * come.
 */
import { existsSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { CombatCmd } from '#features/combat/CombatCmd';
import { FuncOpenTpl } from '#features/funcOpen/tpl/FuncOpenTpl';
import { BtnPosTpl } from '#features/funEntrance/BtnPosTpl';
import { GuideType } from '#features/guide/GuideTpl';
import { reach } from '../../world/server/game/campaign.ts';
import { heroesOf } from '../../world/server/game/card/index.ts';
import { table } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { Evening } from '../harness/Evening.ts';
import { enterAsVeteran, enterGame, type Game, openPage, openWorld } from '../harness/index.ts';
import { Newcomer } from '../harness/Newcomer.ts';
import { COMPANIONS, GUIDED, ofStages, rows, unseenOf } from './guides.ts';

/**
 * Both are numbers of stages won, as reach takes them and evening.cleared counts them.
 */
const END_OF_FIRST_CHAPTER = 10;
const END_OF_SECOND_CHAPTER = 20;
/** By way of the map. */
const TO_A_NEW_CHAPTER = 2002;
/** The guide that comes with the arena. */
const ARENA = 101501;
/** That of the line-ups, whose way is the button that leads to the map in others. */
const TO_THE_LINE_UPS = 107801;
/** That of the wheel, whose ticket comes with it. */
const [TO_THE_WHEEL, WHEEL_TICKET] = [104501, 320045];
/** What the second victory leads to. */
const TO_THE_GOALS = 1206;
/** From the first summon. */
const TO_A_BATTLE = 102601;
/** In the summon hall. */
const TEN_SUMMONS = 1405;
const TO_THE_MUSEUM = 115801;
const TICKET = 320001;

/** For whoever has come in without. */
async function allowGuides(): Promise<void> {
  const { LaunchConfig } = await import('#game/kyr/bootstrap/LaunchConfig');
  // The arguments that the page was started with are spread in first, so that only those in GUIDED
  // change.
  LaunchConfig.init({ ...LaunchConfig.args, ...GUIDED });
}

/**
 * Waits before each tap until the guide really asks for something, so count is the number of steps
 * taken.
 */
async function followSteps(game: Game, count: number): Promise<void> {
  const player = new Newcomer(game);
  for (let taps = 0; taps < count; taps++) {
    await game.until(() => player.asked, 'the next step');
    await player.follow();
  }
}

test('every row points at a control that is there, fits its bubble, can be left, and no chain comes back for ever', async () => {
  await openWorld();
  const layouts = resolve(import.meta.dirname, '../../src/gamePlay/ui');
  const city = readFileSync(`${layouts}/funEntrance/zhujiemian3.xml`, 'utf8');
  // The closing tag must have the same indentation as the opening one, so an Image nested inside
  // doesn't end the match early. This relies on the layout being indented evenly.
  const [map = ''] = city.match(/^( *)<Image var="imgSysMap"[\s\S]*?^\1<\/Image>/m) ?? [];
  // Without this, a pattern that no longer matches would leave the map empty, and the check for
  // what is out of sight would pass without testing anything.
  expect(map).toContain('"imgShop"');
  // the city has most of its buttons from their table
  const entrances = table(BtnPosTpl).all.map(({ name }) => name);
  const faults = rows.all.flatMap((row) => {
    const file = `${layouts}/generated/${row.uiName}UI.ts`;
    // A row whose window has no generated file gets an empty text, so a control that it marks is
    // reported as missing.
    const view = existsSync(file) ? readFileSync(file, 'utf8') : '';
    const made = row.uiName === 'zhujiemian3' ? entrances : [];
    const isThere = (name: string) => view.includes(`declare ${name}:`) || made.includes(name);
    // A step that only speaks, or names no control, has nothing to point at and is spared the
    // checks on controls.
    const isMarking = row.type !== GuideType.SPEAK && row.compName;
    return Object.entries({
      'no such control': isMarking && !row.compName.split('_').every(isThere),
      // only a step of that type scrolls there, and behind the shield nobody else can
      'out of sight': map.includes(`"${row.compName}"`) && row.type !== GuideType.CLICK_TOWN_SYS,
      'too long': row.bbWords.length > 36 || row.words.length > 66,
      'no way out': isMarking && row.forceGuide && !row.showSkipT,
      'never ends': !row.nextGuideID && row.protectGuideID,
    }).flatMap(([fault, isSo]) => (isSo ? `${row.guideID}: ${fault}` : []));
  });
  expect(faults).toEqual([]);
});

test('the first evening: from the making of a role to the end of the second chapter, by taps alone', async () => {
  const game = await openPage(await openWorld(), {
    args: { ...GUIDED, noAutoEnter: 'true', hideNotice: 'true' },
    offers: true,
  });
  for (const text of ['开始游戏', '点 击 任 意 区 域 跳 过', '开启旅程']) {
    await game.sees(text);
    await game.pass(1000);
    await game.tap(text);
  }
  await game.sees('我是阿盏');
  const evening = new Evening(game);
  // A new role already has its companions, so only a hero beyond their number proves a summon.
  const hasSummoned = () => heroesOf(game.player!).length > COMPANIONS;
  await evening.playUntil(() => evening.cleared && hasSummoned(), 'the first victory and summon', 5);
  await evening.playUntil(() => evening.cleared >= END_OF_SECOND_CHAPTER, 'the end of the second chapter', 55);
  // Nothing that was asked for may have been missed, and nothing may have been covered when it was
  // to be tapped.
  expect([evening.missed, [...evening.covered]]).toEqual([[], []]);
  expect(unseenOf(evening, ofStages())).toEqual([]);
});

async function enterUnguided() {
  const world = await openWorld();
  // Guides are allowed by the arguments as for a newcomer, and noGuide=1 in the address alone must
  // turn them off. The world is opened first because that address comes from it.
  return enterGame({ world, args: { ...GUIDED, urlVal: `${world.launchArguments('anna').urlVal}&noGuide=1` } });
}

test.each([
  ['the veteran', () => enterAsVeteran({ args: GUIDED })],
  ['a page that wants none', enterUnguided],
])('%s is shown no guide', async (_, enter) => {
  const game = await enter();
  // Long enough to include the hint for those who stand about, which the test on that expects soon
  // after nine seconds.
  await game.pass(15_000);
  expect(game.managers.guideManager.running).toBe(false);
});

test('the first lesson asks for no picture before the atlas has come on which that lies', async () => {
  const world = await openWorld();
  // Only the atlas with /baseUI. in its address is held up, so the lesson is due to begin while
  // its pictures are still on their way.
  world.network.asked = (address) => (address.includes('/baseUI.') ? 3000 : 0);
  const game = await enterGame({ world, args: GUIDED });
  await game.until(() => game.screen.nodes().some(({ name }) => name === 'btnSkipGuide'), 'a way out');
});

test('who stands about in the city is pointed to the hunt, until he opens something', async () => {
  const game = await enterGame({ args: GUIDED });
  await game.pass(4500);
  await game.tap('btnSkipGuide');
  await game.seesNo('我是阿盏');
  await game.pass(9000);
  // Looking for its absence first and its presence next pins down when the hint comes: not within
  // the nine seconds, but soon after.
  await game.seesNo('大家在城外等您');
  await game.sees('大家在城外等您');
  await game.tap('btnMail');
  await game.pass(200);
  // Opening a window shows that he has found something to do, and that has to end the hint.
  expect(game.managers.guideManager.running).toBe(false);
});

test('a new function calls nobody away from a victory that is yet to be told', async () => {
  const game = await enterGame({ level: 30 });
  const { funcopenManager, guideManager, stageField } = game.managers;
  await game.tap('btnAutoHuting');
  await game.tap('btnChlg');
  await game.tap('btnSave');
  await game.until(() => stageField.curRound > 0, 'the first round');
  // Guides are allowed only now that the battle is under way, so that one is waiting at the moment
  // of victory.
  await allowGuides();
  expect(funcopenManager.hasGuideWaiting).toBe(true);
  // With the server's answers held up there is a gap in which the battle is won but its result
  // isn't on view. A guide that looked only for open windows would start in it.
  game.world.game.faults.delay = 1000;
  stageField.checkFinishChlg();
  await game.tap('btnAutoHuting');
  await game.sees('统 计');
  await game.pass(1000);
  expect(guideManager.running).toBe(false);
  // The result window has held the guide back; closing it sets the guide free.
  await game.tap('btnClose');
  await game.until(() => guideManager.running, 'what the new function has to say');
});

test('who closes the news of his new level stays in the window that it lay over', async () => {
  const game = await enterGame({ level: 9 });
  const { guideManager } = game.managers;
  await game.tap('btnMail');
  await allowGuides();
  setLevel(game.player!, 10);
  await game.sees('功能预告');
  await game.tap('imgClose');
  await game.pass(1000);
  // Closing the news must close neither the mail beneath nor count as the way being clear, since a
  // window is still open.
  expect([game.managers.mailManager.isOpen, guideManager.running]).toEqual([true, false]);
  await game.press('Escape');
  await game.until(() => guideManager.running, 'what the new function has to say');
});

test('a new function takes nobody from a battle whose report is late', async () => {
  const game = await enterGame({ level: 60 });
  const player = game.player!;
  await game.open(game.managers.practiceTower);
  // The original send is kept before it is replaced, and is called on the player, because taken
  // off its object it would lose its this.
  const { send } = player;
  player.send = (cmd, body) => {
    // Only the battle report is late, and it waits on the clock of the test world; the other
    // messages pass at once and in order.
    if (cmd === CombatCmd.INFO_COMBAT) game.world.time.after(800, () => send.call(player, cmd, body));
    else send.call(player, cmd, body);
  };
  await game.row('listTower', '挑 战').tap('btnCha');
  const { EventBridge } = await import('#game/kyr/render/sysTools/EventBridge');
  await allowGuides();
  // Guides were off at the login, so an event is needed for the client to notice that one is
  // waiting.
  EventBridge.getMe().emit('canPayChange');
  await game.tap('btnFight');
  const { funcopenManager, guideManager, practiceTowerField } = game.managers;
  await game.until(() => practiceTowerField!.battle, 'the battle');
  // The first value shows that there was a guide that could have cut in; without it the second
  // would prove little.
  expect([funcopenManager.hasGuideWaiting, guideManager.running]).toEqual([true, false]);
});

test('a finger on the prizes of a mode that the hand points at opens the mode', async () => {
  const game = await enterGame({ level: 30 });
  await allowGuides();
  game.managers.guideManager.pushGuide(ARENA);
  await game.sees('竞技场开门了');
  await game.tap('imgShield');
  await game.sees('和人较量的地方');
  await game.tap('btnCross');
  await game.sees('先去竞技场');
  const { pointer } = game.engine;
  // The point lies in the list of prizes, a child of the row, and not on the row itself. A raw
  // press lands on whatever is uppermost there, as a finger would.
  const { x, y } = game.row('listRifts', 0).find('listItems').toGlobal({ x: 20, y: 20 });
  pointer.press(x, y);
  pointer.release(x, y);
  await game.sees('每天都有免费的挑战');
});

test('a defeat stays for as long as the hand points at what would help', async () => {
  const game = await enterGame({ level: 5 });
  await allowGuides();
  const { ChlgFailPanel } = await import('#features/combat/ChlgFailPanel');
  ChlgFailPanel.getMe().showPanel(1);
  await game.sees('没关系，灯还亮着');
  // A defeat left alone would be gone by then; the pointing hand has to keep it open until he
  // follows.
  await game.pass(15_000);
  await game.row('listStronger', 0).tap();
  await game.seesNo('怎样变强');
});

test('who has no prize to claim is shown where there will be one, and not kept behind a shield', async () => {
  const game = await enterGame();
  await allowGuides();
  game.managers.guideManager.pushGuide(TO_THE_GOALS);
  await game.sees('新手目标在那里等着');
  // This tap succeeds only if no shield covers the screen while the hand shows where the prize
  // will be.
  await game.tap('btnAutoHuting');
  await game.seesNo('领 取');
  await game.sees('就能在这里领奖');
});

test('who has taken by himself all that a lesson promises is spared it', async () => {
  const game = await enterGame({ level: 2 });
  setLevel(game.player!, 36);
  await game.sees('功能预告');
  await game.tap('imgClose');
  const { FuncOpenManager } = await import('#features/funcOpen/FuncOpenManager');
  const { managers } = game;
  // Each entry holds the row of a lesson, the manager whose window it leads to, and the control
  // that does what it teaches.
  const lessons = [
    [104201, managers.welfareManager, '第1天'],
    [102801, managers.divineManager, 'btnDivineOne'],
    [110501, managers.jueweiManager, 'btnDaily'],
    [113001, managers.goldManager, '免 费'],
    [107901, managers.quickHuntManager, 'btnFreeCombat'],
  ] as const;
  // All five lessons must be waiting beforehand, or their silence later on would show nothing.
  expect(managers.funcopenManager.getGuidePool).toEqual(expect.arrayContaining(lessons.map(([lesson]) => lesson)));
  for (const [lesson, place, deed] of lessons) {
    await game.open(place);
    // A deed may have to be done several times, so it is repeated until the lesson has no reason
    // left; each prize window that comes up is closed in between.
    while (FuncOpenManager.hasReason(lesson)) {
      await game.tap(deed);
      if (game.texts.includes('确 定')) await game.obtained();
    }
  }
  await game.press('Escape');
  await allowGuides();
  // Even when it is pushed directly, a lesson without a reason must not start.
  managers.guideManager.pushGuide(lessons[0][0]);
  await game.pass(200);
  expect(managers.guideManager.running).toBe(false);
});

test('who has reached a new chapter before he is told of the line-ups is led to them, and not to the map', async () => {
  const game = await enterGame({ level: 10, before: (player) => reach(player, END_OF_SECOND_CHAPTER) });
  await allowGuides();
  game.managers.guideManager.pushGuide(TO_THE_LINE_UPS);
  await followSteps(game, 4);
  await game.sees('选择阵法');
});

test('who skips the lesson about a new chapter finds its first boss behind the button that led to the map', async () => {
  const game = await enterGame({ level: 30, before: (player) => reach(player, END_OF_FIRST_CHAPTER) });
  await allowGuides();
  game.managers.guideManager.pushGuide(TO_A_NEW_CHAPTER);
  await followSteps(game, 1);
  await game.sees('下一章节');
  // The lesson moves on by itself after the tap, so the button is waited for until a player could
  // really see it.
  await game.until(() => new Newcomer(game).sees('btnSkipGuide'), 'the way out of the lesson');
  await game.tap('btnSkipGuide');
  await game.pass(1000);
  // Skipping must not leave the button leading to the map again: its next use has to open the
  // first boss.
  await game.tap('开始战役');
  await game.sees('一字排灯');
});

test('whichever prize he picks for the wheel, he confirms it before he is to turn the wheel', async () => {
  const game = await enterGame({ level: 24, items: { [WHEEL_TICKET]: 1 } });
  await allowGuides();
  game.managers.guideManager.pushGuide(TO_THE_WHEEL);
  await followSteps(game, 3);
  await game.sees('挑一件最想要的');
  // Escape must not take him out of the choice, as the next line still needs the list of prizes.
  await game.press('Escape');
  // Any row will do, not just the first, and the two steps after it are the confirmation and the
  // turn.
  await game.row('listRwd', 2).tap();
  await followSteps(game, 2);
  await game.sees('再抽1次');
  // An item that is used up has no entry in the bag, so undefined means that the one ticket was
  // spent on the turn.
  expect(game.bag[WHEEL_TICKET]).toBeUndefined();
});

test('no lesson keeps who has long done it all behind an empty shield', async () => {
  const game = await enterAsVeteran({ args: GUIDED });
  const { funEntranceManager, guideManager } = game.managers;
  const player = new Newcomer(game);
  const stuck: unknown[] = [];
  for (const { idAfterOpen } of table(FuncOpenTpl).all) {
    if (idAfterOpen === TO_A_BATTLE) continue;
    // Each guide starts from the city, wherever the one before it has ended.
    await game.does(() => funEntranceManager.changeUI2HomeMode(true));
    guideManager.pushGuide(idAfterOpen);
    // Counts attempts in a row at which there was nothing to follow, and starts again at 0 after
    // each step taken. Three of them, some two seconds, while the guide still forces him mean that
    // he is stuck. The id is collected rather than thrown, so one run names all such guides.
    for (let waits = 0; guideManager.isForcing && waits < 3; ) {
      await game.pass(700);
      waits = (await player.follow()) ? 0 : waits + 1;
      if (waits === 3) stuck.push(guideManager.curGuide?.guideID);
    }
    // Ends what is left of this guide, so that it can't mix with the next one.
    guideManager.checkQuit();
  }
  expect(stuck).toEqual([]);
});

test('nobody slips away from the ten summons, to be fetched half a minute later', async () => {
  const game = await enterGame({ level: 5, items: { [TICKET]: 10 } });
  await game.open(game.managers.summonMain);
  await allowGuides();
  game.managers.guideManager.pushGuide(TEN_SUMMONS);
  await game.sees('一次请十位');
  // The tap fails at once, before there is a promise, and names what lies over the button; that is
  // why it is wrapped in a function.
  expect(() => game.tap('btnClose')).toThrow('guideShield');
  await game.tap('btn10');
  await game.sees('召唤结果');
});

// The columns are the title, the button that folds the group away, the row to push, its words, and
// the button inside the group that it points at.
test.each([
  ['the everyday buttons', 'btnExpend', 102202, '每日任务在这里', 'btnDailyTask'],
  ['the grid of buttons', 'btnActPanel', 103002, '战书都收在这儿', 'btnChlgBook'],
])('who has put away %s is shown a way among them all the same', async (_, fold, row, words, way) => {
  const game = await enterGame({ level: 60 });
  await game.tap(fold);
  await game.pass(1000);
  await allowGuides();
  game.managers.guideManager.pushGuide(row);
  await game.sees(words);
  // The group has to unfold again for the guide, and the button can be hit only when that is done.
  await game.pass(1000);
  await game.tap(way);
  await game.seesNo(words);
});

test('where guides are allowed only after the login, the first one begins as soon as no window is open', async () => {
  const game = await enterGame({ level: 30 });
  const { funcopenManager, guideManager } = game.managers;
  await game.tap('btnMail');
  const { EventBridge } = await import('#game/kyr/render/sysTools/EventBridge');
  await allowGuides();
  EventBridge.getMe().emit('canPayChange');
  expect(funcopenManager.hasGuideWaiting).toBe(true);
  await game.pass(2000);
  // A guide is waiting by now, so it is the open mail window alone that keeps it back.
  expect(guideManager.running).toBe(false);
  await game.tap('btnClose');
  await game.until(() => guideManager.running, 'the first guide');
});

test('no lesson takes what lies beneath a finger', async () => {
  const game = await enterGame({ level: 9 });
  const { mailManager } = game.managers;
  await game.tap('btnMail');
  await allowGuides();
  setLevel(game.player!, 10);
  await game.sees('功能预告');
  await game.tap('imgClose');
  await game.press('Escape');
  // The place is measured before the guide can begin, and used for both the press and the release.
  const { x, y, width, height } = game.screen.boundsOf(game.find('btnMail'))!;
  const place = [x + width / 2, y + height / 2] as const;
  const { pointer } = game.engine;
  pointer.press(...place);
  // The guide has become due and gets a second to start while the finger is down. If it did, the
  // release would meet its shield and the mail wouldn't open.
  await game.pass(1000);
  pointer.release(...place);
  await game.settle();
  expect(mailManager.isOpen).toBe(true);
});

test('who taps on while the city brings a building into view opens nothing beneath which that passes', async () => {
  const game = await enterGame({ level: 58 });
  await allowGuides();
  game.managers.guideManager.pushGuide(TO_THE_MUSEUM);
  await game.sees('博物馆开张了');
  const player = new Newcomer(game);
  for (let taps = 0; taps < 6; taps++) {
    // The taps go to one fixed spot while the city moves beneath it, so a building that passes
    // there would be opened if the taps weren't held off.
    await player.tapAt({ x: 662, y: 542 });
    await game.pass(100);
  }
  await game.seesNo('今日还需充值');
});
