/*
 * Runs the shared icon task and the loads by hand against a fake network, with the engine's clock
 * moved by hand. The transport notes each address in `asked` and answers with one small picture,
 * or throws while `online` is false. Reference counts, failure counts and loaded pictures outlive
 * a single test, so each test works with file names of its own; only `asked` and `online` start
 * afresh.
 */
import { beforeEach, expect, test } from 'vitest';
import { clock, loader, onError, type Texture } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { Logger } from '#vesk/tools/log/Logger';
import { LoaderTask } from './LoaderTask.ts';
import { cancelLoad, loadRes } from './loadRes.ts';
import { setUrl } from './ResType.ts';

/** What was asked of the network, and whether it answers. */
let asked: string[] = [];
let online = true;
const PIXEL = Uint8Array.from(
  atob('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='),
  (sign) => sign.charCodeAt(0),
);

loader.transport = async (address) => {
  // Noted before the throw, so that attempts made offline count too.
  asked.push(address);
  if (!online) throw new Error('offline');
  return PIXEL;
};

/**
 * Ten rounds move the clock by only 10 ms in all, and each setImmediate lets waiting promises go
 * on before the next round.
 */
async function settle(): Promise<void> {
  for (let i = 0; i < 10; i++) {
    clock.advance(1);
    clock.finish();
    await new Promise((next) => setImmediate(next));
  }
}

const icons = LoaderTask.getTask('icon');

async function show(user: object, id: string): Promise<unknown> {
  // Tells a `done` that was never called from one that got `null`.
  let content: unknown = 'no answer';
  icons.run(id, {
    owner: user,
    done(loaded) {
      content = loaded;
    },
  });
  await settle();
  return content;
}

beforeEach(() => {
  asked = [];
  online = true;
  onError(() => {});
});

test('a picture stays as long as somebody uses it, and a minute more', async () => {
  const [first, second] = [{}, {}];
  await show(first, 'a.png');
  await show(second, 'a.png');
  expect(asked).toEqual(['icon/a.png']);
  const isThere = () => loader.get('icon/a.png') !== undefined;
  const sweepAfter = (ms: number) => {
    clock.advance(ms);
    LoaderTask.checkClearNonRefRes();
    return isThere();
  };
  icons.clearRefOnce(first, 'a.png');
  expect(sweepAfter(70_000)).toBe(true);
  icons.clearRefOnce(second, 'a.png');
  // The minute counts from the second user's leaving, so 59 s are not enough.
  expect(sweepAfter(59_000)).toBe(true);
  // A new user ends the idle time; the next leaving starts a full minute again.
  icons.addRefOnce(first, 'a.png');
  expect(sweepAfter(10_000)).toBe(true);
  icons.clearRefOnce(first, 'a.png');
  expect(sweepAfter(60_000)).toBe(false);
});

test('icons of one size share a texture if they may, also when two ask for one at once', async () => {
  LaunchConfig.init({ icon2Atlas: 'true' });
  const textures = (await Promise.all(['d.png', 'd.png', 'e.png'].map((id) => show({}, id)))) as Texture[];
  const [one, same, other] = textures;
  expect(same).toBe(one);
  expect(other!.source).toBe(one!.source);
  expect(loader.get('icon/d.png')).toBe(one);
  expect([one!.frame.x, other!.frame.x]).toEqual([0, 1]);
  LaunchConfig.init();
  expect(((await show({}, 'f.png')) as Texture).source).not.toBe(one!.source);
});

test('after three failures an address is left alone for a while, but everybody gets an answer', async () => {
  online = false;
  // The fourth try finds three failures and is answered with `null` without a request.
  for (let i = 0; i < 4; i++) expect(await show({}, 'b.png')).toBe(null);
  expect(asked).toHaveLength(3);
  online = true;
  clock.advance(10_000);
  expect(await show({}, 'b.png')).not.toBe(null);
});

test('one failed load counts once, however many waited for it', async () => {
  online = false;
  // Each of the three read a count of 0 before the load, so each writes 1. Counted one by one they
  // would make 3, and the next try would be paused.
  await Promise.all([{}, {}, {}].map((user) => show(user, 'g.png')));
  online = true;
  expect(await show({}, 'g.png')).not.toBe(null);
});

test('a load by hand begins at 0, goes where its type lies, and can be called off', async () => {
  const heard: unknown[] = [];
  const options = {
    kind: 'bytes',
    progress: (share: number) => heard.push(share),
    done: () => heard.push('done'),
  } as const;
  setUrl('util', 'tools/{0}/{1}');
  expect(loadRes('util', 'a', { ...options, clip: 'b' })).toBe('tools/a/b');
  cancelLoad('util', 'a', 'b');
  loadRes('util', 'c', options);
  setUrl('util', '');
  Logger.getMe().write = (level, text) => level === 'error' && heard.push(text);
  expect(loadRes('util', 'd', options)).toBeUndefined();
  await settle();
  expect(asked).toEqual(['tools/c']);
  // Reports of a full share are left out; the two zeros come from the cancelled load and from
  // "tools/c".
  expect(heard.filter((one) => one !== 1)).toEqual([
    0,
    0,
    expect.stringContaining('wrong type, type:util id:d'),
    'done',
  ]);
});

test('who has been destroyed meanwhile is not called any more', async () => {
  expect(await show({ destroyed: true }, 'c.png')).toBe('no answer');
});

test('who insists gets what came to nothing while the net was gone, unless he has left meanwhile', async () => {
  online = false;
  const came: string[] = [];
  const [patient, gone] = [{}, {}];
  for (const [owner, id] of [
    [patient, 'late.png'],
    [gone, 'lost.png'],
    [patient, 'lost.png'],
  ] as const) {
    // Only one retry can wait for each owner, so the order matters: the patient one's "lost.png"
    // fails last and would displace the retry of "late.png" if it were still in use.
    icons.run(id, { owner, insist: true, done: (picture) => came.push(`${id} ${picture !== null}`) });
  }
  // what he no longer wants also comes to nothing, after what he waits for
  icons.clearRefOnce(patient, 'lost.png');
  await settle();
  expect(came).toEqual(['late.png false', 'lost.png false', 'lost.png false']);
  // The retry is already set; when it fires it finds the reference gone and asks for nothing.
  icons.clearRefOnce(gone, 'lost.png');
  online = true;
  // The first wait of one who insists is 5000 ms.
  clock.advance(5000);
  await settle();
  expect(came.slice(3)).toEqual(['late.png true']);
  expect(asked.filter((address) => address.includes('lost'))).toHaveLength(1);
});
