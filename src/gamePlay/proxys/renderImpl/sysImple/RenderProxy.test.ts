/*
 * Checks in what order and in which frame RenderProxy delivers notices and calls, and when its
 * requests may be made again. Time is simulated: a manager moves the stopwatch on by the ms that
 * it needs, and `advance` lets frames and timers pass. Whatever is delivered lands in `heard`,
 * whose order most tests compare. The proxy, `heard` and `errors` are new for each test.
 */
import { beforeEach, expect, test } from 'vitest';
import { advance, onError, setDevice } from '#engine';
import type { INoticeFollower } from '#game/kyr/render/ILeaderProxy';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { QuickListener } from '#game/kyr/render/sysTools/QuickListener';
import type { BundleContext } from '#vesk/framework/BundleContext';
import { TotemNotice } from '#vesk/framework/TotemNotice';
import { RenderProxy } from './RenderProxy.ts';

/**
 * It isn't set back between tests, as the proxy only compares two readings of the stopwatch.
 */
let now = 0;
let proxy: RenderProxy;
let heard: string[];
let errors: unknown[];

beforeEach(() => {
  heard = [];
  errors = [];
  onError((error) => errors.push(error));
  setDevice({ stopwatch: () => now, date: () => 0 });
  // Has to be there before the proxy is made, whose constructor subscribes to notices at once.
  KYRRender.myContext = { registerNotice: () => {} } as unknown as BundleContext;
  let count = 0;
  // something else comes all the time
  KYRRender.net = {
    // No two readings are the same, so a request that gets late doesn't bring up the message about
    // a silent server.
    get heard() {
      return count++;
    },
  } as typeof KYRRender.net;
  proxy = new RenderProxy({});
});

/** Needs some ms for everything that it hears. */
function manager(name: string, ms = 0, then?: (notice: TotemNotice) => void): INoticeFollower {
  return {
    exeNotice(notice) {
      now += ms;
      heard.push(`${name} ${notice.name}`);
      then?.(notice);
    },
  };
}

const listen = (name: string, ...followers: INoticeFollower[]) => {
  for (const follower of followers) proxy.registerNotice(name, follower, false);
};
const say = (name: string) => proxy.execute(new TotemNotice(name));

// The limit is 33 ms a frame. Managers 1 and 2 need 20 + 20 = 40, so the first frame ends after 2.
// Manager 3 alone needs 100 and fills the second. The others need nothing, so the third frame
// finishes "a" and goes on to "b", which had only been queued.
test('slow managers get a notice over several frames, and no later one overtakes it', () => {
  listen('a', manager('1', 20), manager('2', 20), manager('3', 100), manager('4'), manager('5'));
  listen('b', manager('1'), manager('5'));
  say('a');
  say('b');
  expect(heard).toEqual(['1 a', '2 a']);
  advance(16);
  expect(heard).toEqual(['1 a', '2 a', '3 a']);
  say('c');
  advance(16);
  expect(heard.slice(3)).toEqual(['4 a', '5 a', '1 b', '5 b']);
});

test('whoever fails, leaves or comes while a notice is delivered costs nobody else anything', () => {
  const late = manager('late');
  // This marks both of its registrations as gone, so the second is skipped although the list being
  // walked still holds it.
  const leaving = manager('leaving', 0, () => proxy.unregisterNotice('a', leaving, false));
  const failing = manager('failing', 0, () => {
    throw new Error('no');
  });
  // Registering makes a new list, while the delivery goes on with the old one. So `late` hears
  // only the second "a".
  const welcoming = manager('welcoming', 0, () => listen('a', late));
  listen('a', leaving, leaving, failing, welcoming, manager('last'));
  say('a');
  expect(heard).toEqual(['leaving a', 'failing a', 'welcoming a', 'last a']);
  expect(errors).toHaveLength(1);
  say('a');
  expect(heard.slice(4)).toEqual(['failing a', 'welcoming a', 'last a', 'late a']);
});

test.each([false, true])('who registers anew while he is called is called once (a call: %s)', (isCall) => {
  const again = manager('again', 0, () => {
    proxy.unregisterNotice('a', again, isCall);
    // The limit lets the test fail instead of running forever, should a new registration be heard
    // at once.
    if (heard.length < 5) proxy.registerNotice('a', again, isCall);
  });
  proxy.registerNotice('a', again, isCall);
  if (isCall) proxy.commandHandler('a');
  else say('a');
  expect(heard).toEqual(['again a']);
});

// `free` tells for request 0 and request 1 whether it has ended. Either answer ends only the older
// one, even when both are late, as lateness alone ends nothing.
test.each<[what: string, happen: () => unknown, free: boolean[]]>([
  ['its answer', () => say('8.7'), [true, false]],
  ['a refusal', () => proxy.execute(new TotemNotice('2.6', { szCmdID: '8.3', dwRet: 2 })), [true, false]],
  ['the result of another', () => proxy.execute(new TotemNotice('2.6', { szCmdID: '8.5' })), [false, false]],
  ['a lost line', () => say('logicShowOffLine'), [true, true]],
  ['a short wait', () => advance(5000), [false, false]],
  ['a long wait', () => advance(60_000), [false, false]],
  ['a late answer', () => [advance(60_000), say('8.7')], [true, false]],
])('of two requests, which may be made again after %s', (_, happen, free) => {
  const ended = [false, false];
  const ask = (id: number) => proxy.requests.begin('8.3', { id }, ['8.3', '8.7'], () => (ended[id] = true));
  expect([0, 1, 0].map(ask)).toEqual([true, true, false]);
  happen();
  expect(ended).toEqual(free);
  expect([0, 1].map(ask)).toEqual(free);
});

// At first the answer to 8.5 ends only that request. After 10 s the older 8.3 counts as late, and
// the next answer to 8.5 takes it along.
test('a request that is never answered ends with the answer to one that was made after it, if it has waited for long', () => {
  const ask = (cmd: '8.3' | '8.5') => proxy.requests.begin(cmd, {}, [cmd]);
  ask('8.3');
  const mayAskAgain = () => {
    ask('8.5');
    say('8.5');
    return ask('8.3');
  };
  expect(mayAskAgain()).toBe(false);
  advance(10_000);
  expect(mayAskAgain()).toBe(true);
});

// The 100 ms would end a frame for other notices, but this one is told in one go. Its first error
// is thrown to the caller once the last manager has heard it.
test('the start-up hears of a failure only when everybody has heard that the tables are there', () => {
  const failing = manager('failing', 100, () => {
    throw new Error('no');
  });
  listen('baseLoadingOk', failing, manager('last'));
  expect(() => say('baseLoadingOk')).toThrow('no');
  expect(heard).toEqual(['failing baseLoadingOk', 'last baseLoadingOk']);
  expect(KYRRender.baseLoadingOk).toBe(true);
});

test('calls are heard at once, the calls that they lead to within them, and plain functions first', () => {
  const tell = manager('1', 100, ({ name }) => name === 'outer' && proxy.commandHandler('inner'));
  for (const name of ['outer', 'inner']) for (const one of [tell, manager('2')]) proxy.registerNotice(name, one, true);
  const quick = (body: unknown) => heard.push(`quick ${body}`);
  // The same function registered twice is heard once, whereas a manager would be called twice.
  for (let i = 0; i < 2; i++) QuickListener.getMe().registerNotice('outer', true, quick, null);
  proxy.commandHandler('outer', 5);
  expect(heard).toEqual(['quick 5', '1 outer', '1 inner', '2 inner', '2 outer']);
});

test('only plain functions hear that the login is through', () => {
  listen('loginOK', manager('1'));
  QuickListener.getMe().registerNotice('loginOK', false, () => heard.push('quick'), null);
  say('loginOK');
  expect(heard).toEqual(['quick']);
});
