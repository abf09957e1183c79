/*
 * Runs a page of two daily cards and a pack, where a tab's index plus 1 is the group of its rows.
 * The tier in a group's first row is the key to the rest: what to buy, whether it was bought, the
 * price and the pack's contents. The goals of the days are derived from the rows and `taskInfo` at
 * each drawing and each check of the dots, so no copy is kept here.
 */
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { huodongzi5UI } from '#ui/huodongzi5UI';
import { ActOperate, type Goal, goalOf } from '../activity/activityRules.ts';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { sendActOperate } from '../activity/sendActOperate.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { RechargeCoinIcon, showPrice } from '../recharge/RechargeCoinIcon.ts';
import { packOf } from '../recharge/tiers.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType, RDType } from '../redDot/RDType.ts';

const Text = { CLAIM_ALL: 1364, FIRST_TITLE: 1373 };
/** Of the first two tabs. The third sells a pack. */
const CARD_DOTS = [RDType.WeeklyCard1, RDType.WeeklyCard2];

/** Two cards that pay on each day of a week, and a pack. */
export class WeeklyCard extends ActivityImpl<huodongzi5UI> {
  constructor() {
    super(huodongzi5UI, FunID.WeeklyCard);
  }

  /**
   * The first row of the group speaks for the whole tab. An empty group gives 0.
   */
  private tierOf(tab: number): number {
    return this.rowsOf(tab + 1)[0]?.rmbGift[0] ?? 0;
  }

  private isBought(tab: number): boolean {
    return this.boughtOf(this.tierOf(tab)) > 0;
  }

  private daysOf(tab: number): Goal[] {
    if (tab >= CARD_DOTS.length) return [];
    // A day may be due by its own goal and still not be claimable: without the card, `canGet` is
    // turned off here, which keeps the dots dark as well.
    return this.rowsOf(tab + 1)
      .map((row) => goalOf(row, this.taskInfo.get(row.subID)))
      .map((day) => ({ ...day, canGet: day.canGet && this.isBought(tab) }));
  }

  override get rdType(): readonly number[] {
    return [genType(FunID.WeeklyCard, 0)];
  }

  override checkTip(): boolean {
    // Mapped in full before the result is looked at: `some` would stop at the first card that is
    // due and leave the second dot out of date.
    const due = CARD_DOTS.map((dot, tab) =>
      this.tipPage(
        dot,
        this.daysOf(tab).some(({ canGet }) => canGet),
      ),
    );
    return due.includes(true);
  }

  override initPanel(): void {
    const { tabFirstcharge, imgTip0, imgTip1, btnGet } = this.view;
    RDBinder.bindRD(imgTip0, RDType.WeeklyCard1);
    RDBinder.bindRD(imgTip1, RDType.WeeklyCard2);
    tabFirstcharge.on('change', this, this.redraw);
    btnGet.on('tap', this, () => {
      const tab = tabFirstcharge.selectedIndex;
      // One button for both steps: it buys while the tab isn't bought, and afterwards asks for the
      // group's rewards in one go.
      if (this.isBought(tab)) sendActOperate(this.actType, ActOperate.AUTO, tab + 1);
      else EconomySrv.rechargeGoods(this.tierOf(tab));
    });
  }

  override preOpen(): void {
    this.view.tabFirstcharge.selectedIndex = 0;
  }

  override renderPanel(): void {
    const { view } = this;
    const tab = view.tabFirstcharge.selectedIndex;
    const isCard = tab < CARD_DOTS.length;
    const isBought = this.isBought(tab);
    const days = this.daysOf(tab);
    const isDue = days.some(({ canGet }) => canGet);
    const picture = this.rowsOf(tab + 1)[0]?.orther;
    view.cardtitle.html = StrTools.formatHTML(StrTools.toStr(Text.FIRST_TITLE + tab), HTMLColor.NORMAL_YELLOW, 44);
    view.imgAD.resID = picture ? `${picture}.png` : '';
    view.labRule.text = isCard ? '每天一份，晚买也能补领' : '每期限购一次';
    view.boxWeeklyCard.visible = isCard;
    view.boxWeeklyCard.array = days;
    view.rwdbg.visible = !isCard;
    view.listRwd.array = (packOf(this.tierOf(tab))?.rwd ?? []).map((item) => ({ ...item, hasGet: isBought }));
    view.imgTipGet.visible = isDue;
    showPrice(view.btnGet, this.tierOf(tab), isBought);
    // The price stands for the pack and for a card not yet bought. A bought card gets the claiming
    // label instead, and its button is disabled while no day is due.
    if (!isBought || !isCard) return;
    RechargeCoinIcon.of(view.btnGet).show(StrTools.toStr(Text.CLAIM_ALL));
    view.btnGet.disabled = !isDue;
  }
}
