import { stage } from '../display/Stage.ts';
import type { Touch } from '../input/Touch.ts';
import { tap } from '../input/tap.ts';
import { Label } from './Label.ts';
import type { TextStyle } from './layout.ts';
import { PageField } from './PageField.ts';
import { signsOf } from './signs.ts';

let focused: TextInput | undefined;

/**
 * A text that the player types.
 *
 *     name.prompt = '点击输入名字';
 *     name.maxChars = 7;
 *     name.on('enter', this, this.search);
 *
 * Events: "input" when the player has changed the text, "enter", "focus", "blur". Text that code sets is taken as it is.
 */
export class TextInput extends Label {
  /** How many signs the player may type. */
  maxChars = Number.POSITIVE_INFINITY;
  /** How many of them a text takes up, where some count more than one. */
  lengthOf: (text: string) => number = (text) => signsOf(text).length;
  /** A pattern for a sign that may be typed: "[一-龥]" are Chinese ones. */
  restrict = '';
  /** Enter begins a new line, instead of raising "enter". */
  multiline = false;
  kind: 'text' | 'digits' | 'password' = 'text';

  private _prompt = '';
  private _promptColor = '#b4b9cc';
  private field?: PageField;
  private marked = false;

  constructor() {
    super();
    this.overflow = 'clip';
    this.on('tap', this, this.focus);
  }

  /** The one that the player types in. */
  static get focused(): TextInput | undefined {
    return focused;
  }

  get focused(): boolean {
    return focused === this;
  }

  /** Shown as long as there is no text. */
  get prompt(): string {
    return this._prompt;
  }
  set prompt(prompt: string) {
    this._prompt = prompt;
    this.changed();
  }

  get promptColor(): string {
    return this._promptColor;
  }
  set promptColor(color: string) {
    this._promptColor = color;
    this.changed();
  }

  focus(): void {
    if (this.focused || !this.displayed) return;
    focused?.blur();
    focused = this;
    stage.on('press', this, this.pressed);
    if (stage.canvas) this.field = new PageField(this);
    this.redrawn();
    this.emit('focus');
  }

  blur(): void {
    if (!this.focused) return;
    focused = undefined;
    this.marked = false;
    stage.off('press', this);
    this.field?.remove();
    this.field = undefined;
    this.redrawn();
    this.emit('blur');
  }

  /** Marks the whole text, so that what the player types next stands in its place. */
  markAll(): void {
    this.marked = this.focused;
    this.field?.markAll();
  }

  /** Types as a player does, sign by sign, after a tap on it if need be; "\n" is Enter. */
  type(text: string): void {
    if (!this.focused) tap(this);
    for (const sign of signsOf(text)) {
      if (sign === '\n' && !this.multiline) this.pressedEnter();
      else this.take((this.marked ? '' : this.text) + sign);
    }
  }

  /** @internal Ends the writing, which puts away a phone's keyboard, unless somebody goes on with what is written. */
  pressedEnter(): void {
    if (!this.emit('enter')) this.blur();
  }

  /**
   * @internal Takes what the player's typing has made of the text, as far as that is allowed. What is too much goes where he
   * types, before the caret: the rest of his text stays.
   */
  take(typed: string, caret = typed.length): void {
    this.marked = false;
    const allowed = this.kind === 'digits' ? '[0-9]' : this.restrict;
    const pattern = allowed && new RegExp(`^(?:${allowed})$`, 'u');
    const allowedOf = (part: string) =>
      signsOf(part).filter((sign) => (sign === '\n' ? this.multiline : !pattern || pattern.test(sign)));
    const before = allowedOf(typed.slice(0, caret)).slice(0, this.maxChars);
    const after = allowedOf(typed.slice(caret)).join('');
    while (before.length && this.lengthOf(before.join('') + after) > this.maxChars) before.pop();
    const text = before.join('') + after;
    if (text === this.text) return;
    this.text = text;
    this.emit('input');
  }

  /** What the player types is no news to him: he may go on at once, such as to the button below. */
  protected override says(text: string, before: string): void {
    if (!this.focused) super.says(text, before);
  }

  protected override get shown(): { text: string; style: TextStyle } {
    const { text, style } = this;
    if (!text) return { text: this._prompt, style: { ...style, color: this._promptColor } };
    return { text: this.kind === 'password' ? '•'.repeat(text.length) : text, style };
  }

  /** @internal The prompt is seen through the page's field, which is empty then. */
  override get covered(): boolean {
    return this.field !== undefined && !this.field.empty;
  }

  protected override changed(): void {
    super.changed();
    this.field?.show(this.text);
  }

  protected override enter(onStage: boolean): void {
    super.enter(onStage);
    if (!onStage) this.blur();
  }

  private pressed({ target }: Touch): void {
    if (target !== this) this.blur();
  }
}
