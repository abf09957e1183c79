import type { Point, Rect } from '../display/Rect.ts';
import type { Sprite } from '../display/Sprite.ts';
import { clock } from '../time/clocks.ts';
import { ease } from '../time/ease.ts';
import { type Tween, tween } from '../time/tween.ts';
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
  private readonly grip: Point;
  private moved = false;
  private lastX: number;
  private lastY: number;
  private speedX = 0;
  private speedY = 0;

  constructor(node: Sprite, options: DragOptions, pressedAt: Point) {
    gliding.get(node)?.stop();
    const at = node.parent!.toLocal(pressedAt);
    this.node = node;
    this.options = options;
    this.grip = { x: at.x - node.x, y: at.y - node.y };
    this.lastX = node.x;
    this.lastY = node.y;
    clock.frameLoop(1, this, this.measure);
  }

  follow(touch: Touch): void {
    const { node, grip } = this;
    if (!node.displayed) return;
    const begins = !this.moved;
    if (begins) node.emit('dragstart', touch);
    this.moved = true;
    const at = node.parent!.toLocal(touch);
    const { x, y } = this.within({ x: at.x - grip.x, y: at.y - grip.y }, this.options.elastic);
    node.pos(x, y);
    // it catches up with the finger at first, which is no speed
    if (begins) [this.lastX, this.lastY] = [x, y];
    node.emit('drag', touch);
  }

  end(touch: Touch): void {
    clock.cancelAll(this);
    if (!this.moved) return;
    this.node.emit('dragend', touch);
    if (!this.node.displayed) return;
    if (this.options.inertia && this.isHome()) this.glideOn();
    else this.comeBack();
  }

  private glideOn(): void {
    const { node } = this;
    const reach = GLIDE / STEEPNESS;
    const end = this.within({ x: node.x + this.speedX * reach, y: node.y + this.speedY * reach }, this.options.elastic);
    const way = Math.hypot(end.x - node.x, end.y - node.y);
    const whole = Math.hypot(this.speedX, this.speedY) * reach;
    if (way >= 1) this.glide(end, (GLIDE * way) / whole, () => this.comeBack());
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

  private measure(): void {
    const { node } = this;
    if (!clock.delta) return;
    this.speedX = (this.speedX + (node.x - this.lastX) / clock.delta) / 2;
    this.speedY = (this.speedY + (node.y - this.lastY) / clock.delta) / 2;
    this.lastX = node.x;
    this.lastY = node.y;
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

/** The further beyond, the harder it pulls back; `elastic` is never quite reached. */
function limit(value: number, least: number, most: number, elastic: number): number {
  const inside = Math.max(least, Math.min(most, value));
  const beyond = value - inside;
  return beyond && elastic ? inside + (beyond * elastic) / (Math.abs(beyond) + elastic) : inside;
}
