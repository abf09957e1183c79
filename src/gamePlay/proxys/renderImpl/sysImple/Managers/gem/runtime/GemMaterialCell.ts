import { GemMaterialCellUI } from '#ui/cells/GemMaterialCellUI';
import type { Gem } from '../Gem.ts';
import { showPlain } from '../gemLooks.ts';

/** One copy of a gem that can be picked to be used up. */
export class GemMaterialCell extends GemMaterialCellUI<Gem> {
  protected override showData({ tpl, data }: Gem): void {
    showPlain(this.boxIcon, data);
    this.labName.text = tpl.name;
  }
}
