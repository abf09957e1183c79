/*
 * Fills a cell from a prepared entry; the owned count comes with the data, so the cell looks
 * nothing up itself.
 */
import { GloryProductUI } from '#ui/cells/GloryProductUI';
import type { Piece } from '../pieces.ts';

interface Product {
  piece: Piece;
  owned: number;
}

export class GloryProduct extends GloryProductUI<Product> {
  protected override showData({ piece, owned }: Product): void {
    this.ctn.dataSource = piece;
    this.labName.text = piece.equipInfo.name;
    this.labType.text = `部位：${piece.equipInfo.typeName}`;
    this.cnt.text = `拥有数量：${owned}`;
  }
}
