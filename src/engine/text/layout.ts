import { advancesOf, type Face, isChinese, mayBreak, signsOf } from './signs.ts';

export interface TextStyle {
  face: Face;
  size: number;
  color: string;
  /** How wide the outline is; half of it lies outside of the signs. */
  stroke: number;
  strokeColor: string;
  /** Added after each sign. */
  spacing: number;
}

/** A stretch of text in one style, or a picture. "\n" ends a line. */
export interface Piece {
  text: string;
  style: TextStyle;
  picture?: { src: string; width: number; height: number; margin: number };
  href?: string;
}

/** What stands for a picture among the signs: it breaks lines as a Chinese sign does. */
export const PICTURE = '\ufffc';

/** A part of a piece that lies on one line. */
export interface Run {
  piece: Piece;
  text: string;
  /** From the start of its line. */
  x: number;
  width: number;
}

export interface Line {
  runs: Run[];
  width: number;
  height: number;
  /** From the top of the text. */
  y: number;
  /** From the top of the text to the foot of its letters. */
  baseline: number;
}

export interface Layout {
  lines: Line[];
  width: number;
  height: number;
}

/** Lines are this much higher than their signs. */
export const LINE = 1.5;
/** How far the middle of digits and Chinese signs lies above their foot. It is laid into the middle of the line. */
export const MIDDLE = 0.38;
/** Sums of widths may differ in the last digit from what a control was made wide. */
const TOLERANCE = 0.01;

/** Lays pieces out in lines, none wider than `room` unless a single sign is. */
export function layOut(pieces: readonly Piece[], room: number, leading: number): Layout {
  const lines: Line[] = [];
  let y = 0;
  let width = 0;
  for (const paragraph of paragraphsOf(pieces)) {
    const fits = widthOf(paragraph) <= room + TOLERANCE;
    for (const runs of fits ? [paragraph] : wrap(paragraph, room)) {
      const line = lineOf(runs, y);
      lines.push(line);
      width = Math.max(width, line.width);
      y += line.height + leading;
    }
  }
  return { lines, width, height: lines.length ? y - leading : 0 };
}

/** How much room each sign takes. */
export function widthsOf(signs: readonly string[], { face, size, spacing }: TextStyle): number[] {
  return advancesOf(signs, face).map((advance) => (advance * size) / 1000 + spacing);
}

/** The width of a text in one line. */
export function measure(text: string, style: TextStyle): number {
  return widthsOf(signsOf(text), style).reduce((sum, width) => sum + width, 0);
}

function runOf(piece: Piece, text: string, width = measure(text, piece.style)): Run {
  const { picture } = piece;
  return { piece, text, x: 0, width: picture ? picture.width + 2 * picture.margin : width };
}

function paragraphsOf(pieces: readonly Piece[]): Run[][] {
  const paragraphs: Run[][] = [];
  for (const piece of pieces) {
    piece.text.split('\n').forEach((text, i) => {
      if (i > 0 || !paragraphs.length) paragraphs.push([]);
      const current = paragraphs.at(-1)!;
      if (!text && current.length) return;
      // an empty one only says how high an empty line is
      if (current[0]?.text === '') current.length = 0;
      current.push(runOf(piece, text));
    });
  }
  return paragraphs;
}

/** The letter spacing after the last sign takes no room. */
function widthOf(runs: readonly Run[]): number {
  let width = 0;
  for (const run of runs) width += run.width;
  const last = runs.at(-1);
  return last?.text && !last.piece.picture ? width - last.piece.style.spacing : width;
}

function wrap(paragraph: readonly Run[], room: number): Run[][] {
  const signs = paragraph.flatMap(({ piece, text }) => {
    const split = signsOf(text);
    const widths = widthsOf(split, piece.style);
    return split.map((sign, i) => runOf(piece, sign, widths[i]));
  });
  const lines: Run[][] = [];
  let start = 0;
  let chance = 0;
  let width = 0;
  for (let i = 0; i < signs.length; i++) {
    const sign = signs[i]!;
    if (i > start && mayBreak(signs[i - 1]!.text, sign.text)) chance = i;
    width += sign.width;
    if (i === start || sign.text === ' ' || width - sign.piece.style.spacing <= room + TOLERANCE) continue;
    const end = chance > start ? chance : i;
    lines.push(signs.slice(start, end));
    start = end;
    width = 0;
    i = end - 1;
  }
  lines.push(signs.slice(start));
  keepCompany(lines);
  return lines.map(joined);
}

/** A last Chinese sign, with or without its mark, doesn't end up alone: the one before it comes along. */
function keepCompany(lines: Run[][]): void {
  const [above, last] = lines.slice(-2);
  if (!last || !isChinese(last[0]!.text) || (last[1] && isChinese(last[1].text)) || last.length > 2) return;
  const [before, moves] = above!.slice(-2);
  if (moves && isChinese(moves.text) && mayBreak(before!.text, moves.text)) last.unshift(above!.pop()!);
}

/** Puts the signs of a piece together again, without the spaces at the line's end. */
function joined(signs: Run[]): Run[] {
  while (signs.length > 1 && signs.at(-1)!.text === ' ') signs.pop();
  const runs: Run[] = [];
  for (const sign of signs) {
    const last = runs.at(-1);
    if (last?.piece === sign.piece) {
      last.text += sign.text;
      last.width += sign.width;
    } else runs.push(sign);
  }
  return runs;
}

function lineOf(runs: Run[], y: number): Line {
  let above = 0;
  let below = 0;
  let x = 0;
  for (const run of runs) {
    run.x = x;
    x += run.width;
    const { style, picture } = run.piece;
    const half = Math.max((style.size * LINE) / 2, (picture?.height ?? 0) / 2);
    above = Math.max(above, half + style.size * MIDDLE);
    below = Math.max(below, half - style.size * MIDDLE);
  }
  return { runs, width: widthOf(runs), height: above + below, y, baseline: y + above };
}
