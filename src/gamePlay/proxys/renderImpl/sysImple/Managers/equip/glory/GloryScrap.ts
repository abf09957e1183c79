import { GloryScrapUI } from '#ui/cells/GloryScrapUI';
import type { Piece } from '../pieces.ts';

interface Scrap {
  piece: Piece;
  chosen: boolean;
  toggle(): void;
}

/** How far the tick gives way to the mark of a worn piece. */
const BELOW_MARK = 16;

/** A piece that may be given up, also one that the hero wears: then it says so. */
export class GloryScrap extends GloryScrapUI<Scrap> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.toggle());
  }

  protected override showData({ piece, chosen }: Scrap): void {
    this.boxItem.dataSource = piece;
    this.select.visible = chosen;
    this.imgWorn.visible = Boolean(piece.cardOnlyID);
    this.select.centerY = this.imgWorn.visible ? BELOW_MARK : 0;
  }
}
