import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stRelationInfo } from '#game/kyr/netconnection/command';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { RelationCellUI } from '#ui/cells/RelationCellUI';
import { SysRef } from '../../SysRef.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { presenceOf } from './friendRules.ts';

const POWER_TEXT = 322;
const AWAY_COLOUR = '#878787';

/** Somebody in a list. Who was found by a search is marked so. */
export type Relation = stRelationInfo & { isSearch?: boolean };

/** What the rows of all the friends' lists show. A tap on the head opens the player's card. */
export class RelationCell extends RelationCellUI<Relation> {
  override onAwake(): void {
    this.boxHead.on('tap', this, () => {
      const { dwOnlyId } = this.dataSource!;
      if (dwOnlyId && dwOnlyId !== LoginInfo.loginOnlyID) SysRef.othersManager.reqTargetInfo(dwOnlyId);
    });
  }

  protected override showData(who: Relation): void {
    this.imgHead.resID = FeatureTool.getIcon(who.headId);
    FeatureTool.setCosPortBorder(this.imgBorder, who.headFrameId, who.headFrameEndTime);
    this.labName.text = SysRef.othersManager.getPlatformName(who.szName, who.dwOnlyId);
    this.labLev.text = `${who.dwLevel}级`;
    this.labCP.text = StrTools.toStr(POWER_TEXT, [StrTools.getCurrencyStr(Number(who.dwFightScore))]);
  }

  /** Whether he is there, or since when he isn't. */
  protected showPresence(who: Relation, inBrackets: boolean): void {
    const presence = presenceOf(who, serverTime());
    this.labOffT.text = inBrackets ? `（${presence}）` : presence;
    this.labOffT.color = who.btState ? HTMLColor.NORMAL_GOLD : AWAY_COLOUR;
  }
}
