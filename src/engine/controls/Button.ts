import type { Matrix } from 'pixi.js';
import type { Sprite } from '../display/Sprite.ts';
import { loader } from '../load/Loader.ts';
import { Label } from '../text/Label.ts';
import { Image } from './Image.ts';

/** Up, under the pointer, pressed or selected. */
export type ButtonState = 0 | 1 | 2;

const TWO_SIGNS = /^\p{Script=Han}{2}$/u;

/** What the label says differently while the button is selected or can't be used. */
type LabelLook = Partial<Pick<Label, 'color' | 'font' | 'fontSize' | 'stroke' | 'strokeColor'>>;

/**
 * A picture with a text to tap on.
 *
 *     button.skin = 'ui/baseUI/button-gold.png';
 *     button.label = '领取';
 *     button.on('tap', this, this.claim);
 *
 * One picture does for all states, unless its atlas has others beside it: "button-gold-down" while it is pressed, "-on"
 * while it is selected, "-off" while it is disabled or gray, which so look alike. Events: "change" when the player switched a toggle, "state" whenever
 * it may look different.
 */
export class Button extends Image {
  /** The text on it. */
  readonly title = new Label();
  /** How its text looks while it is selected, and while it is disabled. */
  readonly selectedTitle: LabelLook = {};
  readonly disabledTitle: LabelLook = {};

  /** Whether a tap selects it, and the next one no longer. */
  toggle = false;

  private _label = '';
  private _spaced = false;
  private _selected = false;
  private _state: ButtonState = 0;
  private _squeeze = 1;
  private usual: LabelLook | undefined = undefined;
  private _held = false;

  constructor() {
    super();
    this.title.centerX = 0;
    this.title.centerY = 0;
    this.addChild(this.title);
    this.on('over', this, this.pointerOver);
    this.on('out', this, this.pointerOut);
    this.on('press', this, this.pointerDown);
    this.on('release', this, this.pointerOver);
    this.on('tap', this, this.tapped);
  }

  override get skin(): string {
    return super.skin;
  }
  override set skin(skin: string) {
    // a heart or a lock says by its picture alone what a tap does
    if (skin !== super.skin && !this._label) this.renew();
    super.skin = skin;
  }

  get label(): string {
    return this._label;
  }
  set label(label: string) {
    this._label = label;
    this.title.text = this._spaced && TWO_SIGNS.test(label) ? [...label].join(' ') : label;
  }

  /** Sets two Chinese signs apart, as on a lantern. */
  get spaced(): boolean {
    return this._spaced;
  }
  set spaced(spaced: boolean) {
    this._spaced = spaced;
    this.label = this._label;
  }

  get selected(): boolean {
    return this._selected;
  }
  set selected(selected: boolean) {
    if (selected === this._selected) return;
    this._selected = selected;
    this.state = selected ? 2 : 0;
    this.restyle();
  }

  get state(): ButtonState {
    return this._state;
  }
  set state(state: ButtonState) {
    if (state === this._state) return;
    this._state = state;
    this.restyle();
  }

  /** It stays down, as if the finger still lay on it: what it was tapped for takes longer. */
  set held(held: boolean) {
    this._held = held;
    if (held) this.state = 2;
    else this.letUp(0);
  }

  /** How large it is drawn about its middle, on top of its scale. Its place, its room and what a finger hits stay. */
  get squeeze(): number {
    return this._squeeze;
  }
  set squeeze(squeeze: number) {
    this._squeeze = squeeze;
    this.transformChanged();
  }

  /** @internal */
  override writeTransform(to: Matrix): void {
    super.writeTransform(to);
    const squeeze = this._squeeze;
    if (squeeze === 1) return;
    const x = (this.width / 2) * (1 - squeeze);
    const y = (this.height / 2) * (1 - squeeze);
    const { a, b, c, d, tx, ty } = to;
    to.set(a * squeeze, b * squeeze, c * squeeze, d * squeeze, tx + x * a + y * c, ty + x * b + y * d);
  }

  override get disabled(): boolean {
    return super.disabled;
  }
  override set disabled(disabled: boolean) {
    super.disabled = disabled;
    this.restyle();
  }

  /** What the player's tap does to its selection. */
  protected switchOver(): void {
    this.selected = !this._selected;
  }

  override get gray(): boolean {
    return super.gray;
  }
  override set gray(gray: boolean) {
    if (gray === super.gray) return;
    super.gray = gray;
    this.restyle();
  }

  /** The ending of the picture that suits its state. */
  private get ending(): string {
    if (this.disabled) return '-off';
    if (this._selected) return '-on';
    if (this.gray) return '-off';
    return this._state === 2 ? '-down' : '';
  }

  protected override showSkin(skin: string): void {
    const { ending } = this;
    const better = skin.replace(/(?=\.\w+$)/, ending);
    const isThere = ending !== '' && Boolean(loader.get(better));
    super.showSkin(isThere ? better : skin);
    this.drain(this.gray && !(isThere && ending === '-off'));
  }

  /** Gives its text another usual look, also while that of another state shows. */
  dressTitle(look: LabelLook): void {
    Object.assign(this.title, this.usual, look);
    this.usual = undefined;
    this.restyle();
  }

  private restyle(): void {
    this.showSkin(this.skin);
    const { title } = this;
    const before = title.color;
    if (this.usual) Object.assign(title, this.usual);
    const isOff = this.disabled || (this.gray && !this._selected);
    const look = isOff ? this.disabledTitle : this._selected ? this.selectedTitle : {};
    const keys = Object.keys(look) as (keyof LabelLook)[];
    this.usual = Object.fromEntries(keys.map((key) => [key, title[key]]));
    Object.assign(title, look);
    if (title.color !== before) recolour(this, before, title.color);
    this.emit('state');
  }

  private letUp(state: ButtonState): void {
    if (!this._selected && !this._held) this.state = state;
  }
  private pointerOver(): void {
    this.letUp(1);
  }
  private pointerOut(): void {
    this.letUp(0);
  }
  private pointerDown(): void {
    this.state = 2;
  }

  private tapped(): void {
    if (!this.toggle) return;
    this.switchOver();
    this.emit('change');
  }
}

/** What else is written on a button in the colour of its title, such as a price, goes along with that. */
function recolour(node: Sprite, from: string, to: string): void {
  for (const child of node.children) {
    if (child instanceof Label && child.color === from) child.color = to;
    else if (!(child instanceof Button)) recolour(child, from, to);
  }
}
