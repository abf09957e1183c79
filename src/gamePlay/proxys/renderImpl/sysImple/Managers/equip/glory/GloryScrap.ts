import { GloryScrapUI } from '#ui/cells/GloryScrapUI';
import type { Piece } from '../pieces.ts';

interface Scrap {
  piece: Piece;
  chosen: boolean;
  toggle(): void;
}

export class GloryScrap extends GloryScrapUI<Scrap> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.toggle());
  }

  protected override showData({ piece, chosen }: Scrap): void {
    this.boxItem.dataSource = piece;
    this.select.visible = chosen;
  }
}
