import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';

/** What the world remembers: records by key, kept in memory and, with a file, from one run to the next. */
export class Store {
  private readonly file?: string;
  private readonly records: Record<string, unknown>;
  private timer?: NodeJS.Timeout;

  constructor(file?: string) {
    this.file = file;
    this.records = file && existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
  }

  /** The living record: who changes it calls `changed`. Without one yet, `initial` becomes it. */
  get<Kind>(key: string, initial: () => Kind): Kind {
    this.records[key] ??= initial();
    return this.records[key] as Kind;
  }

  /** Replaces a record. */
  set(key: string, value: unknown): void {
    this.records[key] = value;
    this.changed();
  }

  /** Writes soon, once for many changes. */
  changed(): void {
    if (!this.file || this.timer) return;
    this.timer = setTimeout(() => this.save(), 1000).unref();
  }

  /** Writes now, if anything has changed. A crash on the way leaves the former file whole. */
  save(): void {
    if (!this.file || !this.timer) return;
    clearTimeout(this.timer);
    this.timer = undefined;
    mkdirSync(dirname(this.file), { recursive: true });
    writeFileSync(`${this.file}.new`, JSON.stringify(this.records));
    renameSync(`${this.file}.new`, this.file);
  }
}
