import { Filter } from '../display/filters.ts';
import { Sprite } from '../display/Sprite.ts';
import type { Origin } from '../view/build.ts';
import type { Script, ScriptClass } from '../view/Script.ts';
import { spread } from './spread.ts';

const GRAY = new Filter().saturation(-100);

/** What all controls have in common: they show a record, and can be gray or disabled. Event: "data", with a new record. */
export class Control<Data = unknown> extends Sprite {
  /** The generated class of a cell names its layout here, and registers the classes in it: see `createView`. */
  static readonly layout: string = '';
  static registerParts(): void {}

  /** @internal What it has from its layout. A weak map of all controls would hold up each frame in which it grows. */
  madeFrom: Origin | undefined = undefined;

  private data: Data | undefined = undefined;
  private scripts?: Script[];
  private _gray = false;
  private _disabled = false;

  /** What it shows. It is kept, shown by `showData`, and then told to its scripts. */
  get dataSource(): Data | undefined {
    return this.data;
  }
  set dataSource(data: Data) {
    this.data = data;
    this.showData(data);
    this.emit('data', data);
  }

  /** Spreads a record over its children: see `spread`. A cell overrides this, never `dataSource`. */
  protected showData(data: Data): void {
    spread(this, data);
  }

  /** Called once when a layout has made it: its fields are there, and its scripts awake. A cell wires its buttons here. */
  onAwake(): void {}

  /** Without colours, together with all that is in it. It can still be tapped. */
  get gray(): boolean {
    return this._gray;
  }
  set gray(gray: boolean) {
    if (gray === this._gray) return;
    this._gray = gray;
    this.drain(gray);
  }

  /** Takes its colours away, or gives them back. */
  protected drain(isDrained: boolean): void {
    const { filters } = this;
    if (filters.includes(GRAY) === isDrained) return;
    this.filters = isDrained ? [GRAY, ...filters] : filters.filter((one) => one !== GRAY);
  }

  /** Takes no taps. How that looks is up to the control. */
  get disabled(): boolean {
    return this._disabled;
  }
  set disabled(disabled: boolean) {
    if (disabled === this._disabled) return;
    this._disabled = disabled;
    this.mouseEnabled = disabled ? false : undefined;
  }

  addScript<Kind extends Script>(type: ScriptClass<Kind>, settings?: Partial<Kind>): Kind {
    const script = this.attach(type, settings);
    script.wake();
    return script;
  }

  /** Its script of this class, or of one derived from it. */
  getScript<Kind extends Script>(type: ScriptClass<Kind>): Kind | undefined {
    return this.scripts?.find((one): one is Kind => one instanceof type);
  }

  /** @internal Adds a script that will wake later. */
  attach<Kind extends Script>(type: ScriptClass<Kind>, settings: Partial<Kind> = {}): Kind {
    const script = Object.assign(new type(), settings);
    script.owner = this;
    this.scripts = [...(this.scripts ?? []), script];
    return script;
  }

  /** A child by name, also one that lies deeper: boxes that only place their children don't hide them. */
  override getChild<Child extends Sprite = Sprite>(name: string): Child | undefined {
    let level: readonly Sprite[] = this.children;
    while (level.length) {
      for (const one of level) if (one.name === name) return one as Child;
      const next: Sprite[] = [];
      // the rows of a list all have the same names, and belong to the list alone
      for (const one of level) if (one.children.length && !('array' in one)) next.push(...one.children);
      level = next;
    }
    return undefined;
  }
}
