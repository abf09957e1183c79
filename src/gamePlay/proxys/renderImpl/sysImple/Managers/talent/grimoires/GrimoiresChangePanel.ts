/*
 * Lists the grimoires in the bag that fit one slot, beside the one worn there, and puts on the one
 * that is chosen. The info is the slot itself; each bag refresh builds it anew from the hero's
 * card, so itemObj shows what he wears by then. Candidates and request both go through the
 * grimoires manager.
 */
import { modianchuandaiUI } from '#ui/modianchuandaiUI';
import { SysRef } from '../../../SysRef.ts';
import { getCard } from '../../card/bagQueries.ts';
import { WearableTip } from '../../card/WearableTip.ts';
import { popIn } from '../../Others/popIn.ts';
import type { Grimoire, GrimoireSlot } from './Grimoire.ts';
import { GrimoiresCmd } from './GrimoiresCmd.ts';
import { GrimoiresTips } from './GrimoiresTips.ts';

/** Where the list begins: below what is worn, and without that. */
const LIST_TOP = { below: 244, alone: 64 };

/** What the bag has for one slot. */
export class GrimoiresChangePanel extends WearableTip<modianchuandaiUI, GrimoireSlot> {
  constructor() {
    super(modianchuandaiUI, { atlas: 'zhuangbei.json' });
  }

  override initManager(): void {
    this.follow(GrimoiresCmd.GRIMOIRES_BAG_REFRESH, ({ curCardOnlyId = 0, pos }) => {
      const card = getCard(curCardOnlyId);
      // Without the card there is no slot to show, and the result is undefined.
      return card && SysRef.grimoiresManager.slotsOf(card)[pos];
    });
  }

  override afterOpen(): void {
    super.afterOpen();
    popIn(this.view.listBook);
  }

  override renderInfo(): void {
    const { view } = this;
    const worn = this._info.itemObj;
    const books = SysRef.grimoiresManager.candidatesFor(this._info);
    // Quality comes before level: quality 5 at level 1 precedes quality 4 at level 9. Sorting in
    // place is fine because candidatesFor returns a new array.
    books.sort((a, b) => b.baseInfo!.quality - a.baseInfo!.quality || b.lv - a.lv);
    view.boxCurrent.visible = worn !== undefined;
    if (worn) view.boxWorn.dataSource = worn;
    view.listBook.top = worn ? LIST_TOP.below : LIST_TOP.alone;
    view.listBook.array = books.map((book) => ({ book, worn, use: () => this.use(book) }));
    view.boxEmptyTip.visible = !books.length;
  }

  private use(book: Grimoire): void {
    SysRef.grimoiresManager.wear(book, this._info);
    this.closeMe();
    // This panel may have been opened from that tip, which still shows the grimoire being
    // replaced.
    GrimoiresTips.getMe().closeMe();
  }
}
