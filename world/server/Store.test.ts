import { appendFileSync, mkdirSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Store } from './Store.ts';

let folder: string;
let file: string;
let log: string[];
const open = () => new Store(file, (text) => log.push(text));
const purseOf = (store: Store, id: number) => store.get(`purse.${id}`, () => ({ gold: 10 }));

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'store-'));
  file = join(folder, 'players.json');
  log = [];
});
afterEach(() => rmSync(folder, { recursive: true }));

test('a change in place writes that record and no other, and looking writes nothing', async () => {
  const store = open();
  for (let id = 1; id <= 3000; id++) purseOf(store, id);
  await store.saved();
  const before = statSync(file).size;
  purseOf(store, 7).gold -= 3;
  purseOf(store, 8).gold += 3;
  purseOf(store, 9);
  await store.saved();
  purseOf(store, 7);
  await store.saved();
  expect(readFileSync(file, 'utf8').slice(before)).toBe('{"purse.7":{"gold":7},"purse.8":{"gold":13}}\n');
  expect(open().every('purse').slice(5, 9)).toEqual([{ gold: 10 }, { gold: 7 }, { gold: 13 }, { gold: 10 }]);
});

test('the file does not grow with the time that is played', async () => {
  const store = open();
  purseOf(store, 1).gold = 4;
  for (let turn = 0; turn < 30; turn++) {
    store.set('diary', { turn, text: 'x'.repeat(200_000) });
    await store.saved();
  }
  expect(statSync(file).size).toBeLessThan(1_500_000);
  const next = open();
  expect([next.find('diary'), purseOf(next, 1)]).toMatchObject([{ turn: 29 }, { gold: 4 }]);
});

test('an older record gets the fields that are new, but nothing back that was spent', () => {
  writeFileSync(file, JSON.stringify({ 'bag.1': { cells: 0, pet: null, items: [], wealth: {}, daily: { used: 2 } } }));
  const initial = { cells: 200, pet: 'cat', items: [5], wealth: { 1: 100 }, daily: { used: 0, bought: 0 }, seen: [] };
  expect(open().get('bag.1', () => initial)).toEqual({
    cells: 0,
    pet: null,
    items: [],
    wealth: {},
    daily: { used: 2, bought: 0 },
    seen: [],
  });
});

test.each([
  ['is empty', '', 10],
  ['is cut', '{"purse.1":{"gold":3},"purse.2":{"go', 10],
  ['holds a list', '[]', 10],
  ['holds nothing', 'null', 10],
  ['ends in the middle of a turn', '{"purse.1":{"gold":3}}\n{"purse.1":{"gold":4}}\n{"purse.1":{"gold":5},"pu', 4],
])('a file that %s is named and set aside, and the world saves again', async (_, text, gold) => {
  writeFileSync(`${file}.damaged-1`, 'an earlier one');
  writeFileSync(file, text);
  const store = open();
  expect(log).toEqual([expect.stringContaining(`${file}.damaged-2`)]);
  expect(purseOf(store, 1).gold++).toBe(gold);
  await store.saved();
  expect(purseOf(open(), 1).gold).toBe(gold + 1);
  expect([1, 2].map((number) => readFileSync(`${file}.damaged-${number}`, 'utf8'))).toEqual(['an earlier one', text]);
});

test('what could not be written is not called saved, and follows once the disk takes it', async () => {
  const store = open();
  rmSync(file);
  mkdirSync(`${file}.new`);
  purseOf(store, 1).gold = 3;
  await expect(store.saved()).rejects.toThrow();
  rmSync(`${file}.new`, { recursive: true });
  appendFileSync(file, '{"half a');
  await store.saved();
  expect(purseOf(open(), 1).gold).toBe(3);
});

test('of two worlds with one file the earlier one confirms nothing more', async () => {
  const [first, second] = [open(), open()];
  purseOf(first, 1).gold = 1;
  purseOf(second, 1).gold = 2;
  await expect(first.saved()).rejects.toThrow('taken over');
  await expect(first.saved()).rejects.toThrow('taken over');
  expect(purseOf(open(), 1).gold).toBe(2);
});
