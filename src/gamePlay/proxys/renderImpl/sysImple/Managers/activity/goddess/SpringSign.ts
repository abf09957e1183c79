import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { dayOf, startOf } from '#game/kyr/render/sysTools/calendar';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { taqing1UI } from '#ui/taqing1UI';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { Countdown } from '../base/Countdown.ts';
import { type Day, SignCalendar } from '../base/SignCalendar.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const Text = { DISCOUNT: 532, BOUGHT: 1067 } as const;

/** The sign-in of a festival. A day's reward is for who comes in on that very day, and its pack is sold only then. */
export class SpringSign extends SignCalendar<taqing1UI> {
  private readonly untilMidnight = new Countdown((ms) => {
    this.view.labGiftTime.text = TimerServer.formatByMiniSec('[hh]:[mm]:[ss]', ms, true);
  });

  constructor(id: number, frame: ActFrameManager) {
    super(taqing1UI, id, frame);
  }

  // ---- what it knows ----

  /** Its task has a bit for each day. */
  protected override isReached(row: ActivityDetailTpl): boolean {
    return BitTools.getBit(this.goalOf(row).val, row.key1) === 1;
  }

  protected override isOnSale({ key1 }: ActivityDetailTpl): boolean {
    return this.info.nDay + 1 === key1;
  }

  protected override get shownDay(): Day | undefined {
    const days = this.rewardDays;
    const unclaimed = days.filter(({ hasGet }) => !hasGet);
    return days[this.tapped ?? -1] ?? unclaimed.find(({ canGet }) => canGet) ?? unclaimed[0] ?? days.at(-1);
  }

  private get todaysGift(): Day | undefined {
    return this.giftDays.find(({ canGet, giftRwd }) => canGet && giftRwd?.length);
  }

  /** A new day has its own reward to show. */
  override renderTpls(): void {
    super.renderTpls();
    this.tapped = undefined;
  }

  // ---- what it shows ----

  override initPanel(): void {
    super.initPanel();
    this.view.labPrice.on('tap', this, this.reqBuy);
    this.view.on('undisplay', this, () => this.untilMidnight.stop());
  }

  override afterOpen(): void {
    super.afterOpen();
    // the event began at a midnight of the server, which also takes the pack off the shelf
    this.untilMidnight.start(startOf(dayOf(this.info.version) + this.info.nDay + 1));
  }

  override renderPanel(): void {
    this.tapped = this.shownDay?.index;
    this.renderBanner(this.view);
    this.view.listRwd.array = this.rewardDays.map((day) => ({ ...day, isSelected: day.index === this.tapped }));
    this.renderDay('奖励');
    this.renderGift();
  }

  private renderGift(): void {
    const { view, todaysGift: gift } = this;
    view.boxGift.visible = gift !== undefined;
    if (!gift) return;
    view.imgCtn.dataSource = gift.giftRwd![0];
    view.imgGot.visible = view.labPrice.gray = gift.hasGet;
    view.labDiscount.text = StrTools.toStr(Text.DISCOUNT, [gift.tpl.key2]);
    const price = RechargeCoinIcon.of(view.labPrice);
    price.hasGet = gift.hasGet;
    price.giftID = gift.tpl.rmbGift[0]!;
  }

  private reqBuy(): void {
    const gift = this.todaysGift;
    if (gift?.hasGet) SendMsgTools.msgByID(Text.BOUGHT);
    else if (gift) EconomySrv.rechargeGoods(gift.tpl.rmbGift[0]!);
  }
}
