import { SummonWishBoxUI } from '#ui/cells/SummonWishBoxUI';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';

/** A hero who can be wished for. One who is can be looked at. */
export class SummonWishBox extends SummonWishBoxUI<Card> {
  protected override showData(card: Card): void {
    this.showCard(card);
    this.mark('select', SysRef.summonWish.isWish(card.Sign));
  }

  protected override onMouseClick(card: Card): void {
    if (SysRef.summonWish.isWish(card.Sign)) super.onMouseClick(card);
    else SysRef.summonWish.setSummonWish(card, true);
  }
}
