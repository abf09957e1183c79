import { maoxianrenwuUI } from '#ui/maoxianrenwuUI';
import { GameAction } from '../../Others/GameAction.ts';
import type { Goal } from '../activityRules.ts';
import { isSetOn } from '../activityRules.ts';
import type { ActivityImpl } from '../base/ActivityImpl.ts';
import { EventWindow } from '../base/EventWindow.ts';

/** The `subType` of tasks, in every event that uses this window. */
const TASK = 2;

/** The tasks of an event that are set today. */
const tasksOf = (event: ActivityImpl): Goal[] =>
  event.goals(event.rowsOf(TASK).filter((row) => isSetOn(row, event.nDay)));

export const hasTaskToClaim = (event: ActivityImpl): boolean => tasksOf(event).some(({ canGet }) => canGet);

/** The tasks of the board, of the faction match and of the crusades. */
export class AdventureTaskManager extends EventWindow<maoxianrenwuUI, ActivityImpl> {
  constructor() {
    super(maoxianrenwuUI);
  }

  showFor(event: ActivityImpl): void {
    this.show(event);
  }

  /** The record of an event has changed. */
  follow(event: ActivityImpl): void {
    if (event === this.shown) this.redraw();
  }

  override draw(): void {
    this.view.listTask.array = tasksOf(this.shown).map((goal) => ({
      ...goal,
      leave: () => GameAction.workFor(goal.way, this),
    }));
  }
}
