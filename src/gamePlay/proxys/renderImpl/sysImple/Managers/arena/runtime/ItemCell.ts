import type { RawItem } from '#game/resource/pattern/readItemTemplate';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { ItemCellUI } from '#ui/cells/ItemCellUI';

/** An item, or the pair of an item and its count. */
export type Reward = ((RawItem & { dwCount?: number }) | { type: number; value: number }) & { got?: boolean };

/** A reward in a list, of any size. */
export class ItemCell extends ItemCellUI<Reward> {
  protected override showData(reward: Reward): void {
    this.boxItem.dataSource = 'dwBaseId' in reward ? reward : ItemTool.splitAsItem(`${reward.type}_${reward.value}`);
    this.imgGot.visible = Boolean(reward.got);
  }
}
