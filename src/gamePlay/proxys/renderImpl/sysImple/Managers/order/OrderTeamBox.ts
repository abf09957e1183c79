import { isMeant } from '../../isMeant.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { CardGrid } from '../card/runtime/CardGrid.ts';
import { OrderSendPanel } from './OrderSendPanel.ts';

/** A place in the squad. A tap takes its hero out. */
export class OrderTeamBox extends CardGrid {
  protected override showData(card: Card | null): void {
    this.showCard(card);
    this.mark('tip', false);
  }

  protected override onMouseClick(card: Card): void {
    // the next one moves up beneath his finger
    if (isMeant('chosen')) OrderSendPanel.getMe().delMember(card);
  }
}
