/*
 * Lists the attributes that a treasure gives when fully raised, adding the row of its highest
 * level to that of its highest star.
 */
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { zhuanshutipsUI } from '#ui/zhuanshutipsUI';
import { TipsBase } from '../Others/TipsBase.ts';
import type { JewelIndex } from './jewelRules.ts';

/** What a treasure gives at its last level and star. */
export class JewelAttrTips extends TipsBase<zhuanshutipsUI, JewelIndex> {
  constructor() {
    super(zhuanshutipsUI);
  }

  override renderInfo(): void {
    const { lev, star, maxLev, maxStar } = this._info;
    // The first row of the last star stands for that whole star.
    this.view.listAttr.array = AttrType.combineAttrs(lev[maxLev]!.attr, star[maxStar]![0]!.upStarAttr);
  }
}
