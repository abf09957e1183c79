import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { CostItemUI } from '#ui/cells/CostItemUI';
import { itemOf } from '../../card/backItems.ts';
import { CoinType } from '../../shop/CoinType.ts';

/** An item and a number of it. With `isGain` the player gets them, so what he has of it doesn't matter. */
type Amount = AttrEntry & { isGain?: boolean };

/** An item with its name, and how many of it the player has of those that are needed. */
export class CostItem extends CostItemUI<Amount> {
  protected override showData({ type, value, isGain }: Amount): void {
    const item = itemOf(type, 1, { showCount: false });
    const held = CoinType.getItemNum(type);
    const [has, needs] = StrTools.inOneUnit(isGain ? 0 : held, value);
    this.boxIcon.dataSource = item;
    this.labName.text = item.baseInfo!.name;
    this.hasCnt.text = isGain ? '' : has;
    this.hasCnt.color = held < value ? '#d93c3c' : '#f4f4f4';
    this.needCnt.text = `${isGain ? '×' : '/'}${needs}`;
  }
}
