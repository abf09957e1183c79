import { Filter } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { GrainRainExchangeCellUI } from '#ui/cells/GrainRainExchangeCellUI';
import type { ShopGoods } from '../../shop/ShopEntry.ts';

const NTH_FLOOR = 347;

export interface Floor {
  /** From 1. */
  floor: number;
  goods: readonly ShopGoods[];
  isLocked: boolean;
  /** The score that opens it, and how far the player has come from there to the next floor. */
  gate?: { score: number; share?: number };
}

/** A floor of an exchange, with its goods. */
export class GrainRainExchangeCell extends GrainRainExchangeCellUI<Floor> {
  override onAwake(): void {
    this.listItem.renderHandler = (cell) => {
      cell.isLocked = this.dataSource?.isLocked ?? true;
    };
  }

  protected override showData({ floor, goods, isLocked, gate }: Floor): void {
    this.labRound.text = StrTools.toStr(NTH_FLOOR, [floor]).slice(1);
    this.imgLock.visible = isLocked;
    this.listItem.filters = isLocked ? [new Filter().saturation(-40).brightness(-30)] : [];
    this.listItem.array = goods;
    this.lockBg.visible = this.imgPoint.visible = gate !== undefined;
    this.lockCnt.text = gate?.score ?? '';
    this.imgPoint.gray = isLocked;
    this.imgDownBg.visible = this.imgDownProg.visible = gate?.share !== undefined;
    this.imgDownProg.scaleY = gate?.share ?? 0;
  }
}
