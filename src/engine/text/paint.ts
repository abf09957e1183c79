import { type TextStyle, widthsOf } from './layout.ts';
import { FAMILIES, isChinese, isWide, signsOf } from './signs.ts';

/** How far signs reach beyond their place, as shares of the font size. */
const ABOVE = 1.05;
const BELOW = 0.3;
const BESIDE = 0.1;

/** How far a sign may hang out of its place; an emoji that is larger is squeezed. */
const OVERHANG = 0.15;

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

/**
 * A canvas with room for some texts in its corner, which the next call uses again. It only grows, since to give it another
 * size takes longer than to paint: unless it has to be `exact`.
 */
export function clean(width: number, height: number, exact: boolean): HTMLCanvasElement {
  if (!canvas) {
    canvas = document.createElement('canvas');
    // it is read back at once, which a canvas on the graphics card is slow at
    pen = canvas.getContext('2d', { willReadFrequently: true })!;
  }
  if (exact ? canvas.width !== width : canvas.width < width) canvas.width = width;
  if (exact ? canvas.height !== height : canvas.height < height) canvas.height = height;
  pen.clearRect(0, 0, width, height);
  // signs keep their shape instead of being fitted to the pixels, which takes longer than to paint them; another size of the
  // canvas has made it forget that
  pen.textRendering = 'geometricPrecision';
  return canvas;
}

/** Paints one there, so far from the left. */
export function paint(painting: Painting, left: number, margin: number): void {
  const { text, style, scale, width, height, originX, originY } = painting;
  pen.save();
  pen.beginPath();
  pen.rect(left, 0, width + 2 * margin, height + 2 * margin);
  pen.clip();
  pen.setTransform(scale, 0, 0, scale, left + originX + margin, originY + margin);
  pen.font = `${style.size}px ${FAMILIES[style.face]}`;
  pen.lang = 'zh-CN';
  if (style.stroke) {
    pen.lineJoin = 'round';
    pen.lineWidth = style.stroke;
    pen.strokeStyle = style.strokeColor;
    write(text, style, (sign, x, room) => pen.strokeText(sign, x, 0, room));
  }
  pen.fillStyle = style.color;
  write(text, style, (sign, x, room) => pen.fillText(sign, x, 0, room));
  pen.restore();
}

type Put = (sign: string, x: number, room?: number) => void;

/**
 * Puts each sign where it was measured. Browsers would move some closer together, each in its own way, and what our fonts
 * lack comes from the device's: whatever it is, it stands in the middle of its place.
 */
function write(text: string, style: TextStyle, put: Put): void {
  const signs = signsOf(text);
  const widths = widthsOf(signs, style);
  let x = 0;
  for (let i = 0; i < signs.length; i++) {
    const sign = signs[i]!;
    if (isChinese(sign) && !style.spacing) {
      const start = i;
      while (i + 1 < signs.length && isChinese(signs[i + 1]!)) i++;
      put(signs.slice(start, i + 1).join(''), x);
      x += style.size * (i - start);
    } else if (isWide(sign)) put(sign, x);
    else if (sign !== ' ') {
      const room = widths[i]! - style.spacing;
      const spare = room - pen.measureText(sign).width;
      if (spare < -style.size * OVERHANG) put(sign, x, room);
      else put(sign, x + spare / 2);
    }
    x += widths[i]!;
  }
}
