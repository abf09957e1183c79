import { getFullResUrl } from '#game/resource/loader/ResType';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { TrainAttrCellUI } from '#ui/cells/TrainAttrCellUI';

export interface TrainedAttr {
  type: number;
  value: number;
  cap: number;
  section?: { name: string; color: string };
  /** What a training with the chosen item may bring: nothing more at the cap. */
  gain?: { val: number; val1: number };
  /** What the last one has brought, while that is shown instead. */
  change?: number;
}

const COLOR = { up: '#DEC580', down: '#d93c3c' };
const SECTION_GAP = 5;

/** How far an attribute has been trained. */
export class TrainAttrCell extends TrainAttrCellUI<TrainedAttr> {
  protected override showData({ type, value, cap, section, gain, change }: TrainedAttr): void {
    const { labName, labSection } = this;
    this.imgIcon.skin = getFullResUrl('icon', AttrType.getSimbolRes(type));
    labName.text = AttrType.toName(type);
    labSection.text = section ? `（${section.name}）` : '';
    if (section) labSection.color = section.color;
    labSection.x = labName.x + labName.textWidth + SECTION_GAP;
    this.labValue.text = `${value}/${cap}`;
    this.bar.value = cap ? value / cap : 0;

    this.btn.visible = change === undefined && gain !== undefined;
    this.btn.label = gain ? `${gain.val}~${gain.val1}` : '';
    this.boxChange.visible = change !== undefined;
    if (change === undefined) return;
    this.imgArrow.rotation = change < 0 ? 180 : 0;
    this.labChange.text = `${change < 0 ? '-' : '+'}${Math.abs(change)}`;
    this.labChange.color = change < 0 ? COLOR.down : COLOR.up;
  }
}
