/*
 * One piece to choose, shown with its wearer if the bag finds a hero under the piece's
 * `cardOnlyID`. The button runs the `choose` of the entry shown at that moment.
 */
import { HeirCellUI } from '#ui/cells/HeirCellUI';
import { getCard } from '../../card/bagQueries.ts';
import type { Piece } from '../pieces.ts';

interface Heir {
  piece: Piece;
  choose(): void;
}

export class HeirCell extends HeirCellUI<Heir> {
  override onAwake(): void {
    this.go.on('tap', this, () => this.dataSource!.choose());
  }

  protected override showData({ piece }: Heir): void {
    const wearer = getCard(piece.cardOnlyID);
    this.boxItem.dataSource = piece;
    this.labName.text = piece.equipInfo.name;
    this.card.visible = wearer !== undefined;
    this.card.dataSource = wearer;
  }
}
