import { Image } from './Image.ts';

/** A groove that fills from the left. Its fill is the picture "…$bar" beside its own, unless `bar` names another. */
export class ProgressBar extends Image {
  private readonly fill = new Image();
  private _value = 0;
  private _bar = '';
  private _inset = 0;

  constructor() {
    super();
    this.addChild(this.fill);
  }

  /** From 0 to 1; more is shown as full. */
  get value(): number {
    return this._value;
  }
  set value(value: number) {
    if (value === this._value) return;
    this._value = value;
    this.place();
    this.emit('change');
  }

  get bar(): string {
    return this._bar;
  }
  set bar(skin: string) {
    if (skin === this._bar) return;
    this._bar = skin;
    this.fill.skin = skin;
    this.place();
  }

  /** How far the fill stays from the groove's edges. */
  get inset(): number {
    return this._inset;
  }
  set inset(inset: number) {
    if (inset === this._inset) return;
    this._inset = inset;
    this.place();
  }

  protected override showSkin(skin: string): void {
    super.showSkin(skin);
    if (!this._bar) this.fill.skin = skin.replace(/(?=\.\w+$)/, '$bar');
  }

  protected override laidOut(): void {
    super.laidOut();
    this.place();
  }

  private place(): void {
    const { fill, _inset: inset } = this;
    const share = Math.max(0, Math.min(1, this._value));
    const { left = 0, right = 0 } = fill.borders ?? {};
    fill.pos(inset, inset);
    // its round ends are never squeezed; hiding an empty one would let the renderer arrange everything anew
    const width = share > 0 ? Math.max(left + right, (this.width - 2 * inset) * share) : 0;
    fill.size(width, this.height - 2 * inset);
  }
}
