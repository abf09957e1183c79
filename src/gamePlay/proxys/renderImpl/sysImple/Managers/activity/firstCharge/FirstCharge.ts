/*
 * Shows the first-payment gifts on three tabs, one list of days for each tier, and claims them.
 * Server messages fill paid, and daysOf joins it with the table rows; the drawing, the red dots,
 * the entrance button and the claim all work from those days. checkButton keeps openState, which
 * the daily popup depends on. What the player has paid comes from his wealth instead, so a wealth
 * update redraws the panel too.
 */
import { type Sprite, stopTweens, tween } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { PfApi } from '#pf/PfApi';
import { chongzhi7UI } from '#ui/chongzhi7UI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { BtnPosTpl } from '../../funEntrance/BtnPosTpl.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { Unasked } from '../../Unasked.ts';
import { FirstChargeCmd } from './FirstChargeCmd.ts';
import { FirstChargeTpl } from './FirstChargeTpl.ts';
import { dayOf, type FirstChargeDay, type PaidTier } from './firstChargeRules.ts';

const BUTTON = 8;
/**
 * The tiers' types in the order of the tabs: shownDays counts on type being the tab's index plus
 * 1, and draw on the dots having the same order.
 */
const TIERS = [1, 2, 3];
const Effect = { HALO: 1040, BLOOM: 1041 };
const FADE = 1000;

const isClaimable = ({ claimable }: FirstChargeDay) => claimable;

/** The gifts for the first payments: three tiers, each given over some days. Until all is claimed it shows itself once a day. */
export class FirstCharge extends ManagerBase<chongzhi7UI> {
  /** Something is left, and the player's level reaches it. */
  openState = false;
  /** By their `rmb`. */
  private paid = new Map<number, PaidTier>();
  private effects: (SkEffect | null)[] = [];
  /**
   * It is due once on each server day: with 4 saved and 5 today it may open, and told then saves
   * 5, which ends it until tomorrow.
   */
  private readonly popup = new Unasked(this, {
    isDue: () => this.openState && this.openDay !== this.today,
    told: () => LoginInfo.savedData.changeData([{ type: SaveDataEnum.FIRSTCHARGE_OPEN_DAY, data: this.today }]),
  });

  constructor() {
    super(chongzhi7UI, { free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(FirstChargeCmd.INFO, ({ infos }) => {
      // Each message replaces the whole map, so it has to carry every paid tier.
      this.paid = new Map(infos.map((tier) => [tier.id, tier]));
      this.redraw();
      this.checkButton();
    });
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, Session.ENTERED], () => {
      // Must come before the popup's check, which reads the openState set here.
      this.checkButton();
      this.popup.check();
    });
    // The amount paid is part of the player's wealth, so the sum still lacking changes with it.
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
  }

  private daysOf(type: number): FirstChargeDay[] {
    const rows = FirstChargeTpl.all.filter((row) => row.type === type);
    // A tier that has not been paid for has no entry, and dayOf then gets undefined.
    return rows.map((row) => dayOf(row, this.paid.get(row.rmb)));
  }

  private checkButton(): void {
    const days = TIERS.flatMap((type) => this.daysOf(type));
    const level = BtnPosTpl.get(BUTTON)?.level ?? 0;
    // Both must hold: a day still unclaimed, in whichever tier, and the button's level reached. A
    // missing button row asks for level 0.
    this.openState = days.some(({ claimed }) => !claimed) && MyLogicData.getLevel() >= level;
    SysRef.actEntranceManager.setBtnState(BUTTON, this.openState, this);
    // This dot looks at claimable days alone, whatever the level; the one below follows openState.
    RDBinder.sendTip(this, RDType.FIRST_CHARGE, days.some(isClaimable));
    RDBinder.sendTip(this, RDType.FIRST_CHARGE_BTN, this.openState);
  }

  // ---- opening ----

  private get today(): number {
    // Gives 0 before the player's data is there. An unsaved openDay is 0 as well, so the popup is
    // not due in that state.
    return MyLogicData.data?.openSrvDay ?? 0;
  }

  /** The day of the server on which it has last opened by itself. */
  get openDay(): number {
    return Number(LoginInfo.savedData.getSaveData(SaveDataEnum.FIRSTCHARGE_OPEN_DAY) ?? 0);
  }

  override beforeOpen(): boolean {
    return PfApi.getMe().canPay();
  }

  // ---- what it shows ----

  private get shownDays(): FirstChargeDay[] {
    return this.daysOf(this.view.tabFirstcharge.selectedIndex + 1);
  }

  /** In hundredths of a yuan. */
  private get charged(): number {
    return MyLogicData.data!.wealth.getNumByType(Coin.RECHARGED_YB);
  }

  override initPanel(): void {
    const { tabFirstcharge, btnGet, btnLook } = this.view;
    tabFirstcharge.on('change', this, this.redraw);
    btnGet.on('tap', this, this.claim);
    btnLook.on('tap', this, () => {
      // The preview belongs to the tier and is taken from its first day; a tier without rows has
      // none.
      const [first] = this.shownDays;
      if (first) SysRef.combatChlgManager.reqPreviewIns(first.tpl.videoId);
    });
  }

  override preOpen(): void {
    const { tabFirstcharge, boxEff, boxUI } = this.view;
    tabFirstcharge.selectedIndex = 0;
    // Hidden at first, so that the tween below can fade it in.
    boxUI.alpha = 0;
    const halo = ResGetTools.playSkEffect(boxEff, Effect.HALO, 'show')!;
    // The halo plays its opening motion once, then goes over to the loop.
    halo.stopCb = () => halo.changeMotion('loop', true);
    this.effects = [halo, ResGetTools.playSkEffect(boxEff, Effect.BLOOM, 'show')];
    // it doesn't wait for the effect, which may never load
    tween<Sprite>(boxUI, { alpha: 1 }, FADE);
  }

  override draw(): void {
    const { view, shownDays: days, charged } = this;
    for (const [i, dot] of [view.imgTip0, view.imgTip1, view.imgTip2].entries()) {
      // Looks at all three tiers, so a tab that is not selected can still show that something
      // waits.
      dot.visible = this.daysOf(TIERS[i]!).some(isClaimable);
    }
    // The price, background and text are read from the first day and stand for the whole tier; the
    // defaults cover a tier without rows.
    const { rmb = 0, bg = '', desc = '' } = days[0]?.tpl ?? {};
    // In hundredths of a yuan: an rmb of 600 with 450 paid lacks 150, shown as 1.5. Having paid
    // more gives 0.
    const lacking = Math.max(0, rmb - charged);
    view.imgBg.skin = bg ? getFullResUrl('icon', bg) : '';
    view.labName.text = [view.btn0, view.btn1, view.btn2][view.tabFirstcharge.selectedIndex]!.label;
    view.labDesc.text = desc;
    view.labCharge.text = StrTools.progress(charged / 100, rmb / 100);
    view.labRmb.text = lacking / 100;
    view.boxLacking.visible = lacking > 0;
    view.btnGet.label = lacking ? '前往充值' : '一键领取';
    view.imgTipGet.visible = !lacking && days.some(isClaimable);
    // While money is lacking the button leads to payment and keeps its colour; it turns gray only
    // when the tier is paid and nothing can be claimed.
    view.btnGet.gray = !lacking && !days.some(isClaimable);
    view.listRwd.array = days;
    const due = days.findIndex(isClaimable);
    // Scrolls to the first claimable day, or else to the latest login day: a login of 3 gives
    // index 2. An unpaid tier stays at 0.
    view.listRwd.scrollTo(due >= 0 ? due : Math.max(0, (this.paid.get(rmb)?.login ?? 0) - 1));
  }

  override afterClose(): void {
    stopTweens(this.view.boxUI);
    // splice empties the list as it hands the effects over, so closing again disposes nothing
    // twice. Effects that were not created are null and are passed over.
    for (const effect of this.effects.splice(0)) effect?.dispose();
  }

  // ---- what it sends ----

  private claim(): void {
    const days = this.shownDays;
    // One request names the whole tier by its rmb, not a single day.
    const gear = days[0]?.tpl.rmb ?? 0;
    // These are the same tests that choose the label in draw, so both must change together. An
    // empty tier has a gear of 0 and ends at the message.
    if (this.charged < gear) SysRef.openMe('rechargeManager');
    else if (days.some(isClaimable)) this.request(FirstChargeCmd.CLAIM, { gear });
    else SendMsgTools.message('暂无更多奖励可领');
  }
}
