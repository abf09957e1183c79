import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { recordOf, type Services } from './Call.ts';

const banned = readFileSync(resolve(import.meta.dirname, '../../texts/bannedWords.txt'), 'utf8')
  .split(/\r?\n/)
  .filter(Boolean)
  .map((word) => word.toUpperCase());

const BAD = 0;
const GOOD = 1;

/** Whether others may read what a player has written. */
export const texts: Services = {
  '/api/getInfo/getSpeech.php'({ body }) {
    const { content = '' } = recordOf<{ content: string }>(body);
    const upper = content.toUpperCase();
    return { code: 200, data: { status: banned.some((word) => upper.includes(word)) ? BAD : GOOD, content } };
  },
};
