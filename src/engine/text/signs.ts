import { ADVANCES } from './advances.ts';

/** Text in Noto Sans SC, which has whatever players write; titles and big numbers in Noto Serif SC. */
export type Face = 'text' | 'title';

/** Chinese, kana, emoji: as wide as they are high in every font. */
const WIDE = 0x2e80;
/** What our fonts lack comes from the device's, and is fitted into a place of this width: all devices lay out alike. */
const FOREIGN_LETTER = 600;
const FOREIGN_SYMBOL = 1000;
const SYMBOLS = 0x2000;

const ours = { text: tableOf('text'), title: tableOf('title') };

function tableOf(face: Face): Map<number, number> {
  const table = new Map<number, number>();
  for (const [width, signs] of Object.entries(ADVANCES[face])) {
    for (const sign of signs) table.set(sign.charCodeAt(0), Number(width));
  }
  return table;
}

/** How wide a sign is, in thousandths of the font size. */
export function advanceOf(sign: string, face: Face): number {
  const code = sign.charCodeAt(0);
  return ours[face].get(code) ?? (code < SYMBOLS ? FOREIGN_LETTER : FOREIGN_SYMBOL);
}

/** Whether the sign comes from a font of the device, and may be wider than its place. */
export function isForeign(sign: string): boolean {
  const code = sign.charCodeAt(0);
  return !ours.text.has(code) && (code < WIDE || sign.length > 1);
}

export function isWide(sign: string): boolean {
  return sign.charCodeAt(0) >= WIDE;
}

const JOINED = /\p{M}|\u200d|[\u{10000}-\u{10ffff}]/u;
let segmenter: Intl.Segmenter | undefined;

/** The signs as readers count them: an emoji of several characters is one, and so is a letter with its accent. */
export function signsOf(text: string): string[] {
  if (!JOINED.test(text)) return text.split('');
  segmenter ??= new Intl.Segmenter();
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** What may not begin a line: it belongs to what stands before it. */
const CLOSING = new Set('、。，．！？：；）】》」』〉〕〗”’…—·～々ー％‰℃°｝］,.!?:;)]}>%~');
/** What may not end a line. */
const OPENING = new Set('（【《「『〈〔〖“‘｛［＃￥([{<#$¥');

const NO_BREAK = '\u00a0';

/** Whether a line may end between two signs: after a space and around Chinese signs, so that Latin words stay whole. */
export function mayBreak(before: string, after: string): boolean {
  if (after === ' ' || after === NO_BREAK || before === NO_BREAK) return false;
  if (before === ' ') return true;
  return (isWide(before) || isWide(after)) && !CLOSING.has(after) && !OPENING.has(before);
}
