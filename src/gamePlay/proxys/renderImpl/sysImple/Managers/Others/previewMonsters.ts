import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import type { InsMonTpl } from '../combat/InsMonTpl.ts';
import { CardPreviewPanel } from './CardPreviewPanel.ts';

/** Shows who waits in a battle. */
export function previewMonsters(insId: number): void {
  const row = QueryTools.getTpl<InsMonTpl>(insId, 'mydb_insgenmon_tbl');
  if (row) CardPreviewPanel.getMe().showMe(row.monInfo);
}
