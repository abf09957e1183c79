import { setTimeout } from 'node:timers/promises';
import type { Save } from './Save.ts';

/** These are always in memory, and can be listed: who there is, and what is to be seen of him at a glance. */
const LISTED = ['roles.', 'glance.'];
/** When so much has been read, what nobody has asked for meanwhile is forgotten again, in characters of JSON. */
const ROOM = 12_000_000;
/** What a record takes beside those. */
const FRAME = 200;

/** How long the disk rests between two turns at most, in ms. */
const LONGEST_REST = 50;

interface Held {
  record: unknown;
  /** Its JSON, as the save has it. */
  text: string;
  /** It has just come from the save, and an older game may have written it. */
  isOld: boolean;
}

const NOTHING = 'null';
const heldAs = (text: string): Held => ({ record: JSON.parse(text), text, isOld: true });
const kindOf = (key: string) => key.slice(0, key.indexOf('.') + 1);
const isListed = (key: string) => LISTED.includes(kindOf(key));
const textOf = ({ record }: Held) => JSON.stringify(record);

/**
 * What the world remembers: records of plain JSON by key, and with a save from one run to the next.
 *
 * Records are changed in place, and nobody has to say so: all that were fetched during a turn of the event loop are held
 * against the save at its end. So fetch a record for each request anew, instead of keeping it: one that nobody asks for is
 * only in the save.
 */
export class Store {
  /** Called when another world has taken the save: from then on nothing can be saved. */
  onLost?: () => void;
  private save?: Save;
  private readonly log: (text: string) => void;
  private readonly lists = new Map<string, readonly unknown[]>();
  /** What is in memory: whatever was asked for of late, with all that is listed, and what wasn't. */
  private recent = new Map<string, Held>();
  private earlier = new Map<string, Held>();
  private size = 0;
  private readonly fetched = new Map<string, Held>();
  private saving?: Promise<void>;
  private isFailing = false;
  /** The next turn is written at this moment at the earliest, by the time that this process has run. */
  private restsUntil = 0;
  /** While something is on trial: the records that it has fetched, as they were. */
  private before?: Map<string, string>;
  /** What is fetched now is only read. */
  isReading = false;
  /** In a world without a save: what has been read, as it was. */
  private readonly read = new Map<string, string>();

  constructor(log: (text: string) => void = () => {}) {
    this.log = log;
  }

  /** The store of a save, which is begun if there is none. Fails if there is one that can't be played on. */
  static async open(file: string, log?: (text: string) => void): Promise<Store> {
    // most worlds of a test have none, and begin sooner without a database
    const { Save } = await import('./Save.ts');
    const store = new Store(log);
    store.save = new Save(file, store.log);
    for (const [key, text] of store.save.every(LISTED)) store.recent.set(key, heldAs(text));
    return store;
  }

  /**
   * The living record. Without one yet, `initial` becomes it; one from an older save gets the fields that `initial` has
   * gained since. So `initial` does nothing but make a record, and a field of it is emptied with `null`, never deleted.
   */
  get<Kind>(key: string, initial: () => Kind): Kind {
    return this.found(key, initial) ?? this.set(key, initial());
  }

  /** The same for an `initial` that always makes the same: such a record takes no room in the save before it is changed. */
  draft<Kind>(key: string, initial: () => Kind): Kind {
    const found = this.found(key, initial);
    if (found !== undefined) return found;
    const record = this.set(key, initial());
    const held = this.hold(key)!;
    if (this.save && held.text === NOTHING) held.text = textOf(held);
    return record;
  }

  /** The living record, if there is one. */
  find<Kind>(key: string): Kind | undefined {
    return this.found(key);
  }

  /** The record, only to be read: nothing watches it, so thousands can be looked at. */
  peek<Kind>(key: string): Readonly<Kind> | undefined {
    return (this.hold(key)?.record ?? undefined) as Kind | undefined;
  }

  /** Replaces a record; `null` forgets it. */
  set<Kind>(key: string, record: Kind): Kind {
    const held = this.hold(key) ?? heldAs(NOTHING);
    this.recent.set(key, held);
    this.watch(key, held);
    this.read.delete(key);
    this.replace(key, held, record, false);
    return record;
  }

  /** All records of a listed kind, the oldest first. Only to be read: nothing watches them. */
  every<Kind>(kind: string): readonly Readonly<Kind>[] {
    const known = this.lists.get(kind);
    if (known) return known as Kind[];
    const list = [...this.recent].flatMap(([key, { record }]) =>
      record !== null && key.startsWith(kind) ? [record] : [],
    );
    this.lists.set(kind, list);
    return list as Kind[];
  }

  /** All records of a world without a save as one text, which stays the same for as long as they do. */
  snapshot(): string {
    return JSON.stringify([...this.recent].flatMap(([key, { record }]) => (record === null ? [] : [[key, record]])));
  }

  /**
   * Does something that only reads what it fetches, so it may be thousands of records: nothing watches them. What it changed in
   * place would be lost, so a world without a save, as tests play in, makes sure that it changes nothing.
   */
  reading<Result>(look: () => Result): Result {
    if (this.isReading) return look();
    this.isReading = true;
    try {
      const result = look();
      const changed = [...this.read].find(([key, text]) => text !== textOf(this.hold(key)!));
      if (changed) throw new Error(`"${changed[0]}" was only to be read, and has been changed`);
      return result;
    } finally {
      this.isReading = false;
      if (!this.save) this.read.clear();
    }
  }

  /** Does something that may think better of it: `undo` puts the records back as it found them. */
  onTrial(act: (undo: () => void) => void): void {
    const before = new Map<string, string>();
    this.before = before;
    try {
      act(() => {
        for (const [key, text] of before) {
          const held = this.hold(key)!;
          if (text !== textOf(held)) this.replace(key, held, JSON.parse(text), true);
        }
      });
    } finally {
      this.before = undefined;
    }
  }

  /** While something is on trial: the records that it has changed by now, without those that it has begun. */
  get changed(): string[] {
    const isChanged = ([key, text]: [string, string]) => text !== NOTHING && text !== textOf(this.hold(key)!);
    return [...(this.before ?? [])].filter(isChanged).map(([key]) => key);
  }

  /** Settles when all that has been changed so far is on the disk, and fails if it can't be put there. */
  saved(): Promise<void> {
    if (!this.saving) {
      const rest = this.restsUntil - performance.now();
      this.saving = (rest > 0 ? setTimeout(rest) : Promise.resolve()).then(() => {
        this.saving = undefined;
        this.write();
      });
      this.saving.catch((error) => {
        if (!this.isFailing) this.log(`Nothing can be saved, so nothing is confirmed. ${error.message}`);
        this.isFailing = true;
        if (this.save?.isLost) this.onLost?.();
      });
    }
    return this.saving;
  }

  /** Nothing can be asked for after it. */
  close(): void {
    this.save?.close();
  }

  private hold(key: string): Held | undefined {
    const known = this.recent.get(key);
    if (known || !this.save || isListed(key)) return known;
    const held = this.earlier.get(key) ?? heldAs(this.save.find(key) ?? NOTHING);
    this.recent.set(key, held);
    this.size += held.text.length + FRAME;
    return held;
  }

  private replace(key: string, held: Held, record: unknown, isOld: boolean): void {
    Object.assign(held, { record: record ?? null, isOld });
    this.lists.delete(kindOf(key));
  }

  private found<Kind>(key: string, initial?: () => Kind): Kind | undefined {
    const held = this.hold(key);
    if (!held || held.record === null) return undefined;
    if (held.isOld && initial) {
      complete(held.record, initial());
      held.isOld = false;
    }
    if (!this.isReading) this.watch(key, held);
    else if (!this.save && !this.read.has(key)) this.read.set(key, textOf(held));
    return held.record as Kind;
  }

  private watch(key: string, held: Held): void {
    const isAsSaved = this.save && !this.fetched.has(key);
    if (this.before && !this.before.has(key)) this.before.set(key, isAsSaved ? held.text : textOf(held));
    if (!this.save) return;
    this.fetched.set(key, held);
    this.saved();
  }

  private write(): void {
    const changes = new Map<string, string>();
    for (const [key, held] of this.fetched) {
      const text = textOf(held);
      if (text !== held.text) changes.set(key, text);
    }
    if (changes.size) {
      const begun = performance.now();
      this.save!.write(changes);
      const end = performance.now();
      // nobody is served meanwhile: so the disk rests twice as long, and whatever happens until then is one turn
      this.restsUntil = end + Math.min(2 * (end - begun), LONGEST_REST);
      if (this.isFailing) this.log('Everything is saved again.');
      this.isFailing = false;
    }
    for (const [key, text] of changes) {
      const held = this.fetched.get(key)!;
      this.size += text.length - held.text.length;
      held.text = text;
    }
    this.fetched.clear();
    if (this.size < ROOM) return;
    this.earlier = this.recent;
    this.recent = new Map([...this.recent].filter(([key]) => isListed(key)));
    this.size = 0;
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
