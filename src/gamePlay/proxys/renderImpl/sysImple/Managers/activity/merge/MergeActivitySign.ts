import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { hefuqiandaoUI } from '#gamePlay/ui/generated/hefuqiandaoUI';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActivityCmd } from '../ActivityCmd.ts';
import { ActTool } from '../ActTool.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import type { CalendarDay } from '../base/GoddessItemBox.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const Text = { CLAIMED: 20, CLAIM: 457 };
const WEEK = 7;

type Day = CalendarDay<ActivityDetailTpl>;

/** The calendar of the merge: a reward for each day on which the player comes in, and a pack. */
export class MergeActivitySign extends ActivityImpl<hefuqiandaoUI> {
  /** The tabs. Their rows have the `subType` that follows. */
  static readonly SIGN_FREE = 0;
  static readonly SIGN_RECHARGE = 1;

  /** The day that was tapped; otherwise today is shown. */
  private tapped?: number;

  constructor(id: number, frame: ActFrameManager) {
    super(hefuqiandaoUI, id, frame);
  }

  // ---- what it knows ----

  private get daysSigned(): number {
    return Number(this.taskInfo.get(Math.max(...this.taskInfo.keys()))?.val2 ?? 0);
  }

  private daysOf(tab: number): Day[] {
    return this.rowsOf(tab + 1).map((tpl, index) => {
      const { val, hasGet } = this.goalOf(tpl);
      if (tab === MergeActivitySign.SIGN_FREE) return { tpl, index, man: this, canGet: val >= tpl.key1, hasGet };
      const [gift = 0] = tpl.rmbGift;
      const giftRwd = ActTool.getRechargeTpl(gift)?.rwd ?? [];
      return {
        tpl,
        index,
        man: this,
        giftRwd,
        canGet: this.daysSigned >= tpl.key1,
        hasGet: this.boughtOf(gift) > 0,
      };
    });
  }

  private get shownDay(): Day | undefined {
    return this.daysOf(this.view.tabType.selectedIndex)[this.tapped ?? this.daysSigned - 1];
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.daysOf(MergeActivitySign.SIGN_FREE).some(({ canGet, hasGet }) => canGet && !hasGet);
  }

  // ---- what it shows ----

  override initPanel(): void {
    this.view.tabType.on('change', this, this.onTabSelect);
    this.view.btnBuy.on('tap', this, this.reqGetRwd);
  }

  override preOpen(): void {
    this.tapped = undefined;
    this.view.tabType.selectedIndex = MergeActivitySign.SIGN_FREE;
  }

  private onTabSelect(): void {
    this.tapped = undefined;
    this.redraw();
  }

  refreshDayData({ index }: Day): void {
    this.tapped = index;
    this.redraw();
  }

  override renderPanel(): void {
    const { view, shownDay: shown } = this;
    const days = this.daysOf(view.tabType.selectedIndex);
    this.renderBanner(view);
    view.imgTip0.visible = this.checkTip();
    for (const [i, cell] of [
      view.item0,
      view.item1,
      view.item2,
      view.item3,
      view.item4,
      view.item5,
      view.item6,
    ].entries()) {
      const day = days.findLast(({ index }) => index % WEEK === i);
      cell.dataSource = day && { ...day, isSelected: day.index === shown?.index };
    }
    view.labDay.text = shown?.tpl.desc ?? '';
    view.listItem.array = shown?.giftRwd ?? shown?.tpl.rwd ?? [];
    // a pack whose day hasn't come is only gray, so that a tap can say why
    view.btnBuy.disabled = !shown || shown.hasGet || (!shown.canGet && !shown.giftRwd);
    view.btnBuy.gray = view.btnBuy.disabled || !shown?.canGet;
    const price = RechargeCoinIcon.of(view.btnBuy);
    price.hasGet = shown?.hasGet ?? false;
    if (shown?.giftRwd) price.giftID = shown.tpl.rmbGift[0]!;
    else price.show(StrTools.toStr(price.hasGet ? Text.CLAIMED : Text.CLAIM));
  }

  // ---- what it sends ----

  private reqGetRwd(): void {
    const day = this.shownDay;
    if (!day) return;
    if (!day.canGet) SendMsgTools.message('尚未达成可购买条件');
    else if (day.giftRwd) EconomySrv.rechargeGoods(day.tpl.rmbGift[0]!);
    else ActivityCmd.claim(day.tpl);
  }
}
