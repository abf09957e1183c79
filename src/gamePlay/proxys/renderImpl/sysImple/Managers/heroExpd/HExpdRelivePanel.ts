/*
 * Shows the heroes of the expedition and how many of the revival item the player owns, and asks
 * the expedition manager to use one. The item's id comes from a parameter, and the picture, the
 * count, the tips and the check before use all go by it.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yuanzheng2UI } from '#ui/yuanzheng2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { isDead } from '../card/format/admission.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellTooFew } from '../shop/money.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { ExpdParam, HeroExpdCmd } from './HeroExpdCmd.ts';

const WHAT_IT_DOES = 438;

/** Brings the fallen back anywhere, for an item. */
export class HExpdRelivePanel extends ManagerBase<yuanzheng2UI> {
  constructor() {
    super(yuanzheng2UI, { free: true });
  }

  override initManager(): void {
    // The first changes the count, the second may change the heroes; both are drawn together.
    this.listen([ItemCmd.UPDATE_BAG_ITEM, CardCmd.BAG_REFRESH], this.redraw);
  }

  private get item(): number {
    return this.getGpV(ExpdParam.REVIVE_ITEM);
  }

  override initPanel(): void {
    const { imgItem, btnGetItem, btnCancel, btnUse, htmlDesc } = this.view;
    imgItem.dataSource = { dwBaseId: this.item };
    htmlDesc.html = StrTools.formatHTMLById(WHAT_IT_DOES);
    btnGetItem.on('tap', this, () => ItemTips.getMe().openId(this.item));
    btnCancel.on('tap', this, () => this.closeMe());
    btnUse.on('tap', this, () => {
      // With a count of 0 no request goes out, and the player is told what he lacks.
      if (CoinType.getItemNum(this.item)) SysRef.heroExpdManager.act(HeroExpdCmd.REQ_USE_RELIVE_ITEM);
      else tellTooFew(this.item);
    });
  }

  override draw(): void {
    const { cardVec, disposeEff } = SysRef.heroExpdManager;
    this.view.labItemNum.text = CoinType.getItemNum(this.item);
    this.view.listHeros.array = cardVec;
    // Gray while `disposeEff` is set, and also when nobody in `cardVec` is dead, since the item
    // would then do nothing.
    this.view.btnUse.gray = disposeEff || !cardVec.some(isDead);
  }
}
