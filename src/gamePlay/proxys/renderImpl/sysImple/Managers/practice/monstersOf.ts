import { splitAsPair } from '#game/resource/pattern/attrLists';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import type { InsMonTpl } from '../combat/InsMonTpl.ts';

/** Who waits in a battle: pairs of a monster and its position. */
export function monstersOf(insid: number): [id: number, position: number][] {
  const row = QueryTools.getTpl<InsMonTpl>(insid, 'mydb_insgenmon_tbl');
  return splitAsPair(row?.monInfo ?? '').map(({ type, value }) => [type, value]);
}
