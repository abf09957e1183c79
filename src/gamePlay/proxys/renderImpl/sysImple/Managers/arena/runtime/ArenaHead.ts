import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stSimpleDisplayInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { ArenaHeadUI } from '#ui/cells/ArenaHeadUI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';

const NO_CARD_TEXT = 1285;

/** Whose head it is. A robot has no id. */
export interface Face {
  id: Id;
  head: number;
  border?: number;
  borderEnd?: number;
}

export const myFace = (): Face => ({
  id: LoginInfo.loginOnlyID,
  head: FeatureTool.myHead,
  border: FeatureTool.getMyCosBorderID(),
});

export const faceOf = ({ onlyId, headId, headframeid, headframeendtime }: stSimpleDisplayInfo): Face => ({
  id: onlyId,
  head: headId,
  border: headframeid,
  borderEnd: headframeendtime,
});

/** Opens the card of another player; of a robot it says that there is none. */
export function askCard(id: Id): void {
  if (!id) SendMsgTools.msgByID(NO_CARD_TEXT);
  else if (id !== LoginInfo.loginOnlyID) SysRef.othersManager.reqTargetInfo(id);
}

/** A head in its frame. A tap asks for its owner's card. */
export class ArenaHead extends ArenaHeadUI<Face> {
  override onAwake(): void {
    this.on('tap', this, () => askCard(this.dataSource!.id));
  }

  protected override showData({ id, head, border, borderEnd }: Face): void {
    this.imgHead.resID = FeatureTool.getIcon(head);
    if (id) FeatureTool.setCosPortBorder(this.imgBorder, border, borderEnd);
    else SysRef.othersManager.setBotPortBorder(this.imgBorder);
  }
}
