/*
 * Shows what a skin gives now and at its next level, and requests that level. The level itself is
 * read from fashionManager at each draw and each tap, so nothing is stored here that could go
 * stale.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { shizhuangshengjiUI } from '#ui/shizhuangshengjiUI';
import { SysRef } from '../../SysRef.ts';
import { riseRows } from '../attr/riseRows.ts';
import { itemOf } from '../card/backItems.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { tellShortage } from '../shop/money.ts';
import { skinLevels, skinRow } from './fashionRules.ts';

/** Where a skin, whose id is `sign`, gets its next level. */
export class FashionUpgrades extends TipsBase<shizhuangshengjiUI, { sign: number }> {
  constructor() {
    super(shizhuangshengjiUI);
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, CardCmd.RET_UP_FASHION], this.redraw);
  }

  override initPanel(): void {
    this.view.btnGet.on('tap', this, () => {
      const { sign } = this._info;
      // The level serves as the index of the next row, since rows start at level 1.
      const next = skinLevels(sign)[SysRef.fashionManager.levelOf(sign)];
      if (next && tellShortage(next.costItems)) return;
      this.request(CardCmd.REQ_UP_FASHION, { fashionid: sign }, CardCmd.RET_UP_FASHION);
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { id, name, itemID } = skinRow(this._info.sign)!;
    // The name in the level table wins over that of the skin's own row, which serves when the skin
    // has no levels.
    view.labName.text = skinLevels(id)[0]?.name ?? name;
    view.imgIcon.dataSource = itemOf(itemID, 1, { showCount: false });
    view.labMaxLevel.text = skinLevels(id).length;
  }

  override draw(): void {
    const { view } = this;
    const { sign } = this._info;
    const level = SysRef.fashionManager.levelOf(sign);
    // At level 0 there is no current row and next is the first; at the highest level next is
    // undefined, which switches the view to boxMax.
    const { [level - 1]: now, [level]: next } = skinLevels(sign);
    view.labNowLevel.text = level;
    view.labNextLevel.text = level + 1;
    view.listAttr.array = riseRows(now?.attr ?? [], next?.attr ?? '已满级');
    view.listItems.array = next?.costItems ?? [];
    view.imgNextArrow.visible = view.labNextLevel.visible = view.boxItems.visible = next !== undefined;
    view.boxMax.visible = !next;
    view.imgTip.visible = SysRef.fashionManager.getUpgradesTip(sign);
  }
}
