/*
 * Compares what the client believes and shows with what the server holds, while items, wealth and
 * levels change and the line is cut. Before each test a player enters and the purse panel is
 * opened; believed and seen read the client, actual and shown compute the same from the server's
 * store, and expectTruth passes frames until both pairs agree. On top of that, cutEverywhere
 * repeats an action with the cut one moment later each time. Tests change the server side through
 * player, which comeBack replaces after a cut.
 */
import { isDeepStrictEqual } from 'node:util';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Label } from '#engine';
import { BagCmd } from '#features/bag/BagCmd';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { signOf } from '../world/server/accounts.ts';
import { bagOf, freeCells } from '../world/server/game/bag.ts';
import { countOf, give, pay } from '../world/server/game/kit/index.ts';
import type { Player } from '../world/server/game/Player.ts';
import { growthOf, setLevel, setVip } from '../world/server/game/role.ts';
import { enterGame, type Game } from './harness/index.ts';

/**
 * The first three are keys of the wealth record, the others base ids of items. give and pay take
 * either kind in the same pair of id and amount.
 */
const GOLD = 1;
const DIAMONDS = 2;
const EXP = 3;
const TICKET = 320001;
const CHEST = 310001;
const GOLD_BAG = 330004;
const SWORD = 110010;

/**
 * Set anew before each test. After a cut player must be fetched again, since the tests go on
 * giving and paying through it.
 */
let game: Game;
let player: Player;
let purse: import('./panels/purse.ts').Purse;
let data: import('#gamePlay/proxys/logicImpl/Data').Data;

beforeEach(async () => {
  game = await enterGame();
  player = game.player!;
  const { Purse } = await import('./panels/purse.ts');
  const { MyLogicData } = await import('#gamePlay/proxys/renderImpl/MyLogicData');
  data = MyLogicData.data!;
  purse = Purse.getMe();
  await game.open(purse);
});

/**
 * Text makes an id equal on both sides even if one holds it as a number and the other in another
 * form. The lists of these strings are sorted, so the order in the bag does not count.
 */
const item = (id: unknown, base: number, count: number) => `${id}: ${count} × ${base}`;

/** What the player has, as the client believes it. */
function believed() {
  const { bag, wealth, mainRole, vipTpl } = data;
  return {
    level: mainRole.level,
    vip: vipTpl?.level,
    gold: wealth.gold,
    diamonds: wealth.yb,
    exp: wealth.curExp,
    room: bag.leftGrid,
    items: [...bag.items.values()].map((one) => item(one.i64Id, one.dwBaseId, one.dwCount!)).sort(),
  };
}

/** The same as it is. */
function actual() {
  const { level, vip, wealth } = growthOf(game.world.store, player.role.id);
  // A player without any experience yet may have no entry for it, which counts as 0.
  return {
    level,
    vip,
    gold: wealth[GOLD],
    diamonds: wealth[DIAMONDS],
    exp: wealth[EXP] ?? 0,
    room: freeCells(player),
    items: bagOf(player)
      .items.map((one) => item(one.id, one.base, one.count))
      .sort(),
  };
}

/** What stands on the open panel: the level, the VIP level, what there is to spend, the tickets, and its dot. */
function seen() {
  const { boxHead, labTickets, imgTip } = purse.view;
  // Reads the label inside a named part of the head, such as num in coin1, as the player sees it
  // and not as the data has it.
  const text = (box: string, name: string) => boxHead.getChild(box)!.getChild<Label>(name)!.text;
  const level = boxHead.getChild<Label>('level')!.text;
  return [level, text('vip', 'vipNum'), text('coin1', 'num'), text('coin2', 'num'), labTickets.text, imgTip.visible];
}

/** The same as the server would have it. */
function shown() {
  const { level, vip, wealth } = growthOf(game.world.store, player.role.id);
  const amounts = [wealth[GOLD], wealth[DIAMONDS], countOf(player, TICKET)];
  // Up to 99,999 the amount stands in full, as in 20000. From 100,000 it is cut down to whole
  // units of ten thousand: 125,000 gives 12.5 and so 12万. The default covers a currency that is
  // missing from the record.
  const short = (amount = 0) => (amount < 100_000 ? String(amount) : `${Math.floor(amount / 10_000)}万`);
  // The dot has to be lit exactly as long as there is a chest in the bag.
  return [String(level), `V${vip}`, ...amounts.map(short), countOf(player, CHEST) > 0];
}

/** Soon all is as the server has it, and the player sees that. */
async function expectTruth(when: string): Promise<void> {
  const same = () => isDeepStrictEqual([believed(), seen()], [actual(), shown()]);
  // Stops at the first frame where all agrees, after 500 frames of 16 at the latest. The two
  // comparisons below then repeat the check, so that a failure shows which values differ.
  for (let frame = 0; frame < 500 && !same(); frame++) await game.pass(16);
  expect(believed(), when).toEqual(actual());
  expect(seen(), when).toEqual(shown());
}

/** After a cut: the client has come back by itself, and its dialog has gone. */
async function comeBack(when: string): Promise<void> {
  // An entered player is not enough, as the dialog about reconnecting may still stand over the
  // game. Callers must have made sure that the cut has happened, or the player from before it
  // would pass for the one who is back.
  await game.until(() => game.player?.entered && !game.texts.some((text) => text.startsWith('正在重连')), when);
  player = game.player!;
}

test('what changes on the server is on labels, dots and dialogs at once', async () => {
  await expectTruth('at first');
  give(player, [TICKET, 5]);
  give(player, [SWORD, 2]);
  pay(player, [CHEST, 5]);
  pay(player, [GOLD, 700]);
  give(player, [EXP, 2000]);
  setVip(player, 3);
  await expectTruth('after changes');
  expect(data.mainRole.level).toBeGreaterThan(3);
  // Swords do not stack: the one from the start and the two given are three entries, not one with
  // a count of 3.
  expect(data.bag.getItemsByBaseId(SWORD)).toHaveLength(3);
  player.result(BagCmd.RET_BAG_OPERATION, 22);
  await game.sees('扩充5个英雄位置数量上限');
});

/** Everything that can change for a player, all at once. */
function burst(): void {
  // Three chests come and the loop pays three, so a burst leaves their number as it was and can be
  // repeated for any number of cuts.
  give(player, [CHEST, 3]);
  for (let i = 0; i < 3; i++) {
    give(player, [TICKET, 1]);
    give(player, [GOLD, 10]);
    give(player, [SWORD, 1]);
    pay(player, [CHEST, 1]);
  }
  // The remainder leads from 9 back to 0, so the VIP level changes with each burst, however many
  // there are.
  setVip(player, (growthOf(game.world.store, player.role.id).vip + 1) % 10);
  give(player, [EXP, 500]);
}

/** Lets something happen again and again, cut at its first moment, its second, and so on, until there are no more. */
async function cutEverywhere(what: () => Promise<void> | void): Promise<number> {
  const { faults } = game.world.game;
  for (let moment = 0; ; moment++) {
    const when = `cut at moment ${moment}`;
    // The cut comes after this many moments, and cutIn is below zero once it has been made. If it
    // is still zero or more when all has settled, what was done had no moment left to cut. With
    // cuts at moments 0 to 30, round 31 finds none and returns 31.
    faults.cutIn = moment;
    await what();
    await comeBack(when);
    await expectTruth(when);
    if (faults.cutIn >= 0) return moment;
  }
}

// a message that can be cut before and after it counts twice

test('a login that is cut anywhere ends with what changed meanwhile', async () => {
  const moments = await cutEverywhere(async () => {
    // The line goes first and the burst follows while the client is away, so it is the login after
    // it that meets the cut set by cutEverywhere.
    game.world.game.cut();
    burst();
    // Without this wait comeBack could find the old player still entered and return before
    // anything was lost.
    await game.until(() => !game.player?.entered, 'the cut');
  });
  // A floor for the count, so that the test can't pass by never cutting anything.
  expect(moments).toBeGreaterThan(30);
});

test('so does the first login of a new player, who has yet to get a role', async () => {
  const { LoginInfo } = await import('#game/kyr/login/LoginInfo');
  let accounts = 0;
  const moments = await cutEverywhere(async () => {
    // A new account each round, since the one before has a role by now and would no longer take
    // the path of a newcomer.
    const account = `newcomer${accounts++}`;
    const { line } = player;
    LoginInfo.qid = account;
    game.managers.sendNotice('RestLogin', {
      szAccount: account,
      username: account,
      szPassMd5Str: signOf(game.world.store, account),
    });
    await game.until(() => game.player?.line !== line, 'the new player');
  });
  expect(moments).toBeGreaterThan(34);
});

test('a burst that is cut anywhere arrives as a whole', async () => {
  const { faults } = game.world.game;
  const moments = await cutEverywhere(async () => {
    const { line } = player;
    burst();
    // A cutIn that is still zero or more means that the burst got through whole. Otherwise the
    // wait is for a new line, so that comeBack does not take the old one for it.
    await game.until(() => faults.cutIn >= 0 || game.player?.line !== line, 'the cut');
  });
  expect(moments).toBeGreaterThan(20);
});

test('a request that is cut anywhere is made once or not at all', async () => {
  // A round uses up one bag at most, so 50 are more than the rounds need.
  give(player, [GOLD_BAG, 50]);
  const bags = () => countOf(player, GOLD_BAG);
  const uses: number[] = [];
  await cutEverywhere(async () => {
    await expectTruth('before the request');
    const { line } = player;
    const before = bags();
    purse.use(GOLD_BAG);
    // Ends when the line is a new one or the bag has been used, whichever is first. The time
    // passed after it would let a request that was wrongly repeated use a second bag.
    await game.until(() => game.player?.line !== line || bags() < before, 'the request');
    await game.pass(1000);
    // 0 stands for a request that was lost and 1 for one that was carried out. A 2 would be a
    // request made twice, and the pattern below allows none.
    uses.push(before - bags());
  });
  // only the first cut comes before the request has arrived
  expect(uses.join('')).toMatch(/^01{10,}$/);
});

test('what the server cannot mean is reported once and harms nothing', async () => {
  const { errors, mishaps } = game.world;
  mishaps.allow('id:999999', 'the player’s data');
  const { id, base } = bagOf(player).items[0]!;
  // Neither the item's own id nor its base is known to the client. Each case below changes just
  // what it needs.
  const unknown = { i64ItemID: 900, dwBaseID: 999_999, dwCount: 1 };
  const nonsense: [what: string, say: () => void][] = [
    ['an item without a row', () => player.send(ItemNotice.ITEM_UPDATE, { item: unknown })],
    [
      'less than nothing of an item that is not there',
      () => player.send(ItemNotice.ITEM_UPDATE, { item: { ...unknown, dwBaseID: TICKET, dwCount: -2 } }),
    ],
    ['an item that goes twice', () => player.send(ItemNotice.ITEM_DELETE, { i64Id: 900 })],
    [
      'a part of the bag with unknown things',
      () => player.send(ItemNotice.BAG_REFRESH, { items: [unknown, { ...unknown, i64ItemID: 901 }] }),
    ],
  ];
  for (const [what, say] of nonsense) {
    const before = errors.length;
    say();
    await game.until(() => errors.length > before, what);
    await expectTruth(what);
    // One report for each message, even for the last one, which carries two unknown items.
    expect(errors.length, what).toBe(before + 1);
  }
  player.send(ItemNotice.ITEM_UPDATE, { item: { i64ItemID: id, dwBaseID: base, dwCount: -1 } });
  // This item is there, so a count of -1 has to remove it, and the total for its base must read 0
  // and not -1.
  await game.until(() => !data.bag.items.has(id), 'the end of an item');
  expect(data.bag.getItemCountByBaseId(base)).toBe(0);
});

test('a request that is refused, or never answered, changes nothing', async () => {
  const { faults } = game.world.game;
  // The command is answered with result 1, which is the number at the end of the message below.
  faults.refuse = { [ItemNotice.REQ_ITEM_USE]: 1 };
  game.world.mishaps.allow('id:2.21.1');
  purse.use(GOLD_BAG);
  await game.sees('操作返回：id->2.21 结果->1');
  await game.pass(3000);
  faults.silent = true;
  purse.use(CHEST);
  await game.pass(3000);
  // All as it was at the login: the client must not count a use before the server has confirmed
  // it.
  expect(seen()).toEqual(['1', 'V0', '20000', '300', '10', true]);
});

test('what has expired can no longer be used', async () => {
  const WEEK_LOOK = 350_003;
  // An end time of 1 is long past. The item has to be in the client's bag before it is used, or
  // another reason could turn the request down.
  player.send(ItemNotice.ITEM_UPDATE, { item: { i64ItemID: 900, dwBaseID: WEEK_LOOK, dwCount: 1, endtime: 1 } });
  await game.until(() => data.bag.items.has(900), 'the item');
  purse.use(WEEK_LOOK);
  await game.sees('物品已到使用期限');
});

test('many changes are shown once a frame', async () => {
  const heard: number[] = [];
  game.managers.othersManager.bindWealth(GOLD, null, null, (amount) => heard.push(amount));
  for (let i = 0; i < 200; i++) give(player, [GOLD, 1]);
  await expectTruth('after the burst');
  // Binding tells the listener the present amount at once, so the first value is from before the
  // gifts. The last has to be the full sum, 20,000 and 200 times 1, though fewer than 20 calls
  // have led there.
  expect(heard[0]).toBe(20_000);
  expect(heard.at(-1)).toBe(20_200);
  expect(heard.length).toBeLessThan(20);
});

test('a coin leads to more of what it shows now, however often it was used before, up to the edge of its plus', async () => {
  const { CoinType } = await import('#features/shop/CoinType');
  const coin = purse.view.boxHead.getChild('coin1')!;
  const asked: number[] = [];
  vi.spyOn(CoinType, 'getCoinWay').mockImplementation((type) => asked.push(type));
  // The same coin is bound three times. If the earlier bindings still listened, one tap would ask
  // for gold as well, and asked would hold more than EXP.
  for (const type of [GOLD, GOLD, EXP]) game.managers.othersManager.bindWealth(type, null, coin);
  const plus = coin.getChild('add')!;
  // A point 4 inside the right edge of the plus, at half its height, to show that the tap works
  // out to there.
  const { x, y } = plus.toGlobal({ x: plus.width - 4, y: plus.height / 2 });
  await game.pass(400);
  game.engine.pointer.press(x, y);
  game.engine.pointer.release(x, y);
  expect(asked).toEqual([EXP]);
});

test('functions open as the player gets on, and say until then what is missing', async () => {
  const { FunID } = await import('#features/funcOpen/FunID');
  const functions = game.managers.funcopenManager;
  const opened: string[] = [];
  functions.registerFunOpenListener(FunID.RANK, () => opened.push('ranks'));
  expect([functions.panelCanOpen(FunID.RANK), functions.panelOpenDesc(FunID.RANK)]).toEqual([false, '8级开启']);
  await game.sees('8级开启');
  setLevel(player, 7);
  setLevel(player, 8);
  await game.until(() => opened.length, 'the ranks');
  // The ranks opened on the way from 7 to 8. A further level must not announce them again.
  setLevel(player, 9);
  await game.pass(200);
  expect(opened).toEqual(['ranks']);
  expect(functions.sysAvailable(FunID.RANK, false, true)).toBe('');
  expect(functions.sysAvailable(FunID.FARM)).toBe(true);
  functions.registerFunOpenListener(FunID.ARENA, () => opened.push('arena'));
  game.world.game.cut();
  // The client is away and sees no step from 9 to 80. It has to find out after the login that the
  // arena has opened, without announcing the ranks a second time.
  setLevel(player, 80);
  await game.until(() => !game.player?.entered, 'the cut');
  await comeBack('the way back');
  await game.pass(200);
  expect(opened, 'what opened while the line was cut').toEqual(['ranks', 'arena']);
});

test('a function that opens, closes or opens again changes its red dot', async () => {
  const { FunID } = await import('#features/funcOpen/FunID');
  const { RDBinder } = await import('#features/redDot/RDBinder');
  const DOT = 990_000;
  RDBinder.watch({}, DOT, () => game.managers.funcopenManager.sysAvailable(FunID.RANK));
  // The ranks open at level 8, so the dot has to be off, on, off and on again. The second 7 checks
  // that a function can also close.
  for (const level of [7, 8, 7, 8]) {
    setLevel(player, level);
    await game.until(() => RDBinder.tipType(DOT) === level > 7, `the dot at level ${level}`);
    await game.pass(100);
  }
});

test('a guide that has begun never begins again, whatever happens to the line', async () => {
  const { FuncOpenManager } = await import('#features/funcOpen/FuncOpenManager');
  const { LaunchConfig } = await import('#game/kyr/bootstrap/LaunchConfig');
  const begun: number[] = [];
  vi.spyOn(game.managers.guideManager, 'pushGuide').mockImplementation((id) => begun.push(id));
  LaunchConfig.init({ ...LaunchConfig.args, guide: 'true' });
  const functions = FuncOpenManager.getMe();
  // Id 7 is pushed twice but waits only once: the first two checks start 7 and 8, and the next two
  // find nothing.
  for (const id of [7, 7, 8]) functions.pushGuide(id);
  expect([1, 2, 3, 4].map(() => functions.checkAwaitSysGuide())).toEqual([true, true, false, false]);
  expect(begun).toEqual([7, 8]);
  await game.pass(100);
  game.world.game.cut();
  await game.until(() => !game.player?.entered, 'the cut');
  await comeBack('the way back');
  await game.pass(500);
  expect(functions.workedGuide).toEqual([7, 8]);
});
