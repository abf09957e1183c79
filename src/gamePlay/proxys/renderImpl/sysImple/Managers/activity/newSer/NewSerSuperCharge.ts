import { kaifuhuodongzi2UI } from '#ui/kaifuhuodongzi2UI';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { GoalsActivity } from '../base/GoalsActivity.ts';

/** Rewards for what is paid during an event. Many frames have one, each under a number of its own. */
export class NewSerSuperCharge extends GoalsActivity<kaifuhuodongzi2UI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, kaifuhuodongzi2UI);
  }
}
