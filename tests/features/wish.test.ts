/*
 * Plays the wish hall: wishes for a chosen camp, bulk wishes, the star summon and the
 * transformation of heroes. Most tests come in through enterHall, which takes the starting items
 * and a chance to prepare the player on the server. Many then slow down the server's answers or
 * the loading of files and tap without awaiting, so that the next step falls while a wish is still
 * under way. The outcome is judged by the tokens left, by the requests sent and by what
 * game.obtained() shows.
 */
import { expect, test } from 'vitest';
import { CardCmd } from '#features/card/CardCmd';
import { WishCmd, WishItem } from '#features/wish/WishCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { changeHero, freePlaces, giveHero, heroBagOf, heroesOf } from '../../world/server/game/card/index.ts';
import type { Player } from '../../world/server/game/Player.ts';
import { deliverPaid } from '../../world/server/game/recharge/index.ts';
import { setLevel, setVip } from '../../world/server/game/role.ts';
import { drawnToday } from '../../world/server/game/summon/records.ts';
import type { Game } from '../harness/Game.ts';
import { enterGame } from '../harness/index.ts';

const { TOKEN, FLAME } = WishItem;
/** The tier that pays for a free wish a day. */
const PRIVILEGE = 105;

/**
 * Enters the game and waits until the hall can be used. The options are spread last, so a test may
 * replace level 60 with its own.
 */
async function enterHall(options: Parameters<typeof enterGame>[0]): Promise<Game> {
  const game = await enterGame({ level: 60, ...options });
  await game.open(game.managers.wishMan);
  await game.sees('点一盏灯');
  return game;
}

test('the wish hall stays shut until its level', async () => {
  const game = await enterGame({ level: 5 });
  await game.open(game.managers.summonMain);
  await game.tap('btnWish');
  // The tap leaves the player where he was: the summon window stays open and the hall does not
  // come up.
  expect([game.managers.wishMan.isOpen, game.managers.summon.isOpen]).toEqual([false, true]);
});

test('a wish brings things of the chosen camp after its flare, a repeat at once, and the daily cap holds', async () => {
  // 175 wishes of the daily 200 are used up. Two times ten lead to 195, and a third ten would make
  // 205.
  const game = await enterHall({ items: { [TOKEN]: 30 }, before: (player) => drawnToday.add(player, 175, 4) });
  await game.tap('雷系');
  await game.pass(300);
  // The chosen orb has turned to the front, which is at x 305. A later test tells the front orb by
  // the same number.
  expect(game.find('boxCamp').children[3]).toMatchObject({ x: 305, y: 250 });
  await game.tap('btnTen');
  // The button for another round must be absent at first, while the flare plays, and come after
  // it.
  await game.seesNo('再抽10次');
  await game.sees('再抽10次');
  await game.tap('再抽10次');
  // The repeat has only 200 ms before its things are looked for, as it plays no flare.
  await game.pass(200);
  expect(await game.obtained()).toHaveLength(10);
  // What the wishes brought: the heroes after the three that he had before, and the things in the
  // bag whose id has the form 2ddd001.
  const gained = [
    ...heroesOf(game.player!)
      .slice(3)
      .map(({ cardid }) => cardid),
    ...Object.keys(game.bag).filter((id) => /^2\d{3}001$/.test(id)),
  ];
  // The second digit of an id is the camp. The orb at index 3 is camp 4, so everything gained has
  // to begin with 24.
  expect(new Set(gained.map((id) => String(id).slice(0, 2)))).toEqual(new Set(['24']));
  expect([game.bag[TOKEN], game.read('labCnt')]).toEqual([10, '今日许愿：195/200']);
  await game.tap('btnTen');
  await game.floats('今日召唤次数已达上限');
  // The third wish was refused in the client, so no request for it went out.
  expect(game.sentOf(WishCmd.REQ_SUMMON)).toHaveLength(2);
});

// `isMeant`
test('who taps about after the flare, until he sees what it has brought, makes no other wish', async () => {
  const game = await enterHall({ items: { [TOKEN]: 30 } });
  const { ItemGetPanel } = await import('#features/item/ItemGetPanel');
  const result = ItemGetPanel.getMe();
  await game.tap('雷系');
  // From now on whatever the client loads takes half a second, which leaves a gap between the end
  // of the flare and the result window.
  game.world.network.asked = () => 500;
  // Not awaited, so that the test can go on tapping while the wish runs.
  game.tap('btnDone');
  await game.until(() => result.isComing, 'what he has wished for');
  // Taps the button for ten and the button for one in turn, every 50 ms, until the result is open.
  for (let taps = 0; !result.isOpen; taps++) {
    game.tap(taps % 2 ? 'btnDone' : 'btnTen');
    await game.pass(50);
  }
  expect(await game.obtained()).toHaveLength(1);
  // One token of 30 is gone. A single tap that got through would have cost one more, or ten.
  expect(game.bag[TOKEN]).toBe(29);
});

// `isMeant`, `HeldButtons`
test('who makes one wish after the other waits for no window of a new level, however slowly that comes', async () => {
  const game = await enterHall({ items: { [TOKEN]: 30 } });
  await game.tap('雷系');
  // Holds back just the files of the level window, for ten seconds; the rest loads at once.
  game.world.network.asked = (address) => (address.includes('/level.') ? 10_000 : 0);
  setLevel(game.player!, 70);
  await game.until(() => game.managers.levChange.isComing, 'the level');
  await game.tap('btnDone');
  await game.sees('再抽1次');
  await game.tap('再抽1次');
  // The window is still loading after both wishes, so neither of them can have waited for it.
  expect(game.managers.levChange.isComing).toBe(true);
  expect(game.sentOf(WishCmd.REQ_SUMMON)).toHaveLength(2);
});

test('what a wish has brought is read before the banner of a risen power, however quickly one follows another', async () => {
  const game = await enterHall({ items: { [TOKEN]: 3 } });
  await game.tap('雷系');
  // The answer to a wish takes 300 ms. The hero is changed 100 ms after the tap, so the news of
  // his power is there before the wish's things.
  game.world.game.faults.delay = 300;
  for (const button of ['btnDone', '再抽1次']) {
    game.tap(button);
    await game.pass(100);
    changeHero(game.player!, heroesOf(game.player!)[0]!, { lev: 30 });
    await game.sees('再抽1次');
    // The result is on the screen now and the banner must hold back until it has been read.
    await game.seesNo('战力提升');
  }
  await game.obtained();
  // Once the result is closed the banner that was held back is shown, not dropped.
  await game.sees('战力提升');
  await game.pass(500);
  // The third token: a wish made after the banner again shows its things without it.
  game.tap('btnDone');
  await game.sees('再抽1次');
  await game.seesNo('战力提升');
});

test('a second tap at the place of an orb means that orb, until the player has seen which one has turned there', async () => {
  const game = await enterHall({});
  const { pointer } = game.engine;
  const thunder = game.find('boxCamp').children[3]!;
  // The point is worked out once, before the orb moves, so that all three taps hit the same place
  // on the screen.
  const { x, y } = thunder.toGlobal({ x: thunder.width / 2, y: thunder.height / 2 });
  pointer.rest();
  const isAtFront = [];
  // The waits after each tap. The second tap comes 150 ms after the first and still means the
  // thunder orb. The third comes 850 ms after the second, when the player has seen the orb that is
  // there now, and so turns that one to the front.
  for (const ms of [150, 850, 500]) {
    pointer.press(x, y);
    pointer.release(x, y);
    await game.pass(ms);
    // Noted after each wait: true while the thunder orb holds the front place.
    isAtFront.push(thunder.x === 305);
  }
  expect(isAtFront).toEqual([true, true, false]);
});

test('while a wish waits for its answer there is no other, whose things would hide what it brought', async () => {
  // Eleven tokens would pay for both the one wish and the ten, so the refusal cannot come from a
  // lack of them.
  const game = await enterHall({ items: { [TOKEN]: 11 } });
  await game.tap('雷系');
  game.world.game.faults.delay = 1500;
  game.tap('btnDone');
  // The answer takes 1500 ms, so at 1100 the first wish is still open.
  await game.pass(1100);
  game.tap('btnTen');
  await game.floats('操作过于频繁');
  expect(await game.obtained()).toHaveLength(1);
  expect(game.bag[TOKEN]).toBe(10);
});

test('who leaves the hall before his wish is answered sees all the same what it has brought', async () => {
  const game = await enterHall({ items: { [TOKEN]: 10 } });
  await game.tap('雷系');
  // The answer is delayed by half a second, long enough for Escape to leave the hall first.
  game.world.game.faults.delay = 500;
  await game.tap('btnTen');
  await game.press('Escape');
  // Calls made from here on are answered at once again.
  game.world.game.faults.delay = 0;
  expect(await game.obtained()).toHaveLength(10);
});

// The same wish under two limits, each set to leave exactly seven. Whichever is the smallest has
// to decide the number on the button.
test.each<[string, (player: Player) => void]>([
  [
    'places for heroes',
    (player) => {
      // Fills the hero bag until seven places are free.
      while (freePlaces(player) > 7) giveHero(player, 210105);
    },
  ],
  ['wishes left today', (player) => drawnToday.add(player, 193, 4)],
])('a bulk wish says how many it makes: no more than there are %s', async (_, leaveSeven) => {
  // The 130 tokens reach far beyond seven, so it is not they that limit the bulk wish. 130 less 7
  // leaves 123.
  const game = await enterHall({
    items: { [TOKEN]: 130 },
    before(player) {
      setVip(player, 8);
      leaveSeven(player);
    },
  });
  await game.tap('水系');
  await game.tap('checkCrazy');
  await game.tap('抽7次');
  await game.obtained();
  expect(game.bag[TOKEN]).toBe(123);
});

test('who has no place for a hero finds a bulk wish gray, and hears why at the tap', async () => {
  const game = await enterHall({
    items: { [TOKEN]: 130 },
    before(player) {
      setVip(player, 8);
      while (freePlaces(player)) giveHero(player, 210105);
    },
  });
  await game.tap('水系');
  await game.tap('checkCrazy');
  // Gray here does not mean dead: the button still takes the tap, and answers it with a question.
  expect(game.managers.wishSummon.view.btnTen.gray).toBe(true);
  await game.tap('btnTen');
  await game.sees('英雄背包空间不足，是否前往献祭？');
  // No message floated by beside the question, and no token was spent.
  expect([game.floated, game.bag[TOKEN]]).toEqual([[], 130]);
});

test("a privilege's free wish needs no token, and is the only one", async () => {
  // No token at all, so a wish can only come from the privilege.
  const game = await enterHall({ items: { [TOKEN]: 0 }, before: (player) => deliverPaid(player, PRIVILEGE) });
  expect(game.hasDot('btnWish')).toBe(true);
  await game.tap('水系');
  await game.tap('免 费');
  await game.obtained();
  await game.tap('召唤1次');
  await game.floats('许愿灯签不足');
  // The second wish was turned down before anything was sent, and with the free one gone the dot
  // is out.
  expect([game.sentOf(WishCmd.REQ_SUMMON).length, game.hasDot('btnWish')]).toEqual([1, false]);
});

test('the star summon gives a five-star hero of the chosen camp for wish points', async () => {
  const game = await enterHall({ items: { [Coin.WISH_POINT]: 1500 } });
  expect(game.hasDot('btnStar')).toBe(true);
  await game.tap('btnStar');
  const { btnDone } = game.managers.starSummonMan.view;
  await game.row('listItems', 5).tap();
  // The hall has a btnDone too, so this one is looked for within xianzhi4. Row 5 costs more than
  // the 1500 points at hand.
  await game.within('xianzhi4').tap('btnDone');
  await game.floats('许愿积分不足');
  await game.row('listItems', 1).tap();
  await game.within('xianzhi4').tap('btnDone');
  await game.obtained();
  // Row 1 is camp 2, hence an id that begins with 22. Its last digits 05 are the five stars.
  expect(String(heroesOf(game.player!).at(-1)!.cardid)).toMatch(/^22\d\d05$/);
  // The hero cost 1000 points. The 500 left do not pay for another, which turns the button gray
  // and puts out the dot in the hall.
  expect([game.wealth(Coin.WISH_POINT), btnDone.gray]).toEqual([500, true]);
  await game.press('Escape');
  expect(game.hasDot('btnStar')).toBe(false);
});

test('while a star summon waits for its answer there is none of another camp, and again means the same camp', async () => {
  // 2000 points pay for two heroes, so the refusal below is due to the open request and not to the
  // price.
  const game = await enterHall({ items: { [Coin.WISH_POINT]: 2000 } });
  await game.tap('btnStar');
  await game.row('listItems', 1).tap();
  game.world.game.faults.delay = 500;
  game.within('xianzhi4').tap('btnDone');
  // Chooses another camp while the first request is still unanswered.
  await game.row('listItems', 0).tap();
  await game.within('xianzhi4').tap('btnDone');
  await game.floats('操作过于频繁');
  await game.sees('再抽1次');
  expect([game.rows('listRwd').length, game.wealth(Coin.WISH_POINT)]).toEqual([1, 1000]);
  await game.tap('btnAgain');
  await game.until(() => game.wealth(Coin.WISH_POINT) === 0, 'the second hero');
  // Row 0 was the last one chosen, yet the repeat asks for the same kind as the first request: it
  // goes by the hero shown, not by the row selected.
  expect(game.sentOf(WishCmd.REQ_SUMMON).map(({ choukatype }) => choukatype)).toEqual([9, 9]);
});

test('while a wish waits for its answer there is no star summon, whose hero its things would hide', async () => {
  // Exactly enough for one wish and one star summon, so that neither is refused for its price.
  const game = await enterHall({ items: { [TOKEN]: 1, [Coin.WISH_POINT]: 1000 } });
  await game.tap('雷系');
  game.world.game.faults.delay = 1500;
  game.tap('btnDone');
  // The two waits of 300 ms stay well within the 1500 ms that the answer takes.
  await game.pass(300);
  game.tap('btnStar');
  await game.pass(300);
  game.row('listItems', 1).tap();
  await game.frame();
  game.within('xianzhi4').tap('btnDone');
  await game.floats('操作过于频繁');
  expect(await game.obtained()).toHaveLength(1);
  expect(game.sentOf(WishCmd.REQ_SUMMON)).toHaveLength(1);
});

test('who has the points before the star summon opens is told when it does', async () => {
  // At level 59 the hall is open already but the star summon is not, and the points would suffice.
  const game = await enterHall({ level: 59, items: { [Coin.WISH_POINT]: 1500 } });
  await game.tap('btnStar');
  await game.row('listItems', 1).tap();
  await game.within('xianzhi4').tap('btnDone');
  // The message names the level, and nothing is sent to the server.
  await game.floats('60级');
  expect(game.sentOf(WishCmd.REQ_SUMMON)).toEqual([]);
});

test('a transformation waits for the player, also over a lost line: cancelled the hero stays, saved he is another', async () => {
  let id = 0;
  const game = await enterHall({
    items: { [FLAME]: 40 },
    before(player) {
      // A locked hero stands beside the one to be changed. Row 0 must be the other, as the name 焰尾
      // confirms below.
      heroBagOf(player).locked.push(giveHero(player, 210105).cardonlyid);
      id = giveHero(player, 220405, { lev: 20 }).cardonlyid;
    },
  });
  // Looks for the id and not the name, because a transformed hero gets a new id.
  const has = () => heroesOf(game.player!).some(({ cardonlyid }) => cardonlyid === id);
  await game.tap('英雄转换');
  await game.row('listFmt', 0).tap();
  expect(['labName0', 'labName1', 'labNum'].map((name) => game.read(name))).toEqual(['焰尾', '???', '40/20']);
  await game.tap('btnDone');
  await game.seesNo('保 存');
  await game.until(() => game.read('labName1') !== '???', 'the outcome');
  await game.tap('btnCancel');
  // Cancelling keeps the hero but does not give back the flames: 40 less 20 leaves 20, enough for
  // one more try.
  expect([has(), game.read('labName1'), game.read('labNum')]).toEqual([true, '???', '20/20']);

  await game.tap('btnDone');
  // Sent past the windows, so that it is the server which must refuse to dissolve a hero whose
  // outcome is still undecided.
  game.managers.cardBagManager.sendRpcNotice(CardCmd.REQ_CARD_RESOLVE, { cardonlyid: [id] });
  await game.floats('英雄正在许愿殿中转换');
  await game.open(game.managers.cardBackMan);
  await game.row('listCard', '20').tap();
  await game.floats('英雄正在许愿殿中转换');
  // The window for giving heroes back refuses him as well, so the count of its selection stays at
  // 0.
  expect(game.read('labNum')).toBe('0/500');
  await game.loseLine();
  await game.open(game.managers.fellowTransMan);
  // The outcome is still offered after the new connection. The name is kept to compare it with the
  // hero that is saved.
  const name = game.read('labName1');
  await game.tap('btnConfirm');
  const hero = game.managers.cardBagManager.CardDic.get(heroesOf(game.player!).at(-1)!.cardonlyid)!;
  // The old id is gone. The new hero has the name that was shown, is of camp 1 instead of 2, and
  // keeps his five stars and level 20.
  expect([has(), hero.Name, hero.Camp, hero.Star, hero.Level]).toEqual([false, name, 1, 5, 20]);
  expect(name).not.toBe('焰尾');

  await game.row('listFmt', 0).tap();
  await game.tap('btnDone');
  // Both tries have used up the 40 flames, so a third one shows the missing item.
  await game.sees('许愿用的小火苗');
});
