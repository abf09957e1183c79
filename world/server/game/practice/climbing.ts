// What the three kinds of towers share.
import { feature } from '../feature/index.ts';
import type { Chance, Person, Resident } from '../kit/index.ts';
import { title } from '../title.ts';

/** A team that is so many times as strong as a floor asks wins it without a battle, unless a boss lives there. */
const SKIP_AT = 3;
/** About what a resident's first team has, by the square of his level. Working it out would take too long for a login. */
const POWER_BY_LEVEL = 50;

export const skips = ({ skip }: { skip: number }, power: number, asked: number): boolean =>
  skip > 0 && power >= asked * SKIP_AT;

/** How many of some floors, by the powers that they ask, a resident has cleared with a share of his strength. */
export function reachOf({ level }: Resident, chance: Chance, asked: readonly number[], share = 1): number {
  const power = (POWER_BY_LEVEL * level ** 2 * share * chance.between(85, 105)) / 100;
  return asked.filter((one) => one <= power).length;
}

/** Of somebody's look, what a ranking of climbers shows. */
export function figureOf(person: Person) {
  const { headId = person.head, bodyId = person.head, headframeid } = feature.look!(person);
  return { headId, bodyId, headframe: headframeid, titleId: title.look!(person).titleid };
}
