/*
 * Has a five-star hero drink one kind of potion in two helpings up to the cap, the second begun
 * while the line is slow. It follows the effect from the potion's row to the hero's power and the
 * team's, and then checks that the refusals send no request.
 */
import { expect, test } from 'vitest';
import { PelletCmd } from '#features/pellet/PelletCmd';
import { powerOf } from '../../world/server/game/format/index.ts';
import { enterGame } from '../harness/index.ts';

const [HEALTH, ATTACK] = [300181, 300182];

test('a hero drinks up to the cap of its star, and is told why it can drink no more', async () => {
  const game = await enterGame({ items: { [HEALTH]: 9, [ATTACK]: 0 } });
  const card = game.managers.cardBagManager.Cards.find(({ Star }) => Star === 5)!;
  const power = card.Cp;
  game.managers.cardMain.openCard(card);
  await game.sees('重生');
  expect(game.hasDot('btnPellet')).toBe(true);
  await game.tap('btnPellet');
  const open = (name: string) => game.row('listItem', name).tap();

  await open('壮骨魔药');
  // The count starts at the 5 that the star allows. Two taps lower it to 3, which leaves 2 for the
  // second helping and 9 - 5 = 4 in the bag.
  await game.tap('btnSub');
  await game.tap('btnSub');
  game.world.game.faults.delay = 500;
  game.tap('btnUse');
  await game.pass(100);
  await open('壮骨魔药');
  await game.sees('2/2');
  game.world.game.faults.delay = 0;
  await game.tap('btnUse');
  expect(game.row('listItem', '壮骨魔药').texts).toEqual(expect.arrayContaining(['4', '5/5']));
  expect(game.rows('listAttr')[0]).toContain('1500');
  expect(card.Cp).toBeGreaterThan(power);
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));

  // Two different reasons: the first potion is still in the bag but at its cap, the second is
  // below its cap but there is none.
  for (const [name, refusal] of [
    ['壮骨魔药', '已达上限'],
    ['猛火魔药', '魔药数量不足'],
  ] as const) {
    await open(name);
    expect(game.find('btnUse')).toMatchObject({ gray: true });
    await game.tap('btnUse');
    await game.floats(refusal);
  }
  expect(game.sentOf(PelletCmd.REQ_USE)).toHaveLength(2);
  await game.press('Escape');
  expect(game.hasDot('btnPellet')).toBe(false);
});
