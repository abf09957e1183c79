import { expect, test } from 'vitest';
import { countOf } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';
import { fight, veteranDuring } from './events.ts';

test('a boss of the book is beaten once, with the prize for being in time, and the next group takes its place', async () => {
  const game = await veteranDuring();
  const field = game.managers.chlgBookField!;
  const chests = countOf(game.player!, 310004);
  await game.open(field.book);
  expect(game.read('labGroup')).toBe('第4组');
  await game.tap('btnCha');
  await fight(game, field);
  expect(countOf(game.player!, 310004)).toBe(chests + 1);
  expect(game.read('labGroup')).toBe('第5组');
  await game.row('listBoss', 0).tap();
  await game.sees('已获得限时奖励');
  await game.tap('btnRecord');
  await game.sees('最少回合');
});

test('a call for help is answered from the chat, once by each, and not by the caller', async () => {
  const game = await veteranDuring();
  const bert = await enterGame({ world: game.world, username: 'bert', level: 40 });
  await game.open(game.managers.chlgBookField!.book);
  await game.tap('imgSkill');
  await game.tap('img1');
  await game.row('listChat', 3).tap();
  game.managers.chlgBookField!.book.assist(game.player!.id, 4);
  expect(game.sentOf('7.27')).toEqual([]);

  await bert.open(bert.managers.chatManager!);
  await bert.tap(bert.managers.chatManager!.getCfg(5)!.typeName);
  await bert.tap('挑战书第4组有点扎手，点这里来助阵！');
  expect(await bert.obtained()).toEqual(['钻石×10']);
  await bert.tap('挑战书第4组有点扎手，点这里来助阵！');
  await game.settle();
  expect([game.read('labName1'), game.read('labName2')]).toEqual([bert.player!.name, '虚位以待']);
});
