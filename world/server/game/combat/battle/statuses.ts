import { BuffUpdateType, GP_MAX_RAGE } from '#features/combat/CombatConst';
import { DmgType } from '#features/combat/DmgType';
import { parameter } from '../../kit/index.ts';
import { type Status, statusOf } from '../rules/book.ts';
import { isOfKind } from '../rules/rows.ts';
import { resultOf } from './Report.ts';
import type { Act, Held } from './Scene.ts';
import type { Unit } from './Unit.ts';

/** A report has no field for rage: it tells it by a status that nobody sees, whose level is its points. */
const RAGE = 3061;

const clauseOf = ({ clauses }: Status, verb: 'on' | 'is', about: string) =>
  clauses.find(({ head, topic }) => head.verb === verb && topic === about);

export const shieldOf = ({ held }: Unit): Held | undefined => held.find(({ charge }) => charge > 0);

/** Lays a status on somebody, or renews the one that he has. */
export function attach(bearer: Unit, status: Status, giver: Unit, rounds = 0, charge = 0): void {
  const { battle } = bearer;
  const alike = bearer.held.filter((one) => one.status.id === status.id);
  const room = alike.length < (clauseOf(status, 'is', 'stacked')?.head.amount ?? 1);
  const held = room
    ? { instance: battle.nextInstance(), status, bearer, giver, rounds, charge: 0, taken: 0 }
    : alike.reduce((shortest, one) => (one.rounds < shortest.rounds ? one : shortest));
  Object.assign(held, { giver, rounds: rounds && held.rounds && Math.max(rounds, held.rounds) });
  held.charge += charge;
  if (room) {
    bearer.held.push(held);
    battle.clauses.add(bearer, { held });
  }
  const target = resultOf(bearer, charge, DmgType.SHIELD, { finalhp: held.charge });
  const infos = charge ? [{ target, triggerTargets: [] }] : [];
  battle.report.status(held, alike.length ? BuffUpdateType.MERGE : BuffUpdateType.ADD, { infos });
  battle.clauses.tell('given', bearer, { other: giver }, held);
}

export function detach(held: Held): void {
  const { bearer, charge } = held;
  if (!bearer.held.includes(held)) return;
  bearer.held.splice(bearer.held.indexOf(held), 1);
  bearer.battle.clauses.remove(held);
  const infos = charge ? [{ target: resultOf(bearer, 0, DmgType.SHIELD_DEL, { finalhp: 0 }), triggerTargets: [] }] : [];
  bearer.battle.report.status(held, BuffUpdateType.DELETE, { infos });
}

/** A skill or a status tries to put a status on somebody, who may resist it. */
export function inflict(act: Act, target: Unit, status: Status, rounds = 0, charge = 0): void {
  const { battle } = act;
  const giver = act.held?.giver ?? act.self;
  if (!target.alive && !clauseOf(status, 'is', 'snuffed')) return;
  const harmful = isOfKind(status, 'debuff');
  const moment = { other: giver, status };
  if (status.kind === 'control' && battle.happens(target.percent('controlResist') - giver.percent('control'))) return;
  const resisted = battle.clauses
    .about(target, 'resist', '', moment)
    .find(({ clause }) => clause.head.words.some((word) => isOfKind(status, word)) && battle.clauses.use(clause));
  if (resisted) {
    const { into } = resisted.clause.head;
    if (into === 'back' && giver.stands && giver.alive) attach(giver, status, target, lasting(giver, status, rounds));
    else if (into && into !== 'back') attach(target, statusOf(into), target, lasting(target, statusOf(into), rounds));
    return;
  }
  const shorter = harmful && rounds > 1 && target.is('hardy') ? 1 : 0;
  battle.report.touch(act, target);
  attach(target, status, giver, lasting(target, status, rounds - shorter), charge);
  if (!harmful) return;
  battle.clauses.tell('inflicted', giver, { other: target, status });
  battle.clauses.tell('suffered', target, moment);
}

/**
 * A round whose turn the bearer has already had doesn't count, unless the status does its work as rounds end. One that is
 * gone as soon as it is given has a round, since none would be told as for good.
 */
function lasting(bearer: Unit, status: Status, rounds: number): number {
  if (clauseOf(status, 'on', 'given')?.steps.some(({ verb }) => verb === 'end')) return 1;
  const missed = bearer.calledIn === bearer.battle.round && !clauseOf(status, 'on', 'roundEnd');
  return rounds && rounds + Number(missed);
}

export function prolong(held: Held): void {
  if (!held.rounds) return;
  held.rounds++;
  held.bearer.battle.report.status(held, BuffUpdateType.ROUND_CHANGE, { lev: 1 });
}

/** Takes away the latest statuses of a kind, and gives them. */
export function strip(bearer: Unit, kind: string, count = Infinity): Held[] {
  const taken = bearer.held
    .filter(({ status }) => isOfKind(status, kind) && !(status.kind === 'buff' && bearer.is('colourfast')))
    .slice(-count);
  for (const held of taken) detach(held);
  if (taken.some(({ status }) => status.kind === 'buff')) bearer.battle.clauses.tell('stripped', bearer);
  return taken;
}

/** Its time is up: it has its last word, and goes. */
export function expire(held: Held): void {
  const { clauses } = held.bearer.battle;
  clauses.tell('ended', held.bearer, { amount: held.taken }, held);
  clauses.answer();
  detach(held);
}

/** Who stays down keeps nothing but what keeps him down. */
export function bury(unit: Unit): void {
  for (const held of [...unit.held]) if (!clauseOf(held.status, 'is', 'snuffed')) detach(held);
  unit.gains = [];
  addRage(unit, -unit.rage);
}

export const isFurious = (unit: Unit): boolean => unit.rage >= parameter(GP_MAX_RAGE);

function tellRage(bearer: Unit, { instance, points }: Unit['ragePieces'][number], changeType: number): void {
  const status = statusOf(RAGE, points);
  const held = { instance, status, bearer, giver: bearer, rounds: 0, charge: 0, taken: 0 };
  bearer.battle.report.status(held, changeType);
}

export function addRage(bearer: Unit, change: number): void {
  const { battle, ragePieces } = bearer;
  const wanted = Math.max(0, Math.min(parameter(GP_MAX_RAGE), bearer.rage + change));
  while (bearer.rage > wanted) tellRage(bearer, ragePieces.pop()!, BuffUpdateType.DELETE);
  if (bearer.rage === wanted) return;
  ragePieces.push({ instance: battle.nextInstance(), points: wanted - bearer.rage });
  tellRage(bearer, ragePieces.at(-1)!, BuffUpdateType.ADD);
}
