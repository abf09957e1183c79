import { GrowthGiftOptCellUI } from '#ui/cells/GrowthGiftOptCellUI';
import { getTpl } from '../card/heroTables.ts';

/** A hero in a strip of those for whom something is offered. */
export class GrowthGiftOptCell extends GrowthGiftOptCellUI<{ sign: number; dot: boolean }> {
  protected override showData({ sign, dot }: { sign: number; dot: boolean }): void {
    this.imgIcon.resID = getTpl(sign)?.icon || '';
    this.imgDot.visible = dot;
  }
}
