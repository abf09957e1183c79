import { Control } from '../controls/Control.ts';
import { AGAIN, loader } from '../load/Loader.ts';
import { clock } from '../time/clocks.ts';
import type { BitmapFont, Glyph } from './BitmapFont.ts';
import { QuadView } from './QuadView.ts';
import { type Align, SHARE, type Valign } from './TextControl.ts';

/**
 * A text in letters that are pictures. Changing it costs next to nothing, also in every frame.
 *
 *     damage.font = 'num_star';
 *     damage.text = -1280;
 *
 * Until its font has arrived it has no size. Event: "loaded", when it has.
 */
export class BitmapLabel extends Control {
  private readonly letters = new LettersView(this);
  private _font = '';
  private _text = '';
  private _fontSize: number | undefined = undefined;
  private _letterSpacing = 0;
  private _align: Align = 'left';
  private _valign: Valign = 'top';
  private loaded?: BitmapFont;
  /** @internal Its letters: everybody who measures or draws it walks through them. */
  glyphs: readonly Glyph[] = [];

  constructor() {
    super();
    this.drawBy(this.letters);
  }

  get text(): string {
    return this._text;
  }
  set text(text: string | number | null | undefined) {
    const next = String(text ?? '');
    if (next === this._text) return;
    this._text = next;
    this.changed();
  }

  /** The name of a font: its file is "bitmapFont/NAME.fnt". */
  get font(): string {
    return this._font;
  }
  set font(font: string) {
    if (font === this._font) return;
    this._font = font;
    this.loaded = loader.get<BitmapFont>(this.url);
    this.changed();
    this.bring();
  }

  private get url(): string {
    return `bitmapFont/${this._font}.fnt`;
  }

  private bring(): void {
    if (this._font && !this.loaded) loader.load(this.url, { kind: 'bitmapFont', owner: this, done: this.arrived });
  }

  /** How large its letters are: as they were drawn, unless it is set. */
  get fontSize(): number | undefined {
    return this._fontSize;
  }
  set fontSize(size: number | undefined) {
    this._fontSize = size;
    this.changed();
  }

  /** Laid over the colours of its letters; white leaves them as they are. */
  get color(): string {
    return `#${this.letters.tint.toString(16).padStart(6, '0')}`;
  }
  set color(color: string) {
    this.letters.tint = color;
  }

  get letterSpacing(): number {
    return this._letterSpacing;
  }
  set letterSpacing(spacing: number) {
    this._letterSpacing = spacing;
    this.changed();
  }

  get align(): Align {
    return this._align;
  }
  set align(align: Align) {
    this._align = align;
    this.letters.change();
  }

  get valign(): Valign {
    return this._valign;
  }
  set valign(valign: Valign) {
    this._valign = valign;
    this.letters.change();
  }

  get textWidth(): number {
    const { glyphs } = this;
    const advances = glyphs.reduce((sum, { advance }) => sum + advance, 0);
    return advances * this.zoom + Math.max(0, glyphs.length - 1) * this._letterSpacing;
  }
  get textHeight(): number {
    return this._text && this.loaded ? this.loaded.lineHeight * this.zoom : 0;
  }

  protected override get measuredWidth(): number {
    return this.textWidth;
  }
  protected override get measuredHeight(): number {
    return this.textHeight;
  }

  /** @internal */
  get zoom(): number {
    return this.loaded && this._fontSize ? this._fontSize / this.loaded.size : 1;
  }

  protected override laidOut(): void {
    this.letters.change();
  }

  private changed(): void {
    const glyphs: Glyph[] = [];
    // a battle's numbers change in each frame, for which Array.from is too slow
    for (const sign of this._text) {
      const glyph = this.loaded?.glyphs.get(sign);
      if (glyph) glyphs.push(glyph);
    }
    this.glyphs = glyphs;
    this.letters.change();
    this.sized();
  }

  private arrived(font: BitmapFont | null): void {
    if (this.destroyed) return;
    if (!font) clock.once(AGAIN, this, this.bring);
    // another one may have been chosen meanwhile
    if (!font || font !== loader.get<BitmapFont>(this.url)) return;
    this.loaded = font;
    this.changed();
    this.emit('loaded');
  }
}

class LettersView extends QuadView {
  private readonly owner: BitmapLabel;

  constructor(owner: BitmapLabel) {
    super();
    this.owner = owner;
    // numbers fly and grow, which whole pixels would make them do in jerks
    this.roundPixels = false;
  }

  protected override lay(): void {
    const { width, height, textWidth, textHeight, zoom, align, valign, letterSpacing } = this.owner;
    const y = (height - textHeight) * SHARE[valign];
    let x = (width - textWidth) * SHARE[align];
    for (const { texture, dx, dy, advance } of this.owner.glyphs) {
      this.put(texture, x + dx * zoom, y + dy * zoom, texture.width * zoom, texture.height * zoom);
      x += advance * zoom + letterSpacing;
    }
  }

  protected override updateBounds(): void {
    this._bounds.set(0, 0, this.owner.width, this.owner.height);
  }
}
