import type { Skill, Status } from '../rules/book.ts';
import type { Clause } from '../rules/grammar.ts';
import type { Happening } from '../rules/words.ts';
import type { Battle } from './Battle.ts';
import type { Detail } from './Report.ts';
import type { Unit } from './Unit.ts';

/** A status on somebody. */
export interface Held {
  /** Its own number in the report. */
  instance: number;
  status: Status;
  bearer: Unit;
  giver: Unit;
  /** Ends of rounds until it is over; 0 for one that stays. */
  rounds: number;
  /** What a shield can still take. */
  charge: number;
  /** What the bearer has lost since it came. */
  taken: number;
}

/** A clause of somebody's skill, or of a status on him, as long as it is in the battle. */
export interface InForce extends Clause {
  owner: Unit;
  skill?: Skill;
  held?: Held;
  /** The turn in which it came. */
  since: number;
  /** How often it was called upon, and the rounds in which it worked. */
  calls: number;
  uses: number[];
}

/** What is going on, as far as a rule may ask about it. */
export interface Moment {
  other?: Unit;
  /** The damage or the healing. */
  amount?: number;
  status?: Status;
  blow?: { kind: Skill['kind']; single: boolean; melee: boolean };
}

/** All that the words of a rule can mean while it is carried out. */
export interface Scene extends Moment {
  battle: Battle;
  self: Unit;
  /** What has called the rule up, and to whom that happened. */
  event?: Happening;
  subject?: Unit;
  aim?: Unit;
  them?: Unit[];
  /** The one whose turn it is within a step. */
  it?: Unit;
}

/** A skill or a status at work. */
export interface Act extends Scene {
  skill?: Skill;
  held?: Held;
  /** How a skill came to be cast, if not by its turn. */
  castType?: number;
  /** Where the report tells of it, once there is something to tell. */
  detail?: Detail;
}

/** A battle has thousands of acts, and reads them quickly because all of them have all fields from the start. */
export const newAct = (battle: Battle, self: Unit, skill?: Skill, held?: Held, moment?: Moment): Act => ({
  battle,
  self,
  skill,
  held,
  other: moment?.other,
  amount: moment?.amount,
  status: moment?.status,
  blow: moment?.blow,
  event: undefined,
  subject: undefined,
  aim: undefined,
  them: undefined,
  it: undefined,
  castType: undefined,
  detail: undefined,
});
