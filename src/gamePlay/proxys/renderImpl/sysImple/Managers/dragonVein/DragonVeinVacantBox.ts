/*
 * Fills a list cell with a mine's place, name and level, its pit and its yield, and opens the
 * detail panel when oper is tapped. The two show helpers of mineView do their drawing on the view
 * parts handed to them.
 */
import { DragonVeinVacantBoxUI } from '#ui/cells/DragonVeinVacantBoxUI';
import { DragonVeinDetailPanel } from './DragonVeinDetailPanel.ts';
import { placeOf } from './mineRules.ts';
import { type Mine, rowOf, showCollectView, showPit } from './mineView.ts';

/** A mine in a list. */
export class DragonVeinVacantBox extends DragonVeinVacantBoxUI<Mine> {
  override onAwake(): void {
    this.oper.on('tap', this, () => DragonVeinDetailPanel.getMe().open(this.dataSource!));
  }

  protected override showData(mine: Mine): void {
    const row = rowOf(mine);
    // Without a table row the title stays blank.
    this.labName.text = row ? `${placeOf(row)} ${row.name} Lv.${row.lev}` : '';
    showPit(mine, { hill: this.pic, rich: this.eff1, busy: this.eff2, addition: this.addition });
    showCollectView(mine, {
      rate: this.outputStr,
      time: this.time,
      cap: this.maxTime,
      bar: this.barVal,
      collected: this.cost1,
      plunder: this.cost2,
      ratio: this.plunder,
      icons: [this.outputIcon, this.icon1, this.icon2],
    });
  }
}
