import { TplTable } from '#game/resource/pattern/TplTable';
import type { StatusTpl } from '../../../skill/StatusTpl.ts';

export interface Buff {
  buffId: number;
  buffLev?: number;
}

export const statusOf = ({ buffId, buffLev }: Buff): StatusTpl | undefined =>
  TplTable.getTbl<Record<number, StatusTpl>>('mydb_status_tbl').peek(buffId)?.[buffLev || 1];
