/*
 * Edits a set of order ids in groups of equal reward. Opening fills the set from the order
 * manager, taps on the cells change it through toggle, and only the confirming button sends it.
 */
import { Takeawayfood3UI } from '#ui/Takeawayfood3UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { OrderCmd } from './OrderCmd.ts';
import { OrderTpl } from './OrderTpl.ts';
import { byReward } from './orderRules.ts';

/** The choice of the rewards whose orders a refresh accepts by itself. */
export class OrderSetPanel extends ManagerBase<Takeawayfood3UI> {
  private groups: OrderTpl[][] = [];
  private chosen = new Set<number>();

  constructor() {
    super(Takeawayfood3UI, { standsAlone: true, free: true });
  }

  override initPanel(): void {
    const { btnSure, btnCancel } = this.view;
    this.groups = byReward(OrderTpl.all);
    btnCancel.on('tap', this, this.closeMe);
    btnSure.on('tap', this, () => this.request(OrderCmd.REQ_AUTO_IDS, { id: [...this.chosen] }, OrderCmd.RET_ERROR));
  }

  override preOpen(): void {
    // A copy, so that cancelling leaves the manager's ids as they were.
    this.chosen = new Set(SysRef.orderManager.ids);
  }

  override draw(): void {
    this.view.listBest.array = this.groups.map((kinds) => ({ kinds, isChosen: this.has(kinds) }));
  }

  override afterClose(): void {
    const board = SysRef.orderManager;
    // Without a choice here, or without ids on the board, there is nothing to accept by itself.
    if (!this.chosen.size || !board.ids.length) board.stopAccepting();
  }

  toggle(kinds: readonly OrderTpl[]): void {
    // Settled before the loop, since has would change its answer midway. If only id 1 of the group
    // 1, 2 is chosen, the group counts as chosen and a tap removes both.
    const leaves = this.has(kinds);
    for (const { id } of kinds) {
      if (leaves) this.chosen.delete(id);
      else this.chosen.add(id);
    }
    this.redraw();
  }

  private has(kinds: readonly OrderTpl[]): boolean {
    return kinds.some(({ id }) => this.chosen.has(id));
  }
}
