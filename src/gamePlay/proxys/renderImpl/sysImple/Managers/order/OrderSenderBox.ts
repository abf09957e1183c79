/*
 * Draws one hero in the list of candidates and passes a tap on it to OrderSendPanel. The flags
 * come ready-made from the panel, so the cell keeps no state and changes when the list is filled
 * again.
 */
import type { Card } from '../card/cardBase/Card.ts';
import { CardGrid } from '../card/runtime/CardGrid.ts';
import { OrderSendPanel } from './OrderSendPanel.ts';

interface Candidate {
  card: Card;
  isOut: boolean;
  isPicked: boolean;
}

/** A hero that could go on an order. */
export class OrderSenderBox extends CardGrid<Candidate> {
  protected override showData({ card, isOut, isPicked }: Candidate): void {
    this.showCard(card);
    this.mark('tip', false);
    this.mark('onWay', isOut);
    this.mark('select', isPicked);
    // One mask serves both cases; the marks above tell them apart.
    this.mark('imgMask', isOut || isPicked);
  }

  protected override onMouseClick(card: Card): void {
    OrderSendPanel.getMe().toggle(card);
  }
}
