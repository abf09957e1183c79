import { ExtensionType, extensions, type GLTextureUploader, TextureSource } from 'pixi.js';

interface Place {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** A picture that shares a texture with others. */
export interface Part {
  readonly place: Place;
}

/** The pixels of a place. */
export interface Patch {
  readonly place: Place;
  /** They may lie in the corner of a larger picture, unless that has to be `exact`. */
  pixels(exact: boolean): TexImageSource;
}

/** Those with parts that the graphics card doesn't have yet. */
const stale = new Set<PartsSource<Part>>();

/** Sends new parts to the graphics card: all those of a frame together, before anything is drawn. */
export function sendParts(): void {
  for (const source of stale) source.update();
  stale.clear();
}

/** A texture that is filled part by part: new parts send their own pixels alone. */
export abstract class PartsSource<Kind extends Part> extends TextureSource {
  override uploadMethodId = 'parts';
  readonly parts = new Set<Kind>();
  private fresh: Kind[] = [];

  constructor(side: number, label: string) {
    super({ width: side, height: side, label });
  }

  /** In as few pieces as possible, as each of them takes its time however small it is. */
  protected abstract patch(parts: readonly Kind[]): Iterable<Patch>;

  add(part: Kind): void {
    this.parts.add(part);
    this.fresh.push(part);
    stale.add(this);
  }

  /** Sends all of them again. */
  renew(): void {
    this.fresh = [...this.parts];
    stale.add(this);
  }

  /** @internal What the graphics card needs now: everything, if it has an `empty` texture. */
  take(empty: boolean): Iterable<Patch> {
    // some may have gone again, and others have their places
    const parts = empty ? [...this.parts] : this.fresh.filter((part) => this.parts.has(part));
    this.fresh = [];
    return this.patch(parts);
  }
}

/** Also called with an empty texture after a lost context, or when the texture was dropped for want of use. */
const uploader: GLTextureUploader = {
  id: 'parts',
  upload(source, target, gl, version) {
    const side = source.width;
    const empty = target.width !== side;
    if (empty) {
      gl.texImage2D(target.target, 0, target.internalFormat, side, side, 0, target.format, target.type, null);
      target.width = side;
      target.height = side;
    }
    for (const { place, pixels } of (source as PartsSource<Part>).take(empty)) {
      const { x, y, width, height } = place;
      // the first WebGL takes pictures only whole
      if (version === 1) gl.texSubImage2D(target.target, 0, x, y, target.format, target.type, pixels(true));
      else gl.texSubImage2D(target.target, 0, x, y, width, height, target.format, target.type, pixels(false));
    }
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });
