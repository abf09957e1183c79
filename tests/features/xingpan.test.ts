/*
 * Plays the star chart and the pillar through a whole client, from the taps to what the server has
 * made of them. Each test enters a game of its own, opens a manager's panel, taps nodes by name
 * and then reads the screen, the client's managers or the server's player. What is given straight
 * to that player reaches the client only after `settle`. Where a slot takes a hero, `btnSure`
 * comes twice: first for the choice of heroes, then for the unlocking.
 */
import { expect, test } from 'vitest';
import type { Control } from '#engine';
import { giveHero, heroBagOf, heroesOf } from '../../world/server/game/card/index.ts';
import { powerOf, teamOf } from '../../world/server/game/format/index.ts';
import { godCast } from '../../world/server/game/godCast.ts';
import { countOf, give } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

const [FISH_1, FISH_2, FISH_3] = [206101, 206102, 206103];
const SAND = 300024;
/** Of the third grade, at five stars. */
const OFFERED = 210405;

type Game = Awaited<ReturnType<typeof enterGame>>;
/**
 * Gives the tap back unawaited; game time passes only once a caller awaits it.
 */
const tapSlot = (game: Game, slot: number) => game.tap(`slot${slot}`);

test('an upgrade makes the copies that it lacks out of lower astrals, and a replaced one returns', async () => {
  const game = await enterGame({ level: 80, items: { [FISH_1]: 2, [FISH_2]: 2 } });
  const chart = game.managers.xingpanManager;
  await game.open(chart);
  await tapSlot(game, 1);
  await game.row('listAstral', 0).tap('btnUse');
  await tapSlot(game, 1);
  await game.tap('btnOff');
  // One FISH_2 sits in the slot and one is left in the bag, so the third copy has to be made of
  // three FISH_1. He has two, hence the refusal below.
  expect([0, 1].map((row) => game.row('listCost', row).read('line'))).toEqual(['1', '3']);
  await game.tap('btnCom');
  await game.floats('1级游鱼星不足');
  const dots = () => [game.hasDot('slot1'), game.hasDot('btnXingpan')];
  // Both windows have to go before the dots are read, because `hasDot` throws for a node that is
  // covered.
  await game.press('Escape');
  await game.press('Escape');
  expect(dots()).toEqual([false, false]);
  give(game.player!, [FISH_1, 2]);
  await game.settle();
  expect(dots()).toEqual([true, true]);
  await tapSlot(game, 1);
  await game.tap('btnOff');
  await game.tap('btnCom');
  // Of 2 + 2 FISH_1 three were used up, which leaves 1. The FISH_2 from the bag went too, which
  // leaves 0.
  expect([chart.totalPage[0]!.slots[0]!.astralid, chart.getCount(FISH_1), chart.getCount(FISH_2)]).toEqual([
    FISH_3,
    1,
    0,
  ]);

  // The last FISH_1 takes the slot, so its count falls to 0, and FISH_3 comes back to the bag
  // instead of being lost.
  await tapSlot(game, 1);
  await game.tap('btnOn');
  await game.row('listAstral', 0).tap('btnUse');
  expect([chart.getCount(FISH_1), chart.getCount(FISH_3)]).toEqual([0, 1]);
});

test('whoever looks up the skills of a later page sees those', async () => {
  const game = await enterAsVeteran();
  const chart = game.managers.xingpanManager;
  await game.open(chart);
  // Pages count from 1 and tabs from 0. On page 1 the test would prove little, since a window that
  // ignored the page could stand at tab 0 as well.
  expect(chart.page).toBeGreaterThan(1);
  await game.tap('btnSkill');
  expect(game.find('tabPage')).toHaveProperty('selectedIndex', chart.page - 1);
});

test('a slot takes its sand and a hero who is free', async () => {
  const game = await enterGame({
    level: 80,
    items: { [SAND]: 0 },
    before(player) {
      // Of two equal heroes the first is locked, so the automatic choice has to pass over him and
      // take the second.
      heroBagOf(player).locked.push(giveHero(player, OFFERED).cardonlyid);
      giveHero(player, OFFERED);
    },
  });
  const player = game.player!;
  await game.open(game.managers.xingpanManager);
  await tapSlot(game, 4);
  await game.tap('boxHero');
  await game.tap('btnAuto');
  await game.tap('btnSure');
  // The hero is chosen, but without sand the button stays grey. The 18 given next are exactly the
  // price, as the 0 at the end shows.
  expect(game.find('btnSure')).toMatchObject({ gray: true });
  give(player, [SAND, 18]);
  await game.settle();
  expect(game.find('btnSure')).toMatchObject({ gray: false });
  await game.tap('btnSure');
  await game.floats('槽位解锁成功');
  const left = heroesOf(player).filter(({ cardid }) => cardid === OFFERED);
  // Comparing ids rather than a count proves that the free hero was given away and the locked one
  // kept.
  expect([left.map(({ cardonlyid }) => cardonlyid), countOf(player, SAND)]).toEqual([heroBagOf(player).locked, 0]);

  give(player, [SAND, 26]);
  await game.settle();
  expect(game.hasDot('slot8')).toBe(false); // it takes a hero too, and the one who is left is locked
  await tapSlot(game, 8);
  await game.tap('btnSure');
  await game.floats('献上的英雄不足，无法解锁');
  await game.tap('boxHero');
  await game.row('listCard', 0).tap();
  await game.tap('确 定');
  expect((game.find('btnAuto') as Control).gray).toBe(false);
  // Closes the choice of heroes and the slot's window, so that `slot8` is uncovered again.
  for (let window = 0; window < 2; window++) await game.press('Escape');
  expect(game.hasDot('slot8')).toBe(true);
});

test('a slot that would end a bond asks first', async () => {
  const game = await enterGame({
    level: 80,
    items: { [SAND]: 18 },
    before(player) {
      // Giving up one of these weakens their bond. The sand is just enough, so only the question
      // stands between him and the slot.
      for (const member of [240405, 240505, 240605, 240705]) giveHero(player, member);
    },
  });
  await game.open(game.managers.xingpanManager);
  await tapSlot(game, 4);
  await game.tap('boxHero');
  await game.tap('btnAuto');
  await game.tap('btnSure');
  await game.tap('btnSure');
  await game.sees('宿命「劈过的都懂」会降级或失效');
  await game.tap('取 消');
  // Saying no costs nothing, and the choice of heroes survives it: `btnSure` can be tapped again
  // at once.
  expect(countOf(game.player!, SAND)).toBe(18);
  await game.tap('btnSure');
  await game.tap('确 定');
  await game.floats('槽位解锁成功');
});

test('the veteran fills his page: the next one opens, and client and world agree on his strength', async () => {
  const game = await enterAsVeteran();
  const chart = game.managers.xingpanManager;
  await game.open(chart);
  await tapSlot(game, 12);
  await game.tap('boxHero');
  await game.tap('btnAuto');
  await game.tap('btnSure');
  const { faults } = game.world.game;
  faults.delay = 500;
  // Not awaited, as that would let more frames pass. After 200 ms the answer, delayed by 500, is
  // still on its way, so the window is closed while the request is pending.
  game.tap('btnSure');
  await game.pass(200);
  await game.press('Escape');
  // until he hears that it is open, it doesn't ask for its price again
  await tapSlot(game, 12);
  await game.floats('槽位解锁成功');
  // While a delay is set, `settle` tolerates requests without an answer; from here on it fails on
  // them again.
  faults.delay = 0;
  for (const slot of [11, 12]) {
    // A page with a gap has no level: filling slot 11 leaves it at 0, and only slot 12 brings it
    // to 2.
    expect(chart.getPageLev(1)).toBe(0);
    await tapSlot(game, slot);
    await game.row('listAstral', 0).tap('btnUse');
  }
  expect([chart.totalPage.length, chart.getPageLev(1), chart.page]).toEqual([3, 2, 2]);
  // The level has to count in battle too, so it is looked up in the server's own team.
  const { skills } = teamOf(game.player!).members[0]!;
  expect(skills).toEqual(expect.arrayContaining([{ dwBaseId: 810001, dwLevel: 2 }]));
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
});

test('the pillar refuses heroes who have won a stage until it is reset, and a sweep gives astrals', async () => {
  const game = await enterAsVeteran();
  const pillar = game.managers.godCastManager;
  // `isForbid` is true for a hero who may fight, so the barred are those for whom it is false.
  const barred = () => game.managers.cardBagManager.Cards.filter((card) => !pillar.isForbid(card));
  await game.open(pillar);
  await game.tap('btnWipe');
  await game.tap('btnSweep');
  expect((await game.obtained()).join()).toContain('星×3');

  game.managers.godCastField.finishAtStart = true;
  await game.tap('btnCha');
  await game.tap('btnAuto');
  await game.tap('btnSave');
  await game.until(() => barred().length === 6, 'the victory');
  // After a new login the victory and the used attempt must still be there.
  await game.loseLine();
  await game.open(pillar);
  expect([game.read('btnCha'), game.read('labCount')]).toEqual(['已通关', '9/10']);
  await game.tap('btnNext');
  await game.tap('btnCha');
  await game.tap('btnAuto');
  await game.tap('btnSave');
  // Had the same six fought again, the number would have stayed at 6 and the wait would have run
  // out.
  await game.until(() => barred().length === 12, 'a victory of six others');
  await game.loseLine();

  await game.open(pillar);
  await game.tap('btnReset');
  await game.tap('确 定');
  expect(barred()).toEqual([]);
});

test('heroes whose victory at the pillar is told only on the next day are free on it', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.godCastManager);
  await game.tap('btnCha');
  await game.tap('btnAuto');
  await game.tap('btnSave');
  // The day may be skipped only once the battle runs, or the victory wouldn't fall across
  // midnight.
  await game.until(() => game.managers.godCastField.combating, 'the battle');
  await game.skip(86_400_000);
  await game.open(game.managers.godCastManager);
  // The floor stays won, but the new day pays nothing for it: 10/10, against 9/10 when the victory
  // is told on the same day.
  expect([game.read('btnCha'), game.read('labCount')]).toEqual(['已通关', '10/10']);
  expect(game.managers.cardBagManager.Cards.every((card) => game.managers.godCastManager.isForbid(card))).toBe(true);
});

test('a floor of the pillar says at once how far the star chart has to be for it', async () => {
  const game = await enterAsVeteran();
  godCast.wishes!['神铸之地/层数']!.grant(game.player!, 9);
  await game.settle();
  await game.open(game.managers.godCastManager);
  for (const button of ['btnCha', 'btnWipe']) {
    // Though grey, the buttons still take a tap and answer it with the reason.
    expect((game.find(button) as Control).gray).toBe(true);
    await game.tap(button);
    await game.floats('星盘开启第3页后可挑战本层');
  }
});
