import { ImageSource, type Texture, TextureSource } from 'pixi.js';
import { pictureSize } from './pictureSize.ts';

/** A picture ready to be drawn. In Node nobody sees it: there its size is enough for the same layout. */
export async function decodePicture(bytes: Uint8Array<ArrayBuffer>): Promise<TextureSource> {
  if (typeof createImageBitmap === 'undefined') return new TextureSource(pictureSize(bytes));
  const resource = await createImageBitmap(new Blob([bytes]), { premultiplyAlpha: 'premultiply' });
  return new ImageSource({ resource, alphaMode: 'premultiplied-alpha' });
}

/** The colours of a picture: red, green, blue and alpha of each pixel, row by row. In Node it has none. */
export function pixelsOf({ source, frame }: Texture): Uint8ClampedArray | null {
  if (typeof OffscreenCanvas === 'undefined' || !(source instanceof ImageSource)) return null;
  const { x, y, width, height } = frame;
  const context = new OffscreenCanvas(width, height).getContext('2d')!;
  context.drawImage(source.resource as CanvasImageSource, x, y, width, height, 0, 0, width, height);
  return context.getImageData(0, 0, width, height).data;
}
