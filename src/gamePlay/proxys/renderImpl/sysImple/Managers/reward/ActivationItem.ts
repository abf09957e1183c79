import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { ActivationItemUI } from '#ui/cells/ActivationItemUI';

/** What buying a track gives at once, with its name and description. */
export class ActivationItem extends ActivationItemUI<TableItem> {
  protected override showData(item: TableItem): void {
    this.ctn.dataSource = item;
    this.labName.text = item.baseInfo.name;
    this.desc.html = StrTools.formatHTML(item.baseInfo.desc, HTMLColor.NORMAL_BROWN, this.desc.fontSize);
  }
}
