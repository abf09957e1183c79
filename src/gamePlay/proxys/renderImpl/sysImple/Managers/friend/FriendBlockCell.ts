/*
 * Passes a tap on a blacklist row to checkDisBlock, which asks the player before anything is sent.
 */
import { FriendBlockCellUI } from '#ui/cells/FriendBlockCellUI';
import { SysRef } from '../../SysRef.ts';

/** Somebody on the blacklist. */
export class FriendBlockCell extends FriendBlockCellUI {
  override onAwake(): void {
    super.onAwake();
    this.btnDel.on('tap', this, () => SysRef.friendManager.checkDisBlock(this.dataSource!));
  }
}
