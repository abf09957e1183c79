import type { AttrEntry, AttrTotals } from '#game/resource/pattern/attrLists';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { CardStarTpl } from '#game/resource/pattern/CardStarTpl';
import { CardTpl } from '#game/resource/pattern/CardTpl';
import { CardLevTpl } from './tpl/CardLevTpl.ts';
import { CardQuaTpl } from './tpl/CardQuaTpl.ts';
import { PossessSpiritTpl } from './tpl/PossessSpiritTpl.ts';

/** The star at which a hero's card gives it. */
const CARD_STAR = 5;

/** A hero at one of its stars. */
export const cardIdOf = (sign: number, star: number): number => sign * 100 + star;
/** The hero of such an id. */
export const signOf = (cardid: number): number => Math.floor(cardid / 100);

/** A hero as such, by its sign or by the id of any of its stars; with `base`, the row of that star. */
export function getTpl(id: number, base?: false): CardTpl | undefined;
export function getTpl(id: number, base: true): BaseStarTpl | undefined;
export function getTpl(id: number, base = false): CardTpl | BaseStarTpl | undefined {
  if (base) return BaseStarTpl.peek(id);
  return CardTpl.peek(id) ?? CardTpl.peek(BaseStarTpl.peek(id)?.sign ?? 0);
}

export const getStarTpl = (star: number, pSLevel = 0) => CardStarTpl.peek(star)?.[pSLevel];
export const getStarPer = (star: number, pSLevel = 0): AttrTotals => getStarTpl(star, pSLevel)?.perDic ?? {};
export const getStarAttr = (star: number, pSLevel = 0): readonly AttrEntry[] =>
  getStarTpl(star, pSLevel)?.attrArr ?? [];

export const getGradeTpl = (grade: number) => CardQuaTpl.peek(grade);
export const getGradePer = (grade: number): AttrTotals => getGradeTpl(grade)?.perDic ?? {};
export const getGradeAttr = (grade: number): readonly AttrEntry[] => getGradeTpl(grade)?.attrArr ?? [];

export const getPossessSpiritTpl = (cardid: number, level = 1) =>
  level ? PossessSpiritTpl.peek(cardid)?.[level] : undefined;

/** The highest level that needs just this star. */
export const getStarMaxLev = (star: number): number => CardLevTpl.where({ star }).at(-1)?.id ?? 0;

/** The item that gives this hero. */
export function getCardItem(cardid: number): number {
  const sign = getTpl(cardid, true)?.sign;
  return sign ? 10 * cardIdOf(sign, CARD_STAR) : 0;
}
