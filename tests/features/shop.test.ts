/*
 * Buys, refreshes and looks for goods in the shops by taps, and checks the purse, the bag and the
 * requests sent. enterShop opens a shop with a set purse, pick chooses goods in it, and mystery
 * reads the client's shelf of the shop that refreshes. Chance on that shelf is tamed by restocking
 * on the server until it suits the test, and tellShops passes the result on to the client. Limits
 * and paid refreshes hang on the day, so midnight also comes while a dialog or a question is open.
 */
import { expect, test } from 'vitest';
import { ShopCmd, ShopID } from '#features/shop/ShopCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { countOf, give } from '../../world/server/game/kit/index.ts';
import { emeng } from '../../world/server/game/practice/emeng.ts';
import { setLevel, setVip } from '../../world/server/game/role.ts';
import { restock, shops, tellShops } from '../../world/server/game/shop/index.ts';
import { paidRefreshes, waresOf } from '../../world/server/game/shop/shelves.ts';
import { enterAsVeteran, enterGame } from '../harness/index.ts';
import { openMode } from './series.ts';

const SUMMON_TICKET = 320001;
const ARENA_TICKET = 320010;
/**
 * The id of the goods that sell the ticket, not of the ticket itself: openByID wants this one.
 */
const ARENA_TICKET_GOODS = 101;
const SKIN = 340008;
const FORGING_STONE = 300007;
const IRON_DUMMY = 300020;
/** On the shelf from level 100 on. */
const FOR_LATER = 125003;
const HOUR = 3_600_000;

type Game = Awaited<ReturnType<typeof enterGame>>;

async function enterShop(shopId: number, diamonds: number, level = 40): Promise<Game> {
  // The summon ticket starts at 0, so what the bag holds of it later was bought in the test.
  const game = await enterGame({ level, items: { [Coin.YB]: diamonds, [Coin.GOLD]: 900_000, [SUMMON_TICKET]: 0 } });
  game.managers.shopManager.openByShopID(shopId);
  await game.sees('限购');
  await game.pass(500);
  return game;
}

const pick = (game: Game, goods: string | number) => game.row('listItem', goods).tap('labName');
/**
 * Asks the manager anew at each call, since a restock may replace the goods.
 */
const mystery = (game: Game) => game.managers.shopManager.getGoodsArr(ShopID.MYTH);
const goodTips = async () => (await import('#features/shop/GoodTips')).GoodTips.getMe();

test('a shelf is emptied and refreshed: twice for nothing, then for the price that was asked', async () => {
  const game = await enterShop(ShopID.MYTH, 5000);
  for (let place = 0; place < mystery(game).length; place++) {
    await pick(game, place);
    await game.tap('btnBuy');
    await game.obtained();
  }
  expect(game.rows('listItem').filter((row) => row.includes('已售罄'))).toHaveLength(12);
  await pick(game, 0);
  await game.floats('已达到购买上限');

  const before = game.wealth(Coin.YB);
  // Two taps at once spend one free refresh, not both: the other is left for the tap that follows.
  game.tap('btnRefresh');
  await game.tap('btnRefresh');
  await game.sees('免费次数：1/2');
  await game.seesNo('已售罄');
  await game.tap('btnRefresh');
  await game.tap('btnRefresh');
  await game.sees('是否花费20钻石刷新神秘商店');
  // Once this is ticked, the question isn't asked again: the next refresh takes its 20 at once,
  // which makes 40 in all and 2 of the 10 paid ones.
  await game.tap('checkTips');
  await game.tap('btnSure');
  await game.tap('btnRefresh');
  expect([before - game.wealth(Coin.YB), game.read('labPayReNum')]).toEqual([40, '2/10']);

  await game.skip(2 * HOUR);
  await game.sees('免费次数：1/2');
});

test('what lies in a bag of its own counts as owned too', async () => {
  const [gem, rune, fate, badge, godhood] = [140102, 150001, 160007, 170009, 180009];
  const [grimoire, star, hero] = [190001, 206101, 2701050];
  const game = await enterGame({ level: 100 });
  const { heldOf } = await import('#features/item/holdings');
  for (const id of [gem, rune, fate, badge, godhood, grimoire, star, hero, SUMMON_TICKET]) {
    // The difference is what counts, in case the player holds some from the start.
    const before = heldOf(id);
    give(game.player!, [id, 3]);
    await game.settle();
    expect(heldOf(id) - before, `item ${id}`).toBe(3);
  }
});

test('the count stays within the purse and the limit, which midnight renews under the open dialog', async () => {
  const game = await enterShop(ShopID.ITEM, 600);
  await pick(game, '9折');
  await game.tap('btnReduce');
  // One costs 180, and the count doesn't go below 1. The most that 600 pays for is 3 (540), so
  // btnAdd after btnMax changes nothing.
  expect(game.read('labCost')).toBe('600/180');
  await game.tap('btnMax');
  await game.tap('btnAdd');
  expect(game.read('labCost')).toBe('600/540');
  await game.tap('btnBuy');
  expect(await game.obtained()).toEqual(['召唤券×3']);
  // the client has counted by itself: now it hears the server's count
  tellShops(game.player!);
  await game.settle();
  // The 60 diamonds left don't pay for another one, so the ways to get more come up.
  await pick(game, '每日限购 3/5');
  await game.sees('获取途径');
  await game.press('Escape');

  give(game.player!, [Coin.YB, 5000]);
  await game.settle();
  await pick(game, '9折');
  await game.tap('btnMax');
  // Now the limit decides, not the purse: 3 of 5 are bought, so 2 remain.
  expect(game.read('labNum')).toBe('2');
  await game.nextDay();
  await game.tap('btnMax');
  await game.tap('btnBuy');
  // After midnight all 5 may be bought again: 3 + 5 = 8 tickets, and 5 × 180 = 900 off the 5060.
  expect([game.bag[SUMMON_TICKET], game.wealth(Coin.YB)]).toEqual([8, 5060 - 900]);
});

test('nothing is bought from a place whose goods have changed, or are about to', async () => {
  const game = await enterShop(ShopID.MYTH, 5000);
  const shop = shops.row(ShopID.MYTH);
  const shown = mystery(game)[0]!;
  (await goodTips()).offer(shown);
  await game.sees('总价');
  // A restock may put the same goods in the first place again, so it is repeated until they
  // differ; by then the dialog must have closed.
  while (mystery(game)[0]!.tpl === shown.tpl) {
    restock(game.player!, shop);
    tellShops(game.player!, [shop]);
    await game.settle();
  }
  await game.seesNo('总价');

  // The refresh isn't answered yet, so the goods may be gone in a moment: the client refuses by
  // itself, and no purchase is sent.
  game.tap('btnRefresh');
  game.managers.shopManager.reqBuy(mystery(game)[0]!, 1);
  await game.floats('不可购买');
  expect(game.sentOf(ShopCmd.REQ_BUY_ITEM)).toEqual([]);
});

test('a feature that sells goods by itself hears only of a purchase that took place', async () => {
  const game = await enterGame({ level: 18, items: { [Coin.YB]: 20, [ARENA_TICKET]: 0 } });
  const tips = await goodTips();
  const heard: string[] = [];
  const offer = async (occasion: string, button: string) => {
    // The callback notes the occasion; of the three offers only the purchase that went through may
    // leave its mark.
    tips.openByID(ARENA_TICKET_GOODS, () => heard.push(occasion));
    await game.sees('总价');
    await game.tap(button);
  };
  await offer('closed', 'btnClose');
  game.world.game.faults.refuse[ShopCmd.REQ_BUY_ITEM] = 3;
  await offer('refused', 'btnBuy');
  delete game.world.game.faults.refuse[ShopCmd.REQ_BUY_ITEM];
  await offer('bought', 'btnBuy');
  expect([heard, game.bag[ARENA_TICKET]]).toEqual([['bought'], 1]);
  tips.openByID(ARENA_TICKET_GOODS);
  await game.floats('钻石不足');
});

test('ten refreshes ask for the price of the paid ones, and buy the chosen goods alone', async () => {
  const game = await enterShop(ShopID.MYTH, 150, 45);
  const chosen = waresOf(ShopID.MYTH).find(({ itemName }) => itemName === '装备强化石')!;
  const had = countOf(game.player!, chosen.itemID);
  await game.tap('cAutoBuy');
  await game.tap('btnCancel');
  await game.tap('btnRefresh');
  expect(game.rows('listGoods').flat()).not.toContain('寻宝罗盘'); // from level 58 on
  await game.row('listGoods', '装备强化石').tap();
  await game.tap('btnConfirm');
  await game.pass(1000);
  // a choice has no answer to wait for
  expect(game.find('btnRefresh')).toMatchObject({ filters: [] });
  // Two of the ten are free, so 8 × 20 = 160 diamonds are asked for, and 150 are too few.
  await game.tap('btnRefreshTen');
  await game.floats('钻石不足');

  give(game.player!, [Coin.YB, 10]);
  await game.settle();
  await game.tap('btnRefreshTen');
  await game.sees('是否花费160钻石');
  await game.tap('btnCancel');
  game.managers.shopManager.reqShopLog(ShopID.MYTH);
  await game.tap('btnRefreshTen');
  await game.tap('btnSure');
  expect(await game.obtained()).toEqual([expect.stringContaining('装备强化石')]);
  // One purchase gives itemNum pieces, so the gain is divided by it to get the number of
  // purchases, each paid in gold at price.
  const bought = (game.bag[chosen.itemID]! - had) / chosen.itemNum;
  expect([game.wealth(Coin.YB), game.wealth(Coin.GOLD)]).toEqual([0, 900_000 - bought * chosen.price]);
  // The chosen goods are bought as part of the ten refreshes, without a request of their own from
  // the client.
  expect(game.sentOf(ShopCmd.REQ_BUY_ITEM)).toEqual([]);

  give(game.player!, [Coin.YB, 40]);
  await game.settle();
  await game.tap('btnRefreshTen');
  // Only 2 of the 10 paid refreshes were left, and the 40 diamonds pay for them. After that the
  // button is gray until a higher VIP level allows more.
  await game.tap('btnSure');
  expect(game.find('btnRefresh')).toMatchObject({ gray: true });
  setVip(game.player!, 10);
  await game.settle();
  expect(game.find('btnRefresh')).toMatchObject({ gray: false });
});

test('ten refreshes cost what was asked for, not what midnight has made of it', async () => {
  const game = await enterShop(ShopID.MYTH, 5000);
  await game.tap('cAutoBuy');
  await game.row('listGoods', '一小瓶历练').tap();
  await game.tap('btnConfirm');
  // Leaves one paid refresh for today, so the question is for 20. After midnight 8 of the ten are
  // to be paid again, which makes 160, and a yes to the old question must not buy at the new
  // price.
  paidRefreshes.add(game.player!, shops.row(ShopID.MYTH).costRefreshNum - 1, ShopID.MYTH);
  tellShops(game.player!);
  await game.settle();
  await game.tap('btnRefreshTen');
  await game.sees('是否花费20钻石');
  await game.nextDay();
  await game.seesNo('是否花费20钻石');
  await game.tap('btnRefreshTen');
  await game.sees('是否花费160钻石');
  expect(game.wealth(Coin.YB)).toBe(5000);
});

test('a shop of a later day stays shut until then, from outside and from its line', async () => {
  const game = await enterShop(ShopID.ARENA, 0);
  // Kept from before the wait, so its change from gray shows that the open window renews itself.
  const line = game.row('listSubType', '跨服商店').find('selectBtn');
  game.managers.shopManager.openByShopID(ShopID.CS_ARENA);
  await game.floats('开服第8天开启');
  await game.tap('跨服商店');
  await game.floats('开服第8天开启');
  await game.sees('竞技场门票');
  expect(line).toMatchObject({ gray: true });
  // From the server's first day, seven more lead to the eighth.
  await game.skip(7 * 24 * HOUR);
  expect(line).toMatchObject({ gray: false });
  await game.tap('探险');
  await game.sees('远征复活药');
});

test.each(['三支队伍，和别的城比一比', '打上去，守得住才算'])(
  'in the mode "%s" the way to a shop of a later day is gray until that has come',
  async (mode) => {
    const game = await enterGame({ level: 95 });
    await openMode(game, mode);
    const shop = game.find('btnShop');
    expect(shop).toMatchObject({ gray: true });
    await game.skip(7 * 24 * HOUR);
    expect(shop).toMatchObject({ gray: false });
  },
);

test('whoever watches a preview from a shop comes back to that one', async () => {
  const game = await enterAsVeteran();
  game.managers.shopManager.openByShopID(ShopID.ARENA);
  await game.sees('限购');
  await game.tap('跨服商店');
  await game.row('listItem', '碎片').tap('ctn');
  await game.tap('btnDetail');
  await game.tap('btnPreview');
  await game.sees('第1/');
  // Three windows lie over the shop by now. Under them it must still stand at the line chosen by
  // hand, not at the one it was opened with.
  for (let left = 3; left > 0; left--) await game.tap('btnClose');
  expect(game.row('listSubType', '跨服商店').find('selectBtn')).toMatchObject({ selected: true });
});

test('who is sent to the shop for an item finds it there, hears that it may come, or from which level on it is sold', async () => {
  const game = await enterGame({ level: 75 });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  const seek = async (itemId: number) => {
    GetWayTip.getMe().openID(itemId);
    await game.sees('获取途径');
    await game.row('listGetWay', '商店').tap();
  };
  await seek(SKIN);
  await game.sees('皮肤·阿盏...');
  await game.press('Escape');
  // The stone may happen to be on the shelf. It is restocked until it isn't, or the way would lead
  // to the goods and the float below wouldn't come.
  while (mystery(game).some(({ item }) => item.dwBaseId === FORGING_STONE)) {
    restock(game.player!, shops.row(ShopID.MYTH));
    tellShops(game.player!);
    await game.settle();
  }
  await seek(FORGING_STONE);
  await game.floats('神秘商店目前没有，刷新后可能会有');
  await game.press('Escape');
  GetWayTip.getMe().openID(FOR_LATER);
  await game.settle();
  expect(game.row('listGetWay', '商店').texts).toContain('100级开启');
});

test('who has emptied one shop of an item is sent to the next that still sells it', async () => {
  const game = await enterGame({ level: 80, items: { [Coin.YB]: 5000 } });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  const seek = async () => {
    GetWayTip.getMe().openID(IRON_DUMMY);
    await game.sees('获取途径');
    await game.row('listGetWay', '商店').tap();
    await game.pass(700);
  };
  await seek();
  await pick(game, '训练铁人');
  await game.tap('btnMax');
  await game.tap('btnBuy');
  await game.obtained();
  expect(game.row('listItem', '训练铁人').texts).toContain('已售罄');
  await game.press('Escape');
  await seek();
  // The untouched limit of 0/10 shows that this is another shop than the one just emptied.
  expect(game.row('listItem', '训练铁人').texts).toContain('每周限购 0/10');
});

test('the way to the guild’s shop says from which level on that sells an item', async () => {
  const game = await enterGame({ level: 20 });
  const { GetWayTip } = await import('#features/tips/GetWayTip');
  GetWayTip.getMe().openID(FORGING_STONE);
  await game.settle();
  expect(game.row('listGetWay', '公会商店').texts).toContain('45级开启');
});

test('goods for a later level aren’t on the shelf before it, and leave the places of all others as they are', async () => {
  const game = await enterShop(ShopID.ITEM, 5000, 39);
  await game.seesNo('水晶钥匙');
  await pick(game, '转盘券');
  await game.tap('btnBuy');
  expect(await game.obtained()).toEqual(['转盘券']);
  setLevel(game.player!, 40);
  await game.pass(1000);
  await game.press('Escape');
  await pick(game, '水晶钥匙');
  await game.tap('btnBuy');
  // The right goods arrive both while these are hidden and once they are shown, so client and
  // server count the places alike.
  expect(await game.obtained()).toEqual(['水晶钥匙×5']);
});

test("the city's dot goes with the day's first visit and returns at midnight", async () => {
  const game = await enterGame();
  const isLit = () => game.hasDot('imgShop');
  expect(isLit()).toBe(true);
  await game.open(game.managers.shopManager);
  expect(game.hasDot('道具商店')).toBe(true);
  await game.tap('道具商店');
  await game.pass(500);
  await pick(game, '免费');
  await game.tap('btnBuy');
  await game.obtained();
  expect(game.hasDot('道具商店')).toBe(false);
  await game.tap('btnClose');
  // The visit must outlast a new connection, or the dot would come back on the same day.
  await game.loseLine();
  expect(isLit()).toBe(false);
  await game.nextDay();
  await game.pass(1100);
  expect(isLit()).toBe(true);
});

test("a feature's goods are locked, on both sides, until the player has come so far", async () => {
  const game = await enterGame({ level: 76, items: { [Coin.YB]: 5000 } });
  const { FunShopManager } = await import('#features/shop/FunShopManager');
  FunShopManager.getMe().openByID(ShopID.EMENG_TOWER);
  await game.sees('噩梦之塔通关5层');
  expect(game.row('listItem', 0).find('btnBuy')).toMatchObject({ disabled: true });
  expect(game.row('listItem', 0).hasDot('btnBuy')).toBe(false);
  const goods = game.managers.shopManager.getGoodsArr(ShopID.EMENG_TOWER)[0]!;
  // Goes past the disabled button, straight to the manager; the refusal must leave the purse as it
  // was.
  game.managers.shopManager.reqBuy(goods, 1);
  await game.floats('层数不足');
  expect(game.wealth(Coin.YB)).toBe(5000);
  // Grants five floors on the server, just what the goods ask for.
  emeng.wishes!['爬塔/噩梦之塔层数']!.grant(game.player!, 5);
  await game.settle();
  expect(game.row('listItem', 0).hasDot('btnBuy')).toBe(true);
});

test('the camp shop sifts its goods, and keeps those of no camp for all camps', async () => {
  const game = await enterGame();
  const { CampShopManager } = await import('#features/shop/CampShopManager');
  CampShopManager.getMe().openByID(ShopID.WISH);
  await game.sees('汐月碎片');
  await game.row('listCamp', 1).tap();
  // Goods of no camp stay on the list under a chosen camp, too. Row 0 sifts nothing, so there the
  // list is as long as the shop's whole stock.
  expect(game.rows('listItem').map(([name]) => name)).toEqual(['汐月碎片', '老锚碎片', '蓝不语碎片']);
  await game.row('listCamp', 0).tap();
  expect(game.rows('listItem')).toHaveLength(waresOf(ShopID.WISH).length);
});
