import { SummitLimitCardBoxUI } from '#ui/cells/SummitLimitCardBoxUI';
import type { Card } from '../../card/cardBase/Card.ts';
import { LibraCardPanel } from '../../card/libra/LibraCardPanel.ts';

/** A hero that the league lends. A tap shows what it can do. */
export class SummitLimitCardBox extends SummitLimitCardBoxUI<Card> {
  override onAwake(): void {
    this.on('tap', this, () => LibraCardPanel.getMe().open(this.dataSource!));
  }

  protected override showData(card: Card): void {
    this.boxCard.dataSource = card;
    this.labName.text = card.Name;
  }
}
