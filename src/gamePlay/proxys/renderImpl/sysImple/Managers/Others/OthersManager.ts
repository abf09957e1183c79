import { Button, type Sprite, type Touch } from '#engine';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stCretDefineData } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { GridBase } from '#game/kyr/render/sysTools/comp/GridBase';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { OperMsgCus } from '#gamePlay/proxys/logicImpl/OperMsgCus';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { PartnerPanel } from '../arena/PartnerPanel.ts';
import { getBotIcon } from '../arena/robots.ts';
import * as amounts from '../bag/amounts.ts';
import { ItemCalls } from '../bag/ItemCalls.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { getPlatformName } from '../feature/platformName.ts';
import { nextRound } from '../gold/nextRound.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { TipsWrapper } from '../tips/TipsWrapper.ts';
import { DCTipPanel } from './DCTipPanel.ts';
import { OthersCmd } from './OthersCmd.ts';
import { ReconnectTip } from './ReconnectTip.ts';
import { RoleHeadBox } from './runtime/RoleHeadBox.ts';

/** The code of a request that the server could make nothing of. */
const FAILED = 0xffffffff;
const FAILED_TEXT = 267;
/** Results that mean that there is no room for another hero. */
const HEROES_FULL = ['3.20.22', '3.39.4'];

/** After these the player's head looks different. */
const HEAD_CALLS = [
  Session.ENTERED,
  UINotice.MASTER_BASE_ATTRI_CHANGE,
  UINotice.MASTER_LEVEL_CHANGE,
  UINotice.MASTER_EXP_CHANGE,
  UINotice.MASTER_ABILITY_CHANGE,
  UINotice.VIP_LEV_CHANGE,
  UINotice.AVATAR_FEATURE_CHANGE,
  UINotice.UPDATE_PALYER_NAME,
];

/** What no single feature owns; and, for those who can't import them, some services that features have for everybody. */
export class OthersManager extends ManagerBase {
  /** What `SItemTips` asks: cells may not import the tips that they stand in. */
  readonly itemTips = new TipsWrapper();

  readonly bindWealth = amounts.bindWealth;
  readonly releaseWealth = amounts.releaseWealth;
  readonly releaseWealthOff = amounts.releaseWealthOff;
  readonly bindItemNum = amounts.bindItemNum;
  readonly releaseItemNum = amounts.releaseItemNum;
  readonly releaseItemNumOff = amounts.releaseItemNumOff;
  readonly getPlatformName = getPlatformName;
  readonly getBotIcon = getBotIcon;
  readonly getInte = nextRound;

  override initManager(): void {
    // these hear of what happens before anybody asks for them
    for (const one of [ItemCalls, ItemGetPanel, DCTipPanel, ReconnectTip]) (one as { getMe(): ManagerBase }).getMe();

    this.registerRpcDecoder(LogicCmd.TIP_OPER_RET, OperMsgCus);
    this.listen(LogicCmd.TIP_OPER_RET, this.showResult);
    this.listen(UINotice.SYSTEM_MESSAGE, ({ szChatMsg }) => SendMsgTools.message(szChatMsg));
    this.listen(LogicCmd.SAVE_DATA, this.takeSavedData);
    this.listen(LoginCmd.INFO_KICKED, () => PfApi.getMe().kicked());
    this.listen(OthersCmd.I64_TEST, (words) => this.sendRpcNotice(OthersCmd.I64_TEST, words));
    this.listen(HEAD_CALLS, () => RoleHeadBox.refreshData());
    EventBridge.getMe().on('canPayChange', this, () => RoleHeadBox.refreshData());

    // the player's own record comes at each login and each midnight: before the first there is nothing to look at
    RDBinder.hold();
    this.listen(UINotice.MASTER_BASE_ATTRI_CHANGE, RDBinder.recheckAll);
  }

  /** Asks for another player's card, which then opens. Who plays on another server is found by that. */
  reqTargetInfo(onlyId: Id, platform?: number, zone?: number): void {
    if (onlyId !== LoginInfo.loginOnlyID) PartnerPanel.getMe().reqTargetInfo(onlyId, platform, zone);
  }

  /** All robots wear the plain frame. */
  setBotPortBorder(image: IconApe): void {
    FeatureTool.setCosPortBorder(image);
  }

  /** How far a privilege goes at the player's VIP level. */
  getVIPTimeByType(type: number, row = MyLogicData.data?.vipTpl): number {
    return row?.privDic[type] ?? 0;
  }

  /** A tap on the container closes the panel, unless it was meant for a button or an item in it. */
  click2CloseMe(panel: ManagerBase, container: Sprite): void {
    container.on('tap', panel, ({ target }: Touch) => {
      for (let node: Sprite | null = target; node && node !== container; node = node.parent) {
        if (node instanceof Button || node instanceof GridBase) return;
      }
      panel.leaveMe();
    });
  }

  // ---- what it hears ----

  private showResult(result: OperResult): void {
    const { szCmdID, dwRet } = result;
    if (dwRet === FAILED) SendMsgTools.msgByID(FAILED_TEXT);
    else if (HEROES_FULL.includes(`${szCmdID}.${dwRet}`)) SysRef.cardBackMan.tipsOpenMe();
    else SendMsgTools.msgByOper(szCmdID, dwRet, result);
  }

  private takeSavedData({ datas }: stCretDefineData): void {
    LoginInfo.savedData.initData(datas);
    SysRef.guideManager.resume();
    SysRef.funcopenManager.startFuncGuide();
    this.sendCall(UINotice.UPDATE_OTHER_DATA);
  }
}
