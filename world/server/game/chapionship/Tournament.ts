import type { ChapionRwdTpl } from '#features/chapionship/ChapionRwdTpl';
import { Stage, WinSide } from '#features/chapionship/ChapionShipCmd';
import { isDecided, isRunning, winnerOf } from '#features/chapionship/chapionRules';
import type { Id } from '#game/kyr/netconnection/Id';
import { arenaStandings } from '../arena/index.ts';
import { compose, type Fought, instances, type Side } from '../combat/index.ts';
import { DAY, type Person, type Player, Resident, type Zone } from '../kit/index.ts';
import { KEEP_DAYS, sendMail } from '../mail/index.ts';
import { hold, keepBattle } from '../video/records.ts';
import { type Bet, settleBets } from './bets.ts';
import { Calendar, type Moment, type Round, type Timetable } from './Calendar.ts';
import { TeamNotes } from './TeamNotes.ts';

interface TournamentRules extends Timetable {
  /** What mails call it. */
  title: string;
  funcId: number;
  acrossZones: boolean;
  /** The channel of the chat in which its live feed talks. */
  channel: number;
  /** So many play the selection. Its best go on to so many groups of eight, whose winners meet in the finals. */
  field: number;
  groups: number;
  /** Its row of "mydb_fightins_tbl". */
  ins: number;
  /** With whom somebody fights: a match has a battle for each. */
  teamsOf(person: Person): Side[];
  prizes: readonly ChapionRwdTpl[];
  /** What a bet wins or loses, in ten-thousandths of its stake, the most that one may stake, and a season's new coins. */
  odds(): { ratio: number; most: number; granted: number };
}

export interface Match {
  id: number;
  stage: number;
  round: number;
  group: number;
  leftSide: Id;
  rightSide: Id;
  winside: number;
  /** The left one's and the right one's, from the end of the preparation until they fight. */
  teams?: Side[][];
  /** By which its battles are replayed. Those among residents in the selection aren't kept, unless they are featured. */
  fights: number[];
  /** Only the featured match of each round has these: what residents will stake on each side, and the players' bets. */
  backing?: number[];
  bets?: Bet[];
}

export interface Season {
  /** Its name in the calendar; 0 before the first. */
  began: number;
  /** How many of its steps have been taken. */
  steps: number;
  /** By their seeding. */
  field: { id: Id; points: number; power: number }[];
  rounds: Match[][];
  closed: boolean;
  /** How often players have worshipped each of its leaders, by his id. */
  worships: Record<string, number>;
  /** That of the season before, which stands until this one is over. */
  podium?: Podium;
}

/** The first three of a season, in their order. */
interface Podium extends Pick<Season, 'began' | 'worships'> {
  ids: Id[];
}

/** A win in a knockout outweighs the whole selection, so that the points alone tell the ranking. */
const Points = { SELECTION: 10, KNOCKOUT: 50 };
/** The seeds of a group from top to bottom: the best two can only meet in its final. */
const SEATS = [0, 7, 3, 4, 1, 6, 2, 5];
/** So many are on the podium, and can be worshipped. */
export const LEADERS = 3;
/** So many matches are fought at once while others wait. */
const PART = 4;
const CROWD = { least: 1200, most: 2400 };

export const pointsFor = ({ stage }: Match): number => (stage === Stage.SELECTION ? Points.SELECTION : Points.KNOCKOUT);
export const featuredOf = (round: readonly Match[] = []): Match | undefined => round.find(({ bets }) => bets);
export const rankingOf = ({ field }: Season) => field.toSorted((a, b) => b.points - a.points);
/** Those who lead a season are its first three only once it is over, unless there was none before. */
export function podiumOf(season: Season): Podium {
  const { began, worships, closed, podium } = season;
  if (podium && !closed) return podium;
  const leaders = rankingOf(season).filter(({ points }) => points);
  return { began, worships, ids: leaders.slice(0, LEADERS).map(({ id }) => id) };
}

export const matchesOf = ({ rounds }: Season, id: Id): Match[] =>
  rounds.flat().filter(({ leftSide, rightSide }) => leftSide === id || rightSide === id);

const noSeason = (): Season => ({ began: 0, steps: 0, field: [], rounds: [], closed: true, worships: {} });

/** A season that has opened and not been played yet. */
type Opened = Pick<Season, 'began' | 'field'>;

/**
 * A selection by points and two knockouts, by the clock. Only the latest season is kept. Nothing runs by itself: `play` draws
 * and fights all that has become due. Whenever that happens, a round has the same chance and the same teams: a resident's are
 * those with which he came to the opening, a player's those that he had as the preparation ended.
 */
export class Tournament {
  readonly calendar: Calendar;
  private readonly notes: TeamNotes;
  /** With whom residents come to the season that was last played, by its host. */
  private readonly residents = new WeakMap<Zone, { began: number; teams: Map<Id, Side[]> }>();

  constructor(
    readonly name: string,
    readonly rules: TournamentRules,
  ) {
    this.calendar = new Calendar(rules);
    this.notes = new TeamNotes(name, rules.teamsOf);
  }

  zonesOf(zone: Zone): Zone[] {
    return this.rules.acrossZones ? zone.neighbourhood : [zone];
  }

  private hostOf(zone: Zone): Zone {
    return this.zonesOf(zone)[0]!;
  }

  momentOf(zone: Zone): Moment {
    return this.calendar.momentOf(this.hostOf(zone));
  }

  /** As far as it has been played. */
  seasonOf(zone: Zone): Season {
    return this.hostOf(zone).state(`${this.name}.season`, noSeason);
  }

  /** Since when it has been open to a player, whether he has ever looked in, and the last season whose betting coins he has got. */
  entryOf(player: Player) {
    return player.state(`${this.name}.entry`, () => ({ since: null as number | null, follows: false, granted: 0 }));
  }

  // ---- who takes part ----

  private isSeeded(player: Player, opening: number): boolean {
    return (this.entryOf(player).since ?? Infinity) <= opening && arenaStandings.seasonOf(player) !== undefined;
  }

  /** Whether a player is still in the season that runs, or would be seeded for the next. */
  takesPart(player: Player): boolean {
    const { stage, latest, opening } = this.momentOf(player.zone);
    const season = this.seasonOf(player.zone);
    if (!isRunning(stage) || season.began !== latest) return this.isSeeded(player, opening);
    const match = matchesOf({ ...season, rounds: season.rounds.slice(-1) }, player.id)[0];
    return Boolean(match && (stage === Stage.SELECTION || (winnerOf(match) ?? player.id) === player.id));
  }

  /** The arenas' players who had access at the opening, and their best residents for the other places. */
  private seed(host: Zone, began: number): Season['field'] {
    const opening = this.calendar.openingOf(began);
    const listed = this.zonesOf(host)
      .flatMap((zone) => arenaStandings.ranking(zone, Math.max(1, zone.dayOf(opening))))
      .sort((a, b) => a.place - b.place)
      .flatMap(({ person }) => person ?? []);
    const players = listed.filter((one) => !(one instanceof Resident) && this.isSeeded(one, opening));
    const chosen = new Set([...players, ...listed.filter((one) => one instanceof Resident)].slice(0, this.rules.field));
    return listed.filter((one) => chosen.has(one)).map(({ id }) => ({ id, points: 0, power: 0 }));
  }

  // ---- its course ----

  /** It is open to a player from now on. */
  admit(player: Player): void {
    const entry = this.entryOf(player);
    if (entry.since !== null) return;
    entry.since = player.now;
    // his teams count from here, should he leave before the next phase
    this.attend(player);
  }

  /** To be called when a player comes and as each phase begins, before he can change his teams. */
  attend(player: Player): void {
    const host = this.hostOf(player.zone);
    this.openedIn(host);
    if (this.entryOf(player).since === null) return;
    this.notes.take(player, this.calendar.lockedAt(host), player.now - KEEP_DAYS * DAY);
  }

  /** The seasons that are still to be played, the earliest first, and up to when they are listed. */
  private openedIn(host: Zone) {
    const { latest, until } = this.momentOf(host);
    // of those that are older than the world, only one that still runs has to be played
    const first = until ? this.calendar.openingOf(latest) - 1 : host.game.clock.seconds;
    return host.state(`${this.name}.opened`, () => ({ until: first, seasons: [] as Opened[] }));
  }

  /** Lists those that have opened since, as far back as their prizes would still lie in the mail. */
  private open(host: Zone): Opened[] {
    const opened = this.openedIn(host);
    const oldest = host.game.clock.seconds - KEEP_DAYS * DAY;
    for (const began of this.calendar.openedSince(host, opened.until)) {
      if (this.calendar.endOf(began) > oldest) opened.seasons.push({ began, field: this.seed(host, began) });
      opened.until = this.calendar.openingOf(began);
    }
    return opened.seasons;
  }

  /** Brings it up to now, and gives the latest season that has opened. */
  play(zone: Zone): Season {
    while (this.playOn(zone, false));
    return this.seasonOf(zone);
  }

  /** Does a part of that, since all of it may take seconds, and tells whether there was anything to do. */
  playOn(zone: Zone, inParts = true): boolean {
    const host = this.hostOf(zone);
    const { latest } = this.momentOf(host);
    if (this.goOn(host, true, inParts)) return true;
    // the world is younger than this one
    const isBehind = this.seasonOf(host).began !== latest;
    if (isBehind) this.begin(host, { began: latest, field: this.seed(host, latest) }, inParts);
    return isBehind;
  }

  /**
   * Plays what is due of one season, the earliest, and tells whether there was any. While nobody watches, a season waits until
   * it is over; then it has prizes for players.
   */
  goOn(zone: Zone, isWatched: boolean, inParts = false): boolean {
    const host = this.hostOf(zone);
    const { latest } = this.momentOf(host);
    const isOver = (began: number) => this.calendar.endOf(began) <= host.game.clock.seconds;
    const hasPlayers = ({ field }: Opened) => field.some(({ id }) => host.game.playerOf(id));
    const season = this.seasonOf(host);
    if ((isWatched || isOver(season.began)) && this.takeSteps(host, inParts)) return true;
    const opened = this.open(host);
    // nobody will ever look into those
    while (opened[0] && opened[0].began !== latest && !hasPlayers(opened[0])) opened.shift();
    const [next] = opened;
    if (!next || !(isWatched || (isOver(next.began) && hasPlayers(next)))) return false;
    opened.shift();
    this.begin(host, next, inParts);
    return true;
  }

  private begin(host: Zone, opened: Opened, inParts: boolean): void {
    const season = this.seasonOf(host);
    for (const index of season.rounds.flat().flatMap(({ fights }) => fights)) hold(host, index, -1);
    const podium = season.began ? podiumOf(season) : undefined;
    Object.assign(season, noSeason(), opened, { closed: false, podium });
    this.takeSteps(host, inParts);
  }

  /** With whom somebody of a season's field comes to a round whose preparation ends at `lock`. */
  private teamsIn(host: Zone, began: number): (id: Id, lock: number) => Side[] {
    const last = this.residents.get(host);
    const { teams: known } = last?.began === began ? last : { teams: new Map<Id, Side[]>() };
    this.residents.set(host, { began, teams: known });
    const opening = this.calendar.openingOf(began);
    return (id, lock) => {
      const person = host.game.personOf(id)!;
      if (!(person instanceof Resident)) return this.notes.at(person, lock);
      // a zone may have opened since
      const time = Math.max(opening, person.zone.opened);
      const teams = known.get(id) ?? host.game.clock.asOf(time, () => this.rules.teamsOf(person));
      known.set(id, teams);
      return teams;
    };
  }

  /** Tells whether any were due. */
  private takeSteps(host: Zone, inParts: boolean): boolean {
    const season = this.seasonOf(host);
    if (season.closed) return false;
    const before = season.steps;
    const teamsAt = this.teamsIn(host, season.began);
    const steps = this.calendar.roundsOf(season.began).flatMap((round, i): { at: number; take(): unknown }[] => {
      const [drawn, locked, fought] = round.marks as [number, number, number];
      const teamsOf = (id: Id) => teamsAt(id, locked);
      return [
        { at: drawn, take: () => this.draw(host, season, round) },
        { at: locked, take: () => this.lock(host, season.rounds[i]!, teamsOf) },
        { at: fought, take: () => this.fight(host, season, fought, teamsOf, inParts) },
      ];
    });
    const end = this.calendar.endOf(season.began);
    steps.push({ at: end, take: () => this.close(host, season, end) });
    for (const { at, take } of steps.slice(season.steps)) {
      if (at > host.game.clock.seconds) break;
      if (take() === false) return true;
      season.steps++;
      if (inParts) break;
    }
    return season.steps > before;
  }

  /** Who meets whom: neighbours in this order. */
  private orderOf(host: Zone, season: Season, { stage, round }: Round): Id[] {
    const { groups } = this.rules;
    if (stage === Stage.SELECTION) {
      return host.chance(this.name, season.began, 'draw', round).some(season.field.map(({ id }) => id));
    }
    if (stage === Stage.FINALS || round > 1) return season.rounds.at(-1)!.map((match) => winnerOf(match)!);
    const ranking = rankingOf(season);
    return Array.from({ length: groups }, (_, group) => SEATS.map((seat) => ranking[seat * groups + group]!.id)).flat();
  }

  private draw(host: Zone, season: Season, of: Round): void {
    const { stage, round } = of;
    const order = this.orderOf(host, season, of);
    const groups = stage === Stage.GROUPS ? this.rules.groups : 1;
    // a client may still hold a number of the season before
    const first = 10_000 * (host.dayOf(season.began) + 100) + 100 * season.rounds.length;
    const matches = Array.from({ length: order.length / 2 }, (_, i): Match => {
      const [leftSide, rightSide] = order.slice(2 * i) as [Id, Id];
      const group = Math.floor((2 * i * groups) / order.length) + 1;
      return { id: first + i, stage, round, group, leftSide, rightSide, winside: WinSide.NONE, fights: [] };
    });
    season.rounds.push(matches);
  }

  /** The preparation is over. The match of the closest seeds is the one to bet on. */
  private lock(host: Zone, matches: Match[], teamsOf: (id: Id) => Side[]): void {
    const seeds = this.seasonOf(host).field.map(({ id }) => id);
    const gapOf = ({ leftSide, rightSide }: Match) => Math.abs(seeds.indexOf(leftSide) - seeds.indexOf(rightSide));
    const featured = matches.toSorted((a, b) => gapOf(a) - gapOf(b))[0]!;
    for (const match of matches) {
      const both = [match.leftSide, match.rightSide];
      if (match === featured || both.some((id) => host.game.playerOf(id)))
        match.teams = structuredClone(both.map(teamsOf));
    }
    const chance = host.chance(this.name, 'crowd', featured.id);
    const weights = featured.teams!.map((teams) => (powerOf(teams) || 1) ** 2);
    const all = weights[0]! + weights[1]!;
    featured.backing = weights.map((weight) => Math.round((chance.between(CROWD.least, CROWD.most) * weight) / all));
    featured.bets = [];
  }

  /** Tells whether the round is over. */
  private fight(host: Zone, season: Season, time: number, teamsOf: (id: Id) => Side[], inParts: boolean): boolean {
    const { ins } = this.rules;
    const entrantOf = (id: Id) => season.field.find((one) => one.id === id)!;
    const isLatest = season.began === this.momentOf(host).latest;
    const open = season.rounds.at(-1)!.filter((match) => !isDecided(match));
    const part = inParts ? open.slice(0, PART) : open;
    for (const match of part) {
      const both = [match.leftSide, match.rightSide];
      const [lefts, rights] = (match.teams ?? both.map(teamsOf)) as [Side[], Side[]];
      const chance = host.chance(this.name, 'fight', match.id);
      // nobody can look into a bygone season
      const isKept = isLatest && (match.teams || match.stage !== Stage.SELECTION);
      const battles: Fought[] = [];
      const wins = [0, 0];
      for (const [i, left] of lefts.entries()) {
        // what can't turn the match any more is fought only for those who may watch it
        if (!isKept && Math.max(...wins) > lefts.length / 2) break;
        const battle = compose({ ins, left, right: rights[i]! }, chance, time);
        battles.push(battle);
        wins[battle.outcome.win ? 0 : 1]!++;
      }
      match.winside = wins[0]! > wins[1]! ? WinSide.LEFT : WinSide.RIGHT;
      if (isKept) {
        const { zone } = host.game.personOf(match.leftSide)!;
        const [type, period] = [instances.row(ins).combatType, match.stage === Stage.SELECTION ? 1 : 2];
        match.fights = battles.map((one) => keepBattle(zone, type, one, { period }).fightindex);
        for (const index of match.fights) hold(host, index, 1);
      }
      delete match.teams;
      entrantOf(match.leftSide).power = powerOf(lefts);
      entrantOf(match.rightSide).power = powerOf(rights);
      entrantOf(winnerOf(match)!).points += pointsFor(match);
      settleBets(host, match, this.rules.odds().ratio);
    }
    return part.length === open.length;
  }

  private close(host: Zone, season: Season, time: number): void {
    const { title, prizes } = this.rules;
    season.closed = true;
    for (const [i, { id }] of rankingOf(season).entries()) {
      const player = host.game.playerOf(id);
      const goods = prizes.find(({ index }) => i < index)?.rwd;
      const text = `你在本届${title}中名列第${i + 1}名。奖励附在信里，请收好。`;
      if (player && goods) sendMail(player, { title: `${title}排名奖励`, text, goods }, time);
    }
  }
}

export const powerOf = (teams: readonly Side[]): number =>
  teams.reduce((sum, { who }) => sum + Number(who?.scoreVal ?? 0), 0);
