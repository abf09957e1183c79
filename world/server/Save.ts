import {
  closeSync,
  existsSync,
  fsyncSync,
  mkdirSync,
  openSync,
  readFileSync,
  readSync,
  renameSync,
  rmSync,
  statfsSync,
  statSync,
} from 'node:fs';
import { basename, dirname, extname } from 'node:path';
import { crc32, deflateRawSync, inflateRawSync } from 'node:zlib';
import sqlite, { type Database, type Statement } from 'node-sqlite3-wasm';
import { readOldSave } from './oldSave.ts';

/** A disk with less room than this is called full, in bytes. */
const HARDLY_ANY = 1 << 20;
/** How many damaged records are named. */
const NAMED = 5;
/** When the log is so long, it is taken in, in bytes. */
const LONG = 8 << 20;
/** Where a database keeps its `user_version`, and what a log is made of: pages, each behind a head that tells whether it ends a turn. */
const VERSION_AT = 60;
const Frame = { FIRST: 32, HEAD: 24, ENDS_TURN: 4 } as const;

/** `owner` comes first, since who plays changes many records of his at once. `sum` tells whether the disk has kept the others. */
const TABLE = `CREATE TABLE records (
  owner TEXT NOT NULL, kind TEXT NOT NULL, record BLOB NOT NULL, sum INTEGER NOT NULL, PRIMARY KEY (owner, kind)
) WITHOUT ROWID`;
const PUT = 'INSERT OR REPLACE INTO records (owner, kind, record, sum) VALUES (?, ?, ?, ?)';

interface Row {
  owner: string;
  kind: string;
  record: Uint8Array;
  sum: number;
}

/** The key "card.17" has the kind "card." and the owner "17". */
function partsOf(key: string): [owner: string, kind: string] {
  const start = key.lastIndexOf('.') + 1;
  return [key.slice(start), key.slice(0, start)];
}

const sumOf = (owner: string, kind: string, record: Uint8Array) => crc32(record, crc32(`${kind}${owner}`));

/** A record is its JSON; a longer one is packed, behind a sign that no JSON begins with: so all is read in a fifth of the time. */
const [LONG_TEXT, PACKED] = [2000, 0];

function pack(text: string): Uint8Array {
  const plain = Buffer.from(text);
  return plain.length < LONG_TEXT ? plain : Buffer.concat([Buffer.of(PACKED), deflateRawSync(plain, { level: 1 })]);
}

function unpack({ buffer, byteOffset, length }: Uint8Array): string {
  const record = Buffer.from(buffer, byteOffset, length);
  return (record[0] === PACKED ? inflateRawSync(record.subarray(1)) : record).toString();
}

function rowOf(key: string, text: string): [string, string, Uint8Array, number] {
  const [[owner, kind], record] = [partsOf(key), pack(text)];
  return [owner, kind, record, sumOf(owner, kind, record)];
}

/**
 * The save: a database with a row for each record, of which those are read that somebody asks for. A turn is written as a
 * whole or not at all, and is on the disk when `write` returns. It stands in a second file, the log, until that is taken in.
 *
 * All of it is checked when it is opened, and left as it is if anything is amiss: so a world never plays on without something
 * that it had confirmed.
 */
export class Save {
  private readonly database: Database;
  private readonly finding: Statement;
  private readonly putting: Statement;
  private readonly dropping: Statement;
  /** By what the disk knows our files: should another one lie there, or none, nobody would find what we write. */
  private readonly marks: string;
  /** How often the log was begun. The first turn in it takes this along, and so tells to which database it belongs. */
  private logs = 0;
  /** The next turn begins another one: it is long, or a turn has failed in it. */
  private isLogDone = true;

  /** `each` is told of every record that there is. */
  constructor(
    private readonly file: string,
    log: (text: string) => void,
    each: (key: string, readText: () => string) => void = () => {},
  ) {
    const folder = dirname(file);
    try {
      mkdirSync(folder, { recursive: true });
      if (!existsSync(file)) begin(file);
      // whoever left it is gone, or has lost the file to us
      rmSync(`${file}.lock`, { recursive: true, force: true });
      this.database = new sqlite.Database(file, { fileMustExist: true });
      this.database.exec('PRAGMA locking_mode = EXCLUSIVE; PRAGMA cache_size = -16000; PRAGMA wal_autocheckpoint = 0');
      this.checkLog();
      // one that was mended by hand has none; and an empty file is no save to begin one in
      this.database.exec('SELECT 1 FROM records LIMIT 1; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL');
      this.check(each);
      // who can't write must hear it now, and not when somebody plays
      this.writeTurn(() => {});
      sync(folder);
      setOldAside(file, log);
      this.finding = this.database.prepare('SELECT * FROM records WHERE owner = ? AND kind = ?');
      this.putting = this.database.prepare(PUT);
      this.dropping = this.database.prepare('DELETE FROM records WHERE owner = ? AND kind = ?');
    } catch (error) {
      throw new Error(`The players in ${file} can't be opened: ${reasonOf(error, folder)}.`);
    }
    this.marks = this.look();
  }

  /** Another world has taken the file: what this one knows counts no more. */
  get isLost(): boolean {
    return this.look() !== this.marks;
  }

  /** A record as JSON. */
  find(key: string): string | undefined {
    const [row] = this.finding.all(partsOf(key)) as unknown as Row[];
    if (!row) return undefined;
    if (isDamaged(row)) throw new Error(`${this.file} is damaged: "${key}" can't be read`);
    return unpack(row.record);
  }

  *keys(): Generator<string> {
    const rows = this.database.all('SELECT owner, kind FROM records') as unknown as Row[];
    for (const { owner, kind } of rows) yield kind + owner;
  }

  /** Returns when the changes are on the disk, "null" for a record that is forgotten. Throws when they aren't. */
  write(changes: ReadonlyMap<string, string>): void {
    if (this.isLost) {
      throw new Error(`${this.file} has been taken over, most likely by a world that was started later`);
    }
    try {
      this.writeTurn(() => {
        for (const [key, text] of changes) {
          if (text === 'null') this.dropping.run(partsOf(key));
          else this.putting.run(rowOf(key, text));
        }
      });
    } catch (error) {
      throw new Error(`${this.file}: ${reasonOf(error, dirname(this.file))}`);
    }
  }

  /** Leaves everything in one file. */
  close(): void {
    if (this.isLost) return;
    for (const statement of [this.finding, this.putting, this.dropping]) statement.finalize();
    this.database.close();
  }

  private get log(): string {
    return `${this.file}-wal`;
  }

  private writeTurn(write: () => void): void {
    const isFirst = this.isLogDone;
    if (isFirst) this.takeLogIn();
    this.isLogDone = true;
    try {
      this.database.exec(isFirst ? `BEGIN; PRAGMA user_version = ${this.logs + 1}` : 'BEGIN');
      write();
      this.database.exec('COMMIT');
    } catch (error) {
      if (this.database.inTransaction) this.database.exec('ROLLBACK');
      throw error;
    }
    if (isFirst) this.logs++;
    this.isLogDone = statSync(this.log).size > LONG;
  }

  private takeLogIn(): void {
    const { busy } = this.database.get('PRAGMA wal_checkpoint(TRUNCATE)') as { busy: number };
    if (busy) throw new Error('its log is held by somebody');
    // or a power cut could mix the former log with the next one
    if (existsSync(this.log)) sync(this.log);
  }

  /**
   * SQLite takes the log up to the first thing in it that is damaged, and says nothing of the rest. After a crash that is at
   * most the turn that was being written.
   */
  private checkLog(): void {
    const header = Buffer.alloc(100);
    const handle = openSync(this.file, 'r');
    readSync(handle, header, 0, header.length, 0);
    closeSync(handle);
    const { user_version: logs } = this.database.get('PRAGMA user_version') as { user_version: number };
    this.logs = logs;
    if (!existsSync(this.log)) return;
    const taken = header.readUInt32BE(VERSION_AT);
    if (logs !== taken && logs !== taken + 1)
      throw new Error(`${basename(this.log)} belongs to a later or an earlier copy of it`);
    const { log: good } = this.database.get('PRAGMA wal_checkpoint(NOOP)') as { log: number };
    const { page_size: page } = this.database.get('PRAGMA page_size') as { page_size: number };
    const bytes = readFileSync(this.log);
    const [frame, end] = [Frame.HEAD + page, Frame.FIRST + good * (Frame.HEAD + page)];
    let turns = 0;
    let last = good && bytes.readUInt32BE(end - frame);
    for (let at = end; at + Frame.HEAD <= bytes.length; at += frame) {
      const written = bytes.readUInt32BE(at);
      // what has ended a turn is followed by a copy, to fill up the disk's sector
      const isCopy = written === last;
      last = 0;
      if (isCopy || !bytes.readUInt32BE(at + Frame.ENDS_TURN)) continue;
      turns++;
      last = written;
    }
    if (turns > 1) throw new Error(`${basename(this.log)} is damaged`);
  }

  private check(each: (key: string, readText: () => string) => void): void {
    const damaged: string[] = [];
    const reading = this.database.prepare('SELECT * FROM records');
    for (const row of reading.iterate() as IterableIterator<unknown> as IterableIterator<Row>) {
      const key = row.kind + row.owner;
      if (isDamaged(row)) damaged.push(key);
      else each(key, () => unpack(row.record));
    }
    reading.finalize();
    if (damaged.length) {
      const more = damaged.length > NAMED ? ` and ${damaged.length - NAMED} more` : '';
      throw new Error(`it is damaged in ${damaged.slice(0, NAMED).join(', ')}${more}`);
    }
    const { quick_check: found } = this.database.get('PRAGMA quick_check(1)') as { quick_check: string };
    if (found !== 'ok') throw new Error(`it is damaged: ${found}`);
  }

  private look(): string {
    return ['', '-wal', '.lock']
      .map((part) => statSync(this.file + part, { throwIfNoEntry: false }))
      .map((found) => `${found?.ino} ${found?.birthtimeMs}`)
      .join();
  }
}

const isDamaged = ({ owner, kind, record, sum }: Row) => sumOf(owner, kind, record) !== sum;

/** Makes a save with the players of the former kind, if there are any. Whatever happens on the way, it is there whole or not at all. */
function begin(file: string): void {
  const draft = `${file}.new`;
  if (existsSync(`${file}-wal`))
    throw new Error(`only ${basename(file)}-wal is left of them, without ${basename(file)}`);
  for (const rest of [draft, `${draft}.lock`]) rmSync(rest, { recursive: true, force: true });
  const database = new sqlite.Database(draft);
  try {
    database.exec(`PRAGMA page_size = 8192; PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF; BEGIN; ${TABLE}`);
    const putting = database.prepare(PUT);
    for (const [key, record] of readOldSave(oldOf(file))) putting.run(rowOf(key, JSON.stringify(record)));
    putting.finalize();
    database.exec("DELETE FROM records WHERE record = CAST('null' AS BLOB); COMMIT; PRAGMA journal_mode = WAL");
  } finally {
    database.close();
  }
  sync(draft);
  renameSync(draft, file);
  sync(dirname(file));
}

/** Where the players were before there were databases. */
const oldOf = (file: string) => `${file.slice(0, -extname(file).length)}.json`;

/** It stays beside the save, by a name that tells what has become of it. */
function setOldAside(file: string, log: (text: string) => void): void {
  const old = oldOf(file);
  if (!existsSync(old)) return;
  let number = 1;
  while (existsSync(`${file}.taken-over-${number}.json`)) number++;
  renameSync(old, `${file}.taken-over-${number}.json`);
  log(`Players are kept in ${file} from now on. ${old} is now ${basename(file)}.taken-over-${number}.json.`);
}

/** Returns when a file, or which files a folder has, is on the disk. */
function sync(path: string): void {
  const isFolder = statSync(path).isDirectory();
  // folders can't be opened there
  if (isFolder && process.platform === 'win32') return;
  const handle = openSync(path, isFolder ? 'r' : 'r+');
  try {
    fsyncSync(handle);
  } finally {
    closeSync(handle);
  }
}

/** SQLite itself doesn't say why the disk hasn't taken something. */
function reasonOf(error: unknown, folder: string): string {
  const { bavail, bsize } = statfsSync(folder);
  const isFull = bavail * bsize < HARDLY_ANY;
  return `${error instanceof Error ? error.message : error}${isFull ? ', since its disk is full' : ''}`;
}
