// The teams of the war and their heroes, each of whom stands in one place at a time and has so many actions a day.

import { WarCode, WarGp } from '#features/clan/battle/cmd/ClanBattleCmd';
import { Post } from '#features/clan/ClanCmd';
import type { pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { carried, monsterSide, type Side, teamSide } from '../../combat/index.ts';
import { checkTeam, type LineUp, lineUpIn, sentOut, type Team, teamFrom, teamOf } from '../../format/index.ts';
import { need, type Person, type Player, parameter, Resident } from '../../kit/index.ts';
import { levelAt } from '../../Resident.ts';
import { postOf } from '../guilds.ts';
import { type City, cityRows, heroKey, ROBOTS, robotRows, type Troop, type War } from './War.ts';

/** The type of the war's line-ups, under which a feature's `lineUps` lets officers field entrusted heroes. */
export const WAR_TEAM = -26;

declare module '../../Feature.ts' {
  interface Feature {
    /** The heroes that it keeps from the war's teams, by `heroKey`. */
    warLocks?(war: War): string[];
  }
}

const TEAM_CODES = {
  NOBODY: WarCode.FORMATION_CARD_NUM,
  TOO_MANY: WarCode.FORMATION_CARD_NUM,
  NO_SUCH_HERO: WarCode.CARD,
  NOT_HIRED: WarCode.CARD,
  HERO_TWICE: WarCode.FORMATION_CARD_ERR,
  KIND_TWICE: WarCode.FORMATION_CARD_ERR,
  BAD_CELL: WarCode.ERR_DATA,
  NO_SUCH_TACTIC: WarCode.ERR_DATA,
  NO_SUCH_RELIC: WarCode.ERR_DATA,
  RELIC_TWICE: WarCode.ERR_DATA,
  TOO_MANY_RELICS: WarCode.ERR_DATA,
};

/** The heroes of somebody's line-up, by `heroKey`. */
export const heroesIn = (owner: Id, lineUp?: LineUp): string[] =>
  lineUp?.places.map(({ id, lender }) => heroKey(lender ?? owner, id)) ?? [];

/** Tells of any hero, by his `heroKey`, whether he is out with a team and how many action points he has spent. */
export function dutiesIn(war: War): (hero: string) => { lock: boolean; resVal: number } {
  const locked = new Set([
    ...war.troops.flatMap(({ troop }) => heroesIn(troop.owner, troop.lineUp)),
    ...war.zone.game.features.having('warLocks').flatMap(({ warLocks }) => warLocks(war)),
  ]);
  return (hero) => ({ lock: locked.has(hero), resVal: war.state.spent[hero] ?? 0 });
}

export const isSpent = (war: War, hero: string): boolean =>
  (war.state.spent[hero] ?? 0) >= parameter(WarGp.ACTION_POINTS);

export function spendActions({ state }: War, heroes: readonly string[], points: number): void {
  for (const hero of heroes) {
    state.spent[hero] = Math.min(parameter(WarGp.ACTION_POINTS), (state.spent[hero] ?? 0) + points);
  }
}

/** Refuses a team that may not set out, and gives the line-up of one that may. */
export function needWarTeam(
  war: War,
  player: Player,
  wish: pbSetFullDataFormation | null,
  [least, most]: readonly number[],
): LineUp {
  const lineUp = lineUpIn(player, need(wish, WarCode.ERR_DATA));
  need(postOf(player) >= Post.SUBMASTER || !lineUp.places.some(({ lender }) => lender), WarCode.CARD);
  checkTeam(player, lineUp, { type: WAR_TEAM, least, most, codes: TEAM_CODES });
  const dutyOf = dutiesIn(war);
  for (const hero of heroesIn(player.id, lineUp)) {
    need(!dutyOf(hero).lock, WarCode.LOCKED);
    need(!isSpent(war, hero), WarCode.RES_POOL);
  }
  return sentOut(player, lineUp, WAR_TEAM);
}

/** A resident at a level that he has reached, and so with the team that he had then. */
class Younger extends Resident {
  private known?: Side;

  constructor(
    { zone, id, name, sex, head, zeal, late }: Resident,
    private readonly then: number,
  ) {
    super(zone, id, name, sex, head, zeal, late);
  }

  override get level(): number {
    return this.then;
  }

  /** It takes longer to make up than to fight. */
  get side(): Side {
    this.known ??= byCells(teamSide(teamOf(this)));
    return this.known;
  }
}

/** The one last asked for. */
const younger = new WeakMap<Resident, Younger>();
/** After so many levels he lines up anew: weeks may have to be fought at once. */
const LEVELS_A_TEAM = 5;

/** Somebody as he was on the war's day: a day that is fought late goes as it would have gone. */
export function asOf(war: War, person: Person): Person {
  if (!(person instanceof Resident)) return person;
  const reached = levelAt(war.day, person.zeal);
  const level = Math.max(1, reached - (reached % LEVELS_A_TEAM));
  if (younger.get(person)?.level !== level) younger.set(person, new Younger(person, level));
  return younger.get(person)!;
}

export const garrisonOf = ({ id }: City): Troop[] =>
  cityRows.row(id).robot.map((owner) => ({ owner, guild: ROBOTS, hp: {} }));

/** Of a troop that isn't a garrison. */
export function teamOfTroop(war: War, { owner, lineUp }: Troop): Team {
  const person = asOf(war, war.zone.game.personOf(owner)!);
  return lineUp ? teamFrom(person, lineUp, WAR_TEAM) : teamOf(person);
}

function garrisonSide(index: Id): Side {
  const { name, head, level, fightScore, fmt } = robotRows.row(Number(index));
  const side = monsterSide(fmt.map((pair) => pair.join('_')).join('|'));
  return {
    ...side,
    who: { onlyId: index, szName: name, headId: side.who?.headId ?? head, level, scoreVal: fightScore },
  };
}

/** The heroes of several owners may have the same id, so their wounds go by their cells. */
export const byCells = (side: Side): Side => ({
  ...side,
  fighters: side.fighters.map(({ key: _, ...fighter }) => fighter),
});

function freshSide(war: War, troop: Troop): Side {
  if (troop.guild === ROBOTS) return byCells(garrisonSide(troop.owner));
  const person = asOf(war, war.zone.game.personOf(troop.owner)!);
  return person instanceof Younger ? person.side : byCells(teamSide(teamOfTroop(war, troop)));
}

export const sideOf = (war: War, troop: Troop): Side =>
  carried({ ...freshSide(war, troop), buffs: war.buffsOf(troop.guild).map((id) => [id, 1]) }, troop.hp);
