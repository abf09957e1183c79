/*
 * Shows the player's own page and keeps the server's record of his settings. A change goes out
 * through changeSetting as a whole record, and what the server then says arrives in updateInfo,
 * which replaces the kept record and announces a new look. That notice redraws the page, as do
 * those for name, level and power. The answer to a rename goes through renamed, which brings the
 * local copies of the name up to date before it tells the others.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { LoginLeader } from '#game/kyr/login/LoginLeader';
import type { stCretUserConfig, stQueryChangeNameRet } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { RoleType } from '#gamePlay/proxys/avatarImpl/role/RoleType';
import { SexType } from '#gamePlay/proxys/logicImpl/SexType';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { gerenxinxiUI } from '#ui/gerenxinxiUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { ActivationCodePanel } from './ActivationCodePanel.ts';
import { RenamePanel } from './RenamePanel.ts';
import { RenameCode, SetingCmd } from './SetingCmd.ts';
import { SetingPanel } from './SetingPanel.ts';
import { SubMsgManager } from './SubMsgManager.ts';

type Setting = keyof stCretUserConfig;

const SEEN_BY_OTHERS = ['headId', 'bodyId', 'headframeid'] as const;
/** The hat of whoever is taller would be behind his title. */
const TALLEST = 315;

/** The player's own page, behind a tap on his head, and the record of what he has chosen to wear. */
export class RoleInfoManager extends ManagerBase<gerenxinxiUI> {
  /**
   * Undefined until the first MSG_CFG: until then borderID is 0 and changeSetting sends nothing.
   */
  private _info?: stCretUserConfig;
  /** What was last asked for, until the server has said the same or refused. */
  private asked?: stCretUserConfig;
  private _model?: PlayerUIRole;

  constructor() {
    super(gerenxinxiUI, { free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    // Handed over as a function, because the record behind borderID is replaced with each MSG_CFG.
    FeatureTool.worn.border = () => this.borderID;
    this.listen(SetingCmd.MSG_CFG, this.updateInfo);
    this.onResult(SetingCmd.REQ_CHANGE_CFG, 'any', this.forgetAsked);
    this.listen(Session.ENTERED, this.forgetAsked);
    this.listen(SetingCmd.RET_RENAME, this.renamed);
    const { UPDATE_PALYER_NAME, PLAYER_LEVEL_CHANGE, MASTER_CP_CHANGE } = UINotice;
    this.listen([UPDATE_PALYER_NAME, PLAYER_LEVEL_CHANGE, MASTER_CP_CHANGE], this.redraw);
    this.listen(UINotice.AVATAR_FEATURE_CHANGE, this.redraw);
    if (LaunchConfig.isSet('showSubMsg')) SubMsgManager.getMe();
  }

  private updateInfo(info: stCretUserConfig): void {
    const { _info: former, asked } = this;
    this._info = info;
    // A record that lacks part of what was asked leaves asked in place. If head 5 and body 7 were
    // asked for and the record has head 5 but still body 3, the request for body 7 counts as on
    // its way.
    if (asked && Object.entries(asked).every(([key, value]) => info[key as Setting] === value)) this.forgetAsked();
    // The first record has no former one, so it goes on and fills the role's feature. Later ones
    // stop here unless one of the three visible values differs.
    if (former && SEEN_BY_OTHERS.every((key) => former[key] === info[key])) return;
    const { role } = MyLogicData;
    if (role) Object.assign(role.feature, { head: info.headId, model: info.bodyId });
    if (this._uiInited) {
      SendMsgTools.message('更换成功');
      LoginLeader.screens.postLevInfo?.(true);
    }
    this.sendCall(UINotice.AVATAR_FEATURE_CHANGE);
  }

  /**
   * From here on the next change starts from _info again, so a refused value isn't sent along with
   * it.
   */
  private forgetAsked(): void {
    this.asked = undefined;
  }

  private renamed({ thecode, newname: name }: stQueryChangeNameRet): void {
    SendMsgTools.msgByOper(SetingCmd.RET_RENAME, thecode);
    if (thecode === RenameCode.NO_CARD) RenamePanel.getMe().offerCard();
    if (thecode !== RenameCode.DONE) return;
    // Setting false adds one to RenameTime: 0 becomes 1, and the next name is no longer free.
    RenamePanel.getMe().First = false;
    LoginInfo.loginRole = name;
    if (MyLogicData.role) MyLogicData.role.name = name;
    LoginLeader.screens.postLevInfo?.(true);
    // Goes out after loginRole and the role have the new name, so that listeners who read them
    // don't find the old one.
    this.sendCall(UINotice.UPDATE_PALYER_NAME, { name });
    RenamePanel.getMe().closeIfAskedHere();
    this.closeIfAskedHere();
  }

  /** The frame that the player has chosen. */
  get borderID(): number {
    return this._info?.headframeid ?? 0;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    const id = String(MyLogicData.data?.OnlyId);
    view.labID.text = id;
    view.btnCode.visible = !LaunchConfig.isAudit;
    showWherePaid(view.btnChange);
    view.btnSubMsg.visible = LaunchConfig.isSet('showSubMsg');
    RDBinder.bindRD(view.imgTipHead, RDType.ROLE_FEATURE);
    for (const way of [view.btnChange, view.imgIcon]) way.on('tap', this, () => SysRef.openMe('headSetManager'));
    view.btnRename.on('tap', this, () => RenamePanel.getMe().openMe());
    if (PfApi.getMe().wxApp) {
      // Both lines add to what is there, so this may run only once for a view. The view grows by
      // as much as boxOper moves down.
      view.boxOper.top! += view.btnSys.height;
      view.height += view.btnSys.height;
    }
    view.btnCopy.on('tap', this, () => PfApi.getMe().copyStr(id));
    view.btnSys.on('tap', this, () => SetingPanel.getMe().openMe());
    view.btnSubMsg.on('tap', this, () => SubMsgManager.getMe().openMe());
    view.btnCode.on('tap', this, () => ActivationCodePanel.getMe().openMe());
  }

  override draw(): void {
    const { view } = this;
    view.labName.text = StrTools.cutSrvSuffix(MyLogicData.name);
    view.labLev.text = String(MyLogicData.getLevel());
    view.labVIPLev.text = StrTools.getVIPStr(MyLogicData.VipLev, true);
    view.labGuild.text = MyLogicData.guildName || '暂无';
    view.labSrv.text = LoginInfo.srvCfg?.name ?? '';
    view.labCp.text = StrTools.getCurrencyStr(MyLogicData.getCP());
    view.imgSex.skin = SexType.getMarkRes(MyLogicData.sex);
    view.imgIcon.resID = FeatureTool.getMyIcon();
    FeatureTool.setCosPortBorder(view.imgPortBorder, 0, 0, true);
    view.listCard.array = SysRef.cardFormatManager.getCardsByFmt(FmtType.HUNT_ATK);
    view.imgOffical.resID = SysRef.jueweiManager.getRes(0, true, true);
    view.labOffical.text = SysRef.jueweiManager.getName(0, true);
    this.refreshTitle();
    // Built at the first draw of an opening and kept for the redraws that follow, which would
    // otherwise stack models in boxModel.
    this._model ??= view.boxModel.addChild(FeatureTool.getMyUIModel(true, true, true));
    this._model.roleType = RoleType.ROLE_INFO;
    this._model.fitInto(TALLEST);
  }

  refreshTitle(): void {
    // While the page is closed this does nothing, as draw calls it at the next opening.
    if (this.isOpen) FeatureTool.setTitleRes(this.view.imgTitle, SysRef.titleManager.usedTitle);
  }

  override afterClose(): void {
    this._model?.destroy();
    // Without this, the ??= in draw would hold on to the destroyed model at the next opening.
    this._model = undefined;
  }

  // ---- what it sends ----

  /** The server takes only the whole record, so a change goes on from one that is still on its way. */
  changeSetting(key: Setting, value: number): void {
    // With head 1 and body 2 on record, a change to head 5 sends 5 and 2. If body 7 follows before
    // the answer, it sends 5 and 7; starting from _info it would send 1 and 7 and undo the head.
    const config = this.asked ?? this._info;
    if (!config) return;
    this.asked = { ...config, [key]: value };
    this.request(SetingCmd.REQ_CHANGE_CFG, this.asked);
  }
}
