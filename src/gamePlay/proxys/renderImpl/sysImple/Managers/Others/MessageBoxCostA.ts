import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { guildtishiUI } from '#ui/guildtishiUI';
import { CoinType } from '../shop/CoinType.ts';
import { TipsBase } from './TipsBase.ts';

interface Price {
  /** Rich text. */
  desc: string;
  costType: number;
  costNum: number;
  /** What stands on the button. */
  confirm: string;
  tipDesc?: string;
  /** `ticked`: not to be asked again. */
  fun(ticked: boolean): void;
}

/** Asks before something is paid for with a currency. */
export class MessageBoxCostA extends TipsBase<guildtishiUI, Price> {
  constructor() {
    super(guildtishiUI);
  }

  override initPanel(): void {
    const { btnConfirm, btnCancel, checkTips } = this.view;
    btnCancel.on('tap', this, this.closeMe);
    btnConfirm.on('tap', this, () => {
      this.closeMe();
      this._info.fun(checkTips.selected);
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
