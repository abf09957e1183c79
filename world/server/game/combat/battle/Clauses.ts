import type { Skill } from '../rules/book.ts';
import type { Happening } from '../rules/words.ts';
import type { Battle } from './Battle.ts';
import { type Act, type Held, type InForce, type Moment, newAct, type Scene } from './Scene.ts';
import { takeSteps } from './steps.ts';
import type { Unit } from './Unit.ts';

/** An answer to an answer to an answer is the last: two rules could otherwise call each other for ever. */
const DEEPEST = 3;
const NONE: readonly never[] = [];
const ALWAYS_HEARD: Happening[] = ['fell', 'given', 'ended'];

/** What a status that somebody got in his turn doesn't hear of that turn. */
const OF_A_TURN: Happening[] = ['acted', 'attacked', 'raged'];

/** All clauses that are in force in a battle, and those that something has called up and that wait for their moment. */
export class Clauses {
  /** By their verbs and topics. */
  private readonly inForce: Record<string, Map<string, InForce[]>> = {};
  private readonly waiting: { clause: InForce; act: Act; depth: number }[] = [];
  private depth = 0;

  constructor(private readonly battle: Battle) {}

  add(owner: Unit, { skill, held }: { skill?: Skill; held?: Held }): void {
    const since = this.battle.turn;
    // a full battle has thousands of them: all are made alike, and none is copied
    for (const { topic, head, steps } of (skill ?? held!.status).clauses) {
      const inForce: InForce = { topic, head, steps, owner, skill, held, since, calls: 0, uses: [] };
      this.inForce[head.verb] ??= new Map();
      const others = this.inForce[head.verb]!.get(topic);
      if (others) others.push(inForce);
      else this.inForce[head.verb]!.set(topic, [inForce]);
    }
  }

  remove(held: Held): void {
    for (const { topic, head } of held.status.clauses) {
      const others = this.all(head.verb, topic).filter((clause) => clause.held !== held);
      this.inForce[head.verb]!.set(topic, others);
    }
  }

  /** The lasting clauses on a topic that hold for somebody at this moment, whoever owns them. */
  about(it: Unit, verb: 'boost' | 'is' | 'resist', topic = '', moment?: Moment): { clause: InForce; scene: Scene }[] {
    const found = [];
    for (const clause of this.all(verb, topic)) {
      const { owner, head } = clause;
      if ((!head.to && owner !== it) || !this.works(clause)) continue;
      const scene: Scene = newAct(this.battle, owner, clause.skill, clause.held, moment);
      scene.it = it;
      if ((head.to?.(scene).includes(it) ?? true) && (head.if?.(scene) ?? true)) found.push({ clause, scene });
    }
    return found;
  }

  /** Whether a clause comes into play this time, by its limits and its chance. */
  use(clause: InForce): boolean {
    const { limit = Infinity, eachRound = Infinity, every = 1, chance } = clause.head;
    const { round } = this.battle;
    if (clause.uses.length >= limit || clause.uses.filter((one) => one === round).length >= eachRound) return false;
    if (++clause.calls % every || !this.battle.happens(chance, clause.skill && clause.owner)) return false;
    clause.uses.push(round);
    return true;
  }

  /** Something has happened to `subject`. Those who care answer when what is going on is over. */
  tell(event: Happening, subject: Unit, moment: Moment = {}, only?: Held): void {
    if (this.depth >= DEEPEST && !ALWAYS_HEARD.includes(event)) return;
    const { battle } = this;
    for (const clause of this.all('on', event)) {
      const { owner, head, skill, held } = clause;
      if ((only && held !== only) || (!head.by && owner !== subject)) continue;
      if (held && clause.since === battle.turn && OF_A_TURN.includes(event)) continue;
      const act = newAct(battle, owner, skill, held, moment);
      act.event = event;
      act.subject = subject;
      // who has just fallen is of no group any more, but still of his side
      const among = head.by?.(act);
      if (among && !(subject.alive ? among.includes(subject) : among.some(({ side }) => side === subject.side)))
        continue;
      this.waiting.push({ clause, act, depth: this.depth + 1 });
    }
  }

  /** Lets all answer who were called up, and those whom they call up. */
  answer(): void {
    for (let next = this.waiting.shift(); next; next = this.waiting.shift()) {
      const { clause, act, depth } = next;
      const lastWords = act.event === 'fell' && act.subject === clause.owner;
      if (!this.works(clause, lastWords) || !(clause.head.if?.(act) ?? true) || !this.use(clause)) continue;
      this.depth = depth;
      takeSteps(act, clause.steps);
    }
    this.depth = 0;
  }

  private all(verb: string, topic: string): readonly InForce[] {
    return this.inForce[verb]?.get(topic) ?? NONE;
  }

  private works({ owner, held }: InForce, evenFallen = false): boolean {
    if (held) return owner.held.includes(held);
    return (owner.alive || evenFallen) && !this.all('is', 'forgetful').some((one) => one.owner === owner);
  }
}
