import type { DragOptions } from '../input/Drag.ts';
import { pointer } from '../input/Pointer.ts';
import { battleClock, clock, upkeep } from '../time/clocks.ts';
import { stopTweens } from '../time/tween.ts';
import { Drawn } from './Drawn.ts';
import { type Dock, Docking, dock, isTall, isWide } from './dock.ts';
import { type Area, takes } from './Rect.ts';

/**
 * What would be a fault anywhere else: texts that are "cut" off or leave their window, as in a marquee; an "overlap" with
 * what isn't in it, as of a stamp; both, because it "drifts" under other things as a map does; "raw" texts, as in a log; a "silent"
 * button, as one that counts no further.
 */
export type Meant = 'cut' | 'overlap' | 'drifts' | 'raw' | 'silent';

/** The events that come from a pointer; who listens to one of them can be hit. */
const POINTER_EVENTS = new Set(['press', 'release', 'tap', 'doubletap', 'move', 'over', 'out', 'wheel', 'hold']);

/**
 * A node of the display list. It has a place, a size and children, tells when it enters or leaves the stage, and keeps
 * itself docked to its parent's edges when asked to.
 *
 *     const box = new Sprite();
 *     box.size(200, 100).pos(20, 40);
 *     parent.addChild(box);
 *
 * Events: "display" and "undisplay" (it entered or left the stage, also with an ancestor), "added" and "removed",
 * "resize", "destroy", and those of the pointer, which go up from the node that was hit.
 */
export class Sprite extends Drawn {
  name = '';
  /** Whatever its owner wants to remember with it. */
  tag: unknown = undefined;
  /** For whoever checks screens; it holds for all that lies in it, and changes nothing. */
  meant: Meant | undefined = undefined;
  parent: Sprite | null = null;
  /** In the order in which they were added, which is also that of drawing as long as all have the same `zOrder`. */
  readonly children: Sprite[] = [];
  destroyed = false;

  /** The area that takes the pointer, in own coordinates: the own size, unless it is set. */
  hitArea: Readonly<Area> | null = null;
  /**
   * Whether the pointer can hit it: left open, as soon as it listens to a pointer event; `false` also shuts out its
   * children.
   */
  mouseEnabled: boolean | undefined = undefined;
  /** It tells what has come of a tap: who goes on tapping means it, too, and all that lies in it. */
  leadsOn = false;
  /** It closes what it lies in: who goes on tapping means the next way out, too. */
  leadsOut = false;
  /** One more tap on it, or on what lies in it, doesn't do the same again, but takes it back or leads on: a quick one isn't heard. */
  alternates = false;

  /** @internal */
  protected fixedWidth: number | undefined = undefined;
  /** @internal */
  protected fixedHeight: number | undefined = undefined;

  private onStage = false;
  private pointerTypes = 0;
  private _zOrder = 0;
  private drawn: Sprite[] = this.children;

  private _dock: Docking | undefined = undefined;
  private lastWidth = 0;
  private lastHeight = 0;

  // ---- size ----

  get width(): number {
    return this.fixedWidth ?? this._clip?.width ?? this.measuredWidth;
  }
  set width(width: number | undefined) {
    if (width === this.fixedWidth) return;
    this.fixedWidth = width;
    this.sized();
  }

  get height(): number {
    return this.fixedHeight ?? this._clip?.height ?? this.measuredHeight;
  }
  set height(height: number | undefined) {
    if (height === this.fixedHeight) return;
    this.fixedHeight = height;
    this.sized();
  }

  size(width: number, height: number): this {
    if (width === this.fixedWidth && height === this.fixedHeight) return this;
    this.fixedWidth = width;
    this.fixedHeight = height;
    this.sized();
    return this;
  }

  /** The width without one that was set: as far as the visible children reach. Controls measure their content. */
  protected get measuredWidth(): number {
    return this.children.reduce((most, one) => (one.visible ? Math.max(most, one.leftEdge + one.shownWidth) : most), 0);
  }

  protected get measuredHeight(): number {
    return this.children.reduce((most, one) => (one.visible ? Math.max(most, one.topEdge + one.shownHeight) : most), 0);
  }

  /** Call it when the size may have changed: moves what depends on it and tells "resize". */
  protected sized(): void {
    this.settle();
    const { width, height } = this;
    if (width === this.lastWidth && height === this.lastHeight) return;
    this.lastWidth = width;
    this.lastHeight = height;
    this.laidOut(width, height);
    for (const child of this.children) if (child._dock) dock(child, child._dock);
    if (this._dock) dock(this, this._dock);
    this.emit('resize');
    this.tellParent();
  }

  protected tellParent(): void {
    this.parent?.childResized(this);
  }

  /** For controls: fit the content to the new size, before anyone hears of it. */
  protected laidOut(_width: number, _height: number): void {}

  /** For boxes: a child came, went, changed its size or became visible or invisible. */
  protected childResized(_child: Sprite): void {
    if (this.fixedWidth !== undefined && this.fixedHeight !== undefined) return;
    // measuring takes time: only where something hangs on the size
    const matters = this.anchorX !== undefined || this.anchorY !== undefined || this._dock || this.has('resize');
    if (matters) this.sized();
    else this.tellParent();
  }

  // ---- docking to the parent ----

  /** Distances from the parent's edges or middle; two opposite ones also set the size while both hold. `undefined` lets go. */
  get left(): number | undefined {
    return this._dock?.left;
  }
  set left(distance: number | undefined) {
    this.docked('left', distance);
  }
  get right(): number | undefined {
    return this._dock?.right;
  }
  set right(distance: number | undefined) {
    this.docked('right', distance);
  }
  get top(): number | undefined {
    return this._dock?.top;
  }
  set top(distance: number | undefined) {
    this.docked('top', distance);
  }
  get bottom(): number | undefined {
    return this._dock?.bottom;
  }
  set bottom(distance: number | undefined) {
    this.docked('bottom', distance);
  }
  get centerX(): number | undefined {
    return this._dock?.centerX;
  }
  set centerX(offset: number | undefined) {
    this.docked('centerX', offset);
  }
  get centerY(): number | undefined {
    return this._dock?.centerY;
  }
  set centerY(offset: number | undefined) {
    this.docked('centerY', offset);
  }

  /** Grows in its proportions where its parent is larger, as a picture behind a page has to on the tallest phones. */
  get covers(): boolean {
    return this._dock?.covers ?? false;
  }
  set covers(covers: boolean) {
    this.docked('covers', covers);
  }

  private docked<Side extends keyof Dock>(side: Side, distance: Dock[Side]): void {
    this._dock ??= new Docking();
    const now = this._dock;
    const [wasWide, wasTall] = [isWide(now), isTall(now)];
    now[side] = distance;
    if (wasWide && !isWide(now)) this.width = now.ownWidth;
    else if (!wasWide) now.ownWidth = this.fixedWidth;
    if (wasTall && !isTall(now)) this.height = now.ownHeight;
    else if (!wasTall) now.ownHeight = this.fixedHeight;
    dock(this, now);
  }

  // ---- children ----

  addChild<Child extends Sprite>(child: Child): Child {
    return this.addChildAt(child, this.children.length - (child.parent === this ? 1 : 0));
  }

  addChildAt<Child extends Sprite>(child: Child, index: number): Child {
    if (child.parent === this) {
      this.children.splice(this.children.indexOf(child), 1);
      this.children.splice(index, 0, child);
      this.arrange();
      return child;
    }
    // drawn once more, it would keep the whole stage from being drawn
    if (child.destroyed) throw new Error(`"${child.name}" (${child.constructor.name}) is shown after it was destroyed`);
    child.removeSelf();
    this.children.splice(index, 0, child);
    child.parent = this;
    if (child.isDrawn) this.handOn(child);
    if (this.drawn !== this.children || child._zOrder) upkeep.later(this, this.arrange);
    if (child._dock) dock(child, child._dock);
    child.emit('added');
    if (this.onStage && child.parent === this) {
      child.cameOrWent(true);
      child.enter(true);
    }
    this.childResized(child);
    return child;
  }

  removeChild<Child extends Sprite>(child: Child): Child {
    const index = this.children.indexOf(child);
    if (index < 0) return child;
    this.children.splice(index, 1);
    child._node?.removeFromParent();
    child.parent = null;
    if (this.drawn !== this.children) upkeep.later(this, this.arrange);
    child.emit('removed');
    if (child.onStage) {
      if (child.visible) child.cameOrWent(false);
      child.enter(false);
    }
    this.childResized(child);
    return child;
  }

  removeChildren(): void {
    for (const child of [...this.children]) this.removeChild(child);
  }

  removeSelf(): this {
    this.parent?.removeChild(this);
    return this;
  }

  /** Whether a node is this one, or lies in it however deep. */
  contains(node: Sprite | null): boolean {
    return node !== null && (node === this || this.contains(node.parent));
  }

  getChild<Child extends Sprite = Sprite>(name: string): Child | undefined {
    return this.children.find((child) => child.name === name) as Child | undefined;
  }

  /** Moves it into another parent without moving it on the screen. */
  moveTo(parent: Sprite): void {
    if (parent === this.parent) return;
    const { x, y } = this.parent ? parent.toLocal(this.parent.toGlobal(this)) : this;
    parent.addChild(this);
    this.pos(x, y);
  }

  /** Who has more lies further in front among its siblings; with the same, the one that was added later. */
  get zOrder(): number {
    return this._zOrder;
  }
  set zOrder(order: number) {
    if (order === this._zOrder) return;
    this._zOrder = order;
    if (this.parent) upkeep.later(this.parent, this.parent.arrange);
  }

  /** The children from back to front. */
  get inDrawingOrder(): readonly Sprite[] {
    upkeep.flush(this, this.arrange);
    return this.drawn;
  }

  private arrange(): void {
    const { children } = this;
    this.drawn = children.some((one) => one._zOrder) ? [...children].sort((a, b) => a._zOrder - b._zOrder) : children;
    const node = this._node;
    if (!node) return;
    let index = this.firstChild;
    for (const { _node: child } of this.drawn) {
      if (child?.parent !== node) continue;
      if (node.children[index] !== child) node.setChildIndex(child, index);
      index++;
    }
  }

  override handOn(child: Sprite): void {
    const { _node: node, drawn } = this;
    if (!node || child._node?.parent === node) return;
    let index = node.children.length;
    for (let i = drawn.length - 1; i >= 0 && drawn[i] !== child; i--) if (drawn[i]!._node?.parent === node) index--;
    node.addChildAt(child.node, index);
  }

  // ---- stage ----

  /** Whether it is on the stage, itself or with an ancestor. */
  get displayed(): boolean {
    return this.onStage;
  }

  /** @internal The stage says this of itself; everyone else learns it from the parent. */
  protected enter(onStage: boolean): void {
    if (this.onStage === onStage) return;
    this.onStage = onStage;
    this.staged();
    this.emit(onStage ? 'display' : 'undisplay');
    // a listener may have taken it away again, or moved children about
    for (const child of [...this.children]) if (this.onStage === onStage && child.parent === this) child.enter(onStage);
  }

  /** Whether it is on the stage, and visible with all that it lies in. */
  get seen(): boolean {
    return this.onStage && this.visible && (this.parent?.seen ?? true);
  }

  /** What takes the pointer, in own coordinates. */
  get area(): Readonly<Area> {
    return this.hitArea ?? this._clip ?? { x: 0, y: 0, width: this.width, height: this.height };
  }

  /** Whether a point of the stage lies within its hit area. */
  hits(x: number, y: number): boolean {
    const point = this.toLocal({ x, y });
    return takes(this.area, point.x, point.y);
  }

  /** Lets it follow the pointer from here on until that is released. Call it while the pointer is pressed. */
  startDrag(options: DragOptions = {}): void {
    pointer.startDrag(this, options);
  }

  stopDrag(): void {
    pointer.stopDrag(this);
  }

  /** A finger on a text means what it stands on. */
  get isText(): boolean {
    return false;
  }

  /** @internal Whether it says something by itself: words, or what something is paid with. A number alone only counts. */
  get speaks(): boolean {
    return false;
  }

  /** @internal The frame with which it has begun to say what it says, whatever it counts; 0 for what says nothing. */
  get saidIn(): number {
    return 0;
  }

  /** Whether the pointer takes notice of it. */
  get takesPointer(): boolean {
    return this.mouseEnabled ?? this.pointerTypes > 0;
  }

  protected override listenersChanged(type: string): void {
    if (POINTER_EVENTS.has(type)) this.pointerTypes += this.has(type) ? 1 : -1;
  }

  /** Takes it and its children away for good, with their listeners, timers and what they drew. */
  destroy(): void {
    if (this.destroyed) return;
    this.removeSelf();
    this.destroyed = true;
    for (const child of [...this.children]) child.destroy();
    this.emit('destroy');
    for (const one of [clock, battleClock, upkeep]) one.cancelAll(this);
    stopTweens(this);
    this.offAll();
    this.undraw();
  }
}
