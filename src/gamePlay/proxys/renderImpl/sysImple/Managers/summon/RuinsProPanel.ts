import { bowuguan6UI } from '#ui/bowuguan6UI';
import { ManagerBase } from '../ManagerBase.ts';
import { percentOf, ratesOf } from './summonTables.ts';

/** The rates of a draw that brings things rather than heroes, as one list. */
export class RuinsProPanel extends ManagerBase<bowuguan6UI> {
  private type = -1;

  constructor() {
    super(bowuguan6UI, { atlas: 'bowuguan.json', free: true, single: false });
  }

  /** `type` is a `RateType`, or the one that an event names. */
  showPanel(type: number): void {
    this.type = type;
    this.openMe();
  }

  override draw(): void {
    const { listItem, boxEmptyTip } = this.view;
    const rates = [...ratesOf(this.type)].sort((a, b) => a.sort - b.sort);
    listItem.array = rates.map((rate) => ({
      item: { dwBaseId: rate.itemID, dwCount: rate.count },
      per: percentOf(rate).toFixed(2),
    }));
    listItem.scrollTo(0);
    boxEmptyTip.visible = !rates.length;
  }
}
