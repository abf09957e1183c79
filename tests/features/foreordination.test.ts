/*
 * Tests hero bonds from three sides: the bonus that reaches power, the window that lists them, and
 * the rules applied to another player's data. Heroes are given, raised and taken on the server,
 * and the client must follow after it has settled. A bond's level depends on the weakest of its
 * members, and its bonus on the player's level.
 */
import { expect, test } from 'vitest';
import { bondAttrs } from '#features/card/foreordination/bondRules';
import { changeHero, giveHero, heroesOf, ownedBy, strengthOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { setLevel } from '../../world/server/game/role.ts';
import { enterGame } from '../harness/index.ts';

/** 先亮后响: two heroes at six stars, or at nine. */
const BOND = 23;
/**
 * Bases to which the stars are added: `FIRE + 9` is that hero at nine stars.
 */
const [FIRE, THUNDER] = [220100, 240100];
const [ATTACK, DAMAGE] = [14, 21];

test("a bond follows the heroes that are held and the player's level, and reaches every hero's power", async () => {
  const game = await enterGame({ level: 100, before: (player) => giveHero(player, FIRE + 9) });
  const player = game.player!;
  const { foreordinationManager: bonds, cardBagManager } = game.managers;
  const powers = new Set<number>();
  async function expectBond(level: number, attack: number) {
    await game.settle();
    // The server reckons the power by itself, and the client's card must show the same number.
    const { power } = strengthOf(heroesOf(player)[0]!, ownedBy(player));
    expect([bonds!.getLv(BOND), bonds!.showArr().find(({ type }) => type === ATTACK)!.value]).toEqual([level, attack]);
    expect(cardBagManager!.Cards[0]!.Cp).toBe(power);
    powers.add(power);
  }

  // One hero has nine stars, but with the other at five the bond stays at 0.
  const second = giveHero(player, THUNDER + 5);
  await expectBond(0, 0);
  changeHero(player, second, { cardid: THUNDER + 6 });
  await expectBond(1, 100);
  changeHero(player, second, { cardid: THUNDER + 9 });
  await expectBond(2, 200);
  // At its second level the bond gives 2 attack per player level: 101 makes 202.
  setLevel(player, 101);
  await expectBond(2, 202);
  await game.loseLine();
  await expectBond(2, 202);
  takeHeroes(game.player!, [second]);
  await expectBond(0, 0);
  // Six checks give four powers: the reconnect changes nothing, and without the second hero the
  // first power is back.
  expect(powers.size).toBe(4);
});

test('the window counts the members that are ready, and filters by attribute until it is closed', async () => {
  const game = await enterGame({ level: 100, before: (player) => giveHero(player, THUNDER + 6) });
  await game.open(game.managers.foreordinationManager);
  const all = game.rows('listmain').length;
  await game.tap('btnFilter');
  await game.tap('速度');
  await game.tap('ok');
  expect(game.rows('listmain').map(([name]) => name)).toEqual(['不走楼梯', '报时三人', '铜鸦转身']);
  await game.row('listmain', '铜鸦转身').tap('?  ?  ?');
  await game.floats('对应英雄未上线，敬请期待');

  await game.tap('btnClose');
  await game.open(game.managers.foreordinationManager);
  expect(game.rows('listmain')).toHaveLength(all);
  expect(game.row('listmain', '先亮后响').texts).toContain('(1/2)');
});

test("another player's bonds go by his own level, and count for nothing if one of them is unknown", async () => {
  await enterGame();
  const destinys = [{ key: BOND, val: 2 }];
  // At level 30 this is 4 times 30 damage and 2 times 30 attack.
  expect(bondAttrs({ destinys, playerlv: 30 })).toEqual([
    { type: DAMAGE, value: 120 },
    { type: ATTACK, value: 60 },
  ]);
  // One unknown bond voids the whole list, including the one that is known.
  expect(bondAttrs({ destinys: [...destinys, { key: 999, val: 1 }], playerlv: 30 })).toEqual([]);
});
