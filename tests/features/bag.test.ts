/*
 * Follows the bag through composing fragments, the dots on its tabs, reconnecting, and raising
 * things from inside it. Items are there from the start through enterGame or come later through
 * `give`, after which a test settles before it looks. `shown` reads the ids in the order of the
 * list, so comparisons with it check the sorting as well as the contents.
 */
import { expect, test } from 'vitest';
import { BagCmd } from '#features/bag/BagCmd';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { give } from '../../world/server/game/kit/index.ts';
import { enterAsVeteran, enterGame, type Game } from '../harness/index.ts';

const CHEST = 310003;
/** Fragments: of water and quality 6, 5 and 4; of fire and quality 5. They take 60, 50, 40 and 50. */
const [XIYUE, LAOMAO, PLAIN, JIAOJIE] = [2101001, 2102001, 2104001, 2202001];

const shown = (game: Game) => game.managers.bagManager.view.listItems.array.map((item) => item!.dwBaseId);

test('fragments that are enough come first, and all those of a camp are composed at once', async () => {
  const game = await enterGame({ items: { [XIYUE]: 5, [PLAIN]: 95, [JIAOJIE]: 50, [LAOMAO]: 50 } });
  await game.tap('btnBag');
  await game.tap('碎片');
  // XIYUE has the highest quality but only 5 of its 60, so it comes last; the others are enough
  // and go by quality.
  expect(shown(game)).toEqual([LAOMAO, JIAOJIE, PLAIN, XIYUE]);
  await game.row('listCamp', 1).tap();
  expect(shown(game)).toEqual([LAOMAO, PLAIN, XIYUE]);
  await game.tap('一键合成');
  await game.tap('确 定');
  // Three heroes were composed, one from LAOMAO and two from PLAIN, but the two alike share an
  // entry.
  expect(await game.obtained()).toHaveLength(2);
  // 95 at 40 apiece makes two heroes and leaves 15, while the 50 of LAOMAO are used up and its row
  // disappears. Nothing is enough any more, so quality puts XIYUE first again.
  expect(game.rows('listItems')).toEqual([['5/60'], ['15/40']]);
  expect(game.bag[JIAOJIE]).toBe(50);

  expect(game.find('btnFragmentCom')).toMatchObject({ gray: true });
  await game.tap('一键合成');
  await game.floats('没有可合成的碎片');
  expect(game.sentOf(BagCmd.REQ_FRAG_COM)).toHaveLength(1);
});

test('whose line breaks while heroes are composed sees them when he is back', async () => {
  const game = await enterGame({ items: { [PLAIN]: 80 } });
  const { faults } = game.world.game;
  for (const target of ['btnBag', '碎片', '一键合成']) await game.tap(target);
  // The line breaks right after the notice that the fragments are gone, so the client has lost
  // them without having seen the heroes.
  faults.cutAfter = ItemNotice.ITEM_DELETE;
  game.tap('确 定');
  await game.until(() => !game.player, 'the cut');
  // Cleared before he returns, so that a later deletion does not cut the line again.
  faults.cutAfter = undefined;
  expect(await game.obtained()).toHaveLength(1);
});

test('dots are for news: what was seen is quiet, and the selected tab until the next day', async () => {
  const game = await enterGame({ items: { [LAOMAO]: 49 } });
  const lit = () => game.managers.bagManager.view.tabBagType.items.map((tab) => tab.getChild('tip')!.visible);
  const get = async (id: number) => {
    give(game.player!, [id, 1]);
    await game.settle();
  };
  expect(game.hasDot('btnBag')).toBe(true);
  await game.tap('btnBag');
  await game.tap('特殊');
  expect(game.hasDot('btnBag')).toBe(false);

  await get(310001);
  expect(lit()).not.toContain(true);
  await get(CHEST);
  // The 49 from the start become 50, just enough to compose, and that lights the third tab.
  await get(LAOMAO);
  expect([lit(), game.hasDot('btnBag')]).toEqual([[true, false, true, false, false], true]);
  await game.tap('道具');
  await game.tap('碎片');
  await game.tap('btnClose');
  // 60 is enough for XIYUE, yet no dot comes, because the fragment tab was the one selected when
  // the bag was closed. The next day lights it.
  give(game.player!, [XIYUE, 60]);
  await game.settle();
  expect(game.hasDot('btnBag')).toBe(false);
  await game.tap('btnBag');
  expect(lit()).not.toContain(true);
  await game.nextDay();
  expect(lit()).toEqual([false, false, true, false, false]);
});

test('an open bag follows what comes, keeps its place, and is whole after a lost line', async () => {
  // He starts with none of 341001, so the one given later adds a row instead of raising a number
  // in an existing one.
  const game = await enterAsVeteran({ items: { 341001: 0 } });
  await game.tap('btnBag');
  const { scrollBar } = game.managers.bagManager.view.listItems;
  const count = Number(game.read('labCount'));
  scrollBar.value = 300;
  give(game.player!, [341001, 1]);
  await game.settle();
  expect([Number(game.read('labCount')), scrollBar.value]).toEqual([count + 1, 300]);
  const before = shown(game);
  await game.loseLine();
  await game.open(game.managers.bagManager);
  expect(shown(game)).toEqual(before);
});

test('an action opens the special things, any other opening the first tab, also if nobody waited for them; gems are narrowed by their slot', async () => {
  const game = await enterGame({ items: { 205001: 1, 140101: 3, 140203: 1, 140501: 1 } });
  const { GameAction } = await import('#features/Others/GameAction');
  const bag = game.managers.bagManager;
  const openByButton = async () => {
    await game.tap('btnBag');
    expect(bag.view.tabBagType.selectedIndex).toBe(0);
  };
  GameAction.doAction(92);
  // The bag is closed before the action has finished opening it; the wish for the special tab must
  // not linger and steer the next opening.
  bag.closeMe();
  await openByButton();
  GameAction.doAction(92);
  await game.until(() => bag.view.tabBagType.selectedIndex > 0, 'the special things');
  expect(shown(game)).toEqual([205001]);
  await game.tap('btnClose');
  await openByButton();

  const gems = () => bag.view.listGem.array.map(({ tpl }) => tpl.id);
  await game.tap('宝石');
  // Without a slot chosen the gems stand by descending id; choosing one then leaves only its own.
  expect(gems()).toEqual([140501, 140203, 140101]);
  await game.tap('衣服');
  expect(gems()).toEqual([140203]);
});

test.each([
  ['godhood', '180001_1|180009_2', '普通'],
  ['badge', '170001_1|170009_2', '材料'],
])('a %s can be raised in the bag long before heroes wear one', async (_, goods, fodder) => {
  const game = await enterGame({ level: 60, before: (player) => give(player, goods) });
  for (const target of ['btnBag', '特殊']) await game.tap(target);
  await game.pass(700);
  await game.row('listItems', 0).tap();
  for (const target of ['btnUpLevel', fodder, 'btnDevour']) await game.tap(target);
  expect(game.read('labLev')).toBe('2');
});

test('who goes from a fragment to the altar that gives it is back at his fragments when he closes that', async () => {
  const game = await enterGame({ level: 60, items: { [LAOMAO]: 5 } });
  await game.tap('btnBag');
  await game.tap('碎片');
  await game.row('listItems', 0).tap();
  await game.tap('btnWay');
  await game.row('listGetWay', '英雄献祭').tap('btnGoto');
  // This text marks the altar itself; the name looked for after closing it belongs to the list of
  // ways, which was still waiting underneath.
  await game.sees('一键拆分');
  await game.tap('btnClose');
  await game.sees('英雄献祭');
  // the ways to the fragment, and its tip
  await game.press('Escape');
  await game.press('Escape');
  expect(game.rows('listItems')).toEqual([['5/50']]);
});
