import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';

const WORDS = readFileSync(resolve(import.meta.dirname, '../texts/bannedWords.txt'), 'utf8')
  .toUpperCase()
  .split(/\r?\n/)
  .filter(Boolean);

/** Whether a player's words hold something that others are not to read. */
export function isBanned(text: string): boolean {
  const upper = text.toUpperCase();
  return WORDS.some((word) => upper.includes(word));
}
