/*
 * Draws one step of the idle income and lets the player claim it from the current step.
 */
import { SpringAttrRwdCellUI } from '#ui/cells/SpringAttrRwdCellUI';
import { type BlessingStep, starOf } from './SpringAttrCell.ts';

interface IdleStep extends BlessingStep {
  per: number;
  hasIncome: boolean;
  claim(): void;
}

/** How many times over the idle income is claimed with so many stars. */
export class SpringAttrRwdCell extends SpringAttrRwdCellUI<IdleStep> {
  override onAwake(): void {
    // The tap is bound once, while the list may give the cell another row later, so the row is
    // read at the time of the tap.
    this.btnGet.on('tap', this, () => this.dataSource!.claim());
  }

  protected override showData(step: IdleStep): void {
    const { desc, isCurrent, per, hasIncome } = step;
    this.got.visible = this.btnGet.visible = isCurrent;
    // Gray is only a look: a tap still calls `claim`, which then says that there is nothing to
    // claim.
    this.btnGet.gray = !hasIncome;
    this.btnGet.label = `${per}倍领取`;
    this.per.text = isCurrent ? '' : `${per}倍领取`;
    this.star.skin = starOf(step);
    this.labStar.text = desc;
    this.labStar.color = isCurrent ? '#f4f4f4' : '#bebebe';
  }
}
