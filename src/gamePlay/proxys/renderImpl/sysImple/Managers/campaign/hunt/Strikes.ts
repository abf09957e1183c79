/*
 * Plays the strikes of the heroes against a wave and tells beforehand how long they take. Each
 * hero gets one monster, and his strike begins when the one before has ended. The moments come
 * from the plan of his skill and are booked on the battle clock, where they set off motions,
 * effects, the fall of the monster and its loot. Clearing stops the scene and empties the effect
 * layers.
 */
import { battleClock, type Sprite } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { CombatTween } from '#gamePlay/proxys/avatarImpl/animation/CombatTween';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import type { zhandou1UI } from '#ui/zhandou1UI';
import { SkillEffects } from '../../combat/action/SkillEffects.ts';
import { CombatConst, LayerType } from '../../combat/CombatConst.ts';
import type { CombatStage } from '../../combat/CombatStage.ts';
import { Scene } from '../../combat/field/Scene.ts';
import { splitChange } from '../../combat/report.ts';
import { hasLook, type ShownSkillTpl } from '../../combat/skillRows.ts';
import { DASH, planStrike, shuffled } from './huntRules.ts';
import { Loot } from './Loot.ts';

/** The heroes of the idle fight fell a wave, one after the other. */
export class Strikes extends Scene {
  /**
   * Effects go below or above all the models by their type; any other type stays on the sprite it
   * belongs to.
   */
  readonly camera = {
    getLayerOfEff: (own: Sprite, type: number): Sprite => {
      if (type === LayerType.UNDER_MODEL) return this.view.boxLowEffLayer;
      return type === LayerType.ABOVE_ALL ? this.view.boxHighEffLayer : own;
    },
  };
  private readonly loot: Loot;

  constructor(readonly view: zhandou1UI) {
    super();
    this.loot = new Loot(view.boxHighEffLayer);
  }

  /** Gives after how many ms the last of them is done. */
  play(heroes: readonly CombatStage[], monsters: readonly CombatStage[]): number {
    const targets = [...monsters].sort((a, b) => a.index - b.index);
    for (const { model } of [...heroes, ...monsters]) model?.toStand();
    let cursor = 0;
    // The order of the heroes is random, while monsters fall in the order of their places. Strikes
    // of 1700 and 1300 ms begin at 0 and 1700, and give 3000. A hero for whom no monster is left
    // just stands.
    for (const hero of shuffled(heroes)) {
      const skill = hero.cret?.huntSkill;
      const target = targets.shift();
      if (target && hasLook(skill)) cursor += this.strike(cursor, hero, target, skill);
    }
    return cursor;
  }

  clear(): void {
    this.stop();
    // The loot has to take its icons back first: they lie on the upper layer, and those it keeps
    // as spare would be destroyed with the effects below.
    this.loot.clear();
    const { boxLowEffLayer, boxHighEffLayer } = this.view;
    // The loop goes over copies, so it doesn't matter if destroying an effect changes the lists of
    // children.
    for (const effect of [...boxLowEffLayer.children, ...boxHighEffLayer.children]) effect.destroy();
  }

  /** Gives how long it takes. */
  private strike(start: number, hero: CombatStage, target: CombatStage, skill: ShownSkillTpl): number {
    const effects = new SkillEffects(this, skill);
    const motion = StrTools.validResID(skill.castMotion) ? skill.castMotion : undefined;
    const plan = planStrike(
      skill,
      motion ? hero.model!.durationOf(motion) : 0,
      target.model!.durationOf(MotionCfg.DIE),
    );
    const at = (moment: number | undefined, call: () => void) => {
      if (moment === undefined) return;
      // What is due at 0 happens within this call, without waiting for the clock; this concerns
      // the first strike only.
      if (start + moment > 0) battleClock.alsoOnce(start + moment, this, call);
      else call();
    };
    at(plan.dash, () => dash(hero, target, CombatConst.STRIKING + skill.castPosOffX));
    at(plan.cast, () => {
      if (motion) hero.play(motion, true);
      effects.playCastEff(hero);
    });
    at(plan.back, () => dash(hero, hero, 0));
    at(plan.fly, () => effects.fireSkill(hero.modelStage, target.modelStage));
    at(plan.explode, () => effects.checkPlayExplodeEff(target));
    at(plan.hit, () => effects.checkPlayBeatenEff(target, -1));
    // All the HP the monster has goes into the change, in one part for each delay, or a single one
    // without delays.
    const parts = splitChange(-target.cret!.curHP, splitAsInt(skill.dotDmgs, '|'), skill.dmgDelay.length || 1);
    for (const [i, change] of parts.entries()) at(plan.hit + (skill.dmgDelay[i] ?? 0), () => this.land(target, change));
    return plan.end;
  }

  /** A monster falls at the first part of a hit, but each part shakes something out of it. */
  private land(target: CombatStage, change: number): void {
    if (change < 0) target.play(MotionCfg.BEATEN);
    // HP is set to 0 rather than lowered by the part, so later parts find it at 0 already.
    Object.assign(target.cret!, { curHP: 0, curFury: 0 });
    target.refreshHPNFury(true);
    target.moving = false;
    this.loot.drop(target.root);
  }
}

/**
 * Moves a hero to a monster, or home if he is his own goal. The earlier tween is cleared first, so
 * that the way out can't pull against the way back. His zOrder is set from his depth only once he
 * is home.
 */
function dash(hero: CombatStage, to: CombatStage, distance: number): void {
  hero.moving = true;
  if (to !== hero) hero.stepTo(to);
  CombatTween.clearAll(hero.root);
  CombatTween.to(hero.root, to.toNode({ x: distance, y: 0 }, hero), DASH, undefined, () => {
    hero.moving = false;
    if (to === hero) hero.zOrder = hero.depth;
  });
}
