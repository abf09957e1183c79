import type { Id } from '#game/kyr/netconnection/Id';
import { AttrProviders } from './AttrProviders.ts';
import { Camp } from './Camp.ts';
import type { Card } from './cardBase/Card.ts';

/** The player's heroes, in the order in which they came. */
export class HeroStore {
  readonly byOnlyId = new Map<Id, Card>();
  private list?: readonly Card[];
  private readonly byCamp = new Map<number, readonly Card[]>();

  get all(): readonly Card[] {
    this.list ??= [...this.byOnlyId.values()];
    return this.list;
  }

  /** Of a camp, of a group of camps, or of any. */
  ofCamp(camp: number): readonly Card[] {
    const cards = this.byCamp.get(camp) ?? this.all.filter((card) => Camp.widen(card.Camp).includes(camp));
    this.byCamp.set(camp, cards);
    return cards;
  }

  add(card: Card): void {
    this.byOnlyId.set(card.OnlyID, card);
    this.changed();
  }

  remove(onlyId: Id): void {
    this.byOnlyId.get(onlyId)?.dispose();
    this.byOnlyId.delete(onlyId);
    AttrProviders.refreshCardAttr(onlyId);
    this.changed();
  }

  /** Makes neighbours of these, in this order. Nobody else has any. */
  link(cards: readonly Card[]): void {
    for (const card of this.all) card.Prev = card.Next = undefined;
    cards.forEach((card, i) => {
      card.Prev = cards[i - 1];
      card.Next = cards[i + 1];
    });
  }

  /** Somebody has come, gone, or become another hero. */
  changed(): void {
    this.list = undefined;
    this.byCamp.clear();
  }
}
