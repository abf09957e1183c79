/*
 * Follows a page from its launch to the login and disturbs what it depends on: requests that are
 * refused, held back or garbled, a platform that rejects the player, an account storage that can't
 * be read. Typically a test sets its faults on a world, opens a page there, waits for a dialog or
 * a notice, then lifts the faults and lets the client try again. What was requested is read from
 * world.faults.asked, a list that keeps growing, so tests that count requests filter it, slice it
 * or empty it first.
 */
import { expect, test } from 'vitest';
import type { HostPage } from '#game/kyr/bootstrap/LaunchConfig';
import { signOf } from '../world/server/accounts.ts';
import type { Fault } from '../world/server/Faults.ts';
import { openGame, openPage, openWorld } from './harness/index.ts';

/** What has to be there before the login, or soon after: by its address, its name for the player, and its name in the statistics. */
const NEEDED: [path: string, title: string, name?: string][] = [
  ['/args.json', '启动参数加载'],
  ['/res/resCfg/resCfg', '资源版本号加载', 'resCfg'],
  ['/api/getVer.php', '版本信息加载'],
  ['/res/protobuf/about_quest.proto', '协议加载', 'proto'],
  ['/res/template/bannedWords', '屏蔽字库加载', 'bannedWords'],
  ['/res/uiCfg/ui.json', '界面配置加载'],
  ['/res/avatar/1052/1052.sk', '预加载资源加载', 'preAvatar'],
  ['/res/template/templates', '模板信息加载', 'templates'],
  ['/res/res/atlas/ui/baseUI.json', '基础UI资源加载', 'baseUI'],
];
const DECORATION = ['/storage', '/api/v1/cp/', '/res/font/', '/res/ui/common/dl_di2.jpg', '/statistics', '/errorlog'];
/** What is asked for more than once anyway. */
const OFTEN = ['/res/avatar/1052/1052.webp', '/statistics', '/errorlog', '/api/serverlist.php'];

test('a page becomes a login, and the tables are there before it begins', async () => {
  const world = await openWorld();
  const game = await openPage(world, { ahead: true });
  await game.hears('startLogin');
  const { notices } = game;
  const order = ['preLoading', 'resVerOk', 'preLoadingOK', 'gamePlayLoaded', 'baseLoadingOk', 'startLogin'];
  // Other notices may come in between, but each of these six has to come exactly once and in this
  // order, or the filtered list differs.
  expect(notices.filter((name) => order.includes(name))).toEqual(order);
  // parseInt takes the leading digits of the label and drops whatever follows them.
  expect(Number.parseInt(game.read('labShare'), 10)).toBeGreaterThanOrEqual(80);
  // with all that a new player will see next
  await game.until(() => !game.engine.loader.pending, 'the rest');
  expect(world.faults.asked).toContain('/res/ui/zhaohuan/altar.png');
  expect(game.complaints).toEqual([]);
  expect(world.errors).toEqual([]);
  const events = () => world.statistics.map(({ event }) => event);
  await game.until(() => ['2', '24', '8', '13', '14'].every((event) => events().includes(event)), 'the milestones');
});

test('developers see how fast it runs, and what goes wrong where nobody keeps a log', async () => {
  const world = await openWorld();
  world.faults.set('/res/ui/common/dl_di2.jpg', 'refuse');
  world.mishaps.allow('dl_di2.jpg', '灯灭了');
  const game = await openPage(world, { args: { debug: 'true', errorLogURL: '' } });
  await game.sees('加载资源失败--》loading ui/common/dl_di2.jpg');
  game.tap('确 定');
  await game.sees('帧/秒');
  const fault = new Error('灯灭了');
  // The same Error object is reported from two frames, as a fault in a running loop would be, and
  // may open one dialog only.
  for (const during of ['a frame', 'the next']) game.engine.report(fault, during);
  expect(game.texts.filter((text) => text === '程序错误')).toHaveLength(1);
});

test.each<Fault>(['refuse', 'hold', 'garble'])(
  'whatever answers with "%s" is named, and a retry repeats only that',
  async (fault) => {
    const world = await openWorld();
    // All of them fail from the start, so the dialogs come one after the other in the order of
    // NEEDED. The loop below depends on that order.
    for (const [path] of NEEDED) world.faults.set(path, fault);
    world.mishaps.allow(/^加载.+错误：/, /^loading /);
    const game = await openPage(world, {
      // The page gives an address for its launch arguments instead of the arguments themselves, so
      // that /args.json is requested at all and can fail like the rest.
      page: ({ url }) => ({ gameArgsUrl: `${url}args.json?username=anna` }),
      ahead: true,
    });
    for (const [path, title, name] of NEEDED) {
      if (fault === 'hold') {
        await game.until(() => world.faults.asked.includes(path), path);
        // A held request neither fails nor answers, so only a time limit can bring the dialog. The
        // request has to be out before the time is passed, or the wait would not count for it.
        await game.pass(16_000);
      }
      await game.sees(`${title}失败`);
      // Where the table has no third column, name is undefined and the statistics are not looked
      // at. Otherwise the failure must have been counted once by the time its dialog is up.
      const failures = () => world.statistics.filter(({ event, ext }) => event === '23' && ext === name);
      if (name) await game.until(() => failures().length === 1, `event 23 for ${name}`);
      // what was held back now comes too late, which must not matter
      world.faults.release(path);
      // The length is noted before the tap, so that the slice below holds only what the retry asks
      // for and not the request that failed.
      const before = world.faults.asked.length;
      game.tap('重 试');
      await game.until(() => world.faults.asked.slice(before).includes(path), `a second ${path}`);
    }
    await game.hears('startLogin');
    const asked = world.faults.asked.filter((path) => !OFTEN.includes(path) && !path.startsWith('/res/protobuf/'));
    // Keeps every occurrence of a path after its first: of a, b, a it leaves the second a. The set
    // below folds further repeats into one, and the order is that of the second requests, which
    // has to match NEEDED.
    const twice = asked.filter((path, i) => asked.indexOf(path) !== i);
    // what failed to come ahead was asked for once more before the player was
    expect([...new Set(twice)]).toEqual(
      NEEDED.map(([path]) => path).filter((path) => !path.startsWith('/res/protobuf/')),
    );
  },
);

test('a program that does not come whole, and a platform that lets nobody in, are asked again', async () => {
  const world = await openWorld();
  world.mishaps.allow('加载平台账号错误', '加载程序错误', 'loading resCfg/');
  // the line is back before anybody waits for these
  for (const path of ['/res/resCfg/resCfg', '/api/getVer.php']) world.faults.set(path, 'refuse');
  // Counts the logins and picks the answer: the first gets 401, the second a forged sign, the
  // third no call of done, and the fourth a sign made with the world's own store.
  let tries = 0;
  const login: HostPage['pfSDK'] = {
    isSupport: (_: string, done: (answer: { status: number }) => void) => done({ status: 0 }),
    login: (done: (answer: object) => void) => {
      tries++;
      // first nobody is logged in, then the sign is a forged one, and then the page says nothing at all
      if (tries < 3) done({ status: tries === 1 ? 401 : 200, data: { openid: 'anna', ts: 1, sign: 'forged' } });
      else if (tries > 3) done({ status: 200, data: { openid: 'anna', ts: 1, sign: signOf(world.store, 'anna 1') } });
    },
  } as unknown as HostPage['pfSDK'];
  const gameArgs = { ...world.launchArguments('anna'), pf: 'QNB_H5' };
  const game = await openPage(world, { page: () => ({ gameArgs, pfSDK: login }) });
  const { ResLoader } = await import('#game/resource/loader/ResLoader');
  // Kept so that the last retry can bring the real program after two replacements have failed, one
  // by rejecting and one by never settling.
  const { bringGamePlay } = ResLoader;
  // first half of it comes, then nothing at all
  ResLoader.bringGamePlay = () => Promise.reject(new Error('half a file'));

  // One reason for each of the first three logins. The silent third one ends with the same words
  // as the refused first one, but only after its waiting time has run out, hence the 16_000 below.
  for (const reason of ['sdk登录失败', '签名验证失败', 'sdk登录失败']) {
    if (tries === 3) await game.pass(16_000);
    await game.sees('平台账号加载失败');
    expect(game.texts).toContain(reason);
    world.faults.clear();
    game.tap('重 试');
  }
  await game.sees('程序加载失败');
  await game.until(() => world.statistics.some(({ ext }) => ext === 'gamePlay'), 'its report');
  // A promise that never settles gives no error to catch, so the dialog has to come from the time
  // limit.
  ResLoader.bringGamePlay = () => new Promise(() => {});
  game.tap('重 试');
  await game.pass(16_000);
  await game.sees('服务器没有应答');
  ResLoader.bringGamePlay = bringGamePlay;
  game.tap('重 试');
  await game.hears('startLogin');
  // Four logins and no more: the two retries of the program must not log in to the platform again.
  expect(tries).toBe(4);
});

test.each<Fault>(['refuse', 'hold', 'garble'])(
  'the game starts without decoration that answers with "%s"',
  async (fault) => {
    const world = await openWorld();
    for (const path of DECORATION) world.faults.set(path, fault);
    world.mishaps.allow('dl_di2.jpg', 'loading font/');
    const game = await openPage(world, { args: { sdkRights: 'true', rightsHost: `${world.url}api` } });
    if (fault === 'hold') {
      // Each of these is waited for in turn, as the time passed counts only for a request that is
      // already out. A later one may not be asked for until an earlier one has been given up.
      for (const path of ['/storage', '/res/ui/common/dl_di2.jpg', '/res/font/textFirst.woff2']) {
        await game.until(() => world.faults.asked.includes(path), path);
        await game.pass(16_000);
      }
    }
    await game.hears('startLogin');
  },
);

test('the signs that follow the login come when the line is back', async () => {
  const world = await openWorld();
  const path = '/res/font/text.woff2';
  world.faults.set(path, 'refuse');
  world.mishaps.allow('loading font/');
  const game = await openPage(world, { ahead: true });
  // Counts this one address exactly, so that the waits below tell the first try from the second.
  // The fault is lifted in between, and nobody taps anything.
  const tries = () => world.faults.asked.filter((one) => one === path).length;
  await game.until(() => tries() === 1, 'the first try');
  world.faults.clear();
  await game.until(() => tries() === 2, 'the second try');
});

test('what the account changes before its storage can be read goes on top of what it had', async () => {
  const world = await openWorld();
  // The store keeps its keys with the prefix "-1.", while the client's calls below go without it:
  // 'both' there is '-1.both' here.
  world.store.set('storage.1.anna', { '-1.old': 1, '-1.both': 1 });
  world.faults.set('/storage', 'garble');
  const game = await openPage(world);
  await game.hears('startLogin');
  const { LoginInfo } = await import('#game/kyr/login/LoginInfo');
  LoginInfo.storage.setStorage('both', 2);
  LoginInfo.storage.setStorage('new', { a: 3 });
  // The account's own change can be read at once, though nothing has come from the server yet.
  expect(LoginInfo.storage.getStorage('both')).toBe(2);
  await game.pass(100);
  world.faults.clear();
  await game.pass(30_000);
  const stored = () => JSON.stringify(world.store.get('storage.1.anna', () => ({})));
  // The string also fixes the order of the keys: old stays at 1, both goes from 1 to 2 in its
  // place, and new is added at the end.
  await game.until(() => stored() === '{"-1.old":1,"-1.both":2,"-1.new":{"a":3}}', 'the new record');
  expect(LoginInfo.storage.getStorage('old')).toBe(1);
  // nor is a change lost that can't be written at once, or what another page has written meanwhile
  world.faults.set('/storage', 'refuse');
  // The record is replaced behind the client's back: both and new are gone, and other has come.
  // The late write must change only old, from 1 to 3, so other stays at 4 and the client's earlier
  // copy does not bring the two lost keys back.
  world.store.set('storage.1.anna', { '-1.old': 1, '-1.other': 4 });
  LoginInfo.storage.setStorage('old', 3);
  await game.pass(100);
  world.faults.clear();
  await game.until(() => stored() === '{"-1.old":3,"-1.other":4}', 'the last change', 31_000);
});

// Both answers are valid JSON, so parsing them raises no error, yet neither is a record with keys
// to which a change could be added.
test.each(['null', '[]'])('a storage that answers %s has nothing yet, and can be written', async (nothing) => {
  const world = await openWorld();
  world.faults.set('/storage', 'garble', nothing);
  const game = await openPage(world);
  await game.hears('startLogin');
  world.faults.clear();
  const { LoginInfo } = await import('#game/kyr/login/LoginInfo');
  LoginInfo.storage.setStorage('new', 1);
  await game.settle();
  expect(world.strangers.get('storage.1.anna')).toBe('{"-1.new":1}');
});

test('a list without a single layout is a damaged one, and a platform script that fails stops nothing', async () => {
  const world = await openWorld();
  // An empty object parses without complaint, so the damage shows only when the layouts in it are
  // looked for.
  world.faults.set('/res/uiCfg/ui.json', 'garble', '{}');
  world.mishaps.allow('ui.json', 'js/gone.js');
  const game = await openPage(world, { args: { subPack: 'true', pfApi: 'gone.js' } });
  await game.sees('uiCfg/ui.json 已损坏');
});

test('the second half of the loading can be asked for again, and makes no second game', async () => {
  const game = await openGame({
    args: { noAutoEnter: 'true', hideNotice: 'true', skipIS: 'true', autoCreate: 'true' },
  });
  const { KYRRender } = await import('#game/kyr/render/KYRRender');
  await game.sees('开始游戏');
  const { faults } = game.world;
  // Both lists are emptied in place. Otherwise the wait below would be satisfied by the startLogin
  // of the first loading, and the requests of that loading would be counted too.
  faults.asked.length = game.notices.length = 0;
  // Sent twice in a row, yet each of the two tables below may be asked for once only, and the
  // protocol files not at all.
  for (let times = 0; times < 2; times++) KYRRender.resourceLoader.send('startSecondLoading');
  await game.hears('startLogin');
  expect(faults.asked.filter((path) => /template|proto/.test(path))).toEqual([
    '/res/template/bannedWords',
    '/res/template/templates',
  ]);
  await game.settle();
  await game.tap('开始游戏');
  await game.sees('召唤大厅');
});

test('a page without what its platform needs says so', async () => {
  const world = await openWorld();
  world.mishaps.allow('加载平台API错误');
  const game = await openPage(world, { args: { pf: 'QNB_H5' } });
  await game.sees('平台API加载失败');
});

test('who is stuck before the black screen can empty the cache of a runtime that has one', async () => {
  const world = await openWorld();
  world.faults.set('/args.json', 'hold');
  const heard: string[] = [];
  const fileCache: HostPage['fileCache'] = {
    async writeIndex(text) {
      // push returns the new length. The first write makes it 1 and succeeds, and the toast makes
      // it 2. The second write makes it 3 and throws, so the second toast says that there was
      // nothing to clear.
      if (heard.push(text) > 1) throw new Error('no such file');
    },
    showToast: ({ title }) => heard.push(title),
  };
  const picture = `${world.url}res/ui/common/dl_di2.jpg`;
  const page = { gameArgsUrl: `${world.url}args.json?username=anna`, bsBg: picture, bsCache: picture, fileCache };
  const game = await openPage(world, { page: () => page });
  await game.sees('可尝试清除缓存');
  for (let taps = 0; taps < 2; taps++) await game.tap('btnCache');
  expect(heard).toEqual(['{}', '已清除游戏缓存', '{}', '没有游戏缓存可清理']);
  world.faults.release('/args.json');
  await game.hears('startLogin');
  expect(game.drawn.join()).not.toContain('配置数据中');
});
