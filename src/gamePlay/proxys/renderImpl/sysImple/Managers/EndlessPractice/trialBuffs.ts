import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import type { StatusTpl } from '../skill/StatusTpl.ts';

/** A buff of the trials is a status; this gives its rows by level. */
export const levelsOfBuff = (id: number) =>
  QueryTools.getTpl<Readonly<Record<number, StatusTpl | undefined>>>(id, 'mydb_status_tbl');
