/*
 * Draws a badge with its name and, when tapped, calls the action that came with it, so the cell
 * itself knows nothing of sockets or requests.
 */
import { BadgeBagCellUI } from '#ui/cells/BadgeBagCellUI';
import type { Badge } from '../Badge.ts';

export interface Offered {
  badge: Badge;
  wear(): void;
}

/** A badge that a tap puts on. */
export class BadgeBagCell extends BadgeBagCellUI<Offered> {
  override onAwake(): void {
    this.on('tap', this, () => this.dataSource?.wear());
  }

  protected override showData({ badge }: Offered): void {
    this.boxIcon.dataSource = badge;
    this.desc.text = badge.badgeTpl!.name;
  }
}
