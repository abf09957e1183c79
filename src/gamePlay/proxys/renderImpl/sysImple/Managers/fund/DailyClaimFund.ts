/*
 * Draws the page of a fund that pays by the day, for two funds that differ in type and help text.
 * Each draw fills the rewards, starts the two countdowns from the player's day in the fund, and
 * shows either the offer or the claim box. Buying also depends on the month card, so news of that
 * card redraws the page as well. The countdowns run until the page closes.
 */
import type { stSingleFundInfo } from '#game/kyr/netconnection/command';
import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import type { ColorfulLab } from '#game/kyr/render/sysTools/comp/ColorfulLab';
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { jijin1UI } from '#ui/jijin1UI';
import { SysRef } from '../../SysRef.ts';
import { Countdown } from '../activity/base/Countdown.ts';
import { LARGE_CARD, MonCardCmd } from '../monCard/MonCardCmd.ts';
import { FundBaseManager } from './FundBaseManager.ts';
import { FUND_DAYS, FundType } from './FundCmd.ts';
import { FundMainManager } from './FundMainManager.ts';
import type { FundTpl } from './FundTpl.ts';
import { DAILY_FUNDS, isDiscounted, isDue } from './fundRules.ts';

const Text = { GO: 21, YUAN: 1055, ACTIVE: 1077, USUAL_PRICE: 1298, ACTIVATE: 1299 };

/**
 * At zero or below the label is emptied. Its state is true from one full hour upwards and false in
 * the last hour.
 */
function showTime(label: ColorfulLab, ms: number): void {
  label.text = ms > 0 ? TimerServer.getDownStrBySec2(ms) : '';
  label.state = ms >= HOUR * 1000;
}

/** A fund that pays for each of its days, also for those before it was bought. It takes the large month card. */
abstract class DailyClaimFund extends FundBaseManager<jijin1UI> {
  private readonly untilEnd = new Countdown((ms) => showTime(this.view.labEndTime, ms));
  private readonly untilFullPrice = new Countdown((ms) => showTime(this.view.labTime, ms));

  constructor(type: number, help: number) {
    super(jijin1UI, type, help);
  }

  /**
   * The inherited part must run too: it adds the page, listens for the fund's record and watches
   * the red dot.
   */
  override initManager(): void {
    super.initManager();
    this.listen(MonCardCmd.INFO, this.redraw);
  }

  override initPanel(): void {
    super.initPanel();
    this.view.btnAct.on('tap', this, () => SysRef.openMe('monCard'));
    // No row is named here, unlike in the funds that are claimed row by row.
    this.view.btnAutoGet.on('tap', this, () => FundMainManager.getFundReward(this.type));
  }

  protected override renderPanel(info: stSingleFundInfo, rows: readonly FundTpl[]): void {
    const { view } = this;
    const first = rows[0]!;
    const isBought = info.buyTime !== 0;
    const hasDue = rows.some((row) => isDue(info, row));
    // Gives the midnight that ends the given day of the fund, counted from today's progressDay. On
    // day 3, day 7 is four days off, so the result is the start of the fifth day from today.
    const endOfDay = (day: number) => startOf(dayOf(serverTime()) + 1 + day - info.progressDay);
    view.imgTop.skin = first.resBg ? getFullResUrl('uiAtlasClip', 'jijin', first.resBg) : '';
    view.labTitle.text = DAILY_FUNDS[this.type]!;
    view.labKey1.text = String(first.key1);
    view.listRwd.array = rows.map((tpl) => ({ tpl, info }));
    this.untilEnd.start(endOfDay(this.getGpV(FUND_DAYS)));

    view.boxNormal.visible = !isBought && isDiscounted(info, first);
    view.orig.text = `${StrTools.toStr(Text.USUAL_PRICE)}${first.orPirce}${StrTools.toStr(Text.YUAN)}`;
    // Reads the visibility set just above, so it has to come after it. Without a discount on show
    // the countdown gets 0.
    this.untilFullPrice.start(view.boxNormal.visible ? endOfDay(first.pirceDay) : 0);

    view.boxClaim.visible = isBought;
    view.btnAutoGet.disabled = !hasDue;
    view.imgTips.visible = hasDue;
    // Days since the last entry in progress: on day 5 with 3 as the last entry it shows 2, and
    // with no entry all 5.
    view.txtHasGet.text = `${info.progressDay - (info.progress.at(-1) ?? 0)}天`;
    view.boxMonCard.visible = !isBought;
    this.showMonthCard();
  }

  private showMonthCard(): void {
    const { btnBuy, btnAct, labAct } = this.view;
    const isActive = SysRef.monCard.getMonCardActByType(LARGE_CARD);
    // Can only disable, never enable: the price was put on the button before renderPanel ran, and
    // a button disabled by then must stay so even with an active card.
    btnBuy.disabled ||= !isActive;
    btnAct.mouseEnabled = !isActive;
    labAct.state = isActive;
    this.view.imgUnderline.gray = isActive;
    labAct.text = isActive
      ? StrTools.toStr(Text.ACTIVE)
      : `${StrTools.toStr(Text.GO)}${StrTools.toStr(Text.ACTIVATE)}> >`;
  }

  /**
   * Both countdowns write to labels of this view, so they end with it; the next draw starts them
   * again.
   */
  override afterClose(): void {
    this.untilEnd.stop();
    this.untilFullPrice.stop();
  }
}

export class FundIndulgenceManager extends DailyClaimFund {
  constructor() {
    super(FundType.INDULGENCE, 1238);
  }
}

export class FundLuxuryManager extends DailyClaimFund {
  constructor() {
    super(FundType.LUXURY, 1239);
  }
}
