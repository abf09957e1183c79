import { type Layout, layOut, measure, type TextStyle } from './layout.ts';
import { signsOf } from './signs.ts';
import { TextControl } from './TextControl.ts';

/** What becomes of a text that is larger than the size that was set. */
type Overflow = 'visible' | 'clip' | 'ellipsis' | 'shrink';

const ELLIPSIS = '…';
const SMALLEST = 10;

/**
 * A text in one style. It is as large as its text, unless a size is set.
 *
 *     const name = new Label();
 *     name.text = '半盏灯火';
 *     level.x = name.x + name.textWidth + 8;
 */
export class Label extends TextControl {
  private _text = '';
  private _overflow: Overflow = 'visible';
  private _maxWidth = Number.POSITIVE_INFINITY;

  override get isText(): boolean {
    return this._text !== '';
  }

  protected override get written(): string {
    return this._text;
  }

  get text(): string {
    return this._text;
  }
  set text(text: string | number | null | undefined) {
    const next = String(text ?? '');
    if (next === this._text) return;
    this.says(next, this._text);
    this._text = next;
    this.changed();
  }

  /**
   * "clip" leaves out the signs and lines that don't fit, "ellipsis" also says so with a "…", "shrink" takes a smaller
   * font size, and does so only with what is too long for the smallest.
   */
  get overflow(): Overflow {
    return this._overflow;
  }
  set overflow(overflow: Overflow) {
    if (overflow === this._overflow) return;
    this._overflow = overflow;
    this.changed();
  }

  /** How wide a label becomes that is as wide as its text: what is longer overflows. So something can stand right behind it. */
  get maxWidth(): number {
    return this._maxWidth;
  }
  set maxWidth(width: number) {
    if (width === this._maxWidth) return;
    this._maxWidth = width;
    this.changed();
  }

  /** @internal What is seen of it, or in its place, as a prompt is. */
  protected get shown(): { text: string; style: TextStyle } {
    return { text: this._text, style: this.style };
  }

  protected override compose(room: number, height: number): Layout {
    const width = Math.min(room, this._maxWidth);
    const layout = this.lay(this.shown.style, width);
    if (this._overflow === 'visible' || fits(layout, width, height)) return layout;
    return this._overflow === 'shrink' ? this.shrunk(width, height) : this.cut(layout, width, height);
  }

  private lay(style: TextStyle, width: number): Layout {
    const text = this.shown.text.replace(/\r\n?/g, '\n');
    const pieces = text ? [{ text, style }] : [];
    return layOut(pieces, this.wrap ? width : Number.POSITIVE_INFINITY, this.leading);
  }

  private shrunk(width: number, height: number): Layout {
    let layout: Layout;
    const { style } = this.shown;
    let { size } = style;
    do layout = this.lay({ ...style, size: --size }, width);
    while (size > SMALLEST && !fits(layout, width, height));
    return fits(layout, width, height) ? layout : this.cut(layout, width, height, size);
  }

  private cut(layout: Layout, width: number, height: number, size = this.shown.style.size): Layout {
    const style = { ...this.shown.style, size };
    const end = this._overflow === 'clip' ? '' : ELLIPSIS;
    const kept = layout.lines.filter((line, i) => i === 0 || line.y + line.height <= height);
    const short = kept.length < layout.lines.length;
    const text = kept.map((line, i) => {
      const words = line.runs[0]!.text;
      const last = short && i === kept.length - 1;
      return last || line.width > width ? cutTo(words, width, end, style) : words;
    });
    return layOut([{ text: text.join('\n'), style }], Number.POSITIVE_INFINITY, this.leading);
  }
}

function fits(layout: Layout, width: number, height: number): boolean {
  // half a pixel: sizes in layouts are rounded
  return layout.width <= width + 0.5 && layout.height <= height + 0.5;
}

/** As many signs as fit together with the end. */
function cutTo(text: string, width: number, end: string, style: TextStyle): string {
  const signs = signsOf(text);
  while (signs.length && measure(signs.join('') + end, style) - style.spacing > width) signs.pop();
  return signs.join('').trimEnd() + end;
}
