import type { TextStyle } from './layout.ts';
import { advanceOf, isForeign, signsOf } from './signs.ts';

/** How far signs reach beyond their place, as shares of the font size. */
const ABOVE = 1.05;
const BELOW = 0.3;
const BESIDE = 0.1;

/** A painted text, measured in pixels of the screen. */
export interface Painting {
  text: string;
  style: TextStyle;
  /** Pixels to a unit. */
  scale: number;
  width: number;
  height: number;
  /** Where its text begins: the foot of its first letter. */
  originX: number;
  originY: number;
}

export function paintingOf(text: string, style: TextStyle, textWidth: number, scale: number): Painting {
  const originX = Math.ceil((style.size * BESIDE + style.stroke / 2) * scale);
  const originY = Math.ceil((style.size * ABOVE + style.stroke / 2) * scale);
  return {
    text,
    style: { ...style },
    scale,
    width: originX * 2 + Math.ceil(textWidth * scale),
    height: originY + Math.ceil((style.size * BELOW + style.stroke / 2) * scale),
    originX,
    originY,
  };
}

let canvas: HTMLCanvasElement | undefined;
let pen: CanvasRenderingContext2D;

/** Paints it on a canvas of its size, which the next call uses again. */
export function paint(
  { text, style, scale, width, height, originX, originY }: Painting,
  margin: number,
): HTMLCanvasElement {
  if (!canvas) {
    canvas = document.createElement('canvas');
    // it is read back at once, which a canvas on the graphics card is slow at
    pen = canvas.getContext('2d', { willReadFrequently: true })!;
  }
  canvas.width = width + 2 * margin;
  canvas.height = height + 2 * margin;
  pen.setTransform(scale, 0, 0, scale, originX + margin, originY + margin);
  pen.font = `${style.size}px ${style.face === 'title' ? 'title, ' : ''}text, sans-serif`;
  pen.textRendering = 'geometricPrecision';
  if (style.stroke) {
    pen.lineJoin = 'round';
    pen.lineWidth = style.stroke;
    pen.strokeStyle = style.strokeColor;
    write(text, style, (sign, x, room) => pen.strokeText(sign, x, 0, room));
  }
  pen.fillStyle = style.color;
  write(text, style, (sign, x, room) => pen.fillText(sign, x, 0, room));
  return canvas;
}

/** Puts each sign where it was measured: browsers would move pairs of them together, each in its own way. */
function write(
  text: string,
  { face, size, spacing }: TextStyle,
  put: (sign: string, x: number, room?: number) => void,
): void {
  let x = 0;
  for (const sign of signsOf(text)) {
    const width = (advanceOf(sign, face) * size) / 1000;
    if (isForeign(sign)) put(sign, x + Math.max(0, width - pen.measureText(sign).width) / 2, width);
    else if (sign !== ' ') put(sign, x);
    x += width + spacing;
  }
}
