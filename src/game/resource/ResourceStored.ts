import { PackReader } from './pattern/PackReader.ts';
import { unpack } from './pattern/unpack.ts';

/** What the preloading has brought and others look up. */
export class ResourceStored {
  /** Words that no player may write, in upper case. */
  static bannedWords: readonly string[] = [];
}

/** The words of the file "template/bannedWords", one a line. */
export function readBannedWords(file: Uint8Array): string[] {
  const reader = new PackReader(unpack(file));
  reader.utf();
  return reader
    .longText()
    .toUpperCase()
    .split(/\r?\n/)
    .filter((word) => word);
}
