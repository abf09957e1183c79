/*
 * Places heroes in the cells of the hall of heroes and checks what that gives to others, on the
 * client and on the server. The heroes are given before entering, and candles open the cells one
 * after the other. Delayed answers let the player act on a cell whose new hero he hasn't heard of
 * yet.
 */
import { expect, test } from 'vitest';
import { Hold } from '#features/card/Hold';
import { changeHero, giveHero, heroesOf, ownedBy, strengthOf } from '../../world/server/game/card/index.ts';
import { enterGame } from '../harness/index.ts';

const CANDLE = 320071;

test('the best copy of a kind goes into a cell, raises even heroes of chaos by its stars, and is held there', async () => {
  const game = await enterGame({
    level: 80,
    items: { [CANDLE]: 15 },
    // Two copies of one kind and a hero of chaos. `slice(-2)` below leaves out the first, so
    // `guest` is the better copy, 210106.
    before: (player) => [210105, 210106, 270105].map((cardid) => giveHero(player, cardid, { lev: 100 })),
  });
  const [guest, chaos] = game.managers.cardBagManager.Cards.slice(-2);
  const [heldGuest, heldChaos] = heroesOf(game.player!).slice(-2);
  const alone = chaos!.Cp;
  await game.tap('imgLevCrystal');
  await game.tap('英灵殿');
  await game.row('listCard', 1).tap();
  await game.floats('请先解锁前面的英灵位');
  for (const cell of [0, 1]) {
    await game.row('listCard', cell).tap();
    await game.tap('确 定');
  }
  // The two cells together took all 15 candles, so the third has to be refused.
  expect(game.bag[CANDLE] ?? 0).toBe(0);
  await game.row('listCard', 2).tap();
  await game.floats('英灵烛不足');

  expect(game.hasDot('btnyld')).toBe(true);
  await game.row('listCard', 0).tap();
  expect(game.rows('listCard')).toHaveLength(1);
  await game.row('listCard', 0).tap();
  // he goes on to the next cell before he hears of the first
  game.world.game.faults.delay = 1000;
  game.tap('btnTake');
  await game.pass(300);
  game.row('listCard', 1).tap();
  await game.pass(300);
  // Only 600 of the 1000 ms have gone, so the hero is still offered for the second cell. When the
  // answer arrives he has to vanish, and the lesser copy of his kind may not take his place.
  expect(game.rows('listCard')).toHaveLength(1);
  await game.sees('没有可以入殿的英雄');
  game.world.game.faults.delay = 0;
  await game.tap('btnClose');
  await game.sees('0.30%');
  const atSixStars = chaos!.Cp;
  expect(atSixStars).toBeGreaterThan(alone);

  expect(game.hasDot('btnyld')).toBe(false);

  // Changes the placed hero on the server alone; the client has to work out the hero of chaos anew
  // and arrive at the server's number.
  changeHero(game.player!, heldGuest!, { cardid: 210110 });
  await game.until(() => chaos!.Cp > atSixStars, 'what the guest has risen by');
  expect(chaos!.Cp).toBe(strengthOf(heldChaos!, ownedBy(game.player!)).power);

  // With `true` the check also offers to release the hero. Once that is confirmed he is free, and
  // the hero of chaos falls back to the strength that he had alone.
  expect(guest!.disOper(true)).toBe(Hold.IN_VALHALLA);
  await game.settle();
  await game.tap('确 定');
  expect([guest!.disOper(), chaos!.Cp]).toEqual([Hold.NONE, alone]);
});

test('who looks into a cell again before he hears of its new hero finds that one chosen by then', async () => {
  const game = await enterGame({
    level: 80,
    items: { [CANDLE]: 5 },
    before: (player) => [210105, 210106].map((cardid) => giveHero(player, cardid)),
  });
  await game.open(game.managers.valhallaManager);
  await game.row('listCard', 0).tap();
  await game.tap('确 定');
  const place = async (row: number) => {
    await game.row('listCard', 0).tap();
    await game.row('listCard', row).tap();
    await game.tap('btnTake');
  };
  await place(0);
  game.world.game.faults.delay = 500;
  await place(0);
  await game.row('listCard', 0).tap();
  expect(game.find('btnTake')).toMatchObject({ gray: true });
  await game.pass(1500);
  // The 0.30% of the test above came from 210106, so 0.25% shows that the open window has moved on
  // to the other hero. The gray button means that the one chosen is already in the cell.
  expect(game.read('listAttr')).toContain('0.25%');
  expect(game.find('btnTake')).toMatchObject({ gray: true });
});
