/*
 * Lets the player accept or reject one application. The taps read dataSource when they happen, as
 * the cell may have been given another row since onAwake.
 */
import { FriendAppCellUI } from '#ui/cells/FriendAppCellUI';
import { SysRef } from '../../SysRef.ts';
import { RelationType } from './FriendCmd.ts';
import type { Relation } from './RelationCell.ts';

/** Somebody who would like to be a friend. */
export class FriendAppCell extends FriendAppCellUI {
  override onAwake(): void {
    super.onAwake();
    this.btnAgree.on('tap', this, () => SysRef.friendManager.accept(this.dataSource!));
    this.btnReject.on('tap', this, () => {
      const { szName, dwOnlyId } = this.dataSource!;
      SysRef.friendManager.delRelationReq(RelationType.APPLICANT, szName, dwOnlyId);
    });
  }

  protected override showData(who: Relation): void {
    super.showData(who);
    // Gray but not disabled: a tap still reaches accept, which checks the limit itself and tells
    // the player why nothing happens.
    this.btnAgree.gray = SysRef.friendManager.isFullFriend();
  }
}
