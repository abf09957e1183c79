import type { Label, RichText } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { heldOf } from './holdings.ts';
import { IconGridNameCellL, type NamedItem } from './IconGridNameCellL.ts';

export const INK = '#563232';
const LEVEL = { reached: '#7edb24', missed: '#d93c3c' };

/** What the tips say of every item, laid out by the pieces `ItemHead` and `ItemNote`. It is as high as that is. */
export class ItemInfoBox extends IconGridNameCellL {
  protected override showData(item: NamedItem | null): void {
    if (item) QueryTools.readItemTemplate(item);
    // the icon tells nothing more here, and the count stands beside it
    super.showData(item && { ...item, canOperate: true, showCount: false });
    if (!item) return;
    const { quality, typeName, desc, reqLev } = item.baseInfo!;
    const held = MyLogicData.data && heldOf(item.dwBaseId);
    this.label('name').color = QualityType.getDeepColor(quality);
    this.label('type').text = typeName;
    this.label('held').text = held ? `拥有${StrTools.getCurrencyStr(held)}个` : '';
    this.getChild('boxLevel')!.visible = reqLev > 1;
    this.label('level').text = reqLev;
    this.label('level').color = MyLogicData.getLevel() >= reqLev ? LEVEL.reached : LEVEL.missed;
    const note = this.getChild<RichText>('desc');
    if (note) note.html = StrTools.formatHTML(desc, INK, note.fontSize);
  }

  private label(name: string): Label {
    return this.getChild<Label>(name)!;
  }
}
