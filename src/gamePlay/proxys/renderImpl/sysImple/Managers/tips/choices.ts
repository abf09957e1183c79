import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { SelectBoxTpl } from './tpl/SelectBoxTpl.ts';

/** What a box offers to choose from. */
export function choicesOf({ dwBaseId }: Item): readonly Item[] {
  return SelectBoxTpl.get(dwBaseId)?.items ?? [];
}
