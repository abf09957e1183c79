import { yunshi2UI } from '#ui/yunshi2UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { FateCmd } from './FateCmd.ts';
import { FatePage, FateTab } from './FatePage.ts';

/** The fates that nobody wears. */
export class FateBagManager extends FatePage<yunshi2UI> {
  /** What was in the bag when the player last left this page, or came into the game. The rest is marked as new. */
  private known?: ReadonlySet<number>;

  constructor() {
    super(yunshi2UI, FateTab.BAG);
  }

  override initManager(): void {
    this.listen([FateCmd.MSG_BAG_INFO, CardCmd.CARD_REFRESH, CardCmd.BAG_REFRESH], this.redraw);
    this.listen(FateCmd.MSG_BAG_INFO, ({ infos }) => {
      // what a hero has just taken off isn't new
      const old = infos.filter(({ onlyId }) => !this.known || SysRef.fateManager.is_equiped(onlyId));
      this.known = new Set([...(this.known ?? []), ...old.map(({ onlyId }) => onlyId)]);
    });
  }

  override afterClose(): void {
    this.known = new Set(SysRef.fateManager.Bag.keys());
  }

  override draw(): void {
    const { view } = this;
    const { list, maxsize } = SysRef.fateManager.BagInfo;
    view.listBag.array = list.map((entry) => ({ ...entry, isNew: !this.known?.has(entry.data.onlyId) }));
    view.boxEmptyTip.visible = !list.length;
    view.labSize.text = `${list.length}/${maxsize}`;
  }
}
