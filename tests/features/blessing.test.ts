/*
 * Follows the blessing from the experience that heroes bring, through levels and stones, to the
 * power of a hero. The power is noted before the levels and after them, then compared with the
 * value after the stones, so each step must raise it by itself. The client's final figure must
 * equal the one the server computes.
 */
import { expect, test } from 'vitest';
import { giveHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { Coin } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

const STONE = 300006;

test('each new hero brings experience once, and levels and stones raise all heroes as far as the grade allows', async () => {
  const game = await enterGame({
    level: 50,
    items: { [STONE]: 30 },
    before: (player) => [210110, 210110].map((cardid) => giveHero(player, cardid)),
  });
  const card = game.managers.cardBagManager.Cards[0]!;
  const powers = [card.Cp];
  await game.tap('imgLevCrystal');
  await game.tap('祝福');
  // the three companions, and one of the two
  expect([game.read('labTotal'), game.wealth(Coin.BLESS_EXP)]).toEqual(['230', 230]);
  await game.tap('btnSure');

  // Two levels use up the experience, so the third tap is refused.
  await game.tap('btnUp');
  await game.tap('btnUp');
  await game.sees('祝福等级：2/100');
  await game.tap('btnUp');
  await game.floats('祝福经验不足');
  powers.push(card.Cp);

  await game.tap('btnStone');
  for (let i = 0; i < 4; i++) await game.tap('btnUse');
  // Four taps use 20 of the 30 stones. With 10 left, the fifth tap is refused by the limit and not
  // for want of stones.
  expect([game.read('labUsed'), game.bag[STONE]]).toEqual(['20/20', 10]);
  await game.tap('btnUse');
  await game.floats('祝福石使用数量已达上限');
  expect(powers[0]).toBeLessThan(powers[1]!);
  expect(powers[1]).toBeLessThan(card.Cp);
  expect(card.Cp).toBe(strengthOf(heroesOf(game.player!)[0]!, ownedBy(game.player!)).power);

  await game.press('Escape');
  await game.tap('共鸣');
  await game.tap('祝福');
  await game.seesNo('新的祝福');
});
