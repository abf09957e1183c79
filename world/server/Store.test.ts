import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { crc32 } from 'node:zlib';
import sqlite from 'node-sqlite3-wasm';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Store } from './Store.ts';

let folder: string;
let file: string;
let old: string;
let log: string[];
const open = () => Store.open(file, (text) => log.push(text));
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
  for (let times = 0; times < 2; times++) await expect(open()).rejects.toThrow(name);
  expect(readFileSync(join(folder, name), 'utf8')).toBe(text);
});

test('of two worlds with one save the earlier one confirms nothing more', async () => {
  const [first, second] = [await open(), await open()];
  purseOf(first, 1).gold = 1;
  purseOf(second, 1).gold = 2;
  await expect(first.saved()).rejects.toThrow('taken over');
  await expect(first.saved()).rejects.toThrow('taken over');
  await second.saved();
  for (const store of [first, second]) store.close();
  const next = await open();
  expect(purseOf(next, 1).gold).toBe(2);
  next.close();
});

/** Lets a save be copied with the log that a world of an earlier version has beside it while it runs. */
function playAsBefore(numbers: number[], copy: (number: number) => void): void {
  const database = new sqlite.Database(file);
  database.exec('PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA wal_autocheckpoint = 0');
  database.exec('PRAGMA user_version = 0');
  for (const number of numbers) {
    const record = Buffer.from(`{"gold":${number}}`);
    database.exec(`PRAGMA wal_checkpoint(TRUNCATE); BEGIN; PRAGMA user_version = ${number}`);
    database.run('INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)', [
      '1',
      'purse.',
      record,
      crc32(record, crc32('purse.1')),
    ]);
    database.exec('COMMIT');
    copy(number);
  }
  database.close();
}

test('a log that was left beside a save is taken in, and one of another day is not', async () => {
  (await open()).close();
  const log = `${file}-wal`;
  const copies = new Map<number, [Buffer, Buffer]>();
  playAsBefore([1, 2, 3], (number) => copies.set(number, [readFileSync(file), readFileSync(log)]));
  const latest = readFileSync(file);
  for (const [number, [database, itsLog]] of copies) {
    writeFileSync(file, database);
    writeFileSync(log, itsLog);
    const store = await open();
    expect(purseOf(store, 1).gold).toBe(number);
    store.close();
  }
  for (const [, itsLog] of copies.values()) {
    writeFileSync(file, latest);
    writeFileSync(log, itsLog);
    await expect(open()).rejects.toThrow('players.db-wal beside it');
    expect([readFileSync(file), readFileSync(log)]).toEqual([latest, itsLog]);
  }
});
