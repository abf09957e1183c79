import { DragonVeinBuffSlotBoxUI } from '#ui/cells/DragonVeinBuffSlotBoxUI';
import type { Card } from '../../card/cardBase/Card.ts';

interface HeroSlot {
  card?: Card | null;
  /** It takes no hero. */
  lock?: boolean;
}

/** A place for a hero who is being sent somewhere, in the mines or in the guild war. Its list hears the taps. */
export class DragonVeinBuffSlotBox extends DragonVeinBuffSlotBoxUI<HeroSlot> {
  protected override showData({ card, lock }: HeroSlot): void {
    this.boxCard.dataSource = card;
    // as where he was picked: a line-up keeps nobody from this
    this.boxCard.getChild('team')!.visible = false;
    this.lock.visible = Boolean(card?.clanWar?.lock);
    this.alpha = lock ? 0.3 : 1;
  }
}
