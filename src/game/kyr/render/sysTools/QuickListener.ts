import { report } from '#engine';

type Callback<Owner, Body> = (this: Owner, body: Body) => void;

/** Plain functions that hear notices and calls before the managers do; they get the body alone. */
export class QuickListener {
  private static me?: QuickListener;

  private readonly _notices = new Map<string, Map<unknown, (body: unknown) => void>>();
  private readonly _calls = new Map<string, Map<unknown, (body: unknown) => void>>();

  static getMe(): QuickListener {
    QuickListener.me ??= new QuickListener();
    return QuickListener.me;
  }

  /** A function hears a name once, for the owner that registered it first. Notices come only if a manager wants them, too. */
  registerNotice<Owner, Body>(name: string, isCall: boolean, callback: Callback<Owner, Body>, owner: Owner): void {
    const all = this.listeners(isCall);
    const entry = all.get(name) ?? new Map();
    if (!entry.has(callback)) entry.set(callback, callback.bind(owner) as (body: unknown) => void);
    all.set(name, entry);
  }

  unregisterNotice(name: string, isCall: boolean, callback: unknown): void {
    this.listeners(isCall).get(name)?.delete(callback);
  }

  get listening(): number {
    return [...this._notices.values(), ...this._calls.values()].reduce((sum, { size }) => sum + size, 0);
  }

  exeNotice(name: string, body: unknown, isCall: boolean): void {
    const entry = this.listeners(isCall).get(name);
    if (!entry) return;
    // a copy: who comes meanwhile, or comes again, hears the next one
    for (const [key, callback] of [...entry]) {
      if (!entry.has(key)) continue;
      try {
        callback(body);
      } catch (error) {
        report(error, `a callback for "${name}"`);
      }
    }
  }

  private listeners(isCall: boolean) {
    return isCall ? this._calls : this._notices;
  }
}
