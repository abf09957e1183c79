import { ADVANCES } from './advances.ts';

/** Text in Noto Sans SC, which has whatever players write; titles and big numbers in Noto Serif SC. */
export type Face = 'text' | 'title';

/** Each face comes as a small cut that is there at once, and larger files that follow. */
export const FAMILIES: Record<Face, string> = {
  text: 'textFirst, text, textWhole, sans-serif',
  title: 'titleFirst, title, textFirst, text, textWhole, sans-serif',
};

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

/** How far each sign stands from the next, in thousandths of the font size. */
export function advancesOf(signs: readonly string[], face: Face): number[] {
  const table = ours[face];
  return signs.map((sign, i) => {
    const code = sign.charCodeAt(0);
    const width = table.get(code) ?? (code < SYMBOLS ? FOREIGN_LETTER : FOREIGN_SYMBOL);
    return HALF_EMPTY.has(sign) && MARKS.has(signs[i + 1]!) ? width / 2 : width;
  });
}

/** Whether it is as wide as it is high in every font, and looks the same in all languages. */
export function isWide(sign: string): boolean {
  return sign.length === 1 && sign.charCodeAt(0) >= WIDE;
}

/** A Chinese sign, beside which nothing ever moves. */
export function isChinese(sign: string): boolean {
  return sign.length === 1 && sign >= '\u3400' && sign < '\ua000';
}

const JOINED = /\p{M}|\u200d|[\u{10000}-\u{10ffff}]/u;
let segmenter: Intl.Segmenter | undefined;

/** The signs as readers count them: an emoji of several characters is one, and so is a letter with its accent. */
export function signsOf(text: string): string[] {
  if (!JOINED.test(text)) return text.split('');
  segmenter ??= new Intl.Segmenter();
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** Marks whose right half is empty: it is left out before another mark, as printers do. */
const HALF_EMPTY = new Set('、。，．）】》」』〉〕〗｝］');
const MARKS = new Set([...HALF_EMPTY, ...'：；（【《「『〈〔〖｛［']);

/** What may not begin a line: it belongs to what stands before it. */
const CLOSING = new Set('、。，．！？：；）】》」』〉〕〗”’…—·～々ー％‰℃°｝］,.!?:;)]}>%~');
/** What may not end a line. */
const OPENING = new Set('（【《「『〈〔〖“‘｛［＃￥([{<#$¥');

const isBlock = (sign: string) => sign.charCodeAt(0) >= WIDE;
const NO_BREAK = '\u00a0';

/** Whether a line may end between two signs: after a space and around Chinese signs, so that Latin words stay whole. */
export function mayBreak(before: string, after: string): boolean {
  if (after === ' ' || after === NO_BREAK || before === NO_BREAK) return false;
  if (before === ' ') return true;
  return (isBlock(before) || isBlock(after)) && !CLOSING.has(after) && !OPENING.has(before);
}
