import { report } from './report.ts';

/** Any method of its owner; what it is called with is a matter between the two ends. */
export type Handler<Owner> = (this: Owner, ...args: never[]) => unknown;

interface Listener {
  owner: unknown;
  fn: Handler<unknown>;
  once: boolean;
  gone: boolean;
}

/**
 * Events by name. A listener is known by its owner and function: adding it again changes nothing, and an owner can drop
 * all of its listeners at once. A listener that throws is reported, and the others are still called.
 */
export class Emitter {
  private listeners?: Map<string, Listener[]>;

  on<Owner>(type: string, owner: Owner, fn: Handler<Owner>): this {
    return this.listen(type, owner, fn as Handler<unknown>, false);
  }

  once<Owner>(type: string, owner: Owner, fn: Handler<Owner>): this {
    return this.listen(type, owner, fn as Handler<unknown>, true);
  }

  /** Removes one listener; without `fn` all of this owner for the type, without `owner` all for the type. */
  off<Owner>(type: string, owner?: Owner, fn?: Handler<Owner>): this {
    const list = this.listeners?.get(type);
    if (!list) return this;
    const leaves = (one: Listener) =>
      (owner === undefined || one.owner === owner) && (fn === undefined || one.fn === (fn as Handler<unknown>));
    for (const one of list) if (leaves(one)) one.gone = true;
    this.keep(type, list);
    return this;
  }

  /** Removes all listeners of an owner, or all there are. */
  offAll(owner?: unknown): this {
    for (const type of [...(this.listeners?.keys() ?? [])]) this.off(type, owner);
    return this;
  }

  has(type: string): boolean {
    return this.listeners?.has(type) ?? false;
  }

  /** How many listen, for whoever looks for what was left behind. */
  get listening(): number {
    return [...(this.listeners?.values() ?? [])].reduce((sum, list) => sum + list.length, 0);
  }

  /** Calls everyone who listens now; who is added or removed meanwhile is not, or no longer, called. */
  emit(type: string, ...args: unknown[]): boolean {
    const list = this.listeners?.get(type);
    if (!list) return false;
    for (const one of list) {
      if (one.gone) continue;
      if (one.once) this.off(type, one.owner, one.fn);
      try {
        one.fn.apply(one.owner, args as never[]);
      } catch (error) {
        report(error, `a listener of "${type}"`);
      }
    }
    return true;
  }

  /** Told when a type gets its first listener or loses its last one. */
  protected listenersChanged(_type: string): void {}

  private listen(type: string, owner: unknown, fn: Handler<unknown>, once: boolean): this {
    this.listeners ??= new Map();
    const list = this.listeners.get(type);
    const known = list?.find((one) => one.owner === owner && one.fn === fn);
    if (known) known.once = once;
    // a new array each time: whoever is being called through the old one stays undisturbed
    else this.listeners.set(type, [...(list ?? []), { owner, fn, once, gone: false }]);
    if (!list) this.listenersChanged(type);
    return this;
  }

  private keep(type: string, list: Listener[]): void {
    const rest = list.filter((one) => !one.gone);
    if (rest.length) this.listeners?.set(type, rest);
    else {
      this.listeners?.delete(type);
      this.listenersChanged(type);
    }
  }
}
