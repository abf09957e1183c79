import type { TableItem } from '#game/resource/pattern/itemLists';
import { TplTable } from '#game/resource/pattern/TplTable';
import type { FellowTransTpl } from './tpl/FellowTransTpl.ts';

/** Only heroes of just this star are transformed. */
export const TRANS_STAR = 5;

/** Nothing for a hero who can't be transformed. */
export const transPriceOf = (camp: number, star: number): TableItem | undefined =>
  TplTable.getTbl<FellowTransTpl>('mydb_yingxiongzhuanhuan_tbl').all.find(
    (row) => row.camp === camp && row.star === star,
  )?.cost[0];
