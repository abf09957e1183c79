/*
 * Drives the game's page from its first screen to an entered player, against a world that is
 * opened anew before each test and kept in one shared variable. A test opens a page, taps texts or
 * named nodes, waits for what the player would read, then compares the page with the state of the
 * world. Faults, delays and refusals are set before the step that is to meet them, and taken back
 * before the step that is to succeed. Two tests open a world of their own over the prepared one,
 * since they need other options.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { beforeEach, expect, test } from 'vitest';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { SrvState } from '#game/kyr/login/SrvState';
import type { WebLogin, WebSdk } from '#pf/WebSdk';
import type { Fault } from '../world/server/Faults.ts';
import { give } from '../world/server/game/kit/index.ts';
import { setLevel } from '../world/server/game/role.ts';
import { addRole, roleOf, rolesOf } from '../world/server/game/roles.ts';
import { exceptionsIn } from '../world/server/servers.ts';
import { type Game, openPage, openWorld, type TestWorld } from './harness/index.ts';

let world: TestWorld;

beforeEach(async () => {
  world = await openWorld();
});

/** What the player has paid, in hundredths of a yuan. */
const PAID = 14;
/**
 * With noAutoEnter the page stops at the start button. Without it the page goes on by itself, so
 * tests that leave these out must not wait for that button before the login.
 */
const SCREEN = { noAutoEnter: 'true', hideNotice: 'true' };
/** Makes a role without asking. */
const QUICKLY = { skipIS: 'true', autoCreate: 'true' };

/**
 * The test's own arguments are spread last and so override SCREEN. It resolves only when the start
 * button can be read, so a tap may follow at once.
 */
async function openLogin(args: Record<string, string> = {}): Promise<Game> {
  const game = await openPage(world, { args: { ...SCREEN, ...args } });
  await game.sees('开始游戏');
  return game;
}

/** Skips the story, up to where one chooses a name. */
async function openCreation(): Promise<Game> {
  const game = await openLogin();
  game.tap('开始游戏');
  await game.sees('点 击 任 意 区 域 跳 过');
  game.tap('点 击 任 意 区 域 跳 过');
  await game.sees('开启旅程');
  // The button that makes the role is switched off when the screen appears, and a tap on it would
  // throw. The wait carries callers past that.
  await game.pass(800);
  return game;
}

/**
 * The player may not exist yet, hence the optional access. Where an earlier page of the same
 * account has already entered, this could be met by that player, so such tests also compare with
 * the earlier object.
 */
const enters = (game: Game) => game.until(() => game.player?.entered, 'the player');

test('a new account is let in without being asked, and comes back to its role', async () => {
  const first = await openPage(world, { args: QUICKLY });
  await enters(first);
  const before = first.player!;
  const { name, account } = before.role;
  expect(account).toBe('anna');
  expect(name).toMatch(/^[\u4e00-\u9fa5]{2,6}$/);
  // the publisher has to hear of the role first
  await first.until(() => world.faults.asked.includes('/api/getInfo/upRoleNameLevel.php'), 'the report');

  // also when nobody new gets in, and wherever he finds his server
  exceptionsIn(world.store)[24] = { full: true };
  const second = await openLogin();
  second.tap('点击换服');
  expect(second.texts).toContain(name);
  await second.tap('21~30服');
  await second.row('listServer', '24服').tap();
  second.tap('开始游戏');
  // The first page's player has entered already, so the wait asks for a different object as well.
  // Otherwise it could end before the second login is through.
  await second.until(() => second.player !== before && second.player?.entered, 'the player');
  expect(second.player!.role.name).toBe(name);
  expect(second.complaints).toEqual([]);
});

test('there is a new server each week, where who comes late begins among beginners', async () => {
  const early = await openPage(world, { args: QUICKLY });
  await enters(early);
  expect(early.player!.zone.id).toBe(24);
  // 71 days are ten weeks and one day. Ten servers have been added to number 24 by then, which
  // makes 34 the newest, and that one is on its second day. The early player's server goes from
  // day 1 to day 72.
  world.game.clock.skip(71 * 86_400);
  const late = await openPage(world, { args: { ...SCREEN, ...QUICKLY, hideNotice: '' }, username: 'bert' });
  await late.sees('开服公告');
  late.tap('开服公告');
  await late.sees('34服 萤火钟楼');
  await late.tap('btnShut');
  await late.sees('34服 萤火钟楼');
  late.tap('点击换服');
  // Sections are listed with the newest first, so the first text with a tilde is the one that
  // holds server 34.
  expect(late.texts.filter((text) => text.includes('~'))[0]).toBe('31~40服');
  late.tap('btnShut');
  late.tap('开始游戏');
  await enters(late);
  await late.sees('新服活动');
  const { zone } = late.player!;
  // The newcomer's server is young, and its strongest resident has level 41. Both values are
  // compared at once, so a failure shows them together.
  expect([zone.day, Math.max(...zone.residents.map(({ level }) => level))]).toEqual([2, 41]);
  expect(early.player!.zone.day).toBe(72);
});

test('a server is chosen from all that there are', async () => {
  const game = await openLogin(QUICKLY);
  expect(game.texts).toContain('24服 灯市初上');
  game.tap('点击换服');
  const sections = () => game.texts.filter((text) => text.includes('~'));
  expect(sections()).toEqual(['21~30服', '11~20服', '1~10服']);
  game.tap('1~10服');
  await game.sees('7服 ');
  // The text begins with the number and a space, and the name behind it isn't fixed here. Matching
  // the start keeps 17 from passing for 7. Choosing a server also closes the list, which the next
  // check relies on.
  game.tap(game.texts.find((text) => text.startsWith('7服 '))!);
  expect(game.texts).not.toContain('1~10服');
  game.tap('开始游戏');
  await enters(game);
  expect(game.player!.role.zone).toBe(7);
});

test("the account's own servers are all offered, and only a clear yes of the check leads into one", async () => {
  const data = [3, 5].map((id) => ({ id, name: `灯${id}`, state: 1, server: 'nowhere', loginPort: 1 }));
  // Given a third argument, this fault makes the page receive that text as the answer. The list
  // thus consists of servers 3 and 5 only, which must appear among the account's own.
  world.faults.set('/api/serverlist.php', 'garble', JSON.stringify({ data, pagenum: 10, total: 5 }));
  // The check answers 2, which must not count as a yes: no connection is tried, nothing floats up,
  // and the start button still reads as before.
  world.faults.set('/api/verification/is_checkstate.php', 'garble', '2');
  const game = await openLogin();
  await game.tap('点击换服');
  await game.row('listRole', '灯5').tap();
  expect(game.read('labServer')).toBe('灯5');
  await game.tap('开始游戏');
  expect(game.notices).not.toContain('tryConnectServer');
  expect([game.floated, game.read('btnStart')]).toEqual([[], '开始游戏']);
});

// Bit 5 of the setting decides about the music. 1 | (1 << 5) is 33 and has it set, while 1 leaves
// it clear; bit 0 is the same in both rows, so it can't cause the difference.
test.each([
  ['wants music', 1 | (1 << 5), true],
  ['has switched it off', 1, false],
])('the first touch brings the tune of the login to a player who %s', async (_, setting, plays) => {
  // The setting has to be in the store before the page opens, or the player would begin with other
  // settings than the row describes.
  world.store.set('storage.1.anna', { '-1.sys.userseting.anna': setting });
  const game = await openLogin();
  await game.tap('点击换服');
  expect(world.faults.asked.includes('/res/sound/BG_login.mp3')).toBe(plays);
});

test('a section that answers late or not at all changes nothing else, and can be asked again', async () => {
  const game = await openLogin();
  game.tap('点击换服');
  await game.sees('23服 ');
  // The broken answer leads to a request to tap again. The fault is cleared before the same
  // section is tapped once more, which shows that the failure wasn't kept as the section's
  // content.
  world.faults.set('/api/serverlist.php', 'garble');
  game.tap('1~10服');
  await game.sees('请再点一次');
  world.faults.clear();
  game.tap('1~10服');
  await game.sees('7服 ');
  world.faults.set('/api/serverlist.php', 'hold');
  game.tap('11~20服');
  await game.until(() => world.faults.holding, 'the question');
  const late = world.faults;
  game.tap('推荐');
  // Both questions have to be on hold before either is released. Only then is the first section's
  // answer one that the player has already turned away from.
  await game.until(() => late.holding === 2, 'the other question');
  late.release('/api/serverlist.php');
  await game.sees('23服 ');
  // Gives the overtaken answer time to do its harm. Without the wait, the absence of server 15,
  // which belongs to the section left behind, would prove little.
  await game.pass(100);
  expect(game.texts.some((text) => text.startsWith('15服 '))).toBe(false);
});

// States are flags that can be combined. The first row sets both MAINTAIN and OFF, and the text
// about maintenance must win over the one about closing.
test.each([
  ['that is being mended', { state: SrvState.REC | SrvState.MAINTAIN | SrvState.OFF }, '服务器维护中'],
  ['that is closed', { state: SrvState.REC | SrvState.OFF }, '服务器已关闭'],
  ['that is full', { full: true }, '服务器爆满,请切换至其他服务器'],
])('a server %s says so', async (_, change, text) => {
  // Server 24 is the one the page proposes here, so the exception has to be in place before the
  // page opens and is met without choosing anything.
  exceptionsIn(world.store)[24] = change;
  const game = await openLogin();
  game.tap('开始游戏');
  await game.sees(text);
  expect(world.game.players.size).toBe(0);
});

test('who knows the code enters a server that is being mended; without a code nobody does', async () => {
  exceptionsIn(world.store)[24] = { state: SrvState.REC | SrvState.MAINTAIN };
  for (const [whiteCode, typed, isLetIn] of [
    ['', '', false],
    ['k9lamp27', 'k9lamp27', true],
  ] as const) {
    const game = await openLogin({ ...QUICKLY, whiteCode });
    // Six taps on the logo come before the code is written, and the row without a code goes
    // through the same steps. What differs is the code alone, not the way to it.
    for (let i = 0; i < 6; i++) game.tap('imgLogo');
    game.write('inputCode', typed);
    game.tap('btnCode');
    game.tap('开始游戏');
    if (isLetIn) await enters(game);
    else await game.sees('服务器维护中');
  }
});

test('nobody enters before the terms are accepted, which is remembered', async () => {
  const game = await openLogin({ ...QUICKLY, showAgree: 'true' });
  game.tap('开始游戏');
  await game.sees('请勾选');
  // This gives the delay of an answer in milliseconds. The first text takes 1000 and is closed
  // before it comes, the second takes none; the late text must not replace the one being read.
  world.network.asked = () => 1000;
  await game.tap('隐私政策');
  game.tap('btnShut');
  world.network.asked = () => 0;
  game.tap('用户协议');
  await game.sees('二、您的账号');
  // what he has closed comes late
  await game.pass(1000);
  await game.sees('二、您的账号');
  game.tap('btnShut');
  // A text that can't be fetched says so, yet the box can still be ticked afterwards and the login
  // goes on.
  world.faults.set('/api/getInfo/getGlasa.php', 'refuse');
  game.tap('隐私政策');
  await game.sees('暂时打不开');
  game.tap('btnShut');
  game.tap('chkAgree');
  game.tap('开始游戏');
  await enters(game);
  const before = game.player;
  // The second page never ticks the box. It gets in only because the acceptance was remembered.
  const again = await openLogin({ showAgree: 'true' });
  again.tap('开始游戏');
  await again.until(() => again.player !== before && again.player?.entered, 'the player');
});

test('notices use our own tags only, and their absence stops nobody', async () => {
  const evil = "<script>alert(1)</script><img src='https://evil.example/x.png'><span style='color:#fff'>灯</span>";
  // The list also holds a null and an entry without content whose type is a number. Neither may
  // keep the first notice from being shown.
  world.store.set('notices', [{ type: '公告一', content: evil }, null, { type: 7 }]);
  const game = await openPage(world, { args: { ...SCREEN, hideNotice: '' } });
  // Foreign tags are shown as plain text, letter by letter. Only the span is taken as markup, so
  // just its content is left.
  await game.sees("<script>alert(1)</script><img src='https://evil.example/x.png'>灯");
  world.faults.set('/notice/', 'garble');
  const other = await openLogin({ hideNotice: '' });
  other.tap('btnNotice');
  await other.sees('还没有公告');

  world.faults.set('/notice/', 'hold');
  const hasty = await openLogin({ hideNotice: '' });
  hasty.tap('btnNotice');
  await hasty.sees('正在打开');
  hasty.tap('btnShut');
  // The game server answers after 1000 ms, so 500 ms later the page is still on its way in. The
  // notices released in between, whose window was closed, must not push that text aside.
  world.game.faults.delay = 1000;
  hasty.tap('开始游戏');
  world.faults.release('/notice/');
  await hasty.pass(500);
  expect(hasty.texts).toContain('正在进入');
});

test.each<Fault>(['refuse', 'garble', 'hold'])(
  'server lists that answer with "%s" are named, and asked for again',
  async (fault) => {
    world.faults.set('/api/serverlist.php', fault);
    const game = await openPage(world, { args: { hideNotice: 'true' } });
    // The other faults give the page something to react to at once. A held question gives nothing,
    // so 16 seconds have to pass for the page to give up.
    if (fault === 'hold') {
      await game.until(() => world.faults.holding, 'the question');
      await game.pass(16_000);
    }
    // The first round confirms while the fault lasts, so the error must come a second time. The
    // second round clears the fault before confirming, and that question succeeds.
    for (let tries = 0; tries < 2; tries++) {
      await game.sees('获取最近服务器列表出错');
      if (tries) world.faults.clear();
      game.tap('确 定');
    }
    await game.sees('开始游戏');
  },
);

test('a new account that its server refuses can choose another', async () => {
  // The refusal is keyed by the request it answers. The page enters by itself here, so it is set
  // before the page opens, and the player must still be offered another server afterwards.
  world.game.faults.refuse = { [LoginCmd.REQ_LOGIN]: -27 };
  const game = await openPage(world, { args: { hideNotice: 'true' } });
  await game.sees('服务器已满员');
  game.tap('确 定');
  await game.sees('点击换服');
});

test('who asks for the login again and again while the list of servers is late is led in once', async () => {
  // Only the server list is slow, at 6000 ms. This leaves room for two taps on the login before
  // the first answer arrives.
  world.network.asked = (address) => (address.includes('serverlist') ? 6000 : 0);
  const game = await openPage(world, { args: QUICKLY });
  const { PfApi } = await import('#pf/PfApi');
  PfApi.getMe().showLogin = true;
  await game.hears('startLogin');
  await game.pass(2100);
  for (let times = 0; times < 2; times++) {
    await game.sees('登录');
    game.tap('登录');
  }
  await enters(game);
  // Ten seconds are longer than the 6000 ms of a list, so answers to the repeated questions are in
  // as well. A second connection they caused would be counted below.
  await game.pass(10_000);
  expect(game.notices.filter((name) => name === 'tryConnectServer')).toHaveLength(1);
});

test('whatever keeps the game server from letting somebody in is told, and the next try succeeds', async () => {
  const { game: server } = world;
  const game = await openLogin(QUICKLY);
  server.faults.refuse = { [LoginCmd.REQ_LOGIN]: -27 };
  game.tap('开始游戏');
  await game.sees('服务器已满员');
  server.faults.refuse = {};
  server.faults.silent = true;
  game.tap('开始游戏');
  await game.sees('登录超时');
  server.faults.silent = false;
  // The line ends after the first answer of the login. At this point the page must say that it
  // can't connect, and must not show the dialog for reconnecting.
  server.faults.cutAfter = LoginCmd.RET_PRE_LOGIN;
  game.tap('开始游戏');
  await game.sees('连接不上服务器');
  expect(game.texts.join()).not.toContain('正在重连');
  server.faults.cutAfter = undefined;
  game.tap('开始游戏');
  await enters(game);
});

test('who turns to another server when the first one is silent is led into none by its late answer', async () => {
  const game = await openLogin(QUICKLY);
  // 25 seconds are longer than the page waits, so it reports a timeout first. The answer then
  // falls into the 60 seconds that pass after server 23 was chosen.
  world.game.faults.delay = 25_000;
  game.tap('开始游戏');
  // While a login is under way the choice of server is switched off, so the answer that is awaited
  // can't belong to another server than the one shown.
  expect(() => game.tap('点击换服')).toThrow('switched off');
  await game.floats('登录超时');
  await game.tap('点击换服');
  await game.row('listServer', '23服').tap();
  await game.pass(60_000);
  world.game.faults.delay = 0;
  game.tap('开始游戏');
  await enters(game);
  // One role, on server 23, proves that the late answer of server 24 neither made a role nor led
  // into one.
  expect(rolesOf(world.store).map(({ zone }) => zone)).toEqual([23]);
});

// The second row has a code without a text of its own, so the number itself is shown. The third is
// refused at a later request, so the way back is tried from there too.
test.each([
  [LoginCmd.REQ_SELECT_ROLE, -41, '角色所在服务器正在维护中'],
  [LoginCmd.REQ_SELECT_ROLE, -77, '未知错误-77'],
  [LoginCmd.REQ_RELOGIN, -56, '角色数据正在存档'],
] as const)('a role that is refused by %s with %i hears why, and can try again', async (request, code, text) => {
  const game = await openLogin(QUICKLY);
  world.game.faults.refuse = { [request]: code };
  game.tap('开始游戏');
  await game.sees(text);
  world.game.faults.refuse = {};
  game.tap('确 定');
  await game.sees('开始游戏');
  game.tap('开始游戏');
  await enters(game);
});

test.each([
  ['of who has chosen a server', LoginCmd.RET_SELECT_ROLE, SCREEN],
  ['of who is let in without being asked', LoginCmd.RET_PRE_LOGIN, {}],
] as const)('a line that breaks behind the loading screen %s is seen, and mended', async (_, cutAfter, args) => {
  const game = await openPage(world, { args: { ...QUICKLY, ...args } });
  world.game.faults.cutAfter = cutAfter;
  // The second row leaves SCREEN out, and its page goes in without a tap. Only the first one has a
  // start button to wait for.
  if ('noAutoEnter' in args) {
    await game.sees('开始游戏');
    game.tap('开始游戏');
  }
  await game.until(() => game.texts.some((text) => text.includes('正在重连')), 'the dialog');
  // Has to happen before the page connects again, or the new line would be cut after the same
  // answer.
  world.game.faults.cutAfter = undefined;
  await game.sees('召唤大厅');
  expect(game.player!.entered).toBe(true);
});

test('who loses the line twice on the way in is told so, instead of being left before the loading screen', async () => {
  const game = await openPage(world, { args: QUICKLY });
  world.game.faults.cutAfter = LoginCmd.RET_SELECT_ROLE;
  // The cut is still in force, so the second try breaks as well. From here on the questions under
  // /api/ are refused too, which leaves the page no way to recover by itself.
  await game.until(() => game.notices.filter((name) => name === 'tryConnectServer').length === 2, 'the second try');
  world.faults.set('/api/', 'refuse');
  await game.pass(20_000);
  world.faults.clear();
  world.game.faults.cutAfter = undefined;
  // The text belongs to the loading screen. It has to be gone before the tap, for the player must
  // be able to see the button that reconnects.
  await game.seesNo('健康游戏忠告');
  game.tap('重 连');
  await enters(game);
});

test('whoever has no role may play a little game first, once', async () => {
  const game = await openLogin({ ...QUICKLY, miniGame: '3' });
  const { LoginLeader } = await import('#game/kyr/login/LoginLeader');
  let played = 0;
  // The key is the number given as miniGame. The function only counts its calls and opens nothing,
  // so the count must stay at 1 when the line is lost and the login runs again.
  LoginLeader.screens.introGames = { 3: () => played++ };
  game.tap('开始游戏');
  await game.until(() => played, 'the little game');
  expect(world.game.players.size).toBe(0);
  // after a lost line it doesn't begin again
  world.game.cut();
  await enters(game);
  expect(played).toBe(1);
});

test('a frozen role hears until when', async () => {
  await enters(await openPage(world, { args: QUICKLY }));
  const role = roleOf(world.store, rolesOf(world.store)[0]!.id);
  // The time is kept in seconds, hence the division by 1000. Months count from 0, so (2030, 0, 2,
  // 3, 4, 5) is 2 January, 03:04:05 local time, as the text below has it.
  role!.frozen = { blocktype: 0, blcokingtime: new Date(2030, 0, 2, 3, 4, 5).getTime() / 1000 };
  const game = await openLogin();
  game.tap('开始游戏');
  await game.sees('封停截止时间：2030年1月2日 03点04分05');
  role!.frozen = { blocktype: 1 };
  const again = await openLogin();
  again.tap('开始游戏');
  await again.sees('永久冻结');
});

test('the story takes its time, and one tap ends it', async () => {
  const game = await openLogin();
  game.tap('开始游戏');
  await game.sees('点 击 任 意 区 域 跳 过');
  // the game itself isn't there yet
  expect(game.texts).not.toContain('背包');
  const { bgStoryUI } = await import('#ui/bgStoryUI');
  const { ManagerBase } = await import('#features/ManagerBase');
  const view = ManagerBase.getUILoader(bgStoryUI)!.view as InstanceType<typeof bgStoryUI>;
  // After 12.8 seconds the eighth line is fully visible in the first box. 700 ms later the second
  // box has taken over with the ninth.
  await game.pass(1600 * 8);
  expect([view.desc8.alpha, view.boxDesc1.visible]).toEqual([1, true]);
  await game.pass(700);
  expect([view.desc9.alpha, view.boxDesc2.visible]).toEqual([1, true]);
  // One tap shows the last line at once, without waiting for those between.
  game.tap('boxDesc2');
  expect(view.desc16.alpha).toBe(1);
  // The finished story stays readable for a while: the next screen isn't there after 2.9 seconds,
  // but is after 3.2.
  await game.pass(2900);
  expect(game.texts).not.toContain('开启旅程');
  await game.pass(300);
  await game.sees('开启旅程');
  // one tap too many makes no role
  expect(() => game.tap('开启旅程')).toThrow('switched off');
});

test('who taps on since the loading screen sees how the story begins, and still makes no role unread', async () => {
  const game = await openLogin();
  game.tap('开始游戏');
  const { pointer } = game.engine;
  let heard = 0;
  for (let taps = 0; taps < 40; taps++) {
    // where the button will be that makes the role
    pointer.press(375, 1180);
    pointer.release(375, 1180);
    await game.pass(300);
    // Each round in which the story can be read adds its 300 ms. The bounds below thus mean five
    // to nine rounds, out of forty that last twelve seconds.
    if (game.texts.includes('点 击 任 意 区 域 跳 过')) heard += 300;
  }
  expect(heard).toBeGreaterThan(1200);
  expect(heard).toBeLessThan(3000);
  expect(game.texts).toContain('开启旅程');
  await game.pass(600);
  await game.tap('开启旅程');
  await game.sees('背包');
});

test('who taps the story away before the next screen has come sees it until then, and what floats meanwhile', async () => {
  const shared = '/res/res/atlas/ui/baseUI';
  // Held back, these images keep the next screen from opening. The story has to stay fully opaque
  // until they are released, instead of fading to nothing.
  world.faults.set(shared, 'hold');
  const game = await openPage(world, { ahead: true });
  await game.sees('点 击 任 意 区 域 跳 过');
  game.tap('点 击 任 意 区 域 跳 过');
  const { SendMsgTools } = await import('#game/kyr/render/sysTools/SendMsgTools');
  SendMsgTools.message('灯亮了');
  await game.floats('灯亮了');
  await game.pass(5000);
  const { alpha } = game.find('boxDesc2').parent!;
  expect(alpha).toBe(1);
  world.faults.release(shared);
  await game.sees('开启旅程');
  expect(game.complaints).toEqual([]);
});

test('a line that breaks during the story leads on to the choice of a name', async () => {
  const game = await openLogin();
  game.tap('开始游戏');
  await game.sees('点 击 任 意 区 域 跳 过');
  game.tap('点 击 任 意 区 域 跳 过');
  // Refused before the line is cut, so that the page can't reconnect by itself and has to offer
  // the button. The fault is cleared before that is tapped.
  world.faults.set('/api/', 'refuse');
  world.game.cut();
  await game.sees('重 连');
  world.faults.clear();
  game.tap('重 连');
  await game.sees('开启旅程');
});

test('a line that breaks while a name is chosen leads back to that', async () => {
  const game = await openCreation();
  // Written before the line breaks and not again afterwards. The role has to bear this name in the
  // end, so the input must outlast the reconnection.
  game.write('inputName', '提灯人');
  world.game.cut();
  await game.until(() => game.texts.some((text) => text.includes('正在重连')), 'the dialog');
  await game.sees('开启旅程');
  await game.pass(1000);
  game.tap('开启旅程');
  await enters(game);
  expect(game.player!.name).toBe('提灯人');
});

test('a name is drawn, or the own one stays', async () => {
  const game = await openCreation();
  const { TextInput } = game.engine;
  // Searches the stage from the root down for the input of that name and gives its text, or
  // undefined when there is none. It reads anew at each call, since the text changes.
  const name = () => {
    const inputs = (node: (typeof game.engine.stage.children)[number]): string[] =>
      node instanceof TextInput && node.name === 'inputName' ? [node.text] : node.children.flatMap(inputs);
    return inputs(game.engine.stage)[0];
  };
  const drawn = name();
  expect(drawn).toMatch(/^[\u4e00-\u9fa5]{2,6}$/);
  game.write('inputName', '提灯<b>人 ');
  // The angle brackets and the space are dropped while the letter between them stays. Choosing
  // another figure keeps a typed name; only the dice replaces it.
  expect(name()).toBe('提灯b人');
  game.tap('少女掌灯人');
  expect(name()).toBe('提灯b人');
  game.tap('btnDice');
  expect(name()).not.toBe('提灯b人');
  game.write('inputName', '');
  game.tap('开启旅程');
  await game.sees('名字不能为空');
  game.write('inputName', '一二三四五六七');
  await game.sees('角色名超过最大长度');
  game.tap('开启旅程');
  await game.sees('角色名过长');
});

test('the loading bar goes on where it was before the role was made, and moves also when nothing comes', async () => {
  const game = await openCreation();
  const city = '/res/res/atlas/ui/zhujieperson';
  world.faults.set(city, 'hold');
  await game.tap('开启旅程');
  await game.until(() => world.faults.holding, 'the city');
  // parseInt stops at the first character that isn't a digit, so a sign behind the number does no
  // harm.
  const share = () => Number.parseInt(game.read('labShare'), 10);
  const before = share();
  expect(before).toBeGreaterThanOrEqual(80);
  await game.pass(10_000);
  expect(share()).toBeGreaterThan(before);
  world.faults.release(city);
  await game.sees('召唤大厅');
});

test('a name that others have or nobody may have can be changed, and two taps make one role', async () => {
  // Another account holds this name on the same server. It also accounts for one of the two roles
  // counted at the end.
  addRole(world.store, { id: 1, name: '守夜人', sex: 1, zone: 24, account: 'bert', created: 0 });
  const game = await openCreation();
  game.tap('少女掌灯人');
  game.write('inputName', '守夜人');
  game.tap('开启旅程');
  await game.sees('角色名重复');
  game.tap('确 定');
  // The server's silence must end in a message and a usable button. The name and the figure chosen
  // earlier are kept for the next attempt.
  world.game.faults.silent = true;
  game.write('inputName', '提灯人');
  game.tap('开启旅程');
  await game.sees('服务器没有应答');
  world.game.faults.silent = false;
  game.tap('开启旅程');
  expect(() => game.tap('开启旅程')).toThrow('switched off');
  await enters(game);
  expect(game.player!.role).toMatchObject({ name: '提灯人', sex: 0 });
  expect(rolesOf(world.store)).toHaveLength(2);
  expect(game.texts).not.toContain('开启旅程');
});

test('who is asked for a name on two devices makes one role, and plays it on both', async () => {
  // Both pages reach the choice of a name before either makes a role. The second one's own name is
  // then given up for the role that exists by that time.
  const games = [await openCreation(), await openCreation()];
  for (const [i, game] of games.entries()) {
    game.write('inputName', ['提灯人', '守夜人'][i]!);
    game.tap('开启旅程');
    await enters(game);
    expect(game.player!.name).toBe('提灯人');
  }
});

test('whoever taps twice on the way in misses the link that reloads the game', async () => {
  const game = await openPage(world, { args: SCREEN });
  const rectOf = (target: string) => game.screen.boundsOf(game.find(target))!;
  const isLink = (text: string) => text.includes('请点击刷新');
  await game.until(() => game.texts.some(isLink), 'the loading screen');
  // Measured while the loading screen is up, since the link can't be found later.
  const link = rectOf(game.texts.find(isLink)!);
  await game.sees('开始游戏');
  const buttons = [rectOf('btnStart')];
  game.tap('开始游戏');
  await game.sees('点 击 任 意 区 域 跳 过');
  game.tap('点 击 任 意 区 域 跳 过');
  await game.sees('开启旅程');
  await game.pass(800);
  buttons.push(rectOf('btnConfirm'));
  // The lower edge of each button lies above the link's upper edge, so a second tap on the same
  // spot can't reach it.
  for (const { y, height } of buttons) expect(y + height).toBeLessThan(link.y);
});

test('a page that knows who plays is believed only with its sign, and others read no bad names', async () => {
  world = await openWorld({ args: { ...SCREEN, skipIS: 'true', guide: '' } });
  const login = async () => {
    const response = await fetch(`${world.url}sdk/login`, { method: 'POST', body: '{"key":"a browser"}' });
    return (await response.json()) as WebLogin;
  };
  // The SDK reads this variable at each login. The first attempt gets a wrong sign, and the retry
  // gets the real answer after the variable is changed, without a new page.
  let answer: () => Promise<WebLogin> = async () => ({ ...(await login()), sign: 'forged' });
  const pfSDK = {
    login: (done: (answer: object) => void) => answer().then((data) => done({ status: 200, data })),
    isSupport: (_: string, done: (answer: object) => void) => done({ status: 501 }),
    save: (report: object) => reports.push(report),
  } as unknown as WebSdk;
  // Declared after the object that pushes into it, which works because save runs only once the
  // page is open.
  const reports: object[] = [];
  const game = await openPage(world, {
    page: ({ url }) => ({ gameArgsUrl: `${url}args.json?key=a%20browser&sdk=ours`, pfSDK }),
  });
  world.mishaps.allow('签名验证失败');
  await game.sees('签名验证失败');
  answer = login;
  game.tap('重 试');
  await game.sees('开始游戏');
  game.tap('开始游戏');
  await game.sees('开启旅程');
  await game.pass(800);
  game.write('inputName', '系统管理员');
  game.tap('开启旅程');
  await game.sees('名称中含有敏感词');
  game.write('inputName', '提灯人');
  // A check that doesn't answer must not count as consent: the player is told, and no one has
  // entered the world until the check works again.
  world.faults.set('/api/getInfo/getSpeech.php', 'refuse');
  game.tap('开启旅程');
  await game.sees('文字检查没有应答');
  expect(world.game.players.size).toBe(0);
  world.faults.clear();
  game.tap('开启旅程');
  await enters(game);
  await game.until(() => reports.length === 3, 'the reports');
  expect(reports).toMatchObject([{ datatype: 1 }, { datatype: 2, rolename: '提灯人' }, { datatype: 3, serverid: 24 }]);
  // 4200 hundredths are 42 yuan, and the report has to give the whole amount as the text 42. The
  // rise in level that follows is what the fourth report tells of.
  give(game.player!, [PAID, 4200]);
  setLevel(game.player!, 2);
  await game.until(() => reports.length === 4, 'the next report');
  expect(reports[3]).toMatchObject({ datatype: 4, rolelevel: 2, moneynum: '42' });
  // it can neither tell who follows the game nor invite him to
  await game.open(game.managers.followManager);
  await game.tap('关注领取');
  expect(await game.obtained()).toHaveLength(2);
});

test('a role is on the disk before its player hears of it', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'world-'));
  const file = join(folder, 'players.db');
  world = await openWorld({ save: file });
  const game = await openPage(world, { args: QUICKLY });
  let saved = '';
  await game.until(() => {
    // Reads the file at the first look after the page has heard of its role. The assignment keeps
    // the first text that isn't empty, so a later save can't hide that the role was missing at
    // that moment.
    if (game.notices.includes(LoginCmd.RET_CREATE_ROLE)) saved ||= readFileSync(file, 'utf8');
    return game.player?.entered;
  }, 'the player');
  expect(saved).toContain('"account":"anna"');
  rmSync(folder, { recursive: true });
});
