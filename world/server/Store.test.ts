/*
 * Runs a `Store` on real files in a fresh folder for each test; a restart is a `close` followed by
 * another `open` of the same path. Fetching a record already schedules the write, so a test
 * changes it in place and awaits `saved` to have the turn on the disk. Trouble comes from outside:
 * files are written, copied or renamed, or functions of `fs` replaced for a while.
 */
import fs, {
  copyFileSync,
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Store } from './Store.ts';

let folder: string;
let file: string;
let old: string;
let log: string[];
const open = () => Store.open(file, (text) => log.push(text));
/**
 * Fetches anew at each call, because a purse kept from before a write is no longer compared with
 * the save.
 */
const purseOf = (store: Store, id: number) => store.get(`purse.${id}`, () => ({ gold: 10 }));

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'store-'));
  file = join(folder, 'players.db');
  old = join(folder, 'players.json');
  log = [];
});
afterEach(() => rmSync(folder, { recursive: true }));

test('what was changed in place is there after a restart, in one file, and looking writes nothing', async () => {
  const store = await open();
  for (let id = 1; id <= 3001; id++) purseOf(store, id);
  await store.saved();
  purseOf(store, 7).gold -= 3;
  purseOf(store, 8).gold += 3;
  store.set('purse.3001', null);
  await store.saved();
  const { mtimeMs } = statSync(file);
  // Equal JSON yields no changes, so the database isn't touched. Purse 3001 is left out: `get`
  // would begin the forgotten one again, and that is a write.
  for (let id = 1; id <= 3000; id++) purseOf(store, id);
  await store.saved();
  expect(statSync(file).mtimeMs).toBe(mtimeMs);
  store.close();
  expect(readdirSync(folder)).toEqual(['players.db']);
  const next = await open();
  expect([6, 7, 8, 3001].map((id) => next.find(`purse.${id}`))).toEqual([
    { gold: 10 },
    { gold: 7 },
    { gold: 13 },
    undefined,
  ]);
  next.close();
});

test('what is as it always begins takes no room in the save, and is remembered once it has changed', async () => {
  const diaryOf = (store: Store, day: number) => store.draft(`diary.${day}`, () => ({ text: '' }));
  const store = await open();
  for (const day of [1, 2]) diaryOf(store, day);
  // `draft` has noted the fresh record's JSON as what the save holds, so no difference is found
  // and neither day gets a row.
  await store.saved();
  diaryOf(store, 2).text = 'rain';
  await store.saved();
  store.close();
  const next = await open();
  expect([1, 2].map((day) => next.find(`diary.${day}`))).toEqual([undefined, { text: 'rain' }]);
  next.close();
});

test('who changes what he was only to read is caught, and what he sets is saved', async () => {
  const tried = new Store();
  // The purse must exist beforehand: one begun within `reading` goes through `set`, which takes it
  // out of the comparison.
  purseOf(tried, 1);
  expect(() => tried.reading(() => purseOf(tried, 1).gold--)).toThrow('"purse.1" was only to be read');
  const store = await open();
  store.reading(() => store.set('purse.2', { gold: purseOf(store, 1).gold + 1 }));
  await store.saved();
  store.close();
  const next = await open();
  expect(next.find('purse.2')).toEqual({ gold: 11 });
  next.close();
});

test('what nobody has asked for of late is read from the save again', async () => {
  const store = await open();
  const diaryOf = (id: number) => store.get(`diary.${id}`, () => ({ text: '', read: 0 }));
  // Ten texts of 1 million characters and fifteen of 2 million, against a `ROOM` of 12 million:
  // memory is turned over after 10, 16 and 22. The second time drops what the first had moved to
  // `earlier`, and 7 with it.
  for (let id = 0; id < 25; id++) {
    diaryOf(id).text = `${id}`.repeat(1_000_000);
    await store.saved();
  }
  diaryOf(7).read++;
  await store.saved();
  expect([7, 24].map((id) => [diaryOf(id).text.slice(0, 3), diaryOf(id).read])).toEqual([
    ['777', 1],
    ['242', 0],
  ]);
  store.close();
});

test('an older record gets the fields that are new, but nothing back that was spent', async () => {
  writeFileSync(old, JSON.stringify({ 'bag.1': { cells: 0, pet: null, items: [], wealth: {}, daily: { used: 2 } } }));
  const initial = { cells: 200, pet: 'cat', items: [5], wealth: { 1: 100 }, daily: { used: 0, bought: 0 }, seen: [] };
  const store = await open();
  // Only `daily.bought` and `seen` are added. A field that exists counts even as 0 or `null`,
  // lists aren't merged, and the `1` in `wealth` is a number, so it stays spent.
  expect(store.get('bag.1', () => initial)).toEqual({
    cells: 0,
    pet: null,
    items: [],
    wealth: {},
    daily: { used: 2, bought: 0 },
    seen: [],
  });
  store.close();
});

test('players of the former kind of save play on, and it stays beside the new one', async () => {
  // Later lines prevail: `purse.1` ends with 5 and `purse.2` is forgotten. The last line breaks
  // off, so its 6 doesn't count.
  const text = [
    '{"purse.1":{"gold":3,"of":"a \\"{[,"},"purse.2":{"gold":4},"secret":"守夜人","nobody":null}',
    '{"purse.1":{"gold":5,"of":"b"},"purse.2":null}',
    '{"purse.1":{"gold":6},"pur',
  ].join('\n');
  writeFileSync(old, text);
  const store = await open();
  expect(['purse.1', 'purse.2', 'secret'].map((key) => store.find(key))).toEqual([
    { gold: 5, of: 'b' },
    undefined,
    '守夜人',
  ]);
  store.close();
  expect(readFileSync(`${file}.taken-over-1.json`, 'utf8')).toBe(text);
  expect([existsSync(old), log.length]).toEqual([false, 1]);
});

test.each([
  ['is empty', 'players.json', ''],
  ['is cut', 'players.json', '{"purse.1":{"gold":3},"purse.2":{"go'],
  ['holds a list', 'players.json', '[]'],
  ['holds nothing', 'players.json', 'null'],
  [
    'is damaged in the middle',
    'players.json',
    '{"purse.1":{"gold":3}}\n{"purse.1"{"gold":4}}\n{"purse.1":{"gold":5}}\n',
  ],
  ['was set aside', 'players.json.damaged-1', '{"purse.1":{"gold":3}}\n{"pu'],
  ['is empty', 'players.db', ''],
  ['is none', 'players.db', 'a letter'],
  ['has lost its beginning', 'players.db-wal', 'its end'],
])('beside a save that %s (%s) no world begins', async (_, name, text) => {
  writeFileSync(join(folder, name), text);
  // The second try meets whatever the first left behind, and must fail as well.
  for (let times = 0; times < 2; times++) await expect(open()).rejects.toThrow(name);
  expect(readFileSync(join(folder, name), 'utf8')).toBe(text);
});

test('of two worlds with one save the earlier one confirms nothing more', async () => {
  const [first, second] = [await open(), await open()];
  purseOf(first, 1).gold = 1;
  purseOf(second, 1).gold = 2;
  // Opening the second world wrote a turn, so the file's number is past what the first knows. A
  // failed write keeps its changes pending, which is why asking again fails too.
  await expect(first.saved()).rejects.toThrow('taken over');
  await expect(first.saved()).rejects.toThrow('taken over');
  await second.saved();
  for (const store of [first, second]) store.close();
  const next = await open();
  expect(purseOf(next, 1).gold).toBe(2);
  next.close();
});

test('a world confirms nothing more when another copy is put in the place of its save', async () => {
  // After 0 turns the copy has the very number that the store knows, so only the look after the
  // write notices; after 1 the copy is behind, and the look before it does.
  for (const turns of [0, 1]) {
    const store = await open();
    copyFileSync(file, `${file}.copy`);
    for (let turn = 0; turn < turns; turn++) {
      purseOf(store, 1).gold++;
      await store.saved();
    }
    renameSync(`${file}.copy`, file);
    purseOf(store, 1).gold++;
    await expect(store.saved()).rejects.toThrow('replaced');
    store.close();
  }
});

test('on a disk that is nearly full nothing is begun, so the file by itself is whole, and it goes on when there is room', async () => {
  const store = await open();
  const before = readFileSync(file);
  const looking = vi.spyOn(fs, 'statfsSync').mockReturnValue({ blocks: 9000, bavail: 1000, bsize: 4096 } as fs.StatsFs);
  // `Save.ts` imports `statfsSync` by name, and that binding follows the changed `fs` object only
  // after this call. The mock leaves 1000 * 4096 bytes, about 4 MB, below the limit of 16 MiB.
  syncBuiltinESMExports();
  purseOf(store, 1).gold++;
  await expect(store.saved()).rejects.toThrow('its disk is full');
  expect(readFileSync(file)).toEqual(before);
  looking.mockRestore();
  syncBuiltinESMExports();
  purseOf(store, 1).gold++;
  await store.saved();
  store.close();
  const next = await open();
  // The change that failed stayed in memory and was written with the next: 10 + 1 + 1.
  expect(purseOf(next, 1).gold).toBe(12);
  next.close();
});

test('a log is taken in by the save that it belongs to, and by no earlier or later copy', async () => {
  const store = await open();
  const [saves, logs]: Buffer[][] = [[], []];
  let log: Buffer;
  // A finished turn leaves the log empty, so it is copied at each sync, and the last copy stays.
  const syncing = vi.spyOn(fs, 'fsyncSync').mockImplementation(() => {
    log = readFileSync(`${file}-wal`);
  });
  for (const gold of [1, 2, 3]) {
    purseOf(store, 1).gold = gold;
    await store.saved();
    saves.push(readFileSync(file));
    logs.push(log!);
  }
  syncing.mockRestore();
  store.close();
  const find = async (save: Buffer, log: Buffer) => {
    writeFileSync(file, save);
    writeFileSync(`${file}-wal`, log);
    const next = await open().catch(() => undefined);
    if (!next) expect([readFileSync(file), readFileSync(`${file}-wal`)]).toEqual([save, log]);
    const gold = next && purseOf(next, 1).gold;
    next?.close();
    return gold;
  };
  const found: unknown[][] = [[], [], []];
  for (const [i, save] of saves.entries()) for (const log of logs) found[i]!.push(await find(save, log));
  // Rows are saves, columns are logs. A log fits if it ends at the save's own turn or the next: on
  // the first save, the third log would skip a turn.
  expect(found).toEqual([
    [1, 2, undefined],
    [undefined, 2, 3],
    [undefined, undefined, 3],
  ]);
});
