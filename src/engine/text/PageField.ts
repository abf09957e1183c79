import { stageToPage } from '../display/onPage.ts';
import { stage } from '../display/Stage.ts';
import { isForInputMethod } from '../input/isForInputMethod.ts';
import { clock } from '../time/clocks.ts';
import { LINE, MIDDLE } from './layout.ts';
import { FAMILIES } from './signs.ts';
import { SHARE } from './TextControl.ts';
import type { TextInput } from './TextInput.ts';

/** In a line of the page, letters stand lower than in ours, by this share of their size. */
const LOWER = 1.186 - LINE / 2 - MIDDLE;

/** What a browser's field can do and a drawn one can't: carets, marking, phone keyboards, Chinese input methods. */
export class PageField {
  private readonly input: TextInput;
  private readonly element: HTMLInputElement | HTMLTextAreaElement;

  constructor(input: TextInput) {
    this.input = input;
    this.element = document.createElement(input.multiline ? 'textarea' : 'input');
    const { element } = this;
    if (input.kind === 'password') element.setAttribute('type', 'password');
    if (input.kind === 'digits') element.inputMode = 'numeric';
    element.autocomplete = 'off';
    element.spellcheck = false;
    element.value = input.text;
    // an input method first writes letters and then the signs that they become: only these count
    element.addEventListener('input', (event) => this.typed((event as InputEvent).isComposing));
    element.addEventListener('compositionend', () => this.typed(false));
    element.addEventListener('blur', () => input.blur());
    element.addEventListener('keydown', (event) => {
      const press = event as KeyboardEvent;
      if (press.key === 'Enter' && !isForInputMethod(press) && !input.multiline) input.pressedEnter();
    });
    this.dress();
    this.place();
    document.body.append(element);
    element.focus({ preventScroll: true });
    element.setSelectionRange(input.text.length, input.text.length);
    clock.frameLoop(1, this, this.place);
  }

  /** Whether nothing stands in it, not even the letters of an input method. */
  get empty(): boolean {
    return !this.element.value;
  }

  /** Shows what became of the typed text, or what code has set. */
  show(text: string): void {
    const { element } = this;
    if (element.value === text) return;
    const behind = element.value.length - (element.selectionEnd ?? 0);
    element.value = text;
    const caret = Math.max(0, text.length - behind);
    element.setSelectionRange(caret, caret);
  }

  markAll(): void {
    this.element.select();
  }

  remove(): void {
    clock.cancelAll(this);
    this.element.remove();
  }

  private typed(composing: boolean): void {
    this.input.redrawn();
    if (composing) return;
    this.input.take(this.element.value, this.element.selectionEnd ?? undefined);
    this.show(this.input.text);
  }

  private dress(): void {
    const { font, fontSize, color, align, letterSpacing, leading } = this.input;
    this.element.style.cssText = `position:fixed;left:0;top:0;transform-origin:0 0;box-sizing:border-box;margin:0;padding:0;
      border:0;outline:0;background:none;resize:none;overflow:hidden;font-kerning:none;
      font-family:${FAMILIES[font]};font-size:${fontSize}px;letter-spacing:${letterSpacing}px;
      line-height:${fontSize * LINE + leading}px;text-align:${align};color:${color};caret-color:${color}`;
  }

  /** Lays it exactly over the drawn text, wherever that moves and whatever becomes of the window. */
  private place(): void {
    const { input } = this;
    const [top, right, bottom, left] = input.padding;
    const room = input.height - top - bottom;
    const line = input.fontSize * LINE + input.leading;
    const y = (input.multiline ? 0 : (room - line) * SHARE[input.valign]) - input.fontSize * LOWER;
    const corner = input.toGlobal({ x: left, y: top + y });
    const end = input.toGlobal({ x: left + 1, y: top + y });
    const { style } = this.element;
    style.transform = String(
      stageToPage(stage.canvas!)
        .translateSelf(corner.x, corner.y)
        .scaleSelf(end.x - corner.x),
    );
    style.width = `${input.width - left - right}px`;
    style.height = `${input.multiline ? room : line}px`;
  }
}
