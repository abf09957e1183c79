import { type AlphaMask, Container, Graphics, type Matrix, StencilMask, type ViewContainer } from 'pixi.js';
import { Emitter } from '../base/Emitter.ts';
import type { DragOptions } from '../input/Drag.ts';
import { pointer } from '../input/Pointer.ts';
import { battleClock, clock, upkeep } from '../time/clocks.ts';
import { stopTweens } from '../time/tween.ts';
import { blendOf, countOverlays, maskBy, noteMask, placeBy, plain, unmask } from './counterpart.ts';
import { type Dock, dock } from './dock.ts';
import type { Filter } from './filters.ts';
import { contains, type Point, type Rect } from './Rect.ts';
import { Tone } from './tones.ts';

export type Blend = 'normal' | 'add' | 'multiply' | 'overlay' | 'erase';

/**
 * What would be a fault anywhere else: texts that are "cut" off or leave their window, as in a marquee; an "overlap" with
 * what isn't in it, as of a stamp; both, because it "drifts" under other things as a map does; "raw" texts, as in a log.
 */
export type Meant = 'cut' | 'overlap' | 'drifts' | 'raw';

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
  hitArea: Readonly<Rect> | null = null;
  /**
   * Whether the pointer can hit it: left open, as soon as it listens to a pointer event; `false` also shuts out its
   * children.
   */
  mouseEnabled: boolean | undefined = undefined;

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
  private _scaleX = 1;
  private _scaleY = 1;
  private _rotation = 0;
  private cos = 1;
  private sin = 0;
  private _pivotX = 0;
  private _pivotY = 0;
  private _anchorX: number | undefined = undefined;
  private _anchorY: number | undefined = undefined;
  /** The point that lies at x, y: from pivot, anchor and clip rectangle. */
  private originX = 0;
  private originY = 0;

  private _alpha = 1;
  private _visible = true;
  private _blend: Blend = 'normal';
  private _cached = false;
  private _filters: readonly Filter[] = [];
  private tone: Tone | undefined = undefined;
  private _clip: Readonly<Rect> | null = null;
  private clipEffect: StencilMask | undefined = undefined;
  private _mask: Sprite | null = null;
  private maskEffect: StencilMask | AlphaMask | undefined = undefined;
  private masked: Sprite | undefined = undefined;

  private _dock: Dock | undefined = undefined;
  private lastWidth = 0;
  private lastHeight = 0;

  private _node: Container | undefined = undefined;
  private view: ViewContainer | undefined = undefined;

  // ---- place ----

  get x(): number {
    return this._x;
  }
  set x(x: number) {
    if (x === this._x) return;
    this._x = x;
    this._node?._onUpdate();
  }

  get y(): number {
    return this._y;
  }
  set y(y: number) {
    if (y === this._y) return;
    this._y = y;
    this._node?._onUpdate();
  }

  pos(x: number, y: number): this {
    this.x = x;
    this.y = y;
    return this;
  }

  /** A negative one mirrors. */
  get scaleX(): number {
    return this._scaleX;
  }
  set scaleX(scale: number) {
    if (scale === this._scaleX) return;
    this._scaleX = scale;
    this._node?._onUpdate();
  }

  get scaleY(): number {
    return this._scaleY;
  }
  set scaleY(scale: number) {
    if (scale === this._scaleY) return;
    this._scaleY = scale;
    this._node?._onUpdate();
  }

  /** Both scales at once; reading gives the horizontal one. */
  get scale(): number {
    return this._scaleX;
  }
  set scale(scale: number) {
    this.scaleX = scale;
    this.scaleY = scale;
  }

  /** In degrees, clockwise. */
  get rotation(): number {
    return this._rotation;
  }
  set rotation(degrees: number) {
    if (degrees === this._rotation) return;
    this._rotation = degrees;
    const radians = (degrees * Math.PI) / 180;
    this.cos = Math.cos(radians);
    this.sin = Math.sin(radians);
    this._node?._onUpdate();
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

  /** The size as its parent sees it, scaled. */
  get shownWidth(): number {
    return this.width * Math.abs(this._scaleX);
  }
  get shownHeight(): number {
    return this.height * Math.abs(this._scaleY);
  }

  /** Where its edges lie in its parent, if it isn't turned. */
  get leftEdge(): number {
    const before = this.originX - (this._clip?.x ?? 0);
    return this._x - (this._scaleX < 0 ? this.width - before : before) * Math.abs(this._scaleX);
  }
  get topEdge(): number {
    const before = this.originY - (this._clip?.y ?? 0);
    return this._y - (this._scaleY < 0 ? this.height - before : before) * Math.abs(this._scaleY);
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
    this.parent?.childResized(this);
  }

  /** For controls: fit the content to the new size, before anyone hears of it. */
  protected laidOut(_width: number, _height: number): void {}

  /** For boxes: a child came, went, changed its size or became visible or invisible. */
  protected childResized(_child: Sprite): void {
    if (this.fixedWidth !== undefined && this.fixedHeight !== undefined) return;
    // measuring takes time: only where something hangs on the size
    const matters = this._anchorX !== undefined || this._anchorY !== undefined || this._dock || this.has('resize');
    if (matters) this.sized();
    else this.parent?.childResized(this);
  }

  /** The clip rectangle's corner is moved into the own origin, so that scrolling is a change of the clip alone. */
  private settle(): void {
    const x = (this._anchorX === undefined ? this._pivotX : this._anchorX * this.width) + (this._clip?.x ?? 0);
    const y = (this._anchorY === undefined ? this._pivotY : this._anchorY * this.height) + (this._clip?.y ?? 0);
    if (x === this.originX && y === this.originY) return;
    this.originX = x;
    this.originY = y;
    this._node?._onUpdate();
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
    return this._visible;
  }
  set visible(visible: boolean) {
    if (visible === this._visible) return;
    this._visible = visible;
    if (this._node) this._node.visible = visible;
    this.parent?.childResized(this);
  }

  get alpha(): number {
    return this._alpha;
  }
  set alpha(alpha: number) {
    if (alpha === this._alpha) return;
    this._alpha = alpha;
    if (this._node) this._node.alpha = alpha;
  }

  /** How it is laid over what lies behind. "normal" takes over what its parent does. */
  get blend(): Blend {
    return this._blend;
  }
  set blend(blend: Blend) {
    if (blend === this._blend) return;
    if (this.onStage) countOverlays(this._blend, -1);
    if (this.onStage) countOverlays(blend, 1);
    this._blend = blend;
    if (this._node) this._node.blendMode = blendOf(blend);
  }

  /** Colour filters, laid over it and its children in order. */
  get filters(): readonly Filter[] {
    return this._filters;
  }
  set filters(filters: readonly Filter[] | null) {
    this._filters = filters ?? [];
    if (this.tone) this._node?.removeEffect(this.tone);
    this.tone = this._filters.length ? new Tone(this._filters) : undefined;
    if (this.tone) this._node?.addEffect(this.tone);
  }

  /** Shows only what lies in this rectangle, and moves its upper left corner to the own origin. */
  get clip(): Readonly<Rect> | null {
    return this._clip;
  }
  set clip(clip: Readonly<Rect> | null) {
    const former = this._clip;
    this._clip = clip;
    this.settle();
    if (clip && !this.clipEffect) {
      this.clipEffect = new StencilMask({ mask: new Graphics() });
      this._node?.addChildAt(this.clipEffect.mask!, this.firstChild - 1);
      this._node?.addEffect(this.clipEffect);
    } else if (!clip && this.clipEffect) {
      const shape = this.clipEffect.mask!;
      this._node?.removeEffect(this.clipEffect);
      this.clipEffect.destroy();
      this.clipEffect = undefined;
      shape.destroy();
    }
    if (clip) {
      const shape = this.clipEffect!.mask as Graphics;
      // scrolling only moves it
      shape.position.set(clip.x, clip.y);
      if (clip.width !== former?.width || clip.height !== former.height) {
        shape.clear().rect(0, 0, clip.width, clip.height).fill('#fff');
      }
    }
    if (clip?.width !== former?.width || clip?.height !== former?.height) this.sized();
  }

  /** Another node, anywhere on the stage, through whose drawn parts alone this one is seen. */
  get mask(): Sprite | null {
    return this._mask;
  }
  set mask(mask: Sprite | null) {
    if (mask === this._mask) return;
    this._mask?.masks(undefined);
    this._mask = mask;
    mask?.masks(this);
    this.applyMask();
  }

  /** Draws itself and its children into one picture, and shows that until `redraw` or `false`. */
  get cached(): boolean {
    return this._cached;
  }
  set cached(cached: boolean) {
    if (cached === this._cached) return;
    const former = this._node;
    this._cached = cached;
    if (former) this.replaceNode(former);
  }

  redraw(): void {
    if (this._cached) this._node?.updateCacheTexture();
  }

  // ---- what the renderer sees ----

  /** @internal The renderer's counterpart of this node, made when it is needed. It may be replaced by another. */
  get node(): Container {
    this._node ??= this.makeNode();
    return this._node;
  }

  /**
   * @internal For controls: what draws their own content, below their children. It must have no place, scale or look of
   * its own, as it becomes the node itself, which spares the renderer one.
   */
  protected drawBy(view: ViewContainer | undefined): void {
    if (view === this.view) return;
    const former = this._node;
    this.view = view;
    if (former) this.replaceNode(former);
  }

  /** Where the children begin among those of the renderer. */
  private get firstChild(): number {
    return (this.view && this._cached ? 1 : 0) + (this.clipEffect ? 1 : 0);
  }

  private makeNode(): Container {
    const { view } = this;
    // the renderer can't keep a picture of a view itself
    const drawsItself = view && !this._cached;
    const node = drawsItself ? view : new Container();
    if (drawsItself) view.allowChildren = true;
    else if (view) node.addChild(plain(view));
    placeBy(this, node);
    node.visible = this._visible;
    node.alpha = this._alpha;
    node.blendMode = blendOf(this._blend);
    // the colours that its ancestors change are changed when the picture is drawn, not already in it
    if (this._cached) node.addEffect(new Tone([]));
    for (const effect of [this.clipEffect, this.maskEffect, this.tone]) if (effect) node.addEffect(effect);
    if (this.clipEffect) node.addChild(this.clipEffect.mask!);
    for (const child of this.inDrawingOrder) node.addChild(child.node);
    if (this._cached) node.cacheAsTexture(true);
    return node;
  }

  private replaceNode(former: Container): void {
    const { parent } = former;
    const index = parent?.children.indexOf(former);
    for (const effect of [...(former.effects ?? [])]) former.removeEffect(effect);
    former.removeFromParent();
    former.cacheAsTexture(false);
    this._node = undefined;
    parent?.addChildAt(this.node, index!);
    this.masked?.applyMask();
    if (this._cached) this.redrawAbove();
  }

  /** A picture within a kept picture has to be drawn with it. */
  private redrawAbove(): void {
    for (let one = this.parent; one; one = one.parent) one.redraw();
  }

  private masks(other: Sprite | undefined): void {
    this.masked = other;
    noteMask(this, other);
  }

  private applyMask(): void {
    if (this.maskEffect) {
      this._node?.removeEffect(this.maskEffect);
      unmask(this.maskEffect);
    }
    this.maskEffect = this._mask ? maskBy(this._mask.node) : undefined;
    if (this.maskEffect) this._node?.addEffect(this.maskEffect);
  }

  /** @internal What `writeTransform` writes has changed. */
  protected transformChanged(): void {
    this._node?._onUpdate();
  }

  /** @internal */
  writeTransform(to: Matrix): void {
    const { originX, originY } = this;
    to.a = this.cos * this._scaleX;
    to.b = this.sin * this._scaleX;
    to.c = -this.sin * this._scaleY;
    to.d = this.cos * this._scaleY;
    to.tx = this._x - originX * to.a - originY * to.c;
    to.ty = this._y - originX * to.b - originY * to.d;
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
    this._node?.addChildAt(child.node, this.firstChild + index);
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
    child._node?.removeFromParent();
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
    const first = this.firstChild;
    for (let i = 0; i < this.drawn.length; i++) {
      const child = this.drawn[i]!.node;
      if (node.children[first + i] !== child) node.setChildIndex(child, first + i);
    }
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
    countOverlays(this._blend, onStage ? 1 : -1);
    if (this.masked) noteMask(this, this.masked);
    if (this._cached) this.redrawAbove();
    this.emit(onStage ? 'display' : 'undisplay');
    // a listener may have taken it away again, or moved children about
    for (const child of [...this.children]) if (this.onStage === onStage && child.parent === this) child.enter(onStage);
  }

  /** Whether it is on the stage, and visible with all that it lies in. */
  get seen(): boolean {
    return this.onStage && this._visible && (this.parent?.seen ?? true);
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
    const x = (point.x - this.originX) * this._scaleX;
    const y = (point.y - this.originY) * this._scaleY;
    return { x: this._x + x * this.cos - y * this.sin, y: this._y + x * this.sin + y * this.cos };
  }

  fromParent(point: Readonly<Point>): Point {
    const x = point.x - this._x;
    const y = point.y - this._y;
    return {
      x: (x * this.cos + y * this.sin) / this._scaleX + this.originX,
      y: (y * this.cos - x * this.sin) / this._scaleY + this.originY,
    };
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
    this.mask = null;
    if (this.masked) this.masked.mask = null;
    this._node?.destroy({ children: true, context: true });
    // whoever still sets something, such as the answer to a request, does no harm
    this._node = undefined;
    this.clipEffect = undefined;
  }
}
