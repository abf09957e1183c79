/*
 * Turns a word list into one zlib-compressed resource, in which name and text each follow their
 * big-endian byte length.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { zlibSync } from 'fflate';
import type { PackStep } from './step.ts';
import { writeWhole } from './writeWhole.ts';

const WORDS = 'world/texts/bannedWords.txt';

/** Packs the words that no player may write into "template/bannedWords": a name, then the words, one a line. */
export const step: PackStep = {
  name: 'texts',
  inputs: [WORDS],

  async run({ root, res, log }) {
    // Empty lines are dropped, so a newline at the end yields no empty word.
    const words = readFileSync(join(root, WORDS), 'utf8').split(/\r?\n/).filter(Boolean);
    const name = Buffer.from('bannedWords');
    const text = Buffer.from(words.join('\r\n'));
    // With the 11 bytes of the name, the text's length stands at 13 and the text at 17.
    const file = Buffer.alloc(2 + name.length + 4 + text.length);
    file.writeUInt16BE(name.length);
    name.copy(file, 2);
    file.writeInt32BE(text.length, 2 + name.length);
    text.copy(file, 6 + name.length);
    writeWhole(join(res, 'template/bannedWords'), zlibSync(file, { level: 9 }));
    log(`texts: ${words.length} banned words`);
  },
};
