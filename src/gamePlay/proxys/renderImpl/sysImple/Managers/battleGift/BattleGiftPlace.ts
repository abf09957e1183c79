import { BattleGiftPlaceUI } from '#ui/cells/BattleGiftPlaceUI';
import type { Prize } from './battleGiftView.ts';

/** A place of the board. */
export class BattleGiftPlace extends BattleGiftPlaceUI<Prize | undefined> {
  /** The player can't choose what it holds. */
  isFixed = false;

  protected override showData(prize?: Prize): void {
    this.boxItem.visible = prize !== undefined;
    this.boxItem.dataSource = prize?.item;
    this.imgAdd.visible = !prize;
    this.imgGot.visible = prize?.isWon ?? false;
    this.change.visible = prize !== undefined && !this.isFixed;
  }
}
