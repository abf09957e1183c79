import { Journal, LostFile } from './Journal.ts';

/**
 * What the world remembers: records of plain JSON by key, kept in memory and, with a file, from one run to the next.
 *
 * Records are changed in place, and nobody has to say so: all that were fetched during a turn of the event loop are held
 * against the file at its end. So fetch a record for each request anew, instead of keeping it.
 */
export class Store {
  /** Called when another world has taken the file: from then on nothing can be saved. */
  onLost?: () => void;
  private readonly journal?: Journal;
  private readonly log: (text: string) => void;
  /** By their kind, which is what a key has before its first dot, and by their keys. */
  private readonly kinds = new Map<string, Map<string, unknown>>();
  /** Those that come from the file and haven't been asked for yet: an older game may have written them. */
  private readonly old = new Set<string>();
  private readonly fetched = new Set<string>();
  private saving?: Promise<void>;
  /** While something is on trial: the records that it has fetched, as they were. */
  private before?: Map<string, string>;

  constructor(file?: string, log: (text: string) => void = () => {}) {
    this.log = log;
    this.journal = file ? new Journal(file, log) : undefined;
    for (const [key, text] of this.journal?.texts ?? []) {
      this.kindOf(key).set(key, JSON.parse(text));
      this.old.add(key);
    }
  }

  /**
   * The living record. Without one yet, `initial` becomes it; one from an older save gets the fields that `initial` has
   * gained since. So `initial` does nothing but make a record, and a field of it is emptied with `null`, never deleted.
   */
  get<Kind>(key: string, initial: () => Kind): Kind {
    if (this.old.delete(key)) complete(this.kindOf(key).get(key), initial());
    return this.find<Kind>(key) ?? this.set(key, initial());
  }

  /** The living record, if there is one. */
  find<Kind>(key: string): Kind | undefined {
    const record = this.kindOf(key).get(key) ?? undefined;
    if (record !== undefined) this.watch(key);
    return record as Kind | undefined;
  }

  /** Replaces a record; `null` forgets it. */
  set<Kind>(key: string, record: Kind): Kind {
    this.watch(key);
    this.kindOf(key).set(key, record);
    this.old.delete(key);
    return record;
  }

  /** All records whose keys begin with this and a dot, the oldest first. Only to be read: nothing watches them. */
  every<Kind>(kind: string): Readonly<Kind>[] {
    return [...this.kindOf(`${kind}.`).values()].filter((record) => record !== null) as Kind[];
  }

  /** All records as one text, which stays the same for as long as they do. */
  snapshot(): string {
    return JSON.stringify([...this.kinds.values()].flatMap((records) => [...records]));
  }

  /** Does something that may think better of it: `undo` puts the records back as it found them. */
  onTrial(act: (undo: () => void) => void): void {
    const before = new Map<string, string>();
    this.before = before;
    try {
      act(() => {
        for (const [key, text] of before) if (text !== this.textOf(key)) this.kindOf(key).set(key, JSON.parse(text));
      });
    } finally {
      this.before = undefined;
    }
  }

  /** Settles when all that has been changed so far is on the disk, and fails if it can't be put there. */
  saved(): Promise<void> {
    if (!this.saving) {
      this.saving = Promise.resolve().then(() => {
        this.saving = undefined;
        this.save();
      });
      this.saving.catch((error) => {
        this.log(`Nothing can be saved, so nothing is confirmed: ${error.message}`);
        if (error instanceof LostFile) this.onLost?.();
      });
    }
    return this.saving;
  }

  private watch(key: string): void {
    if (this.before && !this.before.has(key)) this.before.set(key, this.textOf(key));
    if (!this.journal) return;
    this.fetched.add(key);
    this.saved();
  }

  private save(): void {
    const changes = new Map<string, string>();
    for (const key of this.fetched) {
      const text = this.textOf(key);
      if (text !== (this.journal?.texts.get(key) ?? 'null')) changes.set(key, text);
    }
    if (changes.size) this.journal?.write(changes);
    this.fetched.clear();
  }

  private textOf(key: string): string {
    return JSON.stringify(this.kindOf(key).get(key) ?? null);
  }

  private kindOf(key: string): Map<string, unknown> {
    const kind = key.slice(0, key.indexOf('.') + 1);
    if (!this.kinds.has(kind)) this.kinds.set(kind, new Map());
    return this.kinds.get(kind)!;
  }
}

const hasFields = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What stands in a list or under a number is no field but a possession, and what was spent must not come back. */
function complete(record: unknown, initial: unknown): void {
  if (!hasFields(record) || !hasFields(initial)) return;
  for (const [name, value] of Object.entries(initial)) {
    if (Object.hasOwn(record, name)) complete(record[name], value);
    else if (!/^\d+$/.test(name)) record[name] = value;
  }
}
