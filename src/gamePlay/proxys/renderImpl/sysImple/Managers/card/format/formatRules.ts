import type { stFormationGodWeapon } from '#game/kyr/netconnection/command';
import { Job } from '../Job.ts';

/** The grid: the front column, the middle and the back, each from its middle row over the upper to the lower. */
export const CELLS: readonly number[] = [0, 1, 2, 3, 4, 5, 6, 7, 8];
const isFront = (cell: number) => cell < 3;

export const RELIC_SLOTS: readonly number[] = [0, 1, 2];
/** The global parameters with the levels at which the second and the third slot open. */
export const RELIC_LEVELS: readonly number[] = [950, 951];

export const relicSlotsAt = (level: number, parameter: (id: number) => number): number =>
  1 + RELIC_LEVELS.filter((id) => level >= parameter(id)).length;

/** Relics by their slot, 0 for an empty one, and as they travel. */
export function relicsIn(slots?: Partial<stFormationGodWeapon> | null): number[] {
  return [slots?.pos1 ?? 0, slots?.pos2 ?? 0, slots?.pos3 ?? 0];
}
export const asSlots = ([pos1 = 0, pos2 = 0, pos3 = 0]: readonly number[]): stFormationGodWeapon => ({
  pos1,
  pos2,
  pos3,
});

/** A hero, as far as the automatic line-up looks at it. */
interface Recruit {
  readonly Sign: number;
  readonly Job: number;
  readonly Cp: number;
}

/** In a smaller team a guard would cost more than he protects. */
const LEAST_WITH_GUARD = 3;

/**
 * The strongest who may join, each of another kind, from the job that stands in front to the one that stands behind. A team
 * without a guard gives the place of its weakest to the strongest guard.
 */
export function pickTeam<Hero extends Recruit>(
  heroes: readonly Hero[],
  most: number,
  mayJoin: (hero: Hero) => boolean = () => true,
): Hero[] {
  const isGuard = (hero: Hero) => hero.Job === Job.GUARD;
  const wantsGuard = most >= LEAST_WITH_GUARD;
  const rated = heroes.map((hero) => ({ hero, power: hero.Cp })).sort((a, b) => b.power - a.power);
  const picks: Hero[] = [];
  for (const { hero } of rated) {
    const isFull = picks.length >= most;
    if (isFull && (!wantsGuard || picks.some(isGuard))) break;
    if ((isFull && !isGuard(hero)) || picks.some(({ Sign }) => Sign === hero.Sign) || !mayJoin(hero)) continue;
    if (isFull) picks.pop();
    picks.push(hero);
  }
  return picks.sort(byJob);
}

/** The order in which a team takes its places. */
export const byJob = (a: Pick<Recruit, 'Job'>, b: Pick<Recruit, 'Job'>): number =>
  Job.FORMATSORT.indexOf(a.Job) - Job.FORMATSORT.indexOf(b.Job);

/**
 * Gives each of a team in its order his cell among a tactic's: guards any in front, the others one behind. If there are too
 * few such, who comes first stands in front: never the healer while somebody else could.
 */
export function seat<Hero extends Pick<Recruit, 'Job'>>(
  heroes: readonly Hero[],
  cells: readonly number[],
  random: () => number,
): { hero: Hero; cell: number }[] {
  const front = cells.filter(isFront);
  const behind = cells.filter((cell) => !isFront(cell));
  const team = heroes.slice(0, cells.length);
  return team.map((hero, i) => {
    const [wanted] = hero.Job === Job.GUARD ? front.splice(Math.floor(random() * front.length), 1) : [];
    const row = team.length - i > behind.length && front.length ? front : behind;
    return { hero, cell: wanted ?? row.shift()! };
  });
}
