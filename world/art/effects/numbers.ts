// Numbers that fly up in battle. Each style is a row of the table.
import type { Drawing } from '../drawing.ts';
import { easel, mix, page } from '../icons/paint.ts';
import { shapes } from './number-shapes.ts';

interface NumberStyle {
  /** In pixels. */
  size: number;
  /** From top to bottom. */
  fill: [top: string, middle: string, bottom: string];
  /** The inner edge, the outline, and how thick they are. */
  edge: string;
  line: string;
  thick: number;
  /** A light around it. */
  shine?: string;
}

export const numbers: Record<string, NumberStyle> = {
  normal: { size: 40, fill: ['#ffffff', '#ffe9c4', '#ffb45c'], edge: '#c4441e', line: '#4a1020', thick: 2.2 },
  critical: {
    size: 56,
    fill: ['#fffbd0', '#ffd83c', '#ff6a1e'],
    edge: '#d21f2a',
    line: '#4a0a24',
    thick: 3,
    shine: '#fff6b0',
  },
  heal: { size: 40, fill: ['#ffffff', '#c8ffb4', '#46d66e'], edge: '#178a4e', line: '#0b3a34', thick: 2.2 },
  blessing: {
    size: 56,
    fill: ['#ffffff', '#d6ff9c', '#2fd08a'],
    edge: '#0f8a5c',
    line: '#073a3a',
    thick: 3,
    shine: '#fff6b0',
  },
  poison: { size: 38, fill: ['#f4ffc0', '#b4ec4a', '#6aa82a'], edge: '#5a2a9c', line: '#27104e', thick: 2.2 },
  block: { size: 38, fill: ['#ffffff', '#cfe2ff', '#7ea6ea'], edge: '#3556a8', line: '#151f52', thick: 2.2 },
  dodge: { size: 38, fill: ['#ffffff', '#e2e6f4', '#a9b2d0'], edge: '#5a658c', line: '#1d2138', thick: 2.2 },
};

const f = (n: number) => +n.toFixed(2);

/**
 * A text in a style. One sign alone serves a bitmap font; its picture is wider than its advance by the outline. Signs: 0 to
 * 9, + - % ×, and the words that battles call out. All outlines are drawn first, so that no sign covers its neighbour.
 */
export function number(style: string, text: string): Drawing & { advance: number } {
  const s = numbers[style];
  const k = s.size / 200;
  const pad = s.thick * 2 + 2;
  const p = easel(`num-${style}`);
  let x = pad;
  const signs = [...text]
    .filter((c) => shapes[c])
    .map((c) => {
      const [w, d] = shapes[c];
      const at = x;
      x += w * k + s.thick * 0.7;
      return { d, place: `translate(${f(at)} ${f(s.size * 0.92 + pad)}) scale(${f(k)})` };
    });
  const layer = (more: string) => signs.map((g) => `<path transform="${g.place}" d="${g.d}" ${more}/>`).join('');
  const stroke = (colour: string, w: number) =>
    layer(`fill="${colour}" stroke="${colour}" stroke-width="${f(w / k)}" stroke-linejoin="round"`);
  const [top, middle, bottom] = s.fill;
  const stops = [
    [0.05, top],
    [0.48, middle],
    [0.56, mix(middle, bottom, 0.6)],
    [1, bottom],
  ]
    .map(([y, c]) => `<stop offset="${y}" stop-color="${c}"/>`)
    .join('');
  const tone = p.ref(
    'fill',
    (id) =>
      `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="0" y1="-160" x2="0" y2="6">${stops}</linearGradient>`,
  );
  const width = Math.ceil(x + pad);
  const height = Math.ceil(s.size * 1.12 + pad * 2);
  const body =
    (s.shine ? `<g opacity=".55" filter="${p.soft(3)}">${stroke(s.shine, s.thick * 4)}</g>` : '') +
    `<g transform="translate(0 ${f(s.thick * 0.6)})">${stroke(s.line, s.thick * 3.4)}</g>` +
    stroke(s.line, s.thick * 3.2) +
    stroke(s.edge, s.thick * 1.5) +
    layer(`fill="${tone}"`);
  return { width, height, advance: f(x - pad), svg: page(width, height, p.finish(body)) };
}

/** Every sign there is. */
export const signs = Object.keys(shapes);
