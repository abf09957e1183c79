/*
 * Draws one slot and opens the selection panel from either of its buttons.
 */
import { MostPerfectItemBoxUI } from '#ui/cells/MostPerfectItemBoxUI';
import { MostPerfectSelectPanel, type Slot } from './MostPerfectSelectPanel.ts';

/** A slot of the custom prize: empty, chosen, or fixed. */
export class MostPerfectItemBox extends MostPerfectItemBoxUI<Slot> {
  override onAwake(): void {
    for (const button of [this.add, this.change]) {
      // The slot is read at the tap, since a cell may have been given other data by then.
      button.on('tap', this, () => MostPerfectSelectPanel.getMe().openPanel(this.dataSource!));
    }
  }

  protected override showData({ itemid, count, islock }: Slot): void {
    // An itemid of 0 means nothing is chosen; a locked slot gets neither button.
    this.add.visible = !islock && !itemid;
    this.change.visible = !islock && itemid !== 0;
    this.ctn.visible = itemid !== 0;
    if (itemid) this.ctn.dataSource = { dwBaseId: itemid, dwCount: count };
  }
}
