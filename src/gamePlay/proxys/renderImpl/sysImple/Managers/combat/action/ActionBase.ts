import { battleClock, report } from '#engine';
import type { pbEffectDetail } from '#game/kyr/netconnection/command';
import { ActionType } from '../CombatConst.ts';
import type { CombatStage } from '../CombatStage.ts';
import type { Battle } from '../field/Battle.ts';
import { ProcCap, type Step } from './ProcCap.ts';

/**
 * Shows one detail of a report. An action doesn't play step by step: within a few frames it plans all that it shows, at
 * offsets on the battle clock. A step starts where the steps that it waits for end:
 *
 *     const cast = this.dispatchProc((start) => this.castSkill(start));
 *     const hit = this.dispatchProc((start) => this.hitSkill(start), [cast]);
 *
 * Only what it sets off (its toggle acts) and the next action wait for time to pass. This plain one adds, removes and
 * moves units.
 */
export class ActionBase {
  /** The action that has set it off, if it is a toggle act. */
  drivingAct?: ActionBase;
  private readonly toggleActs: ActionBase[] = [];
  private readonly statusActs: ActionBase[] = [];
  private pending: ProcCap[] = [];
  private signals = 0;
  private chainEnd = 0;
  private next?: () => void;

  constructor(
    protected readonly battle: Battle,
    readonly actInfo: pbEffectDetail,
  ) {}

  /** Whether it belongs to the action before it. */
  get isToggle(): boolean {
    return false;
  }

  getActor(): CombatStage | undefined {
    return undefined;
  }

  addToggleAct(action: ActionBase): void {
    action.drivingAct = this;
    this.toggleActs.push(action);
  }

  addStatusAct(action: ActionBase): void {
    this.statusActs.push(action);
  }

  /** Plays it, and then calls `next`. Without that it is isolated: nothing follows. */
  run(next?: () => void): void {
    this.next = next;
    this.procDetail();
  }

  protected procDetail(): void {
    this.dispatchEnd([this.dispatchProc((start) => this.changeUnits(start))]);
  }

  private changeUnits(start: number): number {
    const { detailType, objsChange, tmpid } = this.actInfo;
    const { units } = this.battle;
    if (detailType === ActionType.ADD_CRET) for (const unit of objsChange) units.respawnCretByObj(unit);
    else if (detailType === ActionType.DEL_CRET) units.despawnCret(tmpid);
    else if (detailType === ActionType.MOVE_CRET) units.moveCrets(objsChange);
    return start;
  }

  // ---- planning ----

  /** Gives the signal that the step sends when it has been planned. One that waits for nothing is planned at once. */
  protected dispatchProc(step: Step, waitsFor: readonly number[] = []): number {
    const proc = new ProcCap(step, ++this.signals, waitsFor);
    if (proc.ready) this.plan(proc);
    else this.pending.push(proc);
    return proc.signal;
  }

  /**
   * How every action ends: its statuses, then what it has set off. Who has walked out goes home after those, or, if there
   * are none, as soon as the steps `acted` are over.
   */
  protected dispatchEnd(results: readonly number[], acted?: readonly number[]): void {
    const hasToggles = this.toggleActs.length > 0;
    const statuses = this.dispatchProc((start) => this.checkAllStatusActs(start), results);
    const last = [hasToggles ? this.dispatchToggleActs([statuses]) : statuses];
    if (acted)
      last.push(this.dispatchProc((start) => this.checkMoveBack(start), hasToggles ? [...last, ...acted] : acted));
    this.dispatchProc((end) => this.finish(end), last);
  }

  private dispatchToggleActs(waitsFor: readonly number[]): number {
    this.chainEnd = ++this.signals;
    this.dispatchProc((start) => this.checkNextToggleAct(start), waitsFor);
    return this.chainEnd;
  }

  /** A step that fails is left out: the battle has to come to its end. */
  private plan(proc: ProcCap): void {
    let end = proc.getMaxSigOffT();
    try {
      end = proc.step(end) || 0;
    } catch (error) {
      report(error, 'a step of a battle');
    }
    this.sendSig(proc.signal, end);
  }

  /** The signal comes a frame later, and says when the step ends: at any speed that frame is not lost. */
  private sendSig(signal: number, end: number): void {
    const due = battleClock.now + end;
    this.battle.timeRun(0, () => this.receiveSig(signal, due));
  }

  private receiveSig(signal: number, due: number): void {
    for (const proc of this.pending) proc.receive(signal, due);
    const ready = this.pending.filter((proc) => proc.ready);
    this.pending = this.pending.filter((proc) => !proc.ready);
    for (const proc of ready) this.plan(proc);
  }

  // ---- the steps of its end ----

  private checkAllStatusActs(start: number): number {
    const extras = this.statusActs.map(({ actInfo }) => this.battle.statuses.processBuff(actInfo, start));
    return start + Math.max(0, ...extras);
  }

  private checkNextToggleAct(start: number): number {
    const toggle = this.toggleActs.shift();
    if (toggle) this.battle.timeRun(start, () => toggle.run(() => this.checkNextToggleAct(0)));
    else this.sendSig(this.chainEnd, start);
    return start;
  }

  private checkMoveBack(start: number): number {
    return start + (this.getActor()?.moveBack(start) ?? 0);
  }

  protected finish(end: number): number {
    if (!this.drivingAct) this.battle.timeRun(end, () => this.battle.finishStep(this.actInfo));
    this.battle.timeRun(end, () => this.next?.());
    return end;
  }
}
