import { tishi3UI } from '#ui/tishi3UI';
import { SysRef } from '../../SysRef.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { tellShortage } from '../shop/money.ts';
import { VipPrivilegeType } from '../vip/VipPrivilegeType.ts';
import { DivineAct, DivineCmd } from './FateCmd.ts';

/** The rung to which luck leads, its price, and how often it was bought today. */
interface Luck {
  id: number;
  coin: number;
  price: number;
  cnt: number;
  /** He stands that high already. */
  isThere: boolean;
}

/** Offers to skip the lower diviners. It stays open until the server has agreed. */
export class DivineTipPanel extends TipsBase<tishi3UI, Luck> {
  constructor() {
    super(tishi3UI);
  }

  showPanel(luck: Luck): void {
    this.open(luck);
  }

  override initPanel(): void {
    this.view.btnCancle.on('tap', this, this.closeMe);
    this.view.btnConfirm.on('tap', this, this.buy);
  }

  private buy(): void {
    const { id, coin, price } = this._info;
    // what else stands in the way the server says
    if (!this.view.btnConfirm.gray && tellShortage([{ type: coin, value: price }])) return;
    this.request(DivineCmd.REQ_DIVINATE, { opttype: DivineAct.GET_LUCK, param: id }, DivineCmd.RET_DIVINATE);
  }

  override renderInfo(): void {
    const { labPrice, labCnt, btnConfirm } = this.view;
    const left = Math.max(0, SysRef.othersManager.getVIPTimeByType(VipPrivilegeType.FATE_BUY) - this._info.cnt);
    labPrice.text = this._info.price;
    labCnt.text = left;
    labCnt.color = left ? '#95b1a5' : '#db7777';
    btnConfirm.gray = this._info.isThere || !left;
  }
}
