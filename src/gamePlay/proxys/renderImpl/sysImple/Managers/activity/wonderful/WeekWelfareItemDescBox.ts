/*
 * Writes an item's name and its count into one label, each in a colour of its own.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { WeekWelfareItemDescBoxUI } from '#ui/cells/WeekWelfareItemDescBoxUI';

/** A thing with its count, in words. */
export class WeekWelfareItemDescBox extends WeekWelfareItemDescBoxUI<TableItem> {
  protected override showData({ dwBaseId, dwCount }: TableItem): void {
    const name = ItemTpl.get(dwBaseId)?.name;
    // An id without a template, or one without a name, empties the label, so no count stands
    // alone.
    this.desc.html = name ? StrTools.getHtmlStr(name, '#bebebe') + StrTools.getHtmlStr(`×${dwCount}`, '#dec580') : '';
  }
}
