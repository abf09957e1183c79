/*
 * Lists the tributes held in the bag, lowest quality first, and sends the chosen one together with
 * the lattice the panel was opened for. That lattice's id is the panel's info: place sends it as
 * boxid, and a change of the bag renews the panel with the same id.
 */
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { bowuguan5UI } from '#ui/bowuguan5UI';
import { SysRef } from '../../../SysRef.ts';
import { mayAsk } from '../../Others/onAgreed.ts';
import { TipsBase } from '../../Others/TipsBase.ts';
import { Operate } from '../CollectionCmd.ts';
import { heldInBag, MUSEUM_PANEL } from '../museumPanels.ts';
import type { PrayTpl } from './PrayTpl.ts';
import { allTributes } from './prayRules.ts';

/** Picks the tribute for a lattice, which it is opened with. */
export class TributeBag extends TipsBase<bowuguan5UI, number> {
  constructor() {
    super(bowuguan5UI, MUSEUM_PANEL);
  }

  static heldTributes(): PrayTpl[] {
    return allTributes().filter(({ itemId }) => heldInBag(itemId) > 0);
  }

  override initManager(): void {
    // the tip of a tribute leads to where there are more
    this.listen(ItemCmd.UPDATE_BAG_ITEM, () => this.renew(this._info));
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    this.view.listTribute.renderHandler = (cell) => {
      // A cell can be rendered more than once, so its earlier listener goes first; otherwise one
      // tap would call place several times.
      cell.btnSelect.offAll(this);
      cell.btnSelect.on('tap', this, () => this.place(cell.dataSource!));
    };
  }

  override renderInfo(): void {
    const { listTribute, boxEmptyTip } = this.view;
    listTribute.array = TributeBag.heldTributes();
    boxEmptyTip.visible = !listTribute.array.length;
  }

  private place({ itemId }: PrayTpl): void {
    SysRef.collectionManager.operate(Operate.WISH, { boxid: this._info, itemid: itemId });
    this.closeMe();
  }
}
