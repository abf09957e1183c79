/*
 * One product in the list of recipes. A piece is built from the product's base id alone, just to
 * have something to draw and a name to show.
 */
import { CardEquipSynBoxUI } from '#ui/cells/CardEquipSynBoxUI';
import { pieceOf } from '../pieces.ts';
import type { Recipe } from './synthesisRules.ts';

/** `tip`: it can be made now. */
type Product = Recipe & { tip: boolean };

export class CardEquipSynBox extends CardEquipSynBoxUI<Product> {
  protected override showData({ product, tip }: Product): void {
    const piece = pieceOf({ dwBaseID: product });
    this.boxItem.dataSource = piece;
    this.labName.text = piece.equipInfo.name;
    this.imgTip.visible = tip;
  }
}
