import { ForeordinationBoxDetialUI } from '#ui/cells/ForeordinationBoxDetialUI';
import type { BondLevel } from './bondRules.ts';
import { describeLevel } from './bondTexts.ts';

type Shown = BondLevel & { active: boolean };

/** One level of a bond, shaded unless the bond is at it. */
export class ForeordinationBoxDetial extends ForeordinationBoxDetialUI<Shown> {
  protected override showData(level: Shown): void {
    describeLevel(this, level);
    this.imageshadow.visible = !level.active;
  }
}
