/*
 * Plays a battle between two sides round by round until one has no living member or the rounds run
 * out. Each round goes from the announcement of its start through the relic whose number is up and
 * the turns of the units to its end, where statuses run down. What happens is told to `clauses`,
 * whose answers are drawn in `settle`; only after them are the fallen buried, so an answer can
 * still save somebody. The `report` is written along the way, so the order of calls is also the
 * order in which the client sees things. `fight` is to be called once on a new object.
 */
import { ActionType, CombatCardType, CombatConst, SkillActType } from '#features/combat/CombatConst';
import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import type { Chance } from '../../kit/index.ts';
import { type Skill, skillOf, statusOf } from '../rules/book.ts';
import type { Happening } from '../rules/words.ts';
import type { Fighter, Side } from '../setup.ts';
import { aimOf } from './aim.ts';
import { Clauses } from './Clauses.ts';
import { Report } from './Report.ts';
import { type Held, newAct } from './Scene.ts';
import { addRage, attach, bury, expire, isFurious } from './statuses.ts';
import { takeSteps } from './steps.ts';
import { risingOf, summoned } from './troops.ts';
import { Unit } from './Unit.ts';

const { TROOPS_NUM, RELIC_NUM } = CombatConst;
const RAGE_AT_START = 1;
const RAGE_OF_ATTACK = 2;
/** For whoever has no attack of his own. */
const BARE_HANDS = 900000;

interface Turn {
  unit: Unit;
  /**
   * 1 for who must wait for all others, else 0.
   */
  late: number;
  speed: number;
}
/**
 * Lateness outweighs speed: a late unit with speed 900 acts after another with 100. At equal speed
 * the lower `lot` goes first.
 */
const inTurn = (a: Turn, b: Turn) => a.late - b.late || b.speed - a.speed || a.unit.lot - b.unit.lot;

/** The battle loop. It knows turns, rage and who has won; all else is said by the rules of skills and statuses. */
export class Battle {
  readonly clauses = new Clauses(this);
  /**
   * Passed as a function because `units` is set up only after this field, and is filled by the
   * constructor.
   */
  readonly report = new Report(() => this.units[0]!);
  /** All who have a number in the report, which is their place here plus 1. */
  readonly units: Unit[] = [];
  /** How they stood at the beginning. */
  readonly lineUp: pbCardObjOnMap[] = [];
  /** The hit points that the members of each side have lost, whatever was healed. */
  readonly losses = [0, 0];
  /** Statuses that a blow has used up. They go once it is in the report. */
  readonly spent: Held[] = [];
  round = 0;
  turn = 0;
  /**
   * True from the relics' casts to the last turn of a round, but not while its start and end are
   * announced.
   */
  inTurns = false;
  private readonly teams: Unit[][] = [[], []];
  /** The same by their places. */
  private readonly lines: Unit[][] = [[], []];
  /**
   * Who has gone down since the last `settle`. A set, so that one who falls twice in between is
   * buried once.
   */
  private readonly fallen = new Set<Unit>();
  private instances = 0;

  constructor(
    private readonly sides: readonly [Side, Side],
    readonly chance: Chance,
  ) {
    sides.forEach(({ fighters }, side) => {
      // Hit points here are a share of the greatest; left out they mean full, and only an explicit
      // 0 keeps a fighter out.
      for (const fighter of fighters) if (fighter.hp !== 0) this.join(side, fighter);
    });
    // Relics join after the fighters of both sides, whose numbers in the report therefore come
    // first. Their slots are shifted below 0, which keeps them apart from the places on the
    // ground.
    sides.forEach(({ relics = [] }, side) => {
      for (const relic of relics) this.join(side, { ...relic, slot: relic.slot - RELIC_NUM }, CombatCardType.GODWEAPON);
    });
  }

  /** The fallen too, in the order in which they came. */
  team(side: number): Unit[] {
    return this.teams[side]!;
  }

  /** In the order of their places. */
  living(side: number): Unit[] {
    return this.lines[side]!.filter(({ alive }) => alive);
  }

  /**
   * Living units that aren't members, such as creatures called in, don't keep a side in the
   * battle.
   */
  holds(side: number): boolean {
    return this.team(side).some(({ isMember, alive }) => isMember && alive);
  }

  freeSlots(side: number): number[] {
    // A fallen member stays in the team and so keeps his place occupied; others free theirs when
    // `settle` removes them.
    return [...Array(TROOPS_NUM).keys()].filter((slot) => !this.team(side).some((unit) => unit.slot === slot));
  }

  /** The ground at a place, which can bear statuses too. */
  cell(side: number, slot: number): Unit {
    const known = this.units.find((one) => one.type === CombatCardType.GRID && one.side === side && one.slot === slot);
    return (
      known ??
      this.join(side, { sign: 0, card: 0, level: 0, star: 0, slot, attrs: {}, skills: [] }, CombatCardType.GRID)
    );
  }

  nextInstance(): number {
    return ++this.instances;
  }

  /** By a chance in percent, which is better for one who is `lucky`; without any, always. */
  happens(percent: number | undefined, lucky?: Unit): boolean {
    // Luck is added to the percentage: 30 with a luck of 20 gives 0.5.
    return percent === undefined || this.chance.happens((percent + (lucky?.percent('luck') ?? 0)) / 100);
  }

  fight(mostRounds: number): void {
    // If a side is empty from the start no round is played and `begin` never runs, yet the line-up
    // and the hit points are still needed.
    if (this.isOver) this.muster();
    while (this.round < mostRounds && !this.isOver) {
      this.report.beginRound(++this.round);
      // The round is opened in the report first, so that what the statuses and rage of the
      // beginning cause has a place in it.
      if (this.round === 1) this.begin();
      this.tellAll('roundStart');
      this.inTurns = true;
      this.report.goOn(SkillActType.PRE_ROUND);
      // One slot has its turn in each round: the relic from slot 0 in round 1, that from slot 1 in
      // round 2, and after `RELIC_NUM` rounds it starts over.
      for (const relic of this.units.filter(({ slot }) => slot + RELIC_NUM === (this.round - 1) % RELIC_NUM))
        this.invoke(relic);
      this.report.goOn(SkillActType.NORMAL);
      // The next unit is looked for anew after each turn, so a change of speed or a death counts
      // at once for the rest of the round.
      for (let unit = this.next(); unit && !this.isOver; unit = this.next()) this.takeTurn(unit);
      this.inTurns = false;
      this.report.goOn(SkillActType.AFTER_ROUND);
      this.endRound();
    }
  }

  cast(self: Unit, skill: Skill, aim = aimOf(self, skill), castType?: number): void {
    const act = newAct(this, self, skill);
    act.aim = aim;
    act.castType = castType;
    this.report.begin(act);
    // A fury uses up all rage, however much there was. It happens after the act has begun, so the
    // loss is reported as part of it.
    if (skill.kind === 'fury') addRage(self, -self.rage);
    takeSteps(act, skill.steps);
  }

  summon(master: Unit, sign: number, percent: number): void {
    const [slot] = this.freeSlots(master.side);
    if (slot === undefined) return;
    const unit = this.join(master.side, { ...summoned(master, sign, percent), slot }, CombatCardType.SUMMON);
    // `muster` gives hit points only to those who are there when it runs, so a creature called in
    // gets its own here.
    unit.maxHp = unit.hp = Math.ceil(unit.value('health'));
    // Marked as if it had had its turn, so it acts from the next round on.
    unit.calledIn = this.round;
    this.report.change(ActionType.ADD_CRET, unit);
  }

  move(unit: Unit, slot: number): void {
    unit.slot = slot;
    this.align(unit.side);
    this.report.change(ActionType.MOVE_CRET, unit);
  }

  fall(unit: Unit, by: Unit): void {
    this.fallen.add(unit);
    // `killed` is told only for a foe's deed, while `fell` follows in any case, also when
    // somebody's own side brought him down.
    if (by.side !== unit.side) this.clauses.tell('killed', by, { other: unit });
    this.clauses.tell('fell', unit, { other: by });
  }

  private get isOver(): boolean {
    return !this.holds(0) || !this.holds(1);
  }

  private join(side: number, fighter: Fighter, type?: number): Unit {
    const unit = new Unit(this, this.units.length + 1, side, fighter, type);
    this.units.push(unit);
    if (unit.stands) {
      this.team(side).push(unit);
      this.align(side);
    }
    for (const skill of unit.skills) this.clauses.add(unit, { skill });
    return unit;
  }

  private align(side: number): void {
    // Sorted into a new array, because `team` has to keep the order of arrival.
    this.lines[side] = this.team(side).toSorted((a, b) => a.slot - b.slot);
  }

  /** A report tells everybody's greatest hit points only once, so they are fixed here. */
  private muster(): void {
    for (const unit of this.teams.flat()) {
      const { maxHp, hp = 1 } = unit.fighter;
      unit.maxHp = maxHp ?? Math.max(1, Math.round(unit.value('health')));
      // With 1000 at most, a share of 0.25 gives 250. A share so small that it rounds to 0 still
      // leaves 1, so nobody who has joined starts dead.
      unit.hp = Math.max(1, Math.min(unit.maxHp, Math.round(unit.maxHp * hp)));
    }
    this.lineUp.push(...this.units.map(({ record }) => record));
  }

  private begin(): void {
    for (const unit of this.teams.flat()) {
      const buffs = [...(this.sides[unit.side]!.buffs ?? []), ...(unit.fighter.buffs ?? []), ...risingOf(unit)];
      for (const [id, level] of buffs) attach(unit, statusOf(id, level), unit);
      addRage(unit, unit.fighter.rage ?? RAGE_AT_START);
    }
    // After the statuses, since they can change the health from which the greatest hit points are
    // taken.
    this.muster();
    this.tellAll('start');
  }

  private next(): Unit | undefined {
    let first: Turn | undefined;
    for (const team of this.teams) {
      for (const unit of team) {
        // `calledIn` does two jobs: it keeps out who was called in during this round, and who has
        // already had his turn in it.
        if (!unit.alive || unit.calledIn >= this.round) continue;
        const turn = { unit, late: Number(Boolean(unit.is('late'))), speed: unit.value('speed') };
        if (!first || inTurn(turn, first) < 0) first = turn;
      }
    }
    return first?.unit;
  }

  private invoke(relic: Unit): void {
    for (const skill of relic.skills) if (skill.steps.length && !this.isOver) this.cast(relic, skill);
    this.settle();
  }

  private takeTurn(unit: Unit): void {
    this.turn++;
    // Set before any return below. Otherwise `next` would choose a stunned or bound unit again and
    // again, and the round would never end.
    unit.calledIn = this.round;
    if (unit.is('stunned')) return;
    const fury = isFurious(unit) && !unit.is('silenced') ? unit.skillOfKind('fury') : undefined;
    // Being bound stops only the ordinary attack; a fury still goes through.
    if (!fury && unit.is('bound')) return;
    const skill = fury ?? unit.skillOfKind('plain') ?? skillOf(BARE_HANDS);
    // Chosen here and not left to `cast`, because the clauses are told of the same targets
    // afterwards.
    const aim = aimOf(unit, skill);
    unit.actedIn = this.round;
    this.cast(unit, skill, aim);
    if (fury) unit.furies++;
    else if (unit.alive) addRage(unit, RAGE_OF_ATTACK + Number(this.happens(unit.percent('zeal'))));
    this.clauses.tell(fury ? 'raged' : 'attacked', unit, { other: aim });
    this.clauses.tell('acted', unit, { other: aim });
    this.settle();
  }

  private endRound(): void {
    this.tellAll('roundEnd');
    for (const unit of this.units) {
      // A gain with `until` 3 still counts during round 3 and is dropped at its end.
      unit.gains = unit.gains.filter(({ until }) => until > this.round);
      // Goes through a copy, as `expire` may change the list. A status with 2 rounds has 1 left
      // after the first end and expires at the second; one without a number of rounds doesn't run
      // down here.
      for (const held of [...unit.held]) if (held.rounds && !--held.rounds && !this.isOver) expire(held);
      this.settle();
    }
  }

  private tellAll(event: Happening): void {
    for (const unit of this.units) {
      if (unit.alive && !this.isOver) this.clauses.tell(event, unit);
      // Settled after each unit, so that the consequences for one are complete before the next
      // hears of the event.
      this.settle();
    }
  }

  /** Lets all answer what has happened. Who is still down then, stays down. */
  private settle(): void {
    // The answers come first: whoever they bring back to life is skipped below.
    this.clauses.answer();
    for (const unit of this.fallen) {
      if (unit.alive) continue;
      bury(unit);
      if (unit.isMember) continue;
      unit.held.length = 0;
      // Only now does the place become free for another. Members are left in the team, fallen as
      // they are.
      this.team(unit.side).splice(this.team(unit.side).indexOf(unit), 1);
      this.align(unit.side);
      this.report.change(ActionType.DEL_CRET, unit);
    }
    this.fallen.clear();
  }
}
