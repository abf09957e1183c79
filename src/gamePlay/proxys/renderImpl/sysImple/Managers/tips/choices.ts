import { TplBase } from '#game/resource/pattern/TplBase';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { SelectBoxTpl } from './tpl/SelectBoxTpl.ts';

TplBase.registerTpl('mydb_OptionsBox_tbl', SelectBoxTpl);

/** What a box offers to choose from. */
export function choicesOf({ dwBaseId }: Item): readonly Item[] {
  return QueryTools.getTpl<SelectBoxTpl>(dwBaseId, 'mydb_OptionsBox_tbl')?.items ?? [];
}
