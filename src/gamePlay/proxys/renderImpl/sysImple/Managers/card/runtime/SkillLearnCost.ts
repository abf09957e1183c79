import type { Label } from '#engine';
import { type Reward, RwdItem } from '../../item/RwdItem.ts';

/** An item that learning a skill takes. Unlike a reward it says its count also when that is 1. */
export class SkillLearnCost extends RwdItem {
  protected override showData(cost: Reward): void {
    super.showData(cost);
    const count = cost.count ?? cost.dwCount ?? 0;
    const label = this.getChild<Label>('labCnt');
    if (!label) return;
    label.text = count;
    label.visible = count !== 0;
  }
}
