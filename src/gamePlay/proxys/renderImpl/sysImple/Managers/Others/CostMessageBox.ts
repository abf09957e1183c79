import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { zhaohuan7UI } from '#ui/zhaohuan7UI';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { mayAsk, onAgreed } from './onAgreed.ts';
import { TipsBase } from './TipsBase.ts';

interface Price {
  /** In the markup of the tables, as the second line, which may be left out. */
  desc: string;
  desc1?: string;
  /** The item that is the price, or else the currency. */
  icon?: number;
  coin?: number;
  num: number;
  isTips?: boolean;
  fun(): void;
}

/** Asks before something is paid for with an item or a currency. */
export class CostMessageBox extends TipsBase<zhaohuan7UI, Price> {
  constructor() {
    super(zhaohuan7UI, { forToday: true });
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { btnConfirm, btnCancel } = this.view;
    btnCancel.on('tap', this, this.closeMe);
    onAgreed(btnConfirm, this, () => {
      this.closeMe();
      this._info.fun();
    });
  }

  override renderInfo(): void {
    const { htmlDesc, htmlDesc1, imgItem, labItem, labTips } = this.view;
    const { desc, desc1 = '', icon = 0, coin = 0, num, isTips = false } = this._info;
    htmlDesc.html = StrTools.formatHTML(desc);
    htmlDesc1.html = StrTools.formatHTML(desc1);
    htmlDesc1.visible = desc1 !== '';
    const price = imgItem.getScript(CoinIcon)!;
    if (icon) price.itemID = icon;
    else price.coinType = coin;
    labItem.text = String(num);
    labTips.visible = isTips;
  }
}
