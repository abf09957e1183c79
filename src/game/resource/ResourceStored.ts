import { readPackedText } from './readPackedText.ts';

/** What the preloading has brought and others look up. */
export class ResourceStored {
  /** Words that no player may write, in upper case. */
  static bannedWords: readonly string[] = [];
}

/** The words of the file "template/bannedWords", one a line. */
export function readBannedWords(file: Uint8Array): string[] {
  return readPackedText(file)
    .toUpperCase()
    .split(/\r?\n/)
    .filter((word) => word);
}
