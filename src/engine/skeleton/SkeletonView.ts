import {
  type Batch,
  type BatchableQuadElement,
  type Batcher,
  type BLEND_MODES,
  ExtensionType,
  extensions,
  type InstructionSet,
  type Renderer,
  type RenderPipe,
  Texture,
  ViewContainer,
} from 'pixi.js';
import { addLight } from '../display/tones.ts';
import type { Motion } from './format.ts';
import { type Poses, STRIDE } from './poses.ts';
import { REST, type SkeletonTemplate } from './SkeletonTemplate.ts';

const SQUARE = { minX: 0, minY: 0, maxX: 1, maxY: 1 };

/** One part of a figure, as the renderer's batches want it. */
class Quad implements BatchableQuadElement {
  readonly batcherName = 'default';
  readonly topology = 'triangle-list';
  readonly packAsQuad = true;
  readonly attributeSize = 4;
  readonly indexSize = 6;
  readonly bounds = SQUARE;
  roundPixels = 0;
  readonly transform = { a: 0, b: 0, c: 0, d: 0, tx: 0, ty: 0 };
  texture: Texture = Texture.EMPTY;
  blendMode: BLEND_MODES = 'normal';
  color = 0;
  _textureId = 0;
  _attributeStart = 0;
  _indexStart = 0;
  declare _batcher: Batcher;
  declare _batch: Batch;
}

/**
 * Draws all parts of a figure by itself: a node for each of them would cost more than the rest of a battle's frame. It
 * makes nothing while it plays; a pose goes from the template's table straight into the renderer's buffer.
 */
export class SkeletonView extends ViewContainer {
  override readonly renderPipeId = 'skeleton';
  override batched = true;
  readonly quads: Quad[] = [];
  /** Whether the renderer has heard of the parts. */
  dressed = false;

  private template: SkeletonTemplate | null = null;
  private textures: readonly Texture[] | null = null;
  private motion: Motion = REST;
  private poses: Poses | null = null;
  private sample = 0;
  private share = 0;

  constructor() {
    super({});
  }

  /** Call it whenever the template, or its textures, may be others: without textures there is nothing to draw. */
  dress(template: SkeletonTemplate | null): void {
    const textures = template?.textures ?? null;
    if (template === this.template && textures === this.textures) return;
    this.template = template;
    this.textures = textures;
    this.poses = null;
    this.quads.length = textures ? template!.data.slots.length : 0;
    for (let i = 0; i < this.quads.length; i++) this.quads[i] ??= new Quad();
    this.dressed = false;
    this.onViewUpdate();
  }

  /** A pose of a motion: that of a sample, and so much of the way to the next one. */
  pose(motion: Motion, sample: number, share: number): void {
    if (motion === this.motion && sample === this.sample && share === this.share) return;
    if (motion !== this.motion) this.poses = null;
    this.motion = motion;
    this.sample = sample;
    this.share = share;
    this.onViewUpdate();
  }

  /** Moves all parts to where the pose and the ancestors want them. */
  compose(): void {
    const { quads, share, template, textures } = this;
    if (!template || !textures) return;
    this.poses ??= template.posesOf(this.motion);
    const pose = this.poses.at(this.sample);
    const next = share > 0 ? this.poses.at(this.sample + 1) : pose;
    const { a, b, c, d, tx, ty } = this.groupTransform;
    const { groupColor, groupAlpha } = this;
    for (let i = 0, at = 0; i < quads.length; i++, at += STRIDE) {
      const quad = quads[i]!;
      const { transform } = quad;
      const picture = pose[at + 7]!;
      const alpha = pose[at + 6]!;
      let pa = pose[at]!;
      let pb = pose[at + 1]!;
      let pc = pose[at + 2]!;
      let pd = pose[at + 3]!;
      let px = pose[at + 4]!;
      let py = pose[at + 5]!;
      if (share > 0 && next[at + 7] === picture) {
        pa += (next[at]! - pa) * share;
        pb += (next[at + 1]! - pb) * share;
        pc += (next[at + 2]! - pc) * share;
        pd += (next[at + 3]! - pd) * share;
        px += (next[at + 4]! - px) * share;
        py += (next[at + 5]! - py) * share;
      }
      // what can't be seen shrinks to a point, so that the device has nothing to fill
      const seen = alpha > 0.005 ? 1 : 0;
      transform.a = (a * pa + c * pb) * seen;
      transform.b = (b * pa + d * pb) * seen;
      transform.c = (a * pc + c * pd) * seen;
      transform.d = (b * pc + d * pd) * seen;
      transform.tx = a * px + c * py + tx;
      transform.ty = b * px + d * py + ty;
      quad.texture = textures[picture] ?? textures[0]!;
      quad.color = groupColor + (((groupAlpha * alpha * 255) | 0) << 24);
    }
  }

  /**
   * How each part is laid over what lies behind. One that adds its light needs no blend, unless its picture is compressed,
   * or all parts are first drawn by themselves, as for "overlay".
   */
  blendParts(): void {
    const { groupBlendMode, template, textures } = this;
    const isDirect = groupBlendMode === 'normal' || groupBlendMode === 'add';
    for (const [i, quad] of this.quads.entries()) {
      const adds = template!.data.slots[i]!.add || groupBlendMode === 'add';
      const needsBlend = !isDirect || textures![0]!.source.alphaMode === 'no-premultiply-alpha';
      addLight(quad, adds && !needsBlend);
      quad.blendMode = !adds ? groupBlendMode : needsBlend ? 'add' : 'normal';
    }
  }

  protected override updateBounds(): void {
    const { _bounds: bounds, quads } = this;
    bounds.clear();
    this.poses ??= this.template?.posesOf(this.motion) ?? null;
    const pose = this.poses?.at(this.sample);
    for (let i = 0, at = 0; pose && i < quads.length; i++, at += STRIDE) {
      if (pose[at + 6]! <= 0.005) continue;
      for (let corner = 0; corner < 4; corner++) {
        const u = corner & 1;
        const v = corner >> 1;
        const x = pose[at]! * u + pose[at + 2]! * v + pose[at + 4]!;
        const y = pose[at + 1]! * u + pose[at + 3]! * v + pose[at + 5]!;
        bounds.addFrame(x, y, x, y);
      }
    }
  }
}

class SkeletonPipe implements RenderPipe<SkeletonView> {
  static extension = { type: [ExtensionType.WebGLPipes, ExtensionType.WebGPUPipes], name: 'skeleton' } as const;
  private readonly renderer: Renderer;

  constructor(renderer: Renderer) {
    this.renderer = renderer;
  }

  addRenderable(view: SkeletonView, instructions: InstructionSet): void {
    view.compose();
    view.blendParts();
    view.dressed = true;
    for (const quad of view.quads) this.renderer.renderPipes.batch.addToBatch(quad, instructions);
  }

  updateRenderable(view: SkeletonView): void {
    view.compose();
    for (const quad of view.quads) quad._batcher.updateElement(quad);
  }

  /** The parts of a figure lie on one texture and stay the same, whatever it plays: only new clothes are worth a new list. */
  validateRenderable(view: SkeletonView): boolean {
    return !view.dressed;
  }
}

extensions.add(SkeletonPipe);
