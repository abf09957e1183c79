import { cardIdOf, getStarMaxLev } from '#features/card/heroTables';
import { Job } from '#features/card/Job';
import { newRecord } from '#features/card/strength/Hero';
import type { CardTpl } from '#game/resource/pattern/CardTpl';
import type { Chance, Resident } from '../kit/index.ts';
import type { HeldHero } from './heroes.ts';
import { heroLevels, heroStars, roster } from './tables.ts';

/** The jobs of a team that can hold its own. */
const TEAM = [Job.GUARD, Job.ATTACK, Job.PRIEST, Job.ASSASSIN, Job.CONTROL, Job.ATTACK];
/** How far each of somebody's teams has come, beside his first. Some modes ask for three. */
const TEAMS = [1, 0.8, 0.65];
/** The level of somebody's best heroes, for each of his own. */
const HERO_LEVELS = 1.7;
/** With so many levels somebody has come by heroes of the next rarity. */
const LEVELS_A_RARITY = 25;

/** The star with which the heroes of each rarity are found. */
const FOUND_AT = [3, 3, 4, 5, 5, 5, 5];
export const foundAt = ({ tx }: CardTpl): number => FOUND_AT[tx]!;

/** A hero that was raised to a level, with the grade and the stars which that takes. */
export function raised(kind: CardTpl, level: number, stars = foundAt(kind)): HeldHero {
  const { id, insqua, star } = heroLevels.get(Math.max(1, Math.round(level))) ?? heroLevels.all.at(-1)!;
  // some kinds end at a lower star than others
  if (!heroStars.get(cardIdOf(kind.sign, star))) return raised(kind, getStarMaxLev(star - 1), stars);
  return { ...newRecord(cardIdOf(kind.sign, Math.max(star, stars))), lev: id, insqua };
}

/** Three teams of somebody of this level, the best first, and no hero twice. */
export function teamsAt(level: number, chance: Chance): HeldHero[] {
  const left = new Set(roster());
  const rarity = 1 + level / LEVELS_A_RARITY;
  return TEAMS.flatMap((share) =>
    TEAM.map((job) => {
      const able = [...left].filter((kind) => kind.job === job);
      const kind = chance.pick(able, ({ tx }) => 4 ** -Math.abs(tx - rarity * share));
      left.delete(kind);
      return raised(kind, level * HERO_LEVELS * share * (0.9 + chance.next() / 10));
    }),
  );
}

/** In which of a resident's teams a hero stands, the best being 1: their ids follow from the best down. */
export const teamWith = ({ cardonlyid }: HeldHero): number => Math.ceil(cardonlyid / TEAM.length);

const dressed = new WeakSet<HeldHero>();

/** Has each feature give a resident's hero what it wears, unless they have. */
export function dress(hero: HeldHero, resident: Resident): HeldHero {
  if (dressed.has(hero)) return hero;
  dressed.add(hero);
  const { zone, id } = resident;
  for (const { outfit } of zone.game.features.having('outfit')) {
    outfit(hero, resident, zone.chance(id, 'outfit', hero.cardonlyid));
  }
  return hero;
}
