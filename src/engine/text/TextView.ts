import {
  BatchableSprite,
  ExtensionType,
  extensions,
  type InstructionSet,
  type Renderer,
  type RenderPipe,
  ViewContainer,
} from 'pixi.js';
import { stage } from '../display/Stage.ts';
import { clock } from '../time/clocks.ts';
import type { Run } from './layout.ts';
import { measure } from './layout.ts';
import { signsOf } from './signs.ts';
import type { TextControl } from './TextControl.ts';
import { acquire, release, repaint, type TextPicture, textUploader } from './TextPages.ts';

/** Longer texts are painted in parts, or they would not fit on a page. */
const LONGEST = 1000;
/** Nor may a single sign be higher than a page. */
const HIGHEST = 600;

/** What the renderer sees of a text: a few pictures, painted when it is first drawn and given back when it leaves. */
export class TextView extends ViewContainer {
  override readonly renderPipeId = 'words';
  readonly batched = true;
  /** @internal Pixels to a unit: as painted, and as the last look at it found. */
  painted = 0;
  seen = 0;
  parts: BatchableSprite[] = [];

  private readonly owner: TextControl;
  private pictures: TextPicture[] = [];
  private stale = true;

  constructor(owner: TextControl) {
    super({});
    this.owner = owner;
    this.roundPixels = true;
  }

  /** Something about the text has changed. */
  change(): void {
    this.stale = true;
    this.onViewUpdate();
  }

  /** Gives its pictures back. */
  drop(): void {
    this.pictures.forEach(release);
    this.pictures = [];
    this.parts = [];
    this.painted = 0;
    this.stale = true;
    shown.delete(this);
  }

  /** Brings the pictures up to date; tells whether the renderer has to arrange its batches anew. */
  update(scale: number): boolean {
    if (!this.stale && scale === this.painted) return false;
    const { pictures, parts } = this;
    this.stale = false;
    this.painted = scale;
    this.pictures = [];
    this.parts = [];
    shown.add(this);
    const top = this.owner.textY;
    for (const line of this.owner.layout.lines) {
      const left = this.owner.lineX(line.width);
      for (const run of line.runs) {
        if (!run.piece.picture && run.text.trim()) this.add(run, left + run.x, top + line.baseline, scale, parts);
      }
    }
    // only now, so that what is still the same stays painted
    pictures.forEach(release);
    return (
      this.parts.length !== parts.length ||
      this.parts.some((part) => !part._batch || !part._batcher.checkAndUpdateTexture(part, part.texture))
    );
  }

  private add(run: Run, x: number, baseline: number, scale: number, parts: BatchableSprite[]): void {
    const { style } = run.piece;
    const pixels = Math.min(scale, HIGHEST / style.size);
    for (const text of run.width * pixels > LONGEST ? piecesOf(run, pixels) : [run.text]) {
      const width = text === run.text ? run.width : measure(signsOf(text), style);
      const picture = acquire(text, style, width, pixels);
      this.pictures.push(picture);
      const part = parts[this.parts.length] ?? this.newPart();
      part.texture = picture.texture;
      const left = x - picture.originX / pixels;
      const top = baseline - picture.originY / pixels;
      part.bounds = {
        minX: left,
        maxX: left + picture.width / pixels,
        minY: top,
        maxY: top + picture.height / pixels,
      };
      this.parts.push(part);
      x += width;
    }
  }

  private newPart(): BatchableSprite {
    const part = new BatchableSprite();
    part.renderable = this;
    part.transform = this.groupTransform;
    part.roundPixels = 1;
    return part;
  }

  protected override updateBounds(): void {
    const { layout, textY } = this.owner;
    const left = Math.min(...layout.lines.map((line) => this.owner.lineX(line.width)), 0);
    const edge = this.owner.stroke / 2;
    this._bounds.set(left - edge, textY - edge, left + layout.width + edge, textY + layout.height + edge);
  }
}

function piecesOf(run: Run, scale: number): string[] {
  const signs = signsOf(run.text);
  const each = Math.max(1, Math.floor((signs.length * LONGEST) / (run.width * scale)));
  const pieces: string[] = [];
  for (let i = 0; i < signs.length; i += each) pieces.push(signs.slice(i, i + each).join(''));
  return pieces;
}

const shown = new Set<TextView>();

/** Puts texts into the same batches as the pictures around them. */
class TextPipe implements RenderPipe<TextView> {
  static extension = { type: [ExtensionType.WebGLPipes], name: 'words' } as const;

  private readonly renderer: Renderer;
  private fonts = 0;

  constructor(renderer: Renderer) {
    this.renderer = renderer;
    clock.loop(200, this, this.look);
  }

  validateRenderable(view: TextView): boolean {
    return view.globalDisplayStatus === 7 && view.update(view.painted || this.firstScaleOf(view));
  }

  addRenderable(view: TextView, instructions: InstructionSet): void {
    view.update(view.painted || this.firstScaleOf(view));
    for (const part of view.parts) this.renderer.renderPipes.batch.addToBatch(part, instructions);
  }

  updateRenderable(view: TextView): void {
    for (const part of view.parts) part._batcher.updateElement(part);
  }

  destroy(): void {
    clock.cancelAll(this);
  }

  private scaleOf(view: ViewContainer | typeof stage.node): number {
    const { a, b } = view.worldTransform;
    return Math.round(Math.hypot(a, b) * this.renderer.resolution * 10000) / 10000;
  }

  /** A window that opens begins small: its texts are painted for the size that they will have. */
  private firstScaleOf(view: TextView): number {
    view.seen = Math.max(this.scaleOf(view), this.scaleOf(stage.node));
    return view.seen;
  }

  /** Paints what has come to rest at another scale anew, and everything when a font has arrived. */
  private look(): void {
    if (this.fonts !== document.fonts.size) {
      this.fonts = document.fonts.size;
      repaint();
    }
    for (const view of shown) {
      const scale = this.scaleOf(view);
      if (scale === view.seen && scale !== view.painted && scale) {
        view.painted = scale;
        view.change();
      }
      view.seen = scale;
    }
  }
}

extensions.add(TextPipe, { type: ExtensionType.TextureUploaderWebGL, name: 'text', ref: textUploader });
