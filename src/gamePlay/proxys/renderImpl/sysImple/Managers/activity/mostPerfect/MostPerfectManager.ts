/*
 * Offers a pack whose slots come from the activity's info and whose candidates come from the
 * table. A slot opens the selection panel, which sends the choice; the reply only brings a message
 * here, and the slots are read from the info again at the next redraw. Buying needs purchases
 * left, filled slots and no choice still being saved.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { zhizhendingzhiUI } from '#ui/zhizhendingzhiUI';
import { FunID } from '../../funcOpen/FunID.ts';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { MostPerfectCmd } from './MostPerfectCmd.ts';
import { MostPerfectSelectPanel, type Slot } from './MostPerfectSelectPanel.ts';

const Text = { USED_UP: 690, CHOOSE_FIRST: 1977 } as const;

/** A pack whose contents the player chooses, slot by slot. It can be bought some times a day. */
export class MostPerfectManager extends ActivityImpl<zhizhendingzhiUI> {
  constructor(id: number = FunID.MOST_PERFECT) {
    super(zhizhendingzhiUI, id);
  }

  override initManager(): void {
    this.listen(MostPerfectCmd.RET_CUSTOM_PRIZE, ({ ret }) =>
      SendMsgTools.msgByOper(MostPerfectCmd.RET_CUSTOM_PRIZE, ret),
    );
  }

  /** The rows of the period have their candidates, in the same order. */
  private get slots(): Slot[] {
    // Paired by position, not by the slot's index field; a slot without a row gets no candidates.
    return (this.info.customize?.prize ?? []).map((slot, i) => ({ ...slot, candidates: this._tpls[i]?.rwd ?? [] }));
  }

  private get isFilled(): boolean {
    // An empty list counts as filled, but without customize there are no purchases left either,
    // and buyGift checks those first.
    return this.slots.every(({ itemid }) => itemid);
  }

  private get purchasesLeft(): number {
    return Math.max(0, this.info.customize?.dailybuy ?? 0);
  }

  private get tier(): number {
    return this._tpls[0]?.rmbGift[0] ?? 0;
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override initPanel(): void {
    this.view.btnBuy.on('tap', this, this.buyGift);
  }

  override renderPanel(): void {
    const { view, purchasesLeft, tier } = this;
    this.renderBanner(view);
    view.listRwd.array = this.slots;
    view.labCnt.text = `${purchasesLeft}次`;
    view.btnBuy.disabled = !purchasesLeft || !tier;
    // Grey but not disabled while a slot is empty, so that a tap can still tell the player to
    // choose first.
    view.btnBuy.gray = view.btnBuy.disabled || !this.isFilled;
    if (tier) RechargeCoinIcon.of(view.btnBuy).giftID = tier;
  }

  private buyGift(): void {
    // Until the save is through, the pack would be bought with the former choice.
    if (MostPerfectSelectPanel.getMe().isSaving) return;
    if (!this.purchasesLeft) SendMsgTools.msgByID(Text.USED_UP);
    else if (!this.isFilled) SendMsgTools.msgByID(Text.CHOOSE_FIRST);
    else EconomySrv.rechargeGoods(this.tier);
  }
}
