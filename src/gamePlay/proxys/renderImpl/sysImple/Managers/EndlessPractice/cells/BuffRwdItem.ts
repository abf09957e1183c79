/*
 * Shows an item by the icon of its template and its count put through `getCurrencyStr`.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { BuffRwdItemUI } from '#ui/cells/BuffRwdItemUI';

/** So much of a thing a run has earned. */
export class BuffRwdItem extends BuffRwdItemUI<Item> {
  protected override showData(item: Item): void {
    // `baseInfo` is read unchecked on the next line, so the template must be read first.
    QueryTools.readItemTemplate(item);
    this.icon.resID = String(item.baseInfo!.icon);
    this.labDesc.text = StrTools.getCurrencyStr(Number(item.dwCount));
  }
}
