import { InsMonTpl } from '../combat/InsMonTpl.ts';
import { CardPreviewPanel } from './CardPreviewPanel.ts';

/** Shows who waits in a battle. */
export function previewMonsters(insId: number): void {
  const row = InsMonTpl.get(insId);
  if (row) CardPreviewPanel.getMe().showMe(row.monInfo);
}
