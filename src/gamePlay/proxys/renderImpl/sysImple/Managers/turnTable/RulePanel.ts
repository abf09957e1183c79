/*
 * Shows the chance of each prize of one wheel. `showPanel` stores the wheel before it opens the
 * window, because `draw` reads it.
 */
import { zhuanpan1UI } from '#ui/zhuanpan1UI';
import { ManagerBase } from '../ManagerBase.ts';
import { Wheel } from './TurnTableCmd.ts';
import { oddsRows } from './wheelRules.ts';

/** The odds of a wheel. */
export class RulePanel extends ManagerBase<zhuanpan1UI> {
  private type: number = Wheel.NORMAL;

  constructor() {
    super(zhuanpan1UI, { free: true });
  }

  showPanel(type: number): void {
    this.type = type;
    this.openMe();
  }

  override draw(): void {
    // The table counts in ten-thousandths: 1250 is shown as `12.50%`.
    this.view.listDesc.array = oddsRows(this.type).map(({ name, probability }) => ({
      name,
      probability: `${(probability / 100).toFixed(2)}%`,
    }));
  }
}
