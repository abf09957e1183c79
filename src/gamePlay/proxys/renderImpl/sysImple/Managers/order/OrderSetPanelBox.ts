/*
 * Stands for one group of orders in OrderSetPanel, drawn by the first reward they share. The
 * handlers are set once and read the data at the moment of the tap or hold, so they follow
 * whatever group the cell has then.
 */
import { OrderSetPanelBoxUI } from '#ui/cells/OrderSetPanelBoxUI';
import { onTapOrHold } from '../Others/tapOrHold.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { OrderSetPanel } from './OrderSetPanel.ts';
import type { OrderTpl } from './OrderTpl.ts';

interface Choice {
  kinds: readonly OrderTpl[];
  isChosen: boolean;
}

/** A reward to choose. Holding it tells what it is. */
export class OrderSetPanelBox extends OrderSetPanelBoxUI<Choice> {
  override onAwake(): void {
    onTapOrHold(this, { tap: () => OrderSetPanel.getMe().toggle(this.dataSource!.kinds), hold: () => this.explain() });
  }

  /**
   * byReward groups kinds with equal rewards, so the first kind speaks for all. The group and its
   * reward list must not be empty.
   */
  private get reward() {
    return this.dataSource!.kinds[0]!.rwds[0]!;
  }

  protected override showData({ isChosen }: Choice): void {
    this.boxItem.dataSource = this.reward;
    this.labName.text = this.reward.baseInfo?.name ?? '';
    this.select.visible = isChosen;
  }

  private explain(): void {
    ItemTips.getMe().openId(this.reward.dwBaseId);
  }
}
