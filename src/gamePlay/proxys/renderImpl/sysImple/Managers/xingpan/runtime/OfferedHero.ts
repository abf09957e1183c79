/*
 * Draws a hero who could be given up, with a mark if picked.
 */
import { OfferedHeroUI } from '#ui/cells/OfferedHeroUI';
import type { Card } from '../../card/cardBase/Card.ts';
import { Hold } from '../../card/Hold.ts';

interface Offer {
  card: Card;
  isPicked: boolean;
}

export class OfferedHero extends OfferedHeroUI<Offer> {
  protected override showData({ card, isPicked }: Offer): void {
    this.portrait.dataSource = card;
    // Grey means that something still holds the hero; getNumByGrade leaves out the same ones.
    this.portrait.gray = card.disOper() !== Hold.NONE;
    this.labName.text = card.Name;
    this.imgPicked.visible = isPicked;
  }
}
