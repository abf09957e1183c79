/*
 * Plans the status details of a report on the battle's timer and shows each one when it falls due.
 * Planning in processBuff gives every target that has a stage a call to apply, followed by calls
 * for the results it triggers. When apply runs, the hit is shown first, then the status changes on
 * the fighter's stage or, for an id that Units knows as a grid, in the map of ground effects. Each
 * planned call also pushes lastDue forward, from which pendingFor tells how long the battle still
 * has to wait.
 */
import type { Sprite } from '#engine';
import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { splitAsInts } from '#game/resource/pattern/textLists';
import { MotionCfg } from '#gamePlay/proxys/avatarImpl/animation/MotionCfg';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { BuffUpdateType } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import { isOfShield } from '../report.ts';
import { statusRow } from '../skillRows.ts';
import type { Battle } from './Battle.ts';
import type { Hit } from './Results.ts';

/** What lies on a whole side is told for each place, and drawn for this one. */
const MIDDLE = 3;

/** Statuses that come, go and take effect, on fighters and on the ground. */
export class Statuses {
  /** What lies on the ground, by its place and its status. */
  private readonly sceneEffDic = new Map<string, Sprite[]>();
  /**
   * Battle time of the latest planned call. It never moves back, so a short delay planned after a
   * long one doesn't shorten the wait.
   */
  private lastDue = 0;

  constructor(private readonly battle: Battle) {}

  /** How long it is until all that has been planned is shown, in ms. */
  get pendingFor(): number {
    return Math.max(0, this.lastDue - this.battle.now);
  }

  /** Shows a detail after the delay. Whom it kills falls before it goes on: gives how long that takes. */
  processBuff(detail: pbEffectDetail, delay: number): number {
    const { battle } = this;
    const { results, units } = battle;
    let at = delay;
    let extra = 0;
    // A detail without infos still runs once, without a hit, on the stage of its own tmpid: that
    // is how a plain add or delete gets through.
    for (const { target, triggerTargets } of detail.infos.length
      ? detail.infos
      : [{ target: null, triggerTargets: [] }]) {
      const tmpid = target?.tmpid ?? detail.tmpid;
      // Read while planning, because the fall of whoever dies must be known before the next calls
      // get their times.
      const hit = target && detail.changeType !== BuffUpdateType.ROUND_CHANGE ? results.hitOf(target) : undefined;
      const stage = units.getCombatStage(tmpid);
      if (!stage) continue;
      this.at(at, () => this.apply(detail, tmpid, hit));
      // With a delay of 500 and a fall of 800 ms, the blow shows at 500, and this target's
      // triggers and the next targets come at 1300.
      if (hit?.changehp && !hit.finalhp && !isOfShield(hit)) {
        const falling = stage.model?.durationOf(MotionCfg.DIE) ?? 0;
        at += falling;
        extra = Math.max(extra, falling);
      }
      for (const trigger of triggerTargets) this.at(at, () => results.processDmgRet(results.hitOf(trigger)));
    }
    return extra;
  }

  clear(): void {
    for (const key of [...this.sceneEffDic.keys()]) this.deleteSceneStatus(key);
  }

  private at(delay: number, call: () => void): void {
    this.lastDue = Math.max(this.lastDue, this.battle.now + delay);
    this.battle.timeRun(delay, call);
  }

  private apply(detail: pbEffectDetail, tmpid: number, hit?: Hit): void {
    const { units, words } = this.battle;
    const { id, lev, changeType, detailonlyid } = detail;
    const stage = units.getCombatStage(tmpid);
    // Looked up anew, since time has passed since the planning and the fighter may have left the
    // field.
    if (!stage) return;
    // Side, place and status make the key, such as "1_3/57" for status 57 on the foes' place 3;
    // for a fighter it is false.
    const ground = units.isGrid(tmpid) && `${Number(stage.isFoe)}_${stage.index}/${detailonlyid}`;
    if (hit) this.processBuffRet(stage, detail, hit);
    if (changeType === BuffUpdateType.ROUND_CHANGE) stage.changeStateRound(detailonlyid, lev);
    else if (changeType === BuffUpdateType.DELETE) {
      if (ground) this.deleteSceneStatus(ground);
      else stage.deleteStatus(detailonlyid, id, lev);
    } else if (changeType === BuffUpdateType.ADD || changeType === BuffUpdateType.MERGE) {
      if (ground) this.addSceneStatus(ground, stage, detail);
      else if (!units.isDecided) {
        // Once a side has lost, fighters get no new statuses or words, while deletions and ground
        // effects still go through.
        stage.attachStatus(detail);
        words.flyImgWord(stage, statusRow(id, lev)?.toggleWord);
      }
    }
  }

  private processBuffRet(stage: CombatStage, { id, lev }: pbEffectDetail, hit: Hit): void {
    // The effect needs a change of hit points and a visible stage; the result itself is processed
    // in either case.
    const shown = hit.changehp && stage.displayed;
    const effect = shown ? ResGetTools.playComBatSkEffect(stage.modelStage, statusRow(id, lev)?.beatEff) : null;
    if (effect && stage.isFoe) effect.scaleX *= -1;
    this.battle.results.processDmgRet(hit);
  }

  private addSceneStatus(key: string, stage: CombatStage, { id, lev }: pbEffectDetail): void {
    const { view } = this.battle;
    const status = statusRow(id, lev);
    if (!status || (status.isFixed && stage.index !== MIDDLE)) return;
    const [low, high] = stage.isFoe ? [view.boxFoeScene, view.boxFoeHigh] : [view.boxMyScene, view.boxMyHigh];
    const effects = splitAsInts(status.sceneEff).flatMap(([effId, beneath]) => {
      // The second number of an entry picks the layer only for fixed statuses; others go into the
      // box of their own place.
      const box = status.isFixed ? (beneath ? low : high) : stage.sceneEffBox;
      return ResGetTools.playComBatSkEffect(box, effId, MotionCfg.EFF, true) ?? [];
    });
    // Whatever lay under the same key is destroyed, so adding or merging again replaces the loops
    // instead of stacking them.
    this.deleteSceneStatus(key);
    this.sceneEffDic.set(key, effects);
  }

  private deleteSceneStatus(key: string): void {
    for (const effect of this.sceneEffDic.get(key) ?? []) effect.destroy();
    this.sceneEffDic.delete(key);
  }
}
