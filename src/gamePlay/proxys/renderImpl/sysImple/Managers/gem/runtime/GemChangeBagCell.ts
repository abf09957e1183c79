import { GemChangeBagCellUI } from '#ui/cells/GemChangeBagCellUI';
import type { OfferedGem } from './GemBagCell.ts';
import { onCellTap } from './onCellTap.ts';

export interface GemGroup {
  /** It is unfolded. */
  show: boolean;
  desc: string;
  /** The kind of its best gem. */
  sort: number;
  gems: OfferedGem[];
  pick(gem: OfferedGem): void;
  fold(): void;
}

/** The gems of one sub-type, under a caption that folds them away. */
export class GemChangeBagCell extends GemChangeBagCellUI<GemGroup> {
  override onAwake(): void {
    this.boxHead.on('tap', this, () => this.dataSource!.fold());
    onCellTap(this.gems, (index) => this.dataSource!.pick(this.dataSource!.gems[index]!));
  }

  protected override showData({ show, desc, gems }: GemGroup): void {
    this.desc.text = desc;
    this.hide.rotation = show ? 0 : -90;
    this.gems.visible = show;
    this.gems.array = show ? gems : [];
    this.height = show ? this.gems.y + this.gems.height : this.boxHead.height;
  }
}
