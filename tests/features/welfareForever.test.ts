/*
 * Tests the daily gifts of one yuan, once by bare commands over several weeks and once through the
 * window. Both buy the bundle in the last row of the table, whose payment starts the gifts that
 * are then claimed by index or by row.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { ForeverCmd } from '#features/welfareForever/ForeverCmd';
import { OneYuanTpl } from '#features/welfareForever/OneYuanTpl';
import { table } from '../../world/server/game/kit/index.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { BarePlayer, bareServer } from '../harness/bare.ts';
import { enterGame } from '../harness/index.ts';

const DAY = 86_400;

test('gifts of one yuan that still pay when they are bought again pay for another week', () => {
  const game = bareServer();
  const anna = new BarePlayer(game);
  const bundle = table(OneYuanTpl).all.at(-1)!.paynum;
  // A claim counts as granted if fresh information about the gifts comes back.
  const claims = (index: number) => anna.ask(ForeverCmd.ONE_YUAN_CLAIM, { index }).includes(ForeverCmd.ONE_YUAN_INFO);
  const daysOf = (days: number, index: number) =>
    Array.from({ length: days }, () => {
      game.clock.skip(DAY);
      return claims(index);
    }).filter(Boolean).length;

  deliverPaid(anna.player, bundle);
  expect(claims(3)).toBe(true);
  expect(daysOf(8, 1)).toBe(7);
  deliverPaid(anna.player, bundle);
  expect([claims(1), claims(3)]).toEqual([true, true]);
  // Gift 3 had 7 claims, of which one was used; buying again adds 7 and one more is used, which
  // leaves 12. Gift 1 had used up its 7, so it has 6 left, even after 15 days without a claim.
  expect(daysOf(15, 3)).toBe(12);
  expect(daysOf(8, 1)).toBe(6);
});

test('a gift of one yuan that has been taken shows what it brings tomorrow', async () => {
  const game = await enterGame({
    level: 30,
    before: (player) => deliverPaid(player, table(OneYuanTpl).all.at(-1)!.paynum),
  });
  const { foreverGift } = game.managers.welfareForever;
  await game.open(foreverGift);
  const gift = () => game.row('listRwd', 1).find<List>('listItem').array;
  const today = gift();
  await game.row('listRwd', 1).tap('btnGet');
  await game.obtained();
  // Once taken, the row already shows the next gift. It is kept here and compared with what the
  // row offers on the following day.
  const promised = gift();
  expect(promised).not.toEqual(today);
  await game.nextDay();
  await game.open(foreverGift);
  expect(gift()).toEqual(promised);
});
