import { clock, Emitter, request } from '#engine';
import { addressOf } from '#game/kyr/bootstrap/addressOf';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { parseRecord } from '#game/kyr/bootstrap/web';

type Owner = { appid: string; qid: string };

/** Every key belongs to a scope. The game knows only this one. */
const SCOPE = -1;
/** The game starts without the storage when it says nothing for so long, in ms. */
const PATIENCE = 5_000;
const RETRY = 30_000;
/** The ways in which storage servers say that an account has kept nothing yet. */
const EMPTY = /^\s*(?:null|false|""|\[\s*\])?\s*$/;

/**
 * Small things that an account keeps on the web, such as its settings: one record, written as a whole. Until it has been
 * read, changes wait here; they are then put into it, so that nothing of the account's is ever lost. It tells by "read" when
 * that is: whoever keeps a value of his own looks again. What can't be written now is written later.
 */
export class RemoteStorage extends Emitter {
  private readonly owner: () => Owner;
  private record?: Record<string, unknown>;
  private changes: Record<string, unknown> = {};

  constructor(owner: () => Owner) {
    super();
    this.owner = owner;
  }

  /** Reads the account's record. When that fails, the game goes on, and it is tried again from time to time. */
  initStorage(): Promise<void> {
    if (!LaunchConfig.storageUrl) return Promise.resolve();
    return new Promise((done) => {
      this.ask({ type: 'get' }, ({ ok, text }) => {
        const record = EMPTY.test(text) ? {} : parseRecord<Record<string, unknown>>(text);
        if (ok && record) this.fill(record);
        else clock.once(RETRY, this, this.initStorage);
        done();
      });
    });
  }

  /** Until then a key that seems to hold nothing may well hold something. */
  get isRead(): boolean {
    return this.record !== undefined;
  }

  getStorage(key: string): unknown {
    const name = stKey(key);
    return (name in this.changes ? this.changes[name] : this.record?.[name]) ?? null;
  }

  /** Who has changed a stored object in place sets `skipEqual` to false, since it still equals itself. */
  setStorage(key: string, value: unknown, skipEqual = true): void {
    if (skipEqual && this.getStorage(key) === value) return;
    this.changes[stKey(key)] = value;
    clock.later(this, this.submitStorage);
  }

  delStorage(key: string): void {
    if (this.getStorage(key) !== null) this.setStorage(key, undefined);
  }

  private fill(record: Record<string, unknown>): void {
    this.record = record;
    if (Object.keys(this.changes).length) this.submitStorage();
    this.emit('read');
  }

  private submitStorage(): void {
    if (!this.record) return;
    Object.assign(this.record, this.changes);
    this.changes = {};
    this.ask({ type: 'set', data: this.record }, ({ ok }) => {
      if (!ok) clock.once(RETRY, this, this.submitStorage);
    });
  }

  private ask(what: object, answer: Parameters<typeof request>[1]): void {
    const { type, ...rest } = what as { type: string };
    const body = JSON.stringify({ type, ...this.owner(), ...rest });
    const url = LaunchConfig.storageUrl;
    if (LaunchConfig.isSet('getStorage')) request({ url: addressOf(url, { data: body }), timeout: PATIENCE }, answer);
    else request({ url, method: 'POST', body, timeout: PATIENCE }, answer);
  }
}

const stKey = (key: string) => `${SCOPE}.${key}`;
