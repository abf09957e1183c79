import { CombatCardType } from '#features/combat/CombatConst';
import { skillRows } from '../rules/rows.ts';
import { ATTRIBUTE_OF } from '../rules/words.ts';
import type { Fighter, Levelled } from '../setup.ts';
import type { Unit } from './Unit.ts';

/** So many heroes of one camp in a team rise together. */
const TO_RISE = 3;
const RISING = [710000, 700000, 720000, 730000, 750000, 740000, 760000];

export function risingOf(unit: Unit): Levelled[] {
  const kin = unit.battle
    .team(unit.side)
    .filter(({ camp, type }) => camp === unit.camp && type === CombatCardType.HERO);
  return kin.length >= TO_RISE && kin.includes(unit) ? [[RISING[unit.camp]!, 1]] : [];
}

/** A creature's skills are numbered after it: 500101 to 500104 are those of 5001. */
export const skillsOfCreature = (sign: number): Levelled[] =>
  [1, 2, 3, 4].flatMap((place): Levelled[] => (skillRows.get(sign * 100 + place) ? [[sign * 100 + place, 1]] : []));

/** A creature with a share of its master's strength. That of a boss is measured by his attack alone. */
export function summoned({ fighter, maxHp }: Unit, sign: number, percent: number): Omit<Fighter, 'slot'> {
  const { health, attack, defence, speed } = ATTRIBUTE_OF;
  const own = (attribute: number) => fighter.attrs[attribute] ?? 0;
  const attrs = {
    [health]: (Math.min(maxHp, 10 * own(attack)) * percent) / 100,
    [attack]: (own(attack) * percent) / 100,
    [defence]: own(defence),
    [speed]: own(speed),
  };
  return { sign, card: sign, level: fighter.level, star: fighter.star, attrs, skills: skillsOfCreature(sign) };
}
