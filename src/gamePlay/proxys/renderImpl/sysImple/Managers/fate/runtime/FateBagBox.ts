import { FateBagBoxUI } from '#ui/cells/FateBagBoxUI';
import { SysRef } from '../../../SysRef.ts';
import type { FateOption } from '../FatePicker.ts';

/** A fate that can be picked as material: for a meal, a star or a fusion. One that is worn is grey. */
export class FateBagBox extends FateBagBoxUI<FateOption> {
  protected override showData(option: FateOption): void {
    this.showFate(option);
    this.select.visible = option.chosen;
    this.grid.gray = SysRef.fateManager.is_equiped(option.data.onlyId);
  }

  protected override tapped(): void {
    this.dataSource!.tap();
  }
}
