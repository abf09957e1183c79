import { Container, Graphics } from 'pixi.js';
import { Emitter } from '../base/Emitter.ts';
import type { DragOptions } from '../input/Drag.ts';
import { pointer } from '../input/Pointer.ts';
import { battleClock, clock, upkeep } from '../time/clocks.ts';
import { stopTweens } from '../time/tween.ts';
import { type Dock, dock } from './dock.ts';
import type { Filter } from './filters.ts';
import { contains, type Point, type Rect } from './Rect.ts';

export type Blend = 'normal' | 'add' | 'multiply' | 'overlay' | 'erase';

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
export class Sprite extends Emitter {
  /** @internal What the renderer draws. Only the engine touches it. */
  readonly node = new Container();

  name = '';
  /** Whatever its owner wants to remember with it. */
  tag: unknown = undefined;
  parent: Sprite | null = null;
  /** In the order in which they were added, which is also that of drawing as long as all have the same `zOrder`. */
  readonly children: Sprite[] = [];
  destroyed = false;

  /** The area that takes the pointer, in own coordinates: the own size, unless it is set. */
  hitArea: Readonly<Rect> | null = null;
  /**
   * Whether the pointer can hit it: left open, as soon as it listens to a pointer event; `false` also shuts out its
   * children.
   */
  mouseEnabled: boolean | undefined = undefined;

  /** @internal How many of the renderer's children are its own content, below those of its children. */
  protected contentCount = 0;
  /** @internal */
  protected fixedWidth: number | undefined = undefined;
  /** @internal */
  protected fixedHeight: number | undefined = undefined;

  private onStage = false;
  private pointerTypes = 0;
  private _zOrder = 0;
  private drawn: Sprite[] = this.children;
  private _x = 0;
  private _y = 0;
  private _pivotX = 0;
  private _pivotY = 0;
  private _anchorX: number | undefined = undefined;
  private _anchorY: number | undefined = undefined;
  private _clip: Readonly<Rect> | null = null;
  private clipShape?: Graphics;
  private _mask: Sprite | null = null;
  private _filters: readonly Filter[] = [];
  private _dock?: Dock;
  private lastWidth = 0;
  private lastHeight = 0;

  // ---- place ----

  get x(): number {
    return this._x;
  }
  set x(x: number) {
    if (x === this._x) return;
    this._x = x;
    this.node.position.x = x;
  }

  get y(): number {
    return this._y;
  }
  set y(y: number) {
    if (y === this._y) return;
    this._y = y;
    this.node.position.y = y;
  }

  pos(x: number, y: number): this {
    this.x = x;
    this.y = y;
    return this;
  }

  get scaleX(): number {
    return this.node.scale.x;
  }
  set scaleX(scale: number) {
    this.node.scale.x = scale;
  }

  get scaleY(): number {
    return this.node.scale.y;
  }
  set scaleY(scale: number) {
    this.node.scale.y = scale;
  }

  /** Both scales at once; reading gives the horizontal one. */
  get scale(): number {
    return this.node.scale.x;
  }
  set scale(scale: number) {
    this.node.scale.set(scale);
  }

  /** In degrees, clockwise. */
  get rotation(): number {
    return this.node.angle;
  }
  set rotation(degrees: number) {
    this.node.angle = degrees;
  }

  /** The point, in own coordinates, that lies at x, y and about which it turns and grows. An anchor overrules it. */
  get pivotX(): number {
    return this._pivotX;
  }
  set pivotX(x: number) {
    this._pivotX = x;
    this.settle();
  }

  get pivotY(): number {
    return this._pivotY;
  }
  set pivotY(y: number) {
    this._pivotY = y;
    this.settle();
  }

  /** The pivot as a share of the size: 0.5 keeps it in the middle whatever the size becomes. */
  get anchorX(): number | undefined {
    return this._anchorX;
  }
  set anchorX(share: number | undefined) {
    this._anchorX = share;
    this.settle();
  }

  get anchorY(): number | undefined {
    return this._anchorY;
  }
  set anchorY(share: number | undefined) {
    this._anchorY = share;
    this.settle();
  }

  // ---- size ----

  get width(): number {
    return this.fixedWidth ?? this.measuredWidth;
  }
  set width(width: number | undefined) {
    if (width === this.fixedWidth) return;
    this.fixedWidth = width;
    this.sized();
  }

  get height(): number {
    return this.fixedHeight ?? this.measuredHeight;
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

  /** The size as its parent sees it, scaled. */
  get shownWidth(): number {
    return this.width * Math.abs(this.node.scale.x);
  }
  get shownHeight(): number {
    return this.height * Math.abs(this.node.scale.y);
  }

  /** Where its edges lie in its parent, if it isn't turned. */
  get leftEdge(): number {
    return this._x - this.originX * Math.abs(this.node.scale.x);
  }
  get topEdge(): number {
    return this._y - this.originY * Math.abs(this.node.scale.y);
  }

  /** Call it when the size may have changed: moves what depends on it and tells "resize". */
  protected sized(): void {
    const { width, height } = this;
    if (width === this.lastWidth && height === this.lastHeight) return;
    this.lastWidth = width;
    this.lastHeight = height;
    this.settle();
    this.laidOut(width, height);
    for (const child of this.children) if (child._dock) dock(child, child._dock);
    if (this._dock) dock(this, this._dock);
    this.emit('resize');
    this.parent?.childResized(this);
  }

  /** For controls: fit the content to the new size, before anyone hears of it. */
  protected laidOut(_width: number, _height: number): void {}

  /** For boxes: a child came, went, changed its size or became visible or invisible. */
  protected childResized(_child: Sprite): void {}

  private get originX(): number {
    return this._anchorX === undefined ? this._pivotX : this._anchorX * this.width;
  }
  private get originY(): number {
    return this._anchorY === undefined ? this._pivotY : this._anchorY * this.height;
  }

  /** The clip rectangle's origin is moved into the own origin, so that scrolling is a change of the clip alone. */
  private settle(): void {
    this.node.pivot.set(this.originX + (this._clip?.x ?? 0), this.originY + (this._clip?.y ?? 0));
  }

  // ---- docking to the parent ----

  /** Distances from the parent's edges or middle; two opposite ones also set the size. `undefined` lets go. */
  get left(): number | undefined {
    return this._dock?.left;
  }
  set left(distance: number | undefined) {
    this.docked({ left: distance });
  }
  get right(): number | undefined {
    return this._dock?.right;
  }
  set right(distance: number | undefined) {
    this.docked({ right: distance });
  }
  get top(): number | undefined {
    return this._dock?.top;
  }
  set top(distance: number | undefined) {
    this.docked({ top: distance });
  }
  get bottom(): number | undefined {
    return this._dock?.bottom;
  }
  set bottom(distance: number | undefined) {
    this.docked({ bottom: distance });
  }
  get centerX(): number | undefined {
    return this._dock?.centerX;
  }
  set centerX(offset: number | undefined) {
    this.docked({ centerX: offset });
  }
  get centerY(): number | undefined {
    return this._dock?.centerY;
  }
  set centerY(offset: number | undefined) {
    this.docked({ centerY: offset });
  }

  private docked(change: Dock): void {
    this._dock = { ...this._dock, ...change };
    dock(this, this._dock);
  }

  // ---- look ----

  get visible(): boolean {
    return this.node.visible;
  }
  set visible(visible: boolean) {
    if (visible === this.node.visible) return;
    this.node.visible = visible;
    this.parent?.childResized(this);
  }

  get alpha(): number {
    return this.node.alpha;
  }
  set alpha(alpha: number) {
    this.node.alpha = alpha;
  }

  get blend(): Blend {
    return this.node.blendMode as Blend;
  }
  set blend(blend: Blend) {
    this.node.blendMode = blend;
  }

  /** Colour filters, laid over it and its children in order. */
  get filters(): readonly Filter[] {
    return this._filters;
  }
  set filters(filters: readonly Filter[] | null) {
    this._filters = filters ?? [];
    this.node.filters = this._filters.map((one) => one.shader);
  }

  /** Shows only what lies in this rectangle, and moves its upper left corner to the own origin. */
  get clip(): Readonly<Rect> | null {
    return this._clip;
  }
  set clip(clip: Readonly<Rect> | null) {
    this._clip = clip;
    this.settle();
    if (clip) {
      if (!this.clipShape) {
        this.clipShape = new Graphics();
        this.addContent(this.clipShape);
        this.node.mask = this.clipShape;
      }
      this.clipShape.clear().rect(clip.x, clip.y, clip.width, clip.height).fill('#fff');
    } else if (this.clipShape) {
      this.node.mask = this._mask?.node ?? null;
      this.removeContent(this.clipShape);
      this.clipShape.destroy();
      this.clipShape = undefined;
    }
  }

  /** Another node, anywhere on the stage, through whose drawn parts alone this one is seen. */
  get mask(): Sprite | null {
    return this._mask;
  }
  set mask(mask: Sprite | null) {
    this._mask = mask;
    if (!this.clipShape) this.node.mask = mask?.node ?? null;
  }

  /** Draws itself and its children into one picture, and shows that until `redraw` or `false`. */
  get cached(): boolean {
    return this.node.isCachedAsTexture;
  }
  set cached(cached: boolean) {
    if (cached !== this.node.isCachedAsTexture) this.node.cacheAsTexture(cached);
  }

  redraw(): void {
    if (this.node.isCachedAsTexture) this.node.updateCacheTexture();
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
    child.removeSelf();
    this.children.splice(index, 0, child);
    child.parent = this;
    this.node.addChildAt(child.node, this.contentCount + index);
    if (this.drawn !== this.children || child._zOrder) upkeep.later(this, this.arrange);
    if (child._dock) dock(child, child._dock);
    child.emit('added');
    if (this.onStage && child.parent === this) child.enter(true);
    this.childResized(child);
    return child;
  }

  removeChild<Child extends Sprite>(child: Child): Child {
    const index = this.children.indexOf(child);
    if (index < 0) return child;
    this.children.splice(index, 1);
    this.node.removeChild(child.node);
    child.parent = null;
    if (this.drawn !== this.children) upkeep.later(this, this.arrange);
    child.emit('removed');
    if (child.onStage) child.enter(false);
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
    for (let i = 0; i < this.drawn.length; i++) {
      const { node } = this.drawn[i]!;
      const at = this.contentCount + i;
      if (this.node.children[at] !== node) this.node.setChildIndex(node, at);
    }
  }

  /** @internal Adds what the control itself draws: in order, below all children. */
  protected addContent(content: Container): void {
    this.node.addChildAt(content, this.contentCount++);
  }

  /** @internal */
  protected removeContent(content: Container): void {
    if (content.parent !== this.node) return;
    this.node.removeChild(content);
    this.contentCount--;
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
    this.emit(onStage ? 'display' : 'undisplay');
    // a listener may have taken it away again, or moved children about
    for (const child of [...this.children]) if (this.onStage === onStage && child.parent === this) child.enter(onStage);
  }

  /** A point of this node as the stage sees it. */
  toGlobal(point: Readonly<Point>): Point {
    let { x, y } = point;
    for (let one: Sprite | null = this; one; one = one.parent) ({ x, y } = one.toParent({ x, y }));
    return { x, y };
  }

  /** A point of the stage as this node sees it. */
  toLocal(point: Readonly<Point>): Point {
    return this.fromParent(this.parent ? this.parent.toLocal(point) : point);
  }

  /** A point of this node as another one sees it. */
  toNode(point: Readonly<Point>, other: Sprite): Point {
    return other.toLocal(this.toGlobal(point));
  }

  toParent(point: Readonly<Point>): Point {
    this.node.updateLocalTransform();
    return this.node.localTransform.apply(point, { x: 0, y: 0 });
  }

  fromParent(point: Readonly<Point>): Point {
    this.node.updateLocalTransform();
    return this.node.localTransform.applyInverse(point, { x: 0, y: 0 });
  }

  /** What takes the pointer, in own coordinates. */
  get area(): Readonly<Rect> {
    return this.hitArea ?? this._clip ?? { x: 0, y: 0, width: this.width, height: this.height };
  }

  /** Whether a point of the stage lies within its hit area. */
  hits(x: number, y: number): boolean {
    const point = this.toLocal({ x, y });
    return contains(this.area, point.x, point.y);
  }

  /** Lets it follow the pointer from here on until that is released. Call it while the pointer is pressed. */
  startDrag(options: DragOptions = {}): void {
    pointer.startDrag(this, options);
  }

  stopDrag(): void {
    pointer.stopDrag(this);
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
    this.node.destroy();
  }
}
