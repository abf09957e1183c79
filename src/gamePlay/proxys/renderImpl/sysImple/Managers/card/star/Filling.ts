import type { Card } from '../cardBase/Card.ts';
import { type CostSlot, cheapestFirst, countHeld, heroesFor } from './costSlots.ts';
import { type IStarUp, itemOfPick, type Picked, PickKind, pickIdOf } from './picks.ts';

const UNITS_LISTED = 25;

/** A hero that can be picked, or one unit of an item. */
export interface Candidate {
  id: number;
  card?: Card;
  slot: CostSlot;
}

export const isFree = ({ card }: Candidate) => !card?.disOper();

const asCandidate = (card: Card, slot: CostSlot): Candidate => ({ id: Number(card.OnlyID), card, slot });

function asPicked({ id, card, slot: { isCard = false, id: cardid, camp, star } }: Candidate): Picked {
  return { isCard, starCardId: isCard ? cardid : 0, camp, star, ...(card || isCard ? { OnlyID: id } : { starid: id }) };
}

/** What the slots of an owner hold. No hero and no unit of an item is ever in two of them. */
export class Filling {
  /** By the index of their slot. */
  private readonly confirmed = new Map<number, readonly Candidate[]>();
  /** The slots that were filled silently, and that no warning has covered yet. */
  private readonly unasked = new Set<number>();

  /**
   * Fills the slots of copies and of items without asking: what has been put into a hero is kept, if another will do. Heroes
   * of a camp and stand-ins are the player's to choose.
   */
  constructor(
    readonly owner: IStarUp,
    slots: readonly CostSlot[] = [],
  ) {
    for (const slot of slots.filter(({ isCamp, noClick }) => !isCamp && !noClick)) {
      const offered = slot.isCard ? this.heroesOf(slot) : this.unitsOf(slot);
      this.confirmed.set(slot.index, offered.filter(isFree).slice(0, slot.count));
      this.unasked.add(slot.index);
    }
    this.report();
  }

  in(index: number): readonly Candidate[] {
    return this.confirmed.get(index) ?? [];
  }

  beside(index: number): Candidate[] {
    return [...this.confirmed].flatMap(([other, chosen]) => (other === index ? [] : chosen));
  }

  isUnasked({ slot }: Candidate): boolean {
    return this.unasked.has(slot.index);
  }

  /** The player has agreed to all that the slots hold now. */
  put(index: number, chosen: readonly Candidate[]): void {
    this.confirmed.set(index, chosen);
    this.unasked.clear();
    this.report();
  }

  /** What is gone, or is held by now, leaves its slot. */
  follow(): void {
    const used = new Map<number, number>();
    const isStillThere = (one: Candidate) => {
      if (one.card) return heroesFor(one.slot).includes(one.card) && isFree(one);
      const item = itemOfPick(one.id);
      used.set(item, (used.get(item) ?? 0) + 1);
      return used.get(item)! <= countHeld([item]);
    };
    let lost = false;
    for (const [index, chosen] of this.confirmed) {
      this.confirmed.set(index, chosen.filter(isStillThere));
      lost ||= this.in(index).length < chosen.length;
    }
    if (lost) this.report();
  }

  private report(): void {
    const counts: Record<number, number> = {};
    const picks: Record<number, Record<number, Record<number, Picked>>> = { [PickKind.CARD]: {}, [PickKind.CAMP]: {} };
    for (const [index, chosen] of this.confirmed) {
      counts[index] = chosen.length;
      const kind = chosen[0]?.slot.isCard ? PickKind.CARD : PickKind.CAMP;
      picks[kind]![index] = Object.fromEntries(chosen.map((one) => [one.id, asPicked(one)]));
    }
    this.owner.refreshCardData(counts, picks);
  }

  // ---- who is offered ----

  /** The heroes and then the items that a slot can hold. */
  offeredFor(slot: CostSlot): Candidate[] {
    return [...this.heroesOf(slot), ...this.unitsOf(slot)];
  }

  /** In the order in which they are chosen: the least are used up, and the best is raised. */
  private heroesOf(slot: CostSlot): Candidate[] {
    const taken = new Set(this.beside(slot.index).map(({ id }) => id));
    const heroes = heroesFor(slot)
      .filter(({ OnlyID }) => !taken.has(Number(OnlyID)))
      .sort(cheapestFirst);
    return (slot.raises ? heroes.reverse() : heroes).map((card) => asCandidate(card, slot));
  }

  private unitsOf(slot: CostSlot): Candidate[] {
    const taken = this.beside(slot.index).map(({ id }) => itemOfPick(id));
    const units = slot.items.flatMap((item) => {
      const left = countHeld([item]) - taken.filter((other) => other === item).length;
      return Array.from({ length: Math.min(left, slot.isitem ? slot.count : UNITS_LISTED) }, () => item);
    });
    return units.map((item, i) => ({ id: pickIdOf(item, i + 1), slot }));
  }
}
