import { caizuanbuchongUI } from '#ui/caizuanbuchongUI';
import { SysRef } from '../../SysRef.ts';
import { mayAsk, onAgreed } from '../Others/onAgreed.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import type { ReChargeTpl } from './tpl/ReChargeTpl.ts';

interface Offer {
  /** Rich text. */
  desc: string;
  goods: ReChargeTpl;
  /** Offers to buy the pack after the top-up, ticked or not. */
  select?: boolean;
  /** `agreed`: the box was there, and ticked. */
  fun(agreed: boolean): void;
  /** However it is closed, if the box was there. */
  funClose(ticked: boolean): void;
}

/** Offers a top-up to somebody who is short of colour diamonds. */
export class MessageColorDiamond extends TipsBase<caizuanbuchongUI, Offer> {
  constructor() {
    super(caizuanbuchongUI);
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { btnBuy, btnOther, checkTips } = this.view;
    onAgreed(btnBuy, this, () => {
      this.closeMe();
      this._info.fun(checkTips.selected);
    });
    btnOther.on('tap', this, () => {
      this.closeMe();
      if (!SysRef.rechargeManager.isOpen) SysRef.openMe('rechargeManager');
    });
  }

  override renderInfo(): void {
    const { htmlDesc, imgGoods, labNum, btnBuy, boxCheck, checkTips } = this.view;
    const { desc, goods, select } = this._info;
    htmlDesc.html = desc;
    imgGoods.resID = String(goods.rechargeResID);
    labNum.text = String(goods.colorYB);
    btnBuy.label = `${goods.needMoney}元`;
    boxCheck.visible = select !== undefined;
    checkTips.selected = Boolean(select);
  }

  override afterClose(): void {
    if (this._info.select !== undefined) this._info.funClose(this.view.checkTips.selected);
  }
}
