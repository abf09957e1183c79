/*
 * Keeps the top panel of the idle scene in step with the campaign record. Updates of the hunt info
 * recheck the red dots and ask for a redraw, and draw takes the stage, the map and the newcomer's
 * prize afresh from SysRef.campaign. The panel opens and closes with the map the player is on.
 * Taps are resolved by the name of the tapped node through a table, except for the prize button,
 * which has a handler of its own. The order energy may arrive before the panel is built, so it is
 * stored until initPanel makes the gauge.
 */
import { NOWHERE, type Touch } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { RoundGauge } from '#game/kyr/render/sysTools/comp/RoundGauge';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { UIStage } from '#game/kyr/render/UIStage';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { zhandou5UI } from '#ui/zhandou5UI';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapActType } from '../map/MapActType.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';
import { SubMsgManager } from '../Seting/SubMsgManager.ts';
import { AFKAreaMapManager } from './AFKAreaMapManager.ts';
import { AdventureOptType } from './CampaignCmd.ts';
import { nextNoobPrize, noobPrizeWaits } from './campaignRules.ts';

const BELOW_FURNITURE = -10;
const FIRST_CHARGE_LIGHT = 1039;
/** The buttons of the city whose state these follow. */
const ENTRANCE = { DAILY_CHARGE: 4, HIT_RWD: 10 };

/**
 * The keys are names of nodes in the view, and initPanel binds each dot through them, so a node
 * renamed in the UI must be renamed here too.
 */
const DOTS = {
  imgTipStageRwd: RDType.STAGE_RWD,
  imgTipDailyCharge: RDType.DAILY_CHARGE,
  imgTipCharge: RDType.FIRST_CHARGE,
  imgTipHundred: genType(FunID.HUNDRED_GIFT, 0, 1),
  btnCharge: RDType.FIRST_CHARGE_BTN,
  imgTipHitRwd: genType(FunID.HIT_RWD, 0, 1),
  imgTipDilao: genType(FunID.DILAO, 0),
};

/**
 * The keys are names of tapped nodes, looked up by mouse_click. The values are functions, so the
 * managers are fetched at the tap and not while this module loads.
 */
const WAYS: Record<string, () => void> = {
  imgMap: () => AFKAreaMapManager.getMe().openMe(),
  btnStageRwd: () => SysRef.openMe('stageRwdManager'),
  btnOrder: () => SysRef.openMe('orderManager'),
  btnCharge: () => SysRef.openMe('firstCharge'),
  btnDailyCharge: () => SysRef.openMe('dailyCharge'),
  btnHundred: () => SysRef.wonderfulActManager.openByType(FunID.HUNDRED_GIFT),
  btnHitRwd: () => SysRef.openMe('hitRwdManager'),
  btnDilao: () => SysRef.openMe('dilaoManager'),
  btnSubMsg: () => SubMsgManager.getMe().openMe(),
};

/** The top of the idle scene: the stage, the way to the map, the newcomer's next prize, and shortcuts. */
export class HuntHeadManager extends ManagerBase<zhandou5UI> {
  /**
   * The last share received, kept apart from the gauge because the gauge doesn't exist before
   * initPanel.
   */
  private energy = 0;
  private gauge?: RoundGauge;

  constructor() {
    super(zhandou5UI, { atlas: 'zhandou.json', fixUI: true });
  }

  override initManager(): void {
    this.listen(CombatCmd.UPDATE_HUNT_INFO, () => {
      RDBinder.recheck(this);
      this.redraw();
    });
    // The panel belongs to the auto hunt alone: a change to a map of another kind closes it.
    this.listen(UINotice.MAP_CHANGE, () => {
      if (MapSwitchTool.isInAct(MapActType.AUTO_HUNT)) this.openMe();
      else this.closeMe();
    });
    // Here STAGE asks only about the newcomer's prize. The answer is no until both the UI is built
    // and the hunt info has come, since noobPrizeWaits needs the record.
    RDBinder.watch(this, RDType.STAGE, () => {
      const { huntInfo } = SysRef.campaign;
      return this._uiInited && huntInfo !== undefined && noobPrizeWaits(huntInfo);
    });
    UIStage.getInstance().hideBehindFullScreens(this);
  }

  /** How full the energy for bounty orders is, from 0 to 1. */
  set orderEnergy(share: number) {
    this.energy = share;
    if (this.gauge) this.gauge.share = share;
  }

  /** Shows the shortcuts to what is open now. Their row closes its gaps by itself. */
  renderIcon(): void {
    // Without a built view there are no buttons to show or hide. A call that comes too early loses
    // nothing, because draw calls this again.
    if (!this._uiInited) return;
    const { btnDailyCharge, btnHitRwd, btnHundred, btnDilao } = this.view;
    const city = SysRef.actEntranceManager;
    btnDailyCharge.visible = city.getBtnFuncVis(ENTRANCE.DAILY_CHARGE);
    btnHitRwd.visible = city.getBtnFuncVis(ENTRANCE.HIT_RWD);
    btnHundred.visible = SysRef.wonderfulActManager.hundredManager.open;
    btnDilao.visible = SysRef.funcopenManager.sysAvailable(FunID.DILAO);
  }

  override initPanel(): void {
    const { view } = this;
    SysRef.orderManager.bindWay(view.btnOrder);
    view.zOrder = BELOW_FURNITURE;
    view.hitArea = NOWHERE;
    view.btnSubMsg.visible = LaunchConfig.isSet('showSubMsg');
    showWherePaid(view.boxIcon, !LaunchConfig.isAudit);
    view.btnGetNoobRwd.on('tap', this, this.claimNoobPrize);
    this.gauge = new RoundGauge(view.imgOrderTime);
    // Goes through the setter on purpose: it hands the share stored so far to the gauge made one
    // line above.
    this.orderEnergy = this.energy;
    ResGetTools.playSkEffect(view.btnCharge, FIRST_CHARGE_LIGHT, 'texiao', true);
    for (const [name, type] of Object.entries(DOTS)) RDBinder.bindRD(view[name as keyof typeof DOTS], type);
    // Bound outside the DOTS loop because it passes a third argument, the energy label.
    RDBinder.bindRD(view.imgTipOrder, genType(FunID.ORDER, 0), view.labEnergy);
    RDBinder.recheck(this);
  }

  override draw(): void {
    const { labStageName, imgMap } = this.view;
    const { stageTpl, mapTpl } = SysRef.campaign;
    labStageName.text = stageTpl?.tollgateName ?? '';
    imgMap.skin = mapTpl ? getFullResUrl('uiCommon', mapTpl.mapIcon) : '';
    this.drawNoobPrize();
    this.renderIcon();
  }

  /**
   * With no prize left, or no record yet, the whole box is hidden and its contents stay untouched.
   * Otherwise the description and the claim button take turns in it, depending on whether the
   * prize waits.
   */
  private drawNoobPrize(): void {
    const { view } = this;
    const { huntInfo } = SysRef.campaign;
    const prize = huntInfo && nextNoobPrize(huntInfo);
    view.boxStageNoob.visible = prize !== undefined;
    if (!huntInfo || !prize) return;
    const waits = noobPrizeWaits(huntInfo);
    // once it waits to be claimed, the stages after it don't count for it
    const reached = Math.min(huntInfo.finishedroundindex, prize.reqStage);
    view.boxNoobItem.dataSource = prize.rwd[0];
    // With 12 stages passed of 30 needed this gives 0.4 and the text 12/30; with 37 passed,
    // reached is held at 30, which gives 1 and 30/30.
    view.prgNoobRwd.value = reached / prize.reqStage;
    view.labNoobRwdReq.text = `${reached}/${prize.reqStage}`;
    view.labNoobRwdDesc.html = StrTools.formatHTML(prize.desc);
    view.labNoobRwdDesc.visible = !waits;
    view.btnGetNoobRwd.visible = waits;
  }

  override mouse_click({ target }: Touch): void {
    // A tap on a node without an entry in the table does nothing.
    WAYS[target.name]?.();
  }

  /**
   * Looks the prize up again at the tap, so the id sent fits the record as it is now and not as it
   * was last drawn. If no prize is left, nothing is sent.
   */
  private claimNoobPrize(): void {
    const { campaign } = SysRef;
    const prize = campaign.huntInfo && nextNoobPrize(campaign.huntInfo);
    if (prize) campaign.reqOperation(AdventureOptType.AOT_NEWPLAYERPRIZE, prize.id);
  }
}
