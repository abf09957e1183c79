/*
 * Lets the player pick one item of a pool and hands its index to a callback. A tap on the list
 * only stores the index and redraws; the callback runs when the button is tapped.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { TableItem } from '#game/resource/pattern/itemLists';
import { zhuanpan2UI } from '#ui/zhuanpan2UI';
import { ManagerBase } from '../ManagerBase.ts';

/** Where the prize of a wheel's first slot is chosen. Whoever opens it closes it. */
export class ChooseRwdPanel extends ManagerBase<zhuanpan2UI> {
  private pool: readonly TableItem[] = [];
  /**
   * An index in `pool`, or -1 for none.
   */
  private chosen = -1;
  private choose?: (index: number) => void;

  constructor() {
    super(zhuanpan2UI, { free: true });
  }

  showMe(pool: readonly TableItem[], choose: (index: number) => void, currentId: number): void {
    this.pool = pool;
    this.choose = choose;
    // If the current prize isn't in the pool this gives -1, for which `draw` finds no item, so it
    // disables the button and empties the description.
    this.chosen = pool.findIndex(({ dwBaseId }) => dwBaseId === currentId);
    this.openMe();
  }

  override initPanel(): void {
    const { listRwd, btnSure } = this.view;
    listRwd.selectHandler = (index) => {
      this.chosen = index;
      this.redraw();
    };
    btnSure.on('tap', this, () => this.choose?.(this.chosen));
  }

  override draw(): void {
    const { listRwd, htmlDesc, btnSure } = this.view;
    const item = this.pool[this.chosen];
    listRwd.array = this.pool.map((one) => ({ ctn: one, labName: one.baseInfo.name }));
    listRwd.selectedIndex = this.chosen;
    btnSure.disabled = !item;
    htmlDesc.html = item ? StrTools.formatHTML(item.baseInfo.desc) : '';
  }
}
