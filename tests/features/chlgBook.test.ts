/*
 * Plays the challenge book through simulated clients, with one last test that sends raw requests
 * to a bare server. In the client tests the screen's texts are compared with server-side values
 * such as powerOf and countOf, and the requests sent are counted to tell a refusal made by the
 * client from one made by the server. Players who meet share one world, so what one does must
 * reach the other's screen. Time is moved by the harness, which decides whether a prize is still
 * in time.
 */
import { expect, test } from 'vitest';
import { ChlgBookCmd } from '#features/chlgBook/ChlgBookCmd';
import { CombatCmd } from '#features/combat/CombatCmd';
import { powerOf } from '../../world/server/game/format/index.ts';
import { noteTopPower } from '../../world/server/game/format/topPower.ts';
import { countOf } from '../../world/server/game/kit/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterGame } from '../harness/index.ts';
import { fight, veteranDuring } from './events.ts';

test('a boss of the book is beaten once, with the prize for being in time, and the next group takes its place', async () => {
  const game = await veteranDuring();
  const field = game.managers.chlgBookField;
  // Counted beforehand because the veteran may own some already; the checks after the fight
  // compare with this number and not with zero.
  const chests = countOf(game.player!, 310004);
  await game.open(field.book);
  expect(game.read('labGroup')).toBe('第4组');
  // who taps on at the same place doesn't exchange his team for the automatic one, which is stronger
  const { x, y } = game.find('btnCha').toGlobal({ x: 100, y: 40 });
  // The position is worked out once, before the first tap, so the later taps land on whatever has
  // come up there meanwhile.
  for (let taps = 0; taps < 4; taps++) {
    game.engine.pointer.press(x, y);
    game.engine.pointer.release(x, y);
    await game.pass(300);
  }
  expect(game.read('labCP')).toBe(String(powerOf(game.player!)));
  await fight(game, field);
  expect(countOf(game.player!, 310004)).toBe(chests + 1);
  expect(game.read('labGroup')).toBe('第5组');
  await game.row('listBoss', 0).tap();
  await game.sees('已获得限时奖励');
  await game.tap('btnRecord');
  await game.sees('最少回合');
  // The two records must come from different fights: the comparison is strict, so one team shown
  // in both boxes would fail it.
  const [strongest, weakest] = ['boxRound', 'boxCp'].map((box) => Number(game.within(box).read('level')));
  expect(weakest).toBeLessThan(strongest!);
});

test('a call for help is answered from the chat, once by each, and not by the caller', async () => {
  const game = await veteranDuring();
  const bert = await enterGame({ world: game.world, username: 'bert', level: 40 });
  await game.open(game.managers.chlgBookField.book);
  await game.tap('imgSkill');
  await game.tap('img1');
  await game.row('listChat', 3).tap();
  // The caller tries to answer his own call for group 4. The empty list proves that his client
  // sends no request at all.
  game.managers.chlgBookField.book.assist(game.player!.id, 4);
  expect(game.sentOf(ChlgBookCmd.REQ_SUP)).toEqual([]);

  const novice = await enterGame({ world: game.world, username: 'novice', level: 10 });
  await novice.does(() => novice.managers.chlgBookField.book.assist(game.player!.id, 4));
  await novice.floats('35级开启');

  await bert.open(bert.managers.chatManager);
  await bert.tap(bert.managers.chatManager.getCfg(5)!.typeName);
  await bert.tap('挑战书第4组有点扎手，点这里来助阵！');
  expect(await bert.obtained()).toEqual(['钻石×10']);
  // The second tap must not fill another place: the caller's list still shows one helper and one
  // vacancy.
  await bert.tap('挑战书第4组有点扎手，点这里来助阵！');
  await game.settle();
  expect([game.read('labName1'), game.read('labName2')]).toEqual([bert.player!.name, '虚位以待']);

  // an hour later a resident calls, too
  await bert.tap('世界');
  // The two steps add up to 3,600,000 ms, one hour, and after each the game runs on for eight
  // seconds so that due events can happen.
  for (const wait of [3_480_000, 120_000]) {
    await bert.skip(wait);
    await bert.pass(8000);
  }
  // The call answered before holds the same words, so the last match is taken.
  await bert.tap(bert.texts.findLast((text) => text.includes('有点扎手'))!);
  expect(await bert.obtained()).toEqual([expect.stringContaining('钻石')]);
});

test('a boss that is beaten late brings no more than its usual prize, and a weak player is told what he lacks', async () => {
  const game = await veteranDuring();
  const field = game.managers.chlgBookField;
  await game.skip(3 * 86_400_000);
  await game.open(field.book);
  await game.sees('限时奖励已过期');
  const chests = countOf(game.player!, 310004);
  await game.tap('btnCha');
  await fight(game, field);
  expect([countOf(game.player!, 310004), game.read('labGroup')]).toEqual([chests, '第5组']);
  // The number of requests stays the same after the tap on the third boss, so the client itself
  // refuses to skip the order.
  const asked = game.sentOf(ChlgBookCmd.REQ_CHA).length;
  await game.row('listBoss', 2).tap();
  await game.tap('btnCha');
  await game.floats('请先通关上一关卡');
  expect(game.sentOf(ChlgBookCmd.REQ_CHA)).toHaveLength(asked);

  const bert = await enterGame({ world: game.world, username: 'bert', level: 40 });
  const { book } = bert.managers.chlgBookField;
  await bert.open(book);
  await bert.tap('btnCha');
  await bert.floats('战力达到20000开启');
  expect(bert.sentOf(ChlgBookCmd.REQ_CHA)).toEqual([]);
});

test('the server asks for the power, the order and the group of a boss', () => {
  const anna = new BarePlayer(bareServer());
  setLevel(anna.player, 40);
  anna.player.game.features.tell('afterwards', anna.player);
  // Keeps the answers that start with "7.": a refusal reads as a command with a code after the
  // colon, an accepted challenge as the bare combat command.
  const challenge = (order: number, group: number) =>
    anna.ask(ChlgBookCmd.REQ_CHA, { etype: 1, parm1: order, parm2: group }).filter((answer) => answer.startsWith('7.'));
  expect(challenge(1, 1)).toEqual(['7.25:4']);
  noteTopPower(anna.player, 24_000);
  // With the power noted, what is refused now is the order (code 4) and the group (code 1). The
  // same boss that was refused at first is then accepted.
  expect([challenge(2, 1), challenge(1, 2)]).toEqual([['7.25:4'], ['7.25:1']]);
  expect(challenge(1, 1)).toEqual([CombatCmd.INFO_COMBAT]);
  // nobody has called for help yet
  expect(anna.ask(ChlgBookCmd.REQ_SUP, { releaseOnlyId: 0, parm: 0 })).toEqual(['7.25:15']);
});
