import type { Button, Image, Label, List, View } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActTool } from '../ActTool.ts';
import { claimRow } from '../sendActOperate.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { ActivityImpl } from './ActivityImpl.ts';
import type { CalendarDay } from './GoddessItemBox.ts';
import { SignRow } from './signRows.ts';

const Text = { CLAIMED: 20, CLAIM: 457 };

export type Day = CalendarDay<ActivityDetailTpl>;

/** The controls of a `<ChosenDay/>`. */
export interface ShowsDay extends View {
  labDay: Label;
  listItem: Pick<List, 'array'>;
  btnBuy: Button;
  imgTip0?: Image;
}

/** An event with a reward and a pack for each of its days. One day is chosen, and its button claims or buys. */
export abstract class SignCalendar<Kind extends ShowsDay> extends ActivityImpl<Kind> {
  /** The place of the day that was tapped. */
  protected tapped?: number;

  /** The day that the button is for. */
  protected abstract get shownDay(): Day | undefined;

  /** Whether the pack of a row can be bought today. */
  protected abstract isOnSale(row: ActivityDetailTpl): boolean;

  /** Whether the reward of a row has been earned. */
  protected isReached(row: ActivityDetailTpl): boolean {
    return this.goalOf(row).val >= row.key1;
  }

  /** Those that the server counts. */
  protected get rewardDays(): Day[] {
    return this.rowsOf(SignRow.LOGIN)
      .filter(({ subID }) => this.taskInfo.has(subID))
      .map((tpl, index) => ({ tpl, index, man: this, canGet: this.isReached(tpl), hasGet: this.goalOf(tpl).hasGet }));
  }

  protected get giftDays(): Day[] {
    return this.rowsOf(SignRow.GIFT).map((tpl, index) => {
      const [gift = 0] = tpl.rmbGift;
      const giftRwd = ActTool.getRechargeTpl(gift)?.rwd ?? [];
      return { tpl, index, man: this, giftRwd, canGet: this.isOnSale(tpl), hasGet: this.boughtOf(gift) > 0 };
    });
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.rewardDays.some(({ canGet, hasGet }) => canGet && !hasGet);
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, this.reqGetRwd);
  }

  refreshDayData({ index }: Day): void {
    this.tapped = index;
    this.redraw();
  }

  /** Shows the chosen day, with these words behind its name. */
  protected renderDay(suffix = ''): void {
    const { view, shownDay: shown } = this;
    if (view.imgTip0) view.imgTip0.visible = this.checkTip();
    view.labDay.text = shown ? shown.tpl.desc + suffix : '';
    view.listItem.array = shown?.giftRwd ?? shown?.tpl.rwd ?? [];
    // a pack whose day hasn't come is only gray, so that a tap can say why
    view.btnBuy.disabled = !shown || shown.hasGet || (!shown.canGet && !shown.giftRwd);
    view.btnBuy.gray = view.btnBuy.disabled || !shown?.canGet;
    const price = RechargeCoinIcon.of(view.btnBuy);
    price.hasGet = shown?.hasGet ?? false;
    if (shown?.giftRwd) price.giftID = shown.tpl.rmbGift[0]!;
    else price.show(StrTools.toStr(price.hasGet ? Text.CLAIMED : Text.CLAIM));
  }

  private reqGetRwd(): void {
    const day = this.shownDay;
    if (!day) return;
    if (!day.canGet) SendMsgTools.message('尚未达成可购买条件');
    else if (day.giftRwd) EconomySrv.rechargeGoods(day.tpl.rmbGift[0]!);
    else claimRow(day.tpl);
  }
}
