/*
 * Lists the bag's items of the collection type, best quality first, and redraws whenever the bag
 * changes.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { bowuguan6UI } from '#ui/bowuguan6UI';
import { ManagerBase } from '../ManagerBase.ts';
import { MUSEUM_PANEL } from './museumPanels.ts';

/** The fragments of collectibles that lie in the bag. */
export class CotFragBag extends ManagerBase<bowuguan6UI> {
  constructor() {
    super(bowuguan6UI, { ...MUSEUM_PANEL, single: false });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
  }

  override initPanel(): void {
    this.view.imgTitle.skin = getFullResUrl('uiAtlasClip', 'bowuguan', 'title_spbb.png');
  }

  override draw(): void {
    const { listItem, boxEmptyTip } = this.view;
    // The values are copied into a new array, so the bag keeps its own order. Items without
    // baseInfo fail the filter, and the sort can therefore read their quality without a check.
    listItem.array = [...MyLogicData.data!.bag.items.values()]
      .filter(({ baseInfo }) => baseInfo?.type === ItemType.COLLECTION)
      .sort((a, b) => b.baseInfo!.quality - a.baseInfo!.quality);
    // The hint takes the place of an empty list.
    boxEmptyTip.visible = !listItem.array.length;
  }
}
