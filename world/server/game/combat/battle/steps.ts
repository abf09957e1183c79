import { CastType } from '#features/combat/CombatConst';
import { skillOf, statusOf } from '../rules/book.ts';
import type { Step } from '../rules/grammar.ts';
import { isOfKind } from '../rules/rows.ts';
import { choosable } from './aim.ts';
import { ache, heal, revive, strike } from './blows.ts';
import type { Act } from './Scene.ts';
import { addRage, detach, expire, inflict, prolong, strip } from './statuses.ts';
import type { Unit } from './Unit.ts';

/** How a client announces a skill that follows another. */
const CAST_TYPES: Record<string, number> = {
  combo: CastType.COMBO,
  pursuit: CastType.AFTER_CRIT,
  hunt: CastType.AFTER_KILL,
  finish: CastType.PURSUIT,
};

/** A share of a boss's hit points is never more than so many times the attack of who takes it. */
const BOSS_SHARE = 3;

/** Does a step to one unit, with its amount as drawn and counted. A blow that misses gives false. */
type Verb = (act: Act, it: Unit, amount: number, step: Step) => unknown;

/** So many percent of what the step names: the attack, his own hit points, the target's, or what has just happened. */
function share({ self, held, amount = 0 }: Act, it: Unit, percent: number, { of = 'attack', verb }: Step): number {
  const attack = (held?.giver ?? self).value('attack');
  const whole = { attack, health: self.maxHp, theirs: it.maxHp, amount }[of];
  if (whole === undefined) throw new Error(`there is no "of:${of}"`);
  const most = verb === 'hurt' && of === 'theirs' && it.isBoss ? attack * BOSS_SHARE : Infinity;
  return Math.min(most, (whole * percent) / 100);
}

const VERBS: Record<string, Verb> = {
  hit: (act, it, amount, { as }) => strike(act, it, amount, as),
  hurt(act, it, amount, step) {
    const damage = share(act, it, amount, step);
    if (damage > 0) ache(act, it, damage, step.as);
  },
  heal: (act, it, amount, step) => heal(act, it, share(act, it, amount, step)),
  revive,
  give(act, it, amount, step) {
    const { words, stacks = 1, rounds } = step;
    const charge = Math.round(share(act, it, amount, step));
    for (const name of act.battle.chance.some(words, stacks)) inflict(act, it, statusOf(name), rounds, charge);
  },
  remove(act, it, count, { words: [kind = ''], into, rounds }) {
    if (!it.held.some(({ status }) => isOfKind(status, kind))) return;
    act.battle.report.touch(act, it);
    if (strip(it, kind, count || Infinity).length && into) inflict(act, it, statusOf(into), rounds);
  },
  steal(act, it, _, { rounds }) {
    for (const { status, charge } of strip(it, 'buff')) inflict(act, act.self, status, rounds, charge);
  },
  /** Makes a status a round longer: one of a kind, or the one that has just come. */
  prolong(act, it, _, { words: [kind = act.status?.name ?? ''] }) {
    const held = it.held.findLast(({ status, rounds }) => rounds && isOfKind(status, kind));
    if (held) prolong(held);
  },
  /** Lets a status's time be up now. */
  settle(_, it, __, { words: [name] }) {
    for (const held of it.held.filter(({ status }) => status.name === name)) expire(held);
  },
  end: ({ held }) => held && detach(held),
  rage: (_, it, points) => addRage(it, points),
  gain({ battle }, it, amount, step) {
    const alike = it.gains.filter((gain) => gain.step === step);
    if (alike.length >= (step.stacks ?? 1)) it.gains.splice(it.gains.indexOf(alike[0]!), 1);
    const missed = Number(it.calledIn === battle.round);
    it.gains.push({ step, amount, until: step.rounds ? battle.round + step.rounds - 1 + missed : Infinity });
  },
  cast({ battle, self }, it, id, { as = '' }) {
    if (battle.inTurns && self.alive && !self.is('stunned')) battle.cast(self, skillOf(id), it, CAST_TYPES[as]);
  },
  summon(act, _, percent, { words: [sign] }) {
    act.battle.report.begin(act);
    act.battle.summon(act.self, Number(sign!.slice(1)), percent);
  },
  /** To the foremost free place of his side, if that is further ahead. */
  pull({ battle }, it) {
    const [slot] = battle.freeSlots(it.side);
    if (slot === undefined || it.isBoss || !battle.inTurns || Math.floor(slot / 3) >= it.row) return;
    battle.move(it, slot);
  },
};

/** The verbs that reach the fallen. */
const BEYOND = ['revive', 'steal', 'give', 'end'];

export const isVerb = (word: string): boolean => word in VERBS;

function targetsOf(act: Act, { to, verb }: Step): Unit[] {
  const { them, aim, self } = act;
  if (!to) return them ?? [aim ?? self];
  return to(act, verb === 'hit' && to.one ? choosable(self) : undefined);
}

function takeStep(act: Act, step: Step): void {
  const { battle, self, skill } = act;
  const reached = new Set<Unit>();
  for (let time = 0; time < (step.times ?? 1); time++) {
    const targets = targetsOf(act, step);
    const single = step.to ? step.to.one : targets.length === 1 && targets[0] === act.aim;
    if (step.verb === 'hit') act.blow = { kind: skill?.kind ?? 'other', single, melee: skill?.melee ?? false };
    for (const it of targets) {
      act.it = it;
      const applies =
        (it.alive || BEYOND.includes(step.verb)) &&
        (step.if?.(act) ?? true) &&
        battle.happens(step.chance, skill && self);
      const drawn = step.most > step.amount ? battle.chance.between(step.amount, step.most) : step.amount;
      const amount = drawn * (step.per?.(act) ?? 1);
      if (!applies || VERBS[step.verb]!(act, it, amount, step) !== false) reached.add(it);
    }
  }
  act.them = [...reached];
}

/** A step that doesn't say whom it is for is for those of the step before; the first for the aim, or the doer himself. */
export function takeSteps(act: Act, steps: readonly Step[]): void {
  for (const step of steps) takeStep(act, step);
}
