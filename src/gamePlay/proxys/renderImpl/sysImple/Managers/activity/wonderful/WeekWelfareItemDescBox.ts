import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { WeekWelfareItemDescBoxUI } from '#ui/cells/WeekWelfareItemDescBoxUI';

/** A thing with its count, in words. */
export class WeekWelfareItemDescBox extends WeekWelfareItemDescBoxUI<TableItem> {
  protected override showData({ dwBaseId, dwCount }: TableItem): void {
    const name = QueryTools.getTpl<ItemTpl>(dwBaseId, 'mydb_item_base_tbl_utf8')?.name;
    this.desc.html = name ? StrTools.getHtmlStr(name, '#bebebe') + StrTools.getHtmlStr(`x${dwCount}`, '#dec580') : '';
  }
}
