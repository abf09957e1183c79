import {
  closeSync,
  existsSync,
  fsyncSync,
  openSync,
  readSync,
  renameSync,
  rmSync,
  statfsSync,
  statSync,
} from 'node:fs';
import { basename, dirname } from 'node:path';
import sqlite, { type Database } from 'node-sqlite3-wasm';
import { oldOf, readOldSave, setOldAside } from './oldSave.ts';
import { needWhole, PUT, partsOf, type Row, rowOf, TABLE, textOf } from './Row.ts';

/** A disk with less room than this is called full, in bytes. No turn takes as much. */
const HARDLY_ANY = 16 << 20;
/** Where a database has its `user_version`, which is the number of its last turn. */
const VERSION_AT = 60;

/**
 * The save: a database with a row for each record, of which those are read that somebody asks for. A turn is written as a
 * whole or not at all, and is in this one file when `write` returns. On its way there it stands in a second file, the log,
 * which is empty in between: only a world that is killed at that moment leaves something in it, for the next one to take in.
 *
 * All of it is checked when it is opened, and left as it is if anything is amiss: so a world never plays on without something
 * that it had confirmed.
 */
export class Save {
  private readonly database: Database;
  /** The numbers of the last turn, and of the last one that is in the file for certain: there may be no room for another. */
  private turn: number;
  private taken: number;

  constructor(
    private readonly file: string,
    log: (text: string) => void,
  ) {
    const folder = dirname(file);
    try {
      if (!existsSync(file)) begin(file, log);
      if (existsSync(oldOf(file))) {
        throw new Error(`${basename(oldOf(file))} lies beside it, with players of its own. Move one of the two away`);
      }
      // whoever left it is gone, or has lost the file to us
      rmSync(`${file}.lock`, { recursive: true, force: true });
      this.database = new sqlite.Database(file);
      this.database.exec('PRAGMA locking_mode = EXCLUSIVE');
      this.taken = turnIn(file);
      this.turn = (this.database.get('PRAGMA user_version') as { user_version: number }).user_version;
      // SQLite would take in any log that lies there, also one of another day
      if (this.turn !== this.taken && this.turn !== this.taken + 1) {
        throw new Error(`${basename(file)}-wal beside it belongs to an earlier or a later copy. Move that away`);
      }
      this.database.exec('SELECT 1 FROM records LIMIT 1; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL');
      this.check();
      // who can't write must hear it now, and not when somebody plays
      this.writeTurn(() => {});
    } catch (error) {
      throw new Error(`The players in ${file} can't be opened: ${reasonOf(error, folder)}.`);
    }
  }

  /** Another world has written there, or another file or none is there by now: what this one knows counts no more. */
  get isLost(): boolean {
    return !existsSync(this.file) || ![this.turn, this.taken].includes(turnIn(this.file));
  }

  /** A record as JSON. */
  find(key: string): string | undefined {
    const row = this.database.get('SELECT * FROM records WHERE owner = ? AND kind = ?', partsOf(key));
    return row ? textOf(row as unknown as Row) : undefined;
  }

  /** All records of some kinds, the oldest first: their ids are numbers that grow. */
  every(kinds: readonly string[]): [key: string, text: string][] {
    const places = kinds.map(() => '?').join();
    const rows = this.database.all(`SELECT * FROM records WHERE kind IN (${places}) ORDER BY length(owner), owner`, [
      ...kinds,
    ]) as unknown as Row[];
    return rows.map((row) => [row.kind + row.owner, textOf(row)]);
  }

  /** Returns when the changes are on the disk, "null" for a record that is forgotten. Throws when they aren't. */
  write(changes: ReadonlyMap<string, string>): void {
    this.needOwn();
    try {
      this.writeTurn(() => {
        for (const [key, text] of changes) {
          if (text === 'null') this.database.run('DELETE FROM records WHERE owner = ? AND kind = ?', partsOf(key));
          else this.database.run(PUT, rowOf(key, text));
        }
      });
    } catch (error) {
      throw new Error(`${this.file}: ${reasonOf(error, dirname(this.file))}`);
    }
    // what was written has gone with a file that was moved away
    this.needOwn();
  }

  close(): void {
    if (!this.isLost) this.database.close();
  }

  private needOwn(): void {
    if (!this.isLost) return;
    throw new Error(`${this.file} is gone, was replaced, or has been taken over by another world`);
  }

  private writeTurn(write: () => void): void {
    // a turn that comes half way into the file leaves it damaged for whoever moves it to a larger disk, without its log
    if (isFull(dirname(this.file))) throw new Error('nothing is written');
    // the last one may have found no room
    this.takeLogIn();
    const turn = this.turn + 1;
    try {
      this.database.exec(`BEGIN; PRAGMA user_version = ${turn}`);
      write();
      this.database.exec('COMMIT');
    } catch (error) {
      if (this.database.inTransaction) this.database.exec('ROLLBACK');
      throw error;
    }
    this.turn = turn;
    this.takeLogIn();
  }

  /** Returns when all of it is in the file, and on the disk. */
  private takeLogIn(): void {
    this.database.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    this.taken = this.turn;
  }

  private check(): void {
    const reading = this.database.prepare('SELECT * FROM records');
    for (const row of reading.iterate()) needWhole(row as unknown as Row);
    reading.finalize();
    const { quick_check: found } = this.database.get('PRAGMA quick_check(1)') as { quick_check: string };
    if (found !== 'ok') throw new Error(`malformed: ${found}`);
  }
}

/** The last turn that stands in the database itself. */
function turnIn(file: string): number {
  const bytes = Buffer.alloc(4);
  const handle = openSync(file, 'r');
  readSync(handle, bytes, 0, bytes.length, VERSION_AT);
  closeSync(handle);
  return bytes.readInt32BE();
}

/** Makes a save with the players of the former kind, if there are any. Whatever happens on the way, it is there whole or not at all. */
function begin(file: string, log: (text: string) => void): void {
  const draft = `${file}.new`;
  if (statSync(`${file}-wal`, { throwIfNoEntry: false })?.size) {
    throw new Error(`only ${basename(file)}-wal is left of it. Put back a copy, or remove that too, to begin anew`);
  }
  for (const rest of [draft, `${draft}.lock`]) rmSync(rest, { recursive: true, force: true });
  const database = new sqlite.Database(draft);
  try {
    database.exec(`PRAGMA page_size = 8192; PRAGMA journal_mode = OFF; BEGIN; ${TABLE}`);
    for (const [key, record] of readOldSave(oldOf(file))) database.run(PUT, rowOf(key, JSON.stringify(record)));
    database.exec("DELETE FROM records WHERE record = CAST('null' AS BLOB); COMMIT");
  } finally {
    database.close();
  }
  renameSync(draft, file);
  setOldAside(file, log);
  syncFolder(dirname(file));
}

/** Returns when it is on the disk which files a folder has. */
function syncFolder(folder: string): void {
  // nobody can open one there
  if (process.platform === 'win32') return;
  const handle = openSync(folder, 'r');
  fsyncSync(handle);
  closeSync(handle);
}

/** SQLite itself doesn't say why the disk hasn't taken something, nor what to do. */
function reasonOf(error: unknown, folder: string): string {
  const text = error instanceof Error ? error.message : String(error);
  if (/malformed|not a database|no such table/.test(text)) return `it is damaged (${text}). Put back a copy`;
  return isFull(folder) ? `${text}, since its disk is full. Make room there` : text;
}

function isFull(folder: string): boolean {
  const { blocks, bavail, bsize } = statfsSync(folder);
  // some network disks don't tell
  return blocks > 0 && bavail * bsize < HARDLY_ANY;
}
