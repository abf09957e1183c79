/*
 * Draws one suit's header and badges, and passes a tap on the header control to the group, whose
 * owner keeps the fold state.
 */
import { BadgeChangeCellUI } from '#ui/cells/BadgeChangeCellUI';
import type { Offered } from './BadgeBagCell.ts';

interface SuitGroup {
  name: string;
  bagArr: readonly Offered[];
  show: boolean;
  toggle(): void;
}

/**
 * Serves both the list's row size and the cell's own height, so that the two agree.
 */
export const heightOfGroup = ({ show }: SuitGroup): number => (show ? 213 : 60);

/** The badges of one suit, which can be folded away. */
export class BadgeChangeCell extends BadgeChangeCellUI<SuitGroup> {
  override onAwake(): void {
    this.hide.on('tap', this, () => this.dataSource?.toggle());
  }

  protected override showData(group: SuitGroup): void {
    this.height = heightOfGroup(group);
    this.desc.text = group.name;
    this.imgFold.rotation = group.show ? 0 : -90;
    this.badgeList.visible = group.show;
    this.badgeList.array = group.bagArr;
  }
}
