/*
 * Plays a hero's godhood through the client's windows and compares the result with the card, the
 * bag and the server's own figures. The tests that tap begin with wearing, which hands out the
 * goods, puts one on and leaves its details open. Some then write straight into the server's
 * record of the worn piece, which fixes values that would otherwise hang on a random roll. The
 * last test needs no client and asks the server's strength formula alone.
 */
import { expect, test } from 'vitest';
import { changeHero, heroesOf, strengthOf } from '../../world/server/game/card/index.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { give } from '../../world/server/game/kit/index.ts';
import { enterGame } from '../harness/index.ts';

/**
 * These ids go into the goods strings for give, as id_count pairs joined by a bar: one of the
 * 180003 is written 180003_1.
 */
const [GATE, DRUM, DUST, LIQUID, RARE_LIQUID] = [180003, 180005, 180009, 300016, 300017];

/** With the tip of a godhood that his first hero has just put on. */
async function wearing(name: string, goods: string) {
  const game = await enterGame({ level: 100, before: (player) => give(player, goods) });
  const card = game.managers.cardBagManager.Cards[0]!;
  game.managers.cardMain.openCard(card);
  await game.sees('防御');
  expect(game.hasDot('boxGodHood')).toBe(true);
  await game.tap('boxGodHood');
  await game.pass(300);
  // The rows are read before one is put on, since the list closes with the choice; each becomes
  // one string, so a test can look for a name anywhere in it.
  const offered = game.rows('listEquip').map((texts) => texts.join());
  await game.row('listEquip', name).tap('use');
  expect(game.hasDot('boxGodHood')).toBe(false);
  // The same box that offered a choice while it was empty now opens the details of what is worn.
  await game.tap('boxGodHood');
  await game.sees('神格详情');
  return { game, card, offered };
}

test('a roll counts only once it is kept, a dropped one never does, and good ones are asked about', async () => {
  const { game, card, offered } = await wearing('雷公神格', `${GATE}_1|${DRUM}_1|${LIQUID}_3|${RARE_LIQUID}_1`);
  // the best comes first
  expect(offered).toEqual([expect.stringContaining('雷公神格'), expect.stringContaining('门神神格')]);
  // The first entry of campType is the one in force and the second is a roll that waits. Camp + 1
  // is simply a camp that isn't his, so the waiting roll is the better one.
  const onServer = heroesOf(game.player!).find(({ cardonlyid }) => cardonlyid === card.OnlyID)!.MagicCrystal!;
  onServer.campType = [card.Camp + 1, card.Camp];
  await game.tap('btnRemould');
  await game.tap('专属属性');
  const [attr, power] = [card.godHood!.zhuanshuAttr1[0], card.Cp];
  await game.within('rowExclusive1').tap('btnRemould');
  // The roll that is there at the start is random, and a perfect one is asked about before it is
  // put at risk, so this tap depends on it.
  if (attr!.perfect) await game.tap('确 定');
  expect(game.bag[RARE_LIQUID] ?? 0).toBe(0);
  const before = card.Cp;
  await game.within('rowExclusive1').tap('btnCancel');
  // The new roll is random too, and only some are worth a question when they are dropped.
  if (game.texts.some((text) => text.includes('是否放弃'))) await game.tap('确 定');
  expect(card.godHood!.zhuanshuAttr1).toEqual([attr]);
  expect(card.Cp).toBe(before);
  // The client's card now has the camp that was set on the server, which doesn't match. So the
  // power may be lower than at first, but the matching camp that still waits must not have raised
  // it.
  expect(before).toBeLessThanOrEqual(power);

  await game.tap('阵营职业');
  // Dropping a camp that matches has to bring a question; answering no leaves the roll waiting, so
  // that it can be saved next.
  await game.within('rowCamp').tap('btnCancel');
  await game.sees('新的阵营或职业与英雄一致');
  await game.tap('取 消');
  await game.within('rowCamp').tap('btnSave');
  expect(card.godHood!.campType).toEqual([card.Camp]);
  expect(card.Cp).toBeGreaterThan(before);
  // The client adds up the power of the line-up by itself, and its sum has to agree with the
  // server's.
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));

  await game.within('rowCamp').tap('btnRemould');
  await game.sees('是否继续改造');
  await game.tap('确 定');
  // The saved camp stays in force beside the new roll, hence two entries.
  expect(card.godHood!.campType).toHaveLength(2);
  await game.tap('专属属性');
  // The one rare liquid went into the first roll, so this second attempt must be refused.
  await game.within('rowExclusive1').tap('btnRemould');
  if (attr!.perfect) await game.tap('确 定');
  await game.floats('专属改造液不足');
});

test('a godhood devours material, and keeps its level in its next class', async () => {
  const { game, card } = await wearing('门神神格', `${GATE}_3|${DUST}_3`);
  await game.tap('btnUpLevel');
  await game.tap('普通');
  // Two of the three DUST are picked, at 200 each, which takes 0 to 400 and past the 300 that the
  // level needs.
  expect(game.read('htmlVal')).toBe('0+400/300');
  await game.tap('btnDevour');
  // Experience isn't reduced by a level gained: the 400 stay and count towards 1000, and the third
  // DUST would add its 200.
  expect([game.read('labLev'), game.read('htmlVal')]).toEqual(['2', '400+200/1000']);
  await game.press('Escape');

  await game.tap('btnUpClass');
  expect(game.read('labCount')).toBe('2/2');
  await game.tap('btnSure');
  // The two spare GATE are used up, the base changes to DRUM, and the 400 experience carry over.
  expect(card.godHood).toMatchObject({ baseId: DRUM, expVal: 400, zhuanshuAttr1: [{}] });
  expect(game.managers.godhoodManager.bag.map(({ baseId }) => baseId)).toEqual([DUST]);

  await game.tap('boxGodHood');
  await game.tap('btnOff');
  await game.seesNo('神格详情');
  expect(card.godHood).toBeNull();
  // The godhood that was taken off now lies beside the last DUST.
  expect(game.managers.godhoodManager.bag).toHaveLength(2);
});

test('a higher class uses up the copies that were raised least', async () => {
  const { game } = await wearing('门神神格', `${GATE}_4|${DUST}_3`);
  await game.tap('btnUpLevel');
  await game.tap('普通');
  await game.tap('btnDevour');
  await game.press('Escape');

  // Changing to a fresh copy puts the raised one, with its 400, back among the possible material.
  // The step up needs two of the three copies then in the bag, so the raised one must be left
  // over.
  await game.tap('btnChange');
  await game.row('listEquip', '门神神格').tap('use');
  await game.tap('boxGodHood');
  await game.tap('btnUpClass');
  await game.tap('btnSure');
  expect(game.managers.godhoodManager.bag.map(({ expVal }) => expVal)).toContain(400);
});

test('who chooses himself which copies are used up loses no other, also when a hero changes meanwhile', async () => {
  const { game } = await wearing('门神神格', `${GATE}_4`);
  // Three copies are in the bag and two get used up, so the one that remains tells which two were
  // picked.
  const [first] = game.managers.godhoodManager.bag;
  await game.tap('btnUpClass');
  await game.tap('imgCost');
  for (const copy of [0, 2]) await game.row('listCard', copy).tap();
  await game.tap('确 定');
  // News of another hero arrives between the choice and the confirmation; it must not reset the
  // choice.
  changeHero(game.player!, heroesOf(game.player!).at(-1)!, { lev: 2 });
  await game.settle();
  await game.tap('btnSure');
  expect(game.managers.godhoodManager.bag).toEqual([first]);
});

test('a perfect roll is still the best that there is in the next class', async () => {
  const { game, card } = await wearing('雷公神格', `${DRUM}_3`);
  // The perfect roll is written on the server, because a random one couldn't be relied on. In the
  // next class it has to become 600, as 400 would no longer be the best there.
  const onServer = heroesOf(game.player!).find(({ cardonlyid }) => cardonlyid === card.OnlyID)!.MagicCrystal!;
  onServer.zhuanshuAttr1 = [{ attr: { attrtype: 9, attrvalue: 400 }, perfect: true }];
  await game.tap('btnUpClass');
  await game.tap('btnSure');
  expect(card.godHood!.zhuanshuAttr1).toMatchObject([{ attr: { attrvalue: 600 }, perfect: true }]);
});

// Only the first entry of each list counts. A matching camp and a matching job each add 15% of the
// base 130, and they add up rather than multiply: 149.5 with one, 169 with both.
test.each([
  ['neither', [1], [0], 130],
  ['its camp', [0], [0], 130 * 1.15],
  ['both', [0], [4], 130 * 1.3],
  ['only a roll that waits', [1, 0], [0, 4], 130],
])('a godhood adds to the attack of a hero that matches in %s', (_, campType, jobType, gain) => {
  const MagicCrystal = { onlyId: 1, expVal: 0, baseId: GATE, campType, jobType, zhuanshuAttr1: [], zhuanshuAttr2: [] };
  // The same hero is reckoned without and with the godhood, so the difference is what it alone
  // brings.
  const [bare, worn] = [{}, { MagicCrystal }].map((more) => strengthOf({ cardid: 210105, lev: 1, ...more }).attrs[6]!);
  expect(worn! - bare!).toBeCloseTo(gain);
});
