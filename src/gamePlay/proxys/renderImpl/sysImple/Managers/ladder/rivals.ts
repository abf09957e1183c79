// How the ladder shows those who stand on it: players of any server, and robots.
import type { Box } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { pbCretSimpleInfo, pbSimpleRecPlayerInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { SysRef } from '../../SysRef.ts';
import { askCard } from '../arena/runtime/ArenaHead.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { LadderRotTpl } from './tpl/LadderRotTpl.ts';

export const robotRow = (id: Id): LadderRotTpl | undefined => LadderRotTpl.peek(id);

export const isRot = (id: Id): boolean => robotRow(id) !== undefined;

export const isMe = (id: Id = 0): boolean => id === LoginInfo.loginOnlyID;

/** A player of another server carries its mark. */
export const shownName = (name: string, id: Id): string =>
  isRot(id) ? name : SysRef.othersManager.getPlatformName(name, id);

/** One side of a result or a report, where each mode marks its own robots. */
export const sideName = ({ name, onlyid, botid }: pbSimpleRecPlayerInfo): string =>
  botid ? name : shownName(name, onlyid);

export function showFace(head: IconApe, border: IconApe, headId?: number, frame?: number): void {
  head.resID = FeatureTool.getIcon(headId);
  FeatureTool.setCosPortBorder(border, frame);
}

export const showMyFace = (head: IconApe, border: IconApe): void =>
  showFace(head, border, FeatureTool.myHead, FeatureTool.getMyCosBorderID());

export function showCard({ onlyId }: pbCretSimpleInfo): void {
  askCard(isRot(onlyId) ? 0 : onlyId);
}

/** The place of one figure, which is made anew only when somebody with another look stands there. */
export class FigureSpot {
  private body?: number;
  private figure?: PlayerUIRole;

  constructor(private readonly box: Box) {}

  /** Without a look it is empty. */
  show(body?: number): void {
    if (body === this.body) return;
    this.body = body;
    this.figure?.dispose();
    this.figure = body && FeatureTool.isLook(body) ? FeatureTool.getCosUIModel(body) : undefined;
    if (this.figure) this.box.addChild(this.figure);
  }
}
