import type { TableItem } from '#game/resource/pattern/itemLists';
import { FellowTransTpl } from './tpl/FellowTransTpl.ts';

/** Only heroes of just this star are transformed. */
export const TRANS_STAR = 5;

/** Nothing for a hero who can't be transformed. */
export const transPriceOf = (camp: number, star: number): TableItem | undefined =>
  FellowTransTpl.all.find((row) => row.camp === camp && row.star === star)?.cost[0];
