import { clock } from '#engine';
import { SkModel } from '#gamePlay/proxys/avatarImpl/animation/SkModel';

/** A figure that is looked at outside of battles, and so not at their speed. */
export class SkEditorModel extends SkModel {
  constructor(resID: string) {
    super();
    this.clock = clock;
    this.resID = resID;
  }
}
