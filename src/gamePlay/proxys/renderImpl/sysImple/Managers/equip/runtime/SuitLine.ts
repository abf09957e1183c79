/*
 * One step of a suit as a single line of text, with colour and mark telling whether it is reached.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { EquipSuitTpl } from '#game/resource/pattern/EquipSuitTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { SuitLineUI } from '#ui/cells/SuitLineUI';

interface SuitStep {
  row: EquipSuitTpl;
  reached: boolean;
  /** It stands beside those of another suit. */
  isMixed: boolean;
}

export class SuitLine extends SuitLineUI<SuitStep> {
  protected override showData({ row, reached, isMixed }: SuitStep): void {
    const attrs = row.attr.map(({ type, value }) => `${AttrType.toName(type)}：${AttrType.toStr(type, value)}`);
    // The suit's name leads only where steps of several suits stand together; the attributes
    // follow, parted by two spaces.
    this.labStep.text = [isMixed ? row.name + row.desc : row.desc, ...attrs].join('  ');
    this.labStep.color = reached ? '#f4f4f4' : '#bebebe';
    this.imgMark.skin = getFullResUrl('uiClip', 'rongyaozhuangbei', reached ? 'img_jihuo.png' : 'img_grey.png');
  }
}
