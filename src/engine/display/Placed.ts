import type { Container, Matrix } from 'pixi.js';
import { Emitter } from '../base/Emitter.ts';
import type { Point, Rect } from './Rect.ts';

/** Where a node lies in its parent: its place, scale and rotation, and the way from its points to those of others. */
export abstract class Placed extends Emitter {
  abstract readonly parent: Placed | null;
  abstract get width(): number;
  abstract get height(): number;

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

  protected _clip: Readonly<Rect> | null = null;
  /** The renderer's counterpart, which is told of every change. */
  protected _node: Container | undefined = undefined;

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

  /** The clip rectangle's corner is moved into the own origin, so that scrolling is a change of the clip alone. */
  protected settle(): void {
    const x = (this._anchorX === undefined ? this._pivotX : this._anchorX * this.width) + (this._clip?.x ?? 0);
    const y = (this._anchorY === undefined ? this._pivotY : this._anchorY * this.height) + (this._clip?.y ?? 0);
    if (x === this.originX && y === this.originY) return;
    this.originX = x;
    this.originY = y;
    this._node?._onUpdate();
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

  /** A point of this node as the stage sees it. */
  toGlobal({ x, y }: Readonly<Point>): Point {
    const at = { x, y };
    for (let one: Placed | null = this; one; one = one.parent) one.carryOut(at);
    return at;
  }

  /** A point of the stage as this node sees it. */
  toLocal(point: Readonly<Point>): Point {
    const { x, y } = point;
    return this.carryIn(this.parent ? this.parent.toLocal(point) : { x, y });
  }

  /** A point of this node as another one sees it. */
  toNode(point: Readonly<Point>, other: Placed): Point {
    return other.toLocal(this.toGlobal(point));
  }

  toParent({ x, y }: Readonly<Point>): Point {
    return this.carryOut({ x, y });
  }

  fromParent({ x, y }: Readonly<Point>): Point {
    return this.carryIn({ x, y });
  }

  /** Changes a point of this node into one of its parent: on a long way up no other is made. */
  private carryOut(point: Point): Point {
    const x = (point.x - this.originX) * this._scaleX;
    const y = (point.y - this.originY) * this._scaleY;
    point.x = this._x + x * this.cos - y * this.sin;
    point.y = this._y + x * this.sin + y * this.cos;
    return point;
  }

  private carryIn(point: Point): Point {
    const x = point.x - this._x;
    const y = point.y - this._y;
    point.x = (x * this.cos + y * this.sin) / this._scaleX + this.originX;
    point.y = (y * this.cos - x * this.sin) / this._scaleY + this.originY;
    return point;
  }
}
