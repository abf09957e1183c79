// Pictures put together out of others.
//
//   skin(240, 80, null, put('button-gold', { w: 240, h: 80 }), words('领取', { x: 120, y: 38, size: 28, fill: '#201a16' }))

import { createHash } from 'node:crypto';
import type { Drawing } from '../drawing.ts';
import { skins } from './kit.ts';
import { num } from './paint.ts';

/** The content of an SVG picture, and its size. */
export function opened(svg: string) {
  const [head] = svg.match(/^<svg[^>]*>/)!;
  const [, width] = head.match(/ width="([\d.]+)"/)!;
  const [, height] = head.match(/ height="([\d.]+)"/)!;
  const [, view = `0 0 ${width} ${height}`] = head.match(/ viewBox="([^"]+)"/) ?? [];
  return { width: Number(width), height: Number(height), view, inside: svg.slice(head.length, -'</svg>'.length) };
}

/** A recipe of plain SVG text as one of a picture. */
export const whole = (svg: string): Drawing => {
  const { width, height } = opened(svg);
  return { svg, width, height };
};

const window = (x: number, y: number, w: number, h: number, view: string, inside: string) =>
  `<svg x="${num(x)}" y="${num(y)}" width="${num(w)}" height="${num(h)}" viewBox="${view}" preserveAspectRatio="none">${inside}</svg>`;

/** The four lines that cut a side into an end, a middle that stretches, and the other end. */
const cuts = (from: number, size: number, before: number, after: number) => [
  from,
  from + before,
  from + size - after,
  from + size,
];

/** Where a picture lies in another one, and how large; without `h` it keeps its shape, unless it stretches. */
interface Placing {
  x?: number;
  y?: number;
  w?: number;
  h?: number;
  opacity?: number;
}

/** A picture within another one: a skin by its name or any drawing; it stretches as its slices allow. */
export function put(what: string | Drawing, { x = 0, y = 0, w, h, opacity = 1 }: Placing = {}): string {
  const { svg, width, height, slice } = typeof what === 'string' ? skins[what]() : what;
  const { view, inside } = opened(svg);
  const [wide, high] = [w ?? width, h ?? (w && !slice ? (w * height) / width : height)];
  let body = window(x, y, wide, high, view, inside);
  if (slice && (wide !== width || high !== height)) {
    const name = `s${createHash('sha1').update(inside).digest('hex').slice(0, 10)}`;
    const [top, right, bottom, left] = slice;
    const [fromX, fromY] = [cuts(0, width, left, right), cuts(0, height, top, bottom)];
    const [toX, toY] = [cuts(x, wide, left, right), cuts(y, high, top, bottom)];
    body = `<defs><g id="${name}">${inside}</g></defs>`;
    for (let row = 0; row < 3; row++)
      for (let column = 0; column < 3; column++) {
        const [w1, h1] = [fromX[column + 1] - fromX[column], fromY[row + 1] - fromY[row]];
        const [w2, h2] = [toX[column + 1] - toX[column], toY[row + 1] - toY[row]];
        if (Math.min(w1, h1, w2, h2) > 0)
          body += window(
            toX[column],
            toY[row],
            w2,
            h2,
            `${fromX[column]} ${fromY[row]} ${w1} ${h1}`,
            `<use href="#${name}"/>`,
          );
      }
  }
  return opacity < 1 ? `<g opacity="${opacity}">${body}</g>` : body;
}

/**
 * A part of a larger drawing, `width` × `height` from (x, y) on. The renderer wants to know of whatever lies beyond the
 * edges, so all of it is drawn, and then cut.
 */
export const part = (width: number, height: number, { x, y }: { x: number; y: number }, { svg }: Drawing): Drawing => ({
  svg,
  width,
  height,
  crop: { x, y },
});
