/*
 * Offers quick battles, counts what is left of them and sends the request for one. The counts and
 * the price are worked out anew from the hunt info, the mall, the VIP privileges and the event
 * each time they are read, so the red dot, the panel and the fight share one source and nothing
 * here can go stale. Events that may change them only need a recount. A fight passes three gates
 * in order: a battle must be left, the loss of energy must be settled, and the price must be paid.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { zhandou6UI } from '#ui/zhandou6UI';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { SPMallCmd } from '../spMall/SPMallCmd.ts';
import { SPGift, SPType } from '../spMall/SPType.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { AdventureOptType } from './CampaignCmd.ts';
import { QUICK_MINUTES, quickBattles } from './campaignRules.ts';
import { unlessEnergyIsLost } from './energyOverflow.ts';

const Text = {
  FREE_LEFT: 14,
  PAID_LEFT: 16,
  NONE_LEFT: 17,
  GO: 21,
  USED_UP: 687,
  ACTIVE: 1077,
  ENERGY_LOST: 1152,
  ACTIVATE: 1299,
};
/**
 * Stands in while there is no hunt info: the panel shows zeros and a gray button, and fight ends
 * in a message instead of a request.
 */
const NO_BATTLES = { free: 0, paid: 0, freeInAll: 0, paidInAll: 0, price: 0 };

const ofMall = (type: number) => SysRef.spMallManager.getSPValueBySPId(type);

/** Two hours of hunting at once: a few times a day for nothing, then for diamonds. */
export class QuickHuntManager extends ManagerBase<zhandou6UI> {
  constructor() {
    super(zhandou6UI, { atlas: 'zhandou.json', funcId: FunID.QUICKHUNT });
  }

  override initManager(): void {
    const { MASTER_LEVEL_CHANGE, PLAYER_LEVEL_CHANGE, VIP_LEV_CHANGE } = UINotice;
    this.listen([CombatCmd.UPDATE_HUNT_INFO, SPMallCmd.REFRESHED, ActivityCmd.RECORDS], this.recount);
    this.listen([MASTER_LEVEL_CHANGE, PLAYER_LEVEL_CHANGE, VIP_LEV_CHANGE], this.recount);
    // The guide and the red dot wait for a free battle; battles that cost diamonds set off
    // neither.
    FuncOpenManager.bindGuideOtherCond(FunID.QUICKHUNT, () => this.freeCnt > 0);
    RDBinder.watch(this, RDType.QUICK_HUNT, () => this.freeCnt > 0);
    RDBinder.lightAlso(RDType.QUICK_HUNT, RDType.STAGE);
  }

  private recount(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  /**
   * The paid extras of the mall and of the VIP level add up before they go in: 1 from the mall and
   * 2 from the VIP level make 3.
   */
  private get battles() {
    const { huntInfo } = SysRef.campaign;
    if (!huntInfo) return NO_BATTLES;
    return quickBattles(huntInfo, this.getGpV, {
      free: ofMall(SPType.FREE_QUICK_HUNT),
      paid: ofMall(SPType.PAY_QUICK_HUNT) + SysRef.vipManager.getSPValueByType(VipPrivilegeType.QUICKHUNT),
      event: SysRef.wonderfulActManager.quickHunt.open,
    });
  }

  /**
   * Zero while the function is locked, even if the record would grant free battles, so neither dot
   * nor guide points to it too early.
   */
  get freeCnt(): number {
    return SysRef.funcopenManager.sysAvailable(FunID.QUICKHUNT) ? this.battles.free : 0;
  }

  get buyCnt(): number {
    return this.battles.paid;
  }

  override initPanel(): void {
    const { btnFreeCombat, btnGo } = this.view;
    btnFreeCombat.on('tap', this, this.fight);
    btnGo.on('tap', this, () => SysRef.spMallManager.openFor(SPGift.QUICK_HUNT));
    showWherePaid(btnGo, !LaunchConfig.isAudit);
  }

  override draw(): void {
    const { listItems, labRestT, labFree, labCost, imgCost, btnFreeCombat, btnGo, labGo } = this.view;
    const { free, freeInAll, paid, paidInAll, price } = this.battles;
    // Free battles come first: with 1 of 2 left the label gets 1 and 2. Only at 0 free does it
    // change to the paid ones, say 3 of 5.
    labRestT.html = free
      ? StrTools.formatHTMLById(Text.FREE_LEFT, [free, freeInAll])
      : StrTools.formatHTMLById(Text.PAID_LEFT, [paid, paidInAll]);
    labFree.visible = free > 0;
    labCost.visible = imgCost.visible = free === 0;
    // another price is another wish
    if (labCost.text !== String(price)) btnFreeCombat.renew();
    // The label doubles as the memory of the price last drawn, so it may be overwritten only after
    // the comparison above.
    labCost.text = String(price);
    // The same sum that fight tests, so the button is gray exactly when a tap would bring only a
    // message.
    btnFreeCombat.gray = this.freeCnt + this.buyCnt === 0;
    const { isActive } = this;
    // Whoever has the privilege already is not sent to the mall again.
    btnGo.mouseEnabled = !isActive;
    labGo.text = isActive
      ? StrTools.toStr(Text.ACTIVE)
      : `${StrTools.toStr(Text.GO)}${StrTools.toStr(Text.ACTIVATE)}>>`;
    listItems.array = SysRef.campaign.stageTpl?.quickHuntRwd ?? [];
  }

  override afterOpen(): void {
    this.view.listItems.getScript(ListPopComp)!.exe();
  }

  override askServer(): void {
    this.sendRpcNotice(CombatCmd.REQ_RWD_PREVIEW);
  }

  /** Whether he has the privilege that brings more battles. */
  private get isActive(): boolean {
    // One of the two mall values is enough. The extra battles of the VIP level don't count as this
    // privilege.
    return ofMall(SPType.FREE_QUICK_HUNT) > 0 || ofMall(SPType.PAY_QUICK_HUNT) > 0;
  }

  private fight(): void {
    const { campaign } = SysRef;
    // The order energy that the hunted minutes would bring at this stage; without a stage template
    // it counts as 0.
    const energy = QUICK_MINUTES * (campaign.stageTpl?.orderEff ?? 0);
    const fight = () => campaign.reqOperation(AdventureOptType.AOT_GETPRIZEQUICK);
    if (this.freeCnt + this.buyCnt === 0) SendMsgTools.msgByID(this.isActive ? Text.USED_UP : Text.NONE_LEFT);
    else
      unlessEnergyIsLost(energy, Text.ENERGY_LOST, () => {
        // Read when the energy question is settled and not before it, as the counts may have
        // changed by then. A free battle goes the same way with a price of 0.
        const { free, price } = this.battles;
        ReChargeUtils.spend(Coin.YB, free ? 0 : price, '1次快速作战', fight);
      });
  }
}
