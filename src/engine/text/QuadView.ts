import {
  BatchableSprite,
  ExtensionType,
  extensions,
  type InstructionSet,
  type Renderer,
  type RenderPipe,
  Texture,
  ViewContainer,
} from 'pixi.js';

/**
 * Draws any number of pictures without a node for each. They go into the same batches as the pictures around them, and
 * are only laid out when somebody is going to see them.
 */
export abstract class QuadView extends ViewContainer {
  override readonly renderPipeId = 'quads';
  readonly batched = true;
  /** @internal */
  readonly quads: BatchableSprite[] = [];

  private stale = true;
  private used = 0;
  private grown = false;

  constructor() {
    super({});
    this.roundPixels = true;
  }

  /** Puts all pictures in their places, with `put`. */
  protected abstract lay(renderer: Renderer): void;

  protected put(texture: Texture, x: number, y: number, width: number, height: number): void {
    let quad = this.quads[this.used];
    if (!quad) {
      quad = new BatchableSprite();
      quad.renderable = this;
      quad.transform = this.groupTransform;
      quad.roundPixels = this._roundPixels;
      this.quads.push(quad);
      this.grown = true;
    }
    quad.texture = texture;
    quad.bounds = { minX: x, minY: y, maxX: x + width, maxY: y + height };
    this.used++;
  }

  /** Whether it is visible, as are all above it. */
  get isSeen(): boolean {
    return this.globalDisplayStatus === SEEN;
  }

  /** What it shows has changed. */
  change(): void {
    this.stale = true;
    this.onViewUpdate();
  }

  /** Forgets its pictures until it is drawn again. */
  drop(): void {
    this.quads.length = 0;
    this.stale = true;
  }

  /** @internal Tells whether the renderer has to arrange its batches anew, which costs far more than moving a quad. */
  update(renderer: Renderer): boolean {
    if (!this.stale) return false;
    this.stale = false;
    this.used = 0;
    this.grown = false;
    this.lay(renderer);
    // one that is left over keeps its place in the batch, as the next text may be longer again, but no former picture
    const texture = this.quads[this.used - 1]?.texture ?? Texture.EMPTY;
    for (const quad of this.quads.slice(this.used)) Object.assign(quad, { texture, bounds: NOTHING });
    return this.grown || !this.quads.every((quad) => quad._batcher?.checkAndUpdateTexture(quad, quad.texture));
  }
}

const NOTHING = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

class QuadPipe implements RenderPipe<QuadView> {
  static extension = { type: [ExtensionType.WebGLPipes], name: 'quads' } as const;

  private readonly renderer: Renderer;

  constructor(renderer: Renderer) {
    this.renderer = renderer;
  }

  validateRenderable(view: QuadView): boolean {
    return view.isSeen && view.update(this.renderer);
  }

  addRenderable(view: QuadView, instructions: InstructionSet): void {
    view.update(this.renderer);
    for (const quad of view.quads) this.renderer.renderPipes.batch.addToBatch(quad, instructions);
  }

  updateRenderable(view: QuadView): void {
    for (const quad of view.quads) quad._batcher.updateElement(quad);
  }

  destroy(): void {}
}

/** The renderer's word for that. */
const SEEN = 7;

extensions.add(QuadPipe);
