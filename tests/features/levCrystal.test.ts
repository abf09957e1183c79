/*
 * Tests the crystal, which lends the level of the weakest top hero to those placed in its slots.
 * atCrystal builds a player with six top heroes and one newcomer, opens the crystal, and returns
 * both the server's hero and a way to read the client's card of him. The tests then place him,
 * take him out or change the heroes on the server, and check that both sides agree on level and
 * power. What is lent must never pass for his own, neither in a rollback nor in the view of other
 * players.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { Hold } from '#features/card/Hold';
import {
  changeHero,
  giveHero,
  heroesOf,
  heroKinds,
  ownedBy,
  raised,
  shownHero,
  strengthOf,
  takeHeroes,
} from '../../world/server/game/card/index.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { emptyLineUp, savedOf } from '../../world/server/game/format/teams.ts';
import { Coin, type Player } from '../../world/server/game/kit/index.ts';
import { crystalOf } from '../../world/server/game/levCrystal/state.ts';
import { enterGame } from '../harness/index.ts';

const [STONE, KEY] = [300005, 320072];
const TOP = [2101, 2102, 2103, 2201, 2202, 2203];
/**
 * Counted from one, after the six of TOP, so he has index 6 in the list of heroes.
 */
const NEWCOMER = 7;

/** Six heroes from this level upwards, and a seventh who has never been raised. */
async function atCrystal(level: number, items: Record<number, number> = {}) {
  const before = (player: Player) => {
    // A copy is handed over, so that the list of those to go stays apart from the one that they
    // leave.
    takeHeroes(player, [...heroesOf(player)]);
    TOP.forEach((sign, i) => {
      // Each is one level above the one before: 120 gives 120 to 125, so the first is the weakest
      // and sets the level lent.
      const hero = raised(heroKinds.row(sign), level + i);
      giveHero(player, hero.cardid, hero);
    });
    giveHero(player, 230105);
  };
  const game = await enterGame({ level: 80, items, before });
  await game.tap('imgLevCrystal');
  const held = heroesOf(game.player!)[NEWCOMER - 1]!;
  // Looked up anew at each call, so that a test reads what the client holds now and not what it
  // held before a change.
  const card = () => game.managers.cardBagManager.CardDic.get(held.cardonlyid)!;
  // Leaves the window that reports the success open: tests that go on with the crystal confirm
  // once more.
  const place = async () => {
    await game.row('listSlot', 0).tap();
    await game.row('listCard', 0).tap();
    await game.tap('btnConfirm');
  };
  return { game, held, card, place };
}

test('a hero in a slot has the level of the least top hero, follows it, and gets its own back', async () => {
  // The 100 diamonds are just what ending a slot's rest costs, so nothing is left after it.
  const { game, held, card, place } = await atCrystal(120, { [Coin.YB]: 100 });
  expect(game.read('labLev')).toBe('120');
  await game.row('listSlot', 3).tap();
  await game.floats('请先开启前面的栏位');
  await place();
  expect([game.read('labOrigLev'), game.read('labCurLev')]).toEqual(['1', '120']);
  await game.tap('btnConfirm');
  expect([card().Level, card().disOper()]).toEqual([120, Hold.IN_CRYSTAL]);

  // The top heroes stood at 120 to 125; with the first at 130 the weakest is now the second, at
  // 121.
  changeHero(game.player!, heroesOf(game.player!)[0]!, { lev: 130 });
  await game.until(() => card().Level === 121, 'the next level');
  // The server works the power out from its own hero, so this fails if the client reckons with
  // another level.
  expect(card().Cp).toBe(strengthOf(held, ownedBy(game.player!)).power);

  await game.row('listSlot', 0).tap();
  await game.sees('24:00:00');
  await game.tap('btnConfirm');
  // Out of the slot he is back at his own level 1, and nothing holds him any more.
  expect([card().Level, card().Insqua, card().disOper()]).toEqual([1, 0, Hold.NONE]);

  await game.row('listSlot', 0).tap();
  await game.tap('btnResRefresh');
  expect(game.wealth(Coin.YB)).toBe(0);
  await place();
  expect(card().Level).toBe(121);
});

test('what the crystal lends as he comes in counts for the power of his line-up', async () => {
  const { game, held, place } = await atCrystal(120);
  await place();
  // The guest stands alone in the line-up, so its power depends entirely on the level he has been
  // lent.
  savedOf(game.player!)[0] = { ...emptyLineUp(), places: [{ id: held.cardonlyid, cell: 0 }] };
  // Set on the hero directly and not through changeHero, so the new level of 121 has to be lent as
  // he comes in again.
  heroesOf(game.player!)[0]!.lev = 130;
  await game.loseLine();
  await game.settle();
  expect(held.lev).toBe(121);
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
});

test('a rollback promises nothing for a level that is only lent', async () => {
  const { game, held, place } = await atCrystal(120);
  // His next form gives the rollback something of his own to return, besides the level that he has
  // not paid for.
  changeHero(game.player!, held, { cardid: 230106 });
  await place();
  await game.tap('btnConfirm');
  await game.open(game.managers.cardRecoveryManager);
  await game.tap('imgOpenCard');
  // those who are held come last
  await game.row('listCard', game.rows('listCard').length - 1).tap();
  await game.tap('btnSure');
  await game.sees('120级');
  await game.sees('升星灯芯');
  // His own level is 1, so there is no gold to give back, although he is shown at 120.
  expect(game.read('labLevel2')).toBe('1级');
  expect(game.texts).not.toContain('金币');
});

test('a slot takes a hero again when its rest is over, without word from the server', async () => {
  const { game, place } = await atCrystal(50);
  await place();
  await game.tap('btnConfirm');
  await game.row('listSlot', 0).tap();
  await game.tap('btnConfirm');
  await game.sees('冷却中');
  // The rest lasts 24 hours, and this is one second more.
  await game.skip(86_401_000);
  await game.seesNo('冷却中');
  await place();
  await game.sees('共鸣成功');
});

test('whoever comes to the crystal from a hero in one of its last slots sees him there', async () => {
  const { game, card } = await atCrystal(50);
  // Twenty free slots make the list long enough to scroll; the last of them has index 19.
  crystalOf(game.player!).slots = Array.from({ length: 20 }, () => ({ freeAt: 0 }));
  await game.press('Escape');
  await game.tap('imgLevCrystal');
  await game.row('listSlot', 19).tap();
  await game.row('listCard', 0).tap();
  await game.tap('btnConfirm');
  await game.tap('btnConfirm');
  await game.press('Escape');
  await game.open(game.managers.cardBagManager);
  game.managers.cardMain.openCard(card());
  await game.settle();
  await game.tap('装备');
  await game.tap('btnLevCrystal');
  const { scrollBar } = game.find<List>('listSlot');
  // The first check matters: in a list that cannot scroll, value and max would both be 0 and agree
  // without proving anything.
  expect([scrollBar.value > 0, scrollBar.value]).toEqual([true, scrollBar.max]);
});

test('keys open the next slot, and who has too few is shown where they are had', async () => {
  const { game } = await atCrystal(50, { [KEY]: 30, [Coin.YB]: 5000 });
  expect(game.hasDot('btngm')).toBe(true);
  await game.tap('btnAddSlot');
  const { faults } = game.world.game;
  // The first opening stays unanswered while he asks for the second, so the client must work out
  // by itself which slot is next.
  faults.delay = 3000;
  game.tap('btnByItem');
  await game.pass(1000);
  // he is at the next slot before he hears of the first, and reads the price of that one
  game.tap('btnAddSlot');
  await game.pass(1000);
  game.tap('btnByRes');
  await game.sees('开启 30');
  await game.pass(3000);
  faults.delay = 0;
  await game.tap('btnByItem');
  await game.sees('水晶钥匙');
  // One opening went through, paid in keys: 30 less 25 leaves 5. The diamonds are untouched,
  // though he also looked at that way of paying.
  expect([game.bag[KEY], game.wealth(Coin.YB), game.managers.levCrystalManager.openedSlotNum]).toEqual([5, 5000, 3]);
  await game.press('Escape');
  expect(game.hasDot('btngm')).toBe(false);
});

test('a stone reaches the heroes of the crystal and no others, also as other players see them', async () => {
  const { game, held, card } = await atCrystal(50, { [STONE]: 1 });
  const [top] = game.managers.cardBagManager.Cards;
  const before = [top!.Cp, card().Cp];
  await game.tap('btnStone');
  await game.tap('btnUse');
  await game.sees('1/200');
  expect(top!.Cp).toBeGreaterThan(before[0]!);
  // The newcomer has not been placed in a slot here, so the stone must leave his power alone.
  expect(card().Cp).toBe(before[1]);
  // The power reckoned from what others are shown of the hero must be the one that his owner sees.
  expect(strengthOf(shownHero(heroesOf(game.player!)[0]!), ownedBy(game.player!)).power).toBe(top!.Cp);
  expect(shownHero(held).gongming).toBe(0);
});

test('after the breakthrough, levels beyond the limit count for top heroes and guests', async () => {
  const { game, card, place } = await atCrystal(340, { [Coin.GOLD]: 5_000_000, [Coin.CARD_EXP]: 6_000_000 });
  await place();
  await game.tap('btnConfirm');
  await game.tap('btnBreakLev');
  expect(game.hasDot('btnLimitLev')).toBe(true);
  await game.tap('btnLimitLev');
  await game.tap('btnConfirm');
  // The guest's level is spread over two fields, so only their sum follows the weakest top hero
  // from 340 to 341.
  expect([game.read('labCurrLev'), card().Level + card().limitoverlv]).toEqual(['341', 341]);
  await game.tap('btnConfirm');
  expect(game.managers.levCrystalManager.limitUpLev).toBe(1);
  await game.press('Escape');
  expect(game.hasDot('btnLimitLev')).toBe(false);
});
