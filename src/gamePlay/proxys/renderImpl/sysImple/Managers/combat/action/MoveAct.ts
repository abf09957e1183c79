import { ActionBase } from './ActionBase.ts';

/** Units change their places, as a part of the action that has made them. */
export class MoveAct extends ActionBase {
  override get isToggle(): boolean {
    return true;
  }
}
