import type { pbSetFormation, pbSetFullDataFormation } from '#game/kyr/netconnection/command';
import { asFormation, asFullData, checkApart, checkTeam, FmtType, lineUpIn } from '../format/index.ts';
import { campaignLineUps, type LineUp, lineUpOf, type Team, teamFrom } from '../format/teams.ts';
import { kept, need, type Person, type Player, Resident } from '../kit/index.ts';

/** The editor has refused all else before, so the general failure will do. */
const codes = {};

/** The three teams of somebody's campaign, or where he hasn't so many, the best that his heroes make. */
function usualLineUps(person: Person): LineUp[] {
  const saved = FmtType.HUNT_NORMAL.map((type) => lineUpOf(person, type));
  if (person instanceof Resident || saved.every(({ places }) => places.length)) return saved;
  return Object.values(campaignLineUps(person, person.zone.chance(person.id, 'teams')));
}

function strongest(team: Team, count: number): Team {
  const members = team.members.toSorted((a, b) => b.power - a.power).slice(0, count);
  return { ...team, members, power: members.reduce((sum, { power }) => sum + power, 0) };
}

/**
 * The three teams with which everybody attacks in a mode, and the three with which he defends. Until a player has saved any,
 * once he has given up all heroes of one, and for residents, they are made from his usual ones, the strongest last.
 */
export class TeamSets {
  private readonly savedOf;

  /** `most` says how many heroes each holds. */
  constructor(
    name: string,
    private readonly most: readonly number[],
  ) {
    this.savedOf = kept(`${name}.teams`, () => ({ attack: [] as LineUp[], defence: [] as LineUp[] }));
  }

  of(person: Person, side: 'attack' | 'defence'): Team[] {
    const saved = person instanceof Resident ? [] : this.savedOf(person)[side];
    const teams = saved.map((lineUp) => teamFrom(person, lineUp));
    if (teams.length && teams.every(({ members }, i) => members.length || !saved[i]!.places.length)) return teams;
    return usualLineUps(person)
      .toReversed()
      .map((lineUp, i) => strongest(teamFrom(person, lineUp), this.most[i]!));
  }

  /** All three or none. None of them may be empty. */
  saveAttack(player: Player, wishes: readonly pbSetFormation[]): void {
    this.savedOf(player).attack = this.checked(player, wishes, 1);
  }

  /** Refuses what `saveDefence` would, for who has something to do in between. */
  needDefence(player: Player, wishes: readonly pbSetFullDataFormation[]): LineUp[] {
    return this.checked(player, wishes, 0);
  }

  /** `hidden` counts from 1; 0 is none. */
  saveDefence(player: Player, wishes: readonly pbSetFullDataFormation[], hidden = 0): void {
    this.savedOf(player).defence = this.needDefence(player, wishes).map((one, i) => ({
      ...one,
      hidden: i + 1 === hidden,
    }));
  }

  private checked(
    player: Player,
    wishes: readonly (pbSetFormation | pbSetFullDataFormation)[],
    least: number,
  ): LineUp[] {
    need(wishes.length === this.most.length);
    const lineUps = wishes.map((wish) => lineUpIn(player, wish));
    const teams = lineUps.map((lineUp, i) => checkTeam(player, lineUp, { least, most: this.most[i], codes }));
    checkApart(teams, codes);
    return lineUps;
  }

  /** As their owner is told. */
  told(player: Player) {
    return {
      attackTeams: this.of(player, 'attack').map((team, i) => asFormation(team, i + 1)),
      emenyTeams: this.of(player, 'defence').map((team, i) => asFullData(team, FmtType.FULL_DATA + i + 1)),
    };
  }
}
