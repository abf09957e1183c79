/*
 * Checks timed events from two sides. The first tests play them in the client, where withFrame
 * sets up a window with three events and logs in anew, so that their records arrive. Most of the
 * others need no client: a BarePlayer asks a bare server, the clock is skipped, and the last
 * answer or the mails are read. Between them they cover goals, tabs, packs, rewards that are
 * mailed later, rankings and the calendar, and the last test returns to the client for the red
 * dots.
 */
import { expect, test } from 'vitest';
import { ActivityCmd } from '#features/activity/ActivityCmd';
import { ActCode, ActStatus } from '#features/activity/activityRules';
import type { ActTabCell } from '#features/activity/base/ActTabCell';
import { tabsOf } from '#features/activity/base/actTabs';
import { BlessingOperate } from '#features/activity/taqing/heroBlessing';
import { SpringAttrCmd } from '#features/activity/taqing/SpringAttrCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { RechargeCmd } from '#features/recharge/RechargeCmd';
import { controls } from '../../world/server/game/activity/calendar.ts';
import { openEvent, runOf } from '../../world/server/game/activity/index.ts';
import { giveHero, heroStars } from '../../world/server/game/card/index.ts';
import { Coin, countOf, did, give, pay } from '../../world/server/game/kit/index.ts';
import { placeOf } from '../../world/server/game/rank/index.ts';
import { obstacleTo } from '../../world/server/game/recharge/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const DAY = 86_400;
const DOT = 990;
const [LOGIN, ACTIVE, PACKS, SIGN_IN] = [334, 335, 390, 303];

/** A frame of three events, made before the login that tells of them. */
async function withFrame(level = 8) {
  const game = await enterGame({ level, items: { [Coin.YB]: 1000 } });
  const { ActFrameManager } = await import('#features/activity/base/ActFrameManager');
  const { GoalsActivity } = await import('#features/activity/base/GoalsActivity');
  const { RDBinder } = await import('#features/redDot/RDBinder');
  // Declared inside the function because its base class is imported only after the game has been
  // entered. The dot number is one of its own, so that isLit reports on this frame alone.
  class Frame extends ActFrameManager {
    override initManager() {
      for (const id of [ACTIVE, LOGIN, PACKS]) new GoalsActivity(id, this).setUp();
      // The mirror has the negated id and isn't given the frame, so it makes no tab there. A test
      // below expects it to open together with the event and to carry that event's id.
      new GoalsActivity(-ACTIVE).setUp();
    }
    override get rdType() {
      return DOT;
    }
  }
  const frame = Frame.getMe();
  await game.loseLine();
  return { game, frame, isLit: () => RDBinder.tipType(DOT) };
}

test('goals follow the deeds of the player, are claimed once, and light the dot of their frame', async () => {
  const { game, frame, isLit } = await withFrame();
  expect(isLit()).toBe(true);
  await game.open(frame);
  await game.sees('累计登录1天');
  // Not awaited, so that the second tap follows at once. The single request counted below shows
  // that a hasty double tap claims only once.
  game.tap('领取奖励');
  await game.tap('领取奖励');
  await game.obtained();
  expect([game.sentOf(ActivityCmd.OPERATE).length, isLit()]).toEqual([1, false]);

  await game.tap('活跃好礼');
  await game.seesNo('累计登录');
  // The 1000 diamonds given at entry cover both payments: 200 shows as 200/500, and 300 more reach
  // the goal.
  pay(game.player!, [Coin.YB, 200]);
  await game.sees('200/500');
  pay(game.player!, [Coin.YB, 300]);
  await game.sees('领取奖励');
  expect(isLit()).toBe(true);

  await game.nextDay();
  expect(frame.isOpen).toBe(false);
  // Midnight has closed the frame. Opened again, it still shows yesterday's 500, so the progress
  // belongs to the run and not to the day.
  frame.openByType(ACTIVE);
  await game.sees('500/500');
  await game.press('Escape');
  expect(frame.isOpen).toBe(false);
});

test('an event opens with its level, knows what was done before, and its mirror opens with it', async () => {
  const { game } = await withFrame(7);
  const [module, mirror] = [ACTIVE, -ACTIVE].map((id) => game.managers.activityManager.modulesOf(id).at(-1));
  module!.openMe();
  await game.floats('活动未开启（8级开启）');
  expect(mirror!.open).toBe(false);
  // Paid at level 7, while the event is still closed. The 200 must turn up in gameAction once
  // level 8 opens it, so the server has to count deeds before the client shows the event.
  pay(game.player!, [Coin.YB, 200]);
  await game.settle();
  setLevel(game.player!, 8);
  await game.settle();
  expect([module!.open, module!._tpls.length > 0, mirror!.open, mirror!.info.activeID]).toEqual([
    true,
    true,
    true,
    ACTIVE,
  ]);
  expect(module!.gameAction).toContainEqual(expect.objectContaining({ name: 'paid', subid: Coin.YB, count: 200 }));
});

test('an event that is over has no tab and no dot', async () => {
  const { game, frame, isLit } = await withFrame();
  await game.open(frame);
  await game.sees('累计登录1天');
  // ACTIVE is left out of this list, and still the frame has to close and its dot to go out.
  const singleDetail = [LOGIN, PACKS].map((activeID) => ({ activeID, status: 3 }));
  game.player!.send(ActivityCmd.RECORDS, { singleDetail });
  await game.settle();
  expect([frame.isOpen, isLit()]).toEqual([false, false]);
  frame.openByType(LOGIN);
  await game.floats('活动未开启');
  expect(frame.isOpen).toBe(false);
});

test('of two events on one tab only the one that was tapped is shown and lit', async () => {
  const { game, frame } = await withFrame();
  const [left, right] = [LOGIN, ACTIVE].map((id) => game.managers.activityManager.modulesOf(id).at(-1)!);
  const { name, tabRes, tabTime, level } = right!.actControlTpl;
  const asHalf = { id: ACTIVE, name, tabRes, tabTime, level, costTime: '1_2', tabSort: 1, actTabType: 2 };
  const { id, actTabType } = left!.actControlTpl;
  // Defining the property on the instance shadows whatever its class provides. Both events get
  // tabSort 1 and so share a tab: LOGIN keeps its own actTabType, while type 2 makes ACTIVE the
  // right half. This is done before the frame is opened.
  Object.defineProperty(left, 'actControlTpl', { value: { ...asHalf, id, actTabType, name: '左', costTime: '0' } });
  Object.defineProperty(right, 'actControlTpl', { value: asHalf });
  await game.open(frame);
  await game.tap('活跃好礼');
  const { lHalf, rHalf } = frame.actList.getCell(0) as ActTabCell;
  expect([left!.isOpen, lHalf.imgShown.visible, right!.isOpen, rHalf.imgShown.visible]).toEqual([
    false,
    false,
    true,
    true,
  ]);
  give(game.player!, [Coin.YB, 234]);
  await game.settle();
  // 1000 from the entry and 234 more: the label follows the purse while the tab stays open.
  expect(rHalf.labCost.text).toBe('1234');
});

test('a right half joins the tab at its place, or stands alone', () => {
  // The columns are id, tabSort and actTabType. Event 3 has type 2 and joins event 2 at place 2.
  // Event 4 has type 2 as well, but finds no partner at place 9 and gets a tab of its own. Event
  // 5, of type 3, appears nowhere, although it shares place 1 with event 1.
  const rows = [
    [4, 9, 2],
    [3, 2, 2],
    [2, 2, 0],
    [1, 1, 1],
    [5, 1, 3],
  ] as const;
  const tabs = tabsOf(rows.map(([id, tabSort, actTabType]) => ({ actControlTpl: { id, tabSort, actTabType } })));
  expect(tabs.map(({ tpl, rTpl }) => [tpl.actControlTpl.id, rTpl?.actControlTpl.id ?? 0])).toEqual([
    [1, 0],
    [2, 3],
    [4, 0],
  ]);
});

test('each run counts anew, and packs are limited by the day or by the run', () => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  const { player } = anna;
  const claim = () => {
    anna.ask(ActivityCmd.OPERATE, { activeID: LOGIN, operate: 2, operateParm: 1 });
    return anna.last(ActivityCmd.OPERATE)!.retCode;
  };
  const buy = (index: number, num = 1) => anna.ask(RechargeCmd.BUY_PACK, { index, num }).at(-1);
  // The first claim is answered with 1 and its repetition with 9.
  expect([claim(), claim()]).toEqual([1, 9]);
  // The event of the packs has not been opened yet, hence the refusal. After openEvent the same
  // pack can be bought.
  expect(buy(39002)).toBe('4.54:5');

  openEvent(player.zone, PACKS);
  give(player, [Coin.YB, 2000]);
  const diamonds = countOf(player, Coin.YB);
  // The daily limit of pack 39002 shows in its numbers: two pass, two more would make four and are
  // refused, and on the next day three pass at once. So the limit is three.
  expect([buy(39002, 2), buy(39002, 2), buy(39004), buy(39003)]).toEqual(['4.54:0', '4.54:4', '4.54:1', '4.54:2']);
  expect(diamonds - countOf(player, Coin.YB)).toBe(400);
  expect([obstacleTo(player, 39004), obstacleTo(player, 39002)]).toEqual([0, 1]);
  game.clock.skip(DAY);
  expect([buy(39002, 3), claim()]).toEqual(['4.54:0', 1]);

  game.clock.skip(6 * DAY);
  const record = anna.last(ActivityCmd.RECORDS)!.singleDetail.find(({ activeID }) => activeID === LOGIN)!;
  // Seven days after the start the next run has begun, so nDay is 0 again and the claims of the
  // old run have left no trace.
  expect([record.nDay, record.taskinfo[0]]).toMatchObject([0, { val2: 1, val3: 0 }]);
});

test('an event runs through its last day, is then only there to be claimed from, and goes', () => {
  const zone = bareServer().zone(24);
  // On day 9 runOf finds no run at all, and the optional access turns that into undefined.
  expect([7, 8, 9].map((day) => runOf(zone, SIGN_IN, day)?.status)).toEqual([
    ActStatus.OPEN,
    ActStatus.FUND_CLOSE,
    undefined,
  ]);
});

test.each([317, 311])('whoever has not paid for the days of event %d is refused them', (activeID) => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, 12);
  anna.ask(ActivityCmd.OPERATE, { activeID, operate: 2, operateParm: 1 });
  expect(anna.last(ActivityCmd.OPERATE)!.retCode).toBe(ActCode.LOCKED);
});

test.each([
  ['at its end', 7],
  ['in a later run', 30],
])('what was reached and not claimed comes by mail once, to who is there %s', (_, days) => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  const letters = () => {
    anna.ask(MailCmd.REQ_MAIL_LIST);
    const { mails } = anna.last(MailCmd.RET_MAIL_LIST)!;
    // One entry for each letter with this title, telling whether it holds anything. A result of
    // [true] thus means a single letter, and not an empty one.
    return mails.filter(({ szTitle }) => szTitle === '登录好礼奖励补发').map(({ stItems }) => stItems.length > 0);
  };
  game.clock.skip(days * DAY);
  expect(letters()).toEqual([true]);
  // Claims the goal in the run that is now on, so that its end has nothing left to send and the
  // count of letters must stay at one.
  anna.ask(ActivityCmd.OPERATE, { activeID: LOGIN, operate: 2, operateParm: 1 });
  game.clock.skip(7 * DAY);
  expect(letters()).toEqual([true]);
});

test('what a blessing collects after its income was claimed comes by mail when it ends', () => {
  const BLESSING = 349;
  const game = bareServer();
  const anna = new BarePlayer(game);
  const { player } = anna;
  const letters = () => {
    anna.ask(MailCmd.REQ_MAIL_LIST);
    return anna.last(MailCmd.RET_MAIL_LIST)!.mails.filter(({ szTitle }) => szTitle === '英雄祝福奖励补发').length;
  };
  setLevel(player, 30);
  openEvent(player.zone, BLESSING);
  // The hero is chosen by the sign that the first row of the event carries in key4, so the test
  // follows the table when its rows change.
  const sign = runOf(player.zone, BLESSING)!.rows[0]!.key4;
  giveHero(player, heroStars.all.find((row) => row.sign === sign && row.star === 5)!.id);
  game.clock.skip(DAY);
  const gold = countOf(player, Coin.GOLD);
  // Has to come before the long skip: the income up to now is taken here, so the letter a week
  // later can only hold what was collected afterwards.
  anna.ask(SpringAttrCmd[BLESSING], { operate: BlessingOperate.CLAIM });
  expect(countOf(player, Coin.GOLD)).toBeGreaterThan(gold);
  expect(letters()).toBe(0);
  game.clock.skip(7 * DAY);
  expect(letters()).toBe(1);
});

test.each([
  ['who is there at its end', [7, 1]],
  ['who comes back in its next run', [15]],
])('a ranking counts the deeds of its run, and its prize is mailed once to %s', (_, absences) => {
  const [SUMMON_RACE, RANKING] = [370, 77];
  const game = bareServer();
  const anna = new BarePlayer(game);
  const { player } = anna;
  const prizes = () => {
    anna.ask(MailCmd.REQ_MAIL_LIST);
    return anna.last(MailCmd.RET_MAIL_LIST)!.mails.filter(({ szTitle }) => szTitle === '召唤排行奖励');
  };
  setLevel(player, 35);
  // Twenty summons are too few for the first place, 420 are enough. After the run the place is 0,
  // as its deeds no longer count.
  did(player, 'summoned', { count: 20, of: 2 });
  expect(placeOf(player, RANKING)).toBeGreaterThan(1);
  did(player, 'summoned', { count: 400, of: 2 });
  expect([placeOf(player, RANKING), prizes()]).toEqual([1, []]);
  anna.ask(ActivityCmd.OPERATE, { activeID: SUMMON_RACE, operate: 2, operateParm: 1 });
  expect(anna.last(ActivityCmd.OPERATE)!.retCode).toBe(3);

  for (const days of absences) game.clock.skip(days * DAY);
  expect([placeOf(player, RANKING), prizes().length]).toEqual([0, 1]);
});

test.each([1, 2, 3])(
  'within four weeks each event that comes again is open in zone %d, and their buttons never hide the city',
  (id) => {
    const zone = bareServer().zone(id);
    // Looks at days 100 to 127 of the zone. The inner id is that of an event and hides the zone's
    // id, which isn't needed any more.
    const days = Array.from({ length: 28 }, (_, i) => controls.all.filter(({ id }) => runOf(zone, id, 100 + i)));
    const missed = controls.all.filter((row) => row.schedule?.every && !days.some((open) => open.includes(row)));
    expect(missed).toEqual([]);
    // Events with the same buttonID share a button, so the Set counts buttons rather than events.
    for (const open of days) expect(new Set(open.map(({ buttonID }) => buttonID)).size).toBeLessThanOrEqual(16);
  },
);

test('an event that ends takes all of its red dots with it', async () => {
  const game = await enterAsVeteran();
  const { RDBinder } = game.client;
  const modules = [...game.managers.activityManager._id2Open.values()].flat();
  const dotted = () => modules.filter((one) => RDBinder.litTypes.some((type) => RDBinder.hasSender(one, type)));
  const before = dotted();
  // DAY holds seconds, as the clock of the bare server wants them, while this skip takes
  // milliseconds.
  await game.skip(8 * DAY * 1000);
  const ended = before.filter(({ open }) => !open);
  // Makes sure that enough events with a dot have ended. Otherwise the empty list below would
  // prove nothing.
  expect(ended.length).toBeGreaterThan(5);
  expect(dotted().flatMap(({ open, actType }) => (open ? [] : actType))).toEqual([]);
});
