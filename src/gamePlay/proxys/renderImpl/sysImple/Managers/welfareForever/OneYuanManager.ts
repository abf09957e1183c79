/*
 * Sells the gifts as one bundle and pairs each table row with its server state by position. Each
 * info replaces the whole list of states, and the panel, the red dot and the bundle's price tier
 * are derived from that list.
 */
import type { stYiYuanGiftSingle } from '#game/kyr/netconnection/command';
import { zhekoulibaoUI } from '#ui/zhekoulibaoUI';
import type { ActFrameManager } from '../activity/base/ActFrameManager.ts';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { showPrice } from '../recharge/RechargeCoinIcon.ts';
import { RDType } from '../redDot/RDType.ts';
import { ForeverCmd } from './ForeverCmd.ts';
import { OneYuanTpl } from './OneYuanTpl.ts';

const HELP = 2091;

/** Three gifts of a yuan each, sold together. Each pays an item a day for a week. */
export class OneYuanManager extends ActivityImpl<zhekoulibaoUI> {
  /** In the order of the rows. */
  private gifts: readonly stYiYuanGiftSingle[] = [];

  constructor(frame: ActFrameManager) {
    super(zhekoulibaoUI, FunID.ONEYUAN_GIFT, frame, { funcId: FunID.ONEYUAN_GIFT });
  }

  override initManager(): void {
    this.listen(ForeverCmd.ONE_YUAN_INFO, ({ giftpacks }) => {
      this.gifts = giftpacks;
      this.refresh();
    });
  }

  override get rdType(): readonly number[] {
    return [RDType.ONEYUAN_GIFT];
  }

  override checkTip(): boolean {
    return this.gifts.some(({ open, got }) => open && !got);
  }

  private get bundle(): number {
    // The tier is 0 until states have arrived, even though the table already has it.
    return this.gifts.length ? (OneYuanTpl.all.at(-1)?.paynum ?? 0) : 0;
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, () => EconomySrv.rechargeGoods(this.bundle));
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override renderPanel(): void {
    const { gifts, view } = this;
    // Cuts off the bundle's row, so that each remaining row meets the state at its own index; a
    // gift without a state is still drawn.
    view.listRwd.array = OneYuanTpl.all.slice(0, -1).map((tpl, at) => ({ tpl, state: gifts[at] }));
    // An empty list passes every, so the length check keeps the bundle from showing as bought
    // before the first info.
    showPrice(view.btnBuy, this.bundle, gifts.length > 0 && gifts.every(({ open }) => open));
  }

  getGift(index: number): void {
    this.request(ForeverCmd.ONE_YUAN_CLAIM, { index }, ForeverCmd.ONE_YUAN_INFO);
  }
}
