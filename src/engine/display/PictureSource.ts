import { ExtensionType, extensions, type GLTextureUploader, ImageSource } from 'pixi.js';

/** So many pixels go to the graphics card in one piece. */
const PIECE = 2 ** 16;

/**
 * A picture out of a file. It goes to the graphics card in strips: a browser converts all that it is given at once in fresh
 * memory of that size, which for a large picture takes longer than the converting.
 */
export class PictureSource extends ImageSource {
  override uploadMethodId = 'picture';

  constructor(resource: ImageBitmap) {
    super({ resource, alphaMode: 'premultiplied-alpha' });
  }
}

const uploader: GLTextureUploader = {
  id: 'picture',
  upload(source, texture, gl, version) {
    const { width, height } = source;
    const { target, internalFormat, format, type } = texture;
    const pixels = source.resource as ImageBitmap;
    texture.width = width;
    texture.height = height;
    // the first WebGL takes pictures only whole
    if (version === 1 || width * height <= PIECE) {
      gl.texImage2D(target, 0, internalFormat, format, type, pixels);
      return;
    }
    gl.texImage2D(target, 0, internalFormat, width, height, 0, format, type, null);
    const rows = Math.max(1, Math.floor(PIECE / width));
    for (let y = 0; y < height; y += rows) {
      gl.pixelStorei(gl.UNPACK_SKIP_ROWS, y);
      gl.texSubImage2D(target, 0, 0, y, width, Math.min(rows, height - y), format, type, pixels);
    }
    gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });
