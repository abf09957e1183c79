// What the summit league and the division matches share: seasons across the servers, and everybody's score in each.
import type { Id } from '#game/kyr/netconnection/Id';
import { kept, type Person, type Player, type Zone } from '../kit/index.ts';
import { functions } from '../kit/opening.ts';
import { LISTED } from '../ladder/series.ts';
import { levelAt } from '../Resident.ts';
import { asEntry, type Score } from '../rank/rankings.ts';
import { LEAGUE_DAYS, leagueSeason } from '../reward/seasons.ts';

/** The share of their last score with which residents begin a season, and that which is luck. */
const Share = { AT_FIRST: 0.35, LUCK: 0.12 };
/** So many past seasons are remembered. */
export const SEASONS_KEPT = 12;

export interface Entrant {
  person: Person;
  score: number;
  group: number;
}

/** From 1. */
export const seasonOf = (zone: Zone): number => leagueSeason(zone).turn + 1;

/** In seconds. */
export function timesOf(zone: Zone, season = seasonOf(zone)) {
  const after = (days: number) => zone.host.startOf((season - 1) * LEAGUE_DAYS + days + 1);
  return { starttime: after(0), middletime: after(LEAGUE_DAYS / 2), endtime: after(LEAGUE_DAYS) };
}

export class League {
  /** The scores of players by season and id. One stands there from his first match of a season on. */
  private readonly boardOf;

  /**
   * Residents come as soon as they have the level at which `funcId` opens. `topScore` is where the best of a group ends a season;
   * `groupAt` sorts people by their level.
   */
  constructor(
    private readonly name: string,
    private readonly funcId: number,
    private readonly topScore: number,
    private readonly groupAt: (level: number) => number = () => 0,
  ) {
    this.boardOf = kept(
      `${name}.board`,
      (): Record<number, Record<string, { id: Id; score: number; group: number }>> => ({}),
    );
  }

  enter({ zone, id }: Player, score: number, group = 0): void {
    const [board, season] = [this.boardOf(zone.host), seasonOf(zone)];
    board[season] = { ...board[season], [id]: { id, score, group } };
    for (const past of Object.keys(board).map(Number)) if (past < season - SEASONS_KEPT) delete board[past];
  }

  has({ zone, id }: Player, season = seasonOf(zone)): boolean {
    return this.boardOf(zone.host)[season]?.[id] !== undefined;
  }

  /** All of a group, the best first: as they stand today, or as a past season has ended. */
  ranking(zone: Zone, group = 0, season = seasonOf(zone)): Entrant[] {
    const players = Object.values(this.boardOf(zone.host)[season] ?? {}).flatMap(({ id, ...standing }) => {
      const person = standing.group === group && zone.game.personOf(id);
      return person ? { person, ...standing } : [];
    });
    return [...players, ...this.residents(zone, group, season)].sort((a, b) => b.score - a.score);
  }

  /** The rule by which a ranking lists a group. */
  listed(group: number, scoreOf: (score: number) => Score = (dwValue) => ({ dwValue })) {
    return {
      list: (zone: Zone) =>
        this.ranking(zone, group)
          .slice(0, LISTED)
          .filter(({ person }) => person.zone === zone)
          .map(({ person, score }) => ({ person, entry: asEntry({ person, score: scoreOf(score) }) })),
    };
  }

  private residents(zone: Zone, group: number, season: number): Entrant[] {
    const host = zone.host;
    const { starttime, endtime } = timesOf(zone, season);
    const progress = host.game.clock.progress(starttime, endtime);
    const best = this.topScore * (Share.AT_FIRST + (1 - Share.AT_FIRST) * progress);
    const luck = host.chance(this.name, season, group);
    const { dwOpenLevel } = functions.row(this.funcId);
    const latest = Math.min(host.game.clock.seconds, endtime);
    return zone.neighbourhood
      .flatMap(({ residents }) => residents)
      .filter((resident) => {
        const { zeal, zone: home } = resident;
        const isThere = resident.levelBy(latest) >= dwOpenLevel;
        return isThere && this.groupAt(levelAt(home.dayOf(starttime), zeal)) === group;
      })
      .sort((a, b) => b.zeal - a.zeal)
      .map((person, i, all) => {
        const share = (1 - i / all.length) * (1 - Share.LUCK * luck.next());
        return { person, group, score: Math.round(best * share) };
      });
  }
}
