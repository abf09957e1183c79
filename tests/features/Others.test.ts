/*
 * Checks what the whole client shares: dialogs, the way back after a lost line, logins elsewhere,
 * videos, links, the tools of testers and the red dots. A fresh game is entered before each test,
 * and the callbacks handed to dialogs write into one list, so that their order and arguments can
 * be compared in one go. Faults are set in two places: those of the world spoil web requests such
 * as the version check, those of its game server spoil the line and the commands. They have to be
 * set before the line is cut, so that the returning client meets them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Button } from '#engine';
import { GMCmd } from '#features/GMTool/GMCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { OthersCmd } from '#features/Others/OthersCmd';
import { RDType } from '#features/redDot/RDType';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { enterGame, type Game, openPage, openWorld } from '../harness/index.ts';
import { middleOf, tapByHeart } from './byHeart.ts';

const ASKED = '要出发吗';

/**
 * Replaced before each test. Functions in a test table must read it only when they are called,
 * since the table is built before there is a game.
 */
let game: Game;
/** The dialogs' classes by name. */
let dialogs: typeof import('../panels/dialogs.ts');
/**
 * The calls of the callbacks in the order in which they came; as the list is emptied only before
 * each test, later checks in a test repeat the earlier entries.
 */
let answers: unknown[];

/**
 * Makes a callback that notes its name and whatever it is given: answer('yes') called with true
 * leaves ['yes', true], called with nothing just ['yes'].
 */
const answer =
  (name: string) =>
  (...args: unknown[]) =>
    answers.push([name, ...args]);
/**
 * Finds a part of a text, whereas toContain on game.texts wants the whole of it.
 */
const isSeen = (text: string) => game.texts.some((one) => one.includes(text));

beforeEach(async () => {
  game = await enterGame();
  dialogs = await import('../panels/dialogs.ts');
  answers = [];
});

test('a question is answered by its buttons, and by nothing else; a quick second tap asks it no second time', async () => {
  const { MessageBox } = dialogs;
  const ask = () => MessageBox.showMsg(ASKED, answer('yes'), answer('no'));
  // Each question is asked twice before it is seen, yet one tap must settle both: four questions
  // here leave two answers.
  for (const button of ['确 定', '取 消']) {
    ask();
    ask();
    await game.sees(ASKED);
    expect(isSeen('提示')).toBe(true);
    game.tap(button);
  }
  ask();
  await game.sees(ASKED);
  game.press('Escape');
  // Gives a late callback time to arrive, so that the list below proves that Escape called neither
  // of the two.
  await game.pass(100);
  expect(answers).toEqual([
    ['yes', true],
    ['no', false],
  ]);
  expect(isSeen(ASKED)).toBe(false);
});

test('what cannot be undone cannot be tapped through', async () => {
  // The last argument is the number of seconds for which the button stays switched off; until then
  // a tap on it throws.
  dialogs.MessageBox.showMsg(ASKED, answer('yes'), null, '', '献祭', true, '', '', 2);
  await game.sees('确定 2秒');
  expect(isSeen('取 消')).toBe(false);
  expect(() => game.tap('btnConfirm')).toThrow('switched off');
  await game.sees('确定 1秒');
  // After 800 milliseconds the last second must still be showing, so the button doesn't open
  // early.
  await game.pass(800);
  await game.sees('确定 1秒');
  // A label of two characters is shown with a space between them, so "献祭" is looked for as "献 祭".
  await game.sees('献 祭');
  game.tap('btnConfirm');
  expect(answers).toEqual([['yes', true]]);
});

test('a button without a label of its own says "确 定" when it has counted down', async () => {
  dialogs.MessageBox.showMsg(ASKED, null, null, '', '', true, '', '', 1);
  await game.sees('确定 1秒');
  await game.sees('确 定');
});

test('a help text begins at its top, however far the last one was read', async () => {
  const intro = dialogs.IntroPanel.getMe();
  // Sixty lines are there to make the text longer than its pane, as a short one could not be
  // scrolled.
  const show = () => intro.showIntro(50, ['很长{br}'.repeat(60)]);
  show();
  await game.until(() => intro.isOpen, 'the help');
  const { vertical } = intro.view.pIntro;
  vertical.value = 300;
  // Proves that the pane really was scrolled; without this the check for 0 at the end could pass
  // on a text that never moved.
  expect(vertical.value).toBe(300);
  intro.closeMe();
  show();
  expect(vertical.value).toBe(0);
});

test.each([
  ['退 出', ['first', 'second']],
  ['继 续', ['second']],
  ['重 玩', ['third', 'second']],
  ['Escape', ['second']],
])('of three ways on, "%s" leads to %j', async (choice, expected) => {
  // The handlers belong to the buttons in the order of their labels. "second" is called in every
  // case, alone or after the chosen one, and Escape counts as "继 续".
  const handlers = ['first', 'second', 'third'].map((name) => () => answers.push(name));
  dialogs.MessageBoxTree.getMe().showMe(ASKED, '退出', '继续', '重玩', ...handlers);
  await game.sees(ASKED);
  if (choice === 'Escape') game.press(choice);
  else game.tap(choice);
  expect(answers).toEqual(expected);
});

test('prices are confirmed, and some questions need not come again', async () => {
  const { CostMessageBox, MessageBoxCostA, MessageBoxCostB, IntroPanel } = dialogs;
  CostMessageBox.getMe().open({ desc: ASKED, coin: 2, num: 300, fun: answer('paid') });
  await game.sees(ASKED);
  game.tap('btnConfirm');
  // The subject and the price are what the calls below vary: a question that was waved off is
  // skipped for the same subject at the same price, and comes again if either differs.
  const reset = (about: number, costNum = 250_000) =>
    MessageBoxCostA.getMe().open({
      about,
      desc: ASKED,
      costType: 1,
      costNum,
      confirm: '重置',
      fun: answer('reset'),
    });
  reset(1);
  await game.sees('25万');
  game.tap('checkTips');
  game.tap('重 置');
  // With the box ticked before, this calls the callback at once and without a dialog, which is why
  // the answers are compared with no wait.
  reset(1);
  expect(answers).toEqual([['paid'], ['reset'], ['reset']]);
  // 300,000 instead of 250,000: the consent to the lower price doesn't cover a higher one.
  reset(1, 300_000);
  await game.sees('30万');
  game.tap('btnCancel');
  reset(2);
  await game.sees('25万');
  game.tap('btnCancel');
  MessageBoxCostB.getMe().open({ desc: ASKED, select: true, fun: answer('sure'), funClose: answer('closed') });
  await game.sees('勾选后本次登录不再弹出该提示');
  game.tap('btnCancel');
  // The two cancelled resets have left no entry; of the cancelled questions only the last was
  // given a callback for it.
  expect(answers).toEqual([['paid'], ['reset'], ['reset'], ['closed', true]]);
  // The 12 is put into the help text, which then speaks of level 12.
  IntroPanel.getMe().showIntro(50, [12]);
  await game.sees('12级开启');
});

test('a tip is as high as what it has to say, stays in the middle, and has the chat out of the way', async () => {
  const { btnChat } = await game.until(() => game.managers.funEntranceManager.view, 'the bottom bar');
  // Made visible by hand, so that finding it hidden later is the work of the dialog.
  btnChat.visible = true;
  const tip = dialogs.CostMessageBox.getMe();
  const ask = async (desc1?: string) => {
    tip.open({ desc: ASKED, desc1, coin: 2, num: 300, fun: answer('paid') });
    await game.settle();
    const { height, y } = tip.view;
    // The top edge plus half the height is the middle, rounded because the layout may end on
    // fractions.
    return [height, Math.round(y + height / 2)];
  };
  const [height, middle] = await ask();
  const [taller, stillMiddle] = await ask('路上会很冷');
  expect(taller).toBeGreaterThan(height! + 20);
  expect(stillMiddle).toBe(middle);
  // Asked once more without the extra line, the dialog must shrink back to its first height and
  // not keep room for the old text.
  expect(await ask()).toEqual([height, middle]);
  expect(btnChat.visible).toBe(false);
  game.press('Escape');
  expect([tip.isOpen, btnChat.visible]).toEqual([false, true]);
});

test('testers read the log within the game', async () => {
  const { Framework } = await import('#vesk/framework/Framework');
  game.press('F2');
  Framework.getInstance().isDebug = true;
  Framework.getInstance().logger.warn('茶凉了');
  game.press('F2');
  await game.sees('茶凉了');
  // The filter only hides: once it is emptied and the list refreshed, the same entry is back.
  // Clearing the log is what removes it.
  game.write('inputMsg', '酒');
  await game.until(() => !isSeen('茶凉了'), 'the filter');
  game.write('inputMsg', '');
  game.tap('刷 新');
  await game.sees('茶凉了');
  game.tap('清 空');
  await game.until(() => !isSeen('茶凉了'), 'an empty log');
});

test('without a server the client tries three times, and then when the player wants it or comes back to the page', async () => {
  const { faults, game: server } = game.world;
  faults.set('/api/getVer.php', 'refuse');
  server.cut();
  await game.sees('正在重连中');
  // Up to 14 seconds the client must still be trying, and two seconds later it may have given up.
  await game.pass(14_000);
  expect(isSeen('你已经掉线')).toBe(false);
  await game.pass(2000);
  await game.sees('你已经掉线');
  expect(faults.asked.filter((path) => path.endsWith('getVer.php'))).toHaveLength(4);
  // Coming back to the page starts a new round of tries, which fails like the first because the
  // fault still stands.
  game.engine.stage.emit('show');
  await game.sees('正在重连中');
  await game.sees('你已经掉线');
  faults.clear();
  // The answer takes a second and the button is looked at after half of one, so it is caught while
  // the client waits.
  server.faults.delay = 1000;
  game.tap('重 连');
  await game.pass(500);
  expect((game.find('sureBtn') as Button).state).toBe(2);
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back');
  server.faults.delay = 0;
});

test('over a very slow line, too, the player comes back', async () => {
  const { faults, game: server } = game.world;
  // The request is neither answered nor refused until it is released below.
  faults.set('/api/getVer.php', 'hold');
  server.faults.delay = 6000;
  server.cut();
  await game.pass(12_000);
  // it has been asked for three times by now; the first answer will do
  faults.release('/api/getVer.php');
  await game.pass(20_000);
  // No giving up here, although more time has passed than a refusing server is given: the line is
  // slow but alive.
  expect(isSeen('正在重连中')).toBe(true);
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back');
  server.faults.delay = 0;
});

test('a net that is gone while the line stays open is noticed, and until then nothing looks empty', async () => {
  const seconds = async (count: number) => {
    // Goes second by second and not in one jump, so that the client's timers run in between as
    // they would in play.
    for (let second = 0; second < count; second++) await game.skip(1000);
  };
  // the client learns how often the server gives a sign of life
  await seconds(45);
  const { faults } = game.world.game;
  // The line stays open but nothing comes over it, so no event tells the client that it is cut
  // off.
  faults.silent = true;
  await game.tap('btnMail');
  expect(game.texts).toContain('一键领取');
  // The list has not arrived, which is not the same as having no mail, and the page must not claim
  // so.
  expect(game.texts).not.toContain('暂无邮件');
  game.managers.mailManager.request(MailCmd.REQ_GET_ALLMAIL, {});
  await seconds(11);
  // A request without an answer is reported after some ten seconds, and just once; only the longer
  // silence below makes the client reconnect.
  expect(game.floated).toEqual(['服务器没有应答，请检查网络']);
  await seconds(36);
  await game.sees('正在重连中');
  faults.silent = false;
  await game.until(() => game.player?.entered && !isSeen('正在重连中'), 'the way back into the game');
});

test('a version that changes while the line is lost comes with the page; the player waits where that has none, and never alone', async () => {
  const { faults, game: server } = game.world;
  const lose = () => {
    // Set before the cut, because the version is asked for on the way back.
    faults.set('/api/getVer.php', 'garble', '54');
    server.cut();
  };
  lose();
  for (let tries = 0; tries < 4; tries++) {
    await game.sees('游戏正在维护');
    // Three taps meet the spoiled answer and bring the same message again; the fault is lifted
    // just before the fourth, which leads back into the game without a new page.
    if (tries === 3) faults.clear();
    await game.tap('重新进入');
  }
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back');

  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  lose();
  await game.sees('游戏正在维护');
  game.tap('重新进入');
  faults.clear();
  // the new page takes its time
  await game.pass(20_000);
  // One reload, the message still up and no player: while the new page is on its way, the old one
  // must not log in by itself, although the server would let it.
  expect([reload.mock.calls.length, isSeen('游戏正在维护'), game.player]).toEqual([1, true, undefined]);
});

test('a server that lets nobody in says so once, and nobody plays on beneath that', async () => {
  const { faults } = game.world.game;
  faults.refuse = { [LoginCmd.REQ_LOGIN]: -55 };
  game.player!.line!.cut();
  await game.sees('服务器维护中');
  // The server would admit him again now, but the message is still open. Forty seconds and another
  // cut must not bring him in before he has tapped it.
  faults.refuse = {};
  game.world.game.cut();
  await game.pass(40_000);
  expect(game.player).toBeUndefined();
  await game.tap('确 定');
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back');
});

test('after a sleep of the device, through which its clock stood still, the game knows the time again', async () => {
  const server = game.world.game;
  // Only the server's clock moves on by two hours; the client's timers know nothing of it, hence
  // the gap of more than 7000 seconds.
  server.clock.skip(7200);
  const { serverTime } = await import('#game/kyr/render/sysTools/serverTime');
  const late = () => server.clock.seconds - serverTime();
  expect(late()).toBeGreaterThan(7_000);
  // Waking leads to a new connection, and after the login the gap must be below two seconds.
  game.engine.stage.emit('wake');
  await game.sees('正在重连中');
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back');
  expect(late()).toBeLessThan(2);
});

test('who was logged out elsewhere decides whether to come back, and is looked after again from then on', async () => {
  game.player!.line!.close(LoginCmd.INFO_LOGIN_ELSEWHERE);
  await game.sees('您的账号正在另一台设备上游戏');
  // After an ordinary loss the client would be reconnecting by now; here it has to wait for the
  // player, or two devices would throw each other out in turn.
  await game.pass(5000);
  expect([isSeen('网络连接'), game.player]).toEqual([false, undefined]);
  expect(() => game.tap('背包')).toThrow('lies over it');
  const { faults } = game.world.game;
  // Cuts the new line in the middle of the login, to see that the client tries again by itself
  // once the player has decided to return.
  faults.cutAfter = LoginCmd.RET_PRE_LOGIN;
  // Emptied first, so that the notice awaited below can only come from the new line.
  game.notices.length = 0;
  game.tap('确 定');
  await game.until(() => game.notices.includes('logicShowOffLine'), 'the end of the new line');
  faults.cutAfter = undefined;
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back', 5000);
  // An ordinary loss afterwards must be handled without asking again, so nothing of the earlier
  // logout may linger.
  game.world.game.cut();
  await game.sees('正在重连中');
  await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back again');
});

test('a device that was left lying wakes, and leaves the player where he has gone on', async () => {
  const { world, engine } = game;
  // Kept here because game.player changes once another device has logged in.
  const tablet = game.player!;
  // Out of the pages the device sleeps and doesn't notice that its line is cut; it is put back
  // after the phone has logged in.
  world.pages.delete(engine);
  tablet.line!.cut();
  const phone = await enterGame({ world });
  expect(phone.player!.id).toBe(tablet.id);
  world.pages.add(engine);
  await game.sees('您的账号正在另一台设备上游戏');
  await phone.pass(5000);
  // Waking alone must not throw out the phone; only the tap below takes the game back.
  expect(phone.texts.join()).not.toContain('另一台设备');
  Object.assign(phone.managers.soundCtrl, { enableBGM: false }).saveUserSetting();

  await game.tap('确 定');
  await phone.sees('您的账号正在另一台设备上游戏');
  await game.until(() => !isSeen('网络连接'), 'the way back');
  // The setting was saved on the phone and has reached this device with its login.
  expect(game.managers.soundCtrl.enableBGM).toBe(false);
  // its own lost line, of whose end the server hasn't heard yet, keeps nobody out
  vi.spyOn(world.game, 'left').mockImplementationOnce(() => {});
  await game.loseLine();
  expect(isSeen('另一台设备')).toBe(false);
});

test.each([
  ['a lost line', '正在重连中', () => game.world.game.cut()],
  ['a login elsewhere', '您的账号正在另一台设备上游戏', () => game.player!.line!.close(LoginCmd.INFO_LOGIN_ELSEWHERE)],
])(
  'a scene that changes by itself, as between two battles, leaves the way back from %s open',
  async (_, text, lose) => {
    // Keeps the client from coming back before the scene has changed; otherwise there would be no
    // message left to survive the change.
    game.world.faults.set('/api/getVer.php', 'refuse');
    lose();
    await game.sees(text);
    game.managers.funEntranceManager.changeUI2HomeMode(true);
    await game.pass(1000);
    expect(isSeen(text)).toBe(true);
    game.world.faults.clear();
    // The login elsewhere waits for a tap, while a lost line is taken up again without one.
    if (isSeen('确 定')) game.tap('确 定');
    await game.until(() => game.player?.entered && !isSeen('网络连接'), 'the way back');
  },
);

test('a watched video uses up a chance, until the next day', async () => {
  const { PfApi } = await import('#pf/PfApi');
  const chances = () => game.managers.adManager.getLeftChance(1);
  expect(chances()).toBe(0);
  Object.defineProperty(PfApi.getMe(), 'supportAd', { value: true });
  expect(chances()).toBe(2);
  for (const left of [1, 0]) {
    game.managers.adManager.submitAd(1);
    await game.until(() => chances() === left, `${left} chances`);
  }
  game.world.game.clock.skip(86_400);
  await game.until(() => chances() === 2, 'new chances');
  const { boxAdTreasure } = await game.until(() => game.managers.actEntranceManager.view, 'the town');
  const diamonds = game.wealth(Coin.YB);
  // Uses up all chances one by one: the treasure must stand in town as long as one is left and
  // vanish with the last, with 60 diamonds gained in total.
  for (let left = game.managers.adManager.getLeftChance(4); left > 0; left--) {
    expect(boxAdTreasure.visible, `the treasure in town with ${left} chances`).toBe(true);
    game.managers.adManager.submitAd(4);
    await game.until(() => game.managers.adManager.getLeftChance(4) < left, 'one chance less');
  }
  expect(boxAdTreasure.visible).toBe(false);
  expect(game.wealth(Coin.YB)).toBe(diamonds + 60);
});

test('no further video is shown for the same chance while the last one is to come, or to be counted', async () => {
  const player = await enterGame({ args: { showAd: 'true' } });
  const videos: (() => void)[] = [];
  // Shows nothing and only keeps the callback, so the test decides when a video counts as watched.
  (await import('#pf/PfApi')).PfApi.getMe().showAd = (_at, _name, watched) => videos.push(watched);
  await tapByHeart(player, [middleOf(player.find('boxAdTreasure'))], 4, 250, 900);
  expect(videos).toHaveLength(1);
  // The video is over but its reward not yet confirmed, so the tap that follows right away must
  // not start another.
  videos[0]!();
  player.tap('boxAdTreasure');
  await player.pass(2500);
  expect(videos).toHaveLength(1);
  await player.tap('btnConfirm');
  player.tap('boxAdTreasure');
  expect(videos).toHaveLength(2);
});

test('a link opens the card of a player who exists, and new items are shown', async () => {
  const { GameAction } = await import('#features/Others/GameAction');
  const [other] = game.player!.zone.residents;
  // The value of a link is text, so the id is turned into a string first.
  const link = (id: unknown) => GameAction.doAction(53, { value: String(id) });
  // No player has this id, so no card may open.
  link(999);
  await game.seesNo('玩家信息');
  link(other!.id);
  await game.sees('玩家信息');
  expect(game.read('labName')).toBe(other!.name);
  await game.press('Escape');
  const GOLD = 1;
  const infos = [GOLD, 320_001].map((itemid) => ({ itemid, itemcount: 5 }));
  game.player!.send(OthersCmd.TIP_GOT_ITEM, { infos });
  await game.sees('召唤券');
  expect(game.rows('listRwd')).toEqual([
    ['5', '金币'],
    ['5', '召唤券'],
  ]);
  await game.tap('btnConfirm');
  // a purchase may earn something else, or more of the same, also a moment later
  for (const itemid of [320_001, 300_007, 320_001]) {
    game.player!.send(OthersCmd.TIP_GOT_ITEM, { infos: [{ itemid, itemcount: 2 }] });
    await game.pass(600);
  }
  // Items that arrive while the window is open are merged by kind: 2 and 2 make four of the first,
  // and the other keeps its own entry.
  expect(await game.obtained()).toEqual(['召唤券×4', '装备强化石×2']);
});

test('developers get what they wish for, and others are not asked', async () => {
  expect(isSeen('传家宝')).toBe(false);
  // Replaces the shared game, so the helpers look at the developer's screen from here on.
  game = await enterGame({ username: 'gm' });
  await game.sees('传家宝');
  const { MyLogicData } = await import('#gamePlay/proxys/renderImpl/MyLogicData');
  for (const link of ['101', '10101']) {
    game.tap(link);
    await game.pass(20);
  }
  expect(isSeen('道具编号 数量')).toBe(true);
  game.write('inpArg', '320012 7');
  game.tap('exe');
  // Waits for the client's own bag to hold seven, which shows that the wish went to the server and
  // came back.
  await game.until(() => MyLogicData.data!.bag.getItemCountByBaseId(320_012) === 7, 'the items');
  game.tap('back');
  game.tap('btnHome');
  await game.sees('说出你的愿望');
});

test('a command with a number below zero is one like any other', async () => {
  const info = [-12, -1, 2].map((nIndex) => ({ nIndex, OperatName: `愿望${nIndex}` }));
  game.player!.send(GMCmd.UPDATE_FUN_LIST, { info });
  await game.sees('愿望-1');
  // Tapping -1 has to bring up -12, just as a positive number opens what lies under it.
  await game.tap('-1');
  await game.sees('愿望-12');
});

test('testers pay with test money, once however often they tap', async () => {
  const { PfApi } = await import('#pf/PfApi');
  const { Global } = await import('#game/kyr/bootstrap/Global');
  Global.CVER = Global.CVER_GOOGLE;
  // Counts the requests that went out, whether or not they have been answered.
  const paid = () => game.world.faults.asked.filter((path) => path === '/testpay/PayCallback.php').length;
  const goods = { id: 1, name: '一袋灯油', needMoney: 6 };
  await PfApi.getMe().checkRecharge(goods);
  await game.sees('一袋灯油');
  await game.sees('1000元');
  expect(game.texts).toContain('6元');
  // Leaves the first payment open while the same goods are offered and tapped again, so that a
  // second request would show up in the count.
  game.world.faults.set('/testpay/PayCallback.php', 'hold');
  game.tap('确认购买');
  await PfApi.getMe().checkRecharge(goods);
  await game.sees('确认购买');
  await game.tap('确认购买');
  game.world.faults.release('/testpay/PayCallback.php');
  await game.sees('已用测试金支付');
  expect(paid()).toBe(1);
  await game.obtained();
  // Once the payment is through, the same goods can be bought again, and that is a second request.
  await game.pass(1000);
  game.tap('确认购买');
  await game.until(() => paid() === 2, 'the second purchase');
});

test('a dot is not checked before there are tables and a player, and then at each midnight by itself', async () => {
  // Opens a bare page instead of entering the game, so that the watch below is set before the
  // player is in.
  const page = await openPage(await openWorld(), { args: { skipIS: 'true', autoCreate: 'true' } });
  await page.hears('gamePlayLoaded');
  const { RDBinder } = await import('#features/redDot/RDBinder');
  const levels: number[] = [];
  // The check reads the player's level, which it can do only when his data are there. The two
  // entries at the end are the first check and the one at midnight.
  RDBinder.watch(levels, RDType.BAG, () => levels.push(page.client.MyLogicData.getLevel()));
  await page.until(() => levels.length, 'the first check');
  await page.nextDay();
  expect(levels).toEqual([1, 1]);
});
