import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

/** A hero on another player's card. It is only looked at, even where it is a robot's. */
export class PartnerItem extends CardGrid {
  protected override onMouseClick(card: Card): void {
    SysRef.cardObServeMain.openCard(card);
  }
}
