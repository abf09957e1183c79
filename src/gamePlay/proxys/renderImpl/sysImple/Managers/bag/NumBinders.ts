import { clock, type Label, report } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';

type Callback = (amount: number) => void;
type Key = Label | Callback;

/** Who shows an amount: a label, a callback, or both. */
interface Binder {
  label?: Label | null;
  callback?: Callback | null;
}

/** Keeps labels and callbacks up to date with amounts that the server changes. Many changes in a frame are shown once. */
export class NumBinders {
  private readonly amountOf: (type: number) => number;
  private readonly binders = new Map<number, Map<Key, Binder>>();
  private readonly stale = new Set<number>();
  private readonly holders = new Set<object>();

  constructor(amountOf: (type: number) => number) {
    this.amountOf = amountOf;
  }

  /** A label shows one amount at a time. Without a label, a callback may follow several. */
  bind(type: number, label?: Label | null, callback?: Callback | null): void {
    if (label) this.releaseOff(label);
    const key = label ?? callback;
    if (!key) return;
    const binders = this.binders.get(type) ?? new Map<Key, Binder>();
    this.binders.set(type, binders.set(key, { label, callback }));
    label?.off('destroy', this).on('destroy', this, () => this.releaseOff(label));
    this.show({ label, callback }, this.amountOf(type));
  }

  release(type: number, label?: Label | null, callback?: Callback | null): void {
    const key = label ?? callback;
    if (key) this.binders.get(type)?.delete(key);
  }

  releaseOff(label: Label): void {
    for (const binders of this.binders.values()) binders.delete(label);
  }

  /** This amount has changed, or all may have. */
  changed(type?: number): void {
    for (const one of type === undefined ? this.binders.keys() : [type]) this.stale.add(one);
    clock.later(this, this.refresh);
  }

  /** Until the owner lets go, all stay as they are: who reads what he has won needn't watch the wheel stop. */
  hold(owner: object): void {
    this.holders.add(owner);
  }

  letGo(owner: object): void {
    if (this.holders.delete(owner)) clock.later(this, this.refresh);
  }

  private refresh(): void {
    if (this.holders.size) return;
    const types = [...this.stale];
    this.stale.clear();
    for (const type of types) {
      const binders = this.binders.get(type);
      if (!binders?.size) continue;
      const amount = this.amountOf(type);
      for (const binder of [...binders.values()]) this.show(binder, amount);
    }
  }

  private show({ label, callback }: Binder, amount: number): void {
    if (label) label.text = StrTools.getCurrencyStr(amount);
    try {
      callback?.(amount);
    } catch (error) {
      report(error, 'a callback for an amount');
    }
  }
}
