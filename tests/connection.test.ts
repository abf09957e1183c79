/*
 * Runs the client's login and network code against a game server over WebSockets, and checks what
 * is heard, shown and logged. One world and one framework are built in beforeAll and shared by the
 * tests, so a role made in one test is still there in later ones, while beforeEach clears the
 * notices, boxes, logs and faults. A test usually logs in through begin, lets frames pass with
 * until, and then compares Game.heard, the alert boxes and the server's players. The order of
 * tests matters where a name has to be taken already.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { advance, loader, onError, stage, startHeadless, useWebSocket } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LogicLeader } from '#game/kyr/logic/LogicLeader';
import { LoginActivator } from '#game/kyr/login/LoginActivator';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { LoginLeader, type PlatToken } from '#game/kyr/login/LoginLeader';
import type { Answers } from '#game/kyr/netconnection/command';
import { makeFrame, makeMessage } from '#game/kyr/netconnection/frame';
import { NetActivator } from '#game/kyr/netconnection/NetActivator';
import type { NetConnectLeader } from '#game/kyr/netconnection/NetConnectLeader';
import { RpcDecoderFac } from '#game/kyr/netconnection/RpcDecoderFac';
import { RpcRegistry } from '#game/kyr/netconnection/RpcRegistry';
import { OperMsgCus } from '#gamePlay/proxys/logicImpl/OperMsgCus';
import type { BundleContext } from '#vesk/framework/BundleContext';
import { Framework } from '#vesk/framework/Framework';
import type { TotemNotice } from '#vesk/framework/TotemNotice';
import { Logger } from '#vesk/tools/log/Logger';
import { signOf } from '../world/server/accounts.ts';
import type { GameServer } from '../world/server/game/index.ts';
import { LineFaults } from '../world/server/game/LineFaults.ts';
import { schemas } from '../world/server/game/protocol.ts';
import { createWorld, type World } from '../world/server/index.ts';
import { damagedFrames } from './damagedFrames.ts';

const NOTICES = ['2.47', '2.12', '2.13', '7.16', '28.29', '2.6', '2.48', 'loginOK', 'logicShowOffLine'];

/** The player's data, which also notes what it hears, and can be kept from entering. */
class Game extends LogicLeader {
  /**
   * While this is false, '2.' notices are noted but kept from LogicLeader, so a login stops after
   * '2.47' and 'loginOK'.
   */
  static enters = true;
  /** What a screen does when it hears that the server is ready. */
  static onReady?: () => void;
  static heard: [name: string, body: unknown][] = [];

  override getLeaderNoticeList(): string[] {
    return [...super.getLeaderNoticeList(), ...NOTICES];
  }

  /**
   * A notice is noted before it is handled, so the list keeps the order of arrival even if
   * handling it brings further ones. Only names that begin with '2.' go on to LogicLeader: '2.12'
   * does, while '28.29', '7.16' and 'loginOK' are merely noted. onReady comes last, when the
   * leader has already dealt with '2.47'.
   */
  override execute(notice: TotemNotice): void {
    const { name, body } = notice;
    if (NOTICES.includes(name)) Game.heard.push([name, body]);
    if (name.startsWith('2.') && Game.enters) super.execute(notice);
    if (name === '2.47') Game.onReady?.();
  }
}

class GameActivator {
  start(context: BundleContext): void {
    context.addBundle(new Game(context));
  }
  stop(): void {}
}

let world: World;
let game: GameServer;
let net: NetConnectLeader;
let login: LoginLeader;
let serverLog: string[] = [];
let errors: string[] = [];
let wantedName = '云游者';

const boxes = () => stage.children.filter((child) => child instanceof AlertBox);
/** What the login told the player. */
const told = () => boxes().map((box) => box.text.text);

const names = () => Game.heard.map(([name]) => name);
/** How a login went. The first two may come in one frame or in two, which decides who is first. */
const steps = () => [...names().slice(0, 2).sort(), ...names().slice(2)];
/**
 * The latest notice of that name counts, so a value needed for comparison has to be read before
 * the next one comes. It is undefined if none was heard.
 */
const body = <Cmd extends keyof Answers>(cmd: Cmd) =>
  Game.heard.findLast(([name]) => name === cmd)?.[1] as Answers[Cmd] | undefined;

/** Lets frames pass until something has happened. */
async function until(what: () => unknown): Promise<void> {
  // The condition is tested before the first frame, so one that already holds returns at once.
  // Otherwise each round moves the engine by 16 ms and waits on a real timer, without which the
  // sockets would get no turn to deliver. After 1500 rounds, about 24 seconds of engine time, it
  // gives up and tells what was heard.
  for (let frame = 0; !what(); frame++) {
    if (frame > 1500) throw new Error(`waited in vain; heard ${names()}, told ${told()}, errors ${errors}`);
    advance(16);
    await new Promise((next) => setTimeout(next, 1));
  }
}

const entered = () => until(() => names().includes('7.16'));

function send(name: string, content?: unknown): void {
  login.send(name, content);
}

/**
 * The sign is made from the account unless one is passed; passing another account's sign is how a
 * test brings about a failed login.
 */
function begin(account = 'anna', sign = signOf(world.store, account)): void {
  const token: PlatToken = { szAccount: account, username: account, szPassMd5Str: sign, szChannelid: '1' };
  send('RestLogin', token);
}

beforeAll(async () => {
  startHeadless();
  useWebSocket(WebSocket);
  // The callbacks read the variable errors when they are called, so they still fill the right
  // array after beforeEach has put a new one in its place. The same holds for serverLog.
  onError((error) => errors.push(error instanceof Error ? error.message : String(error)));
  Logger.getMe().write = (level, text) => level === 'error' && errors.push(text);
  RpcRegistry.schemas = schemas;
  // The world has to exist before the lines below, which take the server, the resource address and
  // the launch arguments from it.
  world = await createWorld({ log: (text) => serverLog.push(text) });
  // who has played somewhere is asked where to go on, and here is nobody to ask
  world.faults.set('/api/SendAccountLogin.php', 'refuse');
  game = world.game;
  loader.base = `${world.url}res/`;
  LaunchConfig.init({ ...world.launchArguments('anna'), skipIS: 'true' });

  const framework = Framework.getInstance();
  // Game is started under the logic activator's name, so it takes the usual leader's place and
  // sees the notices. The leaders can be looked up only after this start.
  framework.start({
    'game.kyr.netconnection.Activator': NetActivator,
    'game.kyr.login.Activator': LoginActivator,
    'game.kyr.logic.Activator': GameActivator,
  });
  net = framework.totemManager.getLeaderByTotem('netconnection') as NetConnectLeader;
  login = framework.totemManager.getLeaderByTotem('login') as LoginLeader;
  // Answers the question for a new role at once, without a screen. wantedName is read at each
  // call, so a test can change it between two attempts.
  LoginLeader.screens.createRole = () => login.createAvatar({ roleName: wantedName, sex: 1 });
  RpcDecoderFac.getIns().customize('2.6', OperMsgCus);
  send('preLoadingOK');
  send('gamePlayLoaded');
});

beforeEach(() => {
  Game.heard = [];
  Game.enters = true;
  Game.onReady = undefined;
  for (const box of boxes()) box.destroy();
  errors = [];
  serverLog = [];
  // The defaults are written into the faults object the server already has, instead of replacing
  // it, so whoever holds that object sees them too.
  Object.assign(game.faults, new LineFaults());
});

afterAll(() => {
  // The client's listeners go before the world closes. What close returns is handed to Vitest,
  // which waits for it if it is a promise.
  net.removeEventListeners();
  return world.close();
});

test('a new player makes a role and enters', async () => {
  begin();
  await entered();
  expect(told()).toEqual([]);
  expect(steps()).toEqual(['2.47', 'loginOK', '2.13', '2.12', '7.16']);
  expect(body('2.12')).toMatchObject({ dwLevel: 1, zoneid: 24, nsex: 1, rolecreatetime: 0 });
  expect(LoginInfo.loginRole).toBe('云游者');
  expect(game.players.get(LoginInfo.loginOnlyID)?.role.name).toBe('云游者');
  expect(errors).toEqual([]);
});

test('what is asked on hearing that the server is ready gets its answer', async () => {
  game.faults.refuse = { '16.22': 4 };
  Game.onReady = () => net.checkSendSes2Srv('16.22', {});
  begin();
  await until(() => body('2.6'));
  expect(body('2.6')).toMatchObject({ szCmdID: '16.22' });
});

test('whoever comes back finds the role again, and a second client takes its place', async () => {
  begin();
  await entered();
  expect(told()).toEqual([]);
  const first = game.players.get(LoginInfo.loginOnlyID);
  // Without this, the '7.16' of the first login would satisfy entered at once, and the second
  // login would not be waited for.
  Game.heard = [];
  begin();
  await entered();
  expect(game.players.size).toBe(1);
  expect(game.players.get(LoginInfo.loginOnlyID)).not.toBe(first);
});

test.each(['1.2', '1.3', '1.8', '1.7', '1.5', '2.47', '2.12', '7.16'] as const)(
  'a line that breaks after "%s" is mended by logging in again',
  async (cmd) => {
    game.faults.cutAfter = cmd;
    begin();
    await until(() => names().includes('logicShowOffLine'));
    // Lifted before logging in again, or the new line would break after the same command.
    game.faults.cutAfter = undefined;
    Game.heard = [];
    send('DC_Login');
    await entered();
    expect(steps()).toEqual(['2.47', 'loginOK', '2.13', '2.12', '7.16']);
    expect([told(), errors]).toEqual([[], []]);
  },
);

test('between "2.47" and "2.5" the server has to wait, but not for a line that is gone', async () => {
  // LogicLeader does not get to see '2.47', which holds the login at this point until the line is
  // cut. It is let through again before the second login.
  Game.enters = false;
  begin();
  await until(() => names().includes('2.47'));
  for (let frame = 0; frame < 20; frame++) await until(() => true);
  net.checkSendSes2Srv('16.22', {});
  expect(steps()).toEqual(['2.47', 'loginOK']);

  game.cut();
  await until(() => names().includes('logicShowOffLine'));
  Game.enters = true;
  Game.heard = [];
  send('DC_Login');
  await entered();
  expect(steps()).toEqual(['2.47', 'loginOK', '2.13', '2.12', '7.16']);
});

const badLines: [string, Partial<LineFaults>][] = [
  ['slow', { delay: 30 }],
  ['cut into single bytes', { split: 1 }],
  ['cut into pieces of 13 bytes', { split: 13 }],
  ['full of rubbish', { rubbish: Uint8Array.from({ length: 77 }, (_, i) => (i * 89) % 256) }],
];
test.each(badLines)('a line that is %s still leads into the game', async (_, faults) => {
  Object.assign(game.faults, faults);
  begin();
  await entered();
  expect(steps()).toEqual(['2.47', 'loginOK', '2.13', '2.12', '7.16']);
});

test('the server says why it lets nobody in', async () => {
  // Boxes stay open within a test, so told grows from one to four and each length marks one
  // refused login. Each refuse object replaces the one before, so a single refusal is in force at
  // a time. The code -99 shows up in the text itself, as '未知错误-99'.
  begin('anna', signOf(world.store, 'bert'));
  await until(() => told().length);
  game.faults.refuse = { '1.14': -55 };
  begin();
  await until(() => told().length === 2);
  game.faults.refuse = { '1.6': -99 };
  begin();
  await until(() => told().length === 3);
  game.faults.refuse = { '1.4': -25 };
  begin();
  await until(() => told().length === 4);
  expect(told()).toEqual(['登录验证错误', '服务器维护中', '未知错误-99', '登录超时']);
});

test('a name that is taken can be changed', async () => {
  // wantedName is still '云游者', the name the first account took in an earlier test, so this test
  // fails if it runs alone.
  begin('bert');
  await until(() => told().length);
  expect(told()).toEqual(['角色名重复']);
  wantedName = '守夜人';
  login.createRole();
  await entered();
  expect(LoginInfo.loginRole).toBe('守夜人');
});

test('requests are answered, refused, or reported, and the line lives on', async () => {
  begin();
  await entered();
  game.faults.refuse = { '16.22': 4 };
  net.checkSendSes2Srv('16.22', {});
  await until(() => names().includes('2.6'));
  expect(Game.heard.at(-1)).toMatchObject(['2.6', { szCmdID: '16.22', dwRet: 4 }]);
  // With the refusal lifted, the same command reaches a server that has no handler for it, which
  // shows in its log. The '2.48' sent afterwards proves that the line still works.
  game.faults.refuse = {};
  net.checkSendSes2Srv('16.22', {});
  await until(() => serverLog.length);
  expect(serverLog).toEqual(['game: nobody answers "16.22"']);
  game.players.get(LoginInfo.loginOnlyID)!.send('2.48');
  await until(() => body('2.48'));
});

test('the server locks all input, and only its next welcome unlocks it', async () => {
  begin();
  await entered();
  const player = game.players.get(LoginInfo.loginOnlyID)!;
  player.send('2.3');
  await until(() => stage.mouseEnabled === false);
  player.send('2.47');
  await until(() => stage.mouseEnabled);
});

test('midnight passes for everybody who is there', async () => {
  begin();
  await entered();
  // Read before the skip, because body gives the newer '2.12' afterwards. The new time may exceed
  // a full day's step, since the clock runs on while frames pass.
  const before = body('2.12')!.dwSvrTime;
  game.clock.skip(86_400);
  await until(() => names().includes('28.29'));
  expect(body('2.12')!.dwSvrTime).toBeGreaterThanOrEqual(before + 86_400);
  expect(body('2.12')).toMatchObject({ rolecreatetime: 1 });
});

test('no client can say anything that stops the server from hearing the next good word', async () => {
  const client = new WebSocket(world.url.replace('http', 'ws'));
  await new Promise((opened) => client.once('open', opened));
  for (const bytes of damagedFrames(1, 14, 150)) client.send(bytes);
  client.send('not even bytes');
  const answers: string[] = [];
  // Nothing is awaited between the first send and this listener, so no answer can slip by. Bytes 8
  // and 9 of a frame hold the two halves of the command: the empty 1.9 sent next is answered by
  // 1.10.
  client.on('message', (frame: Buffer) => answers.push(`${frame[8]}.${frame[9]}`));
  client.send(makeFrame(makeMessage(1, 9, new Uint8Array(0))));
  await until(() => answers.includes('1.10'));
  client.close();
  begin();
  await entered();
});
