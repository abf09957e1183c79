/*
 * Covers the events for new servers: sign-in, sales, the climbing plan, competitions and the boss
 * trial. Most tests drive the client and move the days by hand, since days decide what is open,
 * what pays again and what is made up for by mail. Others speak to the server through a
 * BarePlayer, without a client, to check its refusals and rankings directly. Events that are not
 * open by themselves are opened in the zone first.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { PlanCmd } from '#features/activity/plan/PlanCmd';
import { filledLength } from '#features/activity/plan/planRules';
import { MailCmd } from '#features/mail/MailCmd';
import { RankCmd } from '#features/rank/RankCmd';
import { RankID } from '#features/rank/RankID';
import { SummonType } from '#features/summon/SummonType';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { Coin, did, give } from '../../world/server/game/kit/index.ts';
import { rankingOf } from '../../world/server/game/rank/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { recordOf } from '../../world/server/game/summon/index.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

async function visit(game: Game, event: string): Promise<void> {
  // The entrance is tapped only when the window is closed, so a test can go from one event to the
  // next with the same call.
  if (!game.managers.newSerAct.isOpen) await game.tap('btnNewSer');
  await game.tap(event);
}

test('a newcomer lives through the first eight days: each day pays once, and then all is gone', async () => {
  const game = await enterGame({ level: 12, items: { [Coin.YB]: 0 } });
  for (let day = 1; day <= 7; day++) {
    expect(game.hasDot('btnNewSer')).toBe(true);
    // The reward of the seventh day is left lying on purpose: the eighth day, on which nothing can
    // be bought, needs something to claim.
    if (day !== 7) {
      await visit(game, '新服签到');
      await game.tap('btnAuto');
      await game.obtained();
      await game.tap('btnAuto');
      await game.floats('暂无可领取的奖励');
      await game.press('Escape');
    }
    await visit(game, '新服特卖');
    await game.row('listRwd', '今日见面礼').tap('buy');
    expect(await game.obtained()).toContain('金币×20000');
    // The pack was found by its name before; sold out, it is looked for in the fourth row.
    expect(game.row('listRwd', 3).texts).toContain('已售罄');
    await game.nextDay();
    // The change of day closes the window, which is why visit has to open it anew each time.
    expect(game.managers.newSerAct.isOpen).toBe(false);
  }

  // the eighth is for claiming only
  await game.tap('btnNewSer');
  await game.seesNo('新服特卖');
  await game.tap('新服签到');
  await game.sees('活动已结束');
  await game.tap('btnAuto');
  expect(await game.obtained()).toContain('英雄自选匣');
  await game.nextDay();
  expect(game.floated).toContain('活动已结束');
  expect([game.managers.actEntranceManager.getBtnFuncVis(1), game.managers.newSerAct.getTipStateByType(305)]).toEqual([
    false,
    false,
  ]);
});

test('the climbing plan locks the days to come, sells its packs, and fills its chests by finished tasks', async () => {
  const game = await enterGame({ level: 30, items: { [Coin.YB]: 0 } });
  await game.nextDay();
  await visit(game, '攀升计划');
  await game.sees('等级达到18级');
  // Index 2 is the third day, while the plan is only in its second: the choice must not bring up
  // the tasks of that day.
  game.find<List>('listDay').selectedIndex = 2;
  await game.seesNo('等级达到24级');

  game.tap('领取奖励');
  await game.tap('领取奖励');
  await game.obtained();
  // Two quick taps have sent one claim, and its 40 diamonds are too few for the pack that is tried
  // next.
  expect([game.sentOf(PlanCmd.REQ_CLAIM).length, game.read('labProRwd'), game.wealth(Coin.YB)]).toEqual([1, '1', 40]);

  await game.tap('特惠');
  await game.row('listTask', '半价补给').tap('btnBuy');
  await game.floats('钻石不足');
  await game.row('listTask', '今日赠礼').tap('btnBuy');
  await game.obtained();
  expect(game.rows('listTask').at(-1)).toContain('已购买');

  await game.row('listRwd', 0).tap('btnRwd');
  // A chest that is not earned yet only shows what is in it, and no request goes out.
  expect([game.find('boxRwdPrev').visible, game.sentOf(ActivityCmd.OPERATE)]).toEqual([true, []]);

  did(game.player!, 'summoned', { count: 20 });
  const { activityManager } = game.managers;
  // An id holds the day and the number of the task: 305203 is the third task of the second day.
  // These go straight through the manager and not through the buttons.
  for (const id of [305101, 305103, 305107, 305203, 305207]) activityManager.request(PlanCmd.REQ_CLAIM, { id });
  activityManager.request(PlanCmd.REQ_BUY, { id: 305121 });
  await game.obtained();
  await game.row('listRwd', 0).tap('btnRwd');
  expect(await game.obtained()).toEqual(['钻石×100']);
});

test('the climbing competition tells of residents what the tower does, and stops with its last day', () => {
  const { zone, game } = new BarePlayer(bareServer()).player;
  const climbers = (type: number) =>
    rankingOf(zone, type).map(({ person, score }) => `${person!.name} ${score.dwValue}`);
  // Goes to the last second before the day that is seven days away, the latest moment at which
  // both rankings must agree.
  game.clock.skip(zone.startOf(zone.day + 7) - 1 - game.clock.seconds);
  const last = climbers(RankID.TOWER);
  expect(climbers(RankID.TTT_TOP)).toEqual(last);
  // A day later the tower's ranking has moved on, while that of the competition must stand as it
  // was at its end.
  game.clock.skip(86_400);
  expect(climbers(RankID.TOWER)).not.toEqual(last);
  expect(climbers(RankID.TTT_TOP)).toEqual(last);
});

test('the plan refuses what is too early or not its own, and gives a chest once', () => {
  const anna = new BarePlayer(bareServer());
  const { player } = anna;
  const chest = () => {
    anna.ask(ActivityCmd.OPERATE, { activeID: 305, operate: 2, operateParm: 1 });
    return anna.last(ActivityCmd.OPERATE)!.retCode;
  };
  openEvent(player.zone, 305);
  setLevel(player, 40);
  did(player, 'summoned', { count: 70 });
  // Sends the request and returns the last answer to that command, as text with the command's
  // number before the colon and the result behind it.
  const ask = (cmd: (typeof PlanCmd)['REQ_CLAIM' | 'REQ_BUY' | 'REQ_CLAIM_TARGET'], id: number) =>
    anna.ask(cmd, { id }).findLast((told) => told.startsWith(cmd));
  // Five refusals on the first day. 305201 comes too early, as it belongs to the second day;
  // others use an id with a command that it is not meant for.
  expect([
    ask(PlanCmd.REQ_CLAIM, 305201),
    ask(PlanCmd.REQ_CLAIM_TARGET, 305101),
    ask(PlanCmd.REQ_CLAIM, 305121),
    ask(PlanCmd.REQ_CLAIM, 305102),
    ask(PlanCmd.REQ_BUY, 305123),
  ]).toEqual(['13.77:5', '13.88:2', '13.77:2', '13.77:4', '13.82:6']);
  player.game.clock.skip(3 * 86_400);
  for (const day of [1, 2, 3, 4]) {
    // Two tasks a day over four days make eight claims. The chest is tried before each pair, and
    // even at the fourth try, after six claims, it is still refused.
    expect(chest()).toBe(9);
    for (const task of [1, 3]) ask(PlanCmd.REQ_CLAIM, 305000 + day * 100 + task);
  }
  // After eight claims the chest opens once; a second try is refused, as is a task that was
  // claimed before.
  expect([chest(), chest(), ask(PlanCmd.REQ_CLAIM, 305101)]).toEqual([1, 5, '13.77:3']);

  // tasks that were done and not claimed
  player.game.clock.skip(8 * 86_400);
  // Eight more days have passed, so the plan is over. Whatever was left unclaimed must come in one
  // mail, not in one for each task.
  anna.ask(MailCmd.REQ_MAIL_LIST);
  const titles = anna.last(MailCmd.RET_MAIL_LIST)!.mails.map(({ szTitle }) => szTitle);
  expect(titles.filter((title) => title === '攀升计划奖励补发')).toHaveLength(1);
});

test.each([
  [0, 0],
  [50, 243],
  [100, 458],
  [120, Infinity],
])('with %i points the bar of the chests is %d long', (points, length) => {
  // The first chest is 114 along the bar and each later one 86 further. 50 points lie halfway
  // between the second and the third: 114 + 86 + 43 = 243. 100 points reach the last at 114 + 4 ×
  // 86 = 458, and anything beyond has no end.
  expect(filledLength(points, [20, 40, 60, 80, 100], 114, 86)).toBe(length);
});

test('the boss trial goes from the line-up through the battle to its rewards and its ranking', async () => {
  const game = await enterAsVeteran({ before: ({ zone }) => openEvent(zone, 306) });
  await visit(game, '首领试炼');
  // his zone has the second period
  await game.sees('沙渊虫');
  await game.tap('btnRwd');
  await game.tap('btnDropAll');
  await game.floats('暂无可领取的奖励');
  await game.press('Escape');

  const fight = async () => {
    await game.tap('btnBattle');
    await game.tap('btnSave');
    const field = game.managers.newSerBattleField;
    await game.until(() => field.chlgInfo, 'the battle');
    // Asks for the end as soon as the battle has its data, so the test need not watch it to the
    // finish.
    field.checkFinishChlg();
    await game.until(() => game.texts.includes('确 定'), 'the result');
    const damage = game.read('labTotalDmg');
    await game.tap('btnDone');
    return damage;
  };
  // The damage that the result showed must be the very number that the event then counts towards
  // 15000.
  await game.sees(`${await fight()}/15000`);
  await game.seesNo('领取成功');

  await game.tap('btnRwd');
  expect(game.hasDot('btnDropAll')).toBe(true);
  await game.tap('btnDropAll');
  expect(await game.obtained()).toContain('钻石×90');
  expect(game.hasDot('btnDropAll')).toBe(false);
  await game.press('Escape');
  await game.tap('btnRank');
  await game.until(() => game.texts.includes('伤害排行') && game.rows('listCommon').length > 0, 'the ranking');
  expect(game.read('labRank')).not.toBe('未上榜');

  // what he leaves comes by mail, as the next boss has rewards of its own
  await game.nextDay();
  expect(game.hasDot('btnNewSer')).toBe(false);
  await visit(game, '首领试炼');
  // This second fight earns rewards that are not claimed, so that there is something to send on
  // the next day.
  await fight();
  await game.nextDay();
  await game.tap('btnMail');
  await game.row('listMail', '未领奖励补发').tap();
  await game.sees('首领试炼');
});

test('a competition shows only the ranking of its tab, and VIP packs come with the level', async () => {
  const game = await enterGame({ level: 18 });
  // it counts all that he has ever summoned, as his own row does
  recordOf(game.player!, SummonType.ADVANCECOUNT).totalins = 500;
  did(game.player!, 'summoned', { of: SummonType.ADVANCE });
  await visit(game, '新服竞赛');
  await game.until(() => game.rows('listRank').length > 0, 'the ranking');
  expect(game.rows('listRank')[0]).toContain('500');
  // An empty ranking of another type arrives while this one is open; taking it in would wipe the
  // rows.
  game.player!.send(RankCmd.RET_RANK_INFO, { type: 40, info: [] });
  await game.settle();
  expect(game.rows('listRank')[0]).toContain('500');
  await game.tap('排名奖励');
  expect(game.within('boxMyRwd').texts).toContain('1000');
  await game.tap('btnClose');

  await visit(game, 'VIP礼包');
  // The pack stays hidden until the level is reached, and must then appear without the window
  // being opened again.
  await game.seesNo('VIP1 专享礼包');
  give(game.player!, [Coin.VIP_EXP, 300]);
  await game.until(() => game.rows('listRwd').flat().includes('VIP1 专享礼包'), 'the pack');
});
