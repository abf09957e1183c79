import { SkillAct } from './SkillAct.ts';

/** The caster walks up to a rank or a lane, and strikes all in it at once. */
export class SkMultiMeleeAct extends SkillAct {
  protected override dispatchSkill(announced: number): void {
    const walked = this.dispatchProc((start) => this.checkMoveTo(start, this.hits.getAoeAimTarget()), [announced]);
    const cast = this.dispatchProc((start) => this.castSkill(start), [walked]);
    this.dispatchEnd([this.dispatchProc((start) => this.hits.hitSkill(start), [cast])], [cast]);
  }
}
