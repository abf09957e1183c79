/*
 * Tests what is done with heroes at the altar and beside it: raising stars, sacrificing, rolling
 * back and transferring. Each case enters with heroes laid out for it, since their number, stars
 * and order decide which rows appear and what is left over. The windows are worked by taps, and
 * the checks then read the server's heroes and goods, the requests sent or the texts shown. Taps
 * that are not awaited, often with faults.delay, stand for a player who doesn't wait for the
 * answer.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { bagOf } from '../../world/server/game/bag.ts';
import { changeHero, heroBagOf, heroesOf } from '../../world/server/game/card/index.ts';
import { recordOf } from '../../world/server/game/equip/pieces.ts';
import { Coin, countOf } from '../../world/server/game/kit/index.ts';
import { enterWithHeroes, heroIds } from './heroes.ts';

/**
 * The last two digits of a cardid are the stars: 210704 has four and rises to 210705, while 211003
 * has three.
 */
const [ZHUNIANG, XIAOJIANG, YINXIAN, LAOMAO] = [210704, 211003, 221003, 210205];
const [WATER, GEM, DAGGER] = [330011, 140201, 110010];
/**
 * Used as an option on entering, and also called by hand in the middle of a case. With satisfies
 * the type of player is inferred, while before stays known to be there.
 */
const lockFirst = {
  before: (player) => heroBagOf(player).locked.push(heroesOf(player)[0]!.cardonlyid),
} satisfies Parameters<typeof enterWithHeroes>[1];

test('the altar fills in copies, counts no hero twice, and raises the one in its first place', async () => {
  const game = await enterWithHeroes([{ cardid: XIAOJIANG, lev: 20 }, ...Array(3).fill(XIAOJIANG), 211103, 211203]);
  await game.open(game.managers.cardupstarMan);
  expect(game.row('listCard', 0).texts).toContain('5/5');
  expect(game.row('listCard', 1).texts).toContain('3/5');
  await game.row('listCardStar', 1).tap();
  await game.tap('btnAuto');
  await game.tap('btnSure');

  await game.tap('boxCard');
  await game.row('listCard', 0).tap();
  await game.tap('btnSure');
  await game.tap('btnUpStar');
  // The altar is not full yet, so the tap must end on the client and send nothing.
  expect(game.sentOf(CardCmd.REQ_UPSTAR)).toEqual([]);

  await game.tap('boxCard');
  await game.tap('btnAuto');
  await game.tap('btnSure');
  await game.tap('btnUpStar');
  await game.sees('升星成功');
  // Of six heroes five go into one rise, himself included. He keeps his level 20 because he stood
  // in the first place, and 211103 is left over.
  expect(heroesOf(game.player!)).toMatchObject([{ cardid: 211004, lev: 20 }, { cardid: 211103 }]);
});

test.each([
  ['is on its way', 0],
  ['has yet to be heard by everybody, as on a weak phone', 8],
])('an impatient tap raises nobody else while what tells of the first %s', async (_, work) => {
  // Three of them make one rise, so six suffice for two. A second request would find heroes to use
  // up, and the case would notice it.
  const game = await enterWithHeroes(Array(6).fill(ZHUNIANG));
  const { engine, world } = game;
  await game.open(game.managers.cardupstarMan);
  let now = 0;
  // Each reading of the stopwatch lies 8 after the one before in the second case, so any work
  // seems to take long, as on a slow device. With 0 it seems to take no time.
  engine.setDevice({ stopwatch: () => (now += work), date: () => world.time.now() });
  world.game.faults.delay = 400;
  const button = game.find('btnUpStar');
  engine.tap(button);
  // Taps every 50 while the answer takes 400, and goes on until the window gives way. So some taps
  // fall before the answer and some while it is being passed around.
  while (game.texts.includes('一键升星')) {
    engine.tap(button, { isImpatient: true });
    await game.pass(50);
  }
  expect(game.sentOf(CardCmd.REQ_UPSTAR)).toHaveLength(1);
});

test('who has picked for the next hero while the last one is still rising keeps what he has picked', async () => {
  // Two full sets: the hero, two copies of him and two others for each. The second rise can
  // therefore be prepared while the first is on its way.
  const heroes = [XIAOJIANG, YINXIAN].flatMap((cardid) => [cardid, cardid, cardid, cardid + 100, cardid + 200]);
  const game = await enterWithHeroes(heroes);
  await game.open(game.managers.cardupstarMan);
  const fill = async () => {
    await game.row('listCardStar', 1).tap();
    await game.tap('btnAuto');
    await game.tap('btnSure');
  };
  await fill();
  // Long enough for choosing the second hero and filling his places before the answer to the first
  // comes.
  game.world.game.faults.delay = 1200;
  game.tap('btnUpStar');
  await game.row('listCard', 1).tap();
  await fill();
  await game.floats('升星成功');
  await game.pass(1500);
  await game.tap('listStar2');
  // Both copies picked for the second hero are still in their places once the first has risen.
  expect(game.row('listCardStar', 1).texts).toContain('2/2');
});

test('one tap raises all heroes of four stars but the locked, and the city points there only once', async () => {
  const game = await enterWithHeroes(Array(9).fill(ZHUNIANG), lockFirst);
  await game.until(() => game.hasDot('imgPalace'), 'the dot');
  await game.open(game.managers.cardupstarMan);
  expect(game.hasDot('祭坛')).toBe(true);
  await game.tap('btnClose');
  // A visit takes the dot from the city, though heroes can still be raised and the altar itself
  // keeps its own dot.
  expect(game.hasDot('imgPalace')).toBe(false);
  await game.open(game.managers.cardupstarMan);
  await game.tap('一键升星');
  await game.floats('一键升星成功');
  // Eight of the nine are free. Two rises use six of them, and the two left over join the locked
  // one, which makes three.
  expect(heroIds(game).sort()).toEqual([ZHUNIANG, ZHUNIANG, ZHUNIANG, 210705, 210705]);
  await game.tap('一键升星');
  await game.floats('没有能一键升到5星的英雄');
  // Two free heroes are too few for another rise, so the dot goes as well.
  expect(game.hasDot('祭坛')).toBe(false);
});

test('of copies that one tap turns into a better hero, the one that was raised rises', async () => {
  const game = await enterWithHeroes([ZHUNIANG, { cardid: ZHUNIANG, lev: 20 }, ZHUNIANG, ZHUNIANG]);
  await game.open(game.managers.cardupstarMan);
  await game.tap('一键升星');
  await game.floats('一键升星成功');
  // Three of the four are used up. The one at level 20 stands second in the list and is still the
  // one to rise; the fourth stays at level 1.
  expect(heroesOf(game.player!).map(({ cardid, lev }) => [cardid, lev])).toEqual([
    [210705, 20],
    [ZHUNIANG, 1],
  ]);
  await game.sees('首次激活获得祝福经验');
});

test('a sacrifice brings what its preview said, and takes no hero that is held or too high', async () => {
  const game = await enterWithHeroes([XIAOJIANG, { cardid: XIAOJIANG, lev: 25, insqua: 1 }, YINXIAN, 210206], {
    before(player) {
      const ids = heroesOf(player).map(({ cardonlyid }) => cardonlyid);
      // Holds the first and the last hero, so only the two in the middle can be given up. That is
      // the 2 in 2/500.
      heroBagOf(player).locked.push(ids[0]!, ids.at(-1)!);
    },
  });
  game.managers.cardBackMan.tipsOpenMe();
  await game.sees('是否前往献祭');
  await game.tap('确 定');
  await game.row('listCard', 3).tap();
  await game.floats('该英雄无法献祭');
  await game.tap('一键选择');
  expect(game.read('labNum')).toBe('2/500');
  const before = [Coin.FELLOW_SPIRIT, 300001].map((id) => countOf(game.player!, id));
  await game.tap('btnBack');
  expect(game.rows('listItems')).toHaveLength(4);
  await game.tap('btnDone');
  expect(await game.obtained()).toHaveLength(4);
  // Compared as a difference, so that the goods he came with don't count.
  expect([Coin.FELLOW_SPIRIT, 300001].map((id, i) => countOf(game.player!, id) - before[i]!)).toEqual([10, 25]);
  expect(heroIds(game)).toEqual([XIAOJIANG, 210206]);
});

test('who goes on marking while a sacrifice is on its way keeps his marks, and is asked about them after it', async () => {
  const game = await enterWithHeroes(Array(3).fill(XIAOJIANG));
  await game.open(game.managers.cardBackMan);
  await game.row('listCard', 0).tap();
  await game.tap('btnBack');
  game.world.game.faults.delay = 1000;
  // Only the first hero belongs to this request. The mark set on the next row while it is under
  // way must neither be sent with it nor be lost when it is answered.
  await game.tap('btnDone');
  await game.row('listCard', 1).tap();
  await game.tap('btnBack');
  // No second preview may open before the first sacrifice is answered. The mark waits, and labNum
  // still counts it afterwards.
  await game.seesNo('献祭预览');
  await game.obtained();
  expect(game.read('labNum')).toBe('1/500');
});

test('what heroes wore comes back from the altar with the levels that it keeps', async () => {
  const game = await enterWithHeroes([XIAOJIANG, XIAOJIANG], {
    before(player) {
      // Each dagger takes a number of its own from the bag's counter, so the two stay apart.
      // Levels 3 and 4 tell them apart again among the rewards.
      for (const [i, hero] of heroesOf(player).entries())
        changeHero(player, hero, { equips: [recordOf(bagOf(player).next++, { dwBaseID: DAGGER, swlev: 3 + i })] });
    },
  });
  await game.open(game.managers.cardBackMan);
  await game.tap('一键选择');
  await game.tap('btnBack');
  await game.tap('btnDone');
  expect(await game.obtained()).toEqual(expect.arrayContaining(['学徒短剑×+3', '学徒短剑×+4']));
});

test('five stars are asked about once more, and a refused sacrifice shows no rewards', async () => {
  const game = await enterWithHeroes([LAOMAO]);
  await game.open(game.managers.cardBackMan);
  await game.row('listCard', 0).tap();
  await game.tap('btnBack');
  await game.tap('btnDone');
  await game.sees('确定要献祭吗');
  // Locks the hero on the server while the question is open. The request does go out, and it is
  // the server that refuses it.
  lockFirst.before(game.player!);
  await game.pass(1500);
  await game.tap('确 定');
  expect(game.sentOf(CardCmd.REQ_BACK)).toHaveLength(1);
  expect([game.read('labNum'), heroIds(game)]).toEqual(['0/500', [LAOMAO]]);
});

test('the last hero of a bond is given up only after a question that names the bond', async () => {
  const bond = [210804, 210904, 211004];
  const game = await enterWithHeroes([...bond, bond[1]!], { level: 100 });
  await game.open(game.managers.cardBackMan);
  const giveUp = async () => {
    await game.row('listCard', 1).tap();
    await game.tap('btnBack');
    await game.tap('btnDone');
  };
  // The first time there are two of 210904, so the bond keeps its hero and nothing is asked. The
  // second would be the last of them, hence the question, and all three are still there.
  await giveUp();
  await game.obtained();
  await giveUp();
  await game.sees('宿命「借桨未还」会降级或失效');
  expect(heroIds(game)).toHaveLength(bond.length);
});

test('a rollback asks whoever would lose a bond by the fallen star, and not for one that needs fewer', async () => {
  // 末班渡口 needs six stars, 借桨未还 four
  const game = await enterWithHeroes([210106, 210206, 210306, 210806, 210904, 211004], {
    level: 100,
    items: { [Coin.YB]: 500 },
  });
  await game.open(game.managers.cardRecoveryManager);
  const rollBack = async (row: number) => {
    await game.tap('imgOpenCard');
    await game.row('listCard', row).tap();
    await game.tap('btnSure');
    await game.tap('btnRecover');
    await game.tap('btnSure');
  };
  await rollBack(0);
  await game.sees('宿命「末班渡口」会降级或失效');
  await game.tap('btnConfirm');
  await game.obtained();
  // The first hero has left the list of six stars by now, so row 2 is 210806. Falling to five
  // stars still satisfies the bond that needs four, and no question comes.
  await rollBack(2);
  await game.obtained();
  expect(heroIds(game)).toEqual(expect.arrayContaining([210105, 210805]));
});

test('a rollback caps the level, and gives the usual price for stars that a hero came with', async () => {
  const danyao = [{ itemid: 300181, itemcount: 3 }];
  const gemstones = [0, 0, 0, 0, GEM]; // where only a hero of six stars has a socket
  const game = await enterWithHeroes([{ cardid: 210206, lev: 130, insqua: 6, danyao, gemstones }, LAOMAO, 210210], {
    items: { [Coin.YB]: 50, 300001: 0 },
  });
  await game.open(game.managers.cardRecoveryManager);
  // Two quick taps without a hero chosen may show the hint once, not twice.
  game.tap('btnRecover');
  await game.tap('btnRecover');
  await game.pass(300);
  expect(game.texts.filter((text) => text === '请先选择英雄')).toHaveLength(1);
  await game.tap('imgOpenCard');
  // Of the three heroes only the one with six stars is offered here; five and ten stars are not.
  expect(game.rows('listCard')).toHaveLength(1);
  await game.row('listCard', 0).tap();
  await game.tap('btnSure');
  await game.sees('100级');
  await game.tap('btnChange');
  await game.tap('btnClose');
  // Opening the choice and closing it without a pick must leave the former hero and his preview in
  // place. The preview caps his 130 levels at 100.
  await game.sees('100级');
  await game.tap('btnRecover');
  // Another double tap, this time where it would cost: one request may go out, and the 50 coins
  // are spent once.
  game.tap('btnSure');
  await game.tap('btnSure');
  expect(await game.obtained()).toEqual(
    expect.arrayContaining(['水系五星纸偶', '升星灯芯×20', '壮骨魔药×3', '未磨苍甲石×1级']),
  );
  expect(game.sentOf(CardCmd.REQ_CARD_RECOVERY)).toHaveLength(1);
  expect(heroesOf(game.player!)[0]).toMatchObject({ cardid: LAOMAO, lev: 100 });
  // The rolled back hero is first and the one who was there before second. The fourth LAOMAO is
  // given back for the lost star, though this hero was never raised in the game.
  expect([heroIds(game), game.wealth(Coin.YB)]).toEqual([[LAOMAO, LAOMAO, 210210, LAOMAO], 0]);
  await game.sees('选择英雄');
});

test('a transfer moves level and grade to a hero of no fewer stars, and never goes on a former preview', async () => {
  const game = await enterWithHeroes([
    { cardid: LAOMAO, lev: 50, insqua: 2, gemstones: [GEM] },
    { cardid: 210106, lev: 2 },
    210405,
    XIAOJIANG,
  ]);
  const choose = async (side: string, row: number) => {
    await game.tap(side);
    await game.row('listCard', row).tap();
    await game.tap('btnConfirm');
  };
  await game.open(game.managers.cardTransfer);
  await choose('btnOrigin', 0);
  await game.tap('btnTransfer');
  // Only 210106 and 210405 can receive from a hero of five stars: the fourth has three, and the
  // origin himself is left out.
  expect(game.rows('listCard')).toHaveLength(2);
  await game.tap('btnCancel');
  await choose('btnTransfer', 0);
  // Another origin replaces the one the preview was made for. Going on must judge the new pair,
  // which has nothing to move, and not carry out the old one.
  await choose('btnOrigin', 1);
  await game.tap('btnDone');
  await game.floats('该英雄没有可转移的内容');

  await choose('btnOrigin', 0);
  await game.sees('未磨苍甲石'); // at level 1 he has no socket for it
  // a hero can be watched in battle first
  await game.tap('boxOrCard');
  await game.tap('btnPreview');
  await game.sees('第1/');
  // Runs the battle at five times its speed, so that it ends soon.
  game.engine.battleClock.scale = 5;
  await game.sees('战斗预览');
  await game.tap('btnClose');
  await game.tap('btnDone');
  await game.floats('英雄转移成功');
  expect((await game.obtained()).join()).toContain('金币');
  // Level and grade have changed sides: the origin is back at 1 and 0, and the receiver's own
  // level 2 gives way to 50.
  expect(heroesOf(game.player!).slice(0, 2)).toMatchObject([
    { lev: 1, insqua: 0 },
    { lev: 50, insqua: 2 },
  ]);
  expect(game.read('labCnt')).toBe('4');
});

test('the water that pays for senior rollbacks leads to them', async () => {
  const game = await enterWithHeroes([LAOMAO], { items: { [WATER]: 9 } });
  await game.tap('btnBag');
  // The row is found by the item's id in the list's data, so the case doesn't depend on where the
  // bag sorts the water.
  const { array } = game.find('listItems') as unknown as { array: { dwBaseId?: number }[] };
  await game
    .row(
      'listItems',
      array.findIndex(({ dwBaseId }) => dwBaseId === WATER),
    )
    .tap();
  await game.tap('使 用');
  await game.sees('高级回退：');
  await game.tap('btnClose');
  // Opened in the usual way, the window must start with the ordinary rollback again: the choice
  // made by the water holds for that one visit.
  await game.open(game.managers.cardRecoveryManager);
  await game.sees('普通回退：');
});

test('a senior rollback names the grimoire whose slot closes, beside the hero', async () => {
  // The index in book is the slot. Two empty records are needed to put the grimoire into the
  // third.
  const NONE = { onlyid: 0, itemid: 0, lv: 0 };
  // where only a hero of eleven stars has a slot
  const book = [NONE, NONE, { onlyid: 1, itemid: 190004, lv: 1 }];
  const game = await enterWithHeroes([{ cardid: 210211, lev: 200, insqua: 9, book }], { items: { [WATER]: 9 } });
  await game.open(game.managers.cardRecoveryManager);
  await game.tap('高级回退');
  await game.tap('imgOpenCard');
  await game.row('listCard', 0).tap();
  await game.tap('btnSure');
  await game.tap('btnRecover');
  await game.tap('btnSure');
  // The grimoire must be named among what he gets back, since the hero with fewer than eleven
  // stars has no place for it.
  expect((await game.obtained()).join()).toContain('潮汐账');
});
