/*
 * Offers the heroes that may fill one crystal slot and sends the choice to the server. `addCard`
 * must come first, since it notes the slot that `take` later names in its request.
 */
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { HeroChooser } from '../card/HeroChooser.ts';
import { LevCrystalCmd } from './LevCrystalCmd.ts';

/** Where the hero for a slot is chosen. */
export class LCAddCardPanel extends HeroChooser {
  private cellIndex = 0;

  addCard(slotIndex: number): void {
    this.cellIndex = slotIndex;
    // Drops the choice left from an earlier opening, which may have been for another slot.
    this.chosen = undefined;
    this.openMe();
  }

  protected offer(cards: Card[]): Card[] {
    const crystal = SysRef.levCrystalManager;
    // Heroes already in the crystal are left out. The rest go by more stars, then lower camp, then
    // higher card id. `filter` makes a new array, so sorting leaves the caller's order alone.
    return cards
      .filter(({ OnlyID }) => !crystal.isAdded(OnlyID) && !crystal.isTop(OnlyID))
      .sort((a, b) => b.Star - a.Star || a.Camp - b.Camp || b.CardID - a.CardID);
  }

  protected take({ OnlyID }: Card): void {
    const body = { cellIndex: this.cellIndex, cardonlyid: Number(OnlyID) };
    this.request(LevCrystalCmd.REQ_ADD_CARD, body, LevCrystalCmd.RET_OPER);
  }
}
