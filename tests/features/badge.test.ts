/*
 * Plays through wearing, raising, awakening and returning badges, checking client state against
 * the simulated server's player and the requests that were sent. Most tests start from atBadges,
 * which gives one hero and some loose badges, with goods written as `id_count` joined by `|`. A
 * badge leaves the loose list when it is worn and returns to it when its socket lets it go, so the
 * length of that list is the usual measure.
 */
import { expect, test } from 'vitest';
import type { List } from '#engine';
import { BadgeCmd } from '#features/card/badge/BadgeCmd';
import { CardCmd } from '#features/card/CardCmd';
import { changeHero, giveHero, heroesOf, heroKinds, raised } from '../../world/server/game/card/index.ts';
import { powerOf } from '../../world/server/game/format/index.ts';
import { give } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

const [PLAIN_SHIELD, PLAIN_SWORD, RARE_SHIELD, RARE_SWORD, DUST] = [170001, 170002, 170005, 170006, 170009];

/** On the page of badges of a hero who has two sockets open. */
async function atBadges(goods: string) {
  const game = await enterGame({
    level: 100,
    before(player) {
      // Later tests lean on the 130: one lowers the level to 99 and restores it, another finds the
      // hero's row by that number.
      const hero = raised(heroKinds.row(2101), 130, 8);
      giveHero(player, hero.cardid, hero);
      give(player, goods);
    },
  });
  const card = game.managers.cardBagManager.Cards.find(({ Sign }) => Sign === 2101)!;
  game.managers.badgeManager.openCard(card);
  await game.sees('纹章图鉴');
  const wear = async (socket: number, name: string) => {
    await game.tap(`boxGemPos${socket}`);
    await game.within('listBadge').tap(name);
  };
  // `loose` is a function so that each call reads the manager's present list; an array taken here
  // could be out of date after the next answer.
  return { game, card, wear, loose: () => game.managers.badgeManager.badgeBagArr };
}

/** What was used up goes some frames before the level or the star comes. */
function beOnAWeakPhone({ engine, world }: Game): void {
  // Each reading of the stopwatch adds 6 ms, so work that measures its own time soon seems slow,
  // while the date still follows the world's clock.
  let ms = 0;
  engine.setDevice({ stopwatch: () => (ms += 6), date: () => world.time.now() });
}

test('the veteran completes a suit, and client and world agree on what it gives', async () => {
  const game = await enterAsVeteran();
  const card = game.managers.cardBagManager.Cards.find(({ badges }) => badges[0]?.baseId === RARE_SWORD)!;
  game.managers.badgeManager.openCard(card);
  await game.sees('纹章图鉴');
  // Counts the activated steps on the suit page and closes it again, so the same question can be
  // asked before and after a badge is worn.
  const reached = async () => {
    await game.tap('btnSuit');
    const steps = game.texts.filter((text) => text === '已激活').length;
    await game.press('Escape');
    return steps;
  };
  // Both powers are noted before the third socket is filled, because the comparisons below need
  // the old values.
  const [power, teamPower] = [card.Cp, powerOf(game.player!)];
  expect(await reached()).toBe(1);
  expect(['boxGemPos3', 'btnTalent', '纹章'].map((place) => game.hasDot(place))).toEqual([true, true, true]);
  await game.tap('boxGemPos3');
  await game.within('listBadge').tap('长桥纹章·鸦');
  expect(await reached()).toBe(2);
  expect(game.hasDot('boxGemPos3')).toBe(false);
  expect(card.Cp).toBeGreaterThan(power);
  expect(powerOf(game.player!)).toBeGreaterThan(teamPower);
  // Growth alone would also pass if one side counted the suit wrongly; equality ties the client's
  // sum to the server's.
  expect(game.managers.cardFormatManager.getCP(0)).toBe(powerOf(game.player!));

  // the bag has badges and grimoires for a hero in the crystal too, but nothing calls to him
  const guest = game.managers.cardBagManager.Cards.find(({ OnlyID }) =>
    game.managers.levCrystalManager.isAdded(OnlyID),
  );
  game.managers.badgeManager.openCard(guest!);
  await game.settle();
  expect(['boxGemPos0', 'btnTalent', '纹章'].filter((place) => game.hasDot(place))).toEqual([]);
});

test('a locked socket says when it opens; a badge is changed, taken off, and comes back when its socket closes or its hero is reborn', async () => {
  const { game, card, wear, loose } = await atBadges(`${PLAIN_SWORD}_1|${RARE_SWORD}_1`);
  await game.tap('btnSuit');
  await game.floats('该英雄尚未佩戴纹章');
  await game.tap('boxGemPos2');
  await game.floats('英雄达到10星160级开启');

  await wear(0, '守夜纹章·剑');
  // The dot is lit while the rare sword lies loose, and goes out once the exchange leaves only the
  // plain one.
  expect(game.hasDot('boxGemPos0')).toBe(true);
  await game.tap('boxGemPos0');
  await game.tap('btnChange');
  await game.within('listBadge').tap('长桥纹章·剑');
  expect(game.hasDot('boxGemPos0')).toBe(false);
  expect(loose().map(({ baseId }) => baseId)).toEqual([PLAIN_SWORD]);
  await game.tap('boxGemPos0');
  await game.tap('btnOff');
  expect(loose()).toHaveLength(2);

  // Relies on the hero from atBadges being the last one the player has.
  const hero = heroesOf(game.player!).at(-1)!;
  await wear(0, '长桥纹章·剑');
  // what he only looks at stays on the screen
  await game.tap('btnLib');
  await game.row('listFate', 0).tap();
  // Falling from 130 to 99 closes the socket, so the worn badge joins the other one in the bag,
  // and the open detail page must survive that.
  changeHero(game.player!, hero, { lev: 99 });
  await game.settle();
  expect(game.texts).toContain('纹章详情');
  expect(loose()).toHaveLength(2);
  for (let i = 0; i < 2; i++) await game.press('Escape');
  changeHero(game.player!, hero, { lev: 130 });
  await game.settle();

  await wear(0, '长桥纹章·剑');
  game.managers.cardReborn.request(CardCmd.REQ_CARD_REBORN, { cardonlyid: Number(card.OnlyID) });
  await game.settle();
  expect(loose()).toHaveLength(2);
  // The list of badges may still have entries after the rebirth; what matters is that none of them
  // carries an onlyId.
  expect(card.badges.some(({ onlyId }) => onlyId)).toBe(false);
});

test('a transfer says beforehand which badges will come back', async () => {
  const { game, wear } = await atBadges(`${RARE_SWORD}_1`);
  await wear(0, '长桥纹章·剑');
  await game.open(game.managers.cardTransfer);
  await game.tap('btnOrigin');
  await game.row('listCard', '130').tap();
  await game.tap('btnConfirm');
  expect((game.find('listItems') as List).array).toContainEqual(expect.objectContaining({ baseId: RARE_SWORD }));
});

test('ticked grades pick just enough for the next level, and rare ones are asked about first', async () => {
  const { game, card, wear, loose } = await atBadges(`${RARE_SWORD}_1|${RARE_SHIELD}_1|${PLAIN_SHIELD}_1|${DUST}_5`);
  await wear(0, '长桥纹章·剑');
  await game.tap('boxGemPos0');
  await game.tap('btnUpLevel');
  await game.tap('btnDevour');
  await game.floats('请先选择材料');

  await game.tap('红色');
  await game.sees('红色纹章');
  await game.tap('取 消');
  // Refusing the question must leave nothing chosen, so the sum is still zero.
  expect(game.read('htmlVal')).toBe('0+0/400');
  await game.tap('材料');
  // One dust is worth 200, so two of the five reach 400 and the other three stay unchosen.
  expect([game.read('htmlVal'), game.read('labLev2')]).toEqual(['0+400/400', '2']);
  await game.row('listGems', '守夜纹章·盾').tap();
  beOnAWeakPhone(game);
  // Not awaited on purpose: the second tap follows while the first is still being handled, and
  // only one request may go out.
  game.tap('btnDevour');
  await game.tap('btnDevour');
  expect(game.sentOf(BadgeCmd.REQ_DADGE_UPLEVEL)).toHaveLength(1);
  // Two dusts at 200 and the plain shield, added by hand, at 120 make 520.
  expect(card.badges[0]!.expVal).toBe(520);
  expect(loose().map(({ baseId }) => baseId)).toEqual([RARE_SHIELD, DUST, DUST, DUST]);
  // the tick stays, and all that is left falls short
  expect(game.read('htmlVal')).toBe('520+600/1300');
});

test('awakening takes plain copies before awakened ones, and never fewer than it needs', async () => {
  const { game, card, loose } = await atBadges(`${RARE_SWORD}_4`);
  const [awakened, eaten] = loose();
  // Four copies become one awakened and two plain ones; the request goes straight to the manager,
  // without the page.
  game.managers.badgeManager.request(BadgeCmd.REQ_DADGE_UPSTAR, { onlyId: awakened!.onlyId, parms: [eaten!.onlyId] });
  await game.settle();
  game.managers.badgeManager.request(BadgeCmd.REQ_DADGE_WEAR, {
    newOnlyId: loose()[1]!.onlyId,
    cardOnlyId: Number(card.OnlyID),
  });
  await game.settle();
  await game.tap('boxGemPos0');
  await game.tap('btnAwk');
  await game.tap('btnSure');
  expect(card.badges[0]!.starVal).toBe(1);
  // The plain copy was eaten and the awakened one spared.
  expect(loose()).toMatchObject([{ onlyId: awakened!.onlyId, starVal: 1 }]);
  await game.tap('btnSure');
  await game.floats('长桥纹章·剑不足');
  // One is the direct request above, the other the first tap on the button; the tap that was
  // refused sent nothing.
  expect(game.sentOf(BadgeCmd.REQ_DADGE_UPSTAR)).toHaveLength(2);
});

test('who taps on, also between the two halves of an answer, awakens a badge once, and finds the copies for its next star chosen', async () => {
  const { game, card, wear } = await atBadges(`${RARE_SWORD}_4`);
  await wear(0, '长桥纹章·剑');
  await game.tap('boxGemPos0');
  await game.tap('btnAwk');
  const button = game.find('btnSure');
  const tapAgain = () => game.engine.tap(button, { isImpatient: true });
  // Tapping from inside both notices hits the moment when one half of the answer has arrived and
  // the other has not.
  game.managers.badgeManager.listen([CardCmd.CARD_REFRESH, BadgeCmd.RET_DADGE_BAG_DELETE], tapAgain);
  beOnAWeakPhone(game);
  await game.tap('btnSure');
  expect(game.sentOf(BadgeCmd.REQ_DADGE_UPSTAR)).toHaveLength(1);
  expect(card.badges[0]!.starVal).toBe(1);
  // Of four copies one is worn and one was eaten, which leaves exactly the two that the next star
  // takes.
  expect([game.read('labHas'), game.read('count')]).toEqual(['2', '/2']);
});

test('what was used up while the line was gone is not in the bag afterwards', async () => {
  const { game, loose } = await atBadges(`${PLAIN_SWORD}_1|${DUST}_3`);
  const [sword, dust] = loose();
  // The page stacks the three dusts into one entry, whereas the loose list holds each of them
  // separately, four in all.
  expect(game.managers.badgeManager.showBag.map(({ dwCount }) => dwCount)).toEqual([1, 3]);
  const { faults } = game.world.game;
  // The server still uses up the dust, but the client hears nothing of it and goes on listing
  // four.
  faults.silent = true;
  game.managers.badgeManager.request(BadgeCmd.REQ_DADGE_UPLEVEL, { onlyId: sword!.onlyId, parms: [dust!.onlyId] });
  await game.settle();
  faults.silent = false;
  expect(loose()).toHaveLength(4);
  // Coming back after a lost line brings the bag afresh, so the dust that was eaten in silence
  // drops out.
  await game.loseLine();
  expect(loose()).toHaveLength(3);
});

test('a badge that was raised before is the last of its kind that a ticked grade devours', async () => {
  const { game, wear, loose } = await atBadges(`${RARE_SWORD}_1|${PLAIN_SHIELD}_3`);
  await wear(0, '长桥纹章·剑');
  const [raisedOne, ...plainOnes] = loose();
  // Set directly on the client's object, and on the first of the three shields, so that the order
  // of the bag alone would offer it first.
  raisedOne!.expVal = 300;
  await game.tap('boxGemPos0');
  await game.tap('btnUpLevel');
  const offered = (game.find('listGems') as List).array as { item: unknown }[];
  expect(offered.map(({ item }) => item)).toEqual([...plainOnes, raisedOne]);
});
