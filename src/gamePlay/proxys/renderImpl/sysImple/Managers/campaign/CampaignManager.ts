import type { pbAdventureInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { VIPTpl } from '#game/resource/pattern/VIPTpl';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { campaignTeamsStand, openCampaignTeams } from '../card/format/campaignTeams.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { GuideType } from '../guide/GuideTpl.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RankID } from '../rank/RankID.ts';
import { addRankTexts } from '../rank/rankTexts.ts';
import type { AutoHuntingTpl } from './AutoHuntingTpl.ts';
import type { AutoMapTpl } from './AutoMapTpl.ts';
import { AdventureOptType } from './CampaignCmd.ts';
import { chapterOf, isCompleted, longestIdleSeconds, stageOf } from './campaignRules.ts';

const EMPTY_TEAM = 1798;

/**
 * How far the player has come in the campaign, and what he may ask for there. It has no panel: `CombatInfoManager` shows its
 * controls, and `AutoHuntingManager` the land.
 */
export class CampaignManager extends ManagerBase {
  /** The campaign as the server has last told it. */
  huntInfo?: pbAdventureInfo;

  override initManager(): void {
    this.listen(CombatCmd.UPDATE_HUNT_INFO, (info) => {
      this.huntInfo = info;
      this.sendCall(UINotice.UPDATA_PLAYER_STAGE);
    });
    this.listen(CombatCmd.RET_CHLG_OPER, ({ thecode }) =>
      // one of its texts names the level from which the next boss can be challenged
      SendMsgTools.msgByOper(CombatCmd.RET_CHLG_OPER, thecode, { p2: this.stageTpl?.bossChlgLev }),
    );
    addRankTexts(RankID.STAGE, { own: () => `${this.huntInfo?.finishedroundindex ?? 0}关` });
  }

  /** Where the heroes hunt, and whose boss is next. */
  get stageID(): number {
    return this.huntInfo?.curroundindex ?? -1;
  }

  get stageTpl(): AutoHuntingTpl | undefined {
    return stageOf(this.stageID);
  }

  get mapTpl(): AutoMapTpl | undefined {
    return chapterOf(this.stageTpl?.mapID ?? 0);
  }

  // ---- the idle hunt ----

  /** After so many ms the chest is full. */
  get maxHuntT(): number {
    return 1000 * longestIdleSeconds(this.getGpV, VIPTpl.peek(MyLogicData.VipLev));
  }

  /** The ms of hunting that lie in the chest. */
  get afkTime(): number {
    const passed = this.huntInfo ? 1000 * (serverTime() - this.huntInfo.starttick) : 0;
    return Math.max(0, Math.min(passed, this.maxHuntT));
  }

  // ---- the next boss ----

  /** Whether there is a boss left, and the player's level lets him at it. */
  get bossIsOpen(): boolean {
    const { huntInfo, stageTpl } = this;
    return Boolean(huntInfo && stageTpl && !isCompleted(huntInfo) && MyLogicData.getLevel() >= stageTpl.bossChlgLev);
  }

  /** The lesson that runs leads into a new chapter by way of the map. Others need the line-ups behind the same button. */
  get openNextChapterGuide(): boolean {
    return SysRef.guideManager.leadsBy(GuideType.CLICK_AFKMAP_SYS);
  }

  /** Asks the server for something of the campaign: an `AdventureOptType`. */
  reqOperation(opttype: number, param = 0): void {
    this.request(CombatCmd.REQ_CHLG_OPER, { opttype, param }, CombatCmd.RET_CHLG_OPER);
  }

  /** The next boss takes another number of teams than the last. */
  get takesOtherTeams(): boolean {
    return this.stageTpl?.fmtCnt !== stageOf(this.stageID - 1)?.fmtCnt;
  }

  /** On to the next boss, by way of the line-ups only if it takes another number of teams. */
  reqChlgBoss(): void {
    // why a boss isn't open, the server says
    if (this.takesOtherTeams && this.bossIsOpen) this.reqFmtBoss();
    else this.reqOperation(AdventureOptType.AOT_ELITEFIGHT);
  }

  reqFmtBoss(): void {
    const teamCnt = this.stageTpl?.fmtCnt;
    // the battle that he has just asked for would tear the editor away
    const isComing = this.isOnItsWay(CombatCmd.REQ_CHLG_OPER, { opttype: AdventureOptType.AOT_ELITEFIGHT });
    if (isComing || SysRef.stageField.openByCombating() || !teamCnt) return;
    const reqSaveCallBack = () => {
      if (campaignTeamsStand(teamCnt)) this.reqOperation(AdventureOptType.AOT_ELITEFIGHT);
      else SendMsgTools.msgByID(EMPTY_TEAM);
    };
    openCampaignTeams({ teamCnt, needed: teamCnt, isChlg: true, reqSaveCallBack });
  }
}
