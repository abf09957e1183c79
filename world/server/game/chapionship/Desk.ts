import type { Partly, pbFightBriefing, stCrsChampionLog } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import {
  ChapionEvent,
  ChapionOperType as Oper,
  Phase,
  WinSide,
} from '#gamePlay/proxys/renderImpl/sysImple/Managers/chapionship/ChapionShipCmd';
import { isDecided, isRunning } from '#gamePlay/proxys/renderImpl/sysImple/Managers/chapionship/chapionRules';
import { instances } from '../combat/index.ts';
import { hasBlocked } from '../friend/relations.ts';
import { skipTime } from '../GMTool.ts';
import {
  countOf,
  DAILY,
  did,
  type Feature,
  give,
  isOpen,
  kept,
  lookOf,
  MINUTE,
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
import type { Moment } from './Calendar.ts';
import { callsFor } from './stands.ts';
import {
  featuredOf,
  type Match,
  matchesOf,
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
/** Only who is there as a phase begins is called to it. */
const NEWS_FOR = MINUTE;
const ADMIRERS = 300;
const WorshipCode = { ER_TAR: 2, ER_DONE: 3 };

export interface Query {
  nType: number;
  nParm1: number;
  nParm2: number;
}

export interface Ranked {
  person: Person;
  points: number;
  power: number;
}

/** Those of a championship's commands whose messages read the same in both. */
interface Commands {
  MSG_DATA: '31.92' | '31.134';
  MSG_RECORD: '31.93' | '31.135';
  MSG_GROUP: '31.94' | '31.136';
  MSG_DAZEN: '31.96' | '31.137';
  MSG_QUIZ: '31.100' | '31.140';
  MSG_QUIZ_LOG: '31.101' | '31.141';
  MSG_QUIZ_DATA: '31.102' | '31.142';
  MSG_STATE: '31.117' | '31.145';
}

/** A match's battles as they were fought, or until then who will fight them. */
export function battlesOf(zone: Zone, { teams, fights }: Match, ins: number): Partly<pbFightBriefing>[] {
  if (!teams) return briefingsOf(zone, fights);
  const roundsmax = instances.row(ins).maxRound;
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
    const { myname: name, headId, headframeid, lev, platid } = lookOf(game.personOf(id)!);
    return { ullOnlyId: id, nVal: pointsFor(match), name, headId, headframeid, lev, platid };
  };
  const [leftSide, rightSide] = [sideOf(match.leftSide), sideOf(match.rightSide)];
  return { battleTmpId, stage, round, group, winside, leftSide, rightSide, fightId: fights[0] };
}

/** Answers the questions about a tournament, takes its bets, and tells who is there how it goes on. */
export abstract class Desk {
  /** The phase of which each was last told. */
  private readonly told = new WeakMap<Player, Moment>();
  /** For whom there may be seasons to play. They wait until he is in, and come one by one: a login takes no longer for them. */
  private readonly behind = new WeakSet<Player>();
  /** Whose clients have heard that it is open, and ask how it stands at once, whether or not anybody looks at it. */
  protected readonly called = new WeakSet<Player>();
  /** Until when each has listened to the stands. */
  private readonly heard = new WeakMap<Player, number>();
  /** The places that a player has worshipped today, a bit for each. */
  private readonly worshipsOf: (player: Player) => { places: number };

  constructor(
    readonly tournament: Tournament,
    private readonly cmd: Commands,
  ) {
    this.worshipsOf = kept(`${tournament.name}.worships`, () => ({ places: 0 }), DAILY);
  }

  protected abstract tellRanking(player: Player, ranking: Ranked[]): void;
  protected abstract tellMatch(player: Player, match?: Match): void;
  /** Its own way of showing the featured match. */
  protected abstract asFeatured(zone: Zone, match: Match): object;
  /** The season has opened or ended, or the player has come. */
  protected tellOpening(_player: Player, _moment: Moment): void {}

  // ---- what is told unasked ----

  /** What a feature needs beside its requests. */
  get upkeep(): Feature {
    const { tournament } = this;
    const { title, funcId } = tournament.rules;
    return {
      after: ['arena', 'format', 'mail'],
      enter: (player) => {
        tournament.attend(player);
        this.behind.add(player);
        this.tellPhase(player);
      },
      meanwhile: (player) => this.follow(player),
      veteran(player) {
        tournament.entryOf(player).since = 0;
      },
      deeds: {
        reachedLevel: (player) => {
          if (player.entered && tournament.entryOf(player).since === null && isOpen(player, funcId))
            this.tellPhase(player);
        },
      },
      wishes: {
        [`${title}/跳到下一阶段` as const]: {
          hint: '无需参数',
          grant({ zone, now }: Player) {
            const { until, opening } = tournament.momentOf(zone);
            skipTime(zone.game, (until || opening) - now);
          },
        },
      },
    };
  }

  private tellPhase(player: Player, before?: Moment): void {
    const { tournament } = this;
    const moment = tournament.momentOf(player.zone);
    const hasAccess = isOpen(player, tournament.rules.funcId);
    this.told.set(player, moment);
    if (hasAccess) tournament.entryOf(player).since ??= player.now;
    if (before?.opening !== moment.opening || isRunning(before.stage) !== isRunning(moment.stage)) {
      this.tellOpening(player, moment);
    }
    if (hasAccess) this.tellMain(player);
  }

  private follow(player: Player): void {
    const { tournament, behind } = this;
    const moment = tournament.momentOf(player.zone);
    this.listen(player, moment);
    const before = this.told.get(player);
    const isNew = !before || keyOf(before) !== keyOf(moment);
    if (!isNew && !behind.has(player)) return;
    if (isNew) tournament.attend(player);
    // for somebody who has never looked in, a season's rounds can wait until he does, or until it ends
    const hasPlayed = tournament.goOn(player.zone, tournament.entryOf(player).follows);
    if (hasPlayed) behind.add(player);
    else behind.delete(player);
    if (isNew || hasPlayed) this.tellPhase(player, before);
    const itemid = isNew && eventOf(moment);
    if (itemid && player.now < moment.since + NEWS_FOR && isOpen(player, this.tournament.rules.funcId)) {
      player.send(this.cmd.MSG_STATE, { _info: { itemid, itemcount: moment.until - player.now } });
    }
  }

  /** Who follows a championship hears the stands while a match is at stake. */
  private listen(player: Player, { latest, phase, since, index }: Moment): void {
    const { tournament, heard } = this;
    if ((phase !== Phase.BET && phase !== Phase.FIGHT) || !tournament.entryOf(player).follows) return;
    const { began, rounds } = tournament.seasonOf(player.zone);
    const match = began === latest && featuredOf(rounds[index]);
    const lines = match ? callsFor(player, match, phase, Math.max(since, heard.get(player) ?? 0)) : [];
    heard.set(player, player.now);
    for (const line of lines) {
      if (!hasBlocked(player, line.dwSrcOnlyId!)) player.send('2.9', { ...line, btChatType: tournament.rules.channel });
    }
  }

  private tellMain(player: Player): void {
    const { tournament } = this;
    const { zone, id, now } = player;
    const { season: seasionBeginsec, latest, stage, round, index, phase, until, opening } = tournament.momentOf(zone);
    const season = tournament.seasonOf(zone);
    const isLatest = season.began === latest;
    player.send(this.cmd.MSG_DATA, {
      ullOnlyId: id,
      actstage: stage,
      roundval: round,
      roundstage: phase,
      timeval: until && until - now,
      canbattle: tournament.takesPart(player),
      theCoutdownVal: Math.max(0, opening - now),
      mytopstate: isLatest ? matchesOf(season, id).at(-1)?.stage : 0,
      hadGuess: isLatest && betOf(featuredOf(season.rounds[index]), player) !== undefined,
      ...(tournament.rules.acrossZones && { opentime: opening, seasionBeginsec }),
    });
  }

  // ---- questions ----

  answer(player: Player, query: Query): void {
    const { cmd, tournament } = this;
    const { zone, id } = player;
    const { nType, nParm1, nParm2 } = query;
    const asLogs = (matches: Match[]) => matches.map((match) => asLog(zone, match));
    const answers: Record<number, (season: Season) => void> = {
      [Oper.REQ_UI]: (season) => {
        this.tellMain(player);
        this.tellTop(player, season);
      },
      [Oper.REQ_RECORD]: (season) => {
        const logs = asLogs(matchesOf(season, id).filter(isDecided));
        player.send(cmd.MSG_RECORD, tournament.rules.acrossZones ? { logs } : { infos: logs });
      },
      [Oper.REQ_QUIZ_LOG]: ({ rounds }) => {
        const logs = rounds
          .flatMap((round) => featuredOf(round) ?? [])
          .map((match) => {
            const { side = WinSide.NONE, stake } = betOf(match, player) ?? {};
            return { stLog: asLog(zone, match), side, nVal: stake };
          });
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
    const answer = need(answers[nType]);
    const asksForMain = nType === Oper.REQ_UI;
    if (asksForMain && (this.called.delete(player) || !isOpen(player, tournament.rules.funcId))) this.tellMain(player);
    else {
      needOpen(player, tournament.rules.funcId);
      if (!asksForMain) tournament.entryOf(player).follows = true;
      answer(tournament.play(zone));
    }
  }

  private ranked({ game }: Zone, entrants: Season['field']): Ranked[] {
    return entrants.map(({ id, points, power }) => {
      const person = game.personOf(id)!;
      return { person, points, power: power || powerOf(this.tournament.rules.teamsOf(person)) };
    });
  }

  /** Those who lead, with the residents who admire them. */
  private tellTop(player: Player, season: Season): void {
    const { zone } = player;
    const infos = leadersOf(season).map(({ id }, place) => {
      const { myname: szName, bodyId } = lookOf(zone.game.personOf(id)!);
      const admirers = zone.chance('admirers', season.began, id).between(ADMIRERS / 2, ADMIRERS);
      return { onlyId: id, szName, bodyId, nVal: Math.round(admirers / (place + 1)) + (season.worships[id] ?? 0) };
    });
    player.send(this.cmd.MSG_DAZEN, { infos, dailyVal: this.worshipsOf(player).places });
  }

  /** Each of the first three may be worshipped once a day. The top three, told anew, are the answer. */
  worship(player: Player, place: number): void {
    needOpen(player, this.tournament.rules.funcId);
    const season = this.tournament.play(player.zone);
    const leader = need(leadersOf(season)[place], WorshipCode.ER_TAR);
    const today = this.worshipsOf(player);
    need(!(today.places & (1 << place)), WorshipCode.ER_DONE);
    today.places |= 1 << place;
    season.worships[leader.id] = (season.worships[leader.id] ?? 0) + 1;
    this.tellTop(player, season);
  }

  /** Who looks in on a season gets its betting coins. In a preparation the last featured match is still the one. */
  private tellFeatured(player: Player, season: Season): void {
    const { tournament } = this;
    const { zone } = player;
    const entry = tournament.entryOf(player);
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
    this.listen(player, tournament.momentOf(zone));
  }

  // ---- bets ----

  bet(player: Player, { battleTmpId, side, nval: stake }: { battleTmpId: number; side: number; nval: number }): void {
    const { tournament } = this;
    const { zone, id } = player;
    needOpen(player, tournament.rules.funcId);
    const { latest, index, phase } = tournament.momentOf(zone);
    need(phase === Phase.BET, BetCode.NOT_NOW);
    const season = tournament.seasonOf(zone);
    const featured = featuredOf(season.rounds[index]);
    const match = need(season.began === latest && featured?.id === battleTmpId && featured, BetCode.NO_SUCH_MATCH);
    need(side === WinSide.LEFT || side === WinSide.RIGHT);
    need(!betOf(match, player), BetCode.HAS_BET);
    needCount(stake, tournament.rules.odds().most, BetCode.BAD_STAKE);
    pay(player, [BETTING_COIN, stake], BetCode.NO_COINS);
    match.bets!.push({ id, side, stake });
    did(player, 'betOnMatch');
    this.tellMain(player);
    for (const one of tournament.zonesOf(zone).flatMap(({ present }) => present)) {
      one.send(this.cmd.MSG_QUIZ_DATA, { ntmpid: match.id, ...popularityOf(match) });
    }
  }
}

const leadersOf = (season: Season) =>
  rankingOf(season)
    .filter(({ points }) => points)
    .slice(0, 3);

const keyOf = ({ season, stage, index, phase }: Moment) => [season, stage, index, phase].join();

/** Not every preparation is worth a call: only that which begins a stage. */
function eventOf({ phase, index, round }: Moment): number {
  if (phase === Phase.BET) return ChapionEvent.ET_GUESS;
  if (phase !== Phase.PREPARE || round > 1) return ChapionEvent.ET_NONE;
  return index ? ChapionEvent.ET_PREPARE : ChapionEvent.ET_OPEN;
}
