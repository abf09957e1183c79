import { Graphics } from 'pixi.js';
import type { Point } from './Rect.ts';
import { Sprite } from './Sprite.ts';

/** How a figure is drawn: filled, outlined or both. A text alone is the colour that fills it. */
export type Paint =
  | string
  | {
      fill?: string;
      line?: string;
      /** 1 unless given. */
      lineWidth?: number;
      alpha?: number;
    };

/**
 * Drawn figures, one on the other, until `clear()`. All angles are in degrees, clockwise, 0 points to the right.
 *
 *     new Shape().rect(0, 0, 200, 80, '#123').circle(40, 40, 20, { line: '#fff', lineWidth: 3 });
 */
export class Shape extends Sprite {
  private graphics = new Graphics();

  constructor() {
    super();
    this.drawBy(this.graphics);
  }

  rect(x: number, y: number, width: number, height: number, paint: Paint, radius = 0): this {
    if (radius) this.graphics.roundRect(x, y, width, height, radius);
    else this.graphics.rect(x, y, width, height);
    return this.paint(paint);
  }

  circle(x: number, y: number, radius: number, paint: Paint): this {
    this.graphics.circle(x, y, radius);
    return this.paint(paint);
  }

  /** A piece of a disc, from one angle to another: a mask that grows is one cleared and drawn again in each frame. */
  pie(x: number, y: number, radius: number, from: number, to: number, paint: Paint): this {
    const radians = Math.PI / 180;
    if (to - from >= 360) return this.circle(x, y, radius, paint);
    this.graphics
      .moveTo(x, y)
      .arc(x, y, radius, from * radians, to * radians)
      .closePath();
    return this.paint(paint);
  }

  /** A line through points given as x, y, x, y, … */
  line(points: number[], color: string, width = 1): this {
    this.graphics.poly(points, false).stroke({ color, width });
    this.sized();
    return this;
  }

  /** A straight line of dashes, the last one cut where it ends. */
  dashes(from: Point, to: Point, color: string, width = 1, dash = 10, gap = 5): this {
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    const at = (way: number) => [from.x + ((to.x - from.x) * way) / length, from.y + ((to.y - from.y) * way) / length];
    for (let way = 0; way < length; way += dash + gap) {
      this.graphics.poly([...at(way), ...at(Math.min(way + dash, length))], false);
    }
    this.graphics.stroke({ color, width });
    this.sized();
    return this;
  }

  clear(): this {
    this.graphics.clear();
    this.sized();
    return this;
  }

  override destroy(): void {
    super.destroy();
    // whoever still draws does no harm
    this.graphics = new Graphics();
  }

  protected override get measuredWidth(): number {
    return Math.max(super.measuredWidth, this.graphics.bounds.maxX);
  }

  protected override get measuredHeight(): number {
    return Math.max(super.measuredHeight, this.graphics.bounds.maxY);
  }

  private paint(paint: Paint): this {
    const { fill, line, lineWidth = 1, alpha = 1 } = typeof paint === 'string' ? { fill: paint } : paint;
    if (fill) this.graphics.fill({ color: fill, alpha });
    if (line) this.graphics.stroke({ color: line, width: lineWidth, alpha });
    this.sized();
    return this;
  }
}
