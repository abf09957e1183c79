import type { Skill } from '../rules/book.ts';
import type { Unit } from './Unit.ts';

const orAll = (units: Unit[], wanted: (unit: Unit) => unknown) => (units.some(wanted) ? units.filter(wanted) : units);

/** The foes at whom somebody can aim a single blow. */
export function choosable(unit: Unit): Unit[] {
  const provoker = unit.is('provoked')?.held?.giver;
  if (provoker?.alive && provoker.stands && provoker.side !== unit.side) return [provoker];
  const seen = orAll(unit.battle.living(unit.otherSide), (foe) => !foe.is('hidden'));
  return unit.is('unswerving') ? seen : orAll(seen, (foe) => foe.is('taunting'));
}

const farness = (a: Unit, b: Unit) => Math.abs(a.lane - b.lane);

/** Whom he goes for: the nearest in the foremost row, as long as he has his wits. */
export function aimOf(unit: Unit, { kind }: Skill): Unit | undefined {
  const { battle } = unit;
  const friends = battle.living(unit.side).filter((friend) => friend !== unit);
  if (kind === 'plain' && friends.length && unit.is('confused')) return battle.chance.pick(friends);
  if (kind === 'plain' && unit.is('wandering')) return battle.chance.pick(battle.living(unit.otherSide));
  return choosable(unit).sort((a, b) => a.row - b.row || farness(a, unit) - farness(b, unit))[0];
}
