import { clock } from '#engine';
import { OrderSetPanelBoxUI } from '#gamePlay/ui/generated/cells/OrderSetPanelBoxUI';
import { ItemTips } from '../tips/ItemTips.ts';
import { OrderSetPanel } from './OrderSetPanel.ts';
import type { OrderTpl } from './OrderTpl.ts';

const HOLD = 1000;

interface Choice {
  kinds: readonly OrderTpl[];
  isChosen: boolean;
}

/** A reward to choose. Holding it tells what it is. */
export class OrderSetPanelBox extends OrderSetPanelBoxUI<Choice> {
  private wasHeld = false;

  override onAwake(): void {
    this.on('press', this, () => {
      this.wasHeld = false;
      clock.once(HOLD, this, this.explain);
    });
    for (const event of ['release', 'out', 'undisplay'] as const) this.on(event, this, () => clock.cancelAll(this));
    this.on('tap', this, () => this.wasHeld || OrderSetPanel.getMe().toggle(this.dataSource!.kinds));
  }

  private get reward() {
    return this.dataSource!.kinds[0]!.rwds[0]!;
  }

  protected override showData({ isChosen }: Choice): void {
    this.boxItem.dataSource = this.reward;
    this.labName.text = this.reward.baseInfo?.name ?? '';
    this.select.visible = isChosen;
  }

  private explain(): void {
    this.wasHeld = true;
    ItemTips.getMe().openId(this.reward.dwBaseId);
  }
}
