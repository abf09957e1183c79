/*
 * Raises, stars and resets a hero's treasure through its page, and holds the client's card against
 * the strength that the server reckons. atTreasure has to come first, as it gives the hero and
 * opens the page.
 */
import { expect, test } from 'vitest';
import { giveHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { enterGame } from '../harness/index.ts';

const [ESSENCE, ITS_SKILL] = [300018, 621001];

async function atTreasure(cardid: number, level: number, essence: number) {
  const game = await enterGame({
    level: 70,
    items: { [ESSENCE]: essence },
    // Level 0 stands for no treasure at all, hence null.
    before: (player) => giveHero(player, cardid, { zhuanshu: level ? { star: 0, level } : null }),
  });
  const card = game.managers.cardBagManager.Cards.find(({ CardID }) => CardID === cardid)!;
  game.managers.cardMain.openCard(card);
  await game.sees('防御');
  await game.tap('boxJewel');
  await game.sees('专属效果');
  // A function, so that each call reckons anew after an upgrade; it takes the last hero held.
  return { game, card, fighter: () => strengthOf(heroesOf(game.player!).at(-1)!, ownedBy(game.player!)) };
}

test('a treasure gets its skill at level ten, needs a star for the next, and a reset gives all back', async () => {
  const { game, card, fighter } = await atTreasure(210110, 9, 200);
  const power = card.Cp;
  await game.tap('btnUp');
  await game.tap('btnUp');
  expect(card.Cp).toBeGreaterThan(power);
  expect(fighter().skills).toContainEqual({ dwBaseId: ITS_SKILL, dwLevel: 1 });
  await game.tap('btnUp');
  await game.floats('请先提升专属星级');
  await game.press('Escape');

  await game.tap('btnStar');
  await game.tap('btnStar');
  await game.tap('btnStar');
  await game.floats('不足');
  expect(card.Jewel).toEqual({ star: 1, level: 10 });
  expect(card.Cp).toBe(fighter().power);
  // 85 are left, too few for another star.
  expect(game.bag[ESSENCE]).toBe(200 - 15 - 100);
  await game.press('Escape');

  await game.tap('btnReset');
  await game.tap('btnDone');
  // The refund of 200 is the 115 spent here and 85 for the nine levels it came with.
  expect(await game.obtained()).toEqual(['专属精魄×200']);
  expect(card.Jewel).toEqual({ star: 0, level: 0 });
});

test('below its star a hero can only look at its treasure', async () => {
  const { game } = await atTreasure(210109, 0, 200);
  await game.sees('英雄达到10星后开启');
  expect(() => game.read('btnUp')).toThrow();
});
