/*
 * Serves what players ask of a tournament: questions about its records, ranking and matches, the
 * worship of its leaders, and bets. A question is first matched to its answer, then the rounds
 * that are due are played, and only then is the answer given from the updated season. A worship is
 * checked first and played for likewise, while a bet plays nothing and needs a season that is
 * already up to date. Subclasses supply how the ranking, a single match and the featured one are
 * shown.
 */
import { ChapionShipCmd as Cmd, ChapionOperType as Oper, Phase, WinSide } from '#features/chapionship/ChapionShipCmd';
import { isDecided, isRunning } from '#features/chapionship/chapionRules';
import type { Partly, pbFightBriefing, stCrsChampionLog } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { instances } from '../combat/index.ts';
import {
  countOf,
  DAILY,
  did,
  give,
  isOpen,
  kept,
  nameplateOf,
  need,
  needCount,
  needOpen,
  type Person,
  type Player,
  pay,
  type Zone,
} from '../kit/index.ts';
import { briefingsOf, partyOf } from '../video/records.ts';
import { BETTING_COIN, betOf, popularityOf } from './bets.ts';
import { type Commands, Herald } from './Herald.ts';
import {
  featuredOf,
  LEADERS,
  type Match,
  matchesOf,
  podiumOf,
  pointsFor,
  powerOf,
  rankingOf,
  type Season,
  type Tournament,
} from './Tournament.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    betOnMatch: Plain;
  }
}

const BetCode = { NOT_NOW: 1, NO_SUCH_MATCH: 2, HAS_BET: 3, BAD_STAKE: 4, NO_COINS: 5 };
const ADMIRERS = 300;
const WorshipCode = { ER_TAR: 2, ER_DONE: 3 };

interface Query {
  nType: number;
  nParm1: number;
  nParm2: number;
}

export interface Ranked {
  person: Person;
  points: number;
  power: number;
}

/** A match's battles as they were fought, or until then who will fight them. */
export function battlesOf(zone: Zone, { teams, fights }: Match, ins: number): Partly<pbFightBriefing>[] {
  // A match has teams only from the end of its preparation until it is fought, since `fight`
  // deletes them. Without them the stored battles are briefed, and `fights` is empty if none were
  // kept.
  if (!teams) return briefingsOf(zone, fights);
  const roundsmax = instances.row(ins).maxRound;
  // The teams meet by position, the left one's first against the right one's first, so both sides
  // need equally many.
  return teams[0]!.map((left, i) => ({
    winside: WinSide.NONE,
    roundsmax,
    leftPlayer: partyOf(left),
    rightPlayer: partyOf(teams[1]![i]!),
  }));
}

export function asLog({ game }: Zone, match: Match): Partly<stCrsChampionLog> {
  const { id: battleTmpId, stage, round, group, winside, fights } = match;
  const sideOf = (id: Id) => {
    const { myname: name, headId, headframeid, lev, platid } = nameplateOf(game.personOf(id)!);
    // The value is what a win in this match is worth, 10 in the selection and 50 in a knockout.
    // Both sides show the same, whoever won.
    return { ullOnlyId: id, nVal: pointsFor(match), name, headId, headframeid, lev, platid };
  };
  const [leftSide, rightSide] = [sideOf(match.leftSide), sideOf(match.rightSide)];
  return { battleTmpId, stage, round, group, winside, leftSide, rightSide, fightId: fights[0] };
}

/** Answers the questions about a tournament, and takes its bets. */
export abstract class Desk extends Herald {
  /** Whom a player has worshipped today: places change hands. */
  private readonly worshipsOf: (player: Player) => { ids: Id[] };

  constructor(tournament: Tournament, cmd: Commands) {
    super(tournament, cmd);
    // The key carries the tournament's name, so a worship in one championship doesn't use up that
    // of another.
    this.worshipsOf = kept(`${tournament.name}.worshipped`, () => ({ ids: [] as Id[] }), DAILY);
  }

  protected abstract tellRanking(player: Player, ranking: Ranked[]): void;
  /**
   * Called without a match when none fits the question.
   */
  protected abstract tellMatch(player: Player, match?: Match): void;
  /** Its own way of showing the featured match. */
  protected abstract asFeatured(zone: Zone, match: Match): object;

  // ---- questions ----

  answer(player: Player, query: Query): void {
    const { cmd, tournament } = this;
    const { zone, id, line } = player;
    const { nType, nParm1, nParm2 } = query;
    const asLogs = (matches: Match[]) => matches.map((match) => asLog(zone, match));
    const answers: Record<number, (season: Season) => void> = {
      [Oper.REQ_UI]: (season) => {
        this.tellMain(player);
        this.tellTop(player, season);
      },
      [Oper.REQ_RECORD]: (season) => {
        // A match still to be fought has no winner to show, so it is left out.
        const logs = asLogs(matchesOf(season, id).filter(isDecided));
        player.send(cmd.MSG_RECORD, tournament.rules.acrossZones ? { logs } : { infos: logs });
      },
      [Oper.REQ_QUIZ_LOG]: ({ rounds }) => {
        const logs = rounds
          .flatMap((round) => featuredOf(round) ?? [])
          .map((match) => {
            // The featured matches on which he didn't bet are listed too, with no side and no
            // stake.
            const { side = WinSide.NONE, stake } = betOf(match, player) ?? {};
            return { stLog: asLog(zone, match), side, nVal: stake };
          });
        // The rounds are stored from the earliest on, and the client gets the latest first.
        player.send(cmd.MSG_QUIZ_LOG, { logs: logs.reverse() });
      },
      [Oper.REQ_RANK]: (season) => this.tellRanking(player, this.ranked(zone, rankingOf(season))),
      [Oper.REQ_DAZEN]: (season) => this.tellTop(player, season),
      [Oper.REQ_GROUP]: ({ rounds }) => {
        const infos = asLogs(rounds.flat().filter(({ group, stage }) => group === nParm1 && stage === nParm2));
        player.send(cmd.MSG_GROUP, { group: nParm1, stage: nParm2, infos });
      },
      [Oper.REQ_QUIZ]: (season) => this.tellFeatured(player, season),
      [Oper.REQ_DETAIL]: ({ rounds }) =>
        this.tellMatch(
          player,
          rounds.flat().find((match) => match.id === nParm1 && (match.teams || match.fights.length)),
        ),
    };
    // An unknown type is refused here, before any round is played for it. The answers are
    // functions, so none has run yet.
    const answer = need(answers[nType]);
    // `tellMain` notes the coming opening in `called`. The first REQ_UI from then on uses up that
    // mark and gets the main data alone: no round is played for a question that the client asks by
    // itself.
    const asksForMain = nType === Oper.REQ_UI;
    const isCalled = asksForMain && player.now >= (this.called.get(player) ?? Infinity);
    if (isCalled) this.called.delete(player);
    if (isCalled || (asksForMain && !isOpen(player, tournament.rules.funcId))) this.tellMain(player);
    else {
      needOpen(player, tournament.rules.funcId);
      // REQ_UI alone doesn't make him a follower, but another question does. From then on `goOn`
      // plays his rounds as they fall due instead of after the season's end.
      if (!asksForMain) tournament.entryOf(player).follows = true;
      // rounds that nobody has looked at are fought now: on a real line he waits, and others are served in between
      if (line?.again && tournament.playOn(zone)) line.again();
      else answer(tournament.play(zone));
    }
  }

  private ranked({ game }: Zone, entrants: Season['field']): Ranked[] {
    return entrants.map(({ id, points, power }) => {
      const person = game.personOf(id)!;
      // An entrant's stored power is 0 until his first fight, so until then it is worked out from
      // his present teams.
      return { person, points, power: power || powerOf(this.tournament.rules.teamsOf(person)) };
    });
  }

  /** The podium, with the residents who admire those on it. */
  private tellTop(player: Player, season: Season): void {
    const { zone } = player;
    const { ids } = this.worshipsOf(player);
    const { began, worships, ids: leaders } = podiumOf(season);
    const infos = leaders.map((id, place) => {
      const { myname: szName, bodyId } = nameplateOf(zone.game.personOf(id)!);
      // The crowd is drawn by season and leader, not stored, and shrinks with the place. A draw of
      // 240 for the second, whom players have worshipped 3 times, shows 240 / 2 + 3 = 123.
      const admirers = zone.chance('admirers', began, id).between(ADMIRERS / 2, ADMIRERS);
      return { onlyId: id, szName, bodyId, nVal: Math.round(admirers / (place + 1)) + (worships[id] ?? 0) };
    });
    // One bit for each place, the first being the lowest: having worshipped the first and the
    // third today gives 1 + 4 = 5.
    const dailyVal = leaders.reduce<number>((bits, id, place) => bits | (Number(ids.includes(id)) << place), 0);
    player.send(this.cmd.MSG_DAZEN, { infos, dailyVal });
  }

  /** Each of the first three may be worshipped once a day. The top three, told anew, are the answer. */
  worship(player: Player, place: number): void {
    needOpen(player, this.tournament.rules.funcId);
    // This comes before `play`, so that a bad place is refused while nothing has been changed. The
    // remainder keeps out fractions such as 1.5.
    need(place >= 0 && place < LEADERS && place % 1 === 0, WorshipCode.ER_TAR);
    const season = this.tournament.play(player.zone);
    const { worships, ids: leaders } = podiumOf(season);
    // There may be fewer than three leaders, as only entrants with points get onto the podium.
    const leader = leaders[place];
    if (leader === undefined) {
      // what was due has been played and told: nothing may be put back any more
      player.result(Cmd.REQ_WORSHIP, WorshipCode.ER_TAR);
      return;
    }
    const { ids } = this.worshipsOf(player);
    if (ids.includes(leader)) {
      player.result(Cmd.REQ_WORSHIP, WorshipCode.ER_DONE);
      return;
    }
    ids.push(leader);
    // `podiumOf` hands out the record of the season, or of the podium it has stored, and not a
    // copy. Counting here therefore lasts.
    worships[leader] = (worships[leader] ?? 0) + 1;
    this.tellTop(player, season);
  }

  /** Who looks in on a season gets its betting coins. In a preparation the last featured match is still the one. */
  private tellFeatured(player: Player, season: Season): void {
    const { tournament } = this;
    const { zone } = player;
    const entry = tournament.entryOf(player);
    // The coins come once a season and only while it runs. `granted` holds the season for which he
    // last got them, so asking again gives 0.
    const isNew = isRunning(tournament.momentOf(zone).stage) && entry.granted !== season.began;
    const nNewResVal = isNew ? tournament.rules.odds().granted : 0;
    if (isNew) {
      entry.granted = season.began;
      give(player, [BETTING_COIN, nNewResVal]);
    }
    const match = season.rounds.map(featuredOf).findLast(Boolean);
    player.send(this.cmd.MSG_QUIZ, {
      nNewResVal,
      nResVal: countOf(player, BETTING_COIN),
      myside: betOf(match, player)?.side ?? WinSide.NONE,
      ...(match && { ...popularityOf(match), ...this.asFeatured(zone, match) }),
    });
    // He may have become a follower with this very question, so he hears at once what the stands
    // have called in this phase.
    this.listen(player, tournament.momentOf(zone));
  }

  // ---- bets ----

  bet(player: Player, { battleTmpId, side, nval: stake }: { battleTmpId: number; side: number; nval: number }): void {
    const { tournament } = this;
    const { zone, id } = player;
    needOpen(player, tournament.rules.funcId);
    const { latest, index, phase } = tournament.momentOf(zone);
    need(phase === Phase.BET, BetCode.NOT_NOW);
    // The season is taken as far as it has been played. If it lags behind the calendar, it either
    // isn't the latest or has no featured match for this round yet, and the bet is refused below.
    const season = tournament.seasonOf(zone);
    const featured = featuredOf(season.rounds[index]);
    const match = need(season.began === latest && featured?.id === battleTmpId && featured, BetCode.NO_SUCH_MATCH);
    need(side === WinSide.LEFT || side === WinSide.RIGHT);
    // One bet for each match: it can be neither raised nor moved to the other side.
    need(!betOf(match, player), BetCode.HAS_BET);
    needCount(stake, tournament.rules.odds().most, BetCode.BAD_STAKE);
    // Paying is the last check, since it takes the coins: a refusal after it would come too late.
    // `bets` is there for certain, because `featuredOf` finds a match by it.
    pay(player, [BETTING_COIN, stake], BetCode.NO_COINS);
    match.bets!.push({ id, side, stake });
    did(player, 'betOnMatch');
    this.tellMain(player);
    // The new popularity goes to those present in all zones of the tournament, whether or not they
    // follow it.
    for (const one of tournament.zonesOf(zone).flatMap(({ present }) => present)) {
      one.send(this.cmd.MSG_QUIZ_DATA, { ntmpid: match.id, ...popularityOf(match) });
    }
  }
}
