import type { Sprite } from '../display/Sprite.ts';
import { Box } from './Box.ts';
import { ScrollBar } from './ScrollBar.ts';

/**
 * Shows as much of its children as its size lets through, and scrolls them in both directions. Event: "fill", when what it
 * holds has been laid out anew.
 */
export class Panel extends Box {
  /** The one at the right, and the one at the foot. */
  readonly vertical = new ScrollBar(this);
  readonly horizontal = new ScrollBar(this);

  constructor() {
    super();
    this.horizontal.vertical = false;
    for (const bar of [this.vertical, this.horizontal]) {
      bar.zOrder = 1;
      this.addChild(bar);
      bar.on('change', this, this.show);
    }
  }

  /** How far its content reaches. */
  get contentWidth(): number {
    return this.reach((one) => one.leftEdge + one.shownWidth);
  }
  get contentHeight(): number {
    return this.reach((one) => one.topEdge + one.shownHeight);
  }

  protected override get measuredWidth(): number {
    return this.contentWidth;
  }
  protected override get measuredHeight(): number {
    return this.contentHeight;
  }

  protected override childResized(child: Sprite): void {
    if (child !== this.vertical && child !== this.horizontal) this.adapt();
  }

  protected override laidOut(): void {
    this.adapt();
  }

  private adapt(): void {
    const { vertical, horizontal, width, height, contentWidth, contentHeight } = this;
    vertical.share = height / contentHeight;
    horizontal.share = width / contentWidth;
    vertical.setScroll(0, Math.max(0, contentHeight - height), vertical.value);
    horizontal.setScroll(0, Math.max(0, contentWidth - width), horizontal.value);
    this.show();
    this.emit('fill');
  }

  /** The bars are children too, but stay where they are seen. */
  private show(): void {
    const { vertical, horizontal, width, height } = this;
    const x = horizontal.value;
    const y = vertical.value;
    this.clip = vertical.visible || horizontal.visible ? { x, y, width, height } : null;
    vertical.height = height;
    vertical.pos(x + width - vertical.width, y);
    horizontal.width = width;
    horizontal.pos(x, y + height - horizontal.height);
  }

  private reach(end: (one: Sprite) => number): number {
    const { vertical, horizontal } = this;
    const seen = this.children.filter((one) => one.visible && one !== vertical && one !== horizontal);
    return Math.max(0, ...seen.map(end));
  }
}
