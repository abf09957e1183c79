import { GrainRainExchangeShopCellUI } from '#ui/cells/GrainRainExchangeShopCellUI';

/** Goods that can't be bought while their floor is locked. */
export class GrainRainExchangeShopCell extends GrainRainExchangeShopCellUI {
  isLocked = false;

  protected override offer(): void {
    if (!this.isLocked) super.offer();
  }
}
