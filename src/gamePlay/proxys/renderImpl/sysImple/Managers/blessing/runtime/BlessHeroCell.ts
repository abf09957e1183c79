import { BlessHeroCellUI } from '#ui/cells/BlessHeroCellUI';
import type { Card } from '../../card/cardBase/Card.ts';

/** A hero, and the experience that it has brought the blessing. */
export class BlessHeroCell extends BlessHeroCellUI<Card> {
  protected override showData(card: Card): void {
    this.boxHero.dataSource = card;
    this.exp.text = `+${card.BaseTpl.blessExp}`;
  }
}
