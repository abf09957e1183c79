import type { Point, Rect } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { ease } from '../time/ease.ts';
import { type Tween, tween } from '../time/tween.ts';
import type { Swipe } from './Swipe.ts';
import type { Touch } from './Touch.ts';

export interface DragOptions {
  /** Where its x and y may go, as its parent measures. */
  bounds?: Readonly<Rect>;
  /** Whether it glides on when it is let go. */
  inertia?: boolean;
  /** How far it can be pulled beyond its bounds. It returns in 300 ms. */
  elastic?: number;
}

const GLIDE = 2000;
const RETURN = 300;
/** How steeply `ease.expoOut` begins: what turns a speed into a distance. */
const STEEPNESS = 10 * Math.LN2;

const gliding = new WeakMap<Sprite, Tween>();

/** A node that follows the pointer, and glides on and returns by itself. */
export class Drag {
  readonly node: Sprite;
  private readonly options: DragOptions;
  private swipe?: Swipe;
  /** Where it stood before. */
  private from!: Point;

  constructor(node: Sprite, options: DragOptions) {
    gliding.get(node)?.stop();
    this.node = node;
    this.options = options;
  }

  follow(touch: Touch, swipe: Swipe): void {
    const { node } = this;
    if (!node.displayed) return;
    if (!this.swipe) {
      this.swipe = swipe;
      this.from = { x: node.x, y: node.y };
      node.emit('dragstart', touch);
    }
    const { x, y } = this.within(sum(this.from, swipe.wayIn(node.parent!)), this.options.elastic);
    node.pos(x, y);
    node.emit('drag', touch);
  }

  end(touch: Touch): void {
    const { node, swipe } = this;
    if (!swipe) return;
    node.emit('dragend', touch);
    if (!node.displayed) return;
    if (this.options.inertia && this.isHome()) this.glideOn(swipe.onwardIn(node.parent!, GLIDE / STEEPNESS));
    else this.comeBack();
  }

  private glideOn(onward: Point): void {
    const { node } = this;
    const end = this.within(sum(node, onward), this.options.elastic);
    const way = Math.hypot(end.x - node.x, end.y - node.y);
    if (way >= 1) this.glide(end, (GLIDE * way) / Math.hypot(onward.x, onward.y), () => this.comeBack());
  }

  private comeBack(): void {
    if (!this.isHome()) this.glide(this.within(this.node), RETURN);
  }

  private isHome(): boolean {
    const { x, y } = this.within(this.node);
    return x === this.node.x && y === this.node.y;
  }

  private glide(to: Point, ms: number, onDone?: () => void): void {
    const { node } = this;
    const onStep = () => node.emit('drag');
    gliding.set(node, tween(node, { x: to.x, y: to.y }, ms, { ease: ease.expoOut, onStep, onDone }));
  }

  private within({ x, y }: Point, elastic = 0): Point {
    const { bounds } = this.options;
    if (!bounds) return { x, y };
    return {
      x: limit(x, bounds.x, bounds.x + bounds.width, elastic),
      y: limit(y, bounds.y, bounds.y + bounds.height, elastic),
    };
  }
}

const sum = (one: Point, other: Point): Point => ({ x: one.x + other.x, y: one.y + other.y });

/** The further beyond, the harder it pulls back; `elastic` is never quite reached. */
function limit(value: number, least: number, most: number, elastic: number): number {
  const inside = Math.max(least, Math.min(most, value));
  const beyond = value - inside;
  return beyond && elastic ? inside + (beyond * elastic) / (Math.abs(beyond) + elastic) : inside;
}
