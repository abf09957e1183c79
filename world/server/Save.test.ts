import fs from 'node:fs';
import { syncBuiltinESMExports } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { Chance } from './game/kit/Chance.ts';
import { Store } from './Store.ts';

/** So many courses of misfortune are tried; more with `FAULTS=2000`. */
const SEEDS = Number(process.env.FAULTS ?? 30);

type Change = { size: number } | { at: number; bytes: Buffer };

const real = { ...fs };

/** Writes past the disk that fails. */
function put(path: string, bytes: Buffer): void {
  const handle = real.openSync(path, 'w');
  real.writeSync(handle, bytes);
  real.closeSync(handle);
}

/** What lies in one folder, on a disk on which anything may go wrong. */
class Disk {
  readonly folder = real.mkdtempSync(join(tmpdir(), 'disk-'));
  readonly file = join(this.folder, 'players.db');
  /** By how much its files may still grow. */
  room = Number.POSITIVE_INFINITY;
  /** After so many more changes the process is dead. */
  life = Number.POSITIVE_INFINITY;
  private readonly paths = new Map<number, string>();
  /** What has happened to a file since it was last brought to safety, and what it was then. */
  private readonly unsafe = new Map<string, { before: Buffer; changes: Change[] }>();

  constructor(private readonly chance: Chance) {
    vi.spyOn(fs, 'openSync').mockImplementation((path, ...rest) => {
      const handle = real.openSync(path, ...rest);
      if (String(path).startsWith(this.folder)) this.paths.set(handle, String(path));
      else this.paths.delete(handle);
      return handle;
    });
    vi.spyOn(fs, 'writeSync').mockImplementation(((...args: Parameters<typeof write>) =>
      (this.paths.has(args[0]) ? write : real.writeSync)(...args)) as typeof fs.writeSync);
    const write = (handle: number, from: Buffer, start: number, length: number, at: number): number => {
      const growth = Math.max(0, at + length - real.fstatSync(handle).size);
      const isWhole = this.lives() && growth <= this.room;
      // a dead process writes nothing, but its last write may have come half way
      const written = isWhole ? length : this.life < -1 ? 0 : this.chance.between(0, Math.min(length - 1, this.room));
      this.room -= Math.min(growth, this.room);
      this.note(handle, { at, bytes: Buffer.from(from.subarray(start, start + written)) });
      return real.writeSync(handle, from, start, written, at);
    };
    vi.spyOn(fs, 'closeSync').mockImplementation((handle) => {
      this.paths.delete(handle);
      real.closeSync(handle);
    });
    vi.spyOn(fs, 'ftruncateSync').mockImplementation((handle, size) => {
      this.mustLive();
      this.note(handle, { size: size! });
      real.ftruncateSync(handle, size);
    });
    vi.spyOn(fs, 'fsyncSync').mockImplementation((handle) => {
      this.mustLive();
      this.unsafe.delete(this.paths.get(handle)!);
    });
    for (const change of ['unlinkSync', 'renameSync'] as const) {
      vi.spyOn(fs, change).mockImplementation((...paths: [fs.PathLike, fs.PathLike?]) => {
        this.mustLive();
        (real[change] as (...all: unknown[]) => void)(...paths);
      });
    }
    syncBuiltinESMExports();
  }

  /** Starts the machine anew. When the power was gone, only what was safe is certain to be there. */
  restart(hadPower: boolean): void {
    for (const [path, { before, changes }] of hadPower ? [] : this.unsafe) {
      let bytes = before;
      for (const change of changes) {
        const isLost = this.chance.happens(0.3);
        // a disk keeps the order in which files become longer and shorter
        if ('size' in change && isLost) break;
        if ('size' in change) bytes = Buffer.concat([bytes, Buffer.alloc(change.size)]).subarray(0, change.size);
        else if (!isLost) {
          const size = Math.max(bytes.length, change.at + change.bytes.length);
          bytes = Buffer.concat([bytes, Buffer.alloc(size - bytes.length)]);
          change.bytes.copy(bytes, change.at);
        }
      }
      if (real.existsSync(path)) put(path, bytes);
    }
    this.unsafe.clear();
    // the files of a dead process are closed
    for (const handle of this.paths.keys()) real.closeSync(handle);
    this.paths.clear();
    this.life = Number.POSITIVE_INFINITY;
    this.room = Number.POSITIVE_INFINITY;
  }

  /** Some bytes of one of the files become others. */
  damage(): void {
    const names = real.readdirSync(this.folder).filter((name) => /(db|-wal|json)$/.test(name));
    if (!names.length) return;
    const path = join(this.folder, this.chance.pick(names));
    const bytes = real.readFileSync(path);
    if (!bytes.length) return;
    const at = this.chance.between(0, bytes.length - 1);
    const length = this.chance.pick([1, 1, 4096]);
    for (const [i, byte] of bytes.subarray(at, at + length).entries())
      bytes[at + i] = byte ^ this.chance.between(1, 255);
    put(path, bytes);
  }

  private lives(): boolean {
    return this.life-- > 0;
  }

  private mustLive(): void {
    if (!this.lives()) throw new Error('the process is dead');
  }

  private note(handle: number, change: Change): void {
    const path = this.paths.get(handle)!;
    if (!this.unsafe.has(path)) this.unsafe.set(path, { before: real.readFileSync(path), changes: [] });
    this.unsafe.get(path)!.changes.push(change);
  }
}

afterEach(() => {
  vi.restoreAllMocks();
  syncBuiltinESMExports();
});

const KEYS = Array.from({ length: 30 }, (_, i) => `${['card', 'bag', 'roles'][i % 3]}.${i >> 2}`);
const stateOf = (store: Store) => JSON.stringify(KEYS.map((key) => store.find(key) ?? null));

test.each(Array.from({ length: SEEDS }, (_, seed) => [seed]))(
  'misfortune %i loses nothing that was confirmed',
  async (seed) => {
    const chance = new Chance('misfortune', seed);
    const disk = new Disk(chance);
    /** What a world may find: what was last confirmed, or what was written since. */
    let possible = [JSON.stringify(KEYS.map(() => null))];
    /** What was confirmed before that. */
    let earlier = possible[0]!;
    let wasDamaged = false;
    for (let run = 0; run < 6 && !wasDamaged; run++) {
      if (chance.happens(0.3)) disk.room = chance.between(0, 300_000);
      if (chance.happens(0.5)) disk.life = chance.between(0, 150);
      const isWell = !Number.isFinite(Math.min(disk.room, disk.life));
      const store = await Store.open(disk.file).catch((error) => {
        if (isWell) throw error;
      });
      if (store) {
        const found = stateOf(store);
        expect(possible, `run ${run}`).toContain(found);
        possible = [found];
        for (let turn = chance.between(0, 40); turn > 0; turn--) {
          for (const key of chance.some(KEYS, chance.between(1, 5))) {
            const text = '守夜人'.repeat(chance.pick([0, 10, 3000]));
            store.set(key, chance.happens(0.1) ? null : { text, turn, luck: chance.next() });
          }
          const state = stateOf(store);
          possible.push(state);
          await store.saved().then(
            () => {
              earlier = possible[0]!;
              possible = [state];
            },
            () => {},
          );
          if (chance.happens(0.1)) disk.room = Number.POSITIVE_INFINITY;
        }
        if (chance.happens(0.3)) store.close();
      }
      disk.restart(chance.happens(0.5));
      wasDamaged = chance.happens(0.2);
    }
    if (wasDamaged) disk.damage();
    // nobody can tell the last turn before a crash, once it is damaged, from one that wasn't written to its end
    if (wasDamaged) possible.push(earlier);
    const store = await Store.open(disk.file).catch((error: Error) => error);
    if (store instanceof Store) {
      expect(possible).toContain(stateOf(store));
      store.close();
    } else expect(wasDamaged, store.message).toBe(true);
    real.rmSync(disk.folder, { recursive: true });
  },
);
