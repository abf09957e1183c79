/*
 * Takes equipment through dressing, forging, inheriting, resolving and the smithy, by tapping the
 * client's pages and comparing them with the server's state. enterWith makes a player with given
 * pieces on his heroes and in his bag; openPage and openGlory then lead to the first hero's pages.
 * Power is looked at from two sides, the label that the client shows and the figure that the
 * server works out, and the two must agree. Tests of slow answers set faults.delay and tap without
 * awaiting, so that the taps overlap.
 */
import { expect, test } from 'vitest';
import { EquipSynCmd } from '#features/equip/EquipSynCmd';
import type { Gear } from '#features/equip/gearRules';
import { RDType } from '#features/redDot/RDType';
import { bagOf, heldOf } from '../../world/server/game/bag.ts';
import { changeHero, heroesOf, ownedBy, strengthOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { putBack, recordOf } from '../../world/server/game/equip/pieces.ts';
import { Coin, countOf, give, type Player } from '../../world/server/game/kit/index.ts';
import { guestsOf, topHeroesOf } from '../../world/server/game/levCrystal/state.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';

type Game = Awaited<ReturnType<typeof enterGame>>;

/**
 * Ids run by suit: the first id of a suit plus 0 to 3 gives its four pieces. COAT is thus the
 * second piece of the suit that HARPOON begins.
 */
const [DAGGER, CLEAVER, HARPOON, COAT, BEAK] = [110010, 110020, 110030, 110031, 110070];
const [WICK_BLADE, WICK_NECKLACE, DUSK_BLADE, LASTING_BLADE] = [120014, 120015, 120024, 120034];
const [STONE, INGOT, INK, ESSENCE, WICK_FRAGMENT] = [300007, 300008, 300009, 125010, 125001];
/**
 * The items of an Outfit are spread over these, so { [DAGGER]: 11 } replaces the 0 given here,
 * while the rest stays as it is.
 */
const RICH = { [Coin.GOLD]: 9_000_000, [STONE]: 900, [INGOT]: 900, [INK]: 900, [ESSENCE]: 900, [DAGGER]: 0, 110011: 0 };

/**
 * Takes the next id from the player's bag for every record and moves the counter on, so pieces
 * made here do not share an id with one another.
 */
const records = (player: Player, pieces: Gear[]) => pieces.map((gear) => recordOf(bagOf(player).next++, gear));

/**
 * Index i of `worn` dresses hero i. An empty inner list leaves that hero bare, while heroes beyond
 * the end of the list are not touched. The list must not be longer than the number of his heroes.
 */
interface Outfit {
  /** Of his first heroes; the first of all stands first in his bag. */
  worn?: Gear[][];
  spare?: Gear[];
  level?: number;
  items?: Record<number, number>;
}

const enterWith = ({ worn = [], spare = [], level = 100, items }: Outfit) =>
  enterGame({
    level,
    items: { ...RICH, ...items },
    // Changes the server's player directly. Worn pieces get their ids before the spare ones do.
    before(player) {
      for (const [i, pieces] of worn.entries())
        changeHero(player, heroesOf(player)[i]!, { equips: records(player, pieces) });
      for (const piece of records(player, spare)) putBack(player, piece);
    },
  });

async function openPage(game: Game, ...taps: string[]): Promise<Game> {
  await game.tap('btnCard');
  await game.pass(500);
  await game.row('listPar', 0).tap();
  // Further taps follow in the order given, so a test can go straight on into a slot and its
  // window, as with 'EquipBox0', 'btnInter'.
  for (const target of ['btnEquip', ...taps]) await game.tap(target);
  return game;
}

async function openGlory(outfit: Outfit): Promise<Game> {
  const game = await openPage(await enterWith(outfit), '荣耀装备');
  await game.row('listLeft', 0).tap();
  return game;
}

async function openInBag(game: Game, tab: string): Promise<void> {
  await game.tap('btnBag');
  await game.tap(tab);
  await game.pass(700);
  // Takes whatever comes first under the tab, so a test has to fill the bag in such a way that
  // this is the piece it means.
  await game.row('listItems', 0).tap();
}

/**
 * Looks the hero up anew at each call: the id is the one that the client's card page is on, the
 * record is the server's. After btnNext it therefore gives another hero.
 */
const hero = (game: Game) =>
  heroesOf(game.player!).find(({ cardonlyid }) => cardonlyid === game.managers.cardMain.curId)!;
const shownPower = (game: Game) => Number(game.managers.cardMain.view.boxCP.labCP.text);
/**
 * Worked out by the server's own rules from its own records, and so independent of what the client
 * adds up.
 */
const truePower = (game: Game) => strengthOf(hero(game), ownedBy(game.player!)).power;
/** The figures of a list of attributes: those of now, or those after a step. */
const column = (game: Game, list: string, at: number) => game.rows(list).map((texts) => texts[at]);

test('the veteran dresses a hero with one key, and the power that he sees is that which fights', async () => {
  const game = await openPage(await enterAsVeteran());
  const before = shownPower(game);
  // Not awaited, so the second tap falls while the first request is open; a single REQ_TAKE_ALL
  // may go out.
  game.tap('btnAuto');
  await game.tap('btnAuto');
  await game.floats('穿戴成功');
  expect(game.hasDot('普通装备')).toBe(false);
  expect(game.sentOf(EquipSynCmd.REQ_TAKE_ALL)).toHaveLength(1);
  expect(hero(game).equips.map(({ dwBaseID }) => dwBaseID)).toContain(BEAK);
  expect(shownPower(game)).toBeGreaterThan(before);
  expect(shownPower(game)).toBe(truePower(game));

  await game.tap('btnMaster');
  expect(game.read('labNowLevel')).toBe('7');
  await game.tap('btnClose');
  await game.tap('btnDropAll');
  expect(shownPower(game)).toBe(truePower(game));
  // Everything is back in the bag now, so the dots call for him again.
  expect([game.hasDot('btnAuto'), game.hasDot('普通装备')]).toEqual([true, true]);
});

test('a better piece takes over what the old one was forged to, and one that was forged further keeps its own levels', async () => {
  const worn = [[{ dwBaseID: CLEAVER, swlev: 30, swhislev: 2 }]];
  const game = await openPage(await enterWith({ worn, spare: [{ dwBaseID: HARPOON, swlev: 4 }] }));
  const before = shownPower(game);
  await game.tap('btnAuto');
  // The two pieces exchange their levels: the harpoon gets 30 and 2, and the cleaver is left with
  // the harpoon's former 4 and 0.
  expect(hero(game).equips).toMatchObject([{ dwBaseID: HARPOON, swlev: 30, swhislev: 2 }]);
  expect(heldOf(game.player!, CLEAVER)[0]!.grown).toMatchObject({ swlev: 4, swhislev: 0 });
  expect(shownPower(game)).toBeGreaterThan(before);
  expect(shownPower(game)).toBe(truePower(game));

  // With 40 this one is ahead of the 30 that is worn, so nothing changes hands and both pieces
  // keep their levels.
  putBack(game.player!, recordOf(bagOf(game.player!).next++, { dwBaseID: BEAK, swlev: 40 }));
  await game.settle();
  await game.tap('btnAuto');
  expect(hero(game).equips).toMatchObject([{ dwBaseID: BEAK, swlev: 40 }]);
  expect(heldOf(game.player!, HARPOON)[0]!.grown).toMatchObject({ swlev: 30, swhislev: 2 });
});

test('who dresses his heroes faster than the server answers gives each of them pieces of his own', async () => {
  const game = await openPage(
    await enterWith({ worn: [[], []], spare: [{ dwBaseID: HARPOON }, { dwBaseID: CLEAVER }] }),
  );
  // The taps come 300 ms apart, so the second btnAuto falls at 600 ms, before the first answer at
  // 800. The client must know by itself that the harpoon is spoken for.
  game.world.game.faults.delay = 800;
  for (const target of ['btnAuto', 'btnNext', 'btnAuto']) {
    game.tap(target);
    await game.pass(300);
  }
  await game.pass(1500);
  const worn = heroesOf(game.player!).map(({ equips }) => equips[0]?.dwBaseID);
  expect(worn.slice(0, 2)).toEqual([HARPOON, CLEAVER]);
});

test('what is put on or taken off by hand is on its way for the one key, too, and for the next hero', async () => {
  const spare = [HARPOON, CLEAVER, COAT].map((dwBaseID) => ({ dwBaseID }));
  const game = await openPage(await enterWith({ worn: [[], []], spare }), 'EquipBox0');
  game.world.game.faults.delay = 1500;
  // Put on by hand and still unanswered when btnAuto follows. The one key may then add the coat to
  // this hero, but must not give the harpoon to the next.
  game.row('listEquip', 0).tap('穿 戴');
  for (const target of ['btnAuto', 'btnNext', 'btnAuto']) {
    await game.pass(300);
    game.tap(target);
  }
  await game.pass(3000);
  const worn = () => heroesOf(game.player!).map(({ equips }) => equips.map(({ dwBaseID }) => dwBaseID));
  expect(worn().slice(0, 2)).toEqual([[HARPOON, COAT], [CLEAVER]]);
  // btnDropAll follows while the answer to btnOff is still out. Together they must leave the first
  // hero bare and the second as he was.
  for (const target of ['btnLast', 'EquipBox0', 'btnOff', 'btnDropAll']) {
    game.tap(target);
    await game.pass(500);
  }
  await game.pass(3000);
  expect(worn().slice(0, 2)).toEqual([[], [CLEAVER]]);
});

test('who looks into a slot while one key fills it anew sees the piece that is worn by then, and forges no other', async () => {
  const worn = [[{ dwBaseID: CLEAVER, swlev: 30, swhislev: 2 }]];
  const game = await openPage(await enterWith({ worn, spare: [{ dwBaseID: HARPOON, swlev: 4 }] }));
  // The three taps and their pauses take 1200 ms, so the old cleaver is still on show when the
  // window is first read. The answer then puts the harpoon in its place.
  game.world.game.faults.delay = 1500;
  for (const target of ['btnAuto', 'EquipBox0', 'btnInter']) {
    game.tap(target);
    await game.pass(400);
  }
  await game.sees('巷口柴刀');
  await game.floats('穿戴成功');
  await game.sees('潮廊鱼叉');
  await game.press('Escape');
  // Still +30: opening the window during the change has raised nothing.
  expect(game.within('zhuangbei5').texts).toEqual(expect.arrayContaining(['+30', '潮廊鱼叉']));
});

test('a better glory piece takes over strengthening and inscription, and each keeps its own level', async () => {
  const worn = [[{ dwBaseID: WICK_BLADE, glorystrengthenlv: 20, gloryglyphlv: 20, gloryupgradelv: 100 }]];
  const game = await openPage(await enterWith({ worn, spare: [{ dwBaseID: DUSK_BLADE }] }), '荣耀装备');
  const before = shownPower(game);
  await game.tap('btnGrolyAuto');
  const passed = { glorystrengthenlv: 20, gloryglyphlv: 20 };
  // Strengthening and inscription move over, but gloryupgradelv does not: the new blade has its
  // own 90, and the old one keeps its 100 in the bag.
  expect(hero(game).equips).toMatchObject([{ dwBaseID: DUSK_BLADE, gloryupgradelv: 90, ...passed }]);
  const left = { glorystrengthenlv: 0, gloryglyphlv: 0, gloryupgradelv: 100 };
  expect(heldOf(game.player!, WICK_BLADE)[0]!.grown).toMatchObject(left);
  expect(shownPower(game)).toBeGreaterThan(before);
  expect(shownPower(game)).toBe(truePower(game));
});

test('two halves of suits work side by side, and the page shows both', async () => {
  // Slots 0 and 1 come from one suit, slots 2 and 3 from another, which makes two pairs.
  const worn = [[CLEAVER, CLEAVER + 1, HARPOON + 2, HARPOON + 3].map((dwBaseID) => ({ dwBaseID }))];
  const game = await openPage(await enterWith({ worn }));
  expect(column(game, 'listSuit', 0)).toEqual(['巷口装2件套  生命加成：4.0%', '潮廊装2件套  防御加成：5.0%']);
});

test('one key leaves a suit alone that is worth more than a better piece, until there are enough of those', async () => {
  // He wears a full suit of four and has one piece of a better suit in the bag. The other three
  // are added later.
  const [tower, crow] = [110050, BEAK].map((first) => [0, 1, 2, 3].map((slot) => ({ dwBaseID: first + slot })));
  const game = await openPage(await enterWith({ worn: [tower!], spare: crow!.slice(3) }));
  changeHero(game.player!, hero(game), { cardid: 210113, lev: 250, insqua: 6 });
  await game.settle();
  // The button offers to take everything off, which means that one key has nothing to put on: a
  // single better piece does not make up for the broken suit.
  expect(game.texts).toContain('一键卸下');

  const before = shownPower(game);
  for (const piece of records(game.player!, crow!.slice(0, 3))) putBack(game.player!, piece);
  await game.settle();
  await game.tap('btnAuto');
  expect(hero(game).equips).toHaveLength(4);
  // With four pieces of the new suit, both its bonus for two and its bonus for four are listed.
  expect(column(game, 'listSuit', 0)).toEqual(['2件套  攻击加成：12.0%', '4件套  暴击伤害：20.0%']);
  expect(shownPower(game)).toBeGreaterThan(before);
});

test('of three better pieces one key takes the two that leave a hero half of his suit', async () => {
  const worn = [0, 1, 2, 3].map((slot) => ({ dwBaseID: DAGGER + slot }));
  const spare = [0, 1, 3].map((slot) => ({ dwBaseID: CLEAVER + slot }));
  const game = await openPage(await enterWith({ worn: [worn], spare }));
  changeHero(game.player!, hero(game), { cardid: 210113, lev: 250, insqua: 6 });
  await game.settle();
  const before = shownPower(game);
  await game.tap('btnAuto');
  const kinds = hero(game).equips.map(({ dwBaseID }) => dwBaseID);
  // Taking all three would leave one old piece without a partner. With two exchanged there is a
  // pair from each suit, and both pairs bring their bonus. The ids have equal length, so the plain
  // sort puts them in numeric order.
  expect(kinds.sort()).toEqual([DAGGER + 2, DAGGER + 3, CLEAVER, CLEAVER + 1]);
  expect(shownPower(game)).toBeGreaterThan(before);
});

test('of two equal pieces one key puts on the one that was raised', async () => {
  // The raised piece stands in the middle, so neither the first nor the last one found would pass.
  const spare = [{ dwBaseID: HARPOON }, { dwBaseID: HARPOON, swlev: 30 }, { dwBaseID: HARPOON, swlev: 4 }];
  const game = await openPage(await enterWith({ worn: [[]], spare }), 'btnAuto');
  expect(hero(game).equips).toMatchObject([{ dwBaseID: HARPOON, swlev: 30 }]);
});

test('one key passes over a glory piece above his level, and the server refuses it when he picks it', async () => {
  const game = await openPage(
    await enterWith({ level: 85, spare: [{ dwBaseID: WICK_BLADE }, { dwBaseID: LASTING_BLADE }] }),
    '荣耀装备',
  );
  await game.row('listLeft', 0).tap();
  await game.pass(300);
  // The list lets him pick the piece; it is the server that turns it down.
  await game.row('listEquip', '长明之锋').tap('use');
  await game.floats('等级不足');
  await game.tap('btnGrolyAuto');
  expect(hero(game).equips).toMatchObject([{ dwBaseID: WICK_BLADE, gloryupgradelv: 80 }]);
  // The blade above his level does not count as better, so the button has nothing more to put on.
  expect(game.texts).toContain('一键卸下');
});

test('masters begin to count at the level that opens them, for client and world alike', async () => {
  const suit = [0, 1, 2, 3].map((slot) => ({ dwBaseID: DAGGER + slot }));
  const game = await openPage(await enterWith({ level: 49, worn: [suit] }));
  const before = shownPower(game);
  // Enough experience to lift him past the level that opens the masters. No piece is touched in
  // between.
  give(game.player!, [Coin.EXP, 400_000]);
  await game.pass(500);
  expect(shownPower(game)).toBeGreaterThan(before);
  expect(shownPower(game)).toBe(truePower(game));
});

test('ten levels at once end at his own level, and cost and give what was shown', async () => {
  const game = await openPage(
    await enterWith({ level: 45, worn: [[{ dwBaseID: HARPOON, swlev: 38 }]] }),
    'EquipBox0',
    'btnInter',
    'checkSkip',
  );
  // The preview and the price are read before the tap, because the window shows new figures
  // afterwards.
  const promised = column(game, 'listAttr', 2);
  // The last text of the cost row begins with a sign before the number, which slice(1) takes off.
  const stones = Number(game.rows('listCost')[0]!.at(-1)!.slice(1));
  await game.tap('btnUp');
  // Ten levels from 38 would be 48, but his own level stops the piece at 45.
  expect(hero(game).equips[0]!.swlev).toBe(45);
  expect(game.bag[STONE]).toBe(900 - stones);
  expect(column(game, 'listAttr', 1)).toEqual(promised);
  await game.tap('btnUp');
  await game.floats('玩家等级需达到46级');
  // The second tap was refused by the client itself, as no further request was sent.
  expect(game.sentOf(EquipSynCmd.REQ_INTEN)).toHaveLength(1);
});

test('the window of awakening closes at the top, and the tip follows', async () => {
  const game = await openPage(
    await enterWith({ worn: [[{ dwBaseID: HARPOON, swhislev: 9 }]] }),
    'EquipBox0',
    'btnWake',
    'btnUp',
  );
  expect(game.texts).toContain('10觉');
  // Blanks are removed before the comparison, since button texts may be spaced out, as '卸 下' is
  // elsewhere.
  expect(game.texts.map((text) => text.replace(/\s/g, ''))).not.toContain('觉醒');
});

test('an heir gets the attributes that were promised, and a rebirth gives back what it listed', async () => {
  const worn = [[{ dwBaseID: DAGGER, swlev: 20, swhislev: 2 }], [{ dwBaseID: BEAK, swlev: 3 }]];
  // The first btnInherit opens the window. The second is tapped with no heir chosen and brings up
  // the refusal.
  const game = await openPage(await enterWith({ worn }), 'EquipBox0', 'btnInherit', 'btnInherit');
  await game.floats('请先选择');
  await game.tap('btnSelectInherit');
  expect(game.rows('listInherit')).toHaveLength(1);
  // The preview counts the levels as if they were already on the heir: 1.6 × 320 is 512, and with
  // 1411 that makes 1923.
  await game.tap('go');
  // 1411 of its own, and 1.6 times what the levels give
  expect(column(game, 'listNextBaseAttr', 1)).toEqual([String(1411 + 1.6 * (160 + 160)), '128']);
  await game.tap('btnInherit');
  // The levels are exchanged, not copied: the dagger now has 3, the heir 20. The third hero wears
  // nothing.
  expect(heroesOf(game.player!).map(({ equips }) => equips[0]?.swlev)).toEqual([3, 20, undefined]);

  for (const target of ['EquipBox0', 'btnInherit', '重生', 'btnReborn']) await game.tap(target);
  expect(await game.obtained()).toEqual(['装备强化石×12', '金币×3280']);
  expect(hero(game).equips[0]!.swlev).toBe(0);
});

test('the smithy makes single pieces of plain ones only, and a chain gives what it showed', async () => {
  const game = await enterWith({ items: { [DAGGER]: 11 }, spare: [{ dwBaseID: DAGGER, swlev: 2 }] });
  await game.open(game.managers.equipSyn);
  await game.pass(300);
  // The raised dagger is left out of the count. 11 plain ones make three pieces at three each,
  // with two left over.
  expect([game.read('labProgress'), game.read('labCount')]).toEqual(['11/3', '3']);
  for (const target of ['btnDecrease', 'btnDecrease']) await game.tap(target);
  // A change in his wealth that has nothing to do with the choice must not set the count back.
  give(game.player!, [Coin.GOLD, 1]);
  await game.settle();
  expect(game.read('labCount')).toBe('1');
  await game.tap('btnCom');
  expect(await game.obtained()).toEqual(['巷口柴刀']);
  expect(game.read('labCount')).toBe('1');
  // The raised dagger was not used up for the single piece.
  expect(heldOf(game.player!, DAGGER).filter(({ grown }) => grown?.swlev)).toHaveLength(1);

  // some of the 12 daggers come while he is asked. With a cleaver they are 5 cleavers, of which 3 become a harpoon
  await game.tap('btnAll');
  // Eight plain daggers, the raised one and these three make 12, and thus four cleavers to go with
  // the one he has. The list that is already open must follow.
  give(game.player!, [DAGGER, 3]);
  await game.settle();
  expect(game.rows('listItems').map((texts) => texts.at(-1))).toEqual(['巷口柴刀', '潮廊鱼叉']);
  expect(game.read('labGold')).toBe('16000');
  await game.tap('btnSure');
  await game.obtained();
  // Three of the five cleavers went into the harpoon, so two remain. The stones rise by the 7 that
  // were in the raised dagger.
  expect([DAGGER, CLEAVER, HARPOON, STONE].map((id) => game.bag[id] ?? 0)).toEqual([0, 2, 1, 907]);
  // Two cleavers and one harpoon are left, and neither is enough for a next piece.
  await game.tap('btnAll');
  await game.floats('当前没有可合成的装备');
});

test("the smithy's dot in the city calls once a day", async () => {
  const game = await enterWith({ items: { [DAGGER]: 3 } });
  const { RDBinder } = await import('#features/redDot/RDBinder');
  const isLit = () => RDBinder.tipType(RDType.COMBINE);
  expect(isLit()).toBe(true);
  // Having looked into the smithy puts the dot out for the day, and coming back after a lost line
  // must not light it again.
  await game.open(game.managers.equipSyn);
  await game.tap('btnClose');
  await game.loseLine();
  expect(isLit()).toBe(false);
  // on a weak phone the managers hear of the new day one after the other
  let ms = 0;
  // Every reading of this stopwatch gains 6 ms, so work that is measured by it seems slow and gets
  // spread out, though the test itself does not wait.
  game.engine.setDevice({ stopwatch: () => (ms += 6), date: () => game.world.time.now() });
  await game.nextDay();
  expect(isLit()).toBe(true);
});

test('a glory piece goes through all its tabs, and each preview is what it then has', async () => {
  const game = await openGlory({ worn: [[{ dwBaseID: WICK_BLADE, glorystrengthenlv: 4, gloryglyphlv: 3 }]] });
  expect(game.hasDot('btnTabStrengthen')).toBe(true);
  await game.tap('btnTabStrengthen');
  // What the preview promises is kept here and compared with the column for now once the step is
  // done.
  const strengthened = column(game, 'listAttr', 2);
  expect(column(game, 'listAttr', 1)).toContain('0.0%');
  await game.tap('btnStrengthen');
  await game.floats('强化成功');
  expect(column(game, 'listAttr', 1)).toEqual(strengthened);

  await game.tap('btnTabInscription');
  const { view } = game.managers.gloryInscriptionManager;
  // A stage is lit when its mask is hidden, so this counts the boxes without one.
  const lit = () =>
    [view.box0, view.box1, view.box2, view.box3, view.box4].filter(({ maskImg }) => !maskImg.visible).length;
  await game.tap('btnStrengthen');
  // The piece came with three stages. The fourth box lights up a moment after the tap, not at
  // once.
  expect(lit()).toBe(3);
  await game.pass(800);
  expect(lit()).toBe(4);
  await game.tap('btnStrengthen');
  expect([lit(), view.listNowStar.Star]).toEqual([5, 0]);
  await game.tap('btnStrengthen');
  await game.pass(800);
  // Five lit boxes are a full row; the sixth stage turns them into one star and the row starts out
  // empty.
  expect([lit(), view.listNowStar.Star]).toEqual([0, 1]);

  await game.tap('btnTabUpgrade');
  const upgraded = ['listNextBaseAttr', 'listNextStrAttr', 'listNextInscriptionAttr'].map((list) => game.rows(list));
  await game.tap('btnStrengthen');
  expect(['listNowBaseAttr', 'listNowStrAttr', 'listNowInscripotionAttr'].map((list) => game.rows(list))).toEqual(
    upgraded,
  );
  expect(shownPower(game)).toBe(truePower(game));
  // This is the second upgrade and goes through. The tap after it meets the limit set by his own
  // level, and so the upgrade tab loses its dot.
  await game.tap('btnStrengthen');
  await game.tap('btnStrengthen');
  await game.floats('玩家等级不足，无法升级');
  expect(['btnTabStrengthen', 'btnTabUpgrade'].map((tab) => game.hasDot(tab))).toEqual([true, false]);

  // each upgrade also raises what a stage brings, by a tenth of the 16 that it began with
  await game.tap('btnTabInscription');
  // Two upgrades were made: 16 + 2 × 1.6 is 19.2, shown as 19.
  expect(view.box0.labDesc.text).toBe('攻击+19');
});

test('glory passes to an heir that keeps its own level; a refusal leaves the window open', async () => {
  const game = await openGlory({
    worn: [[{ dwBaseID: WICK_BLADE, glorystrengthenlv: 6, gloryglyphlv: 7 }]],
    spare: [{ dwBaseID: DUSK_BLADE }],
  });
  for (const target of ['btnInherit', 'btnInherit']) await game.tap(target);
  await game.floats('请先选择');
  await game.tap('btnSelectInherit');
  expect(game.rows('listInherit')).toHaveLength(1);
  await game.tap('go');
  // Not awaited, so that the next tap falls while the inheritance is being carried out.
  game.tap('btnInherit');
  await game.tap('btnSelectInherit'); // it goes with the window that it chooses for
  expect(heldOf(game.player!, DUSK_BLADE)[0]!.grown).toMatchObject({
    glorystrengthenlv: 6,
    gloryglyphlv: 7,
    gloryupgradelv: 90,
  });
  // The heir lies in the bag with all that it took over and now beats the worn blade, which is
  // what the dot says.
  expect(game.hasDot('btnWaer')).toBe(true);
  await game.tap('btnWaer');
  await game.row('listEquip', 0).tap('use');
  expect(game.hasDot('btnWaer')).toBe(false);
  await game.tap('btnDrop');
  await game.sees('这里还没有荣耀装备');
});

test('a rebirth that is told late closes no window that was opened since', async () => {
  const worn = [[{ dwBaseID: WICK_BLADE, glorystrengthenlv: 6 }, { dwBaseID: WICK_NECKLACE }]];
  const game = await openGlory({ worn });
  for (const target of ['btnInherit', '重生']) await game.tap(target);
  game.world.game.faults.delay = 1000;
  // The answer is a second late. By then he has closed this window and opened it anew, and the
  // late answer must not close the new one.
  game.tap('btnReborn');
  await game.pass(300);
  game.press('Escape');
  await game.pass(300);
  game.tap('btnInherit');
  await game.pass(1500);
  await game.obtained();
  await game.sees('荣耀重铸');
});

test('the piece that fills an empty slot is the one that the frame then shows', async () => {
  const game = await openGlory({ worn: [[{ dwBaseID: WICK_BLADE }, { dwBaseID: WICK_NECKLACE }]] });
  const shown = () => game.managers.gloryOptionMain.selectEquip?.dwBaseID;
  await game.tap('btnDrop');
  // With the blade gone the frame moves on to the next piece that is still worn.
  expect(shown()).toBe(WICK_NECKLACE);
  await game.row('listSlots', 0).tap();
  await game.row('listEquip', 0).tap('use');
  expect(shown()).toBe(WICK_BLADE);
});

test('who turns the heroes faster than they are drawn stops at the last of them', async () => {
  const game = await openGlory({ worn: [[{ dwBaseID: WICK_BLADE }]] });
  const frame = game.managers.gloryOptionMain;
  // One tap for each hero is one more than there are steps to the last, and none of them waits for
  // the page to be drawn.
  for (const _ of heroesOf(game.player!)) game.tap('btnNext');
  await game.settle();
  expect([frame.card.Next, frame.view.btnNext.visible, frame.view.btnLast.visible]).toEqual([undefined, false, true]);
});

test("another player's glory is only looked at", async () => {
  const game = await enterWith({ spare: [{ dwBaseID: LASTING_BLADE }] });
  const { Card } = await import('#features/card/cardBase/Card');
  const frame = game.managers.gloryOptionMain;
  // This card is built on the spot and is none of his heroes. Opened with `true`, the frame shows
  // its pieces but offers no change.
  frame.open(new Card({ cardid: 210105, equips: [recordOf(1, { dwBaseID: WICK_BLADE })] }), 0, true);
  await game.sees('荣耀武器');
  // A blade that one of his own heroes could use must light no dot on a stranger's page.
  give(game.player!, [DUSK_BLADE, 1]);
  await game.settle();
  const { btnTabStrengthen, imgReplaceTip, imgStrTip, listSlots } = frame.view;
  expect(btnTabStrengthen.disabled).toBe(true);
  const dots = [imgReplaceTip, imgStrTip, ...listSlots.cells.map((cell) => cell.getChild('tip')!)];
  expect(dots.filter(({ visible }) => visible)).toHaveLength(0);
  await game.seesNo('卸 下');
  await game.row('listSlots', 1).tap();
  await game.seesNo('选择装备');
});

test('what the crystal lends is marked, shows its lender, and never calls for him', async () => {
  const game = await enterAsVeteran();
  // The first guest of the crystal whose wish holds equipment; such a guest must exist for the
  // veteran.
  const { id } = guestsOf(game.player!).find(({ wish }) => wish.equips.length)!;
  const card = game.managers.cardBagManager.CardDic.get(id)!;
  const page = game.managers.equipManager;
  page.openCard(card);
  await game.sees('普通装备');
  expect(page.checkTip(card)).toBe(false);
  expect(page.view.EquipBox0.crystal.visible).toBe(true);
  await game.seesNo('一键卸下');

  await game.tap('荣耀装备');
  await game.row('listLeft', 0).tap();
  const { boxCard, btnTabStrengthen } = game.managers.gloryOptionMain.view;
  const { i64ItemID } = game.managers.gloryOptionMain.selectEquip!;
  // The lender is found by the id of the piece: the one shown on the guest is the same that a top
  // hero wears.
  const lender = topHeroesOf(game.player!).find(({ equips }) => equips.some((one) => one.i64ItemID === i64ItemID))!;
  expect([boxCard.card!.OnlyID, btnTabStrengthen.visible]).toEqual([lender.cardonlyid, false]);
});

test('whoever has nothing lent by the crystal says why nothing can be put on', async () => {
  const game = await enterAsVeteran();
  const { id } = guestsOf(game.player!).find(({ wish }) => !wish.equips.length && !wish.gemstones.length)!;
  game.managers.equipManager.openCard(game.managers.cardBagManager.CardDic.get(id)!);
  await game.sees('普通装备');
  // All four pages must give the same reason when one of their slots is tapped.
  for (const [page, slot] of [
    ['装备', 'EquipBox0'],
    ['宝石', 'box0'],
    ['神魂', 'box1'],
    ['天赋', 'boxRune0'],
  ] as const) {
    await game.tap(page);
    await game.tap(slot);
    await game.floats('共鸣水晶中的英雄按培养方案穿戴');
  }
});

test('resolving gives the sum that it showed, and a filter drops what was chosen', async () => {
  const game = await enterWith({
    spare: [{ dwBaseID: WICK_BLADE, glorystrengthenlv: 1 }, { dwBaseID: WICK_BLADE }, { dwBaseID: DUSK_BLADE }],
  });
  await openInBag(game, '装备');
  // The first blade was chosen on entering; setting the filter to '一阶' has to empty the choice
  // again.
  for (const target of ['btnResolve', 'btnChoose', '一阶']) await game.tap(target);
  expect(game.rows('listResolve')).toEqual([]);
  for (const target of ['btnResolveAll', 'btnResolve']) await game.tap(target);
  // Two blades at 20 essence each make 40. The ingots and the gold come from the one that was
  // strengthened. The third blade is not covered by the filter and stays.
  expect(await game.obtained()).toEqual(['荣耀精华×40', '精炼锭×6', '金币×10000']);
  expect([game.bag[WICK_BLADE] ?? 0, game.bag[DUSK_BLADE]]).toEqual([0, 1]);
  await game.seesNo('装备详情');
});

test('a worn glory piece is resolved only after a question', async () => {
  const game = await openGlory({ worn: [[{ dwBaseID: WICK_BLADE }]] });
  for (const target of ['btnInherit', '分解', 'btnResolve']) await game.tap(target);
  await game.sees('有1件装备正在穿戴');
  // Nothing may be taken from the hero before he has agreed.
  expect(heroesOf(game.player!)[0]!.equips).toHaveLength(1);
  await game.tap('确 定');
  expect(await game.obtained()).toEqual(['荣耀精华×20']);
});

test('fragments become the piece that was chosen, for as long as they last, and again once there are new ones', async () => {
  const game = await enterWith({ items: { [WICK_FRAGMENT]: 50 } });
  await openInBag(game, '特殊');
  await game.tap('btnUse');
  await game.row('listFragment', '灯芯项链').tap('cnt');
  await game.tap('btnStrengthen');
  // One piece costs 50 fragments, so this uses up all he had and the next tap is refused.
  expect(await game.obtained()).toEqual(['灯芯项链']);
  expect(game.rows('listFragment')[1]).toContain('拥有数量：1');
  await game.tap('btnStrengthen');
  await game.floats('碎片不足');
  give(game.player!, [WICK_FRAGMENT, 70]);
  await game.settle();
  await game.tap('btnStrengthen');
  expect(await game.obtained()).toEqual(['灯芯项链']);
  // Of the 70 new fragments 50 went into the second necklace.
  expect(game.bag[WICK_FRAGMENT]).toBe(20);
});

test('a raised piece is sold only after a warning, and gives its stones back', async () => {
  const game = await enterWith({ spare: [{ dwBaseID: DAGGER, swlev: 2 }] });
  await openInBag(game, '装备');
  await game.tap('btnResolve');
  await game.sees('该装备已强化或觉醒');
  // He agrees to the warning first; btnResolve then carries out the sale.
  for (const target of ['确 定', 'btnResolve']) await game.tap(target);
  expect(await game.obtained()).toEqual(['金币×100', '装备强化石×7']);
});

test('the pieces of a hero that is gone are in the bag, once and with their levels', async () => {
  const game = await enterWith({ worn: [[], [], [{ dwBaseID: WICK_BLADE, glorystrengthenlv: 6 }]] });
  const { Wardrobe } = await import('#features/equip/Wardrobe');
  expect(Wardrobe.all()).toHaveLength(1);
  takeHeroes(game.player!, [heroesOf(game.player!)[2]!]);
  await game.settle();
  // A cardOnlyID of 0 marks a piece that no hero wears. The list still has one entry, so the piece
  // was moved and not doubled.
  expect(Wardrobe.all()).toMatchObject([{ cardOnlyID: 0, glorystrengthenlv: 6 }]);
  expect(countOf(game.player!, WICK_BLADE)).toBe(1);
});
