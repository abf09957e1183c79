/*
 * Plays the home screen: the city with its buildings, the buttons for events and everyday things,
 * and the bar that leads to other places. `comeHome` enters the game and hands out the managers;
 * the tests then tap, drag or call them, let time pass and compare what is shown. An event button
 * depends on somebody's request through `setBtnState` and on what the tables demand, such as a
 * level or VIP. Tests on a slow line set `network.asked` to a delay in milliseconds, so that they
 * can look between a tap and what it brings.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import type { Control, Skeleton, Sprite } from '#engine';
import type { PanelManager } from '#game/kyr/render/PanelManager';
import { hitTest } from '../../src/engine/input/hitTest.ts';
import { setLevel, setVip } from '../../world/server/game/role.ts';
import { enterGame, type Game, openGame, type Player } from '../harness/index.ts';

const SOON = '敬请期待';
/** How far apart a finger tries the buildings, in units of the city. */
const STEP = 10;
/**
 * Rounds to cells of STEP, so that nearby points share a key: (104, 96) becomes "10,10".
 */
const placeOf = (x: number, y: number) => [x, y].map((one) => Math.round(one / STEP)).join();

async function comeHome(player?: Player) {
  const game = await enterGame(player);
  const home = game.managers.actEntranceManager;
  return { game, home, view: home.view, bar: game.managers.funEntranceManager };
}

/** What of these is on the screen. */
const seen = (game: Game, ...texts: string[]) => texts.filter((text) => game.texts.includes(text));

test('the city moves under the finger, near things faster, and ends at its edges', async () => {
  const { game, home, view } = await comeHome();
  const { imgSysMap: map, boxScroll1: near, imgScrollBg4: sky, boxSysMap } = view;
  const sun = view.boxSun.children[0] as Skeleton;
  const speeds = (start: number) => [near, sky].map((layer) => layer.x / start);
  await game.until(() => sun.template, 'the sun');

  game.drag({ x: -100 });
  expect(map.x).toBe(-605);
  // A layer's own x is a fixed share of the map's. At −605 the near one is at −605 × 300 / 1050 ≈
  // −172.9, and the sky at about +357.2, against the movement.
  expect(speeds(-605)).toEqual([300 / 1050, -620 / 1050]);
  // This is more than the map has left: −605 − 3 × 370 would be −1715, but it stops at −1050, and
  // vertically at 1334 − 1624 = −290.
  for (let i = 0; i < 3; i++) game.drag({ x: -370, y: -300 });
  expect([map.x, map.y, near.x]).toEqual([-1050, 1334 - 1624, -300]);
  // The sun's time follows the place of the map and not the clock: about 1966.7 at this edge, and
  // 0 at the other.
  expect(sun.time).toBeCloseTo((59 / 60) * 2000);
  // whatever was under the finger, nothing was meant
  expect(seen(game, SOON)).toEqual([]);

  home.checkTween2Sys(view.imgCombine);
  await game.pass(1100);
  expect(view.imgCombine.toGlobal({ x: view.imgCombine.width / 2, y: 0 }).x).toBeGreaterThan(0);
  // `toBe` tells −0 from 0, which `Math.abs` evens out; a sum of 0 means that both are 0.
  expect(Math.abs(map.x) + Math.abs(sun.time)).toBe(0);
  game.engine.stage.size(750, 1800);
  // A screen of 1800 is 176 higher than the city's 1624. Half of that, 88, is left above and
  // below, and the upper strip is 2 higher than its gap.
  expect([boxSysMap.height, boxSysMap.y, view.imgTopBg.height, view.imgBottomBg.height]).toEqual([1624, 88, 90, 88]);
  expect(map.y).toBe(0);
  // what stood at its foot is still there when the screen is lower again
  game.engine.stage.size(750, 1334);
  expect(map.y).toBe(1334 - 1624);
});

test('a finger on what is seen of a building, or on its sign, means that building', async () => {
  const { view } = await comeHome();
  const houses = view.imgPalace.parent!.children.filter((one) => one.getChild('sign')) as Control[];
  // Houses are entered in the order of the children, so where two pictures overlap, the later one,
  // drawn on top, takes the place. Signs are entered after the pictures and win over them.
  const seen = new Map<string, Control>();
  for (const house of houses) {
    const { motion } = house.getChild('model')!.children[0] as Skeleton;
    const { data, info } = await sharp(`out/res/ui/zhujieperson/city-${motion}-off.png`)
      .ensureAlpha()
      .raw()
      .toBuffer({ resolveWithObject: true });
    // A picture is centred on its house from left to right and begins at its top. The last of a
    // pixel's four bytes is its alpha; above 128 the point counts as seen.
    const left = house.x + (house.width - info.width) / 2;
    for (let y = STEP; y < info.height; y += STEP)
      for (let x = STEP; x < info.width; x += STEP)
        if (data[(y * info.width + x) * 4 + 3]! > 128) seen.set(placeOf(left + x, house.y + y), house);
  }
  for (const house of houses) {
    const sign = house.getChild('sign')!;
    const { x, y } = sign.toNode({ x: 0, y: sign.height / 2 }, house.parent!);
    for (let along = 0; along <= sign.width; along += STEP) seen.set(placeOf(x + along, y), house);
  }
  for (const house of houses) {
    const own = [...seen].filter(([, one]) => one === house).map(([place]) => place.split(',').map(Number));
    const reached = own.filter(([x, y]) => house.contains(hitTest(house.parent!, x! * STEP, y! * STEP) ?? null));
    // Rounding moves a sample by up to half a STEP, so a few at the rim may miss; more than 96 in
    // 100 must hit.
    expect(reached.length / own.length, house.name).toBeGreaterThan(0.96);
  }
});

test('buildings light up when their function opens, and say until then what is missing', async () => {
  const { game, view } = await comeHome({ level: 2 });
  // A building is lit while its `model` is visible. The crystal needs level 40: at level 2 a tap
  // names that level, and reaching it changes label and light without a new visit.
  const lit = () =>
    ['imgSummon', 'imgLevCrystal'].map((name) => view.getChild<Sprite>(name)!.getChild('model')!.visible);
  expect(lit()).toEqual([true, false]);
  expect(game.drawn).toEqual(expect.arrayContaining(['40级开启', '45级开启', '58级开启']));
  game.tap('imgLevCrystal');
  await game.floats('40级');
  setLevel(game.player!, 40);
  await game.until(() => !seen(game, '40级开启').length, 'the crystal');
  expect(lit()).toEqual([true, true]);
});

test('an entrance is there while anybody asks for it and the player is far enough', async () => {
  const { game, home, view } = await comeHome();
  const { player } = game;
  const events = () => seen(game, '挑战书', '翻牌', '战令');
  const [one, other] = [{}, {}];
  expect([events(), view.boxLT1.x]).toEqual([[], 634]);

  // Senders count by identity, so two empty objects will do. Button 12 has two of them, though one
  // asks twice; it stays until both have withdrawn, and a stranger's `false` changes nothing.
  home.setBtnState(9, true, one);
  home.setBtnState(12, true, one);
  home.setBtnState(12, true, one);
  home.setBtnState(12, true, other);
  expect([events(), home.getBtnFuncVis(9), home.getBtnFuncVis(12), home.getBtnFuncVis(999)]).toEqual([
    ['翻牌'],
    false,
    true,
    false,
  ]);
  home.setBtnState(12, false, one);
  home.setBtnState(12, false, {});
  expect(events()).toEqual(['翻牌']);
  home.setBtnState(12, false, other);
  expect(events()).toEqual([]);

  // The request for 9 still stands, so reaching this level is enough to show its button.
  setLevel(player!, 35);
  await game.sees('挑战书');
  await game.tap('btnChlgBook');
  await game.until(() => game.managers.chlgBookField.book.isOpen, 'the book');
  // 8130 seconds are 2 hours, 15 minutes and 30 seconds. The longer time below, 50 hours, is shown
  // as 2 days and 2 hours.
  home.setTimeLeft(1, 8_130_000);
  expect(view.labLeichonggoumai.text).toBe('02:15:30');
  home.setTimeLeft(1, 180_000_000);
  expect(view.labLeichonggoumai.text).toBe('2天2小时');
});

test('there is room for every event at once, and for the city when they are put away; then one dot stands for theirs', async () => {
  const { game, home, view } = await comeHome({ level: 100 });
  const { RDBinder } = await import('#features/redDot/RDBinder');
  const { RDType } = await import('#features/redDot/RDType');
  for (let id = 1; id <= 55; id++) home.setBtnState(id, true, game);
  await game.settle();
  const buttons = view.boxLT1.children;
  expect(buttons.length).toBeGreaterThan(40);
  expect(Math.min(...buttons.map((button) => button.toGlobal({ x: 0, y: 0 }).x))).toBeGreaterThan(100);
  const lit = [];
  // Both rounds start with no tips and the buttons out, so the first has to unfold them again.
  // After the second they stay away, which leaves the palace free for the last tap.
  for (const isNews of [false, true]) {
    for (const type of RDBinder.litTypes) RDBinder.clearTip(type);
    RDBinder.sendTip(game, RDType.CRUSADE, isNews);
    await game.tap('btnActPanel');
    await game.pass(400);
    lit.push(view.imgTipActPanel.visible);
    if (!isNews) await game.tap('btnActPanel');
    await game.pass(400);
  }
  expect(lit).toEqual([false, true]);
  await game.tap('imgPalace');
});

test('on a slow line a building that was tapped stays darker until its screen has come, also when the pointer leaves it', async () => {
  const { game } = await comeHome({ level: 60 });
  const building = game.find('imgShop');
  game.world.network.asked = () => 2000;
  game.tap('imgShop');
  await game.pass(100);
  const { filters } = building;
  expect(filters).toHaveLength(1);
  game.engine.pointer.leave();
  expect(building.filters).toEqual(filters);
  await game.sees('神秘商店');
  expect(building.filters).toEqual([]);
});

test('on a slow line the window is on top that was asked for last, and the one before it beneath', async () => {
  const { game } = await comeHome({ level: 60 });
  game.world.network.asked = () => 700;
  for (const way of ['排行', '任务']) {
    game.tap(way);
    await game.pass(100);
  }
  await game.until(() => game.managers.rankentranManager.isOpen, 'the rankings');
  // The list runs from the top down: the tasks were asked for last and come first.
  const windows = game.client.UIStage.getInstance().panelsAbove();
  expect(windows.map((one) => one.constructor.name)).toEqual(['DailyTaskManager', 'RankEntranManager']);
});

test('the tables decide: what needs a VIP, what has no control, and what is asked for before there is a screen', async () => {
  const game = await openGame({ args: { skipIS: 'true', autoCreate: 'true' } });
  const { BtnPosTpl } = await import('#features/funEntrance/BtnPosTpl');
  // 12 now needs VIP 3, and 14 names a control that doesn't exist. That has to bring a single
  // complaint and must not keep 16 from showing.
  Object.assign(BtnPosTpl.get(12)!, { vip: 3 });
  Object.assign(BtnPosTpl.get(14)!, { name: 'btnNowhere' });
  game.world.mishaps.allow('btnNowhere');
  const home = game.managers.actEntranceManager;
  home.setbtnskin('btnleichonggoumai', 'ui/zhujieperson/7.png');
  for (const id of [12, 14, 16]) home.setBtnState(id, true, game);
  await game.sees('自选召唤');
  // `getBtnFuncVis` says true here, although the missing VIP keeps the button off the screen.
  expect([seen(game, '翻牌'), home.getBtnFuncVis(12)]).toEqual([[], true]);
  expect(home.view.btnleichonggoumai.skin).toBe('ui/zhujieperson/7.png');
  expect(game.complaints.filter((text) => text.includes('无法找到该控件btnNowhere'))).toHaveLength(1);
  await game.until(() => game.player?.entered, 'the player');
  setVip(game.player!, 3);
  await game.sees('翻牌');
});

test('while the game is reviewed only recharge and welfare can be asked for', async () => {
  const { game, home } = await comeHome({ args: { isAudit: 'true' } });
  expect(seen(game, '特惠')).toEqual([]);
  for (const id of [2, 3, 16]) home.setBtnState(id, true, game);
  expect(seen(game, '充值', '福利', '自选召唤')).toEqual(['充值', '福利']);
  // A button stays as long as one sender asks for it, so recharge is withdrawn in the name of the
  // managers too, not just of the test.
  for (const sender of [game, game.managers.rechargeManager, game.managers.vipManager])
    home.setBtnState(2, false, sender);
  expect(seen(game, '充值')).toEqual([]);
});

test('buttons fold away, but for those that always stay; the everyday ones leave a dot', async () => {
  const { game, home, view } = await comeHome();
  const { RDBinder } = await import('#features/redDot/RDBinder');
  const { RDType } = await import('#features/redDot/RDType');
  home.setBtnState(12, true, game);
  await game.pass(2200);
  const { pointer } = game.engine;
  // Measured once, before the button moves, so press and release hit the same point of the screen.
  // The first round folds the buttons away, alpha 0, and the second brings them back.
  const { x, y } = view.btnActPanel.toGlobal({ x: 20, y: 20 });
  for (const alpha of [0, 1]) {
    // a finger stays for a moment, and the cord gives way under it
    pointer.press(x, y);
    await game.pass(100);
    pointer.release(x, y);
    await game.pass(600);
    expect(view.boxLT1.alpha).toBe(alpha);
  }
  game.tap('btnFold2');
  await game.pass(800);
  expect([seen(game, '翻牌', '福利', '充值'), view.btnActPanel.visible]).toEqual([['充值'], false]);
  game.tap('btnFold2');
  await game.pass(800);
  expect(seen(game, '翻牌', '福利', '充值')).toEqual(['翻牌', '福利', '充值']);

  RDBinder.sendTip(game, RDType.MAIL, true, '3');
  expect([view.imgTipMail.visible, view.labMail.text]).toEqual([true, '3']);
  // Folds the mail button away; `boxTip` then has to show in its stead that there is news.
  game.tap('btnExpend');
  await game.pass(400);
  expect([seen(game, '邮件'), view.boxTip.visible]).toEqual([[], true]);
  // what comes or goes meanwhile shows as well
  for (const type of RDBinder.litTypes) RDBinder.clearTip(type);
  await game.settle();
  expect(view.boxTip.visible).toBe(false);
  RDBinder.sendTip(game, RDType.MAIL, true);
  await game.settle();
  expect(view.boxTip.visible).toBe(true);
  // Three taps in a row, starting from folded, have to end unfolded and fully opaque, not halfway.
  game.tap('btnExpend');
  game.tap('btnExpend');
  game.tap('btnExpend');
  await game.pass(400);
  expect([seen(game, '邮件'), view.boxTip.visible, view.boxLDV.alpha]).toEqual([['邮件'], false, 1]);
});

/** A battlefield as modes have them, as far as the bar can tell. */
class Field implements PanelManager {
  isOpen = false;
  leaveMe = () => this.closeMe();
  wayBack = () => () => this.openMe();
  constructor(readonly diary: string[]) {}
  /**
   * Notes each call, also when the field is open already, while `closeMe` notes nothing if there
   * was nothing to close. Changing twice to the same field thus reads open, open.
   */
  openMe(): boolean {
    this.isOpen = true;
    this.diary.push('open');
    return true;
  }
  closeMe(): void {
    if (this.isOpen) this.diary.push('close');
    this.isOpen = false;
  }
}

test('the idle fight and battles take the place of the city', async () => {
  const { game, bar, view } = await comeHome();
  const { UIStage } = await import('#game/kyr/render/UIStage');
  const place = async () => {
    await game.pass(50);
    return [view.visible, (bar.view.btnHome as { lit: boolean }).lit];
  };
  await game.tap('btnAutoHuting');
  await game.sees('挂机宝箱');
  expect(await place()).toEqual([false, false]);
  await game.tap('btnHome');
  expect(await place()).toEqual([true, true]);

  const [arena, tower] = [new Field([]), new Field([])];
  bar.changeUI2CombatMode(arena);
  // The same field once more must not be closed; it is the change to the tower that closes the
  // arena.
  bar.changeUI2CombatMode(arena);
  expect(await place()).toEqual([false, false]);
  bar.changeUI2CombatMode(tower);
  expect([arena.diary, tower.diary]).toEqual([['open', 'open', 'close'], ['open']]);

  // While a battle is forced the home tab changes nothing: the tower stays open and the city
  // hidden.
  UIStage.getInstance().checkForceCombat = () => true;
  game.tap('btnHome');
  expect([tower.isOpen, await place()]).toEqual([true, [false, false]]);
  UIStage.getInstance().checkForceCombat = () => false;
  game.tap('btnHome');
  expect([tower.isOpen, await place()]).toEqual([false, [true, true]]);
});

test('on a slow line the city stays until the land of the idle fight is there, unless the player thinks better of it', async () => {
  const { game, home, bar } = await comeHome();
  const { autoHuntingManager: scene } = game.managers;
  const shown = () => [home.view.visible, scene.isOpen];
  const shines = () => bar.view.btnAutoHuting.getChild('light')!.visible;
  // one of the land's pictures gets lost on its way
  game.world.network.asked = (address) => (address.includes('/map/1011/') ? 3_600_000 : 700);
  game.tap('btnAutoHuting');
  // 300 ms are less than any answer takes here, so the city is still shown, but the tab is lit by
  // the wish alone. Going home drops the wish: 2000 ms later nothing has opened.
  await game.pass(300);
  expect([shown(), shines()]).toEqual([[true, false], true]);
  game.tap('btnHome');
  await game.pass(2000);
  expect([shown(), shines()]).toEqual([[true, false], false]);

  await game.tap('btnAutoHuting');
  expect(shown()).toEqual([false, true]);
});

test('on a slow line who taps once more just as something comes keeps that, and opens nothing in it', async () => {
  const { game, bar, view } = await comeHome({ level: 60 });
  const { pointer } = game.engine;
  const panels = () => game.client.UIStage.getInstance().panelsAbove();
  game.world.network.asked = () => 700;
  for (const way of [bar.view.btnTrain, view.btnMail]) {
    // The point is taken before a panel can cover the button. A tap there 300 ms after the panel
    // has come changes nothing; the next one, a second later, does.
    const { x, y } = way.toGlobal({ x: way.width / 2, y: way.height / 2 });
    const tap = async () => {
      pointer.press(x, y);
      pointer.release(x, y);
      await game.pass(1000);
    };
    await tap();
    expect(panels()).toEqual([]);
    await game.until(() => panels().length, 'what he has asked for');
    const asked = panels();
    await game.pass(300);
    await tap();
    expect(panels()).toEqual(asked);
    await tap();
    expect(panels()).not.toEqual(asked);
  }
});

test('the tab of the open panel is lit, and those of closed functions are gray and say why; the chat button can be put elsewhere', async () => {
  const { game, bar } = await comeHome();
  const { btnClan, btnChat, btnBag, btnCard } = bar.view;
  expect([btnClan.gray, btnBag.gray]).toEqual([true, false]);
  await game.tap('btnCard');
  await game.tap('图鉴');
  expect((btnCard as { lit: boolean }).lit).toBe(true);
  await game.tap('btnHome');
  // a double tap doesn't take back what it has asked for
  game.tap('btnCard');
  await game.tap('btnCard');
  expect((btnCard as { lit: boolean }).lit).toBe(true);
  // who comes back before the next place is there stays
  game.tap('btnBag');
  await game.tap('btnCard');
  expect((btnCard as { lit: boolean }).lit).toBe(true);
  await game.tap('btnHome');
  game.tap('btnClan');
  await game.sees('15级');
  setLevel(game.player!, 15);
  await game.until(() => !btnClan.gray, 'the guild');
  await game.sees('功能预告');
  await game.tap('imgClose');

  btnChat.visible = true;
  const { pointer } = game.engine;
  const [x, y] = [btnChat.x + 42, btnChat.y + 42];
  // The finger takes hold 42 units inside the button and moves before it lets go, so this is a
  // drag and no tap. The tap afterwards, at the new place, opens the chat.
  pointer.press(x, y);
  pointer.move(x + 60, y - 80);
  pointer.release(x + 60, y - 80);
  await game.pass(4000);
  expect([btnChat.x, btnChat.y, seen(game, SOON)]).toEqual([98, 736, []]);
  await game.tap('btnChat');
  await game.sees('聊 天');
  await game.tap('btnClose');

  // The second call comes while the first is still running; 200 ms later the bag must be back at
  // its own size.
  bar.bagAni();
  bar.bagAni();
  await game.pass(200);
  expect([btnBag.scaleX, btnBag.scaleY]).toEqual([1, 1]);
});
