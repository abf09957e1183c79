import type { TableItem } from '#game/resource/pattern/itemLists';
import { OptionFanPaiBoxGridUI } from '#ui/cells/OptionFanPaiBoxGridUI';
import { SItemTips } from '../../tips/SItemTips.ts';
import { limitOf } from './flipRules.ts';

export interface PrizeOption {
  item: TableItem;
  /** How often it can still be won. */
  left: number;
  isMarked: boolean;
  /** None while its round is still to come. */
  choose?(): void;
}

/** A big prize to choose. Holding it tells what it is. */
export class OptionFanPaiBoxGrid extends OptionFanPaiBoxGridUI<PrizeOption> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource!.choose?.());
    this.on('hold', this, () => SItemTips.showTips(this.dataSource!.item));
  }

  protected override showData({ item, left, isMarked, choose }: PrizeOption): void {
    this.imgIcon.dataSource = item;
    this.imgIcon.gray = left === 0;
    this.labName.text = item.baseInfo.name;
    this.labLoop.text = `${left}/${limitOf(item)}`;
    this.check.visible = choose !== undefined;
    this.select.visible = isMarked;
  }
}
