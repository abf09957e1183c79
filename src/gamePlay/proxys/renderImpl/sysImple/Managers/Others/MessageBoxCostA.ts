import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guildtishiUI } from '#ui/guildtishiUI';
import { CoinType } from '../shop/CoinType.ts';
import { mayAsk, onAgreed } from './onAgreed.ts';
import { TipsBase } from './TipsBase.ts';

interface Price {
  /** Which question it is. One that he wants to hear no more is answered by itself until the next login, or a higher price. */
  about: number;
  /** Rich text. */
  desc: string;
  costType: number;
  costNum: number;
  /** What stands on the button. */
  confirm: string;
  tipDesc?: string;
  fun(): void;
}

/** Asks before something is paid for with a currency. */
export class MessageBoxCostA extends TipsBase<guildtishiUI, Price> {
  /** What he has last agreed to pay unasked, by the question. */
  private readonly settled = new Map<number, number>();

  constructor() {
    super(guildtishiUI, { forToday: true });
  }

  override open(price: Price): void {
    if (price.costNum <= (this.settled.get(price.about) ?? -1)) price.fun();
    else super.open(price);
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { btnConfirm, btnCancel, checkTips } = this.view;
    btnCancel.on('tap', this, this.closeMe);
    onAgreed(btnConfirm, this, () => {
      this.closeMe();
      if (checkTips.selected) this.settled.set(this._info.about, this._info.costNum);
      this._info.fun();
    });
  }

  override renderInfo(): void {
    const { htmlDesc, imgItem, labItem, labTips, btnConfirm, checkTips } = this.view;
    const { desc, costType, costNum, confirm, tipDesc = '' } = this._info;
    htmlDesc.html = desc;
    imgItem.resID = CoinType.getCoinResId(costType);
    labItem.text = StrTools.getCurrencyStr(costNum);
    btnConfirm.label = confirm;
    checkTips.selected = false;
    labTips.text = tipDesc;
    labTips.visible = tipDesc !== '';
  }
}
