/*
 * Announces that a hero has joined the crystal, with its level before and after. `showCard` looks
 * the hero up in the bag and opens nothing if it is not there; `renderInfo` then draws from the
 * info it was given.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { wangzuo6UI } from '#ui/wangzuo6UI';
import { SysRef } from '../../SysRef.ts';
import { getCard } from '../card/bagQueries.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { genCard } from '../card/shownHeroes.ts';
import { TipsBase } from '../Others/TipsBase.ts';

/** A hero has taken its place, and the crystal's level. */
export class LCCardAddedTip extends TipsBase<wangzuo6UI, { card: Card; newLevel: number; oldLevel: number }> {
  constructor() {
    super(wangzuo6UI, { standsAlone: true });
  }

  showCard(onlyId: Id, newLevel: number, oldLevel: number): void {
    const card = getCard(onlyId);
    if (card) this.open({ card, newLevel, oldLevel });
  }

  override initPanel(): void {
    this.view.btnConfirm.on('tap', this, this.closeMe);
  }

  override renderInfo(): void {
    const { view } = this;
    const { card, newLevel, oldLevel } = this._info;
    // Levels beyond the limit are kept apart from `newLevel`. The card takes them as a separate
    // argument, while the label shows the sum: 200 and 3 give 203.
    const beyond = SysRef.levCrystalManager.limitUpLev;
    view.boxCard.dataSource = genCard(card.CardID, newLevel, card.pSLevel, true, beyond);
    view.labName.text = card.Name;
    view.labOrigLev.text = oldLevel;
    view.labCurLev.text = newLevel + beyond;
  }
}
