/*
 * Checks what a world refuses and what it outlives: requests for its save, accounts asked for by
 * others, floods, malformed frames, failed writes and sudden ends. Before each test the hooks make
 * a folder, a save, a log and a world, which the tests share as module variables. A test that
 * starts another world on the same save closes the first one beforehand, and one that goes on in
 * this process puts its successor into `world` for the last hook to close. `ask` carries the HTTP
 * questions, `Wire` the game's own.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import fs, { mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { connect } from 'node:net';
import { join, resolve } from 'node:path';
import { text } from 'node:stream/consumers';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { RankCmd } from '#features/rank/RankCmd';
import { RankID } from '#features/rank/RankID';
import { openWorkshop } from '../../tools/dev/workshop.ts';
import { isDeveloper } from '../../world/server/accounts.ts';
import { rolesOf } from '../../world/server/game/roles.ts';
import { createWorld, type World } from '../../world/server/index.ts';
import { Store } from '../../world/server/Store.ts';
import { frameOf, Wire } from './Wire.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const GOLD_BAG = 330_004;

let folder: string;
let save: string;
let world: World;
let log: string[];

beforeEach(async () => {
  // in the project, where the dev server finds it
  folder = mkdtempSync(join(ROOT, 'out/save-'));
  save = join(folder, 'players.db');
  // Some tests compare the whole list, so a line left over from an earlier test would fail them.
  log = [];
  world = await createWorld({ save, site: folder, log: (line) => log.push(line) });
});

afterEach(async () => {
  // Some tests have closed this world already, so closing must bear a second call.
  await world.close();
  rmSync(folder, { recursive: true });
});

/** Asks as no browser would: the path goes out as it is written, and so do the headers. */
async function ask(url: string, body?: unknown, headers: Record<string, string> = {}) {
  // The address is split by hand because URL parsing would fold the dots:
  // "/res/../../package.json" would go out as "/package.json" and never test the folder's border.
  const [, origin, path] = /^(http:\/\/[^/]+)(.*)/.exec(url)!;
  // Without an agent each question has a connection of its own, so one that is broken off can't
  // spoil the next.
  const asking = request(origin!, { path, headers, method: body ? 'POST' : 'GET', agent: false });
  asking.end(typeof body === 'object' ? JSON.stringify(body) : body);
  const [response] = await once(asking, 'response');
  return { status: response.statusCode as number, text: await text(response) };
}

/** A world in a process of its own. */
async function startProcess() {
  // The pipe on stdout brings the address, and the ipc channel ties the child to this process
  // until a test disconnects it.
  const child = spawn(process.execPath, ['--import', 'tsx', 'tests/world/process.ts', save], {
    cwd: ROOT,
    stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
  });
  onTestFinished(() => void child.kill('SIGKILL'));
  const ended = once(child, 'exit');
  // The first output is taken as the address. The race with the exit keeps a child that dies at
  // the start from hanging the test here.
  const url = String((await Promise.race([once(child.stdout!, 'data'), ended]))[0]).trim();
  return { child, ended, url };
}

const statusOf = async (...question: Parameters<typeof ask>) => (await ask(...question)).status;

test('no address gives away the save, in the workshop or beside a build', async () => {
  const { storageUrl } = world.launchArguments('anna');
  await ask(storageUrl!, { type: 'set', appid: '1', qid: 'anna', data: {} });
  writeFileSync(`${save}.taken-over-1.json`, '{"secret":""}');
  writeFileSync(join(folder, 'open.json'), '{}');
  const ways = ['', '-wal', '.taken-over-1.json', '?raw', '?import'].map((end) => `players.db${end}`);
  const findsNone = async (base: string) => {
    // This file must be found, or a base that serves nothing at all would pass the checks below.
    expect(await statusOf(`${base}open.json`)).toBe(200);
    for (const way of [...ways, 'players%2Edb']) {
      expect((await ask(base + way)).text, base + way).not.toMatch(/^SQLite|secret/);
    }
  };
  // Proves that the pattern used above would recognise the save if it were served. Reading as
  // latin1 gives one character for each byte, so binary content does no harm.
  expect(readFileSync(save, 'latin1')).toMatch(/^SQLite.*secret/s);
  await findsNone(world.url);
  await world.close();

  world = await openWorkshop({ save });
  await findsNone(`${world.url}${folder.slice(ROOT.length + 1)}/`);
  await findsNone(`${world.url}@fs${folder}/`);
  expect(await statusOf(`${world.url}__open-in-editor?file=`, '', { 'x-forwarded-for': '192.168.1.9' })).toBe(403);
  // what is saved still reaches the page
  const updates = new WebSocket(world.url.replace('http', 'ws'), 'vite-hmr');
  expect(String((await once(updates, 'message'))[0])).toContain('connected');
  updates.terminate();
});

// A process killed by SIGKILL has no exit code, hence null, while SIGINT must lead to an orderly
// end with 0.
test.each([
  ['SIGKILL', null],
  ['SIGINT', 0],
] as const)('an item that was used stays used when the answer is followed by %s', async (signal, status) => {
  await world.close();
  const { child, ended, url } = await startProcess();
  const args = (await (await fetch(`${url}args.json?username=anna`)).json()) as Record<string, string>;
  const enter = async (address: string) => {
    const wire = await Wire.open(address);
    await wire.enter(args);
    return { wire, bags: (await wire.hears('3.3')).items.find(({ dwBaseID }) => dwBaseID === GOLD_BAG)! };
  };
  const { wire, bags } = await enter(url);
  // Set only after entering, so that a 3.2 from the way in can't trigger it. The signal goes out
  // as soon as the answer is read, so the use has to be in the save by then.
  wire.onHeard = (cmd) => cmd === '3.2' && child.kill(signal);
  wire.say('3.26', { nItemID: bags.i64ItemID, nItemNum: 1 });
  expect((await ended)[0]).toBe(status);

  world = await createWorld({ save });
  // The arguments come from the process that has ended, so its sign must also hold in the next
  // world on this save. A count of 5 before must be 4 now.
  expect((await enter(world.url)).bags.dwCount).toBe(bags.dwCount - 1);
});

test('a world ends with whoever has started it, and when another one has taken its save', async () => {
  await world.close();
  const orphan = await startProcess();
  // Closing the channel looks to the child as if its starter had gone, though this process lives
  // on.
  orphan.child.disconnect();
  expect((await orphan.ended)[0]).toBe(0);

  const robbed = await startProcess();
  // as on a disk where nobody can lay a claim
  const robber = await Store.open(save);
  onTestFinished(() => robber.close());
  // Gives the process a reason to touch its save after the other store has opened it. The answer
  // doesn't matter, since the process may end before it is sent.
  await fetch(`${robbed.url}args.json?username=anna`).catch(() => {});
  expect((await robbed.ended)[0]).toBe(1);
});

test('while nothing can be saved, nothing is confirmed', async () => {
  const args = world.launchArguments('anna');
  const wire = await Wire.open(world.url);
  await wire.logIn(args);
  // Replaces the method on the fs object itself, so writes through it fail in this whole process,
  // the world included.
  const writing = vi.spyOn(fs, 'writeSync').mockImplementation(() => {
    throw new Error('no space left on device');
  });
  onTestFinished(() => writing.mockRestore());
  wire.say('1.9', { name: '守夜人', sex: 1 });
  await expect(wire.hears('1.10')).rejects.toThrow('the line ended');
  expect(await statusOf(args.storageUrl!, { type: 'set', appid: '1', qid: 'anna', data: {} })).toBe(500);
  // Two things failed to be saved, the role and the storage's data, but the log holds a single
  // line.
  expect(log).toEqual([expect.stringContaining(save)]);
  // Vitest calls onTestFinished after the afterEach hooks. Without this line the hook would close
  // the world while writing still throws; the callback above covers a test that fails earlier.
  writing.mockRestore();
});

test('a save of the first version, with all roles in one record, is played on', async () => {
  await world.close();
  const role = { id: 77, name: '老住户', sex: 1, zone: 24, account: 'anna', created: 0 };
  // The new save has to go, so that only the old record beside it is left to start from.
  rmSync(save);
  writeFileSync(join(folder, 'players.json'), JSON.stringify({ roles: [role], 'role.77': { level: 9 } }));
  // The first run takes the old file over, the second starts from the result. The log must name
  // the takeover just once, and the role must not appear twice.
  for (let run = 0; run < 2; run++) {
    if (run) await world.close();
    world = await createWorld({ save, log: (line) => log.push(line) });
    const wire = await Wire.open(world.url);
    await wire.enter(world.launchArguments('anna'));
    expect(await wire.hears('2.12')).toMatchObject({ dwLevel: 9 });
    expect(rolesOf(world.store).filter(({ account }) => account === 'anna')).toEqual([role]);
  }
  expect(log).toEqual([expect.stringContaining('players.db.taken-over-1.json')]);
});

test('the storage takes nothing that is too deep, too large, or for another game', async () => {
  const url = world.launchArguments('anna').storageUrl!;
  // The data is put in as raw text, so that a test decides on each character that is sent.
  const set = (data: string, appid = '1') =>
    statusOf(url, `{"type":"set","appid":"${appid}","qid":"anna","data":${data}}`);
  expect(await set('{"music":0}')).toBe(200);
  // Noted after the one write that is accepted. If it is the same at the end, none of the refused
  // ones has touched the file.
  const { mtimeMs } = statSync(save);
  const deep = `{"a":${'['.repeat(45_000)}${']'.repeat(45_000)}}`;
  for (const data of [deep, `{"a":"${'x'.repeat(40_000)}"}`, 'null', '[]']) expect(await set(data)).toBe(400);
  expect(await set('{"music":1}', '2')).toBe(400);
  // The connection may be cut while this much is still being sent, so a failed request counts as a
  // refusal too.
  expect(await set(`{"a":"${'x'.repeat(900_000)}"}`).catch(() => 400)).toBe(400);
  expect((await ask(url, { type: 'get', appid: '1', qid: 'anna' })).text).toBe('{"music":0}');
  expect(statSync(save).mtimeMs).toBe(mtimeMs);
});

test('an upgrade that nobody takes is ended, and one that is broken off harms nobody', async () => {
  const upgrade = async () => {
    const socket = connect(Number(new URL(world.url).port), '127.0.0.1').on('error', () => {});
    const head = 'GET / HTTP/1.1\r\nHost: a\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Protocol: x';
    await new Promise((sent) => socket.write(`${head}\r\n\r\n`, sent));
    return socket;
  };
  // Each socket is reset rather than closed, so the world may be left answering a connection that
  // is gone. The eleventh one then shows that it still answers.
  for (let times = 0; times < 10; times++) (await upgrade()).resetAndDestroy();
  // `text` resolves only when the other side ends the socket, so this also proves that it isn't
  // left open.
  expect(await text(await upgrade())).toContain('403');
});

test('a bad frame after a ping for the dev server ends nothing but its own socket', async () => {
  await world.close();
  world = await openWorkshop({ save });
  const socket = connect(Number(new URL(world.url).port), '127.0.0.1');
  const head = 'GET / HTTP/1.1\r\nHost: a\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13';
  socket.write(`${head}\r\nSec-WebSocket-Key: ${'A'.repeat(22)}==\r\nSec-WebSocket-Protocol: vite-ping\r\n\r\n`);
  // After the 101 the bytes count as WebSocket frames. Bytes of 255 set reserved bits that no
  // agreed extension explains, which makes the frame invalid.
  expect(String(await once(socket, 'data'))).toContain('101');
  // an error that nobody hears fails the run
  await once(socket.end(Uint8Array.of(255, 255, 255, 255)).resume(), 'close');
});

// The first sends 262,144 bytes at once, the second 40,000 in pieces of 1,000, so a limit on the
// size of one message alone wouldn't stop both.
test.each([
  ['one long message', [new Uint8Array(256 << 10)]],
  ['many short ones', Array.from({ length: 40 }, () => new Uint8Array(1000))],
])('a stranger who sends %s is hung up on', async (_, messages) => {
  const wire = await Wire.open(world.url);
  for (const message of messages) wire.socket.send(message);
  await wire.closed;
  await (await Wire.open(world.url)).enter(world.launchArguments('anna'));
});

test('whoever asks for much waits for himself, and is served no more once he has gone', async () => {
  const wire = await Wire.open(world.url);
  await wire.enter(world.launchArguments('anna'));
  // The spy still calls the real method and only counts.
  const served = vi.spyOn(world.game.features, 'answer');
  const ask = (times: number) => {
    for (let i = 0; i < times; i++) wire.say(RankCmd.REQ_RANK_INFO, { type: RankID.CP });
  };
  ask(800);
  await wire.hears(RankCmd.RET_RANK_INFO);
  // By the time this other visitor is served, fewer than half of the 800 questions may have been
  // answered; the rest have to wait.
  await statusOf(`${world.url}api/getVer.php`);
  expect(served.mock.calls.length).toBeLessThan(400);
  // more than any client has to say
  ask(2000);
  await wire.closed;
  const { length } = served.mock.calls;
  // Ten round trips give questions that are still queued the time to be served. The count taken at
  // the close must not grow.
  for (let i = 0; i < 10; i++) await statusOf(`${world.url}api/getVer.php`);
  expect(served).toHaveBeenCalledTimes(length);
});

test('whoever asks on without waiting for his answers gets none', async () => {
  const socket = connect(Number(new URL(world.url).port), '127.0.0.1');
  // All hundred questions go out in one write, before any answer can be read.
  socket.write('GET /api/getVer.php HTTP/1.1\r\nHost: a\r\n\r\n'.repeat(100));
  expect(await text(socket).catch(() => '')).toBe('');
});

test('nothing that a client has compressed is inflated', async () => {
  const wire = await Wire.open(world.url);
  // Three million equal letters shrink to a small frame, so its size on the line gives no hint of
  // what it would become. The same wire then enters, so the frame is dropped without ending the
  // line.
  wire.socket.send(frameOf('1.9', { name: 'x'.repeat(3_000_000) }, true));
  await wire.enter(world.launchArguments('anna'));
  expect(log).toEqual(['game: a compressed frame']);
});

test.each<[path: string, question: (account: string) => [query: string, body?: object]]>([
  ['storage', (qid) => ['', { type: 'get', appid: '1', qid }]],
  ['storage', (qid) => ['', { type: 'set', appid: '1', qid, data: { a: 1 } }]],
  ['testpay/getBalance.php', (openid) => ['', { openid }]],
  ['testpay/PayCallback.php', (openid) => ['', { openid, goodsid: 1 }]],
  ['api/SendAccountLogin.php', (account) => [`?account=${account}&serverid=3`]],
  ['api/getInfo/upRoleNameLevel.php', (account) => ['', { account, serverid: 3, rolename: '甲', level: 2, head: '' }]],
])('%s serves an account only at its own address', async (path, question) => {
  const own = world.launchArguments('anna').storageUrl!.replace(/storage$/, '');
  // The address carries the account in base64 without padding: "YW5uYQ" for anna becomes "YmVydA"
  // for bert. The rest stays as it was made for anna.
  const forged = own.replace(btoa('anna').replace(/=+$/, ''), btoa('bert').replace(/=+$/, ''));
  const status = (base: string, account: string) => statusOf(base + path + question(account)[0], question(account)[1]);
  // The name with the prefix "1_" counts as the same account.
  expect([await status(own, 'anna'), await status(own, '1_anna')]).toEqual([200, 200]);
  for (const base of [own, forged, world.url]) expect(await status(base, 'bert')).toBe(403);
});

test('where an account plays is told to nobody else', async () => {
  const [anna, bert] = ['anna', 'bert'].map((name) => world.launchArguments(name).cp_pfAPIHost);
  await ask(`${anna}/SendAccountLogin.php?account=anna&serverid=3`);
  const servers = async (api?: string) =>
    JSON.parse((await ask(`${api}/serverlist.php?type=current&account=anna`)).text);
  // Bert asks for anna's servers at his own address and gets an empty list rather than an error.
  expect([await servers(anna), await servers(bert)]).toMatchObject([{ data: [{ id: 3 }] }, { data: [] }]);
});

test('accounts go by name only for who sits at this machine, and not for the guests of a proxy on it', async () => {
  const strangers: Record<string, string>[] = [
    { origin: 'https://example.com' },
    { origin: 'null' },
    { 'sec-fetch-site': 'cross-site' },
    { host: 'points-here.example.com' },
    { 'x-forwarded-for': '192.168.1.9' },
  ];
  for (const headers of strangers) {
    expect(await statusOf(`${world.url}args.json?username=gm`, '', headers)).toBe(403);
    // With a key instead of a name, the same strangers are let in.
    expect(await statusOf(`${world.url}args.json?key=mine`, '', headers)).toBe(200);
  }
  // so asks a proxy that says nothing of its guests: they are sent to their own machines
  expect(await ask(`${world.url}args.json?username=gm`)).toEqual({ status: 307, text: '' });
  // a browser here follows, and its page may know the world by another name
  expect(await (await fetch(`${world.url}args.json?username=gm`)).json()).toMatchObject({ res: `${world.url}res/` });
  const side = `http://${world.sideDoor!.host}/args.json?username=gm`;
  const origin = world.url.replace('127.0.0.1', 'localhost').slice(0, -1);
  expect(JSON.parse((await ask(side, '', { origin, 'sec-fetch-site': 'cross-site' })).text).noticeHost).toBe(
    `${origin}/`,
  );
  for (const headers of strangers.slice(0, 4)) expect(await statusOf(side, '', headers)).toBe(403);
  // Only the exact name counts, neither a longer one that begins with it nor one with a prefix.
  expect(['gm', 'gmail', '1_gm'].filter(isDeveloper)).toEqual(['gm']);
  const hosted = await createWorld({ hosted: true });
  onTestFinished(hosted.close);
  expect(await statusOf(`${hosted.url}args.json?username=gm`)).toBe(403);
});

test('the login takes no zone, sex or name that may not be', async () => {
  const args = world.launchArguments('anna');
  const wire = await Wire.open(world.url);
  expect(await wire.logIn(args, { zoneidphp: 9999 })).toMatchObject({ nErrorCode: -8 });
  expect(await wire.logIn(args, { szAccount: 'gm' })).toMatchObject({ nErrorCode: -26 });
  await wire.logIn(args);
  // The first and last rows share a name, so 221 can only be due to the sex. The good pair comes
  // last, after the refusals have shown that the line stays open.
  for (const [name, sex, errorcode] of [
    ['守夜人', 77, 221],
    ['官方客服', 1, 246],
    ['小gM', 0, 246],
    ['點灯司食客', 0, 246],
    ['守夜人', 0, 0],
  ] as const) {
    wire.say('1.9', { name, sex });
    expect(await wire.hears('1.10'), name).toMatchObject({ errorcode });
  }
  expect(await statusOf(`${args.cp_pfAPIHost}/SendAccountLogin.php?account=anna&serverid=9999`)).toBe(400);
});

test('an address that cannot be read, or leaves its folder, is that of no file', async () => {
  // In turn: a byte that isn't valid UTF-8, an unfinished escape, a null character, and two ways
  // up and out of the folder, plain and encoded.
  for (const path of ['%ff', '%', 'a%00', '../../package.json', '%2e%2e/%2e%2e/package.json']) {
    expect(await statusOf(`${world.url}res/${path}`), path).toBe(404);
  }
});

test('a file that is still being made is waited for, by the name that it will have', async () => {
  // The file doesn't exist until the world asks for it here, so a 200 shows that the answer has
  // waited.
  const bring = async (file: string) => writeFileSync(join(folder, file), 'twinkle');
  const making = await createWorld({ res: folder, bring });
  expect(await ask(`${making.url}res/a%20star.txt`)).toEqual({ status: 200, text: 'twinkle' });
  // The hooks know nothing of this second world, so the test closes it itself.
  await making.close();
});
