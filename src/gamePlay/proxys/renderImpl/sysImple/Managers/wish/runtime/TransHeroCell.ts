import { TransHeroCellUI } from '#ui/cells/TransHeroCellUI';
import type { Card } from '../../card/cardBase/Card.ts';
import { NO_HINDRANCE } from '../transRules.ts';

/** A hero who might be transformed, with a lock while something holds him. */
export class TransHeroCell extends TransHeroCellUI<Card> {
  protected override showData(hero: Card): void {
    this.showCard(hero);
    this.mark('held', hero.disOper(false, NO_HINDRANCE) !== 0);
    this.mark('tip', false);
  }

  /** A tap is its list's, which picks him. */
  protected override listenToTaps(): void {}
}
