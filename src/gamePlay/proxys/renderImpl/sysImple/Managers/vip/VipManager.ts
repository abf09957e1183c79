/*
 * Shows the VIP levels as a page of the recharge frame and lets the player buy a level's gift or
 * claim what the level adds to the large month card. The server's messages set the gift log and
 * the state of the card, and each change runs through changed, which redraws and rechecks the red
 * dot. The chosen level is an index into gifts, and drawing, buying and the list all use that same
 * index.
 */
import { LogicCmd } from '#game/kyr/logic/LogicCmd';
import type { stVipInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { entriesOf } from '#game/resource/pattern/itemLists';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { VIPtequanUI } from '#ui/VIPtequanUI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { LARGE_CARD, MonCardCmd } from '../monCard/MonCardCmd.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { RechargeTab } from '../recharge/RechargeCmd.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { VipGiftCmd, VipGiftCode } from './VipGiftCmd.ts';
import { giftOf, type VipGift, vipProgress, vipRows } from './vipRules.ts';

const Text = { CLAIMED: 20, GO: 21, CLAIM: 457, BOUGHT: 1067, PRIVILEGES: 1166, HIGHEST: 1167 };
const CITY_BUTTON = 2;

/** The VIP levels: what each allows, its gift, and what it adds to the large month card. */
export class VipManager extends ManagerBase<VIPtequanUI> {
  private giftLog = 0;
  private hasCard = false;
  private gotCardPrize = false;
  /**
   * Serves both as a VIP level and as an index into gifts, so the row of level 3 must stand at
   * index 3. It is -1 while nothing is chosen.
   */
  private selected = -1;
  /** As the server has last told it. */
  private level?: number;

  constructor() {
    super(VIPtequanUI, { free: true });
  }

  override initManager(): void {
    SysRef.rechargeFrame.addPage(RechargeTab.VIP, this);
    this.listen('baseLoadingOk', () => SysRef.actEntranceManager.setBtnState(CITY_BUTTON, true, this));
    this.listen(LogicCmd.UPDATE_VIP, this.takeInfo);
    this.listen(VipGiftCmd.GIFT_LOG, ({ vipgiftlog }) => this.takeLog(vipgiftlog));
    // A successful purchase brings the new gift log in p1.
    this.onResult(VipGiftCmd.BUY_GIFT, VipGiftCode.BOUGHT, ({ p1 }) => this.takeLog(Number(p1)));
    this.listen(MonCardCmd.INFO, ({ info }) => {
      const card = info.find(({ monthcardtype }) => monthcardtype === LARGE_CARD);
      // The card still counts when isopen is false but islastdayreward is set.
      this.hasCard = Boolean(card?.isopen || card?.islastdayreward);
      this.changed();
    });
    // Diamonds decide about the gifts, and experience moves the progress bar; other coins change
    // nothing here.
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => {
      if (type === CoinType.YB || type === CoinType.VIP_EXP) this.changed();
    });
    RDBinder.watch(this, RDType.CHARGE_TAB_VIP, () => this.hasCardPrize || this.gifts.some(({ canGet }) => canGet));
  }

  /** How far a `VipPrivilegeType` goes at the player's level; "vipLevChange" tells when that may have changed. */
  getSPValueByType(type: number): number {
    // Without player data, without a VIP row or for a type the row doesn't list, the value is 0.
    return MyLogicData.data?.vipTpl?.privDic[type] ?? 0;
  }

  /** The level that is being looked at, or -1. */
  getSelectLevel(): number {
    return this.selected;
  }

  private get gifts(): VipGift[] {
    const level = MyLogicData.VipLev;
    // Levels may be held back until the player has reached their showLevel. The rows left must
    // still begin at level 0 without gaps, because their index is used as the level.
    const listed = vipRows().filter(({ showLevel }) => level >= showLevel);
    return listed.map((row) => giftOf(row, level, MyLogicData.totalYB(), this.giftLog));
  }

  /** The level whose gift has it, as long as that can still be bought. */
  private levelWith(itemId: number): number {
    // Gives -1 if no listed gift has the item or all that do are bought, which sells reads as no.
    return this.gifts.findIndex(({ tpl, hasGet }) => !hasGet && ItemTool.isAmong(itemId, tpl.reward));
  }

  sells(itemId: number): boolean {
    return this.levelWith(itemId) >= 0;
  }

  override turnToSource(itemId: number): void {
    const { listVip } = this.view;
    listVip.selectedIndex = this.levelWith(itemId);
    listVip.scrollTo(listVip.selectedIndex);
  }

  private get hasCardPrize(): boolean {
    // All three must hold: the card, a prize not yet claimed, and a level that adds something to
    // the card.
    return this.hasCard && !this.gotCardPrize && Boolean(MyLogicData.data?.vipTpl?.monthCard.length);
  }

  private takeInfo({ viplevel, nVIPGiftLog, gotmonthcardprize }: stVipInfo): void {
    // True for any difference, and for the first message too, as level is undefined until then. It
    // must be worked out before level is overwritten.
    const hasRisen = viplevel !== this.level;
    this.level = viplevel;
    this.gotCardPrize = gotmonthcardprize;
    // This comes after gotCardPrize is set, because takeLog redraws and rechecks the red dot, and
    // both read that field.
    this.takeLog(nVIPGiftLog);
    if (this.isOpen && hasRisen) this.showOwnLevel();
  }

  private takeLog(log: number): void {
    this.giftLog = log;
    this.changed();
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  override initPanel(): void {
    const { listVip, btnBuy, btnGo, btnRecharge } = this.view;
    listVip.selectHandler = (level) => {
      // Negative indexes come from afterClose, and an equal one from showOwnLevel. Neither is a
      // choice of the player, so no sound is played.
      if (level < 0 || level === this.selected) return;
      SysRef.soundCtrl.playEffectSound(EventSoundRes.UI_BTN_CLICK);
      this.select(level);
    };
    btnBuy.on('tap', this, this.buyGift);
    btnGo.on('tap', this, this.claimCardPrize);
    btnRecharge.on('tap', this, () => SysRef.openMe('rechargeManager'));
  }

  override afterOpen(): void {
    this.showOwnLevel();
  }

  override afterClose(): void {
    this.selected = -1;
    this.view.listVip.selectedIndex = -1;
  }

  private showOwnLevel(): void {
    const { listVip } = this.view;
    // Selecting first draws the page, which fills listVip before an index is set in it. It also
    // makes the select handler find its level already chosen and return.
    this.select(MyLogicData.VipLev);
    listVip.selectedIndex = this.selected;
    listVip.scrollTo(this.selected);
  }

  private select(level: number): void {
    this.selected = level;
    this.draw();
    this.view.listDesc.scrollTo(0);
  }

  override draw(): void {
    const { gifts } = this;
    const gift = gifts[this.selected];
    // Covers the closed page with its -1, and a level that has no row in the list.
    if (!gift) return;
    this.view.listVip.array = gifts;
    this.drawProgress();
    this.drawLevel(gift);
    this.drawCardPrize(gift);
  }

  private drawProgress(): void {
    const { view } = this;
    const exp = CoinType.getCoinNum(CoinType.VIP_EXP);
    const { next, share, lacking } = vipProgress(MyLogicData.VipLev, exp);
    view.labCurLev.text = StrTools.getVIPStr(MyLogicData.VipLev, true);
    view.proVipExp.value = share;
    // At the highest level there is no next row, so the experience stands alone with a note
    // instead of a target.
    view.labProExp.text = next ? `${exp} / ${next.recharge}` : `${exp}（${StrTools.toStr(Text.HIGHEST)}）`;
    view.labNeedNum.text = next ? String(lacking) : '';
    view.labNextVip.text = next ? next.name : '';
    view.boxMaxLev.visible = Boolean(next);
    view.labHighest.visible = !next;
  }

  private drawLevel({ tpl, canGet, hasGet }: VipGift): void {
    const { view } = this;
    view.labVip.text = `${tpl.name}${StrTools.toStr(Text.PRIVILEGES)}`;
    view.labVipDesc.html = StrTools.formatHTML(tpl.chargeDesc);
    view.listDesc.array = entriesOf(tpl.privilege);
    view.listChargeRwd.array = tpl.reward;
    view.money.text = String(tpl.money);
    view.buyIcon.visible = !hasGet;
    view.buyTip.visible = canGet;
    view.btnBuy.label = hasGet ? StrTools.toStr(Text.BOUGHT) : '';
    view.btnBuy.disabled = hasGet;
    // Too low a level only greys the button, which can still be tapped; a bought gift disables it.
    view.btnBuy.gray = !hasGet && MyLogicData.VipLev < tpl.level;
  }

  private drawCardPrize({ tpl }: VipGift): void {
    const { listMonthCard, btnGo, imgMonthTip } = this.view;
    const isOwn = tpl.level === MyLogicData.VipLev;
    // Without the card the button leads to it, with the card it claims, and after that it says
    // claimed. For other levels it always reads as claim.
    const ownText = this.hasCard ? (this.gotCardPrize ? Text.CLAIMED : Text.CLAIM) : Text.GO;
    listMonthCard.array = tpl.monthCard;
    btnGo.label = StrTools.toStr(isOwn ? ownText : Text.CLAIM);
    // On the player's own level it works without the card, to open the card's window, or with a
    // prize waiting. A card whose prize is claimed, or a level that adds nothing, disables it.
    btnGo.disabled = !isOwn || (this.hasCard && !this.hasCardPrize);
    imgMonthTip.visible = isOwn && this.hasCardPrize;
  }

  private buyGift(): void {
    // The index is held here, so the purchase is for this gift even if another level is selected
    // before buy runs.
    const index = this.selected;
    const { tpl, canGet } = this.gifts[index]!;
    const buy = () => this.request(VipGiftCmd.BUY_GIFT, { index });
    ReChargeUtils.spend(CoinType.YB, canGet ? tpl.money : 0, `${tpl.name}专属礼包`, buy);
  }

  private claimCardPrize(): void {
    // The reply is the VIP info, through which takeInfo learns that the prize has been claimed.
    if (this.hasCard) this.request(VipGiftCmd.CLAIM_CARD_PRIZE, undefined, LogicCmd.UPDATE_VIP);
    else SysRef.openMe('monCard');
  }
}
