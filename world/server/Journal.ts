import {
  closeSync,
  existsSync,
  fdatasyncSync,
  mkdirSync,
  openSync,
  readFileSync,
  renameSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname } from 'node:path';

/** Below this size a file isn't worth writing anew, in bytes. */
const SMALL = 1 << 20;

/** Another world has taken the file: what this one knows counts no more. */
export class LostFile extends Error {}

/**
 * The save file. Each line is a JSON record: the first has all that was known when the file was begun, each further one
 * what one turn has changed. So a change costs its own size, and counts as a whole or not at all. When the changes
 * outweigh the beginning, the file is begun anew.
 */
export class Journal {
  /** Each record as JSON, the way the file has it. */
  readonly texts = new Map<string, string>();
  private readonly file: string;
  /** The file as we left it; unknown after a write that failed. */
  private left?: { ino: number; size: number };
  private limit = SMALL;

  constructor(file: string, log: (text: string) => void) {
    this.file = file;
    if (existsSync(file)) this.read(log);
    this.begin(this.texts);
  }

  /** Returns when the changes are on the disk. Throws when they aren't. */
  write(changes: ReadonlyMap<string, string>): void {
    const { left } = this;
    const found = statSync(this.file, { throwIfNoEntry: false });
    if (left && found && (found.ino !== left.ino || found.size !== left.size)) {
      throw new LostFile(`${this.file} has been taken over, most likely by a world that was started later`);
    }
    this.left = undefined;
    if (left && found && found.size < this.limit) this.left = writeLine(this.file, 'a', changes);
    else this.begin(new Map([...this.texts, ...changes]));
    for (const [key, text] of changes) this.texts.set(key, text);
  }

  private read(log: (text: string) => void): void {
    const lines = readFileSync(this.file, 'utf8').trimEnd().split('\n');
    for (const [at, line] of lines.entries()) {
      const records = recordsOf(line);
      if (!records) {
        const rest = at ? 'goes on with what came before that line' : 'begins anew';
        log(`${this.file} is damaged in line ${at + 1}. It is now ${this.setAside()}, and the world ${rest}.`);
        return;
      }
      for (const [key, record] of Object.entries(records)) this.texts.set(key, JSON.stringify(record));
    }
  }

  private setAside(): string {
    for (let number = 1; ; number++) {
      const aside = `${this.file}.damaged-${number}`;
      if (existsSync(aside)) continue;
      renameSync(this.file, aside);
      return aside;
    }
  }

  /** A crash on the way leaves the former file whole. */
  private begin(texts: ReadonlyMap<string, string>): void {
    mkdirSync(dirname(this.file), { recursive: true });
    const written = writeLine(`${this.file}.new`, 'w', texts);
    renameSync(`${this.file}.new`, this.file);
    this.left = written;
    this.limit = Math.max(SMALL, written.size * 2);
  }
}

function recordsOf(line: string): object | undefined {
  try {
    const records = JSON.parse(line);
    return typeof records === 'object' && records && !Array.isArray(records) ? records : undefined;
  } catch {
    return undefined;
  }
}

function writeLine(file: string, mode: 'a' | 'w', texts: ReadonlyMap<string, string>) {
  const fields = Array.from(texts, ([key, text]) => `${JSON.stringify(key)}:${text}`);
  // it holds the key of all signs: nobody else on this machine has to read it
  const handle = openSync(file, mode, 0o600);
  try {
    writeFileSync(handle, `{${fields.join(',')}}\n`);
    fdatasyncSync(handle);
  } finally {
    closeSync(handle);
  }
  return statSync(file);
}
