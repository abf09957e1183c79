import { ActionBase } from './ActionBase.ts';

/** A status that comes, goes or takes effect by itself. */
export class StatusAct extends ActionBase {
  override get isToggle(): boolean {
    return this.actInfo.isTrigger;
  }

  protected override procDetail(): void {
    this.dispatchEnd([this.dispatchProc((start) => start + this.battle.statuses.processBuff(this.actInfo, start))]);
  }
}
