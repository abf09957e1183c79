import { CompressedSource, TextureSource } from 'pixi.js';
import { PictureSource } from '../display/PictureSource.ts';
import { isKtx, readKtx } from './ktx.ts';
import { pictureSize } from './pictureSize.ts';

/** A picture ready to be drawn. In Node nobody sees it: there its size is enough for the same layout. */
export async function decodePicture(bytes: Uint8Array<ArrayBuffer>): Promise<TextureSource> {
  if (isKtx(bytes)) return new CompressedSource({ ...readKtx(bytes), alphaMode: 'no-premultiply-alpha' });
  if (typeof createImageBitmap === 'undefined') return new TextureSource(pictureSize(bytes));
  return new PictureSource(await createImageBitmap(new Blob([bytes]), { premultiplyAlpha: 'premultiply' }));
}
