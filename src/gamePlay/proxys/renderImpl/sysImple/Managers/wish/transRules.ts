import type { TableItem } from '#game/resource/pattern/itemLists';
import { Hold } from '../card/Hold.ts';
import { FellowTransTpl } from './tpl/FellowTransTpl.ts';

/** Only heroes of just this star are transformed. */
export const TRANS_STAR = 5;
/** What keeps a hero from being used up anywhere else. */
export const NO_HINDRANCE: readonly number[] = [Hold.TRANSFORMING];

/** Nothing for a hero who can't be transformed. */
export const transPriceOf = (camp: number, star: number): TableItem | undefined =>
  FellowTransTpl.all.find((row) => row.camp === camp && row.star === star)?.cost[0];
