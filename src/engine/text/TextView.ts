import type { Container, Renderer } from 'pixi.js';
import { stage } from '../display/Stage.ts';
import { clock } from '../time/clocks.ts';
import { fontsAtHand } from './fonts.ts';
import { measure, type Run } from './layout.ts';
import { QuadView } from './QuadView.ts';
import { signsOf } from './signs.ts';
import type { TextControl } from './TextControl.ts';
import { acquire, release, repaint, type TextPicture } from './TextPages.ts';

/** Longer texts are painted in parts, or they would not fit on a page. */
const LONGEST = 800;
/** Nor may a single sign be higher than a page. */
const HIGHEST = 600;

/** What the renderer sees of a text: a picture for each stretch, painted for the size at which it is shown. */
export class TextView extends QuadView {
  /** @internal Pixels to a unit: as painted, and as they were when somebody last looked. */
  painted = 0;
  /** @internal */
  seen = 0;

  private readonly owner: TextControl;
  private pictures: TextPicture[] = [];

  constructor(owner: TextControl) {
    super();
    this.owner = owner;
  }

  override drop(): void {
    super.drop();
    this.pictures.forEach(release);
    this.pictures = [];
    this.painted = 0;
    sharpness.views.delete(this);
  }

  /** Paints it while nobody sees it: its pixels stay, so that the frame that shows it has less to do. */
  paintAhead(): void {
    if (!sharpness.renderer) return;
    this.update(sharpness.renderer);
    this.drop();
  }

  protected override lay(renderer: Renderer): void {
    const former = this.pictures;
    this.pictures = [];
    sharpness.watch(this, renderer);
    const { owner } = this;
    for (const line of owner.covered ? [] : owner.layout.lines) {
      const left = owner.lineX(line.width);
      for (const run of line.runs) {
        if (!run.piece.picture && run.text.trim()) this.write(run, left + run.x, owner.textY + line.baseline);
      }
    }
    // only now, so that what it still shows isn't painted again
    former.forEach(release);
  }

  private write(run: Run, x: number, baseline: number): void {
    const { style } = run.piece;
    const scale = Math.min(this.painted, HIGHEST / style.size);
    const texts = run.width * scale > LONGEST ? partsOf(run, scale) : [run.text];
    for (const text of texts) {
      const length = measure(text, style);
      const picture = acquire(text, style, length, scale);
      const { texture, originX, originY, width, height } = picture;
      this.pictures.push(picture);
      this.put(texture, x - originX / scale, baseline - originY / scale, width / scale, height / scale);
      x += length;
    }
  }

  protected override updateBounds(): void {
    const { layout, textY, stroke } = this.owner;
    const left = this.owner.lineX(layout.width) - stroke / 2;
    const top = textY - stroke / 2;
    this._bounds.set(left, top, left + layout.width + stroke, top + layout.height + stroke);
  }
}

function partsOf({ text, width }: Run, scale: number): string[] {
  const signs = signsOf(text);
  const each = Math.max(1, Math.floor((signs.length * LONGEST) / (width * scale)));
  const count = Math.ceil(signs.length / each);
  return Array.from({ length: count }, (_, i) => signs.slice(i * each, (i + 1) * each).join(''));
}

/** How often texts are looked at, in ms. */
const LOOK = 200;

/** Keeps texts sharp: whatever came to rest at another scale is painted anew, and everything when a font arrives. */
const sharpness = {
  views: new Set<TextView>(),
  renderer: undefined as Renderer | undefined,
  fonts: 0,
  /** Of the whole stage. */
  scale: 0,

  watch(view: TextView, renderer: Renderer): void {
    this.views.add(view);
    if (this.renderer !== renderer) {
      this.renderer = renderer;
      this.fonts = fontsAtHand();
      clock.loop(LOOK, this, this.look);
    }
    // a window that opens begins small: its texts are painted for the size that they will have
    view.painted ||= Math.max(this.scaleOf(view), this.scaleOf(stage.node));
  },

  scaleOf(node: Container): number {
    const { a, b } = node.worldTransform;
    return Math.round(Math.hypot(a, b) * this.renderer!.resolution * 10000) / 10000;
  },

  look(): void {
    if (this.fonts !== fontsAtHand()) {
      this.fonts = fontsAtHand();
      repaint();
    }
    const former = this.scale;
    this.scale = this.scaleOf(stage.node);
    // the phone was turned, or the window has another size
    const isNew = former !== this.scale;
    for (const view of this.views) {
      if (!view.isSeen) continue;
      const scale = this.scaleOf(view);
      if (scale && (isNew || scale === view.seen) && scale !== view.painted) {
        view.painted = scale;
        view.change();
      }
      view.seen = scale;
    }
  },
};
