import { Button, type Label, type Sprite, type Touch } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import { LoginCmd } from '#game/kyr/login/LoginCmd';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stCretDefineData, stGetNewItemsRet } from '#game/kyr/netconnection/command';
import { type Id, lowBits } from '#game/kyr/netconnection/Id';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { GridBase } from '#game/kyr/render/sysTools/comp/GridBase';
import type { IconApe } from '#game/kyr/render/sysTools/comp/IconApe';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { OperMsgCus } from '#gamePlay/proxys/logicImpl/OperMsgCus';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { PartnerPanel } from '../arena/PartnerPanel.ts';
import { ArenaRobotTpl } from '../arena/tpl/ArenaRobotTpl.ts';
import { PlayerInterCmd } from '../chat/ChatCmd.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinType } from '../shop/CoinType.ts';
import { TipsWrapper } from '../tips/TipsWrapper.ts';
import { DCTipPanel } from './DCTipPanel.ts';
import { MessageBox } from './MessageBox.ts';
import { NumBinders } from './NumBinders.ts';
import { nextRound } from './nextRound.ts';
import { OthersCmd } from './OthersCmd.ts';
import { ReconnectTip } from './ReconnectTip.ts';
import { RoleHeadBox } from './runtime/RoleHeadBox.ts';

/** What a change of the bag is told with: as the data model calls it, and as features hear it. */
interface BagChange {
  dwBaseId: number;
  item?: Item;
  oldItem?: Item;
}

const SERVICE_BUTTON = 29;

/** The code of a request that the server could make nothing of. */
const FAILED = 0xffffffff;
const FAILED_TEXT = 267;
/** Results that mean that there is no room for another hero. */
const HEROES_FULL = ['3.20.22', '3.39.4'];
const HEROES_FULL_TEXT = 194;

/** After these the player's head looks different. */
const HEAD_CALLS = [
  UINotice.MASTER_BASE_ATTRI_CHANGE,
  UINotice.MASTER_LEVEL_CHANGE,
  UINotice.MASTER_EXP_CHANGE,
  UINotice.MASTER_ABILITY_CHANGE,
  UINotice.VIP_LEV_CHANGE,
  UINotice.AVATAR_FEATURE_CHANGE,
  UINotice.UPDATE_PALYER_NAME,
];

/** Services that no single feature owns. */
export class OthersManager extends ManagerBase {
  /** What `SItemTips` asks: cells may not import the tips that they stand in. */
  readonly itemTips = new TipsWrapper();

  private readonly wealth = new NumBinders((type) => CoinType.getCoinNum(type));
  private readonly items = new NumBinders((id) => CoinType.getItemNum(id));
  /** Somebody else has taken the player's place; the line may then break without a word. */
  private elsewhere = false;

  override initManager(): void {
    this.registerRpcDecoder(LogicCmd.TIP_OPER_RET, OperMsgCus);

    this.listen(LogicCmd.TIP_OPER_RET, this.showResult);
    this.listen(LogicCmd.SAVE_DATA, this.takeSavedData);
    this.listen(Session.ENTERED, this.ready);
    this.listen(LoginCmd.INFO_LOGIN_ELSEWHERE, this.replaced);
    this.listen(LoginCmd.INFO_KICKED, () => PfApi.getMe().kicked());
    this.listen(Session.OFF_LINE, this.offLine);
    this.listen(OthersCmd.I64_TEST, (words) => this.sendRpcNotice(OthersCmd.I64_TEST, words));
    this.listen(PlayerInterCmd.INOF_BACK, (card) => card.errorcode || PartnerPanel.getMe().showPanel(card));
    this.listen(OthersCmd.TIP_GOT_ITEM, this.gotItems);

    this.listen(UINotice.UI_INIT_EQUIPMENT, () => this.wornChanged(ItemCmd.SUB_INIT));
    this.listen(UINotice.UI_TAKE_OFF_ITEM, ({ item }) => this.wornChanged(ItemCmd.SUB_TAKE_OFF, item));
    this.listen(UINotice.UI_EQUIP_ITEM, ({ item }) => {
      this.wornChanged(ItemCmd.SUB_TAKE_ON, item);
      SysRef.bagManager.closeMe();
    });
    this.listen(UINotice.PROPS_INIT_BACK, this.bagFilled);
    this.listen(UINotice.PROPS_ADD_BACK, ({ item, oldItem }) =>
      this.bagChanged(ItemCmd.SUB_ADD_OR_UPDATE, { dwBaseId: item.dwBaseId, item, oldItem }),
    );
    this.listen(UINotice.PROPS_DELETE_BACK, (change) => this.bagChanged(ItemCmd.SUB_DELETE, change));
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => this.wealthChanged(type));
    this.listen(UINotice.MASTER_BASE_ATTRI_CHANGE, () => this.wealthChanged());
    this.listen(UINotice.SYSTEM_MESSAGE, ({ szChatMsg }) => SendMsgTools.message(szChatMsg));
    this.listen(UINotice.MASTER_ABILITY_CHANGE, () => {
      MyLogicData.maxCp = MyLogicData.getCP();
    });
    this.listen(UINotice.AVATAR_FEATURE_CHANGE, () => FeatureTool.updateMyUIModel());
    this.listen(HEAD_CALLS, () => RoleHeadBox.refreshData());

    // the player's own record comes at each login and each midnight: before the first there is nothing to look at
    RDBinder.hold();
    this.listen(UINotice.MASTER_BASE_ATTRI_CHANGE, RDBinder.recheckAll);
  }

  // ---- amounts on labels ----

  /** Shows on a label how much there is of a currency, and tells `callback`. A tap on `button` leads to more of it. */
  bindWealth(type: number, label?: Label | null, button?: Sprite | null, callback?: (amount: number) => void): void {
    this.wealth.bind(type, label, callback);
    button?.off('tap', this).on('tap', this, () => CoinType.getCoinWay(type));
  }

  releaseWealth(type: number, label?: Label | null, callback?: (amount: number) => void): void {
    this.wealth.release(type, label, callback);
  }

  releaseWealthOff(label: Label): void {
    this.wealth.releaseOff(label);
  }

  /** The same for how many of an item are in the bag. */
  bindItemNum(dwBaseId: number, label?: Label | null, callback?: (amount: number) => void): void {
    this.items.bind(dwBaseId, label, callback);
  }

  releaseItemNum(dwBaseId: number, label?: Label | null, callback?: (amount: number) => void): void {
    this.items.release(dwBaseId, label, callback);
  }

  releaseItemNumOff(label: Label): void {
    this.items.releaseOff(label);
  }

  // ---- small services ----

  /** The name of a player or a guild, with its server before it if that isn't the player's own. */
  getPlatformName(name: string, id: Id = 0, isGuild = false): string {
    if (!id) return name;
    const bits = lowBits(id);
    const zone = isGuild ? (bits >>> 11) & 0x1fff : bits & 0x1fff;
    const platform = isGuild ? bits >>> 24 : (bits >>> 13) & 0xff;
    const { data } = MyLogicData;
    return platform === data?.PfID && zone === data.PlatForm?.zoneid ? name : `[S${platform}.${zone}]${name}`;
  }

  /** Asks for another player's card, which then opens. Who plays on another server is found by that. */
  reqTargetInfo(dwOnlyId: Id, platid?: number, zoneid?: number): void {
    this.sendRpcNotice(PlayerInterCmd.EQUIP_INOF, { dwOnlyId, platid, zoneid });
  }

  /** The head of an opponent that no player stands behind. */
  getBotIcon(robot: number): string {
    const row = ArenaRobotTpl.get(robot);
    if (!row) AlertBox.show('提示', `机器人id->${robot}`);
    return row ? FeatureTool.getIcon(row.head) : '';
  }

  /** All robots wear the plain frame. */
  setBotPortBorder(image: IconApe): void {
    FeatureTool.setCosPortBorder(image);
  }

  /** How far a privilege goes at the player's VIP level. */
  getVIPTimeByType(type: number, row = MyLogicData.data?.vipTpl): number {
    return row?.privDic[type] ?? 0;
  }

  /** The next round number above a value, for goals that the player can just reach. */
  getInte(value: number): number {
    return nextRound(value);
  }

  /** A tap on the container closes the panel, unless it was meant for a button or an item in it. */
  click2CloseMe(panel: ManagerBase, container: Sprite): void {
    container.on('tap', panel, ({ target }: Touch) => {
      for (let node: Sprite | null = target; node && node !== container; node = node.parent) {
        if (node instanceof Button || node instanceof GridBase) return;
      }
      panel.closeMe();
    });
  }

  /** There is no room for another hero: offers the way to the altar. */
  offerSacrifice(): void {
    MessageBox.showMsg(StrTools.toStr(HEROES_FULL_TEXT), () => SysRef.openMe('cardBackMan'));
  }

  // ---- what it hears ----

  private showResult(result: OperResult): void {
    const { szCmdID, dwRet } = result;
    if (dwRet === FAILED) SendMsgTools.msgByID(FAILED_TEXT);
    else if (HEROES_FULL.includes(`${szCmdID}.${dwRet}`)) this.offerSacrifice();
    else SendMsgTools.msgByOper(szCmdID, dwRet, result);
  }

  private takeSavedData({ datas }: stCretDefineData): void {
    LoginInfo.savedData.initData(datas);
    SysRef.guideManager.resume();
    SysRef.funcopenManager.startFuncGuide();
    this.sendCall(UINotice.UPDATE_OTHER_DATA);
  }

  /** Currencies are shown as the items that stand for them. */
  private gotItems({ infos }: stGetNewItemsRet): void {
    // a top-up for which a pack waits is shown by that pack
    if (infos[0]?.itemid === CoinType.COLOR_DIAMOND_ITEMID && ReChargeUtils.getAotuBuyState()) return;
    const itemOf = (id: number) => (CoinType.isCoin(id) ? CoinType.getCoinItem(id) : id);
    const items = infos.map(({ itemid, itemcount }) => ({ itemid: itemOf(itemid), itemcount }));
    ItemGetPanel.getMe().showPanel(items);
  }

  private offLine(): void {
    KYRRender.logicLeader.unLockPlayerOperate();
    LoginInfo.loginOk = false;
    // what is changed from now on waits for the next session
    LoginInfo.savedData.forget();
    // who still chooses a server tries again there
    if (!this.elsewhere && !KYRRender.kyrLogin.choosing) ReconnectTip.getMe().lost();
  }

  private ready(): void {
    this.elsewhere = false;
    SysRef.actEntranceManager.setBtnState(SERVICE_BUTTON, PfApi.getMe().canService, this);
    RoleHeadBox.refreshData();
  }

  private replaced(): void {
    this.elsewhere = true;
    LoginInfo.loginOk = false;
    DCTipPanel.getMe().openMe();
  }

  private bagFilled(): void {
    this.items.changed();
    this.sendCall(ItemCmd.UPDATE_BAG_ITEM, { type: ItemCmd.SUB_INIT, tplID: -1 });
  }

  private bagChanged(type: string, { dwBaseId, item: opItem, oldItem }: BagChange): void {
    this.items.changed(dwBaseId);
    this.sendCall(ItemCmd.UPDATE_BAG_ITEM, { type, tplID: dwBaseId, opItem, oldItem });
  }

  private wornChanged(type: string, opItem?: Item): void {
    this.sendCall(ItemCmd.UPDATE_EQUIP_ITEM, { type, opItem });
  }

  private wealthChanged(type?: number): void {
    this.wealth.changed(type);
    this.sendCall(ItemCmd.UPDATE_WEALTH, { type: type ?? CoinType.ALL });
  }
}
