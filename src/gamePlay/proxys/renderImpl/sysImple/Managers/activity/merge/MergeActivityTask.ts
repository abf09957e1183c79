/*
 * Narrows the shared goal list to the tasks set for the current day and adds an intro button.
 */
import { hefurenwuUI } from '#ui/hefurenwuUI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { isSetOn } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { GoalsActivity } from '../base/GoalsActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

/** The day's tasks of the merge. */
export class MergeActivityTask extends GoalsActivity<hefurenwuUI> {
  constructor(id: number, frame: ActFrameManager) {
    super(id, frame, hefurenwuUI);
  }

  /**
   * Filters at each read, so the list follows nDay when the activity's info moves on to another
   * day.
   */
  protected override get goalRows(): readonly ActivityDetailTpl[] {
    return this._tpls.filter((row) => isSetOn(row, this.info.nDay));
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.actControlTpl.desc));
  }
}
