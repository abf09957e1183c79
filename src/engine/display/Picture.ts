import { Texture, ViewContainer } from 'pixi.js';

/** Draws a texture in any size, without a scale of its own: what lies in the same node isn't stretched with it. */
export class Picture extends ViewContainer {
  // the renderer's own way to draw a picture, which asks for what follows
  override readonly renderPipeId = 'sprite';
  readonly batched = true;
  _texture = Texture.EMPTY;
  readonly visualBounds = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

  constructor(texture = Texture.EMPTY) {
    super({});
    this.texture = texture;
  }

  get texture(): Texture {
    return this._texture;
  }
  /** Also takes the texture's size. */
  set texture(texture: Texture) {
    if (texture === this._texture) return;
    this._texture = texture;
    this.setSize(texture.width, texture.height);
  }

  override setSize(width: number, height: number): void {
    this.visualBounds.maxX = width;
    this.visualBounds.maxY = height;
    this.onViewUpdate();
  }

  protected override updateBounds(): void {
    this._bounds.set(0, 0, this.visualBounds.maxX, this.visualBounds.maxY);
  }
}
