import { ExtensionType, extensions, type GLTextureUploader, TextureSource } from 'pixi.js';

/** A picture that shares a texture with others. */
export interface Part {
  readonly place: { readonly x: number; readonly y: number; readonly width: number; readonly height: number };
  /** They may lie in the corner of a larger picture, unless that has to be `exact`. */
  pixels(exact: boolean): TexImageSource;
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
  upload(source, target, gl, version) {
    const { width: side, parts, fresh } = source as PartsSource;
    const empty = target.width !== side;
    if (empty) {
      gl.texImage2D(target.target, 0, target.internalFormat, side, side, 0, target.format, target.type, null);
      target.width = side;
      target.height = side;
    }
    for (const part of empty ? parts : fresh) {
      const { x, y, width, height } = part.place;
      // the first WebGL takes pictures only whole
      if (version === 1) gl.texSubImage2D(target.target, 0, x, y, target.format, target.type, part.pixels(true));
      else gl.texSubImage2D(target.target, 0, x, y, width, height, target.format, target.type, part.pixels(false));
    }
    fresh.length = 0;
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });
