/*
 * Offers the heroes that can take one side of a transfer, judged by the hero on the other side,
 * and hands the chosen one to `CardTransfer`.
 */
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import { HeroChooser } from '../HeroChooser.ts';

/**
 * Highest level first, then most stars; camp and card id settle ties in ascending order.
 */
const inOrder = (a: Card, b: Card) => b.Level - a.Level || b.Star - a.Star || a.Camp - b.Camp || a.CardID - b.CardID;

/** Where one side of a transfer is chosen, among those that suit the other. */
export class TransferAddCardPanel extends HeroChooser {
  private other?: Card;
  private isTarget = false;

  open(reference: Card | undefined, isTarget: boolean, current?: Card): void {
    this.other = reference;
    this.isTarget = isTarget;
    this.chosen = current;
    this.openMe();
  }

  override preOpen(): void {
    super.preOpen();
    this.view.listType.selectedIndex = 0;
  }

  protected offer(cards: Card[]): Card[] {
    return cards.filter((card) => this.suits(card)).sort(inOrder);
  }

  private suits(card: Card): boolean {
    const { other, isTarget } = this;
    if (card === other || (!isTarget && isInCrystal(card))) return false;
    // Stars may not go down: an origin with 6 needs a target with 6 or more. While the other side
    // is empty, any number will do.
    return !other || (isTarget ? card.Star >= other.Star : card.Star <= other.Star);
  }

  protected take(card: Card): void {
    SysRef.cardTransfer.setTransCard(card, this.isTarget);
  }
}
