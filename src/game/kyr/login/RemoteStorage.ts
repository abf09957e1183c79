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
 * Small things that an account keeps on the web, such as its settings: one record, written as a whole. Another page of the
 * account may have written it since, so it is read anew before each time, and only what has changed here is put into it. It
 * tells by "read" when it has been read: whoever keeps a value of his own looks again. What can't be done now is done later.
 */
export class RemoteStorage extends Emitter {
  private readonly owner: () => Owner;
  private record?: Record<string, unknown>;
  private changes: Record<string, unknown> = {};
  private isBusy = false;

  constructor(owner: () => Owner) {
    super();
    this.owner = owner;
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
    clock.later(this, this.initStorage);
  }

  delStorage(key: string): void {
    if (this.getStorage(key) !== null) this.setStorage(key, undefined);
  }

  /** Reads the account's record, and writes what has changed. When that fails, the game goes on, and it is tried again. */
  async initStorage(): Promise<void> {
    if (!LaunchConfig.storageUrl || this.isBusy) return;
    this.isBusy = true;
    const isDone = (await this.read()) && (await this.submitStorage());
    this.isBusy = false;
    if (!isDone) clock.once(RETRY, this, this.initStorage);
    else if (this.isChanged) await this.initStorage();
  }

  private get isChanged(): boolean {
    return Object.keys(this.changes).length > 0;
  }

  private async read(): Promise<boolean> {
    const { ok, text } = await this.ask({ type: 'get' });
    const record = EMPTY.test(text) ? {} : parseRecord<Record<string, unknown>>(text);
    if (!ok || !record) return false;
    this.record = record;
    this.emit('read');
    return true;
  }

  private async submitStorage(): Promise<boolean> {
    if (!this.isChanged) return true;
    const { changes } = this;
    this.changes = {};
    Object.assign(this.record!, changes);
    const { ok } = await this.ask({ type: 'set', data: this.record });
    if (!ok) this.changes = { ...changes, ...this.changes };
    return ok;
  }

  private ask(what: { type: string; data?: object }): Promise<{ ok: boolean; text: string }> {
    const body = JSON.stringify({ ...this.owner(), ...what });
    const url = LaunchConfig.storageUrl;
    const isGet = LaunchConfig.isSet('getStorage');
    const question = isGet ? { url: addressOf(url, { data: body }) } : { url, method: 'POST' as const, body };
    return new Promise((answer) => request({ ...question, timeout: PATIENCE }, answer));
  }
}

const stKey = (key: string) => `${SCOPE}.${key}`;
