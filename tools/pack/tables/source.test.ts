/*
 * Writes small worlds of CSV files into temporary folders and reads them back through the table
 * reader, so joining, numbering of texts and refusals are tried on real files. Each test adds
 * feature files to the same two base tables, one of which refers to the other's strings by number.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { writeWhole } from '../writeWhole.ts';
import { checkTables } from './check.ts';
import { namedRows, readTable, strayFiles } from './source.ts';

const STRINGS = 'mydb_String_tbl';
const RESULTS = 'mydb_tishipiaozi_tbl';

/** A world of two tables, and what features add to it. */
function worldWith(added: Record<string, string>): string {
  const root = mkdtempSync(join(tmpdir(), 'tables-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  // The link makes 提示文字 a column of string numbers, so words written there are swapped for a
  // number. An added file of the same name replaces the one here.
  const files = {
    'links.txt': `${RESULTS}: 提示文字 text`,
    [`${STRINGS}.csv`]: '序号|d,内容|s\n1,确定',
    [`${RESULTS}.csv`]: '消息号|s,提示文字|d,提示位置|d\n2.1.0,1,2',
    ...added,
  };
  for (const [file, text] of Object.entries(files)) writeWhole(join(root, 'world/tables', file), text);
  return root;
}

test('features add rows with the columns that they fill, and write their texts out', () => {
  const root = worldWith({
    [`bag/${RESULTS}.csv`]: '消息号,提示文字\n3.1.1,背包已满\n3.1.2,1',
    [`mail/${RESULTS}.csv`]: '消息号|s,提示位置|d,提示文字|d\n8.1.4,1,背包已满\n8.1.5,,没有附件',
  });
  const strings = readTable(root, STRINGS).rows.map(({ cells }) => cells);
  const wordsOf = (id?: string) => strings.find(([key]) => key === id)?.[1];
  expect(namedRows(root, RESULTS).map((row) => [row.消息号, wordsOf(row.提示文字), row.提示位置])).toEqual([
    ['2.1.0', '确定', '2'],
    ['3.1.1', '背包已满', ''],
    ['3.1.2', '确定', ''],
    ['8.1.4', '背包已满', '1'],
    ['8.1.5', '没有附件', ''],
  ]);
  // 背包已满 is written out by both features but gets one number from its words, so it is kept once:
  // 确定 and two new texts.
  expect(strings).toHaveLength(3);
});

test('the same row twice is one row; two rows of one key clash, and both places are named', () => {
  const root = worldWith({
    [`bag/${STRINGS}.csv`]: '序号,内容\n1,确定\n2,取消\n3,出售',
    [`mail/${STRINGS}.csv`]: '序号,内容\n2,取消\n3,领取',
  });
  const clashes = checkTables([readTable(root, STRINGS)], new Map()).filter(({ file }) => file.includes(STRINGS));
  expect(clashes.map(({ message }) => message)).toEqual([
    `world/tables/mail/${STRINGS}.csv:3: 序号: 3 is taken by world/tables/bag/${STRINGS}.csv:4`,
  ]);
});

test('a misspelt file or column is not passed over', () => {
  const root = worldWith({
    'mail/mydb_string.csv': '',
    [`mail/${STRINGS}.csv`]: '序号,内荣\n2,领取',
    [`mail/${RESULTS}.csv`]: '提示文字\n领取',
  });
  expect(strayFiles(root)).toEqual(['world/tables/mail/mydb_string.csv']);
  // This table's own files are joined before those that write out texts, so the bad key column in
  // the other table doesn't get in first.
  expect(() => readTable(root, STRINGS)).toThrow(`mail/${STRINGS}.csv:1: "内荣" is there twice, or no column`);
  expect(() => readTable(root, RESULTS)).toThrow('the first column is the key, "消息号"');
});
