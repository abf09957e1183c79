/*
 * Covers the hall of battle records, from what its lists show to how long the server keeps a
 * record. Most tests enter by `enterHall` and work in the client's window. Where many records are
 * needed, one battle is computed by `compose` and put on the shelf repeatedly by `keepBattle`, and
 * the player then changes tabs so that the list is asked for anew. The last test does without a
 * client and talks to the server in plain messages, as it needs only the server's memory.
 */
import { expect, test } from 'vitest';
import { ArenaCmd, QueryType } from '#features/arena/ArenaCmd';
import { ChatType } from '#features/chat/ChatCmd';
import { VideoCmd, VideoOperType } from '#features/video/VideoCmd';
import { compose, monsterSide } from '../../world/server/game/combat/index.ts';
import { give, type Player } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { briefingOf, FightType, keepBattle, reportOf, SHELF, shelfOf } from '../../world/server/game/video/index.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { watch } from './series.ts';

async function enterHall() {
  const game = await enterGame({ level: 30 });
  await game.open(game.managers.videoManager);
  await game.within('tabVideo').tap('竞技场');
  return game;
}

test('records are filtered by place, liked once, and shared only after a rest', async () => {
  const game = await enterHall();
  expect(game.rows('listVideo')).toHaveLength(5);
  await game.tap('btnChoose');
  await game.tap('51-100名');
  expect(game.rows('listVideo')).toHaveLength(2);

  const record = () => game.row('listVideo', 0);
  expect(record().hasDot('btnLike')).toBe(true);
  // Read before any tap, since the counts are checked against them: two taps on like may add only
  // one.
  const [likes, shares] = ['labLike', 'labShare'].map((name) => Number(record().read(name)));
  await record().tap('btnLike');
  await record().tap('btnLike');
  expect(record().read('labLike')).toBe(String(likes! + 1));
  expect(record().hasDot('btnLike')).toBe(false);

  await record().tap('btnShare');
  await game.tap('公会频道');
  await game.floats('请先加入公会');
  // The choice of channels is still open after the refusal, so the button to share isn't tapped
  // again.
  await game.tap('世界频道');
  await record().tap('btnShare');
  await game.tap('世界频道');
  await game.floats('操作过于频繁');
  // Of three attempts only one went out: the first lacked a clan and the last came too soon.
  expect(record().read('labShare')).toBe(String(shares! + 1));

  await record().tap('btnData');
  await game.sees('战斗统计');
  expect(game.screen.nodes(game.find('listSelf')).filter(({ name }) => name === 'imgMVP')).toHaveLength(1);
  // The statistics are read from the record, without a battle being started for them.
  expect(game.managers.arenaField.combating).toBe(false);
  await game.press('Escape');
  // Not awaited: the replay of another record is asked for right behind it, and the field has to
  // show that one, which the name of its left side proves.
  record().tap('btnData');
  const other = game.row('listVideo', 1);
  const [name] = other.within('boxLeft').texts;
  await other.tap('btnReplay');
  expect(game.managers.arenaField.getAtkerName()).toBe(name);
  await watch(game, 'arenaField', 1);
  const { listVideo, boxProVine } = game.managers.videoManager.view;
  // A function, because the list changes its height with the tab: it ends above `boxProVine` in
  // the hall and reaches down to that box's lower edge among his own records.
  const end = () => listVideo.y + listVideo.height;
  expect(end()).toBeLessThan(boxProVine.y);
  await game.tap('我的录像');
  expect(end()).toBe(boxProVine.y + boxProVine.height);
});

test('who watches one record after the other finds his filter and his place in the list again', async () => {
  const game = await enterHall();
  const { zone, chance, now } = game.player!;
  const fought = compose({ ins: 2003, left: monsterSide(1001), right: monsterSide(1001) }, chance, now);
  // The ranks 60 to 67 all pass the filter 51-100, so the list grows long enough to be scrolled to
  // row 7.
  for (let i = 0; i < 8; i++) keepBattle(zone, FightType.ARENA, fought, { left: { racerank: 60 + i } });
  await game.within('tabVideo').tap('切磋');
  await game.within('tabVideo').tap('竞技场');
  await game.tap('btnChoose');
  await game.tap('51-100名');
  const { listVideo } = game.managers.videoManager.view;
  const { length } = listVideo.array;
  await game.row('listVideo', 7).tap('btnReplay');
  // Read after the tap on row 7, which had to be scrolled to. It is checked to be above 0 below,
  // or a list that fell back to its top would pass unnoticed.
  const { value } = listVideo.scrollBar;
  await watch(game, 'arenaField', 1);
  await game.until(() => listVideo.array.length > 0, 'the records');
  expect(value).toBeGreaterThan(0);
  expect([listVideo.array.length, listVideo.scrollBar.value]).toEqual([length, value]);

  // who turns to another list before the replay has come stays there
  game.world.game.faults.delay = 500;
  // The answer takes 500 ms, and he turns away after 100. By the end of the wait it has long
  // arrived and must not have started a battle.
  game.row('listVideo', 0).tap('btnReplay');
  await game.pass(100);
  game.tap('我的收藏');
  await game.pass(2000);
  expect(game.managers.arenaField.combating).toBe(false);
});

test("all likes of a day find a record on the hall's first page, and with them its dot goes out", async () => {
  const game = await enterGame({ level: 30 });
  expect(game.hasDot('btnVideo')).toBe(true);
  await game.tap('btnVideo');
  // The indices come from the rows as they stand at the start, so each record on the first page is
  // liked once.
  for (const i of game.rows('listVideo').keys()) await game.row('listVideo', i).tap('btnLike');
  await game.tap('btnClose');
  expect(game.hasDot('btnVideo')).toBe(false);
});

test('a far player finds records of every kind, also of contests that he has never looked at', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.videoManager);
  const kinds = ['竞技场', '冠军赛', '切磋', '公会战', '挑战书', '跨服冠军', '跨服竞技'];
  for (const kind of kinds) {
    await game.within('tabVideo').tap(kind);
    const records = game.rows('listVideo');
    // The kind is passed as the message, so a failure tells which tab was short of records.
    expect(records.length, kind).toBeGreaterThan(1);
    // who guards a city for nobody is from no server
    expect(records.flat().filter((text) => text.startsWith('[S0.'))).toEqual([]);
  }
});

test('battles of the championship are told apart by its parts', async () => {
  const game = await enterHall();
  await game.within('tabVideo').tap('冠军赛');
  const rowsOf = async (part: string) => {
    await game.tap('btnChoose');
    await game.tap(part);
    return game.rows('listVideo').length;
  };
  // The hall may hold records of both parts already, so only the growth is compared.
  const before = [await rowsOf('淘汰赛'), await rowsOf('选拔赛')];
  const { zone, chance, now } = game.player!;
  const fought = compose({ ins: 2003, left: monsterSide(1001), right: monsterSide(1001) }, chance, now);
  // Period 1 counts as the selection and 2 as the knockout: counts of 3 and 1 before would have to
  // become 5 and 2.
  for (const period of [1, 2, 2]) keepBattle(zone, FightType.CHAPION, fought, { period });
  await game.within('tabVideo').tap('切磋');
  await game.within('tabVideo').tap('冠军赛');
  expect([await rowsOf('淘汰赛'), await rowsOf('选拔赛')]).toEqual([before[0]! + 2, before[1]! + 1]);
});

test('a collected record outlasts midnight and a full shelf, and is forgotten when it is given up', async () => {
  const game = await enterHall();
  await game.row('listVideo', 0).tap('btnCollect');
  await game.floats('收藏成功');
  expect(game.row('listVideo', 0).find('btnCollect')).toMatchObject({ label: '已收藏' });
  const { zone, chance, now } = game.player!;
  // The index isn't shown in the window, so it is taken from the request that the tap has sent;
  // requests without one are dropped by the empty array.
  const [index] = game.sentOf(VideoCmd.REQ_OPER).flatMap(({ recordindex }) => recordindex || []);
  const fought = compose({ ins: 2003, left: monsterSide(1001), right: monsterSide(1001) }, chance, now);
  // One more than the shelf holds: the first of the flood falls off, and the second is the oldest
  // one left. The collected record is older than both and lasts only because it is collected.
  const flood = Array.from({ length: SHELF + 1 }, () => keepBattle(zone, FightType.ARENA, fought).fightindex);
  expect(shelfOf(zone, FightType.ARENA)).toHaveLength(SHELF);
  expect(reportOf(zone, flood[0]!)).toBeUndefined();
  expect(reportOf(zone, flood[1]!)).toEqual(fought.report);

  await game.nextDay();
  await game.until(() => game.managers.videoManager.hasCollect(index!), 'the collection');
  await game.tap('我的收藏');
  await game.row('listVideo', 0).tap('btnCollect');
  await game.floats('已取消收藏');
  // Nothing else holds the record by now, so giving it up removes it on the server at once.
  expect(briefingOf(zone, index!)).toBeUndefined();
  // The row is still listed, but its record is gone; the tap has to end in a single message.
  await game.row('listVideo', 0).tap('btnReplay');
  expect(game.floated).toHaveLength(1);
});

test('who was challenged from another server finds that battle among his own', async () => {
  const veteran = await enterAsVeteran();
  const before = (player: Player) => void give(player, '2101050_1');
  const anna = await enterGame({ world: veteran.world, level: 30, before });
  // The challenge starts from the other player's details, so these are asked for by his id first.
  await anna.does(() => anna.managers.othersManager.reqTargetInfo(veteran.player!.id));
  await anna.tap('切 磋');
  await veteran.open(veteran.managers.videoManager);
  await veteran.tap('我的录像');
  expect(veteran.rows('listVideo')[0]!.join()).toContain(anna.player!.name);
});

test("others' battles wipe out neither a player's own reports nor a replay whose line is in the chat", () => {
  const anna = new BarePlayer(bareServer());
  const { zone, chance, now } = anna.player;
  setLevel(anna.player, 30);
  const fought = compose({ ins: 2003, left: monsterSide(1001), right: monsterSide(1001) }, chance, now);
  // Each call fills a whole shelf, and so pushes off whatever lay there before.
  const crowd = () => Array.from({ length: SHELF }, () => keepBattle(zone, FightType.ARENA, fought).fightindex);
  // The targets have to be asked for first, since the fight names one of them by its ids.
  anna.ask(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_UI_INFO });
  const { onlyid, botid } = anna.last(ArenaCmd.RET_ARENA_INFO)!.targets[0]!;
  anna.ask(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_FIGHT, onlyid, parm1: botid });
  // Two neighbours from the same crowd, of which only the first is shared. The second shows that
  // the next crowd really wipes out what nothing holds.
  const [shared, forgotten] = crowd();
  anna.ask(VideoCmd.REQ_OPER, { opttype: VideoOperType.REQ_SHARE, recordindex: shared, chattype: ChatType.WORLD });
  crowd();

  anna.ask(ArenaCmd.REQ_ARENA_INFO, { querytype: QueryType.REQ_LOG });
  const { fightindex } = anna.last(ArenaCmd.RET_LOG)!.infos[0]!;
  // In this order: his own fight and the shared replay are still there, and the one that nobody
  // held is gone.
  expect([fightindex, shared!, forgotten!].map((one) => Boolean(reportOf(zone, one)))).toEqual([true, true, false]);
  anna.ask(VideoCmd.REQ_OPER, { opttype: VideoOperType.REQ_MY });
  // The crowds were kept without naming him, so his own list has just the one fight.
  expect(anna.last(VideoCmd.MSG_VIDEO)!.infos.map((one) => one.fightindex)).toEqual([fightindex]);
});
