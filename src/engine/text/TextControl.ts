import { Control } from '../controls/Control.ts';
import type { Sprite } from '../display/Sprite.ts';
import { Standing } from '../display/Standing.ts';
import type { Layout, TextStyle } from './layout.ts';
import type { Face } from './signs.ts';
import { TextView } from './TextView.ts';

export type Align = 'left' | 'center' | 'right';
export type Valign = 'top' | 'middle' | 'bottom';
type Padding = readonly [top: number, right: number, bottom: number, left: number];

export const SHARE = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };
const NO_PADDING: Padding = [0, 0, 0, 0];

/** What only counts, and how it looks: with other numbers a text says the same. */
const COUNTS = /<[^>]*>|[\d.,:%/+×万亿\s-]+/g;
const saysTheSame = (one: string, other: string): boolean => one.replace(COUNTS, '') === other.replace(COUNTS, '');

/** What label and rich text have in common: a style, and a text that is laid out as soon as someone asks for its size. */
export abstract class TextControl extends Control {
  /** @internal */
  protected readonly style: TextStyle = {
    face: 'text',
    size: 22,
    color: '#bebebe',
    stroke: 0,
    strokeColor: '#0c0e1d',
    spacing: 0,
  };

  private readonly writing = new TextView(this);
  private _align: Align = 'left';
  private _valign: Valign = 'top';
  private _wrap = false;
  private _leading = 0;
  private _padding = NO_PADDING;
  private laid?: Layout;
  private laidWidth = 0;
  private laidHeight = 0;
  private words?: Standing<string>;

  constructor() {
    super();
    this.drawBy(this.writing);
  }

  /** What stands in it, with its markup. */
  protected abstract readonly written: string;

  override get speaks(): boolean {
    return !saysTheSame(this.written, '');
  }

  /** What it says is about to change. */
  protected says(text: string, before: string): void {
    if (!this.displayed) return;
    this.words ??= new Standing(before, 0, saysTheSame);
    this.words.become(text);
  }

  override get saidIn(): number {
    return Math.max(this.newIn, this.words?.since ?? 0);
  }

  /** Lays the text out in a box, whose sides are infinite where nobody has set them. */
  protected abstract compose(width: number, height: number): Layout;

  get font(): Face {
    return this.style.face;
  }
  set font(font: Face) {
    this.restyle('face', font);
  }

  get fontSize(): number {
    return this.style.size;
  }
  set fontSize(size: number) {
    this.restyle('size', size);
  }

  get color(): string {
    return this.style.color;
  }
  set color(color: string) {
    this.restyle('color', color);
  }

  /** The width of the outline, half of which lies outside of the signs. */
  get stroke(): number {
    return this.style.stroke;
  }
  set stroke(width: number) {
    this.restyle('stroke', width);
  }

  get strokeColor(): string {
    return this.style.strokeColor;
  }
  set strokeColor(color: string) {
    this.restyle('strokeColor', color);
  }

  /** Room between two signs, beyond what the font gives. */
  get letterSpacing(): number {
    return this.style.spacing;
  }
  set letterSpacing(spacing: number) {
    this.restyle('spacing', spacing);
  }

  get align(): Align {
    return this._align;
  }
  set align(align: Align) {
    this._align = align;
    this.redrawn();
  }

  get valign(): Valign {
    return this._valign;
  }
  set valign(valign: Valign) {
    this._valign = valign;
    this.redrawn();
  }

  /** Breaks lines at the width that was set. */
  get wrap(): boolean {
    return this._wrap;
  }
  set wrap(wrap: boolean) {
    if (wrap === this._wrap) return;
    this._wrap = wrap;
    this.changed();
  }

  /** Room between two lines, beyond the half of a sign that there always is. */
  get leading(): number {
    return this._leading;
  }
  set leading(leading: number) {
    if (leading === this._leading) return;
    this._leading = leading;
    this.changed();
  }

  /** Room around the text, within the own size. */
  get padding(): Padding {
    return this._padding;
  }
  set padding(padding: Padding) {
    this._padding = padding;
    this.changed();
  }

  /** How wide the longest line is. */
  get textWidth(): number {
    return this.layout.width;
  }
  get textHeight(): number {
    return this.layout.height;
  }

  protected override get measuredWidth(): number {
    return this.textWidth + this._padding[1] + this._padding[3];
  }
  protected override get measuredHeight(): number {
    return this.textHeight + this._padding[0] + this._padding[2];
  }

  /** @internal */
  get layout(): Layout {
    const { fixedWidth = Number.POSITIVE_INFINITY, fixedHeight = Number.POSITIVE_INFINITY } = this;
    if (!this.laid || fixedWidth !== this.laidWidth || fixedHeight !== this.laidHeight) {
      const [top, right, bottom, left] = this._padding;
      this.laidWidth = fixedWidth;
      this.laidHeight = fixedHeight;
      this.laid = this.compose(fixedWidth - left - right, fixedHeight - top - bottom);
    }
    return this.laid;
  }

  /** @internal Whether something else shows the text for the time being. */
  get covered(): boolean {
    return false;
  }

  /** @internal Where a line of this width begins. */
  lineX(width: number): number {
    const [, right, , left] = this._padding;
    return left + (this.width - left - right - width) * SHARE[this._align];
  }

  /** @internal Where the first line begins. */
  get textY(): number {
    const [top, , bottom] = this._padding;
    return top + (this.height - top - bottom - this.textHeight) * SHARE[this._valign];
  }

  private restyle<Key extends keyof TextStyle>(key: Key, value: TextStyle[Key]): void {
    if (value === this.style[key]) return;
    this.style[key] = value;
    this.changed();
  }

  /** The text, or how it is laid out, has changed. */
  protected changed(): void {
    this.laid = undefined;
    this.redrawn();
    this.sized();
  }

  protected override laidOut(): void {
    this.redrawn();
  }

  /** @internal Something about its look has changed. */
  redrawn(): void {
    this.writing.change();
  }

  /** @internal */
  paintAhead(): void {
    this.writing.paintAhead();
  }

  protected override enter(onStage: boolean): void {
    super.enter(onStage);
    if (!this.displayed) this.writing.drop();
  }
}

/**
 * Paints the texts of a view that is soon to be shown. Signs that nobody has seen yet take a large part of the frame in which
 * they appear, so let them have one before it.
 */
export function paintTexts(node: Sprite): void {
  if (!node.visible) return;
  if (node instanceof TextControl) node.paintAhead();
  for (const child of node.children) paintTexts(child);
}
