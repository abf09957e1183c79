/*
 * Plans a skill as a chain of cast, flight and hits, each waiting for the signal of the one
 * before. The flight only reserves its time while planning; `fire` draws it later, when the battle
 * clock gets there.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ResolveEffType } from '../CombatConst.ts';
import { DmgType } from '../DmgType.ts';
import { SkillAct } from './SkillAct.ts';

/** A skill that is cast where one stands, and flies to its targets. */
export class SkDisAct extends SkillAct {
  protected override dispatchSkill(announced: number): void {
    const cast = this.dispatchProc((start) => this.castSkill(start), [announced]);
    const flown = this.dispatchProc((start) => this.checkFireSkill(start), [cast]);
    this.dispatchEnd([this.dispatchProc((start) => this.hits.hitSkill(start), [flown])]);
  }

  private checkFireSkill(start: number): number {
    const { flyEff, flyEffDelay, flyT } = this.skillTpl;
    // With nothing to fly, the hits follow the cast at once.
    if (!StrTools.validResID(flyEff)) return start;
    this.battle.timeRun(start + flyEffDelay, () => this.fire());
    // From 200 with a delay of 100 and a flight of 300, it sets off at 300 and the hits start at
    // 600.
    return start + flyEffDelay + flyT;
  }

  private fire(): void {
    const { units, relics } = this.battle;
    // Without an actor on the field, it flies from the relic of that id.
    const from = this.getActor()?.model ?? relics.getRelicModel(this.actInfo.tmpid);
    for (const { target } of this.hits.entries) {
      if (!DmgType.isDirect(target.damagemask) || target.effecttype === ResolveEffType.SPLASH) continue;
      const to = units.getCombatStage(target.tmpid)?.model;
      if (from && to) this.effects.fireSkill(from, to);
    }
  }
}
