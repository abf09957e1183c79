import { type ImageSource, Rectangle, Texture } from 'pixi.js';
import { PartsSource, type Patch } from '../display/PartsSource.ts';

const SIDE = 2048;

class Sheet extends PartsSource<Patch> {
  protected override patch(parts: readonly Patch[]): readonly Patch[] {
    return parts;
  }
}

/**
 * Square pictures of one size on one texture: a bag full of them is drawn in one go. They stay there for good.
 *
 *     const shared = sheet.take(loader.get('icon/1001.png'));
 */
export class PictureSheet {
  readonly size: number;
  private readonly columns: number;
  private readonly source = new Sheet(SIDE, 'pictures');

  constructor(size: number) {
    this.size = size;
    this.columns = Math.floor(SIDE / size);
  }

  /** The same picture on the sheet; null when that is full, or the picture has another size or no pixels of its own. */
  take({ source, width, height }: Texture): Texture | null {
    const { size, columns } = this;
    const { parts } = this.source;
    const isAlone =
      source.width === width && !(source instanceof PartsSource) && source.uploadMethodId !== 'compressed';
    if (!isAlone || width !== size || height !== size || parts.size === columns ** 2) return null;
    // spread over the sheet, so that neighbours don't shine into each other
    const step = Math.floor(SIDE / columns);
    const [x, y] = [(parts.size % columns) * step, Math.floor(parts.size / columns) * step];
    const place = { x, y, width, height };
    this.source.add({ place, pixels: () => (source as ImageSource).resource as TexImageSource });
    return new Texture({ source: this.source, frame: new Rectangle(x, y, width, height) });
  }
}
