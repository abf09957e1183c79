import { CardCmd } from '#features/card/CardCmd';
import { Hold, hasRaisedJewel } from '#features/card/Hold';
import { newRecord } from '#features/card/strength/Hero';
import type { pbDisPlayFormationSingle, stSingleCardInfo } from '#game/kyr/netconnection/command';
import { noteGain } from '../kit/gains.ts';
import { type Chance, did, FAILED, facet, kept, need, type Person, type Player, Resident } from '../kit/index.ts';
import { dress, teamsAt, teamWith } from './casts.ts';
import { heroStars } from './tables.ts';

/** A hero with all that it wears, as its owner's client gets it. */
export type HeldHero = stSingleCardInfo;

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the hero at its star. */
    gotHero: { hero: HeldHero };
    lostHeroes: { heroes: readonly HeldHero[] };
    /** Some of his heroes may have other attributes now. */
    strengthChanged: Plain;
  }
}

declare module '../Feature.ts' {
  interface Feature {
    /** The `Hold` by which it keeps a hero from being used up, or 0. */
    holds?(player: Player, hero: HeldHero): number;
    /** Gives a resident's hero what somebody of his level would have given it. */
    outfit?(hero: HeldHero, resident: Resident, chance: Chance): void;
  }
}

/** `next` is the id of whoever comes next; `topStar` the highest that any has ever had. */
export const heroBagOf = kept('card', () => ({
  heroes: [] as HeldHero[],
  next: 1,
  locked: [] as number[],
  purchases: 0,
  topStar: 0,
}));

/**
 * Who somebody's heroes are, and how far they have come: a player's in the order in which they came, a resident's from the
 * best down, each of another kind. What a resident's wear is made up when somebody asks for that, since lists ask for the
 * first team of hundreds, and hardly ever for the others.
 */
export const castOf = facet<readonly HeldHero[]>('card', {
  player: (player) => heroBagOf(player).heroes,
  resident: ({ level }, chance) => teamsAt(level, chance).map((hero, i) => ({ ...hero, cardonlyid: i + 1 })),
});

/** The same heroes, with all that they wear. */
export function heroesOf(person: Person): readonly HeldHero[] {
  if (person instanceof Resident) for (const hero of castOf(person)) dress(hero, person);
  return castOf(person);
}

export function heroOf(person: Person, id: number): HeldHero | undefined {
  const hero = castOf(person).find(({ cardonlyid }) => cardonlyid === id);
  return hero && person instanceof Resident ? dress(hero, person) : hero;
}

/**
 * Those of a kind among whom somebody's strongest is. A resident's second team comes nowhere near his first, so few of his
 * heroes have to be dressed for it.
 */
export function contendersOf(person: Person, isOfKind: (hero: HeldHero) => boolean): readonly HeldHero[] {
  const heroes = castOf(person).filter(isOfKind);
  if (!(person instanceof Resident)) return heroes;
  return heroes.filter((hero) => teamWith(hero) === teamWith(heroes[0]!)).map((hero) => dress(hero, person));
}

/** The hero that a client names; it refuses if that isn't the player's. */
export const needHero = (player: Player, id: number, code = FAILED): HeldHero =>
  need(
    heroesOf(player).find(({ cardonlyid }) => cardonlyid === id),
    code,
  );

/** Several, of which none may be named twice. */
export function needHeroes(player: Player, ids: readonly number[], code = FAILED): HeldHero[] {
  need(new Set(ids).size === ids.length, code);
  return ids.map((id) => needHero(player, id, code));
}

/** All that keeps a hero from being used up, as values of `Hold`. */
export function holdsOn(player: Player, hero: HeldHero): number[] {
  return [
    heroBagOf(player).locked.includes(hero.cardonlyid) && Hold.LOCKED,
    ...player.game.features.having('holds').map(({ holds }) => holds(player, hero)),
    hero.task && Hold.STAR_TASKS,
    hasRaisedJewel(hero) && Hold.JEWEL,
  ].flatMap((hold) => hold || []);
}

/** Such a hero's level, and what it wears, are only lent to it. */
export const isInCrystal = (player: Player, hero: HeldHero): boolean => holdsOn(player, hero).includes(Hold.IN_CRYSTAL);

/** Refuses unless a hero may be used up: with the request's own code for what holds it, where it has one. */
export function needFree(
  player: Player,
  hero: HeldHero,
  codes: Readonly<Record<number, number>> = {},
  tolerated: readonly number[] = [],
): void {
  const hold = holdsOn(player, hero).find((one) => !tolerated.includes(one));
  need(hold === undefined, codes[hold ?? Hold.NONE]);
}

function tell(player: Player, hero: HeldHero): void {
  const bag = heroBagOf(player);
  bag.topStar = Math.max(bag.topStar, heroStars.row(hero.cardid).star);
  player.send(CardCmd.MSG_CARD_UPDATE, { cardinfo: hero });
}

/** Whether there is a place for it is the caller's to ask. Rewards and summons give a hero's card instead. */
export function giveHero(player: Player, cardid: number, more: Partial<HeldHero> = {}): HeldHero {
  const bag = heroBagOf(player);
  const hero = { ...newRecord(cardid), ...more, cardonlyid: bag.next++ };
  bag.heroes.push(hero);
  tell(player, hero);
  did(player, 'gotHero', { of: cardid, hero });
  return hero;
}

/** For one who doesn't come as a card: whose line breaks over that is told of him when he is back. */
export const noteHero = (player: Player, cardid: number) => noteGain(player, [heroStars.row(cardid).actID, 1]);

/** One who is given up as he comes has been the player's all the same: he is found, and counted. */
export function passThrough(player: Player, cardid: number): void {
  did(player, 'gotHero', { of: cardid, hero: newRecord(cardid) });
}

/** Changes a hero and tells its owner; without `changes`, it only tells what was changed in place. */
export function changeHero(player: Player, hero: HeldHero, changes: Partial<HeldHero> = {}): void {
  tell(player, Object.assign(hero, changes));
  did(player, 'strengthChanged');
}

/** They are gone for good. What they wore is for its features to give back, when they hear "lostHeroes". */
export function takeHeroes(player: Player, heroes: readonly HeldHero[]): void {
  if (!heroes.length) return;
  const bag = heroBagOf(player);
  const ids = heroes.map(({ cardonlyid }) => cardonlyid);
  bag.heroes = bag.heroes.filter(({ cardonlyid }) => !ids.includes(cardonlyid));
  bag.locked = bag.locked.filter((id) => !ids.includes(id));
  player.send(CardCmd.MSG_DEL_CARD, { cardonlyid: ids });
  did(player, 'lostHeroes', { heroes, count: heroes.length });
}

/** A hero as others see it. */
export function shownHero({ lev, insqua, task, ...same }: HeldHero): pbDisPlayFormationSingle {
  return { gongming: 0, ...same, cardlev: lev, cardqualev: insqua, startask: task };
}
