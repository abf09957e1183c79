/*
 * Tests payments from the tap on a price to the goods in the bag, with answers that come late,
 * twice or not at all. An order goes over the web and its goods arrive over the game's own line,
 * so the tests disturb the two apart: `world.faults` holds the order, and `world.game.faults`
 * delays, cuts or refuses on the server. `tapPack` and `fallShort` lead to a pack that costs 300
 * colour diamonds, with enough of them or too few. Most tests compare what the player is shown
 * with what he owns, since either could be right alone.
 */
import { expect, test, vi } from 'vitest';
import type { Sprite } from '#engine';
import { LARGE_CARD } from '#features/monCard/MonCardCmd';
import { BuyCode, RechargeCmd } from '#features/recharge/RechargeCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { type Order, Sdk } from '../../world/page/Sdk.ts';
import { openEvent } from '../../world/server/game/activity/index.ts';
import { countOf, give, reward } from '../../world/server/game/kit/index.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { privilegeOf, SPType, VipPrivilegeType } from '../../world/server/game/vip/index.ts';
import { account } from '../../world/server/web/account.ts';
import type { Call } from '../../world/server/web/Call.ts';
import { orders } from '../../world/server/web/orders.ts';
import { BarePlayer } from '../harness/bare.ts';
import { enterGame, openWorld } from '../harness/index.ts';

const SIX_YUAN = 1;
const ORDER = '/api/rechargeapi/is_recharge1.php';
const { COLOR_DIAMOND, YB } = Coin;

test('a top-up is paid once, brings its first bonus once, and raises the VIP level with its privileges and gift', async () => {
  const game = await enterGame({ items: { [YB]: 100 } });
  await game.tap('btnCharge');
  // Two taps in a row, the first not awaited, must make one order. It brings 60 colour diamonds,
  // and 60 diamonds as the bonus of the first time.
  game.tap('6元');
  await game.tap('6元');
  expect(await game.obtained()).toEqual(['彩钻×60', '钻石×60']);
  await game.sees('再充值300彩钻，即可成为VIP2');
  // The page and the server each work out the privilege for themselves, so both are asked.
  expect(game.managers.vipManager.getSPValueByType(VipPrivilegeType.QUICKHUNT)).toBe(1);
  expect(privilegeOf(game.player!, VipPrivilegeType.QUICKHUNT)).toBe(1);

  await game.pass(1600);
  await game.tap('6元');
  expect(await game.obtained()).toEqual(['彩钻×60']);
  // The second order brought its 60 without a bonus, which makes 120 in all.
  expect(game.wealth(COLOR_DIAMOND)).toBe(120);

  await game.tap('btnVip');
  await game.sees('VIP1特权');
  await game.tap('btnBuy');
  await game.tap('确 定');
  await game.obtained();
  await game.sees('已购买');
  // The purchase has to be known after a new login too, not just on the page that made it.
  await game.loseLine();
  await game.open(game.managers.vipManager);
  await game.sees('已购买');
  await game.row('listVip', 'VIP2').tap();
  await game.tap('btnBuy');
  await game.floats('VIP等级不足');
});

test('what the VIP level adds to the large month card can be claimed on its last day too', async () => {
  const game = await enterGame({
    level: 10,
    before(player) {
      deliverPaid(player, 4);
      // Replaces what the payment has set up with a card whose last day is today. The payment has
      // to come first, because it gives the player the VIP level whose addition is to be claimed.
      const last = {
        recharge: 0,
        isopen: 0,
        accumulate: 0,
        getcount: 30,
        lasttime: player.zone.day,
        islastdayreward: 1,
      };
      player.state<Record<number, object>>('monCard', () => ({}))[LARGE_CARD] = last;
    },
  });
  await game.open(game.managers.vipManager);
  game.world.game.faults.delay = 500;
  game.tap('btnGo');
  // The claim is still under way when he turns to the other level, as its answer takes 500 ms.
  await game.pass(100);
  await game.row('listVip', 'VIP1').tap();
  expect(await game.obtained()).not.toEqual([]);
  // who has gone on to another level meanwhile reads that
  await game.sees('VIP1特权');
  await game.row('listVip', 'VIP2').tap();
  // Back at the level he claimed for, the button must know of it, although another level was shown
  // when the answer came.
  expect(game.find('btnGo')).toMatchObject({ label: '已领取' });
});

test('nothing is ordered where the host takes no money', async () => {
  const game = await enterGame({ args: { recharge: 'false' } });
  await game.tap('btnCharge');
  await game.tap('6元');
  // It is not enough that no goods come: the address for orders must not have been called at all.
  expect(game.world.faults.asked).not.toContain(ORDER);
});

test('an order is paid once however often its answer is lost, reaches a player who is away, and not at all if he cancels', async () => {
  const world = await openWorld();
  // Builds the little of a web request that these handlers are given here, with the account that
  // is logged in, if any. The cast hides that the rest is absent.
  const call = (holder: string | undefined, body: object) =>
    ({ world, holder, address: 'http://world/', body: JSON.stringify(body) }) as unknown as Call;
  const { openid } = account['/sdk/login']!(call(undefined, { key: 'k' })) as { openid: string };
  const { player } = new BarePlayer(world.game, openid);
  // The player is no longer among those in the game, so what he pays for has to reach him while he
  // is away.
  world.game.players.clear();
  const order = () => orders[ORDER]!(call(openid, { accountid: openid, zoneid: player.zone.id, goodsid: 7 })) as Order;
  const pay = (one: Order) => new Promise((done) => new Sdk().pay(one, done));
  // The server handles the payment first, and then its answer is dropped, twice. So `Sdk` has to
  // ask a third time, and the server must see that it is the same order.
  let lost = 2;
  vi.stubGlobal('fetch', async (_url: string, { body }: { body: string }) => {
    const answer = orders['/sdk/pay']!(call(openid, JSON.parse(body)));
    if (lost-- > 0) throw new Error('no answer');
    return Response.json(answer);
  });

  vi.stubGlobal('confirm', () => false);
  // He says no to the question, so nothing is paid and nothing delivered.
  expect(await pay(order())).toMatchObject({ statusText: '支付已取消' });
  expect(countOf(player, COLOR_DIAMOND)).toBe(0);

  vi.stubGlobal('confirm', () => true);
  const first = order();
  expect(await pay(first)).toEqual({ status: 200 });
  // Asked three times, the order was still paid once: 3280 colour diamonds, for 328 out of 1000.
  expect([countOf(player, COLOR_DIAMOND), order().balance]).toEqual([3280, 1000 - 328]);
  // The same order, sent under another account, is answered as expired.
  expect(orders['/sdk/pay']!(call('mallory', first))).toMatchObject({ statusText: '订单已失效' });

  await pay(order());
  await pay(order());
  // Three orders cost 984 and leave 16, which is less than 328. So the fourth is refused, and the
  // goods stay at three times 3280.
  expect(await pay(order())).toMatchObject({ statusText: '测试储备金不足' });
  expect(countOf(player, COLOR_DIAMOND)).toBe(3 * 3280);
});

/** The player taps a pack of 300 colour diamonds. */
async function tapPack(diamonds: number) {
  // The event is opened before the player enters, so that his page finds the pack on sale from the
  // start.
  const game = await enterGame({ items: { [COLOR_DIAMOND]: diamonds }, before: ({ zone }) => openEvent(zone, 390) });
  const { ActGiftManager } = await import('#features/activity/ActGiftManager');
  ActGiftManager.getMe().open([39003]);
  await game.sees('点灯礼包');
  await game.tap('buy');
  return game;
}

async function fallShort() {
  const game = await tapPack(260);
  // The pack costs 300 and he has 260, so the page names the 40 that are missing and offers a
  // top-up.
  await game.sees('还差40彩钻');
  return game;
}

// what `PendingRequests` and `HeldButtons` are for
test('however late its answer, a pack is bought once, and until then its button stays down behind the question', async () => {
  const game = await tapPack(900);
  const { faults } = game.world.game;
  // Longer than the three rounds of four seconds below, so the answer is still out at every look.
  faults.delay = 15_000;
  await game.tap('btnSure');
  for (let tries = 0; tries < 3; tries++) {
    await game.pass(4000);
    // State 2 is a button held down. A tap on it must not bring the question again, as a second
    // yes could buy a second pack.
    expect(game.find('buy')).toMatchObject({ state: 2 });
    await game.tap('buy');
    await game.seesNo('是否花费');
  }
  expect(await game.obtained()).toContain('钻石×300');
  // The answer lets the button go, which is state 0. Of 900 diamonds 300 were taken, hence one
  // purchase.
  expect([game.find('buy'), game.wealth(COLOR_DIAMOND)]).toMatchObject([{ state: 0 }, 600]);
});

test('whoever taps again and again while his order is on its way sees it held down, and no darker each time', async () => {
  const game = await enterGame();
  await game.open(game.managers.rechargeManager);
  // Counts the filters on the button and on all that it lies in, up to the root. If each tap laid
  // its own shade on top, the count would grow past 1.
  const shades = () => {
    let count = 0;
    for (let node: Sprite | null = game.find('6元'); node; node = node.parent) count += node.filters.length;
    return count;
  };
  // The order gets no answer until it is released, so the button has to stay down through all
  // three taps.
  game.world.faults.set(ORDER, 'hold');
  for (let tries = 0; tries < 3; tries++) {
    game.tap('6元');
    await game.pass(1700);
    expect(shades()).toBe(1);
  }
  game.world.faults.release(ORDER);
  await game.obtained();
  expect(shades()).toBe(0);
});

test('news that may have been lost with the line are told again, and not added to those that had come', async () => {
  const game = await enterGame();
  await game.open(game.managers.rechargeManager);
  const { faults } = game.world.game;
  // before he can say that he has heard them
  faults.cutAfter = LogicCmd.PING;
  game.tap('6元');
  // The goods have been delivered, but the line breaks before the page has confirmed them. The
  // server cannot know whether they were seen and has to tell them again.
  await game.until(() => !game.player?.entered, 'the broken line');
  faults.cutAfter = undefined;
  // on another page, while he is away
  game.world.game.beforeWelcome = (player) => deliverPaid(player, SIX_YUAN);
  await game.until(() => game.player?.entered, 'the way back');
  await game.settle();
  // Two payments of 60 make 120, and the bonus comes once. If the page added the repeated news to
  // what it had already heard, it would show 180.
  expect(await game.obtained()).toEqual(['彩钻×120', '钻石×60']);
});

test('a pack waits for its top-up, and is shown with the bonus of that', async () => {
  const game = await fallShort();
  await game.tap('6元');
  // The 300 diamonds of the pack and the 60 of the first bonus are shown as one sum.
  expect(await game.obtained()).toEqual(['钻石×360', '限定召唤券×2', '升星灯芯×20']);
  await game.sees('剩余购买次数：1');
  // He had 260, got 60 and paid 300, which leaves 20.
  expect(game.wealth(COLOR_DIAMOND)).toBe(20);
  // Now he could afford the pack again. The wish for it was fulfilled, though, so more diamonds
  // must not buy another.
  give(game.player!, [COLOR_DIAMOND, 500]);
  await game.settle();
  expect(game.sentOf(RechargeCmd.BUY_PACK)).toHaveLength(1);
});

test('a top-up whose pack is refused in the end is shown by itself', async () => {
  const game = await fallShort();
  // Only the purchase of the pack is refused. The top-up before it goes through, and its goods
  // must not stay hidden behind the pack that never comes.
  game.world.game.faults.refuse = { [RechargeCmd.BUY_PACK]: BuyCode.NOT_ON_SALE };
  await game.tap('6元');
  expect(await game.obtained()).toEqual(['钻石×60', '彩钻×60']);
});

test('however late an order is answered, and what it brings, a second tap pays no second time', async () => {
  const game = await enterGame();
  const { faults, game: server } = game.world;
  await game.tap('btnCharge');
  // Taps five times, 1.6 seconds apart, which makes eight seconds of waiting in all.
  const impatient = async () => {
    for (let taps = 0; taps < 5; taps++) {
      game.tap('6元');
      await game.pass(1600);
    }
  };
  faults.set(ORDER, 'hold');
  await impatient();
  // After more than ten seconds without an answer the page says so. The order is still alive on
  // the server's side, so further taps must not start a new one.
  await game.pass(2500);
  await game.sees('服务器没有应答');
  // Now the order is answered, but what it brings takes another eight seconds. The taps in that
  // gap must not pay either.
  server.faults.delay = 8000;
  faults.release(ORDER);
  await impatient();
  server.faults.delay = 0;
  expect(await game.obtained()).toEqual(['彩钻×60', '钻石×60']);
  expect(game.wealth(COLOR_DIAMOND)).toBe(60);
  // The first order is settled, so this tap is a new one. It brings the 60 without the bonus.
  await game.tap('6元');
  expect(await game.obtained()).toEqual(['彩钻×60']);
});

test('what comes before the answer to its order leaves the way to the next one open', async () => {
  const game = await enterGame();
  await game.tap('btnCharge');
  // Slows the answers of the web, while the game's own line stays quick. So the goods are there
  // before the page hears that its order was accepted.
  game.world.network.asked = () => 1000;
  for (const brought of [['彩钻×60', '钻石×60'], ['彩钻×60']]) {
    await game.tap('6元');
    expect(await game.obtained()).toEqual(brought);
    // Lets the late answer come in. It must not be taken for an order that is still open, or the
    // second tap would do nothing.
    await game.pass(2000);
  }
});

test('who loses his line over an order hears of that alone, and then what he has bought', async () => {
  const game = await enterGame();
  const { game: server } = game.world;
  await game.tap('btnCharge');
  server.faults.delay = 4000;
  game.tap('6元');
  await game.pass(200);
  // The line breaks 200 ms after the tap, long before the goods can arrive.
  server.cut();
  await game.pass(11_000);
  expect(game.texts.some((text) => text.startsWith('正在重连'))).toBe(true);
  // The notice of the new connection is all he reads. A message about the order on top of it would
  // be a second one for the same trouble.
  expect(game.floated).toEqual([]);
  expect(await game.obtained()).toEqual(['彩钻×60', '钻石×60']);
  server.faults.delay = 0;
});

type Played = Awaited<ReturnType<typeof fallShort>>;

/**
 * Waits a minute, closes the message that has come up, and orders something else for 30 yuan. From
 * then on, the pack is no longer what he is waiting for.
 */
async function payAnew(game: Played): Promise<void> {
  await game.pass(60_000);
  await game.tap('确 定');
  await game.open(game.managers.rechargeManager);
  game.tap('30元');
  await game.pass(200);
}

// Each row has a name, whether the box stays ticked, and what happens after the order has got
// stuck. Each of these has to end the wait for the pack. The skip of 601 seconds is one more than
// ten minutes.
test.each<[string, boolean, (game: Played) => Promise<unknown>]>([
  ['the box was unticked', false, async () => {}],
  ['ten minutes have passed', true, (game) => game.skip(601_000)],
  ['there was a new login', true, (game) => game.loseLine()],
  ['he has paid for something else', true, payAnew],
])('after a payment that never came, no pack is bought once %s', async (_, ticked, then) => {
  // He starts with 260, so the pack is out of reach until diamonds come from somewhere else.
  const game = await fallShort();
  game.world.faults.set(ORDER, 'hold');
  if (!ticked) await game.tap('checkTips');
  game.tap('6元');
  await game.pass(200);
  // These ten come from elsewhere while the order is held. They are shown as usual and are too few
  // for the pack.
  reward(game.player!, [COLOR_DIAMOND, 10]);
  expect(await game.obtained()).toEqual(['彩钻×10']);
  await then(game);
  give(game.player!, [COLOR_DIAMOND, 500]);
  await game.pass(500);
  // This is 260 and 10 and 500. Had the pack been bought after all, 470 would be left.
  expect(game.wealth(COLOR_DIAMOND)).toBe(770);
});

test('a privilege of the mall holds on both sides for its days, and can then be bought again', async () => {
  const game = await enterGame();
  // The value as the page has it, and as the server has it. They must agree both while the
  // privilege runs and after it.
  const values = () => [
    game.managers.spMallManager.getSPValueBySPId(SPType.FREE_QUICK_HUNT),
    privilegeOf(game.player!, SPType.FREE_QUICK_HUNT),
  ];
  await game.open(game.managers.spMallManager);
  await game.tap('98元');
  await game.obtained();
  await game.sees('月卡激活');
  await game.press('Escape');
  await game.press('Escape');
  expect(values()).toEqual([2, 2]);
  await game.sees('特权剩余29天');
  await game.seesNo('98元');
  // Thirty days on, the privilege has run out. The price is back in place of the days that were
  // left, and both sides say 0.
  await game.skip(30 * 86_400_000);
  await game.open(game.managers.spMallManager);
  await game.sees('98元');
  expect(values()).toEqual([0, 0]);
});
