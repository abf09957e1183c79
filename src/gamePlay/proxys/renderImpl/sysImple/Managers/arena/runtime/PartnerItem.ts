import { SysRef } from '../../../SysRef.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

/** A hero on another player's card. It is only looked at, even where it is a robot's. */
export class PartnerItem extends CardGrid {
  protected override onMouseClick(): void {
    if (this.card) SysRef.cardObServeMain.openCard(this.card);
  }
}
