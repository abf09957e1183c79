/*
 * Follows tasks and achievements from being done to being claimed. `did` reports a deed on the
 * server, which completes tasks; the client then shows rows, dots and a notice, and `claim` takes
 * the reward through the window. The notice tests are about timing: it has to wait for pauses and
 * reward windows, and must not catch taps too early. The video tests replace or spy on the
 * platform's `showAd`, since its callback is what asks for the doubled reward. Rules on the order
 * of achievements are checked on the table itself.
 */
import { expect, test, vi } from 'vitest';
import { DailyTaskCmd } from '#features/dailyTask/DailyTaskCmd';
import { taskRows } from '#features/dailyTask/taskRules';
import { achievements } from '../../world/server/game/dailyTask.ts';
import { Coin, did, type Player } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

async function openTasks(game: Game): Promise<Game> {
  await game.tap('btnDailyTask');
  // Waits until the window has drawn, so that the rows can be tapped straight away.
  await game.sees('活跃度');
  return game;
}

async function claim(game: Game, task: string, list = 'listTask'): Promise<string[]> {
  // Each claim is a double tap, the first unawaited, so every test that uses this helper also
  // meets a hasty player. The second tap must not send a second request.
  game.row(list, task).tap('btnGet');
  await game.row(list, task).tap('btnGet');
  return game.obtained();
}

const tapChest = (game: Game) => game.within('boxProgress').row('listRwd', 0).tap('btnRwd');

/** Four tasks of the day are done, with that of coming in. */
function work(player: Player): void {
  // Completes 快速作战; the two lines below complete 每日签到 and 挂机奖励. The seven claims exceed what that
  // last one asks, and its row still reads 2/2.
  did(player, 'foughtQuickly');
  did(player, 'signedIn');
  did(player, 'claimedIdleRewards', { count: 7 });
}

test('finished tasks fill the chest, and midnight begins the day anew but not the week', async () => {
  const game = await openTasks(await enterGame({ level: 20, before: work }));
  expect(game.row('listTask', '挂机奖励').texts).toContain('2/2');
  // Too few points so far, so the tap only opens the preview of the chest.
  await tapChest(game);
  expect(game.find('boxPreview').visible).toBe(true);
  await game.tap('labTip');
  expect(game.drawn.includes('3000')).toBe(false);

  expect(await claim(game, '每日登录')).toEqual(['钻石×10']);
  await claim(game, '快速作战');
  // Two claims of two taps each have sent two requests, not four.
  expect(game.sentOf(DailyTaskCmd.REQ_CPL_TASK)).toHaveLength(2);
  expect(game.read('labProRwd')).toBe('25');
  // A claimed task moves to the end of the list.
  expect(game.rows('listTask').at(-1)).toContain('快速作战1次');
  await tapChest(game);
  expect(await game.obtained()).toHaveLength(2);
  await tapChest(game);
  await game.floats('已领取过该奖励');

  // Two tasks were claimed by hand and two are left for midnight, which together make the 4 of
  // 4/30 in the weekly list. The points and counts of the day go back to 0, while the logins of
  // the week go on to 2.
  await game.nextDay();
  expect(game.read('labProRwd')).toBe('0');
  expect(game.row('listTask', '快速作战').texts).toContain('0/1');
  await game.tap('周常');
  // those that he has left were claimed for him
  expect(game.row('listTask', '完成日常任务').texts).toContain('4/30');
  expect(game.row('listTask', '登录5天').texts).toContain('2/5');
});

test('a task leads to where it is done, and says so when it is; several one after the other', async () => {
  const game = await openTasks(await enterGame({ level: 20 }));
  await game.row('listTask', '每日签到').tap('btnGet');
  await game.until(() => game.managers.signManager.isOpen, 'the calendar');
  await game.seesNo('日常任务完成');
  // Completes three tasks at once while the calendar is open, so their notices have to queue.
  work(game.player!);
  await game.sees('每日签到');
  // Checked right before the wait for the same text: the later notice must not stand there
  // together with the first.
  await game.seesNo('领取挂机奖励2次');
  await game.sees('领取挂机奖励2次');
  // Gives the notice time to stand still, as it lets taps through while it slides in.
  await game.pass(700);
  await game.tap('日常任务完成');
  await game.sees('活跃度');
  await game.pass(3000);
  await game.seesNo('日常任务完成');
});

test('the notice of a completed task comes when he pauses, and leads to it once he can have noticed it', async () => {
  // All daily tasks but the last are done before he enters, so that a single one is left to be
  // announced during play.
  const done = [...taskRows(0)].sort((a, b) => a.index - b.index);
  const last = done.pop()!;
  const game = await enterGame({
    level: 80,
    before: (player) => done.forEach(({ type, cnt4Cpl }) => did(player, type as 'signedIn', { count: cnt4Cpl })),
  });
  // Raw pointer events at the place where the notice appears, whether or not it is there;
  // `game.tap` would look for a text or control instead.
  const tapThere = () => {
    game.engine.pointer.press(10, 370);
    game.engine.pointer.release(10, 370);
  };
  did(game.player!, last.type as 'signedIn');
  // Three taps 1500 apart keep him busy for 4500, and no notice may come up in that time.
  for (let taps = 0; taps < 3; taps++) {
    tapThere();
    await game.pass(1500);
  }
  expect(game.drawn).not.toContain('日常任务完成');
  await game.until(() => game.drawn.includes('日常任务完成'), 'the notice');
  // So soon after the notice appears, a tap on its place was most likely meant for what lies
  // beneath, so it must not open the tasks. The tap after another 300 may.
  await game.pass(400);
  tapThere();
  await game.pass(300);
  expect(game.managers.dailyTaskManager.isOpen).toBe(false);
  await game.tap('日常任务完成');
  await game.sees('活跃度');
  expect(game.texts).toContain(last.name);
});

test('who reads over midnight what he has won is told of no task that he completed the day before', async () => {
  const game = await openTasks(await enterGame({ level: 20 }));
  await game.row('listTask', '每日签到').tap('btnGet');
  // Signing in completes the task and opens the window with the gains, which stays open over
  // midnight. The notice is still waiting then, and its task belongs to a day that is over.
  await game.row('listRwd', 0).tap();
  await game.nextDay();
  await game.obtained();
  await game.pass(3000);
  await game.seesNo('日常任务完成');
});

test('the notice of a completed task waits until what came with it has been read', async () => {
  const game = await openTasks(await enterGame({ level: 20 }));
  await game.row('listTask', '每日签到').tap('btnGet');
  await game.row('listRwd', 0).tap();
  // Long enough for a notice to have come, had it not been held back by the open gains.
  await game.pass(1500);
  await game.seesNo('日常任务完成');
  await game.obtained();
  // who draws again from there sees the next gains first
  await game.seesNo('日常任务完成');
  await game.sees('日常任务完成');
  // a draw that has completed it only ends now
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  // Opened while the notice already stands there: it has to give way to the gains and come back
  // after they are read.
  ItemGetPanel.getMe().showPanel([{ itemid: 300001 }]);
  await game.pass(500);
  await game.seesNo('日常任务完成');
  await game.obtained();
  await game.sees('日常任务完成');
});

test('who goes on before what he got is loaded is told of the task all the same', async () => {
  const game = await enterGame({ level: 20 });
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  const { GameAction } = await import('#features/Others/GameAction');
  const CAMPAIGN = 4;
  // The panel is asked for and left in the same step, before it can have loaded. A notice that
  // waited for this panel to be closed by the player would never appear.
  ItemGetPanel.getMe().showPanel([{ itemid: 300001 }]);
  GameAction.doAction(CAMPAIGN);
  did(game.player!, 'signedIn');
  await game.sees('日常任务完成');
});

test('every task and achievement has a way to where it is done', async () => {
  const game = await enterAsVeteran();
  const { taskRows, stepsOf } = await import('#features/dailyTask/taskRules');
  const { UIStage } = await import('#game/kyr/render/UIStage');
  const rows = [...taskRows(0), ...taskRows(1), ...stepsOf(new Map()).map(({ tpl }) => tpl)];
  // Keyed by `gameactionID`, so each destination is tried once, with the last row that names it.
  for (const tpl of new Map(rows.map((row) => [row.gameactionID, row])).values()) {
    UIStage.getInstance().closeALLNonFixUI(undefined, true);
    await game.sees('主城'); // some windows hide the bottom bar
    await game.tap('主城');
    await game.pass(500);
    // The texts of the bare city serve as a baseline; only what is new after the jump counts as
    // the window reached.
    const city = new Set(game.texts);
    await game.open(game.managers.dailyTaskManager);
    // Neither claimable nor claimed, so the call takes the way to the task instead of asking for a
    // reward.
    game.managers.dailyTaskManager.claimOrGo({ tpl, type: 1, value: 0, canGet: false, hasGet: false, look: false });
    await game.pass(1000);
    // A floated text here would be a refusal; the name of the row tells which way failed.
    expect(game.floated, tpl.name).toEqual([]);
    expect(game.texts.filter((text) => !city.has(text)).length, tpl.name).toBeGreaterThan(2);
  }
});

test('a notice lets taps through while it slides and during the tutorial, and goes with a lost line', async () => {
  const game = await enterGame({ level: 20, args: { guide: 'true' } });
  const guide = game.managers.guideManager;
  guide.checkQuit();
  // Taps the place of the notice and returns whether the task window opened. False means that the
  // tap went through.
  const tapNotice = async () => {
    game.engine.pointer.press(10, 370);
    game.engine.pointer.release(10, 370);
    await game.settle();
    return game.managers.dailyTaskManager.isOpen;
  };
  work(game.player!);
  await game.until(() => game.drawn.includes('日常任务完成'), 'the notice');
  expect(await tapNotice()).toBe(false);
  guide.pushGuide(100501);
  // the next one comes to stand above the tutorial
  await game.until(() => game.drawn.includes('快速作战1次'), 'a later notice');
  // The slide is over after this, so only the running tutorial can be why the next tap goes
  // through.
  await game.pass(500);
  expect([guide.running, game.drawn.includes('日常任务完成')]).toEqual([true, true]);
  expect(await tapNotice()).toBe(false);
  await game.loseLine();
  await game.seesNo('日常任务完成');
});

test('achievements are claimed in the order of their chain, from level 10 on', async () => {
  const young = await openTasks(await enterGame({ level: 9 }));
  await young.tap('成就');
  await young.floats('成就10级开启');
  await young.sees('活跃度');

  // Starts with no diamonds, so the 60 below come from the two level steps alone.
  const game = await openTasks(await enterGame({ level: 25, items: { [Coin.YB]: 0 } }));
  expect(game.hasDot('成就')).toBe(true);
  await game.tap('成就');
  // Sent past the window, which would not offer it: the server itself has to refuse a step that is
  // not reached.
  game.managers.dailyTaskManager.request(DailyTaskCmd.REQ_CPL_ACH, { nIndex: 102 });
  await game.floats('成就还没有达成');
  await claim(game, '等级达到15级', 'listAch');
  await claim(game, '等级达到20级', 'listAch');
  // At level 25 the steps for 15 and 20 are claimed one after the other, and the chain then shows
  // its next one at 25/30.
  expect(game.row('listAch', '等级达到30级').texts).toEqual(expect.arrayContaining(['25/30', '前 往']));
  expect(game.wealth(Coin.YB)).toBe(60);
  await claim(game, '拥有5星英雄', 'listAch');
  expect(game.hasDot('成就')).toBe(false);

  // who lacks something is led to the chain that gives it, or hears from when on there is one
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  const [NEW_ORDERS, CHISEL] = [320013, 300012];
  await game.seesNo('完成悬赏5次');
  await game.does(() => GetWayTip.getMe().openID(CHISEL));
  expect(game.row('listGetWay', '成就').texts).toContain('58级开启');
  await game.does(() => GetWayTip.getMe().openID(NEW_ORDERS));
  await game.row('listGetWay', '成就').tap('btnGoto');
  await game.sees('完成悬赏5次');
});

test('a video doubles a claimed reward once, three times a day, though it ends after midnight, and gives no points', async () => {
  const game = await enterGame({ level: 20, before: work });
  Object.defineProperty((await import('#pf/PfApi')).PfApi.getMe(), 'supportAd', { value: true });
  Object.assign((await import('#pf/PfApi')).PfApi.getMe(), {
    // Stands in for the platform's video and counts it as watched at once. `breaks` is declared
    // further down, which works because this runs only after that line.
    showAd(_at: number, _name: string, watched: () => void) {
      watched();
      if (breaks) game.player!.line!.cut();
    },
  });
  let breaks = false;
  await openTasks(game);
  for (const task of ['每日登录', '每日签到', '挂机奖励']) {
    const goods = await claim(game, task);
    await game.row('listTask', task).tap('btnAD');
    expect(await game.obtained()).toEqual(goods);
    if (breaks) {
      await game.pass(1500);
      await openTasks(game);
    }
    expect(game.row('listTask', task).texts).not.toContain('视频双倍');
    // True only after the second task, so the line is cut during the third video alone. Its goods
    // must arrive all the same, and the window is opened again after the return.
    breaks = task === '每日签到';
  }
  await claim(game, '快速作战');
  expect(game.row('listTask', '快速作战').texts).not.toContain('视频双倍');
  // The same four tasks are worth 45 without a video: 25 for 每日登录 and 快速作战, 20 for the other two.
  // Doubling has added no points.
  expect(game.read('labProRwd')).toBe('45');
  // The button is gone after three videos, so the request is sent directly to see that the server
  // counts them too.
  game.managers.dailyTaskManager.request(DailyTaskCmd.REQ_CPL_TASK, { theindex: 4, useggtime: true });
  await game.floats('今天的双倍次数已经用完');

  await game.nextDay();
  const goods = await claim(game, '每日登录');
  // Keeps the callback instead of calling it, so that the test decides when the video ends: here
  // after midnight, followed at once by a lost line.
  let end = () => {};
  Object.assign((await import('#pf/PfApi')).PfApi.getMe(), {
    showAd(_at: number, _name: string, watched: () => void) {
      end = watched;
    },
  });
  await game.row('listTask', '每日登录').tap('btnAD');
  await game.nextDay();
  end();
  game.player!.line!.cut();
  expect(await game.obtained()).toEqual(goods);
  // Reporting the same video a second time must bring nothing more.
  end();
  await game.floats('任务还没有完成');
});

test('no second reward is doubled before the first is, as that may have been the last of the day', async () => {
  const game = await enterGame({ level: 20, before: work, args: { showAd: 'true' } });
  const platform = (await import('#pf/PfApi')).PfApi.getMe();
  const video = vi.spyOn(platform, 'showAd');
  await openTasks(game);
  const tasks = ['每日登录', '每日签到'];
  for (const task of tasks) await claim(game, task);
  // Set after both claims, so that only the answers about the videos are slow. The second button
  // is tapped 250 later, while the first answer is still out, and must start no video.
  game.world.game.faults.delay = 900;
  for (const task of tasks) {
    game.row('listTask', task).tap('btnAD');
    await game.pass(250);
  }
  expect(video).toHaveBeenCalledTimes(1);
});

test('the steps of each chain follow each other, count the same and ask ever more', () => {
  for (const [i, step] of achievements.all.entries()) {
    // A step of order 1 begins a chain and has no predecessor to compare with. The others are held
    // against the entry just before them, so the table must keep each chain together and in order:
    // for levels, 15, 20, 30.
    if (step.order <= 1) continue;
    const { showType, counts, order, cnt4Cpl } = achievements.all[i - 1]!;
    expect(step).toMatchObject({ showType, counts, order: order + 1 });
    expect(step.cnt4Cpl).toBeGreaterThan(cnt4Cpl);
  }
});
