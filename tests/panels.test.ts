/*
 * Opens, taps and closes the panels of `inn.ts` inside a running game and checks how they treat
 * each other, how they load, and how tips, tabs and floating texts behave. Before each test a game
 * is entered and the inn is imported after it. Results are mostly read in two ways: `panels()`
 * gives the titles on the stage from bottom to top, and a panel's `diary` gives what happened to
 * it in order. Slow loading is played by holding an atlas through `game.world.faults` and
 * releasing it later, while `game.pass` moves the time on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Panel } from '#engine';
import { HeroExpdCmd } from '#features/heroExpd/HeroExpdCmd';
import { MailCmd } from '#features/mail/MailCmd';
import { SummonCmd } from '#features/summon/SummonCmd';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { enterGame, type Game } from './harness/index.ts';

// What `ManagerBase` and `PanelSettings` promise, shown by panels that were made up for it.
const TITLES = ['大堂', '客房三间', '欠账两笔', '厨房', '酒窖', '小二的提醒', '要加辣吗', '晚饭', '花园'];

let game: Game;
let inn: typeof import('./panels/inn.ts');

/** Which of these texts are on the stage, from the lowest to the highest. */
const shown = (texts: string[]) => game.drawn.filter((text) => texts.includes(text));
const panels = () => shown(TITLES);

beforeEach(async () => {
  game = await enterGame();
  // Importing the module already registers classes and defines a view, and its panels extend
  // classes of the game, so this has to follow `enterGame`.
  inn = await import('./panels/inn.ts');
});

test('panels close each other by their rules, and the player closes the rest one by one', async () => {
  const { Kitchen, Cellar, Hint, Question, Hall, Rooms } = inn;
  // Asking for Rooms makes it join Hall as tab 0. Nothing else in this test does so, and Hall
  // would open further down without a page.
  Rooms.getMe();
  await game.open(Kitchen.getMe());
  await game.open(Cellar.getMe());
  // Kitchen stays because Cellar names it among its friends. Question and Hint are `free`, so they
  // close nobody either.
  expect(panels()).toEqual(['厨房', '酒窖']);
  await game.open(Question.getMe());
  await game.open(Hint.getMe());
  expect(panels()).toEqual(['厨房', '酒窖', '要加辣吗', '小二的提醒']);

  game.tap('imgCloseTip');
  expect(panels()).toEqual(['厨房', '酒窖', '要加辣吗']);
  // Question is `strict4Close`: neither the tap beside it nor this key closes it, though the same
  // tap has just closed Hint.
  game.press('Escape');
  expect(panels()).toEqual(['厨房', '酒窖', '要加辣吗']);
  // The button closes Question, and the key then reaches Cellar, the next one down.
  game.tap('btnClose');
  game.press('Escape');
  expect(panels()).toEqual(['厨房']);
  // an alert lies above all of them
  const { AlertBox } = await import('#game/kyr/bootstrap/AlertBox');
  void AlertBox.show('', '打烊了');
  // The alert takes the key for itself, so Kitchen beneath it stays until the alert has been
  // confirmed.
  game.press('Escape');
  expect(panels()).toEqual(['厨房']);
  game.tap('确 定');
  game.press('Escape');
  expect(panels()).toEqual([]);
  // The shield behind the windows has to go with the last of them. Tapping something that isn't
  // there throws.
  expect(() => game.tap('uiShield')).toThrow();

  await game.open(Hall.getMe());
  await game.sees('客房三间');
  // Kitchen closes the frame together with the page inside it, not just one of the two.
  await game.open(Kitchen.getMe());
  expect(panels()).toEqual(['厨房']);
});

test('a double tap beside two windows closes just the upper one', async () => {
  const { Kitchen, Cellar } = inn;
  await game.open(Kitchen.getMe());
  await game.open(Cellar.getMe());
  const { pointer } = game.engine;
  const tapBeside = () => {
    pointer.press(20, 900);
    pointer.release(20, 900);
  };
  // Both taps happen in one call with nothing awaited between them. If each counted, Kitchen would
  // be closed as well; the single tap below shows that it can be closed this way.
  await game.does(() => [tapBeside(), tapBeside()]);
  expect(panels()).toEqual(['厨房']);
  await game.does(tapBeside);
  expect(panels()).toEqual([]);
});

test('a key that was on its way closes nothing that has just come', async () => {
  const { Kitchen, Cellar } = inn;
  await game.open(Kitchen.getMe());
  // Sends the key straight to the stage, so that it arrives at the very moment the cellar is found
  // open. The same key works 200 ms later.
  const pressEscape = () => game.engine.stage.emit('keydown', { key: 'Escape' });
  Cellar.getMe().openMe();
  await game.until(() => Cellar.getMe().isOpen, 'the cellar');
  pressEscape();
  expect(panels()).toEqual(['厨房', '酒窖']);
  await game.pass(200);
  pressEscape();
  expect(panels()).toEqual(['厨房']);
});

test('the second of two quick taps is heard by nobody while a window is still being loaded', async () => {
  const mail = game.find('btnMail')!;
  const heard = vi.fn();
  mail.on('tap', heard, heard);
  const { x, y } = mail.toGlobal({ x: mail.width / 2, y: mail.height / 2 });
  const { pointer } = game.engine;
  const tap = () => {
    pointer.press(x, y);
    pointer.release(x, y);
  };
  // The first tap starts loading the mail window, and from then on the button must not hear
  // another one, or the window would be asked for twice.
  await game.does(() => [tap(), tap()]);
  expect(heard).toHaveBeenCalledOnce();
});

test('tabs show the pages of a frame, and pages that somebody opens select their tab', async () => {
  const { Hall, Ledger, Rooms } = inn;
  Rooms.getMe();
  await game.open(Ledger.getMe());
  expect(panels()).toEqual(['大堂', '欠账两笔']);
  game.tap('客房');
  await game.sees('客房三间');
  expect(panels()).toEqual(['大堂', '客房三间']);
  // A locked Ledger refuses in `beforeOpen`. The tap on its tab still reaches Hall, as the diary
  // below shows, but Rooms stays where it is.
  Ledger.getMe().locked = true;
  game.tap('账本');
  expect(panels()).toEqual(['大堂', '客房三间']);
  Ledger.getMe().locked = false;
  await game.open(Ledger.getMe());
  expect(panels()).toEqual(['大堂', '欠账两笔']);
  game.press('Escape');
  expect(panels()).toEqual([]);
  await game.open(Hall.getMe());
  await game.sees('欠账两笔');
  // Opening Ledger first brings up Hall with tab 1, though `initPanel` selects tab 0, so Rooms has
  // just the one opening that came from the tap. When Hall is opened again, `init` and `ready`
  // don't come back, and the tab selected last brings Ledger its third `open`.
  expect([Hall, Rooms, Ledger].map((panel) => panel.getMe().diary)).toEqual([
    ['init', 'ready', 'open', 'tap item0', 'tap item1', 'close', 'open'],
    ['init', 'open', 'close'],
    ['init', 'open', 'close', 'open', 'close', 'open'],
  ]);
});

test('tabs go by texts too, and of several that show the same page the selected one stays', async () => {
  const { TabNav } = await import('#game/kyr/render/sysTools/comp/TabNav');
  const [hall, rooms] = [inn.Hall.getMe(), inn.Rooms.getMe()];
  await game.open(rooms);
  const { tabHall } = hall.view as unknown as { tabHall: InstanceType<typeof TabNav> };
  tabHall.checkWithTag = true;
  // Both tags lead to Rooms, so the page alone doesn't tell which tab is meant: "sign" is index 0
  // and "mrlc" is index 1.
  ['sign', 'mrlc'].forEach((tag, i) => {
    tabHall.items[i]!.tag = tag;
    TabNav.addCoInfo('tabHall', tag, rooms, 'boxPage', undefined, hall);
  });
  tabHall.selectByTag('mrlc');
  // Changing between two tabs of the same page moves the index to 1 but doesn't close or reopen
  // the page, so its diary has a single `open`.
  expect([tabHall.selectedIndex, rooms.diary]).toEqual([1, ['init', 'open']]);
  tabHall.selectByTag('sign');
  rooms.closeMe();
  await game.open(rooms);
  expect([tabHall.selectedIndex, panels()]).toEqual([0, ['大堂', '客房三间']]);
});

test.each<[what: string, asked: string, seen: string[], diary: string[]]>([
  ['opened twice', 'open open', ['大堂', '客房三间'], ['init', 'open']],
  ['opened and closed', 'open close', [], []],
  ['closed and opened again', 'open close open', ['大堂', '客房三间'], ['init', 'open']],
  ['closed with its frame', 'open closeFrame', [], []],
  ['closed when its frame is there', 'open wait close', ['大堂'], ['init']],
  ['closed and opened when its frame is there', 'open wait close open', ['大堂', '客房三间'], ['init', 'open']],
])('a page that is %s while it loads', async (_, asked, seen, diary) => {
  const { Hall, Rooms } = inn;
  const steps: Record<string, () => unknown> = {
    open: () => Rooms.getMe().openMe(),
    close: () => Rooms.getMe().closeMe(),
    closeFrame: () => Hall.getMe().closeMe(),
    wait: () => game.until(() => Hall.getMe().isOpen, 'the frame'),
  };
  // Steps are taken in the order of the words, and only `wait` lets the frame finish loading. A
  // page given up before that has an empty diary; one given up after it has `init` but no `close`,
  // since it was never open.
  for (const step of asked.split(' ')) await steps[step]!();
  await game.pass(500);
  expect(panels()).toEqual(seen);
  expect(Rooms.getMe().diary).toEqual(diary);
});

test('a panel says that it takes long, and opens without its pictures when they never come', async () => {
  game.world.faults.set('/res/res/atlas/ui/garden.json', 'hold');
  game.world.mishaps.allow('garden.json');
  const texts = ['全力加载UI中...0%', '花园'];
  inn.Garden.getMe().openMe();
  // The sign comes after about three seconds: nothing at 2900 ms, and there at 2900 + 200 = 3100
  // ms. Another 20 seconds later the panel has stopped waiting for its atlas and opens without it.
  await game.pass(2900);
  expect(shown(texts)).toEqual([]);
  await game.pass(200);
  expect(shown(texts)).toEqual(['全力加载UI中...0%']);
  await game.pass(20_000);
  expect(shown(texts)).toEqual(['花园']);
});

test('what loads side by side and takes long says so once, until the last of it is there', async () => {
  game.world.mishaps.allow('garden.json');
  const atlases = ['youjian', 'garden'].map((name) => `/res/res/atlas/ui/${name}.json`);
  for (const atlas of atlases) game.world.faults.set(atlas, 'hold');
  for (const panel of [game.managers.mailManager, inn.Garden.getMe()]) panel.openMe();
  await game.pass(3100);
  const signs = [shown(['全力加载UI中...0%']).length];
  for (const atlas of atlases) {
    game.world.faults.release(atlas);
    await game.pass(500);
    signs.push(shown(['全力加载UI中...0%']).length);
  }
  // Two loads share one sign. It is still there when the first atlas has come, because the second
  // is on its way, and goes with that one.
  expect(signs).toEqual([1, 1, 0]);
});

test('what takes long no longer says so when the player has given it up, until he asks for it again', async () => {
  const garden = '/res/res/atlas/ui/garden.json';
  game.world.mishaps.allow('garden.json');
  game.world.faults.set(garden, 'hold');
  const panel = inn.Garden.getMe();
  const signs = [];
  for (const act of [panel.openMe, panel.closeMe, panel.openMe]) {
    // The methods were taken off the panel for the list, so they need it handed back as `this`.
    act.call(panel);
    await game.pass(3100);
    signs.push(shown(['全力加载UI中...0%']).length);
  }
  expect(signs).toEqual([1, 0, 1]);
  game.world.faults.release(garden);
  await game.pass(500);
  expect(shown(['全力加载UI中...0%', '花园'])).toEqual(['花园']);
});

// Expected titles run from bottom to top. Hall comes later and closes others, so Garden is given
// up. Hint is free, so Garden still opens, and beneath Hint although its pictures arrive after it.
test.each([
  ['before another one that has come meanwhile', ['Garden', 'Hall'], ['大堂']],
  ['after another one', ['Hall', 'Garden'], ['花园']],
  ['before a tip that has come meanwhile', ['Garden', 'Hint'], ['花园', '小二的提醒']],
] as const)('a window that takes long and was asked for %s', async (_, asked, seen) => {
  const garden = '/res/res/atlas/ui/garden.json';
  game.world.mishaps.allow('garden.json');
  game.world.faults.set(garden, 'hold');
  for (const name of asked) inn[name].getMe().openMe();
  await game.pass(500);
  game.world.faults.release(garden);
  await game.pass(500);
  expect(panels()).toEqual(seen);
});

// `leave` is a function in each row because the table is built before `beforeEach` has set `game`.
test.each<[how: string, from: 'Kitchen' | 'Question', leave: () => unknown, seen: string[]]>([
  ['leaves the window where he has tapped for it', 'Kitchen', () => game.tap('btnClose'), []],
  ['leaves that by a key', 'Kitchen', () => game.press('Escape'), []],
  ['has agreed to it in a question', 'Question', () => {}, ['花园']],
])('a window that takes long, when the player %s', async (_, from, leave, seen) => {
  const garden = '/res/res/atlas/ui/garden.json';
  game.world.mishaps.allow('garden.json');
  game.world.faults.set(garden, 'hold');
  const window = inn[from].getMe();
  await game.open(window);
  window.view.labNote.text = '去花园';
  window.view.labNote.on('tap', inn, () => {
    inn.Garden.getMe().openMe();
    // Question closes itself in the same tap that asks for Garden. That counts as agreement,
    // whereas leaving Kitchen before Garden has come gives Garden up.
    if (from === 'Question') window.closeMe();
  });
  await game.tap('去花园');
  await leave();
  game.world.faults.release(garden);
  await game.pass(500);
  expect(panels()).toEqual(seen);
});

test('what stands in the yard is hidden as long as a map covers it or somebody wants it', async () => {
  const { Yard, Chart } = inn;
  const yard = Yard.getMe();
  const seen = async () => {
    // Gives the stage a moment to settle what is hidden before the texts are read.
    await game.pass(20);
    return shown(['院子', '地图']);
  };
  await game.open(yard);
  await game.open(Chart.getMe());
  expect(await seen()).toEqual(['地图']);
  game.engine.stage.size(750, 1600);
  expect(Chart.getMe().view.height).toBe(1600);
  // The yard now has two reasons to be hidden, the map and `game`. Closing the map takes away one,
  // so the yard stays hidden until `game` lets go too.
  yard.hideByCmder(game, true);
  game.press('Escape');
  expect(await seen()).toEqual([]);
  yard.hideByCmder(game, false);
  expect(await seen()).toEqual(['院子']);
});

test('a layout says on which layer its panel stands and what it does to the bottom bar', async () => {
  const { UIStage } = await import('#game/kyr/render/UIStage');
  const heard: string[] = [];
  UIStage.getInstance().bottomBar = {
    hideByCmder: (_, hide) => heard.push(hide ? 'hidden' : 'shown'),
    changeUI2HomeMode: (_, except) => heard.push(`home for ${except!.constructor.name}`),
  };
  for (const panel of [inn.Door.getMe(), inn.Lantern.getMe()]) {
    await game.open(panel);
    heard.push(panel.view.parent!.name);
  }
  game.press('Escape');
  // Door has `lev` 1 and stands on "main"; Lantern has `lev` 3 and stands on "tip". Its
  // `hideEarth` hides the bar on opening, and the last entry comes from closing it.
  expect(heard).toEqual(['home for Door', 'main', 'hidden', 'tip', 'shown']);
});

test('a light shows where the finger was, one for each tap, also after another login', async () => {
  const { KYRRender } = await import('#game/kyr/render/KYRRender');
  const { SkEffect } = await import('#gamePlay/proxys/avatarImpl/animation/SkEffect');
  const { pointer, clock } = game.engine;
  const lights = () => KYRRender.myAlert.children.filter((one) => one instanceof SkEffect).map(({ x, y }) => [x, y]);
  // The message that marks a login arrives a second time. If the game then listened for taps
  // twice, one tap would leave two lights.
  game.player!.send(LogicCmd.INFO_GAME_SERVER_ENTERED);
  await game.pass(100);
  pointer.rest();
  pointer.press(200, 300);
  pointer.release(200, 300);
  expect([lights(), game.managers.keyboardManager.lastClickT]).toEqual([[[200, 300]], clock.now]);
  await game.pass(2000);
  expect(lights()).toEqual([]);
});

test('a tip waits for its function, leaves the window beneath it open, is drawn once a frame, and begins at its top', async () => {
  const { CoinType } = await import('#features/shop/CoinType');
  const menu = inn.Menu.getMe();
  const earn = () => game.player!.send(LogicCmd.UPDATE_WEALTH, { type: CoinType.EXP, finalValue: 5 });
  await game.open(inn.Kitchen.getMe());
  menu.open('阳春面');
  await game.floats('8级');
  // Wealth changes ask Menu to redraw, but it was refused at this level and is closed, so `draws`
  // has to stay 0. The next message raises the level to 8, which opens its function.
  earn();
  game.player!.send(LogicCmd.UPDATE_WEALTH, { type: CoinType.LEVEL, finalValue: 8, changed: 7 });
  await game.settle();
  expect([menu.isOpen, menu.draws]).toEqual([false, 0]);

  menu.open('阳春面');
  await game.sees('阳春面');
  expect(panels()).toEqual(['厨房']);
  for (let i = 0; i < 3; i++) earn();
  await game.settle();
  // One drawing belongs to the opening and one to the three changes together, since they fall into
  // the same frame: 1 + 1 = 2, not 4.
  expect(menu.draws).toBe(2);

  const { vertical } = menu.view.recipe;
  vertical.value = 300;
  // `renew` changes the text under the reader's eyes and keeps his place at 300, while `open`
  // starts a new tip at 0.
  menu.renew('阳春面，加辣');
  expect(vertical.value).toBe(300);
  menu.open('馄饨');
  expect(vertical.value).toBe(0);
});

test('a small window opens at its top, and where the player had it when he is led back there', async () => {
  const hint = inn.Hint.getMe();
  await game.open(hint);
  const { vertical } = (hint.view as typeof hint.view & { recipe: Panel }).recipe;
  vertical.value = 300;
  // The way back has to be taken while the window is open and scrolled, as it remembers the 300.
  // An ordinary opening in between starts at 0 and doesn't spoil it.
  const back = hint.wayBack();
  hint.closeMe();
  await game.open(hint);
  expect(vertical.value).toBe(0);
  hint.closeMe();
  back();
  await game.settle();
  expect(vertical.value).toBe(300);
});

test('a window that stays open keeps up with the time, and asks for news, until it closes', async () => {
  const { mailManager } = game.managers;
  const hour = 3_600_000;
  await game.open(mailManager);
  const [mail] = game.rows('listMail');
  await game.skip(2 * hour);
  expect(game.rows('listMail')[0]).not.toEqual(mail);
  expect(game.rows('listMail')[0]).toContain('2小时前');
  // The count includes what was asked while the window stood open for two hours. After closing,
  // another hour must leave it at 2.
  expect(game.sentOf(MailCmd.REQ_MAIL_LIST)).toHaveLength(2);
  mailManager.closeMe();
  await game.skip(hour);
  expect(game.sentOf(MailCmd.REQ_MAIL_LIST)).toHaveLength(2);
});

test('an open page asks anew at midnight, and what was for that day closes with all that lies above it', async () => {
  const { Hint, Question, Rooms, Supper } = inn;
  // The spy is set before the page opens, so it counts the request on opening as well as the one
  // at midnight: 2. Supper then closes Rooms, and the second midnight adds nothing.
  const asks = vi.spyOn(Rooms.getMe(), 'askServer');
  const midnight = async () => {
    game.player!.send(LogicCmd.NEW_DAY);
    await game.settle();
  };
  await game.open(Rooms.getMe());
  await midnight();
  expect(asks).toHaveBeenCalledTimes(2);
  await game.open(Supper.getMe());
  for (const above of [Question, Hint]) await game.open(above.getMe());
  expect(panels()).toEqual(['晚饭', '要加辣吗', '小二的提醒']);
  await midnight();
  expect(panels()).toEqual([]);
  expect(asks).toHaveBeenCalledTimes(2);
});

test('a feature that cancels its timers is still hidden, and still gets its page back', async () => {
  const hall = inn.Hall.getMe();
  await game.open(inn.Rooms.getMe());
  hall.closeMe();
  hall.openMe();
  // Cancels what runs on the clock in the panel's name, just after it was asked to open. Its page
  // must come all the same, so that can't hang on a timer the feature itself may cancel.
  game.engine.clock.cancelAll(hall);
  await game.sees('客房三间');
  hall.hideByCmder(game, true);
  game.engine.clock.cancelAll(hall);
  await game.seesNo('大堂');
});

test('a view that two share belongs to whoever opened it last', async () => {
  const { Cook, Waiter } = inn;
  await game.open(Cook.getMe());
  await game.open(Waiter.getMe());
  game.tap('innSlate');
  game.tap('btnClose');
  // Both panels use one view class. Once Waiter has opened it, the tap and the closing go to
  // Waiter alone, and Cook doesn't even note a `close`.
  expect([Cook, Waiter].map((panel) => panel.getMe().diary)).toEqual([
    ['init', 'open'],
    ['init', 'open', 'tap innSlate', 'close'],
  ]);
});

test('results reach an open panel in their order, whatever the line does', async () => {
  const journal = inn.Journal.getMe();
  await game.open(journal);
  const { faults } = game.world.game;
  faults.split = 5;
  for (const code of [1, 2, 3]) game.player!.result(HeroExpdCmd.REFUSAL, code);
  await game.sees('1 2 3');
  game.world.game.cut();
  await game.hears('logicShowOffLine');
  // After the cut `game.player` can be absent for a while, hence the `?.`. Results sent before he
  // has entered again would have nobody to go to.
  await game.until(() => game.player?.entered, 'the player again');
  for (const code of [4, 5]) game.player!.result(HeroExpdCmd.REFUSAL, code);
  await game.sees('1 2 3 4 5');
  // One `open` and no `close`: the journal stayed open through the lost connection and kept its
  // earlier codes.
  expect(journal.diary).toEqual(['init', 'open']);
});

test('what the server makes of a request floats for a moment, one text after the other', async () => {
  const { SendMsgTools } = await import('#game/kyr/render/sysTools/SendMsgTools');
  game.world.mishaps.allow('id:3.63.99');
  const codes: number[] = [];
  game.world.mishaps.allow('a careless handler');
  SendMsgTools.addOperMsgHandler(SummonCmd.RET_SUMMON, () => {
    throw new Error('a careless handler');
  });
  // Registered after the handler that throws, and it still has to get all four codes, so one
  // failing handler doesn't stop the others.
  SendMsgTools.addOperMsgHandler(SummonCmd.RET_SUMMON, (_, code) => codes.push(code));
  for (const code of [0, 1, 99, 2]) SendMsgTools.msgByOper(SummonCmd.RET_SUMMON, code);
  expect(codes).toEqual([0, 1, 99, 2]);
  // These belong to codes 1, 99 and 2, in the order they were reported. Code 99 has no wording of
  // its own and is shown with its numbers.
  const texts = ['尚未开启或已经结束', '操作返回：id->3.63 结果->99', '背包空间不足'];
  await game.pass(1000);
  expect(shown(texts)).toEqual(texts);
  await game.pass(3000);
  expect(shown(texts)).toEqual([]);
});

test('a text that is too long for the screen floats in several lines', async () => {
  const { SendMsgTools } = await import('#game/kyr/render/sysTools/SendMsgTools');
  SendMsgTools.message('晷爷、迟一声、'.repeat(6));
  await game.pass(500);
  const { myAlert } = game.client.KYRRender;
  // The text has 7 × 6 = 42 characters. Its box must stay narrower than the layer, which it can do
  // only by breaking the line.
  expect(myAlert.getChild('boxMsgText')!.children.at(-1)!.width).toBeLessThan(myAlert.width);
});

test('a flood of texts is over in seconds and ends with its last; attributes float as one', async () => {
  const { SendMsgTools } = await import('#game/kyr/render/sysTools/SendMsgTools');
  const texts = Array.from({ length: 60 }, (_, i) => `第${i}条`);
  for (const text of texts) SendMsgTools.message(text);
  SendMsgTools.messageAttrs([
    { type: 2, value: 120 },
    { type: 9, value: 550 },
  ]);
  await game.pass(500);
  // Both attributes have to stand in a single text: 120 is shown as it is, and 550 as 5.5%, a
  // hundredth of its value.
  expect(game.texts.filter((text) => /\+120 {2}.+\+5\.5%/.test(text))).toHaveLength(1);
  await game.pass(2500);
  // After 500 + 2500 = 3000 ms the topmost text is the last of the sixty, so the flood was
  // shortened without losing its end.
  expect(shown(texts).at(-1)).toBe('第59条');
  await game.pass(3000);
  expect(shown(texts)).toEqual([]);
});
