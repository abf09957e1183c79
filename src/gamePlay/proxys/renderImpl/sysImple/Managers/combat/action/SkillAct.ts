import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { CastType, CombatConst, ResolveEffType } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import { BIG_CAST } from '../field/Banners.ts';
import type { Battle } from '../field/Battle.ts';
import { ZOOM } from '../field/Camera.ts';
import type { ShownSkillTpl } from '../skillRows.ts';
import { ActionBase } from './ActionBase.ts';
import { SkillEffects } from './SkillEffects.ts';
import { type Entry, SkillHits } from './SkillHits.ts';

/** What is called out over who casts out of turn. */
const CAST_WORDS: Record<number, string> = {
  [CastType.AFTER_CRIT]: 'bn_baozhui.png',
  [CastType.AFTER_KILL]: 'bn_zhuisha.png',
  [CastType.PURSUIT]: 'bn_zhuisha.png',
};
const OWN_ALPHA = -1;

/** A skill with a look: the caster's side of it. What happens to its targets is planned by `hits`. */
export abstract class SkillAct extends ActionBase {
  /** The motion of the cast has begun. */
  casted = false;
  protected readonly effects: SkillEffects;
  protected readonly hits: SkillHits;
  private castEnd = 0;

  constructor(
    battle: Battle,
    actInfo: pbEffectDetail,
    readonly skillTpl: ShownSkillTpl,
  ) {
    super(battle, actInfo);
    this.effects = new SkillEffects(battle, skillTpl);
    this.hits = new SkillHits(battle, actInfo, skillTpl, this.effects);
  }

  override get isToggle(): boolean {
    return Boolean(this.skillTpl.isToggle);
  }

  override getActor(): CombatStage | undefined {
    return this.battle.units.getCombatStage(this.actInfo.tmpid);
  }

  isShielded(target: CombatStage): boolean {
    return this.hits.isShielded(target);
  }

  /** Dispatches its steps, the first of which waits for the signal `announced`. */
  protected abstract dispatchSkill(announced: number): void;

  protected override procDetail(): void {
    this.dispatchSkill(this.dispatchProc((start) => this.announce(start)));
  }

  /** Never before the caster's motion is over, however early his blow lands. */
  protected override finish(end: number): number {
    return super.finish(Math.max(end, this.castEnd - this.battle.now) + this.skillTpl.finishOffT);
  }

  private announce(start: number): number {
    const { bigCastWord, castWord, hilightCrets } = this.skillTpl;
    const actor = this.getActor();
    this.battle.camera.beginStep(this.actInfo, Boolean(hilightCrets));
    if (!bigCastWord) return start;
    if (actor) this.battle.timeRun(start, () => this.battle.banners.showBigCast(actor, String(castWord)));
    return start + BIG_CAST.ms;
  }

  protected checkMoveTo(start: number, target?: CombatStage): number {
    return start + (this.getActor()?.move2Target(target, this, start) ?? 0);
  }

  /** `entries` are those whom this one cast hits. */
  protected castSkill(start: number, entries = this.hits.entries): number {
    const { battle, skillTpl } = this;
    const actor = this.getActor();
    battle.timeRun(start, () => {
      if (!skillTpl.bigCastWord && !battle.units.isDecided) battle.words.flyWord(actor, skillTpl.castWord);
      battle.words.flyImgWord(actor, CAST_WORDS[this.actInfo.changeType]);
      if (actor) this.effects.playCastEff(actor);
    });
    this.checkProtectMove(start, entries);
    battle.playSound(skillTpl.castTalk, start);
    battle.checkPlaySound(skillTpl.castSound, start);
    const end = start + (StrTools.validResID(skillTpl.castMotion) ? this.planMotion(start) : 0);
    this.castEnd = battle.now + end;
    return end;
  }

  /** Gives how long it takes. */
  private planMotion(start: number): number {
    const { battle } = this;
    const { castMotion, scale2Caster, castHideHP } = this.skillTpl;
    const relic = battle.relics.getRelicModel(this.actInfo.tmpid);
    if (relic?.template) {
      battle.timeRun(start, () => relic.changeMotion(castMotion, false, true));
      return relic.duration(castMotion);
    }
    const actor = this.getActor();
    const model = actor?.model;
    if (!actor || !model) return 0;
    const ms = model.durationOf(castMotion);
    // whom he strikes from close by stays where he is seen
    const { scene } = actor;
    if (scale2Caster) battle.timeRun(start - ZOOM, () => battle.camera.scale2Stage(scene, scale2Caster, ms));
    battle.timeRun(start, () => {
      this.casted = true;
      actor.root.visible = true;
      // the dead rise for a last deed
      if (model.dead) model.stayAlpha = 1;
      actor.play(castMotion, true);
      if (castHideHP) actor.showHud = false;
    });
    battle.timeRun(start + ms, () => {
      actor.showHud = true;
      if (!model.dead || model.destroyed) return;
      model.stayAlpha = OWN_ALPHA;
      model.gotoAndPlay(false, MotionCfg.DIE, true);
    });
    return ms;
  }

  /** Whoever takes a hit for another is there in time: puppets, and the first of those who go themselves. */
  private checkProtectMove(start: number, entries: readonly Entry[]): void {
    const { battle } = this;
    const early = start - CombatConst.MOVE_TIME;
    let walks = false;
    for (const { tmpid, prottmpid, effecttype } of entries.flatMap((entry) => entry.triggers)) {
      const guard = battle.units.getCombatStage(tmpid);
      const guarded = battle.units.getCombatStage(prottmpid);
      if (!guard || !guarded) continue;
      if (effecttype === ResolveEffType.SHARE_PAIN_PUPPET) battle.timeRun(early, () => guard.genPuppet(guarded));
      else if (effecttype === ResolveEffType.SHARE_PAIN && !walks) {
        walks = true;
        battle.timeRun(early, () => guard.move2Target(guarded));
      }
    }
  }
}
