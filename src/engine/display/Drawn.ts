import { type AlphaMask, Container, Graphics, StencilMask, type ViewContainer } from 'pixi.js';
import { blendOf, maskBy, noteMask, noteOverlay, placeBy, plain, unmask } from './counterpart.ts';
import type { Filter } from './filters.ts';
import { frames } from './frames.ts';
import { Placed } from './Placed.ts';
import type { Rect } from './Rect.ts';
import type { Sprite } from './Sprite.ts';
import { Tone } from './tones.ts';

export type Blend = 'normal' | 'add' | 'multiply' | 'overlay' | 'erase';

/** How a node looks, and its counterpart that the renderer draws. */
export abstract class Drawn extends Placed {
  abstract override readonly parent: Drawn | null;
  abstract readonly inDrawingOrder: readonly Drawn[];
  abstract readonly displayed: boolean;
  abstract readonly seen: boolean;

  /** @internal The frame with which it has last come into sight, or begun to stand for something else. */
  newIn = 0;
  /** @internal The frame with which it has last slid, too quickly to be read. */
  slidIn = 0;
  /** @internal The frame with which it has last gone. */
  leftIn = 0;
  /** @internal The frame with which a window has last gone that lay over it. */
  baredIn = 0;

  private _alpha = 1;
  private _visible = true;
  private _buried = false;
  private _blend: Blend = 'normal';
  private _cached = false;
  private _apart = false;
  private _filters: readonly Filter[] = [];
  private tone: Tone | undefined = undefined;
  private clipEffect: StencilMask | undefined = undefined;
  private _mask: Sprite | null = null;
  private maskEffect: StencilMask | AlphaMask | undefined = undefined;
  /** Whom it masks. */
  private masked: Drawn | undefined = undefined;
  private view: ViewContainer | undefined = undefined;

  get visible(): boolean {
    return this._visible;
  }
  set visible(visible: boolean) {
    if (visible === this._visible) return;
    this._visible = visible;
    if (this._node) this._node.visible = visible && !this._buried;
    if (visible) this.parent?.handOn(this);
    this.cameOrWent(visible);
    this.tellParent();
  }

  /** @internal What fills the stage lies over it. It is still there, but the renderer needn't draw it. */
  get buried(): boolean {
    return this._buried;
  }
  set buried(buried: boolean) {
    if (buried === this._buried) return;
    this._buried = buried;
    if (this._node) this._node.visible = this._visible && !buried;
  }

  /** It stands for something else from now on: a finger that is on its way wasn't meant for that. */
  renew(): void {
    this.newIn = frames.next;
  }

  /** It slides, and can be tapped, but read only once it stands. */
  slid(): void {
    this.slidIn = frames.next;
  }

  /** What is back within the same frame was never away. */
  protected cameOrWent(came: boolean): void {
    if (!came) this.leftIn = frames.next;
    else if (this.leftIn !== frames.next) this.renew();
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
    this._blend = blend;
    noteOverlay(this);
    if (this._node) this._node.blendMode = blendOf(blend);
  }

  /** Colour filters, laid over it and its children in order. */
  get filters(): readonly Filter[] {
    return this._filters;
  }
  set filters(filters: readonly Filter[] | null) {
    const next = filters ?? [];
    if (next.length === this._filters.length && next.every((filter, i) => filter === this._filters[i])) return;
    this._filters = next;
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

  /**
   * The renderer arranges what is in it separately. For a part that moves as a whole, or where things come and go all the
   * time, beside many that stay as they are. Filters of those that it lies in don't reach into it.
   */
  get apart(): boolean {
    return this._apart;
  }
  set apart(apart: boolean) {
    this._apart = apart;
    if (this._node) this._node.isRenderGroup = apart || this._cached;
  }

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
  protected get firstChild(): number {
    return (this.view && this._cached ? 1 : 0) + (this.clipEffect ? 1 : 0);
  }

  /** For controls: it is about to be drawn for the first time, and may have yet to make what draws its content. */
  protected prepare(): void {}

  private makeNode(): Container {
    this.prepare();
    const { view } = this;
    // the renderer can't keep a picture of a view itself
    const drawsItself = view && !this._cached;
    const node = drawsItself ? view : new Container();
    if (drawsItself) view.allowChildren = true;
    else if (view) node.addChild(plain(view));
    placeBy(this, node);
    node.visible = this._visible && !this._buried;
    node.alpha = this._alpha;
    node.blendMode = blendOf(this._blend);
    for (const effect of [this.clipEffect, this.maskEffect, this.tone]) if (effect) node.addEffect(effect);
    if (this.clipEffect) node.addChild(this.clipEffect.mask!);
    for (const child of this.inDrawingOrder) if (child.isDrawn) node.addChild(child.node);
    if (this._apart) node.enableRenderGroup();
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

  private masks(other: Drawn | undefined): void {
    this.masked = other;
    noteMask(this, other);
  }

  private applyMask(): void {
    if (this.maskEffect) {
      this._node?.removeEffect(this.maskEffect);
      unmask(this.maskEffect);
    }
    this._mask?.parent?.handOn(this._mask);
    this.maskEffect = this._mask ? maskBy(this._mask.node) : undefined;
    if (this.maskEffect) this._node?.addEffect(this.maskEffect);
  }

  /** It has entered or left the stage. */
  protected staged(): void {
    noteOverlay(this);
    if (this.masked) noteMask(this, this.masked);
    if (this._cached) this.redrawAbove();
  }

  /** Takes away for good what it drew. */
  protected undraw(): void {
    this.mask = null;
    if (this.masked) this.masked.mask = null;
    this._node?.destroy({ children: true, context: true });
    // whoever still sets something, such as the answer to a request, does no harm
    this._node = undefined;
    this.clipEffect = undefined;
  }

  /** Whether the renderer has to know it. Of what is hidden it hears when that is first shown: much of most windows never is. */
  protected get isDrawn(): boolean {
    return this._visible || this._node !== undefined;
  }

  /** @internal Gives the renderer a child that it hasn't got yet. */
  abstract handOn(child: Drawn): void;

  /** The size may have changed. */
  protected abstract sized(): void;
  /** The parent may have to make other room for it. */
  protected abstract tellParent(): void;
}
