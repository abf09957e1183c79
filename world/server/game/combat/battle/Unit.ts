import { CombatCardType, FeatureKind } from '#features/combat/CombatConst';
import type { pbCardObjOnMap } from '#game/kyr/netconnection/command';
import { heroKinds } from '../../card/index.ts';
import { type Skill, skillOf } from '../rules/book.ts';
import type { Step } from '../rules/grammar.ts';
import { ATTRIBUTE_OF, type Stat, type Trait } from '../rules/words.ts';
import type { Fighter } from '../setup.ts';
import type { Battle } from './Battle.ts';
import type { Held, InForce, Moment } from './Scene.ts';

/** From the top down, by the place in a row: the first stands in the middle. */
const LANES = [1, 0, 2];

/** What somebody has gained or lost by a step, beside statuses. */
interface Gain {
  step: Step;
  amount: number;
  /** The last round in which it counts. */
  until: number;
}

/** Whoever or whatever has a number in a report: a fighter, a relic, a cell of the ground. */
export class Unit {
  readonly skills: Skill[];
  readonly camp: number;
  readonly job: number;
  /** Decides between two who are equally fast. */
  readonly lot: number;
  readonly held: Held[] = [];
  gains: Gain[] = [];
  slot: number;
  maxHp = 1;
  hp = 1;
  /** His rage in the pieces in which it came, since a report can only take back a piece as it gave it. */
  readonly ragePieces: { instance: number; points: number }[] = [];
  furies = 0;
  blows = 0;
  /** The last rounds in which he has acted, lost hit points and been angered by a blow. */
  actedIn = 0;
  hurtIn = -1;
  angeredIn = 0;
  /** The last in which his turn has come, whether or not he could use it. */
  calledIn = 0;

  constructor(
    readonly battle: Battle,
    readonly id: number,
    readonly side: number,
    readonly fighter: Fighter,
    readonly type: number = fighter.monster ? CombatCardType.MONSTER : CombatCardType.HERO,
  ) {
    const creature = this.stands ? heroKinds.row(fighter.sign) : undefined;
    this.camp = creature?.camp ?? -1;
    this.job = creature?.job ?? -1;
    this.slot = fighter.slot;
    this.lot = battle.chance.next();
    this.skills = fighter.skills.map(([skill, level]) => skillOf(skill, level));
  }

  /** He has a place and can be hit. */
  get stands(): boolean {
    return this.type !== CombatCardType.GRID && this.type !== CombatCardType.GODWEAPON;
  }

  /** He was there from the beginning: a side holds out as long as one of these does. */
  get isMember(): boolean {
    return this.stands && this.type !== CombatCardType.SUMMON;
  }

  get alive(): boolean {
    return this.hp > 0;
  }

  get isBoss(): boolean {
    return this.fighter.boss ?? false;
  }

  get otherSide(): number {
    return 1 - this.side;
  }

  /** 0 is the front. */
  get row(): number {
    return Math.floor(this.slot / LANES.length);
  }

  get lane(): number {
    return LANES[this.slot % LANES.length] ?? 1;
  }

  get rage(): number {
    return this.ragePieces.reduce((sum, { points }) => sum + points, 0);
  }

  skillOfKind(wanted: Skill['kind']): Skill | undefined {
    return this.skills.findLast(({ kind }) => kind === wanted);
  }

  /** An attribute that is kept in hundredths of a percent, in percent. */
  rate(attribute: number): number {
    return (this.fighter.attrs[attribute] ?? 0) / 100;
  }

  /** One of the four great attributes, as it is now. */
  value(stat: 'health' | 'attack' | 'defence' | 'speed', moment?: Moment): number {
    return (this.fighter.attrs[ATTRIBUTE_OF[stat]] ?? 0) * Math.max(0.1, 1 + this.boost(stat, moment) / 100);
  }

  /** Any of the others. */
  percent(stat: Stat, moment?: Moment): number {
    return this.rate(ATTRIBUTE_OF[stat]) + this.boost(stat, moment);
  }

  /** The clause by which he is so. Asking counts as using it. */
  is(trait: Trait, moment?: Moment): InForce | undefined {
    const { clauses } = this.battle;
    return clauses.about(this, 'is', trait, moment).find(({ clause }) => clauses.use(clause))?.clause;
  }

  /** How a report shows him. */
  get record(): pbCardObjOnMap {
    const { sign, card, model, level, star, monster, skin, spirit = 0, limitBreak = 0 } = this.fighter;
    const looks = [
      [FeatureKind.MODEL, this.stands && !skin && !monster ? heroKinds.row(sign).sceneModel : model],
      [FeatureKind.SKIN, skin],
      [FeatureKind.MONSTER, monster],
    ];
    return {
      tmpid: this.id,
      side: this.side,
      cardType: this.type,
      cardpos: this.slot,
      cardid: card,
      belongtype: sign,
      cardlev: level,
      cardstar: star,
      spiritlv: spirit,
      limitoverlv: limitBreak,
      nowhp: this.hp,
      maxhp: this.maxHp,
      feature: looks.flatMap(([itemid = 0, itemcount]) => (itemcount ? { itemid, itemcount } : [])),
      task: 0,
    };
  }

  private boost(stat: Stat, moment?: Moment): number {
    let sum = 0;
    for (const { step, amount } of this.gains) if (step.words[0] === stat) sum += amount;
    for (const { clause, scene } of this.battle.clauses.about(this, 'boost', stat, moment)) {
      sum += clause.head.amount * (clause.head.per?.(scene) ?? 1);
    }
    return sum;
  }
}
