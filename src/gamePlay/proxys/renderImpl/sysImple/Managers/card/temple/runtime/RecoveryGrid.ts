import { RecoveryGridUI } from '#ui/cells/RecoveryGridUI';
import type { Card } from '../../cardBase/Card.ts';
import { CardRecoveryBag } from '../CardRecoveryBag.ts';

/** A hero that a tap chooses for a rollback, whatever holds it: that is asked at the end. */
export class RecoveryGrid extends RecoveryGridUI {
  protected override showData(card: Card): void {
    const chosen = CardRecoveryBag.getMe().chosen === card;
    this.showCard(card);
    this.gray = card.disOper() !== 0;
    this.mark('tip', false);
    this.mark('imgLock', !this.gray);
    this.mark('imgMask', chosen);
    this.mark('selected', chosen);
  }

  protected override onMouseClick(card: Card): void {
    CardRecoveryBag.getMe().toggle(card);
  }
}
