import { type Hero, type HeroRecord, toHero } from '#features/card/strength/Hero';
import { allWays, powerOf, skillsOf, sumAttrs, sumsOf, withMeta } from '#features/card/strength/strength';
import { joinOwned, type Owner, type Skill, type Way } from '#features/card/strength/Way';
import { wornSkinOf } from '#features/fashion/fashionRules';
import type { AttrEntry, AttrTotals } from '#game/resource/pattern/attrLists';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { type Person, Resident } from '../kit/index.ts';
import { castOf, type HeldHero, heroesOf } from './heroes.ts';

declare module '../Feature.ts' {
  interface Feature {
    /** What somebody has of it that makes his heroes stronger: what its `Way` reads. Others see it on his card. */
    owns?(person: Person): Owner;
  }
}

export interface Strength {
  hero: Hero;
  /** By type, with those that formulas make of the others: 1 is the hit points in all. */
  attrs: AttrTotals;
  power: number;
  /** Those that it can use. */
  skills: Skill[];
  /** The one that it wears, if any. */
  skin?: number;
}

export const TEAM_SIZE = 6;

export const ownedBy = (person: Person): Owner =>
  joinOwned(...person.zone.game.features.having('owns').map(({ owns }) => owns(person)));

const waysOfOwners = new WeakMap<Owner, Way[]>();

/** All ways, with the attributes that each of an owner's heroes has alike added up once. */
function waysFor(hero: Hero, owner: Owner): Way[] {
  if (!waysOfOwners.has(owner)) {
    const kind = AttrDisType.ALL_CARD;
    const alike = sumAttrs(allWays().map((way) => (way.kind === kind && way.attrs?.(hero, owner)) || []));
    const others = allWays().filter((way) => way.kind !== kind);
    waysOfOwners.set(owner, [...others, { name: '全体', kind, attrs: () => alike }]);
  }
  return waysOfOwners.get(owner)!;
}

/**
 * A hero by the client's own rules, with what its owner has, if it has one, with a bonus such as that of its cell, and with
 * skills that are lent to it.
 */
export function strengthOf(
  record: HeroRecord,
  owner: Owner = {},
  bonus: readonly AttrEntry[] = [],
  lent: readonly Skill[] = [],
): Strength {
  const hero = toHero(record);
  const skills = [...skillsOf(hero, owner), ...lent];
  const attrs = withMeta(sumAttrs([sumsOf(hero, owner, skills, waysFor(hero, owner)), bonus]));
  const skin = wornSkinOf(owner, hero.sign) || undefined;
  return { hero, attrs: AttrType.arr2Dic(attrs), power: powerOf(attrs), skills, skin };
}

/** What was last worked out for a hero, and what it and its owner were then. */
interface Known<Value> {
  state: string;
  owned: string;
  value: Value;
}

/**
 * Works something out for heroes of one owner, and only for those of whom anything has changed since: looking for that takes
 * a hundredth of the time.
 */
function remember<Value>(known: WeakMap<HeldHero, Known<Value>>, owner: Owner) {
  const owned = JSON.stringify(owner);
  return (held: HeldHero, more: unknown, workOut: () => Value): Value => {
    const state = JSON.stringify([held, more]);
    const last = known.get(held);
    if (last?.state === state && last.owned === owned) return last.value;
    const value = workOut();
    known.set(held, { state, owned, value });
    return value;
  };
}

const powers = new WeakMap<HeldHero, Known<number>>();
/** Residents change once a day, and then have other heroes. Whoever changes one says `forgetPowers`. */
const ofResidents = new WeakMap<HeldHero, number>();
/** What a resident owns, by the list of his heroes. */
const owners = new WeakMap<readonly HeldHero[], Owner>();
const inTeams = new WeakMap<HeldHero, Known<Strength>>();

export function forgetPowers(resident: Resident): void {
  const heroes = castOf(resident);
  owners.delete(heroes);
  for (const hero of heroes) ofResidents.delete(hero);
}

function ownerOf(resident: Resident): Owner {
  const heroes = castOf(resident);
  if (!owners.has(heroes)) owners.set(heroes, ownedBy(resident));
  return owners.get(heroes)!;
}

/** The power of many heroes of one owner. Whoever wants somebody's best asks for hundreds. */
export function rate(heroes: readonly HeldHero[], person: Person): { held: HeldHero; power: number }[] {
  if (person instanceof Resident) {
    const missing = heroes.filter((held) => !ofResidents.has(held));
    const owner = missing.length ? ownerOf(person) : {};
    for (const held of missing) ofResidents.set(held, strengthOf(held, owner).power);
    return heroes.map((held) => ({ held, power: ofResidents.get(held)! }));
  }
  const owner = ownedBy(person);
  const recall = remember(powers, owner);
  return heroes.map((held) => ({ held, power: recall(held, 0, () => strengthOf(held, owner).power) }));
}

/** `strengthOf` for the heroes of a team, which is asked for after almost everything that a player does. */
export function strengthsFor(
  person: Person,
): (held: HeldHero, bonus: readonly AttrEntry[], lent?: Skill[]) => Strength {
  const owner = person instanceof Resident ? ownerOf(person) : ownedBy(person);
  // his teams are kept as a whole
  if (person instanceof Resident) return (held, bonus, lent) => strengthOf(held, owner, bonus, lent);
  const recall = remember(inTeams, owner);
  return (held, bonus, lent) => recall(held, [bonus, lent], () => strengthOf(held, owner, bonus, lent));
}

/** Somebody's strongest heroes, each of another kind, the strongest first. */
export function bestHeroesOf(person: Person, count = TEAM_SIZE): HeldHero[] {
  const best = new Map<number, HeldHero>();
  for (const { held } of rate(heroesOf(person), person).sort((a, b) => b.power - a.power)) {
    const { sign } = toHero(held);
    if (!best.has(sign)) best.set(sign, held);
  }
  return [...best.values()].slice(0, count);
}
