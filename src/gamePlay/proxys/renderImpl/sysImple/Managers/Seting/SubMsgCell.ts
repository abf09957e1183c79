import { SubMsgCellUI } from '#ui/cells/SubMsgCellUI';
import type { Reminder } from './SubMsgManager.ts';

/** A kind of reminder. Only the host ticks its box, and only in the host can it be taken back. */
export class SubMsgCell extends SubMsgCellUI<Reminder> {
  override onAwake(): void {
    this.cSelected.on('tap', this, () => {
      const { agreed, ask } = this.dataSource!;
      this.cSelected.selected = agreed;
      if (!agreed) ask();
    });
  }

  protected override showData({ tpl, agreed }: Reminder): void {
    this.labTitle.text = tpl.title;
    this.cSelected.selected = agreed;
  }
}
