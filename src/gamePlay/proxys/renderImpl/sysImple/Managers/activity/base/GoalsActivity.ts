import type { Label, List, RichText, View } from '#engine';
import { EventGoalsUI } from '#ui/EventGoalsUI';
import type { ViewClass } from '../../../UIApe.ts';
import { RDType } from '../../redDot/RDType.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { ActFrameManager } from './ActFrameManager.ts';
import { ActivityImpl } from './ActivityImpl.ts';

/** A view with an `<EventBanner/>` and a list of `<ActGoalCell/>`. */
type GoalsView = View & { labTitle: Label; htmlDesc: RichText; listRwd: Pick<List, 'array' | 'scrollTo'> };

/**
 * The commonest kind of event, which is nothing but rows: a banner, and goals to claim. One that has more on its banner brings
 * a layout around `<EventGoals>`; one that counts in its own way overrides `goalOf`.
 */
export class GoalsActivity<Kind extends GoalsView = EventGoalsUI> extends ActivityImpl<Kind> {
  constructor(id: number, frame?: ActFrameManager, uiClass = EventGoalsUI as ViewClass as ViewClass<Kind>) {
    super(uiClass, id, frame);
  }

  /** Those of its rows that are goals. */
  protected get goalRows(): readonly ActivityDetailTpl[] {
    return this._tpls;
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.goalRows.some((row) => this.goalOf(row).canGet);
  }

  /** What can be claimed stands on top. */
  override preOpen(): void {
    this.view.listRwd.scrollTo(0);
  }

  override renderPanel(): void {
    this.renderBanner(this.view);
    this.view.listRwd.array = this.goals(this.goalRows);
  }
}
