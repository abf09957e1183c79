import { hefujiangliUI } from '#ui/hefujiangliUI';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { OneReward } from './OneReward.ts';

const MERGE_TIMER = 2;

/** The prize of the merge. The button in the city counts down to its end. */
export class MergeActivityPrize extends OneReward<hefujiangliUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(hefujiangliUI, id, frame);
  }

  override get endTimerType(): number {
    return MERGE_TIMER;
  }

  override renderPanel(): void {
    super.renderPanel();
    this.view.btnBuy.gray = !this.checkTip();
  }
}
