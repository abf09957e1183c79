import { ActionType, BuffUpdateType, ResolveEffType, SkillActType } from '#features/combat/CombatConst';
import type { pbCardObjOnMap, pbEffectDetail, pbSingletarget } from '#game/kyr/netconnection/command';
import type { Act, Held } from './Scene.ts';
import type { Unit } from './Unit.ts';

/** Skills without a look: for the rest of a skill's results, and for nothing but keeping things in their order. */
const AFTERMATH = 900001;
const PAUSE = 900002;

export type Result = { tmpid: number; finalhp: number; changehp: number; damagemask: number } & Partial<
  Pick<pbSingletarget, 'effecttype' | 'prottmpid' | 'markindex'>
>;

interface Entry {
  target: Result;
  triggerTargets: Result[];
}

export interface Detail extends Partial<Omit<pbEffectDetail, 'infos' | 'objsChange'>> {
  detailType: number;
  tmpid: number;
  infos: Entry[];
  objsChange?: pbCardObjOnMap[];
}

export interface Round {
  roundindex: number;
  before: Detail[];
  infos: Detail[];
}

/** A change of hit points that has been made. */
export const resultOf = (unit: Unit, changehp: number, damagemask: number, more?: Partial<Result>): Result => ({
  tmpid: unit.id,
  finalhp: unit.hp,
  changehp,
  damagemask,
  ...more,
});

const touches = ({ target, triggerTargets }: Entry, id: number) =>
  target.tmpid === id || triggerTargets.some(({ tmpid }) => tmpid === id);

/**
 * Writes down what happens. A client shows a skill's results first, then all statuses that follow it, and only then what is
 * chained to it; each result says where a bar ends. So wherever that order would differ from the true one, a new detail
 * begins.
 */
export class Report {
  readonly rounds: Round[] = [];
  private list: Detail[] = [];
  private step: number = SkillActType.PRE_ROUND;
  /** The details of this list are grouped into acts; those before and after a round are shown one by one. */
  private grouped = false;
  /** A status written now would be shown before something that has already been written. */
  private overtaking = false;
  /** The only detail that may still get results. */
  private open?: Detail;
  /** The latest that is more than the coming or going of a status. */
  private acting?: Detail;

  /** `anybody` is a fighter in whose name pauses are made. */
  constructor(private readonly anybody: () => Unit) {}

  beginRound(roundindex: number): void {
    const round: Round = { roundindex, before: [], infos: [] };
    this.rounds.push(round);
    Object.assign(this, { list: round.before, step: SkillActType.PRE_ROUND, grouped: false, open: undefined });
  }

  /** What follows belongs to a later part of the round. */
  goOn(step: number): void {
    const grouped = step !== SkillActType.AFTER_ROUND;
    Object.assign(this, { list: this.rounds.at(-1)!.infos, step, grouped, open: undefined });
  }

  /** Makes sure that an act is in the report. A status acts in the name of its giver, whom the statistics credit. */
  begin(act: Act): Detail {
    const { self, skill, held, castType, event } = act;
    if (act.detail) return act.detail;
    act.detail = skill
      ? {
          detailType: ActionType.SKILL,
          tmpid: self.id,
          id: skill.id,
          lev: skill.level,
          changeType: castType,
          roundStep: this.step,
          infos: [],
        }
      : {
          ...this.detailOf(held!, BuffUpdateType.UPDATE),
          tmpid: held!.giver.id,
          isTrigger: !event?.startsWith('round'),
        };
    return this.write(act.detail, skill?.chained);
  }

  /** `apart` keeps it from being shown before what the act has already done to the same unit. */
  result(act: Act, target: Result, apart = false): Entry {
    const { infos } = this.begin(act);
    if (act.detail !== this.open || (apart && infos.some((entry) => touches(entry, target.tmpid)))) {
      act.detail = this.write({
        ...act.detail!,
        ...(act.skill && { id: AFTERMATH, lev: 1, changeType: 0 }),
        infos: [],
      });
    }
    const entry = { target: { markindex: act.held?.status.id, ...target }, triggerTargets: [] };
    act.detail!.infos.push(entry);
    return entry;
  }

  /** A helpful skill shows on those, too, who only get a status from it. */
  touch(act: Act, unit: Unit): void {
    if (!act.skill) return;
    const detail = this.begin(act);
    if (!unit.stands || detail.infos.some(({ target }) => target.tmpid === unit.id)) return;
    if (detail !== this.acting || act.skill.harmful) return;
    detail.infos.push({ target: resultOf(unit, 0, 0, { effecttype: ResolveEffType.BUFF_ONLY }), triggerTargets: [] });
  }

  status(held: Held, changeType: number, more?: Partial<Detail>): void {
    this.write(Object.assign(this.detailOf(held, changeType), more));
  }

  /** Somebody comes, goes or changes his place. */
  change(detailType: number, unit: Unit): void {
    const objsChange = detailType === ActionType.DEL_CRET ? [] : [unit.record];
    const detail = { detailType, tmpid: unit.id, objsChange, roundStep: this.step, infos: [] };
    this.write(detail, detailType === ActionType.MOVE_CRET);
    this.overtaking = true;
  }

  private detailOf({ bearer, status, rounds, instance }: Held, changeType: number): Detail {
    return {
      detailType: ActionType.STATUS,
      tmpid: bearer.id,
      id: status.id,
      lev: status.level,
      cd: rounds,
      changeType,
      statusLayer: bearer.held.filter((one) => one.status === status).length,
      detailonlyid: instance,
      roundStep: this.step,
      infos: [],
    };
  }

  private write(detail: Detail, chained = false): Detail {
    const isStatus = detail.detailType === ActionType.STATUS;
    const adrift = !this.list.length && (chained || detail.isTrigger);
    if (this.grouped && (adrift || (isStatus && this.overtaking))) {
      this.write({ detailType: ActionType.SKILL, tmpid: this.anybody().id, id: PAUSE, lev: 1, infos: [] });
    }
    if (!isStatus) this.overtaking = chained;
    if (!isStatus || detail.changeType === BuffUpdateType.UPDATE) this.acting = detail;
    if (detail === this.acting || detail.infos.length) this.open = detail;
    // a battle has thousands of them: each has this field from the start, as adding one takes longer than all the rest
    detail.roundStep = this.step;
    this.list.push(detail);
    return detail;
  }
}
