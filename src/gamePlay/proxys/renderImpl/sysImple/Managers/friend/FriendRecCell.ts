/*
 * Offers somebody as a friend; a tap hands whoever the row then holds to the add panel.
 */
import { FriendRecCellUI } from '#ui/cells/FriendRecCellUI';
import { SysRef } from '../../SysRef.ts';
import type { Relation } from './RelationCell.ts';

/** Somebody who could be a friend. */
export class FriendRecCell extends FriendRecCellUI {
  override onAwake(): void {
    super.onAwake();
    this.btnAdd.on('tap', this, () => SysRef.friendManager.addPanel.add(this.dataSource!));
  }

  protected override showData(who: Relation): void {
    super.showData(who);
    // Set both ways, so a reused row doesn't keep the last one's gray.
    this.btnAdd.gray = !SysRef.friendManager.mayBefriend(who.dwOnlyId);
  }
}
