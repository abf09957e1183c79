import { getFullResUrl } from '#game/resource/loader/ResType';
import { GrimoiresChangeCellUI } from '#ui/cells/GrimoiresChangeCellUI';
import type { Grimoire } from '../Grimoire.ts';

interface Offer {
  book: Grimoire;
  worn?: Grimoire;
  use(): void;
}

/** A grimoire that could go into a slot, compared with the one that is there. */
export class GrimoiresChangeCell extends GrimoiresChangeCellUI<Offer> {
  override onAwake(): void {
    this.btnUse.on('tap', this, () => this.dataSource!.use());
  }

  protected override showData({ book, worn = book }: Offer): void {
    const gain = book.grimoiresTpl.cp - worn.grimoiresTpl.cp;
    this.boxHead.dataSource = book;
    this.imgArrow.visible = gain !== 0;
    this.imgArrow.skin = getFullResUrl('uiClip', 'zhuangbei', gain > 0 ? 'img_jt2.png' : 'img_jt1.png');
  }
}
