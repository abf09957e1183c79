/*
 * Draws a friend's row and turns its taps into calls on the friend and chat managers. The friend
 * manager holds the gift log and the delete mode, so the row must be drawn again when either
 * changes.
 */
import { FriendCellUI } from '#ui/cells/FriendCellUI';
import { SysRef } from '../../SysRef.ts';
import type { Relation } from './RelationCell.ts';

/** A friend: a word with him, or a gift for him. */
export class FriendCell extends FriendCellUI {
  override onAwake(): void {
    super.onAwake();
    this.btnPM.on('tap', this, this.talkOrDelete);
    this.btnSendGift.on('tap', this, () => SysRef.friendManager.giveGifts([this.dataSource!.dwOnlyId]));
  }

  protected override showData(friend: Relation): void {
    super.showData(friend);
    this.showPresence(friend, true);
    const friends = SysRef.friendManager;
    const sent = friends.giftSent(friend.dwOnlyId);
    this.btnSendGift.skin = `ui/haoyou/${sent ? 'mark_yqd4' : 'mark_yqd2'}.png`;
    // A gift already sent disables the button, while a used-up allowance merely grays it.
    this.btnSendGift.disabled = sent;
    this.btnSendGift.gray = !sent && !friends.mayGive;
    this.btnPM.skin = `ui/haoyou/${friends.delMode ? 'sbtn_shanchu' : 'sbtn_siliao'}.png`;
  }

  private talkOrDelete(): void {
    const friend = this.dataSource!;
    if (SysRef.friendManager.delMode) {
      SysRef.friendManager.checkDelFriend(friend);
      return;
    }
    const { dwOnlyId, szName, dwLevel, nSex, headId, headFrameId } = friend;
    // The chat is given the person's details before open4PM, which gets the id alone. It spells
    // the frame's field headframeid, hence the renaming.
    SysRef.chatManager.checkAddPMTarget({ dwOnlyId, szName, dwLevel, nSex, headId, headframeid: headFrameId });
    SysRef.chatManager.open4PM(dwOnlyId);
  }
}
