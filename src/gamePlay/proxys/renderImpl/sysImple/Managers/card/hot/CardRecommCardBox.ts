import type { Card } from '../cardBase/Card.ts';
import { CardGrid } from '../runtime/CardGrid.ts';

/** A hero of a recommended line-up, marked if that depends on it. */
export class CardRecommCardBox extends CardGrid<{ card: Card; core: boolean }> {
  protected override showData({ card, core }: { card: Card; core: boolean }): void {
    this.showCard(card);
    this.mark('imgVal', core);
  }
}
