/*
 * Drives the client by taps, keys and calls to GameAction, and checks that links between windows
 * lead somewhere and back again. Each test first enters a game through the harness and imports the
 * feature modules it needs after that. Two kinds of opening matter: game.open shows a window on
 * its own account, while openMe, doAction, leaveFor and workFor act as links that keep a way back.
 * Escape walks that way step by step, and the assertions read it from isOpen flags, drawn texts
 * and scroll positions. Action numbers are named inside each test, so one number can carry several
 * names, as 6 is both DUNGEONS and A_MODE.
 */
import { expect, test } from 'vitest';
import type { Control, List } from '#engine';
import type { TplType } from '#game/resource/generated/TplType';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { items } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

/** The tables that send a player somewhere by the number of an action, and in which field. */
const SIGNPOSTS: Partial<Record<TplType, string>> = {
  mydb_chengjiu_tbl: 'gameactionID',
  mydb_gonglue_tbl: 'actionId',
  mydb_guildtask_tbl: 'actID',
  mydb_huodong_tbl: 'action',
  mydb_huoqutujing_tbl: 'id',
  mydb_item_base_tbl_utf8: 'gameActionId',
  mydb_jitianhaoli_tbl: 'actionID',
  mydb_leichongyueka_tbl: 'gameAction',
  mydb_liebiao_tbl: 'gameActionID',
  mydb_meirimubiao_tbl: 'gameactionID',
  mydb_meirishouchong_tbl: 'actionId',
  mydb_panshengjihua_tbl: 'actionID',
  mydb_qipaokuang_tbl: 'action',
  mydb_shibaibianqiang_tbl: 'gameActionID',
  mydb_title_tbl: 'gameActionID',
  mydb_touxiangkuang_tbl: 'action',
};

/**
 * Serves as the mark of the uncovered city: while it is among the texts on screen, no window lies
 * over it.
 */
const IN_THE_CITY = '邮件';

// Gathers the numbers from the tables first and tries each one once from the bare city. Failures
// are collected in a list rather than thrown, so that a single run names every dead number
// together with a table that uses it.
test('wherever a table sends the player, something opens or he is told why not', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const { TplTable } = await import('#game/resource/pattern/TplTable');
  const named = new Map<number, string>();
  for (const [table, field] of Object.entries(SIGNPOSTS)) {
    const ids = TplTable.getTbl(table as TplType).all.map((row) => Number(row[field]));
    expect(ids, `${field} of ${table}`).not.toContain(Number.NaN);
    // Zero and negative numbers are left out as leading nowhere. A number found in several tables
    // is tried once and reported under the table that named it last.
    for (const id of ids) if (id > 0) named.set(id, table);
  }
  const dead: string[] = [];
  // The loop takes the absence of this text as proof that something has opened, so it has to be
  // there at the start.
  expect(game.texts).toContain(IN_THE_CITY);
  for (const [id, table] of named) {
    await game.does(() => GameAction.doAction(id));
    // whatever opens lies over the city
    if (game.texts.includes(IN_THE_CITY) && !game.floated.length) dead.push(`${id} of ${table}`);
    // Clears away what the last number opened. Otherwise the city would still be covered, and the
    // next number would pass without having done anything.
    game.managers.funEntranceManager.changeUI2HomeMode(true);
    await game.settle();
  }
  expect(dead).toEqual([]);
});

// Uses the same ticket on both sides of the limit: at level 29 the tip answers with the level that
// is needed, at 30 it leads to the event.
test('a ticket leads to the event that takes it today, or says from which level that does', async () => {
  const [TICKET, TAKEN_FROM] = [320002, 30];
  const game = await enterGame({ level: TAKEN_FROM - 1, items: { [TICKET]: 1 } });
  const { ItemTips } = await import('#features/tips/ItemTips');
  // Looks the ticket up in the client's bag again on each call, so that the second tip is opened
  // with what the bag holds then.
  const ticket = () =>
    [...game.client.MyLogicData.data!.bag.items.values()].find(({ dwBaseId }) => dwBaseId === TICKET)!;
  await game.does(() => ItemTips.getMe().openTips(ticket(), true));
  // Grey does not mean dead here: the button still has to take the tap, because the tap is what
  // brings up the reason.
  expect((game.find('btnUse') as Control).gray).toBe(true);
  await game.tap('btnUse');
  await game.floats(`${TAKEN_FROM}级开启`);
  // This changes the player on the server's side. The client must settle before the tip is opened
  // again, or the tip could still be drawn for level 29.
  setLevel(game.player!, TAKEN_FROM);
  await game.settle();
  await game.does(() => ItemTips.getMe().openTips(ticket(), true));
  await game.tap('btnUse');
  await game.sees('英雄点将');
});

test('a way that is still closed to the player names the first thing that opens it', async () => {
  const [ENHANCING_STONE, CONTRIBUTION] = [300007, 701005];
  const game = await enterGame({ level: 14 });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  // Opens the tip for the item and returns its list as rows of texts, the name of the way first
  // and then what keeps it closed.
  const waysTo = async (item: number) => {
    await game.does(() => GetWayTip.getMe().openID(item));
    return game.rows('listGetWay');
  };
  expect(await waysTo(ENHANCING_STONE)).toContainEqual(['充值与礼包', '20级开启']);
  // The guild task has two conditions. At level 14 the level is named, and at 15, with that one
  // met, the missing guild takes its place, so one hint is shown at a time.
  expect(await waysTo(CONTRIBUTION)).toContainEqual(['公会任务', '15级开启']);
  setLevel(game.player!, 15);
  await game.settle();
  expect(await waysTo(CONTRIBUTION)).toContainEqual(['公会任务', '请先加入公会']);
});

test('a link to an open window, or to another page of it, leads out of what lies over that', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.signManager);
  await game.open(game.managers.rechargeManager);
  // only its own button closes this one
  await game.open(game.managers.talentStudyManager);
  // The month card lies below the talent window by now, so the link has to close what covers it
  // and not merely mark it as open.
  await game.does(() => game.managers.openMe('monCard'));
  await game.sees('小月卡');
  expect(game.managers.talentStudyManager.isOpen).toBe(false);
  const { GameAction } = await import('#features/Others/GameAction');
  const SPECIAL_THINGS_IN_THE_BAG = 92;
  // Each link runs twice. The first call makes sure that its goal is open, then the talent window
  // is laid over it, and the second call has to close that window although the goal itself needs
  // no opening.
  for (const link of [() => game.managers.openMe('monCard'), () => GameAction.doAction(SPECIAL_THINGS_IN_THE_BAG)]) {
    await game.does(link);
    await game.open(game.managers.talentStudyManager);
    await game.does(link);
    expect(game.managers.talentStudyManager.isOpen).toBe(false);
  }
});

test('who is led past the museum to the ruins comes back to the windows from which he went', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.collectionManager);
  await game.tap('btnFragmentBag');
  await game.row('listItem', '蜡烛碎片').tap('ctn');
  await game.tap('btnGetWay');
  // The snapshot is taken with the list of ways on top. A single Escape from the hunt must restore
  // all of it, the windows under that list included.
  const before = game.drawn;
  expect(before).toContain('获取途径');
  await game.row('listGetWay', '博物馆').tap('btnGoto');
  await game.sees('探宝10次');
  // it lies only in the normal hunt
  await game.seesNo('更容易找到珍藏与传世藏品');
  await game.press('Escape');
  expect(game.drawn).toEqual(before);
});

test('who follows a way from a tip is back where he was when he closes what has opened', async () => {
  const game = await enterAsVeteran();
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  const stage = game.client.UIStage.getInstance();
  // Lists the view names of the panels in the order of the stage, so comparing two lists checks
  // which windows are open and also how they lie. A panel without a view counts as undefined.
  const windows = () => stage.panelsAbove().map(({ uiLoader }) => uiLoader?.view?.name);
  const [DIAMONDS, HIGH_UPGRADE_STONE] = [701002, 300002];
  const TO_THE_CAMPAIGN = '战役关卡';
  // The same walk is made from an item in the bag and from a hero, since the tip lies over a
  // different screen in each case.
  for (const [screen, list, wanted] of [
    ['btnBag', 'listItems', DIAMONDS],
    ['btnCard', 'listPar', HIGH_UPGRADE_STONE],
  ] as const) {
    // The first round ends with its tip and screen still open, so the second has to begin from the
    // city again.
    game.managers.funEntranceManager.changeUI2HomeMode(true);
    await game.tap(screen);
    await game.pass(500);
    await game.row(list, 3).tap();
    await game.does(() => GetWayTip.getMe().openID(wanted));
    const before = windows();
    // The rows are read once, before the first way is followed. This works because each round ends
    // with the tip back in place, where the next name is looked up again.
    for (const [way = ''] of game.rows('listGetWay')) {
      if (way === TO_THE_CAMPAIGN) continue;
      await game.row('listGetWay', way).tap('btnGoto');
      // Something must have opened before Escape is pressed, or the key would close the tip
      // itself. The name of the way is passed along to show which one failed.
      expect(windows(), way).not.toEqual(before);
      await game.press('Escape');
      expect(windows(), way).toEqual(before);
    }
  }
});

// Contrasts links with plain opening. Arena, ranking and dungeon are chained by links, and then
// the chain is cut in two different ways.
test('links in a circle lead back, and only who comes by a link leaves open what he comes from', async () => {
  const game = await enterAsVeteran();
  const { arenaManager, rankManager, dailyInsManager } = game.managers;
  const open = () => [arenaManager, rankManager, dailyInsManager].map(({ isOpen }) => isOpen);
  await game.open(arenaManager);
  await game.does(() => game.managers.openMe('rankManager'));
  await game.does(() => game.managers.openMe('dailyInsManager'));
  expect(open()).toEqual([true, true, true]);
  // The arena is already at the bottom of the chain, so the link goes back to it and closes the
  // two above instead of adding a fourth step.
  await game.does(() => game.managers.openMe('arenaManager'));
  expect(open()).toEqual([true, false, false]);
  // This is no link, so the arena is not kept as a place to return to and closes.
  await game.open(rankManager);
  expect(open()).toEqual([false, true, false]);
});

test('what opens above the goal of a link also leaves open what that came from', async () => {
  const game = await enterAsVeteran();
  const { rankentranManager, rankManager, dailyTaskManager } = game.managers;
  await game.open(dailyTaskManager);
  await game.does(() => game.managers.openMe('rankentranManager'));
  // The tap on the row opens the ranking without a link. It must still keep the goal of the link
  // below it, and the tasks from which that link came.
  await game.row('listRank', 1).tap();
  expect(rankManager.isOpen).toBe(true);
  // The first Escape closes the ranking, the second the goal of the link. The tasks must outlast
  // both.
  await game.press('Escape');
  await game.press('Escape');
  expect([rankentranManager.isOpen, dailyTaskManager.isOpen]).toEqual([false, true]);
});

test('after a battle, too, the way leads back to where the link began', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const { arenaManager, clanBossManager, clanManager, dailyTaskManager, combatChlgManager } = game.managers;
  const windows = [dailyTaskManager, arenaManager, clanBossManager, clanManager] as const;
  // The result follows the order of the array above and not that of the stage, so expected lists
  // have to be written in that order.
  const open = () => windows.filter(({ isOpen }) => isOpen);
  // Taps its way into a battle, waits until the field is really fighting and ends it through
  // checkFinishChlg. In between it checks that none of the four windows covers the battle. Closing
  // what follows the battle is left to the caller.
  const fight = async (...taps: string[]) => {
    for (const target of taps) await game.tap(target);
    await game.until(() => combatChlgManager.curField?.combating, 'the battle');
    expect(open()).toEqual([]);
    await game.does(() => combatChlgManager.curField!.checkFinishChlg());
  };
  const GUILD_BOSS = 18;
  await game.open(dailyTaskManager);
  await game.does(() => game.managers.openMe('arenaManager'));
  // No Escape follows this fight, because the next link is meant to start directly from what the
  // battle leaves on screen.
  await fight('checkSkip', 'btnCha');
  // what he has won there leads on
  await game.does(() => GameAction.doAction(GUILD_BOSS));
  expect(open()).toEqual([dailyTaskManager, arenaManager, clanBossManager]);
  await fight('btnChlg');
  await game.pass(1500);
  // This Escape is spent on what follows the battle. The three windows below it must come back in
  // full, the arena included, although two battles lie between.
  await game.press('Escape');
  expect(open()).toEqual([dailyTaskManager, arenaManager, clanBossManager]);
  // From here each Escape takes exactly one window away, from three down to none, which shows that
  // no step of the way was doubled or lost.
  for (const left of [2, 1, 0]) {
    await game.press('Escape');
    expect(open()).toHaveLength(left);
  }

  const DUNGEONS = 6;
  // The button is tapped by its text in one case and by its name in the other. The dungeon window
  // is not among the four watched ones, so only the tasks can show up in open().
  for (const [way, challenge] of [
    [DUNGEONS, '挑 战'],
    [GUILD_BOSS, 'btnChlg'],
  ] as const) {
    await game.open(dailyTaskManager);
    await game.does(() => GameAction.workFor(way, dailyTaskManager));
    await fight(challenge);
    await game.pass(1500);
    // Two Escapes are needed: one for what follows the battle and one for the window in which it
    // was started. After them the tasks have to be back alone.
    for (let windows = 2; windows; windows--) await game.press('Escape');
    expect(open()).toEqual([dailyTaskManager]);
    // Closes the tasks as well, so that the second way does not start with leftovers of the first.
    await game.press('Escape');
  }
});

// Besides windows there is a place beneath them, the idle fight or the city, and links have to
// bring the player back to that too. The same walk is therefore made from both, and a text seen
// only there tells which one is showing.
test('a link from the idle fight leads back there, also by way of battles and main screens, and one from the city to the city', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const { combatChlgManager } = game.managers;
  const stage = game.client.UIStage.getInstance();
  const [DUNGEONS, GUILD_BOSS, GUILD] = [6, 18, 50];
  const AT_THE_IDLE_FIGHT = '挂机宝箱';
  // Unlike the helper of the previous test, this one also presses Escape after the battle, so that
  // its callers continue from the window where the fight began.
  const fight = async (challenge: string) => {
    await game.tap(challenge);
    await game.until(() => combatChlgManager.curField?.combating, 'the battle');
    await game.does(() => combatChlgManager.curField!.checkFinishChlg());
    await game.press('Escape');
  };
  const closeAll = async () => {
    // Stops as soon as the stage reports nothing more to close, so that no Escape falls on the
    // bare screen. The limit of three turns a window that will not close into a failed check
    // instead of an endless loop.
    for (let windows = 3; windows && stage.nonFixedOpened(); windows--) await game.press('Escape');
  };

  await game.tap('btnAutoHuting');
  await game.tap('btnBianqiang');
  // leaveFor is told which window the player leaves. That window itself lies over the idle fight,
  // which is what must show at the end.
  await game.does(() => GameAction.leaveFor(DUNGEONS, game.managers.bianqiang));
  await fight('挑 战');
  await closeAll();
  await game.sees(AT_THE_IDLE_FIGHT);
  for (const [place, seen] of [
    ['btnAutoHuting', AT_THE_IDLE_FIGHT],
    ['btnHome', IN_THE_CITY],
  ] as const) {
    await game.tap(place);
    // The round goes through a battle first and then through the guild, which is a main screen of
    // its own. Each could lose the starting place in its own way, so it is checked after both.
    await game.does(() => GameAction.doAction(GUILD_BOSS));
    await fight('btnChlg');
    await closeAll();
    await game.sees(seen);
    await game.does(() => GameAction.doAction(GUILD));
    await game.sees('成员');
    await closeAll();
    await game.sees(seen);
  }

  // who goes on by the bottom bar has left the idle fight for good
  await game.tap('btnAutoHuting');
  await game.tap('btnBag');
  await closeAll();
  await game.sees(IN_THE_CITY);
});

test('a main screen leads back to where its link began, unless the player goes on by the bottom bar', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const [GUILD, MODES_ACROSS_SERVERS] = [50, 55];
  await game.tap('btnCard');
  await game.row('listPar', 3).tap();
  // The hero's name stands for the whole state of the hero screen: if it is the same later, the
  // player is back at the hero he had chosen and not just on that screen.
  const name = game.read('labName');
  const around = [GUILD, MODES_ACROSS_SERVERS];
  // Four links follow each other: 50, 55, 50, 55. The way back therefore shows 55, 50, 55, 50 and
  // only then the hero, and going round twice must not shorten it.
  for (const way of [...around, ...around]) await game.does(() => GameAction.doAction(way));
  // Something opened on a main screen and closed by its own button must leave the way back as it
  // was.
  await game.row('listRifts', 0).tap('imgBgLeft');
  await game.sees('防守阵容');
  await game.tap('btnClose');
  for (const screen of ['跨服分组', '成员', '跨服分组', '成员']) {
    await game.sees(screen);
    await game.press('Escape');
  }
  expect(game.read('labName')).toBe(name);

  const { CPChangeTip } = await import('#features/rolePortrait/CPChangeTip');
  await game.does(() => GameAction.doAction(GUILD));
  await game.sees('成员');
  CPChangeTip.getMe().showCPChange(1, 2);
  // The notice is on its way but not yet there. Escape pressed at this moment must still lead back
  // to the hero and not be used up by the notice.
  expect(CPChangeTip.getMe().isComing).toBe(true);
  await game.press('Escape');
  expect(game.read('labName')).toBe(name);

  await game.does(() => GameAction.doAction(GUILD));
  // Using the bottom bar drops the way back to the hero, so one Escape from the bag ends in the
  // city.
  await game.tap('btnBag');
  await game.press('Escape');
  await game.sees(IN_THE_CITY);
});

test('a main screen leads back to where the player was in his tasks, among the events and in a shop', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const GUILD = 50;
  // Each list is given with the taps that lead to it from the city, in order.
  const LISTS = {
    listTask: ['btnDailyTask'],
    listTab: ['btnWonderful'],
    listItem: ['imgSummon', 'btnWish', 'btnShop'],
  };
  for (const [name, way] of Object.entries(LISTS)) {
    for (const step of way) await game.tap(step);
    const { scrollBar } = game.find<List>(name);
    // Moves the list away from its beginning. At zero, a list that had been reset could not be
    // told from one that was kept.
    scrollBar.value = 100;
    await game.does(() => GameAction.doAction(GUILD));
    await game.sees('成员');
    await game.press('Escape');
    // The name stands on both sides only so that a failure shows which list it was.
    expect([name, scrollBar.value]).toEqual([name, 100]);
    game.managers.funEntranceManager.changeUI2HomeMode(true);
    await game.settle();
  }
});

test('a battle that comes just as the player closes a main screen is not covered by what he had come from', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const { clanManager, dailyTaskManager, funEntranceManager } = game.managers;
  const GUILD = 50;
  // Both rounds take the same steps. The value only labels a failure, and the difference lies in
  // what the first round has already loaded.
  for (const view of ['still to be loaded', 'there']) {
    await game.open(dailyTaskManager);
    await game.does(() => GameAction.doAction(GUILD));
    // Closing the guild calls the tasks back, and the battle starts within the same step, before
    // that return can settle. The battle has to win.
    await game.does(() => {
      clanManager.closeMe();
      funEntranceManager.changeUI2CombatMode();
    });
    expect(dailyTaskManager.isOpen, `with its view ${view}`).toBe(false);
  }
});

test('a tip comes back with its own item, whatever was looked at meanwhile', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const SPECIAL_THINGS_IN_THE_BAG = 92;
  await game.tap('btnCross');
  await game.row('listRifts', 0).tap('ctn');
  const before = game.drawn;
  await game.does(() => GameAction.doAction(SPECIAL_THINGS_IN_THE_BAG));
  // This opens the details of another item while the first tip waits further down the way back.
  await game.row('listItems', 2).tap();
  await game.sees('道具详情');
  // One Escape closes the details and one the bag. The comparison of everything drawn then fails
  // if the first tip returns with the item from the bag.
  for (let windows = 2; windows; windows--) await game.press('Escape');
  expect(game.drawn).toEqual(before);
});

test('a tab that is still closed calls nobody away from where he is', async () => {
  const game = await enterGame({ level: 12 });
  const { GameAction } = await import('#features/Others/GameAction');
  const [BAG, SMITHY] = [92, 13];
  // the smithy is a page, and its frame still closed
  expect([BAG, SMITHY].map(GameAction.isClosed)).toEqual([false, true]);
  await game.tap('btnDailyTask');
  await game.does(() => GameAction.doAction(BAG));
  // At level 12 the guild is refused, since it needs 15. The refused tap must not count as going
  // on by the bottom bar, so the next Escape still leads from the bag to the tasks.
  await game.tap('btnClan');
  await game.floats('15级开启');
  await game.press('Escape');
  await game.sees('活跃度');
});

test('who is refused the page that has what he came for is let in beside it', async () => {
  const game = await enterGame({ level: 60 });
  const { GameAction } = await import('#features/Others/GameAction');
  const [OBSERVATORY, FUSED_FATE] = [3, 160024];
  // The page with the wanted item needs level 80 and the player has 60. He is told so, yet the
  // window opens all the same on a page that he may see.
  await game.does(() => GameAction.doAction(OBSERVATORY, { itemId: FUSED_FATE }));
  await game.floats('80级开启');
  expect(game.managers.divineManager.isOpen).toBe(true);
});

test('a link to a frame that stands open on another page turns to what it names', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const [CHIEFTAIN, AUCTION] = [23, 32];
  // The repeated way leaves the frame on the chieftain's page with the auction already visited, so
  // the next link meets a frame that is open and a page that is not new.
  for (const way of [CHIEFTAIN, AUCTION, CHIEFTAIN]) await game.does(() => GameAction.doAction(way));
  await game.sees('挑战奖励');
  await game.does(() => GameAction.doAction(AUCTION));
  await game.seesNo('挑战奖励');
});

test('a window that leads away comes back to who is let in nowhere, and to nobody else', async () => {
  const [GUILD, ITS_BOSS, EXPEDITION, ALTAR_OF_THE_TEMPLE] = [50, 18, 7, 10];
  const game = await enterGame({ level: 12 });
  const { GameAction } = await import('#features/Others/GameAction');
  const tasks = game.managers.dailyTaskManager;
  // Opens the tasks, leaves them for the given action and tells whether they are open afterwards.
  // True means that the player was refused and got his window back.
  const comesBack = async (id: number) => {
    await game.open(tasks);
    await game.does(() => GameAction.leaveFor(id, tasks));
    return tasks.isOpen;
  };
  expect(await comesBack(EXPEDITION)).toBe(true);
  expect(await comesBack(ALTAR_OF_THE_TEMPLE)).toBe(true);

  setLevel(game.player!, 60);
  await game.settle();
  // Level 60 is enough by now, but he has no guild and so no boss to go to: the refusal comes from
  // a different condition than before.
  expect(await comesBack(ITS_BOSS)).toBe(true);
  // without a guild he sees those that he could join
  expect(await comesBack(GUILD)).toBe(false);
  await game.sees('创建公会');
});

test('who goes from a task to where it is done is back at his tasks, and in what they lay over, when he closes that', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const { dailyTaskManager: tasks, funEntranceManager } = game.managers;
  const [MODES, A_MODE, SIGN_IN] = [1, 6, 90];
  // Checks that the tasks really close on leaving. Without that, a true result could also mean
  // that they had stayed open all the time.
  const goAndReturn = async (way: number) => {
    await game.does(() => GameAction.workFor(way, tasks));
    expect(tasks.isOpen).toBe(false);
    await game.press('Escape');
    return tasks.isOpen;
  };
  for (const begin of ['btnHome', 'btnAutoHuting']) {
    await game.tap(begin);
    await game.does(() => game.managers.openMe('dailyTaskManager'));
    for (const way of [MODES, A_MODE, SIGN_IN])
      expect([begin, way, await goAndReturn(way)]).toEqual([begin, way, true]);
    await game.press('Escape');
    // The tasks are closed for good now, and what they lay over must be unchanged: a scene exists
    // after the idle fight and none after the city.
    expect([tasks.isOpen, funEntranceManager.scene !== undefined]).toEqual([false, begin === 'btnAutoHuting']);

    // a notice has led him to them before
    await game.open(tasks);
    await game.does(() => GameAction.workFor(A_MODE, tasks));
    // The tasks are reached again by a link from the place to which they had sent him. Two Escapes
    // must end the matter, with no further return to the tasks from the first departure.
    await game.does(() => game.managers.openMe('dailyTaskManager'));
    for (let windows = 2; windows; windows--) await game.press('Escape');
    expect(tasks.isOpen).toBe(false);

    await game.open(game.managers.monCard);
    await game.tap('去充值');
    await game.sees('再充值');
    await game.press('Escape');
    await game.sees('小月卡');
    await game.press('Escape');
  }

  // they lie over a hub
  await game.tap('btnHome');
  await game.tap('btnTrain');
  // Now a window lies below the tasks instead of a bare screen. It has to survive the trip to the
  // mode and still be open when the tasks are closed.
  await game.does(() => game.managers.openMe('dailyTaskManager'));
  expect(await goAndReturn(A_MODE)).toBe(true);
  await game.press('Escape');
  expect([tasks.isOpen, game.managers.trainingManager.isOpen]).toEqual([false, true]);
  await game.press('Escape');

  // what he has completed he sees first, and all else where he has left it
  const GOLD = 45;
  // Without taking the gold the list stays at 100. Once it is taken the task is complete, and the
  // list starts at 0 to show it.
  for (const [done, place] of [
    [false, 100],
    [true, 0],
  ] as const) {
    await game.open(tasks);
    const { scrollBar } = game.find<List>('listTask');
    scrollBar.value = 100;
    await game.does(() => GameAction.workFor(GOLD, tasks));
    if (done) {
      // The free gold brings up a window of its own, which costs one more Escape before the one
      // that leads back to the tasks.
      await game.tap('免 费');
      await game.sees('确 定');
      await game.press('Escape');
    }
    await game.press('Escape');
    expect([done, scrollBar.value]).toEqual([done, place]);
    await game.press('Escape');
  }
});

test('who is sent somewhere for an item has it before him, also where another page was open', async () => {
  const game = await enterAsVeteran();
  const { GameAction } = await import('#features/Others/GameAction');
  const [DUNGEONS, PACKS, SMITHY, SKINS] = [6, 31, 37, 93];
  // Nothing is closed between the entries, so the repeated visits to the packs find the frame
  // still open on the page of the item before.
  const WANTED: [way: number, name: string][] = [
    [DUNGEONS, '训练木桩'],
    [PACKS, '幸运重铸凿'],
    [PACKS, '神器自选匣'],
    [PACKS, '神秘快递'],
    [PACKS, '专属精魄'],
    [PACKS, '汐月'],
    [SMITHY, '雷塔绝缘靴'],
    [SKINS, '皮肤·万一·雨衣'],
  ];
  for (const [way, name] of WANTED) {
    const { id } = items.all.find((item) => item.name === name)!;
    await game.does(() => GameAction.doAction(way, { itemId: id }));
    await game.pass(500);
    // Counts only nodes in sight. An item that is in the list but scrolled out of view would not
    // satisfy the test.
    const shown = game.screen.inSight(game.screen.nodes()) as { dataSource?: Item }[];
    expect(
      shown.map(({ dataSource }) => dataSource?.dwBaseId),
      name,
    ).toContain(id);
  }
  const [ALTAR, FATES] = [10, 3];
  for (const [way, id, seen] of [
    [ALTAR, 2412050, '搓搓'],
    [FATES, 160024, '鸦落肩头签'],
  ] as const) {
    await game.does(() => GameAction.doAction(way, { itemId: id }));
    await game.sees(seen);
  }
});

test('who is refused a page when he is sent there for an item comes later to its beginning', async () => {
  const game = await enterGame({ level: 5 });
  const { GameAction } = await import('#features/Others/GameAction');
  const [SMITHY, BOOTS] = [37, 110053];
  // The refused request carries an item. It must not be kept, or the smithy would later open on
  // the page of the boots instead of its first one.
  await game.does(() => GameAction.doAction(SMITHY, { itemId: BOOTS }));
  setLevel(game.player!, 60);
  await game.settle();
  await game.open(game.managers.equipSyn);
  expect(game.managers.equipSyn.view.tabSlot.selectedIndex).toBe(0);
});

test('who comes to the temple from a hero, or to the mall for a privilege, finds just that', async () => {
  const game = await enterAsVeteran();
  await game.tap('btnCard');
  await game.pass(500);
  await game.row('listPar', 3).tap();
  const name = game.read('labName');
  // The temple must take over the very hero from whose screen the player comes, so his name is
  // looked for beside the title of the page.
  await game.tap('回退');
  await game.sees('高级回退：');
  await game.sees(name);
  await game.open(game.managers.eleInsManager);
  await game.tap('imgPre');
  await game.sees('【元素特权】');
});
