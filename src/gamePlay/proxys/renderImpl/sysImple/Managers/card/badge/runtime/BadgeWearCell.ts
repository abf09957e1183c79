/*
 * Draws one socket as locked, empty or filled, and picks what a tap opens. Both depend on whether
 * the hero on show may be operated: if not, there is no plus sign or hint, and only a badge's tip
 * can be opened.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { BadgeWearCellUI } from '#ui/cells/BadgeWearCellUI';
import { SysRef } from '../../../../SysRef.ts';
import { CardTool } from '../../CardTool.ts';
import { type BadgeSocket, nameOfSocket, rotationOfSocket, socketHasTip } from '../Badge.ts';
import { BadgeChangePanel } from '../BadgeChangePanel.ts';
import { BadgeTip } from '../BadgeTip.ts';

const OPENS_AT_TEXT = 2031;

/** A socket of the player's hero or, only to be looked at, of another player's. */
export class BadgeWearCell extends BadgeWearCellUI<BadgeSocket> {
  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData(socket: BadgeSocket): void {
    const { lock, itemObj, type, gridTpl } = socket;
    const isOwn = CardTool.openCardCanOper();
    this.typeIcon.rotation = rotationOfSocket(type);
    this.labType.text = nameOfSocket(type);
    this.lock.visible = lock;
    this.imgAdd.visible = isOwn && !lock && !itemObj;
    this.boxIcon.dataSource = lock ? undefined : itemObj;
    // A lock that asks for 5 stars and level 100 reads 5星100级开启.
    this.badgeName.text = lock ? `${gridTpl.star}星${gridTpl.lev}级开启` : (itemObj?.badgeTpl?.name ?? '');
    this.imgTip.visible = isOwn && !CardTool.openCardInLev() && socketHasTip(socket, SysRef.badgeManager.badgeBagArr);
  }

  private tapped(): void {
    const { lock, itemObj, type, gridTpl } = this.dataSource!;
    const isOwn = CardTool.openCardCanOper();
    // The lock is tested first, so on an operable hero a locked socket only tells its condition.
    // An empty socket of any other hero does nothing.
    if (lock && isOwn) SendMsgTools.msgByID(OPENS_AT_TEXT, [gridTpl.star, gridTpl.lev]);
    else if (itemObj) BadgeTip.getMe().open({ itemObj });
    else if (isOwn) BadgeChangePanel.getMe().open({ type });
  }
}
