/*
 * Runs the event's page with its two gift tabs. The server's info tells for each gift whether it
 * was bought and holds a bit for each claimed day; daysOf joins this with the table rows, and the
 * list, the tips and the choice panel all read their state from it. A tap on a day goes through
 * refreshDayData, which opens the choice panel, claims at once or shows an item's tip. New info
 * forgets the tapped day and redraws both child panels.
 */
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { huodongzi7UI } from '#ui/huodongzi7UI';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { RDType } from '../../redDot/RDType.ts';
import { SItemTips } from '../../tips/SItemTips.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { type CalendarDay, CHOICE } from '../base/GoddessItemBox.ts';
import { HalfMonthBuyGiftPanel } from './HalfMonthBuyGiftPanel.ts';
import { HalfMonthCmd } from './HalfMonthCmd.ts';
import { HalfMonthSelRwdPanel } from './HalfMonthSelRwdPanel.ts';
import { HalfMonthTpl } from './HalfMonthTpl.ts';

const INTRO_TEXT = 1782;

export type HalfMonthDay = CalendarDay<HalfMonthTpl>;

/** Two gifts, each of which is bought once and then gives a reward for every day of the event, also for those that are past. */
export class HalfMonthManager extends ActivityImpl<huodongzi7UI> {
  /** The day that was tapped; otherwise the first that is left is marked. */
  private tapped?: number;

  constructor() {
    super(huodongzi7UI, FunID.HALF_MONTH);
  }

  override initManager(): void {
    this.listen(HalfMonthCmd.RET_GET_PRIZE, ({ code }) => SendMsgTools.msgByOper(HalfMonthCmd.RET_GET_PRIZE, code));
  }

  // ---- what it knows ----

  /** That of the tab that is shown. */
  private get giftType(): number {
    // Tabs count from 0 and gift types from 1, so the first tab is type 1.
    return this.view.tabType.selectedIndex + 1;
  }

  giftOf(type: number) {
    // A gift that the info doesn't list counts as not bought, with nothing claimed.
    return this.info.halfmonths.find(({ gifttype }) => gifttype === type) ?? { balive: false, rewardbit: 0 };
  }

  daysOf(type: number): HalfMonthDay[] {
    const { balive, rewardbit } = this.giftOf(type);
    const rows = HalfMonthTpl.peek(type) ?? [];
    return rows.map((tpl, index) => {
      // The claimed bit goes by the row's own index, which counts from 1, while `index` in the
      // result is the row's place from 0.
      const hasGet = BitTools.getBit(rewardbit, tpl.index) === 1;
      // nDay counts from 0: with nDay 2, the rows at 0, 1 and 2 can be claimed once the gift is
      // bought.
      return { tpl, index, man: this, canGet: balive && this.info.nDay >= index, hasGet };
    });
  }

  private hasTip(type: number): boolean {
    return this.giftOf(type).balive && this.daysOf(type).some(({ canGet, hasGet }) => canGet && !hasGet);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.hasTip(1) || this.hasTip(2);
  }

  override infoUpdate(): void {
    this.tapped = undefined;
    HalfMonthBuyGiftPanel.getMe().redraw();
    HalfMonthSelRwdPanel.getMe().redraw();
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { tabType, btnBuy, btnIntro } = this.view;
    tabType.on('change', this, () => {
      // The place of a tapped day means nothing in the other gift's list.
      this.tapped = undefined;
      this.redraw();
    });
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(INTRO_TEXT));
    btnBuy.on('tap', this, () => {
      const [row] = this.rowsOf(this.giftType);
      if (row) HalfMonthBuyGiftPanel.getMe().openPanel(row);
    });
  }

  override preOpen(): void {
    this.tapped = undefined;
    this.view.tabType.selectedIndex = 0;
  }

  override renderPanel(): void {
    const { view, giftType, info } = this;
    const days = this.daysOf(giftType);
    // With the days at 0 and 1 claimed and none tapped, the mark falls on 2; once all are claimed,
    // it falls on today.
    const marked = this.tapped ?? days.find(({ hasGet }) => !hasGet)?.index ?? info.nDay;
    const { balive } = this.giftOf(giftType);
    const tier = this.rowsOf(giftType)[0]?.rmbGift[0];
    this.renderBanner(view);
    view.imgTip0.visible = this.hasTip(1);
    view.imgTip1.visible = this.hasTip(2);
    view.listRwd.array = days.map((day) => ({ ...day, isSelected: day.index === marked }));
    view.imgDayBg.visible = !balive;
    // The number stops at the last row: with nDay 15 and 14 rows it reads 14.
    view.labDay.text = Math.min(info.nDay + 1, days.length);
    view.btnBuy.disabled = balive || !tier;
    if (tier) Object.assign(RechargeCoinIcon.of(view.btnBuy), { hasGet: balive, giftID: tier });
  }

  override afterClose(): void {
    HalfMonthBuyGiftPanel.getMe().closeMe();
    HalfMonthSelRwdPanel.getMe().closeMe();
  }

  refreshDayData(day: HalfMonthDay): void {
    this.tapped = day.index;
    this.redraw();
    // A day with a choice opens its panel even while it can't be claimed; confirming is disabled
    // there.
    if (day.tpl.rwdType === CHOICE) HalfMonthSelRwdPanel.getMe().openPanel(day.tpl);
    else if (day.canGet && !day.hasGet) this.claim(day.tpl);
    else SItemTips.showTips(day.tpl.rwd[0]);
  }

  // ---- what it sends ----

  claim({ giftType: gifttype, index: day }: HalfMonthTpl, chosen?: TableItem): void {
    // The day sent is the row's own index, not its place in the list. Without a choice both item
    // fields are undefined.
    this.request(HalfMonthCmd.REQ_GET_PRIZE, { gifttype, day, itemid: chosen?.dwBaseId, itemcount: chosen?.dwCount });
  }
}
