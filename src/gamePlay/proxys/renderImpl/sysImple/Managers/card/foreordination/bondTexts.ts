/*
 * Holds the colours and the size of bond texts, and writes a level's requirement and effect into
 * any cell that has the two text fields.
 */
import type { RichText } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { BondLevel } from './bondRules.ts';

export const Colour = { GOLD: '#dec580', PLAIN: '#f4f4f4', FEW: '#f84c4c', LACKING: '#d93c3c' } as const;
export const FONT_SIZE = 22;

const Text = { BY_STAR: 1715, BY_STAR_AND_SPIRIT: 2131 } as const;

/** Says what a level takes, and what it gives. */
export function describeLevel(
  cell: { msg1: RichText; msg2: RichText },
  { level, star, spirit, desc }: BondLevel,
): void {
  // A spirit of 0 means that none is needed, as `levelsOf` has it for level 1, and picks the text
  // that speaks of stars alone.
  cell.msg1.html = StrTools.formatHTMLById(spirit ? Text.BY_STAR_AND_SPIRIT : Text.BY_STAR, [level, star, spirit]);
  cell.msg2.html = StrTools.getHtmlStr(desc, Colour.PLAIN, FONT_SIZE);
}
