import { hefushangchengUI } from '#ui/hefushangchengUI';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { PacksActivity } from '../base/PacksActivity.ts';

/** The packs of the merge. It has no dot. */
export class MergeActivityShop extends PacksActivity<hefushangchengUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, hefushangchengUI);
  }

  override checkTip(): boolean {
    return false;
  }
}
