/*
 * Shows a fate with the first attribute of its `attr3` column, its star included, and leaves the
 * tap to the option that it was given.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { FateBagCellUI } from '#ui/cells/FateBagCellUI';
import type { FateOption } from '../FatePicker.ts';
import { attrsOfFates } from '../fateRules.ts';

/** A fate that a tap puts into a slot. */
export class FateBagCell extends FateBagCellUI<FateOption> {
  protected override showData(option: FateOption): void {
    const [first] = attrsOfFates([option.data], 'attr3');
    this.showFate(option);
    this.gray = option.unfit ?? false;
    this.labScore.text = first ? `+${AttrType.toStr(first.type, first.value)}` : '';
  }

  /**
   * An unfit fate hands its tap on as well.
   */
  protected override tapped(): void {
    this.dataSource!.tap();
  }
}
