/*
 * Takes fates through all that can happen to them: drawn at the diviners, worn, fed, starred,
 * fused, taken off and given back. Most tests fill the bag or a hero's slots on the server before
 * the player enters, then tap through the client and compare its bag and power with the server's.
 * Answers are sometimes delayed or taps left unawaited, to see that a window opened early catches
 * up and a double tap sends one request. The order of steps within a test matters, as each builds
 * on what the last one used up.
 */
import { expect, test } from 'vitest';
import { DivineCmd, FateCmd, FateFuseCmd } from '#features/fate/FateCmd';
import { changeHero, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { fatesInBag, newFate, putIntoBag } from '../../world/server/game/fate/bag.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { Coin, give } from '../../world/server/game/kit/index.ts';
import { guestsOf } from '../../world/server/game/levCrystal/state.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

type Game = Awaited<ReturnType<typeof enterGame>>;
/**
 * Matches what newFate takes after the player. Level and star may be left out, and newFate then
 * fills them in.
 */
type Owned = [id: number, level?: number, star?: number];

const [LIFE, NO_HARM, CRIT, ATTACK, RED] = [160001, 160004, 160005, 160007, 160010];
const [FOOD, FUSED, THREAD] = [160012, 160021, 160029];

/**
 * The places share one and the same tuple, which does no harm as it is merely spread into newFate;
 * each call there makes a fate of its own.
 */
const many = (count: number, ...fate: Owned): Owned[] => Array(count).fill(fate);
const heroOf = (game: Game) => heroesOf(game.player!)[0]!;
const cardOf = (game: Game) => game.managers.cardBagManager.CardDic.get(heroOf(game).cardonlyid)!;
/**
 * Counts in the client's bag, so it shows whether the server's changes have arrived.
 */
const countInBag = (game: Game) => game.managers.fateManager.Bag.size;

/** His first hero has five stars, and so two slots. */
const enterWith = (fates: Owned[], items: Record<number, number> = {}) =>
  enterGame({
    level: 80,
    items,
    before: (player) =>
      putIntoBag(
        player,
        fates.map((fate) => newFate(player, ...fate)),
      ),
  });

async function atDiviners(fates: Owned[], experience: number) {
  const game = await enterWith(fates, { [Coin.EXPERIENCE]: experience });
  await game.open(game.managers.divineManager);
  return game;
}

/**
 * Opens the fates of his first hero, and gives the page half a second to build itself before
 * anything on it is tapped.
 */
async function openTab(game: Game) {
  game.managers.fateManager.openCard(cardOf(game));
  await game.pass(500);
  return game;
}

/**
 * checkTen is a switch: a second tap on it goes back to single draws. The 4000 ms let the whole
 * run finish, or break off.
 */
async function runTen(game: Game) {
  await game.tap('checkTen');
  await game.tap('占卜10次');
  await game.pass(4000);
}

test('a run of ten asks ten times, the first for free, and the eleventh fate sweeps the others away', async () => {
  const game = await atDiviners([], 10_000);
  expect([game.read('labDivCost'), game.hasDot('btnDivineOne')]).toEqual(['免费', true]);
  expect(game.texts).not.toContain('改命');
  await runTen(game);
  expect(game.sentOf(DivineCmd.REQ_DIVINATE)).toHaveLength(10);
  // A draw gives either a fate or one piece of 600000, so the two together make ten whatever luck
  // brings. Without any such piece the bag has no entry, hence the 0.
  expect(countInBag(game) + (game.bag[600000] ?? 0)).toBe(10);
  expect([game.find('boxCircle').children.length, game.hasDot('btnDivineOne')]).toEqual([10, false]);

  await game.tap('checkTen');
  await game.tap('btnDivineOne');
  await game.pass(500);
  // Back at single draws, the eleventh lies alone in the circle instead of joining the ten.
  expect(game.find('boxCircle').children).toHaveLength(1);
  await game.nextDay();
  expect(game.managers.fateMainMan.isOpen).toBe(false);
});

// Each row gives the fates, the experience, the message, the number of requests and the page that
// is open at the end. Without experience the free first draw is still asked for, and the second
// isn't as it can't be paid. With 200 fates the bag is full, and the run stops after its first
// request.
test.each([
  ['too little to pay', [], 0, '旧日见闻不足', 1, 'divineManager'],
  ['a full bag', many(200, FOOD), 10_000, '神魂背包空间不足', 1, 'fateBagMan'],
] as const)('%s ends a run', async (_, fates, experience, text, requests, page) => {
  const game = await atDiviners([...fates], experience);
  await runTen(game);
  expect(game.floated).toContain(text);
  expect(game.sentOf(DivineCmd.REQ_DIVINATE)).toHaveLength(requests);
  expect(game.managers[page].isOpen).toBe(true);
  // A run that broke off mustn't leave the button locked.
  expect(game.managers.divineManager.view.btnDivineOne.disabled).toBe(false);
});

test('what has come into the bag is marked as new until its page has been left', async () => {
  const game = await enterGame({
    level: 80,
    before: (player) =>
      changeHero(player, heroesOf(player)[0]!, { fates: [{ ...newFate(player, LIFE), cellIndex: 0 }] }),
  });
  // Counts the marks on the bag page, then leaves it, which is what clears them. So a second call
  // without new fates finds none.
  const marks = async () => {
    await game.open(game.managers.fateBagMan);
    const found = game.rows('listBag').map((texts) => texts.includes('新'));
    game.managers.fateMainMan.closeMe();
    await game.pass(500);
    return found.filter(Boolean).length;
  };
  give(game.player!, [CRIT, 1]);
  await openTab(game);
  await game.tap('box1');
  await game.tap('btnTakeOff');
  expect(countInBag(game)).toBe(2);
  // Two fates lie in the bag but one is marked: CRIT was given to him, while LIFE merely came back
  // from the hero.
  expect([await marks(), await marks()]).toEqual([1, 0]);
});

test('luck leads to a higher diviner for one of the day, and the super divination lists all that it drew', async () => {
  const game = await enterAsVeteran();
  await game.open(game.managers.divineManager);
  await game.tap('btnLuck');
  const left = Number(game.read('labCnt'));
  await game.tap('btnConfirm');
  await game.floats('改命成功');
  await game.tap('btnLuck');
  // The change of luck has used up one of those of the day, and the window shows it when opened
  // again.
  expect(Number(game.read('labCnt'))).toBe(left - 1);
  await game.tap('btnCancle');

  const before = game.wealth(Coin.EXPERIENCE);
  await game.tap('checkCrazy');
  await game.tap('btnCrazy');
  await game.sees('共占卜100次');
  expect(Number(game.read('labCost'))).toBe(before - game.wealth(Coin.EXPERIENCE));
  expect(countInBag(game)).toBe(fatesInBag(game.player!).length);
});

test('a fate is worn once a type, fed, starred and taken off, and power follows on both sides', async () => {
  const game = await openTab(await enterWith([...many(2, ATTACK), ...many(12, FOOD), [RED], [CRIT, 4, 1]]));
  // Starts with the power of the hero without fates. Each step adds its own, so the first entry
  // can be compared again at the very end.
  const powers = [cardOf(game).Cp];
  const isStronger = () => {
    expect(cardOf(game).Cp).toBeGreaterThan(powers.at(-1)!);
    expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));
    powers.push(cardOf(game).Cp);
  };
  const wearAttack = async (slot: string) => {
    await game.tap(slot);
    await game.row('listFate', '灯下见喜').tap('灯下见喜');
  };
  // The hero has five stars: slot 1 is open and can be filled, so it has a dot, while slot 3 asks
  // for six stars.
  expect(['box1', 'box3'].map((slot) => game.hasDot(slot))).toEqual([true, false]);
  await game.tap('box3');
  await game.floats('英雄达到6星后开启');
  await game.tap('box6');
  await game.floats('开服第14天起，英雄达到');
  await wearAttack('box1');
  isStronger();
  // The second ATTACK is refused although the slot is free, since one of its type is worn already.
  await wearAttack('box2');
  await game.floats('已穿戴同类型的神魂');
  // the list waits for another choice
  await game.press('Escape');

  await game.tap('box1');
  await game.tap('btnDevour2');
  // neither the red one nor the starred one is on the menu
  expect(game.rows('listBag')).toHaveLength(13);
  await game.tap('radio1');
  // The quick choice has picked three FOOD worth 200 each: 600, where the next level takes 400.
  await game.sees('0+600/400');
  await game.tap('radio3');
  await game.tap('radio3'); // unticked again, while the first tick holds after each meal
  for (let meal = 0; meal < 3; meal++) await game.tap('btnDevour');
  // The meals take 3 + 4 + 5 = 12, which is all the FOOD he had. The second ATTACK is left over
  // and has to be ticked by hand.
  expect(game.sentOf(FateCmd.REQ_DEVOUR_FATE).map(({ fItem64Ids }) => fItem64Ids.length)).toEqual([3, 4, 5]);
  isStronger();
  await game.row('listBag', '灯下见喜').tap();
  await game.tap('btnDevour');
  await game.sees('橙色品质的神魂');
  // The question is declined on purpose: this ATTACK is needed below as the material for the star.
  await game.tap('btnCancel');
  await game.press('Escape');

  give(game.player!, [FOOD, 3]);
  await game.settle();
  await game.tap('box1');
  await game.tap('btnDevour2');
  await game.tap('btnDevour'); // the quick choice is remembered
  await game.press('Escape');
  // At level 4, with a copy in the bag, the fate can be starred, and the dot says so.
  expect([heroOf(game).fates[0]!.level, game.hasDot('box1')]).toEqual([4, true]);
  isStronger();

  await game.tap('box1');
  await game.tap('upStar');
  await game.tap('btnSure');
  await game.floats('已选材料不足');
  await game.tap('boxPick');
  await game.tap('btnAuto');
  // This one accepts the material in the window of choice; the next confirms the star itself.
  await game.tap('btnSure');
  game.tap('btnSure');
  await game.tap('boxPick'); // it goes with the window that it picks for
  await game.floats('神魂升星成功');
  isStronger();

  await game.tap('box1');
  await game.tap('btnTakeOff');
  expect(cardOf(game).Cp).toBe(powers[0]);
  // A single ATTACK is left: the copy went into the star, and the worn one kept level and star
  // when it came off.
  expect(fatesInBag(game.player!).filter(({ baseId }) => baseId === ATTACK)).toMatchObject([{ level: 4, starlv: 1 }]);
});

test('windows that were opened again before the answer came show what has come of it', async () => {
  const game = await openTab(await enterWith([[ATTACK]]));
  game.world.game.faults.delay = 500;
  await game.tap('box1');
  await game.row('listFate', 0).tap('灯下见喜');
  // Opened before the answer, while the fate still counts as lying in the bag. Once it has come,
  // the list must empty itself, as the one ATTACK is now worn.
  await game.tap('box1');
  await game.floats('操作成功');
  await game.sees('暂无');
  await game.press('Escape');
  await game.tap('box1');
  await game.tap('btnTakeOff');
  await game.tap('box1');
  // The details still show, since the client hasn't heard yet that the fate came off. They must
  // close when it does.
  await game.sees('神魂详情');
  await game.floats('操作成功');
  await game.seesNo('神魂详情');
});

test('a copy with a star of its own calls nobody to star a fate', async () => {
  const game = await enterGame({
    level: 80,
    before: (player) => {
      changeHero(player, heroesOf(player)[0]!, { fates: [{ ...newFate(player, ATTACK, 4), cellIndex: 0 }] });
      putIntoBag(player, [newFate(player, ATTACK, 1, 1)]);
    },
  });
  await openTab(game);
  // The copy in the bag has one star and doesn't serve as material. The plain copy given next
  // does, and lights the slot.
  expect(game.hasDot('box1')).toBe(false);
  give(game.player!, [ATTACK, 1]);
  await game.settle();
  expect(game.hasDot('box1')).toBe(true);
});

test('two fates of three stars are fused at the level that was promised, a worn one after it is taken off', async () => {
  const game = await enterWith(
    [
      [CRIT, 10, 3],
      [ATTACK, 10, 2],
    ],
    { [THREAD]: 10 },
  );
  const player = game.player!;
  // This ATTACK has the three stars that are asked for but is worn; the one in the bag is free but
  // has two. So nothing is ready to fuse, and the dot stays dark.
  changeHero(player, heroOf(game), { fates: [newFate(player, ATTACK, 10, 3)] });
  await game.open(game.managers.fateFuseManager);
  expect(game.hasDot('btnFateFuse')).toBe(false);
  await game.tap('btnAdd2');
  await game.row('listFate', 0).tap();
  await game.tap('btnSure');
  await game.tap('btnFuse');
  await game.floats('融合材料不足');

  await game.tap('btnAdd1');
  // The fate with two stars isn't offered, which leaves the worn one alone in the list.
  expect(game.rows('listFate')).toHaveLength(1);
  await game.row('listFate', 0).tap();
  // Agrees to take the fate off the hero. That doesn't choose it yet, so it is tapped again in the
  // list.
  await game.tap('btnConfirm');
  await game.row('listFate', 0).tap();
  await game.tap('btnSure');
  expect([game.read('labTargetLev'), game.hasDot('btnFateFuse')]).toEqual(['10级', true]);
  expect(game.within('boxTarget').read('labScore')).toBe('评分 13000');
  game.tap('btnFuse');
  await game.tap('btnFuse');
  // Both taps came before the answer, yet one request went out; a second would have asked for
  // fates that are gone.
  expect(game.sentOf(FateFuseCmd.REQ_FATE_FUSE)).toHaveLength(1);
  // The two of three stars have become one FUSED of level 10 without stars. The ATTACK of two
  // stars is untouched, and all ten threads are spent.
  expect(fatesInBag(player)).toMatchObject([{ starlv: 2 }, { baseId: FUSED, level: 10, starlv: 0 }]);
  expect([game.find('btnAdd1').visible, game.read('labDivCost')]).toEqual([true, '0/10']);
});

test("a ripe fate leads to its own recipe, and one that can't be fused any more to none", async () => {
  const game = await enterWith([
    [NO_HARM, 10, 3],
    [FUSED, 15, 3],
  ]);
  await game.open(game.managers.fateBagMan);
  await game.row('listBag', '双喜临门').tap();
  // FUSED is itself the outcome of a fusion, so even at level 15 with three stars it offers no
  // further one.
  expect(game.texts).not.toContain('融合');
  await game.press('Escape');
  await game.row('listBag', '贵人打烊').tap();
  await game.tap('btnFuse');
  expect(game.read('labName2')).toBe('贵人打烊签');
});

test('the fates of a hero that is gone come back as they were, also into a full bag', async () => {
  // The same 200 that fill the bag in the table of runs above.
  const game = await enterWith(many(200, FOOD));
  const player = game.player!;
  const hero = heroesOf(player)[2]!;
  changeHero(player, hero, { fates: [newFate(player, LIFE, 7)] });
  takeHeroes(player, [hero]);
  await game.settle();
  // The fate still has level 7 and stands first in the list, although there was no room for it.
  expect(game.managers.fateManager.BagInfo.list[0]!.data).toMatchObject({ baseId: LIFE, level: 7 });
});

test('who comes to the observatory from a hero in the crystal can raise what lies in his bag', async () => {
  const game = await enterAsVeteran();
  const { cardBagManager, fateManager } = game.managers;
  // The guest's id is that of a card, so it finds the client's card directly.
  fateManager.openCard(cardBagManager.CardDic.get(guestsOf(game.player!)[0]!.id)!);
  await game.sees('去占卜');
  await game.tap('去占卜');
  await game.within('tabFate').tap('背包');
  await game.row('listBag', 0).tap();
  await game.tap('升 星');
  await game.sees('神魂升星');
});
