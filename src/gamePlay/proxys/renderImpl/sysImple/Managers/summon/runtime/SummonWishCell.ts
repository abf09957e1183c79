/*
 * Draws one place of the wish list as a hero's card, a lock or a plus sign, and hands taps to the
 * callback that came with its data.
 */
import { SummonWishCellUI } from '#ui/cells/SummonWishCellUI';
import type { Card } from '../../card/cardBase/Card.ts';
import { cardIdOf } from '../../card/heroTables.ts';
import { genCard } from '../../card/shownHeroes.ts';

interface WishPlace {
  /** Of its hero; 0 while it is empty. */
  sign: number;
  locked: boolean;
  tapped(): void;
}

const WISHED_STAR = 5;

export const wishedCard = (sign: number): Card => genCard(cardIdOf(sign, WISHED_STAR));

/** A place of the wish list. */
export class SummonWishCell extends SummonWishCellUI<WishPlace> {
  override onAwake(): void {
    // The callback is looked up at each tap, so a cell given new data needs no new listener.
    this.on('tap', this, () => this.dataSource?.tapped());
  }

  protected override showData({ sign, locked }: WishPlace): void {
    this.ctn.visible = !sign;
    // A hero who is already in hides the lock.
    this.lock.visible = !sign && locked;
    this.imgAdd.visible = !sign && !locked;
    this.boxCard.dataSource = sign ? wishedCard(sign) : null;
  }
}
