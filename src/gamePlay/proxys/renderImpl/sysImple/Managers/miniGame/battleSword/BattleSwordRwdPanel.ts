import { StageResult } from '../StageResult.ts';
import { following, type StageState, stageOf } from './stages.ts';

/** The result of a stage of the tower. A tap anywhere leads on. */
export class BattleSwordRwdPanel extends StageResult {
  protected won = false;
  protected hasNext = false;
  private onward?: () => void;

  /** `play` gets the stage that is due: the same after a loss, otherwise the following one, which needn't exist. */
  openPanel(state: StageState, play: (state: StageState) => void): void {
    this.won = Boolean(state.win);
    this.hasNext = stageOf(following(state)) !== undefined;
    this.onward = () => play(state.win ? following(state) : state);
    this.openMe();
  }

  override mouse_click(): void {
    this.closeMe();
    this.onward?.();
  }
}
