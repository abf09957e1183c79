import { ResolveEffType } from '../CombatConst.ts';
import { DmgType } from '../DmgType.ts';
import type { Hit } from '../field/Results.ts';
import { SkillAct } from './SkillAct.ts';

const isSplash = ({ damagemask, effecttype }: Hit) =>
  DmgType.isDirect(damagemask) && effecttype === ResolveEffType.SPLASH;

/** The caster walks to each target in turn and strikes it. */
export class SkMeleeAct extends SkillAct {
  protected override dispatchSkill(announced: number): void {
    const { hits, battle, skillTpl } = this;
    const blows = hits.entries.flatMap(({ target }, index) => (this.needsBlow(target, index) ? index : []));
    /** The hits so far; what the last of them has waited for; the last blow. */
    let done = [announced];
    let cause = done;
    let struck: number[] | undefined;
    for (const [index, { target }] of hits.entries.entries()) {
      const splash = isSplash(target);
      if (!splash) cause = done;
      if (blows.includes(index)) {
        const walk = (start: number) => this.checkMoveTo(start, battle.units.getCombatStage(target.tmpid));
        const reached = hits.entries.slice(index, blows[blows.indexOf(index) + 1]);
        struck = [this.dispatchProc((start) => this.castSkill(start, reached), [this.dispatchProc(walk, done)])];
        cause = struck;
      }
      const hit = this.dispatchProc((start) => hits.hitOne(start, index), cause);
      // a blow may land before its motion is over, and the next one has to wait for both
      done = splash ? [...done, hit] : [hit, ...(skillTpl.infectionHit ? [] : (struck ?? []))];
    }
    this.dispatchEnd(done, struck ?? done);
  }

  /** Otherwise it comes of the blow before it. */
  private needsBlow(target: Hit, index: number): boolean {
    if (this.skillTpl.infectionHit && index > 0) return false;
    return DmgType.isDirect(target.damagemask) && !isSplash(target) && !this.hits.isSideHeal(target);
  }
}
