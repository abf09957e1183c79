import { FmtType } from '#features/card/format/FmtType';
import { byJob, pickTeam, relicSlotsAt, seat } from '#features/card/format/formatRules';
import { bestTactic, cellAttrs, DEFAULT_TACTIC, tacticRow } from '#features/card/format/tactical/tacticRules';
import type { TacticalTpl } from '#features/card/format/tactical/tpl/TacticalTpl';
import { signOf } from '#features/card/heroTables';
import { newRecord, toHero } from '#features/card/strength/Hero';
import type { Id } from '#game/kyr/netconnection/Id';
import {
  castOf,
  forgetPowers,
  type HeldHero,
  heroesOf,
  heroKinds,
  heroOf,
  ownedBy,
  rate,
  type Strength,
  strengthOf,
  strengthsFor,
} from '../card/index.ts';
import { glanceAt, notePowers } from '../glance.ts';
import { type Chance, facet, kept, type Person, type Player, parameter, Resident } from '../kit/index.ts';
import { relicsOf } from '../relic/owned.ts';
import { tacticsOf, usableTactic, usableTactics } from './tactical.ts';

interface Place {
  id: number;
  cell: number;
  /** Whose it is, if it is hired. */
  lender?: Id;
  /** How far the hero had come as its team was `sentOut`. */
  copy?: Pick<HeldHero, 'cardid' | 'lev' | 'insqua'>;
}

/** A line-up as it is kept, by this feature or by a mode that has its own. */
export interface LineUp {
  places: Place[];
  tactic: number;
  /** By slot, 0 for none. */
  relics: number[];
  hidden: boolean;
}

/** A hero on its cell, with the tactic's bonus in its attributes and its power. */
export interface Member extends Strength {
  cell: number;
  held: HeldHero;
  owner: Person;
  /** From whom the line-up says that it is hired. */
  lender?: Id;
}

/** A line-up as it fights today. */
export interface Team extends Omit<LineUp, 'places'> {
  person: Person;
  members: Member[];
  power: number;
}

interface Found {
  held: HeldHero;
  owner: Person;
  /** It has only what it wears: nothing else that its owner has makes it stronger. */
  isAlone?: boolean;
  /** Those that the mode gives it besides its own. */
  skills?: Strength['skills'];
}

/** What a mode says about the line-up that is saved for it. */
export interface LineUpRules {
  /** Only heroes of this camp may stand in it. */
  camp?: number;
  /** It is empty until it is saved: the main team can't stand in, since other heroes are wanted or not all are let in. */
  isApart?: boolean;
  /** Whether a hero may stand in it now. */
  admits?(player: Player, hero: Strength['hero']): boolean;
  /** The hero that the player has hired for it from somebody else. */
  hired?(player: Player, lender: Id, id: number): Found | undefined;
  /** The hit points that a hero has left in it; nothing if it is unhurt. */
  hpOf?(player: Player, member: Member): number | undefined;
}

declare module '../Feature.ts' {
  interface Feature {
    /** Its rules for line-ups, by their `FmtType`. */
    lineUps?: Readonly<Record<number, LineUpRules>>;
    /** Takes heroes out of the teams that it keeps itself, and tells whether any of them stood there. */
    dismiss?(player: Player, ids: readonly number[]): boolean;
  }
}

export const rulesOf = ({ zone }: Person, type: number): LineUpRules =>
  zone.game.features.having('lineUps').find(({ lineUps }) => lineUps[type])?.lineUps[type] ?? {};

export const emptyLineUp = (): LineUp => ({ places: [], tactic: DEFAULT_TACTIC, relics: [0, 0, 0], hidden: false });

/** Those that others see on somebody's card. */
export const SHOWN = [FmtType.HUNT_ATK, FmtType.HUNT_DEF, FmtType.CHAPIONSHIP];

/** By type. */
export const savedOf = kept('format', (): Record<number, LineUp> => ({}));

/** These heroes, standing as the automatic line-up would put them. */
function seated(team: readonly { id: number; Job: number }[], tactic: TacticalTpl, chance: Chance): LineUp {
  const seats = seat(team, tactic.pos, () => chance.next());
  return { ...emptyLineUp(), tactic: tactic.id, places: seats.map(({ hero, cell }) => ({ id: hero.id, cell })) };
}

/** The best of some heroes, lined up. */
export function lineUpFrom(person: Person, heroes: readonly HeldHero[], tactic: TacticalTpl, chance: Chance): LineUp {
  const recruits = rate(heroes, person).map(({ held, power }) => {
    const { sign, job } = toHero(held);
    return { id: held.cardonlyid, Sign: sign, Job: job, Cp: power };
  });
  return seated(pickTeam(recruits, FmtType.MAX_NUM), tactic, chance);
}

/** The first team has the best tactic, the others any. */
const tacticOf = (person: Person, team: number, chance: Chance): TacticalTpl =>
  (!team && bestTactic(tacticsOf(person))) || chance.pick(usableTactics(person));

/** The three teams of the campaign out of all that somebody has, the best first. */
export function campaignLineUps(person: Person, chance: Chance): Record<number, LineUp> {
  let left = heroesOf(person).map((held) => ({ held, sign: toHero(held).sign }));
  const entries = FmtType.HUNT_NORMAL.map((type, i) => {
    const tactic = tacticOf(person, i, chance);
    const lineUp = lineUpFrom(
      person,
      left.map(({ held }) => held),
      tactic,
      chance,
    );
    const taken = left.filter(({ held }) => lineUp.places.some(({ id }) => id === held.cardonlyid));
    left = left.filter(({ sign }) => taken.every((one) => one.sign !== sign));
    return [type, lineUp];
  });
  return Object.fromEntries(entries);
}

/**
 * His heroes are made up team by team, so none has to be rated: lists ask for hundreds of residents. His first team wears as
 * many relics as it may, the next ones what is left.
 */
function residentsLineUps(resident: Resident, chance: Chance): Record<number, LineUp> {
  const heroes = castOf(resident).map((held) => ({ id: held.cardonlyid, Job: heroKinds.row(signOf(held.cardid)).job }));
  const relics = relicsOf(resident).map(({ index }) => index);
  const entries = FmtType.HUNT_NORMAL.map((type, i) => {
    const team = heroes.splice(0, FmtType.MAX_NUM).sort(byJob);
    const lineUp = seated(team, tacticOf(resident, i, chance), chance);
    const worn = relics.splice(0, relicSlotsAt(resident.level, parameter));
    lineUp.relics.splice(0, worn.length, ...worn);
    return [type, lineUp];
  });
  return Object.fromEntries(entries);
}

const lineUpsOf = facet<Readonly<Record<number, LineUp>>>('format', { player: savedOf, resident: residentsLineUps });

/** Until somebody saves a line-up of a type, his main one stands in for it. */
export function lineUpOf(person: Person, type: number): LineUp {
  const all = lineUpsOf(person);
  if (all[type]) return all[type];
  const { camp, isApart } = rulesOf(person, type);
  const followsMain = type < FmtType.PRESET && camp === undefined && !isApart;
  return (followsMain && all[FmtType.HUNT_ATK]) || emptyLineUp();
}

/** Ranks ask for those of hundreds of residents, whose line-ups change once a day. Whoever changes one says `rateAnew`. */
const residentsTeams = new WeakMap<LineUp, Team>();

/** A resident has become stronger or weaker in the middle of a day. */
export function rateAnew(resident: Resident): void {
  for (const lineUp of Object.values(lineUpsOf(resident))) residentsTeams.delete(lineUp);
  forgetPowers(resident);
}

/**
 * A line-up whose team is going to stand somewhere. It still grows with its heroes, but they stay there when they are set back
 * at home, or used up. What they wear serves only where they wear it.
 */
export function sentOut(person: Person, lineUp: LineUp, type: number = FmtType.NONE): LineUp {
  const places = lineUp.places.map((place) => {
    const held = findHero(person, type, place.id, place.lender)?.held;
    return held ? { ...place, copy: { cardid: held.cardid, lev: held.lev, insqua: held.insqua } } : place;
  });
  return { ...lineUp, places };
}

function copyOn(person: Person, { id, copy, lender }: Place): Found | undefined {
  const owner = lender ? person.zone.game.personOf(lender) : person;
  return (
    copy && owner && { held: { ...newRecord(copy.cardid), ...copy, cardonlyid: id }, owner, isAlone: Boolean(lender) }
  );
}

/** Works a line-up out with what its heroes are now. Those who have gone since leave their cells empty. */
export function teamFrom(
  person: Person,
  lineUp: LineUp,
  type: number = FmtType.NONE,
  strengths?: ReturnType<typeof strengthsFor>,
): Team {
  const known = residentsTeams.get(lineUp);
  if (known) return known;
  const { places, ...rest } = lineUp;
  const tactic = usableTactic(person, rest.tactic) ?? tacticRow(DEFAULT_TACTIC, 0);
  const strengthOfOwn = strengths ?? strengthsFor(person);
  const asMember = ({ held, owner, isAlone, skills }: Found, { cell, lender }: Place): Member => {
    const bonus = cellAttrs(tactic, cell);
    const strength =
      isAlone || lender
        ? strengthOf(held, isAlone ? {} : ownedBy(owner), bonus, skills)
        : strengthOfOwn(held, bonus, skills);
    return { cell, held, owner, lender, ...strength };
  };
  const members = places.flatMap((place) =>
    [findHero(person, type, place.id, place.lender), copyOn(person, place)]
      .flatMap((found) => (found ? asMember(found, place) : []))
      .sort((a, b) => b.power - a.power)
      .slice(0, 1),
  );
  const power = members.reduce((sum, member) => sum + member.power, 0);
  const team = { ...rest, person, members, power };
  if (person instanceof Resident) residentsTeams.set(lineUp, team);
  return team;
}

export function findHero(person: Person, type: number, id: number, lender?: Id): Found | undefined {
  if (lender) return person instanceof Resident ? undefined : rulesOf(person, type).hired?.(person, lender, id);
  const held = heroOf(person, id);
  return held && { held, owner: person };
}

/** Who fights for somebody in the battles of a `FmtType`. It may be nobody. */
export const teamOf = (person: Person, type: number = FmtType.HUNT_ATK): Team =>
  teamFrom(person, lineUpOf(person, type), type);

/** The same by type. What he owns is looked up once for all, and the main team worked out once for those that it stands in for. */
export function teamsOf(player: Player, types: readonly number[]): Map<number, Team> {
  const strengths = strengthsFor(player);
  const known = new Map<LineUp, Team>();
  return new Map(
    types.map((type) => {
      const lineUp = lineUpOf(player, type);
      known.set(lineUp, known.get(lineUp) ?? teamFrom(player, lineUp, type, strengths));
      return [type, known.get(lineUp)!];
    }),
  );
}

export const powerOf = (person: Person, type: number = FmtType.HUNT_ATK): number => teamOf(person, type).power;

/** The same of all teams that are `SHOWN`. It is kept until they change: to work it out for hundreds of players takes seconds. */
export function shownPowersOf(person: Person): readonly number[] {
  const known = person instanceof Resident ? undefined : glanceAt(person.game.world.store, person.id).powers;
  if (known) return known;
  const powers = SHOWN.map((type) => powerOf(person, type));
  if (!(person instanceof Resident)) notePowers(person, powers);
  return powers;
}

/** That of the main team alone. */
export const shownPowerOf = (person: Person): number =>
  person instanceof Resident ? powerOf(person) : shownPowersOf(person)[0]!;
