/*
 * Sells the lifetime card and hands out its daily reward from one button, whose effect depends on
 * the last card info. That info is undefined until the server sends it, and each new one refreshes
 * the panel. A claim changes nothing here by itself; the button moves to its taken state with the
 * next info.
 */
import type { pbLifeTimeCardInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { splitAsItems } from '#game/resource/pattern/itemLists';
import { fuli2UI } from '#ui/fuli2UI';
import { SysRef } from '../../SysRef.ts';
import type { ActFrameManager } from '../activity/base/ActFrameManager.ts';
import { StandingOffer } from '../activity/base/StandingOffer.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../recharge/RechargeCoinIcon.ts';
import { packOf } from '../recharge/tiers.ts';
import { RDType } from '../redDot/RDType.ts';
import { ForeverCmd, LIFETIME_CARD } from './ForeverCmd.ts';

const TAKEN_TODAY = 1288;

/** The lifetime card: it is bought once, and pays every day from then on. */
export class ForeverCardPanel extends StandingOffer<fuli2UI> {
  private card?: pbLifeTimeCardInfo;

  constructor(frame: ActFrameManager) {
    super(fuli2UI, FunID.FOREVERCARD, frame, { funcId: FunID.FOREVERCARD });
  }

  override initManager(): void {
    this.listen(ForeverCmd.CARD_INFO, (card) => {
      this.card = card;
      this.refresh();
    });
  }

  protected override get isOffered(): boolean {
    return true;
  }

  override get rdType(): readonly number[] {
    return [RDType.FOREVERCARD];
  }

  override checkTip(): boolean {
    // Without info or without a purchase there is no dot, and a reward taken today removes it too.
    return Boolean(this.card?.isbuy && !this.card.isdayget) && SysRef.funcopenManager.sysAvailable(FunID.FOREVERCARD);
  }

  override initPanel(): void {
    const { listRwd, btnRwd } = this.view;
    listRwd.array = splitAsItems(this.getGpS(LIFETIME_CARD));
    btnRwd.on('tap', this, () => {
      // The purchase is checked first because isdayget only matters for an owner. A claim goes out
      // only when the card is bought and today's reward is still there.
      if (!this.card?.isbuy) EconomySrv.rechargeGoods(this.getGpV(LIFETIME_CARD));
      else if (this.card.isdayget) SendMsgTools.msgByID(TAKEN_TODAY);
      else this.request(ForeverCmd.CARD_CLAIM, {}, ForeverCmd.CARD_INFO);
    });
  }

  override renderPanel(): void {
    const { listItem, btnRwd, labDay, imgTip } = this.view;
    const { isbuy, isdayget, daycount } = this.card ?? {};
    const bought = packOf(this.getGpV(LIFETIME_CARD))?.rwd ?? [];
    listItem.array = bought.map((item) => ({ ...item, hasGet: Boolean(isbuy) }));
    const price = RechargeCoinIcon.of(btnRwd);
    price.hasGet = Boolean(isdayget);
    price.giftID = this.getGpV(LIFETIME_CARD);
    if (isbuy) price.getState = true;
    // Only missing info disables the button. After today's claim it is merely gray, so that a tap
    // still reaches the handler and its message.
    btnRwd.disabled = !this.card;
    btnRwd.gray = !this.card || Boolean(isdayget);
    imgTip.visible = this.checkTip();
    labDay.text = daycount ? `已累计${daycount}天` : '';
  }
}
