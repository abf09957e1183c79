import { type RenderedImage, Resvg } from '@resvg/resvg-js';
import potpack from 'potpack';
import sharp from 'sharp';
import type { Picture } from '../../../src/engine/skeleton/format.ts';
import type { Sprite } from './drawing.ts';

/** Room between pictures, so that none shines into its neighbour when it is drawn smaller. */
const GUTTER = 2;

interface Cut {
  sprite: Sprite;
  image: RenderedImage;
  pixels: Buffer;
  /** What is left of the image without its empty borders. */
  fromX: number;
  fromY: number;
  width: number;
  height: number;
}

function cut(sprite: Sprite, whole: boolean): Cut {
  const image = new Resvg(sprite.svg, { font: { loadSystemFonts: false } }).render();
  const { pixels, width, height } = image;
  if (whole) return { sprite, image, pixels, fromX: 0, fromY: 0, width, height };
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let y = 0, at = 3; y < height; y++) {
    for (let x = 0; x < width; x++, at += 4) {
      if (pixels[at]! < 3) continue;
      left = Math.min(left, x);
      right = Math.max(right, x + 1);
      top = Math.min(top, y);
      bottom = y + 1;
    }
  }
  // an empty picture keeps a pixel: its slot wants something to show
  const size = right
    ? { fromX: left, fromY: top, width: right - left, height: bottom - top }
    : { fromX: 0, fromY: 0, width: 1, height: 1 };
  return { sprite, image, pixels, ...size };
}

/**
 * Paints the sprites onto one page and tells where each of them lies. The same picture is painted once, and without its
 * empty borders, unless they shall stay `whole`.
 */
export async function paintPage(sprites: Sprite[], whole = false): Promise<{ page: Buffer; pictures: Picture[] }> {
  const cuts = new Map<string, Cut & { x: number; y: number; w: number; h: number }>();
  for (const sprite of sprites) {
    if (cuts.has(sprite.svg)) continue;
    const one = cut(sprite, whole);
    cuts.set(sprite.svg, { ...one, x: 0, y: 0, w: one.width + GUTTER, h: one.height + GUTTER });
  }
  const { w: width, h: height } = potpack([...cuts.values()]);
  const pixels = Buffer.alloc(width * height * 4);
  for (const { pixels: from, image, fromX, fromY, x, y, width: w, height: h } of cuts.values()) {
    for (let line = 0; line < h; line++) {
      const start = ((fromY + line) * image.width + fromX) * 4;
      from.copy(pixels, ((y + line) * width + x) * 4, start, start + w * 4);
    }
  }
  const page = await sharp(pixels, { raw: { width, height, channels: 4, premultiplied: true } })
    .webp({ quality: 76, alphaQuality: 80, smartSubsample: true })
    .toBuffer();
  const pictures = sprites.map(({ svg, left, top, scale }): Picture => {
    const { x, y, width, height, fromX, fromY } = cuts.get(svg)!;
    return {
      x,
      y,
      width,
      height,
      left: round(left + fromX * scale),
      top: round(top + fromY * scale),
      scale: round(scale),
    };
  });
  return { page, pictures };
}

const round = (value: number) => Math.round(value * 1000) / 1000;
