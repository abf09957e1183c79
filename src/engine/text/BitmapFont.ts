import { Rectangle, Texture, type TextureSource } from 'pixi.js';

/** The file of a bitmap font. Its page, a picture, lies beside it. */
export interface BitmapFontData {
  page: string;
  size: number;
  lineHeight: number;
  /** By sign: where it lies on the page, how far it is moved in its line, and how far away the next one stands. */
  glyphs: Record<string, Box>;
}
type Box = readonly [x: number, y: number, width: number, height: number, dx: number, dy: number, advance: number];

export interface Glyph {
  texture: Texture;
  dx: number;
  dy: number;
  advance: number;
}

/** Signs drawn when the world was packed, for numbers that change often or look like nothing that a font could do. */
export class BitmapFont {
  readonly size: number;
  readonly lineHeight: number;
  readonly glyphs: ReadonlyMap<string, Glyph>;

  constructor({ size, lineHeight, glyphs }: BitmapFontData, source: TextureSource) {
    this.size = size;
    this.lineHeight = lineHeight;
    this.glyphs = new Map(
      Object.entries(glyphs).map(([sign, [x, y, width, height, dx, dy, advance]]) => {
        const texture = new Texture({ source, frame: new Rectangle(x, y, width, height) });
        return [sign, { texture, dx, dy, advance }];
      }),
    );
  }
}
