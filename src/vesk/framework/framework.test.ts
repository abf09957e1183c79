/*
 * Runs the real `Framework`, mostly on the full table of bundles, with one `Speaker` leading each
 * totem. The activators create the leaders out of a test's reach, so a test steers them through
 * the static fields of `Speaker` and reads the results from the arrays that all tests share.
 * `beforeEach` empties these and puts the stopwatch, the error handler and the log under the
 * test's control. Queued notices and services move when a test calls `clock.advance`.
 */
import { beforeEach, expect, test } from 'vitest';
import { clock, onError, setDevice } from '#engine';
import { Logger } from '../tools/log/Logger.ts';
import type { BundleContext } from './BundleContext.ts';
import { type Activators, tableOf } from './bundles.ts';
import { Follower } from './Follower.ts';
import { Framework } from './Framework.ts';
import type { BundleTable } from './FrameworkEnvConfiger.ts';
import { Leader } from './Leader.ts';
import { ServiceQuest } from './ServiceQuest.ts';
import { AT_ONCE, type TotemNotice } from './TotemNotice.ts';

/**
 * What the stopwatch shows. It stands still unless a test moves it, so a frame has time for
 * everything that waits.
 */
let watch = 0;
let log: string[] = [];
let errors: unknown[] = [];
/** What the leaders heard, in order: "totem:notice". */
let heard: string[] = [];

/**
 * Replaces `execute` without calling the base, so a `Speaker` records notices but passes none on
 * to followers.
 */
class Speaker extends Leader {
  static notices: Record<string, string[]> = {};
  static onNotice: (leader: Speaker, notice: TotemNotice) => void = () => {};

  /**
   * Already called by the constructor of `Leader`, so a test has to fill `Speaker.notices` before
   * it calls `started`.
   */
  override getLeaderNoticeList(): string[] {
    return [...(Speaker.notices[this.getTotem()] ?? [])];
  }

  override initializeLeader(): void {
    // Sent at the default level 2 while the framework is still starting, which makes it the notice
    // that has to wait.
    if (this.getTotem() === 'demo') this.send('hello', 'from the start');
  }

  override execute(notice: TotemNotice): void {
    heard.push(`${this.getTotem()}:${notice.name}`);
    Speaker.onNotice(this, notice);
  }
}

const ALL = ['avatar', 'bootstrap', 'demo', 'logic', 'login', 'map', 'netconnection', 'render'];

/**
 * A bundle named in `without` gets no activator, and `tableOf` then drops it from the table and
 * from the needs of the others.
 */
function activators(without: string[] = []): Activators {
  const names = [...ALL.map((name) => `game.kyr.${name}`), 'game.display.master', 'game.resource.loader'];
  class Activator {
    start(context: BundleContext) {
      context.addBundle(new Speaker(context));
    }
    stop() {}
  }
  return Object.fromEntries(names.filter((n) => !without.includes(n)).map((n) => [`${n}.Activator`, Activator]));
}

function started(without?: string[]): Framework {
  const framework = new Framework();
  framework.start(activators(without));
  return framework;
}

// The static fields outlive a test, so they are reset along with the arrays.
beforeEach(() => {
  watch = 0;
  log = [];
  errors = [];
  heard = [];
  Speaker.notices = {};
  Speaker.onNotice = () => {};
  setDevice({ stopwatch: () => watch, date: () => 0 });
  onError((error) => errors.push(error));
  Logger.getMe().write = (_level, text) => log.push(text);
});

test('bundles start once all they need is active, and what they said meanwhile waits for the last one', () => {
  Speaker.notices = { Render: ['hello'], logic: ['hello'] };
  started();
  // Takes the bundle's name out of each activation line, without a leading "game." and "kyr.".
  const order = log
    .filter((line) => line.startsWith('模块已激活'))
    .map((line) => /\)(?:game\.)?(?:kyr\.)?([\w.]+)/.exec(line)![1]);
  // `netconnection` is the first in the table that needs nothing, and it frees `login`, which was
  // waiting. `display.master` and `resource.loader` together free `bootstrap`, and from there each
  // one frees the next: `avatar`, `map`, `render`, `logic`, `demo`.
  expect(order).toEqual([
    'netconnection',
    'login',
    'display.master',
    'resource.loader',
    'bootstrap',
    'avatar',
    'map',
    'render',
    'logic',
    'demo',
  ]);
  // `avatar` stands first in the table but needs `bootstrap`, so the first complaint is about this
  // pair.
  expect(log.find((line) => line.startsWith('模块的依赖项未激活'))).toContain(
    '[game.kyr.avatar?game.kyr.bootstrap(5)]',
  );
  expect(heard).toEqual([]);
  clock.advance(16);
  // `logic` hears it first because it stands before `render` in the table, although `render` was
  // active earlier.
  expect(heard).toEqual(['logic:hello', 'Render:hello']);
});

test('a bundle that is left out holds up nobody', () => {
  // `demo` and `logic` need some of these four, so this would hang if the missing names stayed in
  // their requirements.
  const framework = started(['game.kyr.map', 'game.kyr.render', 'game.kyr.login', 'game.kyr.netconnection']);
  expect(framework.totemManager.isTotemAlreadyActived()).toBe(true);
});

test('level 0 is heard inside the call, the rest in order, as long as the budget of the frame lasts', () => {
  Speaker.notices = { boot: ['slow', 'now'], demo: ['now'] };
  const framework = started();
  const boot = framework.totemManager.getLeaderByTotem('boot')!;
  // Lets the "hello" from the start leave the queue, so that the notices below are alone in it.
  clock.advance(16);
  for (let i = 0; i < 3; i++) boot.send('slow');
  boot.send('now', null, '', AT_ONCE);
  // The three slow notices were sent earlier but still wait, while level 0 goes past the queue.
  expect(heard).toEqual(['boot:now', 'demo:now']);
  Speaker.onNotice = () => {
    // Each notice now seems to take 20 ms, which uses up a frame: the count goes from 2 to 3 in
    // the next one and to 5 after two more.
    watch += 20;
  };
  clock.advance(16);
  expect(heard.length).toBe(3);
  clock.advance(16);
  clock.advance(16);
  expect(heard.length).toBe(5);
});

test('a leader that fails costs the others nothing; at level 0 the sender learns of it', () => {
  Speaker.notices = { boot: ['x'], demo: ['x'] };
  const framework = started();
  const leader = framework.totemManager.getLeaderByTotem('logic')!;
  // `boot` hears before `demo`, so the failure comes while another listener is still to be served.
  Speaker.onNotice = ({ context }) => {
    if (context.symbolicName.endsWith('bootstrap')) throw new Error('broken');
  };
  leader.send('x');
  clock.advance(16);
  expect(heard).toEqual(['boot:x', 'demo:x']);
  // The queued notice has no sender left to throw to, so its error goes to the error handler.
  expect(errors).toHaveLength(1);
  expect(() => leader.send('x', null, '', AT_ONCE)).toThrow('broken');
  // Two more than before: `demo` heard it although `boot` had already failed.
  expect(heard).toHaveLength(4);
});

test('a leader of a higher level takes over the followers and what its totem hears; a dead one is succeeded', () => {
  const framework = started();
  const { totemManager } = framework;
  const first = totemManager.getLeaderByTotem('boot')!;
  const heardByFollower: string[] = [];
  class Walker extends Follower {
    override getNoticeList() {
      return ['walk'];
    }
    run(notice: TotemNotice) {
      heardByFollower.push(notice.name);
    }
  }
  // A plain leader, as `Speaker` would not hand the notice on to the follower.
  class Chief extends Leader {}
  // The follower joins the old leader first, so that the takeover has someone to move.
  totemManager.updateTotemBundles(new Walker(first.context));
  const chief = new Chief(first.context, 5);
  chief.start();
  totemManager.updateTotemBundles(chief);
  expect(totemManager.getLeaderByTotem('boot')).toBe(chief);
  // `Chief` wants no notices itself. That "walk" arrives shows that the follower moved and its
  // list was registered for the new leader.
  totemManager.getLeaderByTotem('demo')!.send('walk', null, '', AT_ONCE);
  expect(heardByFollower).toEqual(['walk']);
  chief.die();
  // Called directly instead of through the clock: this pass finds the dead leader and goes back to
  // the candidate of level 0.
  totemManager.updateLeaders();
  expect(totemManager.getLeaderByTotem('boot')).toBe(first);
});

test('services answer through the pump, never inside the call', () => {
  const framework = started();
  clock.advance(16);
  const provider = framework.totemManager.getLeaderByTotem('logic')!;
  const asker = framework.totemManager.getLeaderByTotem('boot')!;
  provider.context.registerService('double', (quest) => provider.context.result(quest, (quest.args[0] as number) * 2));
  const answers: unknown[] = [];
  const ask = (service: string, ...args: unknown[]) =>
    asker.context.call(new ServiceQuest(service, (value) => answers.push(value), asker, args));
  ask('double', 4);
  // Equal to a quest that still waits, so it is dropped, and there is one 8 among the answers
  // instead of two.
  ask('double', 4);
  // A service that nobody has registered gives no answer, just the line in the log.
  ask('nothing', 5);
  expect(answers).toEqual([]);
  clock.advance(16);
  expect(answers).toEqual([8]);
  expect(log.at(-1)).toContain('调用的函数未注册！');
});

test('properties: the last value wins with a warning, switches need the text "true", secrets stay out of the log', () => {
  const framework = new Framework();
  // `debug` is the boolean `true` here, not the text, so `isDebug` stays false below.
  framework.setProperties({ debug: true, log: '', sign: 'abc123', reportKey: 'abc123' }, 'system.');
  framework.setProperty('system.urlVal', 'http://x/?username=u&sign=abc123');
  // The same secret now comes inside a query and then inside a path. Masking has to find it there
  // too and leave the rest, such as `a=1`, readable.
  framework.setProperty('res', 'http://x/?pfSign=abc123&a=1');
  framework.setProperty('res', 'http://x/for/YW5uYQ.abc123abc123abc123ab/storage');
  framework.setProperty('res', 'b');
  framework.start({});
  expect(framework.isDebug).toBe(false);
  expect(framework.getProperty('res')).toBe('b');
  expect(framework.propertyKeys.filter((key) => key === 'res')).toHaveLength(1);
  expect(log).toContain('已存在属性[res]');
  expect(log.join('\n')).not.toContain('abc123');
  expect(log.join('\n')).toContain('pfSign=***&a=1');
});

/**
 * All entries share one activator, which is enough because the cases differ in names, totems and
 * needs.
 */
const entry = (symbolicName: string, totem: string, requireBundles = '') => {
  return { symbolicName, name: totem.toUpperCase(), totem, activator: 'game.kyr.map.Activator', requireBundles };
};

test.each<[what: string, change: Partial<BundleTable>, complaint: string, started: string[]]>([
  ['is of another type', { type: 'xml' }, '配置时出错 [11911:错误的配置文件！corvane.env]', []],
  ['names no first totem', { firstTotem: undefined }, '错误的配置文件！没有指定启动图腾！corvane.env', []],
  [
    'has a name twice',
    { bundles: [entry('b', 'boot', 'a,'), entry('b', 'demo', 'a,c'), entry('a', 'map')] },
    '配置时出错 [11911:模块代号重复！\nname: \t DEMO\ntotem: \t demo\nsymblic: \t b\nactivator: \t game.kyr.map.Activator' +
      '\nversion: \t \nclassPath: \t \nexport: \t a,c]',
    ['MAP', 'BOOT'],
  ],
])('a table that %s is complained of', (_, change, complaint, started) => {
  const { systemContext } = new Framework();
  // `change` is spread last, so even an `undefined` in it replaces the value from the full table.
  systemContext.framework.start(activators(), { ...tableOf(activators()), ...change });
  expect(log).toContain(complaint);
  // In the last case the second `b` is lost and the first one still starts, after `a`, which it
  // needs: hence MAP before BOOT.
  expect(systemContext.getBundles().flatMap((bundle) => bundle.getName())).toEqual(started);
});

test('a context finds its leader, tells listeners of its end, and puts all notices to sleep', () => {
  Speaker.notices = { Render: ['wake'] };
  const { systemContext } = started();
  const login = systemContext.getBundleBySymbolicName('game.kyr.login')!;
  const { context } = login;
  expect([context.getLeader(), context.getBundleByID(login.bundleID), systemContext.getLeader()]).toEqual([
    login,
    login,
    undefined,
  ]);
  context.sleep(500);
  context.getLeader()!.send('wake');
  // One millisecond short of the 500, so the notice must still be asleep.
  clock.advance(499);
  expect(heard).toEqual([]);
  clock.advance(1);
  clock.advance(16);
  expect(heard).toEqual(['Render:wake']);

  const events: string[] = [];
  const gone = { handle: () => events.push('to one who left') };
  context.addBundleListener(gone);
  context.addBundleListener({ handle: ({ type }) => events.push(type) });
  context.addLeaderListener({ leaderHandle: ({ type }) => events.push(type) });
  context.removeBundleListener(gone);
  login.die();
  // The leader listener hears FOLLOWER_ADDED for its own arrival. On `die` the leader, listening
  // to itself since its constructor, sends DIEING before the listener here hears STOPPED.
  expect(events).toEqual(['FOLLOWER_ADDED', 'DIEING', 'STOPPED']);
});
