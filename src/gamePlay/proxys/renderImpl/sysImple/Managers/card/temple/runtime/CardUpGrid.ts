import { CardUpGridUI } from '#ui/cells/CardUpGridUI';
import { type AltarOffer, isCovered, ONE_KEY_STAR } from '../altar.ts';

/** A hero that the altar can make, and how much of its price the player has. */
export class CardUpGrid extends CardUpGridUI<AltarOffer> {
  protected override showData(offer: AltarOffer): void {
    const { card, entry, covered, needed } = offer;
    const lastCost = entry.camp.at(-1) ?? entry.cost.at(-1) ?? entry.starTpl;
    this.boxHero.dataSource = card;
    this.prog.value = covered / needed;
    this.num.text = `${covered}/${needed}`;
    this.tip1.visible = isCovered(offer) && lastCost.star === ONE_KEY_STAR;
  }
}
