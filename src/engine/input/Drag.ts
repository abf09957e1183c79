/*
 * Moves a node with a touch and lets it glide on afterwards. The first `follow` that finds the
 * node displayed fixes its starting place, and later ones add the swipe's way to that. `end` does
 * nothing unless a `follow` has begun the drag. Glides are shared by node, so that a new drag
 * stops the last one.
 */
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
}

const GLIDE = 2000;

const gliding = new WeakMap<Sprite, Tween>();

/** A node that follows the pointer, and glides on by itself. */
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
    // Reckoned from the start, not from where the node stands, so what the bounds cut off doesn't
    // add up.
    const { x, y } = this.within(sum(this.from, swipe.wayIn(node.parent!)));
    node.pos(x, y);
    node.emit('drag', touch);
  }

  end(touch: Touch): void {
    const { node, swipe } = this;
    if (!swipe) return;
    node.emit('dragend', touch);
    // Asked after `dragend`, as a handler may have removed the node.
    if (this.options.inertia && node.displayed) this.glide(swipe.glideIn(node.parent!, GLIDE));
  }

  private glide(onward: Point): void {
    const { node } = this;
    const { x, y } = this.within(sum(node, onward));
    const way = Math.hypot(x - node.x, y - node.y);
    if (way < 1) return;
    // A way cut short by the bounds takes proportionally less time: 100 of 400 units take 500 ms.
    const ms = (GLIDE * way) / Math.hypot(onward.x, onward.y);
    gliding.set(node, tween(node, { x, y }, ms, { ease: ease.expoOut, onStep: () => node.emit('drag') }));
  }

  private within({ x, y }: Point): Point {
    const { bounds } = this.options;
    if (!bounds) return { x, y };
    return { x: limit(x, bounds.x, bounds.width), y: limit(y, bounds.y, bounds.height) };
  }
}

const sum = (one: Point, other: Point): Point => ({ x: one.x + other.x, y: one.y + other.y });

/**
 * With a negative length, `from` wins.
 */
const limit = (value: number, from: number, length: number) => Math.max(from, Math.min(from + length, value));
