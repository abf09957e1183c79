import { ResolveEffType } from '../CombatConst.ts';
import { DmgType } from '../DmgType.ts';
import { SkillAct } from './SkillAct.ts';

/** The caster walks to each target in turn and strikes it. */
export class SkMeleeAct extends SkillAct {
  protected override dispatchSkill(announced: number): void {
    const { hits, battle, skillTpl } = this;
    /** The hits so far; what the last of them has waited for; the last blow. */
    let done = [announced];
    let cause = done;
    let struck: number[] | undefined;
    for (const [index, { target }] of hits.entries.entries()) {
      const direct = DmgType.isDirect(target.damagemask);
      const splash = direct && target.effecttype === ResolveEffType.SPLASH;
      if (!splash) cause = done;
      if (direct && !splash && !hits.isSideHeal(target) && !(skillTpl.infectionHit && index > 0)) {
        const walk = (start: number) => this.checkMoveTo(start, battle.units.getCombatStage(target.tmpid));
        struck = [this.dispatchProc((start) => this.castSkill(start), [this.dispatchProc(walk, done)])];
        cause = struck;
      }
      const hit = this.dispatchProc((start) => hits.hitOne(start, index), cause);
      // a blow may land before its motion is over, and the next one has to wait for both
      done = splash ? [...done, hit] : [hit, ...(skillTpl.infectionHit ? [] : (struck ?? []))];
    }
    this.dispatchEnd(done, struck ?? done);
  }
}
