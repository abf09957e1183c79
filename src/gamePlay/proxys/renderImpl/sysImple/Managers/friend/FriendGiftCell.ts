/*
 * Draws a gift that waits and hands a tap to takeAndReturn, with its look taken from the manager's
 * gift log.
 */
import { FriendGiftCellUI } from '#ui/cells/FriendGiftCellUI';
import { SysRef } from '../../SysRef.ts';
import type { Relation } from './RelationCell.ts';

/** A gift that waits. Taking it also returns it. */
export class FriendGiftCell extends FriendGiftCellUI {
  override onAwake(): void {
    super.onAwake();
    this.btnOper.on('tap', this, () => SysRef.friendManager.takeAndReturn(this.dataSource!));
  }

  protected override showData(giver: Relation): void {
    super.showData(giver);
    this.showPresence(giver, false);
    this.btnOper.gray = !SysRef.friendManager.mayCollect;
    // The picture tells whether the giver has already been given a gift, in which case
    // takeAndReturn won't send another.
    this.btnOper.skin = `ui/haoyou/${SysRef.friendManager.giftSent(giver.dwOnlyId) ? 'mark_yqd3' : 'mark_yqd1'}.png`;
  }
}
