import { ExtensionType, extensions, type GLTextureUploader, TextureSource } from 'pixi.js';

/** A picture that shares a texture with others. */
export interface Part {
  readonly place: { readonly x: number; readonly y: number };
  pixels(): TexImageSource;
}

/** A texture that is filled part by part: a new part sends its own pixels alone. */
export class PartsSource extends TextureSource {
  override uploadMethodId = 'parts';
  readonly parts = new Set<Part>();
  /** Those that the graphics card doesn't have yet. */
  fresh: Part[] = [];

  constructor(side: number, label: string) {
    super({ width: side, height: side, label });
  }

  add(part: Part): void {
    this.parts.add(part);
    this.fresh.push(part);
    this.update();
  }

  /** Sends all of them again. */
  renew(): void {
    this.fresh = [...this.parts];
    this.update();
  }
}

/** Also called with an empty texture after a lost context, or when the texture was dropped for want of use. */
const uploader: GLTextureUploader = {
  id: 'parts',
  upload(source, target, gl) {
    const { width, height, parts, fresh } = source as PartsSource;
    const empty = target.width !== width;
    if (empty) {
      gl.texImage2D(target.target, 0, target.internalFormat, width, height, 0, target.format, target.type, null);
      target.width = width;
      target.height = height;
    }
    for (const part of empty ? parts : fresh) {
      const { x, y } = part.place;
      gl.texSubImage2D(target.target, 0, x, y, target.format, target.type, part.pixels());
    }
    fresh.length = 0;
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });
