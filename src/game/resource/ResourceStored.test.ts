/*
 * Packs a small word list with zlib and checks that readBannedWords splits it, upper-cases it and
 * drops empty lines.
 */
import { zlibSync } from 'fflate';
import { expect, test } from 'vitest';
import { readBannedWords } from './ResourceStored.ts';

test('banned words come in upper case, and an empty line bans nothing', () => {
  const words = new TextEncoder().encode('abc\r\n\r\nDéf\r\n');
  const file = zlibSync(Uint8Array.from([0, 1, 119, 0, 0, 0, words.length, ...words]));
  expect(readBannedWords(file)).toEqual(['ABC', 'DÉF']);
});
