/*
 * Turns one skill's battle report into a timetable of effects, sounds, flinches and result
 * numbers. The constructor fixes the entries and the flags derived from them; `hitSkill` then
 * plans every entry from one offset, and `hitOne` plans a single one. Each hit runs through chain
 * arrival, explosion, `retDelay`, its damage parts and its triggers, and the offset reached is
 * handed on from step to step. The methods plan at once, while the visible work sits in `timeRun`
 * callbacks that run later. Chain progress is state shared between calls, so the entries of a
 * chain have to be planned in their order.
 */
import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { AoeType, ResolveEffType, ResultEff, Side } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import { DmgType } from '../DmgType.ts';
import type { Battle } from '../field/Battle.ts';
import type { Hit } from '../field/Results.ts';
import { isOfShield, splitChange } from '../report.ts';
import type { ShownSkillTpl } from '../skillRows.ts';
import type { SkillEffects } from './SkillEffects.ts';

/** A target, and what hitting it has set off. */
export interface Entry {
  target: Hit;
  triggers: Hit[];
}

/** How long a guard or a puppet stays after its hit, and how long a shared pain is seen to pass, in ms. */
const LINGER = 500;
/**
 * A beam entry as `addLinkEff` reads it: id, x, y and the length as drawn. Over a distance of 308,
 * the 154 gives a scaleX of 2.
 */
const SOUL_LINK = [ResultEff.SOUL_LINK, 0, 0, 154];
/**
 * Cells to a rank: index 5 is place 2 in the rank that begins at cell 3.
 */
const RANK = 3;
const { SPLASH, BUFF_ONLY } = ResolveEffType;

const isStruck = ({ damagemask, effecttype }: Hit) => DmgType.isDirect(damagemask) && effecttype !== BUFF_ONLY;

/** Plans what a skill does to its targets. Each method takes an offset and gives the one at which its part is over. */
export class SkillHits {
  readonly entries: readonly Entry[];
  /** Whether the skill's damage is summed up on the screen: it comes in parts, or hits several. */
  private readonly showAccumDmg: boolean;
  /** Of a chain: when it reaches each link, which link it is at, and whom it has hit last. */
  private readonly chainDelays: readonly number[];
  /**
   * -1 means that no link has been reached; it is also what targets outside a chain pass on as
   * their link.
   */
  private chainIndex = -1;
  private lastInChain?: CombatStage;
  /** The entries before this one knock nobody down. */
  private readonly knocksFrom: number;

  constructor(
    private readonly battle: Battle,
    private readonly detail: pbEffectDetail,
    private readonly skill: ShownSkillTpl,
    private readonly effects: SkillEffects,
  ) {
    const { results, relics } = battle;
    // what a relic does is always shown large
    const large = (hit: Hit, by: number) =>
      relics.isRelic(by) && hit.changehp < 0 ? { ...hit, damagemask: hit.damagemask | DmgType.CRIT } : hit;
    // A report item without a target is dropped together with its triggers, so an index into
    // `entries` need not match one into `detail.infos`. A target's hit is credited to the caster,
    // a trigger's to its `prottmpid`, and the CRIT bit goes on a copy.
    this.entries = detail.infos.flatMap(({ target, triggerTargets }) => {
      if (!target) return [];
      const triggers = triggerTargets.map((one) => large(results.hitOf(one), one.prottmpid));
      return { target: large(results.hitOf(target), detail.tmpid), triggers };
    });
    // The caster's own loss doesn't count as a second victim: one enemy hurt plus a price paid in
    // blood still shows no sum.
    const hurt = this.entries.filter(({ target }) => target.changehp < 0 && target.tmpid !== detail.tmpid);
    this.showAccumDmg = skill.dmgDelay.length > 1 || hurt.length > 1;
    this.chainDelays = skill.infectionHit ? splitAsInt(skill.infectionDelay, '|') : [];
    // In a chain, only the last struck entry that isn't splash, and those after it, may be knocked
    // down. If there is none the index is -1, which holds nobody back, just as 0 does for other
    // skills.
    this.knocksFrom = skill.infectionHit
      ? this.entries.findLastIndex(({ target }) => isStruck(target) && target.effecttype !== SPLASH)
      : 0;
  }

  /** A heal that comes with a harmful skill is only a number. */
  isSideHeal({ changehp }: Hit): boolean {
    return !this.skill.isPositive && changehp > 0;
  }

  /** Whether a comrade or his puppet takes a hit for who stands there. */
  isShielded(stage: CombatStage): boolean {
    const { units } = this.battle;
    // Both ends must be on the field: a guard without a stage shields nobody.
    return this.entries.some(({ triggers }) =>
      triggers.some(
        ({ tmpid, prottmpid, effecttype }) =>
          (effecttype === ResolveEffType.SHARE_PAIN || effecttype === ResolveEffType.SHARE_PAIN_PUPPET) &&
          units.getCombatStage(tmpid) !== undefined &&
          units.getCombatStage(prottmpid) === stage,
      ),
    );
  }

  /** The place at which an area is struck: it follows whoever loses most. */
  getAoeAimTarget(): CombatStage | undefined {
    const { units } = this.battle;
    const aimedRight = units.getCardObj(this.detail.tmpid)?.side !== Side.RIGHT;
    // Losses are negative, so the ascending sort puts -300 before -100. Targets without a stage
    // are passed over after sorting, and the filter's new array keeps the sort from reordering
    // `entries`.
    const aim = this.entries
      .map(({ target }) => target)
      .filter((hit) => this.showSkillRetEff(hit) && hit.effecttype !== SPLASH)
      .sort((a, b) => a.changehp - b.changehp)
      .map((hit) => units.getCombatStage(hit.tmpid))
      .find((stage) => stage !== undefined);
    if (!aim) return undefined;
    // For an aim at index 5, ROW gives 2, the same place in the first rank, and COL gives 3, the
    // start of its own rank. Other area types find nothing here and fall back to cell 0.
    const index = {
      [AoeType.ROW]: aim.index % RANK,
      [AoeType.COL]: aim.index - (aim.index % RANK),
      [AoeType.TOTAL_FRONT]: 0,
      [AoeType.TOTAL_CENTER]: RANK,
    }[this.skill.aoeType];
    return units.stageAt(index ?? 0, this.skill.isPositive ? aim.isFoe : aimedRight);
  }

  /** All targets at once. */
  hitSkill(start: number): number {
    const { aoeType, explodeOnTarget } = this.skill;
    // The exact opposite of the condition in `hitOne`, so an explosion is planned either once for
    // the area or per target, never both.
    const aim = aoeType !== AoeType.SINGLE && !explodeOnTarget ? this.getAoeAimTarget() : undefined;
    if (aim) this.processExplode(start, aim);
    // `map` plans the entries in order, as a chain needs. Without entries the result is `start`,
    // where a bare `Math.max()` would give -Infinity.
    return Math.max(...this.entries.map((_, index) => this.hitOne(start, index)), this.entries.length ? 0 : start);
  }

  /**
   * Gives the offset at which the target is done, fall included. With a start of 1000, a chain
   * arrival of 200, a `retDelay` of 100 and a last part at 300, the blow is at 1300 and ends at
   * 1600; a fall of 500 makes it 2100. A target without a stage takes no time and doesn't advance
   * the chain.
   */
  hitOne(start: number, index: number): number {
    const { skill } = this;
    const { target, triggers } = this.entries[index]!;
    const stage = this.battle.units.getCombatStage(target.tmpid);
    if (!stage) return start;
    const reached = skill.infectionHit && isStruck(target) ? this.passChain(start, stage) : start;
    const explodes = skill.aoeType === AoeType.SINGLE || skill.explodeOnTarget;
    if (explodes && this.showSkillRetEff(target) && !this.isSideHeal(target)) this.processExplode(reached, stage);
    const struck = reached + skill.retDelay;
    const knocks = index >= this.knocksFrom && this.willBeatDown(target, stage);
    const end = struck + this.processAtkRet(stage, target, struck, this.chainIndex, knocks);
    this.planTriggers(stage, triggers, struck, end);
    return end + (knocks ? (stage.model?.durationOf(MotionCfg.DIE) ?? 0) : 0);
  }

  /**
   * With delays 0, 200 and 350, the third target is reached at `start` + 350 by a beam that leaves
   * at 200 and takes 150. Targets beyond the list reuse its last delay. Each call moves the chain
   * on, so planning an entry twice would shift all later links.
   */
  private passChain(start: number, stage: CombatStage): number {
    const { chainDelays, lastInChain } = this;
    if (this.chainIndex < chainDelays.length - 1) this.chainIndex++;
    const leaves = chainDelays[this.chainIndex - 1] ?? 0;
    const arrives = chainDelays[this.chainIndex] ?? 0;
    if (lastInChain) {
      this.battle.timeRun(start + leaves, () => this.effects.checkFireLinkEff(lastInChain, stage, arrives - leaves));
    }
    // Set after the beam is planned; the callback keeps the earlier stage through the local
    // constant.
    this.lastInChain = stage;
    return start + arrives;
  }

  /**
   * Guards take their share one after another: with parts lasting 300 and a blow at 1300, the
   * first is done at 1600 and the second at 1900. Results of other triggers wait for `end`, when
   * the target's own last part has landed.
   */
  private planTriggers(origin: CombatStage, triggers: readonly Hit[], struck: number, end: number): void {
    const { battle, effects } = this;
    let guarded = struck;
    let linked = origin;
    for (const hit of triggers) {
      const stage = battle.units.getCombatStage(hit.tmpid);
      if (!stage) continue;
      const guards = battle.units.getCombatStage(hit.prottmpid) !== undefined;
      if (hit.effecttype === ResolveEffType.SHARE_PAIN) {
        // A share that isn't a shield's has its whole mask replaced by BUFF, on a copy, so no
        // other bits of the original remain.
        const share = isOfShield(hit) ? hit : { ...hit, damagemask: DmgType.BUFF };
        // If the one protected isn't on the field, the share is shown at `end` and there is no
        // guard to send back.
        const ms = this.processAtkRet(stage, share, guards ? guarded : end);
        if (!guards) continue;
        guarded += ms;
        battle.timeRun(guarded, () => stage.endGuard(LINGER));
      } else if (hit.effecttype === ResolveEffType.SHARE_PAIN_PUPPET) {
        if (!guards) continue;
        // A puppet shows no number of its own; it only takes up the time of one blow before it
        // breaks.
        guarded += this.skill.dmgDelay[0] ?? 0;
        battle.timeRun(guarded + LINGER, () => stage.breakPuppet());
      } else {
        // Held apart because `linked` moves on before the callback runs: the beams go from the
        // target to the first soul, then from that one to the next.
        const from = linked;
        this.showResult(end, hit);
        if (hit.effecttype === ResolveEffType.DOG) battle.timeRun(end, () => effects.addDOGEff(stage));
        if (hit.effecttype !== ResolveEffType.SOUL_LINK) continue;
        battle.timeRun(end, () => effects.addLinkEff(from, stage, SOUL_LINK, LINGER));
        linked = stage;
      }
    }
  }

  /** A hit, in as many parts as the skill has. Gives how long after `start` the last one lands. */
  private processAtkRet(stage: CombatStage, hit: Hit, start: number, link = -1, knocks = false): number {
    const { dmgDelay, dotDmgs } = this.skill;
    if (dmgDelay.length <= 1) {
      // A single part shows its effects at once and holds back only the flinch and the number.
      this.processBeaten(start, stage, hit, link, knocks, dmgDelay[0]);
      return dmgDelay[0] ?? 0;
    }
    // With several parts, each has its effects and number at its own delay, and the part's index
    // takes the place of the chain link. Only the last part is not `partial`, and only it can
    // knock down.
    for (const [i, changehp] of splitChange(hit.changehp, splitAsInt(dotDmgs, '|'), dmgDelay.length).entries()) {
      const last = i === dmgDelay.length - 1;
      this.processBeaten(start + dmgDelay[i]!, stage, { ...hit, changehp, partial: !last }, i, knocks && last);
    }
    // The largest delay rather than the last, so the delays needn't ascend.
    return Math.max(...dmgDelay);
  }

  /** Effects at `start`; the flinch and the number `delay` later. */
  private processBeaten(start: number, stage: CombatStage, hit: Hit, part: number, knocks: boolean, delay = 0): void {
    const { battle, skill } = this;
    // Leaves before effects, sound and flinch, and its number doesn't wait for `delay`.
    if (this.isSideHeal(hit)) {
      this.showResult(start, hit);
      return;
    }
    if (this.showSkillRetEff(hit)) {
      battle.timeRun(start, () => this.effects.checkPlayBeatenEff(stage, part));
      battle.checkPlaySound(skill.beatSound.split('|')[Math.max(0, part)], start);
      battle.camera.checkShakeScreen(skill.shakeScreen, start, !stage.isFoe);
    }
    if (!skill.isPositive && isStruck(hit)) battle.timeRun(start + delay, () => this.flinch(stage, hit, knocks));
    this.showResult(start + delay, hit);
  }

  /**
   * The dodge is tested first, so a dodged blow neither pushes back nor fells.
   */
  private flinch(stage: CombatStage, { damagemask }: Hit, knocks: boolean): void {
    if (DmgType.hasType(damagemask, DmgType.DODGE)) stage.checkDodge();
    else if (knocks) stage.play(MotionCfg.DIE, true);
    else {
      stage.checkRepulse(this.skill.repulseDis);
      stage.play(MotionCfg.BEATEN);
    }
  }

  /**
   * Only the picture waits for `explodeDelay`; sound and shake are planned for `start` itself.
   */
  private processExplode(start: number, stage: CombatStage): void {
    const { battle, skill } = this;
    battle.timeRun(start + skill.explodeDelay, () => this.effects.checkPlayExplodeEff(stage));
    battle.checkPlaySound(skill.explodeSound, start);
    battle.camera.checkShakeScreen(skill.explodeShake, start, !stage.isFoe);
  }

  private showResult(at: number, hit: Hit): void {
    this.battle.timeRun(at, () => this.battle.results.processDmgRet(hit, this.showAccumDmg));
  }

  /**
   * Under a positive skill a buff-only hit still counts if its mask is direct; under a harmful one
   * it doesn't.
   */
  private showSkillRetEff(hit: Hit): boolean {
    return this.skill.isPositive ? DmgType.isDirect(hit.damagemask) : isStruck(hit);
  }

  /**
   * Skill and figure must both allow the fall, and a dodge or a side heal rules it out.
   */
  private willBeatDown(hit: Hit, stage: CombatStage): boolean {
    const lands = isStruck(hit) && !this.isSideHeal(hit) && !DmgType.hasType(hit.damagemask, DmgType.DODGE);
    return lands && Boolean(this.skill.beatDown && stage.cret?.getTplInfo()?.beDown);
  }
}
