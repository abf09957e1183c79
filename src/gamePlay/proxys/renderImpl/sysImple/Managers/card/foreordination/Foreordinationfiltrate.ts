/*
 * Lets the player mark attributes and hands the marked ones to the bonds' window when he confirms.
 * The marks live in `chosen`, apart from the manager's own filter, until `ok` calls `filtrate`. An
 * empty set means no filter, which the first entry shows as its mark.
 */
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { suming1UI } from '#ui/suming1UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';

/** Which attributes the listed bonds are to raise. */
export class Foreordinationfiltrate extends ManagerBase<suming1UI> {
  private chosen = new Set<number>();

  constructor() {
    super(suming1UI, { free: true, single: false });
  }

  openPanel(types: readonly number[]): void {
    // A copy, so that marks which aren't confirmed leave the caller's list as it was.
    this.chosen = new Set(types);
    this.openMe();
  }

  override initPanel(): void {
    const { list, ok } = this.view;
    // `toggle` sets the index back to -1, which must not count as a choice.
    list.selectHandler = (index) => index >= 0 && this.toggle(index);
    ok.on('tap', this, () => {
      SysRef.foreordinationManager.filtrate([...this.chosen]);
      this.closeMe();
    });
  }

  override draw(): void {
    const attrs = SysRef.foreordinationManager.arrfile.map((type) => ({
      icon: getFullResUrl('icon', AttrType.getSimbolRes(type)),
      name: AttrType.toName(type),
      mark: this.chosen.has(type),
    }));
    this.view.list.array = [
      { icon: getFullResUrl('uiACBase', 'job-all.png'), name: '全部', mark: this.chosen.size === 0 },
      ...attrs,
    ];
  }

  /** The first entry stands for all. */
  private toggle(index: number): void {
    // Entries are shifted by one against `arrfile`: index 3 is `arrfile[2]`, and index 0 finds
    // nothing and clears the marks. This holds only while `draw` lists the attributes in the same
    // order.
    const type = SysRef.foreordinationManager.arrfile[index - 1];
    // `delete` tells whether the type was marked; if it wasn't, it is added.
    if (type === undefined) this.chosen.clear();
    else if (!this.chosen.delete(type)) this.chosen.add(type);
    // Deselects, so that the same entry can be chosen again.
    this.view.list.selectedIndex = -1;
    this.draw();
  }
}
