/*
 * Runs the star page of heroes from the picking of food to the result, and compares what the
 * client shows with what the server's bag holds. Most flows open the page, fill slots through the
 * picker and then raise the star, with fill and rise as the shared steps. Players are prepared on
 * the server before entry, so the counts of copies, camp heroes and items are known. The tests
 * depend on the order of picks, confirmations and celebrations, and let game time pass between
 * them.
 */
import { expect, test, vi } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { changeHero, giveHero, heroBagOf, heroesOf, takeHeroes } from '../../world/server/game/card/index.ts';
import { Coin, countOf } from '../../world/server/game/kit/index.ts';
import { setVip } from '../../world/server/game/role.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { enterWithHeroes, type Game, heroIds, openStarPage } from './heroes.ts';

/**
 * The last two digits of a hero's cardid are its stars: 210205 has five, and is 210210 once it has
 * ten.
 */
const [XIYUE, LAOMAO, LISAN] = [210105, 210205, 210405];
const [WICK, FINE_STONE, BACK_WATER] = [300003, 300002, 330011];
const [WATER_FIVE, ANY_SIX, CHAOS_SIX, DOUBLE] = [375001, 375016, 375014, 375018];

/**
 * The last text of a slot's row is its count, picked against needed, such as '0/1'.
 */
const counts = (game: Game, list = 'listCardStar') => game.rows(list).map((texts) => texts.at(-1));

/**
 * Taps the button, waits for the title, and gives the celebration 1.5 seconds before a tap on
 * listStar2 sends it away. A test that looks at the stages in between has to tap btnUpStar itself.
 */
async function rise(game: Game, title = '升星成功'): Promise<void> {
  await game.within('boxStar').tap('btnUpStar');
  await game.floats(title);
  await game.pass(1500);
  await game.tap('listStar2');
}

/**
 * Lets the picker choose and confirms. Up to two warnings may follow, and they are looked for one
 * after the other, since the second can be there once the first is confirmed.
 */
async function fill(game: Game, slot: number, list = 'listCardStar'): Promise<void> {
  await game.row(list, slot).tap();
  await game.tap('btnAuto');
  await game.tap('btnSure');
  if (game.texts.some((text) => text.includes('宿命「'))) await game.tap('btnConfirm');
  if (game.texts.includes('今日不再提示')) await game.tap('btnConfirm');
}

test('the veteran takes a hero from five stars to ten, and both rollbacks give back what he fed', async () => {
  let id = 0;
  const game = await enterAsVeteran({
    before(player) {
      // Leaves him at most two six-star heroes with a cardid below 220000 and no old LAOMAO, so
      // that the food comes from the hero's three new copies and from items.
      const sixes = heroesOf(player).filter(({ cardid }) => cardid < 220000 && cardid % 100 === 6);
      takeHeroes(player, [...sixes.slice(2), ...heroesOf(player).filter(({ cardid }) => cardid === LAOMAO)]);
      id = giveHero(player, LAOMAO).cardonlyid;
      for (let i = 0; i < 3; i++) giveHero(player, LAOMAO);
    },
  });
  // Heroes are sorted because heroes that are given back need not return to their old place in the
  // bag.
  const stock = () => ({
    heroes: heroIds(game).sort(),
    items: [WICK, WATER_FIVE, ANY_SIX, DOUBLE].map((item) => countOf(game.player!, item)),
  });
  const before = { ...stock(), yb: game.wealth(Coin.YB), water: game.bag[BACK_WATER]! };
  await openStarPage(game, id);
  // Five rounds, from star 5 to star 9, each of which fills both hero slots and adds one star.
  for (let star = 5; star < 10; star++) {
    await fill(game, 0);
    await fill(game, 1);
    await rise(game);
  }
  expect(heroesOf(game.player!).find(({ cardonlyid }) => cardonlyid === id)?.cardid).toBe(210210);
  // three copies and three doubles; three heroes of his camp, and stand-ins for the rest
  const [, , sixes, doubles] = stock().items.map((count, i) => before.items[i]! - count);
  // The six heroes that are gone are the three copies and the three of his camp; the other food
  // was 3 of DOUBLE and 11 of ANY_SIX.
  expect([doubles, sixes, before.heroes.length - heroIds(game).length]).toEqual([3, 11, 6]);
  await game.sees('/220级共鸣等级可升星');

  for (const kind of ['高级回退', '普通回退']) {
    await game.open(game.managers.cardRecoveryManager);
    await game.tap(kind);
    // Hands the hero to the page directly instead of looking for him in its list.
    game.managers.cardRecoveryManager.refreshShowRecoveryCard(game.managers.cardBagManager.CardDic.get(id));
    await game.sees('老锚');
    await game.tap('btnRecover');
    await game.tap('btnSure');
    await game.obtained();
  }
  // Neither rollback is checked alone: after both, heroes and items must equal the stock from
  // before the first star. The price is 200 YB and one BACK_WATER.
  expect(stock()).toEqual({ heroes: before.heroes, items: before.items });
  expect([before.yb - game.wealth(Coin.YB), before.water - game.bag[BACK_WATER]!]).toEqual([200, 1]);
});

test('a new star is celebrated before the banner of the power that it brings, and before the task that it completes', async () => {
  const game = await enterGame({
    level: 60,
    items: { [WICK]: 20 },
    before(player) {
      // one of his team
      changeHero(player, heroesOf(player)[0]!, { cardid: LAOMAO });
      for (const food of [LAOMAO, LISAN]) giveHero(player, food);
    },
  });
  await openStarPage(game);
  await fill(game, 1);
  await game.within('boxStar').tap('btnUpStar');
  await game.pass(1500);
  // The power has already risen, but its banner has to wait until the celebration is over.
  await game.seesNo('战力提升');
  // a tap that comes before the rest of it brings that
  await game.tap('listStar2');
  await game.sees('本次升星没有技能提升');
  await game.pass(1000);
  // The second stage, about skills, holds the task's message back as well; the next tap releases
  // both.
  await game.seesNo('任务完成');
  await game.tap('listStar2');
  await game.sees('任务完成');
  await game.sees('战力提升');
});

test('only confirmed picks are consumed, however the picker is tapped, closed and opened', async () => {
  const heroes = [LAOMAO, { cardid: LAOMAO, lev: 20 }, LAOMAO, LISAN, 210505];
  const game = await enterWithHeroes(heroes, { items: { [WICK]: 20, [WATER_FIVE]: 1 } });
  await openStarPage(game);
  // The first slot fills itself with the plain copy, and the stones are counted at once; the camp
  // slot waits for a choice.
  expect(counts(game)).toEqual(['1/1', '0/1', '20/20']);

  await game.row('listCardStar', 1).tap();
  // the plain copy is in the first slot, and the hero itself is never offered
  expect(game.rows('listCard').map((texts) => texts.join())).toEqual(['1,鲤三', '1,凌小碗', '20,老锚', '水系五星纸偶']);
  await game.row('listCard', '鲤三').tap();
  await game.row('listCard', '凌小碗').tap();
  // The slot takes one hero, so the second pick is turned down. Escape then drops the first as
  // well, and the count stays at 0/1.
  await game.floats('已达最大数量');
  await game.press('Escape');
  expect(counts(game)[1]).toBe('0/1');

  await game.row('listCardStar', 1).tap();
  await game.row('listCard', '水系五星纸偶').tap();
  await game.tap('btnSure');
  await game.row('listCardStar', 1).tap();
  // Takes the confirmed item out and picks a hero in its place, but leaves with Escape. The
  // confirmed item has to stand, so the star uses up WATER_FIVE and spares 210505.
  await game.row('listCard', '水系五星纸偶').tap();
  await game.row('listCard', '凌小碗').tap();
  await game.press('Escape');
  await rise(game);
  // LAOMAO in this list is the copy of level 20, which was never picked.
  expect([heroIds(game), game.bag[WATER_FIVE] ?? 0]).toEqual([[210206, LAOMAO, LISAN, 210505], 0]);
});

test('a valuable hero is warned of also when it was picked silently, until the player has had enough', async () => {
  const game = await enterWithHeroes([XIYUE, XIYUE], { items: { [DOUBLE]: 1, [WATER_FIVE]: 1 } });
  await openStarPage(game);
  // Confirms a slot and tells whether the warning came up. The warning stays open, so the caller
  // has to answer it before the next call.
  const confirm = async (slot = 0) => {
    await game.row('listCardStar', slot).tap();
    await game.tap('btnSure');
    return game.texts.includes('今日不再提示');
  };
  // at whichever slot he confirms first, and not again at the others
  expect(await confirm(1)).toBe(true);
  await game.tap('btnConfirm');
  expect(await confirm(1)).toBe(false);
  // Slot 1 is quiet once its warning was confirmed, yet slot 0 still asks. Ticking 今日不再提示 silences
  // that too, but just until the next day.
  expect(await confirm()).toBe(true);
  await game.tap('今日不再提示');
  await game.tap('btnConfirm');
  expect(await confirm()).toBe(false);
  await game.nextDay();
  expect(await confirm()).toBe(true);
});

test('a picked hero that is gone leaves its slot, and a refusal leaves the page usable', async () => {
  const game = await enterWithHeroes([LAOMAO, LAOMAO, LISAN], { items: { [WICK]: 20 } });
  await openStarPage(game);
  await fill(game, 1);
  const [, copy, fodder] = heroesOf(game.player!);
  // Locks the copy on the server after it was picked, so the request goes out and no star comes of
  // it.
  heroBagOf(game.player!).locked.push(copy!.cardonlyid);
  await game.within('boxStar').tap('btnUpStar');
  await game.until(() => game.sentOf(CardCmd.REQ_UPSTAR).length === 1 && game.texts.includes('等级上限'), 'the page');
  // The refusal keeps both picks. When the camp hero is then taken from the bag, his slot alone
  // falls back to 0/1.
  expect(counts(game)).toEqual(['1/1', '1/1', '20/20']);
  takeHeroes(game.player!, [fodder!]);
  await game.settle();
  expect(counts(game)).toEqual(['1/1', '0/1', '20/20']);
});

test('who is led from there to the altar, and comes back, goes on picking for his own hero', async () => {
  const game = await enterWithHeroes([LAOMAO, LAOMAO, LISAN], { items: { [WATER_FIVE]: 1 } });
  await openStarPage(game);
  const { GameAction } = await import('#features/Others/GameAction');
  // Leads to another page that deals with stars. If that page left its own hero behind as the
  // current one, the fill after Escape would pick for the wrong hero.
  GameAction.doAction(10);
  await game.sees('一键升星');
  await game.press('Escape');
  await fill(game, 1);
  // No WICK was given, hence 0/20.
  expect(counts(game)).toEqual(['1/1', '1/1', '0/20']);
});

test('without its effect a star is still sent once, Escape or not, unless the page has closed by then', async () => {
  const game = await enterWithHeroes([LAOMAO, LAOMAO, LISAN], { items: { [WICK]: 20 } });
  // With null there is no effect whose end could send the request, so the page has to send it by
  // other means within the six seconds below.
  const effects = vi.spyOn(ResGetTools, 'playSkEffect').mockReturnValue(null);
  // Leaving comes first because it must send nothing and so keeps the three heroes for the second
  // round. The requests add up over both rounds: 0, then 1.
  for (const leaves of [true, false]) {
    await openStarPage(game);
    await fill(game, 1);
    await game.within('boxStar').tap('btnUpStar');
    if (leaves) game.managers.cardMain.closeMe();
    else await game.press('Escape');
    await game.pass(6000);
    expect(game.sentOf(CardCmd.REQ_UPSTAR)).toHaveLength(leaves ? 0 : 1);
  }
  effects.mockRestore();
  expect(heroIds(game)).toEqual([210206]);
});

test.each([7, 8])('the leap from five stars to nine is for VIP 8: at %i', async (vip) => {
  const game = await enterWithHeroes(Array(5).fill(LAOMAO), {
    items: { [WICK]: 200, [WATER_FIVE]: 6 },
    before: (player) => setVip(player, vip),
  });
  await openStarPage(game);
  expect(game.texts.includes('直升9星')).toBe(vip === 8);
  // At VIP 7 the missing label is the whole check.
  if (vip < 8) return;
  await game.tap('checkCrazy');
  // Four stars are paid for at once: the other four LAOMAO, six of WATER_FIVE and 200 WICK. Of
  // five heroes one is left, at 210209.
  expect(counts(game)).toEqual(['4/4', '0/6', '200/200']);
  await fill(game, 1);
  await rise(game);
  expect(heroIds(game)).toEqual([210209]);
});

test('four tasks lead to the next star, also one that only counts items', async () => {
  const game = await enterWithHeroes([270209, 270205, 270205], {
    items: { [WICK]: 100, [FINE_STONE]: 2, [CHAOS_SIX]: 4 },
  });
  await openStarPage(game);
  // the star's own levels, however low its grade still keeps the hero, and with the last task those of the next star
  for (const [task, cap, campSlot] of [
    [4, 210],
    [1, 215],
    [2, 220, 0],
    [3, 250, 1],
  ]) {
    await game.tap(`任务${task}`);
    await game.sees(`等级上限提升至 ${cap}`);
    // Compared with undefined because slot 0 is a real slot and would count as false.
    if (campSlot !== undefined) await fill(game, campSlot, 'listCost');
    await game.tap('btnSure');
    await game.floats('任务激活成功');
  }
  await game.sees('升星成功');
  expect(game.within('boxLev').drawn).toEqual(['等级上限', '220', '250']);
  // Both heroes of five stars are used up, and the task counter starts again at 0 for the new
  // star.
  expect(heroesOf(game.player!)).toMatchObject([{ cardid: 270210, task: 0 }]);
  expect([WICK, FINE_STONE, CHAOS_SIX].map((item) => countOf(game.player!, item))).toEqual([0, 0, 0]);
});

test('at its last star a hero of chaos gains a spirit by true copies, as far as the crystal allows', async () => {
  const game = await enterWithHeroes([{ cardid: 270213, spiritlv: 1 }, 270205]);
  await openStarPage(game);
  await game.sees('（赋灵3级）');
  // The same steps as for a star, but with another title: 270205 is eaten, spiritlv goes from 1 to
  // 2, and the cardid stays.
  await rise(game, '赋灵成功');
  expect(heroesOf(game.player!)).toMatchObject([{ cardid: 270213, spiritlv: 2 }]);
  // The next spirit is held back by the level of the crystal, not by a lack of copies.
  await game.sees('/270级共鸣等级可赋灵');
});

test('who lacks a hero is sent where he can be had, and for any of a camp to all of these places', async () => {
  const game = await enterWithHeroes([270205, LISAN], { level: 60 });
  // Reads the first text of each way offered for a slot, then closes the list so that the next
  // slot can be tapped.
  const waysOf = async (slot: number) => {
    await game.row('listCardStar', slot).tap();
    const ways = game.rows('listGetWay').map(([way]) => way);
    await game.press('Escape');
    return ways;
  };
  // Each entry holds the hero's place in the bag, the ways for slot 0, which wants a copy of him,
  // and those for slot 1, which takes others of his camp. The order of the ways counts too.
  for (const [hero, copy, camp] of [
    [1, ['召唤', '许愿殿'], ['召唤', '许愿殿', '充值与礼包', '英雄神殿', '商店']],
    [0, ['商店', '充值与礼包'], ['商店', '充值与礼包', '英雄神殿']],
  ] as const) {
    await openStarPage(game, heroesOf(game.player!)[hero]!.cardonlyid);
    expect([await waysOf(0), await waysOf(1)]).toEqual([copy, camp]);
  }
});
