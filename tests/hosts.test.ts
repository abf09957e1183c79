/*
 * Plays the game on every host named in HOSTS, against a StandIn that ends each kind of call as
 * its moods say and writes what it was asked into a diary. The openers build a world, a host and a
 * page on top of both, and arrive waits until the city can be used. The moods object that a test
 * gets back is the one the host reads, so a test changes it while the game runs and tries the same
 * thing again. What counts is checked from three sides: what the screen shows, what the client has
 * sent, and what the diary holds.
 */
import { describe, expect, test } from 'vitest';
import { PfActCmd } from '#features/pfAct/PfActCmd';
import { WechatShareCmd } from '#features/wechatShare/WechatShareCmd';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { furnish } from '../world/page/hosts/index.ts';
import { HOSTS, type HostName } from '../world/page/hosts/names.ts';
import { type Mood, type Moods, StandIn } from '../world/page/hosts/StandIn.ts';
import { signOf } from '../world/server/accounts.ts';
import { Coin } from '../world/server/game/kit/index.ts';
import { type Game, openPage, openWorld } from './harness/index.ts';

/**
 * These are the ways not to carry something out. Success is left out, as the login test puts it
 * behind them itself.
 */
const FAILURES: Mood[] = ['refuses', 'cancels', 'silent'];
const SIX_YUAN = { id: 1, name: '', needMoney: 6 };

/**
 * Hands back the very moods that the host was given: changing a field of them later changes the
 * host's next answer, so they must not be copied on the way.
 */
async function openOn(name: HostName, moods: Moods = {}, guide = '') {
  const world = await openWorld({ args: { skipIS: 'true', autoCreate: 'true', hideNotice: 'true', guide } });
  const host = new StandIn(world.url, 'a browser', moods);
  // Set before the page opens, as the page is furnished with this host and whatever it fetches has
  // to go through the world's network.
  host.fetch = world.network.fetch;
  // The key is the name given to the StandIn, with its space written as %20: the two have to stay
  // the same.
  const gameArgsUrl = `${world.url}args.json?key=a%20browser&host=${name}`;
  const game = await openPage(world, { page: () => furnish({ gameArgsUrl }, name, host) });
  return { game, host, moods };
}

/**
 * Enters as an existing player instead of a new one. No autoCreate or skipIS is passed here, so
 * the start button has to be tapped before the city can come.
 */
async function veteranOn(name: HostName) {
  const world = await openWorld({ args: { hideNotice: 'true', guide: '', pf: HOSTS[name] } });
  const host = new StandIn(world.url, 'a browser');
  host.fetch = world.network.fetch;
  // The signed text is the openid and the ts with a space between, here 'veteran 1'. Whoever
  // changes one of the two must change the text with it.
  host.login = async () => ({ openid: 'veteran', ts: 1, sign: signOf(world.store, 'veteran 1'), channelid: 'web' });
  const gameArgsUrl = `${world.url}args.json?username=veteran`;
  const game = await openPage(world, { page: () => furnish({ gameArgsUrl }, name, host) });
  await game.sees('开始游戏');
  await game.tap('开始游戏');
  return { game, host, platform: await arrive(game) };
}

async function arrive(game: Game) {
  // Both are needed: the player may have entered while the main window is still hidden.
  await game.until(() => game.player?.entered && game.node.getChild('main')?.visible, 'the city');
  await game.pass(2500);
  return (await import('#pf/PfApi')).PfApi.getMe();
}

/** What a host can beyond logging in and paying: play videos, share, look at texts itself. */
const ABILITIES: Record<HostName, (keyof Moods)[]> = {
  app: ['video'],
  wx: ['video', 'share', 'text'],
  qq: ['video', 'share'],
  ks: ['video'],
  oppo: [],
  bili: ['share', 'text'],
  tb: ['text'],
};

// The whole login and payment round runs once for each host, so a new entry in HOSTS is tested
// here as soon as ABILITIES has a row for it.
describe.each(Object.keys(HOSTS) as HostName[])('on %s', (name) => {
  test('a login that fails in any way can be tried again; then only what the host has carried out counts', async () => {
    const { game, host, moods } = await openOn(name, { login: 'refuses' });
    game.world.mishaps.allow('登录失败');
    // Each pass first waits for the failure of the mood before it and then sets the next one. So
    // 'refuses', 'cancels' and 'silent' must each lead to the message, and the last tap meets
    // 'succeeds'.
    for (const next of ['cancels', 'silent', 'succeeds'] as const) {
      // At this point the mood is still that of the last attempt. A host that is silent gives no
      // failure of its own, so time has to run out before the message can be seen.
      if (moods.login === 'silent') await game.skip(180_000);
      await game.sees('登录失败');
      moods.login = next;
      game.tap('重 试');
      await game.pass(200);
    }
    const platform = await arrive(game);
    // Compares two booleans: on wx and ks there must be errands, and on the other hosts there must
    // be none at all.
    expect(host.errands > 0, 'whether a worker has fetched').toBe(name === 'wx' || name === 'ks');
    // Hosts differ in which of the two calls they get, so both are counted together.
    const reports = host.diary.filter(([call]) => call === 'save' || call === 'submitInfo');
    expect(reports.length).toBeGreaterThanOrEqual(2);

    const attempts = {
      // No callback tells of a payment, so the purse decides. Both coins are added up, and it
      // counts whichever of them has grown.
      async pay(done: () => void) {
        const before = game.wealth(Coin.COLOR_DIAMOND) + game.wealth(Coin.YB);
        platform.checkRecharge(SIX_YUAN);
        await game.pass(500);
        // Only the app asks for a way to pay, and without this tap its order would go no further.
        if (name === 'app') await game.tap('btnAlipay');
        await game.pass(500);
        if (game.wealth(Coin.COLOR_DIAMOND) + game.wealth(Coin.YB) > before) done();
      },
      video: (done: () => void) => platform.showAd(0, '', done),
      share: (done: () => void) => platform.shareGame('', '', done),
      // A text found bad ends at isBad and never reaches done. The void keeps the loop from
      // waiting for an answer, which with a silent host might not come.
      text: (done: () => void) => void platform.checkContentSensitive('你好', (isBad) => isBad || done()),
    };
    for (const [operation, attempt] of Object.entries(attempts) as [keyof Moods, (done: () => void) => unknown][]) {
      // Paying belongs to each host, the rest only where ABILITIES lists it. On oppo, whose list
      // is empty, only 'pay' goes through the failures.
      const isItsOwn = operation === 'pay' || ABILITIES[name].includes(operation);
      const counted: Mood[] = [];
      // What the host can't do itself is tried once and must still work: on oppo a video has the
      // single mood 'succeeds' and has to be counted.
      for (const mood of isItsOwn ? [...FAILURES, 'succeeds' as const] : ['succeeds' as const]) {
        moods[operation] = mood;
        // Each done remembers the mood it was made for. If a silent attempt were answered late,
        // 'silent' would turn up in the list and the comparison would fail.
        await attempt(() => counted.push(mood));
        await game.pass(300);
      }
      // Equality also rules out a success that is counted twice.
      expect(counted, operation).toEqual(['succeeds']);
    }
  });
});

test('a text that the host says nothing about is given back, and a package that it refuses can be tried again', async () => {
  const { game, host, moods } = await openOn('wx', { package: 'refuses' });
  game.world.mishaps.allow('protos');
  await game.sees('重 试');
  moods.package = 'succeeds';
  game.tap('重 试');
  const platform = await arrive(game);
  // The whole list is compared: although the package was refused at first, just one path below
  // protobuf was asked for, and that once.
  expect(game.world.faults.asked.filter((path) => path.includes('/protobuf/'))).toEqual(['/res/protobuf/tree.json']);
  moods.text = 'silent';
  const verdicts: unknown[] = [];
  platform.checkContentSensitive('你好', (...verdict) => verdicts.push(verdict));
  await game.skip(16_000);
  await game.floats('文字检查没有应答');
  // The first value is the isBad of the callback: without an answer the text counts as bad, and it
  // comes back unchanged as the second.
  expect(verdicts).toEqual([[true, '你好', false, true]]);

  game.player!.send(LoginCmd.INFO_KICKED, {});
  await game.settle();
  // Entries of the diary begin with the name of the call, so this is the last thing the host was
  // asked to do.
  expect(host.diary.at(-1)![0]).toBe('exit');
});

test("the app's second order names the channel that the player chose, and until its answer no third one begins", async () => {
  const { game, host } = await openOn('app');
  await arrive(game);
  // Counts anew at each call, as the diary grows while the test runs.
  const payments = () => host.diary.filter(([call]) => call === 'pay').length;
  // Longer than the 1000 that pass after the channel is chosen, so the third order is tapped while
  // the second still waits for its answer.
  game.world.network.asked = () => 1600;
  await game.tap('btnCharge');
  game.tap('6元');
  await game.sees('请选择支付方式');
  // Leaves the first order without a channel, so it must not become a payment.
  await game.press('Escape');
  game.tap('6元');
  await game.sees('请选择支付方式');
  expect(payments()).toBe(0);
  game.tap('btnWechatPay');
  await game.pass(1000);
  game.tap('6元');
  await game.obtained();
  // Gives a third order time to show itself before the payments are counted.
  await game.pass(2000);
  expect(payments()).toBe(1);
  await game.seesNo('请选择支付方式');
});

// ks stands here twice, since it has two offers, each with its own manager and entrance button.
test.each([
  ['qq', 'addDeskManager', 44],
  ['ks', 'addDeskManager', 44],
  ['oppo', 'addDeskManager', 44],
  ['ks', 'addCommonManager', 49],
] as const)('on %s the reward of %s is claimed once, and only for the favour', async (name, offer, button) => {
  const { game, moods } = await openOn(name, { favour: 'refuses' });
  await arrive(game);
  const isOffered = () => game.managers.actEntranceManager.getBtnFuncVis(button);
  const doFavour = async () => {
    await game.tap('btnOper');
    // On qq the favour is asked for only after a confirmation.
    if (name === 'qq') await game.tap('btnConfirm');
  };
  expect(isOffered()).toBe(true);
  await game.open(game.managers[offer]);
  await doFavour();
  await game.seesNo('领 取');
  moods.favour = 'succeeds';
  await doFavour();
  // Doing the favour sends nothing yet. The same button claims the reward with its next tap, once
  // the host has reported success.
  expect(game.sentOf(PfActCmd.REQ_OPER)).toEqual([]);
  await game.tap('btnOper');
  expect(await game.obtained()).toHaveLength(2);
  expect(isOffered()).toBe(false);
});

test("following, sharing and the club pay once, and the host's own button lies over ours", async () => {
  const { game, host, moods } = await openOn('wx', { share: 'cancels' });
  await arrive(game);
  await game.open(game.managers.followManager);
  await game.tap('btnGetRwd1');
  await game.obtained();

  await game.open(game.managers.wechatShareManager);
  await game.row('listRwd', 0).tap('btnGet');
  // A share that was cancelled must not even reach the server.
  expect(game.sentOf(WechatShareCmd.OPER)).toEqual([]);
  moods.share = 'succeeds';
  // Not awaited, so the line is lost right behind the tap. The window is then opened anew, and the
  // reward must still be there to claim.
  game.row('listRwd', 0).tap('btnGet');
  await game.loseLine();
  await game.open(game.managers.wechatShareManager);
  await game.row('listRwd', 0).tap('btnGet');
  await game.obtained();
  // The row was claimed at index 0 and is looked for at the end of the list.
  expect(game.rows('listRwd').at(-1)).toContain('已领取');
  await game.tap('btnClose');

  await game.open(game.managers.newGameClubManager);
  // Keeps the host's button itself, not a copy: the check after the change of tab reads the same
  // object again. Its style counts in units twice as large as ours, so a button 300 wide here must
  // be 150 wide there.
  const door = host.diary.findLast(([call]) => call === 'createGameClubButton')![1];
  expect(door).toMatchObject({ isShown: true, style: { width: game.find('btnEnterClub').width / 2 } });
  await game.tap('item1');
  expect(door).toMatchObject({ isShown: false });
  await game.tap('btnMengXinGet');
  await game.obtained();
  await game.seesNo('萌新礼');
  await game.tap('item2');
  await game.row('listSingInRwd', 1).tap();
  await game.obtained();
  await game.row('listSingInRwd', 2).tap();
  // The three stand for the follow reward, the newcomer's gift and the day in row 1, in this
  // order. The tap on row 2 adds none.
  expect(game.sentOf(PfActCmd.REQ_OPER).map(({ qType }) => qType)).toEqual([2, 20, 22]);
});

test('the publisher hears of the whole role: its power reaches friends, and its VIP level opens the service', async () => {
  const { game, host } = await veteranOn('qq');
  // Takes the argument of the latest such call, and throws if the host never got one.
  const told = (call: string) => host.diary.findLast(([name]) => name === call)![1] as Record<string, unknown>;
  const { type, fightvalue } = told('save');
  expect(type).toBe(3);
  expect(Number(fightvalue)).toBeGreaterThan(100_000);
  // Friends get the very value that was saved, under another key.
  expect(told('setUserCloudStorage')).toEqual({ KVDataList: [{ combatValuex: fightvalue }] });

  await game.tap('关 闭'); // the developers' tree greets the veteran
  await game.tap('btnVIPService');
  expect(game.find('bgImg')).toMatchObject({ skin: expect.stringContaining('kefu') });
});

test("a hero's buttons make room for the host's own, and not at the cost of the way to the next hero", async () => {
  const { game } = await veteranOn('qq');
  await game.tap('关 闭');
  await game.tap('btnCard');
  await game.row('listPar', 0).tap();
  const name = game.read('labName');
  await game.tap('btnNext');
  // Another name proves that the tap reached the button, which a button of the host lying above it
  // would prevent.
  expect(game.read('labName')).not.toBe(name);
});

test('videos wait for the day that the publisher names', async () => {
  const { game, platform } = await veteranOn('ks');
  const { LaunchConfig } = await import('#game/kyr/bootstrap/LaunchConfig');
  // The day is set first and the property read afterwards, in the same client: today's day gives
  // true, tomorrow's false.
  const offered = [0, 1].map((daysAhead) => {
    Object.assign(LaunchConfig.args, { adOpenDay: String(game.player!.zone.day + daysAhead) });
    return platform.supportAd;
  });
  expect(offered).toEqual([true, false]);
});

test('the host brings a new version, lets the player leave when that fails, or has none', async () => {
  const { game, host, moods } = await openOn('wx');
  const platform = await arrive(game);
  const ends = (['succeeds', 'refuses'] as const).map((mood) => {
    moods.update = mood;
    platform.checkUpdateGame();
    // Read straight after the call, without any wait, so the host must have been asked by the time
    // checkUpdateGame returns.
    return host.diary.at(-1)![0];
  });
  expect(ends).toEqual(['applyUpdate', 'exit']);
  moods.update = 'cancels';
  platform.checkUpdateGame();
  await game.sees('游戏正在维护');
});

test('what waits for the host comes when it answers: the tutorial, the VIP badge and the chest for videos', async () => {
  const { game } = await openOn('wx', {}, 'true');
  await arrive(game);
  await game.sees('我是阿盏');
  expect(game.find('vipNum').visible).toBe(true);
  expect(game.find('boxAdTreasure').visible).toBe(true);
});

test('what leads to paid goods comes and goes with the right to pay, also in a window that was open before', async () => {
  const { game } = await openOn('wx');
  const platform = await arrive(game);
  const { EventBridge } = await import('#game/kyr/render/sysTools/EventBridge');
  const decide = (payOpen: boolean) => {
    // The right to pay is changed before the event goes out, as listeners look at the platform
    // when they are told.
    Object.assign(platform, { payOpen });
    EventBridge.getMe().emit('canPayChange');
  };
  decide(false);
  await game.tap('btnAutoHuting');
  await game.seesNo('变强');
  game.managers.openMe('rechargeManager');
  await game.floats('充值未开放');
  // The window opened by btnAutoHuting has not been closed since, so it has to bring its entry
  // back by itself.
  decide(true);
  await game.sees('变强');
});

test("the sixteenth day in the club opens its days' rewards anew, once", async () => {
  const { game, host } = await openOn('wx');
  await arrive(game);
  const visit = async (days: number) => {
    // Must be set before the window opens, since the days are asked of the host from there.
    host.clubDays = days;
    await game.open(game.managers.newGameClubManager);
    await game.tap('item2');
    await game.row('listSingInRwd', 0).tap();
  };
  await visit(15);
  await game.obtained();
  await game.tap('btnClose');
  await visit(16);
  await game.press('Escape');
  await game.tap('btnClose');
  await visit(18);
  expect(await game.obtained()).toHaveLength(1);
  // Two visits lie past the fifteenth day, at 16 and at 18, yet there is one request, and it names
  // all five rewards together.
  expect(game.sentOf(PfActCmd.REQ_CLEAR_PRIZE)).toEqual([{ types: [21, 22, 23, 24, 25] }]);
});
