/*
 * Plays the world boss event: the free and the berserk challenge, the egg smashing with its
 * ranking, and the end of the event. veteranDuring gives a player for whom event 369 is running;
 * fights are led through worldBossField, and results are read from the bag and the rankings.
 */
import { expect, test } from 'vitest';
import { did } from '../../world/server/game/kit/index.ts';
import { fight, Item, veteranDuring } from './events.ts';

test('the world boss is free once a day, and a berserk challenge brings what its bar showed for each ticket', async () => {
  const game = await veteranDuring(369);
  const field = game.managers.worldBossField;
  await game.open(game.managers.worldBoss);
  await game.tap('免费挑战');
  await fight(game, field);
  // The free challenge leaves 12 writs, enough for the ten that the berserk one takes.
  expect(game.bag[Item.WRIT]).toBe(12);

  const hammers = game.bag[Item.HAMMER]!;
  await game.tap('checkCrazy');
  await game.tap('btnCha');
  await game.tap('btnSave');
  // Before the first blow the damage is 0 and there would be no reward on the bar to compare.
  await game.until(() => field.totalDmg > 0, 'the first blow');
  expect(game.read('labWorldBossDmg')).toBe(String(field.totalDmg));
  // What the bar promises for one ticket at this damage. It is read before the fight is cut short,
  // for the comparison below.
  const shown = game.managers.worldBoss.getRwd(field.totalDmg);
  field.checkFinishChlg();
  await game.sees('总伤害');
  const seen = game.screen.inSight(game.screen.nodes()) as { skin?: string }[];
  expect(seen.map(({ skin }) => skin)).toContainEqual(expect.stringContaining('tx_jieshu'));
  await game.settle();
  // Ten of the 12 writs were spent at once.
  expect(game.bag[Item.WRIT]).toBe(2);
  // Ten tickets pay the same each, so the gain is a multiple of ten. If the bar showed 3, at least
  // 30 hammers must come; if it showed 0, still 10.
  expect((game.bag[Item.HAMMER]! - hammers) % 10).toBe(0);
  expect(game.bag[Item.HAMMER]! - hammers).toBeGreaterThanOrEqual(10 * Math.max(1, shown));
});

test('eggs are smashed towards a chosen hero, and ranked', async () => {
  const game = await veteranDuring(369);
  await game.open(game.managers.worldBoss);
  await game.tap('砸蛋');
  await game.tap('btn10');
  // Without a chosen hero nothing is smashed.
  await game.floats('请先选择');
  await game.tap('imgItem');
  await game.row('listGems', 0).tap();
  await game.tap('btnSure');
  await game.tap('btn10');
  await game.obtained();
  expect([game.bag[Item.HAMMER], game.read('labCnt')]).toEqual([15, '110']);
  await game.tap('砸蛋排行');
  // The ranking counts the ten eggs, and the tap that was refused is not among them.
  expect(game.read('labVal')).toBe('10');
});

test('when its days are over the boss rests, and who has smashed the most eggs is sent his prize', async () => {
  const game = await veteranDuring(369);
  const boss = game.managers.worldBoss;
  // Puts 500 eggs on record without smashing them, which makes him the first in the ranking.
  did(game.player!, 'drewInEvent', { of: 108, count: 500 });
  await game.skip(5 * 86_400_000);
  await game.open(boss);
  await game.nextDay();
  // The window was left open and is closed by the day on which the event ends. It can be opened
  // again, but its button is gray.
  expect(boss.isOpen).toBe(false);
  await game.open(boss);
  expect(game.find('btnCha')).toMatchObject({ gray: true });
  await game.tap('btnCha');
  await game.floats('活动已结束');
  await game.tap('砸蛋');
  await game.tap('btn1');
  await game.floats('活动已结束');
  await game.tap('砸蛋排行');
  // The ranking can still be read on this day of rest, though neither fights nor eggs are to be
  // had.
  expect(game.read('labVal')).toBe('500');
  await game.nextDay();
  // One day later the event is gone altogether, and the prize for his place has come by mail.
  expect(boss.open).toBe(false);
  await game.open(game.managers.mailManager);
  await game.row('listMail', '世界首领奖励').tap();
  await game.sees('你排在第1名');
});
