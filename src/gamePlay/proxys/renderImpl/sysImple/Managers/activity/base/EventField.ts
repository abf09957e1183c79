import { CardFormatType } from '../../card/format/CardFormatType.ts';
import { CombatFieldBase } from '../../combat/CombatFieldBase.ts';
import type { ActivityImpl } from './ActivityImpl.ts';

/** Where the battles of an event are fought. The event's windows make way for them, and come back afterwards. */
export abstract class EventField extends CombatFieldBase {
  override endOpenPanel = { openMe: () => this.event?.comeBack() };

  protected abstract get event(): ActivityImpl | undefined;

  protected override handleChlgStart(): void {
    this.makeWay();
  }

  override openByCombating(): boolean {
    if (this.combating) this.makeWay();
    return super.openByCombating();
  }

  protected makeWay(): void {
    CardFormatType.getFormatMain()?.closeMe();
    this.event?.closeMe();
    this.event?.Master?.closeMe();
  }
}
