import type { StatusGroup } from '#gamePlay/proxys/logicImpl/Cret';
import { BuffIconCellUI } from '#ui/cells/BuffIconCellUI';

/** A kind of status, and how often it lies on somebody. */
export class BuffIconCell extends BuffIconCellUI<StatusGroup> {
  protected override showData({ arr }: StatusGroup): void {
    this.icon.resID = String(arr[0]?.templateInfo.icon ?? '');
    this.labNum.text = arr.length;
    this.labNum.visible = arr.length > 1;
  }
}
