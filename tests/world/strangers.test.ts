/*
 * Puts a world through what strangers might do to it: filling the disk or the log, getting around
 * a freeze, crowding out others. Each test gets a new world with its own save folder, and what it
 * logs is gathered in `log`. Requests name their visitor in the `x-real-ip` header, by which the
 * world counts them. The last test needs no world and drives `Turns` alone.
 */
import { mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs';
import type { IncomingMessage } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import type { Id } from '#game/kyr/netconnection/Id';
import { addRole, roleOf } from '../../world/server/game/roles.ts';
import { Turns } from '../../world/server/game/Turns.ts';
import { createWorld, type World } from '../../world/server/index.ts';
import { Wire } from './Wire.ts';

let folder: string;
let world: World;
let log: string[];

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'save-'));
  log = [];
  const save = join(folder, 'players.db');
  world = await createWorld({ save, hosted: true, visitorHeader: 'x-real-ip', log: (line) => log.push(line) });
});

afterEach(async () => {
  await world.close();
  rmSync(folder, { recursive: true });
});

/**
 * A string goes out as it is, for form data that is already encoded; an object goes out as JSON.
 */
const post = (url: string, body: object | string, visitor = '') =>
  fetch(url, {
    method: 'POST',
    body: typeof body === 'string' ? body : JSON.stringify(body),
    headers: { 'x-real-ip': visitor },
  });

test('an account takes no room on the disk until it has a role, which finds what was kept for it', async () => {
  const ask = async (qid: string, more: object) =>
    post(world.launchArguments(qid).storageUrl!, { appid: '1', qid, ...more });
  // Every file in the folder counts, so data that went to a file beside the database would show as
  // well.
  const sizes = () => readdirSync(folder).map((name) => statSync(join(folder, name)).size);
  const data = { note: 'x'.repeat(1900) };
  await ask('anna', { type: 'get' });
  // Taken after a first request, so that whatever this one writes isn't held against the hundred
  // accounts that follow. Those send 1900 characters each, 190,000 in all, which would show in the
  // sizes.
  const before = sizes();
  for (let i = 0; i < 100; i++) expect((await ask(`b${i}`, { type: 'set', data })).status).toBe(200);
  expect((await ask('anna', { type: 'set', data: { note: 'x'.repeat(3000) } })).status).toBe(400);
  await ask('anna', { type: 'set', data });
  expect(sizes()).toEqual(before);

  await (await Wire.open(world.url)).enter(world.launchArguments('anna'));
  // as every client does then
  await fetch(`${world.launchArguments('anna').cp_pfAPIHost}/SendAccountLogin.php?account=anna&serverid=24`);
  // The key is made of the `appid` and `qid` that were sent: '1' and 'anna'.
  expect(world.store.find('storage.1.anna')).toEqual(data);
  expect(await (await ask('anna', { type: 'get' })).json()).toEqual(data);
});

test('who reports without end is refused, and can neither fill the log nor write lines of its own', async () => {
  // Decoded, the text holds a line break and an escape character. In the log the break is followed
  // by two spaces, so the forged line can't pass for an entry, and the escape has become a space.
  const report = async (visitor: string) =>
    (await post(`${world.url}errorlog`, 'errorInfo=oh%0D%0Aplayer 7 is reported%1B[2J', visitor)).status;
  const answers = [];
  for (let i = 0; i < 60; i++) answers.push(await report('203.0.113.5'));
  // Indexes count from 0: fifty reports are accepted and the 51st is the first to be refused.
  expect(answers.indexOf(429)).toBe(50);
  expect(await report('203.0.113.6')).toBe(200);
  // 51 reports were accepted, 50 from one visitor and one from the other, yet only 30 lines were
  // written.
  expect(log).toHaveLength(30);
  expect(log[0]).toBe('client error: oh\n  player 7 is reported [2J');
});

test('a report says of whom and what, and who is frozen for it stays out, whatever his client asks for', async () => {
  const args = world.launchArguments('anna');
  await (await Wire.open(world.url)).enter(args);
  const { id } = world.game.roles[0]!;
  const report = (account: string, guid: Id) =>
    post(`${world.launchArguments(account).cp_pfAPIHost}/getInfo/getInform.php`, { guid, type: 1, content: '他骂人' });
  // Bert's role is a copy of Anna's with its own id, account and name, so he can report and be
  // reported without a connection.
  addRole(world.store, { ...world.game.roles[0]!, id: 7, account: 'bert', name: '甲某' });
  // who reports without end drowns nobody else
  for (let i = 0; i < 40; i++) await report('anna', 7);
  // Anna's 40 reports leave 30 lines, and this one makes the 31st.
  await report('bert', id);
  expect([log.length, ...log.slice(-2)]).toEqual([
    31,
    '守夜人 reports 甲某 for insults: "他骂人"',
    '甲某 reports 守夜人 for insults: "他骂人"',
  ]);
  roleOf(world.store, id)!.frozen = { blocktype: 1 };
  const wire = await Wire.open(world.url);
  await wire.logIn(args);
  wire.say(LoginCmd.REQ_CREATE_ROLE, { name: '又一个', sex: 1 });
  // The second id comes from the reply to creating another role, so a new role is no way around
  // the freeze. That `ignoreforzen` is sent changes nothing either.
  for (const onlyId of [id, (await wire.hears(LoginCmd.RET_CREATE_ROLE)).dwOnlyId]) {
    wire.say(LoginCmd.REQ_SELECT_ROLE, { onlyId, ignoreforzen: true });
    expect(await wire.hears(LoginCmd.TIP_ACCOUNT_FREEZE)).toEqual({ blocktype: 1, blcokingtime: 0 });
  }
});

test('visitors are told apart by what the proxy says, and nobody answers for those who cannot be', () => {
  const from = (remoteAddress: string, told?: string) =>
    ({ headers: { 'x-real-ip': told }, socket: { remoteAddress } }) as unknown as IncomingMessage;
  // Asks `times` times and gives the answer to one more. The counts stay in `world.visitors`
  // between calls, so the order of the expectations matters: with 0, a false can only come from
  // what an earlier line used up.
  const mayAfter = (times: number, ...address: Parameters<typeof from>) => {
    const may = world.visitors.admit(from(...address));
    for (let i = 0; i < times; i++) may('role');
    return may('role');
  };
  expect(mayAfter(200, '127.0.0.1', '198.51.100.1')).toBe(false);
  // The last entry of the header counts, so this is the visitor whom the line above has exhausted.
  expect(mayAfter(0, '127.0.0.1', 'made up, 198.51.100.1')).toBe(false);
  expect(mayAfter(0, '127.0.0.1', '198.51.100.2')).toBe(true);
  expect(mayAfter(200, '::ffff:198.51.100.3')).toBe(false);
  expect(mayAfter(200, '2001:db8::1')).toBe(false);
  // The first four groups, 2001:db8:0:0, are those of 2001:db8::1, so both count as one visitor.
  // The next address differs in the fourth group and starts afresh.
  expect(mayAfter(0, '2001:db8:0:0:7::2')).toBe(false);
  expect(mayAfter(0, '2001:db8:0:1::1')).toBe(true);
  // A private address without the header may stand for many visitors, so it isn't limited.
  expect(mayAfter(1000, '::ffff:172.17.0.1')).toBe(true);
  // a crowd of one address keeps nobody else waiting
  const seatsOf = (address: string) => new Set(Array.from({ length: 150 }, () => world.visitors.seat(from(address))));
  // 150 requests from one public address share 20 seats, while the private one gets none.
  expect([seatsOf('198.51.100.4').size, [...seatsOf('172.17.0.1')]]).toEqual([20, [undefined]]);
});

test('however many log in without end, a player waits for one of them, and a newcomer for one of each address', async () => {
  const served: string[] = [];
  const turns = new Turns(() => {});
  const asker = (name: string, ...shares: string[]) => ({
    shares,
    waits: true,
    // From the fortieth serving on, whoever is served stops waiting, so the rounds come to an end.
    serve() {
      served.push(name);
      this.waits = served.length < 40;
    },
  });
  for (let i = 0; i < 20; i++) turns.ask(asker('crowd', 'door', 'there'));
  turns.ask(asker('bert', 'door', 'here'));
  turns.ask(asker('anna'));
  await expect.poll(() => served.length).toBeGreaterThan(10);
  // Anna, who has no shares, gets every second turn. The turns between alternate between 'there'
  // and 'here', though twenty askers stand behind the one and only Bert behind the other.
  expect(served.slice(1, 9).join()).toBe('crowd,anna,bert,anna,crowd,anna,bert,anna');
});
