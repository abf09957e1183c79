/*
 * Lists what can be had of one buff type for the mine that is open. `openPanelByType` stores the
 * type before it opens the panel, because `draw` reads it to show one of three headings and to
 * fetch the rows. A change of the bag or of the wealth draws the same type anew.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { longmai8UI } from '#ui/longmai8UI';
import { ManagerBase } from '../../ManagerBase.ts';
import { DragonVeinBuffType } from '../DragonVeinCmd.ts';
import { DragonVeinData } from '../DragonVeinData.ts';
import { ATLAS } from '../mineView.ts';

/** The buffs of one `DragonVeinBuffType` that can be had for the mine that is open. */
export class DragonVeinBuffPanel extends ManagerBase<longmai8UI> {
  private type: number = DragonVeinBuffType.ASSIST;

  constructor() {
    super(longmai8UI, { atlas: ATLAS, free: true });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
  }

  openPanelByType(type: number): void {
    this.type = type;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return DragonVeinData.getMineTpl() !== undefined;
  }

  override afterOpen(): void {
    this.view.listBuff.scrollTo(0);
  }

  override draw(): void {
    const { view, type } = this;
    view.imgAssist.visible = view.labAssist.visible = type === DragonVeinBuffType.ASSIST;
    view.imgHeroBuff.visible = view.labHeroBuff.visible = type === DragonVeinBuffType.HERO;
    view.imgItemBuff.visible = view.labItemBuff.visible = type === DragonVeinBuffType.ITEM;
    // Additions have a getter of their own, while the other two types share one. The panel goes
    // into each row so that a cell can reach it.
    const rows =
      type === DragonVeinBuffType.ITEM ? DragonVeinData.getAdditions() : DragonVeinData.getDragonVeinBuffByType(type);
    view.listBuff.array = rows.map((row) => ({ row, panel: this }));
  }
}
