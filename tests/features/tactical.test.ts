/*
 * Plays the tactics page against the simulated server, from unlocking a tactic to the power that a
 * formation gains by it. The longest test follows one tactic all the way and hands out items on
 * the server while the page is open, so the page must notice them by itself. The others check what
 * an interruption, or too low a level, leaves behind.
 */
import { expect, test } from 'vitest';
import { TacticalCmd } from '#features/card/format/tactical/TacticalCmd';
import { powerOf } from '../../world/server/game/format/index.ts';
import { Coin, give } from '../../world/server/game/kit/index.ts';
import type { Game } from '../harness/Game.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const INK = 381000;
const SCROLL = 381001;

test('a tactic is unlocked, levelled to the cap of its star and given the next, and every hero gains by it', async () => {
  // Nine scrolls are one short of the price, so there is no dot and the button is gray until one
  // more is given.
  const game = await enterGame({ level: 80, items: { [SCROLL]: 9, [INK]: 100, [Coin.GOLD]: 1_000_000 } });
  const editor = game.managers.cardFormatManager;
  const before = editor.getCP(0);
  await game.open(game.managers.bianqiang);
  await game.row('listBeStrong', '战术').tap('btnStatus');
  await game.tap('btnGo');
  await game.sees('全体英雄加成');
  expect(game.hasDot('btnTactical')).toBe(false);
  await game.row('listTactical', '锅盖朝前').tap();
  expect(game.find('btnCraft')).toMatchObject({ gray: true });
  give(game.player!, [SCROLL, 1]);
  await game.settle();
  expect(game.find('imgTipTactical').visible).toBe(true);
  // Not awaited, so that the second tap comes before the first is answered; only one request may
  // go out.
  game.tap('btnCraft');
  await game.tap('btnCraft');
  expect(game.sentOf(TacticalCmd.REQ_ZHENFA_UPSTAR)).toHaveLength(1);

  await game.tap('btnGoUpLevel');
  for (let level = 1; level <= 10; level++) await game.tap('btnUp');
  await game.floats('战术达到2星后可继续升级');
  expect(game.find('btnUp')).toMatchObject({ gray: true });
  // Reaching level 10, the cap of the first star, costs 58 ink in all, so 42 are left.
  expect(game.bag[INK]).toBe(100 - 58);
  await game.press('Escape');
  await game.tap('btnGoUpStar');
  await game.tap('btnUpStar');
  await game.floats('锅盖朝前阵图不足');
  give(game.player!, [SCROLL, 10]);
  await game.settle();
  await game.tap('btnUpStar');
  await game.press('Escape'); // back to the tactic
  await game.sees('10/20');
  await game.press('Escape');
  expect(game.row('listAttrs', 0).texts).toContain(`${240 + 120}`);

  expect(editor.getCP(0)).toBeGreaterThan(before);
  editor.openID();
  await game.sees('一键上阵');
  expect(game.read('labCP')).toBe(`${editor.getCP(0)}`);
  await game.tap('btnAuto');
  await game.tap('btnSave');
  // The server works out the power on its own, and the label must agree with it after saving.
  expect([game.read('labTactical'), game.read('labCP')]).toEqual(['锅盖朝前', `${powerOf(game.player!)}`]);
});

test.each<[string, (game: Game) => PromiseLike<void>]>([
  ['a line that is lost', (game) => game.loseLine()],
  ['a link', (game) => game.does(() => game.managers.tacticalManager.leadHere())],
])('%s over the next star of one tactic leaves the way to another that has none', async (_, interrupt) => {
  const game = await enterAsVeteran();
  const look = async (tactic: string) => {
    await game.open(game.managers.tacticalManager);
    await game.row('listTactical', tactic).tap();
  };
  await look('两面开窗');
  await game.tap('btnGoUpStar');
  // The view of the next star is open for the first tactic at this point, and nothing of it may
  // carry over to the second.
  await interrupt(game);
  await look('锅盖朝前');
  expect(game.find('btnGoUpStar')).toMatchObject({ disabled: true });
});

test('the throne stays shut while the page that is asked for is', async () => {
  const game = await enterGame({ level: 73 });
  game.managers.tacticalManager.openMe();
  // The message names level 74, one above the player's, and the page that leads here must not open
  // in its place.
  await game.floats('74');
  expect(game.managers.yingxiongwangzuo.isOpen).toBe(false);
});
